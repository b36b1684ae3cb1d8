using System;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests;

public class SavedBlockTests
{
    /// <summary>
    /// The game is saved while an event has blocked a key and a companion's battle AI. In the loaded game, the event doesn't go on, so nothing
    /// would unblock them.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ASavedGameLeavesOutWhatRunningEventsHaveBlocked(bool unblocks)
    {
        using var world = new Fighters { More = project => project.With<InputKeysSettings>(keys => keys.data = [new("Menu"), new("Map")]) }.Start();
        var companion = Make(Tarv.Game.ActiveGroup);
        var called = new TarvMoveEvent();
        called.SetData(new MoveEvent().With(Key(block: true), AI(block: true), new WaitStep()));
        BaseEventStep[] last = unblocks ? [Key(block: false), AI(block: false)] : [];
        var running = new MoveEvent { SelectedData = new("they", companion) }.With(
            [new CallMoveEventStep { eventAsset = called, shareSelectedData = true }, new WaitStep(), .. last]);
        running.StartEvent(null, null);
        // The game is saved while the called event runs, after it, and after both.
        for (var save = 0; save < 3; save++)
        {
            Assert.Equal((save < 2, save < 2 || !unblocks, save < 2 || !unblocks), (running.Executing, Tarv.InputKeys.Get(1).Blocked, companion.AI.Blocked));
            var isSaved = save == 2 && !unblocks;
            Assert.Equal((isSaved ? 1 : 0, isSaved),
                (Tarv.Game.SaveGame().Get("blockedInputKeys", Array.Empty<int>()).Length, companion.AI.SaveGame().Get("blocked", false)));
            running.Tick(1);
        }

        static BlockInputKeyStep Key(bool block) => new() { block = block, id = 1 };
        static BlockBattleAIStep AI(bool block) => new() { block = block, onObject = The("they") };
    }
}
