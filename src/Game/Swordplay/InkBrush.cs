using System.Numerics;
using Halden;

/// <summary>Draws what a finger strokes as ink before the camera that its object hangs on.</summary>
public class InkBrush : Script
{
    /// <summary>The part of the window that takes strokes; none: all of it.</summary>
    public RectLayout? zone;

    /// <summary>From the camera to the paper, in metres.</summary>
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

    /// <summary>In the camera's own space, so that the ink stays there when the camera moves, or its picture alone.</summary>
    private Vector3 OnPaper(Camera camera, Vector2 pixel) =>
        Transform.PointToLocal(camera.Transform.PointToWorld(Vector3.Transform(camera.ScreenToWorld(new(pixel, distance)), camera.View)));
}
