using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Base class of the steps that apply a force or torque to rigid bodies.</summary>
public abstract class RigidbodyForceStep : PerObjectStep
{
    [TarvEditorHelp("Rigidbody Object")] public EventObjectSetting rigidbodyObject = new();

    /// <summary>Whether to move 2D bodies, instead of 3D ones. Only X and Y of a force count then.</summary>
    public bool is2D;

    /// <summary>
    /// Whether the force or torque acts only for <see cref="time"/>. Otherwise it acts until a "Stop Rigidbody" step ends it
    /// or another force or torque replaces it.
    /// </summary>
    public bool limitTime;

    /// <summary>How long the force or torque acts, in seconds; 0 for no limit.</summary>
    public EventFloat? time;

    /// <summary>
    /// Whether the event waits until the force or torque has stopped acting; used only if
    /// <see cref="limitTime"/> and <see cref="PerObjectStep.waitBetween"/> are true.
    /// </summary>
    public bool wait;
    public ForceMode forceMode;
}

[TarvEditorHelp("Add Force Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class AddForceRigidbodyStep : RigidbodyForceStep
{
    /// <summary>
    /// Whether the force follows the body's own axes, instead of the world's; used only if <see cref="RigidbodyForceStep.is2D"/> is false.
    /// </summary>
    public bool relativeForce;

    public EventVector3 force = new();

    public override string GetNodeDetails() =>
        $"{(is2D ? "2D, " : If(relativeForce, "Relative, "))}{If(limitTime, Seconds(time, waitBetween && wait))}";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = limitTime ? time?.GetValue(baseEvent) ?? 0 : -1;
        ForEach(baseEvent, rigidbodyObject.GetObject(baseEvent), thing =>
        {
            if (is2D && thing.Get<Body2D>() is { } flat)
                thing.GetOrAdd<ActorEventRigidbody>().AddForce2D(flat, force.GetValue(baseEvent).AsVector2(), seconds);
            else if (!is2D && thing.Get<Body>() is { } body)
                thing.GetOrAdd<ActorEventRigidbody>().AddForce(body, force.GetValue(baseEvent), forceMode, relativeForce, seconds);
        }, () => baseEvent.Pause(wait, seconds, next));
    }
}

[TarvEditorHelp("Add Torque Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class AddTorqueRigidbodyStep : RigidbodyForceStep
{
    /// <summary>The torque for 3D bodies; used only if <see cref="RigidbodyForceStep.is2D"/> is false.</summary>
    [TarvEditorHelp("Torque")] public EventVector3 force = new();

    /// <summary>The torque for 2D bodies; used only if <see cref="RigidbodyForceStep.is2D"/> is true.</summary>
    public EventFloat torque2D = new();

    public override string GetNodeDetails() => $"{If(is2D, "2D, ")}{If(limitTime, Seconds(time, waitBetween && wait))}";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = limitTime ? time?.GetValue(baseEvent) ?? 0 : -1;
        ForEach(baseEvent, rigidbodyObject.GetObject(baseEvent), thing =>
        {
            if (is2D && thing.Get<Body2D>() is { } flat)
                thing.GetOrAdd<ActorEventRigidbody>().AddTorque2D(flat, torque2D.GetValue(baseEvent), seconds);
            else if (!is2D && thing.Get<Body>() is { } body)
                thing.GetOrAdd<ActorEventRigidbody>().AddTorque(body, force.GetValue(baseEvent), forceMode, seconds);
        }, () => baseEvent.Pause(wait, seconds, next));
    }
}

[TarvEditorHelp("Position Force Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class PositionForceRigidbodyStep : RigidbodyForceStep
{
    public EventVector3 force = new();

    /// <summary>Whether the force acts at the position of <see cref="forceObject"/>, instead of at <see cref="position"/>.</summary>
    [TarvEditorHelp("Force Position")] public bool useObject;
    public EventObjectSetting? forceObject;

    /// <summary>
    /// Whether all bodies are pushed at the same point, the centre between all objects of <see cref="forceObject"/>. Otherwise the
    /// first body is pushed at the first object, the second body at the second object, and so on. If there are more bodies than
    /// objects, the remaining bodies are pushed at the first object.
    /// </summary>
    public bool useCenter;

    /// <summary>
    /// Whether the offset follows the rotation of <see cref="forceObject"/>, so that Z is that object's forward direction.
    /// </summary>
    public bool localSpace;
    public Vector3 offset;
    public EventVector3? position;

    /// <summary>
    /// Whether <see cref="position"/> is measured from the pushed object, along its own axes. Otherwise it is a position in the world.
    /// </summary>
    public bool localPosition;

    public override string GetNodeDetails() => $"{If(is2D, "2D, ")}{If(useObject, "At Object")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = limitTime ? time?.GetValue(baseEvent) ?? 0 : -1;
        var objects = rigidbodyObject.GetObject(baseEvent);
        var aims = EventAims.Find(baseEvent, useObject ? forceObject : null, useCenter, timeBetween * objects.Count);
        if (useObject && aims.Count == 0)
            objects = [];
        ForEach(baseEvent, objects, (thing, index) =>
        {
            var point = useObject ? aims.GetPoint(index, localSpace, offset) : EventAims.GetPoint(baseEvent, thing.Transform, position, localPosition);
            if (is2D && thing.Get<Body2D>() is { } flat)
                thing.GetOrAdd<ActorEventRigidbody>().AddForceAtPosition2D(flat, force.GetValue(baseEvent), point, seconds);
            else if (!is2D && thing.Get<Body>() is { } body)
                thing.GetOrAdd<ActorEventRigidbody>().AddForceAtPosition(body, force.GetValue(baseEvent), point, forceMode, seconds);
        }, () => baseEvent.Pause(wait, seconds, next));
    }
}

[TarvEditorHelp("Explosion Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class ExplosionRigidbodyStep : PerObjectStep
{
    [TarvEditorHelp("Rigidbody Object")] public EventObjectSetting rigidbodyObject = new();
    public ForceMode forceMode;
    public EventFloat force = new(1000);

    /// <summary>
    /// The distance at which the explosion's force has decreased to 0, in units. With a radius of 0, the force is the same at any
    /// distance.
    /// </summary>
    public EventFloat radius = new(10);

    /// <summary>Lifts the objects by pushing them away from a point this many units below the explosion.</summary>
    public EventFloat upwardsModifier = new();

    /// <summary>Whether the explosion happens at <see cref="explosionObject"/>, instead of at <see cref="position"/>.</summary>
    public bool useObject;
    public EventObjectSetting? explosionObject;

    /// <summary>
    /// Whether all bodies are pushed away from the same point, the centre between all objects of <see cref="explosionObject"/>. Otherwise
    /// the first body is pushed away from the first object, the second body from the second object, and so on. If there are more bodies
    /// than objects, the remaining bodies are pushed away from the first object.
    /// </summary>
    public bool useCenter;

    /// <summary>
    /// Whether the offset follows the rotation of <see cref="explosionObject"/>, so that Z is that object's forward direction.
    /// </summary>
    public bool localSpace;
    public Vector3 offset;
    public EventVector3? position;

    /// <summary>
    /// Whether <see cref="position"/> is measured from the pushed object, along its own axes. Otherwise it is a position in the world.
    /// </summary>
    public bool localPosition;

    public override string GetNodeDetails() => If(useObject, "At Object");

    public override void Execute(BaseEvent baseEvent)
    {
        var objects = rigidbodyObject.GetObject(baseEvent);
        var aims = EventAims.Find(baseEvent, useObject ? explosionObject : null, useCenter, timeBetween * objects.Count);
        if (useObject && aims.Count == 0)
            objects = [];
        ForEach(baseEvent, objects, (thing, index) =>
        {
            var point = useObject ? aims.GetPoint(index, localSpace, offset) : EventAims.GetPoint(baseEvent, thing.Transform, position, localPosition);
            thing.Get<Body>().Alive()?.AddExplosion(force.GetValue(baseEvent), point, radius.GetValue(baseEvent), upwardsModifier.GetValue(baseEvent), forceMode);
        });
    }
}

/// <summary>Ends the force or torque that an earlier step applies to an object. The object keeps the speed that it has reached.</summary>
[TarvEditorHelp("Stop Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class StopRigidbodyStep : PerObjectStep
{
    [TarvEditorHelp("Rigidbody Object")] public EventObjectSetting rigidbodyObject = new();
    public bool is2D;

    public override string GetNodeDetails() => If(is2D, "2D");

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, rigidbodyObject.GetObject(baseEvent),
        thing =>
        {
            if (is2D ? thing.Get<Body2D>().IsAlive() : thing.Get<Body>().IsAlive())
                thing.Get<ActorEventRigidbody>().Alive()?.Stop();
        });
}
