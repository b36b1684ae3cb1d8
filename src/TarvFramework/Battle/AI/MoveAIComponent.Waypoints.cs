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
        (waypointIndex, useRandomWaypoints) = (-1, true);
    }

    private void TakeOverWaypoints(MoveAIComponent old)
    {
        old.KeepWaypoint();
        waypoint.AddRange(old.waypoint);
        waypointIndex = old.waypointIndex;
        useRandomWaypoints = old.useRandomWaypoints;
        waypointRandomOrder = old.waypointRandomOrder;
        idleEventIndex = old.idleEventIndex;
    }

    private void TickWithoutTarget()
    {
        CheckFollowLeader(combatant!);
        if (TargetObject.IsAlive() || idleMoveEvent != null)
            return;
        // Combatants who have stopped to act may still have to wait. If they walked on, their targets could get out of range.
        if (mode == MoveAIMode.Waypoint && !StaysWithLeader && combatant!.Actions is { Fired: false, Count: 0 })
            CheckNextWaypoint();
        if (mode == MoveAIMode.Idle && idleMoveEvent == null)
            PerformIdle();
    }

    /// <summary>
    /// Called when anything but the leader interrupts the way to a waypoint. The combatant returns to it later, since <see cref="NextWaypoint"/>
    /// adds 1 to the index.
    /// </summary>
    internal void KeepWaypoint()
    {
        if (mode == MoveAIMode.Waypoint)
            waypointIndex--;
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
                PerformIdle();
        }
        else if (Settings.randomPatrol)
        {
            useRandomWaypoints = true;
            NextWaypoint();
        }
    }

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
            DrawPatrolPoint();
        else
            waypointIndex = waypointRandomOrder ? Chance.Int(0, waypoint.Count) : waypointIndex + 1;
        if (waypointIndex < 0 || waypointIndex >= waypoint.Count)
            waypointIndex = 0;
        if (waypoint.Count == 0)
            return;
        SetMode(MoveAIMode.Waypoint);
        SetMovePosition(waypoint[waypointIndex]);
        combatant!.Component.Alive()?.BeginWalk();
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
