using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// Offers a quest to the player in a dialogue, as a step of an event. Accepting doesn't add the quest to
/// the log yet: the event needs another step for that.
/// </summary>
public class QuestChoice : EventDialogue
{
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;

    /// <summary>Whether the dialogue has choices for accepting and declining, instead of the GUI box's usual buttons.</summary>
    public bool useChoice;

    public AddCancelButton cancelButton = new();

    /// <summary>
    /// The index of the choice that is selected at first; 0 for the first choice. Used only if <see cref="useChoice"/> is true.
    /// </summary>
    public EventInteger defaultSelection = new();
    public LanguageInfoButton? acceptButton;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };

    /// <summary>
    /// Whether the dialogue describes the quest with <see cref="layout"/>, instead of the layout from the quest or the quest settings.
    /// </summary>
    public bool ownLayout;
    public QuestLayout? layout;

    /// <summary>Creates a dialogue whose title is the quest's, until the settings contain another one.</summary>
    public QuestChoice() => title = null;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
    }

    /// <summary>The index of the choice that declines the quest; −1 if there is no such choice.</summary>
    private int declining = -1;

    protected override void Open(BaseEvent baseEvent, float? audioLength)
    {
        var (name, text) = ("", "");
        var quest = Tarv.Game.Quests.GetQuest(questID) ?? new(questID, initialChecks: true);
        OwnOrDefault.Of(ownLayout, layout, quest.Layout).GetContent(Tarv.Game.ActiveGroup.Leader, quest, ref name, ref text);
        if (useSpeaker && speakerName || useTitle && title != null)
            name = GetTitle(baseEvent);
        var portrait = useSpeaker && speakerPortrait ? GetSpeakerPortrait(baseEvent) : quest.Setting.GetPortrait(portraitType);
        CreateBox(baseEvent, new DialogueContent(text, name, CreateChoices(), this, defaultSelection.GetValue(baseEvent), portrait)).InitIn();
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

    public override void ChoiceSelected(int index, GUIBox origin)
    {
        isCanceled = declining >= 0 && index == declining;
        base.ChoiceSelected(index, origin);
    }
}
