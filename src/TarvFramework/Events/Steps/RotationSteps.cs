using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Rotation"), TarvNodeInfo("Movement/Rotation")]
public class ChangeRotationStep : PerObjectStep
{
    public EventObjectSetting rotateObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>Turns to <see cref="rotation"/>; otherwise by it.</summary>
    public bool setRotation;

    public EventVector3 rotation = new(new(0, 90, 0));
    public bool fade;
    public EventFloat? time;
    public bool wait;

    /// <summary>The turn covers the rotation in all; otherwise that is the turn of each second.</summary>
    public bool interpolate;

    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Rotate To"), TarvNodeInfo("Movement/Rotation")]
public class RotateToStep : PerObjectStep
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

[TarvEditorHelp("Curve Rotation"), TarvNodeInfo("Movement/Rotation")]
public class CurveRotationStep : PerObjectStep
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

[TarvEditorHelp("Look At Enemies"), TarvNodeInfo("Battle/Combatant", "Movement/Rotation")]
public class LookAtEnemiesStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Turns objects to one of the directions that the battle grid has.</summary>
[TarvEditorHelp("Grid Direction Rotation"), TarvNodeInfo("Battle/Grid", "Movement/Rotation")]
public class GridDirectionRotationStep : PerObjectStep
{
    public GridDirectionRotationType type;
    public EventObjectSetting rotateObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public EventObjectSetting? targetObject;
    public bool fade;
    public EventFloat? time;
    public bool wait;
    public bool interpolate;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Lets the player choose where the combatants look.</summary>
[TarvEditorHelp("Grid Orientation Selection"), TarvNodeInfo("Battle/Grid", "Movement/Rotation")]
public class GridOrientationSelectionStep : BaseEventStep
{
    public EventObjectSetting combatantObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Grid Rotate To Target"), TarvNodeInfo("Battle/Grid", "Movement/Rotation")]
public class GridRotateToTargetStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();
    public bool useCenter;
    public bool useNearest;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
