using Halden;

/// <summary>
/// Attached to a button: plays a click, unless the button's action has just played a sound itself. The
/// button is silent while this component is switched off.
/// </summary>
public class ClickSound : Script
{
    // Subscribes even while the button is inactive, because a click may close the button's panel before Sound is called.
    protected override void WhenCreated() => WorldObject.Get<CanvasButton>()?.Clicked += Sound;

    private void Sound()
    {
        var manager = GameManager.getInstance();
        // A pause that begins because the player has turned to another window is silent.
        if (Enabled && manager.LastEffect != Clock.Frame && !Input.IsAway)
            manager.playSfx("click");
    }
}
