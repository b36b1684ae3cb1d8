using System;
using System.Globalization;
using System.Text;
using Halden;

namespace TarvFramework;

public sealed partial class DataObject
{
    /// <summary>A new data file with the tree's text form; the file keeps the engine assets that the text names by number.</summary>
    public TarvDataFile GetDataFile(string name, bool encrypt)
    {
        var file = new TarvDataFile(name, encrypt);
        var text = new StringBuilder();
        WriteNode(text, XMLName.WriteKey(name), 0, file.LookUp);
        file.SetXML(text.ToString());
        return file;
    }

    /// <summary>One node: its ints are attributes, all other values stand in sections, then come the sub-trees.</summary>
    private void WriteNode(StringBuilder text, string name, int tabs, AssetLookUp lookUp)
    {
        Indent(text, tabs).Append('<').Append(name);
        if (intData is { Count: > 0 })
        {
            WriteAttributes(text, intData);
            text.Append(' ');
        }
        text.Append(">\n");

        var inner = tabs + 1;
        WriteLine(text, XMLName.FLOAT, floatData, inner);
        WriteLine(text, XMLName.BOOL, boolData, inner);
        WriteArrays(text, XMLName.INT_ARRAYS, intArrayData, inner);
        WriteArrays(text, XMLName.FLOAT_ARRAYS, floatArrayData, inner);
        WriteArrays(text, XMLName.BOOL_ARRAYS, boolArrayData, inner);
        WriteTexts(text, inner);
        WriteTextArrays(text, inner);
        WriteAssets(text, XMLName.TEXTURE2D, textureData, inner, lookUp.AddTexture);
        WriteAssets(text, XMLName.AUDIOCLIP, audioData, inner, lookUp.AddAudioClip);
        WriteAssets(text, XMLName.SCENEOBJECT, sceneObjectData, inner, lookUp.AddTemplateObject);
        WriteAssets(text, XMLName.GUISKIN, guiSkinData, inner, lookUp.AddGUISkin);
        WriteAssets(text, XMLName.MATERIAL, materialData, inner, lookUp.AddMaterial);
        WriteAssets(text, XMLName.FONT, fontData, inner, lookUp.AddFont);
        WriteAssets(text, XMLName.EVENTASSET, eventData, inner, lookUp.AddEventAsset);
        WriteAssets(text, XMLName.GENERALASSET, generalAssetData, inner, lookUp.AddGeneralAsset);
        if (subData != null)
            foreach (var (key, tree) in subData.Entries)
                tree?.WriteNode(text, XMLName.WriteKey(key, isTag: true), inner, lookUp);
        WriteSubArrays(text, inner, lookUp);

        CloseTag(text, name, tabs);
    }

    private static StringBuilder Indent(StringBuilder text, int tabs) => text.Append('\t', Math.Max(0, tabs));

    private static void OpenTag(StringBuilder text, string name, int tabs) =>
        Indent(text, tabs).Append('<').Append(name).Append(">\n");

    private static void CloseTag(StringBuilder text, string name, int tabs) =>
        Indent(text, tabs).Append("</").Append(name).Append(">\n");

    private static void WriteLine<T>(StringBuilder text, string tag, DataMap<T>? map, int tabs)
    {
        if (map is not { Count: > 0 })
            return;
        Indent(text, tabs).Append('<').Append(tag);
        WriteAttributes(text, map);
        text.Append(" />\n");
    }

    private static void WriteAttributes<T>(StringBuilder text, DataMap<T> map)
    {
        foreach (var (key, value) in map.Entries)
        {
            text.Append(' ').Append(XMLName.WriteKey(key)).Append("=\"");
            WriteValue(text, value);
            text.Append('"');
        }
    }

    private static void WriteValue<T>(StringBuilder text, T value)
    {
        switch (value)
        {
            case bool yes: text.Append(yes ? "True" : "False"); break;
            // The runtime would write −0, and up to nine digits.
            case float number: text.Append(CultureInfo.InvariantCulture, $"{(number == 0 ? 0 : number):G7}"); break;
            default: text.Append(CultureInfo.InvariantCulture, $"{value}"); break;
        }
    }

    private static void WriteArrays<T>(StringBuilder text, string tag, DataMap<T[]>? map, int tabs)
    {
        if (map is not { Count: > 0 })
            return;
        OpenTag(text, tag, tabs);
        foreach (var (key, values) in map.Entries)
        {
            Indent(text, tabs + 1).Append('<').Append(XMLName.WriteKey(key));
            foreach (var value in values)
                WriteValue(text.Append(' '), value);
            text.Append(" />\n");
        }
        CloseTag(text, tag, tabs);
    }

    private void WriteTexts(StringBuilder text, int tabs)
    {
        if (stringData is not { Count: > 0 })
            return;
        OpenTag(text, XMLName.STRING, tabs);
        foreach (var (key, value) in stringData.Entries)
            WriteText(text, XMLName.WriteKey(key), value, tabs + 1);
        CloseTag(text, XMLName.STRING, tabs);
    }

    private static void WriteText(StringBuilder text, string name, string? value, int tabs) =>
        Indent(text, tabs).Append('<').Append(name).Append('>')
            .Append(XMLName.CDATA_OPEN).Append(XMLName.WriteText(value ?? "")).Append(XMLName.CDATA_CLOSE)
            .Append("</").Append(name).Append(">\n");

    private void WriteTextArrays(StringBuilder text, int tabs)
    {
        if (stringArrayData is not { Count: > 0 })
            return;
        OpenTag(text, XMLName.STRING_ARRAYS, tabs);
        foreach (var (key, values) in stringArrayData.Entries)
        {
            var name = XMLName.WriteKey(key);
            OpenTag(text, name, tabs + 1);
            for (var i = 0; i < values.Length; i++)
                WriteText(text, Position(i), values[i], tabs + 2);
            CloseTag(text, name, tabs + 1);
        }
        CloseTag(text, XMLName.STRING_ARRAYS, tabs);
    }

    /// <summary>Every reference takes a new place in the file's list, also when the asset stands there already.</summary>
    private static void WriteAssets<T>(StringBuilder text, string tag, DataMap<T?>? map, int tabs, Func<T?, int> add)
        where T : EngineObject
    {
        if (map is not { Count: > 0 })
            return;
        var places = new DataMap<int>();
        foreach (var (key, asset) in map.Entries)
            places[key] = add(asset);
        WriteLine(text, tag, places, tabs);
    }

    private void WriteSubArrays(StringBuilder text, int tabs, AssetLookUp lookUp)
    {
        if (subArrayData is not { Count: > 0 })
            return;
        OpenTag(text, XMLName.SUB_ARRAYS, tabs);
        foreach (var (key, trees) in subArrayData.Entries)
        {
            var name = XMLName.WriteKey(key);
            OpenTag(text, name, tabs + 1);
            for (var i = 0; i < trees.Length; i++)
                if (trees[i] is { } tree)
                    tree.WriteNode(text, Position(i), tabs + 2, lookUp);
                else
                    Indent(text, tabs + 2).Append(CultureInfo.InvariantCulture, $"<{i}></{i}>\n");
            CloseTag(text, name, tabs + 1);
        }
        CloseTag(text, XMLName.SUB_ARRAYS, tabs);
    }

    private static string Position(int index) => index.ToString(CultureInfo.InvariantCulture);
}
