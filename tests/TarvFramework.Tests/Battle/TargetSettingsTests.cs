/*
 * Tests whom an ability can reach: the enemies near its target if it affects an area, and only
 * those who meet a status requirement. Both tests change the target settings of the cut while the
 * Duel is being built, through Of. They then either carry out the cut and compare health, or ask
 * CanTarget directly.
 */
using System.Linq;
using Xunit;

namespace TarvFramework.Tests;

public class TargetSettingsTests
{
    private static int HealthOf(Combatant combatant) => combatant.Status[Duel.Health].GetValue();

    /// <summary>
    /// Relies on the ability having a first level with an active part, as the cut does.
    /// </summary>
    private static TargetSettings Of(Ability cut) => cut.level[0].active!.targetSettings;

    /// <summary>
    /// If the cut affects an area, it also hits an enemy beside the target. It spares an enemy far behind the target, and the hero himself.
    /// </summary>
    [Theory]
    [InlineData(AffectRangeType.None, 100), InlineData(AffectRangeType.Calculation, 90), InlineData(AffectRangeType.Execution, 90)]
    public void ACutThatSpreadsHitsOnlyEnemiesNearItsTarget(AffectRangeType type, int besideHim)
    {
        using var duel = new Duel(cut =>
        {
            var near = new BattleRangeSetting { useMax = true, maxRange = new(3) };
            Of(cut).rangeAffect = new() { rangeDefault = new() { type = BattleRangeType.Custom, custom = near } };
            // The AI is blocked, so the numbers below come from the hero's single cut and not from
            // an enemy's own attacks.
            Of(cut).affectRangeType = type;
        }, static fighter => fighter.aiStartBlocked = true);
        var (beside, behind) = (duel.Enter(1, duel.Foe.Group, new(1, 0, 2)), duel.Enter(1, duel.Foe.Group, new(0, 0, 9)));
        // The two newcomers enter a duel that is already running, so they have to join the battle
        // themselves.
        Tarv.Battle.Join([beside, behind]);
        duel.Hero.Actions.Add(Duel.Cut(duel.Hero, duel.Foe));
        // A hit costs 10. The target loses it in each case, but the enemy beside it only if an
        // affect range type is set.
        Assert.Equal([100, 90, besideHim, 100], new[] { duel.Hero, duel.Foe, beside, behind }.Select(HealthOf));
    }

    [Fact]
    public void OnlyCombatantsWhoMeetTheRequirementAreTargets()
    {
        var wounded = new BaseStatusRequirement
        {
            statusNeeded = StatusNeeded.StatusValue, selectionID = Duel.Health, value = 50, comparison = ValueCheck.IsLess,
        };
        using var duel = new Duel(cut => (Of(cut).useRequirements, Of(cut).requirement) = (true, new() { req = [new() { status = wounded }] }));
        var settings = Of(Tarv.Abilities.Get(0));
        Assert.False(settings.CanTarget(duel.Hero, duel.Foe));
        // At full health the foe fails the rule "health below 50"; at 40 it passes. The same
        // settings object gives both answers, so the requirement is checked anew at each call.
        duel.Foe.Status[Duel.Health].InitValue(40);
        Assert.True(settings.CanTarget(duel.Hero, duel.Foe));
    }
}
