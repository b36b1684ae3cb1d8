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

    private const float Wide = 1.6f, Tall = 0.55f;

    private VirtualCamera? camera;
    private Vector3 wideAim;
    private float wideView;

    protected override void WhenStarted()
    {
        camera = WorldObject.Get<VirtualCamera>();
        if (camera.IsAlive())
            (wideAim, wideView) = (camera.Aim, camera.FieldOfView);
    }

    protected override void LateInFrame()
    {
        if (!camera.IsAlive())
            return;
        var share = Maths.Clamp01((Wide - Display.Width / (float)Display.Height) / (Wide - Tall));
        camera.Aim = Vector3.Lerp(wideAim, aim, share);
        camera.FieldOfView = Maths.Lerp(wideView, fieldOfView, share);
    }
}
