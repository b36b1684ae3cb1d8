using System;
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Halden;

public sealed partial class CharacterMover
{
    /// <summary>
    /// Distance that the mover keeps from every obstacle, in units. Without this gap, a ray from the mover's foot could start inside the floor
    /// and miss it.
    /// </summary>
    private const float Gap = 0.01f;

    /// <summary>
    /// Maximum distance by which one move pushes the mover out of an overlap, in units. Figures then glide apart instead of jumping.
    /// </summary>
    private const float LongestPush = 0.2f;

    /// <summary>Something solid in the capsule's path.</summary>
    /// <param name="Free">How far the capsule can move before it reaches the obstacle, in units.</param>
    private readonly record struct Obstacle(Collider Collider, Vector3 Point, Vector3 Normal, float Free);

    private Vector3 Rise(Vector3 from, float by) => Straight(from, new(0, by, 0));

    /// <summary>Moves as far as the first obstacle.</summary>
    private Vector3 Straight(Vector3 from, Vector3 way) =>
        from + (Sweep(from, way, out var obstacle) ? Vector3.Normalize(way) * obstacle.Free : way);

    private Vector3 Walk(Vector3 from, Vector3 way, bool climbs = true)
    {
        // Each round moves as far as the next wall, and turns the rest of the path along that wall.
        var first = Vector3.Zero;
        var wanted = way;
        // On the edge of a step, several rounds are needed to find the direction that leads up.
        for (var turns = 0; turns < 8 && way.LengthSquared() > 1e-10f; turns++)
        {
            if (!Sweep(from, way, out var wall))
                return from + way;
            var direction = Vector3.Normalize(way);
            from += direction * wall.Free;
            way -= direction * wall.Free;
            // A stair counts as a wall too, but must not stop a mover that can climb it. In the air, the mover can't climb.
            if (climbs && !isFlat && wall.Normal.Y < MinimumUp && !IsTooTall(wall.Collider) && IsGrounded && StepOver(ref from, way, wall.Normal))
                return from;
            // Ground that is flat enough to walk on leads the path upwards. Anything steeper stops the mover like a vertical wall.
            var normal = wall.Normal;
            if (isFlat || normal.Y < MinimumUp)
                normal = Maths.Normalize(Level(normal));
            way -= normal * Vector3.Dot(way, normal);
            // In a corner, the mover can only go along the edge between both walls.
            if (turns > 0 && Vector3.Dot(way, first) < -1e-6f)
            {
                var edge = Maths.Normalize(Vector3.Cross(first, normal));
                way = edge * Vector3.Dot(way, edge);
                if (MathF.Abs(edge.Y) > 0.9f)
                    return from;
            }
            // In an obtuse corner, the second wall can turn the path backwards. The mover then stops. Otherwise it would go back and forth.
            if (Vector3.Dot(way, wanted) <= 0)
                return from;
            first = normal;
        }
        return from;
    }

    /// <summary>
    /// Returns whether an obstacle is another mover that is taller than a step. In a crowd, most of the time would be spent on trying to climb
    /// the others.
    /// </summary>
    private bool IsTooTall(Collider obstacle) =>
        obstacle is CharacterMover other && other.Capsule.Length + 2 * other.Capsule.Radius > StepHeight;

    private float MinimumUp => MinimumUpAt(SlopeLimit);

    /// <summary>Returns the minimum y of the normals of walkable ground.</summary>
    /// <param name="slopeLimit">
    /// Slope of the steepest walkable ground, in degrees. A tenth of a degree is added, since rounding can make a ramp a little steeper than it
    /// was meant to be.
    /// </param>
    internal static float MinimumUpAt(float slopeLimit) => MathF.Cos((slopeLimit + 0.1f) * Maths.ToRadians);

    /// <summary>
    /// Climbs a step by moving up, forward and down. Returns false without moving if the step is too high, or if the mover can't stand on it.
    /// </summary>
    /// <param name="edge">The normal of the step where the mover touches it.</param>
    private bool StepOver(ref Vector3 from, Vector3 way, Vector3 edge)
    {
        var above = Rise(from, StepHeight);
        var ahead = -Maths.Normalize(Level(edge)) * way.Length();
        var straight = Walk(above, ahead, climbs: false);
        // The mover has to come clearly nearer to the step. Otherwise it would tremble in corners.
        if (Vector3.Dot(straight - above, ahead) <= ahead.LengthSquared() * 0.1f)
            return false;
        // The mover's own direction can lead onto a rail beside the step, and the whole distance onto the second step.
        return StepDown(ref from, Walk(above, way, climbs: false)) || StepDown(ref from, straight) || StepDown(ref from, (above + straight) / 2);
    }

    /// <summary>
    /// Moves down onto a step. Returns false without moving if there is none, if it is too high, or if the mover would be back where it was.
    /// </summary>
    private bool StepDown(ref Vector3 from, Vector3 over)
    {
        var end = Fall(over, over.Y - from.Y + Gap, out var step);
        var foot = from.Y - Capsule.Length / 2 - Capsule.Radius;
        if (step.Point.Y > foot + StepHeight + Gap || HeightOf(step) is not { } height || Vector3.DistanceSquared(end, from) < 1e-8f)
            return false;
        // If the mover stands on the edge of a step, its foot is lower than that step. The next one would seem too high.
        Fall(from, Reach, out var ground);
        if (height > MathF.Max(foot, HeightOf(ground) ?? foot) + StepHeight + Gap)
            return false;
        from = end;
        return true;
    }

    private Vector3 Fall(Vector3 from, float by) => Fall(from, by, out _);

    /// <param name="ground">The last thing that the mover has met. It may be too steep to stand on.</param>
    private Vector3 Fall(Vector3 from, float by, out Obstacle ground)
    {
        ground = default;
        // On ground that is too steep to stand on, the mover slides down for the rest of its fall.
        var way = new Vector3(0, -by, 0);
        for (var turns = 0; turns < 4 && way.LengthSquared() > 1e-10f; turns++)
        {
            if (!Sweep(from, way, out ground))
                return from + way;
            var direction = Vector3.Normalize(way);
            from += direction * ground.Free;
            if (CanStandOn(ground))
                return from;
            way -= direction * ground.Free;
            way -= ground.Normal * Vector3.Dot(way, ground.Normal);
            if (way.Y >= 0)
                return from;
        }
        return from;
    }

    /// <summary>
    /// Returns whether something below the mover would stop or slow its fall. The first thing in its path isn't enough to know that: it can be a
    /// wall that leans over the ground. Between two leaning walls, the mover can hang higher above them than its reach.
    /// </summary>
    private bool HasGround(Vector3 at) => Fall(at, Reach).Y > at.Y - Reach * 0.99f || Fall(at, Reach * 3) == at;

    private bool CanStandOn(Obstacle ground) => HeightOf(ground) != null;

    /// <summary>
    /// Returns the height of an obstacle that is flat enough to stand on; otherwise null. The edge of a step seems steep, because the mover's
    /// foot is round. There, the ground just behind the edge counts. A step can also have a bevelled edge, so level ground counts even if it is
    /// a little farther behind. Sloping ground doesn't: the mover could climb high rocks.
    /// </summary>
    private float? HeightOf(Obstacle ground)
    {
        if (ground.Normal.Y >= MinimumUp)
            return ground.Point.Y;
        if (ground.Normal.Y < 0.05f)
            return null;
        return HeightBehind(ground, 0.02f, MinimumUp) ?? HeightBehind(ground, 0.12f, 0.999f);
    }

    /// <summary>
    /// Returns the height of the ground behind the edge that the mover touches; null if there is none, or if it is too steep. If the ground
    /// slopes up from the edge, only the height at the edge counts.
    /// </summary>
    /// <param name="minimumUp">The minimum y of the ground's normal.</param>
    private static float? HeightBehind(Obstacle edge, float distance, float minimumUp)
    {
        var way = -Maths.Normalize(edge.Normal with { Y = 0 }) * distance;
        var above = edge.Point + way + new Vector3(0, 0.1f, 0);
        if (!edge.Collider.Meets(new Ray(above, -Vector3.UnitY), out var face, 0.2f) || face.Normal.Y < minimumUp)
            return null;
        return face.Point.Y + Vector3.Dot(face.Normal, way) / face.Normal.Y;
    }

    /// <summary>
    /// Returns whether something solid blocks the capsule's path. If so, <paramref name="first"/> is the nearest obstacle, which is also recorded
    /// for scripts that handle hits.
    /// </summary>
    private bool Sweep(Vector3 from, Vector3 way, out Obstacle first)
    {
        first = default;
        var length = way.Length();
        var nearest = 1f;
        foreach (var proxy in Near(from, way))
        {
            var collider = Of(proxy);
            var shape = (RigidBodyShape)proxy;
            if (!IsBlockedBy(collider) || shape is TriangleShape triangle && StaysOnOneSide(triangle, from, way) ||
                !shape.Sweep(Capsule, JQuaternion.Identity, from, way, out _, out var point, out var normal, out var share) ||
                share > nearest)
                continue;
            var outwards = -(Vector3)normal;
            if (share <= 0)
            {
                // The capsule is inside the shape or touches it. If it only touches, a test a little farther along
                // the path shows whether the shape is in the way.
                outwards = WayOut(shape, collider, from, out var depth);
                if (depth <= 0)
                    outwards = WayOut(shape, collider, from + way / length * Gap, out depth);
                if (depth <= 0)
                    continue;
                point = from - outwards * Capsule.Radius - new Vector3(0, MathF.Sign(outwards.Y) * Capsule.Length / 2, 0);
            }
            // Ignores a wall if the capsule moves along it or away from it.
            var against = -Vector3.Dot(way, outwards) / length;
            if (against <= 1e-4f)
                continue;
            nearest = share;
            first = new(collider, point, outwards, MathF.Max(0, share * length - Gap / MathF.Max(against, 0.1f)));
        }
        if (first.Collider.IsAlive() && tellsHits)
            Note(first, way / length, first.Free);
        return first.Collider.IsAlive();
    }

    /// <summary>
    /// Returns whether the capsule stays on one side of a triangle along its whole path, and so can't hit it. Saves a slower test for most
    /// triangles.
    /// </summary>
    private bool StaysOnOneSide(TriangleShape triangle, Vector3 from, Vector3 way)
    {
        triangle.GetWorldVertices(out var a, out var b, out var c);
        Vector3 corner = a;
        var normal = Vector3.Normalize(Vector3.Cross((Vector3)b - corner, (Vector3)c - corner));
        var reach = Capsule.Radius + Capsule.Length / 2 * MathF.Abs(normal.Y);
        var (before, after) = (Vector3.Dot(from - corner, normal), Vector3.Dot(from + way - corner, normal));
        return before > reach && after > reach || before < -reach && after < -reach;
    }

    private void Note(Obstacle met, Vector3 direction, float length)
    {
        foreach (var hit in hits)
            if (hit.Collider == met.Collider)
                return;
        hits.Add(new(this, met.Collider, met.Point, met.Normal, direction, length));
    }

    private System.Collections.Generic.List<IDynamicTreeProxy> Near(Vector3 from, Vector3 way)
    {
        var half = new Vector3(Capsule.Radius, Capsule.Length / 2 + Capsule.Radius, Capsule.Radius) + new Vector3(Gap);
        var box = new Box(from - half, from + half).Include(new Box(from + way - half, from + way + half));
        var nearby = Space.Nearby;
        nearby.Clear();
        Space.Solver.DynamicTree.Query(nearby, new JBoundingBox(box.Min, box.Max));
        return nearby;
    }

    /// <summary>
    /// Returns whether a collider can stop the mover. Triggers, ignored layers, colliders of the mover's own figure and movers that let this
    /// one pass can't.
    /// </summary>
    private bool IsBlockedBy(Collider other) =>
        other != this && !other.IsTrigger && !(looksAhead && other is CharacterMover) &&
        !Space.LayersIgnored(WorldObject.Layer, other.WorldObject.Layer) &&
        !other.Transform.IsBelow(Transform) && !Transform.IsBelow(other.Transform) &&
        !(other is CharacterMover figure && (figure.LetsPass == this || LetsPass == figure && IsInside(figure)));

    /// <summary>
    /// Returns whether the mover is inside another one. If it lets that one pass, it can walk on too, instead of being pushed aside.
    /// </summary>
    private bool IsInside(CharacterMover figure)
    {
        WayOut(figure.Shapes[0], figure, Middle, out var depth);
        return depth > 0;
    }

    /// <summary>Returns the capsule's position after pushing it out of everything that it overlaps, as far as there is room.</summary>
    private Vector3 PushOut(Vector3 from)
    {
        // Each round pushes the mover out of a single wall, the one that it is deepest in. The path out of one wall can lead into another.
        var left = LongestPush;
        for (var rounds = 0; rounds < 4 && left > 0; rounds++)
        {
            var (deepest, away) = (0f, Vector3.Zero);
            foreach (var proxy in Near(from, default))
                if (IsBlockedBy(Of(proxy)) && !(proxy is TriangleShape triangle && StaysOnOneSide(triangle, from, default)))
                {
                    var outwards = WayOut((RigidBodyShape)proxy, Of(proxy), from, out var depth);
                    if (depth > deepest)
                        (deepest, away) = (depth, outwards);
                }
            if (deepest < 1e-4f)
                break;
            var push = MathF.Min(deepest + Gap, left);
            left -= push;
            from += away * (Sweep(from, away * push, out var wall) ? wall.Free : push);
        }
        return from;
    }

    /// <summary>
    /// Returns the direction of the shortest path out of a shape. <paramref name="depth"/> is the length of
    /// that path; 0 if the capsule isn't in the shape.
    /// </summary>
    private Vector3 WayOut(RigidBodyShape shape, Collider collider, Vector3 from, out float depth)
    {
        var body = shape.RigidBody;
        if (!NarrowPhase.MprEpa(Capsule, shape, JQuaternion.Identity, body.Orientation, from, body.Position,
                out _, out _, out var normal, out depth))
        {
            depth = 0;
            return Vector3.UnitY;
        }
        if (collider is not CharacterMover other)
            return -(Vector3)normal;
        // Figures that overlap are moved apart sideways, never upwards.
        var apart = (from - other.Middle) with { Y = 0 };
        depth = MathF.Max(depth, Capsule.Radius + other.Capsule.Radius - apart.Length());
        return apart.LengthSquared() > 1e-6f ? Vector3.Normalize(apart) : new(Serial < other.Serial ? -1 : 1, 0, 0);
    }
}
