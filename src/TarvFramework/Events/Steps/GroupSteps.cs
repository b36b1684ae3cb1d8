using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Check Max Battle Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group", "Check/Player Group")]
public class CheckMaxBattleGroupStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Max Battle Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class ChangeMaxBattleGroupStep : BaseEventStep
{
    public bool reset;
    public SimpleOperator simpleOperator;
    public EventFloat value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Active Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class ChangeActiveGroupStep : BaseEventStep
{
    /// <summary>A player group's number; it is made when it doesn't exist.</summary>
    public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Create Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class CreateGroupStep : BaseEventStep
{
    public int id = 1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group")]
public class RemoveGroupStep : BaseEventStep
{
    public int id = 1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Group Size"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group", "Check/Player Group")]
public class CheckGroupSizeStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();
    public bool onlyBattle;
    public ValueCheck check;
    public EventFloat value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Group"), TarvNodeInfo("Game/Player Group", "Combatant/Player Group", "Check/Player Group")]
public class CheckGroupStep : BaseEventCheckStep
{
    public int id;

    /// <summary>The group must be the active one; otherwise it must only exist.</summary>
    public bool isActive;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Player"), TarvNodeInfo("Game/Player", "Check/Player Group")]
public class CheckPlayerStep : BaseEventCheckStep
{
    public bool checkObject;
    public EventObjectSetting? useObject;
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
