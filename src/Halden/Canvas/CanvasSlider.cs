using System;
using System.Numerics;

namespace Halden;

/// <summary>A slider: sets a value between a minimum on the left and a maximum on the right.</summary>
public sealed class CanvasSlider : CanvasControl, IPossibleDrag, IDrag
{
    [Stored] private float min, max = 1, value;
    [Stored] private bool wholeNumbers;
    [Stored] private RectLayout? fill, handle;
    [Stored] private EventBinding[] whenChanged = [];

    /// <summary>
    /// Called with the new value when it has changed. Setting this to null removes the handlers that code has
    /// added, but not the methods that a scene file binds.
    /// </summary>
    public Action<float>? Changed { get; set; }

    public float Min { get => min; set { min = value; Value = this.value; } }
    public float Max { get => max; set { max = value; Value = this.value; } }
    public bool WholeNumbers { get => wholeNumbers; set { wholeNumbers = value; Value = this.value; } }

    /// <summary>
    /// The value, always kept between <see cref="Min"/> and <see cref="Max"/>. <see cref="Changed"/> is
    /// called after every change, even one made by code.
    /// </summary>
    public float Value
    {
        get => value;
        set
        {
            // Health bars produce NaN if they divide by a maximum health of 0.
            if (float.IsNaN(value))
                value = min;
            if (wholeNumbers)
                value = MathF.Round(value);
            value = MathF.Max(min, MathF.Min(max, value));
            var changes = value != this.value;
            this.value = value;
            Show();
            if (!changes)
                return;
            EventBinding.Call(whenChanged, this, value);
            Changed.Tell(value);
        }
    }

    /// <summary>The bar that stretches from the left end to the value.</summary>
    public RectLayout? Fill { get => fill; set { fill = value; Show(); } }

    /// <summary>The handle, whose position shows the value.</summary>
    public RectLayout? Handle { get => handle; set { handle = value; Show(); } }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        Show();
    }

    protected private override void Press(PointerEvent pointer) => Follow(pointer);

    void IPossibleDrag.WhenDragIsPossible(PointerEvent pointer) => pointer.UseDragThreshold = false;

    void IDrag.WhenDragged(PointerEvent pointer)
    {
        if (pointer.Button == PointerButton.Left && IsInteractable)
            Follow(pointer);
    }

    protected private override bool Push(Vector2 direction)
    {
        if (direction.X == 0)
            return false;
        Value += direction.X * (wholeNumbers ? 1 : (max - min) / 10);
        return true;
    }

    private void Follow(PointerEvent pointer)
    {
        var track = handle.IsAlive() ? handle.Transform.Parent?.WorldObject.Get<RectLayout>() : null;
        Value = min + (max - min) * (track ?? WorldObject.GetOrAdd<RectLayout>()).ShareAt(pointer.Position).X;
    }

    private void Show()
    {
        var share = max > min ? (value - min) / (max - min) : 0;
        if (fill.IsAlive())
            fill.AnchorMax = fill.AnchorMax with { X = share };
        if (!handle.IsAlive())
            return;
        handle.AnchorMin = handle.AnchorMin with { X = share };
        handle.AnchorMax = handle.AnchorMax with { X = share };
    }
}
