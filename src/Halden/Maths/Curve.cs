using System;

namespace Halden;

/// <summary>A point on a <see cref="Curve"/>. The tangents are the slopes of the curve just before and just after this point.</summary>
public readonly record struct CurveKey(float Time, float Value, float InTangent = 0, float OutTangent = 0);

/// <summary>
/// A value that changes over time. The curve runs through its keys and follows their tangents (Hermite). It is constant before the first
/// key and after the last one. Without keys, the value is 0.
/// </summary>
public sealed class Curve
{
    public Curve(params CurveKey[] keys)
    {
        Keys = keys;
        Array.Sort(Keys, (a, b) => a.Time.CompareTo(b.Time));
    }

    public CurveKey[] Keys { get; }

    /// <summary>The time of the last key.</summary>
    public float Length => Keys.Length == 0 ? 0 : Keys[^1].Time;

    public static Curve Line(float fromTime, float from, float toTime, float to)
    {
        var rise = toTime == fromTime ? 0 : (to - from) / (toTime - fromTime);
        return new(new CurveKey(fromTime, from, rise, rise), new CurveKey(toTime, to, rise, rise));
    }

    /// <summary>Returns a curve that is flat at both ends.</summary>
    public static Curve EaseInOut(float fromTime, float from, float toTime, float to) =>
        new(new CurveKey(fromTime, from), new CurveKey(toTime, to));

    public float At(float time)
    {
        if (Keys.Length == 0)
            return 0;
        if (time <= Keys[0].Time)
            return Keys[0].Value;
        for (var i = 1; i < Keys.Length; i++)
            if (time < Keys[i].Time)
                return Between(Keys[i - 1], Keys[i], time);
        return Keys[^1].Value;
    }

    private static float Between(CurveKey a, CurveKey b, float time)
    {
        var span = b.Time - a.Time;
        // An infinite tangent means a step: the value stays the same and jumps at the next key.
        if (float.IsInfinity(a.OutTangent) || float.IsInfinity(b.InTangent))
            return a.Value;
        var t = (time - a.Time) / span;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.OutTangent
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.InTangent;
    }
}
