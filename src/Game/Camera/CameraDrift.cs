using System;
using System.Numerics;
using Halden;

/// <summary>Lets a camera sway around its place. The movement is too slow to be noticed, but it shows the depth of the scene.</summary>
public class CameraDrift : Script
{
    /// <summary>
    /// Maximum distance between the swaying camera and its usual place, in metres: x to the east or
    /// west, y up or down, z to the north or south.
    /// </summary>
    public Vector3 sway = new(0.35f, 0.06f, 0.15f);

    /// <summary>How long the camera takes from one side to the other and back, in seconds.</summary>
    public float period = 40;

    /// <summary>Distance from the camera to the point at which it keeps looking while it sways, in metres.</summary>
    public float ahead = 12;

    private Vector3 position;
    private Quaternion rotation;

    // Moves the camera only while the frame is being drawn, so that the camera's other scripts don't notice.
    protected override void BeforeCulling()
    {
        (position, rotation) = (Transform.Position, Transform.Rotation);
        var seen = position + Transform.Forward * ahead;
        // Each direction has a period of its own, so that the movement doesn't seem to repeat.
        var turn = (float)(Clock.Now / period * Math.Tau);
        Transform.Position += new Vector3(MathF.Sin(turn), MathF.Sin(turn * 1.7f), MathF.Sin(turn * 0.6f)) * sway;
        Transform.LookAt(seen);
    }

    protected override void AfterDrawing() => Transform.SetPlace(position, rotation);
}
