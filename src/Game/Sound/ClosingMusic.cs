using System.Collections.Generic;
using Halden;

/// <summary>Fades out the music at the end of a fight, and plays a short closing piece instead.</summary>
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

    /// <summary>
    /// Waits until the closing piece is over, and then plays the quiet music of the menus. Run
    /// it as a routine of the scene, so that it ends with the scene.
    /// </summary>
    public static IEnumerator<Wait> GoOn()
    {
        const float longest = 8;
        yield return Wait.Seconds(longest);
        GameManager.getInstance().playMusic("bgmusic", false);
    }
}
