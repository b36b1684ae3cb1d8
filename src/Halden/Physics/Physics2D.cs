using System.Collections.Generic;
using System.Numerics;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Dynamics;
using FlatVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Halden;

/// <summary>
/// Rays in the plane of x and y, under the same rules as those of <see cref="Physics"/>; hits have a z of 0. A ray straight
/// through the plane, as that of a click, meets what lies at its point, the nearest along z first.
/// </summary>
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
        World.Current.Physics.FlatCastAll(new Ray(origin, direction), length, mask ?? Layers.All);
}

/// <summary>A ray as the 2D solver wants it: two points a unit apart and how often the way between them fits.</summary>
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
            // The solver multiplies with it: endless would give no number.
            MaxFraction = System.MathF.Min(length + PhysicsSpace.RunUp, 1e6f),
        };
    }

    public RayCastInput Input { get; }

    /// <summary>Drops z; none for a ray that runs along it.</summary>
    public static FlatRay? From(Ray ray, float length) => GoesThrough(ray) ? null
        : new FlatRay(new Ray(new(ray.Origin.X, ray.Origin.Y, 0), new(ray.Direction.X, ray.Direction.Y, 0)), length);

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
