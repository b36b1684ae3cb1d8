using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The position and size of an element in a HUD's box.</summary>
public class HUDElementBounds : BaseData
{
    /// <summary>The element's position, in pixels from the point <see cref="relativeTo"/>.</summary>
    public Vector2 position;

    /// <summary>The point of the element that lies at <see cref="position"/>: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor anchor;

    /// <summary>
    /// The point from which the position is measured, for example a corner. If <see cref="useLastElement"/> is true, it is a point
    /// of the previous element, otherwise of the whole content.
    /// </summary>
    public TextAnchor relativeTo;

    /// <summary>Whether the position is relative to the previous element, instead of the whole content.</summary>
    public bool useLastElement;

    // The size can be fixed, a part of the content's size, or adjusted to what the element shows.

    /// <summary>
    /// The element's width, in pixels. If <see cref="isPercentWidth"/> is true, this is in percent of the width of the HUD's content.
    /// </summary>
    public float width = 100;

    /// <summary>Whether <see cref="width"/> is in percent of the HUD's content, instead of pixels.</summary>
    public bool isPercentWidth = true;

    /// <summary>Whether the element becomes as wide as what it shows, instead of keeping <see cref="width"/>.</summary>
    public bool adjustWidth = true;

    /// <summary>
    /// The element's height, in pixels. If <see cref="isPercentHeight"/> is true, this is in percent of the height of the HUD's content.
    /// </summary>
    public float height = 100;

    /// <summary>Whether <see cref="height"/> is in percent of the HUD's content, instead of pixels.</summary>
    public bool isPercentHeight;

    /// <summary>Whether the element becomes as tall as what it shows, instead of keeping <see cref="height"/>.</summary>
    public bool adjustHeight = true;

    /// <summary>
    /// Returns the element's area before the anchor is applied: the upper left corner is at <see cref="position"/>.
    /// <see cref="ApplyAnchor"/> moves the area later, when its final size is known.
    /// </summary>
    public Rect GetBounds(Rect contentBounds, Rect previousBounds) => new(
        Reference(contentBounds, previousBounds) + position,
        new(isPercentWidth ? contentBounds.Width * width / 100 : width, isPercentHeight ? contentBounds.Height * height / 100 : height));

    public Rect GetBoundsFinal(Rect contentBounds, Rect previousBounds)
    {
        var bounds = GetBounds(contentBounds, previousBounds);
        ApplyAnchor(ref bounds);
        return bounds;
    }

    /// <summary>Sets position and size so that the element fills <paramref name="bounds"/>.</summary>
    public void SetBounds(Rect bounds, Rect contentBounds, Rect previousBounds)
    {
        GUIHelper.GetRectAnchor(ref bounds, bounds.Width, bounds.Height, anchor);
        width = isPercentWidth ? bounds.Width / contentBounds.Width * 100 : bounds.Width;
        height = isPercentHeight ? bounds.Height / contentBounds.Height * 100 : bounds.Height;
        position = bounds.Position - Reference(contentBounds, previousBounds);
    }

    /// <summary>Moves an area so that its anchor point is where its upper left corner was.</summary>
    internal void ApplyAnchor(ref Rect bounds) => GUIHelper.GetRectAnchor(ref bounds, -bounds.Width, -bounds.Height, anchor);

    private Vector2 Reference(Rect contentBounds, Rect previousBounds) =>
        GUIHelper.GetRectAnchor(useLastElement ? previousBounds : contentBounds, relativeTo);
}

/// <summary>Pictures behind and in front of a HUD.</summary>
public class HUDImageSettings : BaseData
{
    public RelativeImage[] backgroundImage = [];
    public RelativeImage[] foregroundImage = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has at most one picture behind the HUD and one in front of it.
        if (!data.TryRead("showBackground", out bool hasBackground))
            return;
        if (hasBackground)
            backgroundImage = [RelativeImage.FromOlderData(data, "bg")];
        if (data.Get("showForeground", false))
            foregroundImage = [RelativeImage.FromOlderData(data, "fg")];
    }

    public void ShowBackground(Rect windowRect) => Show(backgroundImage, windowRect);

    public void ShowForeground(Rect windowRect) => Show(foregroundImage, windowRect);

    private static void Show(RelativeImage[] images, Rect windowRect)
    {
        foreach (var image in images)
            image.ShowRelative(windowRect);
    }

    // Both methods return the objects that they create on the canvas. The caller has to destroy them.

    public WorldObject?[] CreateBackground(GUIBox box) => Array.ConvertAll(backgroundImage, image => image.CreateRelative(box, 0));

    public WorldObject?[] CreateForeground(GUIBox box)
    {
        var place = 1;
        return Array.ConvertAll(foregroundImage, image => image.CreateRelative(box, place) is { } made ? (place++, made).made : null);
    }
}
