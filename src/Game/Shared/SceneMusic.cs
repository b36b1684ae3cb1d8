using Halden;

/// <summary>The music of a scene; it goes on while the next scene has the same.</summary>
public class SceneMusic : Script
{
    /// <summary>As <see cref="GameManager.playMusic"/> takes it.</summary>
    public string track = "bgmusic";

    protected override void WhenStarted() => GameManager.getInstance().playMusic(track, false);
}
