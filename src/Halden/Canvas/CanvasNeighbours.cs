using System.Numerics;

namespace Halden;

/// <summary>Finds the control that an arrow key selects next.</summary>
internal static class CanvasNeighbours
{
    public static CanvasControl? Find(CanvasControl from, Vector2 direction)
    {
        var world = from.World;
        var start = Middle(from);
        CanvasControl? best = null;
        var bestScore = 0f;
        foreach (var control in world.FindAll<CanvasControl>())
        {
            var way = Middle(control) - start;
            var ahead = Vector2.Dot(way, direction);
            // Prefers controls that are near and straight ahead to those that are far away or off to the side.
            var score = ahead / way.LengthSquared();
            if (control == from || ahead < 0.5f || score <= bestScore || !control.IsInteractable || Canvas.Above(control.Transform) == null)
                continue;
            (best, bestScore) = (control, score);
        }
        return best;
    }

    private static Vector2 Middle(CanvasControl control)
    {
        var layout = control.WorldObject.GetOrAdd<RectLayout>();
        var middle = control.Transform.PointToWorld(new(layout.Rect.Center, 0));
        return new(middle.X, middle.Y);
    }
}
