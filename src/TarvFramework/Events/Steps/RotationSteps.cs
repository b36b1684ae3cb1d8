using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

public class ChangeRotationStep : BaseEventStep
{
    public EventObjectSetting rotateObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool setRotation;
    public EventVector3 rotation = new(new(0, 90, 0));
    public bool fade;
    public EventFloat? time;
    public bool wait;
    public bool interpolate;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class RotateToStep : BaseEventStep
{
    public EventObjectSetting rotateObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool ignoreX;
    public bool ignoreY = true;
    public bool ignoreZ;
    public bool toObject;
    public EventObjectSetting? targetObject;
    public bool useCenter;
    public bool localSpace;
    public Vector3 offset;
    public EventVector3 position = new();
    public bool fade;
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CurveRotationStep : BaseEventStep
{
    public EventObjectSetting moveObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool wait;
    public bool xRotate;
    public bool yRotate;
    public bool zRotate;
    public Curve? xCurve;
    public Curve? yCurve;
    public Curve? zCurve;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class LookAtEnemiesStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
