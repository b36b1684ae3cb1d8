using Halden;

/// <summary>Clicks its button by a key or a button of the gamepad.</summary>
public class KeyShortcut : Script
{
    public Key key;

    /// <summary>The gamepad's, by name.</summary>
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
