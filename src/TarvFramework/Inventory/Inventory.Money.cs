using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

public partial class Inventory
{
    /// <summary>
    /// The amount of each currency, by its id, in the order in which the inventory first got the currencies. A currency stays
    /// here with the amount 0 after all of it has been spent.
    /// </summary>
    private readonly OrderedDictionary<int, int> money = [];

    private bool HasMoney => money.Values.Any(static amount => amount > 0);

    public int GetMoney(int id) => money.TryGetValue(id, out var amount) ? amount : 0;

    public bool HasEnoughMoney(int id, int quantity) => quantity < 1 || GetMoney(id) >= quantity;

    public void AddMoney(int id, int quantity, bool showNotification = false, bool showConsole = false)
    {
        if (quantity < 0)
        {
            SubMoney(id, Opposite(quantity), showNotification, showConsole);
            return;
        }
        var before = GetMoney(id);
        // The amount stops at the highest possible number, instead of overflowing.
        var change = Math.Min(quantity, int.MaxValue - before);
        money[id] = before + change;
        if (before == 0)
            AutoAddShortcut(new MoneyShortcut(id, change));
        NotifyMoney(id, change, showNotification);
        if (quantity > 0 && PrintsTo(showConsole))
        {
            var currency = Tarv.Currencies.Get(id);
            Print(OwnOrDefault.Of(currency.ownConsoleAdd, currency.consoleAdd, Tarv.ConsoleSettings.inventoryAddCurrency), currency, change);
        }
        FireChanged(ItemDropType.Currency, id, -1, change);
    }

    private static int Opposite(int quantity) => quantity == int.MinValue ? int.MaxValue : -quantity;

    /// <summary>
    /// Removes money. If the inventory has less than this quantity, removes all of it. A negative quantity adds money instead.
    /// </summary>
    public void SubMoney(int id, int quantity, bool showNotification = false, bool showConsole = false)
    {
        if (quantity < 0)
        {
            AddMoney(id, Opposite(quantity), showNotification, showConsole);
            return;
        }
        var removed = Math.Min(quantity, GetMoney(id));
        money[id] = GetMoney(id) - removed;
        NotifyMoney(id, -removed, showNotification);
        if (removed > 0 && PrintsTo(showConsole))
        {
            var currency = Tarv.Currencies.Get(id);
            Print(OwnOrDefault.Of(currency.ownConsoleRemove, currency.consoleRemove, Tarv.ConsoleSettings.inventoryRemoveCurrency), currency, removed);
        }
        FireChanged(ItemDropType.Currency, id, -1, -removed);
    }

    public void SetMoney(int id, int quantity, bool showNotification = false, bool showConsole = false)
    {
        var before = GetMoney(id);
        money[id] = Math.Max(0, quantity);
        NotifyMoney(id, money[id] - before, showNotification);
        if (PrintsTo(showConsole))
        {
            var currency = Tarv.Currencies.Get(id);
            Print(OwnOrDefault.Of(currency.ownConsoleSet, currency.consoleSet, Tarv.ConsoleSettings.inventorySetCurrency), currency, money[id]);
        }
        FireChanged(ItemDropType.Currency, id, -1, money[id] - before);
    }

    private void NotifyMoney(int id, int change, bool showNotification)
    {
        if (change == 0 || !showNotification || !ShowNotifications)
            return;
        var (currency, general) = (Tarv.Currencies.Get(id), Tarv.InventorySettings.notifications);
        var text = change > 0 ? OwnOrDefault.Of(currency.ownNotifications, currency.addedNotification, general.currencyAdded)
            : OwnOrDefault.Of(currency.ownNotifications, currency.removedNotification, general.currencyRemoved);
        text.Show(GetOwner(), new MoneyShortcut(id, Math.Abs(change)), Math.Abs(change));
    }

    /// <summary>Returns the ids of the currencies in the inventory that belong to an item type; −1 for all types.</summary>
    private List<int> GetCurrencies(int typeID, bool checkParent) => [.. money.Keys.Where(id =>
        typeID == -1 || Tarv.Currencies.Get(id).typeID == typeID
        || checkParent && Tarv.ItemTypes.Get(Tarv.Currencies.Get(id).typeID).IsSubTypeOf(typeID))];
}
