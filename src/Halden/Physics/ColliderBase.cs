using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>What 3D colliders, 2D colliders and character movers have in common.</summary>
public abstract class ColliderBase : Component, IPlaced
{
    [Stored] private bool isTrigger;

    /// <summary>Contacts that last, in the order in which they began.</summary>
    internal readonly List<Touch> Touches = [];

    /// <summary>Waits for a fresh look at what it touches.</summary>
    internal bool Queued;

    /// <summary>
    /// Lies where it was loaded and was never changed since: two such colliders have nothing to tell each other.
    /// </summary>
    internal bool Settled;

    /// <summary>Reports contacts, blocks nothing and is no obstacle for rays.</summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger == value)
                return;
            isTrigger = value;
            if (Live)
                Reshape();
        }
    }

    /// <summary>The box around the shape in the world; empty at the object's place while it is switched off.</summary>
    public abstract Box Bounds { get; }

    /// <summary>
    /// Asks a ray about this collider alone: whatever its layer, trigger or not. A collider that is switched off
    /// or that holds the ray's start is not met.
    /// </summary>
    public abstract bool Meets(Ray ray, out RayHit hit, float length = float.PositiveInfinity);

    /// <summary>The body that carries the collider.</summary>
    internal abstract Component? Carrier { get; }

    internal ContactBook Book => WorldObject.World!.Physics.Contacts;

    /// <summary>Builds the shape anew after a change of its size.</summary>
    internal abstract void Reshape();

    /// <summary>The object has moved, turned, grown or changed its parent.</summary>
    internal abstract void Follow();

    void IPlaced.Follow() => Follow();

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
