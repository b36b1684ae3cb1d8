using System;

namespace TarvFramework;

/// <summary>
/// Creates arrays with one element for each entry of a section, for example a factor for each status value. That section
/// must already be loaded. Otherwise the arrays are empty.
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

    /// <param name="known">The values of the first entries. The other entries get
    /// <paramref name="value"/>. Surplus values are ignored.</param>
    public static T[] Of<T>(TarvDataType of, T value, T[] known)
    {
        var all = Of(of, value);
        Array.Copy(known, all, Math.Min(known.Length, all.Length));
        return all;
    }
}
