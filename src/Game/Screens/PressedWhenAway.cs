using Halden;

/// <summary>Attached to the pause button: clicks the button when the player has turned to another window.</summary>
public class PressedWhenAway : Script
{
    protected override void EveryFrame()
    {
        if (Input.IsAway && WorldObject.Get<CanvasButton>() is { IsInteractable: true } button)
            button.Click();
    }
}
