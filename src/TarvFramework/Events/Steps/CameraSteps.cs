using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Camera Position"), TarvNodeInfo("Game Object/Camera")]
public class ChangeCameraPositionStep : PerObjectStep
{
    /// <summary>Follows the target object's own place instead of a camera position.</summary>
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

    /// <summary>One target after the other, not only the first.</summary>
    public bool useAll;

    public float timeBetween;
    public bool waitBetween = true;
    public bool fade;
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Rotate Camera Around"), TarvNodeInfo("Game Object/Camera")]
public class RotateCameraAroundStep : PerObjectStep
{
    public EventObjectSetting onObject = new();
    public bool useCenter;
    public bool useAll;
    public float timeBetween;
    public bool waitBetween = true;
    public EventFloat time = new(1);
    public bool wait;

    /// <summary>Degrees a second.</summary>
    public float speed = 75;

    /// <summary>The axis.</summary>
    public Vector3 angles = Vector3.UnitY;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Camera Options"), TarvNodeInfo("Game Object/Camera")]
public class ChangeCameraOptionsStep : BaseEventStep
{
    public bool changeBGColor;
    public Color bgColor = new(0, 0, 1, 1);
    public bool changeClearFlags;
    public ClearMode clearFlags = ClearMode.Color;
    public bool changeCullingMask;
    public Layers cullingMask = Layers.All;
    public bool changeDepthTextureMode;

    /// <summary>Flags: 1 depth, 2 depth and normals, 4 motion.</summary>
    public int depthTextureMode;

    public bool changeEventMask;

    /// <summary>The layers whose objects hear of the pointer.</summary>
    public Layers eventMask = Layers.All;

    public bool changeRenderingPath;

    /// <summary>−1 the project's own, 0 lit by vertex, 1 forward, 2 deferred lighting, 3 deferred shading.</summary>
    public int renderingPath = -1;

    public bool changeTransparencySortMode;

    /// <summary>0 default, 1 perspective, 2 orthographic, 3 own axis.</summary>
    public int transparencySortMode;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Initial Camera Position"), TarvNodeInfo("Game Object/Camera")]
public class InitialCameraPositionStep : BaseEventStep
{
    public bool fade;
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Shake Camera"), TarvNodeInfo("Game Object/Camera")]
public class ShakeCameraStep : BaseEventStep
{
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

[TarvEditorHelp("Collision Camera"), TarvNodeInfo("Game Object/Camera")]
public class CollisionCameraStep : BaseEventStep
{
    public bool enable;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Mount Camera"), TarvNodeInfo("Game Object/Camera")]
public class MountCameraStep : BaseEventStep
{
    public bool mount;
    public EventObjectSetting? targetObject;
    public MountSettings? mountSettings;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Orthographic Camera"), TarvNodeInfo("Game Object/Camera")]
public class OrthographicCameraStep : BaseEventStep
{
    public bool orthographic;

    /// <summary>Half the height of the view.</summary>
    public EventFloat orthographicSize = new(5);

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Camera Orthographic"), TarvNodeInfo("Game Object/Camera", "Check/Game Object")]
public class IsCameraOrthographicStep : BaseEventCheckStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
