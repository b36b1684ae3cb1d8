using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Lets physics move an object with its own and its children's colliders. Other code can still
/// move the object, which takes effect immediately.
/// </summary>
public abstract class BodyBase : Component, IPlaced
{
    [Stored] private float mass = 1;
    [Stored] private bool useGravity = true;
    [Stored] private bool isKinematic;
    [Stored] private bool freezeRotation;

    private Placing written, before, now;

    /// <summary>The body's position and rotation at one moment, for example before a physics step.</summary>
    private readonly record struct Placing(Vector3 Place, Quaternion Turn);

    public override bool HasSwitch => false;

    public float Mass
    {
        get => PhysicsSpace.Amount(mass);
        set
        {
            mass = value > 0 ? value : 0;
            if (Live)
                Arrange();
        }
    }

    public bool UseGravity
    {
        get => useGravity;
        set => Set(ref useGravity, value);
    }

    /// <summary>Whether only the transform moves the body. The body then pushes other bodies, but nothing pushes it.</summary>
    public bool IsKinematic
    {
        get => isKinematic;
        set => Set(ref isKinematic, value);
    }

    public bool FreezeRotation
    {
        get => freezeRotation;
        set => Set(ref freezeRotation, value);
    }

    private void Set(ref bool field, bool value)
    {
        field = value;
        if (!Live)
            return;
        // The solver would keep moving a kinematic body at its last speed, so the body is stopped at the place where it is visible.
        if (isKinematic)
        {
            Speed = default;
            TakePlace();
        }
        Apply();
    }

    internal List<ColliderBase> Colliders { get; } = [];

    private protected PhysicsSpace Space => World.Physics;

    private protected bool IsPushed => Live && !isKinematic;

    internal override void SwitchedOn()
    {
        Space.Watch(Transform);
        Make();
        Apply();
        Space.Bodies.Add(this);
        // A collider belongs to the nearest body on its own object or its parents, which may be this body now.
        foreach (var collider in WorldObject.AllInChildren<ColliderBase>())
            if (collider.Live && collider.Carrier != Space.CarrierOf(collider))
                collider.Reshape();
        Arrange();
    }

    internal override void SwitchedOff()
    {
        Space.Bodies.Remove(this);
        foreach (var collider in Colliders.ToArray())
            collider.Reshape();
        Remove();
    }

    /// <summary>
    /// Returns whether the body can carry the collider. A 2D body can only carry 2D colliders, and a 3D body only 3D ones.
    /// </summary>
    internal abstract bool CanCarry(ColliderBase collider);

    private protected abstract void Make();

    private protected abstract void Remove();

    /// <summary>Passes the body's settings on to the solver.</summary>
    private protected abstract void Apply();

    /// <summary>
    /// Wakes a body that has come to rest. Called when two layers have begun or stopped ignoring each other, since
    /// the body may now fall through what it has rested on.
    /// </summary>
    internal virtual void Wake() => Apply();

    /// <summary>
    /// Attaches all colliders to the solver's body again, and spreads the mass over them. Called, for example, when a collider was added.
    /// </summary>
    private protected abstract void Arrange();

    /// <summary>
    /// Updates the collider's place within the body, if that has changed. Called when a collider
    /// has moved, either with the body or within it.
    /// </summary>
    internal abstract void Adjust(ColliderBase collider);

    internal void Take(ColliderBase collider)
    {
        Colliders.Add(collider);
        Arrange();
    }

    internal void Release(ColliderBase collider)
    {
        Unhook(collider);
        Colliders.Remove(collider);
        Arrange();
    }

    private protected abstract void Unhook(ColliderBase collider);

    /// <summary>Moves the solver's body to a new position and rotation immediately.</summary>
    private protected abstract void PutAt(Vector3 place, Quaternion turn);

    private protected void TakePlace()
    {
        if (!PhysicsSpace.IsPlace(Transform.LocalToWorld))
            return;
        written = before = now = new(Transform.Position, Transform.Rotation);
        PutAt(now.Place, now.Turn);
    }

    void IPlaced.Follow()
    {
        if (Transform.Position != written.Place || Transform.Rotation != written.Turn)
            TakePlace();
    }

    /// <summary>
    /// Limits the body's speed, and stops the body if its speed is NaN or infinite. Otherwise this one body would make the solvers stop all
    /// others.
    /// </summary>
    internal void LimitSpeed()
    {
        if (!IsPushed)
            return;
        var (way, turn) = Speed;
        if (way.LengthSquared() < MaxSpeed * MaxSpeed && turn.LengthSquared() < MaxSpeed * MaxSpeed)
            return;
        var isNumber = float.IsFinite(way.LengthSquared() + turn.LengthSquared());
        if (!isNumber)
            EngineLog.Error($"{this} was stopped, because its speed was infinite or not a number. Check the forces on it.");
        Speed = isNumber ? (LimitLength(way), LimitLength(turn)) : default;
    }

    private const float MaxSpeed = 1e4f;

    private static Vector3 LimitLength(Vector3 speed) => speed * MathF.Min(1, 0.99f * MaxSpeed / MathF.Max(speed.Length(), 1));

    /// <summary>The body's velocity in units per second, and its angular velocity in radians per second.</summary>
    private protected abstract (Vector3 Way, Vector3 Turn) Speed { get; set; }

    /// <summary>Moves the object to where the solver has moved the body.</summary>
    internal void WriteBack()
    {
        before = now;
        if (IsPushed && TakeStep() is var (place, turn))
        {
            Write(place, turn);
            now = written;
        }
    }

    /// <summary>Returns where the physics step has moved the body, or null if it is asleep.</summary>
    private protected abstract (Vector3 Place, Quaternion Turn)? TakeStep();

    /// <summary>
    /// Places the object between its positions at the last two physics steps. A <paramref name="share"/> of 0 means the
    /// earlier position, and 1 the later one.
    /// </summary>
    internal void Show(float share)
    {
        if (!IsPushed || before == now && written == now)
            return;
        if (share >= 1)
            Write(now.Place, now.Turn);
        else
            Write(Vector3.Lerp(before.Place, now.Place, share), Quaternion.Slerp(before.Turn, now.Turn, share));
    }

    private void Write(Vector3 place, Quaternion turn)
    {
        Transform.SetPlace(place, turn);
        written = new(Transform.Position, Transform.Rotation);
    }
}
