using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The place and size of an element in the box of a HUD.</summary>
public class HUDElementBounds : BaseData
{
    public Vector2 position;

    /// <summary>Which point of the element lies at its position: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor anchor;

    /// <summary>
    /// From which point of the content, or of the element before, the position counts: a corner, the middle of an edge, the
    /// centre.
    /// </summary>
    public TextAnchor relativeTo;

    /// <summary>The position counts from the element before, not from the whole content.</summary>
    public bool useLastElement;

    // Pixels, or percent of the content; or as large as the element's labels need.

    /// <summary>The element's width, in pixels or percent as <see cref="isPercentWidth"/> says.</summary>
    public float width = 100;

    /// <summary><see cref="width"/> is percent of the HUD's content; otherwise pixels.</summary>
    public bool isPercentWidth = true;

    /// <summary>The element is as wide as what it shows.</summary>
    public bool adjustWidth = true;

    /// <summary>The element's height, in pixels or percent as <see cref="isPercentHeight"/> says.</summary>
    public float height = 100;

    /// <summary><see cref="height"/> is percent of the HUD's content; otherwise pixels.</summary>
    public bool isPercentHeight;

    /// <summary>The element is as high as what it shows.</summary>
    public bool adjustHeight = true;

    /// <summary>Without regard to the anchor, which needs the final size.</summary>
    public Rect GetBounds(Rect contentBounds, Rect previousBounds) => new(
        Reference(contentBounds, previousBounds) + position,
        new(isPercentWidth ? contentBounds.Width * width / 100 : width, isPercentHeight ? contentBounds.Height * height / 100 : height));

    public Rect GetBoundsFinal(Rect contentBounds, Rect previousBounds)
    {
        var bounds = GetBounds(contentBounds, previousBounds);
        ApplyAnchor(ref bounds);
        return bounds;
    }

    /// <summary>Takes over a finished rectangle.</summary>
    public void SetBounds(Rect bounds, Rect contentBounds, Rect previousBounds)
    {
        GUIHelper.GetRectAnchor(ref bounds, bounds.Width, bounds.Height, anchor);
        width = isPercentWidth ? bounds.Width / contentBounds.Width * 100 : bounds.Width;
        height = isPercentHeight ? bounds.Height / contentBounds.Height * 100 : bounds.Height;
        position = bounds.Position - Reference(contentBounds, previousBounds);
    }

    /// <summary>Moves a rectangle that stands at the anchor's point.</summary>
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
        // There was one picture of each kind.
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

    // The same on the canvas. The caller destroys the objects.

    public WorldObject?[] CreateBackground(GUIBox box) => Array.ConvertAll(backgroundImage, image => image.CreateRelative(box, 0));

    public WorldObject?[] CreateForeground(GUIBox box)
    {
        var place = 1;
        return Array.ConvertAll(foregroundImage, image => image.CreateRelative(box, place) is { } made ? (place++, made).made : null);
    }
}
