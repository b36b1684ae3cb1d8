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

    private static Group Load(DataObject saved)
    {
        var group = new Group(saved);
        group.LoadMembers(saved, loadPositions: false);
        return group;
    }
}
