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

    /// <summary>The move AI that the combatant had at first, to which he can return.</summary>
    [NotStored] public int originalMoveID;
    [NotStored] public MoveAISetting? settings;

    /// <summary>What the move AI may do: all that its definition allows, nothing against others, or one thing only.</summary>
    [NotStored] public MoveAIUseMode useMode;

    /// <summary>The combatant doesn't move by himself.</summary>
    [NotStored] public bool blocked;

    /// <summary>Where the combatant belongs: distances that he may go are measured from here.</summary>
    [NotStored] public Vector3 startPosition;

    // Seconds that are left; below 0 while they don't run.
    internal float targetPosTimeout = -1;
    internal float targetLostTimeout = -1;
    internal float fleeTimeout = -1;

    private MoveAIMode mode;

    public MoveAIMode Mode => mode;

    private float detectionTimeout = -1;

    /// <summary>What it goes on with once it can act again.</summary>
    private (WorldObject Object, Combatant? Combatant, MoveAIMode Mode)? remembered;

    private NamedMover? mover;
    private readonly MoveAIEscape escape = new();
    private Vector3 movePosition;
    private bool isMoving;

    /// <summary>Since when it has been beside its aim, in seconds since the start; −1 while it is farther away.</summary>
    private float stopTime;

    public WorldObject? StarterObject => WorldObject;

    private NamedMover Mover => mover ??= new(WorldObject);

    private MoveAISetting Settings => settings ??= Tarv.MoveAIs.Get(originalMoveID);

    private bool IsLeader => combatant == Leader;

    /// <summary>Whom the group follows: who leads it, or while he is dead or not in the scene the first who isn't.</summary>
    private Combatant? Leader
    {
        get
        {
            var group = combatant!.Group;
            if (IsThere(group.Leader))
                return group.Leader;
            foreach (var member in group.GetBattle())
                if (IsThere(member))
                    return member;
            return group.Leader;
        }
    }

    private static bool IsThere(Combatant? member) => member is { Dead: false, HasBody: true };

    internal static float Delta => Tarv.Game.DeltaMovementTime;

    protected override void WhenStarted() => startPosition = Transform.Position;

    public void ChangeMoveAI(int moveID)
    {
        if (settings?.RealID == moveID)
            return;
        settings = Tarv.MoveAIs.Get(moveID);
        Mover.Prepare(settings.Mover);
    }

    /// <summary>Who leads the player's group is moved by the player.</summary>
    public bool CanUse() => combatant != null && !blocked && !Tarv.Control.MoveAIBlocked
        && !Tarv.Game.PlayerHandler.IsPlayer(combatant) && Tarv.Battle.CanUseMoveAI(combatant);

    /// <summary>It would lead the combatant to a target, now or when nothing holds it up any more.</summary>
    internal bool CanWalk => combatant is { Status.StopMovement: false } && !Tarv.Game.PlayerHandler.IsPlayer(combatant) && Tarv.Battle.CanUseMoveAI(combatant);

    protected override void EveryFrame()
    {
        if (combatant is not { } own)
            return;
        if (!CanUse())
        {
            Rest();
            return;
        }
        var detects = Settings.IsDetectionEnabled();
        if (detects)
            Detect(own);
        if (own.Dead || own.Status.StopMovement || own.Actions.ActionState != CombatantActionState.Available && !own.Actions.CanCastMove())
        {
            // Whoever comes too near can break off a cast.
            if (!own.Dead && TargetCombatant != null && Settings.caution is { enabled: true, criticalCancelCasting: true } && own.Actions.CanCancelCast())
                Settings.caution.CheckCritical(this);
            else
                Rest();
            return;
        }
        // In this order: the target that it comes back to may have another body by now, and the way leads to that.
        Resume();
        RenewTarget();
        TickWay(own);
        if (IsOutOfMoveRange())
            GoHome();
        else if (detects && useMode != MoveAIUseMode.Idle && mode is not (MoveAIMode.Hunt or MoveAIMode.CautionHunt or MoveAIMode.CautionFlee))
            ChooseTarget(own);
        if (!TargetObject.IsAlive())
            TickWithoutTarget();
        else if (idleMoveEvent == null)
            TickTarget(own);
    }

    /// <summary>It can't act, and remembers what it was about.</summary>
    private void Rest()
    {
        if (mode == MoveAIMode.Idle)
            return;
        // It will head for the same one again.
        if (mode == MoveAIMode.Waypoint)
            waypointIndex--;
        ClearTarget(remember: true);
    }

    private void Resume()
    {
        if (remembered is not { } last)
            return;
        remembered = null;
        if (last.Object.IsAlive())
            (TargetObject, TargetCombatant, mode) = (last.Object, last.Combatant, last.Mode);
    }

    /// <summary>The target's object can have gone, or been exchanged for another.</summary>
    private void RenewTarget()
    {
        if (TargetObject.IsAlive())
            return;
        TargetObject = TargetCombatant?.SpawnedObject.Alive();
        if (!TargetObject.IsAlive() && mode is not (MoveAIMode.Idle or MoveAIMode.Waypoint))
            ClearTarget();
    }

    private void TickWay(Combatant own)
    {
        if (idleMoveEvent != null)
        {
            idleMoveEvent.Tick(Tarv.Game.DeltaTime);
            return;
        }
        if (!isMoving || !Settings.autoStop)
            return;
        var distance = TargetCombatant != null ? Range.Distance(own, TargetCombatant, ignoreHeightDistance: true, ignoreRadius: false) : Vector3.Distance(Transform.Position, movePosition);
        if (distance >= Settings.stopDistance)
            stopTime = -1;
        else if (stopTime == -1)
            stopTime = Clock.Now;
        else if (Clock.Now > stopTime + Settings.stopTime)
        {
            Stop();
            if (Settings.stopClear)
                ClearTarget();
        }
    }

    public bool IsInMoveRange() => !Settings.useMoveRange || Settings.moveRange?.InRange(startPosition, combatant) != false;

    public bool IsOutOfMoveRange() => Settings.useMoveRange && Settings.moveRange?.OutOfRange(startPosition, combatant) == true;

    internal void GoHome()
    {
        targetLostTimeout = fleeTimeout = -1;
        ClearTarget();
        SetMode(MoveAIMode.Waypoint);
        SetMovePosition(startPosition);
    }

    public void SetMode(MoveAIMode mode)
    {
        StopIdle();
        if (this.mode != mode && mode is MoveAIMode.Flee or MoveAIMode.CautionFlee)
            escape.Start(Transform, TargetObject.Alive()?.Transform, Settings.horizontalPlane);
        this.mode = mode;
        targetLostTimeout = -1;
        fleeTimeout = mode == MoveAIMode.Flee ? Settings.flee.fleeTime : -1;
        if (mode != MoveAIMode.Idle)
        {
            UpdateTargetPosition(force: true);
            return;
        }
        ClearTarget();
        PerformIdle();
    }

    /// <param name="position">Where to go; in the modes that flee or give way, what to get away from.</param>
    public void SetMovePosition(Vector3 position)
    {
        isMoving = true;
        var (place, pace) = (Transform.Position, Speed.GetSpeed(combatant!));
        // Who flees has no goal: he heads for where he would be in a second.
        movePosition = mode is MoveAIMode.GiveWay or MoveAIMode.Flee or MoveAIMode.CautionFlee
            ? place + (escape.Direction ?? GetWayFrom(position, place)) * pace : position;
        Tarv.Game.Scene.GetPointWithinMoveAIArea(combatant!, ref movePosition, place);
        Mover.MoveTo(Settings.Mover, pace, movePosition);
    }

    /// <summary>Whoever stands right on the other, as after a common spawn, leaves to any side.</summary>
    private Vector3 GetWayFrom(Vector3 position, Vector3 place)
    {
        var way = place - position;
        if (way.Length() > 0.01f)
            return Maths.Normalize(way);
        var angle = Chance.Float(0, MathF.Tau);
        return OnPlane(MathF.Cos(angle), MathF.Sin(angle));
    }

    private Vector3 OnPlane(float x, float other) => Settings.horizontalPlane == HorizontalPlaneType.XY ? new(x, other, 0) : new(x, 0, other);

    private MoveSpeed Speed => mode switch
    {
        MoveAIMode.Follow => Settings.followSpeed,
        MoveAIMode.GiveWay => Settings.giveWaySpeed,
        MoveAIMode.Hunt or MoveAIMode.CautionHunt => Settings.huntingSpeed,
        MoveAIMode.Flee or MoveAIMode.CautionFlee => Settings.fleeSpeed,
        _ => Settings.waypointSpeed,
    };

    /// <summary>Turns away from what it is stuck at.</summary>
    public void CheckStuck()
    {
        if (TargetObject.IsAlive())
            escape.Check(Delta, Transform, TargetObject.Transform, Settings.horizontalPlane);
    }

    /// <summary>It stands still, but keeps its target.</summary>
    public void Stop()
    {
        isMoving = false;
        Mover.Stop(Settings.Mover);
    }
}
