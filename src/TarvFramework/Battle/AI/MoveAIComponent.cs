using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// What a move AI is doing at the moment. Cautious combatants have two modes of their own: CautionHunt to come
/// near the target, and CautionFlee to back away from it.
/// </summary>
public enum MoveAIMode
{
    Idle = 0, Waypoint = 1, Follow = 2, GiveWay = 3, Hunt = 4, Flee = 5, CautionHunt = 6, CautionFlee = 7,
}

/// <summary>Moves a combatant whom the player doesn't control, for example to patrol, hunt others or flee from them.</summary>
public partial class MoveAIComponent : Script, IEventStarter
{
    [NotStored] public Combatant? combatant;

    /// <summary>The index of the combatant's usual move AI. Another move AI can replace it for a while.</summary>
    [NotStored] public int originalMoveID;
    [NotStored] public MoveAISetting? settings;

    /// <summary>
    /// Which reactions to others are allowed. "Auto" allows all reactions that the move AI's settings define, "Idle" allows none,
    /// and each other mode allows only the reaction that it names.
    /// </summary>
    [NotStored] public MoveAIUseMode useMode;

    /// <summary>Whether the move AI is switched off for this combatant.</summary>
    [NotStored] public bool blocked;

    /// <summary>
    /// The combatant's home, usually where the combatant appeared. Settings such as
    /// <see cref="MoveAISetting.moveRange"/> limit how far from here the combatant goes.
    /// </summary>
    [NotStored] public Vector3 startPosition;

    /// <summary>Seconds until the target's position is updated; negative while no update is planned.</summary>
    internal float targetPosTimeout = -1;

    /// <summary>Seconds until the combatant gives up a target that is out of sight; negative while the target is in sight.</summary>
    internal float targetLostTimeout = -1;

    /// <summary>Seconds until the combatant stops fleeing; negative while the combatant isn't fleeing.</summary>
    internal float fleeTimeout = -1;

    /// <summary>Whether <see cref="startPosition"/> is set.</summary>
    private bool hasHome;

    private MoveAIMode mode;

    public MoveAIMode Mode => mode;

    private float detectionTimeout = -1;

    /// <summary>
    /// The target that the combatant had when becoming unable to act; null for none. As soon as the
    /// combatant can act again, this becomes the target again.
    /// </summary>
    private (WorldObject Object, Combatant? Combatant, MoveAIMode Mode, bool IsOwnChoice)? remembered;

    private NamedMover? mover;
    private readonly MoveAIEscape escape = new();
    private Vector3 movePosition;
    private bool isMoving;

    /// <summary>
    /// How long the combatant has been near the goal, in seconds of game time. After a while, the combatant stops there. Begins at
    /// infinity, so that a combatant who appears near the first goal stops immediately.
    /// </summary>
    private float timeNearGoal = float.PositiveInfinity;

    public WorldObject? StarterObject => WorldObject;

    private NamedMover Mover => mover ??= new(WorldObject);

    private MoveAISetting Settings => settings ??= Tarv.MoveAIs.Get(originalMoveID);

    private bool IsLeader => combatant == Leader;

    /// <summary>
    /// The member whom the others follow: usually the group's leader. If the leader is dead or not in the scene, this is the
    /// first living member of the battle group who is in the scene.
    /// </summary>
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

    protected override void WhenStarted()
    {
        if (!hasHome)
            startPosition = Transform.Position;
        hasHome = true;
    }

    /// <summary>
    /// Continues what the move AI of the combatant's old object was doing. Called when this object has just replaced the old one, for example
    /// because the combatant has drawn a sword.
    /// </summary>
    internal void TakeOver(MoveAIComponent old)
    {
        settings = old.settings;
        useMode = old.useMode;
        blocked = old.blocked;
        startPosition = old.startPosition;
        hasHome = old.hasHome;
        TakeOverWaypoints(old);
        TakeOverTarget(old);
    }

    /// <summary>Blocks or unblocks the combatant's move AI. If the combatant has another object by now, this is the move AI of that object.</summary>
    internal void Block(bool block) => (combatant?.MoveAI.Alive() ?? this).blocked = block;

    /// <summary>
    /// Gives the combatant another move AI. If the new one wouldn't hunt the current target, or approach it with caution, the combatant gives up
    /// the target.
    /// </summary>
    public void ChangeMoveAI(int moveID)
    {
        if (settings?.RealID == moveID)
            return;
        settings = Tarv.MoveAIs.Get(moveID);
        Mover.Prepare(settings.Mover);
        // A combatant who is acting or blocked would return to the remembered target afterwards.
        if (remembered is { } last && !Allows(last.Mode, last.Combatant))
            remembered = null;
        if (!Allows(mode, TargetCombatant))
            ClearTarget();
    }

    /// <summary>Returns whether the move AI can move the combatant now. Always false for the combatant whom the player moves.</summary>
    public bool CanUse() => combatant != null && !blocked && !Tarv.Control.MoveAIBlocked
        && !Tarv.Game.PlayerHandler.IsPlayer(combatant) && Tarv.Battle.CanUseMoveAI(combatant);

    /// <summary>Whether the move AI can lead the combatant to a target. Remains true while the move AI is temporarily blocked.</summary>
    internal bool CanWalk => combatant is { Status.StopMovement: false } && !Tarv.Game.PlayerHandler.IsPlayer(combatant) && Tarv.Battle.CanUseMoveAI(combatant);

    protected override void EveryFrame()
    {
        if (combatant is not { } own)
            return;
        LetLeaderPass(own);
        if (!CanUse())
        {
            Rest();
            // Makes the combatant look around as soon as the move AI can be used again. Otherwise, a guard would first go on
            // patrolling, and might turn his back on an enemy in front of him.
            detectionTimeout = -1;
            return;
        }
        var detects = Settings.IsDetectionEnabled();
        if (detects)
            Detect(own);
        if (own.Dead || own.Status.StopMovement || own.Actions.ActionState != CombatantActionState.Available && !own.Actions.CanCastMove())
        {
            // A combatant who is casting can still cancel the cast if somebody comes too near.
            if (!own.Dead && TargetCombatant != null && Settings.caution is { enabled: true, criticalCancelCasting: true } && own.Actions.CanCancelCast())
                Settings.caution.CheckCritical(this);
            else
                Rest();
            return;
        }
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

    /// <summary>
    /// Called while the combatant can't act. Remembers the current target or waypoint, so that the combatant can return to it later.
    /// </summary>
    private void Rest()
    {
        // A combatant who has stopped on the way in order to act walks on when the action has ended.
        if (mode == MoveAIMode.Idle || mode == MoveAIMode.Waypoint && !isMoving)
            return;
        KeepWaypoint();
        ClearTarget(remember: true);
    }

    private void Resume()
    {
        if (remembered is not { } last)
            return;
        remembered = null;
        if (last.Object.IsAlive())
            (TargetObject, TargetCombatant, mode, HasChosenTarget) = last;
    }

    /// <summary>
    /// Finds the target's new object if the old one was destroyed. If the target has no object any more, the combatant gives up the target.
    /// </summary>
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
            timeNearGoal = 0;
        else if (timeNearGoal <= Settings.stopTime)
            timeNearGoal += Delta;
        else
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
        combatant!.Component.Alive()?.BeginWalk();
    }

    public void SetMode(MoveAIMode mode)
    {
        StopIdle();
        if (mode is not (MoveAIMode.Waypoint or MoveAIMode.Follow or MoveAIMode.GiveWay))
            KeepWaypoint();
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

    /// <param name="position">The position to walk to. For a combatant who flees or gives way, the position to get away from.</param>
    public void SetMovePosition(Vector3 position)
    {
        isMoving = true;
        var (place, pace) = (Transform.Position, Speed.GetSpeed(combatant!));
        // Combatants who flee or give way only have a direction. Their destination is the point that they can reach in one second.
        movePosition = mode is MoveAIMode.GiveWay or MoveAIMode.Flee or MoveAIMode.CautionFlee
            ? place + (escape.Direction ?? GetWayFrom(position, place)) * pace : position;
        Tarv.Game.Scene.GetPointWithinMoveAIArea(combatant!, ref movePosition, place);
        Mover.MoveTo(Settings.Mover, pace, movePosition);
    }

    /// <summary>
    /// Returns the direction in which a combatant at <paramref name="place"/> gets away from
    /// <paramref name="position"/>. The direction is random if both are the same.
    /// </summary>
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

    /// <summary>Called every frame while the combatant flees. Changes the direction of a combatant who is stuck.</summary>
    public void CheckStuck()
    {
        if (TargetObject.IsAlive())
            escape.Check(Delta, Transform, TargetObject.Transform, Settings.horizontalPlane);
    }

    /// <summary>Stops the combatant, but keeps the target.</summary>
    public void Stop()
    {
        isMoving = false;
        Mover.Stop(Settings.Mover);
    }
}
