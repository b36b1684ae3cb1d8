/*
 * Checks the in-memory data tree, which keeps a separate keyed map for each value type. The tests
 * fill a tree through Set or SetData and read it through the Get methods, so they fix which
 * operations copy data, which share it, and what a caller's variable holds after a failed read.
 */
using System;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class DataObjectTests
{
    [Fact]
    public void AKeyHoldsOneValuePerTypeAndAbsentKeysChangeNothing()
    {
        var tree = new DataObject();
        tree.Set("a", 1);
        tree.Set("b", 2);
        // The float goes into another map than the ints, so "a" is 1.5f and an int together. The
        // later 7 replaces 1 but keeps its place before "b".
        tree.Set("a", 1.5f);
        tree.Set("a", 7);
        tree.Set("day", DateTime.MaxValue);

        Assert.Equal(["a", "b"], tree.GetData<int>()!.Select(entry => entry.Key));
        var number = 0f;
        var text = "kept";
        var day = DateTime.MinValue;
        var style = FontStyle.Bold;
        tree.Get("a", ref number);
        // No string or DateTime is stored, so these reads must leave the variables at their
        // earlier values.
        tree.Get("a", ref text);
        tree.Get("day", ref day);
        tree.Get("none", ref style);
        Assert.Equal((1.5f, "kept", DateTime.MinValue, FontStyle.Bold), (number, text, day, style));

        // Enumerations are stored as ints. Any int is accepted, even if no member of the enumeration has this value.
        tree.Get("a", ref style);
        Assert.Equal((FontStyle)7, style);
        Assert.True(tree.Contains<FontStyle>("b"));
    }

    [Fact]
    public void ArraysAreCopiedInBothDirections()
    {
        var tree = new DataObject();
        var given = new[] { 1, 2 };
        tree.Set("a", given);
        given[0] = 9;
        int[] read = [5];
        Assert.True(tree.Get("a", ref read));
        Assert.Equal([1, 2], read);
        read[0] = 9;
        Assert.Equal([1, 2], tree.GetArrayData<int>()!["a"]);
        // Unlike a failed read of a single value, this one replaces the variable, here with an
        // empty array.
        Assert.False(tree.Get("b", ref read));
        Assert.Empty(read);

        tree.Set("styles", new[] { FontStyle.Bold });
        // Single enumeration values are stored, but arrays of them are not.
        Assert.False(tree.ContainsArray<FontStyle>("styles"));
    }

    [Fact]
    public void ATreeUsesAnInstalledMapWithoutCopyingIt()
    {
        var tree = new DataObject();
        tree.Set("old", new DataObject());
        tree.Set("other", 1);
        var map = new DataMap<DataObject> { ["one"] = new() };
        tree.SetData(map);
        tree.Set("two", new DataObject());
        map["three"] = new();

        Assert.Equal(["one", "two", "three"], map.Select(entry => entry.Key));
        Assert.NotNull(tree.GetFile("three"));
        // SetData replaced the whole map of subtrees, so "old" went with the earlier one.
        Assert.Null(tree.GetFile("old"));
        tree.SetData<DataObject>(null);
        Assert.False(tree.Contains<DataObject>("one"));
        Assert.True(tree.Contains<int>("other"));
    }

    [Fact]
    public void ALargeTreeKeepsTheOrderOfItsKeys()
    {
        var tree = new DataObject();
        for (var i = 0; i < 1000; i++)
            tree.Set($"key {i}", i);
        for (var i = 0; i < 1000; i += 2)
            tree.Set($"key {i}", -i);
        Assert.Equal(Enumerable.Range(0, 1000).Select(i => i % 2 == 0 ? -i : i), tree.GetData<int>()!.Select(entry => entry.Value));
        Assert.False(tree.Contains<int>("key 1000"));
    }
}
