using Halden;
using TarvFramework;

/// <summary>
/// Applies the player's volumes to the game's own music and sounds. The sounds of menus and events already get their volume from the
/// framework. This class silences them only while the player has switched sounds off.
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

    /// <summary>
    /// Turns the title's switches on again, and sets the volume to 0 for each one that was off. Players can't reach these switches on the
    /// journey, but the journal lets them change the volumes.
    /// </summary>
    public static void ReplaceSwitches()
    {
        var data = GameData.getInstance();
        if (data.isSoundOn != 0)
            Tarv.Game.MusicVolume = 0;
        if (data.isSfxOn != 0)
            Tarv.Game.SoundVolume = 0;
        data.isSoundOn = data.isSfxOn = 0;
        Preferences.SetInt("sound", 0);
        Preferences.SetInt("sfx", 0);
        Preferences.Flush();
    }

    private static void Set()
    {
        var isOn = GameData.getInstance().isSfxOn == 0 ? 1 : 0;
        var (music, sounds) = Tarv.Initialized ? (Tarv.Game.MusicVolume, Tarv.Game.SoundVolume) : (1, 1);
        Music.Alive()?.volume = music;
        Effects.Alive()?.volume = isOn * sounds;
        Told.Alive()?.volume = isOn;
    }
}
