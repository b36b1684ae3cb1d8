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
            manager.playMusic(track, false);
            return;
        }
        SinkMenus();
        if (GameData.getInstance().isSoundOn != 0)
            Sink();
        else if (!Tarv.Music.IsPlaying(clipID))
            Tarv.Music[0].FadeTo(clipID, FadingSeconds, EaseType.Linear);
    }

    /// <summary>Lets the menus' music fade away; wherever it plays next it begins anew.</summary>
    public static void SinkMenus()
    {
        var manager = GameManager.getInstance();
        if (manager.bgMusic.Alive() is { } music)
            Tweens.Value(music, music.Volume, 0, FadingSeconds, volume => music.Volume = volume, realTime: true).Then(() => music.Stop());
        manager.musicName = "";
    }

    /// <summary>Lets the project's own music fade away.</summary>
    public static void Sink()
    {
        if (Tarv.Initialized)
            Tarv.Music[0].FadeOut(FadingSeconds, EaseType.Linear);
    }
}
