using System.Numerics;
using Halden;

/// <summary>A weapon as a line from the fist to its end, in the world.</summary>
public readonly record struct Blade(Vector3 Hilt, Vector3 Point)
{
    /// <summary>In metres.</summary>
    public float Length => Vector3.Distance(Hilt, Point);

    /// <summary>The one in his right hand; none where that holds nothing that cuts.</summary>
    public static Blade? Of(WorldObject fighter) => fighter.Get<BladeTrail>()?.Blade;

    /// <summary>Half way between the two points that are nearest to each other.</summary>
    public Vector3 Meets(Blade other)
    {
        var (own, its, apart) = (Point - Hilt, other.Point - other.Hilt, Hilt - other.Hilt);
        var (length, itsLength, slant) = (own.LengthSquared(), its.LengthSquared(), Vector3.Dot(own, its));
        var (start, itsStart) = (Vector3.Dot(own, apart), Vector3.Dot(its, apart));
        var crossed = length * itsLength - slant * slant;
        var share = crossed > 0.0001f ? Maths.Clamp01((slant * itsStart - start * itsLength) / crossed) : 0.5f;
        var itsShare = Maths.Clamp01((slant * share + itsStart) / itsLength);
        share = Maths.Clamp01((slant * itsShare - start) / length);
        return (Hilt + own * share + other.Hilt + its * itsShare) / 2;
    }
}
