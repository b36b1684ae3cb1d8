/*
 * Checks which upgrade of a status value is offered, what is shown when none can be had, and what
 * learning one costs. The upgrades come from one helper, in which Experience pays for Strength.
 * GetUpgrade chooses among the upgrades of a StatusDevelopment, while Learn applies one directly.
 */
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class UpgradeTests
{
    /// <summary>
    /// The price is also the amount by which Strength rises, so change tells which upgrade was
    /// chosen. The requirement compares with IsGreater, hence the 1 taken off: neededLevel 9 means
    /// a level above 8.
    /// </summary>
    private static StatusValueLeaf Upgrade(int price, int neededLevel = 1) => new()
    {
        statusID = Strength, change = price, learnCost = [new() { statusID = Experience, costValue = new(price) }],
        learnRequirements = new() { req = [new() { status = new() { statusNeeded = StatusNeeded.Level, value = neededLevel - 1, comparison = ValueCheck.IsGreater } }] },
        ownCostDescription = true, costDescription = ["Too dear"], ownReqDescription = true, reqDescription = ["Too hard"],
    };

    [Theory]
    [InlineData(5, UpgradeDisplayType.Upgradeable, 5, "")]
    [InlineData(2, UpgradeDisplayType.CostsFail, 30, "Too dear")]
    [InlineData(0, UpgradeDisplayType.CostsFail, 30, "Too dear")]
    public void TheFirstAvailableUpgradeIsOffered(int points, UpgradeDisplayType display, int price, string description)
    {
        using var world = new Fighters().Start();
        var hero = Make();
        hero.Status[Experience].InitValue(points);
        // The first upgrade needs level 9 and is passed over. With 5 points, 30 is too dear and 5
        // is offered; with 2 or 0 points neither can be paid, and the first of them, 30, is shown.
        var offered = new StatusDevelopment { upgrade = [Upgrade(1, neededLevel: 9), Upgrade(30), Upgrade(5)] }.GetUpgrade(Strength, hero, false)!;
        Assert.Equal((display, price, description), (offered.DisplayType, offered.Setting!.change, offered.GetDescription()));
    }

    [Fact]
    public void IfNoUpgradeIsAvailableTheReasonIsShown()
    {
        using var world = new Fighters { Values = values => values[Strength].maxValue = 50 }.Start();
        var hero = Make();
        var development = new StatusDevelopment { upgrade = [Upgrade(1, neededLevel: 9)] };
        Assert.Equal("Too hard", development.GetUpgrade(Strength, hero, false)!.GetDescription());
        // Level 1 is enough here, but Strength already stands at its maximum of 50, which counts
        // as a failed requirement.
        Assert.Equal(UpgradeDisplayType.RequirementsFail, new StatusDevelopment { upgrade = [Upgrade(1)] }.GetUpgrade(Strength, hero, false)!.DisplayType);
        var none = development.GetUpgrade(Strength, hero, hideMaxed: true)!;
        Assert.Equal((UpgradeDisplayType.NoUpgrade, "Strength", "50"), (none.DisplayType, none.GetName(), none.GetInfo(hero)));
        Assert.Equal("Health", development.GetUpgrade(Health, hero, false)!.GetContent().Text);
    }

    [Fact]
    public void AnUpgradeRaisesTheValuePermanentlyForItsPrice()
    {
        using var world = new Fighters().Start();
        var hero = Make();
        hero.Status[Experience].InitValue(12);
        // 12 points pay for two upgrades of 5; the third attempt finds 2 left and must change
        // nothing.
        for (var i = 0; i < 3; i++)
            Upgrade(5).Learn(hero);
        Assert.Equal((60, 2), (hero.Status[Strength].GetValue(), hero.Status[Experience].GetValue()));
        hero.Status.ResetStatus(true);
        Assert.Equal(60, hero.Status[Strength].GetValue());
    }

    [Fact]
    public void AnUpgradeThatRaisesItsOwnPriceCostsWhatWasShown()
    {
        using var world = new Fighters().Start();
        var (hero, upgrade) = (Make(), Upgrade(0));
        upgrade.learnCost[0].costValue = new() { type = NumberValueType.GameVariable, name = "price" };
        upgrade.finishVariables.gameVariable = [new() { key = new("price"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(5) }];
        Tarv.Game.Variables.Set("price", 5f);
        hero.Status[Experience].InitValue(20);
        // The price is 5 when learning begins, and finishVariables then raises it to 10. Only 5
        // may be taken, so 20 points become 15.
        upgrade.Learn(hero);
        Assert.Equal((15, 10), (hero.Status[Experience].GetValue(), Tarv.Game.Variables.GetFloat("price")));
    }
}
