using Halden;
using TarvFramework;

/// <summary>Base of screens that fade in from black, and fade to black when they lead to another scene.</summary>
public abstract class FadingScreen : Script
{
    /// <summary>A black image over the whole screen. It is active only while the screen is black or fading.</summary>
    public CanvasImage? mask;

    /// <summary>Keeps keys and gamepad from navigating a menu that nobody can see yet.</summary>
    private Held? blind;

    /// <summary>The event system, which ignores navigation keys while the screen is black.</summary>
    private EventSystem? events;

    /// <summary>
    /// Whether keys and gamepad could move the selection in menus before the fade. If so, they can do this again after the fade.
    /// </summary>
    private bool navigated;

    /// <summary>Whether the black image is switched on: the screen is black, or a fade is running.</summary>
    protected bool IsDark => mask.IsAlive() && mask.WorldObject.Active;

    /// <summary>Shows the screen by fading the black image out.</summary>
    protected void fadeOut()
    {
        stayDark();
        Tweens.Value(WorldObject, 1, 0, 1, OnUpdateTween, realTime: true).Then(fadeOutOver);
    }

    /// <summary>
    /// Makes the screen black immediately, and blocks clicks and navigation keys. Called directly by screens that
    /// only lead on to another one and must never be seen.
    /// </summary>
    protected void stayDark()
    {
        if (!mask.IsAlive())
            return;
        mask.WorldObject.Active = true;
        mask.Color = Color.Black;
        // Blocks clicks while the screen is still black. A click that was meant for the previous screen could hit a button that
        // nobody can see yet.
        mask.TakesRays = true;
        (blind ??= new(BlockKeys, this)).Set(true);
    }

    private void BlockKeys(bool on)
    {
        if (on)
        {
            events = EventSystem.Current;
            navigated = events.Navigates;
            events.Navigates = false;
        }
        // Switches the keyboard navigation on again if it was on before the fade. Otherwise its current state stays, since a
        // panel that has opened meanwhile may have switched it on.
        else if (navigated)
            events.Alive()?.Navigates = true;
    }

    /// <summary>
    /// Hides the screen by fading the black image in, and then loads a scene. Does
    /// nothing if the screen is already black or fading.
    /// </summary>
    protected void fadeIn(string sceneName)
    {
        if (!mask.IsAlive() || IsDark)
            return;
        if (!Scenes.Exists(sceneName))
        {
            // Reported before the fade, since the player couldn't come back from a black screen.
            EngineLog.Error($"There is no scene \"{sceneName}\".");
            return;
        }
        // The black image can't cover the framework's HUDs. Marking the scene as changing hides them.
        if (Tarv.Initialized)
            new Held(static on => Tarv.Control.SetChangingScene(on ? 1 : -1), this).Raise();
        mask.WorldObject.Active = true;
        mask.Color = Color.Black.WithAlpha(0);
        Tweens.Value(WorldObject, 0, 1, 1, OnUpdateTween, realTime: true).Then(() => GoOnWith(sceneName));
    }

    private void OnUpdateTween(float value)
    {
        if (mask.IsAlive())
            mask.Color = Color.Black.WithAlpha(value);
    }

    /// <summary>Loads the next scene. Called when the screen is black.</summary>
    protected virtual void GoOnWith(string scene) => Scenes.Load(scene);

    private void fadeOutOver()
    {
        blind?.GiveBack();
        if (mask.IsAlive())
            mask.WorldObject.Active = false;
    }
}
