using System;
using Halden;

namespace TarvFramework;

/// <summary>The largest unit of text that ends where a line ends. Higher values are better places to begin a new line.</summary>
internal enum LineEnd { Letter, Word, Clause, Sentence }

/// <summary>Finds out where a line of text can end, and judges these places.</summary>
internal static class LineEnds
{
    /// <summary>A space that is as wide as a Japanese or Chinese character.</summary>
    public const char WideBlank = '\u3000';

    private const string EndOfSentence = ".!?。！？", EndOfClause = ",;:、，；：";
    private const string Opening = "\"“‘「『（(", Closing = "\"”」』）)";

    /// <summary>Characters that can close a quotation too, but are usually part of a word.</summary>
    private const string Apostrophes = "'’";

    /// <summary>Returns whether a character is Japanese, Chinese or Korean.</summary>
    public static bool IsWide(char character) => character is >= '\u2E80' and < '\uD7B0' or >= '\uF900' and < '\uFB00' or >= '\uFF00' and < '\uFFF0';

    /// <summary>
    /// Returns whether a line can end before the character at <paramref name="position"/>: at a space, or
    /// beside a Japanese, Chinese or Korean character.
    /// </summary>
    /// <param name="fitting">The position of the first character that doesn't fit into the line. The line can end at a
    /// normal space only if the space itself still fits.</param>
    public static bool Allow(string text, int position, int fitting) =>
        position < fitting && text[position] == ' ' || text[position] == WideBlank
            || (IsWide(text[position]) || IsWide(text[position - 1])) && LineBreaks.Allowed(text, position);

    /// <summary>Returns the largest unit of text that ends before the character at <paramref name="position"/>.</summary>
    public static LineEnd At(string text, int position)
    {
        var last = position - 1;
        while (last > 0 && (Closing.Contains(text[last]) || Apostrophes.Contains(text[last])))
            last--;
        if (EndOfSentence.Contains(text[last]))
            return LineEnd.Sentence;
        var next = text.AsSpan(position).TrimStart();
        if (EndOfClause.Contains(text[last]) || Closing.Contains(text[position - 1]) || next.Length > 0 && Opening.Contains(next[0]))
            return LineEnd.Clause;
        return char.IsWhiteSpace(text[position]) || BeginsWord(text, position) ? LineEnd.Word : LineEnd.Letter;
    }

    /// <summary>
    /// Returns whether a Japanese word begins at a position. Japanese has no spaces, but most words begin with a kanji or katakana, and end with
    /// hiragana. Two hiragana can also be polite prefixes, which belong to the word after them.
    /// </summary>
    private static bool BeginsWord(string text, int position) =>
        IsHiragana(text[position - 1]) && !IsHiragana(text[position]) && text[position - 1] is not ('お' or 'ご');

    private static bool IsHiragana(char character) => character is >= '\u3041' and <= '\u309F';
}
