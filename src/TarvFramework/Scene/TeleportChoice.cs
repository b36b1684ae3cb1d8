using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>A dialogue in which the player chooses a destination to travel to.</summary>
public class TeleportChoice : EventDialogue
{
    /// <summary>Whether to offer all teleports, even those whose conditions aren't met.</summary>
    public bool ignoreConditions;
    public AddCancelButton cancelButton = new();

    /// <summary>The index of the button that is selected when the dialogue opens, counted from 0.</summary>
    public EventInteger defaultSelection = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
    }

    public override string GetInfoText() => Describe(message);

    /// <summary>The index of each button's teleport; −1 for the cancel button.</summary>
    private readonly List<int> choiceActions = [];

    /// <summary>The index of the teleport that the player has chosen; −1 for none.</summary>
    private int chosen = -1;

    protected override void Open(BaseEvent baseEvent, float? audioLength)
    {
        chosen = -1;
        if (CreateChoices() is not { } choices)
        {
            baseEvent.StepFinished(next);
            return;
        }
        var text = GetText(baseEvent, message, outputToConsole ? consoleTypeID : null);
        CreateBox(baseEvent, new DialogueContent(
            text, GetTitle(baseEvent), choices, this, defaultSelection.GetValue(baseEvent), GetSpeakerPortrait(baseEvent))).InitIn();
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

    public override void ChoiceSelected(int index, GUIBox origin)
    {
        chosen = choiceActions[index];
        base.ChoiceSelected(index, origin);
    }

    /// <summary>Chooses the teleport, which is used when the event has ended.</summary>
    protected override int TakeAnswer(BaseEvent baseEvent)
    {
        if (chosen < 0)
            return cancelNext;
        (baseEvent as GameEvent)?.SetTeleportID(chosen);
        return -1;
    }
}
