using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>On the player in a duel: nobody's guard stops his great cut, but whoever stands ready leaps out of its way.</summary>
public class GreatCut : Script
{
    /// <summary>Metres of the shortest leap: who was on his way in still comes nearer.</summary>
    private const float Leap = 1.5f;

    private readonly List<FightingSteps> evaders = [];

    public void GiveWay()
    {
        evaders.Clear();
        foreach (var opponent in World.Current.FindAll<FightingSteps>())
            if (opponent.WorldObject != WorldObject && IsReady(opponent)
                && Distances.OutOfReach - Vector3.Distance(opponent.Transform.Position, Transform.Position) is > 0 and var missing)
            {
                opponent.Stride(new(0, 0, -Math.Max(missing, Leap)));
                evaders.Add(opponent);
            }
    }

    private static bool IsReady(FightingSteps opponent) =>
        ComponentHelper.GetCombatant(opponent.WorldObject) is { Dead: false, Status: { StopMovement: false } status }
        && !status.IsEffectSet((int)StatusEffectID.Open) && !status.IsEffectSet((int)StatusEffectID.Committed);

    /// <summary>It still carries him to who lies there, or strikes himself.</summary>
    public void FollowWhoStays()
    {
        if (!evaders.Exists(evader => evader.WorldObject == WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject))
            WorldObject.Get<FightingSteps>()?.StepIn();
    }
}
