/*
 * Plays through visits to a shop as a player would and checks the open boxes, the bag and the
 * state of the game. A test creates a ShopVisit, whose callbacks change the shop, its layout or
 * the project before the world starts, then calls Open and drives the shop with Press and Click.
 * After a change made behind the shop's back, such as new money or items, ShopVisit.Pass has to
 * run some frames before the boxes are read. Keeper plays the event that started the shop and
 * counts its notifications. The state lives in the static Tarv, so a visit is disposed when its
 * test ends.
 */
using System;
using Halden;
using TarvFramework.Tests.Gui;
using TarvFramework.Tests.Menus;
using Xunit;

namespace TarvFramework.Tests.Shops;

public class ShopTests
{
    /// <summary>Counts how often it is notified that the shop has closed.</summary>
    private sealed class Keeper(WorldObject? place = null) : IEventStarter
    {
        public int Ended { get; private set; }

        public void EventEnded() => Ended++;

        public void DontDestroy() { }

        public void OnSceneLoaded() { }

        /// <summary>
        /// The object given to the constructor, or null for a keeper without one. A shop with
        /// blockOwnerMoveAI looks here for the move AI to block.
        /// </summary>
        public WorldObject? StarterObject => place;
    }

    [Fact]
    public void GoodsAreBoughtAndSoldAtTheirPrices()
    {
        using var visit = new ShopVisit();
        visit.Open();
        // Sell is inactive because the hero owns nothing yet that the shop could buy.
        Assert.Equal("Buy, (Sell), Exit", visit["Mode"]);
        visit.Click("Mode", "Buy");
        Assert.Equal("Potion 10, Sword 30, Cut 25", visit["Goods"]);
        foreach (var ware in new[] { "Potion", "Sword", "Cut" })
            visit.Click("Goods", ware);
        // 100 - 10 - 30 - 25 = 35. An ability goes to the hero and not into the bag, so Cut is
        // checked by itself.
        Assert.Equal((35, "1 Potion, 1 Sword", true), (visit.Money, visit.Bag, visit.Hero.Abilities.HasLearned(ShopVisit.Cut, 1)));
        // The hero has bought the shop's only sword. He has also learned the ability "Cut", so its button is inactive.
        Assert.Equal("Potion 10, (Cut 25)", visit["Goods"]);

        visit.Press(Key.RightControl);
        Assert.Equal("Buy, Sell, Exit", visit["Mode"]);
        visit.Click("Mode", "Sell");
        // Selling pays half the price: 5 for the potion and 15 for the sword. The learned ability
        // isn't offered, and the selection starts at the first entry.
        Assert.Equal(("Potion 5, Sword 15", 0), (visit["Goods"], Tarv.GUI.Focus!.Content!.Selection));
        visit.Click("Goods", "Sword");
        Assert.Equal((50, "1 Potion"), (visit.Money, visit.Bag));
        // When the last item is sold, the list for selling closes.
        visit.Click("Goods", "Potion");
        Assert.Equal("Buy, (Sell), Exit", visit["Mode"]);
        visit.Click("Mode", "Exit");
        Assert.Equal(("", false, false), (ShopVisit.Shown, Tarv.Control.InShop, Tarv.Menu.AnyShop));
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>The game's menu has the same keys as the shop.</summary>
    [Theory]
    [InlineData(Key.RightControl, 4, "Mode")]
    [InlineData(Key.C, ShopVisit.CloseKey, "")]
    public void AKeyThatLeadsOutOfAShopOpensNoMenu(Key pressed, int key, string left)
    {
        // The menu listens to the very key that is pressed: ID 4 for right Control, which leads
        // from the goods back to Mode, or CloseKey for C, which closes the whole shop. The shop
        // has to use up the press, or the menu would open with it.
        using var visit = new ShopVisit(
            layout: layout => (layout.useCloseKey, layout.closeKeyID) = (true, ShopVisit.CloseKey),
            more: project => project.With<MenuScreensSettings>(section => section.data = [new("Menu") { useKey = true, keyID = key }]));
        visit.Open();
        visit.Click("Mode", "Buy");
        visit.Press(pressed);
        Assert.Equal((left, false), (ShopVisit.Shown, Tarv.Menu.AnyMenu));
    }

    #region Leaving the shop

    /// <summary>Ways to leave the list of goods, and how often the shop's keeper is notified afterwards.</summary>
    private static readonly (string Name, Action<ShopVisit, ShopScreen> Leave, int Ended)[] ways =
    [
        ("cancelled", static (visit, _) => visit.Press(Key.RightControl, Key.RightControl), 1),
        ("by its key", static (visit, _) => visit.Press(Key.C), 1),
        ("from outside", static (_, _) => Tarv.Menu.CloseShop(0), 1),
        ("twice", static (_, shop) => { Tarv.Menu.CloseAllShops(); shop.Close(); }, 1),
        ("another game", static (_, _) => Tarv.Clear(), 0),
    ];

    [Fact]
    public void AShopReleasesAllItsBlocksOnceHoweverItCloses()
    {
        // The shop holds the move AI, the control maps and the time, so that a block left behind
        // by one of the ways shows up in Held.
        using var visit = new ShopVisit(
            shop =>
            {
                shop.blockMoveAI = true;
                shop.blockControlMaps = true;
                shop.pauseTime = true;
                shop.freezePause = true;
                shop.setTarvScale = true;
                shop.timeScale = 0.5f;
            },
            layout => (layout.useCloseKey, layout.closeKeyID) = (true, ShopVisit.CloseKey));
        foreach (var pauses in new[] { true, false })
            foreach (var (name, leave, ended) in ways)
            {
                // A fresh keeper starts at zero, so Ended counts this visit alone. In the next
                // line, pausing and the time scale of 0.5 take turns, since a pause would hide the
                // other scale.
                var keeper = new Keeper();
                (Tarv.Shops.Get(0).pauseGame, Tarv.Shops.Get(0).setTimeScale) = (pauses, !pauses);
                // Tarv.Clear in the last way leaves nothing to play with, so the round after it
                // needs a running game and a leader again. The visit's Hero, Money and Bag still
                // belong to the first hero and aren't used in this loop.
                Tarv.Game.Running = true;
                if (Tarv.Game.ActiveGroup.Leader == null)
                    Fighters.Make(Tarv.Game.ActiveGroup);
                var shop = visit.Open(keeper);
                visit.Click("Mode", "Buy");
                Assert.Equal("Goods", ShopVisit.Focus);
                // Checking the blocks while the shop is open proves that there is something to
                // release. Otherwise, a shop that blocks nothing would pass too.
                Assert.Equal((true, true, true, pauses, pauses ? 0 : 0.5f), Held());
                leave(visit, shop);
                ShopVisit.Pass();
                // The name stands on both sides so that a failure tells which way of leaving it
                // was.
                Assert.Equal((name, "", false, (false, false, false, false, 1)), (name, ShopVisit.Shown, Tarv.Menu.AnyShop, Held()));
                // Closing twice still gives one notification, and clearing the game gives none.
                Assert.Equal((name, ended), (name, keeper.Ended));
            }

        static (bool, bool, bool, bool, float) Held() =>
            (Tarv.Control.InShop, Tarv.Control.MoveAIBlocked, Tarv.Control.ControlMapsBlocked, Tarv.Game.Paused, Tarv.Game.TimeScale);
    }

    [Fact]
    public void AShopOnlyUndoesItsOwnBlockOfTheKeeper()
    {
        using var visit = new ShopVisit(shop => shop.blockOwnerMoveAI = true);
        var mover = World.Current.Add("Keeper").Add<MoveAIComponent>();
        // If the keeper was blocked before the visit, he has to stay blocked after it. A shop that
        // simply set blocked to false on closing would pass the first round and fail the second.
        foreach (var wasBlocked in new[] { false, true })
        {
            mover.blocked = wasBlocked;
            var shop = visit.Open(new Keeper(mover.WorldObject));
            Assert.True(mover.blocked);
            shop.Close();
            ShopVisit.Pass();
            Assert.Equal(wasBlocked, mover.blocked);
        }
    }

    [Fact]
    public void ThePreviousMusicContinuesAfterTheVisit()
    {
        using var visit = new ShopVisit(
            shop => (shop.ownMusic, shop.playMusic, shop.playStored) = (true, new() { id = 1 }, new(0, 1)), null,
            project => project.With<MusicClipsSettings>(section => section.data = [new("Street"), new("Shop")]));
        foreach (var clip in Tarv.MusicClips.data)
            clip.clip = new(new float[9000], 1, 1000);
        // The shop can return only to music that was playing before, so the street's clip has to
        // start first. The ID then goes from 0 to 1 and back to 0.
        Tarv.Music[0].Play(0);
        var shop = visit.Open();
        Assert.Equal(1, Tarv.Music[0].GetCurrentID());
        shop.Close();
        ShopVisit.Pass();
        Assert.Equal(0, Tarv.Music[0].GetCurrentID());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShopThatOnlySellsClosesWithItsList(bool showsTypes)
    {
        // namePart and typePart set no guiBoxID. The name then appears in box 0, "Name", and the
        // types in box 2, which ShopVisit sets as typeBoxID. Without showBuySell there is no Mode
        // box, so a list opens first.
        using var visit = new ShopVisit(layout: layout =>
        {
            layout.showBuySell = false;
            layout.display = MenuBoxDisplay.One;
            layout.showType = showsTypes;
            layout.typePart = new();
            layout.showName = true;
            layout.namePart = new();
            layout.showDesc = true;
            layout.descPart = new() { guiBoxID = 4, always = true };
        });
        var keeper = new Keeper();
        visit.Open(keeper);
        // With MenuBoxDisplay.One, types and goods take turns, so one of the two boxes is missing.
        Assert.Equal(showsTypes ? "Name, Types, Description" : "Name, Goods, Description", ShopVisit.Shown);
        // One press closes the shop, as there is no Mode to go back to.
        visit.Press(Key.RightControl);
        Assert.Equal(("", 1, false), (ShopVisit.Shown, keeper.Ended, Tarv.Control.InShop));
    }

    #endregion

    /// <summary>The hero has a potion, a sword and a recipe.</summary>
    [Theory]
    [InlineData(true, true, "Sword 15, Potion 5, Brewing 10")]
    [InlineData(false, true, "Sword 15, Brewing 10")]
    [InlineData(false, false, "Sword 15")]
    public void AShopOnlyBuysItsTypesOfGoods(bool allItems, bool allRecipes, string wanted)
    {
        // When sellAllItemTypes is false, sellItemTypeID decides, and it names type 1, "Arms". The
        // inverted sorting puts type 1 before type 0, so Sword precedes Potion, and the recipe
        // follows the items.
        using var visit = new ShopVisit(
            shop => (shop.sellAllItemTypes, shop.sellItemTypeID, shop.sellAllCraftingTypes) = (allItems, [1], allRecipes),
            layout => layout.listPart.contentSorter = new() { sorting = ContentSorting.Type, invert = true },
            project => project
                .With<ItemTypesSettings>(section => section.data = [new("Things"), new("Arms")])
                .With<CraftingRecipesSettings>(section => section.data = [new("Brewing") { price = ShopVisit.Price(20) }]));
        // Moves the sword to "Arms" while the potion stays with "Things", so that the filter and
        // the sorting can tell them apart.
        Tarv.Weapons.Get(0).itemType = 1;
        var bag = visit.Hero.Inventory;
        bag.Add([new ItemShortcut(0, 1), new EquipShortcut(EquipSet.Weapon, 0, 1, 1), new CraftingRecipeShortcut(0, 1)]);
        visit.Open();
        visit.Click("Mode", "Sell");
        Assert.Equal(wanted, visit["Goods"]);
    }

    #region How the two lists share the screen

    [Theory]
    [InlineData(MenuBoxDisplay.Same, "Goods", "Goods", "Goods")]
    [InlineData(MenuBoxDisplay.One, "Types", "Goods", "Types")]
    [InlineData(MenuBoxDisplay.Multi, "Types, Goods", "Types, Goods", "Types, Goods")]
    [InlineData(MenuBoxDisplay.Sequence, "Types", "Types, Goods", "Types")]
    public void TypesOpenTheirGoodsAndLeadBack(MenuBoxDisplay display, string atFirst, string accepted, string back)
    {
        using var visit = new ShopVisit(layout: layout => (layout.display, layout.showType, layout.typePart) = (display, true, new()));
        visit.Open();
        visit.Click("Mode", "Buy");
        // With Same, the types appear in the box of the goods and give way to them once a type is
        // accepted.
        var types = display == MenuBoxDisplay.Same ? "Goods" : "Types";
        var goods = "Goods";
        Assert.Equal((atFirst, types), (ShopVisit.Shown, ShopVisit.Focus));
        Assert.Equal("Things, Lessons", visit[types]);

        visit.Click(types, "Lessons");
        Assert.Equal((accepted, goods, "Cut 25"), (ShopVisit.Shown, ShopVisit.Focus, visit[goods]));
        // Return buys Cut, 100 - 25 = 75. Right Control then leads one step back to the types, not
        // straight to Mode.
        visit.Press(Key.Return, Key.RightControl);
        Assert.Equal((75, back, types), (visit.Money, ShopVisit.Shown, ShopVisit.Focus));
        visit.Press(Key.RightControl);
        Assert.Equal(("Mode", "Mode"), (ShopVisit.Shown, ShopVisit.Focus));
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>The immediate-mode GUI handles clicks while it draws, so a click can change the lists while they are being drawn.</summary>
    [Theory]
    [InlineData(MenuBoxDisplay.Same, 950)]
    [InlineData(MenuBoxDisplay.One, 650)]
    [InlineData(MenuBoxDisplay.Multi, 650)]
    [InlineData(MenuBoxDisplay.Sequence, 650)]
    public void TheListsWorkInTheImmediateGUIToo(MenuBoxDisplay display, float types)
    {
        using var visit = new ShopVisit(layout: layout => (layout.display, layout.showType, layout.typePart) = (display, true, new()),
            more: project => project.With<MenuSettings>(settings => settings.guiSystemType = GUISystemType.LegacyGUI));
        visit.Open();
        // The places follow from the grid in ShopVisit: Mode starts at x = 320, Types at 630 and
        // Goods at 940. A y of 50 hits a first entry and 105 a second one, so the clicks choose
        // Buy, Lessons and Cut. With Same, the types are in Goods, hence 950 for them.
        foreach (var (x, y) in new[] { (350f, 50f), (types, 105f), (950f, 50f) })
        {
            BoxTests.Click(World.Current, x, y);
            ShopVisit.Pass();
        }
        // 75 is left only if Cut was bought. Had the type been missed, the first ware would be the
        // potion, and 90 would be left.
        Assert.Equal((75, "Goods"), (visit.Money, ShopVisit.Focus));
        Assert.Empty(EngineLog.Lines);
    }

    [Theory]
    [InlineData(false, "Things, Lessons")]
    [InlineData(true, "Lessons, Things")]
    public void TypesOfDifferentKindsAreSortedSeparatelyOrTogether(bool mixed, string types)
    {
        // Things is a type of items and Lessons a type of abilities. Sorted separately, the item
        // types come first. Sorted together, Lessons precedes Things.
        using var visit = new ShopVisit(layout: layout => (layout.showType, layout.typePart) = (true, new() { combinedSorting = mixed }));
        visit.Open();
        visit.Click("Mode", "Buy");
        Assert.Equal(types, visit["Types"]);
    }

    [Fact]
    public void GoodsFollowTheSelectedType()
    {
        using var visit = new ShopVisit(layout: layout =>
        {
            (layout.showType, layout.typePart) = (true, new() { autoSelectType = true });
            // The back button comes before the types, yet the selection begins at Things. Down
            // leads to Lessons, and Up twice leads past Things to the back button.
            layout.typePart.backButton.type = AddButtonType.First;
            (layout.showDesc, layout.descPart) = (true, new() { guiBoxID = 4, always = true, useTitle = true, title = ["%n"] });
        });
        visit.Open();
        visit.Click("Mode", "Buy");
        Assert.Equal("Potion 10, Sword 30", visit["Goods"]);
        visit.Press(Key.Down);
        Assert.Equal("Cut 25", visit["Goods"]);
        visit.Press(Key.Up, Key.Up);
        // The back button has no goods, so their list is empty while the focus stays in Types.
        Assert.Equal(("", "Types"), (visit["Goods"], ShopVisit.Focus));
        visit.Press(Key.Return);
        Assert.Equal("Mode, Description", ShopVisit.Shown);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void GoodsStayDescribedWhenAnotherTypeIsSelected(bool always)
    {
        using var visit = new ShopVisit(layout: layout =>
        {
            (layout.showType, layout.typePart) = (true, new());
            (layout.showDesc, layout.descPart) = (true, new() { guiBoxID = 4, always = always });
        });
        Tarv.Items.Get(0).languageInfo![0].description = "Heals.";
        Tarv.Abilities.Get(ShopVisit.Cut).languageInfo![0].description = "Hurts.";
        visit.Open();
        visit.Click("Mode", "Buy");
        // Kept to check at the end that the box got a new text and wasn't closed and replaced by
        // another.
        var box = World.Current.Find("Description");
        Assert.Equal("Heals.", PlayedMenu.Say("Description"));
        // Moves from Things to Lessons. Cut is the one ware there, so its text replaces the
        // potion's although no type has been accepted.
        visit.Press(Key.Down);
        Assert.Equal("Hurts.", PlayedMenu.Say("Description"));
        Assert.Same(box, World.Current.Find("Description"));
    }

    #endregion

    /// <summary>
    /// While the player is choosing what to sell, money and another item arrive. The new item comes before the selected one in the list.
    /// </summary>
    [Fact]
    public void TheSelectedItemIsSoldWhateverIsFoundMeanwhile()
    {
        // Sorting by name puts Herb before Potion, so the selected potion moves from index 0 to
        // index 1 when the herbs arrive.
        using var visit = new ShopVisit(layout: layout => layout.listPart.contentSorter.sorting = ContentSorting.Name);
        visit.Hero.Inventory.Add(new ItemShortcut(0, 3));
        visit.Open();
        visit.Click("Mode", "Sell");
        visit.Hero.Inventory.Add(new ItemShortcut(1, 3));
        visit.Money += 5;
        ShopVisit.Pass();
        visit.Press(Key.Return);
        // Keeping the index instead of the item would sell a herb and give "3 Potion, 2 Herb".
        Assert.Equal("2 Potion, 3 Herb", visit.Bag);
    }

    /// <summary>If a shop doesn't pause the game, events can give the player items while it is open.</summary>
    [Fact]
    public void ItemsFoundMeanwhileCanBeSoldAtOnce()
    {
        using var visit = new ShopVisit();
        visit.Open();
        Assert.Equal("Buy, (Sell), Exit", visit["Mode"]);
        visit.Hero.Inventory.Add(new ItemShortcut(0, 1));
        ShopVisit.Pass();
        visit.Click("Mode", "Sell");
        // The potion came before the list for selling was opened, but the herb comes while it is
        // open, so the list has to take it up by itself.
        visit.Hero.Inventory.Add(new ItemShortcut(1, 1));
        ShopVisit.Pass();
        Assert.Equal("Potion 5, Herb 2", visit["Goods"]);
    }

    [Fact]
    public void GoodsFollowThePlayersMoneyAndTheSelectionIsKept()
    {
        using var visit = new ShopVisit();
        visit.Open();
        visit.Click("Mode", "Buy");
        // Selects Sword. This has to survive that all goods become inactive, and that the list is
        // left and opened again.
        visit.Press(Key.Down);
        visit.Money = 5;
        ShopVisit.Pass();
        Assert.Equal("(Potion 10), (Sword 30), (Cut 25)", visit["Goods"]);
        visit.Money = 100;
        ShopVisit.Pass();
        visit.Press(Key.RightControl);
        visit.Click("Mode", "Buy");
        // No arrow key was pressed in the reopened list. If the selection had gone back to the
        // start, a potion would be bought.
        visit.Press(Key.Return);
        Assert.Equal("1 Sword", visit.Bag);
    }

    [Fact]
    public void GoodsCanBeBoughtByClicks()
    {
        using var visit = new ShopVisit(layout: layout => (layout.listPart.enableClick, layout.listPart.clickCount) = (true, 2));
        // Click lets 0.3 seconds pass after releasing the button, so the timeout has to be long
        // enough for two calls to count as a double click.
        Tarv.GameControls.clickTimeout = 5;
        visit.Open();
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Potion");
        Assert.Equal("", visit.Bag);
        visit.Click("Goods", "Potion");
        // DragInfo is checked because a click on the goods must not leave a drag behind.
        Assert.Equal(("1 Potion", null), (visit.Bag, Tarv.GUI.DragInfo));
    }

    /// <summary>Each member has an inventory and abilities of their own.</summary>
    [Fact]
    public void AnotherMemberBuysWithTheirOwnMoney()
    {
        using var visit = new ShopVisit(null,
            layout =>
            {
                (layout.allowComChange, layout.changeOnlyBattle, layout.nextKeyID) = (true, false, ShopVisit.NextKey);
                (layout.showInfo, layout.infoPart) = (true, new() { guiBoxID = 5 });
                (layout.showComInfo, layout.comInfoPart) = (true, new() { guiBoxID = 6, page = [new() { useTitle = true, title = ["%n"] }] });
            },
            bag: settings => settings.type = CombatantScope.Individual);
        var friend = Fighters.Make(Tarv.Game.ActiveGroup);
        friend.Inventory.AddMoney(0, 25);
        var shop = visit.Open();
        visit.Click("Mode", "Buy");
        visit.Press(Key.N);
        // 25 gold pays for Cut but not for the sword at 30. The open list shows this as soon as
        // the user changes.
        Assert.Equal((friend, "Potion 10, (Sword 30), Cut 25"), (shop.User, visit["Goods"]));
        visit.Click("Goods", "Cut");
        Assert.Equal((100, 0, true, false), (visit.Money, friend.Inventory.GetMoney(0),
            friend.Abilities.HasLearned(ShopVisit.Cut, 1), visit.Hero.Abilities.HasLearned(ShopVisit.Cut, 1)));
        // With two members, the one after the friend is the hero again. Cut is active for him, as
        // the friend alone has learned it.
        visit.Press(Key.N);
        Assert.Equal((visit.Hero, "Potion 10, Sword 30, Cut 25"), (shop.User, visit["Goods"]));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void AShopOverAPausedGameReactsToKeys()
    {
        using var visit = new ShopVisit(null, layout => (layout.showInfo, layout.infoPart) = (true, new() { guiBoxID = 5 }));
        // This pause isn't the shop's own and is there before it opens, so its boxes have to react
        // while the game stands still.
        Tarv.Game.PauseGame(pause: true);
        visit.Open();
        // The first Return accepts Buy and the second buys the potion, as both are selected from
        // the start.
        visit.Press(Key.Return, Key.Return);
        Assert.Equal("1 Potion", visit.Bag);
        visit.Press(Key.RightControl, Key.RightControl);
        Assert.Equal(("", false), (ShopVisit.Shown, Tarv.Menu.AnyShop));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AShopThatPausesTheGameWaitsForAnOpenQuestion(bool isClosedBefore)
    {
        using var visit = new ShopVisit(shop => shop.pauseGame = true);
        var keeper = new Keeper();
        // The question is there first, so the shop has to hold back its boxes and also its pause
        // until the answer is given.
        new QuestionChoice { guiBoxID = 7 }.Show("", static _ => { });
        ShopVisit.Pass();
        var shop = visit.Open(keeper);
        Assert.Equal(("Question", false), (ShopVisit.Shown, Tarv.Game.Paused));
        // Closing a shop that is still waiting ends the visit: the keeper is notified once, and
        // the answer no longer opens the shop.
        if (isClosedBefore)
            shop.Close();
        visit.Press(Key.Return);
        Assert.Equal((isClosedBefore ? null : "Mode", isClosedBefore ? 1 : 0), (ShopVisit.Focus, keeper.Ended));
    }
}
