using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>
/// What a dialogue is: a message, one with choices, one that closes by itself, or one that also waits behind others.
/// </summary>
public enum DialogueType { Message = 0, Choice = 1, AutoClose = 2, QueuedNotification = 3 }

/// <summary>A dialogue of an event. It tells the event at which step to go on.</summary>
public class DialogueChoice : BaseData, IChoice
{
    public DialogueType type;

    /// <summary>The event waits until the message has closed.</summary>
    public bool waitClose = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Notifications with the same key come one after another.</summary>
    public StringValue? queuedKey;

    /// <summary>One of the event's actors speaks; the fields up to the portrait's position are about it.</summary>
    public bool useSpeaker;
    public int actorID;

    /// <summary>The box stands at the actor, or at the child with this path.</summary>
    public bool atActorPosition;
    public string posChildName = "";
    public Vector2 posOff;
    public bool speakerName;
    public bool speakerPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>In the name box, unless the speaker's name stands there.</summary>
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useAudio;

    /// <summary>Among the event's clips.</summary>
    public int clipID;
    public bool stopAudio = true;
    public bool onSpeaker;
    public string childName = "";
    public PlayAudioSettings? audio;
    public bool allowCancel;

    /// <summary>The event's step after the dialogue was cancelled.</summary>
    public int cancelNext = -1;

    /// <summary>Counted among the choices that are shown.</summary>
    public EventInteger? defaultSelection;
    public TitleHeaderTexts? headerTexts;
    public ChoiceOption[] choiceOption = [];

    /// <summary>A message that closes by itself can't be closed by the player.</summary>
    public bool blockAccept;

    /// <summary>It closes when the clip ends.</summary>
    public bool afterAudio;

    /// <summary>Seconds until it closes.</summary>
    public EventFloat? time;

    /// <summary>The event waits until it has closed.</summary>
    public bool wait;

    /// <param name="next">The event's step after the dialogue, unless a choice leads elsewhere.</param>
    public void Show(BaseEvent baseEvent, int next) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => !blockAccept || type is DialogueType.Message or DialogueType.Choice;

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
