/*
 * Writes a data tree as indented, tagged text for a data file. GetDataFile starts WriteNode at the
 * root, and WriteNode goes through the entries once for each kind that occurs, so the text groups
 * values by kind and keeps the entries' order within a kind. Sub-trees lead back to WriteNode
 * through WriteEntries or WriteTrees, with deeper indentation. The whole recursion shares one
 * StringBuilder and one AssetLookUp: the text holds only the index of an asset, so it has a
 * meaning only together with the look-up of the same file.
 */
using System.Globalization;
using System.Text;
using Halden;

namespace TarvFramework;

public sealed partial class DataObject
{
    /// <summary>Returns a new data file with the tree as text, and with the engine assets to which the text refers by number.</summary>
    public TarvDataFile GetDataFile(string name, bool encrypt)
    {
        var file = new TarvDataFile(name, encrypt);
        var text = new StringBuilder();
        // The root node is named after the file. This call also fills the file's look-up, since
        // assets are added to it as their indexes are written.
        WriteNode(text, XMLName.WriteKey(name), 0, file.LookUp);
        file.SetXML(text.ToString());
        return file;
    }

    /// <summary>
    /// Writes one node: its ints as attributes, each sub-tree as a node directly inside it, and the values
    /// of each other kind in a section of their own.
    /// </summary>
    private void WriteNode(StringBuilder text, string name, int tabs, AssetLookUp lookUp)
    {
        // One bit for each kind that occurs, so that kinds without entries get no empty section.
        // This needs kinds with values below 32, because shifting an int uses only the lowest five
        // bits of the shift count.
        var kinds = 0;
        foreach (ref readonly var entry in Entries)
            kinds |= 1 << (int)entry.Kind;

        text.Append('\t', tabs).Append('<').Append(name);
        // Ints go into the node's own tag. An int 5 with the key "a" gives a tag such as <name
        // a="5" >, and a node without ints gives <name>.
        if ((kinds & 1 << (int)ValueKind.Int) != 0)
        {
            WriteAttributes(text, ValueKind.Int, lookUp);
            text.Append(' ');
        }
        text.Append(">\n");
        // The sections follow the numeric order of ValueKind, so reordering its members changes
        // the text. A kind outside the range from Float to Trees gets no section here.
        for (var kind = ValueKind.Float; kind <= ValueKind.Trees; kind++)
            if ((kinds & 1 << (int)kind) != 0)
                WriteSection(text, kind, tabs + 1, lookUp);
        CloseTag(text, name, tabs);
    }

    private static void OpenTag(StringBuilder text, string name, int tabs) =>
        text.Append('\t', tabs).Append('<').Append(name).Append(">\n");

    private static void CloseTag(StringBuilder text, string name, int tabs) =>
        text.Append('\t', tabs).Append("</").Append(name).Append(">\n");

    /// <summary>
    /// Sub-trees get no section tag and stand at the section's own depth. Arrays, texts and lists
    /// of trees are elements inside a section tag, one level deeper. The remaining kinds, such as
    /// floats, bools and assets, become attributes of a single closed tag.
    /// </summary>
    private void WriteSection(StringBuilder text, ValueKind kind, int tabs, AssetLookUp lookUp)
    {
        var tag = XMLName.SectionOf(kind);
        if (kind == ValueKind.Tree)
        {
            WriteEntries(text, kind, tabs, lookUp);
        }
        else if (kind is ValueKind.Ints or ValueKind.Floats or ValueKind.Bools or ValueKind.Text or ValueKind.Texts or ValueKind.Trees)
        {
            OpenTag(text, tag, tabs);
            WriteEntries(text, kind, tabs + 1, lookUp);
            CloseTag(text, tag, tabs);
        }
        else
        {
            text.Append('\t', tabs).Append('<').Append(tag);
            WriteAttributes(text, kind, lookUp);
            text.Append(" />\n");
        }
    }

    private void WriteAttributes(StringBuilder text, ValueKind kind, AssetLookUp lookUp)
    {
        foreach (ref readonly var entry in Entries)
        {
            if (entry.Kind != kind)
                continue;
            text.Append(' ').Append(XMLName.WriteKey(entry.Key)).Append("=\"");
            switch (kind)
            {
                case ValueKind.Int: WriteValue(text, entry.Get<int>()); break;
                case ValueKind.Float: WriteValue(text, entry.Get<float>()); break;
                case ValueKind.Bool: WriteValue(text, entry.Get<bool>()); break;
                // The remaining kinds are assets, which are written as their index in the look-up.
                default: WriteValue(text, AddAsset(entry, lookUp)); break;
            }
            text.Append('"');
        }
    }

    /// <summary>Adds an asset to the file's list of assets, even if it is already there, and returns its index.</summary>
    private static int AddAsset(in Entry entry, AssetLookUp lookUp) => entry.Kind switch
    {
        ValueKind.Texture => lookUp.AddTexture(entry.Get<Texture?>()),
        ValueKind.AudioClip => lookUp.AddAudioClip(entry.Get<SoundClip?>()),
        ValueKind.SceneObject => lookUp.AddTemplateObject(entry.Get<WorldObject?>()),
        ValueKind.GuiSkin => lookUp.AddGUISkin(entry.Get<GuiSkin?>()),
        ValueKind.Material => lookUp.AddMaterial(entry.Get<Material?>()),
        ValueKind.Font => lookUp.AddFont(entry.Get<Font?>()),
        ValueKind.EventAsset => lookUp.AddEventAsset(entry.Get<TarvEventAsset?>()),
        _ => lookUp.AddGeneralAsset(entry.Get<EngineObject?>()),
    };

    /// <summary>
    /// Rounding to seven digits can change a float: 1234567.75 becomes "1234568", and 12345678
    /// becomes "1.234568E+07".
    /// </summary>
    private static void WriteValue<T>(StringBuilder text, T value)
    {
        // Floats are written without negative zero and with at most seven digits, unlike in the default format of .NET.
        if (typeof(T) == typeof(float))
            text.Append(CultureInfo.InvariantCulture, $"{(float)(object)value! + 0f:G7}");
        else if (typeof(T) == typeof(bool))
            text.Append((bool)(object)value! ? "True" : "False");
        else
            text.Append(CultureInfo.InvariantCulture, $"{value}");
    }

    private void WriteEntries(StringBuilder text, ValueKind kind, int tabs, AssetLookUp lookUp)
    {
        foreach (ref readonly var entry in Entries)
        {
            if (entry.Kind != kind)
                continue;
            // Only the names of sub-trees are written as tags in this sense, as they stand
            // directly inside the node, beside the section tags.
            var name = XMLName.WriteKey(entry.Key, isTag: kind == ValueKind.Tree);
            switch (kind)
            {
                case ValueKind.Ints: WriteArray(text, name, entry.Get<int[]>(), tabs); break;
                case ValueKind.Floats: WriteArray(text, name, entry.Get<float[]>(), tabs); break;
                case ValueKind.Bools: WriteArray(text, name, entry.Get<bool[]>(), tabs); break;
                case ValueKind.Text: WriteText(text, name, entry.Get<string?>(), tabs); break;
                // A sub-tree that is null writes nothing, not even its key.
                case ValueKind.Tree: entry.Get<DataObject?>()?.WriteNode(text, name, tabs, lookUp); break;
                case ValueKind.Texts: WriteTexts(text, name, entry.Get<string?[]>(), tabs); break;
                case ValueKind.Trees: WriteTrees(text, name, entry.Get<DataObject?[]>(), tabs, lookUp); break;
            }
        }
    }

    /// <summary>
    /// Writes the values bare inside one tag: 1, 2 and 3 under the key "a" give &lt;a 1 2 3 /&gt;,
    /// and an empty array gives &lt;a /&gt;.
    /// </summary>
    private static void WriteArray<T>(StringBuilder text, string name, T[] values, int tabs)
    {
        text.Append('\t', tabs).Append('<').Append(name);
        foreach (var value in values)
            WriteValue(text.Append(' '), value);
        text.Append(" />\n");
    }

    /// <summary>
    /// Null is written like an empty string, so the text doesn't tell the two apart.
    /// </summary>
    private static void WriteText(StringBuilder text, string name, string? value, int tabs) =>
        text.Append('\t', tabs).Append('<').Append(name).Append('>')
            .Append(XMLName.CDATA_OPEN).Append(XMLName.WriteText(value ?? "")).Append(XMLName.CDATA_CLOSE)
            .Append("</").Append(name).Append(">\n");

    /// <summary>
    /// Names each text after its position, starting at 0. Null texts are written too, so the later
    /// ones keep their positions.
    /// </summary>
    private static void WriteTexts(StringBuilder text, string name, string?[] values, int tabs)
    {
        OpenTag(text, name, tabs);
        for (var i = 0; i < values.Length; i++)
            WriteText(text, Position(i), values[i], tabs + 1);
        CloseTag(text, name, tabs);
    }

    private static void WriteTrees(StringBuilder text, string name, DataObject?[] trees, int tabs, AssetLookUp lookUp)
    {
        OpenTag(text, name, tabs);
        // A null tree leaves an empty element, so that later trees keep their positions: with a
        // null at 1, the third tree is still written as 2. An empty tree differs from it only by
        // the line break between its tags.
        for (var i = 0; i < trees.Length; i++)
            if (trees[i] is { } tree)
                tree.WriteNode(text, Position(i), tabs + 1, lookUp);
            else
                text.Append('\t', tabs + 1).Append(CultureInfo.InvariantCulture, $"<{i}></{i}>\n");
        CloseTag(text, name, tabs);
    }

    private static string Position(int index) => index.ToString(CultureInfo.InvariantCulture);
}
