using System;

namespace Halden;

public sealed class CanvasButton : CanvasControl
{
    [Stored] private EventBinding[] whenClicked = [];

    /// <summary>
    /// Called when the button is clicked. Null removes the handlers that code has added, but not the methods that a scene file binds.
    /// </summary>
    public Action? Clicked { get; set; }

    /// <summary>Acts as if the button had been clicked, even while it doesn't react to pointers.</summary>
    public void Click()
    {
        EventBinding.Call(whenClicked, this, null);
        Clicked.Tell();
    }

    protected private override void Use() => Click();
}
