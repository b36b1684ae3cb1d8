/*
 * Plays through the research menu with keys and clicks and checks its lists, costs and marks for
 * new content. Open builds a project with two research trees, gives the hero experience and both
 * trees, lets the test adjust the menu part, and then opens the menu on it. Tests read a box's
 * buttons as text through menu["name"], where brackets stand around a button that can't be chosen.
 * What the research has really done is read from the hero, through Bought or Research.
 */
using System;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class ResearchMenuTests
{
    /// <summary>
    /// Indices into the settings that Open creates: Forge and Garden count the trees, Ore and Steel
    /// the items within Forge. Reordering those arrays changes what these constants refer to.
    /// </summary>
    private const int Forge = 0, Garden = 1, Ore = 0, Steel = 1;

    /// <summary>
    /// Opens a menu for a hero with 25 experience points. In the tree "Forge", ore costs 10 of them and
    /// takes 60 seconds, and steel is too expensive.
    /// </summary>
    private static PlayedMenu Open(Action<ResearchMenuPart>? set = null)
    {
        var world = new Fighters
        {
            More = project =>
            {
                // The order of the names decides the box IDs used below: "Trees" is 1, "Items" 2,
                // "Details" 3 and "Question" 4.
                PlayedMenu.Boxes("Types", "Trees", "Items", "Details", "Question")(project);
                project
                    .With<ResearchTypesSettings>(section => section.data = [new("Craft"), new("Nature")])
                    .With<ResearchTreesSettings>(section => section.data =
                    [
                        new("Forge") { item = [Make("Ore", 10), Make("Steel", 99)] }, new("Garden") { researchTypeID = 1, item = [Make("Seeds", 10)] },
                    ]);
            },
        }.Start();
        // Make needs its class name here, because this class has a Make of its own that hides the
        // statically imported one.
        Fighters.Make(Tarv.Game.ActiveGroup).Status[Experience].InitValue(25);
        Research.AddTree(Forge);
        Research.AddTree(Garden);
        var text = new ContentLayout(ContentLayoutType.Text, ContentLayoutInfoType.None);
        var part = new ResearchMenuPart
        {
            guiBoxID2 = 1, guiBoxID3 = 2, guiBoxID4 = 3, itemContentLayout = text, addNotResearchableCosts = true,
            startResearchButton = new("Start"), cancelResearchButton = new("Stop"), detailsText = ["%n %p/%pm: %"],
        };
        // Runs after the trees have been added but before the menu opens. Settings made here
        // therefore shape the first display, and the callback can still exchange the hero's trees.
        set?.Invoke(part);
        return new(world, part);
    }

    /// <summary>
    /// The price is paid in experience when research starts and refunded when it is cancelled. With
    /// 25 points, starting ore leaves 25 − 10 = 15 and stopping it restores 25, while a price of 99
    /// can't be paid.
    /// </summary>
    private static ResearchItemSetting Make(string name, int price) => new()
    {
        none = new() { languageInfo = [new(name)] }, duration = ResearchItemDuration.Time, durationValue = new(60), cancelable = true, cancelRefundCosts = true,
        learnCost = [new() { statusID = Experience, costValue = new(price) }],
    };

    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static ResearchHandler Research => Hero.Research;

    /// <summary>
    /// The state of ore together with the hero's remaining experience, so that one comparison shows
    /// whether research and payment changed together.
    /// </summary>
    private static (ResearchItemState, int) Bought => (Research.GetItem(Forge, Ore)[0].State, Hero.Status[Experience].GetValue());

    [Fact]
    public void AcceptingAnItemStartsOrStopsItsResearch()
    {
        using var menu = Open();
        Assert.Equal(("Craft, Nature", "Forge", "Ore, (Steel)"), (menu["Types"], menu["Trees"], menu["Items"]));
        // The three presses choose the type "Craft", the tree "Forge" and the item "Ore".
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        Assert.Equal((ResearchItemState.InResearch, 15), Bought);
        menu.Click("Items", "Ore");
        Assert.Equal((ResearchItemState.Unresearched, 25), Bought);
        // The two cancels lead back from the items over the trees to the types. Moving down to
        // "Nature" then refreshes both lists that depend on the type, without a further accept.
        menu.Press(Key.RightControl);
        menu.Press(Key.RightControl);
        menu.Press(Key.Down);
        Assert.Equal(("Garden", "Seeds"), (menu["Trees"], menu["Items"]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void DetailsAskBeforeResearchStarts(bool pauses)
    {
        using var menu = Open(part =>
        {
            // The screen has to be set up before the menu opens, which is why this stands in the
            // callback.
            PlayedMenu.Screen.pauseGame = pauses;
            part.showDetails = true;
            part.displayTree = MenuBoxDisplay.Same;
            part.displayItems = MenuBoxDisplay.One;
            part.displayDetails = MenuBoxDisplay.Sequence;
            (part.showStartQuestion, part.closeAfterStop) = (true, true);
            part.startQuestion = new() { guiBoxID = 4, message = ["Research %n for %?"], useChoice = true, yesButton = new("Yes"), noButton = new("No") };
        });
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        Assert.Equal(("Details", "Start"), (PlayedMenu.Focus, menu["Details"]));
        menu.Press(Key.Return);
        // In the question, %n becomes the item's name and % its costs.
        Assert.Equal("Research Ore for Experience 10?", (Tarv.GUI.Focus!.Content as DialogueContent)!.Text);
        menu.Click("Question", "No");
        PlayedMenu.Pass(20);
        Assert.Equal((ResearchItemState.Unresearched, 25), Bought);
        // Declining returned the focus to the details, so one press asks the same question again.
        menu.Press(Key.Return);
        menu.Click("Question", "Yes");
        PlayedMenu.Pass(20);
        Assert.Equal((ResearchItemState.InResearch, 15), Bought);
        Assert.Equal(("Details", "Stop"), (PlayedMenu.Focus, menu["Details"]));
        // The question is set up for starting only. Stopping takes effect with this one press,
        // refunds the 10 points and, through closeAfterStop, closes the menu.
        menu.Press(Key.Return);
        PlayedMenu.Pass(20);
        Assert.Equal(((ResearchItemState.Unresearched, 25), MenuStatus.Closed), (Bought, PlayedMenu.Screen.Status));
    }

    [Fact]
    public void TheDetailsShowTheRunningResearch()
    {
        using var menu = Open(part =>
        {
            part.typeDisplay = MenuTypeDisplay.Merged;
            part.showDetails = true;
            part.detailsShowAllButtons = true;
            part.detailsCancelFirst = true;
            (part.itemExtendedDisplay, part.detailsExtendedDisplay) = (true, true);
            part.itemHUDElement = part.detailsHUDElement = [new() { type = HUDResearchItemType.Progress, bar = new() }];
        });
        // Merged display has no step for the types. The details list both buttons with the cancel
        // button first, and the brackets change sides once research is running.
        Assert.Equal(("Ore, Steel", "(Stop), Start"), (menu["Items"], menu["Details"]));
        // The first click only gives the box the focus.
        menu.Click("Details", "Start");
        menu.Click("Details", "Start");
        Research.Tick(30);
        PlayedMenu.Pass();
        Assert.Equal("Stop, (Start)", menu["Details"]);
        // Half of the 60 seconds has been ticked, so %p/%pm reads 30/60. Only the beginning is
        // compared, as the text may go on after the costs.
        Assert.StartsWith("Ore 30/60: Experience 10", (Tarv.GUI.Focus!.Content as DialogueContent)!.Text);
        menu.Click("Details", "Stop");
        Assert.Equal((ResearchItemState.Unresearched, 25), Bought);
    }

    /// <summary>The research tree is removed while the menu asks the player whether to start the research.</summary>
    [Fact]
    public void AnAnswerAboutARemovedTreeDoesNothing()
    {
        using var menu = Open(part => (part.typeDisplay, part.showStartQuestion, part.startQuestion) = (MenuTypeDisplay.Merged, true, new() { guiBoxID = 4, useChoice = true, yesButton = new("Yes") }));
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        // The question stays open when its tree disappears, so "Yes" can still be clicked. No
        // points may be taken for an item the hero can no longer research.
        Research.RemoveTree(Forge, removeAll: true);
        PlayedMenu.Pass();
        menu.Click("Question", "Yes");
        PlayedMenu.Pass(20);
        Assert.Equal((25, 0), (Hero.Status[Experience].GetValue(), Research.InResearch));
        Assert.Equal(("Garden", "Seeds"), (menu["Trees"], menu["Items"]));
    }

    /// <summary>
    /// No key is pressed here. Under View, being listed is enough to clear a tree's mark. Under
    /// Selection, just the selected tree "Forge" loses it and "Garden" keeps it. The items stay
    /// marked in both cases, because the player hasn't entered their list.
    /// </summary>
    [Theory]
    [InlineData(UnmarkNewContentType.View, "Forge, Garden", "Ore!, Steel!")]
    [InlineData(UnmarkNewContentType.Selection, "Forge, Garden!", "Ore!, Steel!")]
    public void ATreeIsMarkedAsNewUntilThePlayerHasSeenIt(UnmarkNewContentType rule, string trees, string items)
    {
        using var menu = OpenWithNewTrees(rule);
        Research.MarkDataChanged();
        PlayedMenu.Pass();
        Assert.Equal((trees, items), (menu["Trees"], Items(menu)));
    }

    [Fact]
    public void NewItemsKeepTheirMarksUntilThePlayerLeavesTheirList()
    {
        using var menu = OpenWithNewTrees(UnmarkNewContentType.View);
        menu.Press(Key.Return);
        Assert.Equal("Ore!, Steel!", Items(menu));
        // Entering the list left the marks in place; going back to the trees clears them.
        menu.Press(Key.RightControl);
        Assert.Equal("Ore, Steel", Items(menu));
    }

    /// <summary>
    /// Open has already added the trees before this callback sets the rule for marks. They are
    /// removed and added again so that they count as new under EachAdd. The layout "%n!" makes a
    /// mark readable as an exclamation mark after the name.
    /// </summary>
    private static PlayedMenu OpenWithNewTrees(UnmarkNewContentType rule) => Open(part =>
    {
        (part.typeDisplay, part.useNewTreeContentLayout, part.useNewItemContentLayout) = (MenuTypeDisplay.Merged, true, true);
        part.newTreeContentLayout = part.newItemContentLayout = new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = ["%n!"] };
        var marks = Tarv.InventorySettings.markNewContent.markNewContent;
        (marks.markType, marks.unmarkType) = (MarkNewContentType.EachAdd, rule);
        Research.RemoveTree(Garden, removeAll: true);
        Research.RemoveTree(Forge, removeAll: true);
        Research.AddTree(Forge);
        Research.AddTree(Garden);
    });

    /// <summary>The names of the listed items, without the brackets of those that can't be researched.</summary>
    private static string Items(PlayedMenu menu) => menu["Items"].Replace("(", "").Replace(")", "");
}
