using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

/// <summary>The ground that a fallen fighter and his weapon cover, as lines on the ground.</summary>
/// <param name="Body">The line from his feet to his head.</param>
/// <param name="Arms">The line from one hand to the other.</param>
/// <param name="Weapon">The blade of his weapon; null if there is none.</param>
public readonly record struct FallenGround(Blade Body, Blade Arms, Blade? Weapon)
{
    /// <summary>
    /// Minimum distances between the middle of a standing person and the fallen fighter's trunk, arms and weapon, in metres.
    /// </summary>
    private const float TrunkDistance = 0.55f, ArmDistance = 0.45f, WeaponDistance = 0.55f;

    /// <summary>How far to the right of the fallen fighter's middle his weapon lies, in metres.</summary>
    public const float WeaponAside = 0.5f;

    /// <summary>The paths to try in search of free ground, the shortest first: up to 3 metres in 16 directions.</summary>
    private static readonly Vector3[] paths =
    [
        .. from step in Enumerable.Range(0, 60) from direction in Enumerable.Range(0, 16)
           select Vector3.Transform(Vector3.UnitX * (step * 0.05f), Maths.AngleAxis(direction * 22.5f, Vector3.UnitY)),
    ];

    /// <summary>
    /// Minimum distance from opponents that a walker keeps when he leaves the covered ground, in metres.
    /// If he is already nearer, he must not come any closer.
    /// </summary>
    private const float OpponentDistance = 1.6f;

    /// <summary>
    /// Returns the shortest path to ground that no fallen fighter covers, in metres; zero if the place is free or no such ground is near.
    /// </summary>
    /// <param name="opponents">The positions of opponents. The path must not lead too near to them.</param>
    public static Vector3 WayOff(Vector3 place, List<FallenGround> fallen, params ReadOnlySpan<Vector3> opponents)
    {
        foreach (var way in fallen.Count > 0 ? paths : [])
            if (IsFree(place + way, fallen) && IsOpen(place, way, opponents))
                return way;
        return Vector3.Zero;
    }

    /// <summary>
    /// Returns the shortest movement after which this fallen fighter would touch no others; zero if he
    /// touches nobody now, or no free ground is near.
    /// </summary>
    /// <param name="others">One line for each of the other fighters. For somebody who stands, it leads upwards from his feet. For somebody
    /// who is still falling, it shows where his body will lie.</param>
    public Vector3 WayFrom(List<Blade> others)
    {
        var ground = this;
        foreach (var way in paths)
            if (others.TrueForAll(other => ground.Depth(new Blade(other.Hilt - way, other.Point - way)) <= 0))
                return way;
        return Vector3.Zero;
    }

    private static bool IsOpen(Vector3 place, Vector3 way, ReadOnlySpan<Vector3> opponents)
    {
        foreach (var opponent in opponents)
            if (Vector3.Distance(place + way, opponent) < MathF.Min(OpponentDistance, Vector3.Distance(place, opponent)))
                return false;
        return true;
    }

    /// <summary>
    /// <see cref="SightDistance"/>: how far ahead a walker notices ground on which somebody lies. <see cref="MinRetreat"/>: if he already
    /// stands on such ground, each path that he chooses must bring him nearer to its edge by at least this distance. Both in metres.
    /// </summary>
    private const float SightDistance = 0.3f, MinRetreat = 0.05f;

    /// <summary>Step between the turns that <see cref="Bend"/> tries, in degrees.</summary>
    private const int TurnStep = 10;

    /// <summary>
    /// Returns the turn that leads a walker round people who lie on the ground, in degrees: 0 if
    /// nobody lies in his way, null if no turn helps.
    /// </summary>
    /// <param name="way">The horizontal direction in which he wants to walk, with a length of 1.</param>
    /// <param name="before">The turn with which he already avoids the fallen, in degrees; 0 for
    /// none. He keeps to that side if he can.</param>
    /// <param name="most">The largest turn that he can make, in degrees.</param>
    public static int? Bend(Vector3 place, Vector3 way, List<FallenGround> fallen, int before, int most)
    {
        var depth = MathF.Max(0, Depth(place, fallen) - MinRetreat);
        if (before != 0 && Least(Math.Sign(before)) is { } kept)
            return kept;
        var (left, right) = (Least(1), Least(-1));
        return left == null || -right < left ? right : left;

        int? Least(int side)
        {
            for (var angle = 0; angle <= most; angle += TurnStep)
                if (Depth(place + Vector3.Transform(way * SightDistance, Maths.AngleAxis(angle * side, Vector3.UnitY)), fallen) <= depth)
                    return angle * side;
            return null;
        }
    }

    private static bool IsFree(Vector3 place, List<FallenGround> fallen) => Depth(place, fallen) <= 0;

    /// <summary>Returns how far inside the covered ground a place is, in metres; 0 or less if it is free.</summary>
    private static float Depth(Vector3 place, List<FallenGround> fallen)
    {
        var depth = float.NegativeInfinity;
        foreach (var one in fallen)
            depth = MathF.Max(depth, one.Depth(new Blade(place, place + Vector3.UnitY)));
        return depth;
    }

    private float Depth(Blade other)
    {
        var depth = MathF.Max(TrunkDistance - other.Distance(Body), ArmDistance - other.Distance(Arms));
        return Weapon is { } weapon ? MathF.Max(depth, WeaponDistance - other.Distance(weapon)) : depth;
    }

    /// <summary>
    /// Returns the ground that a dead or falling fighter covers; null if his skeleton lacks the bones that show where he lies.
    /// </summary>
    public static FallenGround? Under(WorldObject fighter, StateAnimator animator)
    {
        if (animator.IsInState("Death"))
            return At(fighter.Transform.Position, Maths.Normalize(fighter.Transform.Forward with { Y = 0 }), Blade.Of(fighter)?.Length ?? 0, fighter.Transform.WorldScale.Y);
        // A man who dies on the ground after a throw doesn't lie as others do. His bones show where he lies.
        return Between("LeftFoot", "Head") is { } body && Between("LeftHand", "RightHand") is { } arms
            ? new(body, arms, Blade.Of(fighter) is { } weapon ? Lower(weapon.Hilt, weapon.Point) : null) : null;

        Blade? Between(string bone, string other) =>
            animator.Skeleton.BoneEnding(bone) is { } one && animator.Skeleton.BoneEnding(other) is { } two ? Lower(one.Position, two.Position) : null;

        Blade Lower(Vector3 one, Vector3 other) => new(one with { Y = fighter.Transform.Position.Y }, other with { Y = fighter.Transform.Position.Y });
    }

    /// <summary>Returns the ground that a fighter will cover if he sinks down where he stands, with his head forward.</summary>
    /// <param name="ahead">The horizontal direction in which he faces, with a length of 1.</param>
    /// <param name="weapon">The length of his weapon, in metres; 0 if there is none.</param>
    /// <param name="size">His size; 1 for the usual size, 2 for twice as tall.</param>
    public static FallenGround At(Vector3 place, Vector3 ahead, float weapon, float size = 1)
    {
        return new(new(Point(0.12f, -0.75f), Point(-0.05f, 0.75f)), new(Point(-0.6f, 0.3f), Point(0.5f, 0.95f)),
            weapon > 0 ? new(Point(WeaponAside, 0.95f), Point(WeaponAside, 0.95f) + ahead * weapon) : null);

        Vector3 Point(float right, float forward) => place + (new Vector3(ahead.Z, 0, -ahead.X) * right + ahead * forward) * size;
    }
}
