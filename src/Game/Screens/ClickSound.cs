using Halden;

/// <summary>Attached to a button: plays a click, unless the button's action has just played a sound itself.</summary>
public class ClickSound : Script
{
    // The subscription never ends. If it ended when the button is hidden, a click that closes the button's panel would make no sound.
    protected override void WhenCreated() => WorldObject.Get<CanvasButton>()?.Clicked += Sound;

    private void Sound()
    {
        var manager = GameManager.getInstance();
        // When the player turns to another window, PressedWhenAway clicks the pause button. That click makes no sound.
        if (Enabled && manager.LastEffect != Clock.Frame && !Input.IsAway)
            manager.playSfx("click");
    }
}
