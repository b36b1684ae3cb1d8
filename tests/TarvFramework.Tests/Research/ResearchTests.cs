/*
 * Tests how a combatant researches the items of its research trees: paying, advancing by time or
 * by hand, finishing, cancelling, saving and loading, and what events, menus and the console make
 * of it. The constructor builds a world with two trees and a hero who has the first of them, and
 * the tests then change the shared settings before or during research to reach their case.
 * Research usually goes from StartResearch through Tick or one of the progress methods to a
 * result, and the tests compare the hero's values, the item's state and the number of running
 * items after these steps.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests.Shops;

/// <summary>
/// xUnit creates a new instance for each test case, so the constructor and Dispose give each its
/// own world, and changes to the settings don't reach the next one.
/// </summary>
public sealed class ResearchTests : IDisposable
{
    /// <summary>
    /// These are positions in different lists: Forge and Garden among the trees, Ore, Steel and Cut
    /// in Forge, Seeds in Garden, and Herb among the items. Equal numbers are therefore not
    /// interchangeable.
    /// </summary>
    private const int Forge = 0, Garden = 1, Ore = 0, Steel = 1, Cut = 2, Seeds = 0, Herb = 0;

    private readonly World world;
    private readonly Combatant hero;

    public ResearchTests()
    {
        world = new Fighters
        {
            Abilities = () => [new("Cut")],
            Items = () => [new("Herb")],
            More = project => project
                .With<ResearchTypesSettings>(section => section.data = [new("Craft"), new("Nature") { isSubType = true }])
                .With<ResearchTreesSettings>(section => section.data =
                [
                    new("Forge")
                    {
                        // The order must match the constants above. The three items cover research
                        // by time with a price, research by hand with a requirement, and an
                        // ability that can also be learned in other ways.
                        item =
                        [
                            new()
                            {
                                // Two rounds at 20 each fit into the hero's 50 Experience and
                                // leave 30, then 10.
                                none = new() { languageInfo = [new("Ore")] }, duration = ResearchItemDuration.Time, durationValue = new(10), researchTimes = 2,
                                cancelable = true, cancelRefundCosts = true, learnCost = [new() { statusID = Experience, costValue = new(20) }],
                            },
                            new()
                            {
                                type = ResearchItemType.StatusValue, statusValue = new() { statusID = Strength, change = 5 },
                                duration = ResearchItemDuration.Manual, durationValue = new(3), learnRequirements = Strong(40),
                            },
                            new() { type = ResearchItemType.Ability, ability = new(), duration = ResearchItemDuration.Manual, durationValue = new(3), researchTimes = 9 },
                        ],
                    },
                    new("Garden")
                    {
                        researchTypeID = 1,
                        item = [new() { type = ResearchItemType.Item, item = new() { quantityValue = new(2.9f) }, duration = ResearchItemDuration.Time, durationValue = new(1) }],
                    },
                ]),
        }.Start();
        hero = Make(Tarv.Game.ActiveGroup);
        hero.Status[Experience].SetValue(50);
        // Garden is left out on purpose: tests that need it add it themselves, some after changing
        // its settings.
        Research.AddTree(Forge);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The comparison is "greater than", so the limit is lowered by one to let the value itself
    /// pass: Strong(40) asks for more than 39.
    /// </summary>
    private static SimpleCombatantRequirement Strong(int least) => new()
    {
        req = [new() { status = new() { statusNeeded = StatusNeeded.StatusValue, selectionID = Strength, value = least - 1, comparison = ValueCheck.IsGreater } }],
    };

    private ResearchHandler Research => hero.Research;

    /// <summary>
    /// A combatant can have the same tree more than once, so GetItem returns a list. This takes the
    /// first match and throws if the hero doesn't have the tree.
    /// </summary>
    private ResearchItem Item(int tree, int index) => Research.GetItem(tree, index).First();

    /// <summary>
    /// Experience serves as the currency here, so this shows what was paid and refunded.
    /// </summary>
    private int Gold => hero.Status[Experience].GetValue();

    [Fact]
    public void AbilitiesLearnedElsewhereNeedNoResearch()
    {
        hero.Research.AddTree(Forge);
        var cut = hero.Research.GetTree(Forge)[0].GetItem(Cut)!;
        Assert.Equal(ResearchItemState.Unresearched, cut.State);
        hero.Abilities.Learn(0, 1);
        Assert.Equal(ResearchItemState.Complete, cut.State);
        // After the reset, a higher level of the ability may complete the item or leave it alone,
        // but it must not look like running research, which nobody has started.
        cut.ResetProgress();
        hero.Abilities.Learn(0, 2);
        Assert.NotEqual(ResearchItemState.InResearch, cut.State);
    }

    /// <summary>
    /// The player has already looked at the tree, so it is no longer marked as new. The learned ability completes the tree and marks it as
    /// new again. This mark must not cancel the notification that the displays need.
    /// </summary>
    [Fact]
    public void DisplaysAreNotifiedWhenALearnedAbilityCompletesATree()
    {
        Tarv.InventorySettings.markNewContent.markNewContent.markType = MarkNewContentType.EachChange;
        // The item must become an ability before the tree is added, so that the hero's copy of the
        // tree starts out with it.
        var only = Tarv.ResearchTrees.Get(Garden).item[Seeds];
        (only.type, only.ability) = (ResearchItemType.Ability, new());
        Research.AddTree(Garden);
        Research.GetTree(Garden)[0].IsNewContent = false;
        var notified = 0;
        Research.ChangedSimple += () => notified++;
        hero.Abilities.Learn(0, 1);
        Research.FireChanged();
        // Exactly one notification is expected: 0 would mean that the new mark has swallowed it,
        // and 2 that it was sent twice.
        Assert.Equal((1, true), (notified, Research.GetTree(Garden)[0].IsNewContent));
    }

    [Fact]
    public void PaidResearchIsFinishedByTime()
    {
        var ore = Item(Forge, Ore);
        ore.StartResearch();
        // A second start of running research must not charge again: 50 - 20 leaves 30, not 10.
        ore.StartResearch();
        Assert.Equal((30, 1, ResearchItemState.InResearch), (Gold, Research.InResearch, ore.State));
        Research.Tick(9.5f);
        Assert.Equal((9.5f, ResearchItemState.InResearch), (ore.ProgressValue, ore.State));
        // The progress reaches 14.5 of 10. The round ends, and the surplus of 4.5 is dropped
        // instead of counting towards the next round.
        Research.Tick(5);
        Assert.Equal((0, 1, 0, ResearchItemState.Researched), (ore.ProgressValue, ore.ResearchCount, Research.InResearch, ore.State));
        ore.StartResearch();
        Research.Tick(10);
        Assert.Equal((10, 2, ResearchItemState.Complete), (Gold, ore.ResearchCount, ore.State));
        // Both rounds are done, so neither time nor another start may change the count or take the
        // last 10.
        Research.Tick(100);
        ore.StartResearch();
        Assert.Equal((10, 2), (Gold, ore.ResearchCount));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 4)]
    public void CancellingResearchRefundsItsCosts(bool keepsProgress, float progress)
    {
        var ore = Item(Forge, Ore);
        ore.Setting.cancelKeepProgress = keepsProgress;
        ore.StartResearch();
        Research.Tick(4);
        ore.CancelResearch();
        // The second cancel must do nothing, otherwise the refund would come twice and leave 70.
        ore.CancelResearch();
        Assert.Equal((50, 0, progress, ResearchItemState.Unresearched), (Gold, Research.InResearch, ore.ProgressValue, ore.State));
        // The research has already taken more time than it needs now.
        ore.Setting.durationValue = new(3);
        ore.StartResearch();
        // With 4 seconds kept and 3 needed, the start finishes the round at once and nothing stays
        // in research. Without kept progress, it begins at 0 and runs.
        Assert.Equal(keepsProgress ? (ResearchItemState.Researched, 0) : (ResearchItemState.InResearch, 1), (ore.State, Research.InResearch));
    }

    [Fact]
    public void MenusShowWhyAnItemCannotBeResearched()
    {
        Research.AddTree(Garden);
        var (ore, seeds, steel) = (Item(Forge, Ore), Item(Garden, Seeds), Item(Forge, Steel));
        // Both values are just out of reach: the hero has 50 Experience and 50 Strength.
        ore.Setting.learnCost[0].costValue = new(60);
        steel.Setting.learnRequirements = Strong(60);
        Assert.Equal(
            (ResearchDisplayType.CostsFail, ResearchDisplayType.RequirementsFail, ResearchDisplayType.Researchable),
            (ore.GetResearchDisplayType(), steel.GetResearchDisplayType(), seeds.GetResearchDisplayType()));
        // A start that can't be paid must leave both the Experience and the number of running
        // items untouched.
        ore.StartResearch();
        Assert.Equal((50, 0), (Gold, Research.InResearch));
        ore.Setting.learnCost[0].costValue = new(20);
        ore.StartResearch();
        // Ore runs in Forge, yet it blocks Seeds in Garden, because the limit counts across trees
        // until Garden's "globalLimit" is turned off.
        Assert.Equal((ResearchDisplayType.InResearch, ResearchDisplayType.LimitFail), (ore.GetResearchDisplayType(), seeds.GetResearchDisplayType()));
        seeds.ResearchTree.Setting.globalLimit = false;
        Assert.Equal(ResearchDisplayType.Researchable, seeds.GetResearchDisplayType());
    }

    /// <summary>
    /// The result changes the combatant, which starts another check of the research. That check must not give the result again.
    /// </summary>
    [Fact]
    public void AResearchResultIsGivenOnce()
    {
        var (cut, steel) = (Item(Forge, Cut), Item(Forge, Steel));
        cut.StartResearch();
        // Cut needs 3 and may be researched 9 times. Even so, a progress of 9 must give one result
        // and not three.
        cut.TimeProgress(9);
        cut.ManualProgress(9);
        Assert.Equal((true, 1, 0), (hero.Abilities.HasLearned(0, 1), cut.ResearchCount, Research.InResearch));
        steel.StartResearch();
        steel.Progress(3);
        // A tick without any time still triggers the check that could give the result again.
        // Strength would then be 60 instead of 55.
        hero.Tick(0, 0);
        Assert.Equal((55, ResearchItemState.Complete), (hero.Status[Strength].GetValue(), steel.State));
    }

    [Fact]
    public void ResearchedItemsAreAddedEvenToAFullInventory()
    {
        (Tarv.InventorySettings.limitQuantity, Tarv.InventorySettings.quantityLimit) = (true, 1);
        Research.AddTree(Garden);
        // The first round gives 2 herbs although the limit is 1. The second gives 0, which must
        // neither change the count nor leave an empty entry in the inventory.
        for (var seeds = 2; seeds >= 0; seeds -= 2)
        {
            // The reset makes the item available again after the first round has completed it.
            Item(Garden, Seeds).ResetProgress();
            Item(Garden, Seeds).Setting.item!.quantityValue = new(seeds);
            Item(Garden, Seeds).StartResearch();
            Research.Tick(1);
            Assert.Equal(2, hero.Inventory.Items.GetCount(Herb));
        }
        Assert.Single(hero.Inventory.GetContent(addMoney: false));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATreeIsCompleteWithItsLastItem(bool leaves)
    {
        Research.AddTree(Garden);
        var seeds = Item(Garden, Seeds);
        seeds.ResearchTree.Setting.autoRemove = leaves;
        seeds.StartResearch();
        Research.Tick(1);
        // The quantity of 2.9 is cut down to 2 herbs. The tree is asked through the item, because
        // with "autoRemove" the hero no longer has it at this point.
        Assert.Equal((2, true), (hero.Inventory.Items.GetCount(Herb), seeds.ResearchTree.IsComplete));
        // A tree that has left also no longer counts as complete when the handler is asked for its
        // state.
        Assert.Equal((!leaves, !leaves, 0), (Research.HasTree(Garden), Research.CheckTreeState(Garden, ResearchTreeStateCheck.Complete), Research.InResearch));
    }

    [Fact]
    public void ResearchContinuesAfterLoading()
    {
        Item(Forge, Ore).StartResearch();
        Research.Tick(6);
        // The save is loaded into another combatant, so the progress of 6, the duration and the
        // refund can only come from the saved data.
        var loaded = new Combatant(hero.SaveGame(), loadPosition: false, new Group());
        var ore = loaded.Research.GetItem(Forge, Ore)[0];
        Assert.Equal((6, 10, 1), (ore.ProgressValue, ore.DurationValue, loaded.Research.InResearch));
        ore.CancelResearch();
        Assert.Equal((50, ResearchItemState.Unresearched), (loaded.Status[Experience].GetValue(), ore.State));
    }

    /// <summary>
    /// Research that was removed from the project must neither appear in another tree nor count towards the maximum of running research.
    /// </summary>
    [Fact]
    public void ResearchThatTheProjectNoLongerHasIsGoneAfterLoading()
    {
        Research.AddTree(Garden);
        // Both trees drop their limit, so that Steel and Seeds can run at the same time and both
        // end up in the save.
        Item(Forge, Ore).ResearchTree.Setting.limitResearch = false;
        Item(Forge, Steel).StartResearch();
        Item(Garden, Seeds).ResearchTree.Setting.limitResearch = false;
        Item(Garden, Seeds).StartResearch();
        var saved = hero.SaveGame();
        // The settings shrink after saving: Garden goes as a whole, and the range up to Steel
        // leaves just Ore in Forge. Neither saved research has a setting any more.
        Tarv.ResearchTrees.Remove(Garden);
        Tarv.ResearchTrees.Get(Forge).item = Tarv.ResearchTrees.Get(Forge).item[..Steel];
        var loaded = new Combatant(saved, loadPosition: false, new Group()).Research;
        Assert.Equal((1, 0), (loaded.GetAllTrees().Count, loaded.InResearch));
    }

    [Fact]
    public void ConditionsAreNotifiedOfResearchEvenAfterLoading()
    {
        var known = new BaseStatusRequirement { statusNeeded = StatusNeeded.ResearchItem, selectionID = Forge, researchItem = Ore, researchItemState = ResearchItemState.InResearch };
        var listener = new Listener();
        known.RegisterStatusChanges(hero, listener);
        // This tick delivers what is still pending from the setup, so that the count can begin at
        // 0.
        hero.Tick(0, 0);
        listener.Heard = 0;
        Item(Forge, Ore).StartResearch();
        // The condition is already true right after the start, but the listener hears of it with
        // the next tick.
        Assert.Equal((true, 0), (known.CheckRequirement(hero), listener.Heard));
        hero.Tick(0, 0);
        Assert.Equal(1, listener.Heard);

        // Loading into the same hero must keep the listener registered, as nothing registers it
        // again.
        hero.LoadGame(hero.SaveGame());
        listener.Heard = 0;
        // Notifications must arrive in a paused game too, for example when research is cancelled
        // in a menu.
        Tarv.Game.PauseGame(pause: true);
        Item(Forge, Ore).CancelResearch();
        hero.Tick(1, 1);
        Assert.Equal((false, 1), (known.CheckRequirement(hero), listener.Heard));
    }

    private sealed class Listener : IStatusChanged
    {
        public int Heard { get; set; }

        public void StatusChanged(Combatant combatant) => Heard++;
    }

    [Fact]
    public void EventsAddAdvanceAndRemoveResearch()
    {
        List<Combatant> they = [hero];
        // The tree from the constructor has to go first, so that the list below shows what the
        // steps have added.
        Research.RemoveTree(Forge, removeAll: true);
        // Selecting by type adds Forge, and its sub type brings Garden along. The next step names
        // Forge directly and adds it a second time.
        Run(new AddResearchTreeStep { usedObject = The("they"), useType = true, useSubTypes = true, multiAdd = false }, they);
        Run(new AddResearchTreeStep { usedObject = The("they"), researchTreeID = Forge }, they);
        Assert.Equal([Forge, Garden, Forge], Research.GetAllTrees().Select(tree => tree.ID));

        var started = new HasResearchStep { usedObject = The("they"), addResearchable = false, checkResearchType = true, researchTypeID = [0] };
        // Items that could be researched don't count here, so the check fails until something is
        // running.
        Assert.Equal(Failed, Run(started, they));
        var (steel, ore) = (Item(Forge, Steel), Item(Forge, Ore));
        steel.ResearchTree.Setting.limitResearch = false;
        steel.StartResearch();
        ore.StartResearch();
        Assert.Equal(Success, Run(started, they));
        // Progress for manual research reaches Steel but not Ore, which runs by time. The next
        // step names Ore itself and advances it in spite of that.
        Run(new ProgressResearchStep { usedObject = The("they"), duration = ResearchItemDuration.Manual, progress = new(2) }, they);
        Assert.Equal((2, 0), (steel.ProgressValue, ore.ProgressValue));
        Run(new ProgressResearchStep { usedObject = The("they"), scope = ResearchSelection.ResearchItem, researchItem = Ore, progress = new(3) }, they);
        Assert.Equal((2, 3), (steel.ProgressValue, ore.ProgressValue));
        // Resetting the whole tree also stops what is running in it.
        Run(new ProgressResearchStep { usedObject = The("they"), scope = ResearchSelection.ResearchTree, resetProgress = true }, they);
        Assert.Equal((0, ResearchItemState.Unresearched, 0), (steel.ProgressValue, ore.State, Research.InResearch));

        Run(new RemoveResearchTreeStep { usedObject = The("they"), removeAll = false }, they);
        // Without "removeAll", the first Forge goes and the one added later stays.
        Assert.Equal([Garden, Forge], Research.GetAllTrees().Select(tree => tree.ID));
    }

    [Fact]
    public void ThePlayerIsNotifiedOfResearch()
    {
        Tarv.ConsoleSettings.useConsole = true;
        Tarv.InventorySettings.notifications.researchFinished = new("%un: %n of %rn, %c of %cm, %pm1 s") { show = true };
        Research.AddTree(Garden, showNotification: true, showConsole: true);
        var ore = Item(Forge, Ore);
        // A duration of 0 lets the research finish within StartResearch, without a tick, so one
        // call produces both the start and the finish.
        ore.Setting.durationValue = new(0);
        ore.StartResearch();
        Assert.Equal("Hero: Ore of Forge, 1 of 2, 0.0 s", (Tarv.GUI.InventoryNotification?.Content as DialogueContent)?.Text);
        // The order of the lines matters, and the codes that reset the text's format are removed
        // before comparing.
        Assert.Equal(
            ["Hero learns Garden.", "Hero started researching Ore.", "Hero finished researching Ore."],
            Tarv.Game.Console.GetLines().Replace(TextCode.ResetFormat, "").Split('\n', StringSplitOptions.RemoveEmptyEntries));
    }

    [Fact]
    public void TextsAndDisplaysShowAnItem()
    {
        var ore = Item(Forge, Ore);
        // Ore is an item without a result and keeps the name from its own texts, so "Nothing" must
        // not appear. Steel stands for a status value and does take the name given here.
        ore.Setting.overrideContent = new() { ownName = true, name = ["Nothing"] };
        Item(Forge, Steel).Setting.overrideContent = new() { ownName = true, name = ["Steel"], ownIcon = true };
        Assert.Equal("Forge: Ore, Steel", TextHelper.ReplaceSpecials("#researchtree.name0#: #researchitem.name0#0#, #researchitem.name0#1#"));
        // Steel has its own icon, so its code names the research item. Cut has none and falls back
        // to the icon of its ability.
        Assert.Equal(("#researchitem.icon0#1#", "#ability.icon0#"), (Item(Forge, Steel).GetIconTextCode(), Item(Forge, Cut).GetIconTextCode()));

        ore.StartResearch();
        Research.Tick(2.5f);
        var box = Tarv.GUIBoxes.Create(0);
        new ResearchItemQuestionChoice { message = ["%n %p2/%pm: %"] }.Show(ore, _ => { }, hero);
        // "%p2" shows the progress with two decimals, and the single "%" at the end becomes the
        // costs.
        Assert.Equal("Ore 2.50/10: Experience 20", (Tarv.GUI.Focus?.Content as DialogueContent)?.Text);
        var bar = new HUDResearchItem { type = HUDResearchItemType.Progress, bar = new() }.CreateLabels(box, ore, hero, new(0, 0, 100, 10));
        // The progress is 2.5 of 10, so a quarter of the bar's width of 100 is filled.
        Assert.Equal(25, bar!.Max(label => label.bounds.Width));
    }

    [Fact]
    public void ResearchAllocatesNothingBetweenChanges()
    {
        Item(Forge, Ore).StartResearch();
        // At 0.01 a tick, about 1000 ticks fit into Ore's 10 seconds. A much larger step would
        // finish a round, which is a change and may allocate.
        Assert.Equal(0, Allocated.ByRepeating(() => Research.Tick(0.01f)));
    }

    /// <summary>The price can change after the research has begun, for example because of other research.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void CancellingRefundsThePriceThatWasPaid(bool isLoaded)
    {
        var price = Tarv.ResearchTrees.Get(Forge).item[Ore].learnCost[0].costValue;
        Item(Forge, Ore).StartResearch();
        // The refund must be the 20 that was paid. Reading the price at the time of cancelling
        // would give 35 back and leave 65.
        price.value = 35;
        if (isLoaded)
            Research.LoadGame(Research.SaveGame());
        Item(Forge, Ore).CancelResearch();
        Assert.Equal(50, Gold);
    }
}
