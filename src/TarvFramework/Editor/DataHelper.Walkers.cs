using System;
using System.Collections.Generic;

namespace TarvFramework;

// Walks all fields of a definition, and of those inside it, by their marks.
public static partial class DataHelper
{
    public static void DataAdded(object instance, TarvDataType type, int index) => throw new NotImplementedException();

    public static void DataRemoved(object instance, TarvDataType type, int index, int index2) => throw new NotImplementedException();

    public static void DataMoved(object instance, TarvDataType type, bool down, int index, int index2) => throw new NotImplementedException();

    /// <summary>What an index becomes when the entry at another one has moved.</summary>
    public static void SwapIndex(ref int value, int index, bool down) => throw new NotImplementedException();

    public static void SwapArrayList<T>(List<T> list, int index, bool down) => throw new NotImplementedException();
}
