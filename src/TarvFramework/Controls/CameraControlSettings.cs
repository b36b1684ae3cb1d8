using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The kind of controller that moves the main camera. "None" is for projects with their own controller.</summary>
public enum CameraControlType { None = 0, Follow = 1, Look = 2, Mouse = 3, FirstPerson = 4, TopDownBorder = 5 }

/// <summary>The kind of controller that moves the main camera, and the settings of each kind.</summary>
public class CameraControlSettings : BaseData
{
    public CameraControlType type = CameraControlType.Follow;
    public FollowCameraSettings followControl = new();
    public LookCameraSettings lookControl = new();
    public MouseCameraSettings mouseControl = new();
    public FirstPersonCameraSettings firstPersonControl = new();
    public TopDownBorderCameraSettings topDownBorderControl = new();

    /// <summary>How the camera moves from one target to the next, unless the change of target has its own transition.</summary>
    public CameraControlTargetTransition targetTransition = new();

    public CollisionCameraSettings collisionCamera = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Contains<string>("onChild"))
            ReadOlder(data);
    }

    /// <summary>Reads older data, which kept the settings of all controllers in one block.</summary>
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

    /// <summary>
    /// Adds a controller to the camera, unless the camera already has one of this type. The controller is
    /// disabled as long as camera controls are blocked.
    /// </summary>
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
    // These values are copied to the fields with the same names in SmoothFollow, which uses them.

    /// <summary>
    /// The path of the target's child object that the camera follows, for example "Body/Head"; empty for the target itself.
    /// </summary>
    public string onChild = "";

    /// <summary>How far behind the target the camera is, measured along the ground, in units.</summary>
    public float distance = 10;

    /// <summary>How high above the target the camera is, in units.</summary>
    public float height = 5;

    /// <summary>How quickly the camera follows the target's height. Higher values are faster, but 0 follows immediately.</summary>
    public float heightDamping = 2;

    /// <summary>
    /// How quickly the camera moves behind a target that has turned. Higher values are faster, but 0 follows immediately.
    /// </summary>
    public float rotationDamping = 3;

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<SmoothFollow>(camera, this);
}

public class LookCameraSettings : BaseData
{
    // These values are copied to the fields with the same names in SmoothLookAt, which uses them.

    public string onChild = "";
    public bool smooth = true;

    /// <summary>
    /// How quickly the camera turns to the target. Higher values are faster. With 0, the camera turns
    /// immediately. Used only if <see cref="smooth"/> is true.
    /// </summary>
    public float damping = 6;

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<SmoothLookAt>(camera, this);
}

public class FirstPersonCameraSettings : BaseData
{
    // These values are copied to the fields with the same names in FirstPersonCamera, which uses them.

    public string onChild = "";

    /// <summary>
    /// The camera's position relative to the object that <see cref="onChild"/> names, in units. This offset turns with that object.
    /// </summary>
    public Vector3 offset;

    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis = 1;

    /// <summary>
    /// How many degrees the view turns for each unit of the horizontal (X) and vertical (Y) input
    /// axis. Negative values reverse the direction.
    /// </summary>
    public Vector2 sensitivity = new(15, 15);

    /// <summary>Whether the mouse cursor is hidden and stays in the middle of the screen.</summary>
    public bool lockCursor;

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<FirstPersonCamera>(camera, this);
}

/// <summary>A smooth movement of the camera to a new target.</summary>
public class CameraControlTargetTransition : BaseData
{
    public bool enabled;

    /// <summary>How long the camera takes to reach the new target, in seconds.</summary>
    public float time = 1;

    /// <summary>Whether <see cref="time"/> is the time for each unit of distance, so that longer distances take longer.</summary>
    public bool perWorldUnit;

    /// <summary>Whether the camera moves gradually. Otherwise it jumps to its new position after the transition.</summary>
    public bool usePosition = true;
    public EaseType positionEaseType;

    /// <summary>Whether the camera turns gradually. Otherwise it jumps to its new rotation after the transition.</summary>
    public bool useRotation = true;
    public EaseType rotationEaseType;

    private Function? positionEase, rotationEase;
    private Vector3 startPosition;
    private Quaternion startRotation;

    /// <summary>The length of the latest transition, in seconds.</summary>
    public float Duration { get; private set; }

    /// <param name="distance">The distance from the camera's old target to its new one, in units. If the target stays the
    /// same, the distance from the camera to the target.</param>
    public void StartTransition(Transform camera, float distance)
    {
        if (usePosition)
        {
            startPosition = camera.Position;
            positionEase ??= Interpolate.Ease(positionEaseType);
        }
        if (useRotation)
        {
            startRotation = camera.Rotation;
            rotationEase ??= Interpolate.Ease(rotationEaseType);
        }
        Duration = perWorldUnit ? time * distance : time;
    }

    /// <summary>Moves the camera further towards its new target. Returns true when the transition has ended.</summary>
    /// <param name="position">The position to which the transition leads. It can change while the camera is on its way.</param>
    /// <param name="time">Seconds since the transition started.</param>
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
