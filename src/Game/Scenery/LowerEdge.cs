using System.Numerics;
using Halden;

/// <summary>On a flat picture below a camera: it lies on the level ground before it, so that the ground darkens towards the lower edge of what one sees.</summary>
public class LowerEdge : Script
{
    /// <summary>Metres from the camera to its middle, its width and its length.</summary>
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
