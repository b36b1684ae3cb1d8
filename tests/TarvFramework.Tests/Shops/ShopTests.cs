using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Tests.Gui;
using Xunit;

namespace TarvFramework.Tests.Shops;

public class ShopTests
{
    /// <summary>Waits for the shop to close.</summary>
    private sealed class Keeper(WorldObject? place = null) : IEventStarter
    {
        public int Told { get; private set; }

        public void EventEnded() => Told++;

        public void DontDestroy() { }

        public void OnSceneLoaded() { }

        public WorldObject? StarterObject => place;
    }

    [Fact]
    public void ThingsAreBoughtAndSoldAtTheirPrices()
    {
        using var visit = new ShopVisit();
        visit.Open();
        Assert.Equal("Buy, (Sell), Exit", visit["Mode"]);
        visit.Click("Mode", "Buy");
        Assert.Equal("Potion 10, Sword 30, Cut 25", visit["Goods"]);
        foreach (var ware in new[] { "Potion", "Sword", "Cut" })
            visit.Click("Goods", ware);
        Assert.Equal((35, "1 Potion, 1 Sword", true), (visit.Money, visit.Bag, visit.Hero.Abilities.HasLearned(ShopVisit.Cut, 1)));
        // The only sword is gone, and the cut is known.
        Assert.Equal("Potion 10, (Cut 25)", visit["Goods"]);

        visit.Press(Key.RightControl);
        Assert.Equal("Buy, Sell, Exit", visit["Mode"]);
        visit.Click("Mode", "Sell");
        Assert.Equal("Potion 5, Sword 15", visit["Goods"]);
        visit.Click("Goods", "Sword");
        Assert.Equal((50, "1 Potion"), (visit.Money, visit.Bag));
        // Selling ends with the last thing.
        visit.Click("Goods", "Potion");
        Assert.Equal("Buy, (Sell), Exit", visit["Mode"]);
        visit.Click("Mode", "Exit");
        Assert.Equal(("", false, false), (ShopVisit.Shown, Tarv.Control.InShop, Tarv.Menu.AnyShop));
        Assert.Empty(EngineLog.Lines);
    }

    #region Leaving

    /// <summary>Names of ways out of the list of goods, and whether whoever opened the shop hears of it.</summary>
    private static readonly (string Name, Action<ShopVisit, ShopScreen> Leave, int Told)[] ways =
    [
        ("cancelled", static (visit, _) => visit.Press(Key.RightControl, Key.RightControl), 1),
        ("by its key", static (visit, _) => visit.Press(Key.C), 1),
        ("from outside", static (_, _) => Tarv.Menu.CloseShop(0), 1),
        ("twice", static (_, shop) => { Tarv.Menu.CloseAllShops(); shop.Close(); }, 1),
        ("another game", static (_, _) => Tarv.Clear(true, true), 0),
    ];

    [Fact]
    public void WhatAnOpenShopHoldsComesBackOnceHoweverItCloses()
    {
        using var visit = new ShopVisit(
            shop => (shop.blockMoveAI, shop.blockControlMaps, shop.pauseTime, shop.freezePause, shop.setTarvScale, shop.timeScale) = (true, true, true, true, true, 0.5f),
            layout => (layout.useCloseKey, layout.closeKeyID) = (true, ShopVisit.CloseKey));
        foreach (var pauses in new[] { true, false })
            foreach (var (name, leave, told) in ways)
            {
                var keeper = new Keeper();
                (Tarv.Shops.Get(0).pauseGame, Tarv.Shops.Get(0).setTimeScale) = (pauses, !pauses);
                Tarv.Game.Running = true;
                if (Tarv.Game.ActiveGroup.Leader == null)
                    Fighters.Make(Tarv.Game.ActiveGroup);
                var shop = visit.Open(keeper);
                visit.Click("Mode", "Buy");
                Assert.Equal("Goods", ShopVisit.Focus);
                Assert.Equal((true, true, true, pauses, pauses ? 0 : 0.5f), Held());
                leave(visit, shop);
                ShopVisit.Pass();
                Assert.Equal((name, "", false, (false, false, false, false, 1)), (name, ShopVisit.Shown, Tarv.Menu.AnyShop, Held()));
                Assert.Equal((name, told), (name, keeper.Told));
            }

        static (bool, bool, bool, bool, float) Held() =>
            (Tarv.Control.InShop, Tarv.Control.MoveAIBlocked, Tarv.Control.ControlMapsBlocked, Tarv.Game.Paused, Tarv.Game.TimeScale);
    }

    [Fact]
    public void TheKeeperStandsStillUnlessSomebodyElseHoldsHim()
    {
        using var visit = new ShopVisit(shop => shop.blockOwnerMoveAI = true);
        var mover = World.Current.Add("Keeper").Add<MoveAIComponent>();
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
    public void TheMusicOfBeforeGoesOnAfterwards()
    {
        using var visit = new ShopVisit(
            shop => (shop.ownMusic, shop.playMusic, shop.playStored) = (true, new() { id = 1 }, new(0, 1)), null,
            project => project.With<MusicClipsSettings>(section => section.data = [new("Street"), new("Shop")]));
        foreach (var clip in Tarv.MusicClips.data)
            clip.clip = new(new float[9000], 1, 1000);
        Tarv.Music[0].Play(0);
        var shop = visit.Open();
        Assert.Equal(1, Tarv.Music[0].GetCurrentID());
        shop.Close();
        ShopVisit.Pass();
        Assert.Equal(0, Tarv.Music[0].GetCurrentID());
    }

    #endregion

    #region How the two lists share the screen

    [Theory]
    [InlineData(MenuBoxDisplay.Same, "Goods", "Goods", "Goods")]
    [InlineData(MenuBoxDisplay.One, "Types", "Goods", "Types")]
    [InlineData(MenuBoxDisplay.Multi, "Types, Goods", "Types, Goods", "Types, Goods")]
    [InlineData(MenuBoxDisplay.Sequence, "Types", "Types, Goods", "Types")]
    public void TypesLeadToTheirGoodsAndBack(MenuBoxDisplay display, string atFirst, string accepted, string back)
    {
        using var visit = new ShopVisit(layout: layout => (layout.display, layout.showType, layout.typePart) = (display, true, new()));
        visit.Open();
        visit.Click("Mode", "Buy");
        var (types, goods) = (display == MenuBoxDisplay.Same ? "Goods" : "Types", "Goods");
        Assert.Equal((atFirst, types), (ShopVisit.Shown, ShopVisit.Focus));
        Assert.Equal("Things, Lessons", visit[types]);

        visit.Click(types, "Lessons");
        Assert.Equal((accepted, goods, "Cut 25"), (ShopVisit.Shown, ShopVisit.Focus, visit[goods]));
        visit.Press(Key.Return, Key.RightControl);
        Assert.Equal((75, back, types), (visit.Money, ShopVisit.Shown, ShopVisit.Focus));
        visit.Press(Key.RightControl);
        Assert.Equal(("Mode", "Mode"), (ShopVisit.Shown, ShopVisit.Focus));
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>There the lists change while they are being drawn.</summary>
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
        foreach (var (x, y) in new[] { (350f, 50f), (types, 105f), (950f, 50f) })
        {
            BoxTests.Click(World.Current, x, y);
            ShopVisit.Pass();
        }
        Assert.Equal((75, "Goods"), (visit.Money, ShopVisit.Focus));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void GoodsFollowTheCursorOfTheTypes()
    {
        using var visit = new ShopVisit(layout: layout =>
        {
            (layout.showType, layout.typePart) = (true, new() { autoSelectType = true });
            layout.typePart.backButton.type = AddButtonType.First;
            (layout.showDesc, layout.descPart) = (true, new() { guiBoxID = 4, always = true, useTitle = true, title = ["%n"] });
        });
        visit.Open();
        visit.Click("Mode", "Buy");
        Assert.Equal("Potion 10, Sword 30", visit["Goods"]);
        visit.Press(Key.Down);
        Assert.Equal("Cut 25", visit["Goods"]);
        visit.Press(Key.Up, Key.Up);
        Assert.Equal(("", "Types"), (visit["Goods"], ShopVisit.Focus));
        visit.Press(Key.Return);
        Assert.Equal("Mode, Description", ShopVisit.Shown);
    }

    #endregion

    #region How many

    /// <summary>100 gold and a price of 30 are enough for 3; there may be fewer on stock, or room for fewer.</summary>
    [Theory]
    [InlineData(QuantityType.All, 9, -1, 3)]
    [InlineData(QuantityType.All, 2, -1, 2)]
    [InlineData(QuantityType.All, 9, 1, 1)]
    [InlineData(QuantityType.Default, 9, -1, 3)]
    [InlineData(QuantityType.Default, 2, -1, 2)]
    [InlineData(QuantityType.Default, 9, 1, 1)]
    [InlineData(QuantityType.One, 9, -1, 1)]
    public void MoneyStockAndBagLimitAPurchase(QuantityType call, int stock, int room, int bought)
    {
        using var visit = new ShopVisit(
            shop => (shop.weapon[0].quantity, shop.pauseGame) = (stock, true), layout => layout.buyQuantity.type = call,
            project => project.With<QuantitySelectionsSettings>(section => (section.data[0].guiBoxID, section.data[0].horizontal.loop) = (6, true)),
            bag => (bag.limitQuantity, bag.quantityLimit) = (room >= 0, room));
        visit.Open();
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        // Down from 1 comes the greatest possible number.
        if (call == QuantityType.Default)
            visit.Press(Key.Left, Key.Return);
        Assert.Equal((100 - 30 * bought, $"{bought} Sword"), (visit.Money, visit.Bag));
    }

    [Fact]
    public void NothingMovesBeforeTheQuestionIsAnswered()
    {
        using var visit = new ShopVisit(layout: layout => (layout.showBuyQuestion, layout.buyQuestion) = (true, new() { guiBoxID = 7, message = ["%q %n for %t?"] }));
        var shop = visit.Open();
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        visit.Press(Key.RightControl);
        Assert.Equal((100, "", "Goods"), (visit.Money, visit.Bag, ShopVisit.Focus));
        visit.Click("Goods", "Sword");
        visit.Press(Key.Return);
        Assert.Equal((70, "1 Sword"), (visit.Money, visit.Bag));
        // Who closes the shop has not agreed.
        visit.Click("Goods", "Potion");
        Assert.Equal("Question", ShopVisit.Focus);
        shop.Close();
        ShopVisit.Pass();
        Assert.Equal((70, "1 Sword", "", false), (visit.Money, visit.Bag, ShopVisit.Shown, Tarv.GUI.FocusBlocked));
    }

    [Fact]
    public void WhatIsGoneMeanwhileIsNotSold()
    {
        using var visit = new ShopVisit(layout: layout =>
        {
            (layout.showBuyQuestion, layout.buyQuestion) = (true, new() { guiBoxID = 7 });
            (layout.showSellQuestion, layout.sellQuestion) = (true, new() { guiBoxID = 7 });
        });
        visit.Hero.Inventory.Add(new ItemShortcut(0, 1), false, false, false);
        visit.Open();
        visit.Click("Mode", "Sell");
        visit.Click("Goods", "Potion");
        visit.Hero.Inventory.Clear();
        visit.Press(Key.Return);
        Assert.Equal((0, "", "Mode"), (visit.Money, visit.Bag, ShopVisit.Focus));
        visit.Money = 30;
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        visit.Money = 29;
        visit.Press(Key.Return);
        Assert.Equal((29, ""), (visit.Money, visit.Bag));
    }

    #endregion

    /// <summary>Some are owned in numbers, others known once and for all.</summary>
    [Fact]
    public void RecipesAndAIsAreTradedToo()
    {
        using var visit = new ShopVisit(
            shop =>
            {
                (shop.item, shop.weapon, shop.ability) = ([], [], []);
                shop.craftingRecipe = [new(), new() { recipeID = 1 }];
                shop.aiBehaviour = [new(), new() { aiBehaviourID = 1 }];
                shop.aiRuleset = [new(), new() { aiRulesetID = 1 }];
            },
            more: project => project
                .With<CraftingRecipesSettings>(section => section.data = [new("Scroll") { consume = true, price = ShopVisit.Price(5) }, new("Brewing") { price = ShopVisit.Price(20) }])
                .With<AIBehavioursSettings>(section => section.data = [new("Courage") { useQuantity = true, price = ShopVisit.Price(6) }, new("Calm") { price = ShopVisit.Price(8) }])
                .With<AIRulesetsSettings>(section => section.data = [new("Mercy") { useQuantity = true, price = ShopVisit.Price(4) }, new("Haste") { price = ShopVisit.Price(9) }]));
        visit.Open();
        visit.Click("Mode", "Buy");
        Trade("Scroll", "Scroll", "Brewing", "Courage", "Calm", "Mercy", "Haste");
        Assert.Equal(("Courage 6, (Calm 8), Mercy 4, (Haste 9), Scroll 5, (Brewing 20)", 43), (visit["Goods"], visit.Money));

        visit.Press(Key.RightControl);
        visit.Click("Mode", "Sell");
        Assert.Equal("Courage 3, Calm 4, Mercy 2, Haste 4, Scroll 2, Brewing 10", visit["Goods"]);
        Trade("Scroll", "Brewing", "Courage", "Calm", "Mercy", "Haste");
        Assert.Equal(("Scroll 2", 68), (visit["Goods"], visit.Money));
        visit.Click("Goods", "Scroll");
        Assert.Equal("Buy, (Sell), Exit", visit["Mode"]);
        Assert.Empty(EngineLog.Lines);

        void Trade(params string[] wares)
        {
            foreach (var ware in wares)
                visit.Click("Goods", ware);
        }
    }

    /// <summary>Down from 1 comes the greatest possible number, which for free goods knows no limit. What is kept one by one has one.</summary>
    [Theory]
    [InlineData(InventoryAddType.AutoSplit, 999, 1000)]
    [InlineData(InventoryAddType.AutoStack, int.MaxValue, int.MaxValue)]
    public void NobodyDrownsInFreeGoods(InventoryAddType addType, int bought, int withOneMore)
    {
        using var visit = new ShopVisit(
            shop => (shop.item[0].overridePrice, shop.combatant) = (true, [new() { overridePrice = true }]),
            layout => layout.buyQuantity.type = QuantityType.Default,
            project => project.With<QuantitySelectionsSettings>(section => (section.data[0].guiBoxID, section.data[0].horizontal.loop) = (6, true)),
            bag => bag.itemAddType = addType);
        visit.Open();
        visit.Click("Mode", "Buy");
        foreach (var ware in new[] { "Potion", "Hero" })
        {
            visit.Click("Goods", ware);
            visit.Press(Key.Left, Key.Return);
        }
        var potions = visit.Hero.Inventory.Items;
        Assert.Equal((bought, 1000), (potions.GetCount(0), Tarv.Game.ActiveGroup.GetGroup().Count));
        potions.Add(new ItemShortcut(0, 1), false, false, false);
        Assert.Equal(withOneMore, potions.GetCount(0));
    }

    #region Combatants on offer

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HiredCombatantsJoinTheGroup(bool asksFirst)
    {
        using var visit = new ShopVisit(
            shop => (shop.combatant, shop.ability) = ([new()], []),
            layout =>
            {
                layout.buyQuantity.type = QuantityType.Default;
                (layout.showBuyCombatantInfo, layout.buyCombatantInfo) = (true, new() { guiBoxID = 5, asDialogue = asksFirst });
                layout.buyCombatantInfo.page = [new() { useTitle = true, title = ["one"] }, new() { useTitle = true, title = ["two"] }];
                (layout.buyCombatantInfo.pageKeys.usePageKeys, layout.buyCombatantInfo.pageKeys.nextPageKey) = (true, ShopVisit.NextKey);
            },
            project => project.With<QuantitySelectionsSettings>(section => section.data[0].guiBoxID = 6));
        visit.Open();
        visit.Click("Mode", "Buy");
        Assert.Equal("Potion 10, Sword 30, Hero 40", visit["Goods"]);
        visit.Press(Key.Down, Key.Down);
        Assert.Equal(asksFirst ? "Goods" : "Goods, Hire", ShopVisit.Shown);
        visit.Press(Key.Return);
        Assert.Equal(asksFirst ? "Hire" : "Quantity", ShopVisit.Focus);
        if (asksFirst)
        {
            visit.Press(Key.RightControl);
            Assert.Equal(("Goods", "Goods"), (ShopVisit.Shown, ShopVisit.Focus));
            visit.Press(Key.Return, Key.Return);
        }
        visit.Press(Key.Right, Key.Return);
        var members = Tarv.Game.ActiveGroup.GetGroup();
        Assert.Equal((20, 3, 3), (visit.Money, members.Count, members.Distinct().Count()));
        Assert.All(members, member => Assert.Equal(Tarv.Game.ActiveGroup, member.Group));
        Assert.Equal("Potion 10, (Sword 30), (Hero 40)", visit["Goods"]);
        Assert.Equal(asksFirst ? "Goods" : "Goods, Hire", ShopVisit.Shown);
        Assert.Empty(EngineLog.Lines);
    }

    #endregion

    /// <summary>Each has his own bag, and knows what he knows.</summary>
    [Fact]
    public void AnotherMemberBuysForHimself()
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
        friend.Inventory.AddMoney(0, 25, false, false);
        var shop = visit.Open();
        visit.Click("Mode", "Buy");
        visit.Press(Key.N);
        Assert.Equal((friend, "Potion 10, (Sword 30), Cut 25"), (shop.User, visit["Goods"]));
        visit.Click("Goods", "Cut");
        Assert.Equal((100, 0, true, false), (visit.Money, friend.Inventory.GetMoney(0),
            friend.Abilities.HasLearned(ShopVisit.Cut, 1), visit.Hero.Abilities.HasLearned(ShopVisit.Cut, 1)));
        visit.Press(Key.N);
        Assert.Equal((visit.Hero, "Potion 10, Sword 30, Cut 25"), (shop.User, visit["Goods"]));
        Assert.Empty(EngineLog.Lines);
    }
}
