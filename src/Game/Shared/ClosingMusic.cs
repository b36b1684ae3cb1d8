using Halden;

/// <summary>The end of a fight: its music sinks and gives way to a short piece.</summary>
public static class ClosingMusic
{
    private const float SinkingSeconds = 0.7f;

    /// <param name="piece">"victory" or "defeat".</param>
    public static void Play(string piece)
    {
        var manager = GameManager.getInstance();
        if (manager.bgMusic.Alive() is { } music)
            Tweens.Value(music, music.Volume, 0, SinkingSeconds, volume => music.Volume = volume, realTime: true).Then(() => music.Stop());
        SceneMusic.Sink();
        // Whatever comes next begins its own music anew.
        manager.musicName = "";
        if (GameData.getInstance().isSoundOn == 0 && manager.music.Alive()?.Get<musicScript>() is { } player)
            player.PlayAudioClip(Assets.Load<SoundClip>($"Music/{piece}.ogg"), false);
    }
}
