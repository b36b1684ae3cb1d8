using System;
using System.Collections.Generic;
using System.Globalization;
using Halden;

namespace TarvFramework;

/// <summary>
/// Turns the text form back into a data tree in one pass from tag to tag. What stands between tags is skipped; the
/// blanks inside them count. A node with a mistake in it is logged and keeps what stood before the mistake.
/// </summary>
/// <param name="xmlData">The text; a saved game can come from anywhere, so nothing in it is trusted.</param>
/// <param name="lookUp">Knows the engine assets by number; without it, as for saved games, references are left out.</param>
public sealed class XMLParser(string? xmlData, AssetLookUp? lookUp = null)
{
    /// <summary>Deeper nodes are skipped, so that no text can exhaust the stack.</summary>
    private const int Deepest = 500;

    private readonly string text = xmlData ?? "";

    // Most keys of a text are the same few names, so each is made once.
    private readonly string?[] keys = new string?[512];

    // Elements wait here until their array is complete.
    private readonly List<DataObject> trees = [];

    /// <summary>The current tag, from behind its "&lt;" to its "&gt;"; the end is −1 when the text has no further one.</summary>
    private int start, end;

    /// <summary>The blank before what comes next inside the current tag; −1 when nothing does.</summary>
    private int blank;

    private int depth;

    /// <summary>Takes what is read; after a mistake it is a tree that nobody keeps.</summary>
    private DataObject into = new();
    private bool failed;

    /// <summary>Reads the next node of the text with everything down to its closing tag.</summary>
    public DataObject Parse()
    {
        if (xmlData == null)
            Fail("there is no text");
        return NextTag() ? ReadNode() : new DataObject();
    }

    private bool NextTag()
    {
        start = end < 0 ? -1 : text.IndexOf('<', end);
        end = start < 0 ? -1 : text.IndexOf('>', start);
        if (end < 0)
            return false;
        start++;
        blank = text.IndexOf(' ', start, end - start);
        return true;
    }

    private ReadOnlySpan<char> Tag => text.AsSpan(start, (blank < 0 ? end : blank) - start);

    private static bool Closes(ReadOnlySpan<char> tag, ReadOnlySpan<char> opened) =>
        tag.Length == opened.Length + 1 && tag[0] == '/' && tag[1..].SequenceEqual(opened);

    /// <summary>Moves to the next tag and answers whether it belongs to what was opened.</summary>
    private bool NextIn(ReadOnlySpan<char> opened) => NextTag() && !Closes(Tag, opened);

    /// <summary>Reads the node whose opening tag is the current one.</summary>
    private DataObject ReadNode()
    {
        var (outer, outerFailed) = (into, failed);
        var tree = into = new DataObject();
        failed = false;
        if (++depth > Deepest)
        {
            Fail($"it is nested more than {Deepest} deep");
            SkipNode();
        }
        else
        {
            var opened = Tag;
            while (NextAttribute(out var key, out var value))
                Store(key, ParseInt(value));
            while (NextIn(opened))
                ReadPart();
        }
        depth--;
        (into, failed) = (outer, outerFailed);
        return tree;
    }

    private void SkipNode()
    {
        for (var open = 1; open > 0 && NextTag();)
            if (text[start] == '!')
                end = text.IndexOf(XMLName.CDATA_CLOSE, start, StringComparison.Ordinal);
            else if (text[start] == '/')
                open--;
            else if (text[end - 1] != '/')
                open++;
    }

    /// <summary>Reads the section or the sub-tree whose opening tag is the current one.</summary>
    private void ReadPart()
    {
        var tag = Tag;
        switch (tag)
        {
            case XMLName.INT_ARRAYS: ReadArrays(tag, ParseInt); return;
            case XMLName.FLOAT_ARRAYS: ReadArrays(tag, ParseFloat); return;
            case XMLName.BOOL_ARRAYS: ReadArrays(tag, ParseBool); return;
            case XMLName.STRING: ReadTexts(tag); return;
            case XMLName.STRING_ARRAYS: ReadTextArrays(tag); return;
            case XMLName.AUDIOCLIP_ARRAYS: SkipNode(); return;
            case XMLName.SUB_ARRAYS: ReadSubArrays(tag); return;
        }
        var hasAttributes = blank >= 0 && text.AsSpan(blank, end - blank).Contains('=');
        if (!hasAttributes || !ReadLine(tag))
            Store(KeyOf(hasAttributes ? tag : text.AsSpan(start, end - start)), ReadNode());
    }

    /// <summary>Reads a section that is one tag; answers whether it is one.</summary>
    private bool ReadLine(ReadOnlySpan<char> tag)
    {
        switch (tag)
        {
            case XMLName.FLOAT:
                while (NextAttribute(out var key, out var value))
                    Store(key, ParseFloat(value));
                return true;
            case XMLName.BOOL:
                while (NextAttribute(out var key, out var value))
                    Store(key, ParseBool(value));
                return true;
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

    private bool ReadAssets<T>(AssetLookUp? known, Func<AssetLookUp, int, T?> get) where T : EngineObject
    {
        while (known != null && NextAttribute(out var key, out var value))
            Store(key, get(known, ParseInt(value)));
        return true;
    }

    private void ReadArrays<T>(ReadOnlySpan<char> section, Reader<T> parse)
    {
        var values = new List<T>();
        while (NextIn(section))
        {
            var key = KeyOf(Tag);
            values.Clear();
            while (NextWord(out var word))
                values.Add(parse(word));
            StoreArray(key, values.ToArray());
        }
    }

    private void ReadTexts(ReadOnlySpan<char> section)
    {
        while (NextIn(section))
        {
            var key = KeyOf(Tag);
            if (ReadText() is { } value)
                Store(key, value);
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
            StoreArray(KeyOf(opened), values.ToArray());
        }
    }

    /// <summary>Reads the text behind the current tag and the tag that closes it, whatever its name.</summary>
    private string? ReadText()
    {
        var open = text.IndexOf('<', end);
        var from = open + XMLName.CDATA_OPEN.Length;
        var to = open < 0 || from > text.Length ? -1 : text.IndexOf(XMLName.CDATA_CLOSE, from, StringComparison.Ordinal);
        if (to < 0)
        {
            if (open >= 0)
                Fail("a text has no end");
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
            StoreArray(KeyOf(opened), trees.GetRange(first, trees.Count - first).ToArray());
            trees.RemoveRange(first, trees.Count - first);
        }
    }

    /// <summary>The next word inside the current tag. Only a blank ends a word, so what stands behind the last one is none.</summary>
    private bool NextWord(out ReadOnlySpan<char> word)
    {
        var from = blank + 1;
        blank = blank < 0 ? -1 : text.IndexOf(' ', from, end - from);
        word = blank < 0 ? default : text.AsSpan(from, blank - from);
        return blank >= 0;
    }

    /// <summary>The next word of the form key="value".</summary>
    private bool NextAttribute(out string key, out ReadOnlySpan<char> value)
    {
        while (NextWord(out var word))
        {
            var equals = word.IndexOf('=');
            var quoted = word[(equals + 1)..];
            var open = quoted.IndexOf('"') + 1;
            var length = quoted[open..].IndexOf('"');
            if (equals >= 0 && open > 0 && length >= 0)
            {
                key = KeyOf(word[..equals]);
                value = quoted.Slice(open, length);
                return true;
            }
            Fail($"\"{Short(word)}\" has not the form key=\"value\"");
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
        if (known == null || !key.SequenceEqual(known))
            known = key.ToString();
        return XMLName.IsShifted(key) ? XMLName.ReadShiftedKey(key) : known;
    }

    private delegate T Reader<T>(ReadOnlySpan<char> word);

    private int ParseInt(ReadOnlySpan<char> word)
    {
        if (!int.TryParse(word, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value))
            Fail($"\"{Short(word)}\" is no whole number of 32 bits");
        return value;
    }

    private float ParseFloat(ReadOnlySpan<char> word)
    {
        var read = float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var value);
        // The runtime turns a number beyond the range into infinity, which is written without digits.
        if (!read || float.IsInfinity(value) && word.ContainsAnyInRange('0', '9'))
            Fail($"\"{Short(word)}\" is no number of 32 bits");
        return value;
    }

    private bool ParseBool(ReadOnlySpan<char> word)
    {
        if (!bool.TryParse(word, out var value))
            Fail($"\"{Short(word)}\" is neither True nor False");
        return value;
    }

    private static string Short(ReadOnlySpan<char> word) => word.Length <= 40 ? word.ToString() : $"{word[..40]}…";

    private void Store<T>(string key, T value)
    {
        if (into.GetData<T>() is not { } map)
            into.SetData(map = new DataMap<T>());
        map[key] = value;
    }

    /// <summary>Stores the array itself, which nobody else holds.</summary>
    private void StoreArray<T>(string key, T[] value)
    {
        if (into.GetArrayData<T>() is not { } map)
            into.SetArrayData(map = new DataMap<T[]>());
        map[key] = value;
    }

    /// <summary>The node keeps what it has; the rest of it is still read, to find its end, but not kept.</summary>
    private void Fail(string reason)
    {
        if (failed)
            return;
        failed = true;
        into = new DataObject();
        EngineLog.Error($"Error while parsing XML data: {reason}, at character {Math.Max(start, 0)} of {text.Length}.");
    }
}
