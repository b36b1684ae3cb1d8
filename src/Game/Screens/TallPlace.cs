using System.Numerics;
using Halden;

/// <summary>Attached to a canvas object: gives it another place in windows that are clearly taller than wide.</summary>
public class TallPlace : Script
{
    /// <summary>
    /// The object's layout for tall windows. While the window is tall, these fields contain the object's usual
    /// layout instead, so that the object can return to it.
    /// </summary>
    public Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), position, size = new(100);

    /// <summary>
    /// A window counts as tall if its height divided by its width is greater than this. If this were 1,
    /// objects would overlap in nearly square windows.
    /// </summary>
    public float tall = 1.3f;

    private bool isTall;

    // The place must be right immediately, because panels start to move as soon as they are opened.
    protected override void WhenEnabled() => Follow();

    protected override void EveryFrame() => Follow();

    private void Follow()
    {
        if (isTall == Display.Height > tall * Display.Width || WorldObject.Get<RectLayout>() is not { } layout)
            return;
        isTall = !isTall;
        // Swaps the stored values with the current ones, so that the next swap restores them.
        (layout.AnchorMin, anchorMin) = (anchorMin, layout.AnchorMin);
        (layout.AnchorMax, anchorMax) = (anchorMax, layout.AnchorMax);
        (layout.Pivot, pivot) = (pivot, layout.Pivot);
        (layout.SizeDelta, size) = (size, layout.SizeDelta);
        (layout.AnchoredPosition, position) = (position, layout.AnchoredPosition);
    }
}
