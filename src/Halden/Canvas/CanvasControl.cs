using System;
using System.Numerics;

namespace Halden;

/// <summary>How a control shows that it is selected, pressed or disabled: not at all, or by its colour.</summary>
public enum ControlTint { None, Color }

/// <summary>Base class of everything on a canvas that can be used with pointers and keys.</summary>
public abstract class CanvasControl : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit,
    ISelect, IDeselect, INavigate, IAccept
{
    [Stored] private CanvasElement? target;
    private Tinting? tinting;
    private int pointersOver;
    private bool isHeld, isSelected;

    /// <summary>
    /// Whether the control itself may react to the player. Even if it may, a <see cref="CanvasBranch"/> on the
    /// control's object or on an ancestor can disable it.
    /// </summary>
    [field: Stored] public bool Interactable { get; set; } = true;

    [field: Stored] public ControlTint Tint { get; set; } = ControlTint.Color;
    [field: Stored] public Color NormalColor { get; set; } = Color.White;

    /// <summary>Tint while the control is selected or under a pointer.</summary>
    [field: Stored] public Color HighlightColor { get; set; } = new(1, 0.88f, 0.74f);
    [field: Stored] public Color PressedColor { get; set; } = new(0.78f, 0.78f, 0.78f);
    [field: Stored] public Color DisabledColor { get; set; } = new(0.78f, 0.78f, 0.78f, 0.5f);

    /// <summary>How long a change of colour takes, in seconds of real time.</summary>
    [field: Stored] public float FadeSeconds { get; set; } = 0.1f;

    /// <summary>The element that is tinted. Set this to null to tint the element on the control's own object.</summary>
    [Living] public CanvasElement? Target { get => target.Alive() ?? WorldObject.Get<CanvasElement>(); set => target = value; }

    /// <summary>Whether the control reacts to pointers and keys at the moment.</summary>
    public bool IsInteractable
    {
        get
        {
            for (var up = Transform; up != null && Interactable; up = up.Parent)
                if (up.WorldObject.Get<CanvasBranch>() is { Live: true, Interactable: false })
                    return false;
            return Interactable && Live;
        }
    }

    internal override void SwitchedOn()
    {
        tinting = new Tinting(this);
        World.Scheduler.Schedule(tinting);
        // Scheduled work begins in the next frame, but the control is already visible in this one.
        tinting.Run();
    }

    internal override void SwitchedOff()
    {
        tinting!.Cancelled = true;
        (pointersOver, isHeld, isSelected) = (0, false, false);
        // A disabled control must not stay selected, since it ignores the keys with which the player selects another control.
        if (!WorldObject.WillBeDestroyed && EventSystem.Current.Selected == WorldObject)
            EventSystem.Current.Selected = null;
    }

    void IPointerDown.WhenPointerDown(PointerEvent pointer)
    {
        if (pointer.Button != PointerButton.Left || !IsInteractable)
            return;
        isHeld = true;
        EventSystem.Current.Selected = WorldObject;
        Press(pointer);
    }

    void IPointerUp.WhenPointerUp(PointerEvent pointer) => isHeld &= pointer.Button != PointerButton.Left;

    void IPointerClick.WhenPointerClicks(PointerEvent pointer)
    {
        if (pointer.Button == PointerButton.Left && IsInteractable)
            Use();
    }

    void IAccept.Accept()
    {
        if (IsInteractable)
            Accept();
    }

    void IPointerEnter.WhenPointerEnters(PointerEvent pointer) => pointersOver++;

    void IPointerExit.WhenPointerLeaves(PointerEvent pointer) => pointersOver = Math.Max(0, pointersOver - 1);

    void ISelect.WhenSelected()
    {
        isSelected = true;
        Select();
    }

    void IDeselect.WhenDeselected()
    {
        isSelected = false;
        Deselect();
    }

    void INavigate.Navigate(Vector2 direction)
    {
        if (!Push(direction) && CanvasNeighbours.Find(this, direction) is { } next)
            EventSystem.Current.Selected = next.WorldObject;
    }

    /// <summary>
    /// Called when the left mouse button or a finger presses the control. Not called while the control doesn't react to input.
    /// </summary>
    protected private virtual void Press(PointerEvent pointer) { }

    /// <summary>
    /// Called when the control is clicked. Unless <see cref="Accept"/> is overridden, this is also called when the accept key
    /// is pressed while the control is selected.
    /// </summary>
    protected private virtual void Use() { }

    protected private virtual void Accept() => Use();

    protected private virtual void Select() { }

    protected private virtual void Deselect() { }

    /// <summary>
    /// Called when the player presses an arrow key or pushes the stick while the control is selected. Returns true if the control uses this
    /// itself. Otherwise the next control in that direction is selected.
    /// </summary>
    protected private virtual bool Push(Vector2 direction) => false;

    private Color ColorNow => !IsInteractable ? DisabledColor
        : isHeld ? PressedColor
        : pointersOver > 0 || isSelected ? HighlightColor
        : NormalColor;

    /// <summary>
    /// Fades <see cref="Target"/> to the colour for the control's current state. Sets the colour again every frame, since other scripts may
    /// multiply it by a tint later in the frame. Otherwise these tints would add up.
    /// </summary>
    private sealed class Tinting(CanvasControl control) : ScheduledWork
    {
        private Color from = control.ColorNow, shown = control.ColorNow, to = control.ColorNow;
        private float passed;

        protected internal override bool Run()
        {
            if (control.Tint == ControlTint.None || control.Target is not { } element)
                return false;
            var wanted = control.ColorNow;
            if (wanted != to)
                (from, to, passed) = (shown, wanted, 0);
            passed += Clock.RealDelta;
            shown = control.FadeSeconds > 0 ? Color.Lerp(from, to, passed / control.FadeSeconds) : to;
            element.Renderer.Color = shown;
            return false;
        }
    }
}
