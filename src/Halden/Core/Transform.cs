using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Position, rotation and scale of an object, relative to its parent and in the world. Coordinates are left-handed: x points right,
/// y up and z forward. Angles are in degrees.
/// </summary>
public sealed class Transform : Component
{
    private readonly List<Transform> children = [];
    [Living] private Transform? parent;
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 localToWorld = Matrix4x4.Identity;
    private bool stale;

    private List<Transform>? reports;

    /// <summary>
    /// Whether the transform is already in the list given to <see cref="ReportTo"/>. The code that empties the list sets this to false.
    /// </summary>
    internal bool Reported;

    public override bool HasSwitch => false;

    [Living]
    public Transform? Parent
    {
        get => parent;
        set => SetParent(value, keepPlace: true);
    }

    public Transform Root
    {
        get
        {
            var top = this;
            while (top.parent != null)
                top = top.parent;
            return top;
        }
    }

    public IReadOnlyList<Transform> Children => children;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set { localPosition = value; Changed(); }
    }

    /// <summary>Rotation relative to the parent. Invalid values, such as four zeros, count as no rotation.</summary>
    public Quaternion LocalRotation
    {
        get => localRotation;
        set { localRotation = Unit(value); Changed(); }
    }

    private static Quaternion Unit(Quaternion turn)
    {
        var unit = Quaternion.Normalize(turn);
        return unit.LengthSquared() > 0.5f ? unit : Quaternion.Identity;
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set { localScale = value; Changed(); }
    }

    /// <summary>The rotation relative to the parent, as Euler angles in degrees. <see cref="Maths.FromEuler"/> explains them.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Maths.ToEuler(localRotation);
        set => LocalRotation = Maths.FromEuler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = parent == null ? value : parent.PointToLocal(value);
    }

    public Quaternion Rotation
    {
        get => parent == null ? localRotation : Quaternion.Normalize(parent.Rotation * localRotation);
        set => LocalRotation = parent == null ? value : Quaternion.Inverse(parent.Rotation) * (value == default ? Quaternion.Identity : value);
    }

    public Vector3 EulerAngles
    {
        get => Maths.ToEuler(Rotation);
        set => Rotation = Maths.FromEuler(value);
    }

    /// <summary>The product of the object's own scale and those of all ancestors.</summary>
    public Vector3 WorldScale => parent == null ? localScale : parent.WorldScale * localScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>The matrix from local to world space.</summary>
    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (stale)
            {
                localToWorld = Maths.Compose(localPosition, localRotation, localScale);
                if (parent != null)
                    localToWorld *= parent.LocalToWorld;
                stale = false;
            }
            return localToWorld;
        }
    }

    public void SetPlace(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void SetLocalPlace(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        localPosition = position;
        localRotation = rotation;
        localScale = scale;
        Changed();
    }

    public Vector3 PointToWorld(Vector3 point) => Vector3.Transform(point, LocalToWorld);

    public Vector3 PointToLocal(Vector3 point) =>
        Matrix4x4.Invert(LocalToWorld, out var back) ? Vector3.Transform(point, back) : Vector3.Zero;

    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Rotation));

    /// <summary>Moves the object by a distance along its own axes, or along the world's if <paramref name="inWorld"/> is true.</summary>
    public void Move(Vector3 by, bool inWorld = false) => Position += inWorld ? by : DirectionToWorld(by);

    /// <summary>Turns the object about its own axes, or about the world's if <paramref name="inWorld"/> is true.</summary>
    public void Turn(Vector3 degrees, bool inWorld = false)
    {
        var turn = Maths.FromEuler(degrees);
        if (inWorld)
            Rotation = turn * Rotation;
        else
            LocalRotation = localRotation * turn;
    }

    /// <summary>Moves the object in a circle around a point in the world, and turns it by the same angle.</summary>
    public void CircleAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Maths.AngleAxis(degrees, axis);
        SetPlace(point + Vector3.Transform(Position - point, turn), turn * Rotation);
    }

    /// <summary>Turns the object towards a point in the world. Does nothing if the object is at that point.</summary>
    public void LookAt(Vector3 point, Vector3? up = null)
    {
        var direction = point - Position;
        if (Near.Zero(direction))
            return;
        Rotation = Maths.LookRotation(direction, up ?? Vector3.UnitY);
    }

    /// <summary>
    /// Makes the object a child of <paramref name="to"/>, or a root if that is null. Only logs a warning if <paramref name="to"/> is the
    /// object itself or one of its descendants.
    /// </summary>
    /// <param name="keepPlace">Whether the object stays where it is in the world. Otherwise it keeps its local position, rotation and
    /// scale.</param>
    public void SetParent(Transform? to, bool keepPlace = true)
    {
        to = to.Alive();
        if (to == parent)
            return;
        if (to.IsAlive() && to.IsBelow(this))
        {
            EngineLog.Warning($"\"{Name}\" can't become a child of \"{to.Name}\", which is one of its descendants.");
            return;
        }
        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        WorldObject.LeaveRoots();
        parent?.children.Remove(this);
        parent = to;
        parent?.children.Add(this);
        WorldObject.JoinRoots();
        if (keepPlace)
        {
            localScale = to.IsAlive() ? Maths.Divide(scale, to.WorldScale) : scale;
            Rotation = rotation;
            Position = position;
        }
        Changed();
        WorldObject.Get<RectLayout>()?.ParentChanged(keepPlace);
        WorldObject.RefreshActivity();
        // This object was to be destroyed together with its old parent. It has left that parent, so it must be destroyed separately.
        if (WorldObject.WillBeDestroyed && to is not { WorldObject.WillBeDestroyed: true })
            WorldObject.World?.Ends.Add(WorldObject);
    }

    /// <summary>Returns whether this transform is <paramref name="other"/> or one of its descendants.</summary>
    public bool IsBelow(Transform other)
    {
        // Saves the search through all ancestors, which would be slow when long chains of objects are built from the top down.
        if (other.children.Count == 0)
            return this == other;
        for (var up = this; up != null; up = up.parent)
            if (up == other)
                return true;
        return false;
    }

    /// <summary>The object's index among its parent's children, or among the scene's roots if it has no parent.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            if (!siblings.Remove(this))
                return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Changed();
        }
    }

    private List<Transform> Siblings => parent?.children ?? WorldObject.Scene?.Roots ?? [];

    public void DetachChildren()
    {
        foreach (var child in children.ToArray())
            child.SetParent(null);
    }

    internal void Unhook()
    {
        parent?.children.Remove(this);
        parent = null;
    }

    /// <summary>
    /// Makes the transform add itself to the list when it moves, turns or changes its size. It does so only once until
    /// <see cref="Reported"/> is set to false.
    /// </summary>
    internal void ReportTo(List<Transform> list) => reports = list;

    private void Changed()
    {
        // If this transform is already stale, so are all its descendants, and they have been reported too.
        if (stale)
            return;
        stale = true;
        if (reports != null && !Reported)
        {
            Reported = true;
            reports.Add(this);
        }
        for (var i = 0; i < children.Count; i++)
            children[i].Changed();
    }
}
