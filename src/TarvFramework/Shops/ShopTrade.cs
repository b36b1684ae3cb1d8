using System;

namespace TarvFramework;

/// <summary>
/// A single purchase or sale. Once the player has confirmed it, money and goods are checked again, since events can have changed them.
/// </summary>
internal sealed class ShopTrade(ShopScreen shop, ShopWrapperShortcut entry, ShopMode mode)
{
    private readonly Combatant user = shop.User;
    private readonly Inventory inventory = shop.User.Inventory;
    private readonly int price = shop.GetPrice(entry, mode);
    private readonly int currency = shop.Setting.currencyID;
    private readonly QuantityQuestionChoice? question = mode == ShopMode.Buy
        ? shop.Layout.showBuyQuestion ? shop.Layout.buyQuestion : null
        : shop.Layout.showSellQuestion ? shop.Layout.sellQuestion : null;

    private QuantitySelection? dialogue;

    /// <summary>
    /// The maximum number of pieces in one purchase if the pieces can't be stacked. Each piece is then handed over separately,
    /// which takes time.
    /// </summary>
    private const int MostSingles = 999;

    private bool IsHandedOverSingly => entry.Shortcut is CombatantShortcut or IInventoryShortcut { InventoryAddType: InventoryAddType.AutoSplit };

    public void Begin()
    {
        if (mode == ShopMode.Buy && !shop.CanBuy(entry, user))
            return;
        var data = mode == ShopMode.Buy ? Purchase() : Sale();
        var call = mode == ShopMode.Buy ? shop.Layout.buyQuantity : shop.Layout.sellQuantity;
        if (!entry.IsCounted)
            data.MoveAtOnce(1);
        // "All" can be fewer than the whole stack, since there may not be enough money for everything.
        else if (call.type == QuantityType.All)
            data.MoveAtOnce(Math.Min(entry.Quantity, data.maxQuantity));
        else
            dialogue = call.Call(data);
    }

    /// <summary>Closes the dialogue for the quantity and the question before the purchase or sale, if they are open.</summary>
    public void Cancel()
    {
        dialogue?.Close();
        question?.Close();
    }

    private QuantityData Purchase() => new(user, shop.InPause, shop, entry, GetLimit(), entry.IsAbility ? 1 : inventory.GetCount(entry),
        currency, inventory.GetMoney(currency), Math.Max(0, price), QuantitySelectionMode.Buy, HandOver, remove: null, removeMoney: inventory.SubMoney, question: question);

    private QuantityData Sale() => new(user, shop.InPause, shop, entry, entry.Quantity, inventory.GetCount(entry),
        currency, inventory.GetMoney(currency), price, QuantitySelectionMode.Sell, IsStillThere, inventory.Remove, inventory.AddMoney, question: question);

    /// <summary>
    /// Returns the maximum quantity that can be bought. It depends on the shop's stock, the buyer's money, and how many pieces the buyer may
    /// own. Doesn't check whether the inventory has enough space.
    /// </summary>
    private int GetLimit()
    {
        if (entry.IsAbility)
            return 1;
        var most = price > 0 ? inventory.GetMoney(currency) / price : int.MaxValue - inventory.GetCount(entry);
        if (IsHandedOverSingly)
            most = Math.Min(most, MostSingles);
        if (entry.Quantity != -1)
            most = Math.Min(most, entry.Quantity);
        return entry.TypeKind == TarvDataType.ItemType ? inventory.GetAllowedQuantity(entry, most) : most;
    }

    private bool HandOver(IShortcut goods, bool showNotification, bool showConsole, bool markNewContent)
    {
        var limit = GetLimit();
        if (shop.IsOver || limit < 1 || !shop.CanBuy(entry, user))
            return false;
        goods.Quantity = Math.Min(goods.Quantity, limit);
        switch (((ShopWrapperShortcut)goods).Shortcut)
        {
            case ShopAbilityShortcut ability:
                return ability.Teach(user, showNotification, showConsole);
            case CombatantShortcut offered:
                Hire(offered, goods.Quantity, showNotification, showConsole);
                return true;
            default:
                return inventory.AddCopy(goods, showNotification, showConsole, markNewContent);
        }
    }

    /// <summary>Adds copies of the combatant to the group. The original stays in the shop, so that more can be bought.</summary>
    private void Hire(CombatantShortcut offered, int quantity, bool showNotification, bool showConsole)
    {
        for (var i = 0; i < quantity; i++)
            user.Group.Join(((CombatantShortcut)offered.GetCopy(1)).Combatant, showNotification, showConsole);
    }

    private bool IsStillThere(IShortcut goods, bool showNotification, bool showConsole, bool markNewContent)
    {
        if (shop.IsOver || !shop.GetSellable(inventory).Exists(held => held.Shortcut == entry.Shortcut))
            return false;
        goods.Quantity = Math.Min(goods.Quantity, entry.Quantity);
        return true;
    }
}
