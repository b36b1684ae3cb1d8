using System;
using System.Collections.Generic;

namespace TarvFramework;

public partial class Inventory
{
    public bool Has(IShortcut? item, int quantity = -1)
    {
        if (item != null && quantity == -1)
            quantity = item.Quantity;
        return item switch
        {
            MoneyShortcut => HasEnoughMoney(item.ID, quantity),
            ItemShortcut => Items.Has(item.ID, quantity),
            EquipShortcut equip => Of(equip)?.HasEquip(equip.ID, equip.Level, quantity) ?? false,
            AIBehaviourShortcut => AICollection.HasAIBehaviour(item.ID, quantity),
            AIRulesetShortcut => AICollection.HasAIRuleset(item.ID, quantity),
            CraftingRecipeShortcut => Crafting.HasRecipe(item.ID, quantity),
            _ => false,
        };
    }

    public bool Has(List<IShortcut> list) => list.TrueForAll(item => Has(item));

    public bool Has(ItemGain item) => item.type switch
    {
        ItemDropType.Item => Items.Has(item.id, item.quantity),
        ItemDropType.Weapon => Weapons.HasEquip(item.id, item.level, item.quantity),
        ItemDropType.Armor => Armors.HasEquip(item.id, item.level, item.quantity),
        ItemDropType.Currency => HasEnoughMoney(item.id, item.quantity),
        ItemDropType.AIBehaviour => AICollection.HasAIBehaviour(item.id, item.quantity),
        ItemDropType.AIRuleset => AICollection.HasAIRuleset(item.id, item.quantity),
        ItemDropType.CraftingRecipe => Crafting.HasRecipe(item.id, item.quantity),
        _ => false,
    };

    public bool Has(ItemGain[] list) => Array.TrueForAll(list, item => !item.CheckChance() || Has(item));

    /// <summary>Returns how many copies of a thing the inventory holds, whatever their levels.</summary>
    public int GetCount(IShortcut? item)
    {
        item = Unwrapped(item);
        return item switch
        {
            MoneyShortcut => GetMoney(item.ID),
            AIBehaviourShortcut => AICollection.GetAIBehaviourQuantity(item.ID),
            AIRulesetShortcut => AICollection.GetAIRulesetQuantity(item.ID),
            CraftingRecipeShortcut => Crafting.GetRecipeQuantity(item.ID),
            _ => Of(item)?.GetCount(item!.ID) ?? 0,
        };
    }

    /// <summary>
    /// Returns how many copies of a thing the inventory holds. Items and equipment count only if they are equal in everything,
    /// such as level, durability and variables.
    /// </summary>
    public int CountEqual(IShortcut item) =>
        item is IInventoryShortcut ? ShortcutHelper.GetCount(GetContent(), item) : GetCount(item);

    public int GetCount(ItemGain item) => item.type switch
    {
        ItemDropType.Item => Items.GetCount(item.id),
        ItemDropType.Weapon => Weapons.GetCount(item.id),
        ItemDropType.Armor => Armors.GetCount(item.id),
        ItemDropType.Currency => GetMoney(item.id),
        ItemDropType.AIBehaviour => AICollection.GetAIBehaviourQuantity(item.id),
        ItemDropType.AIRuleset => AICollection.GetAIRulesetQuantity(item.id),
        ItemDropType.CraftingRecipe => Crafting.GetRecipeQuantity(item.id),
        _ => 0,
    };

    public MoneyShortcut GetMoneyShortcut(int id) => new(id, GetMoney(id));

    public IShortcut? GetItem(int id) => Items.Get(id);

    /// <summary>
    /// Returns the stack in this inventory that holds the same equipment as <paramref name="equip"/>, with the same
    /// level, durability and variables; null if there is none.
    /// </summary>
    public EquipShortcut? GetEquipment(EquipShortcut equip) => Of(equip)?.Get(equip) as EquipShortcut;

    public EquipShortcut? GetEquipment(int id, ItemDropType type) => EquipmentOf(type)?.Get(id) as EquipShortcut;

    public EquipShortcut? GetEquipment(int id, int level, ItemDropType type) => EquipmentOf(type)?.GetEquipment(id, level);

    private SubInventory? EquipmentOf(ItemDropType type) => type switch
    {
        ItemDropType.Weapon => Weapons,
        ItemDropType.Armor => Armors,
        _ => null,
    };

    public List<EquipShortcut> GetEquipmentByPart(int partID, bool weapons = true, bool armors = true)
    {
        List<EquipShortcut> list = [];
        if (weapons)
            Weapons.GetEquipmentByPart(partID, list);
        if (armors)
            Armors.GetEquipmentByPart(partID, list);
        return list;
    }

    public bool HasEquipment() => !Weapons.IsEmpty || !Armors.IsEmpty;

    /// <summary>Returns whether any of the inventory's owners wears something.</summary>
    public bool HasEquippedEquipment() => CountWorn(static _ => true) > 0;

    public int GetEquippedWeaponCount(int id) => CountWorn(piece => piece.Type == EquipSet.Weapon && piece.ID == id);

    public int GetEquippedArmorCount(int id) => CountWorn(piece => piece.Type == EquipSet.Armor && piece.ID == id);

    private int CountWorn(Predicate<EquipShortcut> counts)
    {
        var count = 0;
        ForOwners(member =>
        {
            for (var i = 0; i < Tarv.EquipmentParts.Count; i++)
                if (member.Equipment[i].Equipment is { } piece && counts(piece))
                    count++;
        });
        return count;
    }

    private IEnumerable<SubInventory> From(bool items, bool weapons, bool armors)
    {
        if (items)
            yield return Items;
        if (weapons)
            yield return Weapons;
        if (armors)
            yield return Armors;
    }

    /// <summary>
    /// Returns the money, items, weapons and armour as a list. A currency of which nothing is left is still listed, with quantity 0.
    /// </summary>
    /// <param name="typeID">The item type of the content to return; −1 for all types.</param>
    public List<IShortcut> GetContent(
        bool addMoney = true, bool addItems = true, bool addWeapons = true, bool addArmors = true, int typeID = -1, bool checkParent = false)
    {
        List<IShortcut> list = [];
        if (addMoney)
            foreach (var id in GetCurrencies(typeID, checkParent))
                list.Add(GetMoneyShortcut(id));
        foreach (var stacks in From(addItems, addWeapons, addArmors))
            stacks.GetContent(typeID, checkParent, list);
        return list;
    }

    /// <summary>
    /// Returns the ids of the item types that a menu lists below <paramref name="parentType"/>. Skips
    /// types to which nothing in the inventory belongs.
    /// </summary>
    /// <param name="parentType">The id of an item type; −1 for the top level, −2 for all levels.</param>
    public List<int> GetItemTypes(int parentType, bool addMoney, bool addItems, bool addWeapons, bool addArmor)
    {
        List<int> types = [];
        if (addMoney)
            foreach (var id in money.Keys)
                Tarv.ItemTypes.Get(Tarv.Currencies.Get(id).typeID).AddTypeToList(parentType, types);
        foreach (var stacks in From(addItems, addWeapons, addArmor))
            stacks.GetItemTypes(parentType, types);
        return types;
    }

    public bool HasItemType(bool checkParent, int typeID, bool addMoney, bool addItems, bool addWeapons, bool addArmor, bool checkNewContent)
    {
        foreach (var stacks in From(addItems, addWeapons, addArmor))
            if (stacks.HasItemType(checkParent, typeID, checkNewContent))
                return true;
        return addMoney && !checkNewContent && GetCurrencies(typeID, checkParent).Exists(id => GetMoney(id) > 0);
    }

    public List<IShortcut> GetStealable(bool addItems = true, bool addWeapons = true, bool addArmors = true)
    {
        List<IShortcut> list = [];
        foreach (var stacks in From(addItems, addWeapons, addArmors))
            stacks.GetStealable(list);
        return list;
    }

    public bool HasSellable(bool addItems, bool addWeapons, bool addArmors, List<int>? itemTypes)
    {
        foreach (var stacks in From(addItems, addWeapons, addArmors))
            if (stacks.HasSellable(itemTypes))
                return true;
        return false;
    }

    public void GetSellable(List<ShopWrapperShortcut> list, bool addItems, bool addWeapons, bool addArmors, List<int>? itemTypes)
    {
        foreach (var stacks in From(addItems, addWeapons, addArmors))
            stacks.GetSellable(list, itemTypes);
    }
}
