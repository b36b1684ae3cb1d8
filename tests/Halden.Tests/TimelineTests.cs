/*
 * Checks that a TimelinePlayer runs its takes in the right order: clips notify their behaviours
 * and triggers call methods, both on the object bound to the track's stream name. Diary collects
 * these calls as lines of text, and Note writes one line for each notification, so a test compares
 * a whole run with a list. A player needs its Takes and bindings before Play, and world steps then
 * move the take on.
 */
using System.Collections.Generic;
using Xunit;

namespace Halden.Tests;

public class TimelineTests
{
    private sealed class Diary : Script
    {
        public readonly List<string> Lines = [];

        /// <summary>
        /// Found by its name from the trigger, which also supplies both arguments: the text "Fall"
        /// and the whole number 2.
        /// </summary>
        private void Pose(string name, int layer) => Lines.Add($"{name} {layer}");
    }

    private sealed class Note : ClipBehaviour
    {
        public override void WhenStarted(Component? bound) => ((Diary)bound!).Lines.Add("started");
        public override void EveryFrame(Component? bound, float time, float length) => ((Diary)bound!).Lines.Add($"{time / length:0.0}");
        public override void WhenStopped(Component? bound) => ((Diary)bound!).Lines.Add("stopped");
    }

    [Fact]
    public void ATakeNotifiesItsClipsAndCallsItsTriggersOnTheBoundObject()
    {
        using var world = World.Create();
        var diary = world.Add().Add<Diary>();
        var player = world.Add().Add<TimelinePlayer>();
        player.Takes =
        [
            new Timeline
            {
                Name = "Throw",
                tracks =
                [
                    new()
                    {
                        stream = "Body",
                        clips = [new() { start = 0.1f, length = 0.2f, behaviour = new Note() }],
                        triggers = [new() { time = 0.15f, method = "Pose", arguments = [new() { text = "Fall" }, new() { kind = ArgumentKind.Int, number = 2 }] }],
                    },
                ],
            },
        ];
        player.Bind("Body", diary);

        // An unknown name is no error: the player just doesn't start.
        player.Play("Unknown");
        Assert.False(player.IsPlaying);
        player.Play("Throw");
        // Steps of slightly more than 0.1 keep rounding away from the clip's edges at 0.1 and 0.3.
        // At 0.101 the clip starts with a share of 0.005, at 0.202 the trigger of 0.15 fires and
        // the share is 0.51, and at 0.303 the clip stops.
        for (var i = 0; i < 4; i++)
            world.Step(0.101f);

        Assert.Equal(["started", "0.0", "Fall 2", "0.5", "stopped"], diary.Lines);
        Assert.False(player.IsPlaying);

        diary.Lines.Clear();
        player.Play("Throw");
        // One step passes the whole take. The trigger and both ends of the clip must still be
        // reported, triggers first, but there is no frame within the clip for EveryFrame.
        world.Step(1);
        Assert.Equal(["Fall 2", "started", "stopped"], diary.Lines);
    }

    private sealed class Once : ClipBehaviour
    {
        /// <summary>
        /// Shows whether an instance is used twice: a behaviour shared by both players would write
        /// "used before" the second time.
        /// </summary>
        private bool wasStarted;

        public override void WhenStarted(Component? bound)
        {
            ((Diary)bound!).Lines.Add(wasStarted ? "used before" : "fresh");
            wasStarted = true;
        }
    }

    [Fact]
    public void EachPlayHasABehaviourOfItsOwn()
    {
        using var world = World.Create();
        var diary = world.Add().Add<Diary>();
        // Both players get this same take, so the separate behaviours have to be made when it is
        // played.
        var take = new Timeline { tracks = [new() { stream = "Body", clips = [new() { behaviour = new Once() }] }] };
        for (var i = 0; i < 2; i++)
        {
            var player = world.Add().Add<TimelinePlayer>();
            player.Takes = [take];
            player.Bind("Body", diary);
            player.Play();
        }
        world.Step(0.1f);
        Assert.Equal(["fresh", "fresh"], diary.Lines);
    }

    private sealed class Starter : ClipBehaviour
    {
        /// <summary>
        /// Starts a take from within the end of another, on the same player, which is bound as the
        /// clip's object.
        /// </summary>
        public override void WhenStopped(Component? bound) => ((TimelinePlayer)bound!).Play("Second");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATakeThatBeginsWhenAClipStopsIsPlayed(bool stopped)
    {
        using var world = World.Create();
        var diary = world.Add().Add<Diary>();
        var player = world.Add().Add<TimelinePlayer>();
        player.Takes =
        [
            new Timeline { Name = "First", tracks = [new() { stream = "Player", clips = [new() { length = 0.2f, behaviour = new Starter() }] }] },
            new Timeline { Name = "Second", tracks = [new() { stream = "Body", clips = [new() { length = 0.2f, behaviour = new Note() }] }] },
        ];
        player.Bind("Player", player);
        player.Bind("Body", diary);
        player.Play("First");
        world.Step(0.1f);
        // Stop ends the clip at 0.1 of its 0.2 seconds, otherwise it runs out in the next frame.
        // Either way, ending "First" must not also end "Second", which begins during that call.
        if (stopped)
            player.Stop();
        // These 0.55 seconds are enough for the rest of "First" and the 0.2 seconds of "Second".
        for (var i = 0; i < 5; i++)
            world.Step(0.11f);
        Assert.Equal("started", diary.Lines[0]);
        Assert.Equal("stopped", diary.Lines[^1]);
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void ALoopingTakeGoesOnEvenIfThePlayerHasOtherTakesByNow()
    {
        using var world = World.Create();
        var diary = world.Add().Add<Diary>();
        var player = world.Add().Add<TimelinePlayer>();
        player.Takes = [new Timeline { tracks = [new() { stream = "Body", clips = [new() { length = 0.1f, behaviour = new Note() }] }] }];
        player.Bind("Body", diary);
        player.Play("", loop: true);
        // The running take must not depend on this list any more, or the second round would be
        // missing.
        player.Takes = [];
        for (var i = 0; i < 4; i++)
            world.Step(0.1f);
        // Each round is as long as a frame, so no line from EveryFrame comes between. Later lines
        // are left open.
        Assert.Equal(["started", "stopped", "started", "stopped"], diary.Lines[..4]);
    }
}
