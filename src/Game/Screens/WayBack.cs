using Halden;

/// <summary>
/// Leads back to another scene when the player presses Escape or the gamepad's "Cancel" button, or when a button calls <see cref="Go"/>.
/// </summary>
public class WayBack : FadingScreen
{
    public string scene = "";

    /// <summary>Whether the screen fades in from black. False for a panel over a running scene.</summary>
    public bool begins = true;

    protected override void WhenStarted()
    {
        if (begins)
            fadeOut();
    }

    protected override void EveryFrame()
    {
        if (Input.ButtonDown("Cancel") && !IsBehindPanel)
            Go();
    }

    /// <summary>Whether another panel is open. Escape and "Cancel" then apply to that panel.</summary>
    private bool IsBehindPanel => World.Current.Find<KeyFocus>() is { } panel && panel.WorldObject != WorldObject;

    public void Go()
    {
        if (mask.IsAlive())
            fadeIn(scene);
        else
            Scenes.Load(scene);
    }
}
