using System;
using System.Globalization;

namespace TarvFramework;

/// <summary>
/// Fills the codes of a template, as "%n" or "%". Each call replaces its codes one after the other, everywhere in the
/// text: name longer codes before those that they begin with, and a bare "%" last.
/// </summary>
public static class Placeholders
{
    public static string Fill(this string text, params ReadOnlySpan<(string Code, string Value)> codes)
    {
        foreach (var (code, value) in codes)
            text = text.Replace(code, value, StringComparison.Ordinal);
        return text;
    }

    /// <summary>Fills "%n", "%d" and "%i" with name, description and icon; without a content they become empty.</summary>
    /// <param name="owner">Stands between the percent sign and the letter: "u" fills "%un", "%ud" and "%ui".</param>
    public static string FillContent(this string text, IContentSimple? content, string owner = "") =>
        !text.Contains('%') ? text : text.Fill(
            ($"%{owner}n", content?.GetName() ?? ""),
            ($"%{owner}d", content?.GetDescription() ?? ""),
            ($"%{owner}i", content?.GetIconTextCode() ?? ""));

    /// <summary>Fills a code and its forms with two decimals and with one: "%2", "%1" and "%" for the code "%".</summary>
    public static string FillNumber(this string text, string code, float value) => text.Fill(
        // The last form is for what rounds to nothing, which has no sign.
        (code + "2", value.ToString("0.00;-0.00;0.00", CultureInfo.InvariantCulture)),
        (code + "1", value.ToString("0.0;-0.0;0.0", CultureInfo.InvariantCulture)),
        (code, value.ToString("0;-0;0", CultureInfo.InvariantCulture)));
}
