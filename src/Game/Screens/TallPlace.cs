using System.Numerics;
using Halden;

/// <summary>Gives a canvas object another place in windows that are clearly taller than wide.</summary>
public class TallPlace : Script
{
    public Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), position, size = new(100);

    /// <summary>From so many times its width on a window's height counts as tall: in nearly square ones what hangs one above the other would overlap.</summary>
    public float tall = 1.3f;

    private bool isTall;

    // At once: panels start to move in the moment they are opened.
    protected override void WhenEnabled() => Follow();

    protected override void EveryFrame() => Follow();

    private void Follow()
    {
        if (isTall == Display.Height > tall * Display.Width || WorldObject.Get<RectLayout>() is not { } layout)
            return;
        isTall = !isTall;
        // What the file says and what holds now change places.
        (layout.AnchorMin, anchorMin) = (anchorMin, layout.AnchorMin);
        (layout.AnchorMax, anchorMax) = (anchorMax, layout.AnchorMax);
        (layout.Pivot, pivot) = (pivot, layout.Pivot);
        (layout.SizeDelta, size) = (size, layout.SizeDelta);
        (layout.AnchoredPosition, position) = (position, layout.AnchoredPosition);
    }
}
