/*
 * Checks the text form of data trees in both directions. Most tests build a tree, turn it into a
 * data file and then text, and read it back either through that file or through a parser that sees
 * only the text. The difference matters for assets, which the text holds only as indexes. The
 * tests of damaged input also count the lines in the engine log, so each needs its own world,
 * created before any parsing.
 */
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests the text form of data trees: what is written, and how damaged texts are read.</summary>
public class DataTextTests
{
    /// <summary>
    /// The expected text, character for character. Ints are attributes of the tree's own tag, while
    /// other types have blocks whose names start with an underscore. The tabs belong to the format,
    /// and the blank line before the closing quotes supplies the final line break. An editor that
    /// converts tabs or trims blank lines would break the comparison.
    /// </summary>
    private const string Demo = """
        <demo id="3" kind="-1" >
        	<_float speed="1.5" />
        	<_bool active="True" />
        	<_intarrays>
        		<slots 1 2 />
        	</_intarrays>
        	<_string>
        		<name><![CDATA[Iron <Sword>]]></name>
        	</_string>
        	<_stringarrays>
        		<tags>
        			<0><![CDATA[a]]></0>
        			<1><![CDATA[]]></1>
        		</tags>
        	</_stringarrays>
        	<_texture2d icon="0" />
        	<stats hp="10" >
        	</stats>
        	<_subarrays>
        		<steps>
        			<0>
        				<_float wait="0.25" />
        			</0>
        			<1></1>
        		</steps>
        	</_subarrays>
        </demo>

        """;

    private static DataObject Tree<T>(string key, T value)
    {
        var tree = new DataObject();
        tree.Set(key, value);
        return tree;
    }

    private static string Write(DataObject tree, string name = "demo") => tree.GetDataFile(name, false).GetXML();

    [Fact]
    public void ATreeIsWrittenInItsFormatAndReadBackEqual()
    {
        using var world = World.Create();
        var icon = new Texture(1, 1);
        var tree = Tree("id", 3);
        tree.Set("kind", -1);
        tree.Set("speed", 1.5f);
        tree.Set("active", true);
        tree.Set("slots", new[] { 1, 2 });
        tree.Set("name", "Iron <Sword>");
        tree.Set("tags", new[] { "a", "" });
        tree.Set("icon", icon);
        tree.Set("stats", Tree("hp", 10));
        tree.Set("steps", new[] { Tree("wait", 0.25f), null });

        var file = tree.GetDataFile("demo", false);
        Assert.Equal(Demo, file.GetXML());

        // A null in a list is read back as an empty tree. An empty tree is written with a line break between its tags.
        var back = file.ToDataObject();
        Assert.Equal(Demo.Replace("<1></1>", "<1>\n\t\t\t</1>"), Write(back));
        Texture? read = null;
        back.Get("icon", ref read);
        // The text holds only icon="0". The same texture comes back because this read goes through
        // the file object made from the tree, not through a new parser.
        Assert.Same(icon, read);
        Assert.Empty(EngineLog.Lines);
    }

    [Theory]
    [InlineData(1f, "1")]
    [InlineData(-0f, "0")]
    [InlineData(-2.5f, "-2.5")]
    [InlineData(1f / 3, "0.3333333")]
    [InlineData(12345678f, "1.234568E+07")]
    [InlineData(0.0001f, "0.0001")]
    [InlineData(0.00001f, "1E-05")]
    [InlineData(float.NegativeInfinity, "-Infinity")]
    [InlineData(float.NaN, "NaN")]
    public void FloatsAreWrittenWithSevenDigitsAndAPoint(float value, string written)
    {
        using var world = World.Create();
        var text = Write(Tree("v", value));
        Assert.Contains($"<_float v=\"{written}\" />", text);

        // The start value 5 differs from all the tested values, so a read that finds nothing can't
        // pass unnoticed.
        float back = 5;
        new XMLParser(text).Parse().Get("v", ref back);
        // The expected value comes from the written text, as digits may be lost: 12345678 is
        // written as 1.234568E+07 and read back as 12345680.
        Assert.Equal(float.Parse(written, CultureInfo.InvariantCulture), back);
    }

    /// <summary>
    /// Saved games contain texts that players have typed, and use the names of scenes and item boxes as
    /// keys. No text or key may make the data unreadable.
    /// </summary>
    [Theory]
    [InlineData("Chest 1", "a]]>b")]
    [InlineData("Old Red Chest", "]]]>")]
    [InlineData("/a=\"<b>\"\n", "<_string>\n</x> & ]]")]
    [InlineData("_subarrays", "")]
    [InlineData("_audiocliparrays", "päter 刀")]
    [InlineData("", " ")]
    public void AnyKeyAndAnyTextAreReadBackUnchanged(string key, string value)
    {
        using var world = World.Create();
        // One key is used for a string, an int, two kinds of arrays, a subtree and a list of
        // subtrees. This shows that equal keys of different types don't collide, even when the key
        // looks like one of the format's own block names.
        var inner = Tree(key, value);
        inner.Set(key, 7);
        inner.Set(key, new[] { value, value });
        inner.Set(key, new[] { 1.5f });
        var tree = Tree(key, inner);
        tree.Set(key, new[] { inner });
        tree.Set("behind", true);

        var back = new XMLParser(Write(tree)).Parse();

        foreach (var read in new[] { back.GetFile(key), back.GetFileArray(key)![0] })
        {
            // The whole map is compared, so an extra or altered key fails the test as well as a
            // lost value.
            Assert.Equal([KeyValuePair.Create(key, value)], read!.GetData<string>()!);
            Assert.Equal([KeyValuePair.Create(key, 7)], read.GetData<int>()!);
            Assert.Equal([value, value], read.GetArrayData<string>()![key]);
            Assert.Equal([1.5f], read.GetArrayData<float>()![key]);
        }
        Assert.True(back.Contains<bool>("behind"));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void AMistakeInASubtreeKeepsItsParentAndWhatCameBeforeIt()
    {
        using var world = World.Create();
        // Two values here are not ints. At level="much" the enemy stops being read, which drops
        // its power, speed and sword, but the save goes on with its own speed of 4. At n="x" only
        // the first entry of the list is affected, and the second still gives 2. That makes two
        // log lines.
        var back = new XMLParser("""
            <save hp="10" >
            <enemy hp="1" level="much" power="2" ><_float speed="3" /><sword hp="5" ></sword></enemy>
            <_float speed="4" />
            <_subarrays><steps><0 n="x" ><sub></sub></0><1 n="2" ></1></steps></_subarrays>
            <friend hp="3" ></friend>
            </save>
            """).Parse();

        Assert.Equal(10, back.GetData<int>()!["hp"]);
        Assert.Equal(4, back.GetData<float>()!["speed"]);
        // Here power="2" is valid by itself, but it follows the mistake and is therefore missing.
        Assert.Equal([KeyValuePair.Create("hp", 1)], back.GetFile("enemy")!.GetData<int>()!);
        Assert.False(back.GetFile("enemy")!.Contains<float>("speed"));
        Assert.Equal(2, back.GetFileArray("steps")![1]!.GetData<int>()!["n"]);
        Assert.Equal(3, back.GetFile("friend")!.GetData<int>()!["hp"]);
        Assert.Equal(2, EngineLog.Lines.Count);
        Assert.All(EngineLog.Lines, line => Assert.StartsWith("Error while parsing XML data: ", line.Text));
    }

    /// <summary>
    /// The numbers are the expected count of ints in the root and of logged errors. A text that
    /// merely ends too early is no error, but a null text and a value that can't be read are. In
    /// the case with b="1.5", a is kept, b causes the one error, and c is no longer read. The last
    /// case gives 1 because a second root tag is ignored.
    /// </summary>
    [Theory]
    [InlineData(null, 0, 1)]
    [InlineData("", 0, 0)]
    [InlineData("<x>", 0, 0)]
    [InlineData("<x a=\"1\">", 0, 0)]                                     // an attribute must be followed by a space
    [InlineData("<x a=\"1\" >", 1, 0)]
    [InlineData("<x a=\"1\" ><_float b=\"2\"", 1, 0)]                     // the text ends inside a tag
    [InlineData("<x a=\"1\" b=\"1.5\" c=\"3\" ></x>", 1, 1)]
    [InlineData("<x a=\"1\" b c=\"3\" ></x>", 1, 1)]
    [InlineData("<x a=\"1\" ><_float b=\"1E+40\" /></x>", 1, 1)]
    [InlineData("<x a=\"1\" ><_string><n><![CDATA[never ends</n></_string></x>", 1, 1)]
    [InlineData("<x a=\"1\" > > junk </x><x b=\"2\" >", 1, 0)]
    public void ADamagedTextIsReadAsFarAsPossible(string? text, int ints, int errors)
    {
        using var world = World.Create();
        var back = new XMLParser(text).Parse();
        // A tree without ints may return null instead of an empty map, and both count as zero.
        Assert.Equal(ints, back.GetData<int>()?.Count ?? 0);
        Assert.Equal(errors, EngineLog.Lines.Count);
    }

    [Fact]
    public void AMillionNestedTagsAndAHugeTextDoNoHarm()
    {
        using var world = World.Create();
        // The tags are balanced, so the friend behind them belongs to the save and must still be
        // found. A stack overflow can't be caught in .NET and would end the whole test run, so
        // nesting must not use up the stack.
        var deep = string.Concat(Enumerable.Repeat("<a>", 1_000_000)) + string.Concat(Enumerable.Repeat("</a>", 1_000_000));
        var back = new XMLParser($"<save>{deep}<friend hp=\"3\" ></friend></save>").Parse();
        Assert.Equal(3, back.GetFile("friend")!.GetData<int>()!["hp"]);
        // The excessive depth is reported once, not once for each tag.
        Assert.Single(EngineLog.Lines);

        var watch = Stopwatch.StartNew();
        new XMLParser("<save>" + new string('>', 50_000_000) + "<a b=\"" + new string(' ', 50_000_000)).Parse();
        // This takes a second on an idle machine, and ten on a busy one. A parser that searched the rest of the
        // text again for each character would take hours.
        Assert.True(watch.Elapsed.TotalSeconds < 60, $"Reading took {watch.Elapsed}.");
    }

    [Fact]
    public void EveryAssetReferenceHasAnIndexAndMissingAssetsAreRemembered()
    {
        using var world = World.Create();
        var picture = new Texture(1, 1);
        var tree = Tree("a", picture);
        tree.Set("b", picture);
        tree.Set("c", (Texture?)null);
        var file = tree.GetDataFile("demo", false);

        // Indexes belong to references, not to assets: the same picture gets 0 and 1. A null
        // reference gets -1 and keeps its key.
        Assert.Contains("<_texture2d a=\"0\" b=\"1\" c=\"-1\" />", file.GetXML());
        Assert.True(file.ToDataObject().Contains<Texture>("c"));
        // Repeated calls return the same tree, so a change to the result is seen by later callers.
        Assert.Same(file.ToDataObject(), file.ToDataObject());
        // A parser that has only the text knows no assets, so index 0 leads nowhere and the key is
        // left out.
        Assert.False(new XMLParser(file.GetXML()).Parse().Contains<Texture>("a"));
    }
}
