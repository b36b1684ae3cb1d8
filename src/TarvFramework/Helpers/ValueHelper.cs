using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Stored data contains the numeric values of these enums, so they must not change.

/// <summary>How a second number changes the first. With "Log", the second number is the base of the logarithm.</summary>
public enum FormulaOperator { Add = 0, Sub = 1, Multiply = 2, Divide = 3, Modulo = 4, PowerOf = 5, Log = 6, Set = 7 }

public enum SimpleOperator { Add = 0, Sub = 1, Set = 2 }

public enum ValueCheck { IsEqual = 0, IsLess = 1, IsGreater = 2, NotEqual = 3 }

/// <summary>
/// How to compare a value with another one, or with a range between two others. "RangeInclusive" includes
/// both ends of the range, "RangeExclusive" neither.
/// </summary>
public enum VariableValueCheck
{
    IsEqual = 0, IsLess = 1, IsGreater = 2, NotEqual = 3, RangeInclusive = 4, RangeExclusive = 5, Approximately = 6,
}

/// <summary>
/// How several numbers are combined into one. "Sub" subtracts the other numbers from the first,
/// and "Divide" divides the first by the others.
/// </summary>
public enum MultiFloatValueUse { First = 0, Lowest = 1, Highest = 2, Average = 3, Add = 4, Sub = 5, Multiply = 6, Divide = 7 }

public enum Rounding { None = 0, Ceil = 1, Floor = 2, Round = 3 }

public enum EnableSelection { Enable = 0, Disable = 1, Toggle = 2 }

/// <summary>
/// Calculates with numbers and compares them. The project's data chooses the operation. An unknown operation leaves a
/// value unchanged; an unknown comparison returns false.
/// </summary>
public static class ValueHelper
{
    /// <summary>
    /// Limits a value to a range. If the minimum is greater than the maximum, values below the minimum
    /// become the minimum, and all others the maximum.
    /// </summary>
    public static void Limit(ref float value, float min, float max) => value = value < min ? min : value > max ? max : value;

    public static void Limit(ref int value, int min, int max) => value = value < min ? min : value > max ? max : value;

    /// <summary>
    /// Returns the position of a value between two bounds: 0 at the minimum, 1 at the maximum. Returns 0 if the bounds are
    /// equal. Values outside the bounds give less than 0 or more than 1.
    /// </summary>
    public static float GetPercent(float value, float minValue, float maxValue) =>
        maxValue == minValue ? 0 : (value - minValue) / (maxValue - minValue);

    /// <summary>Returns an index that is wrapped around at both ends of a list: −1 becomes the last index.</summary>
    public static int Wrap(int index, int count) => (index % count + count) % count;

    /// <summary>Adds or subtracts 360 once if an angle isn't between 0 and 360.</summary>
    public static void SecureRotation(ref float value) => value += value < 0 ? 360 : value > 360 ? -360 : 0;

    /// <summary>Adds or subtracts 360 once if an angle isn't between −180 and 180.</summary>
    public static void SecureRotation2(ref float value) => value += value < -180 ? 360 : value > 180 ? -360 : 0;

    /// <summary>Brings any angle into the range from 0 to 360, without 360 itself.</summary>
    public static void ToAngle(ref float value)
    {
        if (value >= 360)
            value -= 360 * (int)(value / 360);
        else if (value < 0)
            value += 360 * (int)MathF.Ceiling(value / -360);
    }

    /// <summary>
    /// Removes full turns from an angle that has passed 36,000 or −36,000 degrees. An angle that kept growing would become imprecise.
    /// </summary>
    public static void ToHighValueAngle(ref float value)
    {
        if (value >= 36000)
            value -= 36000 * (int)(value / 36000);
        else if (value < -36000)
            value += 36000 * (int)(value / -36000);
    }

    /// <summary>Returns the direction of an angle: 0 for north, 1 for east, 2 for south, 3 for west.</summary>
    public static int Get4Directional(float rotation) => Sector(rotation, 4);

    /// <summary>Returns the direction of an angle as one of eight: 0 for north, then clockwise.</summary>
    public static int Get8Directional(float rotation) => Sector(rotation, 8);

    private static int Sector(float rotation, int count)
    {
        ToAngle(ref rotation);
        var size = 360f / count;
        return (int)((rotation + size / 2) / size) % count;
    }

    public static void Enable(ref bool value, EnableSelection enable) => value = enable switch
    {
        EnableSelection.Enable => true,
        EnableSelection.Disable => false,
        EnableSelection.Toggle => !value,
        _ => value,
    };

    public static float GetCurveDuration(Curve? curve) => curve?.Length ?? 0;

    public static Rect RecalculateRect(Rect rect, float factorX, float factorY) =>
        new(rect.X * factorX, rect.Y * factorY, rect.Width * factorX, rect.Height * factorY);

    public static Vector4 RecalculateVector4(Vector4 vector, float factorX, float factorY) =>
        vector * new Vector4(factorX, factorY, factorX, factorY);

    public static Vector2 RecalculateVector2(Vector2 vector, float factorX, float factorY) => vector * new Vector2(factorX, factorY);

    /// <summary>Enlarges a rectangle. The padding's x, y, z and w are for the left, top, right and bottom.</summary>
    public static void RectAddPadding(ref Rect rect, Vector4 padding) =>
        rect = Rect.FromEdges(rect.XMin - padding.X, rect.YMin - padding.Y, rect.XMax + padding.Z, rect.YMax + padding.W);

    public static void RectRemovePadding(ref Rect rect, Vector4 padding) => RectAddPadding(ref rect, -padding);

    /// <summary>Rounds a value in the given way. "Round" turns halves into the nearest even number: 2.5 becomes 2.</summary>
    public static float GetRounded(float value, Rounding rounding) => rounding switch
    {
        Rounding.Ceil => MathF.Ceiling(value),
        Rounding.Floor => MathF.Floor(value),
        Rounding.Round => MathF.Round(value),
        _ => value,
    };

    public static void UseOperator(ref float result, float value, FormulaOperator formulaOperator) => result = formulaOperator switch
    {
        FormulaOperator.Add => result + value,
        FormulaOperator.Sub => result - value,
        FormulaOperator.Multiply => result * value,
        FormulaOperator.Divide => value == 0 ? result : result / value,
        FormulaOperator.Modulo => result % value,
        FormulaOperator.PowerOf => MathF.Pow(result, value),
        FormulaOperator.Log => (float)(Math.Log(result) / Math.Log(value)),
        FormulaOperator.Set => value,
        _ => result,
    };

    /// <summary>
    /// Applies an operator to whole numbers. The operands come from data, so none may cause an
    /// exception: sums and products overflow silently.
    /// </summary>
    public static void UseOperator(ref int result, int value, FormulaOperator formulaOperator)
    {
        unchecked
        {
            result = formulaOperator switch
            {
                FormulaOperator.Add => result + value,
                FormulaOperator.Sub => result - value,
                FormulaOperator.Multiply => result * value,
                // Dividing the lowest int by −1 would throw, since the result is too large for an int.
                FormulaOperator.Divide => value == 0 ? result : value == -1 ? -result : result / value,
                FormulaOperator.Modulo => value == 0 ? result : value == -1 ? 0 : result % value,
                FormulaOperator.PowerOf => ToInt(MathF.Pow(result, value)),
                FormulaOperator.Log => ToInt((float)(Math.Log(result) / Math.Log(value))),
                FormulaOperator.Set => value,
                _ => result,
            };
        }
    }

    /// <summary>
    /// Returns the number without its fraction. Numbers outside the range of int become the nearest int, and NaN becomes 0.
    /// </summary>
    private static int ToInt(float value) => float.IsNaN(value) ? 0 : (int)Math.Clamp((double)value, int.MinValue, int.MaxValue);

    /// <summary>Returns the amount as an int. Limits it to the range of an int, so that too much money doesn't turn into a debt.</summary>
    public static int Saturated(long amount) => (int)Math.Clamp(amount, int.MinValue, int.MaxValue);

    public static void UseSimpleOperator(ref int result, int value, SimpleOperator op) =>
        result = op switch { SimpleOperator.Add => unchecked(result + value), SimpleOperator.Sub => unchecked(result - value), SimpleOperator.Set => value, _ => result };

    public static void UseSimpleOperator(ref float result, float value, SimpleOperator op) =>
        result = op switch { SimpleOperator.Add => result + value, SimpleOperator.Sub => result - value, SimpleOperator.Set => value, _ => result };

    public static bool CheckValue(float value, float checkFor, ValueCheck check) =>
        check <= ValueCheck.NotEqual && CheckVariableValue(value, checkFor, 0, (VariableValueCheck)check);

    public static bool CheckValue(int value, int checkFor, ValueCheck check) => check switch
    {
        ValueCheck.IsEqual => value == checkFor,
        ValueCheck.IsLess => value < checkFor,
        ValueCheck.IsGreater => value > checkFor,
        ValueCheck.NotEqual => value != checkFor,
        _ => false,
    };

    public static bool CheckVariableValue(float value, float checkFor, float checkFor2, VariableValueCheck check) => check switch
    {
        VariableValueCheck.IsEqual => value == checkFor,
        VariableValueCheck.IsLess => value < checkFor,
        VariableValueCheck.IsGreater => value > checkFor,
        VariableValueCheck.NotEqual => value != checkFor,
        VariableValueCheck.RangeInclusive => checkFor <= value && value <= checkFor2,
        VariableValueCheck.RangeExclusive => checkFor < value && value < checkFor2,
        VariableValueCheck.Approximately => Near.Equal(value, checkFor),
        _ => false,
    };

    /// <summary>Combines several numbers into one. Returns 0 for an empty list or an unknown operation.</summary>
    public static float GetMultiValue(List<float> values, MultiFloatValueUse type)
    {
        if (values.Count == 0 || !Enum.IsDefined(type))
            return 0;
        var result = values[0];
        switch (type)
        {
            case MultiFloatValueUse.First: return result;
            case MultiFloatValueUse.Lowest: return Choose(values, float.PositiveInfinity, (value, best) => value < best);
            case MultiFloatValueUse.Highest: return Choose(values, float.NegativeInfinity, (value, best) => value > best);
        }
        for (var i = 1; i < values.Count; i++)
            switch (type)
            {
                case MultiFloatValueUse.Average or MultiFloatValueUse.Add: result += values[i]; break;
                case MultiFloatValueUse.Sub: result -= values[i]; break;
                case MultiFloatValueUse.Multiply: result *= values[i]; break;
                case MultiFloatValueUse.Divide when values[i] != 0: result /= values[i]; break;
            }
        return type == MultiFloatValueUse.Average ? result / values.Count : result;
    }

    private static float Choose(List<float> values, float start, Func<float, float, bool> isBetter)
    {
        var best = start;
        foreach (var value in values)
            if (isBetter(value, best))
                best = value;
        return best == start ? 0 : best;
    }
}
