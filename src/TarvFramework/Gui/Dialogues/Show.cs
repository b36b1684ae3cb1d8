/*
 * Keeps the settings of a dialogue as plain public fields of Show, with DialogueType as the choice
 * of its kind. Show neither checks nor combines its fields, so whoever reads them has to handle
 * nulls, empty arrays and switches that disagree with the values beside them. DialogueChoice is a
 * separate type that takes the callbacks of a GUIBox through IChoice.
 */
using System;
using System.Numerics;

namespace TarvFramework;

public class DialogueChoice : BaseData, IChoice, IChoiceSimple
{
    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();
}

public class Show : BaseData
{
    public DialogueType type;
    /// <summary>
    /// Starts as true, like stopAudio. The other switches start as false, so a new object has its
    /// optional parts turned off.
    /// </summary>
    public bool waitClose = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public StringValue? queuedKey;
    public bool useSpeaker;
    public int actorID;
    public bool atActorPosition;
    public string posChildName = "";
    public Vector2 posOff;
    public bool speakerName;
    public bool speakerPortrait;
    public int portraitType;
    public bool ownPortraitPosition;
    /// <summary>
    /// Null until set, whatever ownPortraitPosition says, since nothing here links the two.
    /// </summary>
    public PortraitPosition? portraitPosition;
    public bool useTitle;
    /// <summary>
    /// Starts with no entries, unlike message, so indexing it directly by language fails until
    /// texts are set.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useAudio;
    public int clipID;
    public bool stopAudio = true;
    public bool onSpeaker;
    public string childName = "";
    public PlayAudioSettings? audio;
    public bool allowCancel;
    /// <summary>
    /// Starts at −1 instead of the type's default, so that an unset value differs from 0.
    /// </summary>
    public int cancelNext = -1;
    public EventInteger? defaultSelection;
    public TitleHeaderTexts? headerTexts;
    /// <summary>
    /// Empty instead of null at first, so a loop over a new object's options runs zero times.
    /// </summary>
    public ChoiceOption[] choiceOption = [];
    public bool blockAccept;
    public bool afterAudio;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public bool wait;

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>
/// The numbers are explicit, so reordering the members doesn't change them. Renumbering would
/// change what a stored number means, for example 2 for AutoClose. A new Show begins with 0,
/// Message.
/// </summary>
public enum DialogueType { Message = 0, Choice = 1, AutoClose = 2, QueuedNotification = 3 }
