using System;
using Halden;

/// <summary>
/// Attached to a button: draws a brush stroke behind the button's label while the button is selected by mouse, keys or gamepad.
/// </summary>
public class StrokeButton : Script, IPointerEnter, IPointerExit, ISelect, IDeselect
{
    /// <summary>How fast the stroke is drawn, in strokes per second.</summary>
    private const float Speed = 5;

    public CanvasImage? stroke;
    public CanvasElement? label;
    public Color ink = Color.FromHex("#1c1a1f");

    /// <summary>The colour of the label while the brush stroke is behind it.</summary>
    public Color onStroke = Color.FromHex("#fffaf0");

    private bool isUnderPointer, isSelected;
    private float drawn;

    protected override void WhenEnabled() => Show();

    protected override void WhenDisabled() => (isUnderPointer, isSelected, drawn) = (false, false, 0);

    protected override void EveryFrame()
    {
        var isReady = (isUnderPointer || isSelected) && WorldObject.Get<CanvasControl>() is { IsInteractable: true };
        // Selects the button to which the mouse is moved, so that the arrow keys continue from there. A mouse that
        // is still drawing a sword stroke selects nothing.
        if (isReady && isUnderPointer && !isSelected && EventSystem.Current.Navigates && Input.HasPointerMoved && !Input.MouseHeld(0))
            EventSystem.Current.Selected = WorldObject;
        // The selected button gets a stroke. In scenes where no button stays selected, such as fights, the one under the pointer gets it.
        var wanted = isReady && (EventSystem.Current.Navigates ? isSelected : isUnderPointer) ? 1 : 0;
        if (drawn == wanted)
            return;
        var step = Clock.RealDelta * Speed;
        drawn = wanted > drawn ? MathF.Min(1, drawn + step) : MathF.Max(0, drawn - step);
        Show();
    }

    void IPointerEnter.WhenPointerEnters(PointerEvent pointer) => isUnderPointer = true;

    void IPointerExit.WhenPointerLeaves(PointerEvent pointer) => isUnderPointer = false;

    void ISelect.WhenSelected() => isSelected = true;

    void IDeselect.WhenDeselected() => isSelected = false;

    private void Show()
    {
        if (stroke.IsAlive())
        {
            // Shows the part of the stroke that has been drawn, from its left end.
            stroke.Enabled = drawn > 0;
            stroke.Layout.AnchorMax = stroke.Layout.AnchorMax with { X = drawn };
            stroke.TextureArea = new(0, 0, drawn, 1);
        }
        if (label.IsAlive())
            label.Color = Color.Lerp(ink, onStroke, drawn);
    }
}
