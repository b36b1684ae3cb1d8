using System;

namespace Halden;

/// <summary>Shows which part of a <see cref="CanvasScroll"/>'s content is in view. The player can drag it to scroll the content.</summary>
public sealed class CanvasScrollbar : CanvasControl, IPossibleDrag, IDrag
{
    private float size = 1, grip;

    /// <summary>The handle, which slides from the upper to the lower end of its parent.</summary>
    [Living][field: Stored] public RectLayout? Handle { get => field.Alive(); set; }

    internal CanvasScroll? Scroll { get; set; }

    private RectLayout Track => Handle?.Transform.Parent?.WorldObject.Get<RectLayout>() ?? WorldObject.GetOrAdd<RectLayout>();

    /// <param name="place">How far the content is scrolled: 0 for its upper end, 1 for its lower end.</param>
    /// <param name="shown">The share of the content that is in view.</param>
    internal void Show(float place, float shown)
    {
        size = Math.Clamp(shown, 0.05f, 1);
        if (Handle is not { } moved)
            return;
        var top = 1 - place * (1 - size);
        if (moved.AnchorMax.Y != top)
            moved.AnchorMax = moved.AnchorMax with { Y = top };
        if (moved.AnchorMin.Y != top - size)
            moved.AnchorMin = moved.AnchorMin with { Y = top - size };
    }

    void IPossibleDrag.WhenDragIsPossible(PointerEvent pointer) => pointer.UseDragThreshold = false;

    protected private override void Press(PointerEvent pointer)
    {
        // A press outside the handle moves the middle of the handle to the pointer.
        var at = Track.ShareAt(pointer.Position).Y;
        var top = Handle?.AnchorMax.Y ?? 1;
        grip = at <= top && at >= top - size ? top - at : size / 2;
        Follow(pointer);
    }

    void IDrag.WhenDragged(PointerEvent pointer)
    {
        if (IsInteractable)
            Follow(pointer);
    }

    private void Follow(PointerEvent pointer)
    {
        if (Scroll.IsAlive() && size < 1)
            Scroll.Offset = (1 - Track.ShareAt(pointer.Position).Y - grip) / (1 - size) * Scroll.Longest;
    }
}
