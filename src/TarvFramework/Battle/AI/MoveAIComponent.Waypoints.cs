using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The combatant's activities without a target: waypoints, patrols and idle events.
public partial class MoveAIComponent
{
    /// <summary>
    /// Maximum number of random places that a patrol tries until one lies outside all <see cref="NoRandomPatrol"/> areas.
    /// </summary>
    private const int PatrolDraws = 50;

    private readonly List<Vector3> waypoint = [];
    private int waypointIndex;

    /// <summary>
    /// Whether the combatant has reached the current waypoint or given it up, so that the next one follows. Otherwise, the combatant
    /// returns to it after every interruption.
    /// </summary>
    private bool hasPassedWaypoint = true;

    /// <summary>Whether the combatant is walking back to <see cref="startPosition"/>, instead of to the current waypoint.</summary>
    private bool isGoingHome;

    /// <summary>Whether the combatant has stopped on the way, and walks on as soon as possible.</summary>
    private bool isHalted;

    /// <summary>How long the combatant had been stuck before stopping, in seconds.</summary>
    private float stuckTime;

    /// <summary>
    /// Whether the combatant may walk to random places. False while the combatant follows waypoints that an event or script has set.
    /// </summary>
    private bool useRandomWaypoints = true;
    private bool waypointRandomOrder;
    private int idleEventIndex = -1;
    private MoveEvent? idleMoveEvent;

    public void SetWaypoints(IReadOnlyList<WorldObject?> places, bool randomOrder = false)
    {
        waypoint.Clear();
        foreach (var place in places)
            if (place.IsAlive())
                waypoint.Add(place.Transform.Position);
        (waypointIndex, useRandomWaypoints, waypointRandomOrder) = (-1, false, randomOrder);
        hasPassedWaypoint = true;
        if (waypoint.Count == 0 || StaysWithLeader)
            return;
        // Otherwise, a combatant who was interrupted would later return to the old target instead of walking to the waypoints.
        remembered = null;
        ClearTarget();
        NextWaypoint();
    }

    public void ClearWaypoints()
    {
        waypoint.Clear();
        (waypointIndex, useRandomWaypoints, hasPassedWaypoint) = (-1, true, true);
    }

    private void TickWithoutTarget()
    {
        CheckFollowLeader(combatant!);
        if (TargetObject.IsAlive() || idleMoveEvent != null)
            return;
        if (mode == MoveAIMode.Waypoint && isHalted)
            WalkOn();
        else if (mode == MoveAIMode.Waypoint && !StaysWithLeader)
            CheckNextWaypoint();
        if (mode == MoveAIMode.Idle && idleMoveEvent == null)
            PerformIdle();
    }

    /// <summary>
    /// Stops a combatant who is about to act, or who can't walk at the moment. If the combatant was on the way to a waypoint or back home,
    /// the walk continues afterwards.
    /// </summary>
    public void Halt()
    {
        if (isMoving && mode == MoveAIMode.Waypoint)
        {
            isHalted = true;
            stuckTime = Clock.Now - (combatant!.Component.Alive()?.LastMoveTime ?? Clock.Now);
        }
        Stop();
    }

    private void WalkOn()
    {
        // The action may still be waiting. If the combatant walked on now, its targets could get out of range.
        if (combatant!.Actions is { Fired: true } or { Count: > 0 })
            return;
        SetMovePosition(movePosition);
        // The time of the action doesn't count as being stuck, but the time before it does. Otherwise, a combatant who often acts would
        // never give up a waypoint behind an obstacle.
        combatant.Component.Alive()?.LastMoveTime = Clock.Now - stuckTime;
    }

    private bool StaysWithLeader => Settings is { followLeader: true, leaderNoWaypoint: true } && !IsLeader;

    private void CheckNextWaypoint()
    {
        if (waypoint.Count > 0)
        {
            // The index is −1 while no waypoint has been chosen yet, for example because the combatant has only followed a leader so far.
            var distance = VectorHelper.Distance(Transform.Position, waypoint[Math.Max(waypointIndex, 0)], true)
                - (Settings.waypointIgnoreRadius ? 0 : combatant!.BoxRadius);
            if (distance <= Settings.waypointStopDistance || Clock.Now > combatant!.Component.Alive()?.LastMoveTime + Settings.waypointResetTime)
            {
                PassWaypoint();
                PerformIdle();
            }
        }
        else if (Settings.randomPatrol)
        {
            useRandomWaypoints = true;
            NextWaypoint();
        }
    }

    /// <summary>
    /// Called when the combatant has arrived or can't get any further. If the combatant was on the way home, the waypoint still lies ahead.
    /// </summary>
    private void PassWaypoint() => hasPassedWaypoint |= !isGoingHome;

    private void PerformIdle()
    {
        DropIdleEvent();
        Stop();
        mode = MoveAIMode.Idle;
        if (Settings.GetIdleEvent(ref idleEventIndex) is not { } asset || combatant?.SpawnedObject.Alive() is not { } body)
        {
            NextWaypoint();
            return;
        }
        idleMoveEvent = new MoveEvent([body]);
        idleMoveEvent.SetData(asset.GetData().ToDataObject());
        idleMoveEvent.StartEvent(this, body);
    }

    /// <summary>Asks the idle event to stop. The event ends in one of the next frames.</summary>
    private void StopIdle()
    {
        if (idleMoveEvent is { Stopping: false })
            idleMoveEvent.StopEvent();
    }

    /// <summary>Ends the idle event immediately. Called when this component is destroyed, or before it starts another idle event.</summary>
    private void DropIdleEvent()
    {
        var dropped = idleMoveEvent;
        idleMoveEvent = null;
        dropped?.BreakOff();
    }

    protected override void WhenDestroyed() => DropIdleEvent();

    public void EventEnded()
    {
        if (idleMoveEvent == null)
            return;
        idleMoveEvent = null;
        // Continues the patrol only if the combatant is still idle. Otherwise the event was cancelled
        // for something more important, such as a hunt.
        if (mode == MoveAIMode.Idle)
            NextWaypoint();
    }

    private void NextWaypoint()
    {
        if (StaysWithLeader)
            return;
        if (useRandomWaypoints && Settings.randomPatrol)
        {
            if (hasPassedWaypoint)
                DrawPatrolPoint();
        }
        else if (hasPassedWaypoint)
            waypointIndex = waypointRandomOrder ? Chance.Int(0, waypoint.Count) : waypointIndex + 1;
        if (waypointIndex < 0 || waypointIndex >= waypoint.Count)
            waypointIndex = 0;
        if (waypoint.Count == 0)
            return;
        SetMode(MoveAIMode.Waypoint);
        SetMovePosition(waypoint[waypointIndex]);
        hasPassedWaypoint = isGoingHome = false;
        // Otherwise, the time that the combatant has spent resting would count as being stuck.
        combatant!.Component.Alive()?.LastMoveTime = Clock.Now;
    }

    /// <summary>
    /// Chooses a random place for the patrol, outside all <see cref="NoRandomPatrol"/> areas. If no
    /// such place is found, the combatant doesn't move.
    /// </summary>
    private void DrawPatrolPoint()
    {
        var centre = Settings.patrolFromCurrent ? Transform.Position : startPosition;
        var radius = Settings.patrolRadius;
        waypoint.Clear();
        waypointIndex = 0;
        for (var draws = 0; draws < PatrolDraws && waypoint.Count == 0; draws++)
        {
            var point = centre + OnPlane(Chance.Float(-radius, radius), Chance.Float(-radius, radius));
            if (!Tarv.Game.Scene.WithinNoRandomPatrol(point))
                waypoint.Add(point);
        }
    }
}
