using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

public enum SubInventoryType { Item = 0, Weapon = 1, Armor = 2 }

/// <summary>The items, the weapons or the armour in an inventory. Several stacks can have the same id.</summary>
public partial class SubInventory(Inventory inventory, SubInventoryType type) : ISaveData
{
    private readonly StackList stacks = [];

    /// <summary>The ids of everything that this part of the inventory has ever contained. They decide what is marked as new.</summary>
    private readonly HashSet<int> addedItems = [];

    public bool IsEmpty => stacks.Count == 0;

    public void Clear()
    {
        stacks.Clear();
        addedItems.Clear();
    }

    /// <summary>Adds a stack. If this would exceed the maximum quantity in the inventory, lowers the quantity of the stack first.</summary>
    /// <returns>False if nothing was added, because the space is too small or the maximum quantity is already reached.</returns>
    public bool Add(IInventoryShortcut shortcut, bool showNotification = false, bool showConsole = false, bool markNewContent = false)
    {
        inventory.CheckQuantity(shortcut);
        if (shortcut.Quantity < 1)
            return false;
        if (!inventory.CheckSpace(shortcut.Quantity * shortcut.InventorySpace, true))
        {
            if (showNotification && inventory.ShowNotifications)
                Tarv.InventorySettings.notifications.full.Show(inventory.GetOwner(), shortcut, shortcut.Quantity);
            return false;
        }
        TakeIn(shortcut, showNotification, showConsole, markNewContent);
        return true;
    }

    /// <summary>Moves all stacks from another inventory into this one. Ignores all limits, so that nothing is lost.</summary>
    public void Add(SubInventory? other)
    {
        if (other == null)
            return;
        foreach (var stack in other.stacks.ToArray())
            AddWhole(stack);
        other.Clear();
    }

    /// <summary>
    /// Adds something that the owner already had, such as a sword that they have taken off. Ignores all limits, so that it can't get lost.
    /// </summary>
    public void AddWhole(IInventoryShortcut shortcut, bool showNotification = false, bool showConsole = false, bool markNewContent = false)
    {
        if (shortcut.Quantity < 1)
            return;
        inventory.AddOccupiedSpace(shortcut);
        TakeIn(shortcut, showNotification, showConsole, markNewContent);
        // The owner may now carry too much, so the effects of that have to be updated.
        inventory.CheckSpace(0, false);
    }

    private void TakeIn(IInventoryShortcut shortcut, bool showNotification, bool showConsole, bool markNewContent)
    {
        var isNewKind = !Has(shortcut.ID);
        var isFirst = addedItems.Add(shortcut.ID);
        if (markNewContent && isFirst)
            shortcut.MarkFirstAdd();
        else if (markNewContent)
            shortcut.MarkEachAdd();
        Place(shortcut, markNewContent);
        if (isNewKind)
            inventory.AutoAddShortcut(shortcut);
        inventory.AddNotifications(shortcut, showNotification, showConsole);
    }

    private void Place(IInventoryShortcut shortcut, bool markNewContent)
    {
        // A single item isn't copied, so that an event that has selected it can still find it here.
        if (shortcut is { InventoryAddType: InventoryAddType.AutoSplit, Quantity: > 1 })
        {
            for (var i = 0; i < shortcut.Quantity; i++)
                stacks.Add((IInventoryShortcut)shortcut.GetCopy(1));
            return;
        }
        var equal = shortcut.InventoryAddType == InventoryAddType.AutoStack ? stacks.Of(shortcut.ID).Find(stack => stack.IsEqual(shortcut)) : null;
        if (equal == null)
        {
            stacks.Add(shortcut);
            return;
        }
        equal.Quantity = ValueHelper.Saturated((long)equal.Quantity + shortcut.Quantity);
        if (markNewContent)
            equal.MarkEachChange();
    }

    /// <summary>Removes items or pieces of equipment with this id, whatever their levels.</summary>
    public void Remove(int id, int quantity, bool showNotification = false, bool showConsole = false) => Remove(
        type switch
        {
            SubInventoryType.Weapon => new EquipShortcut(EquipSet.Weapon, id, 1, quantity),
            SubInventoryType.Armor => new EquipShortcut(EquipSet.Armor, id, 1, quantity),
            _ => (IInventoryShortcut)new ItemShortcut(id, quantity),
        }, -1, quantity, showNotification, showConsole);

    /// <summary>
    /// Removes items or pieces of equipment from the given stack. If it contains too few, takes the rest from equal
    /// stacks, and then from any stacks with the same id and level.
    /// </summary>
    /// <param name="copies">Receives copies of what was removed, since that can differ from the given
    /// stack, for example by being more worn.</param>
    public void Remove(
        IInventoryShortcut shortcut, int quantity, bool showNotification = false, bool showConsole = false, List<IShortcut>? copies = null) =>
        Remove(shortcut, (shortcut as EquipShortcut)?.Level ?? -1, quantity, showNotification, showConsole, copies);

    private void Remove(
        IInventoryShortcut shortcut, int level, int quantity, bool showNotification, bool showConsole, List<IShortcut>? copies = null)
    {
        var removed = stacks.Contains(shortcut) ? Take(shortcut, quantity, copies) : 0;
        removed += Take(shortcut.ID, quantity - removed, stack => stack.IsEqual(shortcut), copies);
        removed += Take(shortcut.ID, quantity - removed, stack => IsLevel(stack, level), copies);
        inventory.RemoveNotifications(shortcut, removed, showNotification, showConsole);
    }

    private int Take(int id, int quantity, Predicate<IInventoryShortcut> isMeant, List<IShortcut>? copies)
    {
        var (same, taken) = (stacks.Of(id), 0);
        for (var i = 0; i < same.Count && taken < quantity;)
        {
            var stack = same[i];
            if (isMeant(stack))
                taken += Take(stack, quantity - taken, copies);
            // A stack that was used up has left the list, so the next stack now has its index.
            if (i < same.Count && same[i] == stack)
                i++;
        }
        return taken;
    }

    private int Take(IInventoryShortcut stack, int quantity, List<IShortcut>? copies)
    {
        var taken = Math.Min(stack.Quantity, quantity);
        if (copies?.Find(stack.IsEqual) is { } equal)
            equal.Quantity += taken;
        else
            copies?.Add(stack.GetCopy(taken));
        if (taken == stack.Quantity)
            stacks.Remove(stack);
        else
            stack.Quantity -= taken;
        inventory.CheckSpace(-taken * stack.InventorySpace, true);
        return taken;
    }

    public void RemoveItemType(int typeID, bool removeSubTypes, bool showNotification, bool showConsole)
    {
        foreach (var stack in stacks.Where(stack => IsOfType(stack.TypeID, typeID, removeSubTypes)).ToArray())
            Remove(stack, stack.Quantity, showNotification, showConsole);
    }

    private static bool IsOfType(int typeID, int wanted, bool checkParent) =>
        typeID == wanted || checkParent && Tarv.ItemTypes.Get(typeID).IsSubTypeOf(wanted);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("itemList", stacks.Select(static stack => stack.SaveGame()).ToArray());
        if (addedItems.Count > 0)
            data.Set("addedItems", addedItems.ToArray());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Clear();
        addedItems.UnionWith(data?.Get("addedItems", Array.Empty<int>()) ?? []);
        foreach (var saved in data?.GetFileArray("itemList") ?? [])
            Load(saved);
    }

    /// <summary>Loads the format of older saved games, which contains only the stacks.</summary>
    public void UpdateLoadGame(DataObject?[] data)
    {
        Clear();
        foreach (var saved in data)
            if (Load(saved) is { } stack)
                addedItems.Add(stack.ID);
    }

    private IInventoryShortcut? Load(DataObject? saved)
    {
        IInventoryShortcut stack = type == SubInventoryType.Item ? new ItemShortcut() : new EquipShortcut();
        stack.LoadGame(saved);
        if (!ShortcutHelper.CheckValidID(stack))
            return null;
        stacks.Add(stack);
        inventory.AddOccupiedSpace(stack);
        return stack;
    }
}
