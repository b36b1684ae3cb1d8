/*
 * Follows single trades through a shop and checks that money, stock and inventory agree
 * afterwards. The tests set up a ShopVisit, choose Buy or Sell and then a ware, and pass through
 * the boxes that the layout puts before the trade: a quantity, a question or information about a
 * combatant. Several tests change the inventory, the money or the hero's group while such a box is
 * open, because the trade has to be decided by what is true when the player accepts. Expected sums
 * start from the hero's 100 gold, and selling pays half the price, rounded down.
 */
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Shops;

/// <summary>Tests what is bought and sold in a shop, and how much of it.</summary>
public class ShopTradeTests
{
    #region Quantities

    /// <summary>
    /// 100 gold is enough for three swords at a price of 30. In some cases, the shop has fewer swords, or the inventory has less room.
    /// </summary>
    [Theory]
    [InlineData(QuantityType.All, 9, -1, 3)]
    [InlineData(QuantityType.All, 2, -1, 2)]
    [InlineData(QuantityType.All, 9, 1, 1)]
    [InlineData(QuantityType.Default, 9, -1, 3)]
    [InlineData(QuantityType.Default, 2, -1, 2)]
    [InlineData(QuantityType.Default, 9, 1, 1)]
    [InlineData(QuantityType.One, 9, -1, 1)]
    public void MoneyStockAndInventoryLimitAPurchase(QuantityType call, int stock, int room, int bought)
    {
        // The result is the smallest of three limits: 100 / 30 = 3 swords for the money, the
        // stock, and the room if it isn't -1, which stands for no limit. One buys a single sword
        // whatever the limits allow. The shop pauses the game, so the quantity box also has to
        // work during a pause.
        using var visit = new ShopVisit(
            shop => (shop.weapon[0].quantity, shop.pauseGame) = (stock, true), layout => layout.buyQuantity.type = call,
            project => project.With<QuantitySelectionsSettings>(section => (section.data[0].guiBoxID, section.data[0].horizontal.loop) = (6, true)),
            bag => (bag.limitQuantity, bag.quantityLimit) = (room >= 0, room));
        visit.Open();
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        // Lowering the quantity below 1 selects the largest possible quantity.
        if (call == QuantityType.Default)
            visit.Press(Key.Left, Key.Return);
        // For three swords, 100 - 90 = 10 gold is left. Comparing money and bag together shows
        // that as many swords were paid for as were received.
        Assert.Equal((100 - 30 * bought, $"{bought} Sword"), (visit.Money, visit.Bag));
    }

    /// <summary>A quest can ask for goods, and its event takes them as soon as the player has bought enough.</summary>
    [Fact]
    public void GoodsThatAnEventTakesAtOnceArePaidInFull()
    {
        // 100 gold would pay for ten potions, but the stock of 6 is the limit, so All buys 6.
        using var visit = new ShopVisit(shop => (shop.item[0].limitQuantity, shop.item[0].quantity) = (true, 6), layout => layout.buyQuantity.type = QuantityType.All);
        visit.Hero.Inventory.ContentChanged += static (bag, type, _, _, change) =>
        {
            // Reacts to gains alone, so that taking the four potions away doesn't lead to another
            // removal.
            if (type == ItemDropType.Item && change > 0)
                bag.Items.Remove(0, 4);
        };
        visit.Open();
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Potion");
        // All 6 potions are paid for, 100 - 60 = 40, although 2 remain in the bag. The stock is
        // used up as well, so the potion is gone from the list. A count taken from the bag would
        // charge 20 and leave 4 in stock.
        Assert.Equal((40, "2 Potion", false), (visit.Money, visit.Bag, visit["Goods"].Contains("Potion")));
    }

    [Fact]
    public void NothingIsBoughtBeforeTheQuestionIsAnswered()
    {
        using var visit = new ShopVisit(layout: layout => (layout.showBuyQuestion, layout.buyQuestion) = (true, new() { guiBoxID = 7, message = ["%q %n for %t?"] }));
        var shop = visit.Open();
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        // Right Control declines. The focus returns to the goods, so the same sword can be chosen
        // again.
        visit.Press(Key.RightControl);
        Assert.Equal((100, "", "Goods"), (visit.Money, visit.Bag, ShopVisit.Focus));
        visit.Click("Goods", "Sword");
        visit.Press(Key.Return);
        Assert.Equal((70, "1 Sword"), (visit.Money, visit.Bag));
        // Closing the shop doesn't count as a yes.
        visit.Click("Goods", "Potion");
        Assert.Equal("Question", ShopVisit.Focus);
        shop.Close();
        ShopVisit.Pass();
        // FocusBlocked has to be false, or the closed question would keep later boxes from getting
        // the focus.
        Assert.Equal((70, "1 Sword", "", false), (visit.Money, visit.Bag, ShopVisit.Shown, Tarv.GUI.FocusBlocked));
    }

    [Fact]
    public void ACustomerWhoChangesGroupsMeanwhileStillTradesWithTheFirstGroupsInventory()
    {
        using var visit = new ShopVisit(layout: layout => (layout.showBuyQuestion, layout.buyQuestion) = (true, new() { guiBoxID = 7 }));
        // Both inventories are fetched before the hero changes groups. Afterwards, visit.Money and
        // visit.Bag ask the hero and could lead to another inventory than the one that the trade
        // began with.
        var (first, second) = (Tarv.Game.PlayerHandler.GetGroup(0).Inventory, Tarv.Game.PlayerHandler.GetGroup(1).Inventory);
        second.AddMoney(0, 50);
        visit.Open();
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        Tarv.Game.PlayerHandler.GetGroup(1).Join(visit.Hero);
        visit.Press(Key.Return);
        // The first group pays 30 and gets the sword, while the second keeps its 50 gold. Money
        // and goods have to go through the same inventory.
        Assert.Equal((70, 50, 1, 0), (first.GetMoney(0), second.GetMoney(0), first.Weapons.GetCount(0), second.Weapons.GetCount(0)));
    }

    [Fact]
    public void GoodsOrMoneyLostMeanwhileStopTheTrade()
    {
        using var visit = new ShopVisit(layout: layout =>
        {
            (layout.showBuyQuestion, layout.buyQuestion) = (true, new() { guiBoxID = 7 });
            (layout.showSellQuestion, layout.sellQuestion) = (true, new() { guiBoxID = 7 });
        });
        visit.Hero.Inventory.Add(new ItemShortcut(0, 1));
        visit.Open();
        visit.Click("Mode", "Sell");
        visit.Click("Goods", "Potion");
        // Takes the potion and also the 100 gold while the question is open. The money must then
        // stay at 0, as a potion that is gone can't be paid for.
        visit.Hero.Inventory.Clear();
        visit.Press(Key.Return);
        // Nothing is left to sell, so the list has closed and Mode has the focus.
        Assert.Equal((0, "", "Mode"), (visit.Money, visit.Bag, ShopVisit.Focus));
        visit.Money = 30;
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        // One gold less than the price, after the sword could be chosen with exactly 30.
        visit.Money = 29;
        visit.Press(Key.Return);
        Assert.Equal((29, ""), (visit.Money, visit.Bag));
    }

    #endregion

    /// <summary>
    /// The shop sells two recipes, two AI behaviours and two AI rulesets. Of each pair, the player can own
    /// the first several times, and the second only once.
    /// </summary>
    [Fact]
    public void RecipesAndAIsAreTradedToo()
    {
        using var visit = new ShopVisit(
            shop =>
            {
                (shop.item, shop.weapon, shop.ability) = ([], [], []);
                // An entry made by new() keeps the default ID 0 and so offers the first of each
                // pair below.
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
        // Scroll is bought twice: 5 + 5 + 20 + 6 + 8 + 4 + 9 = 57, and 100 - 57 = 43. Calm, Haste
        // and Brewing are inactive because the player has them already, not because of the money.
        Assert.Equal(("Courage 6, (Calm 8), Mercy 4, (Haste 9), Scroll 5, (Brewing 20)", 43), (visit["Goods"], visit.Money));

        visit.Press(Key.RightControl);
        visit.Click("Mode", "Sell");
        // Half of 9 is rounded down to 4, and half of 5 to 2.
        Assert.Equal("Courage 3, Calm 4, Mercy 2, Haste 4, Scroll 2, Brewing 10", visit["Goods"]);
        Trade("Scroll", "Brewing", "Courage", "Calm", "Mercy", "Haste");
        // 2 + 10 + 3 + 4 + 2 + 4 = 25, and 43 + 25 = 68. One of the two scrolls is left, so the
        // list stays open.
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

    /// <summary>Lowering the quantity below 1 selects the maximum, which is 999 for goods that can't be stacked.</summary>
    [Theory]
    [InlineData(InventoryAddType.AutoSplit, 999, 1000)]
    [InlineData(InventoryAddType.AutoStack, int.MaxValue, int.MaxValue)]
    public void FreeGoodsCannotOverflowTheInventory(InventoryAddType addType, int bought, int withOneMore)
    {
        // overridePrice without a price makes the goods free, so money sets no limit. The largest
        // quantity then depends on how the inventory stores them.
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
        // The hero and 999 hired ones make 1000 members, in both cases.
        Assert.Equal((bought, 1000), (potions.GetCount(0), Tarv.Game.ActiveGroup.GetGroup().Count));
        // One more potion gives 999 + 1 = 1000 with AutoSplit. With AutoStack, the count is
        // already int.MaxValue and has to stay there instead of wrapping round to a negative
        // number.
        potions.Add(new ItemShortcut(0, 1));
        Assert.Equal(withOneMore, potions.GetCount(0));
    }

    #region Combatants on offer

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HiredCombatantsJoinTheGroup(bool asksFirst)
    {
        // asDialogue decides how the information appears: as a box beside the goods while the
        // combatant is selected, or as a dialogue that has to be accepted before the quantity.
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
            // Declining the dialogue leads back to the goods and hires nobody. The two presses of
            // Return below open it again and accept it, although the information has a second
            // page.
            visit.Press(Key.RightControl);
            Assert.Equal(("Goods", "Goods"), (ShopVisit.Shown, ShopVisit.Focus));
            visit.Press(Key.Return, Key.Return);
        }
        // Right raises the quantity from 1 to 2, so two are hired for 2 * 40 = 80.
        visit.Press(Key.Right, Key.Return);
        var members = Tarv.Game.ActiveGroup.GetGroup();
        // 100 - 80 = 20. The hero and two hired ones make three members, and Distinct makes sure
        // that the same combatant wasn't added twice.
        Assert.Equal((20, 3, 3), (visit.Money, members.Count, members.Distinct().Count()));
        Assert.All(members, member => Assert.Equal(Tarv.Game.ActiveGroup, member.Group));
        Assert.Equal("Potion 10, (Sword 30), (Hero 40)", visit["Goods"]);
        // The combatant is still selected after the purchase, so the information is shown beside
        // the goods again, even though 20 gold no longer pays for another.
        Assert.Equal(asksFirst ? "Goods" : "Goods, Hire", ShopVisit.Shown);
        Assert.Empty(EngineLog.Lines);
    }

    #endregion
}
