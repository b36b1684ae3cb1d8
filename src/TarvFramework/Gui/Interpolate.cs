using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// How the speed changes while a value moves from its start to its end. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum EaseType
{
    Linear = 0, EaseInQuad = 1, EaseOutQuad = 2, EaseInOutQuad = 3, EaseInCubic = 4, EaseOutCubic = 5, EaseInOutCubic = 6,
    EaseInQuart = 7, EaseOutQuart = 8, EaseInOutQuart = 9, EaseInQuint = 10, EaseOutQuint = 11, EaseInOutQuint = 12,
    EaseInSine = 13, EaseOutSine = 14, EaseInOutSine = 15, EaseInExpo = 16, EaseOutExpo = 17, EaseInOutExpo = 18,
    EaseInCirc = 19, EaseOutCirc = 20, EaseInOutCirc = 21,
}

/// <summary>
/// An easing function. Returns where a value is after <paramref name="elapsedTime"/>, if it begins at
/// <paramref name="start"/> and covers the distance within the duration.
/// </summary>
public delegate float Function(float start, float distance, float elapsedTime, float duration);

/// <summary>
/// The easing functions. After the duration, they return the end value. Only exponential functions that slow
/// down miss it, by up to a thousandth of the distance.
/// </summary>
public static class Interpolate
{
    private static readonly Function[] functions = Array.ConvertAll(Enum.GetValues<EaseType>(), Make);

    /// <summary>Returns the function for a type, or null if the type is unknown.</summary>
    public static Function? Ease(EaseType type) => Enum.IsDefined(type) ? functions[(int)type] : null;

    public static float Ease(Function ease, float start, float distance, float elapsedTime, float duration) =>
        ease(start, distance, elapsedTime, duration);

    public static Vector2 Ease(Function ease, Vector2 start, Vector2 distance, float elapsedTime, float duration) =>
        new(ease(start.X, distance.X, elapsedTime, duration), ease(start.Y, distance.Y, elapsedTime, duration));

    public static Vector3 Ease(Function ease, Vector3 start, Vector3 distance, float elapsedTime, float duration) =>
        new(ease(start.X, distance.X, elapsedTime, duration), ease(start.Y, distance.Y, elapsedTime, duration), ease(start.Z, distance.Z, elapsedTime, duration));

    // Functions that turn a vector or a transform into a position, for code that works with either.

    public static Vector3 Identity(Vector3 v) => v;

    public static Vector3 TransformDotPosition(Transform t) => t.Position;

    /// <summary>Returns the rotation after the elapsed time. Each Euler angle turns in its shorter direction.</summary>
    public static Quaternion Ease(Function ease, Quaternion begin, Quaternion end, float elapsedTime, float duration)
    {
        var (from, to) = (Maths.ToEuler(begin), Maths.ToEuler(end));
        var distance = new Vector3(Turn(to.X - from.X), Turn(to.Y - from.Y), Turn(to.Z - from.Z));
        return Maths.FromEuler(Ease(ease, from, distance, elapsedTime, duration));
    }

    /// <summary>
    /// Returns the shorter of the two turns that lead to the same angle, in degrees. The limit is 190 instead of 180,
    /// since rounding errors could otherwise reverse a half turn.
    /// </summary>
    private static float Turn(float angle) => angle < -190 ? angle + 360 : angle >= 190 ? angle - 360 : angle;

    private static Function Make(EaseType type) => (start, distance, elapsedTime, duration) =>
        start + distance * At(type, duration <= 0 || elapsedTime > duration ? 1 : elapsedTime / duration);

    /// <summary>Returns which share of the distance has been covered after a share of the time. Both shares are from 0 to 1.</summary>
    private static float At(EaseType type, float time)
    {
        if (type == EaseType.Linear)
            return time;
        var curve = ((int)type - 1) / 3;
        return (((int)type - 1) % 3) switch
        {
            0 => In(curve, time),
            1 => 1 - In(curve, 1 - time),
            _ => time < 0.5f ? In(curve, 2 * time) / 2 : 1 - In(curve, 2 - 2 * time) / 2,
        };
    }

    private static float In(int curve, float time) => curve switch
    {
        0 => time * time,
        1 => time * time * time,
        2 => time * time * time * time,
        3 => time * time * time * time * time,
        4 => 1 - MathF.Cos(time * MathF.PI / 2),
        5 => MathF.Pow(2, 10 * (time - 1)),
        _ => 1 - MathF.Sqrt(1 - time * time),
    };
}
