using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>So much of something, at some chance: loot, rewards, what is found and crafted.</summary>
public class ItemGain : BaseData
{
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(type))] public int id;

    /// <summary>Of weapons and armour, counted from 1.</summary>
    public int level = 1;
    public int quantity = 1;

    /// <summary>Percent.</summary>
    public float chance = 100;

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    /// <summary>A new stack; none for a kind that there isn't.</summary>
    public IShortcut? CreateShortcut() => type switch
    {
        ItemDropType.Item => new ItemShortcut(id, quantity),
        ItemDropType.Weapon => new EquipShortcut(EquipSet.Weapon, id, level, quantity),
        ItemDropType.Armor => new EquipShortcut(EquipSet.Armor, id, level, quantity),
        ItemDropType.Currency => new MoneyShortcut(id, quantity),
        ItemDropType.AIBehaviour => new AIBehaviourShortcut(id, quantity),
        ItemDropType.AIRuleset => new AIRulesetShortcut(id, quantity),
        ItemDropType.CraftingRecipe => new CraftingRecipeShortcut(id, quantity),
        _ => null,
    };

    public bool CheckChance() => Tarv.GameSettings.CheckRandom(chance);

    /// <returns>False when the chance failed.</returns>
    public bool Add(Inventory inventory, bool useChance, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Remove(Inventory inventory, bool useChance, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Has(Inventory inventory) => throw new NotImplementedException();

    public void Drop(Vector3 position, bool useChance) => throw new NotImplementedException();

    /// <summary>Adds the stacks that make it up.</summary>
    public void GetFromInventory(Inventory inventory, bool useChance, List<IShortcut> list) => throw new NotImplementedException();

    /// <summary>Whatever its chance.</summary>
    public bool IsEqual(ItemGain other) =>
        other.quantity == quantity && other.type == type && other.id == id &&
        (other.level == level || type is not (ItemDropType.Weapon or ItemDropType.Armor));

    /// <summary>Somebody dropped exactly this onto an interaction.</summary>
    public bool CheckDrop(IShortcut? shortcut) => throw new NotImplementedException();

    public ItemGain GetCopy() => throw new NotImplementedException();
}

/// <summary>The same with a quantity and a chance that depend on user and target: what using or learning something costs.</summary>
public class ItemCost : BaseData
{
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(type))] public int id;

    /// <summary>Of weapons and armour, counted from 1.</summary>
    public int level = 1;
    public FloatValue quantityValue = new(1);

    /// <summary>Percent.</summary>
    public FloatValue chanceValue = new(100);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("quantity", out int quantity))
            (quantityValue, chanceValue) = (new(quantity), new(data.Get("chance", 100f)));
    }

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public IShortcut? CreateShortcut(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool CheckChance(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool Has(Inventory inventory, Combatant user, Combatant target) => throw new NotImplementedException();

    /// <returns>False when the chance failed.</returns>
    public bool Remove(
        Inventory inventory, Combatant user, Combatant target, bool useChance, bool showNotification,
        bool showConsole) => throw new NotImplementedException();

    public bool Add(
        Inventory inventory, Combatant user, Combatant target, bool useChance, bool showNotification,
        bool showConsole) => throw new NotImplementedException();
}

/// <summary>A stack that lies in a scene, dropped by somebody.</summary>
public class DropInfo : ISaveData
{
    public DropInfo(Vector3 position, IShortcut shortcut) => throw new NotImplementedException();

    public DropInfo(DataObject data) => LoadGame(data);

    public Vector3 Position { get; private set; }

    /// <summary>None when a saved one names nothing that still exists.</summary>
    public IShortcut? Item { get; private set; }

    /// <summary>Puts it into the current scene.</summary>
    public void Drop() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
