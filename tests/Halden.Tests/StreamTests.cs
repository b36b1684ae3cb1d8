/*
 * Checks that R3 streams and tweens run on the world's own frames and clock, and that they end,
 * fail and get released properly. Each test creates a world, starts streams or tweens, and moves
 * time on by hand with Step or Pass, so the frame in which something happens is exactly known.
 * AddTo ties a subscription to a world object, while the tests without an owner dispose theirs
 * with using.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using R3;
using Xunit;

namespace Halden.Tests;

public class StreamTests
{
    [Fact]
    public void StreamsFollowFramesAndScaledTimeAndEndWithTheirObject()
    {
        using var world = World.Create();
        var owner = world.Add();
        var heard = new List<string>();
        Observable.NextFrame().Subscribe(_ => heard.Add($"next {Clock.Frame}")).AddTo(owner);
        Observable.Timer(TimeSpan.FromSeconds(0.2)).Subscribe(_ => heard.Add($"timer {Clock.Frame}")).AddTo(owner);
        Observable.EveryUpdate().Subscribe(_ => heard.Add("every")).AddTo(owner);
        // Halves the game's time: the four frames of 0.1 below count 0.05 each, so the timer of
        // 0.2 seconds fires in frame 4, not in frame 2.
        Clock.Scale = 0.5f;

        world.Pass(0.4f, frame: 0.1f);
        EngineObject.DestroyNow(owner);
        // The owner is gone, so this frame must add nothing to the four "every" entries.
        world.Step(0.1f);

        Assert.Equal(["next 1", "every", "every", "every", "timer 4", "every"], heard);
    }

    [Fact]
    public void AWatchedValueReportsItsChangesAtOnceOrOnlyWhenItHasSettled()
    {
        using var world = World.Create();
        var (value, changes, settled) = (1, new List<int>(), new List<int>());
        using var watch = Observable.EveryValueChanged(this, _ => value).Subscribe(changes.Add);
        using var calm = Observable.EveryValueChanged(this, _ => value).Debounce(TimeSpan.FromSeconds(0.25)).Subscribe(settled.Add);
        // The value is 2 after the second frame and 3 after the third, then rests for seven. Both
        // 1 and 2 are replaced within 0.25 seconds, so only 3 lasts long enough to pass the
        // Debounce.
        for (var i = 0; i < 10; i++)
        {
            if (i is 1 or 2)
                value++;
            world.Step(0.1f);
        }
        Assert.Equal([1, 2, 3], changes);
        Assert.Equal([3], settled);
    }

    [Fact]
    public void AnErrorIsLoggedAndTheStreamGoesOn()
    {
        using var world = World.Create();
        var calls = 0;
        // Throws in the first frame only. A count of 2 shows that the subscription outlived its
        // own exception.
        using var stream = Observable.EveryUpdate().Subscribe(_ =>
        {
            if (++calls == 1)
                throw new InvalidOperationException("once");
        });
        world.Step(0.1f);
        world.Step(0.1f);
        Assert.Equal(2, calls);
        Assert.Contains(EngineLog.Lines, line => line.Text.Contains("once"));
    }

    private sealed class Listener : Script
    {
        public string Heard = "";

        /// <summary>
        /// Private and called only by name through Then, which also passes "there" as its argument.
        /// </summary>
        private void Arrived(string where) => Heard = where;
    }

    [Fact]
    public void ATweenInRealTimeEndsWhileTheGameIsPausedAndThenCallsAMethodByName()
    {
        using var world = World.Create();
        var panel = world.Add();
        var listener = panel.Add<Listener>();
        Clock.Scale = 0;
        Tweens.MoveLocal(panel.Transform, new(0, 40, 0), 1, Ease.OutExponential, realTime: true).Then(panel, "Arrived", "there");

        world.Step(0.5f);
        Assert.True(Tweens.IsTweening(panel));
        // Halfway, the exponential ease has covered 1 - 2^-5 = 0.969 of the way, which is 38.75 of
        // 40.
        Assert.InRange(panel.Transform.LocalPosition.Y, 38, 40);
        world.Step(0.5f);

        Assert.Equal(new Vector3(0, 40, 0), panel.Transform.LocalPosition);
        Assert.Equal("there", listener.Heard);
        Assert.False(Tweens.IsTweening(panel));
    }

    [Fact]
    public void ARestartedShakeEndsWhereItsObjectWouldBeWithoutAnyShake()
    {
        using var world = World.Create();
        var camera = world.Add();
        camera.Transform.Position = new(1, 2, 3);
        var prepared = camera.Add<PreparedTweens>();
        prepared.shakes = [new() { id = "Shake", seconds = 0.5f, strength = Vector3.One }];

        prepared.Restart("Shake");
        world.Step(0.1f);
        world.Step(0.1f);
        Assert.NotEqual(new Vector3(1, 2, 3), camera.Transform.Position);
        // Restarted after 0.2 of its 0.5 seconds, while the camera is off its place. If the shake
        // took this position as its base, the offset would remain for good.
        prepared.Restart("Shake");
        for (var i = 0; i < 6; i++)
        {
            world.Step(0.1f);
            // Moves the camera during the shake. Six moves lead from x = 1 to 7, so the shake may
            // only add and take away its own offset and not write back a remembered position.
            camera.Transform.Position += Vector3.UnitX;
        }
        Assert.Equal(0, Vector3.Distance(new(7, 2, 3), camera.Transform.Position), 0.0001f);
    }

    [Fact]
    public void EndedSubscriptionsAreReleasedByTheirOwner()
    {
        using var world = World.Create();
        var owner = world.Add();
        var waiting = new List<WeakReference>();
        for (var i = 0; i < 300; i++)
        {
            waiting.Add(Wait(owner));
            world.Step(0.01f);
        }
        GC.Collect();
        Assert.InRange(waiting.FindAll(subscription => subscription.IsAlive).Count, 0, 20);

        // A separate method, so that no local variable of the test keeps a subscription alive
        // through the collection. Its caller gets nothing but the weak reference.
        static WeakReference Wait(WorldObject owner) => new(Observable.NextFrame().Subscribe(_ => { }).AddTo(owner));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATweenCancelledByItsOwnLastValueDoesNotReportItsEnd(bool withItsObject)
    {
        using var world = World.Create();
        var (panel, ended) = (world.Add("panel"), 0);
        // The step of 0.2 overshoots the 0.1 seconds, so the callback gets exactly 1 as its last
        // value. It then removes the tween from within, and Then must notice that before it
        // reports the end.
        Tweens.Value(panel, 0f, 1f, 0.1f, share =>
        {
            if (share == 1 && withItsObject)
                EngineObject.DestroyNow(panel);
            else if (share == 1)
                Tweens.Cancel(panel);
        }).Then(() => ended++);
        world.Step(0.2f);
        Assert.Equal(0, ended);
    }
}
