using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

public class ChangeCameraPositionStep : BaseEventStep
{
    public bool useObject;
    public bool setPosition;
    public bool localSpace = true;
    public Vector3 pOffset;
    public bool setRotation;
    public Vector3 rOffset;
    public bool setFoV;
    public float fov = 40;
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int id;
    public EventObjectSetting onObject = new();
    public bool useCenter;
    public bool useAll;

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool fade;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override void Continue(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

public class RotateCameraAroundStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public bool useCenter;
    public bool useAll;

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>Seconds.</summary>
    public EventFloat time = new(1);
    public bool wait;

    /// <summary>Degrees.</summary>
    public float speed = 75;
    public Vector3 angles = new(0, 1, 0);

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeCameraOptionsStep : BaseEventStep
{
    public bool changeBGColor;
    public Color bgColor = new(0, 0, 1, 1);
    public bool changeClearFlags;
    public ClearMode clearFlags = ClearMode.Color;
    public bool changeCullingMask;
    public Layers cullingMask = Layers.All;
    public bool changeDepthTextureMode;
    public int depthTextureMode;
    public bool changeEventMask;
    public Layers eventMask = Layers.All;
    public bool changeRenderingPath;
    // TODO renderingPath: which type? rendering path -1 (the project's setting)
    public bool changeTransparencySortMode;
    // TODO transparencySortMode: which type? sort mode 0 (default)

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class InitialCameraPositionStep : BaseEventStep
{
    public bool fade;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ShakeCameraStep : BaseEventStep
{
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

public class CollisionCameraStep : Script
{
    public bool enable;
}

public class MountCameraStep : BaseEventStep
{
    public bool mount;
    public EventObjectSetting? targetObject;
    public MountSettings? mountSettings;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class OrthographicCameraStep : BaseEventStep
{
    public bool orthographic;

    /// <summary>World units.</summary>
    public EventFloat orthographicSize = new(5);

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class IsCameraOrthographicStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
