using System;
using System.Collections.Concurrent;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace TarvFramework;

// Texts refer to definitions by codes such as "#item.name12#". These methods correct the indexes in
// such codes when a list of definitions has changed.
public static partial class DataHelper
{
    /// <summary>
    /// Codes that refer to a definition, but don't begin with the prefix for its kind. For example, "#*killed.enemy" refers to a combatant.
    /// </summary>
    private static readonly (TarvDataType Type, string Code)[] codesByOtherWords =
    [
        (TarvDataType.LogText, TextCode.LogText), (TarvDataType.Color, TextCode.TextColor), (TarvDataType.Color, TextCode.TextShadow),
        (TarvDataType.ResearchTree, TextCode.ResearchItemName), (TarvDataType.ResearchTree, TextCode.ResearchItemDescription),
        (TarvDataType.ResearchTree, TextCode.ResearchItemIcon), (TarvDataType.Combatant, TextCode.Statistic_KilledEnemy),
        (TarvDataType.Item, TextCode.Statistic_UsedItem), (TarvDataType.Item, TextCode.Statistic_CreatedItem),
        (TarvDataType.Weapon, TextCode.Statistic_CreatedWeapon), (TarvDataType.Armor, TextCode.Statistic_CreatedArmor),
        (TarvDataType.AIBehaviour, TextCode.Statistic_CreatedAIBehaviour), (TarvDataType.AIRuleset, TextCode.Statistic_CreatedAIRuleset),
        (TarvDataType.CraftingRecipe, TextCode.Statistic_CreatedCraftingRecipe),
    ];

    /// <summary>
    /// Codes with two indexes. The first selects a definition, for example an attribute. The second selects a part of that
    /// definition. In codes about sympathy, it selects another faction.
    /// </summary>
    private static readonly string[] codesOfPairs =
    [
        TextCode.AttackAttributeSubName, TextCode.AttackAttributeSubDescription, TextCode.AttackAttributeSubIcon,
        TextCode.DefenceAttributeSubName, TextCode.DefenceAttributeSubDescription, TextCode.DefenceAttributeSubIcon,
        TextCode.ResearchItemName, TextCode.ResearchItemDescription, TextCode.ResearchItemIcon,
        TextCode.FactionSympathy, TextCode.FactionISympathy, TextCode.Faction_BenefitName, TextCode.Faction_BenefitDescription, TextCode.Faction_BenefitIcon,
    ];

    private static readonly ConcurrentDictionary<TarvDataType, string[]> codes = new();

    /// <summary>
    /// Returns the codes by which texts refer to definitions of this kind, for example "#item.name" and "#item.icon" for items.
    /// </summary>
    private static string[] CodesOf(TarvDataType type) => codes.GetOrAdd(type, static type =>
    [
        .. from prefix in TextHelper.Kinds
           where prefix.Type == type
           from code in typeof(TextCode).GetFields().Select(field => (string)field.GetRawConstantValue()!)
           // Codes for the current area contain no index that could change.
           where code.StartsWith(prefix.Prefix, StringComparison.Ordinal) && !code.Contains("current", StringComparison.Ordinal)
           select code,
        .. from other in codesByOtherWords where other.Type == type select other.Code,
    ]);

    /// <summary>
    /// Corrects the indexes in a text's codes after a definition, or a part of one, was removed. Codes that referred to the
    /// removed one then refer to the first one that is left.
    /// </summary>
    /// <param name="index2">The index of the removed part, such as a sub-attribute; −1 if the whole definition was removed.</param>
    public static void RemoveFromString(ref string text, TarvDataType type, int index, int index2) =>
        Rewrite(ref text, type, index, index2, RemoveFromString2);

    /// <summary>
    /// Corrects the indexes that follow the given codes in a text, after the entry at <paramref name="index"/> was removed.
    /// An index that referred to the removed entry becomes 0.
    /// </summary>
    /// <param name="count">How many entries are left after the removal. Higher indexes refer to nothing, and stay as they are.</param>
    public static void RemoveFromString2(ref string text, string[] code, int index, int count) =>
        Renumber(ref text, code, value => value <= count ? AfterRemoval(value, index) : value);

    public static void SwapInString(ref string text, TarvDataType type, bool down, int index, int index2) =>
        Rewrite(ref text, type, index, index2, (ref text, codes, at, _) => SwapInString2(ref text, codes, at, down ? at + 1 : at - 1));

    public static void SwapInString2(ref string text, string[] code, int index, int index2) =>
        Renumber(ref text, code, value => value == index ? index2 : value == index2 ? index : value);

    private delegate void CodeChange(ref string text, string[] codes, int index, int count);

    private static void Rewrite(ref string text, TarvDataType type, int index, int index2, CodeChange change)
    {
        if (!text.Contains('#') || CodesOf(type) is not { Length: > 0 } codes || !codes.Any(text.Contains))
            return;
        if (index2 >= 0)
        {
            change(ref text, PairsWith(index), index2, Tarv.GetNames(type, index, false).Length);
            return;
        }
        var count = Tarv.Count(type);
        change(ref text, codes, index, count);
        for (var other = 0; type == TarvDataType.Faction && other < count; other++)
            change(ref text, PairsWith(other), index, count);

        string[] PairsWith(int first) => [.. from code in codes where codesOfPairs.Contains(code) select $"{code}{first}#"];
    }

    private static void Renumber(ref string text, string[] codes, Func<int, int> change)
    {
        if (codes.Length > 0)
            text = Regex.Replace(text, $"(?<={string.Join('|', codes.Select(Regex.Escape))})(0|[1-9][0-9]{{0,8}})(?=#)",
                found => $"{change(int.Parse(found.Value, CultureInfo.InvariantCulture))}");
    }
}
