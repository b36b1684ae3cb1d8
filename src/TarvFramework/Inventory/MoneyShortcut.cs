/*
 * Pairs a currency id with a quantity, so that money fits the same interfaces as stacks of items.
 * The currency is looked up by id at each access, so its portrait and dropability follow the id
 * that LoadGame reads. Money takes no inventory space and can be stolen but not sold.
 */
namespace TarvFramework;

/// <summary>An amount of money that is shown, traded or dropped. Inventories themselves keep only a sum for each currency.</summary>
public class MoneyShortcut : BaseShortcut, IInventoryShortcut
{
    private int id;

    public MoneyShortcut() { }

    public MoneyShortcut(int id, int quantity) => (this.id, Quantity) = (id, quantity);

    public Currency Setting => Tarv.Currencies.Get(id);

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    public override int Quantity { get; set; }

    /// <summary>
    /// Takes the new quantity out of this amount without checking the range: splitting 30 from 100
    /// leaves 70 here.
    /// </summary>
    public IInventoryShortcut Split(int newQuantity)
    {
        Quantity -= newQuantity;
        return new MoneyShortcut(id, newQuantity);
    }

    public InventoryAddType InventoryAddType => InventoryAddType.AutoStack;

    public float InventorySpace => 0;

    public bool Stealable => true;

    public bool Sellable => false;

    public bool MarkFirstAdd() => false;

    public bool MarkEachAdd() => false;

    public bool MarkEachChange() => false;

    public bool HasVariables => false;

    public VariableHandler? Variables => null;

    public void UnmarkID(int id) { }

    /// <summary>Always false: money is never marked as new.</summary>
    public bool IsNewContent { get => false; set { } }

    /// <summary>
    /// A negative quantity copies the whole amount, while 0 gives an empty one.
    /// </summary>
    public override IShortcut GetCopy(int quantity) => new MoneyShortcut(id, quantity < 0 ? Quantity : quantity);

    /// <summary>
    /// Quantities count too, so 50 and 30 of one currency aren't equal. ShortcutHelper therefore
    /// merges money by type and id instead.
    /// </summary>
    public override bool IsEqual(IShortcut? shortcut) => shortcut is MoneyShortcut other && other.id == id && other.Quantity == Quantity;

    public override int BuyPrice => 1;

    public override int SellPrice => 1;

    public override bool IsDropable() => Setting.dropable;

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => Tarv.InventorySettings.quantityText.GetCurrencyText(this);

    public override DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("id", id);
        data.Set("quantity", Quantity);
        data.Set(DataSerializer.TYPE, nameof(MoneyShortcut));
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        // Null data changes nothing, and a missing key keeps the current value.
        if (data != null)
        {
            id = data.Get("id", id);
            Quantity = data.Get("quantity", Quantity);
        }
    }
}
