using System;

namespace Halden;

public sealed class CanvasButton : CanvasControl
{
    [Stored] private EventBinding[] whenClicked = [];

    /// <summary>What code wants to hear. Assigning none takes all of it away; what a file has tied to the button stays.</summary>
    public Action? Clicked { get; set; }

    /// <summary>Does what a click does, also while the button doesn't react to pointers.</summary>
    public void Click()
    {
        EventBinding.Call(whenClicked, this, null);
        Clicked.Tell();
    }

    protected private override void Use() => Click();
}
