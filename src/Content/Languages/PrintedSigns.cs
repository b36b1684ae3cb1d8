using System.Text.RegularExpressions;

namespace Content;

/// <summary>
/// Replaces the plain signs that authors type with those of a printed book: quotation marks, apostrophes and the three dots.
/// </summary>
internal static partial class PrintedSigns
{
    public static string In(string typed)
    {
        var text = typed.Replace("...", "…");
        text = OpeningDouble.Replace(text, "“").Replace('"', '”');
        return OpeningSingle.Replace(text, "‘").Replace('\'', '’');
    }

    // After a dash, a text code or another quotation mark, a quotation only begins if a word follows. Otherwise it ends there.
    [GeneratedRegex("""(?<=^|[\s(\[{])"|(?<=[-–—/#'])"(?=[\w…])""")]
    private static partial Regex OpeningDouble { get; }

    // An apostrophe can stand at the beginning of a word too, in place of its first letters.
    [GeneratedRegex("""(?<=^|[\s(\[{“]|[-–—/])'(?=[\w…#“])(?!(?:[Tt]is|[Tt]was|[Tt]il|[Ee]m|[Cc]ause|[Rr]ound|n|\d+s?)\b)""")]
    private static partial Regex OpeningSingle { get; }
}
