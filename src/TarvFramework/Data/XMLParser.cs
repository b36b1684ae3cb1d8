using System;
using System.Collections.Generic;
using System.Globalization;
using System.Runtime.InteropServices;
using Halden;

namespace TarvFramework;

/// <summary>Reads a data tree from its text form. If a node contains an error, logs it and leaves out the rest of that node.</summary>
/// <param name="xmlData">The text. It may contain any kind of error, since a saved game can come from anywhere.</param>
/// <param name="lookUp">The engine assets to which the text refers by number. Null leaves out all
/// references to assets, as in saved games.</param>
public sealed class XMLParser(string? xmlData, AssetLookUp? lookUp = null)
{
    /// <summary>
    /// The maximum number of levels to which nodes can be nested. Deeper nodes are skipped, since they could overflow the stack.
    /// </summary>
    private const int Deepest = 500;

    private readonly string text = xmlData ?? "";

    // Keys that have been read. Most keys in a text are the same few names, so their strings are used again.
    private readonly string?[] keys = new string?[512];

    // Sub-trees of an array wait here until the array is complete.
    private readonly List<DataObject> trees = [];

    /// <summary>The position in the text right after the current tag's "&lt;".</summary>
    private int start;

    /// <summary>The position of the current tag's "&gt;" in the text; −1 if the text has no more tags.</summary>
    private int end;

    /// <summary>The position of the space before the next word in the current tag; −1 if no word follows.</summary>
    private int blank;

    // The content of the nodes that are being read, with one object for each level of nesting. The current node's object is drafts[depth].
    private readonly List<DataObject> drafts = [new()];
    private int depth;

    /// <summary>What the current node contained before its first error; null if there has been no error in it.</summary>
    private DataObject? kept;

    private bool hasMistake;

    /// <summary>Whether <see cref="Parse"/> has read the node without an error, up to its closing tag.</summary>
    public bool IsWhole => !hasMistake && end >= 0;

    /// <summary>
    /// Reads the next node in the text, with everything up to its closing tag. Returns an empty object if there is no further node.
    /// </summary>
    public DataObject Parse()
    {
        if (xmlData == null)
            Fail("there is no text");
        return NextTag() ? ReadNode() : new DataObject();
    }

    private bool NextTag()
    {
        // These simple loops are faster than .NET's own search methods, because tags and the gaps
        // between them are only a few characters long.
        var letters = text.AsSpan();
        var at = end < 0 ? letters.Length : end;
        while (at < letters.Length && letters[at] != '<')
            at++;
        start = ++at;
        while (at < letters.Length && letters[at] is not (' ' or '>'))
            at++;
        blank = at < letters.Length && letters[at] == ' ' ? at : -1;
        while (at < letters.Length && letters[at] != '>')
            at++;
        end = at < letters.Length ? at : -1;
        return end >= 0;
    }

    private ReadOnlySpan<char> Tag => text.AsSpan(start, (blank < 0 ? end : blank) - start);

    private static bool Closes(ReadOnlySpan<char> tag, ReadOnlySpan<char> opened) =>
        tag.Length == opened.Length + 1 && tag[0] == '/' && tag[1..].SequenceEqual(opened);

    /// <summary>Moves to the next tag. Returns false if that tag closes <paramref name="opened"/>, or if there are no more tags.</summary>
    private bool NextIn(ReadOnlySpan<char> opened) => NextTag() && !Closes(Tag, opened);

    /// <summary>Reads the node that the current tag opens.</summary>
    private DataObject ReadNode()
    {
        var outer = kept;
        kept = null;
        if (++depth == drafts.Count)
            drafts.Add(new DataObject());
        if (depth > Deepest)
        {
            Fail($"its nodes are nested more than {Deepest} levels deep");
            SkipNode();
        }
        else
        {
            var opened = Tag;
            ReadAttributes<int>();
            while (NextIn(opened))
                ReadPart();
        }
        var rest = drafts[depth--].MoveOut();
        var tree = kept ?? rest;
        kept = outer;
        return tree;
    }

    /// <summary>
    /// Skips the node or section that the current tag opens. Finds the closing tag by counting tags, without comparing their names.
    /// </summary>
    private void SkipNode()
    {
        for (var open = 1; open > 0 && NextTag();)
            if (text[start] == '!')
                end = text.IndexOf(XMLName.CDATA_CLOSE, start, StringComparison.Ordinal);
            else if (text[start] == '/')
                open--;
            else if (!text.AsSpan(start, end - start).EndsWith(" /"))
                open++;
    }

    /// <summary>Reads the section or sub-tree that the current tag opens.</summary>
    private void ReadPart()
    {
        var tag = Tag;
        switch (tag)
        {
            case XMLName.INT_ARRAYS: ReadArrays<int>(tag); return;
            case XMLName.FLOAT_ARRAYS: ReadArrays<float>(tag); return;
            case XMLName.BOOL_ARRAYS: ReadArrays<bool>(tag); return;
            case XMLName.STRING: ReadTexts(tag); return;
            case XMLName.STRING_ARRAYS: ReadTextArrays(tag); return;
            case XMLName.AUDIOCLIP_ARRAYS: SkipNode(); return;
            case XMLName.SUB_ARRAYS: ReadSubArrays(tag); return;
        }
        var hasAttributes = blank >= 0 && text.AsSpan(blank, end - blank).Contains('=');
        if (!hasAttributes || !ReadLine(tag))
            Store(ValueKind.Tree, KeyOf(hasAttributes ? tag : text.AsSpan(start, end - start)), ReadNode());
    }

    /// <summary>
    /// Reads a section whose values are all inside its tag. Returns false if the current tag doesn't open such a section.
    /// </summary>
    private bool ReadLine(ReadOnlySpan<char> tag)
    {
        switch (tag)
        {
            case XMLName.FLOAT: return ReadAttributes<float>();
            case XMLName.BOOL: return ReadAttributes<bool>();
            case XMLName.TEXTURE2D: return ReadAssets(lookUp, static (known, index) => known.GetTexture(index));
            case XMLName.AUDIOCLIP: return ReadAssets(lookUp, static (known, index) => known.GetAudioClip(index));
            case XMLName.SCENEOBJECT: return ReadAssets(lookUp, static (known, index) => known.GetTemplateObject(index));
            case XMLName.GUISKIN: return ReadAssets(lookUp, static (known, index) => known.GetGUISkin(index));
            case XMLName.MATERIAL: return ReadAssets(lookUp, static (known, index) => known.GetMaterial(index));
            case XMLName.FONT: return ReadAssets(lookUp, static (known, index) => known.GetFont(index));
            case XMLName.EVENTASSET: return ReadAssets(lookUp, static (known, index) => known.GetEventAsset(index));
            case XMLName.GENERALASSET: return ReadAssets(lookUp, static (known, index) => known.GetGeneralAsset(index));
            default: return false;
        }
    }

    private bool ReadAttributes<T>()
    {
        while (NextAttribute(out var key, out var value))
            Store(key, Parse<T>(value));
        return true;
    }

    private bool ReadAssets<T>(AssetLookUp? known, Func<AssetLookUp, int, T?> get) where T : EngineObject
    {
        while (known != null && NextAttribute(out var key, out var value))
            Store(key, get(known, ParseInt(value)));
        return true;
    }

    private void ReadArrays<T>(ReadOnlySpan<char> section)
    {
        while (NextIn(section))
        {
            var key = KeyOf(Tag);
            // There is a space before the first value and after each value, so there is one value fewer than there are spaces.
            var values = new T[blank < 0 ? 0 : text.AsSpan(blank, end - blank).Count(' ') - 1];
            for (var i = 0; NextWord(out var word); i++)
                values[i] = Parse<T>(word);
            Store(key, values);
        }
    }

    private void ReadTexts(ReadOnlySpan<char> section)
    {
        while (NextIn(section))
        {
            var key = KeyOf(Tag);
            if (ReadText() is { } value)
                Store(ValueKind.Text, key, value);
        }
    }

    private void ReadTextArrays(ReadOnlySpan<char> section)
    {
        var values = new List<string>();
        while (NextIn(section))
        {
            var opened = Tag;
            values.Clear();
            while (NextIn(opened))
                if (ReadText() is { } value)
                    values.Add(value);
            Store(ValueKind.Texts, KeyOf(opened), values.ToArray());
        }
    }

    /// <summary>
    /// Reads the text after the current tag, and then the closing tag, whose name isn't checked.
    /// Returns null if the end of the text is missing.
    /// </summary>
    private string? ReadText()
    {
        var open = text.IndexOf('<', end);
        var from = open + XMLName.CDATA_OPEN.Length;
        var to = open < 0 || from > text.Length ? -1 : text.IndexOf(XMLName.CDATA_CLOSE, from, StringComparison.Ordinal);
        if (to < 0)
        {
            if (open >= 0)
                Fail("the end mark of a text is missing");
            end = -1;
            return null;
        }
        end = to + XMLName.CDATA_CLOSE.Length;
        NextTag();
        return XMLName.ReadText(text.AsSpan(from, to - from));
    }

    private void ReadSubArrays(ReadOnlySpan<char> section)
    {
        while (NextIn(section))
        {
            var opened = Tag;
            var first = trees.Count;
            while (NextIn(opened))
                trees.Add(ReadNode());
            Store(ValueKind.Trees, KeyOf(opened), CollectionsMarshal.AsSpan(trees)[first..].ToArray());
            trees.RemoveRange(first, trees.Count - first);
        }
    }

    /// <summary>
    /// Reads the next word of the current tag. Each word must be followed by a space. Returns false if there is no such word left.
    /// </summary>
    private bool NextWord(out ReadOnlySpan<char> word)
    {
        word = blank < 0 ? default : text.AsSpan(blank + 1, end - blank - 1);
        var length = Find(word, ' ', 0);
        word = length < 0 ? default : word[..length];
        blank = length < 0 ? -1 : blank + 1 + length;
        return length >= 0;
    }

    private static int Find(ReadOnlySpan<char> word, char letter, int from)
    {
        for (var i = from; i < word.Length; i++)
            if (word[i] == letter)
                return i;
        return -1;
    }

    /// <summary>Reads the current tag's next attribute, which has the form key="value". Returns false if there is none.</summary>
    private bool NextAttribute(out string key, out ReadOnlySpan<char> value)
    {
        while (NextWord(out var word))
        {
            var equals = Find(word, '=', 0);
            var open = equals < 0 ? -1 : Find(word, '"', equals);
            var close = open < 0 ? -1 : Find(word, '"', open + 1);
            if (close >= 0)
            {
                key = KeyOf(word[..equals]);
                value = word[(open + 1)..close];
                return true;
            }
            Fail($"\"{Short(word)}\" should have the form key=\"value\"");
        }
        key = "";
        value = default;
        return false;
    }

    private string KeyOf(ReadOnlySpan<char> key)
    {
        if (key.IsEmpty)
            return "";
        ref var known = ref keys[(key.Length * 31 + key[0] * 7 + key[key.Length / 2] * 17 + key[^1]) % keys.Length];
        if (known != null && key.SequenceEqual(known))
            return known;
        return XMLName.IsShifted(key) ? XMLName.ReadShiftedKey(key) : known = key.ToString();
    }

    private T Parse<T>(ReadOnlySpan<char> word) =>
        typeof(T) == typeof(int) ? (T)(object)ParseInt(word)
        : typeof(T) == typeof(float) ? (T)(object)ParseFloat(word)
        : (T)(object)ParseBool(word);

    private int ParseInt(ReadOnlySpan<char> word)
    {
        if (IsPlain(word, out var value, out var decimals) && decimals == 0)
            return value;
        if (!int.TryParse(word, NumberStyles.Integer, CultureInfo.InvariantCulture, out value))
            Fail($"\"{Short(word)}\" isn't a whole number, or it is too large");
        return value;
    }

    private float ParseFloat(ReadOnlySpan<char> word)
    {
        // A text such as "1.25" is read as 125 / 100. A float can hold both of these numbers exactly, so their quotient
        // is the float that is nearest to the written number.
        if (IsPlain(word, out var digits, out var decimals))
            return digits / powers[decimals];
        var read = float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var value);
        // .NET returns infinity for a number that is too large, which is an error here. The text
        // "Infinity" is allowed, and contains no digits.
        if (!read || float.IsInfinity(value) && word.ContainsAnyInRange('0', '9'))
            Fail($"\"{Short(word)}\" isn't a number, or it is too large");
        return value;
    }

    private static readonly float[] powers = [1, 1e1f, 1e2f, 1e3f, 1e4f, 1e5f, 1e6f, 1e7f];

    /// <summary>
    /// Reads a number of up to seven characters, faster than .NET does. For "-1.25", returns the digits −125
    /// and 2 decimals. Returns false for any other text.
    /// </summary>
    private static bool IsPlain(ReadOnlySpan<char> word, out int digits, out int decimals)
    {
        (digits, decimals) = (0, 0);
        var negative = word is ['-', ..];
        var point = -1;
        for (var i = negative ? 1 : 0; i < word.Length; i++)
            if (char.IsAsciiDigit(word[i]))
                digits = digits * 10 + word[i] - '0';
            else if (word[i] == '.' && point < 0)
                point = i;
            else
                return false;
        if (point >= 0)
            decimals = word.Length - 1 - point;
        if (negative)
            digits = -digits;
        return word.Length is > 0 and <= 7 && word[^1] is not ('.' or '-');
    }

    private bool ParseBool(ReadOnlySpan<char> word)
    {
        if (!bool.TryParse(word, out var value))
            Fail($"\"{Short(word)}\" should be True or False");
        return value;
    }

    private static string Short(ReadOnlySpan<char> word) => word.Length <= 40 ? word.ToString() : $"{word[..40]}…";

    private void Store<T>(string key, T value) => drafts[depth].Put(key, value);

    /// <summary>
    /// Stores a string, a sub-tree or an array of these in the current node. Faster than the generic
    /// overload, which looks up the value's type at every call.
    /// </summary>
    private void Store(ValueKind kind, string key, object value) => drafts[depth].Place(kind, key).Thing = value;

    /// <summary>
    /// Logs an error if it is the first in the current node. The node keeps what it contains so far, but nothing that follows.
    /// </summary>
    private void Fail(string reason)
    {
        hasMistake = true;
        if (kept != null)
            return;
        kept = drafts[depth].MoveOut();
        EngineLog.Error($"Error while parsing XML data: {reason}, at character {Math.Max(start, 0)} of {text.Length}.");
    }
}
