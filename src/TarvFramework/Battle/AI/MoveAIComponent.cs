using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum MoveAIMode
{
    Idle = 0, Waypoint = 1, Follow = 2, GiveWay = 3, Hunt = 4, Flee = 5, CautionHunt = 6, CautionFlee = 7,
}

public enum MoveAIUseMode { Auto = 0, Idle = 1, Hunt = 2, Flee = 3, Caution = 4 }

public enum MoveComponentType { Default = 0, NavigationAgent = 1, Custom = 2 }

public class MoveAIComponent : Script
{
    public Combatant? combatant;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int originalMoveID;
    public MoveAISetting? settings;
    public MoveAIUseMode useMode;
    public MoveAIMode mode;
    public bool blocked;
    public Vector3 startPosition;

    /// <summary>Seconds.</summary>
    public float detectionTimeout = -1;

    /// <summary>Seconds.</summary>
    public float targetPosTimeout = -1;

    /// <summary>Seconds.</summary>
    public float targetLostTimeout = -1;

    /// <summary>Seconds.</summary>
    public float fleeTimeout = -1;
    public List<Vector3> waypoint = [];
    public int waypointIndex;
    public bool useRandomWaypoints = true;
    public bool waypointRandomOrder;
    public int idleEventIndex = -1;
    public MoveEvent? idleMoveEvent;
    public WorldObject? targetObject;
    public Combatant? targetCombatant;
    public List<Combatant> detectedTargets = [];
    public WorldObject? lastTarget;
    public Combatant? lastCombatant;
    public MoveAIMode lastMode;
    public Vector3 movePosition;
    public MoveSpeed? speed;
    public bool isMoving;
    public float stopTime;
    public Range? actionUseRange;
    public bool actionUseStopAngle;
    public Vector3 lastPosition;

    /// <summary>Seconds.</summary>
    public float stuckTime = 1;

    /// <summary>Degrees.</summary>
    public float lastStuckAngle;
    public bool fleeAngleSide;

    /// <summary>Degrees.</summary>
    public float fleeAngle;
    public bool lockFleeDirection;
    public Vector3 fleeDirection;
    public SimpleMove? simpleMove;
    public NavigationAgent? navigationAgent;
    public Component? customComponent;
    // TODO customSpeedMethod: which type? method handle none
    // TODO customPositionMethod: which type? method handle none
    // TODO customStopMethod: which type? method handle none

    public bool ChangeMoveAI(int moveID) => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    public void ClearTarget(bool remember) => throw new NotImplementedException();

    public bool IsOutOfMoveRange() => throw new NotImplementedException();

    public void SetMode(MoveAIMode mode) => throw new NotImplementedException();

    public void SetMovePosition(Vector3 position) => throw new NotImplementedException();

    public void UpdateTargetPosition(bool force) => throw new NotImplementedException();

    public void SetTarget(Combatant target, MoveAIMode mode) => throw new NotImplementedException();

    public void LeaderChanged(Combatant oldLeader, Combatant newLeader) => throw new NotImplementedException();

    public bool IsTargetLost() => throw new NotImplementedException();

    public Range HuntStopRange => throw new NotImplementedException();

    public void SetActionTarget(BaseAction action) => throw new NotImplementedException();

    public void DamagedBy(Combatant combatant) => throw new NotImplementedException();

    public bool IsTarget(Combatant target) => throw new NotImplementedException();

    public WorldObject TargetObject => throw new NotImplementedException();

    public Combatant TargetCombatant => throw new NotImplementedException();

    public List<Combatant> DetectedTargets => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public void SetWaypoints(WorldObject[] wp, bool randomOrder) => throw new NotImplementedException();

    public void ClearWaypoints() => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void PerformIdle() => throw new NotImplementedException();

    public void StopIdle() => throw new NotImplementedException();

    public void NextWaypoint() => throw new NotImplementedException();

    public void RandomWaypoint() => throw new NotImplementedException();
}
