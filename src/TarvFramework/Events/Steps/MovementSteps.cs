using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>The targets towards which the objects of a step move or turn: one for each object, or the centre between all targets.</summary>
internal sealed class EventAims(List<WorldObject> targets, List<WorldObject>? centered = null)
{
    public int Count => targets.Count;

    /// <summary>Whether the only target is a temporary object that marks the centre between the real targets.</summary>
    public bool IsCenter => centered != null;

    /// <param name="seconds">How long the step needs its targets, in seconds. If the step aims at the centre between several targets, a
    /// temporary object marks the centre during this time.</param>
    public static EventAims Find(BaseEvent baseEvent, EventObjectSetting? targetObject, bool useCenter, float seconds)
    {
        var targets = targetObject?.GetObject(baseEvent) ?? [];
        if (!useCenter || targets.Count < 2)
            return new(targets);
        var center = World.Current.Add("_CenterObj");
        // The centre exists for one second longer than the step needs it. Otherwise it could be
        // destroyed just before the last object starts.
        center.Add<CenterEventMover>().SetCenter(targets, false, Vector3.Zero, seconds + 1);
        return new([center], targets);
    }

    /// <summary>
    /// Returns the target for the object with this index. Objects without a target of their own get the first one. Null if
    /// there are no targets, or if this target has been destroyed.
    /// </summary>
    public Transform? this[int index] => targets.Count == 0 ? null : targets[index < targets.Count ? index : 0].Alive()?.Transform;

    /// <summary>
    /// Returns the current centre between all targets, shifted by the offset. Null if each object has its own
    /// target, or if all targets have been destroyed.
    /// </summary>
    public Vector3? GetCenter(bool localSpace, Vector3 offset)
    {
        if (centered == null || TransformHelper.GetFirstObject(centered) == null)
            return null;
        var (position, rotation) = CenterEventMover.Find(centered);
        return position + (localSpace ? Vector3.Transform(offset, rotation) : offset);
    }

    /// <summary>
    /// Returns the position of the target for the object with this index, plus the offset. Without a target, returns the world's origin.
    /// </summary>
    public Vector3 GetPoint(int index, bool localSpace, Vector3 offset) => this[index].Alive() is { } target ? GetPoint(target, localSpace, offset) : default;

    public static Vector3 GetPoint(Transform target, bool localSpace, Vector3 offset) =>
        localSpace ? target.PointToWorld(offset) : target.Position + offset;

    /// <param name="local">Whether the position is relative to the object that the step moves.</param>
    public static Vector3 GetPoint(BaseEvent baseEvent, Transform actor, EventVector3? position, bool local)
    {
        var place = position?.GetValue(baseEvent) ?? default;
        return local ? actor.PointToWorld(place) : place;
    }
}

internal static class EventCurves
{
    /// <summary>Returns how long it takes until all curves have ended, in seconds.</summary>
    public static float GetLength(params ReadOnlySpan<Curve?> curves)
    {
        var longest = 0f;
        foreach (var curve in curves)
            if (curve is { Keys: [.., var last] })
                longest = MathF.Max(longest, last.Time);
        return longest;
    }

    /// <summary>
    /// Returns the speed that the type selects for a combatant. For other objects, and for the
    /// type "Value", returns <paramref name="own"/>.
    /// </summary>
    public static float Of(this MoveSpeedType type, Transform actor, float own) =>
        type != MoveSpeedType.Value && ComponentHelper.GetCombatant(actor.WorldObject) is { } combatant ? combatant.GetMoveSpeed(type) : own;
}

/// <summary>Base class of the steps that make objects move to a goal.</summary>
public abstract class MoveToStep : PerObjectStep
{
    public EventObjectSetting moveObject = new();

    /// <summary>
    /// Whether the goal is <see cref="targetObject"/>, shifted by <see cref="offset"/>. Otherwise the goal is <see cref="position"/>.
    /// </summary>
    public bool toObject;
    public EventObjectSetting? targetObject;

    /// <summary>
    /// Whether all objects move to the centre between the targets. Otherwise each object moves to its own target. If there are more objects
    /// than targets, the remaining objects move to the first target.
    /// </summary>
    public bool useCenter;

    /// <summary>Whether the offset follows the target's rotation, so that Z is the target's forward direction.</summary>
    public bool localSpace;

    /// <summary>
    /// The offset of the goal from the target, in units. Not used if the object follows a single
    /// target. The object then moves to the target itself.
    /// </summary>
    public Vector3 offset;
    public EventVector3? position;

    /// <summary>Whether <see cref="position"/> is relative to the moving object and its rotation, instead of to the world.</summary>
    public bool localPosition;

    /// <summary>Returns the goal of an object; null if the object should move to a target that doesn't exist.</summary>
    protected Vector3? FindGoal(BaseEvent baseEvent, Transform actor, Transform? target) =>
        target.IsAlive() ? EventAims.GetPoint(target, localSpace, offset)
        : toObject ? null : EventAims.GetPoint(baseEvent, actor, position, localPosition);
}

[TarvEditorHelp("Change Position"), TarvNodeInfo("Movement/Movement")]
public class ChangePositionStep : MoveToStep
{
    /// <summary>Whether the object moves to the goal gradually. Otherwise it appears there immediately.</summary>
    public bool move;

    /// <summary>
    /// Whether the event waits until the last object has arrived; used only if <see cref="move"/> and
    /// <see cref="PerObjectStep.waitBetween"/> are true.
    /// </summary>
    public bool wait;

    /// <summary>
    /// Whether to ignore the goal's height. If <see cref="useSpeed"/> is true, the object then moves only horizontally. If
    /// <see cref="useSpeed"/> is false, the object still moves up or down to the goal, but doesn't tilt on the way.
    /// </summary>
    [OldName("ignoreY")] public bool ignoreHeightDistance = true;

    /// <summary>Whether the object moves with its character controller, if it has one, instead of passing through walls.</summary>
    public bool useController = true;
    public bool applyGravity = true;

    /// <summary>Whether the object faces the direction in which it moves.</summary>
    public bool face = true;

    /// <summary>Distance from the goal at which the object stops, in units.</summary>
    public float distance;

    /// <summary>Whether <see cref="distance"/> is measured between the objects' centres, instead of the edges of their bodies.</summary>
    public bool ignoreRadius;

    /// <summary>Whether the object moves at a certain speed. Otherwise the move takes <see cref="time"/>, whatever the distance.</summary>
    public bool useSpeed;

    /// <summary>
    /// Whether the move ends if the object is stuck, which means that it has hardly moved for <see cref="secureTime"/>
    /// seconds. Used only if <see cref="useSpeed"/> is true.
    /// </summary>
    public bool secureMove;

    public float secureTime = 0.5f;

    /// <summary>
    /// Whether a fast object stops at the goal, instead of moving past it in the last frame. Used only if <see cref="useSpeed"/> is true.
    /// </summary>
    public bool stopAtTarget;

    /// <summary>
    /// The speed at which combatants move: their own walking, running or sprinting speed, or <see cref="speed"/> for
    /// "Value". Other objects always use <see cref="speed"/>.
    /// </summary>
    public MoveSpeedType speedType = MoveSpeedType.Run;

    /// <summary>
    /// The object's speed, in units per second. A combatant moves at this speed only if <see cref="speedType"/> is "Value".
    /// </summary>
    public float speed = 5;

    /// <summary>
    /// Whether the object follows a moving target. Otherwise it moves to where the target was at the
    /// start. Used only if <see cref="useSpeed"/> is true.
    /// </summary>
    public bool followPosition = true;
    public EventFloat? time;
    public EaseType interpolation;

    public override string GetNodeDetails() =>
        move ? $"Move to position{If(!useSpeed, $", {time}s")}{If(wait, " (wait)")}" : "Set to position";

    public override void Execute(BaseEvent baseEvent)
    {
        var objects = moveObject.GetObject(baseEvent);
        // The event waits for the last object. An enemy who has just fallen disappears at the end of this frame, and would never arrive.
        while (move && objects.Count > 0 && !objects[^1].IsStaying())
            objects.RemoveAt(objects.Count - 1);
        var seconds = time?.GetValue(baseEvent) ?? 0;
        var aims = EventAims.Find(baseEvent, toObject ? targetObject : null, useCenter, (move ? seconds : 0) + timeBetween * objects.Count);
        if (toObject && aims.Count == 0)
        {
            baseEvent.StepFinished(next);
            return;
        }
        // How the event waits for the last object: until it arrives (isAwaited), or for the duration of the move (isTimed).
        var (isAwaited, isTimed) = (false, false);
        ForEach(baseEvent, objects, (thing, index) =>
        {
            var (actor, target) = (thing.Transform, aims[index]);
            if (FindGoal(baseEvent, actor, target) is not { } goal)
                return;
            var waits = move && wait && waitBetween && index == objects.Count - 1;
            // An inactive object doesn't move, so it would never arrive.
            (isAwaited, isTimed) = (waits && useSpeed && thing.ActiveInHierarchy, waits && !useSpeed);
            if (!move)
                actor.Position = goal;
            else if (useSpeed)
                MoveBySpeed(actor, followPosition ? aims : null, target, goal, isAwaited ? baseEvent : null);
            else
                MoveByTime(actor, goal, seconds);
        }, () =>
        {
            if (!isAwaited)
                baseEvent.Pause(isTimed, seconds, next);
        });
    }

    private float RadiusOf(Transform? one) => ignoreRadius || !one.IsAlive() ? 0 : ComponentHelper.GetCombatant(one.WorldObject)?.BoxRadius ?? 0;

    /// <param name="followed">The targets to follow; null if the goal is fixed.</param>
    private void MoveBySpeed(Transform actor, EventAims? followed, Transform? target, Vector3 goal, BaseEvent? waiting)
    {
        var mover = actor.WorldObject.GetOrAdd<ActorEventMover>();
        var pace = speedType.Of(actor, speed);
        var stop = distance + RadiusOf(actor) + RadiusOf(followed == null ? null : target);
        var secure = secureMove ? secureTime : -1;
        if (followed is { IsCenter: true })
            mover.SpeedToPosition(actor, useController, applyGravity, face, ignoreHeightDistance, pace, stop,
                () => followed.GetCenter(localSpace, offset), waiting, next, secure, stopAtTarget);
        else if (followed != null && target.IsAlive())
            mover.SpeedToObject(actor, useController, applyGravity, face, ignoreHeightDistance, pace, stop, target, waiting, next, secure, stopAtTarget);
        else
            mover.SpeedToPosition(actor, useController, applyGravity, face, ignoreHeightDistance, pace, stop, goal, waiting, next, secure, stopAtTarget);
    }

    private void MoveByTime(Transform actor, Vector3 goal, float seconds)
    {
        goal = Maths.MoveTowards(goal, actor.Position, MathF.Max(0, distance + RadiusOf(actor)));
        actor.WorldObject.GetOrAdd<ActorEventMover>().MoveToPosition(
            actor, useController, applyGravity, face, ignoreHeightDistance, goal, interpolation, seconds);
    }
}

[TarvEditorHelp("Move Into Direction"), TarvNodeInfo("Movement/Movement")]
public class MoveDirectionStep : PerObjectStep
{
    public EventObjectSetting moveObject = new();
    public EventFloat time = new(1);

    /// <summary>
    /// Whether the event waits until the last object has stopped moving; used only if <see cref="PerObjectStep.waitBetween"/> is true.
    /// </summary>
    public bool wait;

    /// <summary>
    /// The speed at which combatants move: their own walking, running or sprinting speed, or <see cref="speed"/> for
    /// "Value". Other objects always use <see cref="speed"/>.
    /// </summary>
    public MoveSpeedType speedType = MoveSpeedType.Run;

    /// <summary>
    /// The object's speed, in units per second. A combatant moves at this speed only if <see cref="speedType"/> is "Value".
    /// </summary>
    public float speed = 5;

    /// <summary>
    /// The direction of the move. Its length is multiplied by the speed. Gravity isn't added, so the direction must
    /// also point downwards to keep the object on the ground.
    /// </summary>
    public EventVector3 direction = new(new(1, Physics.Gravity.Y, 0));

    /// <summary>Whether the direction follows the object's rotation, so that Z is the object's forward direction.</summary>
    public bool localSpace = true;
    public bool useController = true;
    public bool face = true;

    /// <summary>Whether the object stays upright when it turns to the direction of its movement, even if it moves up or down.</summary>
    [OldName("ignoreY")] public bool ignoreHeightDistance = true;

    public override string GetNodeDetails() => Seconds(time, wait);

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time.GetValue(baseEvent);
        ForEach(baseEvent, moveObject.GetObject(baseEvent), thing =>
        {
            var (actor, way) = (thing.Transform, direction.GetValue(baseEvent));
            thing.GetOrAdd<ActorEventMover>().MoveToDirection(actor, useController, localSpace ? actor.DirectionToWorld(way) : way,
                face, ignoreHeightDistance, speedType.Of(actor, speed), seconds);
        }, () => baseEvent.Pause(wait, seconds, next));
    }
}

/// <summary>Moves objects along curves. The curves give each object's offset from its starting position.</summary>
[TarvEditorHelp("Curve Move"), TarvNodeInfo("Movement/Movement")]
public class CurveMoveStep : PerObjectStep
{
    public EventObjectSetting moveObject = new();

    /// <summary>
    /// Whether the event waits until the last object has stopped moving; used only if <see cref="PerObjectStep.waitBetween"/> is true.
    /// </summary>
    public bool wait;

    /// <summary>Whether the offset follows the object's rotation, so that Z is the object's forward direction.</summary>
    public bool localSpace = true;
    public bool xMove;
    public bool yMove;
    public bool zMove;

    /// <summary>
    /// The object's offset along X during the move, in units; used only if <see cref="xMove"/> is true. The curve's time is in seconds.
    /// </summary>
    public Curve? xCurve;
    public Curve? yCurve;
    public Curve? zCurve;

    public override void Execute(BaseEvent baseEvent)
    {
        var x = xMove ? xCurve : null;
        var y = yMove ? yCurve : null;
        var z = zMove ? zCurve : null;
        var seconds = EventCurves.GetLength(x, y, z);
        ForEach(baseEvent, moveObject.GetObject(baseEvent),
            thing => thing.GetOrAdd<ActorEventMover>().MoveByCurve(thing.Transform, x, y, z, localSpace, seconds),
            () => baseEvent.Pause(wait, seconds, next));
    }
}

[TarvEditorHelp("Change Nav Mesh Target"), TarvNodeInfo("Movement/Movement")]
public class ChangeNavMeshTargetStep : MoveToStep
{
    /// <summary>Whether the objects stop, instead of moving to a new target.</summary>
    public bool stop;
    public bool setSpeed;

    /// <summary>The objects' new speed, in units per second; used only if <see cref="setSpeed"/> is true.</summary>
    public EventFloat? speed;

    public override void Execute(BaseEvent baseEvent)
    {
        var objects = moveObject.GetObject(baseEvent);
        var aims = EventAims.Find(baseEvent, toObject ? targetObject : null, useCenter, timeBetween * objects.Count);
        if (toObject && aims.Count == 0)
        {
            baseEvent.StepFinished(next);
            return;
        }
        ForEach(baseEvent, objects, (thing, index) =>
        {
            if (thing.InChildren<NavigationAgent>() is { } agent)
                Steer(baseEvent, thing.Transform, agent, aims[index]);
        });
    }

    private void Steer(BaseEvent baseEvent, Transform actor, NavigationAgent agent, Transform? target)
    {
        agent.IsStopped = stop;
        if (stop)
            return;
        if (setSpeed)
            agent.Speed = speed?.GetValue(baseEvent) ?? 0;
        if (FindGoal(baseEvent, actor, target) is { } goal)
            agent.Destination = goal;
    }
}

[TarvEditorHelp("Shake Object"), TarvNodeInfo("Movement/Movement")]
public class ShakeObjectStep : PerObjectStep
{
    public EventObjectSetting usedObject = new();
    public EventFloat time = new(0.5f);

    /// <summary>
    /// Whether the event waits until the last object has stopped shaking. Used only if <see cref="PerObjectStep.waitBetween"/> is true.
    /// </summary>
    public bool wait;
    public bool xShake = true;

    /// <summary>
    /// How far the object moves along X in each direction, in units. The shaking begins weakly and reaches this distance at the end.
    /// </summary>
    public float intensity = 0.2f;
    public bool yShake;
    public float yIntensity = 0.2f;
    public bool zShake;
    public float zIntensity = 0.2f;

    /// <summary>How fast the object shakes, in radians per second. With 6.3, it swings back and forth about once per second.</summary>
    public float speed = 75;

    public override string GetNodeDetails() => $"{usedObject}: {Seconds(time, wait)}";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time.GetValue(baseEvent);
        ForEach(baseEvent, usedObject.GetObject(baseEvent),
            thing => thing.GetOrAdd<ShakeEventMover>().StartShake(thing.Transform, seconds,
                xShake ? intensity : 0, yShake ? yIntensity : 0, zShake ? zIntensity : 0, speed),
            () => baseEvent.Pause(wait, seconds, next));
    }
}

[TarvEditorHelp("Change Scale"), TarvNodeInfo("Movement/Movement")]
public class ChangeScaleStep : PerObjectStep
{
    public EventObjectSetting scaleObject = new();
    public EventVector3 scale = new(Vector3.One);

    /// <summary>Whether the objects change their size gradually, instead of immediately.</summary>
    public bool fade;
    public EventFloat? time;

    /// <summary>
    /// Whether the event waits until the last object has its new size; used only if
    /// <see cref="fade"/> and <see cref="PerObjectStep.waitBetween"/> are true.
    /// </summary>
    public bool wait;
    public EaseType interpolation;

    public override string GetNodeDetails() => fade ? $"Fade scale, {Seconds(time, wait)}" : "Set scale";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time?.GetValue(baseEvent) ?? 0;
        ForEach(baseEvent, scaleObject.GetObject(baseEvent), thing =>
        {
            if (fade)
                thing.GetOrAdd<ActorEventScaler>().Scale(thing.Transform, seconds, scale.GetValue(baseEvent), interpolation);
            else
                thing.Transform.LocalScale = scale.GetValue(baseEvent);
        }, () => baseEvent.Pause(fade && wait, seconds, next));
    }
}

/// <summary>
/// Stops objects that event steps are moving. A step that waits for the end of a timed move still waits until that time is over.
/// </summary>
[TarvEditorHelp("Stop Movement"), TarvNodeInfo("Movement/Movement")]
public class StopMovementStep : PerObjectStep
{
    public EventObjectSetting stopObject = new();

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, stopObject.GetObject(baseEvent),
        static thing => thing.Get<ActorEventMover>().Alive()?.StopMoving());
}
