using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>
/// Offers a quest to the player in a dialogue, as a step of an event. Accepting doesn't add the quest to
/// the log yet: the event needs another step for that.
/// </summary>
public class QuestChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useSpeaker;

    /// <summary>The index of the speaker in the event's list of actors.</summary>
    public int actorID;

    /// <summary>Whether the dialogue appears at the speaker's position, moved by <see cref="posOff"/>.</summary>
    public bool atActorPosition;

    /// <summary>
    /// The path of the speaker's child object at which the dialogue appears, for example
    /// "Body/Head"; empty for the speaker's object itself.
    /// </summary>
    public string posChildName = "";
    public Vector2 posOff;

    /// <summary>Whether the dialogue's title is the speaker's name, instead of <see cref="title"/>.</summary>
    public bool speakerName;

    /// <summary>Whether the speaker's portrait is shown instead of the quest's.</summary>
    public bool speakerPortrait;

    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;

    /// <summary>The title of the dialogue, in each language. "%n" is replaced with the speaker's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[]? title;

    /// <summary>Whether the player can decline the quest with the cancel key or the GUI box's cancel button.</summary>
    public bool allowCancel;

    /// <summary>Whether the dialogue has choices for accepting and declining, instead of the GUI box's usual buttons.</summary>
    public bool useChoice;

    public AddCancelButton cancelButton = new();

    /// <summary>The index of the event step that follows if the player declines the quest; −1 ends the event.</summary>
    public int cancelNext = -1;

    /// <summary>
    /// The index of the choice that is selected at first; 0 for the first choice. Used only if <see cref="useChoice"/> is true.
    /// </summary>
    public EventInteger defaultSelection = new();
    public LanguageInfoButton? acceptButton;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool useAudio;

    /// <summary>The index of the dialogue's sound in the event's list of sounds.</summary>
    public int clipID;

    /// <summary>Whether the sound stops when the dialogue closes.</summary>
    public bool stopAudio = true;

    /// <summary>Whether the sound is played at the speaker's position; used only if <see cref="useSpeaker"/> is true.</summary>
    public bool onSpeaker;

    /// <summary>Has no effect, but stored data contains it.</summary>
    public string childName = "";
    public PlayAudioSettings? audio;

    /// <summary>
    /// Whether the dialogue describes the quest with <see cref="layout"/>, instead of the layout from the quest or the quest settings.
    /// </summary>
    public bool ownLayout;
    public QuestLayout? layout;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
    }

    private BaseEvent? baseEvent;
    private GUIBox? box;

    /// <summary>The index of the event step that follows if the player accepts the quest.</summary>
    private int next = -1;
    private bool isDeclined;

    /// <summary>The index of the choice that declines the quest; −1 if there is no such choice.</summary>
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
        // If the dialogue has been shown again in the meantime, "origin" is its old box. Only the newest box continues the event.
        if (origin != box || baseEvent is not { } waiting)
            return;
        (baseEvent, box) = (null, null);
        // Stops the sound before the event continues, since the event's next step may use the same speaker.
        Silence();
        waiting.StepFinished(isDeclined ? cancelNext : next);
    }
}
