using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

public enum ContactPhase { Enter, Stay, Exit }

/// <summary>
/// A collision or a trigger's contact: a collider of the receiver's own object touches, or touched, another collider. The same contact comes again in the
/// next step with new values: take out of it what is to be kept.
/// </summary>
public sealed class Contact
{
    public ContactPhase Phase { get; internal set; }

    /// <summary>The receiver's collider; for character movers the mover itself.</summary>
    public ColliderBase Own { get; internal init; } = null!;

    public ColliderBase Other { get; internal init; } = null!;

    /// <summary>One of the two is a trigger.</summary>
    public bool IsTrigger => Own.IsTrigger || Other.IsTrigger;

    /// <summary>The contact belongs to 2D physics.</summary>
    public bool Is2D => Own is Collider2D;

    /// <summary>The object that carries the other collider.</summary>
    public WorldObject OtherObject => Other.WorldObject;

    /// <summary>The body that the other collider belongs to, if any.</summary>
    public Component? OtherBody => Other.Carrier;

    /// <summary>Where they touch, in the world; empty for triggers.</summary>
    public Vector3[] Points { get; internal set; } = [];

    /// <summary>An exit because one of the two was switched off, destroyed or unloaded, not because it left.</summary>
    public bool Vanished { get; internal set; }

    /// <summary>The scripts that have heard "enter" and wait for "exit".</summary>
    internal List<Script> Informed { get; } = [];
}

/// <summary>What a character mover has met while it moved.</summary>
public readonly record struct MoverHit(
    CharacterMover Mover, Collider Collider, Vector3 Point, Vector3 Normal, Vector3 Direction, float Length)
{
    public WorldObject Object => Collider.WorldObject;
}
