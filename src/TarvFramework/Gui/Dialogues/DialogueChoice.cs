using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The kind of dialogue. "AutoClose" and "QueuedNotification" close automatically. A "QueuedNotification" only
/// opens when earlier ones with the same key have closed.
/// </summary>
public enum DialogueType { Message = 0, Choice = 1, AutoClose = 2, QueuedNotification = 3 }

/// <summary>A dialogue that an event shows. The player's answer decides with which step the event continues.</summary>
public class DialogueChoice : EventDialogue
{
    public DialogueType type;

    /// <summary>Whether the event waits until the player has closed the message; used only if <see cref="type"/> is "Message".</summary>
    public bool waitClose = true;

    /// <summary>
    /// The key of the notification's queue. Notifications with the same key are shown one after the
    /// other, those with different keys at the same time.
    /// </summary>
    public StringValue? queuedKey;
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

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

    /// <summary>The options that are shown. The player's choice is stored in <see cref="taken"/>.</summary>
    private readonly List<ChoiceOption> shown = [];
    private ChoiceOption? taken;

    protected override void Open(BaseEvent baseEvent, float? audioLength)
    {
        var choices = CreateChoices(baseEvent);
        var content = new DialogueContent(GetText(baseEvent, message, outputToConsole ? consoleTypeID : null), GetTitle(baseEvent), choices, this,
            defaultSelection?.GetValue(baseEvent) ?? 0, GetSpeakerPortrait(baseEvent));
        if (type == DialogueType.Choice)
            content.Header = headerTexts?.GetContent();
        var box = CreateBox(baseEvent, content);
        if (ClosesItself)
            box.CloseAfter(afterAudio && audioLength is { } length ? length : time?.GetValue(baseEvent) ?? 0, !blockAccept);
        if (type == DialogueType.QueuedNotification)
            Tarv.GUI.EventNotification(queuedKey?.GetValue() ?? "", box);
        else
            box.InitIn();
        // This has to come last, since the event's next step may immediately show another dialogue, or this one again.
        if (!WaitsForClosing)
            baseEvent.StepFinished(next);
    }

    private bool ClosesItself => type is DialogueType.AutoClose or DialogueType.QueuedNotification;

    protected override bool WaitsForClosing => type switch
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
    private ChoiceContent[]? CreateChoices(BaseEvent baseEvent)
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
            var isAvailable = option.Available(baseEvent);
            if (!isAvailable && !option.showInactive)
                continue;
            var choice = option.GetContent(baseEvent);
            choice.Active = isAvailable;
            choices.Add(choice);
            shown.Add(option);
        }
        return choices.Count == 0 ? null : [.. choices];
    }

    public override string GetInfoText() => Describe(message);

    public override bool ShowOKButton(GUIBox origin) => !blockAccept || !ClosesItself;

    public override void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin == box && index >= 0 && index < shown.Count)
            taken = shown[index];
        base.ChoiceSelected(index, origin);
    }

    /// <summary>
    /// Returns whether the player can cancel the dialogue. An earlier box of it, which is still open, can always be closed.
    /// </summary>
    public override bool CanCancel(GUIBox origin) => origin != box || type == DialogueType.Choice && base.CanCancel(origin);

    protected override int TakeAnswer(BaseEvent baseEvent)
    {
        if (taken is { addItem: true })
            taken.item.Give(Tarv.Game.ActiveGroup.Inventory, showNotification: true, showConsole: true);
        return taken?.next ?? next;
    }
}
