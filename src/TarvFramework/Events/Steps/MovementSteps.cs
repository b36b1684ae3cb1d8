using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Position"), TarvNodeInfo("Movement/Movement")]
public class ChangePositionStep : PerObjectStep
{
    public EventObjectSetting moveObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool toObject;
    public EventObjectSetting? targetObject;
    public bool useCenter;

    /// <summary>The offset follows the target's rotation.</summary>
    public bool localSpace;

    public Vector3 offset;
    public EventVector3? position;
    public bool localPosition;

    /// <summary>Over time or by speed; otherwise at once.</summary>
    public bool move;

    public bool wait;
    public bool ignoreHeightDistance = true;
    public bool useController = true;
    public bool applyGravity = true;
    public bool face = true;

    /// <summary>Where it stops before the goal.</summary>
    public float distance;

    public bool ignoreRadius;
    public bool useSpeed;

    /// <summary>Ends when the object has stood still for <see cref="secureTime"/>.</summary>
    public bool secureMove;

    public float secureTime = 0.5f;

    /// <summary>Never steps past the goal.</summary>
    public bool stopAtTarget;

    public MoveSpeedType speedType = MoveSpeedType.Run;

    /// <summary>Units a second.</summary>
    public float speed = 5;

    public bool followPosition = true;
    public EventFloat? time;
    public EaseType interpolation;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ignoreHeightDistance = data.Get("ignoreY", ignoreHeightDistance);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Move Into Direction"), TarvNodeInfo("Movement/Movement")]
public class MoveDirectionStep : PerObjectStep
{
    public EventObjectSetting moveObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public EventFloat time = new(1);
    public bool wait;
    public MoveSpeedType speedType = MoveSpeedType.Run;
    public float speed = 5;

    /// <summary>A downward part acts as gravity.</summary>
    public EventVector3 direction = new(new(1, Physics.Gravity.Y, 0));

    public bool localSpace = true;
    public bool useController = true;
    public bool face = true;
    public bool ignoreHeightDistance = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ignoreHeightDistance = data.Get("ignoreY", ignoreHeightDistance);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Adds to the object's first position what the curves say.</summary>
[TarvEditorHelp("Curve Move"), TarvNodeInfo("Movement/Movement")]
public class CurveMoveStep : PerObjectStep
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

[TarvEditorHelp("Change Nav Mesh Target"), TarvNodeInfo("Movement/Movement")]
public class ChangeNavMeshTargetStep : PerObjectStep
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

[TarvEditorHelp("Shake Object"), TarvNodeInfo("Movement/Movement")]
public class ShakeObjectStep : PerObjectStep
{
    public EventObjectSetting usedObject = new();
    public float timeBetween;
    public bool waitBetween = true;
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

[TarvEditorHelp("Change Scale"), TarvNodeInfo("Movement/Movement")]
public class ChangeScaleStep : PerObjectStep
{
    public EventObjectSetting scaleObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public EventVector3 scale = new(Vector3.One);
    public bool fade;
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Stop Movement"), TarvNodeInfo("Movement/Movement")]
public class StopMovementStep : PerObjectStep
{
    public EventObjectSetting stopObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
