/*
 * Checks how ability trees offer, sell and list abilities, and how they are marked as new. Each
 * test starts its own world with the same four trees, and makes a combatant whose experience
 * points pay for the entries of tree A. Offered then asks that tree which entries fall into a
 * given state, while the tests of the tree list go through the combatant's own abilities.
 */
using System.Linq;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class AbilityTreeTests
{
    /// <summary>
    /// Positions in the list of abilities that Start fills; 0 is the attack.
    /// </summary>
    private const int Cut = 1, Song = 2, Dash = 3;

    /// <summary>Starts a game with the ability trees A, B (a child of A), C (a child of B) and D (wrongly its own parent).</summary>
    private static World Start(MarkNewContentType marks = MarkNewContentType.None) => new Fighters
    {
        Abilities = () => [new("Attack"), Active("Cut"), Active("Song"), Active("Dash")],
        Inventory = section => section.markNewContent.markNewContent.markType = marks,
        More = project => project.With<AbilityTreesSettings>(section => section.data =
        [
            new("A") { ability = [Leaf(Cut), Leaf(Cut, 2), Leaf(Song, isGroup: true), new() { abilityID = Dash, learnCost = [Price(1000)] }] },
            new("B") { isSubTree = true, parentTreeID = 0 }, new("C") { isSubTree = true, parentTreeID = 1 }, new("D") { isSubTree = true, parentTreeID = 3 },
        ]),
    }.Start();

    /// <summary>
    /// An ability with three levels, the upper two paid for with experience: 20 points for the
    /// second and 40 for the third. The price of a tree entry is separate from these.
    /// </summary>
    private static Ability Active(string name) => new(name)
    {
        lvlType = LevelUpType.Spend, expID = Experience,
        level = [new() { active = new() }, new() { lvlPoints = 20, active = new() }, new() { lvlPoints = 40, active = new() }],
    };

    private static LearnCost Price(float points) => new() { statusID = Experience, costValue = new(points) };

    /// <summary>
    /// The fraction in the price is deliberate for the checks: a payment takes 10 points, but 10
    /// points are not enough to buy.
    /// </summary>
    private static AbilityLeaf Leaf(int ability, int level = 1, bool isGroup = false) =>
        new() { abilityID = ability, level = level, isGroupAbility = isGroup, learnCost = [Price(10.7f)] };

    /// <summary>
    /// Each flag asks for entries in one state. Percent signs are removed from the names before
    /// they are compared.
    /// </summary>
    private static string[] Offered(Combatant hero, bool learned = false, bool levelUp = false, bool learnable = false, bool notLearnable = false) =>
        [.. Tarv.AbilityTrees.Get(0).GetAbilities(hero, learned, levelUp, learnable, notLearnable).Select(shown => shown.GetName().Replace("%", ""))];

    private static Combatant MakeWithPoints(int points)
    {
        var hero = Make();
        hero.Status[Experience].InitValue(points);
        return hero;
    }

    [Fact]
    public void ShowingATreeKeepsTheLevelsChosenForItsAbilities()
    {
        using var world = Start();
        Tarv.Abilities.Get(Cut).allowLvlChange = true;
        var hero = MakeWithPoints(0);
        hero.Abilities.Learn(Cut, 3);
        hero.Abilities.Get(Cut)!.SetUseLevel(3);
        // The result doesn't matter here. The tree lists the cut at levels 1 and 2, and going
        // through these entries must not change the level 3 that the hero has chosen.
        Offered(hero, learned: true, levelUp: true);
        Assert.Equal(3, hero.Abilities.Get(Cut)!.Level);
    }

    [Fact]
    public void ALearnedAbilityIsPaidForOnceAndShownAsLearned()
    {
        using var world = Start();
        var hero = MakeWithPoints(55);
        var leaves = Tarv.AbilityTrees.Get(0).ability;
        Assert.Equal(["Cut", "Cut", "Song"], Offered(hero, learnable: true));
        Assert.Equal(["Dash"], Offered(hero, notLearnable: true));
        // The first round buys three entries for 10 points each, which leaves 25 of 55. The second
        // must take nothing, and the dash for 1000 stays out of reach in both.
        for (var i = 0; i < 2; i++)
            foreach (var leaf in leaves)
                leaf.Learn(hero);
        Assert.Equal(25, hero.Status[Experience].GetValue());
        // The song's entry is a group ability, so the group knows it and the hero does not.
        Assert.True(hero.Abilities.HasLearned(Cut, 2) && hero.Group.Abilities.HasLearned(Song, 1) && !hero.Abilities.HasLearned(Song, 1));
        // Two entries of the tree are for the cut, and one is for the song. The next level of each costs 20 points, and the hero has 25.
        Assert.Equal(["Cut", "Cut", "Song"], Offered(hero, levelUp: true));
        // With 10 points the next level for 20 can't be paid, so the same entries count as learned
        // instead of ready for a level-up.
        hero.Status[Experience].InitValue(10);
        Assert.Equal(["Cut", "Cut", "Song"], Offered(hero, learned: true));
        // The tree's first entry costs 10.7 points, so the hero can't buy it with 10. Paying would
        // take only 10, since payments are rounded down.
        Assert.False(leaves[0].CanLearn(hero));
    }

    [Fact]
    public void ALeafCanChangeTheVariablesOfTheGameAndOfTheLearner()
    {
        using var world = Start();
        var hero = MakeWithPoints(100);
        var leaf = Leaf(Cut);
        leaf.finishVariableOrigin = UserVariableOrigin.Both;
        leaf.finishVariables.gameVariable = [new() { key = new("wise"), type = GameVariableType.Bool, boolValue = true }];
        // A single call must set the variable in both places, since the origin is Both.
        leaf.Learn(hero);
        Assert.True(Tarv.Game.Variables.GetBool("wise") && hero.Variables.GetBool("wise"));
    }

    [Fact]
    public void TreesAreListedLevelByLevel()
    {
        using var world = Start();
        var abilities = Make().Abilities;
        abilities.LearnTree(2, false);
        abilities.LearnTree(3, false);
        Assert.False(abilities.LearnTree(3, false));
        // -2 gives the learned trees themselves, -1 those at the top, and any other number the
        // children of that tree. Only C and D were learned, but A and B are listed as the way to
        // C. D, its own parent, must appear at the top and not send the search round in circles.
        Assert.Equal([2, 3], abilities.GetTrees(-2));
        Assert.Equal([0, 3], abilities.GetTrees(-1));
        Assert.Equal([1], abilities.GetTrees(0));
        Assert.Equal([2], abilities.GetTrees(1));
        // A was not learned itself. It counts only if the trees below it do, here C by way of B.
        Assert.True(abilities.HasTree(checkParent: true, 0, checkNewContent: false));
        Assert.False(abilities.HasTree(checkParent: false, 0, checkNewContent: false));
    }

    [Theory]
    [InlineData(MarkNewContentType.FirstAdd, false)]
    [InlineData(MarkNewContentType.EachAdd, true)]
    public void ATreeThatWasSeenIsNotNewAfterLoading(MarkNewContentType marks, bool isNewAgain)
    {
        using var world = Start(marks);
        var abilities = Make().Abilities;
        abilities.LearnTree(0, false);
        Assert.True(abilities.HasTree(checkParent: false, 0, checkNewContent: true) && abilities.UnmarkNewTree(0));
        var saved = abilities.SaveGame();

        // New combatants learn their first trees before the saved game is read. Even so, trees that the
        // player has already seen must not count as new.
        var loaded = Make().Abilities;
        loaded.LearnTree(0, false);
        loaded.LoadGame(saved);
        Assert.False(loaded.HasTree(checkParent: false, 0, checkNewContent: true));
        // Forgetting and learning again tells the two settings apart: FirstAdd remembers that the
        // tree was known, EachAdd marks it anew.
        loaded.ForgetTree(0, false);
        loaded.LearnTree(0, false);
        Assert.Equal(isNewAgain, loaded.HasTree(checkParent: false, 0, checkNewContent: true));
    }

    [Fact]
    public void ALeafIsShownByItsOwnNameAndItsPrice()
    {
        using var world = Start();
        var leaf = Leaf(Cut);
        (leaf.ownName, leaf.name) = (true, ["Way of the cut"]);
        // The checks run on a copy, so they also show that the copy keeps the entry's own name,
        // its price and the ability's ID.
        var shown = leaf.GetShortcut(Make(), UpgradeDisplayType.Upgradeable)!.GetCopy(1);
        // The price of 10.7 is shown rounded down, as it is paid.
        Assert.Equal(("Way of the cut", "Way of the cut", "Experience 10"), (shown.GetName(), shown.GetContent().Text, shown.GetLevelUpCostString(Make())));
        Assert.Equal((Cut, false), (shown.ID, shown.CanUse(null, checkTime: true, checkUseCosts: true)));
    }
}
