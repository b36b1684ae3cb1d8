using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace TarvFramework;

/// <summary>A dialogue in which the player chooses a destination to travel to.</summary>
public class TeleportChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useSpeaker;

    /// <summary>The speaker's index in the event's list of actors.</summary>
    public int actorID;

    /// <summary>Whether the dialogue appears beside the speaker.</summary>
    public bool atActorPosition;

    /// <summary>
    /// The path of the speaker's child object beside which the dialogue appears, such as "Body/Head". Empty for the speaker's own position.
    /// </summary>
    public string posChildName = "";
    public Vector2 posOff;

    /// <summary>Whether the speaker's name is the title of the dialogue.</summary>
    public bool speakerName;
    public bool speakerPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;

    /// <summary>The title of the dialogue in each language. "%n" is the speaker's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether to offer all teleports, even those whose conditions aren't met.</summary>
    public bool ignoreConditions;
    public bool allowCancel;
    public AddCancelButton cancelButton = new();

    /// <summary>The index of the event's step that follows if the player cancels; −1 ends the event.</summary>
    public int cancelNext = -1;

    /// <summary>The index of the button that is selected when the dialogue opens, counted from 0.</summary>
    public EventInteger defaultSelection = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useAudio;

    /// <summary>The index, in the event's list of sounds, of the sound that plays when the dialogue opens.</summary>
    public int clipID;

    /// <summary>Whether the sound stops when the dialogue closes.</summary>
    public bool stopAudio = true;

    /// <summary>Whether the sound is played at the speaker's position; used only if <see cref="useSpeaker"/> is true.</summary>
    public bool onSpeaker;

    /// <summary>Has no effect, but stored data contains it.</summary>
    public string childName = "";
    public PlayAudioSettings? audio;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
    }

    public override string GetInfoText() =>
        DialogueSpeaker.GetInfoText(useSpeaker && speakerName ? $"Actor {actorID}" : useTitle ? title.FirstOrDefault("") : "", message);

    private BaseEvent? baseEvent;
    private GUIBox? box;
    private readonly DialogueSpeaker speaker = new();

    /// <summary>The index of each button's teleport; −1 for the cancel button.</summary>
    private readonly List<int> choiceActions = [];

    /// <summary>The index of the event's step that follows if there is no teleport to choose.</summary>
    private int next;

    /// <summary>The index of the teleport that the player has chosen; −1 for none.</summary>
    private int chosen = -1;

    /// <param name="next">The index of the event's step that follows if there is no teleport to choose.</param>
    public void Show(BaseEvent baseEvent, int next)
    {
        (this.baseEvent, this.next, chosen) = (baseEvent, next, -1);
        speaker.Clear();
        Show();
    }

    public void Show()
    {
        if (baseEvent == null)
            return;
        if (useAudio)
            speaker.Play(baseEvent, clipID, useSpeaker && onSpeaker ? actorID : null, audio);
        if (CreateChoices() is not { } choices)
        {
            var waiting = baseEvent;
            baseEvent = null;
            waiting.StepFinished(next);
            return;
        }
        var text = TextHelper.ReplaceActorSpecials(message.Spoken(), baseEvent);
        if (outputToConsole && Tarv.Game.Console.Enabled)
            Tarv.Game.Console.AddLine(text, consoleTypeID);
        box = Tarv.GUIBoxes.Create(guiBoxID);
        // Makes the event responsible for the box. If the event is interrupted, it closes the box, which would stay open otherwise.
        baseEvent.AddGUIBox(box);
        var portrait = useSpeaker && speakerPortrait ? baseEvent.GetActorPortrait(actorID, portraitType) : null;
        var content = new DialogueContent(text, GetTitle(), choices, this, defaultSelection.GetValue(baseEvent), portrait);
        box.Content = content;
        if (useSpeaker && speakerPortrait && ownPortraitPosition)
            content.SetPortraitPosition(portraitPosition);
        if (useSpeaker && atActorPosition)
            speaker.Place(box, baseEvent, actorID, posChildName, posOff);
        box.InitIn();
    }

    /// <summary>
    /// Returns the buttons of the dialogue. Returns null if there is no teleport to choose, since a cancel button alone would be pointless.
    /// </summary>
    private ChoiceContent[]? CreateChoices()
    {
        choiceActions.Clear();
        choiceActions.AddRange(Tarv.Teleports.GetTeleportIDs(ignoreConditions));
        if (choiceActions.Count == 0)
            return null;
        var choices = Tarv.Teleports.GetChoicesForIDs(choiceActions, contentLayout);
        cancelButton.AddButton(contentLayout, choices, choiceActions);
        return [.. choices.Select(static choice => choice ?? new())];
    }

    private string GetTitle()
    {
        var name = useSpeaker ? baseEvent!.GetActorName(actorID) : "";
        return useSpeaker && speakerName ? name : useTitle ? title.Spoken().Fill(("%n", name)) : "";
    }

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin)
    {
        if (baseEvent != null && speaker.IsLost)
            speaker.Place(origin, baseEvent, actorID, posChildName, posOff);
        return false;
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        chosen = choiceActions[index];
        origin.InitOut();
    }

    public void Canceled(GUIBox origin)
    {
        if (!allowCancel)
            return;
        origin.Audio.PlayCancel();
        chosen = -1;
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
        if (origin != box || baseEvent is not { } waiting)
            return;
        (box, baseEvent) = (null, null);
        Silence();
        // The teleport is used when the event has ended.
        if (chosen >= 0)
            (waiting as GameEvent)?.SetTeleportID(chosen);
        waiting.StepFinished(chosen >= 0 ? -1 : cancelNext);
    }
}
