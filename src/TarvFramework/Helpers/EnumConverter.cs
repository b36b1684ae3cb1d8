/*
 * Maps enumeration values to data types through one switch per source enumeration, with no state
 * kept between calls. When the enumeration is known only at run time, the overload with the ref
 * parameter tests the boxed value's type and hands it to the matching switch. There, a recognised
 * enumeration without a counterpart overwrites the caller's type with None, while null or a
 * foreign type keeps it.
 */
using System;

namespace TarvFramework;

/// <summary>
/// Converts values of other enumerations into the matching <see cref="TarvDataType"/>, or into <c>None</c> if there is no match.
/// </summary>
public static class EnumConverter
{
    /// <summary>
    /// Values of ItemDropTypeSimple also end up here after a cast, so a change to an arm affects
    /// both enumerations.
    /// </summary>
    public static TarvDataType Convert(ItemDropType type) => type switch
    {
        ItemDropType.Item => TarvDataType.Item,
        ItemDropType.Weapon => TarvDataType.Weapon,
        ItemDropType.Armor => TarvDataType.Armor,
        ItemDropType.Currency => TarvDataType.Currency,
        ItemDropType.AIBehaviour => TarvDataType.AIBehaviour,
        ItemDropType.AIRuleset => TarvDataType.AIRuleset,
        ItemDropType.CraftingRecipe => TarvDataType.CraftingRecipe,
        _ => TarvDataType.None,
    };

    /// <summary>
    /// The cast keeps only the underlying number, so both enumerations must use the same number for
    /// the same kind. The check comes first because a number undefined here could still be defined
    /// in ItemDropType.
    /// </summary>
    public static TarvDataType Convert(ItemDropTypeSimple type) =>
        Enum.IsDefined(type) ? Convert((ItemDropType)type) : TarvDataType.None;

    /// <summary>
    /// Some values share a result, so it can't be converted back: WeaponItemType and ArmorItemType
    /// both become ItemType.
    /// </summary>
    public static TarvDataType Convert(StatusNeeded type) => type switch
    {
        StatusNeeded.StatusValue => TarvDataType.StatusValue,
        StatusNeeded.StatusEffect => TarvDataType.StatusEffect,
        StatusNeeded.AttackAttribute => TarvDataType.AttackAttributes,
        StatusNeeded.DefenceAttribute => TarvDataType.DefenceAttributes,
        StatusNeeded.Ability => TarvDataType.Ability,
        StatusNeeded.Class => TarvDataType.Class,
        StatusNeeded.Weapon => TarvDataType.Weapon,
        StatusNeeded.Armor => TarvDataType.Armor,
        StatusNeeded.Combatant => TarvDataType.Combatant,
        StatusNeeded.StatusEffectType => TarvDataType.StatusEffectType,
        StatusNeeded.WeaponItemType or StatusNeeded.ArmorItemType => TarvDataType.ItemType,
        StatusNeeded.CombatantType => TarvDataType.CombatantType,
        StatusNeeded.ResearchTree or StatusNeeded.ResearchItem => TarvDataType.ResearchTree,
        StatusNeeded.AIType => TarvDataType.AIType,
        StatusNeeded.AIBehaviour => TarvDataType.AIBehaviour,
        StatusNeeded.AIRuleset => TarvDataType.AIRuleset,
        _ => TarvDataType.None,
    };

    public static TarvDataType Convert(ActionType type) => type switch
    {
        ActionType.Ability => TarvDataType.Ability,
        ActionType.Item => TarvDataType.Item,
        _ => TarvDataType.None,
    };

    public static TarvDataType Convert(EquipSet type) => type switch
    {
        EquipSet.Weapon => TarvDataType.Weapon,
        EquipSet.Armor => TarvDataType.Armor,
        _ => TarvDataType.None,
    };

    /// <summary>
    /// Undefined numbers become Item here, not None as in Convert, so the result doesn't reveal an
    /// invalid input.
    /// </summary>
    public static ItemDropType ConvertFromSimple(ItemDropTypeSimple type) =>
        Enum.IsDefined(type) ? (ItemDropType)type : ItemDropType.Item;

    /// <summary>
    /// Sets <paramref name="type"/> to the data type that matches the value. Leaves it unchanged if the value is of another type.
    /// </summary>
    public static void Convert(ref TarvDataType type, object? value) => type = value switch
    {
        ItemDropType drop => Convert(drop),
        ItemDropTypeSimple drop => Convert(drop),
        StatusNeeded needed => Convert(needed),
        ActionType action => Convert(action),
        EquipSet set => Convert(set),
        TarvDataType data => data,
        _ => type,
    };
}
