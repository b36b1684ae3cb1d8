using System;

namespace TarvFramework;

// Renumbers the codes in texts that name definitions: "#item.name12#".
public static partial class DataHelper
{
    public static void RemoveFromString(ref string text, TarvDataType type, int index, int index2) => throw new NotImplementedException();

    /// <param name="count">How many definitions there are now.</param>
    public static void RemoveFromString2(ref string text, string[] code, int index, int count) => throw new NotImplementedException();

    public static void SwapInString(ref string text, TarvDataType type, bool down, int index, int index2) => throw new NotImplementedException();

    public static void SwapInString2(ref string text, string[] code, int index, int index2) => throw new NotImplementedException();
}
