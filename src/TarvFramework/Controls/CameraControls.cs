using System.Numerics;
using Halden;

namespace TarvFramework;

// The settings of these cameras are explained in CameraControlSettings.

/// <summary>Base class of the components that move or turn a camera so that it shows its target, which is usually the player.</summary>
public abstract class BaseCameraControl : Script
{
    private WorldObject? cameraTarget;
    private CameraControlTargetTransition? targetTransition;

    /// <summary>Seconds since the transition to a new target began; negative if there is none.</summary>
    private float transitionTime = -1;

    public WorldObject? CameraTarget => cameraTarget.Alive() ?? Player;

    /// <summary>The player's object; null if there is none, for example before a project is loaded.</summary>
    [Living] internal static WorldObject? Player => Tarv.Initialized ? Tarv.Game.GetPlayer().Alive() : null;

    public CameraControlTargetTransition CameraTargetTransition => targetTransition ?? Tarv.GameControls.cameraControl.targetTransition;

    public bool IsCameraTargetTransition => transitionTime >= 0 && CameraTargetTransition.enabled;

    /// <param name="target">The camera's new target; null for the player.</param>
    /// <param name="transition">How the camera moves to the target; null for the transition in the game's control settings.</param>
    public void SetCameraControlTarget(WorldObject? target, CameraControlTargetTransition? transition)
    {
        var old = CameraTarget;
        // Does nothing if the target stays the same. Null and a destroyed object count as the same target: both mean the player.
        if (old == target.Alive() || !cameraTarget.IsAlive() && !target.IsAlive())
            return;
        cameraTarget = target;
        targetTransition = transition;
        var next = CameraTarget;
        StartTransition(next, old.IsAlive() ? VectorHelper.Distance(next, old, true) : 1);
        CameraTargetChanged(old, next);
    }

    /// <summary>
    /// Starts a transition from the camera's current position back to its current target, for
    /// example after something else has moved the camera.
    /// </summary>
    public void ResetCurrentCameraTarget(CameraControlTargetTransition? transition)
    {
        var target = CameraTarget;
        targetTransition = transition;
        StartTransition(target, VectorHelper.Distance(WorldObject, target, true));
        CameraTargetChanged(target, target);
    }

    private void StartTransition(WorldObject? target, float distance)
    {
        transitionTime = target.IsAlive() && CameraTargetTransition.enabled ? 0 : -1;
        if (transitionTime == 0)
            CameraTargetTransition.StartTransition(Transform, distance);
    }

    /// <summary>
    /// Called when the camera has a new target, and when the camera returns to its current target after something else has
    /// moved it. In the second case, both objects are the same.
    /// </summary>
    protected virtual void CameraTargetChanged(WorldObject? oldTarget, WorldObject? newTarget) { }

    /// <summary>
    /// Returns the child of the camera's target with the given path, or the target itself if it has no such child. Null without a target.
    /// </summary>
    protected Transform? Followed(string onChild) => TransformHelper.GetChild(onChild, CameraTarget.Alive()?.Transform);

    /// <summary>
    /// Moves the camera to a position and rotation, or only part of the way during a transition. Controllers
    /// call this instead of moving the camera themselves.
    /// </summary>
    protected void UpdatePosition(Vector3 position, Quaternion rotation)
    {
        if (!IsCameraTargetTransition)
        {
            Transform.SetPlace(position, rotation);
            return;
        }
        transitionTime += Clock.Delta;
        if (CameraTargetTransition.Transition(Transform, position, rotation, transitionTime))
            (targetTransition, transitionTime) = (null, -1);
    }

    /// <summary>
    /// Returns the first value, moved some way towards the second. Called every frame, so that the value changes smoothly. The higher the
    /// damping, the faster the value changes. But a damping of 0 returns the second value immediately.
    /// </summary>
    protected static float Damp(float from, float to, float damping) => damping > 0 ? Maths.Lerp(from, to, damping * Clock.Delta) : to;

    /// <summary>
    /// Removes whole turns from a very large angle, because large numbers are less precise. <paramref name="damped"/> is the angle that
    /// follows <paramref name="angle"/> smoothly. It loses the same number of turns, because the camera would spin otherwise.
    /// </summary>
    protected static void DropWholeTurns(ref float angle, ref float damped)
    {
        if (angle is >= -36000 and < 36000)
            return;
        var turns = (int)(angle / 36000) * 36000;
        angle -= turns;
        damped -= turns;
    }
}

/// <summary>Attached to a camera: keeps the camera behind its target, even when the target turns.</summary>
[MenuPath("Tarv Framework/Controls/Camera: Smooth Follow")]
public class SmoothFollow : BaseCameraControl
{
    public string onChild = "";
    public float distance = 10;
    public float height = 5;
    public float heightDamping = 2;
    public float rotationDamping = 3;

    protected override void LateInFrame()
    {
        if (Followed(onChild) is not { } target)
            return;
        var yaw = Transform.EulerAngles.Y;
        yaw += Damp(0, Maths.DeltaAngle(yaw, target.EulerAngles.Y), rotationDamping);
        var place = target.Position - Vector3.Transform(Vector3.UnitZ * distance, Maths.AngleAxis(yaw, Vector3.UnitY));
        place.Y = Damp(Transform.Position.Y, target.Position.Y + height, heightDamping);
        UpdatePosition(place, VectorHelper.LookAt(place, target.Position));
    }
}

/// <summary>Attached to a camera: turns the camera towards its target, but doesn't move it.</summary>
[MenuPath("Tarv Framework/Controls/Camera: Smooth Look At")]
public class SmoothLookAt : BaseCameraControl
{
    public string onChild = "";
    public float damping = 6;
    public bool smooth = true;

    protected override void WhenStarted() => WorldObject.Get<Body>().Alive()?.FreezeRotation = true;

    protected override void LateInFrame()
    {
        if (Followed(onChild) is not { } target)
            return;
        var look = VectorHelper.LookAt(Transform.Position, target.Position);
        UpdatePosition(Transform.Position, smooth && damping > 0 ? Maths.Slerp(Transform.Rotation, look, Clock.Delta * damping) : look);
    }
}

/// <summary>
/// Attached to a camera: shows the world through the target's eyes. The player turns the target together with the camera.
/// </summary>
[MenuPath("Tarv Framework/Controls/Camera: First Person")]
public class FirstPersonCamera : BaseCameraControl
{
    public string onChild = "";
    public Vector3 offset;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis;
    public Vector2 sensitivity = new(15, 15);
    public bool lockCursor;

    protected override void LateInFrame()
    {
        if (!CameraTarget.IsAlive())
            return;
        if (lockCursor)
            (MouseCursor.Lock, MouseCursor.Visible) = (CursorLock.Locked, false);
        var (target, eye) = (CameraTarget.Transform, Followed(onChild)!);
        target.Rotation *= Maths.AngleAxis(Tarv.InputKeys.Get(horizontalAxis).GetAxis() * sensitivity.X, Vector3.UnitY);
        // Keeps the camera from looking exactly up or down, since the image would flip there.
        var tilt = Maths.DeltaAngle(0, Transform.EulerAngles.X) - Tarv.InputKeys.Get(verticalAxis).GetAxis() * sensitivity.Y;
        UpdatePosition(eye.Position + Vector3.Transform(offset, eye.Rotation),
            Maths.FromEuler(new(System.Math.Clamp(tilt, -89, 89), target.EulerAngles.Y, 0)));
    }

    protected override void WhenDisabled()
    {
        if (lockCursor)
            (MouseCursor.Lock, MouseCursor.Visible) = (CursorLock.Free, true);
    }
}

/// <summary>
/// Attached to a camera: keeps the framework from adding the controller chosen in <see cref="CameraControlSettings"/> to this camera.
/// </summary>
[MenuPath("Tarv Framework/Controls/No Camera Control")]
public class NoCameraControl : Script;
