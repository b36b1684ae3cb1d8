/*
 * Builds one tree of weapon definitions and measures three directions: tree to text, text to tree,
 * and tree to objects. Make prepares the tree and both texts once, so that each benchmark measures
 * just its own step. For writing and reading, the methods that use .NET's XML classes are the
 * baseline of their category. PrintKeptMemory works apart from BenchmarkDotNet: it makes its own
 * instance, calls Make itself and prints what parsing allocates and keeps.
 */
using System;
using System.Globalization;
using System.IO;
using System.Text;
using System.Xml;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using Halden;
using TarvFramework;

/// <summary>
/// Compares how long it takes to write and read 10,000 definitions as a data tree, and as an XML document with .NET's classes.
/// .NET's XML reader does less, since it only returns texts.
/// </summary>
[MemoryDiagnoser, CategoriesColumn, GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory)]
public class DataBenchmark
{
    private const int Count = 10_000;

    private DataObject tree = null!;
    private string text = "", xml = "";
    private World world = null!;

    [GlobalSetup]
    public void Make()
    {
        world = World.Create();
        tree = new DataObject();
        var entries = new DataObject[Count];
        for (var i = 0; i < Count; i++)
            entries[i] = Definition(i).GetData();
        tree.Set("data", entries);
        // The tree must be complete by now, since both methods write it. The reading benchmarks
        // thus parse exactly what the writing ones produce.
        text = Write();
        xml = WriteXml();
        Console.WriteLine($"{text.Length / 1e6:0.0} MB of text, {xml.Length / 1e6:0.0} MB of XML");
    }

    [GlobalCleanup]
    public void Clean() => world.Dispose();

    /// <summary>
    /// Derives varied but repeatable values from the number. For example, 9 gives price 90, level
    /// 9, weight 1.5 + 2 * 0.25 = 2, one-handed, and the bonuses 4, 0, -3 and 12.
    /// </summary>
    private static Weapon Definition(int i) => new()
    {
        name = $"Weapon {i}", description = "A blade of folded steel, light enough for one hand.",
        price = i * 10, level = i % 50, weight = 1.5f + i % 7 * 0.25f, twoHanded = i % 2 == 0,
        bonuses = [i % 5, 0, -3, 12], chance = new() { from = 0.1f, to = 75.5f }, costs = [new() { from = i }, new()],
    };

    [Benchmark, BenchmarkCategory("write")]
    public string Write() => tree.GetDataFile("weapons", false).GetXML();

    [Benchmark(Baseline = true), BenchmarkCategory("write")]
    public string WriteXml()
    {
        var target = new StringBuilder();
        // The writer buffers its output. The block disposes of it, and thereby flushes it, before
        // the text is taken from the target.
        using (var writer = XmlWriter.Create(target, new() { Indent = true, IndentChars = "\t", NewLineChars = "\n", OmitXmlDeclaration = true }))
            WriteNode(writer, "weapons", tree);
        return target.ToString();
    }

    /// <summary>
    /// Writes a node and, by calling itself, the nodes below it. Integers become attributes of the
    /// node's own element, so they must come first: XmlWriter accepts no attributes once an element
    /// has content. The other simple values go into child elements named after their type, which
    /// are left out if the node returns null for that type.
    /// </summary>
    private static void WriteNode(XmlWriter writer, string name, DataObject node)
    {
        writer.WriteStartElement(name);
        foreach (var (key, value) in node.GetData<int>() ?? [])
            writer.WriteAttributeString(key, value.ToString(CultureInfo.InvariantCulture));
        if (node.GetData<float>() is { } floats)
        {
            writer.WriteStartElement("_float");
            foreach (var (key, value) in floats)
                writer.WriteAttributeString(key, value.ToString("G7", CultureInfo.InvariantCulture));
            writer.WriteEndElement();
        }
        if (node.GetData<bool>() is { } bools)
        {
            writer.WriteStartElement("_bool");
            foreach (var (key, value) in bools)
                writer.WriteAttributeString(key, value ? "True" : "False");
            writer.WriteEndElement();
        }
        if (node.GetArrayData<int>() is { } arrays)
        {
            writer.WriteStartElement("_intarrays");
            // Joins the numbers with spaces, so the bonuses of weapon 9 become "4 0 -3 12".
            foreach (var (key, values) in arrays)
                writer.WriteElementString(key, string.Join(' ', values));
            writer.WriteEndElement();
        }
        if (node.GetData<string>() is { } texts)
        {
            writer.WriteStartElement("_string");
            foreach (var (key, value) in texts)
            {
                writer.WriteStartElement(key);
                writer.WriteCData(value);
                writer.WriteEndElement();
            }
            writer.WriteEndElement();
        }
        // A single child node is written under its own key, without an element around it for the
        // type. Nodes in lists have no key of their own, so they are all called "e" inside the
        // element of their list.
        foreach (var (key, part) in node.GetData<DataObject>() ?? [])
            WriteNode(writer, key, part);
        if (node.GetArrayData<DataObject>() is { } lists)
        {
            writer.WriteStartElement("_subarrays");
            foreach (var (key, parts) in lists)
            {
                writer.WriteStartElement(key);
                foreach (var part in parts)
                    WriteNode(writer, "e", part);
                writer.WriteEndElement();
            }
            writer.WriteEndElement();
        }
        writer.WriteEndElement();
    }

    [Benchmark, BenchmarkCategory("read")]
    public DataObject Read() => new XMLParser(text).Parse();

    [Benchmark(Baseline = true), BenchmarkCategory("read")]
    public int ReadXml()
    {
        // Adding up the lengths makes the reader supply each name and value. Returning the sum
        // keeps this work from being optimized away.
        var letters = 0;
        using var reader = XmlReader.Create(new StringReader(xml), new() { IgnoreWhitespace = true });
        while (reader.Read())
        {
            letters += reader.Name.Length + reader.Value.Length;
            // Read doesn't stop at attributes, so they need a loop of their own. Without it, the
            // integers would be skipped.
            while (reader.MoveToNextAttribute())
                letters += reader.Name.Length + reader.Value.Length;
        }
        return letters;
    }

    /// <summary>Fills definitions from trees of data. The fields of each class are looked up only once.</summary>
    [Benchmark, BenchmarkCategory("fill")]
    public object Fill()
    {
        var made = new Weapon[Count];
        // Uses the key under which Make has stored the definitions.
        var entries = tree.GetFileArray("data")!;
        for (var i = 0; i < made.Length; i++)
            (made[i] = new Weapon()).SetData(entries[i]!);
        return made;
    }

    /// <summary>Prints how much memory is allocated while text is parsed, and how much of it the resulting data keeps.</summary>
    public static void PrintKeptMemory()
    {
        var benchmark = new DataBenchmark();
        benchmark.Make();
        // Parses once without measuring, so that memory allocated only on first use doesn't count.
        new XMLParser(benchmark.text).Parse();
        // Collects garbage first, so that the difference below contains what the new tree keeps,
        // not what earlier work left behind.
        var before = GC.GetTotalMemory(forceFullCollection: true);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var read = new XMLParser(benchmark.text).Parse();
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        var kept = GC.GetTotalMemory(forceFullCollection: true) - before;
        Console.WriteLine($"Reading allocates {allocated / 1e6:0.0} MB, the tree keeps {kept / 1e6:0.0} MB: {(double)allocated / kept:0.00} times.");
        // Keeps the tree reachable until here. Otherwise the collection above could already remove
        // it, and the kept memory would appear far too small.
        GC.KeepAlive(read);
    }

    /// <summary>
    /// Has fields of each kind that WriteNode distinguishes: texts, integers, a float, a bool, an
    /// array of integers, a nested object and an array of objects.
    /// </summary>
    public class Weapon : BaseData
    {
        public string name = "", description = "";
        public int price, level;
        public float weight;
        public bool twoHanded;
        public int[] bonuses = [];
        public Span chance = new();
        public Span[] costs = [];
    }

    public class Span : BaseData
    {
        public float from, to;
    }
}
