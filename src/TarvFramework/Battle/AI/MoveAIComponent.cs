using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What the component does at the moment. The last two are caution: it comes near, and backs away.</summary>
public enum MoveAIMode
{
    Idle = 0, Waypoint = 1, Follow = 2, GiveWay = 3, Hunt = 4, Flee = 5, CautionHunt = 6, CautionFlee = 7,
}

/// <summary>
/// Steers a combatant's way through the scene while the player doesn't: it patrols, follows its leader, and hunts or flees
/// from whom it detects.
/// </summary>
public partial class MoveAIComponent : Script, IEventStarter
{
    [NotStored] public Combatant? combatant;

    /// <summary>The move AI that it had at first, for the way back.</summary>
    [NotStored] public int originalMoveID;
    [NotStored] public MoveAISetting? settings;

    /// <summary>What it may choose to do.</summary>
    [NotStored] public MoveAIUseMode useMode;

    /// <summary>It can't act, as if the controls forbade it.</summary>
    [NotStored] public bool blocked;

    /// <summary>Its home, from which ranges are measured.</summary>
    [NotStored] public Vector3 startPosition;

    // Seconds that are left; below 0 while they don't run.
    internal float targetPosTimeout = -1;
    internal float targetLostTimeout = -1;
    internal float fleeTimeout = -1;

    public WorldObject? StarterObject => WorldObject;

    public WorldObject? TargetObject => throw new NotImplementedException();

    /// <summary>None also while the target is a bare object.</summary>
    public Combatant? TargetCombatant => throw new NotImplementedException();

    /// <summary>The nearest first.</summary>
    public List<Combatant> DetectedTargets => throw new NotImplementedException();

    /// <summary>How near it goes: into the range of its next action, if it has one.</summary>
    public Range? HuntStopRange => throw new NotImplementedException();

    public Range? CautionStopRange => throw new NotImplementedException();

    public bool CanUse() => throw new NotImplementedException();

    public void ChangeMoveAI(int moveID) => throw new NotImplementedException();

    /// <summary>It stands still, but keeps its target.</summary>
    public void Stop() => throw new NotImplementedException();

    /// <param name="remember">Go on with the target once it can act again.</param>
    public void ClearTarget(bool remember) => throw new NotImplementedException();

    public void SetTarget(Combatant? target, MoveAIMode mode) => throw new NotImplementedException();

    public void SetTarget(WorldObject? target, MoveAIMode mode) => throw new NotImplementedException();

    public bool IsTarget(Combatant? target) => throw new NotImplementedException();

    public bool IsTargetLost() => throw new NotImplementedException();

    public void SetMode(MoveAIMode mode) => throw new NotImplementedException();

    public void SetMovePosition(Vector3 position) => throw new NotImplementedException();

    /// <param name="force">Also before the next check is due.</param>
    public void UpdateTargetPosition(bool force) => throw new NotImplementedException();

    /// <summary>Turns away from what it is stuck at.</summary>
    public void CheckStuck() => throw new NotImplementedException();

    public bool IsInMoveRange() => throw new NotImplementedException();

    public bool IsOutOfMoveRange() => throw new NotImplementedException();

    /// <summary>Answers whether it has to walk into the action's range.</summary>
    public bool SetActionTarget(BaseAction action) => throw new NotImplementedException();

    public bool ReachedActionTarget() => throw new NotImplementedException();

    public void ActionFinished(List<Combatant> targets) => throw new NotImplementedException();

    public void DamagedBy(Combatant? combatant) => throw new NotImplementedException();

    public void LeaderChanged(Combatant? oldLeader, Combatant? newLeader) => throw new NotImplementedException();
}
