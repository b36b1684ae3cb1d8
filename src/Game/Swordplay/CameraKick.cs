using System;
using System.Numerics;
using Halden;

/// <summary>On a camera: throws its picture along a blow and lets it swing back. Who steers the camera notices nothing.</summary>
public class CameraKick : Script
{
    /// <summary>Metres that a full blow throws it.</summary>
    public float reach = 0.07f;

    /// <summary>Seconds until it is at rest again.</summary>
    public float seconds = 0.24f;

    private Vector2 way;
    private float since = float.PositiveInfinity;
    private Vector3 position;
    private Quaternion rotation;

    /// <param name="angle">In degrees upwards from the right, as the camera sees it.</param>
    public void Kick(float angle, float strength = 1)
    {
        var (sin, cos) = MathF.SinCos(angle * Maths.ToRadians);
        (way, since) = (new Vector2(cos, sin) * reach * strength, 0);
    }

    protected override void EveryFrame() => since += Clock.RealDelta;

    protected override void BeforeCulling()
    {
        (position, rotation) = (Transform.Position, Transform.Rotation);
        if (since >= seconds)
            return;
        // At once to its full reach, then past the middle and home.
        var share = since / seconds;
        var thrown = way * (MathF.Cos(share * 1.5f * MathF.PI) * (1 - share) * (1 - share));
        Transform.SetPlace(position + Transform.Right * thrown.X + Transform.Up * thrown.Y,
            rotation * Maths.AngleAxis(-thrown.X * 12, Vector3.UnitZ));
    }

    protected override void AfterDrawing() => Transform.SetPlace(position, rotation);
}
