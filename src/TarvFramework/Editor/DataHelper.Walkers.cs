using System.Collections.Generic;

namespace TarvFramework;

// Updates all fields of an object, and of the objects inside it, after a change in a list of definitions. The
// attributes on the fields tell which of them hold indexes.
public static partial class DataHelper
{
    public static void DataAdded(object instance, TarvDataType type, int index) => new ListAddition(type, index).Follow(instance);

    public static void DataRemoved(object instance, TarvDataType type, int index, int index2) => new ListRemoval(type, index, index2).Follow(instance);

    public static void DataMoved(object instance, TarvDataType type, bool down, int index, int index2) =>
        new ListMove(type, down, index, index2).Follow(instance);

    /// <summary>Changes a stored index after the entry at <paramref name="index"/> has moved by one place.</summary>
    public static void SwapIndex(ref int value, int index, bool down)
    {
        var next = down ? index + 1 : index - 1;
        value = value == index ? next : value == next ? index : value;
    }

    /// <summary>Returns the new value of a stored index after an entry was removed. An index of the removed entry becomes 0.</summary>
    internal static int AfterRemoval(int value, int index) => value == index ? 0 : value > index ? value - 1 : value;

    /// <summary>Moves an entry up or down by one place. Does nothing if the list ends there.</summary>
    public static void SwapArrayList<T>(List<T> list, int index, bool down)
    {
        var next = down ? index + 1 : index - 1;
        if (index >= 0 && index < list.Count && next >= 0 && next < list.Count)
            (list[index], list[next]) = (list[next], list[index]);
    }
}
