using System;
using System.Collections.Generic;

namespace TarvFramework;

public class Inventory : ISaveData
{
    public Inventory(Group owner) => throw new NotImplementedException();

    public Inventory(Combatant c) => throw new NotImplementedException();

    public SubInventory Items => throw new NotImplementedException();

    public SubInventory Weapons => throw new NotImplementedException();

    public SubInventory Armors => throw new NotImplementedException();

    public CraftingHandler Crafting => throw new NotImplementedException();

    public Combatant Owner => throw new NotImplementedException();

    public void Group() => throw new NotImplementedException();

    public bool IsPlayerOwned() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void AddMoney(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public Dictionary<int, int> GetMoney(int id) => throw new NotImplementedException();

    public void Add(IShortcut item, bool showNotification, bool showConsole, bool markNewContent) => throw new NotImplementedException();

    public void AddEquipment(EquipShortcut equip, bool showNotification, bool showConsole, bool markNewContent) => throw new NotImplementedException();

    public void Remove(IShortcut item, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveEquipment(EquipShortcut equip, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveItemType(int typeID, bool removeSubTypes, bool removeMoney, bool removeItems, bool removeWeapons, bool removeArmor, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void Drop(IShortcut item, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Has(IShortcut item, int quantity) => throw new NotImplementedException();

    public int GetAllowedCount(IShortcut item) => throw new NotImplementedException();

    public bool CanCollect(IShortcut item) => throw new NotImplementedException();

    public void AddOccupiedSpace(IInventoryShortcut shortcut) => throw new NotImplementedException();

    public float TotalSpace => throw new NotImplementedException();

    public bool Full => throw new NotImplementedException();

    public SubInventory? GetItem(int id) => throw new NotImplementedException();

    public bool HasEquipment() => throw new NotImplementedException();

    public event Notify Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event InventoryChanged ContentChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void FireChanged(ItemDropType type, int id, int level, int quantity) => throw new NotImplementedException();

    public void MarkFireChanged() => throw new NotImplementedException();

    public void AutoAddShortcut(IShortcut shortcut) => throw new NotImplementedException();

    public void AddNotifications(IShortcut shortcut, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveNotifications(IShortcut shortcut, int removedQuantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public delegate void InventoryChanged(Inventory inventory, ItemDropType type, int id, int level, int quantity);
