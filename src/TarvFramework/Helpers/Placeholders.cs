using System;
using System.Globalization;

namespace TarvFramework;

/// <summary>
/// Replaces codes such as "%n" in a text. If a longer code begins with a shorter one, such as "%n" with "%", the longer one has to be passed first.
/// </summary>
public static class Placeholders
{
    public static string Fill(this string text, params ReadOnlySpan<(string Code, string Value)> codes)
    {
        foreach (var (code, value) in codes)
            text = text.Replace(code, value, StringComparison.Ordinal);
        return text;
    }

    /// <summary>
    /// Replaces "%n", "%d" and "%i" with the name, description and icon of an item, ability or other
    /// content. Removes the codes if the content is null.
    /// </summary>
    /// <param name="owner">The letters after "%" that show to whom or what a code refers. For example, "u" is for a user: "%un",
    /// "%ud" and "%ui". Empty for "%n", "%d" and "%i".</param>
    public static string FillContent(this string text, IContentSimple? content, string owner = "") =>
        !text.Contains('%') ? text : text.Fill(
            ($"%{owner}n", content?.GetName() ?? ""),
            ($"%{owner}d", content?.GetDescription() ?? ""),
            ($"%{owner}i", content?.GetIconTextCode() ?? ""));

    /// <summary>
    /// Replaces a code with a number, rounded to a whole one. If the code is followed by "1" or "2", for
    /// example "%1", the number keeps one or two decimals.
    /// </summary>
    public static string FillNumber(this string text, string code, float value) => text.Fill(
        // Each format has a third part for numbers that are rounded to 0, so that the text never shows "-0".
        (code + "2", value.ToString("0.00;-0.00;0.00", CultureInfo.InvariantCulture)),
        (code + "1", value.ToString("0.0;-0.0;0.0", CultureInfo.InvariantCulture)),
        (code, value.ToString("0;-0;0", CultureInfo.InvariantCulture)));
}
