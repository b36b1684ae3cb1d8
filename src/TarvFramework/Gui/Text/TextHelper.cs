using System;
using System.Globalization;
using System.Text;
using Halden;

namespace TarvFramework;

/// <summary>How equal combatants are told apart. Stored by number.</summary>
public enum EnemyCounting { None = 0, Letters = 1, Numbers = 2 }

/// <summary>Reads and replaces the codes inside texts.</summary>
public static partial class TextHelper
{
    /// <summary>There is no code, or its number can't be read.</summary>
    public const int NoCode = -2;

    /// <summary>The number that follows the first such code, up to <paramref name="end"/>.</summary>
    public static int NextSpecial(string text, string special, int startPosition, string end = "#")
    {
        if (!TryFind(text, special, startPosition, end, out var key))
            return NoCode;
        if (int.TryParse(text.AsSpan()[key], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
            return number;
        ReportWrongUse(special);
        return NoCode;
    }

    /// <summary>The text that follows the first such code, up to the next "#"; empty without one.</summary>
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

    /// <summary>"MaxHP" becomes "Max H P".</summary>
    public static string AddSpaceBeforeUpper(string? text)
    {
        var spaced = new StringBuilder();
        foreach (var letter in text ?? "")
            spaced.Append(char.IsUpper(letter) && spaced.Length > 0 && spaced[^1] != ' ' ? " " : "").Append(letter);
        return spaced.ToString();
    }

    /// <summary>Tells equal combatants apart, counted from 0.</summary>
    public static string GetCounter(EnemyCounting counter, int count) => counter switch
    {
        EnemyCounting.Numbers => $"{count + 1}",
        // The letters A to X; after them AA.
        EnemyCounting.Letters => (count < 24 ? "" : GetCounter(counter, count / 24 - 1)) + (char)('A' + count % 24),
        _ => "",
    };

    /// <summary>Names the actors of the event that shows the text.</summary>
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

    /// <summary>The codes that give a text this format, to begin a new page with.</summary>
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
