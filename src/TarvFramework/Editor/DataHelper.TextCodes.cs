using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace TarvFramework;

// Renumbers the codes in texts that name definitions: "#item.name12#".
public static partial class DataHelper
{
    private static readonly string[] content = ["name", "desc", "icon"];
    private static readonly string[] typedContent = [.. content, "type", "typedesc", "icontype"];
    private static readonly string[] heldContent = [.. typedContent, "inventory"];
    private static readonly string[] wornContent = [.. heldContent, "equipped"];
    private static readonly string[] attributeParts = ["subname", "subdesc", "subicon"];
    private static readonly string[] betweenFactions = ["sympathy", "isympathy", "benefit", "benefitdesc", "iconbenefit"];

    /// <param name="All">Followed by the definition's index.</param>
    /// <param name="WithPart">Those among them with a second index behind that: of a part, or of another faction.</param>
    private readonly record struct TextCodes(string[] All, string[] WithPart);

    private static readonly Dictionary<TarvDataType, TextCodes> textCodes = new()
    {
        [TarvDataType.Quest] = new(Codes("quest", [.. typedContent, "text"]), []),
        [TarvDataType.LogText] = new([TextCode.LogText], []),
        [TarvDataType.BattleGridCellType] = new(Codes("gridcell", content), []),
        [TarvDataType.AttackAttributes] = new(Codes("atkattr", [.. content, .. attributeParts]), Codes("atkattr", attributeParts)),
        [TarvDataType.DefenceAttributes] = new(Codes("defattr", [.. content, .. attributeParts]), Codes("defattr", attributeParts)),
        [TarvDataType.Faction] = new(Codes("faction", [.. content, .. betweenFactions]), Codes("faction", betweenFactions)),
        [TarvDataType.ResearchTree] = new([.. Codes("researchtree", typedContent), .. Codes("researchitem", content)], Codes("researchitem", content)),
    };

    /// <summary>Most kinds are called in texts as they are here, and have the same codes as others.</summary>
    private static TextCodes CodesOf(TarvDataType type) => textCodes.TryGetValue(type, out var own) ? own : new(Codes(type.ToString().ToLowerInvariant(), type switch
    {
        TarvDataType.Language or TarvDataType.Difficulty or TarvDataType.ConsoleType or TarvDataType.AreaType or TarvDataType.Shop
            or TarvDataType.LogType or TarvDataType.SceneObjectType or TarvDataType.QuestType or TarvDataType.QuestTask or TarvDataType.StatusType
            or TarvDataType.StatusEffectType or TarvDataType.AbilityType or TarvDataType.AbilityTree or TarvDataType.ItemType
            or TarvDataType.EquipmentPart or TarvDataType.CraftingType or TarvDataType.FactionBenefit or TarvDataType.Class
            or TarvDataType.CombatantType or TarvDataType.ResearchType or TarvDataType.AIType => content,
        TarvDataType.Area or TarvDataType.Teleport or TarvDataType.Log or TarvDataType.SceneObject or TarvDataType.StatusValue
            or TarvDataType.StatusEffect or TarvDataType.Ability or TarvDataType.CraftingRecipe or TarvDataType.Combatant => typedContent,
        TarvDataType.Currency or TarvDataType.Item => heldContent,
        TarvDataType.Weapon or TarvDataType.Armor or TarvDataType.AIBehaviour or TarvDataType.AIRuleset => wornContent,
        _ => [],
    }), []);

    private static string[] Codes(string word, string[] what) => Array.ConvertAll(what, code => $"#{word}.{code}");

    /// <param name="index2">Of a part that was removed from the definition; −1 for the definition itself.</param>
    public static void RemoveFromString(ref string text, TarvDataType type, int index, int index2) =>
        Rewrite(ref text, type, index, index2, RemoveFromString2);

    /// <param name="count">How many definitions there are now.</param>
    public static void RemoveFromString2(ref string text, string[] code, int index, int count) =>
        Renumber(ref text, code, value => value <= count ? AfterRemoval(value, index) : value);

    public static void SwapInString(ref string text, TarvDataType type, bool down, int index, int index2) =>
        Rewrite(ref text, type, index, index2, (ref text, codes, at, _) => SwapInString2(ref text, codes, at, down ? at + 1 : at - 1));

    public static void SwapInString2(ref string text, string[] code, int index, int index2) =>
        Renumber(ref text, code, value => value == index ? index2 : value == index2 ? index : value);

    private delegate void CodeChange(ref string text, string[] codes, int index, int count);

    private static void Rewrite(ref string text, TarvDataType type, int index, int index2, CodeChange change)
    {
        if (!text.Contains('#') || CodesOf(type) is not { All.Length: > 0 } codes || !codes.All.Any(text.Contains))
            return;
        if (index2 >= 0)
        {
            change(ref text, Of(index), index2, Tarv.GetNames(type, index, false).Length);
            return;
        }
        var count = Tarv.Count(type);
        change(ref text, codes.All, index, count);
        for (var other = 0; type == TarvDataType.Faction && other < count; other++)
            change(ref text, Of(other), index, count);

        string[] Of(int first) => Array.ConvertAll(codes.WithPart, code => $"{code}{first}#");
    }

    private static void Renumber(ref string text, string[] codes, Func<int, int> change)
    {
        if (codes.Length > 0)
            text = Regex.Replace(text, $"(?<={string.Join('|', codes.Select(Regex.Escape))})(0|[1-9][0-9]{{0,8}})(?=#)",
                found => $"{change(int.Parse(found.Value, CultureInfo.InvariantCulture))}");
    }
}
