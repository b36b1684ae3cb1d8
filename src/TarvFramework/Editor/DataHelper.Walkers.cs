using System.Collections.Generic;

namespace TarvFramework;

// These methods correct the indexes in all fields of an object, and of the objects inside it, after a list of definitions has changed.
// The attributes on the fields tell which of them hold indexes.
public static partial class DataHelper
{
    public static void DataAdded(object instance, TarvDataType type, int index) => new ListAddition(type, index).Follow(instance);

    public static void DataRemoved(object instance, TarvDataType type, int index, int index2) => new ListRemoval(type, index, index2).Follow(instance);

    public static void DataMoved(object instance, TarvDataType type, bool down, int index, int index2) =>
        new ListMove(type, down, index, index2).Follow(instance);

    /// <summary>
    /// Corrects a stored index after the entry at <paramref name="index"/> has changed places with a neighbour: the next entry if
    /// <paramref name="down"/> is true, otherwise the previous one.
    /// </summary>
    public static void SwapIndex(ref int value, int index, bool down)
    {
        var next = down ? index + 1 : index - 1;
        value = value == index ? next : value == next ? index : value;
    }

    /// <summary>
    /// Returns the new value of a stored index after the entry at <paramref name="index"/> was removed. An index of that entry becomes 0.
    /// </summary>
    internal static int AfterRemoval(int value, int index) => value == index ? 0 : value > index ? value - 1 : value;

    /// <summary>Moves an entry up or down by one place. Does nothing if the entry is already at that end of the list.</summary>
    public static void SwapArrayList<T>(List<T> list, int index, bool down)
    {
        var next = down ? index + 1 : index - 1;
        if (index >= 0 && index < list.Count && next >= 0 && next < list.Count)
            (list[index], list[next]) = (list[next], list[index]);
    }
}
