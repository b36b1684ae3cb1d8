using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a fighter: turns his resting blade away from anybody who comes near, so that it doesn't pass through them.
/// </summary>
public class RestingBlade : Script
{
    /// <summary>Time constant of the wrist's turn, in seconds. In this time, the wrist completes about two thirds of its turn.</summary>
    private const float TurnTime = 0.03f;

    /// <summary>
    /// The blade evades only fighters who are nearer than the blade's length plus this distance, in metres.
    /// </summary>
    private const float EvadeDistance = 1;

    /// <summary>The share of the death clip after which the body lies on the ground, and the weapon with it.</summary>
    public const float LyingProgress = 0.78f;

    /// <summary>Returns whether a fighter has died and lies on the ground. A dying fighter may still stand or kneel.</summary>
    internal static bool IsLying(StateAnimator animator) => animator.GetState() is "Death" or "Felled" && animator.GetStateTime() >= LyingProgress;

    /// <summary>
    /// A dying fighter's blade sinks to one side of anybody who stands beside him. After this share of the death clip, it no longer
    /// changes sides. Until then, the other fighters may still move.
    /// </summary>
    private const float DecisionProgress = 0.1f;

    /// <summary>The share of a blow's clip after which the blade has struck. It then rests until the fighter raises it again.</summary>
    private const float StruckProgress = 0.2f;

    /// <summary>
    /// Minimum distance between the blade of a dying fighter and the body of somebody beside him, in metres. With
    /// less, the falling blade would pass through that body.
    /// </summary>
    private const float MinBodyDistance = 0.14f;

    private readonly List<Combatant> others = [];

    /// <summary>
    /// The side to which a low blade evades somebody's legs: −1 for its owner's left, 1 for his
    /// right, 0 until the blade has to evade somebody.
    /// </summary>
    private int side;

    private Quaternion turn = Quaternion.Identity;

    protected override void LateInFrame()
    {
        // Does nothing while time stands still. No animation resets the hand then, so each frame would turn the hand further.
        if (Clock.Delta <= 0 || WorldObject.Get<BladeTrail>()?.Hand is not { } hand)
            return;
        var state = WorldObject.InChildren<StateAnimator>();
        var dies = state?.IsInState("Death") == true;
        if (dies && state!.GetStateTime() < DecisionProgress)
            side = 0;
        // A dying fighter's weapon evades the fighters beside him only until it lies on the ground.
        if (!dies || state!.GetStateTime() < LyingProgress)
            turn = Quaternion.Slerp(turn, dies || state != null && IsResting(state) ? Evade(hand.Position, dies) : Quaternion.Identity, 1 - MathF.Exp(-Clock.Delta / TurnTime));
        hand.Rotation = turn * hand.Rotation;
    }

    private bool IsResting(StateAnimator animator) => animator.GetState() switch
    {
        "Blow" => animator.GetStateTime() > StruckProgress && WorldObject.Get<BladeTrail>() is { IsCutting: false },
        "Targeted" or "Raise" or "Damage" or "Kick" or "SideStepLeft" or "SideStepRight" or "SideStepForward" or "SideStepBack" => true,
        "Tsubaseri" or "TsubaseriOther" or "Nage" or "Nagerare" => true,
        _ => false,
    };

    private Quaternion Evade(Vector3 wrist, bool dies)
    {
        var found = Quaternion.Identity;
        if (ComponentHelper.GetCombatant(WorldObject) is not { } fighter || Blade.Of(WorldObject) is not { } blade)
            return found;
        Tarv.Game.Combatants.Get(others, fighter, addPlayerGroup: true, isDead: dies ? Consider.No : Consider.Ignore);
        foreach (var other in others)
            if (found.IsIdentity && other != fighter && other.SpawnedObject.Alive() is { } figure && Vector3.Distance(figure.Transform.Position, Transform.Position) < EvadeDistance + blade.Length
                && BodyShape.Of(figure) is { } body)
                found = Evade(blade, body, figure.Transform.Position, wrist, dies) ?? found;
        // This object can outlive the scene, and must not keep the scene's fighters in memory.
        others.Clear();
        return found;
    }

    private Quaternion? Evade(Blade blade, BodyShape body, Vector3 place, Vector3 wrist, bool dies)
    {
        if (dies)
            return GoAside(blade, body, place, wrist, MinBodyDistance);
        if (blade.Leave(body.Trunk, wrist, Vector3.UnitY) is { IsIdentity: false } up)
            return up;
        if (!body.IsTouched(blade, 0))
            side = 0;
        return GoAside(blade, body, place, wrist, room: 0);
    }

    /// <summary>
    /// Returns how the wrist has to turn to keep the blade off another fighter's body; null if no turn is needed or possible.
    /// </summary>
    /// <param name="place">Where the body stands.</param>
    /// <param name="room">Minimum distance between the body and the blade after the turn, in metres.</param>
    private Quaternion? GoAside(Blade blade, BodyShape body, Vector3 place, Vector3 wrist, float room)
    {
        if (!body.IsTouched(blade, room))
            return null;
        // A falling fighter's weapon comes to lie on the ground to his right. So the blade first tries to pass
        // the other body on the side where it will lie.
        if (side == 0)
            side = Transform.PointToLocal(place).X > FallenGround.WeaponAside ? -1 : 1;
        if (blade.Leave(body, wrist, Transform.Right * side, room) is { } turned)
            return turned;
        side = -side;
        return blade.Leave(body, wrist, Transform.Right * side, room);
    }
}
