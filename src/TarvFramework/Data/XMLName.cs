using System;
using System.Buffers;
using System.Linq;

namespace TarvFramework;

/// <summary>
/// The names and special characters of the text format in which data trees are stored. The format looks like
/// XML, but even a number can be the name of a tag.
/// </summary>
internal static class XMLName
{
    public const string CDATA_OPEN = "<![CDATA[";
    public const string CDATA_CLOSE = "]]>";

    public const string FLOAT = "_float";
    public const string BOOL = "_bool";
    public const string STRING = "_string";
    public const string INT_ARRAYS = "_intarrays";
    public const string FLOAT_ARRAYS = "_floatarrays";
    public const string BOOL_ARRAYS = "_boolarrays";
    public const string STRING_ARRAYS = "_stringarrays";
    public const string AUDIOCLIP_ARRAYS = "_audiocliparrays";
    public const string SUB_ARRAYS = "_subarrays";
    public const string TEXTURE2D = "_texture2d";
    public const string AUDIOCLIP = "_audioclip";
    public const string SCENEOBJECT = "_sceneobject";
    public const string GUISKIN = "_guiskin";
    public const string MATERIAL = "_material";
    public const string FONT = "_font";
    public const string EVENTASSET = "_eventasset";
    public const string GENERALASSET = "_generalasset";

    /// <summary>
    /// For each <see cref="ValueKind"/>, the name of the section that contains a node's values of
    /// this kind; empty for kinds without a section.
    /// </summary>
    private static readonly string[] sections =
    [
        "", "", FLOAT, BOOL, INT_ARRAYS, FLOAT_ARRAYS, BOOL_ARRAYS, STRING, STRING_ARRAYS,
        TEXTURE2D, AUDIOCLIP, SCENEOBJECT, GUISKIN, MATERIAL, FONT, EVENTASSET, GENERALASSET,
        "", SUB_ARRAYS,
    ];

    public static string SectionOf(ValueKind kind) => sections[(int)kind];

    /// <summary>
    /// Added to the code of each character that isn't allowed in a key. The result is one of
    /// Unicode's private characters, which are allowed.
    /// </summary>
    private const char Shift = '\uE000';

    /// <summary>Replaces "]]&gt;" inside a stored text, since the parser would take that for the end of the text.</summary>
    private const string ShiftedClose = "]]\uE03E";

    private static readonly char[] unfit = [' ', '<', '>', '=', '"', .. Enumerable.Range(0, 0xA0).Select(code => (char)code).Where(char.IsControl)];
    private static readonly SearchValues<char> unfitValues = SearchValues.Create(unfit);
    private static readonly SearchValues<char> shiftedValues =
        SearchValues.Create([.. unfit.Append('/').Append('_').Select(letter => (char)(letter + Shift))]);

    /// <summary>
    /// Returns a key in the form in which it is stored. Replaces characters that a stored key can't contain, for example spaces.
    /// </summary>
    /// <param name="isTag">Whether the key becomes the name of a tag. The first character of a key such as "_float" is then replaced
    /// as well, because a section already has this name.</param>
    public static string WriteKey(string key, bool isTag = false)
    {
        var first = key.StartsWith('/') || isTag && key.StartsWith('_') && (sections.Contains(key) || key == AUDIOCLIP_ARRAYS);
        if (!first && !key.AsSpan().ContainsAny(unfitValues))
            return key;
        return string.Create(key.Length, (key, first), static (text, from) =>
        {
            for (var i = 0; i < text.Length; i++)
                text[i] = i == 0 && from.first || unfitValues.Contains(from.key[i]) ? (char)(from.key[i] + Shift) : from.key[i];
        });
    }

    public static bool IsShifted(ReadOnlySpan<char> key) => key.ContainsAny(shiftedValues);

    public static string ReadShiftedKey(ReadOnlySpan<char> key)
    {
        var letters = key.ToArray();
        foreach (ref var letter in letters.AsSpan())
            if (shiftedValues.Contains(letter))
                letter -= Shift;
        return new string(letters);
    }

    public static string WriteText(string text) => text.Replace(CDATA_CLOSE, ShiftedClose, StringComparison.Ordinal);

    public static string ReadText(ReadOnlySpan<char> text)
    {
        var read = text.ToString();
        return text.Contains(ShiftedClose[2]) ? read.Replace(ShiftedClose, CDATA_CLOSE, StringComparison.Ordinal) : read;
    }
}
