using System;

namespace Halden;

public sealed class CanvasButton : CanvasControl
{
    [Stored] private EventBinding[] whenClicked = [];

    /// <summary>
    /// Called when the button is used. Setting this to null removes the handlers that code has added,
    /// but not the methods that a scene file binds.
    /// </summary>
    public Action? Clicked { get; set; }

    /// <summary>Calls the button's handlers as if the player had clicked it, even while the button is disabled.</summary>
    public void Click()
    {
        EventBinding.Call(whenClicked, this, null);
        Clicked.Tell();
    }

    protected private override void Use() => Click();
}
