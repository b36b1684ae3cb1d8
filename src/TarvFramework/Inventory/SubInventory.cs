using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum SubInventoryType { Item = 0, Weapon = 1, Armor = 2 }

/// <summary>An inventory's stacks of one kind.</summary>
public class SubInventory(Inventory inventory, SubInventoryType type) : ISaveData
{
    private readonly List<IInventoryShortcut> stacks = [];

    /// <summary>What menus list has changed.</summary>
    private bool dataChanged;

    public bool IsEmpty => stacks.Count == 0;

    public void Clear()
    {
        stacks.Clear();
        dataChanged = true;
    }

    public void MarkDataChanged(bool fireChanged)
    {
        dataChanged = true;
        if (fireChanged)
            inventory.MarkFireChanged();
    }

    /// <summary>For menus that come back to the front.</summary>
    public void CheckDataChanged()
    {
        if (dataChanged)
            inventory.MarkFireChanged();
    }

    /// <returns>False when it was refused.</returns>
    public bool Add(
        IInventoryShortcut shortcut, bool showNotification, bool showConsole,
        bool markNewContent) => throw new NotImplementedException();

    /// <summary>Moves everything from there to here.</summary>
    public void Add(SubInventory? other) => throw new NotImplementedException();

    public void Remove(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <summary>Takes from this very stack first.</summary>
    public void Remove(
        IInventoryShortcut shortcut, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveItemType(
        int typeID, bool removeSubTypes, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Has(int id) => Get(id) != null;

    /// <summary>Without any stack of it the answer is false even for a quantity of 0.</summary>
    public bool Has(int id, int quantity) => Has(id) && GetCount(id) >= quantity;

    public int GetCount(int id)
    {
        var count = 0;
        foreach (var stack in stacks)
            if (stack.ID == id)
                count += stack.Quantity;
        return count;
    }

    /// <summary>How many more may be added; −1 for any number.</summary>
    public int GetAllowedCount(int id)
    {
        var limit = type switch
        {
            SubInventoryType.Weapon => Tarv.Weapons.Get(id).GetQuantityLimit(),
            SubInventoryType.Armor => Tarv.Armors.Get(id).GetQuantityLimit(),
            _ => Tarv.Items.Get(id).GetQuantityLimit(),
        };
        return limit < 1 ? -1 : Math.Max(0, limit - GetCount(id));
    }

    public IInventoryShortcut? Get(int id) => stacks.Find(stack => stack.ID == id);

    /// <summary>The stack that equals the given one.</summary>
    public IShortcut? Get(IShortcut shortcut) => stacks.Find(shortcut.IsEqual);

    // An item type of −1 means all; with checkParent, sub types count too.

    public void GetContent(int typeID, bool checkParent, List<IShortcut> list) => throw new NotImplementedException();

    public void GetItemTypes(int parentType, List<int> list) => throw new NotImplementedException();

    public bool HasItemType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public bool HasNewItemTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public List<ItemShortcut> GetUseableItems(UseableIn useIn) => throw new NotImplementedException();

    public bool HasUseableItems(UseableIn useIn) => throw new NotImplementedException();

    public List<ItemShortcut> GetUseableItemsByType(int typeID, UseableIn useIn, bool checkParent) => throw new NotImplementedException();

    public bool HasUseableItemsByType(int typeID, UseableIn useIn, bool checkParent) => throw new NotImplementedException();

    public List<int> GetUseableItemTypes(UseableIn useIn, int parentType) => throw new NotImplementedException();

    public void GetStealable(List<IShortcut> list) => throw new NotImplementedException();

    public bool HasSellable(List<int>? itemTypes) => throw new NotImplementedException();

    public void GetSellable(List<ShopWrapperShortcut> list, List<int>? itemTypes) => throw new NotImplementedException();

    // Only for weapons and armour; a level of −1 means any.

    public bool HasEquip(int id, int lvl) => throw new NotImplementedException();

    public bool HasEquip(int id, int lvl, int quantity) => throw new NotImplementedException();

    public int GetEquipCount(int id, int lvl) => throw new NotImplementedException();

    public EquipShortcut? GetEquipment(int id, int level) => throw new NotImplementedException();

    public void GetEquipmentByPart(int partID, List<EquipShortcut> list) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    /// <summary>Earlier saved games hold the stacks alone.</summary>
    public void UpdateLoadGame(DataObject?[] data) => throw new NotImplementedException();
}
