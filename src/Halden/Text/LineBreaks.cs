using System;

namespace Halden;

/// <summary>
/// Decides where a line may end: after spaces and hyphens. In Japanese and Chinese, it may end between nearly all characters.
/// </summary>
public static class LineBreaks
{
    private const string NeverFirst =
        "、。，．・：；？！）］｝」』】〉》〕’”ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ゛゜‐–—―〜～…‥·／％,.!?:;)]}%°";
    private const string NeverLast = "（［｛「『【〈《〔‘“〝([{￥＄$#＃";

    /// <summary>Returns whether a line may be broken in front of the character at <paramref name="before"/>.</summary>
    public static bool Allowed(ReadOnlySpan<char> text, int before)
    {
        if (before <= 0 || before >= text.Length)
            return false;
        var (last, next) = (text[before - 1], text[before]);
        if (IsBlank(next))
            return false;
        if (IsBlank(last))
            return true;
        if (last == '-')
            return before > 1 && char.IsLetter(text[before - 2]) && char.IsLetter(next);
        return (IsAsian(last) || IsAsian(next)) && !char.IsLowSurrogate(next)
            && !NeverFirst.Contains(next) && !NeverLast.Contains(last);
    }

    /// <summary>Returns whether a character is a space that disappears at the end of a line. False for a no-break space.</summary>
    public static bool IsBlank(char character) => character is ' ' or '\t' or '\r' or '\u3000' or '\u200B';

    /// <summary>
    /// Returns whether this is a Japanese or Chinese character or punctuation mark. Also true for the second half of every surrogate pair, even
    /// that of an emoji.
    /// </summary>
    internal static bool IsAsian(char character) =>
        character is >= '\u2E80' and <= '\uA4CF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF'
            or >= '\uD840' and <= '\uD8BF' || char.IsLowSurrogate(character);
}
