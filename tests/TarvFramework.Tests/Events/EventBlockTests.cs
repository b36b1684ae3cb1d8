/*
 * Checks what remains of blocks and changed time scales when an event ends normally, fails, is
 * stopped or loses its object. The tests start events directly and drive them with Tick, so the
 * time of the world plays no part. StartEvent already performs the steps up to the first wait,
 * which is why the effects are checked right after it. Unblock then counts the remaining blocks by
 * releasing them, which also leaves a clean state for the next event in the same world.
 */
using System;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class EventBlockTests : IDisposable
{
    /// <summary>
    /// A new instance of the class is made for each test case, so each has its own world. It has to
    /// exist before the constructor starts the project in it.
    /// </summary>
    private readonly World world = World.Create();

    /// <summary>
    /// Two keys are defined so that the tests can block the one with ID 1, which a step with a
    /// default ID would miss.
    /// </summary>
    public EventBlockTests() => new ProjectBuilder()
        .With<InputKeysSettings>(keys => keys.data = [new("Menu"), new("Map")]).Start(world);

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Blocks that an event's own settings cause are always released at its end. Blocks that its steps cause remain if it ends normally.
    /// </summary>
    [Theory]
    [InlineData("ends", 1)]
    [InlineData("fails", 0)]
    [InlineData("loses its object", 0)]
    public void EveryKindOfEventReleasesItsBlocks(string fate, int left)
    {
        BaseEvent[] kinds =
        [
            new GameEvent { blockingEvent = true, blockMoveAI = true, blockControlMaps = true, blockPlayer = true, blockCamera = true },
            new MoveEvent(),
            new BattleEvent { blockMoveAI = true, blockControlMaps = true },
            new BattleStartEvent { blockMoveAI = true, blockControlMaps = true, blockPlayer = true, blockCamera = true },
            new BattleEndEvent { blockMoveAI = true, blockControlMaps = true, blockPlayer = true, blockCamera = true },
            new PhaseChangeEvent { blockMoveAI = true, blockControlMaps = true, blockPlayer = true, blockCamera = true },
        ];
        foreach (var running in kinds)
        {
            BaseEventStep last = fate == "fails" ? new FailingStep() : new CommentStep();
            // The player is blocked by a called event, not by the event itself. If the caller
            // fails later, it must release that block too, so blocks made by called events have to
            // be counted with the caller's.
            running.With(new BlockCameraControlStep { block = true }, new BlockControlMapsStep { block = true }, new BlockMoveAIStep { block = true },
                new BlockInputKeyStep { block = true, id = 1 },
                new CallingStep { asset = new GameEvent().With(new BlockPlayerControlStep { block = true }).ToAsset() },
                new WaitStep(), last);
            running.StartEvent(null, null);
            Assert.True(running.Executing && Tarv.Control.Blocked && Tarv.InputKeys.Get(1).Blocked);

            // The wait lasts one second. After 0.5 the event is still waiting, which is when it
            // can lose its object; the next 0.6 end the wait and let the last step finish or fail.
            running.Tick(0.5f);
            if (fate == "loses its object")
                running.BreakOff();
            running.Tick(0.6f);

            Assert.False(running.Executing);
            // The last number is the block that marks a running event. It must be 0 even after a
            // normal end, whereas each block made by a step then remains exactly once, without
            // those from the event's settings.
            Assert.Equal((left, left, left, left, left, 0), Unblock());
        }
    }

    /// <summary>
    /// A blow slows the game down and stops the time bars. If its user dies meanwhile, nothing else would ever undo that. If the event ends
    /// normally, the next event can go on with the changed time.
    /// </summary>
    [Theory]
    [InlineData("ends", true)]
    [InlineData("is stopped", false)]
    [InlineData("loses its object", false)]
    public void TimeGoesOnAfterAnInterruptedBlow(string fate, bool isChanged)
    {
        // A value other than 1 shows whether an interrupted event restores the scale it found or
        // merely resets it to normal.
        Tarv.Game.TimeScale = 0.9f;
        var blow = new BattleEvent().With(
            new CallingStep { asset = new GameEvent().With(new ChangeTimeScaleStep { tarvScale = true, scale = 0.5f }).ToAsset() },
            new ChangeTimeScaleStep { scale = 0 }, new BlockActiveTimeStep { block = true }, new WaitStep { time = new(0.1f) });
        blow.StartEvent(null, null);
        Assert.Equal((0.5f, 0, true), Time);

        if (fate == "is stopped")
            blow.StopEvent();
        else if (fate == "loses its object")
            blow.BreakOff();
        // Ends the wait of 0.1 seconds in the normal case, and lets a stopped event finish. The
        // event gets its time from this call, so the engine's scale of 0 does not hold it up.
        blow.Tick(0.2f);
        Assert.False(blow.Executing);
        Assert.Equal(isChanged ? (0.5f, 0, true) : (0.9f, 1, false), Time);
    }

    private static (float Framework, float Engine, bool BarsStopped) Time => (Tarv.Game.TimeScale, Clock.Scale, Tarv.BattleSystem.activeTime.BlockTick);

    [Fact]
    public void AFailingEventDoesNotReleaseABlockOfSomethingElse()
    {
        // The count goes from 1 to 2 and back to 1 before the event fails. The event has then
        // released its own block, and releasing another one would free the player whom something
        // else still blocks.
        Tarv.Control.SetBlockPlayer(1);
        new GameEvent().With(new BlockPlayerControlStep { block = true }, new BlockPlayerControlStep { block = false }, new FailingStep()).StartEvent(null, null);
        Assert.Equal(1, Unblock().Player);
    }

    /// <summary>Releases all blocks, and returns how many there were of each kind.</summary>
    private static (int Player, int Camera, int Maps, int Movers, int Keys, int Events) Unblock()
    {
        var control = Tarv.Control;
        var counts = (Count(() => control.Blocked, () => control.SetBlockPlayer(-1)),
            Count(() => control.CameraBlocked, () => control.SetBlockCamera(-1)),
            Count(() => control.ControlMapsBlocked, () => control.SetBlockControlMaps(-1)),
            Count(() => control.MoveAIBlocked, () => control.SetBlockMoveAI(-1)),
            Count(() => Tarv.InputKeys.Get(1).Blocked, () => Tarv.InputKeys.Get(1).Blocked = false),
            Count(() => control.InEvent, () => control.SetEventBlock(-1)));
        return counts;

        // Counts how many releases it takes until nothing is blocked. The limit of 9 keeps a block
        // that cannot be released from hanging the test. The input key has a plain flag instead of
        // a counter, so its count is at most 1.
        static int Count(Func<bool> isBlocked, Action unblock)
        {
            var count = 0;
            for (; isBlocked() && count < 9; count++)
                unblock();
            return count;
        }
    }
}
