using System;
using System.Globalization;
using System.Numerics;

namespace Halden;

/// <summary>Makes numbers look the same on every machine, while texts are still sorted by the rules of the player's language.</summary>
public static class Culture
{
    /// <summary>Returns a number in its plain form, with at most seven digits unless it is whole: 2.5, 0.3333333, 12000000.</summary>
    public static string Text(float value) =>
        value.ToString(float.IsInteger(value) && MathF.Abs(value) < 1e12f ? "F0" : "G7", CultureInfo.InvariantCulture);

    public static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>Returns a vector with one decimal for each number: (1.0, 2.5, -3.0).</summary>
    public static string Text(Vector3 value) => string.Create(CultureInfo.InvariantCulture, $"({value.X:F1}, {value.Y:F1}, {value.Z:F1})");

    /// <summary>Makes the current thread write numbers with a decimal point, even if the system's language uses a comma.</summary>
    internal static void Settle()
    {
        var system = CultureInfo.CurrentCulture;
        if (system.NumberFormat == NumberFormatInfo.InvariantInfo)
            return;
        var culture = (CultureInfo)system.Clone();
        culture.NumberFormat = NumberFormatInfo.InvariantInfo;
        CultureInfo.CurrentCulture = culture;
    }
}
