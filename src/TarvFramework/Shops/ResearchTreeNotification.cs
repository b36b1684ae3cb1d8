/*
 * Holds the settings for telling the player about research: lines for the console, and
 * notifications with an optional sound, portrait and title. ResearchTreeSetting keeps a separate
 * instance for each occasion, such as start, cancel and finish, so each can have its own text and
 * box.
 */
using System;
using Halden;

namespace TarvFramework;

public class ConsoleTextResearchItem : BaseData
{
    /// <summary>
    /// Console texts start enabled, while the notifications below start with both show and
    /// playSound off.
    /// </summary>
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    public void Print(Combatant combatant, ResearchItem researchItem) => throw new NotImplementedException();
}

/// <summary>
/// Sound and box have separate switches, so either can be used without the other.
/// </summary>
public class ResearchTreeNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    public string[] title = [];
    /// <summary>
    /// Starts as the code "%n" for each language, which stands for the tree, so a new notification
    /// isn't blank. The title above starts as an empty array instead.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public void Show(Combatant user, ResearchTree researchTree) => throw new NotImplementedException();

    public void ShowResearchCanceled(Combatant user, IShortcut item) => throw new NotImplementedException();

    public void ShowResearchFinished(Combatant user, IShortcut item) => throw new NotImplementedException();
}

/// <summary>
/// Carries the same options as the notification for trees, but Show takes a ResearchItem, so "%n"
/// in the default text stands for the item.
/// </summary>
public class ResearchItemNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public void Show(Combatant user, ResearchItem researchItem) => throw new NotImplementedException();
}
