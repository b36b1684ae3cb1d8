using System;

namespace TarvFramework;

/// <summary>Puts a stack where it is moved to.</summary>
/// <returns>False when it was refused.</returns>
public delegate bool AddQuantity(IShortcut shortcut, bool showNotification, bool showConsole, bool markNewContent);

/// <summary>Takes what was moved from where it came.</summary>
public delegate void RemoveQuantity(IShortcut shortcut, int quantity, bool showNotification, bool showConsole);

/// <summary>Gives or takes money.</summary>
public delegate void MoneyQuantity(int currencyID, int quantity, bool showNotification, bool showConsole);

/// <summary>Hears how a transaction has ended.</summary>
public interface IQuantityCallback
{
    /// <summary>Told once for each transaction.</summary>
    /// <param name="quantity">How many were moved; −1 when it was cancelled.</param>
    void QuantityCallback(IShortcut shortcut, int quantity, QuantitySelectionMode mode);
}

/// <summary>What a transaction is for. Stored by number.</summary>
public enum QuantitySelectionMode { Remove = 0, Drop = 1, Give = 2, Buy = 3, Sell = 4 }

/// <summary>One transaction: what is moved, how much of it at most, for which price, and what moves it.</summary>
/// <param name="combatant">For whom it runs: a menu's user or a shop's customer.</param>
/// <param name="inPause">The dialogue works while the game is paused.</param>
/// <param name="availableQuantity">How many there are now; only shown.</param>
/// <param name="availableCurrency">How much money there is now; only shown.</param>
/// <param name="price">Of one.</param>
/// <param name="question">Asked before anything moves.</param>
public class QuantityData(
    Combatant combatant, bool inPause, IQuantityCallback? callback, IShortcut shortcut, int maxQuantity, int availableQuantity,
    int currencyID, int availableCurrency, int price, QuantitySelectionMode mode, AddQuantity? add, RemoveQuantity? remove,
    MoneyQuantity? addMoney = null, MoneyQuantity? removeMoney = null, QuantityQuestionChoice? question = null)
{
    public readonly Combatant combatant = combatant;
    public readonly bool inPause = inPause;
    public readonly IShortcut shortcut = shortcut;

    /// <summary>The chosen one.</summary>
    public int quantity = maxQuantity > 0 ? 1 : 0;
    public readonly int maxQuantity = maxQuantity;
    public readonly int availableQuantity = availableQuantity;
    public readonly int currencyID = currencyID;
    public readonly int availableCurrency = availableCurrency;
    public readonly int price = price;
    public readonly QuantitySelectionMode mode = mode;
    public readonly AddQuantity? add = add;
    public readonly RemoveQuantity? remove = remove;
    public readonly MoneyQuantity? addMoney = addMoney;
    public readonly MoneyQuantity? removeMoney = removeMoney;
    public readonly IQuantityCallback? callback = callback;
    public readonly QuantityQuestionChoice? question = question;

    /// <summary>What the chosen quantity costs or brings.</summary>
    internal int Total => ValueHelper.Saturated((long)quantity * price);

    internal int MoneyAfterSale => ValueHelper.Saturated((long)availableCurrency + Total);

    /// <summary>Asks the question, if there is one, and moves the quantity.</summary>
    public void Execute()
    {
        if (question == null)
            Move();
        else
            question.Show(this, accepted =>
            {
                if (accepted)
                    Move();
                else
                    Cancel();
            });
    }

    private void Move()
    {
        if (quantity > 0 && add != null)
        {
            var moved = shortcut.GetCopy(quantity);
            // An inventory cuts a stack to what it may hold: the rest must stay where it is. What isn't counted has no quantity.
            quantity = !add(moved, showNotification: true, showConsole: true, markNewContent: true) ? 0 : moved.Quantity > 0 ? Math.Min(quantity, moved.Quantity) : quantity;
        }
        quantity = Math.Max(0, quantity);
        if (quantity > 0)
        {
            remove?.Invoke(shortcut, quantity, showNotification: true, showConsole: true);
            if (mode is QuantitySelectionMode.Buy or QuantitySelectionMode.Sell)
            {
                addMoney?.Invoke(currencyID, Total, showNotification: true, showConsole: true);
                removeMoney?.Invoke(currencyID, Total, showNotification: true, showConsole: true);
            }
        }
        callback?.QuantityCallback(shortcut, quantity, mode);
    }

    /// <summary>Moves so many without asking how many.</summary>
    internal QuantitySelection? MoveAtOnce(int quantity)
    {
        this.quantity = quantity;
        Execute();
        return null;
    }

    public void Cancel() => callback?.QuantityCallback(shortcut, -1, mode);
}

/// <summary>How a quantity is chosen. Stored by number.</summary>
public enum QuantityType
{
    /// <summary>As the menu settings say for the transaction.</summary>
    Default = 0,
    One = 1,
    All = 2,

    /// <summary>In the dialogue that is named beside.</summary>
    Select = 3,
}

/// <summary>How many of a stack one transaction moves.</summary>
public class QuantityCall : BaseData
{
    /// <summary>Whether one is taken, all, or as many as the player says, or what the menu settings say for the occasion.</summary>
    public QuantityType type;

    /// <summary>How the player says how many; only where he is asked.</summary>
    public QuantityDefault? selection;

    /// <returns>The dialogue that opened; none when the transaction was carried out at once.</returns>
    public QuantitySelection? Call(QuantityData data) => type switch
    {
        QuantityType.One => data.MoveAtOnce(1),
        QuantityType.All => data.MoveAtOnce(data.shortcut.Quantity),
        QuantityType.Select when selection != null => selection.Call(data),
        _ => CallDefault(data),
    };

    /// <summary>The same as the menu settings say for the transaction.</summary>
    public static QuantitySelection? CallDefault(QuantityData data)
    {
        var settings = Tarv.MenuSettings;
        return (data.mode switch
        {
            QuantitySelectionMode.Remove => settings.quantityRemove,
            QuantitySelectionMode.Drop => settings.quantityDrop,
            QuantitySelectionMode.Give => settings.quantityGive,
            QuantitySelectionMode.Buy => settings.quantityBuy,
            QuantitySelectionMode.Sell => settings.quantitySell,
            _ => null,
        })?.Call(data);
    }
}

/// <summary>The dialogue that asks for a quantity, and from which size of a stack on it does.</summary>
public class QuantityDefault : BaseData
{
    [TarvEditorInfo(TarvDataType.QuantitySelection)] public int id;

    /// <summary>How many there must be for the player to be asked. Of fewer one is taken.</summary>
    public int minimum = 1;

    public QuantitySelection? Call(QuantityData data)
    {
        if (data.shortcut.Quantity >= 1 && data.shortcut.Quantity < minimum)
            return data.MoveAtOnce(1);
        var dialogue = Tarv.QuantitySelections.Get(id);
        dialogue.Show(data);
        return dialogue;
    }
}
