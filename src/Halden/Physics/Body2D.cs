using System;
using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using FlatBody = nkast.Aether.Physics2D.Dynamics.Body;
using FlatVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Halden;

/// <summary>A 2D rigid body, which moves in the plane of x and y. The z of its object stays the same.</summary>
public sealed class Body2D : BodyBase
{
    private FlatBody flat = null!;
    private float angle;

    /// <summary>Speed in units per second; zero while the body is kinematic or disabled.</summary>
    public Vector2 Velocity
    {
        get => IsPushed ? new(flat.LinearVelocity.X, flat.LinearVelocity.Y) : default;
        set
        {
            if (IsPushed)
                flat.LinearVelocity = new(value.X, value.Y);
        }
    }

    /// <summary>Applies a force for one physics step.</summary>
    public void AddForce(Vector2 force)
    {
        if (IsPushed)
            flat.ApplyLinearImpulse(Impulse(force));
    }

    /// <summary>Applies a force at a point in the world for one physics step. The force can also turn the body.</summary>
    public void AddForceAt(Vector2 force, Vector2 point)
    {
        if (!IsPushed)
            return;
        Space.Sync();
        flat.ApplyLinearImpulse(Impulse(force), new FlatVector(point.X, point.Y));
    }

    /// <summary>Applies a torque for one physics step; positive values turn the body counter-clockwise.</summary>
    public void AddTorque(float torque)
    {
        if (IsPushed)
            flat.ApplyAngularImpulse(torque * WorldClock.PhysicsDelta);
    }

    private static FlatVector Impulse(Vector2 force) =>
        new(force.X * WorldClock.PhysicsDelta, force.Y * WorldClock.PhysicsDelta);

    internal override bool CanCarry(ColliderBase collider) => collider is Collider2D;

    private protected override (Vector3 Way, Vector3 Turn) Speed
    {
        get => (new(flat.LinearVelocity.X, flat.LinearVelocity.Y, 0), new(0, 0, flat.AngularVelocity));
        set => (flat.LinearVelocity, flat.AngularVelocity) = (new(value.Way.X, value.Way.Y), value.Turn.Z);
    }

    private protected override void Make() => flat = Space.FlatSolver.CreateBody(bodyType: BodyType.Dynamic);

    private protected override void Remove() => Space.FlatSolver.Remove(flat);

    private protected override void Apply()
    {
        flat.BodyType = IsKinematic ? BodyType.Kinematic : BodyType.Dynamic;
        flat.IgnoreGravity = !UseGravity;
        Weigh();
        flat.Awake = true;
    }

    internal override void Adjust(ColliderBase carried)
    {
        var collider = (Collider2D)carried;
        var (place, turn) = collider.RelativeTo(Transform);
        if (Vector2.DistanceSquared(place, collider.Mounted.Place) > 1e-8f || MathF.Abs(turn - collider.Mounted.Angle) > 1e-3f)
            Arrange();
    }

    private protected override void Unhook(ColliderBase collider) => ((Collider2D)collider).Unhook();

    private protected override void Arrange()
    {
        foreach (var collider in Colliders)
            ((Collider2D)collider).Mount(flat, Transform);
        Weigh();
        TakePlace();
    }

    private void Weigh()
    {
        var area = 0f;
        foreach (var collider in Colliders)
            area += ((Collider2D)collider).Area;
        foreach (var collider in Colliders)
            ((Collider2D)collider).Weigh(Mass / area);
        flat.FixedRotation = FreezeRotation;
        flat.ResetMassData();
        if (Colliders.Count == 0)
            flat.Mass = Mass;
        // If a shape is very far from the body's position, rounding errors make its inertia useless, so the body mustn't rotate.
        else if (flat.Inertia <= flat.Mass * flat.LocalCenter.LengthSquared() * 1.00001f)
            flat.FixedRotation = true;
    }

    private protected override void PutAt(Vector3 place, Quaternion turn)
    {
        var flatPlace = new FlatVector(place.X, place.Y);
        flat.SetTransformIgnoreContacts(ref flatPlace, angle = Collider2D.AngleOf(Transform));
        flat.Awake = true;
    }

    private protected override (Vector3 Place, Quaternion Turn)? TakeStep()
    {
        if (!flat.Awake)
            return null;
        // Adds only the rotation since the last step. Setting the whole rotation would undo turns about other axes,
        // for example one that makes the object face left.
        var turn = Maths.AngleAxis((flat.Rotation - angle) * Maths.ToDegrees, Vector3.UnitZ) * Transform.Rotation;
        angle = flat.Rotation;
        return (new(flat.Position.X, flat.Position.Y, Transform.Position.Z), turn);
    }
}
