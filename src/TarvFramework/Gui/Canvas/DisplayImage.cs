using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A picture with a place of its own.</summary>
public class DisplayImage : BaseImage
{
    /// <summary>In the layout's own pixels, whatever the screen has.</summary>
    public Rect bounds = new(0, 0, 1920, 1080);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // The picture stood in a part of its own.
        if (data.GetFile(nameof(image)) is { } older)
            base.SetData(older);
    }

    /// <param name="offset">Moves the picture.</param>
    public void Show(Vector2 offset = default) => Show(Moved(offset));

    public ImageLabel? Create(Vector2 offset = default) => Create(Moved(offset));

    private Rect Moved(Vector2 offset) => new(bounds.X + offset.X, bounds.Y + offset.Y, bounds.Width, bounds.Height);
}

/// <summary>A picture that a HUD places by its box.</summary>
public class RelativeImage : DisplayImage
{
    /// <summary>The place counts from the GUI box; otherwise from the screen's upper left corner.</summary>
    public bool isRelative = true;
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

    /// <summary>Makes the picture's object on the canvas, beside the box's own.</summary>
    /// <param name="siblingOffset">0 for just behind the box, 1 for just in front, 2 for the next one there.</param>
    public WorldObject? CreateRelative(GUIBox box, int siblingOffset)
    {
        if (box.uiComponent.Alive()?.ContentBox is not { } content)
            return null;
        // The box may still be on its way to its place, and takes the picture along.
        var placed = box.PlacedRect;
        var made = Create(Origin(placed) - placed.Position)?.CreateObject(box.uiComponent!.WorldObject).WorldObject;
        if (made.IsAlive())
            made.Transform.SiblingIndex = content.Transform.SiblingIndex + siblingOffset;
        return made;
    }

    private Vector2 Origin(Rect windowRect) => isRelative ? GUIHelper.GetRectAnchor(windowRect, relativeTo) : Vector2.Zero;
}
