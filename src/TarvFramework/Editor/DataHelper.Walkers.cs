using System.Collections.Generic;

namespace TarvFramework;

// Walks all fields of a definition, and of those inside it, by their marks.
public static partial class DataHelper
{
    public static void DataAdded(object instance, TarvDataType type, int index) => new ListAddition(type, index).Follow(instance);

    public static void DataRemoved(object instance, TarvDataType type, int index, int index2) => new ListRemoval(type, index, index2).Follow(instance);

    public static void DataMoved(object instance, TarvDataType type, bool down, int index, int index2) =>
        new ListMove(type, down, index, index2).Follow(instance);

    /// <summary>What an index becomes when the entry at another one has moved.</summary>
    public static void SwapIndex(ref int value, int index, bool down)
    {
        var next = down ? index + 1 : index - 1;
        value = value == index ? next : value == next ? index : value;
    }

    /// <summary>What named the removed entry names the first one then.</summary>
    internal static int AfterRemoval(int value, int index) => value == index ? 0 : value > index ? value - 1 : value;

    /// <summary>An entry at either end stays where it is.</summary>
    public static void SwapArrayList<T>(List<T> list, int index, bool down)
    {
        var next = down ? index + 1 : index - 1;
        if (index >= 0 && index < list.Count && next >= 0 && next < list.Count)
            (list[index], list[next]) = (list[next], list[index]);
    }
}
