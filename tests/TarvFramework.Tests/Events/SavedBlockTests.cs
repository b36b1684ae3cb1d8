using System;
using System.Linq;
using Halden;
using Support;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests;

public class SavedBlockTests
{
    /// <summary>What events can block on combatants. Each entry makes the step that blocks or unblocks it.</summary>
    private static readonly (Func<bool, EventObjectSetting, BaseEventStep> Step, Predicate<Combatant> IsBlocked)[] blocks =
    [
        ((block, whom) => new BlockBattleAIStep { block = block, onObject = whom }, one => one.AI.Blocked),
        ((block, whom) => new ChangeAIControlledStep { aiControlled = block, usedObject = whom }, one => one.AI.AIControlled),
        ((block, whom) => new BlockAIBehaviourSlot { block = block, slotIndex = new(-1), usedObject = whom }, one => one.AI.AIBehaviourSlot[1].Blocked),
        ((block, whom) => new BlockAIRulesetSlot { block = block, allSlots = true, usedObject = whom }, one => one.AI.AIRulesetSlot[0].Blocked),
        ((block, whom) => new AutoAnimationEventStep { autoMoveAnimation = !block, usedObject = whom }, one => !one.Animations.AutoMoveAnimation),
        ((block, whom) => new LockEquipmentPartStep { lockPart = block, partID = 1, usedObject = whom }, one => one.Equipment.IsPartLocked(1)),
        ((block, whom) => new ChangeBlockedPartStep { change = Change(block), usedObject = whom }, one => !one.Equipment[0].Available),
        ((block, whom) => new ChangeBlockedViewerStep { change = Change(block), usedObject = whom }, one => !one.Equipment[0].DisplayViewer),
        ((block, whom) => new LockBattleMemberStep { doLock = block, actor = true, usedObject = whom }, one => one.Group.IsLockedBattleMember(one)),
        ((block, whom) => new HideMemberStep { doHide = block, actor = true, usedObject = whom }, one => one.Group.IsHiddenMember(one)),
    ];

    private static SimpleChangeType Change(bool block) => block ? SimpleChangeType.Add : SimpleChangeType.Remove;

    /// <summary>
    /// An event blocks something on two combatants, and later unblocks it only on the first. The game is saved in between. In the loaded
    /// game, the event doesn't go on, and nobody else would unblock the first one.
    /// </summary>
    [Fact]
    public void ASavedGameContainsOnlyBlocksThatTheEventLeaves()
    {
        using var world = new Fighters
        {
            Parts = () => [new("Hand"), new("Head")],
            Class = trade => trade.equipment = new() { equipPart = [true, true] },
            Combatant = hero => (hero.aiControlled, hero.autoMoveAnimation, hero.aiBehaviourSlot, hero.aiRulesetSlot) = (false, true, [new(), new()], [new()]),
        }.Start();
        var group = Tarv.Game.ActiveGroup;
        Combatant[] both = [Make(group), Make(group)];
        foreach (var (step, isBlocked) in blocks)
        {
            var running = new MoveEvent { SelectedData = new("they", both.ToList()) }.With(
                step(true, The("they")), new WaitStep(), step(false, The("first")));
            running.SelectedData.Change("first", both[0], ListChangeType.Set);
            running.StartEvent(null, null);

            for (var save = 0; save < 2; save++)
                Assert.Equal([false, true], Load(group.SaveGame()).GetGroup().Select(one => isBlocked(one)));
            Assert.Equal([true, true], both.Select(one => isBlocked(one)));
            running.Tick(2);
            Assert.Equal([false, true], both.Select(one => isBlocked(one)));
            Assert.Equal([false, true], Load(group.SaveGame()).GetGroup().Select(one => isBlocked(one)));
        }
    }

    /// <summary>The event will show a hidden member again, but in a group that doesn't exist yet. Saving must not create this group.</summary>
    [Fact]
    public void TheGameCanBeSavedBeforeAnEventUsesANewGroup()
    {
        using var world = new Fighters().Start();
        Make(Tarv.Game.ActiveGroup);
        new MoveEvent().With(new HideMemberStep { doHide = true }, new WaitStep(),
            new HideMemberStep { groupSelection = new() { origin = GroupSelectionType.PlayerGroupID, playerGroupID = new(1) } }).StartEvent(null, null);
        Tarv.Game.PlayerHandler.SaveGame();
        Assert.False(Tarv.Game.PlayerHandler.GroupExists(1));
    }

    /// <summary>Steps that change something, steps that change it back, and what saved games say about it.</summary>
    private static readonly (BaseEventStep Change, BaseEventStep Back, Func<float> Saved)[] changes =
    [
        (new ChangeFactionStep { usedObject = The("they"), factionID = 1 }, new ChangeFactionStep { usedObject = The("they") },
            () => Tarv.Game.ActiveGroup.SaveGame().Get("factionID", -1)),
        (new ChangeMaxBattleGroupStep { simpleOperator = SimpleOperator.Set, value = new(1) }, new ChangeMaxBattleGroupStep { reset = true },
            () => Tarv.Battle.SaveGame().Get("maxPlayerBattleGroupSize", -1)),
        (new ChangeGlobalVolumeStep { fade = true, time = new(0.1f) }, new ChangeGlobalVolumeStep { volume = new(1) }, () => Tarv.Game.SaveGame().Get("globalVolume", -1f)),
        (new ChangeMusicVolumeStep { fade = true, time = new(0.1f) }, new ChangeMusicVolumeStep { fade = true, volume = new(1) }, () => Tarv.Game.SaveGame().Get("musicVolume", -1f)),
        (new ChangeSoundVolumeStep(), new ChangeSoundVolumeStep { volume = new(1) }, () => Tarv.Game.SaveGame().Get("soundVolume", -1f)),
    ];

    /// <summary>An event makes enemies peaceful or silences the music. The game is saved before the event changes that back.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void ASavedGameContainsAChangeOnlyIfTheEventLeavesIt(bool changesBack)
    {
        using var world = new Fighters { More = project => project.With<FactionsSettings>(section => section.data = [new("Friends"), new("Foes")]) }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        foreach (var (change, back, saved) in changes)
        {
            var before = saved();
            var running = new MoveEvent { SelectedData = new("they", hero) }.With(change, new WaitStep(), changesBack ? back : new CommentStep());
            running.StartEvent(null, null);
            world.Step(0.2f);
            Assert.Equal(changesBack, saved() == before);
            running.Tick(2);
            Assert.Equal(changesBack, saved() == before);
        }
    }

    /// <summary>An event changes sides again and again, and always returns to the first.</summary>
    [Fact]
    public void ASavedGameContainsTheSideFromBeforeAllChanges()
    {
        using var world = new Fighters { More = project => project.With<FactionsSettings>(section => section.data = [new("Friends"), new("Foes"), new("Guests")]) }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        int[] sides = [1, 2, 0, 1, 0];
        var running = new MoveEvent { SelectedData = new("they", hero) }.With(
            [.. sides.SelectMany(side => new BaseEventStep[] { new ChangeFactionStep { usedObject = The("they"), factionID = side }, new WaitStep() })]);
        running.StartEvent(null, null);
        foreach (var side in sides)
        {
            Assert.Equal((side, 0), (hero.Group.FactionID, hero.Group.SaveGame().Get("factionID", -1)));
            running.Tick(2);
        }
    }

    /// <summary>
    /// An event has made the music softer for good. The next one silences it for a while, during which the player sets the volume in a menu.
    /// </summary>
    [Fact]
    public void ASavedGameContainsTheVolumeThatThePlayerHearsWithoutTheEvent()
    {
        using var world = new Fighters().Start();
        new MoveEvent().With(Fade(0.5f)).StartEvent(null, null);
        new MoveEvent().With(Fade(0), new WaitStep(), Fade(0.5f)).StartEvent(null, null);
        Assert.Equal(0.5f, Saved());
        Tarv.Game.MusicVolume = 0.7f;
        Assert.Equal(0.7f, Saved());

        static ChangeMusicVolumeStep Fade(float volume) => new() { volume = new(volume), fade = true, time = new(1) };
        static float Saved() => Tarv.Game.SaveGame().Get("musicVolume", -1f);
    }

    private static Group Load(DataObject saved)
    {
        var group = new Group(saved);
        group.LoadMembers(saved, loadPositions: false);
        return group;
    }
}
