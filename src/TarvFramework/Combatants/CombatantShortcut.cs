namespace TarvFramework;

public class CombatantShortcut : BaseShortcut
{
    /// <summary>How many of these combatants a shop sells; −1 for any number.</summary>
    private int quantity = -1;

    public CombatantShortcut() { }

    public CombatantShortcut(Combatant combatant, int quantity) => (Combatant, this.quantity) = (combatant, quantity);

    public Combatant? Combatant { get; private set; }

    protected override IContentSimple? Shown => Combatant;

    public override int Quantity { get => quantity; set => quantity = value; }

    public override bool IsEqual(IShortcut? shortcut) => shortcut is CombatantShortcut other && other.Combatant == Combatant;

    public override string GetInfo(Combatant? c) => Combatant?.GetInfo(c) ?? "";

    /// <summary>
    /// Returns a copy of this shortcut. The copy has a combatant of its own, with the same data as the original one. If the
    /// quantity is negative, the copy keeps the old quantity.
    /// </summary>
    public override IShortcut GetCopy(int quantity)
    {
        var copy = new CombatantShortcut();
        copy.LoadGame(SaveGame());
        if (quantity >= 0)
            copy.quantity = quantity;
        return copy;
    }

    public override int BuyPrice => Combatant?.Setting.buyPrice ?? 0;

    public override IContentSimple? GetTypeContent() => Combatant?.GetTypeContent();

    public override IPortrait? GetPortrait(int typeID) => Combatant?.GetPortrait(typeID);

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("quantity", quantity);
        if (Combatant == null)
            return data;
        data.Set("combatant", Combatant.SaveGame());
        // A shared inventory is usually saved with its group. But a combatant whom a shop sells is alone in a group that is never saved.
        if (Tarv.InventorySettings.IsGroup() && Combatant.Group.Size <= 1)
            data.Set("inventory", Combatant.Inventory.SaveGame());
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        data.Get("quantity", ref quantity);
        if (data.GetFile("combatant") is not { } saved)
            return;
        var group = new Group();
        // The inventory is loaded first, since it can decide what the combatant can wear.
        if (data.GetFile("inventory") is { } things)
            group.Inventory.LoadGame(things);
        Combatant = new(saved, loadPosition: false, group);
    }
}
