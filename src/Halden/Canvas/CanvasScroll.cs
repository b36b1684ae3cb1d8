using System;

namespace Halden;

/// <summary>Moves a content that is higher than its own rectangle up and down.</summary>
public sealed class CanvasScroll : Component, IDrag, IScroll
{
    [field: Stored] public bool Vertical { get; set; } = true;

    /// <summary>Canvas units for one notch of the wheel.</summary>
    [field: Stored] public float Speed { get; set; } = 20;

    [field: Stored] public bool DragScrolls { get; set; } = true;
    [field: Stored] public bool WheelScrolls { get; set; } = true;

    /// <summary>Lies below this object and begins at its upper edge.</summary>
    [Living][field: Stored] public RectLayout? Content { get => field.Alive(); set; }

    /// <summary>Hides while the content fits.</summary>
    [Living][field: Stored] public CanvasScrollbar? Bar { get => field.Alive(); set; }

    /// <summary>How much of the content lies above the upper edge.</summary>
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

    /// <summary>The offset at which the content's end is seen.</summary>
    public float Longest => Content is { } moved ? MathF.Max(0, moved.Size.Y - View.Size.Y) : 0;

    private RectLayout View => WorldObject.GetOrAdd<RectLayout>();

    internal override void SwitchedOn() => World.Canvas.Scrolls.Add(this);

    internal override void SwitchedOff() => World.Canvas.Scrolls.Remove(this);

    /// <summary>Keeps the content in view and the scrollbar in step with it.</summary>
    internal void Settle()
    {
        if (!Vertical || Content == null)
            return;
        // Brings a content that has shrunk back into view.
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
            // Through the own place, since the box around it may be scaled.
            Offset += View.FromScreen(pointer.Position).Y - View.FromScreen(pointer.Position - pointer.Delta).Y;
    }

    void IScroll.WhenScrolled(PointerEvent pointer)
    {
        if (Vertical && WheelScrolls)
            Offset -= pointer.Scroll * Speed;
    }
}
