using System.Numerics;

namespace Halden;

/// <summary>Draws a shadow behind the canvas element of the same object. The shadow is a coloured copy of the element.</summary>
public class CanvasShadow : Component
{
    [field: Stored] public Color Color { get; set; } = new(0, 0, 0, 0.5f);

    /// <summary>Offset of the shadow from the element, in canvas units, y up.</summary>
    [field: Stored] public Vector2 Distance { get; set; } = new(1, -1);

    internal virtual void Draw(CanvasElement element, DrawList into, Rect area, in Matrix3x2 place) =>
        DrawAt(Distance, element, into, area, place);

    protected private void DrawAt(Vector2 distance, CanvasElement element, DrawList into, Rect area, in Matrix3x2 place)
    {
        var color = Color.WithAlpha(Color.A * element.Color.A) * element.Renderer.Color;
        element.Draw(into, area, color, Matrix3x2.CreateTranslation(distance.X, -distance.Y) * place);
    }
}

/// <summary>
/// Draws an outline around the canvas element of the same object: four coloured copies behind the
/// element, each shifted towards another corner.
/// </summary>
public sealed class CanvasOutline : CanvasShadow
{
    internal override void Draw(CanvasElement element, DrawList into, Rect area, in Matrix3x2 place)
    {
        DrawAt(Distance, element, into, area, place);
        DrawAt(-Distance, element, into, area, place);
        DrawAt(Distance with { X = -Distance.X }, element, into, area, place);
        DrawAt(Distance with { Y = -Distance.Y }, element, into, area, place);
    }
}
