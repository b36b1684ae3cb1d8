using System;
using System.Globalization;
using System.Text;
using Halden;

namespace TarvFramework;

/// <summary>
/// How to number enemies of the same kind, or the turn order in HUDs. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum EnemyCounting { None = 0, Letters = 1, Numbers = 2 }

/// <summary>Finds and replaces the codes in texts.</summary>
public static partial class TextHelper
{
    /// <summary>Returned by searches for a code if the text doesn't contain the code, or if the number in the code is invalid.</summary>
    public const int NoCode = -2;

    /// <summary>
    /// Returns the number between a code and the next <paramref name="end"/>, or <see cref="NoCode"/> if there is none. Logs
    /// a warning if there is something else instead of a number.
    /// </summary>
    public static int NextSpecial(string text, string special, int startPosition, string end = "#")
    {
        if (!TryFind(text, special, startPosition, end, out var key))
            return NoCode;
        if (int.TryParse(text.AsSpan()[key], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
            return number;
        ReportWrongUse(special);
        return NoCode;
    }

    /// <summary>Returns the text between a code and the next "#", or an empty text if either is missing.</summary>
    public static string NextSpecialString(string text, string special, int startPosition) =>
        TryFind(text, special, startPosition, "#", out var key) ? text[key] : "";

    public static int GetEnclosedInt(string text, string start, string end) => NextSpecial(text, start, 0, end);

    internal static void ReportWrongUse(string special) => EngineLog.Warning($"Wrong use of text code: {special}");

    private static bool TryFind(string text, string special, int startPosition, string end, out System.Range key)
    {
        key = default;
        var start = text.IndexOf(special, startPosition, StringComparison.Ordinal);
        if (start < 0 || start + 1 >= text.Length - 1)
            return false;
        start += special.Length;
        var stop = text.IndexOf(end, start, StringComparison.Ordinal);
        key = start..Math.Max(start, stop);
        return stop >= 0;
    }

    /// <summary>Inserts a space before each capital letter: "MaxHP" becomes "Max H P".</summary>
    public static string AddSpaceBeforeUpper(string? text)
    {
        var spaced = new StringBuilder();
        foreach (var letter in text ?? "")
            spaced.Append(char.IsUpper(letter) && spaced.Length > 0 && spaced[^1] != ' ' ? " " : "").Append(letter);
        return spaced.ToString();
    }

    /// <summary>
    /// Returns the letters or the number that distinguish a combatant from others with the same name. Empty for <c>None</c>.
    /// The first combatant has the count 0.
    /// </summary>
    public static string GetCounter(EnemyCounting counter, int count) => counter switch
    {
        EnemyCounting.Numbers => $"{count + 1}",
        // Deliberately uses only the 24 letters from A to X: after X comes AA, not Y.
        EnemyCounting.Letters => (count < 24 ? "" : GetCounter(counter, count / 24 - 1)) + (char)('A' + count % 24),
        _ => "",
    };

    /// <summary>Replaces the codes that stand for information about the event's actors, for example an actor's name.</summary>
    public static string ReplaceActorSpecials(string text, BaseEvent baseEvent)
    {
        if (!text.Contains(TextCode.Actor, StringComparison.Ordinal))
            return text;
        Replace(ref text, TextCode.ActorName, baseEvent.GetActorName);
        Replace(ref text, TextCode.ActorDescription, actor => Content(actor)?.GetDescription());
        Replace(ref text, TextCode.ActorIcon, actor => Content(actor)?.GetIconTextCode());
        Replace(ref text, TextCode.Actor_ClassDescription, actor => Class(actor)?.GetDescription());
        Replace(ref text, TextCode.Actor_ClassIcon, actor => Class(actor)?.GetIconTextCode());
        Replace(ref text, TextCode.Actor_ClassName, actor => Class(actor)?.GetName());
        Replace(ref text, TextCode.Actor_FactionDescription, actor => Faction(actor)?.GetDescription());
        Replace(ref text, TextCode.Actor_FactionIcon, actor => Faction(actor)?.GetIconTextCode());
        Replace(ref text, TextCode.Actor_FactionName, actor => Faction(actor)?.GetName());
        return text;

        IContentSimple? Content(int actor) => ComponentHelper.GetFirstContent(baseEvent.GetActorObject(actor));
        Combatant? Combatant(int actor) => ComponentHelper.GetFirstCombatant(baseEvent.GetActorObject(actor));
        IContentSimple? Class(int actor) => Combatant(actor) is { } combatant ? Tarv.Classes.Get(combatant.ClassID) : null;
        IContentSimple? Faction(int actor) => Combatant(actor) is { } combatant ? Tarv.Factions.Get(combatant.Group.FactionID) : null;
    }

    /// <summary>Returns the text codes that set the format's colours, size and style, for example to continue with them on a new page.</summary>
    public static string GetTextFormatString(TextFormat format) =>
        GetTextFormatString(format.colorID, format.shadowColorID, format.fontSize, format.fontStyle);

    internal static string GetTextFormatString(int color, int shadow, int size, FontStyle style) =>
        $"{TextCode.TextColor}{color}#{TextCode.TextShadow}{shadow}#{TextCode.TextSize}{size}#{GetFontStyleString(style)}";

    public static string GetFontStyleString(FontStyle style) => style switch
    {
        FontStyle.Normal => TextCode.TextStyle_Normal,
        FontStyle.Bold => TextCode.TextStyle_Bold,
        FontStyle.Italic => TextCode.TextStyle_Italic,
        FontStyle.BoldItalic => TextCode.TextStyle_BoldItalic,
        _ => "",
    };

    public static string GetAlignmentString(TextAlignment alignment) => alignment switch
    {
        TextAlignment.Left => TextCode.TextAlign_Left,
        TextAlignment.Center => TextCode.TextAlign_Center,
        TextAlignment.Right => TextCode.TextAlign_Right,
        _ => "",
    };

    public static string GetVAlignmentString(VerticalTextAlignment vAlignment) => vAlignment switch
    {
        VerticalTextAlignment.Top => TextCode.TextAlign_Top,
        VerticalTextAlignment.Middle => TextCode.TextAlign_Middle,
        VerticalTextAlignment.Bottom => TextCode.TextAlign_Bottom,
        _ => "",
    };
}
