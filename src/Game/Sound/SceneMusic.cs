using Halden;
using TarvFramework;

/// <summary>The music of a scene; it goes on while the next scene has the same.</summary>
public class SceneMusic : Script
{
    private const float FadingSeconds = 0.7f;

    /// <summary>A music clip of the project, or else what <see cref="GameManager.playMusic"/> takes.</summary>
    public string track = "bgmusic";

    protected override void WhenStarted()
    {
        var manager = GameManager.getInstance();
        if (!Tarv.Initialized || System.Array.FindIndex(Tarv.MusicClips.data, clip => clip.name == track) is not (>= 0 and var clipID))
        {
            Sink();
            SinkMenus(except: track);
            manager.playMusic(track, false);
            return;
        }
        SinkMenus();
        if (GameData.getInstance().isSoundOn != 0)
            Sink();
        else if (!Tarv.Music.IsPlaying(clipID))
            Tarv.Music[0].FadeTo(clipID, FadingSeconds, EaseType.Linear);
    }

    /// <summary>Lets the menus' music fade away, and what plays at a fight's end. Wherever it plays next it begins anew.</summary>
    /// <param name="except">The piece that goes on.</param>
    public static void SinkMenus(string except = "")
    {
        var manager = GameManager.getInstance();
        foreach (var source in manager.music.Alive()?.AllInChildren<SoundSource>() ?? [])
            if (source.IsPlaying && source.Group == Loudness.Music && source.Clip?.Name != except)
                Tweens.Value(source, source.Volume, 0, FadingSeconds, volume => source.Volume = volume, realTime: true).Then(source.Stop);
        if (manager.musicName != except)
            manager.musicName = "";
    }

    /// <summary>Lets the project's own music fade away.</summary>
    public static void Sink()
    {
        if (Tarv.Initialized)
            Tarv.Music[0].FadeOut(FadingSeconds, EaseType.Linear);
    }
}
