using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>What 3D colliders, 2D colliders and character movers have in common. They grow with the scale of their object.</summary>
public abstract class ColliderBase : Component, IPlaced
{
    [Stored] private bool isTrigger;

    private Vector3 builtScale;
    private Matrix4x4 lastPlace;

    /// <summary>Contacts that last, in the order in which they began.</summary>
    internal readonly List<TouchingPair> Touches = [];

    /// <summary>Waits for a fresh look at what it touches.</summary>
    internal bool Queued;

    /// <summary>
    /// Lies where it was loaded and was never changed since: two such colliders have nothing to tell each other.
    /// </summary>
    internal bool Settled;

    /// <summary>Part of what navigation walks on and around.</summary>
    internal bool IsScenery;

    /// <summary>Reports contacts, blocks nothing and is no obstacle for rays.</summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set => Set(ref isTrigger, value);
    }

    /// <summary>The box around the shape in the world; empty at the shape's middle while it is switched off.</summary>
    public abstract Box Bounds { get; }

    /// <summary>
    /// Asks a ray about this collider alone: whatever its layer, trigger or not. A collider that is switched off
    /// or that holds the ray's start is not met.
    /// </summary>
    public abstract bool Meets(Ray ray, out RayHit hit, float length = float.PositiveInfinity);

    /// <summary>The body that carries the collider.</summary>
    [Living] internal BodyBase? Carrier { get; private set; }

    private protected PhysicsSpace Space => World.Physics;

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Live)
            Reshape();
    }

    internal override void SwitchedOn()
    {
        Space.Watch(Transform);
        Settled = Space.IsLoading;
        if (Settled)
            Space.SceneryVersion++;
        Join();
        Space.Contacts.Recheck(this);
    }

    internal override void SwitchedOff()
    {
        Leave();
        Space.Contacts.Vanish(this);
    }

    /// <summary>Builds the shape anew after a change of its size or of the body that carries it.</summary>
    internal void Reshape()
    {
        Leave();
        Join();
        Changed();
    }

    private void Join()
    {
        lastPlace = Transform.LocalToWorld;
        // An object that stands nowhere has no shape until it gets a place; no scale equals this one.
        builtScale = PhysicsSpace.IsPlace(lastPlace) ? Transform.WorldScale : new(float.NaN);
        if (float.IsNaN(builtScale.X))
            return;
        Carrier = Space.CarrierOf(this);
        Build(Vector3.Max(Vector3.Abs(builtScale), new(0.0001f)));
        Carrier?.Take(this);
    }

    private void Leave()
    {
        Carrier?.Release(this);
        Remove();
        Carrier = null;
        if (IsScenery)
            Space.SceneryVersion++;
        IsScenery = false;
    }

    /// <summary>Makes the shape and, unless a body carries it, places it in the world.</summary>
    private protected abstract void Build(Vector3 scale);

    private protected abstract void Remove();

    /// <summary>Moves a shape that no body carries to where its object is now.</summary>
    private protected abstract void FollowObject();

    /// <summary>The object has moved, turned, grown or changed its parent.</summary>
    void IPlaced.Follow()
    {
        if (Transform.WorldScale != builtScale || Space.CarrierOf(this) != Carrier)
        {
            Reshape();
            return;
        }
        // Many write the same place again in every frame.
        if (Transform.LocalToWorld == lastPlace)
            return;
        var before = lastPlace;
        lastPlace = Transform.LocalToWorld;
        if (Carrier != null)
            Carrier.Adjust(this);
        else
            FollowObject();
        // Who turns to whom he talks with is no less in the way.
        if (!FillsSameRoom(before, lastPlace))
            Changed();
    }

    /// <summary>The object has only turned, and the shape is round there.</summary>
    private protected virtual bool FillsSameRoom(Matrix4x4 before, Matrix4x4 now) => false;

    private void Changed()
    {
        if (Settled)
            Space.SceneryVersion++;
        Settled &= Space.IsLoading;
        Space.Contacts.Recheck(this);
    }

    /// <summary>Tells the book everything that this collider touches now.</summary>
    internal abstract void FindTouching(ContactBook book);

    /// <summary>Belongs to something that moves by itself, also while that stands still.</summary>
    internal bool IsCarried =>
        Carrier != null || WorldObject.InAncestors<CharacterMover>() != null || WorldObject.InAncestors<NavigationAgent>() != null;
}

/// <summary>A component whose place in physics follows its transform.</summary>
internal interface IPlaced
{
    void Follow();
}
