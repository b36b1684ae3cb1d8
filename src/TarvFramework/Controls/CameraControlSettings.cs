using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>None: the project has cameras of its own.</summary>
public enum CameraControlType { None = 0, Follow = 1, Look = 2, Mouse = 3, FirstPerson = 4, TopDownBorder = 5 }

/// <summary>Which controller the main camera gets, and the settings of each.</summary>
public class CameraControlSettings : BaseData
{
    public CameraControlType type = CameraControlType.Follow;
    public FollowCameraSettings followControl = new();
    public LookCameraSettings lookControl = new();
    public MouseCameraSettings mouseControl = new();
    public FirstPersonCameraSettings firstPersonControl = new();
    public TopDownBorderCameraSettings topDownBorderControl = new();

    /// <summary>How the camera passes from one target to the next, where nothing else says it.</summary>
    public CameraControlTargetTransition targetTransition = new();

    public CollisionCameraSettings collisionCamera = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Contains<string>("onChild"))
            ReadOlder(data);
    }

    /// <summary>Older data kept the settings of all controllers beside each other.</summary>
    private void ReadOlder(DataObject data)
    {
        data.Get("onChild", ref followControl.onChild);
        data.Get("distanceFollow", ref followControl.distance);
        data.Get("heightFollow", ref followControl.height);
        data.Get("heightDampingFollow", ref followControl.heightDamping);
        data.Get("rotationDampingFollow", ref followControl.rotationDamping);

        data.Get("onChild", ref lookControl.onChild);
        data.Get("smooth", ref lookControl.smooth);
        data.Get("damping", ref lookControl.damping);

        data.Get("onChild", ref firstPersonControl.onChild);
        if (data.TryRead("offset", out float[]? offset))
            firstPersonControl.offset = new(offset);
        data.Get("verticalAxis", ref firstPersonControl.verticalAxis);
        data.Get("horizontalAxis", ref firstPersonControl.horizontalAxis);
        if (data.TryRead("sensitivity", out float[]? sensitivity))
            firstPersonControl.sensitivity = new(sensitivity);
        data.Get("lockCursor", ref firstPersonControl.lockCursor);

        data.Get("onChild", ref topDownBorderControl.onChild);
        data.Get("tdbInitialDamping", ref topDownBorderControl.initialDamping);
        data.Get("tdbPositionDamping", ref topDownBorderControl.positionDamping);
        if (data.TryRead("tdbPositionPadding", out float[]? padding))
            topDownBorderControl.positionPadding = new(padding);
        data.Get("tdbDistance", ref topDownBorderControl.distance);
        data.Get("tdbHeight", ref topDownBorderControl.height);
        data.Get("tdbHeightDamping", ref topDownBorderControl.heightDamping);
        data.Get("tdbRotation", ref topDownBorderControl.rotation);

        mouseControl.ReadOlder(data);
    }

    public bool IsFollowControl => type == CameraControlType.Follow;

    public bool IsLookControl => type == CameraControlType.Look;

    public bool IsMouseControl => type == CameraControlType.Mouse;

    public bool IsFirstPersonControl => type == CameraControlType.FirstPerson;

    public bool IsTopDownBorderControl => type == CameraControlType.TopDownBorder;

    public void AddCameraControl(WorldObject? camera)
    {
        if (!camera.IsAlive())
            return;
        Tarv.GameControls.customControl.AddControlsToCamera(camera);
        if (!camera.Get<NoCameraControl>().IsAlive())
            AddController(camera);
        collisionCamera.Add(camera);
    }

    private void AddController(WorldObject camera)
    {
        if (IsFollowControl)
            followControl.Setup(camera);
        else if (IsLookControl)
            lookControl.Setup(camera);
        else if (IsMouseControl)
            mouseControl.Setup(camera);
        else if (IsFirstPersonControl)
            firstPersonControl.Setup(camera);
        else if (IsTopDownBorderControl)
            topDownBorderControl.Setup(camera);
    }

    public void RemoveCameraControl(WorldObject? camera)
    {
        if (!camera.IsAlive())
            return;
        Tarv.GameControls.customControl.RemoveControlsFromCamera(camera);
        if (camera.Get<NoCameraControl>().IsAlive())
            return;
        BaseCameraControl? control = type switch
        {
            CameraControlType.Follow => camera.Get<SmoothFollow>(),
            CameraControlType.Look => camera.Get<SmoothLookAt>(),
            CameraControlType.Mouse => camera.Get<TouchCamera>(),
            CameraControlType.FirstPerson => camera.Get<FirstPersonCamera>(),
            CameraControlType.TopDownBorder => camera.Get<TopDownBorderCamera>(),
            _ => null,
        };
        Tarv.Control.RemoveCameraControl(control);
        EngineObject.Destroy(control);
    }

    /// <summary>Puts a controller on the camera, if it has none of the kind, and lets it work while the camera isn't blocked.</summary>
    internal static void Setup<T>(WorldObject? camera, BaseData settings) where T : BaseCameraControl, new()
    {
        if (!camera.IsAlive())
            return;
        var control = camera.Get<T>();
        if (!control.IsAlive())
            Tarv.Core.TypeHandler.CopyFields(settings, control = camera.Add<T>());
        Tarv.Control.AddCameraControl(control);
    }
}

public class FollowCameraSettings : BaseData
{
    // SmoothFollow gets what it has by the same name, and reads it there.

    /// <summary>The path of the target's child, like "Body/Head", to which the camera keeps; without it the target itself.</summary>
    public string onChild = "";

    /// <summary>How far behind the target the camera stands, along the ground.</summary>
    public float distance = 10;

    /// <summary>How high above the target the camera stands, in units.</summary>
    public float height = 5;

    /// <summary>How quickly the camera follows the target's height: higher is quicker, 0 is at once.</summary>
    public float heightDamping = 2;

    /// <summary>How quickly the camera comes behind a target that turns: higher is quicker, 0 keeps it there always.</summary>
    public float rotationDamping = 3;

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<SmoothFollow>(camera, this);
}

public class LookCameraSettings : BaseData
{
    // SmoothLookAt gets what it has by the same name, and reads it there.

    public string onChild = "";
    public bool smooth = true;

    /// <summary>How quickly the camera turns to the target: higher is quicker, 0 is at once; only with <see cref="smooth"/>.</summary>
    public float damping = 6;

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<SmoothLookAt>(camera, this);
}

public class FirstPersonCameraSettings : BaseData
{
    // FirstPersonCamera gets what it has by the same name, and reads it there.

    public string onChild = "";

    /// <summary>How far from the eyes the camera is; it follows where they look.</summary>
    public Vector3 offset;

    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis = 1;

    /// <summary>How quickly the mouse turns the view sideways (X) and up (Y); negative turns the other way.</summary>
    public Vector2 sensitivity = new(15, 15);

    /// <summary>The mouse cursor is hidden and stays in the middle of the screen.</summary>
    public bool lockCursor;

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<FirstPersonCamera>(camera, this);
}

/// <summary>Eases the camera to a new target.</summary>
public class CameraControlTargetTransition : BaseData
{
    public bool enabled;

    /// <summary>Seconds that the camera takes to the new target.</summary>
    public float time = 1;

    /// <summary>The time is that for each unit of the way, so that longer ways take longer.</summary>
    public bool perWorldUnit;

    public bool usePosition = true;
    public EaseType positionEaseType;
    public bool useRotation = true;
    public EaseType rotationEaseType;

    private Function? positionEase, rotationEase;
    private Vector3 startPosition;
    private Quaternion startRotation;

    /// <summary>Seconds of the transition that began last.</summary>
    public float Duration { get; private set; }

    /// <param name="distance">Between the targets.</param>
    public void StartTransition(Transform camera, float distance)
    {
        if (usePosition)
            (startPosition, positionEase) = (camera.Position, positionEase ?? Interpolate.Ease(positionEaseType));
        if (useRotation)
            (startRotation, rotationEase) = (camera.Rotation, rotationEase ?? Interpolate.Ease(rotationEaseType));
        Duration = perWorldUnit ? time * distance : time;
    }

    /// <summary>True when it has come to its end.</summary>
    /// <param name="position">Where the camera is to be by now; it may move on during the transition.</param>
    /// <param name="time">Seconds since the start.</param>
    public bool Transition(Transform camera, Vector3 position, Quaternion rotation, float time)
    {
        if (Duration <= 0)
        {
            camera.SetPlace(position, rotation);
            return true;
        }
        if (usePosition && positionEase != null)
            camera.Position = Interpolate.Ease(positionEase, startPosition, position - startPosition, time, Duration);
        if (useRotation && rotationEase != null)
            camera.Rotation = Interpolate.Ease(rotationEase, startRotation, Maths.Lerp(startRotation, rotation, time / Duration), time, Duration);
        return time >= Duration;
    }
}
