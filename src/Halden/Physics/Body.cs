using System;
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Halden;

/// <summary>How a push affects a body. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum ForceMode
{
    /// <summary>A force for one physics step. Moves heavy bodies less.</summary>
    Force = 0,

    /// <summary>A sudden push. Moves heavy bodies less.</summary>
    Impulse = 1,

    /// <summary>A sudden change of speed, whatever the mass.</summary>
    VelocityChange = 2,

    /// <summary>An acceleration for one physics step, whatever the mass.</summary>
    Acceleration = 5,
}

/// <summary>A 3D rigid body.</summary>
public sealed class Body : BodyBase
{
    private RigidBody rigid = null!;

    /// <summary>Centre of all shapes, relative to the object's position. The body turns around it.</summary>
    private Vector3 center;

    /// <summary>Speed in units per second; zero while the body is kinematic or disabled.</summary>
    public Vector3 Velocity
    {
        get => IsPushed ? rigid.Velocity : default;
        set
        {
            if (IsPushed)
                rigid.Velocity = value;
        }
    }

    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force)
    {
        if (IsPushed)
            rigid.ApplyImpulse(force * Share(mode));
    }

    /// <summary>Applies a force along the object's own axes.</summary>
    public void AddLocalForce(Vector3 force, ForceMode mode = ForceMode.Force) =>
        AddForce(Transform.DirectionToWorld(force), mode);

    /// <summary>Applies a force at a point in the world, which also turns the body.</summary>
    public void AddForceAt(Vector3 force, Vector3 point, ForceMode mode = ForceMode.Force)
    {
        if (!IsPushed)
            return;
        Space.Sync();
        rigid.ApplyImpulse(force * Share(mode), point);
    }

    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force)
    {
        if (!IsPushed)
            return;
        var impulse = torque * Share(mode);
        rigid.AngularVelocity += mode is ForceMode.VelocityChange or ForceMode.Acceleration
            ? impulse / Mass
            : JVector.Transform(impulse, rigid.Data.InverseInertiaWorld);
    }

    /// <summary>Pushes the body away from a point, as an explosion does. The push becomes weaker with the distance.</summary>
    /// <param name="radius">The distance at which the push ends, in units; 0 for the same push at any distance.</param>
    /// <param name="upwards">How far the push begins below <paramref name="point"/>, in units, so that it also lifts the body.</param>
    public void AddExplosion(float force, Vector3 point, float radius, float upwards = 0, ForceMode mode = ForceMode.Force)
    {
        if (!IsPushed)
            return;
        Space.Sync();
        Vector3 middle = rigid.Position;
        var nearest = Colliders.Count == 0 ? middle : Bounds().ClosestPoint(point);
        var distance = Vector3.Distance(nearest, point);
        if (radius > 0 && distance >= radius)
            return;
        var share = radius > 0 ? 1 - distance / radius : 1;
        var away = Maths.Normalize(middle - (point - new Vector3(0, upwards, 0)));
        AddForceAt((away == default ? Vector3.UnitY : away) * force * share, nearest == point ? middle : nearest, mode);
    }

    private Box Bounds()
    {
        var bounds = Colliders[0].Bounds;
        foreach (var collider in Colliders)
            bounds = bounds.Include(collider.Bounds);
        return bounds;
    }

    /// <summary>Returns the factor that converts a push of the given mode, for example a force or an acceleration, into an impulse.</summary>
    private float Share(ForceMode mode) => mode switch
    {
        ForceMode.Impulse => 1,
        ForceMode.VelocityChange => Mass,
        ForceMode.Acceleration => Mass * WorldClock.PhysicsDelta,
        _ => WorldClock.PhysicsDelta,
    };

    internal override bool CanCarry(ColliderBase collider) => collider is Collider;

    private protected override (Vector3 Way, Vector3 Turn) Speed
    {
        get => (rigid.Velocity, rigid.AngularVelocity);
        set => (rigid.Velocity, rigid.AngularVelocity) = (value.Way, value.Turn);
    }

    private protected override void Make()
    {
        rigid = Space.Solver.CreateRigidBody();
        rigid.Tag = this;
        // Checks for collisions along the whole path. Otherwise a fast body could pass through a thin wall between two steps.
        rigid.EnableCcd = true;
        rigid.Damping = (0, 0.005f);
    }

    private protected override void Remove() => Space.Solver.Remove(rigid);

    private protected override void Apply()
    {
        rigid.MotionType = IsKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        rigid.AffectedByGravity = UseGravity;
        rigid.AllowedMotion = FreezeRotation ? MotionAxes.Linear : MotionAxes.All;
        rigid.SetActivationState(true);
    }

    internal override void Wake()
    {
        // Clears old contacts. Otherwise objects that the body may now pass through would still hold it.
        rigid.ClearContactCache();
        base.Wake();
    }

    internal Collider OwnerOf(RigidBodyShape shape)
    {
        foreach (var carried in Colliders)
            if (Array.IndexOf(((Collider)carried).Shapes, shape) >= 0)
                return (Collider)carried;
        throw new InvalidOperationException("The shape belongs to no collider of this body.");
    }

    internal override void Adjust(ColliderBase carried)
    {
        var collider = (Collider)carried;
        var (place, turn) = collider.RelativeTo(Transform);
        if (Vector3.DistanceSquared(place, collider.Mounted.Place) < 1e-8f && Maths.Angle(turn, collider.Mounted.Turn) < 0.05f)
            return;
        collider.Mounted = (place, turn);
        collider.Shift(center);
    }

    private protected override void Unhook(ColliderBase collider)
    {
        foreach (var shape in ((Collider)collider).Shapes)
            if (shape.RigidBody != null)
                rigid.RemoveShape(shape, MassInertiaUpdateMode.Preserve);
    }

    /// <summary>Arranges all shapes around their common centre, and spreads the mass over the box around them.</summary>
    private protected override void Arrange()
    {
        var box = new Box(new(float.MaxValue), new(float.MinValue));
        var solid = Colliders.Exists(static collider => !collider.IsTrigger);
        foreach (var carried in Colliders)
        {
            var collider = (Collider)carried;
            collider.Mounted = collider.RelativeTo(Transform);
            // Triggers count for the centre of mass only if the body has no other colliders.
            if (!solid || !collider.IsTrigger)
                box = box.Include(collider.LocalBounds());
        }
        if (Colliders.Count == 0)
            box = Box.Around(default, Vector3.One);
        center = box.Center;
        foreach (var carried in Colliders)
        {
            Unhook(carried);
            ((Collider)carried).Mount(rigid, center);
        }
        var square = Vector3.Max(box.Size * box.Size, new(0.0001f));
        var inertia = JSymmetricMatrix.Identity;
        inertia.M11 = Mass / 12 * (square.Y + square.Z);
        inertia.M22 = Mass / 12 * (square.X + square.Z);
        inertia.M33 = Mass / 12 * (square.X + square.Y);
        rigid.SetMassInertia(inertia, Mass);
        TakePlace();
    }

    private protected override void PutAt(Vector3 place, Quaternion turn)
    {
        rigid.Orientation = turn;
        rigid.Position = place + Vector3.Transform(center, turn);
    }

    private protected override (Vector3 Place, Quaternion Turn)? TakeStep()
    {
        if (!rigid.IsActive)
            return null;
        Quaternion turn = rigid.Orientation;
        return ((Vector3)rigid.Position - Vector3.Transform(center, turn), turn);
    }
}
