using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Moves values, places and shakes over time; scaled time unless asked for real time.</summary>
public static class Tweens
{
    /// <summary>Hands a changing number to <paramref name="apply"/> in every frame, the end value included.</summary>
    public static Tween Value(EngineObject target, float from, float to, float seconds, Action<float> apply,
        Ease ease = Ease.Linear, bool realTime = false) =>
        Start(new Tween(target, seconds, share => apply(from + (to - from) * share), ease, realTime));

    public static Tween Value(EngineObject target, Vector3 from, Vector3 to, float seconds, Action<Vector3> apply,
        Ease ease = Ease.Linear, bool realTime = false) =>
        Start(new Tween(target, seconds, share => apply(from + (to - from) * share), ease, realTime));

    /// <summary>Moves to a place in the parent's space.</summary>
    public static Tween MoveLocal(Transform target, Vector3 to, float seconds, Ease ease = Ease.Linear, bool realTime = false) =>
        Value(target, target.LocalPosition, to, seconds, at => target.LocalPosition = at, ease, realTime);

    public static Tween Move(Transform target, Vector3 to, float seconds, Ease ease = Ease.Linear, bool realTime = false) =>
        Value(target, target.Position, to, seconds, at => target.Position = at, ease, realTime);

    /// <summary>Throws an object about its place, where it comes to rest at the end. Who moves it meanwhile goes on moving it.</summary>
    /// <param name="strength">The widest way along each axis.</param>
    /// <param name="vibrato">Throws in a second.</param>
    /// <param name="randomness">Degrees by which a throw leaves the line of the last one.</param>
    public static Tween Shake(Transform target, Vector3 strength, float seconds, int vibrato = 10, float randomness = 90,
        bool fadeOut = true, bool realTime = false)
    {
        var thrown = Vector3.Zero;
        return Shake(target, now => (target.LocalPosition, thrown) = (target.LocalPosition + now - thrown, now), strength, seconds, vibrato, randomness, fadeOut, realTime);
    }

    /// <param name="show">Hears how far from its place the object is now.</param>
    internal static Tween Shake(Transform target, Action<Vector3> show, Vector3 strength, float seconds, int vibrato, float randomness, bool fadeOut, bool realTime)
    {
        var throws = Throws(strength, Math.Max(2, (int)(vibrato * seconds)), randomness, fadeOut);
        return Start(new Tween(target, seconds, share =>
        {
            var at = share * (throws.Length - 1);
            var last = Math.Min((int)at, throws.Length - 2);
            show(Vector3.Lerp(throws[last], throws[last + 1], at - last));
        }, Ease.Linear, realTime));
    }

    /// <summary>Ends all tweens of an object and of its components where they are.</summary>
    public static void Cancel(EngineObject target)
    {
        while (Of(target) is { } tween)
            tween.Cancelled = true;
    }

    public static bool IsTweening(EngineObject target) => Of(target) != null;

    private static Tween? Of(EngineObject target)
    {
        var works = World.Current.Agenda.Works;
        for (var i = 0; i < works.Count; i++)
            if (works[i] is Tween { Cancelled: false } tween && ObjectOf(tween.Target) == ObjectOf(target))
                return tween;
        return null;
    }

    private static EngineObject ObjectOf(EngineObject thing) => thing.Host ?? thing;

    private static Tween Start(Tween tween)
    {
        World.Current.Agenda.Ask(tween);
        return tween;
    }

    private static Vector3[] Throws(Vector3 strength, int count, float randomness, bool fadeOut)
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
