using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Holds all canvases of a world, draws them, and finds the element under a pointer.</summary>
internal sealed class CanvasStage(World world)
{
    private readonly List<Canvas> order = [];

    // Each of these lists holds the components of its type that are enabled at the moment.
    public List<Canvas> Canvases { get; } = [];
    public List<EventSystem> EventSystems { get; } = [];
    public List<CanvasScroll> Scrolls { get; } = [];
    public List<ScreenText> Texts { get; } = [];

    /// <summary>The state of each finger on the screen and of each mouse button, by <see cref="PointerEvent.Id"/>.</summary>
    public Dictionary<int, PointerEvent> Pointers { get; } = [];

    /// <summary>The event system that was enabled last. If there is none, one is created.</summary>
    public EventSystem Events => EventSystems.Count > 0 ? EventSystems[^1] : MakeEvents();

    /// <summary>The text field that receives typed characters; null for none.</summary>
    [Living] public CanvasInput? Typing { get; set; }

    public void RunPointer()
    {
        if (Canvases.Count > 0)
            Events.Run();
        Typing?.Edit();
    }

    private EventSystem MakeEvents()
    {
        var made = world.Add("Canvas Events");
        made.NeverStored = true;
        made.KeepAcrossLoads();
        return made.Add<EventSystem>();
    }

    public void Draw()
    {
        var list = world.Drawing.Canvases;
        list.Clear();
        foreach (var text in Texts)
            text.Draw(list, new(world.Width, world.Height));
        // Goes through the list backwards: hiding a scrollbar can disable other scroll areas, which removes them from the list.
        for (var i = Scrolls.Count - 1; i >= 0; i--)
            if (i < Scrolls.Count)
                Scrolls[i].Settle();
        var painter = new Painter(list);
        foreach (var canvas in InOrder())
            CanvasWalk.Visit(canvas.Transform, ScopeOf(canvas), ref painter);
        world.Text.Flush();
    }

    /// <summary>
    /// Returns the topmost element that receives pointer events at this pixel, counted from the window's lower left. Null if there is none.
    /// </summary>
    public CanvasElement? At(Vector2 pixel)
    {
        var finder = new Finder(pixel with { Y = world.Height - pixel.Y });
        foreach (var canvas in InOrder())
            if (canvas.TakesRays)
                CanvasWalk.Visit(canvas.Transform, ScopeOf(canvas), ref finder);
        return finder.Found;
    }

    /// <summary>
    /// Adapts all outermost canvases to the window, and returns them in the order in which they are drawn. Canvases
    /// that stay when another scene is loaded come last.
    /// </summary>
    private List<Canvas> InOrder()
    {
        order.Clear();
        foreach (var canvas in Canvases)
            if (canvas.WorldObject.Scene != world.KeptScene && Canvas.Above(canvas.Transform) == canvas)
                order.Add(canvas);
        foreach (var canvas in Canvases)
            if (canvas.WorldObject.Scene == world.KeptScene && Canvas.Above(canvas.Transform) == canvas)
                order.Add(canvas);
        foreach (var canvas in order)
            canvas.Fit();
        return order;
    }

    private CanvasScope ScopeOf(Canvas canvas)
    {
        var toScreen = canvas.ToScreen;
        return new()
        {
            ToScreen = toScreen, IsOverlay = toScreen.IsIdentity, WindowHeight = world.Height,
            TakesRays = true, PixelPerfect = canvas.PixelPerfect, Opacity = 1, Clip = new(0, 0, world.Width, world.Height),
        };
    }

    private readonly struct Painter(DrawList list) : ICanvasVisitor
    {
        public void Meet(CanvasElement element, Rect area, in Matrix3x2 place, in CanvasScope scope)
        {
            list.Clip = scope.Clip;
            list.Mask = scope.Mask;
            list.MaskArea = scope.MaskArea;
            list.Opacity = scope.Opacity;
            if (scope.PixelPerfect && element is CanvasImage && place is { M12: 0, M21: 0, M11: not 0, M22: not 0 })
                area = OnWholePixels(area, place);
            element.DrawWithEffects(list, area, place);
        }

        private static Rect OnWholePixels(Rect area, in Matrix3x2 place)
        {
            Matrix3x2.Invert(place, out var back);
            var from = Vector2.Transform(Vector2.Round(Vector2.Transform(area.Position, place)), back);
            var to = Vector2.Transform(Vector2.Round(Vector2.Transform(area.Position + area.Size, place)), back);
            return new(from, to - from);
        }
    }

    private struct Finder(Vector2 pixel) : ICanvasVisitor
    {
        public CanvasElement? Found { get; private set; }

        public void Meet(CanvasElement element, Rect area, in Matrix3x2 place, in CanvasScope scope)
        {
            if (element.TakesRays && scope.TakesRays && scope.Clip.Contains(pixel)
                && Matrix3x2.Invert(place, out var back) && area.Contains(Vector2.Transform(pixel, back)))
                Found = element;
        }
    }
}
