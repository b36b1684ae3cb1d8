/*
 * Runs the event steps that talk to the player: dialogues, value input, combatant selection, the
 * bestiary and notifications. An event calls Execute, which hands the event and the index of the
 * next step to a dialogue, or gives a callback to the selection so that the event goes on only
 * after the player's choice. Steps with several exits also describe these to the editor through
 * BranchCount, Branch and GetNextName, whose numbering must stay in agreement. The settings live
 * in the fields, while results such as a chosen combatant go into the data of the event.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>The combatants among whom the player can choose.</summary>
public enum CombatantSelectionDialogueType
{
    /// <summary>
    /// The combatants of <see cref="CombatantSelectionDialogueStep.usedObject"/> themselves. The other values offer members of their
    /// groups.
    /// </summary>
    Defined = 0,
    /// <summary>
    /// Add translates this value and those below it into a call on the group of each combatant, so
    /// a new value also needs a case there.
    /// </summary>
    BattleGroup = 1,
    NonBattleGroup = 2,

    /// <summary>Members who can't leave the battle group.</summary>
    LockedBattleGroup = 3,
    Members = 4,

    /// <summary>Members who have left the group and can return.</summary>
    InactiveMembers = 5,

    /// <summary>Members who don't fight and can't be chosen for the battle group.</summary>
    HiddenMembers = 6,
}

[TarvEditorHelp("Show Dialogue"), TarvNodeInfo("UI/Dialogue")]
public class ShowDialogueStep : ForkStep
{
    public DialogueChoice dialogue = new();

    public override string GetNodeDetails() => $"{dialogue}";

    /// <summary>
    /// Number of places that the cancel exit takes up before the choices. Branch and GetNextName
    /// both subtract it, which keeps the choices aligned whether or not the dialogue can be
    /// cancelled.
    /// </summary>
    private int CancelCount => dialogue.allowCancel ? 1 : 0;

    /// <summary>
    /// Options count only for the type Choice; a dialogue of another type keeps its options in the
    /// data but offers no exits for them. With cancelling allowed and two options, a choice
    /// dialogue has 1 + 2 = 3 branches.
    /// </summary>
    protected override int BranchCount => CancelCount + (dialogue.type == DialogueType.Choice ? dialogue.choiceOption.Length : 0);

    /// <summary>
    /// Returns a reference to the field itself, so that a caller can also redirect the exit. The
    /// cancel exit comes first: if cancelling is allowed, index 0 is cancelNext and index 1 is
    /// choiceOption[0].next; otherwise index 0 is already choiceOption[0].next.
    /// </summary>
    protected override ref int Branch(int index) =>
        ref index < CancelCount ? ref dialogue.cancelNext : ref dialogue.choiceOption[index - CancelCount].next;

    /// <summary>
    /// Counts one higher than Branch, because index 0 is the normal "Next" exit here. With
    /// cancelling allowed, index 1 gives option −1 and thus "Cancel", and index 2 gives option 0.
    /// Without it, index 1 gives option 0.
    /// </summary>
    public override string GetNextName(int index)
    {
        var option = index - 1 - CancelCount;
        // Takes the name from the first content entry, so each option that is listed needs at
        // least one entry.
        return index == 0 ? "Next" : option < 0 ? "Cancel" : $"Choice {option}: {dialogue.choiceOption[option].content[0].name}";
    }

    /// <summary>
    /// The dialogue receives the normal exit as an argument; it already holds the cancel and choice
    /// exits in its own fields.
    /// </summary>
    public override void Execute(BaseEvent baseEvent) => dialogue.Show(baseEvent, next);
}

[TarvEditorHelp("Value Input Dialogue"), TarvNodeInfo("UI/Dialogue")]
public class ValueInputDialogueStep : ForkStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public ValueInputChoice dialogue = new();

    public override string GetNodeDetails() => $"{origin}";

    protected override int BranchCount => dialogue.allowCancel ? 1 : 0;

    /// <summary>
    /// The index can be ignored because BranchCount is at most 1, and cancelling is that one
    /// branch.
    /// </summary>
    protected override ref int Branch(int index) => ref dialogue.cancelNext;

    public override string GetNextName(int index) => index == 0 ? "Next" : "Cancel";

    public override void Execute(BaseEvent baseEvent)
    {
        // Passes a function instead of the objects, so they are looked up only if the store asks
        // for them. Without useObject the function itself is null; with useObject but no
        // fromObject, the function exists and returns null. The cast gives the conditional
        // expression its type.
        var objects = useObject ? () => fromObject?.GetObject(baseEvent) : (Func<List<WorldObject>?>?)null;
        // The store for the entered value is fetched before the dialogue opens, so the dialogue
        // gets the place to write to rather than a key.
        dialogue.Show(baseEvent, baseEvent.GetStore(origin, selectedKey, objects, objectID), next);
    }
}

[TarvEditorHelp("Combatant Selection Dialogue"), TarvNodeInfo("UI/Dialogue", "Combatant/Combatant")]
public class CombatantSelectionDialogueStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public bool canCancel;
    public CombatantSelectionDialogueType type;

    /// <summary>The key under which the event stores the chosen combatant for later steps.</summary>
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}: {type}";

    public override string GetNextName(int index) => index switch { 0 => "Next", 1 => "Cancel", _ => "" };

    /// <summary>
    /// Gathers the candidates of all used objects in one list and lets the player choose from it.
    /// The step doesn't finish when this method returns, but when the selection calls Take.
    /// </summary>
    public override void Execute(BaseEvent baseEvent)
    {
        List<Combatant> offered = [];
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            Add(combatant, offered);
        // With nobody to offer, the selection would have nothing to show, so the event leaves at
        // once by the same exit as after cancelling.
        if (offered.Count == 0)
            baseEvent.StepFinished(nextFail);
        else
            Tarv.CombatantSelections.Get(selectionID).ShowSelect(offered, chosen => Take(baseEvent, chosen), canCancel, baseEvent);
    }

    /// <summary>
    /// Appends to the shared list instead of returning a new one, so that several combatants can
    /// contribute to one selection. The group is used only for values other than Defined.
    /// </summary>
    private void Add(Combatant combatant, List<Combatant> offered)
    {
        var group = combatant.Group;
        switch (type)
        {
            case CombatantSelectionDialogueType.Defined: offered.Add(combatant); break;
            case CombatantSelectionDialogueType.BattleGroup: group.GetBattle(offered); break;
            case CombatantSelectionDialogueType.NonBattleGroup: group.GetNonBattle(offered); break;
            case CombatantSelectionDialogueType.LockedBattleGroup: group.GetLockedBattle(offered); break;
            case CombatantSelectionDialogueType.Members: group.GetGroup(offered); break;
            case CombatantSelectionDialogueType.InactiveMembers: group.GetInactiveGroup(offered); break;
            case CombatantSelectionDialogueType.HiddenMembers: group.GetHiddenGroup(offered); break;
        }
    }

    /// <param name="chosen">The chosen combatant; null if the player has cancelled.</param>
    private void Take(BaseEvent baseEvent, Combatant? chosen)
    {
        // The choice must be stored before the step finishes, because later steps read it from
        // there. After cancelling, whatever was stored under the key stays unchanged.
        if (chosen != null)
            baseEvent.SelectedData.Change(selectedKey.GetValue(), chosen, changeType);
        baseEvent.StepFinished(chosen != null ? next : nextFail);
    }
}

[TarvEditorHelp("Bestiary Dialogue"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary", "UI/Dialogue")]
public class BestiaryDialogueStep : BaseEventStep
{
    public BestiaryEventChoice dialogue = new();

    public override string GetNodeDetails() =>
        Named(dialogue.useObject, dialogue.usedObject, dialogue.entry.combatantID);

    public override void Execute(BaseEvent baseEvent) => dialogue.Show(baseEvent, next);
}

[TarvEditorHelp("Show Notification"), TarvNodeInfo("UI/Dialogue")]
public class ShowNotificationStep : PerObjectStep
{
    public EventObjectSetting usedObject = new();

    /// <summary>Whether the text shows <see cref="value"/> in place of "%".</summary>
    public bool showNumber;

    /// <summary>Whether all objects show the same number. Otherwise <see cref="value"/> is calculated again for each object.</summary>
    public bool allSame = true;
    public EventInteger? value;
    /// <summary>
    /// Starts with an empty text for each language, so the settings hold texts even before anything
    /// is entered.
    /// </summary>
    public DisplayTextSettings textSettings = new() { text = PerLanguage.Text("") };

    /// <summary>
    /// Shows the text of the first language, or an empty string if there are no languages.
    /// </summary>
    public override string GetNodeDetails() => textSettings.text.FirstOrDefault("");

    public override void Execute(BaseEvent baseEvent)
    {
        // Calculated once before the loop so that all objects get an identical number. It stays
        // null if no number is shown, if each object needs its own, or if value isn't set.
        var same = showNumber && allSame ? value?.GetValue(baseEvent) : null;
        ForEach(baseEvent, usedObject.GetObject(baseEvent), thing =>
        {
            // Falls back in order: the shared number, then a fresh calculation for this object,
            // then 0. With allSame and a result of 5, each object shows 5; without allSame, value
            // is calculated anew here; without a value, 0 is shown.
            if (showNumber)
                textSettings.ShowNumber(same ?? value?.GetValue(baseEvent) ?? 0, thing);
            else
                textSettings.ShowText("", thing);
        });
    }
}

/// <summary>Closes all dialogues that this event has opened. Other dialogues stay open.</summary>
[TarvEditorHelp("Close All Dialogues"), TarvNodeInfo("UI/Dialogue")]
public class CloseAllDialoguesStep : BaseEventStep
{
    /// <summary>
    /// Only the boxes of the given event are closed, which is why the call goes to the event and
    /// not to a global dialogue handler.
    /// </summary>
    protected override void Run(BaseEvent baseEvent) => baseEvent.CloseAllGUIBoxes();
}
