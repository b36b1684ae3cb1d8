using Halden;
using TarvFramework;

/// <summary>Plays the music of a scene. If the previous scene had the same music, the music continues without a break.</summary>
public class SceneMusic : Script
{
    private const float FadingSeconds = 0.7f;

    /// <summary>
    /// The name of the scene's music. If the project has no music clip with this name,
    /// <see cref="GameManager.playMusic"/> plays the sound with this name instead.
    /// </summary>
    public string track = "bgmusic";

    /// <summary>The name of the music during fights in this scene; empty if the scene's music continues.</summary>
    public string fightTrack = "";

    /// <summary>The name of the music that was played last.</summary>
    private string playing = "";

    /// <summary>The time at which the last fade ends, in seconds of real time.</summary>
    private double fadesUntil;

    /// <summary>
    /// The name of the music that belongs to this moment. The music of a fight ends when the fight is decided, before players read the result.
    /// </summary>
    private string Current => fightTrack != "" && Tarv.Initialized && Tarv.Control.InBattle && !Tarv.Battle.BattleEnd ? fightTrack : track;

    protected override void WhenStarted() => Play(FadingSeconds);

    protected override void EveryFrame()
    {
        // During a fade, another one would cut off the music that is fading out.
        if (playing != Current && Clock.ExactRealNow >= fadesUntil)
            Play(FadingSeconds);
    }

    /// <summary>Fades the scene's music in. Does nothing if it is already playing, unless it is fading out.</summary>
    public void Play(float seconds)
    {
        playing = Current;
        fadesUntil = Clock.ExactRealNow + seconds;
        var manager = GameManager.getInstance();
        if (!Tarv.Initialized || System.Array.FindIndex(Tarv.MusicClips.data, clip => clip.name == playing) is not (>= 0 and var clipID))
        {
            Sink();
            SinkMenus(except: playing);
            manager.playMusic(playing, false);
            return;
        }
        SinkMenus();
        if (GameData.getInstance().isSoundOn != 0)
            Sink();
        else
            Tarv.Music[0].FadeTo(clipID, seconds, EaseType.Linear);
    }

    /// <summary>
    /// Fades out the music of the menus, and the music that is played after a fight. All of it starts
    /// from the beginning when it is played again.
    /// </summary>
    /// <param name="except">The name of a piece that keeps playing; empty for none.</param>
    public static void SinkMenus(string except = "")
    {
        var manager = GameManager.getInstance();
        foreach (var source in manager.music.Alive()?.AllInChildren<SoundSource>() ?? [])
            if (source.IsPlaying && source.Group == Loudness.Music && source.Clip?.Name != except)
                Tweens.Value(source, source.Volume, 0, FadingSeconds, volume => source.Volume = volume, realTime: true).Then(source.Stop);
        if (manager.musicName != except)
            manager.musicName = "";
    }

    /// <summary>
    /// Fades out the music clip that the framework plays. Music that <see cref="GameManager.playMusic"/> has started continues.
    /// </summary>
    public static void Sink()
    {
        if (Tarv.Initialized)
            Tarv.Music[0].FadeOut(FadingSeconds, EaseType.Linear);
    }
}
