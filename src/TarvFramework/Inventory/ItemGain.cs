using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

public class ItemGain : BaseData
{
    public ItemDropType type;
    public int id; // TODO which kind of data?
    public int level = 1;
    public int quantity = 1;

    /// <summary>Percent.</summary>
    public float chance = 100;

    public bool IsItem() => throw new NotImplementedException();

    public bool IsWeapon() => throw new NotImplementedException();

    public bool IsArmor() => throw new NotImplementedException();

    public bool IsCurrency() => throw new NotImplementedException();

    public bool IsAIBehaviour() => throw new NotImplementedException();

    public bool IsAIRuleset() => throw new NotImplementedException();

    public bool IsCraftingRecipe() => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public void Add(Inventory inventory, bool useChance, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void Remove(Inventory inventory, bool useChance, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Has(Inventory inventory) => throw new NotImplementedException();

    public void Drop(Vector3 position, bool useChance) => throw new NotImplementedException();

    public bool IsEqual(IShortcut other) => throw new NotImplementedException();
}

public class ItemCost : BaseData
{
    public ItemDropType type;
    public int id; // TODO which kind of data?
    public int level = 1;
    public FloatValue quantityValue = new(1);

    /// <summary>Percent.</summary>
    public FloatValue chanceValue = new(100);

    public bool IsItem() => throw new NotImplementedException();

    public bool Has(Inventory inventory, Combatant user, Combatant target) => throw new NotImplementedException();

    public void Remove(Inventory inventory, Combatant user, Combatant target, bool useChance, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void Add(Inventory inventory, Combatant user, Combatant target, bool useChance, bool showNotification, bool showConsole) => throw new NotImplementedException();
}

public class DropInfo : ISaveData
{
    public List<float> position = [];
    public DataObject? shortcut;

    public DropInfo(Vector3 position, object stack) => throw new NotImplementedException();

    public DropInfo(DataObject data) => throw new NotImplementedException();

    public void Drop() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
