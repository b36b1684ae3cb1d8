using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>A character controller: a capsule that is moved by code, slides along walls and climbs small steps. It always stands upright.</summary>
public sealed partial class CharacterMover : RoundCollider
{
    private List<MoverHit> hits = [];
    private List<MoverHit>? spareHits;
    private Vector3 velocity;

    /// <summary>None until the first move.</summary>
    private bool? isGrounded;
    private bool tellsHits;

    /// <summary>The highest step that is climbed without a jump.</summary>
    [field: Stored] public float StepHeight { get; set; } = 0.3f;

    /// <summary>The steepest ground, in degrees, that is walked up.</summary>
    [field: Stored] public float SlopeLimit { get; set; } = 45;

    /// <summary>Something solid lay right below the foot after the last move; before the first one, lies there now.</summary>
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

    /// <summary>What the last move came to, in units per second; nothing while time stands still.</summary>
    public Vector3 Velocity => Clock.Scale > 0 ? velocity : default;

    /// <summary>It stops short of what blocks it, and touches it all the same.</summary>
    internal override float Reach => 0.05f;

    /// <summary>Upright. While the object is upright too, the capsule turns along: a body that carries both need not rearrange them.</summary>
    private protected override Quaternion Turn => Transform.Up.Y > 0.99999f ? Transform.Rotation : Quaternion.Identity;

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        (velocity, isGrounded) = (default, null);
    }

    /// <summary>
    /// Moves as far as the way is free and slides along what blocks it. A zero move stops the mover where it stands.
    /// </summary>
    public void Move(Vector3 by)
    {
        if (!Live)
            return;
        var moved = Carry(by);
        velocity = Clock.Delta > 0 ? moved / Clock.Delta : default;
    }

    /// <summary>Moves like <see cref="Move"/> but leaves the velocity as the last scripted move left it.</summary>
    internal Vector3 Carry(Vector3 by)
    {
        if (!Live || !float.IsFinite(by.LengthSquared()))
            return default;
        Space.Sync();
        // An object that stands nowhere has no capsule.
        if (Shapes.Length == 0)
            return default;
        tellsHits = HasListener();
        var middle = Middle;
        var start = PushOut(middle);
        var end = start;
        if (by.Y > 0)
            end = Rise(end, by.Y);
        if (by.X != 0 || by.Z != 0)
            end = Walk(end, new(by.X, 0, by.Z));
        if (by.Y < 0)
            end = Fall(end, -by.Y);
        isGrounded = HasGround(end);
        if (end != middle)
            Transform.Position += end - middle;
        if (hits.Count > 0)
            TellHits();
        return end - start;
    }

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
        // A listener may move the mover again.
        var told = hits;
        (hits, spareHits) = (spareHits ?? [], null);
        var listeners = Space.Listeners.Of(WorldObject, static traits => traits.HasMoverHit);
        foreach (var script in listeners)
            foreach (var hit in told)
                if (script.Live && !script.Doomed && !script.WorldObject.Doomed)
                    Guard.Run(script, (script, hit), static call => call.script.WhenMoverHits(call.hit));
        Space.Listeners.GiveBack(listeners);
        told.Clear();
        spareHits = told;
    }
}
