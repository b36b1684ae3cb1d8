using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Halden;

/// <summary>How a push counts; the numbers are stored data.</summary>
public enum ForceMode
{
    /// <summary>Lasts for one physics step and moves heavy bodies less.</summary>
    Force = 0,

    /// <summary>All at once; moves heavy bodies less.</summary>
    Impulse = 1,

    /// <summary>All at once, whatever the mass.</summary>
    VelocityChange = 2,

    /// <summary>Lasts for one physics step, whatever the mass.</summary>
    Acceleration = 5,
}

/// <summary>
/// Lets physics move an object, together with the colliders on it and below it. A place that somebody writes holds at once.
/// </summary>
public sealed class Body : Component, IPlaced
{
    [Stored] private float mass = 1;
    [Stored] private bool useGravity = true;
    [Stored] private bool isKinematic;
    [Stored] private bool freezeRotation;

    private readonly List<Collider> colliders = [];
    private RigidBody? rigid;

    /// <summary>The middle of all shapes, from the object's place on: what the body turns about.</summary>
    private Vector3 center;
    private Vector3 writtenPlace;
    private Quaternion writtenTurn;

    public override bool HasSwitch => false;

    public float Mass
    {
        get => mass;
        set
        {
            mass = MathF.Max(value, 0.0001f);
            Arrange();
        }
    }

    public bool UseGravity
    {
        get => useGravity;
        set
        {
            useGravity = value;
            Apply();
        }
    }

    /// <summary>Moved by its transform only; pushes others and is never pushed.</summary>
    public bool IsKinematic
    {
        get => isKinematic;
        set
        {
            isKinematic = value;
            Apply();
        }
    }

    public bool FreezeRotation
    {
        get => freezeRotation;
        set
        {
            freezeRotation = value;
            Apply();
        }
    }

    /// <summary>Units per second; zero while kinematic or switched off.</summary>
    public Vector3 Velocity
    {
        get => IsPushed ? rigid.Velocity : default;
        set
        {
            if (IsPushed)
                rigid.Velocity = value;
        }
    }

    [System.Diagnostics.CodeAnalysis.MemberNotNullWhen(true, nameof(rigid))]
    private bool IsPushed => rigid != null && !isKinematic;

    private PhysicsSpace Space => WorldObject.World!.Physics;

    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force)
    {
        if (IsPushed)
            rigid.ApplyImpulse(force * Share(mode));
    }

    /// <summary>A force along the object's own axes.</summary>
    public void AddLocalForce(Vector3 force, ForceMode mode = ForceMode.Force) =>
        AddForce(Transform.DirectionToWorld(force), mode);

    /// <summary>A force at a point of the world, which also turns the body.</summary>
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
            ? impulse / mass
            : JVector.Transform(impulse, rigid.Data.InverseInertiaWorld);
    }

    /// <summary>
    /// Pushes away from a point; the push shrinks to nothing at the radius, and a radius of 0 has no end.
    /// <paramref name="upwards"/> lowers the point, so that bodies are lifted.
    /// </summary>
    public void AddExplosion(float force, Vector3 point, float radius, float upwards = 0, ForceMode mode = ForceMode.Force)
    {
        if (!IsPushed)
            return;
        Space.Sync();
        Vector3 middle = rigid.Position;
        var nearest = colliders.Count == 0 ? middle : Bounds().ClosestPoint(point);
        var distance = Vector3.Distance(nearest, point);
        if (radius > 0 && distance >= radius)
            return;
        var share = radius > 0 ? 1 - distance / radius : 1;
        var away = Maths.Normalize(middle - (point - new Vector3(0, upwards, 0)));
        AddForceAt((away == default ? Vector3.UnitY : away) * force * share, nearest == point ? middle : nearest, mode);
    }

    private Box Bounds()
    {
        var bounds = colliders[0].Bounds;
        foreach (var collider in colliders)
            bounds = bounds.Include(collider.Bounds);
        return bounds;
    }

    /// <summary>Turns a push into an impulse.</summary>
    private float Share(ForceMode mode) => mode switch
    {
        ForceMode.Impulse => 1,
        ForceMode.VelocityChange => mass,
        ForceMode.Acceleration => mass * WorldClock.PhysicsDelta,
        _ => WorldClock.PhysicsDelta,
    };

    internal override void SwitchedOn()
    {
        rigid = Space.Solver.CreateRigidBody();
        rigid.Tag = this;
        rigid.EnableCcd = true;
        rigid.Damping = (0, 0.005f);
        Apply();
        Space.Watch(Transform);
        Space.Bodies.Add(this);
        // Colliders belong to the nearest body above them.
        foreach (var collider in WorldObject.AllInChildren<Collider>())
            if (collider.Live && collider.Carrier != Space.CarrierOf(collider.Transform))
                collider.Reshape();
        Arrange();
    }

    internal override void SwitchedOff()
    {
        Space.Bodies.Remove(this);
        foreach (var collider in colliders.ToArray())
            collider.Reshape();
        Space.Solver.Remove(rigid!);
        rigid = null;
    }

    private void Apply()
    {
        if (rigid == null)
            return;
        rigid.MotionType = isKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        rigid.AffectedByGravity = useGravity;
        rigid.AllowedMotion = freezeRotation ? MotionAxes.Linear : MotionAxes.All;
        rigid.SetActivationState(true);
    }

    internal void Take(Collider collider)
    {
        colliders.Add(collider);
        Arrange();
    }

    internal void Release(Collider collider)
    {
        colliders.Remove(collider);
        foreach (var shape in collider.Shapes)
            rigid!.RemoveShape(shape, MassInertiaUpdateMode.Preserve);
        Arrange();
    }

    internal Collider OwnerOf(RigidBodyShape shape)
    {
        foreach (var collider in colliders)
            foreach (var own in collider.Shapes)
                if (own == shape)
                    return collider;
        throw new InvalidOperationException("The shape belongs to no collider of this body.");
    }

    /// <summary>A collider has moved with the body or within it.</summary>
    internal void Adjust(Collider collider)
    {
        var (place, turn) = collider.In(Transform);
        if (Vector3.DistanceSquared(place, collider.Mounted.Place) > 1e-8f || Maths.Angle(turn, collider.Mounted.Turn) > 0.05f)
            Arrange();
    }

    /// <summary>Hangs all shapes around their common middle and spreads the mass over the box around them.</summary>
    private void Arrange()
    {
        if (rigid == null)
            return;
        var box = new Box(new(float.MaxValue), new(float.MinValue));
        var solid = colliders.Exists(static collider => !collider.IsTrigger);
        foreach (var collider in colliders)
        {
            collider.Mounted = collider.In(Transform);
            if (!solid || !collider.IsTrigger)
                box = box.Include(collider.LocalBounds());
        }
        if (colliders.Count == 0)
            box = Box.Around(default, Vector3.One);
        center = box.Center;
        foreach (var collider in colliders)
        {
            foreach (var shape in collider.Shapes)
                if (shape.RigidBody != null)
                    rigid.RemoveShape(shape, MassInertiaUpdateMode.Preserve);
            collider.Mount(rigid, collider.Mounted.Place - center, collider.Mounted.Turn);
        }
        var square = Vector3.Max(box.Size * box.Size, new(0.0001f));
        var inertia = JSymmetricMatrix.Identity;
        inertia.M11 = mass / 12 * (square.Y + square.Z);
        inertia.M22 = mass / 12 * (square.X + square.Z);
        inertia.M33 = mass / 12 * (square.X + square.Y);
        rigid.SetMassInertia(inertia, mass);
        TakePlace();
    }

    private void TakePlace()
    {
        (writtenPlace, writtenTurn) = (Transform.Position, Transform.Rotation);
        rigid!.Orientation = writtenTurn;
        rigid.Position = writtenPlace + Vector3.Transform(center, writtenTurn);
    }

    void IPlaced.Follow()
    {
        if (Transform.Position != writtenPlace || Transform.Rotation != writtenTurn)
            TakePlace();
    }

    /// <summary>Takes over where the solver has moved the body.</summary>
    internal void WriteBack()
    {
        if (!IsPushed || !rigid.IsActive)
            return;
        Quaternion turn = rigid.Orientation;
        Transform.SetPlace((Vector3)rigid.Position - Vector3.Transform(center, turn), turn);
        (writtenPlace, writtenTurn) = (Transform.Position, Transform.Rotation);
    }
}
