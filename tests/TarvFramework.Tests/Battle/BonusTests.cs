/*
 * Starts arena fights whose project settings were changed beforehand, then compares the health
 * that is left. The changes count from a starting health of 100, so the expected numbers follow
 * from the values passed to Add. One test looks at the first step of a battle, the other at what
 * remains after its end.
 */
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests what combatants gain or lose when a battle begins and ends.</summary>
public class BonusTests
{
    private static StatusValueSetter[] Add(int health) => [new() { statusID = ArenaFight.Health, value = health }];

    /// <summary>
    /// Each battle begins with changes of status values. If one side has an advantage, other changes replace the usual ones.
    /// </summary>
    [Theory]
    [InlineData(false, 95, 95)]
    [InlineData(true, 90, 93)]
    public void EachSideBeginsWithItsOwnStatusChanges(bool hasAdvantage, int player, int enemy)
    {
        // Without the advantage, both sides get -5 and stand at 95. With it, -10 and -7 come
        // instead of -5 and give 90 and 93. If both were applied, it would be 85 and 88.
        using var fight = new ArenaFight(project => project
            .With<BattleSystemSettings>(section => section.realTime.bonuses.startSetter = Add(-5))
            .With<BattleSettings>(section => section.playerAdvantage = new()
            {
                enabled = hasAdvantage, chance = 100, blockEscape = true, playerGroupCondition = new() { status = Add(-10) }, enemyGroupCondition = new() { status = Add(-7) },
            }));
        var enemies = fight.Begin();
        fight.World.Step(0.02f);
        Assert.Equal((player, enemy, !hasAdvantage), (ArenaFight.HealthOf(fight.Player), ArenaFight.HealthOf(enemies[0]), Tarv.Battle.CanEscape));
    }

    [Theory]
    [InlineData(true, 50)]
    [InlineData(false, 0)]
    public void AFallenFriendIsRevivedAfterTheBattleIfTheSettingsSaySo(bool revives, int health)
    {
        using var fight = new ArenaFight(project => project.With<BattleSystemSettings>(section => section.realTime.bonuses = new()
        {
            reviveAfterBattle = revives, reviveSetter = Add(30), endSetter = Add(20),
        }));
        var friend = ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        var enemy = fight.Begin()[0];
        ArenaFight.Kill(friend);
        fight.World.Step(0.1f);
        ArenaFight.Kill(enemy, by: fight.Player);
        fight.World.Pass(2, frame: 0.1f);
        Assert.False(Tarv.Control.InBattle);
        // A revived friend gets 30 from reviveSetter and 20 from endSetter, which makes 50.
        // Without the revival, endSetter mustn't reach him either.
        Assert.Equal((!revives, health, true, 0), (friend.Dead, ArenaFight.HealthOf(friend), enemy.Dead, ArenaFight.HealthOf(enemy)));
    }
}
