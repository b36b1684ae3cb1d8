using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the player in a duel: makes opponents who stand ready leap out of the way of his great cut, since no guard stops it.
/// </summary>
public class GreatCut : Script
{
    /// <summary>
    /// Minimum length of an opponent's leap out of the way, in metres. A shorter leap might not be
    /// enough while he walks towards the player.
    /// </summary>
    private const float MinLeap = 1.5f;

    private readonly List<FightingSteps> evaders = [];

    /// <summary>Makes all opponents within reach of the great cut leap back, if they are free to do so.</summary>
    public void GiveWay()
    {
        evaders.Clear();
        foreach (var opponent in World.Current.FindAll<FightingSteps>())
            if (opponent.WorldObject != WorldObject && IsReady(opponent)
                && Distances.OutOfReach - Vector3.Distance(opponent.Transform.Position, Transform.Position) is > 0 and var missing)
            {
                opponent.Stride(new(0, 0, -Math.Max(missing, MinLeap)));
                evaders.Add(opponent);
            }
    }

    private static bool IsReady(FightingSteps opponent) =>
        ComponentHelper.GetCombatant(opponent.WorldObject) is { Dead: false, Status: var status }
        && (!status.StopMovement || opponent.WorldObject.Get<Temper>() is { StandsStill: true })
        && !status.IsEffectSet((int)StatusEffectID.Open) && !status.IsEffectSet((int)StatusEffectID.Committed);

    /// <summary>
    /// Lets the player step forward with the great cut, so that it reaches the opponent in front of him. He
    /// doesn't step if that opponent has leapt back.
    /// </summary>
    public void FollowWhoStays()
    {
        if (!evaders.Exists(evader => evader.WorldObject == WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject))
            WorldObject.Get<FightingSteps>()?.StepIn();
    }
}
