using Halden;
using TarvFramework;

/// <summary>
/// Attached to a continuous sound: silences it during every pause, even if only the framework's game is paused and the
/// clock continues. At other times, the volume is always 1.
/// </summary>
public class PausedSound : Script
{
    private SoundSource? source;

    protected override void WhenCreated() => source = WorldObject.Get<SoundSource>();

    protected override void LateInFrame() => source.Alive()?.Volume = Clock.Scale == 0 || Tarv.Initialized && Tarv.Game.Paused ? 0 : 1;
}
