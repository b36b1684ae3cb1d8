using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Base class of the steps that move the camera from one target to the next. At each target, the camera stays
/// for <see cref="PerObjectStep.timeBetween"/> seconds before it moves on.
/// </summary>
public abstract class CameraTargetStep : PerObjectStep
{
    [TarvEditorHelp("Target Object")] public EventObjectSetting onObject = new();

    /// <summary>
    /// Whether the camera uses the centre of all target objects as its only target. <see cref="useAll"/> has no effect then.
    /// </summary>
    public bool useCenter;

    /// <summary>Whether the camera visits all targets one after the other, instead of only the first.</summary>
    public bool useAll;

    /// <summary>
    /// Whether the event waits until the camera has finished moving at the last target. Otherwise the event continues as soon as
    /// this last motion begins. Used only if <see cref="PerObjectStep.waitBetween"/> is true.
    /// </summary>
    public bool wait;

    /// <param name="seconds">How long the camera moves for each target, in seconds.</param>
    /// <param name="move">Called for each target, to start the motion. Receives the camera and the target.</param>
    protected void Visit(BaseEvent baseEvent, float seconds, Action<Transform, Transform> move)
    {
        if (!baseEvent.PerformCamera)
            GoOn();
        else if (baseEvent.GetCamera().Alive() is { } camera && Choose(onObject.GetObject(baseEvent), seconds) is { Count: > 0 } chosen)
        {
            camera.WorldObject.GetOrAdd<CameraEventMover>().User = baseEvent;
            ForEach(baseEvent, chosen, (target, _) => move(camera, target.Transform), GoOn, duration: seconds);
        }
        else
            baseEvent.StepFinished(next);

        void GoOn() => baseEvent.Pause(wait, seconds, next);
    }

    private List<WorldObject> Choose(List<WorldObject> targets, float seconds)
    {
        if (targets.Count < 2 || useAll && !useCenter)
            return targets;
        if (!useCenter)
            return [targets[0]];
        // The camera needs an object to aim at. So a temporary object stands between the targets, until a second after the motion.
        var center = World.Current.Add("_CenterObj");
        center.Add<CenterEventMover>().SetCenter(targets, false, Vector3.Zero, seconds + 1);
        return [center];
    }
}

[TarvEditorHelp("Change Camera Position"), TarvNodeInfo("Game Object/Camera")]
public class ChangeCameraPositionStep : CameraTargetStep
{
    /// <summary>
    /// Whether the camera takes its position and rotation from the target object, instead of from one of the project's camera positions.
    /// </summary>
    [TarvEditorHelp("Use Target Position")] public bool useObject;

    /// <summary>
    /// Whether the camera moves to the target's position, shifted by <see cref="pOffset"/>; used only if <see cref="useObject"/> is true.
    /// </summary>
    public bool setPosition;

    /// <summary>Whether <see cref="pOffset"/> follows the target's rotation, so that Z is the target's forward direction.</summary>
    public bool localSpace = true;

    /// <summary>The camera's position relative to the target, in units; used only if <see cref="setPosition"/> is true.</summary>
    public Vector3 pOffset;

    /// <summary>
    /// Whether the camera looks in the same direction as the target, turned by <see cref="rOffset"/>;
    /// used only if <see cref="useObject"/> is true.
    /// </summary>
    public bool setRotation;

    /// <summary>The angles that are added to the target's rotation, in degrees; used only if <see cref="setRotation"/> is true.</summary>
    public Vector3 rOffset;
    public bool setFoV;

    /// <summary>The vertical field of view, in degrees; used only if <see cref="useObject"/> and <see cref="setFoV"/> are true.</summary>
    public float fov = 40;

    /// <summary>
    /// One of the project's camera positions, which defines from where the camera looks at the target;
    /// used only if <see cref="useObject"/> is false.
    /// </summary>
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int id;

    /// <summary>Whether the camera moves to its new position gradually, instead of jumping there.</summary>
    public bool fade;
    public EventFloat? time;
    public EaseType interpolation;

    public override string GetNodeDetails() => fade ? $"Fade to position, {Seconds(time, wait)}" : "Set to position";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = fade ? time?.GetValue(baseEvent) ?? 0 : 0;
        Visit(baseEvent, seconds, (camera, target) =>
        {
            if (useObject)
                FollowObject(camera, target, seconds);
            else if (fade)
                Mover(camera).SetTargetData(Tarv.CameraPositions.Get(id), camera, target, interpolation, seconds);
            else
                Tarv.CameraPositions.Get(id).Use(camera, target);
        });
    }

    private static CameraEventMover Mover(Transform camera) => camera.WorldObject.GetOrAdd<CameraEventMover>();

    private void FollowObject(Transform camera, Transform target, float seconds)
    {
        var lens = camera.WorldObject.Get<Camera>();
        var position = !setPosition ? camera.Position : localSpace ? target.PointToWorld(pOffset) : target.Position + pOffset;
        var rotation = setRotation ? Maths.FromEuler(target.EulerAngles + rOffset) : camera.Rotation;
        if (fade)
        {
            Mover(camera).SetTargetData(position, rotation, setFoV ? fov : lens.Alive()?.FieldOfView ?? 40, camera, interpolation, seconds);
            return;
        }
        camera.SetPlace(position, rotation);
        if (setFoV)
            lens.Alive()?.FieldOfView = fov;
    }
}

[TarvEditorHelp("Rotate Camera Around"), TarvNodeInfo("Game Object/Camera")]
public class RotateCameraAroundStep : CameraTargetStep
{
    public EventFloat time = new(1);

    /// <summary>How fast the camera circles the target, in degrees per second.</summary>
    public float speed = 75;

    /// <summary>The axis that the camera circles about. With (0, 1, 0) the camera stays at the same height.</summary>
    public Vector3 angles = Vector3.UnitY;

    public override string GetNodeDetails() => Seconds(time, wait);

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time.GetValue(baseEvent);
        Visit(baseEvent, seconds, (camera, target) =>
            camera.WorldObject.GetOrAdd<CameraEventMover>().CameraRotate(camera, target, angles, seconds, speed));
    }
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

    /// <summary>Has no effect, but stored data contains it. A sum of options: 1 for depth, 2 for depth and normals, 4 for motion.</summary>
    public int depthTextureMode;

    public bool changeEventMask;

    /// <summary>Has no effect, but stored data contains it. The layers whose objects should react to the mouse pointer.</summary>
    public Layers eventMask = Layers.All;

    public bool changeRenderingPath;

    /// <summary>
    /// Has no effect, but stored data contains it. −1 is the project's setting, 0 lighting by vertex, 1 forward
    /// rendering, 2 deferred lighting, 3 deferred shading.
    /// </summary>
    public int renderingPath = -1;

    public bool changeTransparencySortMode;

    /// <summary>
    /// Has no effect, but stored data contains it. 0 is the default, 1 perspective, 2 orthographic, 3 the camera's own axis.
    /// </summary>
    public int transparencySortMode;

    public override string GetNodeDetails()
    {
        (bool IsChanged, string Name)[] options =
        [
            (changeBGColor, "BG Color"), (changeClearFlags, "Clear Flags"), (changeCullingMask, "Culling Mask"),
            (changeDepthTextureMode, "Depth Texture Mode"), (changeEventMask, "Event Mask"), (changeRenderingPath, "Rendering Path"),
            (changeTransparencySortMode, "Transparency Sort Mode"),
        ];
        return string.Join(", ", options.Where(static option => option.IsChanged).Select(static option => option.Name));
    }

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent.Lens is { } camera)
            Change(camera);
    }

    private void Change(Camera camera)
    {
        if (changeBGColor)
            camera.Background = bgColor;
        if (changeClearFlags)
            camera.Clear = clearFlags;
        if (changeCullingMask)
            camera.Mask = cullingMask;
        if (changeDepthTextureMode)
            camera.DepthTextureMode = depthTextureMode;
        if (changeEventMask)
            camera.EventMask = eventMask;
        if (changeRenderingPath)
            camera.RenderingPath = renderingPath;
        if (changeTransparencySortMode)
            camera.TransparencySortMode = transparencySortMode;
    }
}

/// <summary>Moves the camera back to where it was when the event started.</summary>
[TarvEditorHelp("Initial Camera Position"), TarvNodeInfo("Game Object/Camera")]
public class InitialCameraPositionStep : BaseEventStep
{
    /// <summary>Whether the camera returns gradually, instead of jumping back.</summary>
    public bool fade;
    public EventFloat? time;

    /// <summary>Whether the event waits until the camera has returned; used only if <see cref="fade"/> is true.</summary>
    public bool wait;
    public EaseType interpolation;

    public override string GetNodeDetails() => fade ? $"Fade to position, {Seconds(time, wait)}" : "Set to position";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = fade ? time?.GetValue(baseEvent) ?? 0 : 0;
        // If several actions run at the same time, only the latest one can move the camera, but an earlier one can still return it.
        if (baseEvent.GetCamera().IsAlive() && (baseEvent.PerformCamera || baseEvent.HasMovedCamera))
            baseEvent.ResetCameraPosition(seconds, interpolation);
        baseEvent.Pause(wait, seconds, next);
    }
}

[TarvEditorHelp("Shake Camera"), TarvNodeInfo("Game Object/Camera")]
public class ShakeCameraStep : BaseEventStep
{
    public EventFloat time = new(0.5f);

    /// <summary>Whether the event waits until the camera has stopped shaking.</summary>
    public bool wait;

    /// <summary>Whether the camera shakes from side to side, by up to <see cref="intensity"/>.</summary>
    public bool xShake = true;

    /// <summary>
    /// Maximum distance that the camera moves to either side, in units. The shaking begins weakly and reaches this distance at the end.
    /// </summary>
    public float intensity = 0.2f;
    public bool yShake;

    /// <summary>Maximum distance that the camera moves up and down, in units; used only if <see cref="yShake"/> is true.</summary>
    public float yIntensity = 0.2f;
    public bool zShake;

    /// <summary>Maximum distance that the camera moves forward and back, in units; used only if <see cref="zShake"/> is true.</summary>
    public float zIntensity = 0.2f;

    /// <summary>How fast the camera shakes, in radians per second. With 6.3, it swings back and forth about once per second.</summary>
    public float speed = 75;

    public override string GetNodeDetails() => Seconds(time, wait);

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time.GetValue(baseEvent);
        if (baseEvent.PerformCamera && baseEvent.GetCamera().Alive() is { } camera)
            camera.WorldObject.GetOrAdd<ShakeEventMover>().StartShake(camera, seconds,
                xShake ? intensity : 0, yShake ? yIntensity : 0, zShake ? zIntensity : 0, speed);
        baseEvent.Pause(wait, seconds, next);
    }
}

/// <summary>Enables or disables the camera's component that keeps walls from hiding the player.</summary>
[TarvEditorHelp("Collision Camera"), TarvNodeInfo("Game Object/Camera")]
public class CollisionCameraStep : BaseEventStep
{
    public bool enable;

    public override string GetNodeDetails() => enable ? "Enable" : "Disable";

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent.GetCamera().Alive() is { } camera)
            ComponentHelper.EnableComponent(camera.WorldObject.InChildren<CollisionCamera>(), enable);
    }
}

[TarvEditorHelp("Mount Camera"), TarvNodeInfo("Game Object/Camera")]
public class MountCameraStep : BaseEventStep
{
    /// <summary>
    /// Whether to attach the camera to <see cref="targetObject"/>, so that both move together. False detaches the camera.
    /// </summary>
    public bool mount;
    public EventObjectSetting? targetObject;
    public MountSettings? mountSettings;

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent.PerformCamera && baseEvent.GetCamera().Alive() is { } camera)
        {
            if (!mount)
                camera.Parent = null;
            else if (targetObject?.GetFirstObject(baseEvent).Alive() is { } target)
            {
                camera.WorldObject.GetOrAdd<CameraEventMover>().User = baseEvent;
                (mountSettings ?? new()).MountTo(target.Transform, camera);
            }
        }
    }
}

[TarvEditorHelp("Orthographic Camera"), TarvNodeInfo("Game Object/Camera")]
public class OrthographicCameraStep : BaseEventStep
{
    /// <summary>Whether the camera shows distant objects as large as near ones.</summary>
    public bool orthographic;

    /// <summary>Half the height of the area that the camera shows, in units; used only if <see cref="orthographic"/> is true.</summary>
    public EventFloat orthographicSize = new(5);

    public override string GetNodeDetails() => orthographic ? $"Orthographic, {orthographicSize}" : "Perspective";

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent.PerformCamera && baseEvent.Lens is { } camera)
        {
            camera.Orthographic = orthographic;
            if (orthographic)
                camera.OrthographicSize = orthographicSize.GetValue(baseEvent);
        }
    }
}

[TarvEditorHelp("Is Camera Orthographic"), TarvNodeInfo("Game Object/Camera", "Check/Game Object")]
public class IsCameraOrthographicStep : BaseEventCheckStep
{
    protected override bool Check(BaseEvent baseEvent) => baseEvent.Lens is { Orthographic: true };
}
