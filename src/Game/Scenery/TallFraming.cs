using System;
using System.Numerics;
using Halden;

/// <summary>
/// Attached to a camera: adjusts it for tall windows. There the camera's field of view grows until the whole width of the scene is visible,
/// which makes the fighters small. This component aims at the fighters alone, so that the camera can come closer.
/// </summary>
public class TallFraming : Script
{
    /// <summary>
    /// The point at which the camera aims in a window half as wide as high. Between this and a wide window, the values are blended.
    /// </summary>
    public Vector3 aim;

    /// <summary>The virtual camera's field of view in a window half as wide as high, before it is widened, in degrees.</summary>
    public float fieldOfView = 25;

    /// <summary>
    /// How much wider the field of view is in a 4:3 window, in degrees. Needed for scenes with many people,
    /// who don't fit into the width of such a window.
    /// </summary>
    public float squarely;

    /// <summary>
    /// How far the camera moves to the right in tall windows, in metres. Only for a camera that doesn't follow anybody. In
    /// wide windows its usual position leaves room for a menu.
    /// </summary>
    public float aside;

    private const float Wide = 1.6f, Square = 4f / 3, Tall = 0.55f;

    private VirtualCamera? camera;
    private Vector3 wideAim, widePlace;
    private float wideView;

    protected override void WhenStarted()
    {
        camera = WorldObject.Get<VirtualCamera>();
        if (camera.IsAlive())
            (wideAim, wideView, widePlace) = (camera.Aim, camera.FieldOfView, Transform.LocalPosition);
    }

    protected override void LateInFrame()
    {
        if (!camera.IsAlive())
            return;
        var shape = Display.Width / (float)Display.Height;
        var share = Maths.Clamp01((Wide - shape) / (Wide - Tall));
        if (aside != 0)
            Transform.LocalPosition = widePlace + Vector3.UnitX * (aside * share);
        var seen = Vector3.Lerp(wideAim, aim, share);
        // The point is meant for a fight towards the north, so it has to turn with the fighter.
        camera.Aim = camera.Follow is { } fighter ? Vector3.Transform(seen, fighter.Rotation) : seen;
        camera.FieldOfView = Maths.Lerp(wideView, fieldOfView, share) + squarely * Maths.Clamp01(1 - MathF.Abs(shape - Square) / (Wide - Square));
    }
}
