/*
 * Plays the ability tree menu as a player would and checks what its boxes say and what the hero
 * owns afterwards. Open starts a world, gives the hero trees and points, lets the test adjust the
 * part, and hands both to a PlayedMenu, which the test drives with clicks and keys. Hero and Owned
 * read the current state of the started world at each call. After changing the hero directly, a
 * test lets time pass before it reads the boxes again.
 */
using System;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class AbilityTreeMenuTests
{
    private const int Sword = 0, Stance = 1, Songs = 2;

    /// <summary>
    /// Opens a menu with three ability trees: "Sword", its subtree "Stances", and "Songs". The hero has
    /// learned the first two, and has 25 experience points.
    /// </summary>
    private static PlayedMenu Open(Action<AbilityTreeMenuPart>? set = null)
    {
        var world = new Fighters
        {
            Abilities = () => [new("Attack"), Active("Cut"), Active("Thrust"), Active("Guard"), Active("Secret")],
            More = project =>
            {
                PlayedMenu.Boxes("Trees", "Abilities", "Question")(project);
                project.With<AbilityTreesSettings>(section => section.data =
                [
                    new("Sword") { ability = [Leaf(1, 10), Leaf(2, 100), Leaf(4, 1)] }, new("Stances") { isSubTree = true, ability = [Leaf(3, 10)] },
                    new("Songs") { ability = [Leaf(1, 1)] },
                ]);
            },
        }.Start();
        Tarv.Abilities.Get(4).hidden = true;
        var hero = Make(Tarv.Game.ActiveGroup);
        hero.Status[Experience].InitValue(25);
        hero.Abilities.LearnTree(Sword, false);
        hero.Abilities.LearnTree(Stance, false);
        var part = new AbilityTreeMenuPart { guiBoxID2 = 1, contentLayout = new(ContentLayoutType.Text, ContentLayoutInfoType.None) };
        // The callback runs when the hero is ready but before the menu is made, so it may change
        // the hero and the settings as well as the part.
        set?.Invoke(part);
        return new(world, part);
    }

    /// <summary>
    /// The first level has no price of its own, as learning is paid through the leaf. Level 2 costs
    /// 12 points and level 3 costs 99, more than the hero's 25.
    /// </summary>
    private static Ability Active(string name) => new(name)
    {
        lvlType = LevelUpType.Spend, expID = Experience, level = [new() { active = new() }, new() { lvlPoints = 12, active = new() }, new() { lvlPoints = 99, active = new() }],
    };

    private static AbilityLeaf Leaf(int ability, int price) => new() { abilityID = ability, learnCost = [new() { statusID = Experience, costValue = new(price) }] };

    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static (int Level, int Points) Owned => (Hero.Abilities.GetLearned(1)?.Level ?? 0, Hero.Status[Experience].GetValue());

    [Fact]
    public void AnAbilityIsLearnedOnlyIfStillAvailableAndAffordable()
    {
        using var menu = Open(part =>
        {
            part.typeDisplay = MenuTypeDisplay.Merged;
            part.showLearnQuestion = true;
            part.showLevelUpQuestion = true;
            part.closeAfter = true;
            part.learnQuestion = new() { guiBoxID = 2, useChoice = true, yesButton = new("Learn"), noButton = new("No") };
            part.levelUpQuestion = new() { guiBoxID = 2, useChoice = true, yesButton = new("Raise"), noButton = new("No") };
        });
        // Parentheses mark what the hero can't pay for: Thrust costs 100 of 25 points. Secret
        // would cost just 1, but it is hidden.
        Assert.Equal("Cut, Guard, (Thrust)", menu["Abilities"]);
        menu.Click("Abilities", "Cut");
        // The points drop while the question is open, so 5 of the needed 10 are left when the
        // player agrees. The price has to be checked at that moment, not when the question opens.
        Hero.Status[Experience].InitValue(5);
        menu.Click("Question", "Learn");
        Assert.Equal((0, 5), Owned);
        Hero.Status[Experience].InitValue(25);
        menu.Click("Abilities", "Cut");
        Hero.Abilities.ForgetTree(Sword, false);
        menu.Click("Question", "Learn");
        Assert.Equal((0, 25), Owned);
        Hero.Abilities.LearnTree(Sword, false);
        PlayedMenu.Pass();
        // Learned directly and without payment, so the 25 points remain. Raising costs 12, which
        // leaves level 2 and 13 points.
        Hero.Abilities.Learn(1, 1);
        PlayedMenu.Pass();
        menu.Click("Abilities", "Cut");
        menu.Click("Question", "Raise");
        Assert.Equal((2, 13), Owned);
        PlayedMenu.Pass(20);
        Assert.Equal(MenuStatus.Closed, PlayedMenu.Screen.Status);
    }

    [Fact]
    public void ALearnedAbilityStaysSelectedWhenOthersAppear()
    {
        using var menu = Open(part => (part.typeDisplay, part.addNotLearnable) = (MenuTypeDisplay.Merged, false));
        // Guard becomes free, and 5 points are too few for Cut at 10 or Thrust at 100. Such
        // abilities are left out here, so Guard is alone in the list.
        Tarv.AbilityTrees.Get(Stance).ability[0].learnCost = [];
        Hero.Status[Experience].AddValue(-20);
        PlayedMenu.Pass();
        Assert.Equal("[Guard]", PlayedMenu.Shown);
        Hero.Status[Experience].InitValue(25);
        Hero.Abilities.Learn(3, 1);
        PlayedMenu.Pass();
        // Cut now comes before Guard, so Guard moves from position 0 to 1. A menu that remembered
        // just the position would select Cut.
        Assert.Equal("Cut [Guard]", PlayedMenu.Shown);
    }

    /// <summary>The list gets the focus only if no other menu part comes before it.</summary>
    [Fact]
    public void AListWithoutTreesDoesNotTakeTheFocus()
    {
        using var menu = Open(part => part.typeDisplay = MenuTypeDisplay.Merged);
        Assert.Equal("Abilities", PlayedMenu.Focus);
        PlayedMenu.Screen.Close();
        PlayedMenu.Pass(20);
        PlayedMenu.Screen.part = [new GroupMenuPart(), .. PlayedMenu.Screen.part];
        PlayedMenu.Screen.Show();
        PlayedMenu.Pass();
        Assert.Equal(("Trees", "Cut, Guard, (Thrust)"), (PlayedMenu.Focus, menu["Abilities"]));
    }

    /// <summary>
    /// The paused box is a notice that was already open. During the pause it can't react to keys, so it must not keep the focus.
    /// </summary>
    [Fact]
    public void AListThatPausesTheGameTakesTheFocusFromAPausedBox()
    {
        using var menu = Open(part => part.typeDisplay = MenuTypeDisplay.Merged);
        PlayedMenu.Screen.Close();
        PlayedMenu.Pass(20);
        var notice = Tarv.GUIBoxes.Create(2);
        notice.Content = new DialogueContent("The bell rings.", "");
        notice.InitIn();
        PlayedMenu.Pass();
        PlayedMenu.Screen.pauseGame = true;
        PlayedMenu.Screen.Show();
        PlayedMenu.Pass();
        Assert.Equal("Abilities", PlayedMenu.Focus);
    }

    [Fact]
    public void AnAbilityIsLearnedAndThenRaised()
    {
        using var menu = Open();
        Assert.Equal(("Sword", "Cut, (Thrust)"), (menu["Trees"], menu["Abilities"]));
        menu.Press(Key.Return);
        Assert.Equal(("Stances, Sword", "Guard"), (menu["Trees"], menu["Abilities"]));
        // Opening Sword lists its subtree and Sword itself, with Stances selected first. Down goes
        // to Sword, and the next key enters its abilities.
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        // The first key pays 10 for learning, from 25 to 15, and the second pays 12 for level 2,
        // from 15 to 3. The third would cost 99 and changes nothing.
        foreach (var expected in new[] { (1, 15), (2, 3), (2, 3) })
        {
            menu.Press(Key.Return);
            Assert.Equal(expected, Owned);
        }
        Assert.Equal("(Cut), (Thrust)", menu["Abilities"]);
    }

    /// <summary>
    /// Songs comes first and is selected, so Selection clears its mark alone. View clears both
    /// because both were on display, and None keeps both.
    /// </summary>
    [Theory]
    [InlineData(UnmarkNewContentType.View, "Songs, Sword")]
    [InlineData(UnmarkNewContentType.Selection, "Songs, Sword!")]
    [InlineData(UnmarkNewContentType.None, "Songs!, Sword!")]
    public void ATreeIsMarkedAsNewUntilThePlayerHasSeenIt(UnmarkNewContentType rule, string shown)
    {
        using var menu = Open(part =>
        {
            (part.useNewTypeContentLayout, part.newTypeContentLayout) = (true, new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = ["%n!"] });
            var marks = Tarv.InventorySettings.markNewContent.markNewContent;
            (marks.markType, marks.unmarkType) = (MarkNewContentType.EachAdd, rule);
            // Sword is forgotten first so that it is learned anew under the rule set above and
            // gets a mark. Stances stays out, which leaves two trees.
            Hero.Abilities.ForgetTree(Stance, false);
            Hero.Abilities.ForgetTree(Sword, false);
            Hero.Abilities.LearnTree(Sword, false);
            Hero.Abilities.LearnTree(Songs, false);
        });
        Hero.FireChanged();
        PlayedMenu.Pass();
        Assert.Equal(shown, menu["Trees"]);
    }
}
