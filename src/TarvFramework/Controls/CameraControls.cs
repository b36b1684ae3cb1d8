using System.Numerics;
using Halden;

namespace TarvFramework;

// Their settings have the meanings of the blocks in CameraControlSettings.

/// <summary>Moves the camera after a target: the player, or what the control handler names.</summary>
public abstract class BaseCameraControl : Script
{
    private WorldObject? cameraTarget;
    private CameraControlTargetTransition? targetTransition;

    /// <summary>Seconds since the transition began; below 0 there is none.</summary>
    private float transitionTime = -1;

    public WorldObject? CameraTarget => cameraTarget.Alive() ?? Player;

    /// <summary>None before a project is loaded: a camera may stand in a scene without one.</summary>
    [Living] internal static WorldObject? Player => Tarv.Initialized ? Tarv.Game.GetPlayer().Alive() : null;

    public CameraControlTargetTransition CameraTargetTransition => targetTransition ?? Tarv.GameControls.cameraControl.targetTransition;

    public bool IsCameraTargetTransition => transitionTime >= 0 && CameraTargetTransition.enabled;

    /// <param name="target">null for the player.</param>
    /// <param name="transition">None for that of the game's controls.</param>
    public void SetCameraControlTarget(WorldObject? target, CameraControlTargetTransition? transition)
    {
        var old = CameraTarget;
        // None and a target that has gone both mean the player.
        if (old == target.Alive() || !cameraTarget.IsAlive() && !target.IsAlive())
            return;
        cameraTarget = target;
        targetTransition = transition;
        var next = CameraTarget;
        StartTransition(next, old.IsAlive() ? VectorHelper.Distance(next, old, true) : 1);
        CameraTargetChanged(old, next);
    }

    /// <summary>Eases the camera from where it is to the target that it has.</summary>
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

    protected virtual void CameraTargetChanged(WorldObject? oldTarget, WorldObject? newTarget) { }

    /// <summary>The target, or its child of that path.</summary>
    protected Transform? Followed(string onChild) => TransformHelper.GetChild(onChild, CameraTarget.Alive()?.Transform);

    /// <summary>How every controller applies what it found, so that a change of target is eased.</summary>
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

    /// <summary>The part of the way to a value that this frame goes; without damping all of it.</summary>
    protected static float Damp(float from, float to, float damping) => damping > 0 ? Maths.Lerp(from, to, damping * Clock.Delta) : to;

    /// <summary>Keeps an angle that only ever grows exact; the damped one that follows it must not see a jump.</summary>
    protected static void DropWholeTurns(ref float angle, ref float damped)
    {
        if (angle is >= -36000 and < 36000)
            return;
        var turns = (int)(angle / 36000) * 36000;
        (angle, damped) = (angle - turns, damped - turns);
    }
}

/// <summary>Follows behind its target and turns with it.</summary>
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

/// <summary>Stays where it is and looks at its target.</summary>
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

/// <summary>Looks through the eyes of its target, which turns with it.</summary>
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
        // Straight up the picture would turn over: angles read back from a rotation never pass there.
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

/// <summary>A camera with it gets no controller from the framework.</summary>
[MenuPath("Tarv Framework/Controls/No Camera Control")]
public class NoCameraControl : Script;
