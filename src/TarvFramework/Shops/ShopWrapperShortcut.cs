using System;
using System.Globalization;

namespace TarvFramework;

/// <summary>A piece of a shop's stock, or something that the player can sell there: any shortcut with a price.</summary>
public class ShopWrapperShortcut : BaseShortcut
{
    private IShortcut? shortcut;

    /// <summary>−1 for that of the shortcut.</summary>
    private int price = -1;

    public ShopWrapperShortcut() { }

    public ShopWrapperShortcut(IShortcut shortcut, int price) => (this.shortcut, this.price) = (shortcut, price);

    /// <summary>None only before an empty one is loaded.</summary>
    public IShortcut? Shortcut { get => shortcut; set => shortcut = value; }

    // Whether the combatant has it already, where one is enough.

    public bool CanBuyAbility(Combatant? combatant) => shortcut is ShopAbilityShortcut ability && ability.CanBuy(combatant);

    public bool CanBuyAIBehaviour(Combatant combatant) => throw new NotImplementedException();

    public bool CanBuyAIRuleset(Combatant combatant) => throw new NotImplementedException();

    public bool CanBuyCraftingRecipe(Combatant combatant) => throw new NotImplementedException();

    protected override IContentSimple? Shown => shortcut;

    /// <summary>−1 for any number.</summary>
    public override int Quantity
    {
        get => shortcut?.Quantity ?? 0;
        set
        {
            if (shortcut != null)
                shortcut.Quantity = value;
        }
    }

    public override IShortcut GetCopy(int quantity) =>
        shortcut == null ? new ShopWrapperShortcut() : new(shortcut.GetCopy(quantity), price);

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is ShopWrapperShortcut other && other.price == price && (this.shortcut?.IsEqual(other.shortcut) ?? other.shortcut == null);

    public override int BuyPrice => price == -1 ? shortcut?.BuyPrice ?? 0 : price;

    public override int SellPrice => shortcut?.SellPrice ?? 0;

    public override IPortrait? GetPortrait(int typeID) => shortcut?.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => BuyPrice.ToString(CultureInfo.InvariantCulture);

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();
}
