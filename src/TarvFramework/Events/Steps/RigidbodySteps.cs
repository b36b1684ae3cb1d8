using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Force Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class AddForceRigidbodyStep : PerObjectStep
{
    public EventObjectSetting rigidbodyObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool is2D;
    public bool relativeForce;

    /// <summary>Otherwise the force acts until something stops it.</summary>
    public bool limitTime;

    public EventFloat? time;
    public bool wait;
    public EventVector3 force = new();
    public ForceMode forceMode;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Torque Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class AddTorqueRigidbodyStep : PerObjectStep
{
    public EventObjectSetting rigidbodyObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool is2D;
    public bool limitTime;
    public EventFloat? time;
    public bool wait;
    public EventVector3 force = new();
    public ForceMode forceMode;
    public EventFloat torque2D = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Position Force Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class PositionForceRigidbodyStep : PerObjectStep
{
    public EventObjectSetting rigidbodyObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool is2D;
    public bool limitTime;
    public EventFloat? time;
    public bool wait;
    public EventVector3 force = new();
    public ForceMode forceMode;
    public bool useObject;
    public EventObjectSetting? forceObject;
    public bool useCenter;
    public bool localSpace;
    public Vector3 offset;
    public EventVector3? position;
    public bool localPosition;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Explosion Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class ExplosionRigidbodyStep : PerObjectStep
{
    public EventObjectSetting rigidbodyObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public ForceMode forceMode;
    public EventFloat force = new(1000);
    public EventFloat radius = new(10);

    /// <summary>The larger, the more the objects are lifted.</summary>
    public EventFloat upwardsModifier = new();

    public bool useObject;
    public EventObjectSetting? explosionObject;
    public bool useCenter;
    public bool localSpace;
    public Vector3 offset;
    public EventVector3? position;
    public bool localPosition;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Stop Rigidbody"), TarvNodeInfo("Game Object/Rigidbody")]
public class StopRigidbodyStep : PerObjectStep
{
    public EventObjectSetting rigidbodyObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool is2D;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
