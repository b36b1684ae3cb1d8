/*
 * Plays the upgrade menu for a single hero and checks which status values are listed, when a
 * purchase goes through and what it costs. Each test calls Open, which starts a world, replaces
 * the status developments, creates the hero and opens the menu. The test then clicks entries by
 * their displayed text and compares the list or the hero's values. An entry in parentheses can't
 * be bought at the moment, and square brackets mark the selection. Hero and Owned read the global
 * active group, so they are valid only once Open has created the hero.
 */
using System;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class UpgradeMenuTests
{
    /// <summary>
    /// Opens a menu for a hero with 25 experience points. Raising strength costs 10 of them, and raising the maximum shield costs
    /// 50. The maximum health can be raised only from level 9 on.
    /// </summary>
    private static PlayedMenu Open(Action<StatusValueUpgradeMenuPart>? set = null, Action<Class>? ofHeroes = null)
    {
        var world = new Fighters
        {
            Values = values => values[Strength].maxValue = 60,
            Class = ofHeroes,
            More = PlayedMenu.Boxes("Values", "Question"),
        }.Start();
        // The position in this list is the development's ID. The second entry stays empty until a
        // test fills it and links the class to ID 1.
        Tarv.StatusDevelopments.data =
        [
            new("Own") { upgrade = [Upgrade(Strength, 10), Upgrade(MaxShield, 50), Upgrade(MaxHealth, 10, level: 9)] }, new("Of the class"),
        ];
        var hero = Make(Tarv.Game.ActiveGroup);
        hero.Status[Experience].InitValue(25);
        hero.Setting.noStatusDevelopment = false;
        var part = new StatusValueUpgradeMenuPart
        {
            contentLayout = new(ContentLayoutType.Text, ContentLayoutInfoType.None), useAdvancedLayout = true,
            upgradeableContentLayout = new(ContentLayoutType.Text, ContentLayoutInfoType.LevelUpCost),
            learnQuestion = new() { guiBoxID = 1, useChoice = true, yesButton = new("Yes"), noButton = new("No") },
        };
        // The callback runs when the hero and the developments exist but before the menu is
        // opened, so it may change these as well as the part.
        set?.Invoke(part);
        return new(world, part);
    }

    /// <summary>
    /// The requirement is "level greater than level - 1". Level 9 is therefore stored as 8 and met
    /// from 9 on, and the default of 1 asks for a level above 0.
    /// </summary>
    private static StatusValueLeaf Upgrade(int value, int price, int level = 1) => new()
    {
        statusID = value, change = 5, learnCost = [new() { statusID = Experience, costValue = new(price) }],
        learnRequirements = new() { req = [new() { status = new() { statusNeeded = StatusNeeded.Level, value = level - 1, comparison = ValueCheck.IsGreater } }] },
    };

    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static (int Strength, int Points) Owned => (Hero.Status[Strength].GetValue(), Hero.Status[Experience].GetValue());

    [Fact]
    public void AValueGrowsAsLongAsItCanBePaidFor()
    {
        // Strength goes from 50 to 55 to 60 and the points from 25 to 15 to 5. Then strength is at
        // the maximum set in Open and the points don't cover another 10, so the entry moves into
        // parentheses.
        using var menu = Open();
        Assert.Equal("(Max health), (Max shield), StrengthExperience 10", menu["Values"]);
        menu.Click("Values", "StrengthExperience 10");
        menu.Click("Values", "StrengthExperience 10");
        Assert.Equal((60, 5), Owned);
        Assert.Equal("(Max health), (Max shield), (Strength)", menu["Values"]);
    }

    [Fact]
    public void TheSelectedValueStaysSelectedWhenOthersAppear()
    {
        using var menu = Open(part => part.addNotUpgradeable = part.addNoUpgradeReq = part.addNoUpgrade = false);
        Assert.Equal("[Strength]", PlayedMenu.Shown);
        // 25 + 35 = 60 points now cover the shield's price of 50. Its entry appears in front of
        // strength, so the selection has to follow the value and not the position.
        Hero.Status[Experience].AddValue(35);
        PlayedMenu.Pass();
        Assert.Equal("Max shield [Strength]", PlayedMenu.Shown);
    }

    [Fact]
    public void AcceptingAnUpgradeThatHasBecomeTooExpensiveCostsNothing()
    {
        using var menu = Open(part => (part.showLearnQuestion, part.closeAfter) = (true, true));
        menu.Click("Values", "StrengthExperience 10");
        menu.Click("Question", "No");
        Assert.Equal((50, 25), Owned);
        menu.Click("Values", "StrengthExperience 10");
        // The points drop while the question is open, so the price has to be checked again when
        // the player answers.
        Hero.Status[Experience].InitValue(9);
        menu.Click("Question", "Yes");
        Assert.Equal((50, 9), Owned);
        // The menu stayed open after the failed purchase. It needs a pass to list strength as
        // affordable again before the next click.
        Hero.Status[Experience].InitValue(25);
        PlayedMenu.Pass();
        menu.Click("Values", "StrengthExperience 10");
        menu.Click("Question", "Yes");
        Assert.Equal((55, 15), Owned);
        PlayedMenu.Pass(20);
        Assert.Equal(MenuStatus.Closed, PlayedMenu.Screen.Status);
    }

    /// <summary>
    /// Each row after the first switches one state off: strength is affordable, the shield is too
    /// dear at 50 points, and the health fails its level requirement.
    /// </summary>
    [Theory]
    [InlineData(true, true, true, true, "(Max health), (Max shield), StrengthExperience 10")]
    [InlineData(false, true, true, true, "(Max health), (Max shield)")]
    [InlineData(true, false, true, true, "(Max health), StrengthExperience 10")]
    [InlineData(true, true, false, true, "(Max shield), StrengthExperience 10")]
    public void OnlyValuesInTheChosenStatesAreListed(bool upgradeable, bool tooDear, bool tooHard, bool none, string expected)
    {
        using var menu = Open(part =>
        {
            part.addUpgradeable = upgradeable;
            part.addNotUpgradeable = tooDear;
            part.addNoUpgradeReq = tooHard;
            part.addNoUpgrade = none;
        });
        Assert.Equal(expected, menu["Values"]);
    }

    [Fact]
    public void ClassUpgradesAreOfferedWhenTheCombatantsOwnAreComplete()
    {
        // Adding 10 brings strength to its maximum of 60, so the hero's own development has
        // nothing left to offer. The shield of the class development takes its place, and
        // hideMaxed keeps strength out of the list.
        using var menu = Open(part =>
        {
            (part.addNoUpgrade, part.hideMaxed) = (false, true);
            Hero.Status[Strength].AddBaseValue(10);
            Tarv.StatusDevelopments.data[0].upgrade = [Upgrade(Strength, 10)];
            Tarv.StatusDevelopments.data[1].upgrade = [Upgrade(MaxShield, 10)];
        }, ofHeroes => (ofHeroes.useClassLevel, ofHeroes.statusDevelopmentID) = (true, 1));
        Assert.Equal("Max shieldExperience 10", menu["Values"]);
    }
}
