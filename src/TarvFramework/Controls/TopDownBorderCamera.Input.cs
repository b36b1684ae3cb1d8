using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// This part of the class lets the player turn, pan and zoom the camera.
[MenuPath("Tarv Framework/Controls/Camera: Top Down Border")]
public partial class TopDownBorderCamera
{
    /// <summary>How far the player has turned the camera, in degrees. Added to <see cref="rotation"/>.</summary>
    private float inputRotation;

    /// <summary>How far the player has moved the view away from the followed object, in units.</summary>
    private Vector3 inputPanning;

    /// <summary>The camera's distance from the followed object (X) and its height above that object (Y), in units. Zooming changes both.</summary>
    private Vector2 inputZoom;

    protected override void CameraTargetChanged(WorldObject? oldTarget, WorldObject? newTarget)
    {
        if (cameraTargetChangeResetRotation)
            inputRotation = 0;
        if (cameraTargetChangeResetPanning)
            inputPanning = Vector3.Zero;
        if (cameraTargetChangeResetZoom)
            inputZoom = new(distance, height);
    }

    public bool IsUseable(UseableIn useableIn) => useableIn switch
    {
        UseableIn.Both => true,
        UseableIn.Field => !Tarv.Control.InBattle,
        UseableIn.Battle => Tarv.Control.InBattle,
        _ => false,
    };

    private void Pan(ref Vector3 center)
    {
        if (!IsUseable(usePanningIn) || cameraTargetChangeBlockPanning && IsCameraTargetTransition || Border is { blockPanning: true })
            return;
        if (Tarv.InputKeys.Get(centerPanningKeyID).GetButton())
        {
            inputPanning = Vector3.Zero;
            return;
        }
        var change = new Vector2(Tarv.InputKeys.Get(horizontalPanningKeyID).GetAxis(), Tarv.InputKeys.Get(verticalPanningKeyID).GetAxis()) * panningSpeed;
        if (IsUseable(useScreenEdgePanningIn) && !(screenEdgePanningUIBlock && Tarv.GUI.IsCursorOver))
            change += EdgePanning() * screenEdgePanningSpeed;
        // In 2D games "ahead" is towards the top of the screen.
        var isFlat = horizontalPlane == HorizontalPlaneType.XY;
        var ahead = Maths.Normalize(isFlat ? Transform.Up with { Z = 0 } : Transform.Forward with { Y = 0 });
        var right = isFlat ? Maths.Normalize(Transform.Right with { Z = 0 }) : new(ahead.Z, 0, -ahead.X);
        inputPanning += (right * change.X + ahead * change.Y) * Clock.Delta;
        if (limitPanning)
            LimitPanning();
        if (inputPanning.LengthSquared() > 0.1f && Border is { } border)
        {
            var panned = center + inputPanning;
            border.UpdatePosition(ref panned, positionPadding, horizontalPlane);
            inputPanning = panned - center;
        }
        center += inputPanning;
    }

    private void LimitPanning()
    {
        var limit = Tarv.Control.InBattle ? panningDistanceLimitBattle : panningDistanceLimitField;
        VectorHelper.LimitVector3(ref inputPanning, -limit, limit);
        inputPanning = horizontalPlane == HorizontalPlaneType.XY ? inputPanning with { Z = 0 } : inputPanning with { Y = 0 };
    }

    /// <summary>
    /// Returns how strongly a cursor near an edge of the screen moves the view: X to the right, Y ahead, both from −1 to 1.
    /// </summary>
    private Vector2 EdgePanning()
    {
        var (cursor, screen, zone) = (Tarv.Control.MousePosition, Tarv.GameSettings.defaultScreen, screenEdgeDistance);
        if (screenEdgeValueSetter == ValueSetter.Percent)
            zone *= new Vector4(screen.X, screen.Y, screen.X, screen.Y) / 100;
        return new(OneEdge(cursor.X, screen.X, zone.X, zone.Z), -OneEdge(cursor.Y, screen.Y, zone.Y, zone.W));
    }

    /// <summary>
    /// Returns how strongly the cursor moves the view along one axis: −1 at the left or top edge,
    /// 1 at the right or bottom edge, 0 away from both.
    /// </summary>
    /// <param name="length">The width or height of the screen, in pixels.</param>
    /// <param name="first">How near to the left or top edge the cursor has to be to move the view, in pixels.</param>
    /// <param name="last">How near to the right or bottom edge the cursor has to be to move the view, in pixels.</param>
    private static float OneEdge(float cursor, float length, float first, float last) =>
        cursor < first ? -Share(first - cursor, first) : cursor > length - last ? Share(cursor - length + last, last) : 0;

    private static float Share(float depth, float width) => width > 0 ? Math.Min(depth / width, 1) : 0;

    private void Turn()
    {
        if (!IsUseable(useRotationIn) || cameraTargetChangeBlockRotation && IsCameraTargetTransition
            || Border is { setRotation: true } or { blockRotationInput: true })
            return;
        var change = Pressed(rotateLeftKeyID, rotateRightKeyID) * rotationInputChange;
        inputRotation += rotateDeltaTime ? change * Clock.Delta : change;
        if (rotationMouseTouch.Active() && rotationMouseTouch.Interacted(out _))
            inputRotation += rotationMouseTouch.GetLastChange().X * rotationFactor;
        CheckRotationInput();
    }

    /// <summary>Turns the camera around its target at once, in addition to its present rotation.</summary>
    public void TurnAtOnce(float degrees)
    {
        rotation += degrees;
        lastRotation += degrees;
    }

    /// <summary>Removes full turns from <see cref="inputRotation"/> if it is very large, since it would lose precision.</summary>
    public void CheckRotationInput() => DropWholeTurns(ref inputRotation, ref lastRotation);

    private void Zoom()
    {
        if (!IsUseable(useZoomingIn) || zoomUIBlock && Tarv.GUI.IsCursorOver || cameraTargetChangeBlockZoom && IsCameraTargetTransition
            || Border is { blockZooming: true })
            return;
        var change = Pressed(zoomPlusKeyID, zoomMinusKeyID) * new Vector2(zoomDistanceInputChange, zoomHeightInputChange);
        inputZoom += zoomDeltaTime ? change * Clock.Delta : change;
        var (min, max) = Tarv.Control.InBattle
            ? (new Vector2(zoomMinDistanceBattle, zoomMinHeightBattle), new Vector2(zoomMaxDistanceBattle, zoomMaxHeightBattle))
            : (new Vector2(zoomMinDistanceField, zoomMinHeightField), new Vector2(zoomMaxDistanceField, zoomMaxHeightField));
        inputZoom = Vector2.Clamp(inputZoom, min, max);
    }

    /// <summary>Returns the axis of the first key if it is pressed, otherwise the negated axis of the second key; 0 if neither is pressed.</summary>
    private static float Pressed(int plusKeyID, int minusKeyID) =>
        Tarv.InputKeys.Get(plusKeyID) is var plus && plus.GetButton() ? plus.GetAxis()
        : Tarv.InputKeys.Get(minusKeyID) is var minus && minus.GetButton() ? -minus.GetAxis() : 0;
}
