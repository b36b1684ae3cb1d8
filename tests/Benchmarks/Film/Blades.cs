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

    private sealed record Wound
    {
        public readonly Dictionary<string, int> Frames = [];
        public (float Metres, float Time, string State) Deepest;
    }

    private readonly SortedDictionary<string, Wound> wounds = [];
    private int frames;

    public void Watch(float time)
    {
        frames++;
        var fighters = World.Current.FindAll<StateAnimator>().Where(static animator => animator.Skeleton.BoneEnding("Hips") != null).ToArray();
        foreach (var trail in World.Current.FindAll<TrailRenderer>().Where(static trail => trail.WorldObject.Name == "Trail"))
            foreach (var body in fighters)
                if (trail.Transform.Parent is { } hilt && !trail.Transform.IsBelow(body.Transform) && Depth(hilt.Position, trail.Transform.PointToWorld(trail.Edge), body.Skeleton) is > 0 and var depth)
                    Add(fighters.First(other => trail.Transform.IsBelow(other.Transform)), body, depth, time);
    }

    /// <summary>Returns how much of a blade is in a body, in metres.</summary>
    private static float Depth(Vector3 hilt, Vector3 point, Skeleton body)
    {
        var (hips, neck, head) = (body.BoneEnding("Hips")!.Position, body.BoneEnding("Neck")!.Position, body.BoneEnding("Head")!.Position);
        var (length, inside) = (Vector3.Distance(hilt, point), 0);
        for (var along = 0f; along < length; along += Apart)
        {
            var at = Vector3.Lerp(hilt, point, along / length);
            inside += Distance(at, hips, neck) < Trunk || Distance(at, head, head + Vector3.UnitY * 0.1f) < Head ? 1 : 0;
        }
        return inside * Apart;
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
