using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

public partial class SubInventory
{
    public bool Has(int id) => stacks.Of(id).Count > 0;

    /// <summary>
    /// Returns whether all stacks with this id together contain at least this quantity. Without such a stack, returns
    /// false even for a quantity of 0.
    /// </summary>
    public bool Has(int id, int quantity) => HasEquip(id, -1, quantity);

    public int GetCount(int id) => GetEquipCount(id, -1);

    /// <summary>
    /// Returns how many more things with this ID the quantity limit allows; −1 if there is no limit. Ignores how much space is free.
    /// </summary>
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

    public IInventoryShortcut? Get(int id) => stacks.Of(id) is [var first, ..] ? first : null;

    public IInventoryShortcut? Get(int id, VariableCondition variableCondition) =>
        stacks.Of(id).Find(stack => variableCondition.CheckVariables(stack.Variables));

    /// <summary>
    /// Returns the first stack of the same thing, with the same level and variables, whatever its quantity; null if there is none.
    /// </summary>
    public IShortcut? Get(IShortcut shortcut) => stacks.Of(shortcut.ID).Find(shortcut.IsEqual);

    /// <summary>
    /// Adds stacks with this id to a list, up to the quantity in total. The stacks stay in the inventory. If the last stack is too big, the
    /// inventory splits it, and the list gets only the part that is needed.
    /// </summary>
    public void Get(int id, int quantity, List<IShortcut> list) => GetEquipment(id, -1, quantity, list);

    // In the following methods, a typeID of −1 stands for all item types. If checkParent is true, a type includes its subtypes.

    private static bool Fits(IShortcut stack, int typeID, bool checkParent) => typeID == -1 || IsOfType(stack.TypeID, typeID, checkParent);

    public void GetContent(int typeID, bool checkParent, List<IShortcut> list) =>
        list.AddRange(stacks.Where(stack => Fits(stack, typeID, checkParent)));

    public void GetItemTypes(int parentType, List<int> list)
    {
        foreach (var stack in stacks)
            Tarv.ItemTypes.Get(stack.TypeID).AddTypeToList(parentType, list);
    }

    public bool HasItemType(bool checkParent, int typeID, bool checkNewContent)
    {
        foreach (var stack in stacks)
            if ((stack.IsNewContent || !checkNewContent) && Fits(stack, typeID, checkParent))
                return true;
        return false;
    }

    public List<ItemShortcut> GetUseableItems(UseableIn useIn) => GetUseableItemsByType(-1, useIn, false);

    public bool HasUseableItems(UseableIn useIn) => HasUseableItemsByType(-1, useIn, false);

    public List<ItemShortcut> GetUseableItemsByType(int typeID, UseableIn useIn, bool checkParent) =>
        [.. stacks.OfType<ItemShortcut>().Where(stack => stack.IsUseable(useIn) && (typeID < 0 || Fits(stack, typeID, checkParent)))];

    public bool HasUseableItemsByType(int typeID, UseableIn useIn, bool checkParent)
    {
        foreach (var stack in stacks)
            if (stack.IsUseable(useIn) && (typeID < 0 || Fits(stack, typeID, checkParent)))
                return true;
        return false;
    }

    public List<int> GetUseableItemTypes(UseableIn useIn, int parentType)
    {
        List<int> types = [];
        foreach (var stack in stacks)
            if (stack.IsUseable(useIn))
                Tarv.ItemTypes.Get(stack.TypeID).AddTypeToList(parentType, types);
        return types;
    }

    public void GetStealable(List<IShortcut> list) => list.AddRange(stacks.Where(static stack => stack.Stealable));

    private IEnumerable<IInventoryShortcut> GetSellable(List<int>? itemTypes) =>
        stacks.Where(stack => stack.Sellable && itemTypes?.Contains(stack.TypeID) != false);

    public bool HasSellable(List<int>? itemTypes) => GetSellable(itemTypes).Any();

    public void GetSellable(List<ShopWrapperShortcut> list, List<int>? itemTypes) =>
        list.AddRange(GetSellable(itemTypes).Select(static stack => new ShopWrapperShortcut(stack, -1)));

    // In the following methods a level of −1 stands for any level. Only weapons and armour have levels.

    private static bool IsLevel(IShortcut stack, int lvl) => lvl == -1 || stack is EquipShortcut equipment && equipment.Level == lvl;

    public bool HasEquip(int id, int lvl)
    {
        foreach (var stack in stacks.Of(id))
            if (IsLevel(stack, lvl))
                return true;
        return false;
    }

    public bool HasEquip(int id, int lvl, int quantity)
    {
        var sum = 0;
        foreach (var stack in stacks.Of(id))
            if (IsLevel(stack, lvl) && (sum += stack.Quantity) >= quantity)
                return true;
        return false;
    }

    public int GetEquipCount(int id, int lvl)
    {
        var count = 0;
        foreach (var stack in stacks.Of(id))
            if (IsLevel(stack, lvl))
                count += stack.Quantity;
        return count;
    }

    public EquipShortcut? GetEquipment(int id, int level) => stacks.Of(id).Find(stack => IsLevel(stack, level)) as EquipShortcut;

    public EquipShortcut? GetEquipment(int id, int level, VariableCondition variableCondition) =>
        stacks.Of(id).Find(stack => IsLevel(stack, level) && variableCondition.CheckVariables(stack.Variables)) as EquipShortcut;

    public void GetEquipment(int id, int lvl, int quantity, List<IShortcut> list)
    {
        foreach (var stack in stacks.Of(id).ToArray())
        {
            if (quantity < 1)
                return;
            if (!IsLevel(stack, lvl))
                continue;
            var found = stack;
            if (stack.Quantity > quantity)
                stacks.Add(found = stack.Split(quantity));
            list.Add(found);
            quantity -= found.Quantity;
        }
    }

    public void GetEquipmentByPart(int partID, List<EquipShortcut> list)
    {
        foreach (var stack in stacks)
            if (stack is EquipShortcut { Setting: { } setting } equipment
                && (partID == -1 || DefinitionList.Has(setting.equipPart, partID) && setting.equipPart[partID]))
                list.Add(equipment);
    }
}
