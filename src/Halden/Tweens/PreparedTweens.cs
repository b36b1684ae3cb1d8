using System;
using System.Numerics;

namespace Halden;

/// <summary>Shakes that are set up in a scene. A script starts each of them by its name, with <see cref="Restart"/>.</summary>
[MenuPath("Halden/Prepared Tweens")]
public sealed class PreparedTweens : Script
{
    public PreparedShake[] shakes = [];

    /// <summary>Starts the shake with this name from the beginning. Does nothing if there is none.</summary>
    public void Restart(string id)
    {
        foreach (var shake in shakes)
            if (shake.id == id)
                shake.Restart(Transform);
    }
}

[Stored]
public sealed class PreparedShake
{
    public string id = "";

    /// <summary>Maximum distance from the object's place, along each axis.</summary>
    public Vector3 strength = new(0.1f);
    public float seconds = 0.5f;

    /// <summary>The number of swings per second.</summary>
    public int vibrato = 10;

    /// <summary>How much the directions of the swings vary, in degrees. With 0, the object swings to and fro along a single line.</summary>
    public float randomness = 90;

    /// <summary>Whether the swings get smaller and smaller.</summary>
    public bool fadeOut = true;
    public bool realTime;

    private const int MaxThrows = 10000;

    private Tween? running;

    /// <summary>
    /// How far the shake has currently moved the object from its place. Each step of the shake
    /// removes this offset before it adds a new one.
    /// </summary>
    private Vector3 thrown;

    internal Tween Restart(Transform target)
    {
        // The old shake stops before its end, and leaves the object a little beside its place. The new shake removes this offset.
        running?.Cancelled = true;
        var throws = Throws(Math.Clamp((int)(vibrato * seconds), 2, MaxThrows));
        return running = Tweens.Start(new Tween(target, seconds, share =>
        {
            var at = share * (throws.Length - 1);
            var last = Math.Min((int)at, throws.Length - 2);
            var now = Vector3.Lerp(throws[last], throws[last + 1], at - last);
            target.LocalPosition = target.LocalPosition + now - thrown;
            thrown = now;
        }, Ease.Linear, realTime));
    }

    private Vector3[] Throws(int count)
    {
        var throws = new Vector3[count + 2];
        var angle = Chance.Float(0, 360);
        for (var i = 1; i <= count; i++)
        {
            angle += 180 + Chance.Float(-randomness, randomness);
            var reach = fadeOut ? 1 - (i - 1f) / count : 1;
            var (sin, cos) = MathF.SinCos(angle * Maths.ToRadians);
            throws[i] = strength * new Vector3(cos, sin, cos * sin) * reach;
        }
        return throws;
    }
}
