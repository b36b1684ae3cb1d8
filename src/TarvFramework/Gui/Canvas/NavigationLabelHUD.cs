using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Text or a picture in an entry of a compass bar.</summary>
public class NavigationLabelHUD : BaseData
{
    /// <summary>
    /// The label's size and its position. The position is measured from the point of the entry that <see cref="relativeTo"/> selects.
    /// </summary>
    public Rect bounds = new(0, 0, 20, 20);

    /// <summary>
    /// The point of the label that lies at the position in <see cref="bounds"/>: a corner, the middle of an edge, or the centre.
    /// </summary>
    public TextAnchor anchor;

    /// <summary>
    /// The point of the entry from which the label's position is measured: a corner, the middle of an edge, or the centre.
    /// </summary>
    public TextAnchor relativeTo;
    public bool useImage;
    public BaseImage? image;
    public StatusTextHUD text = new();

    /// <summary>Adds the label's text or picture to an entry of the compass bar.</summary>
    /// <param name="labelBounds">The area of the entry.</param>
    /// <param name="info">The object for which the entry is shown, for example a combatant; null for
    /// markers and the points of the compass.</param>
    public void Create(GUIBox box, List<BaseLabel> labels, Rect labelBounds, IContentSimple? info)
    {
        var way = GUIHelper.GetOffset(Vector2.Zero, bounds.Size, anchor, labelBounds, relativeTo);
        if (!useImage)
        {
            var laid = text.LayOut(GetText(info), box, bounds);
            laid.ChangePosition(way.X, way.Y);
            labels.AddRange(laid.label);
        }
        else if (image?.Create(bounds with { Position = bounds.Position + way }) is { } picture)
            labels.Add(picture);
    }

    public string GetText(IContentSimple? info) => text.text.Spoken().FillContent(info);
}

/// <summary>How an entry of a compass bar looks. Entries that look the same share this object.</summary>
public class MultiNavigationHUDContent
{
    private readonly List<BaseLabel> labels;
    private readonly HUDFrame frame;
    private readonly string name;
    private readonly Rect bounds;

    /// <summary>The template for entries on the canvas; null in the immediate-mode GUI.</summary>
    private readonly WorldObject? templateObject;

    /// <param name="bounds">The area of the entry, relative to its position on the bar.</param>
    public MultiNavigationHUDContent(GUIBox box, HUDNavigation setting, List<BaseLabel> labels, Rect bounds)
    {
        (this.labels, frame, name) = (labels, setting.Frame, setting.type.ToString());
        var size = bounds.Size;
        foreach (var label in labels)
            size = Vector2.Max(size, label.bounds.Position + label.bounds.Size);
        // Labels can't make the entry larger than the size in its settings. Only its background can, which is added below.
        bounds.Size = setting.forceSize ? setting.bounds.Size : Vector2.Min(size, setting.bounds.Size);
        if (frame.CountsFromContent)
            foreach (var label in labels)
                label.SetPosition(label.bounds.Position + bounds.Position);
        frame.Expand(ref bounds, setting.expandBoundsBG);
        this.bounds = bounds;
        if (!World.Current.IsPlaying || !Tarv.GUI.IsNewUI)
            return;
        templateObject = UIHelper.CreateBaseObject("NavHUD " + name, bounds, Tarv.GUI.NewUIPool.PoolObject);
        templateObject.NeverStored = true;
        // The second argument is null, so that the template keeps these objects. A box would return them to the pool at its next layout.
        frame.CreateObjects(box, null, labels, bounds, templateObject);
    }

    internal bool NoFlash => frame.NoFlash;

    /// <summary>
    /// The distance from the entry's position on the compass bar down to the entry's lower edge, in pixels of the GUI's layout.
    /// </summary>
    internal float Bottom => bounds.YMax;

    public void Show(GuiStyle style) => frame.Show(labels, bounds, style);

    public void ShowAt(Vector2 position, GuiStyle style) => frame.Show(labels, bounds, style, position);

    /// <param name="position">The entry's direction on the compass in degrees (X), and its vertical position in the HUD (Y).</param>
    public NavHUDElementComponent CreateObjects(Vector2 position, WorldObject parent, NavigationHUDContent navHUD)
    {
        var entry = UIHelper.CreateBaseObject(name, new(position.X * navHUD.OneDegreeWidth, position.Y, bounds.Width, bounds.Height), parent);
        var content = UIHelper.InstantiateObject(templateObject!, "Content", new(Vector2.Zero, bounds.Size), entry);
        var component = entry.Add<NavHUDElementComponent>();
        component.Init(entry.GetOrAdd<RectLayout>(), content, navHUD, position.X);
        return component;
    }

    internal void DestroyTemplate()
    {
        if (templateObject.IsAlive())
            HaldenWrapper.Destroy(templateObject);
    }
}
