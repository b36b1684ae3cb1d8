using System;

namespace TarvFramework;

/// <summary>
/// Makes what stands once for each entry of another section, as the default of a definition's array: a factor for each
/// status value. That section must load before the definition's own.
/// </summary>
public static class PerEntry
{
    public static T[] New<T>(TarvDataType of) where T : new()
    {
        var all = new T[Tarv.Count(of)];
        for (var i = 0; i < all.Length; i++)
            all[i] = new();
        return all;
    }

    public static T[] Of<T>(TarvDataType of, T value)
    {
        var all = new T[Tarv.Count(of)];
        Array.Fill(all, value);
        return all;
    }

    /// <param name="known">For the first entries. The project can hold fewer than the list has by now, or more.</param>
    public static T[] Of<T>(TarvDataType of, T value, T[] known)
    {
        var all = Of(of, value);
        Array.Copy(known, all, Math.Min(known.Length, all.Length));
        return all;
    }
}
