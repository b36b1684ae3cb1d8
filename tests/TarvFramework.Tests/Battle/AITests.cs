/*
 * Checks which action a battle AI picks and how an AI-driven enemy moves, either in a running duel
 * or by calling one behaviour, step or rule directly. Duel tests place the fighters, advance time
 * with Step, and then read position, health or mode. Direct tests hand over the user's allies
 * first and its enemies second. NoneAction is a choice to do nothing, while null from a behaviour
 * means that its steps ended without a choice.
 */
using System;
using Halden;
using TarvFramework.AI.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class AITests
{
    /// <summary>Makes a duel in which a cut reaches 2 metres and the enemy hunts the hero at 5 metres per second.</summary>
    private static Duel Hunt(float aiTimeout = 0.5f) => new(
        cut => Duel.Reach(cut, 2),
        fighter => (fighter.aiTimeout, fighter.aiNearestTarget, fighter.useMoveAI) = (aiTimeout, true, true),
        project => project
            .With<BattleSystemSettings>(section => section.realTime.allowMoveAI = true)
            .With<MoveAIsSettings>(section => section.data = [new("Hunter")
            {
                compAdd = true, useDetection = true, detection = [new()], huntingSpeed = new(MoveSpeedType.Value, 5),
                hunting = new() { enabled = true, useStopRange = true, stopRange = new(2), useActionStopRange = true },
            }]));

    [Fact]
    public void AHunterApproachesStopsAndStrikesOncePerTimeout()
    {
        using var duel = Hunt();
        var body = duel.Foe.SpawnedObject!.Transform;
        // At 5 metres per second, the 10 metres down to the stop range take 2 seconds, so after
        // the first second the enemy can't have struck yet.
        body.Position = new(0, 0, 12);
        duel.Step(1);
        Assert.True(Duel.Queue.Has());
        Assert.Equal(100, duel.Hero.Status[Duel.Health].GetValue());
        duel.Step(2);
        Assert.InRange(body.Position.Z, 1.8f, 2);
        // The enemy arrives after about 2 of the 3 seconds. In the second that is left, a timeout
        // of 0.5 seconds allows one to three cuts of 10 health each, hence 90 down to 70.
        Assert.InRange(duel.Hero.Status[Duel.Health].GetValue(), 70, 90);
        Assert.False(Duel.Queue.Has());
    }

    [Fact]
    public void WalkingAllocatesNothing()
    {
        // The long timeout and the block keep battle actions out of the measured steps, which then
        // contain only walking.
        using var duel = Hunt(aiTimeout: 100);
        duel.Foe.AI.Blocked = true;
        foreach (var fighter in new[] { duel.Hero, duel.Foe })
            fighter.SpawnedObject!.Add<MeshRenderer>();
        duel.Foe.SpawnedObject!.Transform.Position = new(0, 0, 19);
        duel.Step(1);
        // The tuple is evaluated from left to right, so the mode is read after the repeated steps.
        // It must still be Hunt, because an enemy that has stopped would prove nothing about
        // walking.
        Assert.Equal((0, MoveAIMode.Hunt), (Allocated.ByRepeating(() => duel.Step(0.3f)), duel.Foe.MoveAI!.Mode));
        Assert.InRange(duel.Foe.SpawnedObject.Transform.Position.Z, 5, 14);
    }

    [Fact]
    public void AnAIThatCannotMoveIgnoresATargetOutOfReach()
    {
        using var duel = new Duel(cut => Duel.Reach(cut, 1));
        // Without a move AI, the enemy can't close the gap to its reach of 1 metre. Exactly 1
        // metre, as set below, is within reach.
        Assert.IsType<NoneAction>(duel.Foe.AI.GetAction([duel.Foe], [duel.Hero]));
        duel.Foe.SpawnedObject!.Transform.Position = new(0, 0, 1);
        Assert.IsType<AbilityAction>(duel.Foe.AI.GetAction([duel.Foe], [duel.Hero]));
    }

    /// <summary>
    /// An AI acts only while its group's leader and the player are both near it. If one of these two has left the
    /// battle, another member of the same group takes their place.
    /// </summary>
    [Fact]
    public void AIsFightOnAfterTheirLeaderHasLeft()
    {
        using var fight = new PacedFight(BattleSystemType.RealTime, fighters: fighter =>
            (fighter.limitAIRange, fighter.aiRange, fighter.aiTimeout) = (true, new(20), 0.2f)).Begin(1, [1], 1, 1);
        Tarv.Battle.RemoveCombatant(fight.Hero, died: false);
        Tarv.Battle.RemoveCombatant(fight.Enemies[0], died: false);
        // Both remaining fighters must lose health, which shows that the AIs of both sides still
        // act.
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Friends[0]) < 100 && ArenaFight.HealthOf(fight.Enemies[1]) < 100, 2));
    }

    [Fact]
    public void ABlockedAIStillCounters()
    {
        using var duel = new Duel();
        duel.Foe.AI.Blocked = true;
        Assert.IsType<NoneAction>(duel.Foe.AI.GetAction([], [duel.Hero]));
        // The counter target takes precedence over the block. GetAction clears it when it returns
        // the counterattack, so it serves for one counter.
        duel.Foe.AI.RealTimeCounterTarget = duel.Hero;
        var counter = duel.Foe.AI.GetAction([], [duel.Hero]);
        Assert.True(counter!.IsType(ActionType.CounterAttack));
        Assert.Equal([duel.Hero], counter.target!);
        Assert.Null(duel.Foe.AI.RealTimeCounterTarget);
    }

    [Fact]
    public void AnAIWhoseStepsFormALoopEnds()
    {
        using var duel = new Duel();
        // Neither step chooses an action, and each leads to the other. An undetected loop would
        // hang here rather than fail an assertion.
        var ai = new BattleAI { startIndex = 0, step = [new CommentStep { next = 1 }, new CommentStep { next = 0 }] };
        Assert.Null(ai.GetAction(duel.Foe, [], []));
    }

    [Fact]
    public void AnAIThatCallsItselfStillChoosesAnAction()
    {
        // The first three steps call AI 0, which is this AI itself. A call that is stopped gives
        // no action, so its caller goes on to the next step until DefendStep answers.
        using var duel = new Duel(project: project => project.With<BattleAIsSettings>(section => section.data[0] = new("Brooding")
        {
            startIndex = 0, step = [new BattleAIStep { next = 1 }, new BattleAIStep { next = 2 }, new BattleAIStep { next = 3 }, new DefendStep()],
        }));
        Assert.IsType<DefendAction>(Tarv.BattleAIs.Get(0).GetAction(duel.Foe, [], []));
        Assert.Contains(EngineLog.Lines, line => line.Text.StartsWith("Battle AI Brooding was stopped at step 0 (Battle AI"));
        // Now no step can end the search early with an action, yet the three self-calls in a row
        // must still come to an end.
        Tarv.BattleAIs.Get(0).step[3] = new CommentStep();
        Assert.Null(Tarv.BattleAIs.Get(0).GetAction(duel.Foe, [], []));
    }

    [Fact]
    public void AnAIThatChecksAMissingStatusValueStillActs()
    {
        // Status value 9 doesn't exist here, and the behaviour has no step that chooses an action.
        // The AbilityAction must therefore come from the AI's fallback after its behaviours.
        using var duel = new Duel(fighters: fighter => fighter.aiBehaviour = [new()], project: project => project.With<BattleAIsSettings>(section =>
            section.data[0] = new("Old") { startIndex = 0, step = [new GetStatusValueStep { statusID = 9, targetType = BattleAITargetType.Enemy }] }));
        Assert.IsType<AbilityAction>(duel.Foe.AI.GetAction([duel.Foe], [duel.Hero]));
        Assert.Single(EngineLog.Lines);
    }

    [Fact]
    public void ADisabledStepIsSkippedThroughItsFirstExit()
    {
        using var duel = new Duel();
        // The inactive step still leads to step 1. Null instead of NoneAction would mean that the
        // chain had ended at step 0.
        var ai = new BattleAI { startIndex = 0, step = [new CommentStep { active = false, next = 1 }, new NoneStep()] };
        Assert.IsType<NoneAction>(ai.GetAction(duel.Foe, [], []));
    }

    /// <summary>Earlier steps have found the hero (H) and the enemy (F). Only the enemy passes the step that runs here.</summary>
    [Theory]
    [InlineData(FoundTargets.Keep, BattleAITargetType.None, "HF", false)]
    [InlineData(FoundTargets.Check, BattleAITargetType.None, "F", true)]
    [InlineData(FoundTargets.CheckKeep, BattleAITargetType.None, "HF", true)]
    [InlineData(FoundTargets.Clear, BattleAITargetType.Enemy, "F", true)]
    [InlineData(FoundTargets.Clear, BattleAITargetType.Ally, "", false)]
    public void AStepFiltersTheFoundTargetsAndAddsOthers(FoundTargets found, BattleAITargetType type, string left, bool isAny)
    {
        using var duel = new Duel();
        // The hero is the user, so H is an ally and F an enemy. Clear with Ally empties the list
        // and then offers only H, which doesn't pass, so nothing is left.
        var call = new BattleAICall(duel.Hero, [duel.Hero], [duel.Foe]);
        call.FoundTargets.AddRange([duel.Hero, duel.Foe]);
        Assert.Equal(isAny, Chooser.Run(found, type, call, duel.Foe));
        Assert.Equal(left, string.Concat(call.FoundTargets.ConvertAll(target => target.GetName()[0])));
    }

    private sealed class Chooser : BaseAIStep
    {
        /// <summary>
        /// Runs a step that can choose only the combatant <paramref name="passes"/>. Returns whether the step has chosen that combatant.
        /// </summary>
        public static bool Run(FoundTargets found, BattleAITargetType type, BattleAICall call, Combatant passes) =>
            Gather(found, type, excludeSelf: false, excludeFoundTargets: false, call, list => list.FindAll(target => target == passes));
    }

    [Fact]
    public void EquippedBehavioursAreSaved()
    {
        using var duel = new Duel(fighters: fighter => fighter.aiBehaviourSlot = [new() { unequip = true }]);
        var ai = duel.Foe.AI;
        ai.EquipAIBehaviour(0, -1);
        Assert.True(ai.IsAIBehaviourEquipped(0) && ai.IsAITypeEquipped(-1, checkParent: false));
        var saved = ai.SaveGame();
        // The behaviour is taken off after saving, so only the loaded data can bring it back.
        ai.UnequipAIBehaviour(-1);
        Assert.False(ai.IsAIBehaviourEquipped(0));
        ai.LoadGame(saved);
        Assert.True(ai.IsAIBehaviourEquipped(0));
    }

    /// <summary>The items are a herb, salt and a stone. Salt has a type of its own.</summary>
    [Theory]
    [InlineData(true, new[] { 0 }, false, new int[0], "ynn"), InlineData(false, new[] { 0 }, false, new int[0], "nyy")]
    [InlineData(false, new int[0], false, new[] { 1 }, "yny"), InlineData(false, new int[0], true, new[] { 1 }, "nyn")]
    public void ARuleForbidsTheListedItemsOrAllOthers(bool all, int[] items, bool allTypes, int[] types, string expected)
    {
        using var world = new Fighters { Items = () => [new("Herb"), new("Salt") { itemType = 1 }, new("Stone")] }.Start();
        // Each flag turns its list from the forbidden entries into the only permitted ones. Salt
        // alone has type 1, so listing that type gives yny, and nyn with blockAllItemTypes.
        var rule = new AIRuleBlockItem { blockAllItems = all, itemID = items, blockAllItemTypes = allTypes, itemTypeID = types };
        Assert.Equal(expected, string.Concat(Array.ConvertAll([0, 1, 2], id => rule.CanUse(id) ? 'y' : 'n')));
    }
}
