using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>Offers a quest during an event. The event's next steps add it to the log.</summary>
public class QuestChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useSpeaker;

    /// <summary>The actor who speaks, by its place in the event's list.</summary>
    public int actorID;

    /// <summary>The dialogue stands beside the speaker, <see cref="posOff"/> away.</summary>
    public bool atActorPosition;

    /// <summary>The path of the speaker's child beside which the dialogue stands, like "Body/Head"; empty means the speaker himself.</summary>
    public string posChildName = "";
    public Vector2 posOff;

    /// <summary>The speaker's name stands in place of any other title.</summary>
    public bool speakerName;

    /// <summary>The speaker's portrait is shown, not that of the quest.</summary>
    public bool speakerPortrait;

    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;

    /// <summary>The title, in each language; "%n" is the speaker's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[]? title;

    /// <summary>The cancel key declines the quest.</summary>
    public bool allowCancel;

    /// <summary>Accepting and declining are choices in the dialogue, not the GUI box's own buttons.</summary>
    public bool useChoice;

    public AddCancelButton cancelButton = new();

    /// <summary>The step that follows when the player declines the quest, by its place in the event; −1 ends the event.</summary>
    public int cancelNext = -1;

    /// <summary>Which button is selected at first, counted from 0.</summary>
    public EventInteger defaultSelection = new();
    public LanguageInfoButton? acceptButton;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool useAudio;

    /// <summary>The sound's index in the event's list.</summary>
    public int clipID;

    /// <summary>Whether the sound stops when the dialogue closes.</summary>
    public bool stopAudio = true;

    /// <summary>Whether the sound comes from the speaker's position.</summary>
    public bool onSpeaker;

    /// <summary>Does nothing; kept only for stored data. The sound comes from the speaker.</summary>
    public string childName = "";
    public PlayAudioSettings? audio;

    /// <summary>What is told about the quest is said here, not by the quest or the quest settings.</summary>
    public bool ownLayout;
    public QuestLayout? layout;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
        if (useChoice && data.GetFileArray("acceptButton") is { } languages)
            (acceptButton = new()).DataUpgrade(languages);
    }

    private BaseEvent? baseEvent;
    private GUIBox? box;

    /// <summary>Where the event goes on when the quest is accepted.</summary>
    private int next = -1;
    private bool isDeclined;

    /// <summary>The place of the button that declines; −1 for none.</summary>
    private int declining = -1;
    private readonly DialogueSpeaker speaker = new();

    public void Show(BaseEvent baseEvent, int next)
    {
        (this.baseEvent, this.next, isDeclined) = (baseEvent, next, false);
        speaker.Clear();
        Show();
    }

    public void Show()
    {
        if (baseEvent == null)
            return;
        if (useAudio)
            speaker.Play(baseEvent, clipID, useSpeaker && onSpeaker ? actorID : null, audio);
        var (name, text) = ("", "");
        var quest = Tarv.Game.Quests.GetQuest(questID) ?? new(questID, initialChecks: true);
        OwnOrDefault.Of(ownLayout, layout, quest.Layout).GetContent(Tarv.Game.ActiveGroup.Leader, quest, ref name, ref text);
        if (useSpeaker && speakerName || useTitle && title != null)
            name = DialogueSpeaker.GetTitle(baseEvent, useSpeaker ? actorID : null, speakerName, useTitle ? title : null);
        var isSpeakerShown = useSpeaker && speakerPortrait;
        IPortrait? portrait = isSpeakerShown ? baseEvent.GetActorPortrait(actorID, portraitType) : quest.Setting.GetPortrait(portraitType);
        var content = new DialogueContent(text, name, CreateChoices(), this, defaultSelection.GetValue(baseEvent), portrait);
        if (isSpeakerShown && ownPortraitPosition)
            content.SetPortraitPosition(portraitPosition);
        box = Tarv.GUIBoxes.Create(guiBoxID);
        baseEvent.AddGUIBox(box);
        box.Content = content;
        if (useSpeaker && atActorPosition)
            speaker.Place(box, baseEvent, actorID, posChildName, posOff);
        box.InitIn();
    }

    private ChoiceContent[]? CreateChoices()
    {
        declining = -1;
        if (!useChoice || acceptButton == null)
            return null;
        List<ChoiceContent?> choices = [contentLayout.GetChoiceContent(acceptButton)];
        cancelButton.AddButton(contentLayout, choices);
        if (!cancelButton.None)
            declining = cancelButton.First ? 0 : 1;
        return [.. choices!];
    }

    public bool ShowCancelButton(GUIBox origin) => allowCancel;

    public bool Tick(GUIBox origin)
    {
        if (origin == box && baseEvent != null && speaker.IsLost)
            speaker.Place(origin, baseEvent, actorID, posChildName, posOff);
        return false;
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        isDeclined = declining >= 0 && index == declining;
        origin.InitOut();
    }

    public void Canceled(GUIBox origin)
    {
        if (!allowCancel)
            return;
        origin.Audio.PlayCancel();
        isDeclined = true;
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
        // If the dialogue was shown again since, its earlier box doesn't continue the event.
        if (origin != box || baseEvent is not { } waiting)
            return;
        (baseEvent, box) = (null, null);
        // Before the event goes on: its next step may speak from the same place.
        Silence();
        waiting.StepFinished(isDeclined ? cancelNext : next);
    }
}
