using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A picture with its own position and size.</summary>
public class DisplayImage : BaseImage
{
    /// <summary>The position and size of the picture, in pixels of the GUI's layout, which is scaled to the screen.</summary>
    public Rect bounds = new(0, 0, 1920, 1080);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data stores the picture's settings in an object of their own.
        if (data.GetFile(nameof(image)) is { } older)
            base.SetData(older);
    }

    /// <summary>Draws the picture in the immediate-mode GUI.</summary>
    /// <param name="offset">How far the picture is moved from its position.</param>
    public void Show(Vector2 offset = default) => Show(Moved(offset));

    public ImageLabel? Create(Vector2 offset = default) => Create(Moved(offset));

    private Rect Moved(Vector2 offset) => new(bounds.X + offset.X, bounds.Y + offset.Y, bounds.Width, bounds.Height);
}

/// <summary>A picture of a HUD, which can be placed relative to the HUD's box.</summary>
public class RelativeImage : DisplayImage
{
    /// <summary>Whether the position is relative to the GUI box, instead of the screen's upper left corner.</summary>
    public bool isRelative = true;

    /// <summary>The point of the GUI box from which a relative position is measured: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor relativeTo;

    internal static RelativeImage FromOlderData(DataObject data, string kind)
    {
        var image = new RelativeImage();
        if (data.GetFile(kind + "Image") is { } settings)
            image.SetData(settings);
        image.isRelative = data.Get(kind + "Relative", image.isRelative);
        image.relativeTo = data.Get(kind + "RelativeTo", image.relativeTo);
        return image;
    }

    public void ShowRelative(Rect windowRect) => Show(Origin(windowRect));

    /// <summary>
    /// Creates the picture on the canvas, behind or in front of the box. Returns null if the picture is missing or the box isn't on the canvas.
    /// </summary>
    /// <param name="siblingOffset">The picture's place: 0 is directly behind the box, 1 directly in front of it,
    /// and higher numbers are farther in front.</param>
    public WorldObject? CreateRelative(GUIBox box, int siblingOffset)
    {
        if (box.uiComponent.Alive()?.ContentBox is not { } content)
            return null;
        // The box may still be moving into its place, and the picture moves along. So the box's final position counts.
        var placed = box.PlacedRect;
        var made = Create(Origin(placed) - placed.Position)?.CreateObject(box.uiComponent!.WorldObject).WorldObject;
        if (made.IsAlive())
            made.Transform.SiblingIndex = content.Transform.SiblingIndex + siblingOffset;
        return made;
    }

    private Vector2 Origin(Rect windowRect) => isRelative ? GUIHelper.GetRectAnchor(windowRect, relativeTo) : Vector2.Zero;
}
