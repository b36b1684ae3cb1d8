using System;

namespace Halden;

public sealed class CanvasToggle : CanvasControl
{
    [Stored] private bool isOn;
    [Stored] private CanvasElement? mark;
    [Stored] private EventBinding[] whenChanged = [];

    /// <summary>What code wants to hear. Assigning none takes all of it away; what a file has tied to the toggle stays.</summary>
    public Action<bool>? Changed { get; set; }

    /// <summary>Writing another value fires the event, whoever writes.</summary>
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

    /// <summary>Seen only while the toggle is on.</summary>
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
