using System.Numerics;

namespace Halden;

/// <summary>
/// Decides whether a canvas object is drawn, and by which colour its own colours are multiplied. Other components,
/// such as buttons, boxes and fades, set this colour.
/// </summary>
public sealed class CanvasRenderer : Component
{
    public override bool HasSwitch => false;

    public Color Color { get; set; } = Color.White;

    /// <summary>Whether the object is left out when the canvas is drawn. Its children are still drawn.</summary>
    public bool Culled { get; set; }
}

/// <summary>Base class of everything visible on a canvas. Fills the rectangle of its object's <see cref="RectLayout"/>.</summary>
public abstract class CanvasElement : Component
{
    private CanvasRenderer? renderer;

    [field: Stored] public Color Color { get; set; } = Color.White;

    /// <summary>
    /// Whether the element receives pointer events. It then receives them in its whole rectangle, even where it is
    /// transparent. The elements behind it receive none there.
    /// </summary>
    [field: Stored] public bool TakesRays { get; set; } = true;

    public CanvasRenderer Renderer => renderer.IsAlive() ? renderer : renderer = WorldObject.GetOrAdd<CanvasRenderer>();

    public RectLayout Layout => WorldObject.GetOrAdd<RectLayout>();

    /// <summary>The element's rectangle for drawing, in the element's own units. The origin is the pivot, and y grows downwards.</summary>
    internal Rect Area
    {
        get
        {
            var rect = Layout.Rect;
            return new(rect.X, -rect.YMax, rect.Width, rect.Height);
        }
    }

    internal override void FirstActivated()
    {
        _ = Layout;
        _ = Renderer;
    }

    /// <summary>Draws the element itself, without its shadow or outline.</summary>
    /// <param name="area">The area to fill, in the element's own units. The origin is the pivot, and y grows downwards.</param>
    internal abstract void Draw(DrawList into, Rect area, Color color, in Matrix3x2 place);

    /// <summary>
    /// Returns the area that the element can cover. It is larger than <paramref name="area"/> if letters or ink run over the edge.
    /// </summary>
    internal virtual Rect Reach(Rect area) => area;

    internal void DrawWithEffects(DrawList into, Rect area, in Matrix3x2 place)
    {
        // Skips hidden elements. In a long list most entries are scrolled out of sight, and drawing their letters would take long.
        if (Renderer.Culled || into.Hides(Reach(area).Grown(ShadowRoom()), place))
            return;
        var components = WorldObject.Parts;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is CanvasShadow { Live: true } shadow)
                shadow.Draw(this, into, area, place);
        Draw(into, area, Color * Renderer.Color, place);
    }

    private Vector2 ShadowRoom()
    {
        var room = Vector2.Zero;
        var components = WorldObject.Parts;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is CanvasShadow { Live: true } shadow)
                room = Vector2.Max(room, Vector2.Abs(shadow.Distance));
        return room;
    }
}
