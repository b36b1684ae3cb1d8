using System.Collections.Generic;

namespace TarvFramework;

// The stock, the prices, and how purchases and sales change them.
public partial class ShopScreen
{
    /// <summary>
    /// The shop's stock. If the game remembers it, this is the remembered list itself, so that each purchase changes it immediately.
    /// </summary>
    private readonly List<ShopWrapperShortcut> itemList;
    private float buyMod = 1, sellMod = 1;

    /// <summary>The purchase or sale that the player is making now; null if there is none.</summary>
    private ShopTrade? trade;
    private bool transactionHappened;

    private bool IsStockKept => Setting.saveShop && shopSceneID != "";

    private List<ShopWrapperShortcut> GetStock()
    {
        if (IsStockKept && Tarv.Game.Scene.GetShop(shopSceneID, out var kept))
            return kept;
        List<ShopWrapperShortcut> made = [];
        Setting.GetItemList(made);
        // Stores the new stock immediately, because the player can save the game and events can change the stock while the shop is open.
        if (IsStockKept)
            Tarv.Game.Scene.SetShop(shopSceneID, made);
        return made;
    }

    /// <summary>Sets the factors for all prices. The shop's own factors replace those of the faction.</summary>
    private void SetPriceModifiers(int factionID)
    {
        if (factionID >= 0)
            Tarv.Game.Faction.GetPriceModifiers(factionID, Tarv.Game.ActiveGroup.FactionID, ref sellMod, ref buyMod);
        if (Setting is { useBuyPriceModifier: true, buyPriceModifier: { } buying })
            buyMod = buying.GetValue(User, User);
        if (Setting is { useSellPriceModifier: true, sellPriceModifier: { } selling })
            sellMod = selling.GetValue(User, User);
    }

    /// <summary>Returns the price of a single piece, in the shop's currency.</summary>
    internal int GetPrice(ShopWrapperShortcut entry, ShopMode mode)
    {
        var (price, rounding) = mode == ShopMode.Buy ? (entry.BuyPrice * buyMod, Setting.buyPriceRounding) : (entry.SellPrice * sellMod, Setting.sellPriceRounding);
        return (int)ValueHelper.GetRounded(Setting.ExchangeCurrency(price), rounding);
    }

    /// <summary>
    /// Returns whether the combatant has enough money and enough room for one piece. What can be owned only once,
    /// such as an ability, can't be bought a second time.
    /// </summary>
    internal bool CanBuy(ShopWrapperShortcut entry, Combatant buyer) =>
        buyer.Inventory.HasEnoughMoney(Setting.currencyID, GetPrice(entry, ShopMode.Buy)) && entry.TypeKind switch
        {
            TarvDataType.CombatantType => true,
            TarvDataType.ItemType => buyer.Inventory.GetAllowedCount(entry) != 0,
            _ => entry.CanBuyAbility(buyer) || entry.CanBuyAIBehaviour(buyer) || entry.CanBuyAIRuleset(buyer) || entry.CanBuyCraftingRecipe(buyer),
        };

    #region What the player can sell here

    public List<ShopWrapperShortcut> GetSellable() => GetSellable(User.Inventory);

    internal List<ShopWrapperShortcut> GetSellable(Inventory inventory)
    {
        List<ShopWrapperShortcut> list = [];
        inventory.GetSellable(list, addItems: true, addWeapons: true, addArmors: true, ItemTypes);
        inventory.AICollection.GetSellable(list, AITypes);
        inventory.Crafting.GetSellable(list, CraftingTypes);
        return list;
    }

    public bool HasSellable => User.Inventory.HasSellable(addItems: true, addWeapons: true, addArmors: true, ItemTypes)
        || User.Inventory.AICollection.HasSellable(AITypes) || User.Inventory.Crafting.HasSellable(CraftingTypes);

    // The types that the player can sell here; null for all types.

    private List<int>? ItemTypes => Setting.sellAllItemTypes ? null : [.. Setting.sellItemTypeID];

    private List<int>? AITypes => Setting.sellAllAITypes ? null : [.. Setting.sellAITypeID];

    private List<int>? CraftingTypes => Setting.sellAllCraftingTypes ? null : [.. Setting.sellCraftingTypeID];

    #endregion

    private void Trade(ShopWrapperShortcut entry)
    {
        trade = new(this, entry, mode);
        trade.Begin();
    }

    public void QuantityCallback(IShortcut shortcut, int quantity, QuantitySelectionMode mode)
    {
        trade = null;
        if (quantity > 0 && shortcut is ShopWrapperShortcut entry)
        {
            transactionHappened = true;
            ChangeStock(entry, quantity, mode);
        }
        if (IsOver || closeFlag)
            return;
        if (mode == QuantitySelectionMode.Sell && Layout.sellAutoClose && !HasSellable)
        {
            CloseItemSelection();
            return;
        }
        ShowLists();
        if (boxes.IsOpen(ShopBox.List))
            boxes[ShopBox.List]!.SetFocus();
        if (Layout.CombatantBox is { asDialogue: true } && quantity > 0)
            boxes.Close(ShopBox.Combatant);
        else if (Layout.CombatantBox is { asDialogue: true })
            boxes[ShopBox.Combatant]?.SetFocus();
        if (boxes[ShopBox.Info]?.Content is { } info)
            info.NewContent = true;
    }

    private void ChangeStock(ShopWrapperShortcut entry, int quantity, QuantitySelectionMode mode)
    {
        if (mode == QuantitySelectionMode.Buy && entry.Quantity > 0)
        {
            entry.Quantity -= quantity;
            if (entry.Quantity < 1)
                itemList.Remove(entry);
        }
        else if (mode == QuantitySelectionMode.Sell && Setting.saveSold)
            itemList.Add(new(entry.Shortcut!.GetCopy(quantity), -1));
    }
}
