using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Told at once of each change: negative quantities are losses. The level is −1 where there is none.</summary>
public delegate void InventoryChanged(Inventory inventory, ItemDropType type, int id, int level, int quantity);

/// <summary>What a group or a combatant owns, apart from what is worn: money, stacks, recipes and AIs.</summary>
public class Inventory : ISaveData
{
    /// <summary>Belongs to nobody and has no limits.</summary>
    public Inventory() => throw new NotImplementedException();

    public Inventory(Combatant c) => throw new NotImplementedException();

    public Inventory(Group g) => throw new NotImplementedException();

    /// <summary>Told once in the next frame, whatever has changed.</summary>
    public event Notify? Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event InventoryChanged? ContentChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public SubInventory Items => throw new NotImplementedException();

    public SubInventory Weapons => throw new NotImplementedException();

    public SubInventory Armors => throw new NotImplementedException();

    public CraftingHandler Crafting => throw new NotImplementedException();

    public AICollectionHandler AICollection => throw new NotImplementedException();

    public Combatant? Owner => throw new NotImplementedException();

    public Group? Group => throw new NotImplementedException();

    /// <summary>The owner, or the leader of the group that owns it.</summary>
    public Combatant? GetOwner() => throw new NotImplementedException();

    public bool IsPlayerOwned() => throw new NotImplementedException();

    /// <summary>Set for the inventory of the player's own group alone.</summary>
    public bool ShowNotifications { get; set; }

    public bool IsEmpty => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public int GetMoney(int id) => throw new NotImplementedException();

    public void AddMoney(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SubMoney(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetMoney(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool HasEnoughMoney(int id, int quantity) => throw new NotImplementedException();

    /// <returns>False when it was refused for lack of space or by its limit.</returns>
    public bool Add(IShortcut item, bool showNotification, bool showConsole, bool markNewContent) => throw new NotImplementedException();

    public void Add(List<IShortcut> list, bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <summary>Each with its own chance, here and below.</summary>
    public void Add(ItemGain[] list, bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <summary>Moves everything from there to here.</summary>
    public void Add(Inventory inventory) => throw new NotImplementedException();

    /// <param name="quantity">−1 takes as many as the stack holds, here and below.</param>
    public void Remove(IShortcut item, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void Remove(ItemGain[] list, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveItemType(
        int typeID, bool removeSubTypes, bool removeMoney, bool removeItems, bool removeWeapons, bool removeArmor,
        bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <summary>Puts it into the scene.</summary>
    public void Drop(IShortcut item, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void Drop(ItemGain[] list, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool Has(IShortcut? item, int quantity) => throw new NotImplementedException();

    public bool Has(ItemGain item) => throw new NotImplementedException();

    public bool Has(ItemGain[] list) => throw new NotImplementedException();

    public int GetCount(IShortcut? item) => throw new NotImplementedException();

    public int GetCount(ItemGain item) => throw new NotImplementedException();

    /// <summary>How many more may be added; −1 for any number.</summary>
    public int GetAllowedCount(IShortcut? item) => throw new NotImplementedException();

    public bool CanCollect(IShortcut? item) => throw new NotImplementedException();

    /// <summary>Whether there is room; <c>add</c> also takes it.</summary>
    public bool CheckSpace(float space, bool add) => throw new NotImplementedException();

    public void AddOccupiedSpace(IInventoryShortcut shortcut) => throw new NotImplementedException();

    public float Space => throw new NotImplementedException();

    public float TotalSpace => throw new NotImplementedException();

    public bool Full => throw new NotImplementedException();

    public IShortcut? GetItem(int id) => throw new NotImplementedException();

    /// <summary>The stack that equals the given one.</summary>
    public EquipShortcut? GetEquipment(EquipShortcut equip) => throw new NotImplementedException();

    public List<EquipShortcut> GetEquipmentByPart(int partID, bool weapons, bool armors) => throw new NotImplementedException();

    public bool HasEquipment() => throw new NotImplementedException();

    public List<IShortcut> GetContent(
        bool addMoney, bool addItems, bool addWeapons, bool addArmors, int typeID,
        bool checkParent) => throw new NotImplementedException();

    /// <summary>As <see cref="BaseTreeType.AddTypeToList"/> has them.</summary>
    public List<int> GetItemTypes(
        int parentType, bool addMoney, bool addItems, bool addWeapons, bool addArmor) => throw new NotImplementedException();

    public List<IShortcut> GetStealable(bool addItems, bool addWeapons, bool addArmors) => throw new NotImplementedException();

    public void GetSellable(
        List<ShopWrapperShortcut> list, bool addItems, bool addWeapons, bool addArmors,
        List<int>? itemTypes) => throw new NotImplementedException();

    /// <summary>For what the crafting and AI collections change.</summary>
    public void FireChanged(ItemDropType type, int id, int level, int quantity) => throw new NotImplementedException();

    public void MarkFireChanged() => throw new NotImplementedException();

    /// <summary>Called once in each frame.</summary>
    public void FireChanged() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
