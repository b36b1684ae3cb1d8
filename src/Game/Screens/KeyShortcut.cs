using Halden;

/// <summary>Attached to a button: clicks it when a key or a gamepad button is pressed.</summary>
public class KeyShortcut : Script
{
    public Key key;

    /// <summary>The name of the gamepad button.</summary>
    public string button = "";

    private int since;

    protected override void WhenEnabled() => since = Clock.Frame;

    protected override void EveryFrame()
    {
        // The press that opens a panel must not close it again.
        if (Clock.Frame > since && (Input.KeyDown(key) || Input.ButtonDown(button))
            && WorldObject.Get<CanvasButton>() is { IsInteractable: true } control)
            control.Click();
    }
}
