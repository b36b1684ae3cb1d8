using System;
using System.Linq;
using Halden;
using TarvFramework.Shop;
using Xunit;

namespace TarvFramework.Tests.Shops;

public class ShopTests
{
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
}
