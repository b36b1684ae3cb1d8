using System.Linq;
using Halden;
using Support;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class PacedBattleTests
{
    [Theory]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Classic)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Active)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.MultiTurns)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.Phase)]
    public void ABattleIsFoughtToVictoryDefeatAndEscape(BattleSystemType type, TurnBasedMode mode = default)
    {
        foreach (var end in new[] { BattleOutcome.Victory, BattleOutcome.Defeat, BattleOutcome.Escape })
        {
            using var fight = new PacedFight(type, systems => (systems.turnBased.mode, systems.phase.combatantChoice.useCombatantChoice) = (mode, false),
                project => project.With<BattleSettings>(section => section.escapeChance = new(100))).Begin(100, [90], 95, 85);
            var players = new[] { fight.Hero, fight.Friends[0] };
            foreach (var weak in end == BattleOutcome.Victory ? fight.Enemies : end == BattleOutcome.Defeat ? [.. players] : [])
                PacedFight.SetHealth(weak, 20);
            if (end == BattleOutcome.Escape)
                fight.Hero.Actions.AddNextAction(new EscapeAction(fight.Hero), NextBattleActionChange.Add);
            Assert.True(fight.StepUntil(() => Tarv.Battle.System == null));
            Assert.Equal((end == BattleOutcome.Victory, end == BattleOutcome.Defeat), (fight.Enemies.All(enemy => enemy.Dead), players.All(player => player.Dead)));
            Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked || fight.Hero.Battle.InBattle);
            Assert.Empty(EngineLog.Lines);
        }
    }

    [Theory]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Classic)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.Active)]
    [InlineData(BattleSystemType.TurnBased, TurnBasedMode.MultiTurns)]
    [InlineData(BattleSystemType.Phase)]
    public void PoisonThatTakesTheLastEnemyAtTheEndOfItsTurnWinsTheBattle(BattleSystemType type, TurnBasedMode mode = default)
    {
        using var fight = new PacedFight(type, systems => (systems.turnBased.mode, systems.phase.combatantChoice.useCombatantChoice) = (mode, false),
            project => project.With<StatusEffectsSettings>(section => section.data =
            [
                new("Poison") { condition = [new() { statusID = ArenaFight.Health, value = new(-5), setter = ValueSetter.Value, setOn = StatusConditionSetOn.TurnEnd }] },
            ]), fighter => fighter.aiStartBlocked = true).Begin(10, [], 90, 80);
        foreach (var enemy in fight.Enemies)
        {
            enemy.Status.AddEffect(0, fight.Hero, null, false, false, null);
            enemy.Battle.SetAttackedBy(fight.Hero, true);
        }
        PacedFight.SetHealth(fight.Enemies[0], 3);
        PacedFight.SetHealth(fight.Enemies[1], 8);
        Assert.True(fight.StepUntil(() => Tarv.Battle.System == null, 3));
        Assert.Equal((true, true, true), (fight.Enemies.TrueForAll(enemy => enemy.Dead), fight.Enemies.TrueForAll(enemy => !enemy.SpawnedObject.IsAlive()), Tarv.Battle.HasGains));
    }

    [Theory]
    [InlineData(BattleSystemType.TurnBased)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.Phase)]
    public void WhoLeavesWhileTheEventsOfHisTurnRunIsWaitedForNoLonger(BattleSystemType type)
    {
        using var fight = new PacedFight(type, systems => systems.phase.combatantChoice.useCombatantChoice = false, project => project.With<BattleSettings>(section =>
            section.turnStartEvents.enemyEvent = new GameEvent().With(new WaitStep { time = new(0.5f) }).ToAsset())).Begin(50, [], 90, 80);
        Assert.True(fight.StepUntil(() => fight.Enemies[0].Actions.IsPreChoosing, 5));
        Tarv.Battle.RemoveCombatant(fight.Enemies[0], died: false);
        Assert.True(fight.StepUntil(() => ArenaFight.HealthOf(fight.Enemies[1]) < 100, 8));
        Assert.False(fight.Enemies[0].Actions.IsPreChoosing || fight.Enemies[0].Actions.IsChoosing);
    }
}
