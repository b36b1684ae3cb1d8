using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Rotation"), TarvNodeInfo("Movement/Rotation")]
public class ChangeRotationStep : PerObjectStep
{
    public EventObjectSetting rotateObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>
    /// Whether the object turns to <see cref="rotation"/>, instead of by these angles. An object that doesn't stand
    /// upright reaches the new rotation only approximately.
    /// </summary>
    public bool setRotation;

    /// <summary>
    /// The angles by which the object turns about each axis, in degrees. With
    /// <see cref="setRotation"/>, these are its new rotation instead.
    /// </summary>
    public EventVector3 rotation = new(new(0, 90, 0));

    /// <summary>Whether the objects turn gradually, instead of at once.</summary>
    public bool fade;
    public EventFloat? time;

    /// <summary>
    /// Whether the event waits until the last object has turned; only with <see cref="fade"/> and <see cref="waitBetween"/>.
    /// </summary>
    public bool wait;

    /// <summary>
    /// Whether the object turns by the full angle once within <see cref="time"/>. Otherwise it does so in every
    /// second of that time. Only with <see cref="fade"/>.
    /// </summary>
    public bool interpolate;

    public EaseType interpolation;

    public override string GetNodeDetails() => fade ? $"Fade to rotation, {Seconds(time, wait)}" : "Set to rotation";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("time", out float seconds))
            time = new(seconds);
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time?.GetValue(baseEvent) ?? 0;
        ForEach(baseEvent, rotateObject.GetObject(baseEvent), timeBetween, waitBetween, thing => Turn(thing.Transform, rotation.GetValue(baseEvent), seconds),
            () => baseEvent.Pause(fade && wait, seconds, next));
    }

    private void Turn(Transform actor, Vector3 angles, float seconds)
    {
        if (setRotation)
            angles -= actor.EulerAngles;
        if (!fade)
        {
            actor.Rotation *= Maths.FromEuler(angles);
            return;
        }
        // Turns in the shorter of the two directions.
        if (setRotation)
            VectorHelper.SecureVector(ref angles, -180, 180, 360);
        if (interpolate)
            actor.WorldObject.GetOrAdd<ActorEventRotator>().Rotation(actor, seconds, angles, interpolation);
        else
            actor.WorldObject.GetOrAdd<ActorEventRotator>().Rotation(actor, seconds, angles);
    }
}

[TarvEditorHelp("Rotate To"), TarvNodeInfo("Movement/Rotation")]
public class RotateToStep : PerObjectStep
{
    public EventObjectSetting rotateObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>Whether to ignore differences along X between the object and its goal.</summary>
    public bool ignoreX;

    /// <summary>Whether to ignore differences along Y between the object and its goal, so that the object stays upright.</summary>
    public bool ignoreY = true;

    /// <summary>Whether to ignore differences along Z between the object and its goal.</summary>
    public bool ignoreZ;

    /// <summary>
    /// Whether the object turns towards <see cref="targetObject"/>, shifted by <see cref="offset"/>.
    /// Otherwise it turns towards <see cref="position"/>.
    /// </summary>
    public bool toObject;
    public EventObjectSetting? targetObject;

    /// <summary>
    /// Whether all objects turn towards the centre between the targets. Otherwise, the first object
    /// turns towards the first target, and so on.
    /// </summary>
    public bool useCenter;

    /// <summary>Whether the offset follows the target's rotation, so that Z is the target's forward direction.</summary>
    public bool localSpace;
    public Vector3 offset;
    public EventVector3 position = new();

    /// <summary>Whether the objects turn gradually, instead of at once.</summary>
    public bool fade;
    public EventFloat? time;

    /// <summary>
    /// Whether the event waits until the last object has turned; only with <see cref="fade"/> and <see cref="waitBetween"/>.
    /// </summary>
    public bool wait;
    public EaseType interpolation;

    public override string GetNodeDetails() => fade ? $"Fade to rotation, {Seconds(time, wait)}" : "Set to rotation";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("time", out float seconds))
            time = new(seconds);
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var objects = rotateObject.GetObject(baseEvent);
        var seconds = time?.GetValue(baseEvent) ?? 0;
        var aims = EventAims.Find(baseEvent, toObject ? targetObject : null, useCenter, seconds + timeBetween * objects.Count);
        if (toObject && aims.Count == 0)
            baseEvent.StepFinished(next);
        else
            ForEach(baseEvent, objects, timeBetween, waitBetween,
                (thing, index) => Turn(thing.Transform, GetPoint(baseEvent, thing.Transform, aims[index]), seconds),
                () => baseEvent.Pause(fade && wait, seconds, next));
    }

    private Vector3 GetPoint(BaseEvent baseEvent, Transform actor, Transform? target)
    {
        var own = actor.Position;
        var point = !toObject ? position.GetValue(baseEvent) : target.IsAlive() ? EventAims.GetPoint(target, localSpace, offset) : own;
        return new(ignoreX ? own.X : point.X, ignoreY ? own.Y : point.Y, ignoreZ ? own.Z : point.Z);
    }

    private void Turn(Transform actor, Vector3 point, float seconds)
    {
        if (fade)
            actor.WorldObject.GetOrAdd<ActorEventRotator>().RotateToPosition(actor, point, interpolation, seconds);
        else if (!Near.Equal(point, actor.Position))
            actor.Rotation = VectorHelper.Facing(actor.Position, point);
    }
}

[TarvEditorHelp("Curve Rotation"), TarvNodeInfo("Movement/Rotation")]
public class CurveRotationStep : PerObjectStep
{
    public EventObjectSetting moveObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>Whether the event waits until the last object has turned; only with <see cref="waitBetween"/>.</summary>
    public bool wait;
    public bool xRotate;
    public bool yRotate;
    public bool zRotate;

    /// <summary>
    /// How far the object has turned about X at each second of the rotation, in degrees; only with <see cref="xRotate"/>.
    /// </summary>
    public Curve? xCurve;
    public Curve? yCurve;
    public Curve? zCurve;

    public override void Execute(BaseEvent baseEvent)
    {
        var x = xRotate ? xCurve : null;
        var y = yRotate ? yCurve : null;
        var z = zRotate ? zCurve : null;
        var seconds = EventCurves.GetLength(x, y, z);
        ForEach(baseEvent, moveObject.GetObject(baseEvent), timeBetween, waitBetween,
            thing => thing.GetOrAdd<ActorEventRotator>().RotateByCurve(thing.Transform, x, y, z, seconds),
            () => baseEvent.Pause(wait, seconds, next));
    }
}

[TarvEditorHelp("Look At Enemies"), TarvNodeInfo("Battle/Combatant", "Movement/Rotation")]
public class LookAtEnemiesStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.Battle.SetLooks(null);
        baseEvent.StepFinished(next);
    }
}

/// <summary>Turns objects to one of the directions of the battle grid.</summary>
[TarvEditorHelp("Grid Direction Rotation"), TarvNodeInfo("Battle/Grid", "Movement/Rotation")]
public class GridDirectionRotationStep : PerObjectStep
{
    public GridDirectionRotationType type;
    public EventObjectSetting rotateObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>The object to turn towards; only for the type "Target".</summary>
    public EventObjectSetting? targetObject;

    /// <summary>Whether the objects turn gradually, instead of at once.</summary>
    public bool fade;
    public EventFloat? time;

    /// <summary>
    /// Whether the event waits until the last object has turned; only with <see cref="fade"/> and <see cref="waitBetween"/>.
    /// </summary>
    public bool wait;

    /// <summary>Whether the turn follows <see cref="interpolation"/>. Otherwise its speed is constant.</summary>
    public bool interpolate;
    public EaseType interpolation;

    public override string GetNodeDetails() => $"{rotateObject}: {(fade ? $"Fade to {type}, {Seconds(time, wait)}" : $"Set to {type}")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time?.GetValue(baseEvent) ?? 0;
        var target = type == GridDirectionRotationType.Target ? targetObject?.GetFirstObject(baseEvent) : null;
        ForEach(baseEvent, rotateObject.GetObject(baseEvent), timeBetween, waitBetween,
            thing => Turn(thing.Transform, GetRotation(thing, target), seconds), () => baseEvent.Pause(fade && wait, seconds, next));
    }

    private float GetRotation(WorldObject thing, WorldObject? target) =>
        type != GridDirectionRotationType.Target ? BattleGridHelper.GetDirectionRotation(thing, type)
        : target.IsAlive() && ComponentHelper.GetCombatant(thing) is { } combatant
            ? BattleGridHelper.GetPositionRotation(combatant, target.Transform.Position) : thing.Transform.EulerAngles.Y;

    private void Turn(Transform actor, float rotation, float seconds)
    {
        // Turns in the shorter of the two directions.
        var way = new Vector3(0, Maths.DeltaAngle(actor.EulerAngles.Y, rotation), 0);
        if (!fade)
            actor.EulerAngles = actor.EulerAngles with { Y = rotation };
        else
            actor.WorldObject.GetOrAdd<ActorEventRotator>().Rotation(actor, seconds, way, interpolate ? interpolation : EaseType.Linear);
    }
}

/// <summary>Lets the player choose the directions that the combatants look in.</summary>
[TarvEditorHelp("Grid Orientation Selection"), TarvNodeInfo("Battle/Grid", "Movement/Rotation")]
public class GridOrientationSelectionStep : BaseEventStep
{
    public EventObjectSetting combatantObject = new();

    public override string GetNodeDetails() => $"{combatantObject}";

    public override void Execute(BaseEvent baseEvent) => Ask(baseEvent, combatantObject.GetCombatant(baseEvent), 0);

    /// <summary>Lets the player choose a direction for each combatant, one after the other.</summary>
    private void Ask(BaseEvent baseEvent, List<Combatant> combatants, int index)
    {
        if (index < combatants.Count)
            combatants[index].Battle.ChooseGridOrientation(() => Ask(baseEvent, combatants, index + 1), canCancel: true);
        else
            baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Grid Rotate To Target"), TarvNodeInfo("Battle/Grid", "Movement/Rotation")]
public class GridRotateToTargetStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    /// <summary>Whether to turn towards the centre of all targets, instead of towards a single one.</summary>
    public bool useCenter;

    /// <summary>Whether to turn towards the nearest of several targets, instead of the first.</summary>
    public bool useNearest;

    public override string GetNodeDetails() => $"{userObject}: {targetObject}";

    public override void Execute(BaseEvent baseEvent)
    {
        if (Tarv.Battle.Grid.IsAlive() && targetObject.GetObject(baseEvent) is { Count: > 0 } targets)
            foreach (var user in userObject.GetCombatant(baseEvent))
                if (FindPoint(user, targets) is { } point)
                    BattleGridHelper.RotateToPosition(user, point);
        baseEvent.StepFinished(next);
    }

    private Vector3? FindPoint(Combatant user, List<WorldObject> targets) => useCenter ? TransformHelper.GetCenterPosition(targets)
        : (useNearest ? TransformHelper.GetNearestObject(user.SpawnedObject, targets) : TransformHelper.GetFirstObject(targets)).Alive()?.Transform.Position;
}
