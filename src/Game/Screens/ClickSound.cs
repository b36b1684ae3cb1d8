using Halden;

/// <summary>Attached to a button: lets it click, unless what it does has already been heard. Switched off, the button is silent.</summary>
public class ClickSound : Script
{
    // Not only while the button is active: a click may close its panel before this one is called.
    protected override void WhenCreated() => WorldObject.Get<CanvasButton>()?.Clicked += Sound;

    private void Sound()
    {
        var manager = GameManager.getInstance();
        // A pause that begins because the player has turned to another window is silent.
        if (Enabled && manager.LastEffect != Clock.Frame && !Input.IsAway)
            manager.playSfx("click");
    }
}
