using System;

namespace TarvFramework;

/// <summary>How equal combatants are told apart. Stored by number.</summary>
public enum EnemyCounting { None = 0, Letters = 1, Numbers = 2 }

/// <summary>Reads and replaces the codes inside texts.</summary>
public static class TextHelper
{
    /// <summary>There is no code, or its number can't be read.</summary>
    public const int NoCode = -2;

    /// <summary>The number that follows a code, up to <paramref name="end"/>.</summary>
    public static int NextSpecial(string text, string special, int startPosition, string end = "#") => throw new NotImplementedException();

    public static string NextSpecialString(string text, string special, int startPosition) => throw new NotImplementedException();

    public static int GetEnclosedInt(string text, string start, string end) => throw new NotImplementedException();

    /// <summary>Tells equal combatants apart, counted from 0.</summary>
    public static string GetCounter(EnemyCounting counter, int count) => throw new NotImplementedException();

    /// <summary>Puts the game's current values in the place of their codes. Texts without codes stay as they are.</summary>
    /// <param name="handler">The variables that are shown; none has none.</param>
    public static string ReplaceSpecials(string text, VariableHandler? handler) => !text.Contains('#') ? text : throw new NotImplementedException();

    public static string ReplaceSpecials(string text) => !text.Contains('#') ? text : ReplaceSpecials(text, Tarv.Game.Variables);

    /// <summary>Names the actors of the event that shows the text.</summary>
    public static string ReplaceActorSpecials(string text, BaseEvent baseEvent) => throw new NotImplementedException();

    /// <summary>The codes that give a text this format, to begin a new page with.</summary>
    public static string GetTextFormatString(TextFormat format) => throw new NotImplementedException();

    public static string GetAlignmentString(TextAlignment alignment) => throw new NotImplementedException();

    public static string GetVAlignmentString(VerticalTextAlignment vAlignment) => throw new NotImplementedException();
}
