using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

public class AddForceRigidbodyStep : BaseEventStep
{
    public EventObjectSetting rigidbodyObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool is2D;
    public bool relativeForce;
    public bool limitTime;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public bool wait;
    public EventVector3 force = new();
    public ForceMode forceMode;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class AddTorqueRigidbodyStep : BaseEventStep
{
    public EventObjectSetting rigidbodyObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool is2D;
    public bool limitTime;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public bool wait;
    public EventVector3 force = new();
    public ForceMode forceMode;
    public EventFloat torque2D = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class PositionForceRigidbodyStep : BaseEventStep
{
    public EventObjectSetting rigidbodyObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool is2D;
    public bool limitTime;

    /// <summary>Seconds.</summary>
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

    public override void Continue(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

public class ExplosionRigidbodyStep : BaseEventStep
{
    public EventObjectSetting rigidbodyObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public ForceMode forceMode;
    public EventFloat force = new(1000);
    public EventFloat radius = new(10);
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

public class StopRigidbodyStep : BaseEventStep
{
    public EventObjectSetting rigidbodyObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool is2D;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
