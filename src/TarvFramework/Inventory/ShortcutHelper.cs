using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>
/// Checks shortcuts, and adds, removes and counts them in lists. In such a list, each shortcut is a stack of
/// equal things, for example three potions.
/// </summary>
public static class ShortcutHelper
{
    /// <summary>
    /// Returns whether both settings include battles, or both include the time outside battles. "None" only matches "None".
    /// </summary>
    public static bool Covers(this UseableIn here, UseableIn there) =>
        here == there || here != UseableIn.None && there != UseableIn.None && (here == UseableIn.Both || there == UseableIn.Both);

    /// <summary>Returns whether inventories can hold what the shortcut stands for, for example an item; false for null.</summary>
    public static bool IsInventoryShortcut(IShortcut? shortcut) =>
        shortcut is IInventoryShortcut or AIBehaviourShortcut or AIRulesetShortcut or CraftingRecipeShortcut;

    /// <summary>
    /// Returns whether the owner still has an ability, item or piece of equipment that was chosen in a menu. Always true for
    /// other kinds of shortcuts.
    /// </summary>
    public static bool IsHeldBy(IShortcut shortcut, Combatant owner) => shortcut switch
    {
        AbilityShortcut ability => owner.Abilities.Holds(ability),
        ItemShortcut or EquipShortcut => owner.Inventory.Has(shortcut, 1),
        _ => true,
    };

    /// <summary>
    /// Returns whether the project still has the item, equipment, currency or ability that the shortcut stands for. Always true for
    /// null and for other kinds of shortcuts.
    /// </summary>
    public static bool CheckValidID(IShortcut? shortcut) => shortcut switch
    {
        ShopWrapperShortcut wrapper => CheckValidID(wrapper.Shortcut),
        null => true,
        ItemShortcut => DefinitionList.Has(Tarv.Items.data, shortcut.ID),
        MoneyShortcut => DefinitionList.Has(Tarv.Currencies.data, shortcut.ID),
        AbilityShortcut => DefinitionList.Has(Tarv.Abilities.data, shortcut.ID),
        EquipShortcut { Type: EquipSet.Weapon } => DefinitionList.Has(Tarv.Weapons.data, shortcut.ID),
        EquipShortcut { Type: EquipSet.Armor } => DefinitionList.Has(Tarv.Armors.data, shortcut.ID),
        _ => true,
    };

    public static bool IsHidden(IShortcut? shortcut) => shortcut switch
    {
        ItemShortcut item => item.Setting.hidden,
        AbilityShortcut ability => ability.Setting.hidden,
        _ => false,
    };

    /// <param name="useAddType">Whether the shortcut's <see cref="InventoryAddType"/> is used, which can merge it with an equal stack
    /// or split it into single units. Otherwise the shortcut is added as it is.</param>
    public static void Add(List<IShortcut> list, IShortcut? shortcut, bool useAddType)
    {
        if (shortcut == null)
            return;
        var addType = !useAddType ? InventoryAddType.Add : (shortcut as IInventoryShortcut)?.InventoryAddType ?? InventoryAddType.AutoStack;
        if (addType == InventoryAddType.AutoSplit)
            for (var i = 0; i < shortcut.Quantity; i++)
                list.Add(shortcut.GetCopy(1));
        else if (addType == InventoryAddType.AutoStack && IsInventoryShortcut(shortcut) && list.Find(entry => IsSame(entry, shortcut)) is { } same)
            same.Quantity += shortcut.Quantity;
        else
            list.Add(shortcut);
    }

    /// <summary>
    /// Returns whether both stacks can be merged. For things that have no variables, such as money, the same id is enough.
    /// </summary>
    private static bool IsSame(IShortcut entry, IShortcut shortcut) => shortcut is ItemShortcut or EquipShortcut
        ? entry.IsEqual(shortcut) : IsInventoryShortcut(shortcut) && entry.GetType() == shortcut.GetType() && entry.ID == shortcut.ID;

    /// <summary>Returns whether both stacks contain the same thing at the same level. Variables and durability don't matter.</summary>
    private static bool IsAlike(IShortcut entry, IShortcut shortcut) =>
        entry.GetType() == shortcut.GetType() && entry.ID == shortcut.ID
        && (entry as EquipShortcut)?.Type == (shortcut as EquipShortcut)?.Type && (entry as EquipShortcut)?.Level == (shortcut as EquipShortcut)?.Level;

    /// <summary>
    /// Returns whether the list contains the same thing as <paramref name="shortcut"/>, in at least the same quantity. The quantities of
    /// several stacks are added up, even if their durability or variables differ.
    /// </summary>
    public static bool HasInventory(List<IShortcut> list, IShortcut shortcut)
    {
        var alike = list.FindAll(entry => IsAlike(entry, shortcut));
        return alike.Count > 0 && alike.Sum(static entry => (long)entry.Quantity) >= shortcut.Quantity;
    }

    /// <summary>
    /// Removes the thing that <paramref name="shortcut"/> stands for from the list, in the shortcut's quantity. Takes identical stacks
    /// first, then similar ones. This can lower the shortcut's own quantity, so pass a copy if you still need it.
    /// </summary>
    public static void RemoveInventory(List<IShortcut> list, IShortcut shortcut) =>
        _ = Remove(list, shortcut, IsSame) || Remove(list, shortcut, IsAlike);

    private static bool Remove(List<IShortcut> list, IShortcut shortcut, Func<IShortcut, IShortcut, bool> isMeant)
    {
        for (var i = 0; i < list.Count;)
        {
            var entry = list[i];
            if (!isMeant(entry, shortcut))
            {
                i++;
                continue;
            }
            var isEnough = entry.Quantity >= shortcut.Quantity;
            if (entry.Quantity <= shortcut.Quantity)
                list.RemoveAt(i);
            if (isEnough)
            {
                entry.Quantity -= shortcut.Quantity;
                return true;
            }
            shortcut.Quantity -= entry.Quantity;
        }
        return false;
    }

    public static int GetCount(List<IShortcut> list, IShortcut shortcut)
    {
        var count = 0;
        foreach (var entry in list)
            if (IsSame(entry, shortcut))
                count += entry.Quantity;
        return count;
    }

    /// <summary>
    /// Called when something was taken from a faction. Changes the sympathy between that faction and the taker's faction.
    /// </summary>
    public static void TakeFromFaction(IShortcut? shortcut, int ownerFactionID, int takerFactionID)
    {
        var faction = Tarv.Game.Faction;
        if (shortcut is MoneyShortcut)
            faction.MoneyTaken(ownerFactionID, takerFactionID);
        else if (GetSympathyChange(shortcut) is { } change)
            faction.ItemTaken(ownerFactionID, takerFactionID, change);
    }

    private static float? GetSympathyChange(IShortcut? shortcut) => shortcut switch
    {
        InventoryStack stack => stack.Definition?.sympathyChange,
        AIBehaviourShortcut behaviour => behaviour.Setting.sympathyChange,
        AIRulesetShortcut ruleset => ruleset.Setting.sympathyChange,
        CraftingRecipeShortcut recipe => recipe.Setting.sympathyChange,
        _ => null,
    };
}
