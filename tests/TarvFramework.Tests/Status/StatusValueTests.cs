using System.Collections.Generic;
using Halden;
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
    public void AShieldTakesItsShareOfTheDamageAndEachValueTellsItsOwnLoss()
    {
        using var world = new Fighters { Values = values => values[Health].barrier = [new() { statusID = Shield, consumedDamage = new(50) }] }.Start();
        var hero = Make();
        List<(int, int)> heard = [];
        foreach (var id in (int[])[Health, Shield])
            hero.Status[id].Changed += (_, id, change) => heard.Add((id, change));
        Hurt(hero, 25);
        Assert.Equal([(Shield, -12), (Health, -13)], heard);
        Assert.Equal((87, 38), (hero.Status[Health].GetValue(), hero.Status[Shield].GetValue()));
    }

    [Fact]
    public void WhatABarrierHasNotGotHitsTheValueBehindIt()
    {
        using var world = new Fighters { Values = values => values[Health].barrier = [new() { statusID = Shield }] }.Start();
        var hero = Make();
        Hurt(hero, 70);
        Assert.Equal((80, 0), (hero.Status[Health].GetValue(), hero.Status[Shield].GetValue()));
    }

    [Fact]
    public void HealthStaysWithinItsBoundsAndTellsOnlyWhatChanged()
    {
        using var world = new Fighters().Start();
        var hero = Make();
        var heard = 0;
        hero.Status[Health].Changed += (_, _, change) => heard += change;
        Hurt(hero, 40);
        hero.Status[Health].AddValue(80);
        Assert.Equal((0, 100), (heard, hero.Status[Health].GetValue()));
        hero.Status[MaxHealth].SetBaseValue(60);
        hero.Status.ResetStatus(true);
        Assert.Equal((-40, 60), (heard, hero.Status[Health].GetValue()));
    }

    [Fact]
    public void AChangeThatFollowsFromAnotherIsToldOnce()
    {
        using var world = new Fighters().Start();
        var hero = Make();
        var heard = 0;
        hero.Status[Experience].Changed += (_, _, change) =>
        {
            if (change == 5)
                hero.Status[Experience].AddValue(2);
        };
        hero.Status[Experience].Changed += (_, _, change) => heard += change;
        hero.Status[Experience].AddValue(5);
        Assert.Equal(7, heard);
    }

    [Fact]
    public void AFortuneInExperienceDoesNotTurnIntoADebt()
    {
        using var world = new Fighters().Start();
        var hero = Make();
        for (var i = 0; i < 2; i++)
            hero.Status[Experience].AddValue(int.MaxValue, checkLevelUp: true);
        Assert.Equal(int.MaxValue, hero.Status[Experience].GetValue());
    }

    [Fact]
    public void TheShownAmountCountsInRealTime()
    {
        using var world = new Fighters { Values = values => (values[Health].countToValue, values[Health].countTime) = (true, 0.5f) }.Start();
        var health = Make().Status[Health];
        health.AddValue(-50);
        Assert.Equal((50, 100), (health.GetValue(), health.GetDisplayValue()));
        health.Tick(0.25f);
        Assert.Equal(75, health.GetDisplayValue());
        health.Tick(0.25f);
        Assert.Equal(50, health.GetDisplayValue());
    }

    [Fact]
    public void AnAmountSetAnewEndsTheCountToTheOldOne()
    {
        using var world = new Fighters { Values = values => (values[Health].countToValue, values[Health].countTime) = (true, 0.5f) }.Start();
        var health = Make().Status[Health];
        health.AddValue(-50);
        health.Tick(0.25f);
        health.InitValue(90);
        health.Tick(0.5f);
        Assert.Equal(90, health.GetDisplayValue());
    }

    [Fact]
    public void BonusesAddUpBeforeTheirPercentagesCount()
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

    [Fact]
    public void ModifiersDampenChangesAndNeverStrengthenThem()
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

    [Theory]
    [InlineData(150, 50, 75)]
    [InlineData(0, 50, 0)]
    public void AttributesOfTargetAndUserScaleAChange(float target, float user, float change)
    {
        using var world = new Fighters().Start();
        var (attacker, victim) = (Make(), Make());
        victim.Status.GetAttackAttribute(0).SetValue(0, target);
        attacker.Status.GetDefenceAttribute(0).SetValue(0, user);
        var changed = 100f;
        new StatusValueAttributeChange { attackAttribute = [new() { setAttribute = true }] }.GetChange(ref changed, attacker, victim);
        Assert.Equal(change, changed);
    }
}
