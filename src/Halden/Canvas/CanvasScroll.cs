using System;

namespace Halden;

/// <summary>Lets the player scroll the content up and down if it is taller than this object's rectangle.</summary>
public sealed class CanvasScroll : Component, IDrag, IScroll
{
    [field: Stored] public bool Vertical { get; set; } = true;

    /// <summary>How far one notch of the mouse wheel scrolls, in canvas units.</summary>
    [field: Stored] public float Speed { get; set; } = 20;

    [field: Stored] public bool DragScrolls { get; set; } = true;
    [field: Stored] public bool WheelScrolls { get; set; } = true;

    /// <summary>
    /// The content to scroll, which has to be a child of this object. Until it is scrolled, its upper edge is at this object's upper edge.
    /// </summary>
    [Living][field: Stored] public RectLayout? Content { get => field.Alive(); set; }

    /// <summary>The scrollbar, which is hidden while the whole content fits; null for none.</summary>
    [Living][field: Stored] public CanvasScrollbar? Bar { get => field.Alive(); set; }

    /// <summary>
    /// How far the content is scrolled, in canvas units: the height of the part that is hidden above the upper
    /// edge. Values outside the content are corrected.
    /// </summary>
    public float Offset
    {
        get => Content is { } moved ? moved.Transform.LocalPosition.Y + moved.Rect.YMax - View.Rect.YMax : 0;
        set
        {
            if (Content is not { } moved)
                return;
            var step = Math.Clamp(value, 0, Longest) - Offset;
            if (step != 0)
                moved.AnchoredPosition += new System.Numerics.Vector2(0, step);
        }
    }

    /// <summary>Maximum <see cref="Offset"/>, at which the end of the content shows.</summary>
    public float Longest => Content is { } moved ? MathF.Max(0, moved.Size.Y - View.Size.Y) : 0;

    private RectLayout View => WorldObject.GetOrAdd<RectLayout>();

    internal override void SwitchedOn() => World.Canvas.Scrolls.Add(this);

    internal override void SwitchedOff() => World.Canvas.Scrolls.Remove(this);

    /// <summary>Corrects the offset if the content has become shorter, and updates the scrollbar.</summary>
    internal void Settle()
    {
        if (!Vertical || Content == null)
            return;
        // The setter limits the offset to the content's current height.
        Offset = Offset;
        if (Bar is not { } shown)
            return;
        shown.WorldObject.Active = Longest > 0.01f;
        shown.Scroll = this;
        shown.Show(Longest > 0 ? Offset / Longest : 0, View.Size.Y / MathF.Max(1, Content.Size.Y));
    }

    void IDrag.WhenDragged(PointerEvent pointer)
    {
        if (Vertical && DragScrolls)
            // Measures the movement in the object's own units, since the object may be inside a scaled box.
            Offset += View.FromScreen(pointer.Position).Y - View.FromScreen(pointer.Position - pointer.Delta).Y;
    }

    void IScroll.WhenScrolled(PointerEvent pointer)
    {
        if (Vertical && WheelScrolls)
            Offset -= pointer.Scroll * Speed;
    }
}
