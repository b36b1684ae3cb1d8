using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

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

    /// <summary>Added to the box's place on the screen.</summary>
    public Vector2 posOff;
    public bool speakerName;
    public bool speakerPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>In the name box, unless the speaker's name stands there.</summary>
    public bool useTitle;

    /// <summary>"%n" stands for the speaker.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useAudio;

    /// <summary>Among the event's clips.</summary>
    public int clipID;

    /// <summary>When the box closes.</summary>
    public bool stopAudio = true;

    /// <summary>Heard from where the speaker stands.</summary>
    public bool onSpeaker;

    /// <summary>Stored for older projects and read by nothing: the sound comes from the speaker itself.</summary>
    public string childName = "";
    public PlayAudioSettings? audio;

    /// <summary>Only for a dialogue with choices.</summary>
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

    private BaseEvent? baseEvent;
    private GUIBox? box;

    /// <summary>The event's step after the dialogue.</summary>
    private int next;
    private bool isCanceled;

    /// <summary>The options that are shown, and the one that was taken.</summary>
    private readonly List<ChoiceOption> shown = [];
    private ChoiceOption? taken;

    private readonly DialogueSpeaker speaker = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead(nameof(time), out float seconds))
            time = new() { type = NumberValueType.Value, value = seconds };
    }

    /// <param name="next">The event's step after the dialogue, unless a choice leads elsewhere.</param>
    public void Show(BaseEvent baseEvent, int next)
    {
        (this.baseEvent, this.next, isCanceled) = (baseEvent, next, false);
        speaker.Clear();
        Show();
    }

    public void Show()
    {
        if (baseEvent == null)
            return;
        var seconds = time?.GetValue(baseEvent) ?? 0;
        if (useAudio && speaker.Play(baseEvent, clipID, useSpeaker && onSpeaker ? actorID : null, audio) is { } length && afterAudio)
            seconds = length;
        var opened = box = Tarv.GUIBoxes.Create(guiBoxID);
        baseEvent.AddGUIBox(box);
        var choices = CreateChoices();
        if (ClosesItself)
            box.CloseAfter(seconds, !blockAccept);
        var text = TextHelper.ReplaceActorSpecials(message.Spoken(), baseEvent);
        if (outputToConsole && Tarv.Game.Console.Enabled)
            Tarv.Game.Console.AddLine(text, consoleTypeID);
        var portrait = useSpeaker && speakerPortrait ? baseEvent.GetActorPortrait(actorID, portraitType) : null;
        var name = DialogueSpeaker.GetTitle(baseEvent, useSpeaker ? actorID : null, speakerName, useTitle ? title : null);
        var content = new DialogueContent(text, name, choices, this, defaultSelection?.GetValue(baseEvent) ?? 0, portrait);
        box.Content = content;
        if (type == DialogueType.Choice)
            content.Header = headerTexts?.GetContent();
        if (useSpeaker && speakerPortrait && ownPortraitPosition)
            content.SetPortraitPosition(portraitPosition);
        if (useSpeaker && atActorPosition)
            speaker.Place(opened, baseEvent, actorID, posChildName, posOff);
        if (type == DialogueType.QueuedNotification)
            Tarv.GUI.EventNotification(queuedKey?.GetValue() ?? "", opened);
        else
            opened.InitIn();
        // Last: the event may go on at once to another dialogue, even to this one again.
        if (!WaitsForClosing)
            baseEvent.StepFinished(next);
    }

    private bool ClosesItself => type is DialogueType.AutoClose or DialogueType.QueuedNotification;

    private bool WaitsForClosing => type switch
    {
        DialogueType.Message => waitClose,
        DialogueType.Choice => true,
        DialogueType.AutoClose => wait,
        _ => false,
    };

    /// <summary>None for dialogues without choices; also where no option can be shown, since there is nothing to select.</summary>
    private ChoiceContent[]? CreateChoices()
    {
        shown.Clear();
        taken = null;
        if (type != DialogueType.Choice)
            return null;
        if (choiceOption.Length == 0)
            EngineLog.Warning("Warning: Choice dialogue without choices.");
        var choices = new List<ChoiceContent>();
        foreach (var option in choiceOption)
        {
            var isAvailable = option.Available(baseEvent!);
            if (!isAvailable && !option.showInactive)
                continue;
            var choice = option.GetContent(baseEvent!);
            choice.Active = isAvailable;
            choices.Add(choice);
            shown.Add(option);
        }
        return choices.Count == 0 ? null : [.. choices];
    }

    public string GetInfoText()
    {
        var text = message.Length > 0 ? message[0] : "";
        return useSpeaker && speakerName ? $"Actor {actorID}: {text}" : useTitle && title.Length > 0 ? $"{title[0]}: {text}" : text;
    }

    public bool ShowOKButton(GUIBox origin) => !blockAccept || !ClosesItself;

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin)
    {
        if (origin == box && baseEvent != null && speaker.IsLost)
            speaker.Place(origin, baseEvent, actorID, posChildName, posOff);
        return false;
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin == box && index >= 0 && index < shown.Count)
            taken = shown[index];
        origin.InitOut();
    }

    public void Canceled(GUIBox origin)
    {
        if (origin == box && (type != DialogueType.Choice || !allowCancel))
            return;
        if (origin == box)
        {
            origin.Audio.PlayCancel();
            isCanceled = true;
        }
        origin.InitOut();
    }

    public void Closed(GUIBox origin)
    {
        baseEvent?.RemoveGUIBox(origin);
        // An earlier box of a dialogue that was shown again continues nothing.
        if (origin != box || baseEvent == null)
            return;
        box = null;
        var step = isCanceled ? cancelNext : taken?.next ?? next;
        if (!isCanceled && taken is { addItem: true })
            taken.item.Add(Tarv.Game.ActiveGroup.Inventory, useChance: true, showNotification: true, showConsole: true);
        if (useAudio && stopAudio)
            speaker.Stop();
        if (WaitsForClosing)
            baseEvent.StepFinished(step);
    }
}
