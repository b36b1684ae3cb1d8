using Halden;

/// <summary>Clicks its button by a key or a button of the gamepad.</summary>
public class KeyShortcut : Script
{
    public Key key;

    /// <summary>The gamepad's, by name.</summary>
    public string button = "";

    protected override void EveryFrame()
    {
        if ((Input.KeyDown(key) || Input.ButtonDown(button)) && WorldObject.Get<CanvasButton>() is { IsInteractable: true } control)
            control.Click();
    }
}
