using System.Numerics;
using Halden;

/// <summary>
/// Attached to a dark, flat image that is a child of a camera: lays the image on the
/// ground, so that the lower edge of the screen becomes darker.
/// </summary>
public class LowerEdge : Script
{
    /// <summary>
    /// The horizontal distance from the camera to the image's middle (X), the image's width (Y) and its length (Z), in metres.
    /// </summary>
    public Vector3 place = new(3, 14, 5.5f);

    protected override void LateInFrame()
    {
        if (Transform.Parent is not { } camera)
            return;
        var ahead = Maths.Normalize(camera.Forward with { Y = 0 });
        Transform.SetPlace(camera.Position with { Y = 0.015f } + ahead * place.X, Maths.FromEuler(new(90, Maths.ToEuler(camera.Rotation).Y, 0)));
        Transform.LocalScale = new(place.Y, place.Z, 1);
    }
}
