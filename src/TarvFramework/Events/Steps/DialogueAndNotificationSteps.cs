/*
 * Holds the settings of event steps that show or close dialogues and notifications. Each class is
 * a set of public fields whose initialisers give a new step its starting values. TarvEditorInfo
 * and TarvEditorArray attributes tie plain IDs and string arrays to a kind of framework data, such
 * as a GUI box or a language. The steps share no state, so a default changed in one class leaves
 * the others as they are. Settings of a nullable type start as null, whereas the other object
 * settings start with an instance.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Bestiary Dialogue")]
public class BestiaryDialogueStep : BaseEventStep
{
    public BestiaryEventChoice dialogue = new();
    public bool useObject;
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// Starts as null, unlike usedObject and entryInfo beside it, so code that reads it must allow
    /// for a step in which no entry has been set.
    /// </summary>
    public BestiaryLearnSetting? entry;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showOkButton;
    public bool showCancelButton;
    public bool atCombatantObject;
    public string childName = "";
    public bool showPortrait;
    public int portraitType;
    public BaseCombatantInformationDisplay entryInfo = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Combatant Selection Dialogue")]
public class CombatantSelectionDialogueStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public bool canCancel;
    public CombatantSelectionDialogueType type;
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public EventObjectSetting usedObject = new();
}

[TarvEditorHelp("Show Dialogue")]
public class ShowDialogueStep : BaseEventStep
{
    public DialogueChoice dialogue = new();
    public DialogueType type;
    /// <summary>
    /// Independent of wait: a new step starts with waitClose on and wait off, and each can be
    /// changed without the other.
    /// </summary>
    public bool waitClose = true;
    public bool wait;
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
    public PortraitPosition? portraitPosition;
    public bool useTitle;
    /// <summary>
    /// Starts without any element, whereas message starts with an empty text for each language.
    /// Reading title[0] therefore fails until the array has been filled.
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
    /// Needs its initialiser, because an int field would otherwise start at 0, and 0 is also a
    /// valid index.
    /// </summary>
    public int cancelNext = -1;
    public EventInteger? defaultSelection;
    public TitleHeaderTexts? headerTexts;
    /// <summary>
    /// Starts empty instead of null, so its Length can be read in a new step, but there is no
    /// element 0 until an option is added.
    /// </summary>
    public ChoiceOption[] choiceOption = [];
    public bool blockAccept;
    public bool afterAudio;

    /// <summary>Seconds.</summary>
    public EventFloat? time;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Show Notification")]
public class ShowNotificationStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool showNumber;
    public bool allSame = true;
    /// <summary>
    /// Null in a new step, which matches showNumber being off at first. Turning showNumber on
    /// doesn't create a value.
    /// </summary>
    public EventInteger? value;
    public DisplayTextSettings textSettings = new(); // TODO starts as: created with "" for each language

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Value Input Dialogue")]
public class ValueInputDialogueStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    /// <summary>
    /// Starts as true although fromObject starts as null, so the flag alone doesn't prove that
    /// there is an object setting to read.
    /// </summary>
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public ValueInputChoice dialogue = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Close All Dialogues")]
public class CloseAllDialoguesStep : BaseEventStep
{
    public override void SetData(DataObject data)
    {
        // The base class takes in the data first; this step declares no fields of its own that
        // would need filling.
        base.SetData(data);
        // TODO older data: fieldName
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
