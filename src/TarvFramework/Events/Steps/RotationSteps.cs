using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Base class of the steps that turn objects, either immediately or gradually.</summary>
public abstract class RotationStep : PerObjectStep
{
    public EventObjectSetting rotateObject = new();

    /// <summary>Whether the objects turn gradually, instead of immediately.</summary>
    public bool fade;
    public EventFloat? time;

    /// <summary>
    /// Whether the event waits until the last object has turned; used only if <see cref="fade"/> and
    /// <see cref="PerObjectStep.waitBetween"/> are true.
    /// </summary>
    public bool wait;
    public EaseType interpolation;

    public override string GetNodeDetails() => fade ? $"Fade to rotation, {Seconds(time, wait)}" : "Set to rotation";
}

[TarvEditorHelp("Change Rotation"), TarvNodeInfo("Movement/Rotation")]
public class ChangeRotationStep : RotationStep
{
    /// <summary>
    /// Whether <see cref="rotation"/> is the object's new rotation, instead of the angles by which the object turns. Use this only for
    /// objects that stand upright. A tilted object would end with a different rotation.
    /// </summary>
    public bool setRotation;

    /// <summary>
    /// The angles by which the object turns about its own axes, in degrees. If <see cref="setRotation"/> is
    /// true, this is the object's new rotation instead.
    /// </summary>
    public EventVector3 rotation = new(new(0, 90, 0));

    /// <summary>
    /// Whether the object turns by the full angle only once, spread over <see cref="RotationStep.time"/>. Otherwise it turns by that angle
    /// in every second of this time. Used only if <see cref="RotationStep.fade"/> is true.
    /// </summary>
    public bool interpolate;

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time?.GetValue(baseEvent) ?? 0;
        ForEach(baseEvent, rotateObject.GetObject(baseEvent), thing => Turn(thing.Transform, rotation.GetValue(baseEvent), seconds),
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
        // Makes the object turn in the shorter direction, for example by −90° instead of 270°.
        if (setRotation)
            VectorHelper.SecureVector(ref angles, -180, 180, 360);
        if (interpolate)
            actor.WorldObject.GetOrAdd<ActorEventRotator>().Rotation(actor, seconds, angles, interpolation);
        else
            actor.WorldObject.GetOrAdd<ActorEventRotator>().Rotation(actor, seconds, angles);
    }
}

[TarvEditorHelp("Rotate To"), TarvNodeInfo("Movement/Rotation")]
public class RotateToStep : RotationStep
{
    /// <summary>Whether to treat the goal as if it had the same X position as the object.</summary>
    public bool ignoreX;

    /// <summary>Whether to treat the goal as if it were at the same height as the object, so that the object stays upright.</summary>
    public bool ignoreY = true;

    /// <summary>Whether to treat the goal as if it had the same Z position as the object.</summary>
    public bool ignoreZ;

    /// <summary>
    /// Whether the goal is <see cref="targetObject"/>, shifted by <see cref="offset"/>. Otherwise the goal is <see cref="position"/>.
    /// </summary>
    public bool toObject;
    public EventObjectSetting? targetObject;

    /// <summary>
    /// Whether all objects turn towards the centre of all targets. Otherwise each object turns towards the target with the same index. If
    /// there are fewer targets than objects, the remaining objects turn towards the first target.
    /// </summary>
    public bool useCenter;

    /// <summary>Whether the offset follows the target's rotation, so that Z is the target's forward direction.</summary>
    public bool localSpace;
    public Vector3 offset;
    public EventVector3 position = new();

    public override void Execute(BaseEvent baseEvent)
    {
        var objects = rotateObject.GetObject(baseEvent);
        var seconds = time?.GetValue(baseEvent) ?? 0;
        var aims = EventAims.Find(baseEvent, toObject ? targetObject : null, useCenter, seconds + timeBetween * objects.Count);
        if (toObject && aims.Count == 0)
            baseEvent.StepFinished(next);
        else
            ForEach(baseEvent, objects,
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

    /// <summary>
    /// Whether the event waits until the last object has turned; used only if <see cref="PerObjectStep.waitBetween"/> is true.
    /// </summary>
    public bool wait;
    public bool xRotate;
    public bool yRotate;
    public bool zRotate;

    /// <summary>
    /// How far the object has turned about X, in degrees, at each second since it began to turn;
    /// used only if <see cref="xRotate"/> is true.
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
        ForEach(baseEvent, moveObject.GetObject(baseEvent),
            thing => thing.GetOrAdd<ActorEventRotator>().RotateByCurve(thing.Transform, x, y, z, seconds),
            () => baseEvent.Pause(wait, seconds, next));
    }
}

[TarvEditorHelp("Look At Enemies"), TarvNodeInfo("Battle/Combatant", "Movement/Rotation")]
public class LookAtEnemiesStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent) => Tarv.Battle.SetLooks(null);
}

/// <summary>Turns objects so that they look in one of the battle grid's directions.</summary>
[TarvEditorHelp("Grid Direction Rotation"), TarvNodeInfo("Battle/Grid", "Movement/Rotation")]
public class GridDirectionRotationStep : RotationStep
{
    public GridDirectionRotationType type;

    /// <summary>The object to turn towards; used only if <see cref="type"/> is "Target".</summary>
    public EventObjectSetting? targetObject;

    /// <summary>
    /// Whether the speed of the turn changes according to <see cref="RotationStep.interpolation"/>. Otherwise the speed is
    /// constant. Used only if <see cref="RotationStep.fade"/> is true.
    /// </summary>
    public bool interpolate;

    public override string GetNodeDetails() => $"{rotateObject}: {(fade ? $"Fade to {type}, {Seconds(time, wait)}" : $"Set to {type}")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time?.GetValue(baseEvent) ?? 0;
        var target = type == GridDirectionRotationType.Target ? targetObject?.GetFirstObject(baseEvent) : null;
        ForEach(baseEvent, rotateObject.GetObject(baseEvent),
            thing => Turn(thing.Transform, GetRotation(thing, target), seconds), () => baseEvent.Pause(fade && wait, seconds, next));
    }

    private float GetRotation(WorldObject thing, WorldObject? target) =>
        type != GridDirectionRotationType.Target ? BattleGridHelper.GetDirectionRotation(thing, type)
        : target.IsAlive() && ComponentHelper.GetCombatant(thing) is { } combatant
            ? BattleGridHelper.GetPositionRotation(combatant, target.Transform.Position) : thing.Transform.EulerAngles.Y;

    private void Turn(Transform actor, float rotation, float seconds)
    {
        // The angle in the shorter direction, for example −90° instead of 270°.
        var way = new Vector3(0, Maths.DeltaAngle(actor.EulerAngles.Y, rotation), 0);
        if (!fade)
            actor.EulerAngles = actor.EulerAngles with { Y = rotation };
        else
            actor.WorldObject.GetOrAdd<ActorEventRotator>().Rotation(actor, seconds, way, interpolate ? interpolation : EaseType.Linear);
    }
}

/// <summary>
/// Lets the player choose where combatants look on the battle grid. Combatants whom an AI controls turn to an enemy instead.
/// </summary>
[TarvEditorHelp("Grid Orientation Selection"), TarvNodeInfo("Battle/Grid", "Movement/Rotation")]
public class GridOrientationSelectionStep : BaseEventStep
{
    public EventObjectSetting combatantObject = new();

    public override string GetNodeDetails() => $"{combatantObject}";

    public override void Execute(BaseEvent baseEvent) => Ask(baseEvent, combatantObject.GetCombatant(baseEvent), 0);

    /// <summary>Asks for the direction of each combatant from this index on, one after the other. Then continues the event.</summary>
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

    /// <summary>
    /// Whether to turn towards the nearest of several targets, instead of the first; used only if <see cref="useCenter"/> is false.
    /// </summary>
    public bool useNearest;

    public override string GetNodeDetails() => $"{userObject}: {targetObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (Tarv.Battle.Grid.IsAlive() && targetObject.GetObject(baseEvent) is { Count: > 0 } targets)
            foreach (var user in userObject.GetCombatant(baseEvent))
                if (FindPoint(user, targets) is { } point)
                    BattleGridHelper.RotateToPosition(user, point);
    }

    private Vector3? FindPoint(Combatant user, List<WorldObject> targets) => useCenter ? TransformHelper.GetCenterPosition(targets)
        : (useNearest ? TransformHelper.GetNearestObject(user.SpawnedObject, targets) : TransformHelper.GetFirstObject(targets)).Alive()?.Transform.Position;
}
