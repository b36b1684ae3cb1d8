using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

public class ChangePositionStep : BaseEventStep
{
    public EventObjectSetting moveObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool toObject;
    public EventObjectSetting? targetObject;
    public bool useCenter;
    public bool localSpace;
    public Vector3 offset;
    public EventVector3? position;
    public bool localPosition;
    public bool move;
    public bool wait;
    public bool ignoreHeightDistance = true;
    public bool useController = true;
    public bool applyGravity = true;
    public bool face = true;
    public float distance;
    public bool ignoreRadius;
    public bool useSpeed;
    public bool secureMove;
    public float secureTime = 0.5f;
    public bool stopAtTarget;
    public MoveSpeedType speedType = MoveSpeedType.Run;
    public float speed = 5;
    public bool followPosition = true;
    public EventFloat? time;
    public EaseType interpolation;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: ignoreY
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class MoveDirectionStep : BaseEventStep
{
    public EventObjectSetting moveObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public EventFloat time = new(1);
    public bool wait;
    public MoveSpeedType speedType = MoveSpeedType.Run;
    public float speed = 5;
    public EventVector3 direction = new(); // TODO starts as: fixed (1, g, 0)
    public bool localSpace = true;
    public bool useController = true;
    public bool face = true;
    public bool ignoreHeightDistance = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: ignoreY
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CurveMoveStep : BaseEventStep
{
    public EventObjectSetting moveObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool wait;
    public bool localSpace = true;
    public bool xMove;
    public bool yMove;
    public bool zMove;
    public Curve? xCurve;
    public Curve? yCurve;
    public Curve? zCurve;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeNavMeshTargetStep : BaseEventStep
{
    public EventObjectSetting moveObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool stop;
    public bool setSpeed;
    public EventFloat? speed;
    public bool toObject;
    public EventObjectSetting? targetObject;
    public bool useCenter;
    public bool localSpace;
    public Vector3 offset;
    public EventVector3? position;
    public bool localPosition;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ShakeObjectStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>Seconds.</summary>
    public EventFloat time = new(0.5f);
    public bool wait;
    public bool xShake = true;
    public float intensity = 0.2f;
    public bool yShake;
    public float yIntensity = 0.2f;
    public bool zShake;
    public float zIntensity = 0.2f;
    public float speed = 75;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeScaleStep : BaseEventStep
{
    public EventObjectSetting scaleObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public EventVector3 scale = new(new(1, 1, 1));
    public bool fade;
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class StopMovementStep : BaseEventStep
{
    public EventObjectSetting stopObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
