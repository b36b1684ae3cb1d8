using System.Numerics;
using Halden;

/// <summary>
/// Attached to a camera, after the scripts that move it: lays a dark, flat image on the ground before it, so that the lower edge of the
/// screen becomes darker.
/// </summary>
public class LowerEdge : Script
{
    /// <summary>
    /// The flat image. It isn't a child of the camera, because it would sink into the ground whenever a blow jolts the camera.
    /// </summary>
    public WorldObject? wash;

    /// <summary>
    /// The horizontal distance from the camera to the image's middle (X), the image's width (Y) and its length (Z), in metres.
    /// </summary>
    public Vector3 place = new(3, 14, 5.5f);

    // Runs when the camera has reached its place. In LateInFrame, the image would lag one frame behind.
    protected override void BeforeCulling()
    {
        if (!wash.IsAlive())
            return;
        var ahead = Maths.Normalize(Transform.Forward with { Y = 0 });
        wash.Transform.SetPlace(Transform.Position with { Y = 0.015f } + ahead * place.X, Maths.FromEuler(new(90, Maths.ToEuler(Transform.Rotation).Y, 0)));
        wash.Transform.LocalScale = new(place.Y, place.Z, 1);
    }
}
