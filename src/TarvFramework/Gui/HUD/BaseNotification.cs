using Halden;

namespace TarvFramework;

/// <summary>A sound and a box that tell the player of something for a while.</summary>
public abstract class BaseNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;

    /// <summary>A factor of the game's own.</summary>
    public float volume = 1;

    /// <summary>Opens the box.</summary>
    public bool show;

    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text;

    protected BaseNotification(string text = "%n") => this.text = PerLanguage.Text(text);

    /// <summary>Nothing is to be heard or seen of it otherwise.</summary>
    protected bool IsOn => playSound || show;
}
