using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Base class of 3D colliders, 2D colliders and character movers. They grow with the scale of their object.</summary>
public abstract class ColliderBase : Component, IPlaced
{
    [Stored] private bool isTrigger;

    private Vector3 builtScale;
    private Matrix4x4 lastPlace;

    /// <summary>Current contacts, in the order in which they began.</summary>
    internal readonly List<TouchingPair> Touches = [];

    /// <summary>Whether the collider is already in the list of those that search for contacts in the next physics step.</summary>
    internal bool Queued;

    /// <summary>
    /// Whether the collider hasn't moved or changed since its scene was loaded. Contacts between two such colliders
    /// are reported only if one of them can move by itself.
    /// </summary>
    internal bool Settled;

    /// <summary>Whether the collider is part of the scenery. Navigation searches only the scenery for ground and obstacles.</summary>
    internal bool IsScenery;

    /// <summary>
    /// Whether the collider only reports contacts. It then blocks nothing, and rays pass through it unless <see cref="Physics.RaysMeetTriggers"/>
    /// is set.
    /// </summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set => Set(ref isTrigger, value);
    }

    /// <summary>The box around the shape in the world. While the collider is disabled, an empty box at the centre of the shape.</summary>
    public abstract Box Bounds { get; }

    /// <summary>
    /// Returns whether a ray hits this collider, even if the collider is a trigger or on a layer that rays ignore. False if the collider is
    /// disabled, or if the ray starts inside it.
    /// </summary>
    public abstract bool Meets(Ray ray, out RayHit hit, float length = float.PositiveInfinity);

    /// <summary>The body that carries the collider, or null.</summary>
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

    /// <summary>Builds the shape again. Called when its size has changed, or when it becomes part of another body.</summary>
    internal void Reshape()
    {
        Leave();
        Join();
        Changed();
    }

    private void Join()
    {
        lastPlace = Transform.LocalToWorld;
        // Without a valid position, the collider gets no shape. NaN differs from every real scale, so
        // the next valid position builds the shape.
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

    /// <summary>
    /// Creates the collider's shape in the physics engine. If no body carries the collider, also places the shape in the world.
    /// </summary>
    private protected abstract void Build(Vector3 scale);

    private protected abstract void Remove();

    /// <summary>
    /// Moves the collider's shape to its object. Called only if no body carries the collider, since a body would move the shape itself.
    /// </summary>
    private protected abstract void FollowObject();

    /// <summary>
    /// Updates the collider's place and shape in the physics solver. Called when the object has
    /// moved, turned, or changed its scale or parent.
    /// </summary>
    void IPlaced.Follow()
    {
        if (Transform.WorldScale != builtScale || Space.CarrierOf(this) != Carrier)
        {
            Reshape();
            return;
        }
        // Does nothing if the object hasn't really moved: a lot of code writes the same position again every frame.
        if (Transform.LocalToWorld == lastPlace)
            return;
        var before = lastPlace;
        lastPlace = Transform.LocalToWorld;
        if (Carrier != null)
            Carrier.Adjust(this);
        else
            FollowObject();
        // A figure that only turns, for example to talk to somebody, takes up the same space as before. Contacts and paths stay valid.
        if (!FillsSameRoom(before, lastPlace))
            Changed();
    }

    /// <summary>
    /// Returns whether the collider still fills the same space after its object has moved. For example, this is true for
    /// a capsule that has only turned about its long axis.
    /// </summary>
    private protected virtual bool FillsSameRoom(Matrix4x4 before, Matrix4x4 now) => false;

    private void Changed()
    {
        if (Settled)
            Space.SceneryVersion++;
        Settled &= Space.IsLoading;
        Space.Contacts.Recheck(this);
    }

    /// <summary>Searches for everything that the collider touches now, and reports it to the contact tracker.</summary>
    internal abstract void FindTouching(ContactTracker tracker);

    /// <summary>Whether the collider belongs to something that can move by itself, even if it stands still at the moment.</summary>
    internal bool IsCarried =>
        Carrier != null || WorldObject.InAncestors<CharacterMover>() != null || WorldObject.InAncestors<NavigationAgent>() != null;
}

/// <summary>A component that physics has to update when its transform changes.</summary>
internal interface IPlaced
{
    void Follow();
}
