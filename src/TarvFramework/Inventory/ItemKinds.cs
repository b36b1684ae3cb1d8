using System;
using Halden;

namespace TarvFramework;

// The numbers of these enumerations are stored data.

/// <summary>What gains, costs and drops can be.</summary>
public enum ItemDropType { Item = 0, Weapon = 1, Armor = 2, Currency = 3, AIBehaviour = 4, AIRuleset = 5, CraftingRecipe = 6 }

public enum ItemDropTypeSimple { Item = 0, Weapon = 1, Armor = 2, Currency = 3 }

/// <summary>Which list an index of equipment belongs to.</summary>
public enum EquipSet { None = 0, Weapon = 1, Armor = 2 }

/// <summary>What gains and costs of all kinds have in common.</summary>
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

    /// <summary>None for a number that is no kind.</summary>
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
