/*
 * Checks how a shop's stock is built, stored in the scene, saved and changed by events. The stock
 * belongs to a scene ID, and an open shop, a saved game and the event steps all work on that one
 * entry. Stored reads it without needing a shop, while Make builds a list straight from a
 * ShopSetting. Names prints quantity, name and price of each entry, with -1 for goods that have no
 * set quantity.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Shop;
using Xunit;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests.Shops;

public class ShopStockTests
{
    private const string Place = "harbour";

    private static Action<ProjectBuilder> Keeps(SaveOption option) => project => project.With<SaveGameMenuSettings>(menu => menu.shopsSaveOption = option);

    private static string Names(IEnumerable<ShopWrapperShortcut> stock) => string.Join(", ", stock.Select(entry => $"{entry.Quantity} {entry.GetName()} {entry.BuyPrice}"));

    /// <summary>
    /// "none" means that nothing is stored for the ID, while an empty text means a stored stock
    /// without goods.
    /// </summary>
    private static string Stored => Tarv.Game.Scene.GetShop(Place, out var stock) ? Names(stock) : "none";

    /// <summary>
    /// In the first case the sword is gone and the sold potion and letter follow as entries of
    /// their own. With SaveOption.None or an empty scene ID nothing is kept, so the sword is back.
    /// The Cut is in brackets each time because the hero has already learned it.
    /// </summary>
    [Theory]
    [InlineData(SaveOption.Game, Place, "Potion 10, (Cut 25), Potion 10, Letter 0")]
    [InlineData(SaveOption.None, Place, "Potion 10, Sword 30, (Cut 25)")]
    [InlineData(SaveOption.Game, "", "Potion 10, Sword 30, (Cut 25)")]
    public void TheStockIsKeptBetweenVisits(SaveOption option, string place, string expected)
    {
        using var visit = new ShopVisit(shop => shop.saveShop = shop.saveSold = true, null, Keeps(option));
        visit.Hero.Inventory.Add(new ItemShortcut(0, 1));
        visit.Hero.Inventory.Add(new ItemShortcut(2, 1));
        // Without this the letter couldn't be sold and would be missing from the expected stock.
        Tarv.Items.Get(2).price.sellable = true;
        visit.Open(sceneID: place);
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        visit.Click("Goods", "Cut");
        visit.Press(Key.RightControl);
        visit.Click("Mode", "Sell");
        visit.Click("Goods", "Potion");
        visit.Click("Goods", "Letter");
        visit.Press(Key.RightControl, Key.RightControl);
        Assert.Equal("", ShopVisit.Shown);
        visit.Open(sceneID: place);
        visit.Click("Mode", "Buy");
        Assert.Equal(expected, visit["Goods"]);
    }

    /// <summary>The shop is open while a game is loaded. It must take over the stock of the loaded game.</summary>
    [Fact]
    public void ASavedGameHasItsOwnStock()
    {
        // Loading the saved game needs a scene to return to. The files are declared before the
        // visit, so they are disposed after it.
        using var files = new ContentFiles().With("field.scene", """{ "objects": [] }""");
        using var visit = new ShopVisit(
            shop =>
            {
                shop.saveShop = true;
                shop.pauseGame = true;
                // 35 differs from the usual 30, so the test also shows that an overridden price
                // survives saving and loading.
                shop.weapon[0].overridePrice = true;
                shop.weapon[0].price = 35;
            }, null,
            project => project.With<SaveGameMenuSettings>(menu => (menu.shopsSaveOption, menu.saveSceneName, menu.loadMenu.useInfo) = (SaveOption.Save, "field", false)), null, files);
        Scenes.Load("field");
        ShopVisit.Pass();
        // Opening the shop once is enough to store its stock, even if nothing is bought.
        visit.Open(sceneID: Place).Close();
        ShopVisit.Pass();
        Assert.Equal("-1 Potion 10, 1 Sword 35, 0 Cut 25", Stored);
        Assert.True(Tarv.SaveGame.Save(SaveGameHandler.RETRY_INDEX));
        // The sword is bought after saving, and the shop stays open. It now holds a stock that
        // differs from the one in the saved game.
        visit.Open(sceneID: Place);
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        Assert.Equal("-1 Potion 10, 0 Cut 25", Stored);
        Assert.True(Tarv.SaveGame.Load(SaveGameHandler.RETRY_INDEX));
        // Loading takes several frames. The limit keeps a load that never finishes from hanging
        // the test.
        for (var frame = 0; frame < 10_000 && Tarv.SaveGame.IsLoading; frame++)
            ShopVisit.Pass(1);
        ShopVisit.Pass();
        // The sword and the 100 coins are back. The shop that was open must close and end its
        // pause without writing its own stock over the loaded one.
        Assert.Equal(("-1 Potion 10, 1 Sword 35, 0 Cut 25", "", false, false, 100),
            (Stored, ShopVisit.Shown, Tarv.Control.InShop, Tarv.Game.Paused, Tarv.Game.ActiveGroup.Leader!.Inventory.GetMoney(0)));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void AnUnknownEntryOfASavedStockIsDropped()
    {
        using var visit = new ShopVisit(null, null, Keeps(SaveOption.Save));
        // The first entry is valid and the second refers to an item that doesn't exist. The third
        // is valid until its stored class name is changed below.
        Tarv.Game.Scene.SetShop(Place, [new(new ItemShortcut(1, 3), 7), new(new ItemShortcut(9, 1), -1), new(new MoneyShortcut(0, 1), -1)]);
        var saved = Tarv.Game.Scene.SaveGame();
        // Index 2 works because saving still writes the entry with the unknown item. Both bad
        // entries are dropped on loading, and the herbs keep their price of 7.
        saved.GetFile("shops")!.GetFileArray(Place)![2]!.GetFile("shortcut")!.Set("_type", "Ability");
        Tarv.Game.Scene.LoadGame(saved);
        Assert.Equal("3 Herb 7", Stored);
    }

    [Fact]
    public void LootFillsTheStockBeforeTheFixedGoods()
    {
        using var visit = new ShopVisit(more: project => project.With<LootSettings>(section => section.data = [Loot(0), Loot(1)]));
        // The loot follows the order of lootID, so table 1 with the herbs comes first. The entry
        // with chance 0 never appears, and neither does the money from the loot tables.
        var shop = new ShopSetting { lootID = [1, 0], item = [new() { itemID = 2 }, new() { chance = 0 }] };
        Assert.Equal("2 Herb 4, 2 Potion 10, -1 Letter 0", Names(Make(shop)));
        shop.lootRandom = true;
        // With lootRandom a call uses one of the two tables. Fifty calls make it very unlikely
        // that one of them is never drawn, and sorting removes the influence of chance on the
        // order.
        var kinds = Enumerable.Range(0, 50).Select(_ => Names(Make(shop))).Distinct().Order();
        Assert.Equal(["2 Herb 4, -1 Letter 0", "2 Potion 10, -1 Letter 0"], kinds);

        static Loot Loot(int item) => new() { table = [new() { money = [5], itemDrop = [new() { id = item, quantity = 2 }] }] };
    }

    /// <summary>
    /// GetItemList adds to the list it is given, so a new list is needed for each call.
    /// </summary>
    private static List<ShopWrapperShortcut> Make(ShopSetting shop)
    {
        List<ShopWrapperShortcut> stock = [];
        shop.GetItemList(stock);
        return stock;
    }

    /// <summary>
    /// The player can save while the shop is open, and an event can change the stock. So the shop must store each change immediately.
    /// </summary>
    [Fact]
    public void TheStockIsStoredWhileTheShopIsOpen()
    {
        using var visit = new ShopVisit(shop => shop.saveShop = true, null, Keeps(SaveOption.Game));
        visit.Open(sceneID: Place);
        visit.Click("Mode", "Buy");
        visit.Click("Goods", "Sword");
        // Checked before the shop is closed: the sword has already left the stored stock.
        Assert.Equal("-1 Potion 10, 0 Cut 25", Stored);
        // The event adds herbs behind the open shop's back. When the shop closes, it must not put
        // back the list it started with, or the herbs would be lost.
        Run(new AddToShopStep { sceneID = new(Place), item = [new() { itemID = 1 }] });
        visit.Press(Key.RightControl, Key.RightControl);
        Assert.Equal("-1 Potion 10, 0 Cut 25, -1 Herb 4", Stored);
    }

    [Fact]
    public void GoodsAppearWhenTheirVariablesAreSet()
    {
        using var visit = new ShopVisit();
        // An unset variable doesn't equal 1, so the goods are missing at first. The condition is
        // evaluated when the list is built, which is why the second Make finds them.
        var condition = new VariableCondition { gameVariable = [new() { key = new("open"), type = GameVariableType.Float, floatValue = new(1) }] };
        var shop = new ShopSetting { item = [new() { useVariableConditions = true, variableCondition = condition }] };
        Assert.Empty(Make(shop));
        Tarv.Game.Variables.Set("open", 1);
        Assert.Single(Make(shop));
    }

    [Fact]
    public void EventsChangeAndCountTheStock()
    {
        using var visit = new ShopVisit(null, null, Keeps(SaveOption.Game));
        // No visit has taken place, so addFromShop first brings in the shop's own three goods, and
        // the herbs follow.
        Run(new AddToShopStep { sceneID = new(Place), addFromShop = true, item = [new() { itemID = 1 }], lootRandom = true });
        Assert.Equal("-1 Potion 10, 1 Sword 30, 0 Cut 25, -1 Herb 4", Stored);
        // Entries are counted, not quantities: one weapon, and three others (Potion, Cut and
        // Herb), although their quantities are -1, 0 and -1.
        Assert.Equal(Success, Run(Count(1, useWeapons: true)));
        Assert.Equal(Failed, Run(Count(1, useWeapons: false)));
        Assert.Equal(Success, Run(Count(3, useWeapons: false)));
        // With empty set, the entry remains but has no goods. The step without an ID below removes
        // the entry itself.
        Run(new ClearShopDataStep { sceneID = new(Place), empty = true });
        Assert.Equal("", Stored);
        Run(new ClearShopDataStep());
        Assert.Equal("none", Stored);

        // Counts either the weapons or the items and abilities, never both together.
        static CheckShopStockStep Count(int expected, bool useWeapons) => new()
        {
            sceneID = new(Place), useWeapons = useWeapons, useItems = !useWeapons, useAbilities = !useWeapons, checkValue = new(expected),
        };
    }
}
