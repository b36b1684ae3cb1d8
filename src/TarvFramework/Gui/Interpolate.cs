using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>How a value moves from its start to its end. Stored by number.</summary>
public enum EaseType
{
    Linear = 0, EaseInQuad = 1, EaseOutQuad = 2, EaseInOutQuad = 3, EaseInCubic = 4, EaseOutCubic = 5, EaseInOutCubic = 6,
    EaseInQuart = 7, EaseOutQuart = 8, EaseInOutQuart = 9, EaseInQuint = 10, EaseOutQuint = 11, EaseInOutQuint = 12,
    EaseInSine = 13, EaseOutSine = 14, EaseInOutSine = 15, EaseInExpo = 16, EaseOutExpo = 17, EaseInOutExpo = 18,
    EaseInCirc = 19, EaseOutCirc = 20, EaseInOutCirc = 21,
}

/// <summary>An easing function: the value at a time, between <paramref name="start"/> and as far from there as the distance.</summary>
public delegate float Function(float start, float distance, float elapsedTime, float duration);

/// <summary>The easing functions.</summary>
public static class Interpolate
{
    /// <summary>None for a number that is no type.</summary>
    public static Function? Ease(EaseType type) => throw new NotImplementedException();

    public static float Ease(Function ease, float start, float distance, float elapsedTime, float duration) =>
        ease(start, distance, elapsedTime, duration);

    public static Vector2 Ease(Function ease, Vector2 start, Vector2 distance, float elapsedTime, float duration) =>
        new(ease(start.X, distance.X, elapsedTime, duration), ease(start.Y, distance.Y, elapsedTime, duration));

    public static Vector3 Ease(Function ease, Vector3 start, Vector3 distance, float elapsedTime, float duration) =>
        new(ease(start.X, distance.X, elapsedTime, duration), ease(start.Y, distance.Y, elapsedTime, duration), ease(start.Z, distance.Z, elapsedTime, duration));

    /// <summary>Turns by Euler angles.</summary>
    public static Quaternion Ease(Function ease, Quaternion begin, Quaternion end, float elapsedTime, float duration) => throw new NotImplementedException();
}
