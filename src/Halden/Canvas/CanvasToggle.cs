using System;

namespace Halden;

public sealed class CanvasToggle : CanvasControl
{
    [Stored] private bool isOn;
    [Stored] private CanvasElement? mark;
    [Stored] private EventBinding[] whenChanged = [];

    /// <summary>
    /// Called with the new state when the toggle has changed, in addition to the methods that a scene file binds to the toggle.
    /// </summary>
    public Action<bool>? Changed { get; set; }

    /// <summary>Whether the toggle is on. <see cref="Changed"/> is called after every change, even one made by code.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            ShowMark();
            EventBinding.Call(whenChanged, this, value);
            Changed.Tell(value);
        }
    }

    /// <summary>The tick or other element that only shows while the toggle is on.</summary>
    public CanvasElement? Mark
    {
        get => mark;
        set { mark = value; ShowMark(); }
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        ShowMark();
    }

    protected private override void Use() => IsOn = !IsOn;

    private void ShowMark()
    {
        if (mark.IsAlive())
            mark.Enabled = isOn;
    }
}
