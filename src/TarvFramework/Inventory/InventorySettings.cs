using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Whether each group has something, or each combatant.</summary>
public enum CombatantScope { Group = 0, Individual = 1 }

/// <summary>How stacks enter an inventory: as they are, merged with an equal one, or as single units.</summary>
public enum InventoryAddType { Add = 0, AutoStack = 1, AutoSplit = 2 }

public class InventorySettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Groups share one inventory, or each combatant has its own.</summary>
    public CombatantScope type;
    public InventoryAddType itemAddType;
    public InventoryAddType weaponAddType;
    public InventoryAddType armorAddType;

    // How many of one kind an inventory may hold.

    public bool limitQuantity;
    public int quantityLimit = 99;

    /// <summary>Inventories have limited space; a group has that of all its members.</summary>
    public bool limit;

    /// <summary>Of a single combatant.</summary>
    public FloatValue? limitValue;

    /// <summary>What doesn't fit is refused.</summary>
    public bool blockAdd;

    /// <summary>Only with <see cref="limit"/>.</summary>
    public InventoryFullCast[] fullCast = [];

    /// <summary>Whoever uses an item can't act for a while.</summary>
    public bool useDelay;

    /// <summary>Seconds.</summary>
    public FloatValue? delayTime;
    public MarkNewContentSettings markNewContent = new();

    /// <summary>What is dropped lies on whatever of these layers is below.</summary>
    public bool dropOnGround;
    public Layers dropMask = Layers.All;

    /// <summary>How the player picks up what was dropped.</summary>
    public EventStartType dropStartType;

    // Between which bounds a drop lies off its place, at random.

    public Vector2 dropOffsetX = new(1, -1);
    public Vector2 dropOffsetY = new(1, -1);
    public Vector2 dropOffsetZ = new(1, 1);
    public ItemCollectionChoice itemCollection = new();
    public ItemBoxChoice itemBoxCollection = new();
    public QuantityTextSettings quantityText = new();

    /// <summary>How recipes are listed; the name is that of stored data.</summary>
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
        // A flag that is missing here repeats the one before.
        if (stack)
            itemAddType = InventoryAddType.AutoStack;
        if (stack = data.Get("autoStackWeapons", stack))
            weaponAddType = InventoryAddType.AutoStack;
        if (data.Get("autoStackArmors", stack))
            armorAddType = InventoryAddType.AutoStack;
    }

    public bool IsGroup() => type == CombatantScope.Group;

    public bool IsIndividual() => type == CombatantScope.Individual;

    /// <summary>What an item or a piece of equipment answers that can overrule the limit; −1 for any number.</summary>
    internal int GetQuantityLimit(bool own, bool ownLimited, int ownLimit) =>
        (own ? ownLimited : limitQuantity) ? own ? ownLimit : quantityLimit : -1;

    public void AddDropOffset(ref Vector3 position) => position += new Vector3(
        Chance.Float(dropOffsetX.X, dropOffsetX.Y), Chance.Float(dropOffsetY.X, dropOffsetY.Y), Chance.Float(dropOffsetZ.X, dropOffsetZ.Y));
}

/// <summary>Casts a status effect on whoever carries that much; the fullest entry that is reached counts.</summary>
public class InventoryFullCast : BaseData
{
    /// <summary>Percent of the space.</summary>
    public float percent = 50;
    [TarvEditorInfo(TarvDataType.StatusEffect)] public int effectID;
}
