using Halden;
using TarvFramework;

/// <summary>A screen that comes out of the dark and leaves into it.</summary>
public abstract class FadingScreen : Script
{
    /// <summary>Black over everything; switched on only while it fades.</summary>
    public CanvasImage? mask;

    /// <summary>Held while nobody can see the menu through which keys and gamepad would lead.</summary>
    private Held? blind;

    /// <summary>The event system that is held, and whether it navigated before.</summary>
    private EventSystem? events;
    private bool navigated;

    /// <summary>It comes out of the dark just now, or leaves into it.</summary>
    protected bool IsDark => mask.IsAlive() && mask.WorldObject.Active;

    /// <summary>Out of the dark.</summary>
    protected void fadeOut()
    {
        stayDark();
        Tweens.Value(WorldObject, 1, 0, 1, OnUpdateTween, realTime: true).Then(fadeOutOver);
    }

    /// <summary>Nobody sees this screen: it leads on by itself.</summary>
    protected void stayDark()
    {
        if (!mask.IsAlive())
            return;
        mask.WorldObject.Active = true;
        mask.Color = Color.Black;
        // An impatient click on the screen before would hit what nobody can see yet.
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
        // A panel that has opened meanwhile has its keys already.
        else if (navigated)
            events.Alive()?.Navigates = true;
    }

    /// <summary>Into the dark and on to a scene, unless a fade is on its way.</summary>
    protected void fadeIn(string sceneName)
    {
        if (!mask.IsAlive() || IsDark)
            return;
        if (!Scenes.Exists(sceneName))
        {
            // Told now: behind the dark there would be nothing to come back to.
            EngineLog.Error($"There is no scene \"{sceneName}\".");
            return;
        }
        // What lies above the dark goes at once.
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

    /// <summary>Behind the dark.</summary>
    protected virtual void GoOnWith(string scene) => Scenes.Load(scene);

    private void fadeOutOver()
    {
        blind?.GiveBack();
        if (mask.IsAlive())
            mask.WorldObject.Active = false;
    }
}
