using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// The kind of dialogue. "AutoClose" and "QueuedNotification" close automatically. A "QueuedNotification" only
/// opens when earlier ones with the same key have closed.
/// </summary>
public enum DialogueType { Message = 0, Choice = 1, AutoClose = 2, QueuedNotification = 3 }

/// <summary>A dialogue that an event shows. The player's answer decides with which step the event continues.</summary>
public class DialogueChoice : BaseData, IChoice
{
    public DialogueType type;

    /// <summary>Whether the event waits until the player has closed the message; used only if <see cref="type"/> is "Message".</summary>
    public bool waitClose = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>
    /// The key of the notification's queue. Notifications with the same key are shown one after the
    /// other, those with different keys at the same time.
    /// </summary>
    public StringValue? queuedKey;

    /// <summary>
    /// Whether one of the event's actors speaks. The dialogue can show the actor's name and portrait, and appear beside the actor.
    /// </summary>
    public bool useSpeaker;
    public int actorID;

    /// <summary>
    /// Whether the GUI box appears beside the speaker or the speaker's child object
    /// <see cref="posChildName"/>, instead of at the position in the settings of the box.
    /// </summary>
    public bool atActorPosition;
    public string posChildName = "";

    /// <summary>Offset of the GUI box from the speaker on the screen, in pixels of the GUI's layout.</summary>
    public Vector2 posOff;
    public bool speakerName;
    public bool speakerPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    /// <summary>
    /// Whether the name field shows <see cref="title"/>. If <see cref="speakerName"/> is true, the
    /// name field shows the speaker's name instead.
    /// </summary>
    public bool useTitle;

    /// <summary>The title, in each language; "%n" is replaced with the speaker's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useAudio;

    /// <summary>The sound's index in the event's list of sounds.</summary>
    public int clipID;

    /// <summary>Whether the sound stops when the dialogue closes.</summary>
    public bool stopAudio = true;

    /// <summary>Whether the sound is played at the speaker's position; used only if <see cref="useSpeaker"/> is true.</summary>
    public bool onSpeaker;

    /// <summary>Has no effect, but stored data contains it.</summary>
    public string childName = "";
    public PlayAudioSettings? audio;

    /// <summary>Whether the cancel key closes the dialogue without a choice; used only for dialogues with choices.</summary>
    public bool allowCancel;

    /// <summary>The index of the step that follows if the player cancels; −1 ends the event.</summary>
    public int cancelNext = -1;

    /// <summary>The choice that is selected at first, counted from 0 among the choices that are shown.</summary>
    public EventInteger? defaultSelection;
    public TitleHeaderTexts? headerTexts;
    public ChoiceOption[] choiceOption = [];

    /// <summary>Whether the player can't close the message early; used only for messages that close automatically.</summary>
    public bool blockAccept;

    /// <summary>
    /// Whether the message closes when its sound has ended, instead of after <see cref="time"/>; used
    /// only for messages that close automatically.
    /// </summary>
    public bool afterAudio;

    /// <summary>
    /// How long the message is shown, in seconds; used only for the types that close automatically, "AutoClose" and "QueuedNotification".
    /// </summary>
    public EventFloat? time;

    /// <summary>Whether the event waits until the message has closed; used only if <see cref="type"/> is "AutoClose".</summary>
    public bool wait;

    private BaseEvent? baseEvent;
    private GUIBox? box;

    /// <summary>The index of the event's step that follows the dialogue.</summary>
    private int next;
    private bool isCanceled;

    /// <summary>The options that are shown. The player's choice is stored in <see cref="taken"/>.</summary>
    private readonly List<ChoiceOption> shown = [];
    private ChoiceOption? taken;

    private readonly DialogueSpeaker speaker = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead(nameof(time), out float seconds))
            time = new() { type = NumberValueType.Value, value = seconds };
    }

    /// <param name="next">The index of the event's step that follows the dialogue, unless a choice leads to another one.</param>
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
        // This has to come last, since the event's next step may immediately show another dialogue, or this one again.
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

    /// <summary>
    /// Whether the event that has shown the dialogue has ended. If the event didn't wait for the player, its boxes can
    /// still be open, but the event won't close them any more.
    /// </summary>
    internal bool IsLeftOpen => baseEvent is { Executing: false };

    /// <summary>Returns the choices to show, or null if there are none.</summary>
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

    public override string GetInfoText() =>
        DialogueSpeaker.GetInfoText(useSpeaker && speakerName ? $"Actor {actorID}" : useTitle ? title.FirstOrDefault("") : "", message);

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

    public void Silence()
    {
        if (useAudio && stopAudio)
            speaker.Stop();
    }

    public void Closed(GUIBox origin)
    {
        baseEvent?.RemoveGUIBox(origin);
        // If the dialogue was shown again while its earlier box was closing, the earlier box must not continue the event.
        if (origin != box || baseEvent == null)
            return;
        box = null;
        var step = isCanceled ? cancelNext : taken?.next ?? next;
        if (!isCanceled && taken is { addItem: true })
            taken.item.Give(Tarv.Game.ActiveGroup.Inventory, showNotification: true, showConsole: true);
        Silence();
        if (WaitsForClosing)
            baseEvent.StepFinished(step);
    }
}
