using System;
using Halden;

namespace TarvFramework;

/// <summary>A sound and a box that tell the player of something for a while.</summary>
public abstract class BaseNotification : BaseData
{
    /// <summary>Whether the notification comes with a sound.</summary>
    public bool playSound;
    public SoundClip? audioClip;

    /// <summary>How loud the sound is, from 0 to 1.</summary>
    public float volume = 1;

    /// <summary>Shows a text in a GUI box; without this there is only the sound.</summary>
    public bool show;

    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds for which the text stays.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text;

    protected BaseNotification(string text = "%n") => this.text = PerLanguage.Text(text);

    /// <summary>Nothing is to be heard or seen of it otherwise.</summary>
    protected bool IsOn => playSound || show;

    /// <summary>Tells of something in the line of the inventory's boxes. Without a thing to tell of, only the sound is heard.</summary>
    /// <param name="fill">Puts the codes into text and title.</param>
    protected void Show(IShortcut? about, Func<string, string> fill) => Show(about == null ? null : about.GetPortrait, fill);

    /// <param name="getPortrait">Of what it tells of, by its type.</param>
    protected void Show(Func<int, IPortrait?>? getPortrait, Func<string, string> fill)
    {
        if (Begin(getPortrait, fill) is { } box)
            Tarv.GUI.InventoryNotification = box;
    }

    /// <summary>Lets the sound be heard, and makes the box for whoever has a place for it; none where none is to be shown.</summary>
    protected GUIBox? Begin(Func<int, IPortrait?>? getPortrait, Func<string, string> fill)
    {
        if (playSound)
            MenuAudioClips.Play(audioClip, volume);
        return getPortrait == null || !show ? null : Tarv.GUI.CreateInfoBox(
            fill(text.Spoken()), useTitle ? fill(title.Spoken()) : "", guiBoxID, visibleTime, showPortrait ? getPortrait(portraitTypeID) : null);
    }
}
