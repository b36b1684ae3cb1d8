using System.Numerics;
using Halden;

/// <summary>Attached to a child object of a camera: draws the strokes of a finger as ink in front of the camera.</summary>
public class InkBrush : Script
{
    /// <summary>The part of the window in which a stroke can begin; null for the whole window.</summary>
    public RectLayout? zone;

    /// <summary>Distance from the camera to the ink, in metres.</summary>
    public float distance = 1;

    private int finger = -1;

    protected override void WhenDisabled() => finger = -1;

    protected override void EveryFrame()
    {
        if (WorldObject.Get<BrushRenderer>() is not { } brush || WorldObject.InAncestors<Camera>() is not { } camera)
            return;
        foreach (var touch in Input.Fingers)
            if (touch.Phase == FingerPhase.Began && finger < 0 && EventSystem.Under(touch.Position) == null && (!zone.IsAlive() || zone.ContainsScreenPoint(touch.Position)))
            {
                finger = touch.Id;
                brush.Begin(OnPaper(camera, touch.Position));
            }
            else if (touch.Id == finger)
            {
                brush.DrawTo(OnPaper(camera, touch.Position));
                if (!touch.IsOver)
                    continue;
                brush.Lift();
                finger = -1;
            }
    }

    /// <summary>
    /// Returns where to draw ink so that it appears at this pixel of the window. The position is relative to this object.
    /// </summary>
    private Vector3 OnPaper(Camera camera, Vector2 pixel) =>
        Transform.PointToLocal(camera.Transform.PointToWorld(Vector3.Transform(camera.ScreenToWorld(new(pixel, distance)), camera.View)));
}
