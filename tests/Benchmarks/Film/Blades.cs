using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

/// <summary>Finds blades that stand in bodies, which only a cut may do.</summary>
internal sealed class Blades
{
    /// <summary>Half a trunk's width and a head's, in metres.</summary>
    private const float Trunk = 0.13f, Head = 0.09f;

    /// <summary>Metres between two points of a blade that are looked at.</summary>
    private const float Apart = 0.02f;

    /// <summary>Metres between a blade and a body that nobody notices.</summary>
    private const float Touches = 0.05f;

    private sealed record Wound
    {
        public readonly Dictionary<string, int> Frames = [];
        public (float Metres, float Time, string State) Deepest;
    }

    private readonly SortedDictionary<string, Wound> wounds = [];
    private readonly Dictionary<StateAnimator, List<(float Gap, float Time)>> gaps = [];
    private int frames;

    public void Watch(float time)
    {
        frames++;
        var fighters = World.Current.FindAll<StateAnimator>().Where(static animator => animator.Skeleton.BoneEnding("Hips") != null).ToArray();
        foreach (var trail in World.Current.FindAll<TrailRenderer>().Where(static trail => trail.WorldObject.Name == "Trail"))
            foreach (var body in fighters)
                if (trail.Transform.Parent is { } hilt && !trail.Transform.IsBelow(body.Transform))
                {
                    var (depth, gap) = Measure(hilt.Position, trail.Transform.PointToWorld(trail.Edge), body.Skeleton);
                    if (depth > 0)
                        Add(fighters.First(other => trail.Transform.IsBelow(other.Transform)), body, depth, time);
                    if (!gaps.TryGetValue(body, out var known))
                        gaps.Add(body, known = []);
                    known.Add((gap, time));
                }
    }

    /// <summary>Returns how much of a blade is in a body, and how far it is from the body, in metres.</summary>
    private static (float Depth, float Gap) Measure(Vector3 hilt, Vector3 point, Skeleton body)
    {
        var (hips, neck, head) = (body.BoneEnding("Hips")!.Position, body.BoneEnding("Neck")!.Position, body.BoneEnding("Head")!.Position);
        var (length, inside, gap) = (Vector3.Distance(hilt, point), 0, float.PositiveInfinity);
        for (var along = 0f; along < length; along += Apart)
        {
            var at = Vector3.Lerp(hilt, point, along / length);
            var apart = MathF.Min(Distance(at, hips, neck) - Trunk, Distance(at, head, head + Vector3.UnitY * 0.1f) - Head);
            gap = MathF.Min(gap, apart);
            inside += apart < 0 ? 1 : 0;
        }
        return (inside * Apart, MathF.Max(0, gap));
    }

    /// <summary>Returns how near another's blade comes to a body around a moment, and when it first seems to be there.</summary>
    public (float Gap, float Time) Nearest(StateAnimator body, float time)
    {
        if (!gaps.TryGetValue(body, out var known))
            return (float.PositiveInfinity, time);
        var near = known.Where(gap => MathF.Abs(gap.Time - time) < 0.4f).ToArray();
        var nearest = near.Min(static gap => gap.Gap);
        return (nearest, near.First(gap => gap.Gap <= nearest + Touches).Time);
    }

    private static float Distance(Vector3 point, Vector3 from, Vector3 to)
    {
        var way = to - from;
        return Vector3.Distance(point, from + way * Maths.Clamp01(Vector3.Dot(point - from, way) / way.LengthSquared()));
    }

    private void Add(StateAnimator owner, StateAnimator body, float depth, float time)
    {
        var (name, state) = ($"{owner.WorldObject.Name}'s in {body.WorldObject.Name}", owner.GetState());
        if (!wounds.TryGetValue(name, out var wound))
            wounds.Add(name, wound = new());
        wound.Frames[state] = wound.Frames.GetValueOrDefault(state) + 1;
        if (depth > wound.Deepest.Metres)
            wound.Deepest = (depth, time, state);
    }

    public void Tell()
    {
        Console.WriteLine("\nBlades in bodies, as a share of the time, by what their owners do:");
        foreach (var (name, wound) in wounds)
            Console.WriteLine($"  {name}: {string.Join(", ", wound.Frames.OrderByDescending(static state => state.Value).Select(state => $"{state.Key} {100f * state.Value / frames:0.0} %"))}; "
                + $"deepest {wound.Deepest.Metres * 100:0} cm at {wound.Deepest.Time:0.00} s, {wound.Deepest.State}");
    }
}
