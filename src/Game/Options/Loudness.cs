using Halden;
using TarvFramework;

/// <summary>
/// Applies the player's volumes for music and sounds to the game's sound groups. A third group contains the sounds of
/// menus and events. It is only switched on or off here, because the framework already applies their volume. The framework
/// also stops its own music when music is switched off.
/// </summary>
public class Loudness : Script
{
    public static SoundGroup? Effects => Assets.Resource<SoundGroup>("effects");

    public static SoundGroup? Music => Assets.Resource<SoundGroup>("music");

    /// <summary>The group for sounds of menus and events.</summary>
    private static SoundGroup? Told => Assets.Resource<SoundGroup>("told");

    protected override void WhenStarted()
    {
        if (Tarv.Initialized)
            Tarv.Audio.Alive()?.Group = Told;
        Set();
    }

    protected override void EveryFrame() => Set();

    private static void Set()
    {
        var isOn = GameData.getInstance().isSfxOn == 0 ? 1 : 0;
        var (music, sounds) = Tarv.Initialized ? (Tarv.Game.MusicVolume, Tarv.Game.SoundVolume) : (1, 1);
        Music.Alive()?.volume = music;
        Effects.Alive()?.volume = isOn * sounds;
        Told.Alive()?.volume = isOn;
    }
}
