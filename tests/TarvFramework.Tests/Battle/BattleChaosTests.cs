/*
 * Uses seeded random numbers to test that battles come to an end and keep their rules on turns,
 * health and loot. Both theories get the same seeds and build a PacedFight whose settings come
 * from DrawRules. The first disturbs the fight through Disturb and checks it after each frame with
 * CheckTurns. The second adds DrawCosts and DrawAI, so that fighters act oddly and often for
 * nothing. The choices of one battle come from a single Random, so adding, removing or moving a
 * draw changes what a seed leads to.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Runs battles under random rules, in which fighters die, flee or are interrupted at any moment. Every battle must end.</summary>
public class BattleChaosTests
{
    /// <summary>The seed of the first random battle. To repeat a battle that failed, set this to its seed.</summary>
    private const int First = 0;

    /// <summary>The number of random battles, each with its own seed. Raise it to test more of them.</summary>
    private const int Count = 60;

    public static TheoryData<int> Seeds() => [.. Enumerable.Range(First, Count)];

    [Theory, MemberData(nameof(Seeds))]
    public void EveryBattleEnds(int seed)
    {
        var random = new Random(seed);
        var type = Draw(random, BattleSystemType.TurnBased, BattleSystemType.ActiveTime, BattleSystemType.Phase);
        using var fight = new PacedFight(type, systems => DrawRules(random, systems), project => project.With<BattleSettings>(section =>
        {
            if (Draw(random))
                section.turnStartEvents.playerEvent = section.turnEndEvents.enemyEvent = new GameEvent().With(new WaitStep { time = new(0.2f) }).ToAsset();
        })).Begin(100, [90, 30], 95, 85, 60);
        if (Draw(random))
            Duel.Animate(0.3f);
        // The first ability can be cancelled in every battle, so a drawn cast time gives
        // CancelCast in Disturb something to interrupt.
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.useCastTime, cut.castTimeValue, cut.cancelable) = (Draw(random), new(0.5f), true);

        // Five for each enemy makes the loot countable: if two enemies are killed, the sum at the
        // end must be 10. Those who leave alive add nothing.
        Tarv.Combatants.Get(ArenaFight.Enemy).money = [5];
        List<Combatant> killed = [];
        Tarv.Battle.EnemyKilled += killed.Add;

        // At most 5000 frames of 0.02 seconds, or 100 seconds. Disturbances stop after 2500
        // frames, so the battle has 50 calm seconds in which to end by itself.
        for (var frame = 0; Tarv.Battle.IsBattleRunning && frame < 5000; frame++)
        {
            // The health of enemies who have left is noted before the step and compared after it,
            // because nothing may hurt or heal them any more.
            var gone = fight.Enemies.FindAll(static enemy => !enemy.Battle.InBattle).ConvertAll(static enemy => (enemy, ArenaFight.HealthOf(enemy)));
            fight.World.Step(0.02f);
            CheckTurns(fight);
            Assert.All(gone, static one => Assert.Equal(one.Item2, ArenaFight.HealthOf(one.enemy)));
            if (frame < 2500 && random.Next(30) == 0)
                Disturb(random, fight.Hero);
        }
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null, 2), "The battle hangs.");
        Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked || fight.Enemies.Exists(static enemy => enemy.Battle.InBattle));
        // Counts distinct victims, so an enemy who is reported twice but paid for once fails the
        // next check and not this one.
        Assert.Equal(killed.Distinct().Count() * 5, Tarv.Battle.SaveGame().GetFileArray("loot")?.Sum(static loot => loot!.Get("quantity", 0)) ?? 0);
        Assert.Distinct(killed);
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>Enemies and friends defend, flee, strike and are replaced by others, often at no cost.</summary>
    [Theory, MemberData(nameof(Seeds))]
    public void FreeActionsCannotBeRepeatedForEver(int seed)
    {
        var random = new Random(seed);
        var type = Draw(random, BattleSystemType.TurnBased, BattleSystemType.ActiveTime, BattleSystemType.Phase, BattleSystemType.RealTime);
        using var fight = new PacedFight(type, systems =>
        {
            DrawRules(random, systems);
            DrawCosts(random, systems);
        }, project => project
            .With<StatusEffectsSettings>(section => section.data = [new("Rage") { autoAttack = true }])
            .With<BattleAIsSettings>(section => section.data = [DrawAI(random), new("Restless") { startIndex = 0, step = [new ChangeMemberStep()] }]), fighter => fighter.aiTimeout = 0.5f)
            .Begin(50, [40, 30, 20], 90, 60);
        Tarv.Combatants.Get(ArenaFight.Enemy).aiBehaviour = [new()];
        // In half of the cases the hero may follow the AI with index 1, Restless, which changes
        // members.
        if (Draw(random))
            Tarv.Combatants.Get(ArenaFight.Hero).aiBehaviour = [new() { battleAI = 1, chanceValue = new(50) }];
        fight.Enemies.ForEach(static enemy => PacedFight.SetHealth(enemy, 40));
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.endTurn, cut.timebarUse) = (Draw(random), 0);
        if (Draw(random))
            fight.Enemies[0].Status.AddEffect(0, fight.Enemies[0]);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null, 100), "The battle hangs.");
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>
    /// Draws for each kind of action if it ends the turn, while its use of the time bar is zero. A
    /// fighter can thus act again and again without paying, and the battle must still end.
    /// </summary>
    private static void DrawCosts(Random random, BattleSystemSettings systems)
    {
        var time = systems.activeTime;
        time.defendEndTurn = Draw(random);
        time.escapeEndTurn = Draw(random);
        time.noneEndTurn = Draw(random);
        time.changeEndTurn = Draw(random);
        time.defendTimebarUse = time.escapeTimebarUse = time.noneTimebarUse = time.changeTimebarUse = 0;
        // Both systems share one new object, which replaces those that DrawRules has filled. The
        // costs set here therefore hold for turn-based and phase battles alike.
        var costs = systems.turnBased.actionsPerTurn = systems.phase.actionsPerTurn = new();
        (costs.ownAbilityCost, costs.ownDefendCost, costs.ownEscapeCost) = (Draw(random), Draw(random), Draw(random));
        (costs.ownNoneCost, costs.ownChangeMemberCost) = (Draw(random), Draw(random));
        costs.defaultAbilityCostSetting = costs.defendCostSetting = costs.escapeCostSetting = costs.noneCostSetting = costs.changeMemberCostSetting = new() { cost = new(0) };
    }

    /// <summary>Makes an AI that tries one or two random actions before it attacks.</summary>
    private static BattleAI DrawAI(Random random)
    {
        // The first step can lead on to index 1. The second leads nowhere, as -1 is no index.
        return new("Odd") { startIndex = 0, step = [Some(next: 1), Some(next: -1)] };

        BaseAIStep Some(int next) => random.Next(5) switch
        {
            0 => new DeathStep(),
            1 => new DefendStep { next = next },
            2 => new EscapeStep { next = next },
            3 => new AttackStep { next = next },
            _ => new NoneStep(),
        };
    }

    /// <summary>
    /// A call without choices goes to the overload below, because T cannot be inferred. Mixed
    /// numbers become float: Draw(random, 0, 0.3f) gives 0f or 0.3f.
    /// </summary>
    private static T Draw<T>(Random random, params T[] choices) => choices[random.Next(choices.Length)];

    private static bool Draw(Random random) => random.Next(2) == 0;

    /// <summary>
    /// Gives the common rules to all three systems, whichever of them the battle uses. The number
    /// of draws is thus the same for each type of battle.
    /// </summary>
    private static void DrawRules(Random random, BattleSystemSettings systems)
    {
        var (turns, time, phase) = (systems.turnBased, systems.activeTime, systems.phase);
        turns.dynamicCombat = time.dynamicCombat = phase.dynamicCombat = Draw(random);
        turns.minTimeBetween = time.minTimeBetween = phase.minTimeBetween = Draw(random, 0, 0.3f);
        turns.endImmediately = time.endImmediately = phase.endImmediately = Draw(random);
        turns.deathImmediately = time.deathImmediately = phase.deathImmediately = Draw(random);
        turns.actionsPerTurn.actionsPerTurn = phase.actionsPerTurn.actionsPerTurn = new(Draw(random, 1, 1.5f, 2));
        turns.aiDecisionTime = time.aiDecisionTime = phase.aiDecisionTime = new() { maxTime = new(Draw(random, 0, 0.6f)) };
        (turns.mode, turns.invertTurnOrder, phase.activeCommand) = ((TurnBasedMode)random.Next(3), Draw(random), Draw(random));
        time.multiChoice = Draw(random);
        time.useAllActions = Draw(random);
        time.useTimebarAction = (UseTimebarAction)random.Next(3);
        time.menuBorder = Draw(random, 500, 1000);
        phase.combatantChoice.useCombatantChoice = false;
    }

    private static void CheckTurns(PacedFight fight)
    {
        var fighters = Tarv.Game.Combatants.Get(addPlayerGroup: true, isDead: Consider.Ignore, inBattle: Consider.Yes);
        var acting = fighters.Count(static fighter => fighter.Actions.ActionState is CombatantActionState.InAction or CombatantActionState.Casting);
        // In active time battles several fighters may choose at the same time, so nobody is
        // counted.
        var choosing = Tarv.Battle.IsActiveTime ? 0 : fighters.Count(static fighter => fighter.Actions.IsChoosing || fighter.Actions.IsPreChoosing);
        Assert.True(choosing <= 1, "Several choose at once.");
        Assert.True(Tarv.Battle.IsDynamicCombat || acting + choosing <= 1, "Somebody acts out of turn.");
        // Turns may run up to 20 ahead of those that the fight has recorded. With 3 recorded
        // turns, turn 23 passes and turn 24 fails.
        Assert.True(Tarv.Battle.Turn <= fight.Turns.Count + 20, "Turns pass without anybody in them.");
    }

    private static void Disturb(Random random, Combatant hero)
    {
        List<Combatant> fighters = Tarv.Game.Combatants.Get(addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        if (fighters.Count == 0)
            return;
        var victim = fighters[random.Next(fighters.Count)];
        // If 2 is drawn for the hero, no case matches and nothing happens, so he is not removed
        // this way. Case 4 clears the whole stack and ignores the victim.
        switch (random.Next(7))
        {
            case 0: PacedFight.SetHealth(victim, 0); break;
            case 1: victim.Death(); break;
            case 2 when victim != hero: Tarv.Battle.RemoveCombatant(victim, died: false); break;
            case 3: victim.Actions.CancelCast(); break;
            case 4: Tarv.Battle.Actions.ClearStack(); break;
            case 5: Tarv.Battle.Actions.StopActiveActions(victim); break;
            case 6: victim.Actions.AddNextAction(new NoneAction(victim), NextBattleActionChange.Add); break;
        }
    }
}
