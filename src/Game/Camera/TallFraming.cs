using System;
using System.Numerics;
using Halden;

/// <summary>
/// Attached to a camera: makes the fighters larger in tall windows, which would otherwise show the whole width of the scene.
/// </summary>
public class TallFraming : Script
{
    /// <summary>
    /// Where the camera aims in a window about half as wide as high. This is an offset from the fighter or object that it looks at, in
    /// metres. In wider windows, the camera aims nearer to its usual point.
    /// </summary>
    public Vector3 aim;

    /// <summary>The virtual camera's field of view in a window that is about half as wide as high, in degrees.</summary>
    public float fieldOfView = 25;

    /// <summary>
    /// How many degrees are added to the field of view in a 4:3 window. Used in scenes with many people,
    /// who would otherwise not all fit into the image.
    /// </summary>
    public float squarely;

    /// <summary>
    /// How far the camera moves to the right in tall windows, in metres. Used only for a camera that doesn't follow anybody.
    /// </summary>
    public float aside;

    private const float WideRatio = 1.6f, SquareRatio = 4f / 3, TallRatio = 0.55f;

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
        var share = Maths.Clamp01((WideRatio - shape) / (WideRatio - TallRatio));
        if (aside != 0)
            Transform.LocalPosition = widePlace + Vector3.UnitX * (aside * share);
        var seen = Vector3.Lerp(wideAim, aim, share);
        // This point is stored for a fighter who faces north, so it has to turn with the fighter.
        camera.Aim = camera.Follow is { } fighter ? Vector3.Transform(seen, fighter.Rotation) : seen;
        camera.FieldOfView = Maths.Lerp(wideView, fieldOfView, share) + squarely * Maths.Clamp01(1 - MathF.Abs(shape - SquareRatio) / (WideRatio - SquareRatio));
    }
}
