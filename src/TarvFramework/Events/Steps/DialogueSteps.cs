using System;

namespace TarvFramework.Events.Steps;

public enum CombatantSelectionDialogueType
{
    Defined = 0, BattleGroup = 1, NonBattleGroup = 2, LockedBattleGroup = 3, Members = 4, InactiveMembers = 5, HiddenMembers = 6,
}

[TarvEditorHelp("Show Dialogue"), TarvNodeInfo("UI/Dialogue")]
public class ShowDialogueStep : ForkStep
{
    public DialogueChoice dialogue = new();

    protected override int BranchCount => throw new NotImplementedException();

    protected override ref int Branch(int index) => throw new NotImplementedException();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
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

    protected override int BranchCount => throw new NotImplementedException();

    protected override ref int Branch(int index) => throw new NotImplementedException();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Combatant Selection Dialogue"), TarvNodeInfo("UI/Dialogue", "Combatant/Combatant")]
public class CombatantSelectionDialogueStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public bool canCancel;
    public CombatantSelectionDialogueType type;
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public EventObjectSetting usedObject = new();

    public override string GetNextName(int index) => index switch { 0 => "Next", 1 => "Cancel", _ => "" };

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Bestiary Dialogue"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary", "UI/Dialogue")]
public class BestiaryDialogueStep : BaseEventStep
{
    public BestiaryEventChoice dialogue = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Show Notification"), TarvNodeInfo("UI/Dialogue")]
public class ShowNotificationStep : PerObjectStep
{
    public EventObjectSetting usedObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>It stands where the text has "%".</summary>
    public bool showNumber;

    public bool allSame = true;
    public EventInteger? value;
    public DisplayTextSettings textSettings = new() { text = PerLanguage.Text("") };

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Close All Dialogues"), TarvNodeInfo("UI/Dialogue")]
public class CloseAllDialoguesStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
