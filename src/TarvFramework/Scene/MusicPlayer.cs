using Halden;

namespace TarvFramework;

[MenuPath("Tarv Framework/Events/Music Player"), SceneIcon("MusicPlayer.psd")]
public class MusicPlayer : BaseInteraction
{
    /// <summary>The music channel. Pieces of music on different channels can play at the same time.</summary>
    public int channel;
    [TarvEditorInfo(TarvDataType.MusicClip)] public int musicID;
    public MusicPlayType playType;

    /// <summary>How long the music fades in or out, in seconds.</summary>
    public float fadeTime = 1;
    public EaseType interpolate;

    public override InteractionType Type => InteractionType.MusicPlayer;

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        new PlayMusic { channel = channel, type = playType, id = musicID, fade = fadeTime, interpolation = interpolate }.Play();
        SetVariables();
        FinishRun();
    }
}
