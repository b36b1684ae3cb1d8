using System;
using System.Numerics;
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;
using FlatBody = nkast.Aether.Physics2D.Dynamics.Body;
using FlatVector = nkast.Aether.Physics2D.Common.Vector2;
using Vector2 = System.Numerics.Vector2;
using Vector3 = System.Numerics.Vector3;

namespace Halden;

/// <summary>A shape in the plane of x and y. The z position of its object is ignored.</summary>
public abstract class Collider2D : ColliderBase
{
    [Stored] private Vector2 center;

    private FlatBody? anchor;
    private Fixture? fixture;
    private Vector2 scale;

    /// <summary>The collider's centre and angle, relative to the object whose body carries the collider.</summary>
    internal (Vector2 Place, float Angle) Mounted { get; private set; }

    /// <summary>Centre of the shape, in the object's own space.</summary>
    public Vector2 Center
    {
        get => center;
        set => Set(ref center, value);
    }

    public override Box Bounds
    {
        get
        {
            if (Shape() is not { } live)
                return new(new(Middle, 0), new(Middle, 0));
            var bounds = BoundsOf(live);
            return new(new(bounds.LowerBound.X, bounds.LowerBound.Y, 0), new(bounds.UpperBound.X, bounds.UpperBound.Y, 0));
        }
    }

    private Vector2 Middle => Flat(Transform.PointToWorld(PhysicsSpace.Middle(new(center, 0))));

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Y);

    /// <summary>Returns an object's rotation in the plane of x and y, counter-clockwise from the x axis, in radians.</summary>
    internal static float AngleOf(Transform transform) => MathF.Atan2(transform.Right.Y, transform.Right.X);

    /// <summary>
    /// Returns the collider's shape for the solver, at the given scale. Position and angle are relative to the collider's body.
    /// </summary>
    private protected abstract Shape MakeShape(Vector2 scale, Vector2 place, float angle);

    /// <summary>Returns whether a point lies in the shape. Always false while the collider is disabled.</summary>
    public bool Overlaps(Vector2 point)
    {
        var flat = new FlatVector(point.X, point.Y);
        return Shape() is { } live && live.TestPoint(ref flat);
    }

    public override bool Meets(Ray ray, out RayHit hit, float length = float.PositiveInfinity)
    {
        hit = default;
        if (FlatRay.From(ray, length) is { } flat)
            return Shape() is { } live && flat.Meets(live, out hit);
        var distance = (Transform.Position.Z - ray.Origin.Z) * MathF.Sign(ray.Direction.Z);
        if (distance < 0 || distance > length || !Overlaps(Flat(ray.Origin)))
            return false;
        hit = new(this, new(Flat(ray.Origin), 0), -ray.Direction, distance);
        return true;
    }

    /// <summary>
    /// Returns the collider's shape in the 2D solver, moved to the object's current place. Null if it has none, for example while it is disabled.
    /// </summary>
    private Fixture? Shape()
    {
        if (Live)
            Space.Sync();
        return fixture;
    }

    private protected override void Build(Vector3 scale)
    {
        this.scale = Flat(scale);
        if (Carrier != null)
            return;
        anchor = Space.FlatSolver.CreateBody();
        FollowObject();
        Hang(anchor, default, 0);
    }

    private void Hang(FlatBody into, Vector2 place, float angle)
    {
        fixture = into.CreateFixture(MakeShape(scale, place, angle));
        fixture.Tag = this;
        fixture.IsSensor = IsTrigger;
    }

    internal void Unhook()
    {
        if (fixture == null)
            return;
        fixture.Body.Remove(fixture);
        // The solver keeps removed shapes in order to reuse them. They must not keep the object alive.
        fixture.Tag = null;
        fixture = null;
    }

    private protected override void Remove()
    {
        Unhook();
        if (anchor != null)
            Space.FlatSolver.Remove(anchor);
        anchor = null;
    }

    private protected override void FollowObject()
    {
        var middle = new FlatVector(Middle.X, Middle.Y);
        anchor!.SetTransformIgnoreContacts(ref middle, AngleOf(Transform));
    }

    /// <summary>Returns the collider's centre and angle relative to another object.</summary>
    internal (Vector2 Place, float Angle) RelativeTo(Transform other)
    {
        var angle = AngleOf(other);
        return (Vector2.Transform(Middle - Flat(other.Position), Matrix3x2.CreateRotation(-angle)), AngleOf(Transform) - angle);
    }

    internal void Mount(FlatBody into, Transform carrier)
    {
        Unhook();
        Mounted = RelativeTo(carrier);
        Hang(into, Mounted.Place, Mounted.Angle);
    }

    internal float Area => fixture?.Shape.MassData.Area ?? 0;

    /// <summary>Sets the shape's density. A body gives all its shapes the same density, which spreads its mass evenly.</summary>
    internal void Weigh(float density)
    {
        if (fixture != null)
            fixture.Shape.Density = density;
    }

    private static AABB BoundsOf(Fixture fixture)
    {
        var place = fixture.Body.GetTransform();
        fixture.Shape.ComputeAABB(out var bounds, ref place, 0);
        return bounds;
    }

    internal override void FindTouching(ContactTracker tracker)
    {
        if (fixture == null)
            return;
        var bounds = BoundsOf(fixture);
        var reach = new FlatVector(0.05f, 0.05f);
        foreach (var near in Space.FlatNear(new AABB(bounds.LowerBound - reach, bounds.UpperBound + reach)))
            if (near.Tag is Collider2D other && tracker.MayMeet(this, other) && AreTouching(fixture, near, out var point))
                tracker.Meet(this, other, point);
    }

    private static bool AreTouching(Fixture a, Fixture b, out Vector3 point)
    {
        var input = new DistanceInput
        {
            ProxyA = new DistanceProxy(a.Shape, 0),
            ProxyB = new DistanceProxy(b.Shape, 0),
            TransformA = a.Body.GetTransform(),
            TransformB = b.Body.GetTransform(),
            UseRadii = true,
        };
        Distance.ComputeDistance(out var apart, out _, input);
        var middle = 0.5f * (apart.PointA + apart.PointB);
        point = new(middle.X, middle.Y, 0);
        // Allows a tiny gap, since solid colliders come to rest slightly apart.
        return apart.Distance <= (a.IsSensor || b.IsSensor ? 0 : 0.02f);
    }
}

public sealed class BoxCollider2D : Collider2D
{
    [Stored] private Vector2 size = Vector2.One;

    public Vector2 Size
    {
        get => size;
        set => Set(ref size, value);
    }

    private protected override Shape MakeShape(Vector2 scale, Vector2 place, float angle)
    {
        var (width, height) = (PhysicsSpace.Amount(size.X * scale.X, least: 0.001f), PhysicsSpace.Amount(size.Y * scale.Y, least: 0.001f));
        return new PolygonShape(PolygonTools.CreateRectangle(width / 2, height / 2, new FlatVector(place.X, place.Y), angle), 1);
    }
}

/// <summary>A circle. It stays round even if the object's scale is uneven: the larger scale is used.</summary>
public sealed class CircleCollider2D : Collider2D
{
    [Stored] private float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set => Set(ref radius, value);
    }

    private protected override Shape MakeShape(Vector2 scale, Vector2 place, float angle) =>
        new CircleShape(PhysicsSpace.Amount(radius * MathF.Max(scale.X, scale.Y), least: 0.001f), 1) { Position = new(place.X, place.Y) };
}
