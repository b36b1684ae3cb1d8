using System.Collections.Generic;
using System.Numerics;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using FlatVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Halden;

/// <summary>Casts rays at 2D colliders. The z of a ray is ignored, unless the ray runs along the z axis.</summary>
public static class Physics2D
{
    public static bool Cast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity, Layers? mask = null)
    {
        var hits = CastAll(origin, direction, length, mask);
        hit = hits.Count > 0 ? hits[0] : default;
        return hits.Count > 0;
    }

    /// <summary>Returns a new list of all 2D colliders on a ray, the nearest first.</summary>
    public static List<RayHit> CastAll(Vector3 origin, Vector3 direction, float length = float.PositiveInfinity, Layers? mask = null) =>
        World.Current.Physics.FlatCastAll(new Ray(origin, direction), length, mask ?? Layers.All);
}

/// <summary>
/// A ray in the form that the 2D solver needs: its start, a second point one unit further along, and its length in units.
/// </summary>
internal readonly struct FlatRay
{
    private readonly Ray ray;

    private FlatRay(Ray ray, float length)
    {
        this.ray = ray;
        var from = ray.At(-PhysicsSpace.RunUp);
        var start = new FlatVector(from.X, from.Y);
        Input = new RayCastInput
        {
            Point1 = start,
            Point2 = start + new FlatVector(ray.Direction.X, ray.Direction.Y),
            // Limits the length, because the solver multiplies by it, and infinity would lead to NaN.
            MaxFraction = System.MathF.Min(length + PhysicsSpace.RunUp, 1e6f),
        };
    }

    public RayCastInput Input { get; }

    /// <summary>Returns the ray without its z component; null for a ray along the z axis, of which only a point would be left.</summary>
    public static FlatRay? From(Ray ray, float length) => GoesThrough(ray) ? null
        : new FlatRay(new Ray(new(ray.Origin.X, ray.Origin.Y, 0), new(ray.Direction.X, ray.Direction.Y, 0)), length);

    /// <summary>Returns whether a ray runs along the z axis, at right angles to all 2D colliders.</summary>
    public static bool GoesThrough(Ray ray) => new Vector2(ray.Direction.X, ray.Direction.Y).LengthSquared() < 1e-8f;

    public bool Meets(Fixture fixture, out RayHit hit)
    {
        var input = Input;
        var start = input.Point1;
        hit = default;
        if (fixture.TestPoint(ref start) || !fixture.RayCast(out var met, ref input, 0) || met.Fraction <= 0)
            return false;
        var distance = System.MathF.Max(0, met.Fraction - PhysicsSpace.RunUp);
        hit = new((Collider2D)fixture.Tag, ray.At(distance), new(met.Normal.X, met.Normal.Y, 0), distance);
        return true;
    }
}
