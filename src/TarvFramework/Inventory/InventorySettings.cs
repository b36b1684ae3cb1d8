using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Whether something belongs to a group as a whole or to each combatant.</summary>
public enum CombatantScope { Group = 0, Individual = 1 }

/// <summary>
/// How something new is added to an inventory: as a stack of its own, merged into an equal stack, or split into single units.
/// </summary>
public enum InventoryAddType { Add = 0, AutoStack = 1, AutoSplit = 2 }

public class InventorySettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Whether a group shares one inventory, or each combatant has their own.</summary>
    public CombatantScope type;

    /// <summary>
    /// How new items are added to an inventory: as a stack of their own, merged into an equal stack, or split into single units.
    /// </summary>
    public InventoryAddType itemAddType;
    public InventoryAddType weaponAddType;
    public InventoryAddType armorAddType;

    /// <summary>Whether an inventory can hold only <see cref="quantityLimit"/> of the same item, weapon or piece of armour.</summary>
    public bool limitQuantity;
    public int quantityLimit = 99;

    /// <summary>Whether inventories have limited space. An inventory that a group shares has the space of all members together.</summary>
    public bool limit;

    /// <summary>The inventory space of a single combatant; used only if <see cref="limit"/> is true.</summary>
    public FloatValue? limitValue;

    /// <summary>Whether an inventory refuses things for which there is no space; used only if <see cref="limit"/> is true.</summary>
    public bool blockAdd;

    /// <summary>
    /// The status effects that combatants get when their inventory is filled to a certain degree; used only if <see cref="limit"/> is true.
    /// If a group shares its inventory, only the first member gets them.
    /// </summary>
    public InventoryFullCast[] fullCast = [];

    /// <summary>Whether combatants who have used an item can't act for a while. Items can have their own setting.</summary>
    public bool useDelay;

    /// <summary>How long a combatant can't act after using an item, in seconds; used only if <see cref="useDelay"/> is true.</summary>
    public FloatValue? delayTime;
    public MarkNewContentSettings markNewContent = new();

    /// <summary>Whether dropped things fall onto the nearest ground below them.</summary>
    public bool dropOnGround;

    /// <summary>The layers that count as ground for dropped things; used only if <see cref="dropOnGround"/> is true.</summary>
    public Layers dropMask = Layers.All;

    /// <summary>What the player does to pick up dropped things, for example touch them, click on them or press a key.</summary>
    public EventStartType dropStartType;

    /// <summary>How far dropped things land from their owner along the X axis, in units. The distance is random, between these two numbers.</summary>
    public Vector2 dropOffsetX = new(1, -1);

    /// <summary>
    /// How far dropped things land from their owner along the Y axis, in units. The distance is random, between these two numbers. If the
    /// things fall onto the ground, they begin at the higher number.
    /// </summary>
    public Vector2 dropOffsetY = new(1, -1);

    /// <summary>How far dropped things land from their owner along the Z axis, in units. The distance is random, between these two numbers.</summary>
    public Vector2 dropOffsetZ = new(1, 1);
    public ItemCollectionChoice itemCollection = new();
    public ItemBoxChoice itemBoxCollection = new();
    public QuantityTextSettings quantityText = new();

    /// <summary>How lists show crafting recipes. The misspelt name is the one in stored data, so it can't change.</summary>
    public CraftingRecipeLayout craftignLayout = new();
    public InventoryNotificationSettings notifications = new();

    public override string FILENAME => "inventorySettings";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("autoStack", false))
            itemAddType = weaponAddType = armorAddType = InventoryAddType.AutoStack;
        if (!data.TryRead("autoStackItems", out bool stack))
            return;
        // Older data has separate flags for items, weapons and armour, in this order. A missing flag has the value of the flag before it.
        if (stack)
            itemAddType = InventoryAddType.AutoStack;
        if (stack = data.Get("autoStackWeapons", stack))
            weaponAddType = InventoryAddType.AutoStack;
        if (data.Get("autoStackArmors", stack))
            armorAddType = InventoryAddType.AutoStack;
    }

    public bool IsGroup() => type == CombatantScope.Group;

    public bool IsIndividual() => type == CombatantScope.Individual;

    /// <summary>Returns how many copies of an item, a weapon or a piece of armour an inventory can hold; −1 for any number.</summary>
    /// <param name="own">Whether the definition has its own limit, instead of the general one.</param>
    /// <param name="ownLimited">Whether the definition's own setting limits the number. If not, any number is allowed.
    /// Used only if <paramref name="own"/> is true.</param>
    internal int GetQuantityLimit(bool own, bool ownLimited, int ownLimit) =>
        (own ? ownLimited : limitQuantity) ? own ? ownLimit : quantityLimit : -1;

    public void AddDropOffset(ref Vector3 position)
    {
        // Things that fall onto the ground begin as high as possible. Otherwise some would begin below the ground, and never reach it.
        var falls = dropOnGround && !Ground.NothingFalls;
        position += new Vector3(
            Chance.Float(dropOffsetX.X, dropOffsetX.Y),
            falls ? MathF.Max(dropOffsetY.X, dropOffsetY.Y) : Chance.Float(dropOffsetY.X, dropOffsetY.Y),
            Chance.Float(dropOffsetZ.X, dropOffsetZ.Y));
    }
}

/// <summary>A status effect for combatants who carry a lot. If several entries apply, only the last one takes effect.</summary>
public class InventoryFullCast : BaseData
{
    /// <summary>How full the inventory must be for the combatant to get the status effect, in percent of its space.</summary>
    public float percent = 50;
    [TarvEditorInfo(TarvDataType.StatusEffect)] public int effectID;
}
