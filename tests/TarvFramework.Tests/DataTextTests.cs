using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>The text form of data trees: what is written, and how damaged texts are read.</summary>
public class DataTextTests
{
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
    public void ATreeIsWrittenInItsLayoutAndReadBackEqual()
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

        // A missing element comes back as an empty tree, which is written with a line break.
        var back = file.ToDataObject();
        Assert.Equal(Demo.Replace("<1></1>", "<1>\n\t\t\t</1>"), Write(back));
        Texture? read = null;
        back.Get("icon", ref read);
        Assert.Same(icon, read);
        Assert.Empty(EngineLog.Lines);
    }
}
