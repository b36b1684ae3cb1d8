namespace TarvFramework;

/// <summary>
/// Base class of the recipes, AI behaviours and AI rulesets in an inventory. Depending on the settings, an inventory can
/// hold several copies of the same recipe or AI, or only one.
/// </summary>
public abstract class HeldShortcut : BaseShortcut, IMarkNewContent
{
    private int id;
    private int quantity;

    protected HeldShortcut() { }

    protected HeldShortcut(int id, int quantity) => (this.id, Quantity) = (id, quantity);

    internal abstract PriceSettings Price { get; }

    /// <summary>
    /// Whether an inventory can hold several copies of this recipe or AI, and counts them. Otherwise it holds one or none.
    /// </summary>
    internal abstract bool IsCounted { get; }

    /// <summary>Whether the project still contains this recipe or AI.</summary>
    internal abstract bool Exists { get; }

    /// <summary>Notifies the player that an inventory has gained or lost this recipe or AI.</summary>
    internal abstract void Tell(int quantity, bool isAdded, bool showNotification, bool showConsole);

    public override int ID => id;

    /// <summary>How many copies the inventory holds; always 1 if it doesn't count them.</summary>
    public override int Quantity { get => IsCounted ? quantity : 1; set => quantity = IsCounted ? value : 1; }

    public override int BuyPrice => Price.buyPrice;

    public override int SellPrice => Price.GetSellPrice();

    public bool IsNewContent { get; set; }

    public void UnmarkID(int id) { }

    public override IShortcut GetCopy(int quantity)
    {
        var copy = (HeldShortcut)MemberwiseClone();
        copy.IsNewContent = false;
        if (quantity >= 0)
            copy.Quantity = quantity;
        return copy;
    }

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is HeldShortcut other && other.GetType() == GetType() && other.id == id && other.quantity == quantity;

    public override bool IsUseable(UseableIn useIn) => true;

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("id", id);
        data.Set("quantity", quantity);
        data.Set("isNewContent", IsNewContent);
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data != null)
        {
            id = data.Get("id", id);
            quantity = data.Get("quantity", quantity);
            IsNewContent = data.Get("isNewContent", IsNewContent);
        }
    }
}
