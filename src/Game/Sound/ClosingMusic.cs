using System.Collections.Generic;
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

    /// <summary>Who still reads the result when the piece is over hears the menus' quiet one. The scene that starts this ends it, too.</summary>
    public static IEnumerator<Wait> GoOn()
    {
        const float longest = 8;
        yield return Wait.Seconds(longest);
        GameManager.getInstance().playMusic("bgmusic", false);
    }
}
