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
    /// <summary>Whether a group shares one inventory, or each combatant has his own.</summary>
    public CombatantScope type;

    /// <summary>How new things join those that are held: as they come, merged into one stack, or each by itself.</summary>
    public InventoryAddType itemAddType;
    public InventoryAddType weaponAddType;
    public InventoryAddType armorAddType;

    // How many of one kind an inventory may hold.

    /// <summary>An inventory can hold only <see cref="quantityLimit"/> of one kind.</summary>
    public bool limitQuantity;
    public int quantityLimit = 99;

    /// <summary>Inventories have limited space. A group has the space of all its members together.</summary>
    public bool limit;

    /// <summary>The space that a single combatant has; only with <see cref="limit"/>.</summary>
    public FloatValue? limitValue;

    /// <summary>Things for which there is no space are refused; only with <see cref="limit"/>.</summary>
    public bool blockAdd;

    /// <summary>Status effects for whoever carries too much; only with <see cref="limit"/>.</summary>
    public InventoryFullCast[] fullCast = [];

    /// <summary>Whoever has used an item can't act for a while.</summary>
    public bool useDelay;

    /// <summary>Seconds in which he can't act; only with <see cref="useDelay"/>.</summary>
    public FloatValue? delayTime;
    public MarkNewContentSettings markNewContent = new();

    /// <summary>What the player throws away falls onto the nearest ground of certain layers.</summary>
    public bool dropOnGround;

    /// <summary>The layers that count as ground; only with <see cref="dropOnGround"/>.</summary>
    public Layers dropMask = Layers.All;

    /// <summary>What the player must do to pick up what was thrown away: touch it, click on it, press a key.</summary>
    public EventStartType dropStartType;

    // Between which bounds a drop lies off its place, at random.

    /// <summary>How far along X things that are thrown away lie from their place: anywhere from the first number to the second.</summary>
    public Vector2 dropOffsetX = new(1, -1);

    /// <summary>How far along Y things that are thrown away lie from their place: anywhere from the first number to the second.</summary>
    public Vector2 dropOffsetY = new(1, -1);

    /// <summary>How far along Z things that are thrown away lie from their place: anywhere from the first number to the second.</summary>
    public Vector2 dropOffsetZ = new(1, 1);
    public ItemCollectionChoice itemCollection = new();
    public ItemBoxChoice itemBoxCollection = new();
    public QuantityTextSettings quantityText = new();

    /// <summary>How lists show crafting recipes. (The odd name is that of stored data.)</summary>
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
    /// <summary>Percent of the space that must be taken for the effect to come.</summary>
    public float percent = 50;
    [TarvEditorInfo(TarvDataType.StatusEffect)] public int effectID;
}
