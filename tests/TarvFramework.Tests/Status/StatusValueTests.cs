/*
 * Checks how status values react to damage, limits, bonuses, rounding, listeners and death. A test
 * hands its settings to Fighters, calls Start, and makes its combatants after that, since they are
 * built from these settings. Unless a test changes it, a combatant begins with Health and
 * MaxHealth at 100 and Shield and Strength at 50, and the expected numbers rest on that. Tarv is
 * static, so the world is disposed when its test ends.
 */
using System.Collections.Generic;
using TarvFramework.Formulas.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class StatusValueTests
{
    [Fact]
    public void ACopiedValueRaisesNoLevelAndAValueOfAnotherKindIsNoBarrier()
    {
        using var world = new Fighters { Values = values => values[Fighters.Health].barrier = [new() { statusID = Fighters.Shield }] }.Start();
        Tarv.StatusValues.Get(Fighters.Experience).expType = ExperienceType.Level;
        Assert.Equal(ExperienceType.None, Tarv.StatusValues.Get(Tarv.StatusValues.Copy(Fighters.Experience)).expType);
        Tarv.StatusValues.SetStatusValueType(Fighters.Shield, StatusValueType.Normal);
        Assert.Empty(Tarv.StatusValues.Get(Fighters.Health).barrier);
    }

    [Fact]
    public void AShieldTakesItsShareOfTheDamageAndEachValueReportsItsOwnLoss()
    {
        // Shield is to take 50 percent of the damage. Half of 25 is 12.5, and the two losses must
        // still add up to 25: Shield loses 12 and Health the remaining 13. Shield has to report
        // first, as the list is compared in order.
        using var world = new Fighters { Values = values => values[Health].barrier = [new() { statusID = Shield, consumedDamage = new(50) }] }.Start();
        var hero = Make();
        List<(int, int)> changes = [];
        foreach (var id in (int[])[Health, Shield])
            hero.Status[id].Changed += (_, id, change) => changes.Add((id, change));
        Hurt(hero, 25);
        Assert.Equal([(Shield, -12), (Health, -13)], changes);
        Assert.Equal((87, 38), (hero.Status[Health].GetValue(), hero.Status[Shield].GetValue()));
    }

    [Fact]
    public void DamageBeyondABarrierHitsTheValueBehindIt()
    {
        // Without a consumedDamage value, Shield absorbs what it can: of 70 damage it takes its
        // full 50, and the other 20 reduce Health from 100 to 80.
        using var world = new Fighters { Values = values => values[Health].barrier = [new() { statusID = Shield }] }.Start();
        var hero = Make();
        Hurt(hero, 70);
        Assert.Equal((80, 0), (hero.Status[Health].GetValue(), hero.Status[Shield].GetValue()));
    }

    [Fact]
    public void HealthStaysWithinItsLimitsAndReportsOnlyRealChanges()
    {
        using var world = new Fighters().Start();
        var hero = Make();
        var total = 0;
        hero.Status[Health].Changed += (_, _, change) => total += change;
        Hurt(hero, 40);
        // From 60, only 40 of the 80 points fit below the maximum. The event must carry the 40
        // that took effect, so that the sum with the earlier -40 is 0.
        hero.Status[Health].AddValue(80);
        Assert.Equal((0, 100), (total, hero.Status[Health].GetValue()));
        hero.Status[MaxHealth].SetBaseValue(60);
        hero.Status.ResetStatus(true);
        Assert.Equal((-40, 60), (total, hero.Status[Health].GetValue()));
    }

    [Fact]
    public void AChangeCausedByAnotherOneIsReportedOnce()
    {
        using var world = new Fighters().Start();
        var hero = Make();
        var total = 0;
        hero.Status[Experience].Changed += (_, _, change) =>
        {
            if (change == 5)
                hero.Status[Experience].AddValue(2);
        };
        // Subscribed second, so that the nested change is over before this listener hears of the
        // 5. If the outer call worked out its change only then, it would report 7 and the total
        // would be 9.
        hero.Status[Experience].Changed += (_, _, change) => total += change;
        hero.Status[Experience].AddValue(5);
        Assert.Equal(7, total);
    }

    [Fact]
    public void HugeExperienceDoesNotBecomeNegative()
    {
        using var world = new Fighters().Start();
        var hero = Make();
        // The second addition starts near the top of the int range, where plain int arithmetic
        // would wrap to a negative number.
        for (var i = 0; i < 2; i++)
            hero.Status[Experience].AddValue(int.MaxValue, checkLevelUp: true);
        Assert.Equal(int.MaxValue, hero.Status[Experience].GetValue());
    }

    [Fact]
    public void TheDisplayedValueCountsToTheRealOne()
    {
        using var world = new Fighters { Values = values => (values[Health].countToValue, values[Health].countTime) = (true, 0.5f) }.Start();
        var health = Make().Status[Health];
        health.AddValue(-50);
        Assert.Equal((50, 100), (health.GetValue(), health.GetDisplayValue()));
        // Half of the countTime of 0.5 has passed, so the display has covered half of the way from
        // 100 to 50. The real value was at 50 at once.
        health.Tick(0.25f);
        Assert.Equal(75, health.GetDisplayValue());
        health.Tick(0.25f);
        Assert.Equal(50, health.GetDisplayValue());
    }

    [Fact]
    public void SettingAValueEndsTheCountToTheOldOne()
    {
        using var world = new Fighters { Values = values => (values[Health].countToValue, values[Health].countTime) = (true, 0.5f) }.Start();
        var health = Make().Status[Health];
        health.AddValue(-50);
        health.Tick(0.25f);
        health.InitValue(90);
        // A whole countTime passes here. If the old count were still running, it would take the
        // display on to 50.
        health.Tick(0.5f);
        Assert.Equal(90, health.GetDisplayValue());
    }

    [Fact]
    public void OnlyAFullValueCountsAsAHundredPercent()
    {
        using var world = new Fighters().Start();
        var status = Make().Status;
        for (var maximum = 1; maximum <= 1000; maximum++)
        {
            status[MaxHealth].InitValue(maximum);
            status[Health].InitValue(maximum);
            Assert.False(IsHurt(), $"{maximum} of {maximum}");
            // One point below the maximum is the hard case: 999 of 1000 is 99.9 percent, which
            // must not be rounded up to 100.
            status[Health].InitValue(maximum - 1);
            Assert.True(IsHurt(), $"{maximum - 1} of {maximum}");
        }

        bool IsHurt() => status[Health].CompareTo(StatusValueGetValue.CurrentValue, 100, ValueCheck.IsLess, ValueSetter.Percent);
    }

    /// <summary>
    /// A float can't hold 0.53 exactly, so a product that is cut to an int can come out one too
    /// low. Here 100 raised by 53 percent must be 153, and 100 percent of 118 must be 118.
    /// </summary>
    [Fact]
    public void RoundingTakesNothingFromAWholeNumberOfPercent()
    {
        using var world = new Fighters
        {
            Values = values => values[Health].startValue = 53,
            Effects = () => [new("Vigour") { bonus = Bonus(MaxHealth, percent: 53) }],
        }.Start();
        var hero = Make();
        Assert.Equal(53, hero.Status[Health].GetValue());
        hero.Status.AddEffect(0, hero);
        hero.Tick(0, 0);
        Assert.Equal(153, hero.Status[MaxHealth].GetValue());
        hero.Status[MaxHealth].InitValue(118);
        Assert.Equal(118, new StatusCondition(new() { statusID = Health, setter = ValueSetter.Percent, value = new(100) }).GetChange(null, hero));
    }

    /// <summary>
    /// The class adds 10 to the base of 50, then the effect adds 20 percent of the sum: 60 * 1.2 =
    /// 72. Percentages first would give 50 * 1.2 + 10 = 70.
    /// </summary>
    [Fact]
    public void BonusesAreAddedBeforePercentagesApply()
    {
        using var world = new Fighters
        {
            Class = cl => cl.bonus = Bonus(new() { statusID = Strength, bonus = 10 }),
            Effects = () => [new("Blessed") { bonus = Bonus(new() { statusID = Strength, bonusPercent = 20 }) }],
        }.Start();
        var hero = Make();
        hero.Status.AddEffect(0, hero);
        hero.Tick(0, 0);
        Assert.Equal(72, hero.Status[Strength].GetValue());
        hero.Status.RemoveEffect(0, force: true);
        hero.Tick(0, 0);
        Assert.Equal(60, hero.Status[Strength].GetValue());

        static BonusSettings Bonus(StatusValueBonus bonus) => new() { useCustomBonus = true, custom = new() { statusBonus = [bonus] } };
    }

    /// <summary>
    /// Modifiers for the same value add up, and ChangeBlock.All counts in both directions. Health
    /// keeps 100 - 30 - 40 = 30 percent of a loss and 100 - 40 = 60 percent of a gain. Strength's
    /// 150 is cut to 100.
    /// </summary>
    [Fact]
    public void ModifiersReduceChangesAndNeverIncreaseThem()
    {
        using var world = new Fighters
        {
            Combatant = setting => setting.bonus = new()
            {
                useCustomBonus = true,
                custom = new()
                {
                    statusChangeModifier =
                    [
                        new() { statusID = Health, bonusPercent = -30, changeType = ChangeBlock.Negative },
                        new() { statusID = Health, bonusPercent = -40, changeType = ChangeBlock.All },
                        new() { statusID = Strength, bonusPercent = 50, changeType = ChangeBlock.Positive },
                    ],
                },
            },
        }.Start();
        var status = Make().Status;
        Assert.Equal((30, 60, 100), (status.GetNegativeChangeModifier(Health), status.GetPositiveChangeModifier(Health), status.GetPositiveChangeModifier(Strength)));
    }

    /// <summary>
    /// The percentages multiply: 100 * 150% * 50% = 75, and a single 0 cancels the change. The
    /// target's number is set as the victim's attack attribute, the user's as the attacker's
    /// defence attribute.
    /// </summary>
    [Theory]
    [InlineData(150, 50, 75)]
    [InlineData(0, 50, 0)]
    [InlineData(53, 100, 53)]
    public void AttributesOfTargetAndUserScaleAChange(float target, float user, float change)
    {
        using var world = new Fighters().Start();
        var (attacker, victim) = (Make(), Make());
        victim.Status.GetAttackAttribute(0).SetValue(0, target);
        attacker.Status.GetDefenceAttribute(0).SetValue(0, user);
        var changed = 100f;
        new StatusValueAttributeChange { attackAttribute = [new() { setAttribute = true }] }.GetChange(ref changed, attacker, victim);
        Assert.Equal((int)change, (int)changed);
    }

    [Fact]
    public void AChangeThatAListenerUndoesIsReportedAsWell()
    {
        using var world = new Fighters().Start();
        var element = Make().Status.GetDefenceAttributeID(0);
        List<int> reported = [];
        element.Changed += (_, _, kind) =>
        {
            reported.Add(kind);
            if (kind == 1)
                element.SetID(0);
        };
        element.SetID(1);
        Assert.Equal([1, 0], reported);
    }

    /// <summary>
    /// A caller leaves the part it doesn't use at 0. BonusesAreAddedBeforePercentagesApply declares
    /// a local function of the same name, which hides this one there.
    /// </summary>
    private static BonusSettings Bonus(int statusID, int bonus = 0, float percent = 0) =>
        new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = statusID, bonus = bonus, bonusPercent = percent }] } };

    /// <summary>
    /// Slow lowers MaxHealth from 100 to 20, and with it the upper limit of Strength, which drops
    /// from 50 to 20. When the limit rises again, Strength must return to 50 and not stay at the
    /// lowered number.
    /// </summary>
    [Fact]
    public void AValueRecoversWithTheOneThatLimitsIt()
    {
        using var world = new Fighters
        {
            Values = values => (values[Strength].useOtherMinMax, values[Strength].otherMinID, values[Strength].otherMaxID) = (true, Experience, MaxHealth),
            Effects = () => [new("Slow") { bonus = Bonus(MaxHealth, -80) }],
        }.Start();
        var hero = Make();
        hero.Status.AddEffect(0, hero);
        hero.Tick(0, 0);
        Assert.Equal(20, hero.Status[Strength].GetValue());
        hero.Status.RemoveEffect(0);
        hero.Tick(0, 0);
        Assert.Equal(50, hero.Status[Strength].GetValue());
    }

    /// <summary>
    /// Strength would be 50 + 7 = 57, but its maximum is 55. MaxShield is combined from a formula
    /// that reads Strength, so 55 must come out for both the real value and the preview.
    /// </summary>
    [Fact]
    public void AFormulaReadsAValueWithinItsLimits()
    {
        using var world = new Fighters
        {
            Values = values => (values[Strength].maxValue, values[MaxShield].combined) = (55, true),
            Combatant = hero => hero.bonus = Bonus(Strength, 7),
        }.Start();
        Tarv.Formulas.data = [new("Attack") { startIndex = 0, step = [new StatusValueStep { id = Strength }] }];
        var hero = Make();
        hero.Status.ResetPreview(hero.Status.GetStatusChanges(null));
        Assert.Equal((55, 55), (hero.Status[MaxShield].GetValue(), hero.Status[MaxShield].GetPreviewValue(false)));
    }

    /// <summary>
    /// Here, the status value Shield stands for stress: it begins at 0, and the combatant dies when it reaches its maximum.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ANightsRestFillsHealthToItsNewMaximumAndTakesStressAway(bool isDead)
    {
        using var world = new Fighters
        {
            Values = values => values[Shield].deathOn = StatusValueDeathType.OnMaximum,
            Effects = () => [new("Vigour") { endOnDeath = false, bonus = Bonus(MaxHealth, percent: 50) }],
        }.Start();
        var hero = Make();
        Assert.False(hero.Dead);
        hero.Status[Shield].AddValue(isDead ? 50 : 30, checkDeath: true);
        hero.Status.AddEffect(0, hero);
        // No Tick lies between the new effect and this call, yet Health must be filled to 150 and
        // not to the former maximum of 100.
        hero.Status.Regenerate(revive: true);
        hero.Tick(0, 0);
        Assert.Equal((false, 150, 0), (hero.Dead, hero.Status[Health].GetValue(), hero.Status[Shield].GetValue()));
    }

    /// <summary>
    /// Only realValueCount is set here, not countToValue. There is no count to wait for, so losing
    /// all 100 Health kills at once, without a Tick.
    /// </summary>
    [Fact]
    public void DeathIsNotDelayedIfTheDisplayedValueDoesNotCount()
    {
        using var world = new Fighters { Values = values => values[Health].realValueCount = true }.Start();
        var hero = Make();
        Hurt(hero, 100);
        Assert.True(hero.Dead);
    }

    /// <summary>
    /// The base values are 1 and the bonuses differ, so a bonus added to the wrong result would
    /// show: blocking, for example, must give 1 + 20 = 21.
    /// </summary>
    [Fact]
    public void BonusesAddToChancesAndToTheInventoryLimit()
    {
        using var world = new Fighters
        {
            Inventory = settings => (settings.limit, settings.limitValue) = (true, new(1)),
            Combatant = hero =>
            {
                (hero.counterChance, hero.blockChance) = (new(1), new(1));
                hero.bonus = new() { useCustomBonus = true, custom = new() { counterBonus = 10, blockBonus = 20, escapeBonus = 30, itemLimitBonus = 40 } };
            },
        }.Start();
        Tarv.BattleSettings.escapeChance = new(1);
        var hero = Make();
        Assert.Equal((11, 21, 31, 41), (hero.GetCounterChance(hero), hero.GetBlockChance(hero), hero.GetEscapeChance(), hero.GetInventoryLimit()));
    }

    [Fact]
    public void IfTheMinimumExceedsTheMaximumTheMinimumApplies()
    {
        using var world = new Fighters { Values = values => (values[Strength].useOtherMinMax, values[Strength].otherMinID, values[Strength].otherMaxID) = (true, MaxHealth, MaxShield) }.Start();
        var strength = Make().Status[Strength];
        // The minimum is 100 and the maximum 50, so checking them in turn could make the value
        // jump between the two. Repeated CheckBounds calls must leave it at 100.
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(100, strength.GetValue());
            strength.CheckBounds();
        }
    }
}
