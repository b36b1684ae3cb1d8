using Halden;

/// <summary>
/// Leads to the scene before by Escape, by the gamepad, and by a button that calls it; through the dark where it has a mask.
/// </summary>
public class WayBack : FadingScreen
{
    public string scene = "";

    /// <summary>Its screen comes out of the dark; a panel over a running scene doesn't.</summary>
    public bool begins = true;

    protected override void WhenStarted()
    {
        if (begins)
            fadeOut();
    }

    protected override void EveryFrame()
    {
        if ((Input.KeyDown(Key.Escape) || Input.ButtonDown("Cancel")) && !IsBehindPanel)
            Go();
    }

    /// <summary>An open panel takes the key for itself.</summary>
    private bool IsBehindPanel => World.Current.Find<KeyFocus>() is { } panel && panel.WorldObject != WorldObject;

    public void Go()
    {
        if (mask.IsAlive())
            fadeIn(scene);
        else
            Scenes.Load(scene);
    }
}
