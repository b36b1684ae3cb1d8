using Halden;
using TarvFramework;

/// <summary>
/// Keeps the game's own sounds as loud as the player has set them, and silent where he has switched them off. What the framework
/// plays is made softer by itself, so that its sounds only need the switch; its music ends with it.
/// </summary>
public class Loudness : Script
{
    public static SoundGroup? Effects => Assets.Resource<SoundGroup>("effects");

    public static SoundGroup? Music => Assets.Resource<SoundGroup>("music");

    /// <summary>Of menus and events.</summary>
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
