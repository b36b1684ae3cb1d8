using System;
using System.Numerics;
using Halden;

/// <summary>
/// Attached to a camera: jolts the image in the direction of a blow, and lets it swing back. The camera moves only while
/// the image is drawn, so that other scripts don't notice.
/// </summary>
public class CameraKick : Script
{
    /// <summary>How far a blow of full strength moves the camera, in metres.</summary>
    public float reach = 0.07f;

    /// <summary>How long the camera takes to come to rest again, in seconds.</summary>
    public float seconds = 0.24f;

    private Vector2 direction;
    private float since = float.PositiveInfinity;
    private Vector3 position;
    private Quaternion rotation;

    /// <param name="angle">The direction of the blow as the camera sees it, in degrees anticlockwise from the right.</param>
    public void Kick(float angle, float strength = 1)
    {
        var (sin, cos) = MathF.SinCos(angle * Maths.ToRadians);
        (direction, since) = (new Vector2(cos, sin) * reach * strength, 0);
    }

    protected override void EveryFrame() => since += Clock.RealDelta;

    protected override void BeforeCulling()
    {
        (position, rotation) = (Transform.Position, Transform.Rotation);
        if (since >= seconds)
            return;
        // The camera begins at its farthest point, swings back a little too far, and then comes to rest at its usual place.
        var share = since / seconds;
        var thrown = direction * (MathF.Cos(share * 1.5f * MathF.PI) * (1 - share) * (1 - share));
        Transform.SetPlace(position + Transform.Right * thrown.X + Transform.Up * thrown.Y,
            rotation * Maths.AngleAxis(-thrown.X * 12, Vector3.UnitZ));
    }

    protected override void AfterDrawing() => Transform.SetPlace(position, rotation);
}
