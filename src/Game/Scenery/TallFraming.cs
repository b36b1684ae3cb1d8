using System;
using System.Numerics;
using Halden;

/// <summary>
/// In tall windows the rig widens the lens until the whole breadth is seen, and the fighters become small. Aimed at
/// them alone, the camera can come closer.
/// </summary>
public class TallFraming : Script
{
    /// <summary>For a window half as wide as high; between that and a wide one it blends.</summary>
    public Vector3 aim;

    /// <summary>As virtual cameras count it, before the rig widens it.</summary>
    public float fieldOfView = 25;

    /// <summary>Degrees more in a window of 4 by 3, which is too narrow for many and not yet tall.</summary>
    public float squarely;

    /// <summary>Metres to the right for a camera that stands still: in wide windows it leaves room for a menu.</summary>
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
        // Laid out for a fight to the north; it goes round with him.
        camera.Aim = camera.Follow is { } fighter ? Vector3.Transform(seen, fighter.Rotation) : seen;
        camera.FieldOfView = Maths.Lerp(wideView, fieldOfView, share) + squarely * Maths.Clamp01(1 - MathF.Abs(shape - Square) / (Wide - Square));
    }
}
