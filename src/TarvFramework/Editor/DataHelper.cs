using System;

namespace TarvFramework;

/// <summary>
/// Keeps the indexes right that definitions store of each other, when an editor changes a list. The list is changed first and
/// told here then.
/// </summary>
public static partial class DataHelper
{
    // An index of −1 means the whole list's end; a second one names a part of the definition at the first.

    public static void Added(TarvDataType type, int index = -1) => throw new NotImplementedException();

    public static void Removed(TarvDataType type, int index, int index2 = -1) => throw new NotImplementedException();

    /// <param name="down">Towards the end.</param>
    public static void Moved(TarvDataType type, bool down, int index, int index2 = -1) => throw new NotImplementedException();

    /// <summary>Appends a new definition and answers its index; −1 for what is no list.</summary>
    public static int Add(TarvDataType type) => throw new NotImplementedException();

    public static void SetStatusValueType(int index, StatusValueType type) => throw new NotImplementedException();

    public static void StatusValueMinMaxChanged(int index, int min, int max) => throw new NotImplementedException();

    public static void StatusDevelopmentLevels(int index) => throw new NotImplementedException();
}
