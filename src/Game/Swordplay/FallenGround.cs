using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

/// <summary>The ground that a fallen fighter and his weapon cover. Needs no scene.</summary>
/// <param name="Middle">The position of the fallen fighter's middle in the world.</param>
/// <param name="Ahead">The level direction in which his head and his weapon point, with a length of 1.</param>
/// <param name="Weapon">The length of the fallen fighter's weapon, in metres; 0 if there is none.</param>
public readonly record struct FallenGround(Vector3 Middle, Vector3 Ahead, float Weapon)
{
    /// <summary>
    /// Minimum distance of somebody's middle from the middle of the fallen fighter's trunk, from his arms and from his
    /// weapon, in metres. Any nearer, their spread feet would touch him or stand on the blade.
    /// </summary>
    private const float Trunk = 0.5f, Arms = 0.45f, Edge = 0.55f;

    /// <summary>How far to the right of his middle the weapon lies, in metres.</summary>
    public const float WeaponAside = 0.5f;

    /// <summary>Step between the distances that <see cref="WayOff"/> tries, and the longest distance, in metres.</summary>
    private const float Apart = 0.05f, Farthest = 3;

    /// <summary>The number of directions that <see cref="WayOff"/> tries.</summary>
    private const int Directions = 16;

    /// <summary>
    /// Minimum distance from opponents that a walker keeps when he leaves the covered ground, in metres. A walker who is
    /// already nearer to an opponent must not come any closer.
    /// </summary>
    private const float KeepsOff = 1.6f;

    /// <summary>
    /// Returns the shortest path from a place to ground that no fallen fighter covers, in metres. Returns zero if
    /// the place itself is free, or no free ground is near.
    /// </summary>
    /// <param name="opponents">The positions of opponents. The path must not lead too near to them.</param>
    public static Vector3 WayOff(Vector3 place, List<FallenGround> fallen, params ReadOnlySpan<Vector3> opponents)
    {
        for (var metres = 0f; metres < Farthest && fallen.Count > 0; metres += Apart)
            for (var i = 0; i < Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
                var way = fallen[0].Turn(cos, sin) * metres;
                if (IsFree(place + way, fallen) && IsOpen(place, way, opponents))
                    return way;
            }
        return Vector3.Zero;
    }

    private static bool IsOpen(Vector3 place, Vector3 way, ReadOnlySpan<Vector3> opponents)
    {
        foreach (var opponent in opponents)
            if (Vector3.Distance(place + way, opponent) < MathF.Min(KeepsOff, Vector3.Distance(place, opponent)))
                return false;
        return true;
    }

    /// <summary>
    /// How far ahead a walker looks for ground that the fallen cover. A walker who already stands on such ground must get nearer to
    /// its edge by at least the second distance. Both in metres.
    /// </summary>
    private const float Sees = 0.3f, Leaves = 0.05f;

    /// <summary>Step between the turns that <see cref="Bend"/> tries, and the largest one, in degrees.</summary>
    private const int Bends = 10, MostBent = 120;

    /// <summary>
    /// Returns the turn that leads a walker round the fallen, or off the ground that they cover, in degrees. Returns 0 if nobody lies in his
    /// way, and null if no turn helps.
    /// </summary>
    /// <param name="way">The level direction in which he wants to walk, with a length of 1.</param>
    /// <param name="before">The turn that he has made until now; 0 for none. He stays on that side as long as he can.</param>
    public static int? Bend(Vector3 place, Vector3 way, List<FallenGround> fallen, int before)
    {
        var depth = MathF.Max(0, Depth(place, fallen) - Leaves);
        if (before != 0 && Least(Math.Sign(before)) is { } kept)
            return kept;
        var (left, right) = (Least(1), Least(-1));
        return left == null || -right < left ? right : left;

        int? Least(int side)
        {
            for (var angle = 0; angle <= MostBent; angle += Bends)
                if (Depth(place + Vector3.Transform(way * Sees, Maths.AngleAxis(angle * side, Vector3.UnitY)), fallen) <= depth)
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
            depth = MathF.Max(depth, one.Depth(place));
        return depth;
    }

    private float Depth(Vector3 place)
    {
        var stands = new Blade(place, place + Vector3.UnitY);
        var body = MathF.Max(Trunk - stands.Distance(Line(place.Y, new(0, -0.75f), new(0, 0.75f))),
            Arms - stands.Distance(Line(place.Y, new(-0.6f, 0.3f), new(0.5f, 0.95f))));
        return Weapon > 0 ? MathF.Max(body, Edge - stands.Distance(Line(place.Y, new(WeaponAside, 0.95f), new(WeaponAside, 0.95f + Weapon)))) : body;
    }

    /// <param name="from">One end of the line, in metres to the right of the fallen fighter and ahead of him.
    /// <paramref name="to"/> is the other end.</param>
    private Blade Line(float height, Vector2 from, Vector2 to) =>
        new((Middle + Turn(from.X, from.Y)) with { Y = height }, (Middle + Turn(to.X, to.Y)) with { Y = height });

    private Vector3 Turn(float right, float ahead) => new Vector3(Ahead.Z, 0, -Ahead.X) * right + Ahead * ahead;
}
