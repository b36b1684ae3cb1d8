using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum SubInventoryType { Item = 0, Weapon = 1, Armor = 2 }

public class SubInventory : ISaveData
{
    public SubInventory(Inventory inventory, SubInventoryType type) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public bool IsEmpty => throw new NotImplementedException();

    public bool MarkDataChanged(bool fireChanged) => throw new NotImplementedException();

    public void UpdateLists() => throw new NotImplementedException();

    public bool Add(IInventoryShortcut shortcut, bool showNotification, bool showConsole, bool markNewContent) => throw new NotImplementedException();

    public void Add(SubInventory other) => throw new NotImplementedException();

    public void Remove(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveItemType(int typeID, bool removeSubTypes, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Has(int id) => throw new NotImplementedException();

    public bool Has(int id, int quantity) => throw new NotImplementedException();

    public IInventoryShortcut? Get(int id) => throw new NotImplementedException();

    public bool HasItemType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public bool HasNewItemTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public List<object> GetUseableItems(UseableIn useIn) => throw new NotImplementedException();

    public bool HasUseableItems(UseableIn useIn) => throw new NotImplementedException();

    public bool HasUseableItemsByType(int typeID, UseableIn useIn, bool checkParent) => throw new NotImplementedException();

    public List<int> GetUseableItemTypes(UseableIn useIn, int parentType) => throw new NotImplementedException();

    public bool HasSellable(List<int> itemTypes) => throw new NotImplementedException();

    public bool HasEquip(int id, int lvl) => throw new NotImplementedException();

    public bool HasEquip(int id, int lvl, int quantity) => throw new NotImplementedException();

    public EquipShortcut GetEquipment(int id, int level) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
