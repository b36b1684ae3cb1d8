/*
 * Declares event steps whose public fields hold the settings for changing or checking faction
 * sympathy, research trees, shortcuts and action combos. The step types derive directly from
 * BaseEventStep and share no state, so each setting belongs to one step instance. Field
 * initializers decide what a new step starts with. Each Execute override throws
 * NotImplementedException before it reads any field, so the exception reaches the caller and no
 * next step is chosen here.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Faction Sympathy")]
public class ChangeFactionSympathyStep : BaseEventStep
{
    public bool useActor;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public bool useActor2;
    public EventObjectSetting usedObject2 = new();
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID2;
    /// <summary>
    /// An EventFloat is read through GetValue with the running event, so the number is resolved per
    /// event and isn't a constant of the step.
    /// </summary>
    public EventFloat value = new();
    public SimpleOperator op;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Faction Sympathy")]
public class CheckFactionSympathyStep : BaseEventStep
{
    public bool useActor;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public bool useActor2;
    public EventObjectSetting usedObject2 = new();
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID2;
    public VariableValueCheck check;
    public EventFloat value = new();
    /// <summary>
    /// Null in a new step, unlike value, so a reader must handle null first;
    /// value2?.GetValue(baseEvent) ?? 0, for example, then gives 0.
    /// </summary>
    public EventFloat? value2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Faction")]
public class ChangeFactionStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Faction")]
public class CheckFactionStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Research Tree")]
public class AddResearchTreeStep : BaseEventStep
{
    /// <summary>
    /// A plain flag: switching it clears neither researchTypeID nor researchTreeID, so both can
    /// hold an ID at the same time.
    /// </summary>
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.ResearchType)] public int researchTypeID;
    [TarvEditorInfo(TarvDataType.ResearchTree)] public int researchTreeID;
    /// <summary>
    /// This flag and the two after it need their initializers, because a bool field would otherwise
    /// start as false.
    /// </summary>
    public bool multiAdd = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Research Tree")]
public class RemoveResearchTreeStep : BaseEventStep
{
    public bool removeAll = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Progress Research")]
public class ProgressResearchStep : BaseEventStep
{
    /// <summary>
    /// Without an initializer, an enum field starts at the member with the value 0, so renumbering
    /// ResearchSelection would change what a new step selects. The same holds for duration.
    /// </summary>
    public ResearchSelection scope;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.ResearchType)] public int researchTypeID;
    [TarvEditorInfo(TarvDataType.ResearchTree)] public int researchTreeID;
    /// <summary>
    /// An index has a meaning only together with researchTreeID: if the tree changes, the number
    /// stays and can point to a different item.
    /// </summary>
    public int researchItem;
    public ResearchItemDuration duration;
    public bool resetProgress;
    public EventFloat progress = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Research")]
public class HasResearchStep : BaseEventStep
{
    /// <summary>
    /// The six state flags are independent and can be combined freely. A new step has two of them
    /// on, this one and addInResearch.
    /// </summary>
    public bool addResearchable = true;
    public bool addNotResearchableLimit;
    public bool addNotResearchableCosts;
    public bool addNotResearchableRequirements;
    public bool addInResearch = true;
    public bool addComplete;
    public bool checkResearchType;
    /// <summary>
    /// Starts as an empty array instead of null, so a loop over the types of a new step runs zero
    /// times without a null check.
    /// </summary>
    [TarvEditorInfo(TarvDataType.ResearchType)] public int[] researchTypeID = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Shortcut List")]
public class ChangeShortcutListStep : BaseEventStep
{
    public bool isGroupShortcut;
    public ShortcutListChange change;
    /// <summary>
    /// Null until it is set, so it needs a null check before GetValue.
    /// </summary>
    public EventFloat? index;
    public bool loop;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Auto Arrange Shortcuts")]
public class AutoArrangeShortcutsStep : BaseEventStep
{
    public bool groupShortcuts;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Shortcut")]
public class ChangeShortcutStep : BaseEventStep
{
    /// <summary>
    /// Holds any number of assignments, none in a new step, while CheckShortcutStep holds a single
    /// one that exists from the start.
    /// </summary>
    public ShortcutSlotAssignment[] shortcut = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Shortcut")]
public class CheckShortcutStep : BaseEventStep
{
    public ShortcutSlotAssignment shortcut = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Action Combo")]
public class AddActionComboStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Action Combo")]
public class RemoveActionComboStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Action Combo")]
public class HasActionComboStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ActionCombo)] public int comboID;
    public Needed needed;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Reset Action Combos")]
public class ResetActionCombosStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
