using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum EaseType
{
    Linear = 0, EaseInQuad = 1, EaseOutQuad = 2, EaseInOutQuad = 3, EaseInCubic = 4, EaseOutCubic = 5, EaseInOutCubic = 6,
    EaseInQuart = 7, EaseOutQuart = 8, EaseInOutQuart = 9, EaseInQuint = 10, EaseOutQuint = 11, EaseInOutQuint = 12,
    EaseInSine = 13, EaseOutSine = 14, EaseInOutSine = 15, EaseInExpo = 16, EaseOutExpo = 17, EaseInOutExpo = 18,
    EaseInCirc = 19, EaseOutCirc = 20, EaseInOutCirc = 21,
}

public delegate float Function(float start, float distance, float elapsedTime, float duration);

public class Interpolate
{
    public void Ease(EaseType type) => throw new NotImplementedException();

    public void Identity(Vector3 v) => throw new NotImplementedException();
}
