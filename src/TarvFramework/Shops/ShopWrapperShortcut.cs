using System.Globalization;

namespace TarvFramework;

/// <summary>Something that a shop sells or the player can sell there: the thing itself together with a price.</summary>
public class ShopWrapperShortcut : BaseShortcut
{
    private IShortcut? shortcut;

    /// <summary>The price at which the player buys the thing, before the shop's factors and exchange rate; −1 for its usual price.</summary>
    private int price = -1;

    public ShopWrapperShortcut() { }

    public ShopWrapperShortcut(IShortcut shortcut, int price) => (this.shortcut, this.price) = (shortcut, price);

    /// <summary>
    /// The item, ability or other content that is for sale. Null only for a new entry that is about to be filled with saved data.
    /// </summary>
    public IShortcut? Shortcut { get => shortcut; set => shortcut = value; }

    public bool IsItem => shortcut is ItemShortcut;
    public bool IsWeapon => shortcut is EquipShortcut { Type: EquipSet.Weapon };
    public bool IsArmor => shortcut is EquipShortcut { Type: EquipSet.Armor };
    public bool IsAbility => shortcut is ShopAbilityShortcut;
    public bool IsCombatant => shortcut is CombatantShortcut;
    public bool IsAIBehaviour => shortcut is AIBehaviourShortcut;
    public bool IsAIRuleset => shortcut is AIRulesetShortcut;
    public bool IsCraftingRecipe => shortcut is CraftingRecipeShortcut;

    /// <summary>The kind of definition that <see cref="BaseShortcut.TypeID"/> refers to, for example an item type.</summary>
    internal TarvDataType TypeKind => shortcut switch
    {
        ItemShortcut or EquipShortcut => TarvDataType.ItemType,
        ShopAbilityShortcut => TarvDataType.AbilityType,
        CombatantShortcut => TarvDataType.CombatantType,
        AIBehaviourShortcut or AIRulesetShortcut => TarvDataType.AIType,
        CraftingRecipeShortcut => TarvDataType.CraftingType,
        _ => TarvDataType.None,
    };

    /// <summary>Whether a combatant can own the thing more than once. Abilities, for example, can be owned only once.</summary>
    internal bool IsCounted => shortcut switch
    {
        ShopAbilityShortcut => false,
        HeldShortcut known => known.IsCounted,
        _ => true,
    };

    // Each of these methods returns false if the thing is of another kind, or if the combatant has it and can't own it twice.

    public bool CanBuyAbility(Combatant? combatant) => shortcut is ShopAbilityShortcut ability && ability.CanBuy(combatant);

    public bool CanBuyAIBehaviour(Combatant combatant) =>
        IsAIBehaviour && (IsCounted || !combatant.Inventory.AICollection.HasAIBehaviour(ID, 1));

    public bool CanBuyAIRuleset(Combatant combatant) =>
        IsAIRuleset && (IsCounted || !combatant.Inventory.AICollection.HasAIRuleset(ID, 1));

    public bool CanBuyCraftingRecipe(Combatant combatant) =>
        IsCraftingRecipe && (IsCounted || !combatant.Inventory.Crafting.HasRecipe(ID, 1));

    protected override IContentSimple? Shown => shortcut;

    /// <summary>How many pieces are for sale; −1 if the number is unlimited.</summary>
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

    public override string GetInfo(Combatant? combatant) => BuyPrice.ToString(CultureInfo.InvariantCulture);

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("price", price);
        if (shortcut != null)
            data.Set("shortcut", shortcut.SaveGame());
        return data;
    }

    /// <summary>Loads the entry. It stays empty if the project no longer contains the thing that was for sale here.</summary>
    public override void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        data.Get("price", ref price);
        shortcut = FromSavedGame(data.GetFile("shortcut")) ?? shortcut;
    }
}
