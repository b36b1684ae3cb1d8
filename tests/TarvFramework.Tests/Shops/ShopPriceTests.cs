/*
 * Compares prices as the player sees them, by opening a shop and reading the text of its "Goods"
 * box, where entries in brackets can't be bought. Modifiers, faction benefits, exchange rates and
 * rounding must be set before visit.Open. The last two tests also complete a trade and check the
 * money.
 */
using Halden;
using Xunit;

namespace TarvFramework.Tests.Shops;

public class ShopPriceTests
{
    /// <summary>A potion costs 10 and sells for 5. A letter costs 8 and can't be sold.</summary>
    [Theory]
    [InlineData(1, 0, Rounding.None, "10", "5")]
    [InlineData(0.77f, 0, Rounding.None, "7", "3")]
    [InlineData(0.77f, 0, Rounding.Ceil, "7", "3")]
    [InlineData(0.77f, 1, Rounding.Ceil, "8", "4")]
    [InlineData(0.77f, 1, Rounding.Round, "8", "4")]
    [InlineData(0.77f, 1, Rounding.Floor, "7", "3")]
    [InlineData(0.77f, 2, Rounding.Round, "15", "8")]
    public void PricesDependOnModifierExchangeRateAndRounding(float modifier, float rate, Rounding rounding, string buy, string sell)
    {
        // A rate of 0 switches the exchange off: 7.7 and 3.85 are cut to 7 and 3, even with Ceil.
        // With a rate, rounding comes after both factors: 10 * 0.77 * 2 = 15.4 gives 15, and 5 *
        // 0.77 * 2 = 7.7 gives 8. Rounding before the exchange would give 16 and 8.
        using var visit = new ShopVisit(shop =>
        {
            (shop.buyPriceRounding, shop.sellPriceRounding) = (rounding, rounding);
            (shop.useBuyPriceModifier, shop.buyPriceModifier) = (true, new(modifier));
            (shop.useSellPriceModifier, shop.sellPriceModifier) = (true, new(modifier));
            (shop.setExchangeRate, shop.exchangeRate) = (rate > 0, rate);
        });
        visit.Hero.Inventory.Add(new ItemShortcut(0, 1));
        visit.Hero.Inventory.Add(new ItemShortcut(2, 1));
        Tarv.Items.Get(2).price.buyPrice = 8;
        visit.Open();
        visit.Click("Mode", "Sell");
        // The exact match also proves that the letter, which can't be sold, isn't listed.
        Assert.Equal($"Potion {sell}", visit["Goods"]);
        visit.Press(Key.RightControl);
        visit.Click("Mode", "Buy");
        Assert.StartsWith($"Potion {buy}, ", visit["Goods"]);
    }

    [Fact]
    public void FriendsOfTheFactionPayLess()
    {
        using var visit = new ShopVisit(more: project => project
            .With<FactionBenefitsSettings>(section => section.data = [new("Friend") { min = 500, buyMod = 0.5f, sellMod = 2 }])
            .With<FactionsSettings>(section => section.data[2].benefits = [true]));
        visit.Open(faction: 2);
        visit.Click("Mode", "Buy");
        // Half of 10, 30 and 25. The 12.5 for the last one is cut to 12.
        Assert.Equal("Potion 5, Sword 15, Cut 12", visit["Goods"]);
    }

    [Fact]
    public void GoodsAreBoughtWithTheShopsOwnCurrency()
    {
        // The list of rates is parallel to the list of currencies, so currency 1 has the rate 1.5.
        using var visit = new ShopVisit(shop => shop.currencyID = 1, null, project => project
            .With<CurrenciesSettings>(section => (section.data, section.exchangeRate) = ([new("Gold"), new("Shell")], [1, 1.5f])));
        visit.Hero.Inventory.AddMoney(1, 20);
        visit.Open();
        visit.Click("Mode", "Buy");
        // 10, 30 and 25 times 1.5, with 37.5 cut to 37. The player has 20 shells, so just the
        // potion is affordable.
        Assert.Equal("Potion 15, (Sword 45), (Cut 37)", visit["Goods"]);
        visit.Click("Goods", "Potion");
        // 20 - 15 leaves 5 shells, and the 100 in the first currency stay untouched.
        Assert.Equal((100, 5), (visit.Money, visit.Hero.Inventory.GetMoney(1)));
    }

    /// <summary>The total price exceeds the largest number that an int can hold.</summary>
    [Fact]
    public void AHugePriceDoesNotTurnIntoADebt()
    {
        using var visit = new ShopVisit(layout: layout =>
        {
            layout.sellQuantity.type = QuantityType.All;
            (layout.showSellQuestion, layout.sellQuestion) = (true, new() { guiBoxID = 7, message = ["%t, then %cia"] });
        });
        // Even at half the buying price, 3000 * 1,000,000 is 3,000,000,000, above the limit of
        // 2,147,483,647.
        Tarv.Items.Get(0).price = new() { buyPrice = 2_000_000, sellable = true };
        visit.Hero.Inventory.Add(new ItemShortcut(0, 3000));
        visit.Open();
        visit.Click("Mode", "Sell");
        visit.Click("Goods", "Potion");
        // Both placeholders in the question must stop at the limit, not wrap to a negative number.
        Assert.Equal($"{int.MaxValue}, then {int.MaxValue}", (Tarv.GUI.Focus!.Content as DialogueContent)!.Text);
        visit.Press(Key.Return);
        // The player already had money, so adding the capped total would overflow a second time
        // without another cap.
        Assert.Equal(int.MaxValue, visit.Money);
    }
}
