using System.Numerics;

namespace Halden;

/// <summary>
/// How a canvas object is drawn by others than its element: buttons, boxes and fades write their colours here,
/// and they are multiplied with the element's own.
/// </summary>
public sealed class CanvasRenderer : Component
{
    public override bool HasSwitch => false;

    public Color Color { get; set; } = Color.White;

    /// <summary>Left out of the picture; what hangs below is drawn.</summary>
    public bool Culled { get; set; }
}

/// <summary>Something to see on a canvas, in the rectangle of its object's <see cref="RectLayout"/>.</summary>
public abstract class CanvasElement : Component
{
    private CanvasRenderer? renderer;

    [field: Stored] public Color Color { get; set; } = Color.White;

    /// <summary>Pointers meet its whole rectangle, also where it is empty or transparent, and nothing behind it.</summary>
    [field: Stored] public bool TakesRays { get; set; } = true;

    public CanvasRenderer Renderer => renderer.IsAlive() ? renderer : renderer = WorldObject.GetOrAdd<CanvasRenderer>();

    public RectLayout Layout => WorldObject.GetOrAdd<RectLayout>();

    /// <summary>The rectangle in own units around the pivot, y down, as it is drawn.</summary>
    internal Rect Area
    {
        get
        {
            var rect = Layout.Rect;
            return new(rect.X, -rect.YMax, rect.Width, rect.Height);
        }
    }

    internal override void Met()
    {
        _ = Layout;
        _ = Renderer;
    }

    /// <summary>Draws the element into its area.</summary>
    /// <param name="area">In own units around the pivot, y down.</param>
    internal abstract void Draw(DrawList into, Rect area, Color color, in Matrix3x2 place);

    /// <summary>All that the element can cover, which is more than its area where letters or ink run over the edge.</summary>
    internal virtual Rect Reach(Rect area) => area;

    internal void DrawWithEffects(DrawList into, Rect area, in Matrix3x2 place)
    {
        // Most entries of a long list are scrolled out of sight, and letters take long to draw.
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
