using System;

namespace TarvFramework;

/// <summary>
/// Adds the moved stack to its destination, for example an inventory. If only a part of the stack can be moved, lowers the
/// shortcut's quantity to that part.
/// </summary>
/// <returns>False if the stack was refused.</returns>
public delegate bool AddQuantity(IShortcut shortcut, bool showNotification, bool showConsole, bool markNewContent);

/// <summary>Removes the moved quantity from its source, for example an inventory.</summary>
public delegate void RemoveQuantity(IShortcut shortcut, int quantity, bool showNotification, bool showConsole);

/// <summary>Adds or removes money.</summary>
public delegate void MoneyQuantity(int currencyID, int quantity, bool showNotification, bool showConsole);

/// <summary>
/// An object that is notified when the player has finished or cancelled a transaction: buying, selling, giving away, dropping or removing items.
/// </summary>
public interface IQuantityCallback
{
    /// <summary>Called once for each transaction, when it has ended or was cancelled.</summary>
    /// <param name="quantity">How many pieces were moved, which can be 0; −1 if the transaction was cancelled.</param>
    void QuantityCallback(IShortcut shortcut, int quantity, QuantitySelectionMode mode);
}

/// <summary>What happens to the items in a transaction.</summary>
public enum QuantitySelectionMode { Remove = 0, Drop = 1, Give = 2, Buy = 3, Sell = 4 }

/// <summary>A transaction: what is moved, its price and maximum quantity, and the functions that move the goods and the money.</summary>
/// <param name="combatant">The combatant who makes the transaction: the user of a menu or the customer of a shop.</param>
/// <param name="inPause">Whether the dialogue for choosing the quantity works while the game is paused.</param>
/// <param name="availableQuantity">How many pieces the combatant's inventory contains before the transaction; for gifts,
/// the receiver's inventory. Only texts use this.</param>
/// <param name="availableCurrency">How much money the combatant has before the transaction. Only texts use this.</param>
/// <param name="price">The price of a single piece.</param>
/// <param name="question">The question that the player must accept before anything is moved; null for none.</param>
public class QuantityData(
    Combatant combatant, bool inPause, IQuantityCallback? callback, IShortcut shortcut, int maxQuantity, int availableQuantity,
    int currencyID, int availableCurrency, int price, QuantitySelectionMode mode, AddQuantity? add, RemoveQuantity? remove,
    MoneyQuantity? addMoney = null, MoneyQuantity? removeMoney = null, QuantityQuestionChoice? question = null)
{
    public readonly Combatant combatant = combatant;
    public readonly bool inPause = inPause;
    public readonly IShortcut shortcut = shortcut;

    /// <summary>The quantity that the player has chosen; after the transaction, the quantity that was really moved.</summary>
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

    /// <summary>The price of the chosen quantity.</summary>
    internal int Total => ValueHelper.Saturated((long)quantity * price);

    internal int MoneyAfterSale => ValueHelper.Saturated((long)availableCurrency + Total);

    /// <summary>Carries out the transaction. If there is a question, the player has to accept it first.</summary>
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
            // Only the part for which the inventory had room may be removed from the source. Things
            // without a quantity are always added as a whole.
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

    /// <summary>
    /// Carries out the transaction with the given quantity, without asking the player how many. Always returns null, since no
    /// dialogue for the quantity opens.
    /// </summary>
    internal QuantitySelection? MoveAtOnce(int quantity)
    {
        this.quantity = quantity;
        Execute();
        return null;
    }

    public void Cancel() => callback?.QuantityCallback(shortcut, -1, mode);
}

/// <summary>How the player chooses a quantity. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum QuantityType
{
    /// <summary>The menu settings decide. They have one setting each for removing, dropping, giving, buying and selling.</summary>
    Default = 0,
    One = 1,
    All = 2,

    /// <summary>The player chooses the quantity in the dialogue of <see cref="QuantityCall.selection"/>.</summary>
    Select = 3,
}

/// <summary>
/// How many pieces of a stack are moved when the player gives, drops, takes, buys or sells it: one, all, or as many as the player chooses.
/// </summary>
public class QuantityCall : BaseData
{
    /// <summary>How much to move: one, all, or as many as the player chooses. By default the menu settings decide.</summary>
    public QuantityType type;

    /// <summary>The dialogue in which the player chooses the quantity; used only if <see cref="type"/> is "Select".</summary>
    public QuantityDefault? selection;

    /// <returns>The dialogue that asks the player for the quantity; null if the player isn't asked.</returns>
    public QuantitySelection? Call(QuantityData data) => type switch
    {
        QuantityType.One => data.MoveAtOnce(1),
        QuantityType.All => data.MoveAtOnce(data.shortcut.Quantity),
        QuantityType.Select when selection != null => selection.Call(data),
        _ => CallDefault(data),
    };

    /// <summary>
    /// Asks the player for the quantity, in the dialogue that the menu settings define for this kind of
    /// transaction. These settings also define how big a stack must be for the dialogue to open. From a smaller
    /// stack, moves a single piece without asking, and returns null.
    /// </summary>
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

/// <summary>The dialogue in which the player chooses a quantity, and how big a stack must be for it to open.</summary>
public class QuantityDefault : BaseData
{
    [TarvEditorInfo(TarvDataType.QuantitySelection)] public int id;

    /// <summary>
    /// How many pieces a stack must contain for the dialogue to open. From a smaller stack, a single piece is moved without asking.
    /// </summary>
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
