using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>A character controller: an upright capsule that is moved by code, slides along walls and climbs small steps.</summary>
public sealed partial class CharacterMover : RoundCollider
{
    private List<MoverHit> hits = [];
    private List<MoverHit>? spareHits;
    private Vector3 velocity;

    /// <summary>Whether there was ground below the mover after its last move; null before the first one.</summary>
    private bool? isGrounded;

    /// <summary>Whether a script on the object handles hits. If not, the mover doesn't record them.</summary>
    private bool tellsHits;

    /// <summary>Whether the current move is one of <see cref="MoveFlat"/>, for which y points north instead of up.</summary>
    private bool isFlat;

    /// <summary>Height of the highest step that the mover climbs without jumping, in world units.</summary>
    [field: Stored] public float StepHeight { get; set; } = 0.3f;

    /// <summary>Slope of the steepest ground that the mover can walk up, in degrees.</summary>
    [field: Stored] public float SlopeLimit { get; set; } = 45;

    /// <summary>
    /// The mover that walks through this one, for example the leader of a group through those who follow; null if this one stops all others.
    /// </summary>
    public CharacterMover? LetsPass { get; set; }

    /// <summary>
    /// Whether the mover stands on something solid. Checked after each move; before the first move, checked whenever this is read.
    /// </summary>
    public bool IsGrounded => isGrounded ?? StandsOnGround;

    private bool StandsOnGround
    {
        get
        {
            if (!Live)
                return false;
            Space.Sync();
            return Shapes.Length > 0 && HasGround(Middle);
        }
    }

    /// <summary>
    /// Actual velocity of the last <see cref="Move"/>, after obstacles have slowed it, in units per second. Zero while time stands still.
    /// </summary>
    public Vector3 Velocity => Clock.Scale > 0 ? velocity : default;

    /// <summary>
    /// Distance at which the mover counts as touching something, in units. Needed because the mover always stops just short of obstacles.
    /// </summary>
    internal override float Reach => 0.05f;

    /// <summary>
    /// Rotation of the capsule, which always stands upright. If the object is upright too, the capsule has the same rotation, so that a
    /// body that carries both needn't adjust the capsule. Otherwise the capsule isn't rotated at all.
    /// </summary>
    private protected override Quaternion Turn => Transform.Up.Y > 0.99999f ? Transform.Rotation : Quaternion.Identity;

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        (velocity, isGrounded) = (default, null);
    }

    /// <summary>
    /// Moves the object as far as its path is free, and lets it slide along obstacles. When the object stops, call this once more with
    /// zero. Otherwise <see cref="Velocity"/> keeps its last value.
    /// </summary>
    /// <param name="by">The distance and direction in which to move, in world units.</param>
    public void Move(Vector3 by)
    {
        if (!Live)
            return;
        var moved = Carry(by);
        velocity = Clock.Delta > 0 ? moved / Clock.Delta : default;
    }

    /// <summary>
    /// Moves like <see cref="Move"/>, but in a 2D game that is seen from above: the mover slides along obstacles in the plane of x and y, and
    /// there are no steps to climb.
    /// </summary>
    public void MoveFlat(Vector3 by)
    {
        isFlat = true;
        Move(by);
        isFlat = false;
    }

    /// <summary>Moves like <see cref="Move"/>, but without changing <see cref="Velocity"/>. Returns how far the object could really move.</summary>
    internal Vector3 Carry(Vector3 by)
    {
        if (!Live || !float.IsFinite(by.LengthSquared()))
            return default;
        Space.Sync();
        // An object without a valid position has no capsule.
        if (Shapes.Length == 0)
            return default;
        tellsHits = HasListener();
        var middle = Middle;
        var start = PushOut(middle);
        var end = isFlat ? Glide(start, by) : Climb(start, by);
        isGrounded = HasGround(end);
        if (end != middle)
            Transform.Position += end - middle;
        if (hits.Count > 0)
            TellHits();
        return end - start;
    }

    private Vector3 Climb(Vector3 from, Vector3 by)
    {
        if (by.Y > 0)
            from = Rise(from, by.Y);
        if (by.X != 0 || by.Z != 0)
            from = Walk(from, Level(by));
        return by.Y < 0 ? Fall(from, -by.Y) : from;
    }

    private Vector3 Glide(Vector3 from, Vector3 by)
    {
        if (by.X != 0 || by.Y != 0)
            from = Walk(from, Level(by));
        return by.Z != 0 ? Straight(from, new(0, 0, by.Z)) : from;
    }

    /// <summary>Returns the part of a vector that lies in the plane in which figures walk.</summary>
    private Vector3 Level(Vector3 way) => isFlat ? way with { Z = 0 } : way with { Y = 0 };

    private bool HasListener()
    {
        var components = WorldObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Script { Live: true } script && ScriptTraits.Of(script.GetType()).HasMoverHit)
                return true;
        return false;
    }

    private void TellHits()
    {
        // Replaces the list first, since a script may react to a hit by moving the mover again, which records new hits.
        var told = hits;
        hits = spareHits ?? [];
        spareHits = null;
        var listeners = Space.Listeners.Of(WorldObject, static traits => traits.HasMoverHit);
        foreach (var script in listeners)
            foreach (var hit in told)
                if (script.Live && !script.WillBeDestroyed && !script.WorldObject.WillBeDestroyed)
                    Safely.Run(script, (script, hit), static call => call.script.WhenMoverHits(call.hit));
        Space.Listeners.GiveBack(listeners);
        told.Clear();
        spareHits = told;
    }
}
