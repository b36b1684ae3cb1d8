using System.Collections.Generic;
using System.Numerics;

namespace Halden;

public enum ContactPhase { Enter, Stay, Exit }

/// <summary>
/// Reports to a script that a collider of its object touches another collider, or no longer does. The next
/// physics step changes the report, so don't keep it.
/// </summary>
public sealed class Contact
{
    public ContactPhase Phase { get; internal set; }

    /// <summary>The collider that belongs to the object whose script receives this report. Can be a <see cref="CharacterMover"/>.</summary>
    public ColliderBase Own { get; internal init; } = null!;

    public ColliderBase Other { get; internal init; } = null!;

    /// <summary>Whether at least one of the two colliders is a trigger.</summary>
    public bool IsTrigger => Own.IsTrigger || Other.IsTrigger;

    /// <summary>Whether the two colliders belong to 2D physics.</summary>
    public bool Is2D => Own is Collider2D;

    /// <summary>The object that has the other collider.</summary>
    public WorldObject OtherObject => Other.WorldObject;

    /// <summary>The body that carries the other collider; null if there is none.</summary>
    public Component? OtherBody => Other.Carrier;

    /// <summary>The points where the two colliders touch, in world coordinates; empty for triggers.</summary>
    public Vector3[] Points { get; internal set; } = [];

    /// <summary>
    /// Whether the contact ended because one of the two colliders was disabled, destroyed or unloaded. False if they just moved apart.
    /// </summary>
    public bool Vanished { get; internal set; }

    /// <summary>
    /// Whether the other object has only replaced an earlier one, see <see cref="Physics.Replace"/>, so that nobody new has come. Always false for
    /// "stay" and "exit".
    /// </summary>
    public bool IsTakenOver { get => field && Phase == ContactPhase.Enter; internal set; }

    /// <summary>
    /// Whether the script's own object has only replaced an earlier one, see <see cref="Physics.Replace"/>, so that it has met nobody new. Always
    /// false for "stay" and "exit".
    /// </summary>
    public bool TakesOver { get => field && Phase == ContactPhase.Enter; internal set; }

    /// <summary>Scripts that have been notified of the beginning of the contact. Only these are notified of its end.</summary>
    internal List<Script> Informed { get; } = [];
}

/// <summary>Something that a character mover has hit while moving.</summary>
/// <param name="Direction">The direction in which the mover was moving, with a length of 1.</param>
/// <param name="Length">How far the mover could move in this direction before the hit, in units.</param>
public readonly record struct MoverHit(
    CharacterMover Mover, Collider Collider, Vector3 Point, Vector3 Normal, Vector3 Direction, float Length)
{
    public WorldObject Object => Collider.WorldObject;
}
