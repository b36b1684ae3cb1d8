using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Halden;

/// <summary>A 3D shape that rays, movers and bodies can hit.</summary>
public abstract class Collider : ColliderBase
{
    [Stored] private Vector3 center;

    private RigidBodyShape[] shapes = [];
    private RigidBody? anchor;

    /// <summary>Centre of the shape, in the object's own space.</summary>
    public Vector3 Center
    {
        get => center;
        set => Set(ref center, value);
    }

    public override Box Bounds
    {
        get
        {
            if (shapes.Length == 0)
                return new(Middle, Middle);
            Space.Sync();
            var bounds = BoundsOf(shapes[0]);
            for (var i = 1; i < shapes.Length; i++)
                bounds = bounds.Include(BoundsOf(shapes[i]));
            return bounds;
        }
    }

    private protected virtual Vector3 Middle => Transform.PointToWorld(PhysicsSpace.Middle(center));

    private protected virtual Quaternion Turn => Transform.Rotation;

    /// <summary>How near something must come to the shape to count as touching it, in units.</summary>
    internal virtual float Reach => 0;

    internal RigidBodyShape[] Shapes => shapes;

    /// <summary>Creates the collider's shapes at the given scale. Their positions are relative to <see cref="Center"/>.</summary>
    private protected abstract RigidBodyShape[] MakeShapes(Vector3 scale);

    /// <summary>Returns the collider that has created a shape in the physics solver.</summary>
    internal static Collider Of(IDynamicTreeProxy proxy)
    {
        var shape = (RigidBodyShape)proxy;
        return shape.RigidBody.Tag is Collider own ? own : ((Body)shape.RigidBody.Tag!).OwnerOf(shape);
    }

    private protected override void Build(Vector3 scale)
    {
        shapes = MakeShapes(scale);
        if (Carrier != null)
            return;
        anchor = Space.Solver.CreateRigidBody();
        anchor.Tag = this;
        anchor.MotionType = MotionType.Static;
        FollowObject();
        foreach (var shape in shapes)
            anchor.AddShape(shape, MassInertiaUpdateMode.Preserve);
    }

    private protected override void Remove()
    {
        if (anchor != null)
            Space.Solver.Remove(anchor);
        anchor = null;
        shapes = [];
    }

    private protected override void FollowObject()
    {
        JVector middle = Middle;
        JQuaternion turn = Turn;
        if (anchor!.Position != middle)
            anchor.Position = middle;
        if (anchor.Orientation != turn)
            anchor.Orientation = turn;
    }

    /// <summary>Adds the collider's shapes to a body in the physics solver.</summary>
    /// <param name="center">The point around which the body turns, relative to the body's object.</param>
    internal void Mount(RigidBody into, Vector3 center)
    {
        var turn = JMatrix.CreateFromQuaternion(Mounted.Turn);
        for (var i = 0; i < shapes.Length; i++)
        {
            shapes[i] = new TransformedShape(Unwrap(shapes[i]), Mounted.Place - center, turn);
            into.AddShape(shapes[i], MassInertiaUpdateMode.Preserve);
        }
    }

    /// <summary>
    /// Moves the collider's shapes to their new place within the body that carries them. Called when the collider has moved
    /// relative to that body, for example with the arm of a figure.
    /// </summary>
    /// <param name="center">The point around which the body turns, relative to the body's object.</param>
    internal void Shift(Vector3 center)
    {
        var turn = JMatrix.CreateFromQuaternion(Mounted.Turn);
        foreach (var shape in shapes)
        {
            var mounted = (TransformedShape)shape;
            mounted.Translation = Mounted.Place - center;
            mounted.Transformation = turn;
            Space.Solver.DynamicTree.Update(shape);
        }
    }

    private static RigidBodyShape Unwrap(RigidBodyShape shape) => shape is TransformedShape mounted ? mounted.OriginalShape : shape;

    /// <summary>
    /// Returns the collider's centre and rotation relative to another object, for example the object whose body carries the collider.
    /// </summary>
    internal (Vector3 Place, Quaternion Turn) RelativeTo(Transform other)
    {
        var back = Quaternion.Inverse(other.Rotation);
        return (Vector3.Transform(Middle - other.Position, back), back * Turn);
    }

    /// <summary>The collider's centre and rotation, relative to the object whose body carries the collider.</summary>
    internal (Vector3 Place, Quaternion Turn) Mounted;

    internal Box LocalBounds()
    {
        var bounds = new Box(Mounted.Place, Mounted.Place);
        foreach (var shape in shapes)
        {
            Unwrap(shape).CalculateBoundingBox(Mounted.Turn, Mounted.Place, out var box);
            bounds = bounds.Include(new Box(box.Min, box.Max));
        }
        return bounds;
    }

    /// <summary>Returns the exact box around a shape. The solver's own boxes are larger, with room for the next step.</summary>
    private static Box BoundsOf(RigidBodyShape shape)
    {
        shape.CalculateBoundingBox(shape.RigidBody.Orientation, shape.RigidBody.Position, out var box);
        return new(box.Min, box.Max);
    }

    public override bool Meets(Ray ray, out RayHit hit, float length = float.PositiveInfinity)
    {
        hit = default;
        if (!Live)
            return false;
        Space.Sync();
        var nearest = length + PhysicsSpace.RunUp;
        foreach (var shape in shapes)
            if (shape.RayCast(ray.At(-PhysicsSpace.RunUp), ray.Direction, out var normal, out var distance) && distance > 0 && distance <= nearest)
            {
                nearest = distance;
                distance = MathF.Max(0, distance - PhysicsSpace.RunUp);
                hit = new(this, ray.At(distance), normal, distance);
            }
        return hit.Collider.IsAlive();
    }

    internal override void FindTouching(ContactTracker tracker)
    {
        if (Settled && !IsCarried)
        {
            WakeOthers(tracker);
            return;
        }
        foreach (var shape in shapes)
            foreach (var proxy in Around(BoundsOf(shape)))
            {
                var other = Of(proxy);
                if (tracker.MayMeet(this, other) && AreTouching(shape, (RigidBodyShape)proxy, ReachTo(other), out var point))
                    tracker.Meet(this, other, point);
            }
    }

    /// <summary>
    /// Makes the movable colliders near this one search for contacts. A collider that can't move doesn't search itself, since scenery can have
    /// thousands of shapes.
    /// </summary>
    private void WakeOthers(ContactTracker tracker)
    {
        if (shapes.Length == 0)
            return;
        foreach (var proxy in Around(Bounds))
            if (Of(proxy) is var other && other != this && (!other.Settled || other.IsCarried))
                tracker.Recheck(other);
    }

    private List<IDynamicTreeProxy> Around(Box box)
    {
        var reach = new Vector3(Reach + MaxReach);
        Space.Nearby.Clear();
        Space.Solver.DynamicTree.Query(Space.Nearby, new JBoundingBox(box.Min - reach, box.Max + reach));
        return Space.Nearby;
    }

    /// <summary>
    /// How far beyond its own <see cref="Reach"/> a collider searches for others that might touch it. Must not be less than any other
    /// collider's reach plus the extra distance in <see cref="ReachTo"/>.
    /// </summary>
    private const float MaxReach = 0.1f;

    /// <summary>
    /// Returns the maximum distance at which two colliders count as touching. This distance is larger for solid
    /// colliders, since they come to rest slightly apart.
    /// </summary>
    private float ReachTo(Collider other) => Reach + other.Reach + (IsTrigger || other.IsTrigger ? 0 : 0.02f);

    private static bool AreTouching(RigidBodyShape a, RigidBodyShape b, float reach, out Vector3 point)
    {
        var (turn, place) = (a.RigidBody.Orientation, a.RigidBody.Position);
        if (b.Distance(a, turn, place, out var onA, out var onB, out _, out var distance))
        {
            point = (onA + onB) * 0.5f;
            return distance <= reach;
        }
        // Overlapping shapes have no nearest points. The place where they overlap most is used instead.
        NarrowPhase.MprEpa(a, b, turn, b.RigidBody.Orientation, place, b.RigidBody.Position, out onA, out onB, out _, out _);
        point = (onA + onB) * 0.5f;
        return true;
    }
}
