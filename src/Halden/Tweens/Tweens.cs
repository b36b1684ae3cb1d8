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
        bool fadeOut = true, bool realTime = false) =>
        new PreparedShake { strength = strength, seconds = seconds, vibrato = vibrato, randomness = randomness, fadeOut = fadeOut, realTime = realTime }.Restart(target);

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

    internal static Tween Start(Tween tween)
    {
        World.Current.Agenda.Ask(tween);
        return tween;
    }
}
