/*
 * Runs a shop with many kinds of boxes through 2000 random steps and checks two balances after
 * each. Wealth must not rise, because selling pays no more than the goods were worth in the bag.
 * The goods in the bag and in the stock together must stay the same, because a trade just moves
 * them. The stock is read from the scene, so this depends on the shop storing its changes at once
 * under Place.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Shops;

/// <summary>Presses random keys in a shop, while the player's money sometimes changes for other reasons.</summary>
public sealed class ShopChaosTests : IDisposable
{
    /// <summary>
    /// Setting, opening and counting the stock must use this same ID, or a reopened shop would
    /// begin with other goods.
    /// </summary>
    private const string Place = "harbour";
    /// <summary>
    /// Repeated entries act as weights: 12 of the 21 are Return, so that many runs get through the
    /// menus to a purchase or sale.
    /// </summary>
    private static readonly Key[] keys = [.. Enumerable.Repeat(Key.Return, 12), Key.RightControl, Key.RightControl, Key.Up, Key.Down, Key.Down, Key.Left, Key.Right, Key.N, Key.C];

    /// <summary>
    /// The fixed seed makes a failure repeatable. xUnit creates a new instance for each case, so
    /// the cases start with the same sequence.
    /// </summary>
    private readonly Random random = new(7);
    private readonly ShopVisit visit;

    /// <summary>
    /// With saveSold, goods the player sells join the stock. Without it they would disappear and
    /// the count of goods would fall.
    /// </summary>
    public ShopChaosTests() => visit = new(
        shop => (shop.saveShop, shop.saveSold, shop.pauseGame) = (true, true, true),
        layout =>
        {
            layout.showType = true;
            layout.typePart = new();
            layout.useCloseKey = true;
            layout.closeKeyID = ShopVisit.CloseKey;
            layout.showName = true;
            layout.namePart = new();
            layout.showDesc = true;
            layout.descPart = new() { guiBoxID = 4, always = true };
            (layout.allowComChange, layout.changeOnlyBattle, layout.nextKeyID) = (true, false, ShopVisit.NextKey);
            (layout.showBuyQuestion, layout.buyQuestion) = (true, new() { guiBoxID = 7 });
        },
        project => project
            .With<SaveGameMenuSettings>(menu => menu.shopsSaveOption = SaveOption.Game)
            .With<GameControlsSettings>(controls => controls.cursorTimeout = 0)
            .With<QuantitySelectionsSettings>(section => (section.data[0].guiBoxID, section.data[0].horizontal.loop) = (6, true)));

    public void Dispose() => visit.Dispose();

    private static Inventory Bag => Tarv.Game.ActiveGroup.Inventory;

    /// <summary>
    /// Money is left out because Wealth adds it separately.
    /// </summary>
    private static List<IShortcut> Carried => Bag.GetContent(addMoney: false);

    /// <summary>
    /// Sums the bag and the stock by name. Buying one potion takes it from one side and adds it to
    /// the other, so the text stays the same. SetShop must have run before, as the stock would
    /// otherwise be null.
    /// </summary>
    private static string Count()
    {
        Tarv.Game.Scene.GetShop(Place, out var stock);
        return string.Join(", ", Carried.Concat(stock!).GroupBy(stack => stack.GetName()).OrderBy(kind => kind.Key).Select(kind => $"{kind.Sum(stack => stack.Quantity)} {kind.Key}"));
    }

    /// <summary>The player's money, plus the selling price of everything carried.</summary>
    private static int Wealth => Bag.GetMoney(0) + Carried.Sum(stack => stack.Quantity * stack.SellPrice);

    [Theory]
    [InlineData(MenuBoxDisplay.Same, QuantityType.Default)]
    [InlineData(MenuBoxDisplay.One, QuantityType.All)]
    [InlineData(MenuBoxDisplay.Multi, QuantityType.Default)]
    [InlineData(MenuBoxDisplay.Sequence, QuantityType.One)]
    public void NoSequenceOfKeysGainsMoneyOrGoods(MenuBoxDisplay display, QuantityType call)
    {
        // The layout is changed before the first ShopScreen is created in the loop.
        var layout = Tarv.ShopLayouts.Get(0);
        (layout.display, layout.buyQuantity.type, layout.sellQuantity.type) = (display, call, call);
        Fighters.Make(Tarv.Game.ActiveGroup);
        Tarv.Game.Scene.SetShop(Place, [new(new ItemShortcut(0, 9), -1), new(new ItemShortcut(1, 4), 6), new(new EquipShortcut(EquipSet.Weapon, 0, 1, 3), -1)]);
        // Each box takes a random time to open, and another random time to close.
        foreach (var box in Tarv.GUIBoxes.data)
            foreach (var way in new[] { box.openBoxBehaviour, box.closeBoxBehaviour })
                (way.useFade, way.fade.time) = (true, 0.02f * random.Next(4));
        // Taken before any trade, as the reference for all later steps.
        var goods = Count();
        var (bought, sold) = (0, 0);
        for (var i = 0; i < 2000; i++)
        {
            // The random keys can close the shop. It is then opened again with the stock it had.
            if (!Tarv.Menu.AnyShop)
                _ = new ShopScreen(null, 0, Place, -1);
            // Must happen before the wealth is noted below, or a gift of up to 119 would look like
            // a gain from trading.
            if (random.Next(20) == 0)
                Bag.SetMoney(0, random.Next(120));
            var (before, carried) = (Wealth, Carried.Sum(stack => stack.Quantity));
            var key = keys[random.Next(keys.Length)];
            World.Current.Press(key);
            World.Current.Step(0.02f);
            World.Current.Release(key);
            // The wait is short or missing, so the next key often arrives while boxes are still
            // opening or closing.
            ShopVisit.Pass(random.Next(4));
            Assert.True(Wealth <= before, $"After {i}, {key}: {Wealth} instead of {before}");
            Assert.Equal(goods, Count());
            // Positive after a purchase and negative after a sale, so one of the two sums below
            // grows.
            var change = Carried.Sum(stack => stack.Quantity) - carried;
            bought += Math.Max(0, change);
            sold += Math.Max(0, -change);
            // Gives the boxes time to settle. The focus is checked in these steps alone, because
            // it may be missing while boxes change.
            if (i % 100 == 0)
                ShopVisit.Pass();
            Assert.True(i % 100 != 0 || !Tarv.Menu.AnyShop || ShopVisit.Focus != null, $"After {i}: {ShopVisit.Shown}");
        }
        // Without enough trades in both directions, the checks above would prove little.
        Assert.True(bought > 20 && sold > 20, $"{bought} bought, {sold} sold");
        Tarv.Menu.CloseAllShops();
        ShopVisit.Pass();
        // Closing must also undo what the open shop did to the controls, the pause and the focus.
        Assert.Equal(("", false, false, false), (ShopVisit.Shown, Tarv.Control.InShop, Tarv.Game.Paused, Tarv.GUI.FocusBlocked));
        Assert.Empty(EngineLog.Lines);
    }
}
