using System;
using System.Numerics;

namespace Halden;

/// <summary>
/// Changes values over time, and moves and shakes objects. All this happens in scaled time, unless the caller asks for real time.
/// </summary>
public static class Tweens
{
    /// <summary>
    /// Calls <paramref name="apply"/> every frame, with a number that goes from <paramref name="from"/> to <paramref name="to"/>.
    /// </summary>
    public static Tween Value(EngineObject target, float from, float to, float seconds, Action<float> apply,
        Ease ease = Ease.Linear, bool realTime = false) =>
        Start(new Tween(target, seconds, share => apply(from + (to - from) * share), ease, realTime));

    public static Tween Value(EngineObject target, Vector3 from, Vector3 to, float seconds, Action<Vector3> apply,
        Ease ease = Ease.Linear, bool realTime = false) =>
        Start(new Tween(target, seconds, share => apply(from + (to - from) * share), ease, realTime));

    /// <summary>Moves an object to a position that is given relative to its parent.</summary>
    public static Tween MoveLocal(Transform target, Vector3 to, float seconds, Ease ease = Ease.Linear, bool realTime = false) =>
        Value(target, target.LocalPosition, to, seconds, at => target.LocalPosition = at, ease, realTime);

    public static Tween Move(Transform target, Vector3 to, float seconds, Ease ease = Ease.Linear, bool realTime = false) =>
        Value(target, target.Position, to, seconds, at => target.Position = at, ease, realTime);

    /// <summary>
    /// Shakes an object around its place, where it comes to rest at the end. Other code can still move the object during the shake.
    /// </summary>
    /// <param name="strength">Maximum distance along each axis.</param>
    /// <param name="vibrato">The number of swings per second.</param>
    /// <param name="randomness">How much the directions of the swings vary, in degrees. With 0, the object
    /// swings to and fro along a single line.</param>
    public static Tween Shake(Transform target, Vector3 strength, float seconds, int vibrato = 10, float randomness = 90,
        bool fadeOut = true, bool realTime = false) =>
        new PreparedShake { strength = strength, seconds = seconds, vibrato = vibrato, randomness = randomness, fadeOut = fadeOut, realTime = realTime }.Restart(target);

    /// <summary>Ends all tweens of an object and its components, and leaves everything as it is at that moment.</summary>
    public static void Cancel(EngineObject target)
    {
        while (Of(target) is { } tween)
            tween.Cancelled = true;
    }

    public static bool IsTweening(EngineObject target) => Of(target) != null;

    private static Tween? Of(EngineObject target)
    {
        var works = World.Current.Scheduler.Works;
        for (var i = 0; i < works.Count; i++)
            if (works[i] is Tween { Cancelled: false } tween && ObjectOf(tween.Target) == ObjectOf(target))
                return tween;
        return null;
    }

    private static EngineObject ObjectOf(EngineObject thing) => thing.Host ?? thing;

    internal static Tween Start(Tween tween)
    {
        World.Current.Scheduler.Schedule(tween);
        return tween;
    }
}
