using Halden;

/// <summary>The end of a fight: its music sinks and gives way to a short piece.</summary>
public static class ClosingMusic
{
    /// <param name="piece">"victory" or "defeat".</param>
    public static void Play(string piece)
    {
        SceneMusic.SinkMenus();
        SceneMusic.Sink();
        if (GameData.getInstance().isSoundOn == 0 && GameManager.getInstance().music.Alive()?.Get<musicScript>() is { } player)
            player.PlayAudioClip(Assets.Load<SoundClip>($"Music/{piece}.ogg"), false, Loudness.Music);
    }
}
