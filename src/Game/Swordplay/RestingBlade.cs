using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a fighter: raises his blade before another fighter who comes near while it rests, for example to kick him. It would
/// stand in that one's body and do no harm.
/// </summary>
public class RestingBlade : Script
{
    /// <summary>How long the wrist takes for most of its turn, in seconds.</summary>
    private const float Delay = 0.03f;

    /// <summary>Distance between two fighters beyond which no blade reaches a body, in metres.</summary>
    private const float Near = 1.8f;

    private readonly List<Combatant> opponents = [];
    private Quaternion turn = Quaternion.Identity;

    protected override void LateInFrame()
    {
        if (WorldObject.Get<BladeTrail>()?.Hand is not { } hand)
            return;
        turn = Quaternion.Slerp(turn, IsResting ? Evade(hand.Position) : Quaternion.Identity, 1 - MathF.Exp(-Clock.Delta / Delay));
        hand.Rotation = turn * hand.Rotation;
    }

    private bool IsResting => WorldObject.InChildren<StateAnimator>()?.GetState() is "Targeted" or "Death" or "Kick" or "SideStepLeft" or "SideStepRight" or "SideStepForward" or "SideStepBack";

    private Quaternion Evade(Vector3 wrist)
    {
        var found = Quaternion.Identity;
        if (ComponentHelper.GetCombatant(WorldObject) is not { Battle.InBattle: true } fighter || Blade.Of(WorldObject) is not { } blade)
            return found;
        Tarv.Game.Combatants.Get(opponents, fighter, addPlayerGroup: true, isEnemy: Consider.Yes, isDead: Consider.No);
        foreach (var opponent in opponents)
            if (found.IsIdentity && opponent.SpawnedObject.Alive() is { } body && Vector3.DistanceSquared(body.Transform.Position, Transform.Position) < Near * Near
                && Blade.TrunkOf(body) is { } trunk)
                found = blade.Leave(trunk, wrist, Vector3.UnitY);
        // A figure that outlives its place mustn't keep those who don't.
        opponents.Clear();
        return found;
    }
}
