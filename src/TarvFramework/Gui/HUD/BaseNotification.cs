using System;
using Halden;

namespace TarvFramework;

/// <summary>A notification for the player: a sound, and a box that stays for a while.</summary>
public abstract class BaseNotification : BaseData
{
    /// <summary>Whether the notification plays a sound.</summary>
    public bool playSound;
    public SoundClip? audioClip;

    /// <summary>The sound's volume, from 0 to 1.</summary>
    public float volume = 1;

    /// <summary>Whether to show a text in a GUI box. Otherwise there is only the sound.</summary>
    public bool show;

    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>How long the text is shown, in seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[]? title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text;

    protected BaseNotification(string text = "%n") => this.text = PerLanguage.Text(text);

    /// <summary>Whether the notification does anything at all.</summary>
    protected bool IsOn => playSound || show;

    /// <summary>
    /// Plays the sound and shows the text, with the portrait of <paramref name="about"/>. If
    /// <paramref name="about"/> is null, only plays the sound.
    /// </summary>
    /// <param name="fill">Returns text with its codes replaced. Called for the notification's text and for its title.</param>
    protected void Show(IShortcut? about, Func<string, string> fill) => Show(about == null ? null : about.GetPortrait, fill);

    /// <param name="getPortrait">Returns the portrait of a given type. Null for a notification that only plays its sound.</param>
    protected void Show(Func<int, IPortrait?>? getPortrait, Func<string, string> fill)
    {
        if (Begin(getPortrait, fill) is { } box)
            Tarv.GUI.InventoryNotification = box;
    }

    /// <summary>Plays the sound and creates the box, which the caller has to show. Returns null if there is no box to show.</summary>
    protected GUIBox? Begin(Func<int, IPortrait?>? getPortrait, Func<string, string> fill)
    {
        if (playSound)
            MenuAudioClips.Play(audioClip, volume);
        return getPortrait == null || !show ? null : Tarv.GUI.CreateInfoBox(
            fill(text.Spoken()), useTitle ? fill(title.Spoken()) : "", guiBoxID, visibleTime, showPortrait ? getPortrait(portraitTypeID) : null);
    }
}
