using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Finds moments in which a fighter's blade is inside another fighter's body, or a fighter's legs are inside a
/// fallen fighter. Only a cut may bring a blade into a body.
/// </summary>
internal sealed class Blades
{
    /// <summary>Half the width of a fighter's trunk, head, leg and foot, in metres.</summary>
    private const float Trunk = 0.13f, Head = 0.09f, Leg = 0.06f, Foot = 0.04f;

    /// <summary>Distance between two measured points of a blade or a leg, in metres.</summary>
    private const float Apart = 0.02f;

    /// <summary>
    /// The tolerance for finding when a blade first touches a body, in metres. The blade counts as touching once its distance from the body
    /// is at most this much larger than the smallest distance of the whole cut.
    /// </summary>
    private const float Touches = 0.05f;

    private sealed record Wound
    {
        public readonly Dictionary<string, int> Frames = [];
        public (float Metres, float Time, string State) Deepest;
    }

    private readonly SortedDictionary<string, Wound> wounds = [];

    /// <summary>
    /// How near each blade was to each body in every frame. <c>Cuts</c> is true if the blade was moving fast, for example in a cut.
    /// </summary>
    private readonly Dictionary<(TrailRenderer Blade, StateAnimator Body), List<(float Gap, float Time, bool Cuts)>> gaps = [];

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
                    var owner = fighters.First(other => trail.Transform.IsBelow(other.Transform));
                    // Dead fighters may lie on each other's blades.
                    if (depth > 0 && !(IsDead(owner) && IsDead(body)))
                        Add("blade", owner, body, depth, time);
                    if (!gaps.TryGetValue((trail, body), out var known))
                        gaps.Add((trail, body), known = []);
                    known.Add((gap, time, trail.Emits));
                }
        foreach (var fallen in fighters.Where(IsDead))
            foreach (var other in fighters.Where(static other => !IsDead(other)))
            {
                var depth = Legs(other.Skeleton).Sum(leg => Measure(leg.From, leg.To, fallen.Skeleton, leg.Radius).Depth);
                if (depth > 0)
                    Add("legs", other, fallen, depth, time);
            }
    }

    private static bool IsDead(StateAnimator fighter) => ComponentHelper.GetCombatant(fighter.WorldObject)?.Dead == true;

    /// <summary>Measures how far a line, such as a blade, is inside a body, and how near it comes to the body.</summary>
    /// <param name="radius">Half the width of the object that the line stands for.</param>
    /// <returns>The length of the line inside the body, and the shortest distance between the line and
    /// the trunk or head. Both are in metres.</returns>
    private static (float Depth, float Gap) Measure(Vector3 from, Vector3 to, Skeleton body, float radius = 0)
    {
        var hips = Place(body, "Hips");
        var neck = Place(body, "Neck");
        var head = Place(body, "Head");
        var legs = Legs(body);
        var (length, inside, gap) = (Vector3.Distance(from, to), 0, float.PositiveInfinity);
        for (var along = 0f; along < length; along += Apart)
        {
            var at = Vector3.Lerp(from, to, along / length);
            var apart = MathF.Min(Distance(at, hips, neck) - Trunk, Distance(at, head, head + Vector3.UnitY * 0.1f) - Head) - radius;
            gap = MathF.Min(gap, apart);
            inside += MathF.Min(apart, legs.Min(leg => Distance(at, leg.From, leg.To) - leg.Radius - radius)) < 0 ? 1 : 0;
        }
        return (inside * Apart, MathF.Max(0, gap));
    }

    private static (Vector3 From, Vector3 To, float Radius)[] Legs(Skeleton body) =>
    [
        (Place(body, "LeftUpLeg"), Place(body, "LeftLeg"), Leg), (Place(body, "LeftLeg"), Place(body, "LeftFoot"), Leg), (Place(body, "LeftFoot"), Place(body, "LeftToeBase"), Foot),
        (Place(body, "RightUpLeg"), Place(body, "RightLeg"), Leg), (Place(body, "RightLeg"), Place(body, "RightFoot"), Leg), (Place(body, "RightFoot"), Place(body, "RightToeBase"), Foot),
    ];

    private static Vector3 Place(Skeleton body, string bone) => body.BoneEnding(bone)!.Position;

    /// <summary>Maximum time between a blade's cut and the sound of its hit, in seconds. A later sound belongs to another blade.</summary>
    private const float Late = 0.1f;

    /// <summary>
    /// Returns how near the striking blade came to the struck body, in metres, and when the two first seemed to touch.
    /// Returns null if no blade was cutting.
    /// </summary>
    /// <param name="time">When the sound of the hit was played, on the same clock as in <see cref="Watch"/>.</param>
    public (float Gap, float Time)? Nearest(StateAnimator body, float time)
    {
        (float Gap, float Time)? found = null;
        foreach (var ((_, other), known) in gaps)
        {
            if (other != body || !known.Exists(gap => gap.Cuts && gap.Time <= time && time - gap.Time < Late))
                continue;
            var near = known.FindAll(gap => MathF.Abs(gap.Time - time) < 0.4f);
            var nearest = near.Min(static gap => gap.Gap);
            if (found == null || nearest < found.Value.Gap)
                found = (nearest, near.Find(gap => gap.Gap <= nearest + Touches).Time);
        }
        return found;
    }

    private static float Distance(Vector3 point, Vector3 from, Vector3 to)
    {
        var way = to - from;
        return Vector3.Distance(point, from + way * Maths.Clamp01(Vector3.Dot(point - from, way) / way.LengthSquared()));
    }

    private void Add(string part, StateAnimator owner, StateAnimator body, float depth, float time)
    {
        var (name, state) = ($"{owner.WorldObject.Name}'s {part} in {body.WorldObject.Name}", owner.GetState());
        if (!wounds.TryGetValue(name, out var wound))
            wounds.Add(name, wound = new());
        wound.Frames[state] = wound.Frames.GetValueOrDefault(state) + 1;
        if (depth > wound.Deepest.Metres)
            wound.Deepest = (depth, time, state);
    }

    public void Print()
    {
        Console.WriteLine("\nBlades inside bodies and legs inside fallen fighters, as a share of the time, by what their owners do:");
        foreach (var (name, wound) in wounds)
            Console.WriteLine($"  {name}: {string.Join(", ", wound.Frames.OrderByDescending(static state => state.Value).Select(state => $"{state.Key} {100f * state.Value / frames:0.0} %"))}; "
                + $"deepest {wound.Deepest.Metres * 100:0} cm at {wound.Deepest.Time:0.00} s, {wound.Deepest.State}");
    }
}
