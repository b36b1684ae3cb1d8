namespace TarvFramework;

/// <summary>What an inventory holds apart from stacks: recipes, AI behaviours and AI rulesets. They are counted, or simply known.</summary>
public abstract class HeldShortcut : BaseShortcut, IMarkNewContent
{
    private int id;
    private int quantity;

    protected HeldShortcut() { }

    protected HeldShortcut(int id, int quantity) => (this.id, Quantity) = (id, quantity);

    internal abstract PriceSettings Price { get; }

    /// <summary>Owned units are counted.</summary>
    internal abstract bool IsCounted { get; }

    /// <summary>The project still has the definition.</summary>
    internal abstract bool Exists { get; }

    /// <summary>Tells the player that an inventory has got or lost it.</summary>
    internal abstract void Tell(int quantity, bool isAdded, bool showNotification, bool showConsole);

    public override int ID => id;

    /// <summary>Always 1 where the definition doesn't count.</summary>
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
            (id, quantity, IsNewContent) = (data.Get("id", id), data.Get("quantity", quantity), data.Get("isNewContent", IsNewContent));
    }
}
