/*
 * Turns drags and zoom keys into a wanted angle and height, and places the camera at a fixed
 * ground distance from the followed object, looking at it. Each frame, LateInFrame reads the input
 * first, then limits the height, and only then moves the camera by damping towards both values.
 * WhenStarted stores the initial values, which CameraTargetChanged can restore.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// A camera that the player turns and zooms by dragging. Its settings are explained in <see cref="MouseCameraSettings"/>.
/// </summary>
[MenuPath("Tarv Framework/Controls/Camera: Touch Camera")]
public class TouchCamera : BaseCameraControl
{
    public string onChild = "";
    public float distance = 10;
    public float minHeight = 5;
    public float height = 5;
    public float maxHeight = 30;
    public float heightDamping = 2;
    public bool allowRotation = true;
    public float rotation;
    public float rotationDamping = 3;
    public float rotationFactor = 1;
    public bool cameraTargetChangeResetRotation;
    public bool cameraTargetChangeBlockRotation;
    public bool allowZoom = true;
    public float zoomFactor = 1;
    public bool zoomAxis;
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomAxisKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomPlusKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomMinusKey;
    public float zoomKeyChange = 3;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;
    public bool limitChange = true;
    public MouseTouchControl mouseTouch = new(mouseClick: 1, useTouch: true, touchCount: 2, mode: MouseTouch.Move);

    /// <summary>
    /// lastTargetRotation is the damped angle that is shown, while rotation is the goal. It starts
    /// at the camera's actual angle, so the camera turns from there.
    /// </summary>
    private float startHeight, startRotation, lastTargetRotation;

    public bool AllowZoom => allowZoom && !(cameraTargetChangeBlockZoom && IsCameraTargetTransition);

    public bool AllowRotation => allowRotation && !(cameraTargetChangeBlockRotation && IsCameraTargetTransition);

    protected override void WhenStarted() => (startHeight, startRotation, lastTargetRotation) = (height, rotation, Transform.EulerAngles.Y);

    protected override void CameraTargetChanged(WorldObject? oldTarget, WorldObject? newTarget)
    {
        // Only the goals are reset here; LateInFrame then damps the camera towards them.
        if (cameraTargetChangeResetRotation)
            rotation = startRotation;
        if (cameraTargetChangeResetZoom)
            height = startHeight;
    }

    protected override void LateInFrame()
    {
        if (Followed(onChild) is not { } target)
            return;
        // Interacted has to run before GetLastChange, because it clears and recalculates the
        // change.
        if ((AllowRotation || AllowZoom) && mouseTouch.Interacted(out _))
            Drag(mouseTouch.GetLastChange());
        if (AllowZoom)
            ZoomByKeys();
        height = height < minHeight ? minHeight : height > maxHeight ? maxHeight : height;

        var (center, top) = (target.Position, Damp(Transform.Position.Y, target.Position.Y + height, heightDamping));
        lastTargetRotation = Damp(lastTargetRotation, rotation, rotationDamping);
        // At angle 0 the camera is on the negative Z side of the target. Zooming changes only the
        // height, so it also changes the tilt: height 10 at distance 10 looks down at 45 degrees.
        var place = VectorHelper.RotateAround(new(center.X, top, center.Z - distance), center, Maths.AngleAxis(lastTargetRotation, Vector3.UnitY));
        UpdatePosition(place, VectorHelper.LookAt(place, center));
    }

    private void Drag(Vector3 change)
    {
        // Keeps only the larger part of a drag: (8, -3) becomes (8, 0) and only turns. A tie also
        // turns.
        if (limitChange && AllowRotation && AllowZoom)
            change = MathF.Abs(change.X) >= MathF.Abs(change.Y) ? change with { Y = 0 } : change with { X = 0 };
        if (AllowRotation)
            rotation += change.X * rotationFactor;
        if (AllowZoom)
            height += change.Y * zoomFactor;
        DropWholeTurns(ref rotation, ref lastTargetRotation);
    }

    private void ZoomByKeys()
    {
        // The axis replaces both keys. Otherwise the plus key lowers the camera, and wins if both
        // are pressed.
        if (zoomAxis)
            height += Tarv.InputKeys.Get(zoomAxisKey).GetAxis() * zoomKeyChange;
        else if (Tarv.InputKeys.Get(zoomPlusKey).GetButton())
            height -= zoomKeyChange;
        else if (Tarv.InputKeys.Get(zoomMinusKey).GetButton())
            height += zoomKeyChange;
    }
}
