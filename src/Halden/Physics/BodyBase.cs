using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Lets physics move an object, together with the colliders on it and below it. A place that somebody writes holds at once.
/// </summary>
public abstract class BodyBase : Component, IPlaced
{
    [Stored] private float mass = 1;
    [Stored] private bool useGravity = true;
    [Stored] private bool isKinematic;
    [Stored] private bool freezeRotation;

    private Vector3 writtenPlace;
    private Quaternion writtenTurn;

    public override bool HasSwitch => false;

    public float Mass
    {
        get => mass;
        set
        {
            mass = MathF.Max(value, 0.0001f);
            if (Live)
                Arrange();
        }
    }

    public bool UseGravity
    {
        get => useGravity;
        set => Set(ref useGravity, value);
    }

    /// <summary>Moved by its transform only; pushes others and is never pushed.</summary>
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
        if (Live)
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
        // Colliders belong to the nearest body above them.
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

    /// <summary>May the body carry this collider? 2D and 3D don't mix.</summary>
    internal abstract bool Carries(ColliderBase collider);

    private protected abstract void Make();

    private protected abstract void Remove();

    /// <summary>Hands the switches on to the solver.</summary>
    private protected abstract void Apply();

    /// <summary>What the body rests on may no longer hold it.</summary>
    internal virtual void Wake() => Apply();

    /// <summary>Hangs up all shapes anew and spreads the mass over them.</summary>
    private protected abstract void Arrange();

    /// <summary>A collider has moved, with the body or within it.</summary>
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

    /// <summary>Puts the solver's body where the object is.</summary>
    private protected abstract void PutAt(Vector3 place, Quaternion turn);

    private protected void TakePlace()
    {
        if (!PhysicsSpace.IsPlace(Transform.LocalToWorld))
            return;
        (writtenPlace, writtenTurn) = (Transform.Position, Transform.Rotation);
        PutAt(writtenPlace, writtenTurn);
    }

    void IPlaced.Follow()
    {
        if (Transform.Position != writtenPlace || Transform.Rotation != writtenTurn)
            TakePlace();
    }

    /// <summary>Takes over where the solver has moved the body.</summary>
    internal abstract void WriteBack();

    private protected void Write(Vector3 place, Quaternion turn)
    {
        Transform.SetPlace(place, turn);
        (writtenPlace, writtenTurn) = (Transform.Position, Transform.Rotation);
    }
}
