using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Base of items, weapons and armour: everything that an inventory holds in stacks.</summary>
public abstract class BaseItem : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemType;

    /// <summary>The template of the object that shows the item in a scene and in rendered portraits.</summary>
    public WorldObject? prefab;

    /// <summary>
    /// The offset of the object in <see cref="prefab"/> from the item's position in a scene, in units. For example,
    /// (0, 0.1, 0) raises the object a little above the ground.
    /// </summary>
    public Vector3 spawnOffset;

    /// <summary>Whether the player can drop the item into the scene.</summary>
    public bool dropable;

    /// <summary>
    /// Whether the item can be stolen by attacks that take something at random. An attack that steals one particular item ignores this
    /// flag. Equipment can't be stolen while somebody wears it.
    /// </summary>
    public bool stealable;

    /// <summary>
    /// The change of sympathy between the owner's faction and the thief's faction when the item is stolen. Negative values lower the
    /// sympathy. <see cref="FactionSetting.changeItem"/> is added to this value.
    /// </summary>
    public float sympathyChange;

    /// <summary>The space that a single item takes up in an inventory. Matters only if inventories have limited space.</summary>
    public float inventorySpace = 1;

    /// <summary>Whether the item has its own maximum quantity in an inventory, instead of the one in the inventory settings.</summary>
    public bool ownLimitQuantity;

    /// <summary>
    /// Whether an inventory can hold only <see cref="quantityLimit"/> of these items, instead of any number;
    /// used only if <see cref="ownLimitQuantity"/> is true.
    /// </summary>
    public bool limitQuantity;
    public int quantityLimit = 99;

    /// <summary>Whether the item has its own rule for merging or splitting stacks, instead of the one in the inventory settings.</summary>
    [OldName("overrideAutoStack")] public bool overrideInventoryAddType;
    public InventoryAddType inventoryAddType;
    public PriceSettings price = new();

    /// <summary>
    /// Whether the item has its own dialogue for choosing who uses or wears it, instead of the one in the menu settings.
    /// </summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public bool ownConsoleAdd;
    public ConsoleTextInventory? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextInventory? consoleRemove;

    /// <summary>Pictures or live views of the item, at most one for each portrait type.</summary>
    [OldName("usePortrait")] public TypePrefabViewPortrait[] portrait = [];

    protected BaseItem() { }

    protected BaseItem(string name) : base(name) { }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (overrideInventoryAddType && data.Get("autoStack", false))
            inventoryAddType = InventoryAddType.AutoStack;
    }

    public int TypeID => itemType;

    public IContentSimple? GetTypeContent() => Tarv.ItemTypes.Get(itemType);

    public string GetInfo(Combatant? c) => "";

    /// <summary>Returns how many of these items an inventory can hold; −1 for any number.</summary>
    public int GetQuantityLimit() => Tarv.InventorySettings.GetQuantityLimit(ownLimitQuantity, limitQuantity, quantityLimit);
}
