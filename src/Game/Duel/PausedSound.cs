using Halden;
using TarvFramework;

/// <summary>
/// Attached to a long sound: holds and silences it during every pause, even if only the framework's game is paused and the
/// clock continues, and while the player leaves the scene. At other times, the volume is always 1.
/// </summary>
public class PausedSound : Script
{
    private SoundSource? source;

    protected override void WhenCreated() => source = WorldObject.Get<SoundSource>();

    protected override void LateInFrame()
    {
        if (!source.IsAlive())
            return;
        var isPaused = Clock.Scale == 0 || Tarv.Initialized && (Tarv.Game.Paused || Tarv.Control.ChangingScene);
        // Other scripts may start the sound again during the pause, so it is silenced as well.
        source.Volume = isPaused ? 0 : 1;
        if (isPaused)
            source.Pause();
        else
            source.Resume();
    }
}
