using System;
using System.Numerics;
using Halden;

/// <summary>Lets a camera sway round its place, so slowly that one sees the depth and not the movement.</summary>
public class CameraDrift : Script
{
    /// <summary>Metres to each side, up and down, forwards and backwards.</summary>
    public Vector3 sway = new(0.35f, 0.06f, 0.15f);

    /// <summary>Seconds from one side to the other and back.</summary>
    public float period = 40;

    /// <summary>The point it keeps in view, this far ahead of its place.</summary>
    public float ahead = 12;

    private Vector3 position;
    private Quaternion rotation;

    // For the picture alone: a rig that steers the camera notices nothing.
    protected override void BeforeCulling()
    {
        (position, rotation) = (Transform.Position, Transform.Rotation);
        var seen = position + Transform.Forward * ahead;
        // The uneven periods let the way never close.
        var turn = (float)(Clock.Now / period * Math.Tau);
        Transform.Position += new Vector3(MathF.Sin(turn), MathF.Sin(turn * 1.7f), MathF.Sin(turn * 0.6f)) * sway;
        Transform.LookAt(seen);
    }

    protected override void AfterDrawing() => Transform.SetPlace(position, rotation);
}
