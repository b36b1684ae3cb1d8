using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Creates and updates objects on the canvas. Areas are in pixels from the parent's upper left corner. If an object is inside a GUI box,
/// the caller has to add it to the box's <see cref="GUIBoxComponent"/>.
/// </summary>
public static class UIHelper
{
    private static NewUISettings Settings => Tarv.MenuSettings.newUI;

    /// <summary>The font for text formats that don't have their own.</summary>
    internal static Font? DefaultFont => Settings.defaultFont;

    public static Canvas CreateCanvas()
    {
        var canvas = Make("_TarvCanvas", TarvCore.Instance.RootObject).Add<Canvas>();
        (canvas.HangsBeforeCamera, canvas.PixelPerfect) = (Settings.useScreenSpaceCamera, Settings.pixelPerfect);
        return canvas;
    }

    public static EventSystem CreateEventSystem()
    {
        var events = Make("EventSystem", TarvCore.Instance.RootObject).Add<EventSystem>();
        // Boxes already move their selection with the game's own keys, so the canvas must not move it as well.
        (events.Navigates, events.DragThreshold) = (false, Settings.pixelDragThreshold);
        events.WorldObject.Add<TarvInputModule>();
        return events;
    }

    /// <summary>Creates an object that is always as large as its parent.</summary>
    public static WorldObject CreateLayer(string name, WorldObject? parent)
    {
        var layer = Make(name, parent);
        layer.GetOrAdd<RectLayout>().Stretch();
        return layer;
    }

    /// <summary>Creates a layer for images. The pointer ignores the layer and everything in it.</summary>
    public static WorldObject CreateImageLayer(string name, WorldObject? parent)
    {
        var layer = CreateLayer(name, parent);
        AddNonRaycast(layer);
        return layer;
    }

    /// <summary>
    /// Creates the canvas objects of a GUI box, and destroys its old ones. The new objects remain hidden until the box's
    /// first tick.
    /// </summary>
    public static void CreateGUIBox(GUIBox box, WorldObject parent)
    {
        if (box.uiComponent.IsAlive())
            HaldenWrapper.Destroy(box.uiComponent.WorldObject);
        var container = CreateBaseObject(box.settings.name, box.windowRect, parent);
        var branch = container.GetOrAdd<CanvasBranch>();
        branch.BlocksRays = !box.IsTooltip;
        var component = box.uiComponent = container.Add<GUIBoxComponent>();
        var area = new Rect(Vector2.Zero, box.windowRect.Size);
        WorldObject content;
        if (box.settings.showBox && box.Skins.contentBoxPrefab.Alive() is { } template)
        {
            content = InstantiateObject(template, template.Name, area, container);
            component.AddPrefabUnregister(template, content);
        }
        else
            content = CreateBaseObject("Content Box", area, container);
        component.Init(box, container.GetOrAdd<RectLayout>(), content.GetOrAdd<RectLayout>(), branch);
        container.Active = false;
    }

    public static WorldObject CreateBaseObject(string name, Rect area, WorldObject? parent)
    {
        var made = Make(name, parent);
        Place(made.GetOrAdd<RectLayout>(), area);
        return made;
    }

    /// <summary>Returns an instance of a template: an unused one from the pool, or a new one if the pool has none.</summary>
    public static WorldObject InstantiateObject(WorldObject template, string name, Rect area, WorldObject? parent)
    {
        var made = Tarv.GUI.NewUIPool.GetPrefab(template).Alive()?.WorldObject ?? HaldenWrapper.Instantiate(template);
        made.Name = name;
        Hang(made, parent);
        Place(made.GetOrAdd<RectLayout>(), area);
        return made;
    }

    /// <summary>Creates a panel that cuts off everything beyond its edges.</summary>
    public static WorldObject CreateContentPanel(string name, Texture? mask, Rect area, WorldObject parent)
    {
        var panel = CreateBaseObject(name, area, parent);
        panel.Add<CanvasMask>().Texture = mask;
        return panel;
    }

    /// <param name="speed">The box's <see cref="GUIBox.ScrollSpeed"/>. A notch of the mouse wheel scrolls ten times as far.</param>
    public static CanvasScroll AddScrollRect(WorldObject obj, float speed, bool vertical)
    {
        var area = obj.Add<CanvasScroll>();
        (area.Speed, area.Vertical) = (10 * speed, vertical);
        return area;
    }

    public static WorldObject? AddScrollBar(CanvasScroll area, float padding, WorldObject? template, WorldObject parent)
    {
        if (!template.IsAlive())
            return null;
        var bar = HaldenWrapper.Instantiate(template);
        bar.Name = "Vertical Scrollbar";
        Hang(bar, parent);
        bar.GetOrAdd<RectLayout>().PinTo(new(0, 1));
        bar.Transform.LocalScale = Vector3.One;
        UpdateScrollBar(bar, area, padding);
        area.Bar = bar.InChildren<CanvasScrollbar>(inactive: true);
        return bar;
    }

    public static void UpdateScrollBar(WorldObject obj, CanvasScroll area, float padding)
    {
        var (bar, view) = (obj.GetOrAdd<RectLayout>(), area.WorldObject.GetOrAdd<RectLayout>());
        bar.AnchoredPosition = view.AnchoredPosition + new Vector2(view.Size.X + padding, 0);
        bar.Size = new(bar.Size.X, view.Size.Y);
    }

    public static CanvasText CreateText(string text, Rect area, TextFormat format, WorldObject parent)
    {
        var element = Tarv.GUI.NewUIPool.GetTextLabel().Alive() ?? CreateBaseObject("Text", area, null).Add<CanvasText>();
        Reuse(element, area, parent);
        UpdateText(element, text, area, format);
        return element;
    }

    public static void UpdateText(CanvasText element, string text, Rect area, TextFormat format)
    {
        UpdateBounds(element.Layout, area);
        element.Enabled = true;
        element.Text = text;
        element.ShownLetters = int.MaxValue;
        // The text has already been split into lines. The canvas might break it at other words.
        element.Wraps = false;
        element.Overflows = true;
        UpdateTextFormat(element, format);
    }

    /// <summary>
    /// Applies a format to a text. A shadow or outline that isn't needed is switched off instead of
    /// removed, since the text object may be used again.
    /// </summary>
    public static void UpdateTextFormat(CanvasText element, TextFormat format)
    {
        element.Font = format.font.IsAlive() ? format.font : DefaultFont;
        element.Size = format.fontSize;
        element.Style = format.fontStyle;
        element.Color = format.GetTextColor();
        element.Anchor = TextAnchor.MiddleLeft;
        Show(GetShadow(element.WorldObject), element.WorldObject, format.showShadow, format.GetShadowColor(), format.shadowOffset);
        Show(element.WorldObject.Get<CanvasOutline>(), element.WorldObject, format.showOutline, format.GetOutlineColor(), format.outlineOffset);
    }

    private static void Show<T>(T? effect, WorldObject obj, bool isShown, Color color, Vector2 offset) where T : CanvasShadow, new()
    {
        if (!isShown && !effect.IsAlive())
            return;
        var shown = effect.Alive() ?? obj.Add<T>();
        (shown.Enabled, shown.Color, shown.Distance) = (isShown, color, offset with { Y = -offset.Y });
    }

    /// <summary>Returns the shadow of a text. Ignores the outline, whose class is derived from <see cref="CanvasShadow"/>.</summary>
    private static CanvasShadow? GetShadow(WorldObject obj) => obj.GetAll<CanvasShadow>().Find(static effect => effect is not CanvasOutline);

    /// <param name="coordinates">The part of the texture that is shown, as fractions of the texture's size from its lower
    /// left corner; null for the whole texture.</param>
    public static CanvasImage CreateImage(Texture? texture, Material? material, Rect area, WorldObject parent, Rect? coordinates = null)
    {
        var element = Tarv.GUI.NewUIPool.GetImageLabel().Alive() ?? CreateBaseObject("Image", area, null).Add<CanvasImage>();
        Reuse(element, area, parent);
        element.TakesRays = false;
        UpdateImage(element, texture, material, area, coordinates);
        return element;
    }

    public static void UpdateImage(CanvasImage element, Texture? texture, Material? material, Rect area, Rect? coordinates = null)
    {
        UpdateBounds(element.Layout, area);
        element.Enabled = true;
        element.Texture = texture;
        element.Material = material;
        element.TextureArea = coordinates ?? new(0, 0, 1, 1);
    }

    public static void UpdateBounds(RectLayout layout, Rect area) =>
        (layout.AnchoredPosition, layout.Size) = (new(area.X, -area.Y), area.Size);

    public static Vector2 CalculateTextSize(string text, TextFormat format) =>
        Lettering.Measure(text, new(format.font.IsAlive() ? format.font : DefaultFont, format.fontSize, format.fontStyle));

    public static void AddNonRaycast(WorldObject obj)
    {
        var branch = obj.GetOrAdd<CanvasBranch>();
        branch.Interactable = branch.BlocksRays = false;
    }

    private static void Reuse(CanvasElement element, Rect area, WorldObject parent)
    {
        Hang(element.WorldObject, parent);
        element.WorldObject.Active = true;
        Place(element.Layout, area);
        element.Renderer.Color = Color.White;
    }

    private static WorldObject Make(string name, WorldObject? parent)
    {
        var made = World.Current.Add(name, parent);
        made.Layer = Settings.layer;
        made.GetOrAdd<RectLayout>();
        return made;
    }

    internal static void Hang(WorldObject obj, WorldObject? parent)
    {
        if (parent.IsAlive())
            obj.Transform.SetParent(parent.Transform, keepPlace: false);
    }

    private static void Place(RectLayout layout, Rect area)
    {
        layout.PinTo(new(0, 1));
        layout.WorldObject.Transform.LocalScale = Vector3.One;
        UpdateBounds(layout, area);
    }
}
