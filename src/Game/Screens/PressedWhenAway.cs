using Halden;

/// <summary>On the button of a pause: clicks it for a player who has turned to something else.</summary>
public class PressedWhenAway : Script
{
    protected override void EveryFrame()
    {
        if (Input.IsAway && WorldObject.Get<CanvasButton>() is { IsInteractable: true } button)
            button.Click();
    }
}
