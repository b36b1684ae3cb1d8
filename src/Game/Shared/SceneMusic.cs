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
        manager.stopBGMusic();
        if (GameData.getInstance().isSoundOn != 0)
            Sink();
        else if (!Tarv.Music.IsPlaying(clipID))
            Tarv.Music[0].FadeTo(clipID, FadingSeconds, EaseType.Linear);
    }

    /// <summary>Lets the project's own music fade away.</summary>
    public static void Sink()
    {
        if (Tarv.Initialized)
            Tarv.Music[0].FadeOut(FadingSeconds, EaseType.Linear);
    }
}
