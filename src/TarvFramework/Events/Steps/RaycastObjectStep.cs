/*
 * Holds the settings of an event step for a ray cast, such as its origin, direction, reach and
 * layers; the field initialisers supply the defaults, and loaded data goes through the base class.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

public class RaycastObjectStep : BaseEventStep
{
    public FoundObjectSetting foundObject = new(); // TODO starts as: new setting: new key source, change kind Add, event list
    public bool useRoot;
    public string pathToChild = "";
    public bool useInput;
    /// <summary>
    /// Null until assigned, like the time and user object below, so code that reads it must allow
    /// for null.
    /// </summary>
    public MouseTouchControl? mouseTouch;
    public bool wait;

    /// <summary>Seconds.</summary>
    public EventFloat? time;

    /// <summary>World units.</summary>
    public float distance = 100;
    /// <summary>
    /// Starts with every layer included, so a new step filters out nothing until this is narrowed.
    /// </summary>
    public Layers layerMask = Layers.All;
    public TargetRayOrigin rayOrigin;
    public bool raycastAll;
    public bool useMousePosition;
    public Vector3 originOffset;
    public bool ignoreUser;
    public EventObjectSetting? userObject;
    public Vector3 rayDirection = new(0, 0, 1);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: changeType
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}
