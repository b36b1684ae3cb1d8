using System;

namespace Halden;

/// <summary>Where a line may end: behind blanks and hyphens and, in Japanese and Chinese, between nearly all characters.</summary>
public static class LineBreaks
{
    private const string NeverFirst =
        "、。，．・：；？！）］｝」』】〉》〕’”ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ゛゜‐–—―〜～…‥·／％,.!?:;)]}%°";
    private const string NeverLast = "（［｛「『【〈《〔‘“〝([{￥＄$#＃";

    /// <summary>Whether the character at <paramref name="before"/> may begin a line, and the one in front of it end one.</summary>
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

    /// <summary>The blanks that vanish at the end of a line; a no-break space is none of them.</summary>
    public static bool IsBlank(char character) => character is ' ' or '\t' or '\r' or '\u3000' or '\u200B';

    /// <summary>Japanese and Chinese characters and their punctuation.</summary>
    internal static bool IsAsian(char character) =>
        character is >= '\u2E80' and <= '\uA4CF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF'
            or >= '\uD840' and <= '\uD8BF' || char.IsLowSurrogate(character);
}
