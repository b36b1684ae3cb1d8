using System;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using System.Threading;
using Halden;
using Halden.Desktop;
using Xunit;

namespace Window.Tests;

/// <summary>Tests whether very quick strokes with the mouse still become cuts if the game shows only 30 frames per second.</summary>
[Collection(OneWindow)]
public sealed class StrokeTests : IDisposable
{
    /// <summary>
    /// The name of the collection for tests that open a window in their own process. These tests have to run one after the other.
    /// </summary>
    internal const string OneWindow = "One window";

    private const int Strokes = 10;
    private readonly VirtualScreen screen = new(1280, 720);
    private ConcurrentQueue<float> lengths = new();
    private volatile int cuts;
    private readonly Thread game;
    private volatile bool isOver;

    /// <summary>Attached to the player: records the length of each stroke, and counts the cuts that begin.</summary>
    private sealed class Ear : Script
    {
        public StrokeTests? Test;
        private float before = 1;

        private void KakeJudge(float length) => Test!.lengths.Enqueue(length);

        protected override void EveryFrame()
        {
            var animator = WorldObject.Get<StateAnimator>()!;
            var now = animator.GetState() == "Attack" ? animator.GetStateTime() : 1;
            if (now < before)
                Test!.cuts++;
            before = now;
            if (Test!.isOver)
                Device.Quit();
        }
    }

    public StrokeTests()
    {
        screen.Use();
        game = new Thread(Play);
        game.Start();
    }

    public void Dispose()
    {
        isOver = true;
        game.Join();
        screen.Dispose();
    }

    [Fact]
    public void EachStrokeOfATwentiethOfASecondIsACutAtThirtyFramesPerSecond()
    {
        WaitUntil(() => screen.FindWindow("Strokes"));
        // The scene is ready once it reacts to a first stroke.
        WaitUntil(() =>
        {
            Stroke();
            Thread.Sleep(200);
            return !lengths.IsEmpty;
        });
        Settle();
        for (var i = 0; i < Strokes;)
        {
            (cuts, lengths) = (0, new());
            if (!Stroke())
            {
                Settle();
                continue;
            }
            // On a busy machine, the cut appears later. The test waits for it before the next stroke, as a player would.
            WaitUntil(() => cuts > 0);
            Thread.Sleep(300);
            Assert.Equal(1, cuts);
            Assert.Equal(new Vector2(300, 200).Length(), Assert.Single(lengths), 1f);
            i++;
        }
    }

    /// <summary>Waits until the game has reacted to all earlier strokes, which can take a while on a busy machine.</summary>
    private void Settle() => WaitUntil(() =>
    {
        var seen = (cuts, lengths.Count);
        Thread.Sleep(1000);
        return seen == (cuts, lengths.Count);
    });

    /// <summary>Draws a stroke. Returns false if a delay of the machine has made the stroke too slow.</summary>
    private bool Stroke()
    {
        var watch = Stopwatch.StartNew();
        screen.Move(500, 300);
        screen.Press(button: 1, true);
        for (var i = 1; i <= 5; i++)
        {
            Thread.Sleep(10);
            screen.Move(500 + 60 * i, 300 + 40 * i);
        }
        screen.Press(button: 1, false);
        var isQuick = watch.Elapsed < TimeSpan.FromSeconds(0.1);
        // Moves the mouse away immediately. The cut must not depend on where the mouse is after the stroke.
        screen.Move(200, 600);
        return isQuick;
    }

    private void Play()
    {
        using var world = World.Create(new WorldSettings { Width = 1280, Height = 720, ContentFolder = ContentFolder.Find() });
        Display.TargetFrameRate = 30;
        Scenes.Load("Dojo");
        world.Step(0);
        world.FindWithTag("Player")!.Add<Ear>().Test = this;
        // Without the master, nobody parries the cuts.
        world.Find<DojoMaster>()!.WorldObject.Active = false;
        GameWindow.Run(world, new WindowOptions { Title = "Strokes", Width = 1280, Height = 720 });
    }

    private static void WaitUntil(Func<bool> holds)
    {
        for (var watch = Stopwatch.StartNew(); !holds(); Thread.Sleep(20))
            Assert.True(watch.Elapsed < TimeSpan.FromSeconds(60));
    }
}
