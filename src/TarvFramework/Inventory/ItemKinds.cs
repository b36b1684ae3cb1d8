using System;
using Halden;

namespace TarvFramework;

// Stored data contains the numeric values of these enums, so they must not change.

/// <summary>The kinds of things that can be gained, paid with and dropped.</summary>
public enum ItemDropType { Item = 0, Weapon = 1, Armor = 2, Currency = 3, AIBehaviour = 4, AIRuleset = 5, CraftingRecipe = 6 }

public enum ItemDropTypeSimple { Item = 0, Weapon = 1, Armor = 2, Currency = 3 }

/// <summary>Whether a piece of equipment is a weapon or armour. "None" stands for no equipment.</summary>
public enum EquipSet { None = 0, Weapon = 1, Armor = 2 }

/// <summary>Finds the names, descriptions and icons of things by their kind and index, and creates stacks of them.</summary>
internal static class ItemKind
{
    public static string GetName(ItemDropType type, int id, int level) => type switch
    {
        ItemDropType.Weapon => Tarv.Weapons.Get(id).GetName(level),
        ItemDropType.Armor => Tarv.Armors.Get(id).GetName(level),
        _ => Tarv.GetNameFunction(EnumConverter.Convert(type))?.Invoke(id) ?? "",
    };

    public static string GetDescription(ItemDropType type, int id) => (Tarv.Get(EnumConverter.Convert(type), id) as IContentSimple)?.GetDescription() ?? "";

    public static string GetIconTextCode(ItemDropType type, int id) =>
        Enum.IsDefined(type) ? $"#{type.ToString().ToLowerInvariant()}.icon{Culture.Text(id)}#" : "";

    /// <summary>Returns a new stack of an item, weapon, currency or other thing; null if the type is an unknown number.</summary>
    public static IShortcut? CreateShortcut(ItemDropType type, int id, int level, int quantity) => type switch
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
}
