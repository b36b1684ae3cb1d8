/*
 * Lets an event change or check the shortcuts and action combos of combatants. Each step asks
 * usedObject for its combatants when it runs, then hands the work to their Shortcuts or Actions,
 * to their group's Shortcuts, or to a ShortcutSlotAssignment. The steps only read their own
 * settings and keep no result between runs. With no combatant selected, the changing steps do
 * nothing, while the checks still have to give an answer.
 */
using System;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

public enum ShortcutListChange { Next = 0, Previous = 1, DefinedIndex = 2 }

[TarvEditorHelp("Change Shortcut List"), TarvNodeInfo("Combatant/Shortcut")]
public class ChangeShortcutListStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    /// <summary>Whether to use the shortcut lists of the combatant's group, instead of the combatant's own.</summary>
    [TarvEditorHelp("Group Shortcuts")] public bool isGroupShortcut;
    /// <summary>
    /// Starts as Next, the value 0. Only DefinedIndex uses the index, and only the other two use
    /// the loop setting.
    /// </summary>
    public ShortcutListChange change;
    public EventFloat? index;

    /// <summary>Whether "Next" leads from the last list to the first, and "Previous" from the first to the last.</summary>
    public bool loop;

    /// <summary>
    /// For DefinedIndex, the index replaces the name of the mode; a missing index leaves the text
    /// after the colon blank.
    /// </summary>
    public override string GetNodeDetails() =>
        $"{usedObject}{If(isGroupShortcut, " (Group)")}: {(change == ShortcutListChange.DefinedIndex ? index : change)}";

    protected override void Run(BaseEvent baseEvent)
    {
        // Runs once per selected combatant, not once per group: with Next and two members of one
        // group, that group's ChangeList gets 1 twice.
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (isGroupShortcut)
                Change(baseEvent, combatant.Group.Shortcuts.SetList, combatant.Group.Shortcuts.ChangeList);
            else
                Change(baseEvent, combatant.Shortcuts.SetList, combatant.Shortcuts.ChangeList);
    }

    /// <summary>
    /// Both delegates must belong to the same shortcut lists, the combatant's or the group's;
    /// exactly one of them is called.
    /// </summary>
    private void Change(BaseEvent baseEvent, Action<int> set, Action<int, bool> turn)
    {
        // The cast drops the fraction, so 2.9 selects list 2, and a missing index selects list 0.
        // A negative number reaches SetList unchanged except for its fraction. The value is read
        // again for each combatant.
        if (change == ShortcutListChange.DefinedIndex)
            set((int)(index?.GetValue(baseEvent) ?? 0));
        else
            turn(change == ShortcutListChange.Next ? 1 : -1, loop);
    }
}

[TarvEditorHelp("Auto Arrange Shortcuts"), TarvNodeInfo("Combatant/Shortcut")]
public class AutoArrangeShortcutsStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    /// <summary>Whether to use the shortcut lists of the combatant's group, instead of the combatant's own.</summary>
    public bool groupShortcuts;

    public override string GetNodeDetails() => $"{usedObject}{If(groupShortcuts, " (Group)")}";

    protected override void Run(BaseEvent baseEvent)
    {
        // A group with two selected members is arranged twice.
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (groupShortcuts)
                combatant.Group.Shortcuts.AutoArrange();
            else
                combatant.Shortcuts.AutoArrange();
    }
}

[TarvEditorHelp("Change Shortcut"), TarvNodeInfo("Combatant/Shortcut")]
public class ChangeShortcutStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public ShortcutSlotAssignment[] shortcut = [];

    public override string GetNodeDetails() => $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        // Each combatant gets all entries in array order before the next combatant's turn, so a
        // later entry for the same slot is assigned last.
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            foreach (var entry in shortcut)
                entry.Assign(combatant);
    }
}

[TarvEditorHelp("Check Shortcut"), TarvNodeInfo("Combatant/Shortcut", "Check/Combatant")]
public class CheckShortcutStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public ShortcutSlotAssignment shortcut = new();

    public override string GetNodeDetails() => $"{usedObject}: {shortcut}";

    /// <summary>
    /// One match is enough: false, true, false gives true. The search stops at the first match, and
    /// an empty selection gives false.
    /// </summary>
    protected override bool Check(BaseEvent baseEvent) => usedObject.GetCombatant(baseEvent).Exists(shortcut.Check);
}

[TarvEditorHelp("Add Action Combo"), TarvNodeInfo("Combatant/Action Combo")]
public class AddActionComboStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.ActionCombos.GetName(comboID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        // Whether a combatant already has the combo isn't checked here; that case is left to
        // AddActionCombo.
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Actions.AddActionCombo(comboID);
    }
}

[TarvEditorHelp("Remove Action Combo"), TarvNodeInfo("Combatant/Action Combo")]
public class RemoveActionComboStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.ActionCombos.GetName(comboID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Actions.RemoveActionCombo(comboID);
    }
}

[TarvEditorHelp("Has Action Combo"), TarvNodeInfo("Combatant/Action Combo")]
public class HasActionComboStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;
    /// <summary>
    /// Decides how the combatants' separate answers combine into one result.
    /// </summary>
    public Needed needed;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.ActionCombos.GetName(comboID)}";

    /// <summary>
    /// Select is lazy, so HasActionCombo is called only as Passes reads the answers. If nobody is
    /// selected, Passes gets an empty sequence.
    /// </summary>
    protected override bool Check(BaseEvent baseEvent) =>
        needed.Passes(usedObject.GetCombatant(baseEvent).Select(combatant => combatant.Actions.HasActionCombo(comboID)));
}

[TarvEditorHelp("Reset Action Combos"), TarvNodeInfo("Combatant/Action Combo")]
public class ResetActionCombosStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}";

    /// <summary>
    /// No combo is chosen here, so the reset applies to each combatant's Actions without an ID.
    /// </summary>
    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Actions.ResetActionCombos();
    }
}
