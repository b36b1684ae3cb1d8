using System.Linq;
using Halden;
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
    public void ABattleIsFoughtToVictoryAndToDefeat(BattleSystemType type, TurnBasedMode mode = default)
    {
        foreach (var wins in new[] { true, false })
        {
            using var fight = new PacedFight(type, systems =>
            {
                systems.turnBased.mode = mode;
                systems.phase.combatantChoice.useCombatantChoice = false;
            }).Begin(100, [90], 95, 85);
            if (wins)
                fight.Enemies.ForEach(enemy => PacedFight.SetHealth(enemy, 20));
            else
                new[] { fight.Hero, fight.Friends[0] }.ToList().ForEach(friend => PacedFight.SetHealth(friend, 20));
            Assert.True(fight.StepUntil(() => Tarv.Battle.System == null));
            Assert.Equal(wins, fight.Enemies.All(enemy => enemy.Dead));
            Assert.Equal(!wins, fight.Hero.Dead && fight.Friends[0].Dead);
            Assert.False(Tarv.Control.InBattle || Tarv.Control.Blocked || fight.Hero.Battle.InBattle);
            Assert.Empty(EngineLog.Lines);
        }
    }
}
