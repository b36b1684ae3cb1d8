using System.Collections.Generic;
using System.Numerics;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using FlatVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Halden;

/// <summary>Rays in the plane of x and y, under the same rules as those of <see cref="Physics"/>; hits have a z of 0.</summary>
public static class Physics2D
{
    public static bool Cast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity, Layers? mask = null)
    {
        var hits = CastAll(origin, direction, length, mask);
        hit = hits.Count > 0 ? hits[0] : default;
        return hits.Count > 0;
    }

    /// <summary>Every 2D collider on a ray, nearest first; a new list.</summary>
    public static List<RayHit> CastAll(Vector3 origin, Vector3 direction, float length = float.PositiveInfinity, Layers? mask = null) =>
        World.Current.Physics.FlatCastAll(new Ray(new(origin.X, origin.Y, 0), new(direction.X, direction.Y, 0)), length, mask ?? Layers.All);
}

/// <summary>A ray as the 2D solver wants it: two points a unit apart and how often the way between them fits.</summary>
internal readonly struct FlatRay
{
    private readonly Ray ray;

    private FlatRay(Ray ray, float length)
    {
        this.ray = ray;
        var start = new FlatVector(ray.Origin.X, ray.Origin.Y);
        Input = new RayCastInput
        {
            Point1 = start,
            Point2 = start + new FlatVector(ray.Direction.X, ray.Direction.Y),
            // The solver multiplies with it: endless would give no number.
            MaxFraction = System.MathF.Min(length, 1e6f),
        };
    }

    public RayCastInput Input { get; }

    /// <summary>Drops z; none for a ray that runs along it.</summary>
    public static FlatRay? From(Ray ray, float length)
    {
        var flat = new Ray(new(ray.Origin.X, ray.Origin.Y, 0), new(ray.Direction.X, ray.Direction.Y, 0));
        return flat.Direction == default ? null : new FlatRay(flat, length);
    }

    public bool Meets(Fixture fixture, out RayHit hit)
    {
        var input = Input;
        var start = input.Point1;
        hit = default;
        if (fixture.TestPoint(ref start) || !fixture.RayCast(out var met, ref input, 0) || met.Fraction <= 0)
            return false;
        hit = new((Collider2D)fixture.Tag, ray.At(met.Fraction), new(met.Normal.X, met.Normal.Y, 0), met.Fraction);
        return true;
    }
}
