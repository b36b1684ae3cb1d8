using System.Numerics;

namespace Halden;

/// <summary>What a canvas object inherits from its canvas, and from the groups and masks among its ancestors.</summary>
internal struct CanvasScope
{
    /// <summary>Converts world positions on the canvas to pixels, measured from the window's lower left corner.</summary>
    public Matrix4x4 ToScreen;
    public float WindowHeight;

    /// <summary>Whether world positions on the canvas are pixels already, so that <see cref="ToScreen"/> isn't needed.</summary>
    public bool IsOverlay;
    public bool TakesRays;
    public bool PixelPerfect;
    public float Opacity;

    /// <summary>The visible area, in pixels from the window's upper left corner.</summary>
    public Rect Clip;
    public Texture? Mask;
    public Rect MaskArea;

    /// <summary>
    /// Returns the matrix from an object's own space to pixels, counted from the window's upper left corner. In both spaces, y points down.
    /// </summary>
    public readonly Matrix3x2 PlaceOf(Transform transform)
    {
        var place = IsOverlay ? transform.LocalToWorld : transform.LocalToWorld * ToScreen;
        return new(place.M11, -place.M12, -place.M21, place.M22, place.M41, WindowHeight - place.M42);
    }
}

internal interface ICanvasVisitor
{
    /// <param name="area">The element's rectangle in its own units, measured from its pivot, with y pointing down.</param>
    void Meet(CanvasElement element, Rect area, in Matrix3x2 place, in CanvasScope scope);
}

/// <summary>Visits all elements on a canvas in the order in which they are drawn.</summary>
internal static class CanvasWalk
{
    public static void Visit<TVisitor>(Transform at, CanvasScope scope, ref TVisitor visitor) where TVisitor : struct, ICanvasVisitor
    {
        var thing = at.WorldObject;
        if (!thing.ActiveInHierarchy || thing.WillBeDestroyed)
            return;
        var components = thing.Parts;
        RectLayout? layout = null;
        var elements = false;
        for (var i = 0; i < components.Count; i++)
            switch (components[i])
            {
                case RectLayout found:
                    layout = found;
                    break;
                case CanvasElement { Live: true }:
                    elements = true;
                    break;
                case CanvasBranch { Live: true } branch:
                    scope.TakesRays &= branch.BlocksRays;
                    scope.Opacity *= branch.Opacity;
                    break;
                case CanvasGrid { Live: true } grid:
                    grid.Arrange();
                    break;
                case CanvasMask { Live: true } mask:
                    Cut(ref scope, thing, mask);
                    break;
            }
        if (elements && layout != null)
        {
            var rect = layout.Rect;
            var place = scope.PlaceOf(at);
            for (var i = 0; i < components.Count; i++)
                if (components[i] is CanvasElement { Live: true } element)
                    visitor.Meet(element, new(rect.X, -rect.YMax, rect.Width, rect.Height), place, scope);
        }
        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
            Visit(children[i], scope, ref visitor);
    }

    private static void Cut(ref CanvasScope scope, WorldObject thing, CanvasMask mask)
    {
        var rect = thing.GetOrAdd<RectLayout>().Rect;
        var area = new Rect(rect.X, -rect.YMax, rect.Width, rect.Height).Moved(scope.PlaceOf(thing.Transform));
        scope.Clip = scope.Clip.Cut(area);
        if (mask.Texture is { } texture)
            (scope.Mask, scope.MaskArea) = (texture, area);
    }
}
