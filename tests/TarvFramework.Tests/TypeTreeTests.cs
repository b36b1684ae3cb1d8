/*
 * Builds a small project of item types for each test and asks the started game how these types are
 * nested. Start fills the table of types, and the tests read them back through Tarv.ItemTypes. The
 * table holds a proper chain, a type that is its own parent and a circle of two.
 */
using System.Collections.Generic;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class TypeTreeTests
{
    /// <summary>Sabres are a type of sword, and swords a type of weapon.</summary>
    private const int Weapons = 1, Swords = 2, Sabres = 3;

    /// <summary>Two types that are each other's parent. An author could enter that by mistake.</summary>
    private const int Hen = 4, Egg = 5;

    /// <summary>
    /// The place in this array is the type's ID, so the order has to match the constants: entry 4
    /// is below 5, and entry 5 below 4.
    /// </summary>
    private static void Start(World world) => new ProjectBuilder().With<ItemTypesSettings>(settings => settings.data =
    [
        new("Own parent") { isSubType = true }, new("Weapons"), Below(Weapons), Below(Swords), Below(Egg), Below(Hen),
    ]).Start(world);

    private static ItemType Below(int parent) => new("Type") { isSubType = true, parentTypeID = parent };

    [Theory]
    [InlineData(-1, Weapons, Weapons, Weapons)]
    [InlineData(-2, Weapons, Swords, Sabres)]
    [InlineData(Weapons, Weapons, Swords, Swords)]
    [InlineData(Swords, null, Swords, Sabres)]
    [InlineData(Sabres, null, null, Sabres)]
    [InlineData(0, null, null, null)]
    public void AMenuListsTheTypesOfOneLevel(int parent, params int?[] shown)
    {
        using var world = World.Create();
        Start(world);
        foreach (var type in new[] { Weapons, Swords, Sabres })
        {
            var list = new List<int>();
            Tarv.ItemTypes.Get(type).AddTypeToList(parent, list);
            // The second call must not add the type again.
            Tarv.ItemTypes.Get(type).AddTypeToList(parent, list);
            Assert.Equal(shown[type - Weapons] is { } one ? [one] : [], list);
        }
    }

    [Fact]
    public void PathsBeginAtTheRootAndCircularTypesDoNotLoopForEver()
    {
        using var world = World.Create();
        Start(world);
        var (weapons, sabres) = (Tarv.ItemTypes.Get(Weapons), Tarv.ItemTypes.Get(Sabres));

        Assert.Equal([Weapons, Swords, Sabres], sabres.GetTypePath());
        Assert.True(sabres.IsSubTypeOf(Weapons));
        Assert.False(sabres.IsSubTypeOf(Sabres));
        Assert.False(weapons.IsSubTypeOf(-1));
        Assert.True(weapons.HasSubTypes());
        Assert.False(sabres.HasSubTypes());
        // A type that names itself as its parent counts as a root.
        Assert.Equal(-1, Tarv.ItemTypes.Get(0).ParentType);
        // The circle ends the path before Hen would appear a second time.
        Assert.Equal([Egg, Hen], Tarv.ItemTypes.Get(Hen).GetTypePath());
    }
}
