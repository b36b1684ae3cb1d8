using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Set Grid Path"), TarvNodeInfo("Battle/Grid")]
public class SetGridPathsStep : BaseEventStep
{
    public EventFloat moveCost = new();
    public EventObjectSetting moverObject = new();
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Store Grid Path"), TarvNodeInfo("Battle/Grid")]
public class StoreGridPathStep : BaseEventStep
{
    public FoundObjectSetting foundObject = new();
    public GridPathCellSelection cellSelection;
    public bool removeFromPath;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        foundObject.ReadFlat(data);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Grid Path"), TarvNodeInfo("Battle/Grid")]
public class RemoveGridPathStep : BaseEventStep
{
    public GridPathCellSelection cellSelection;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Grid Path"), TarvNodeInfo("Battle/Grid")]
public class ClearGridPathStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Consume Grid Path Cost"), TarvNodeInfo("Battle/Grid")]
public class ConsumeGridPathCostStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("End Grid Path"), TarvNodeInfo("Battle/Grid")]
public class EndGridPathsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Grid Path Length"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class HasGridPathLeftStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Grid Path Start"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class CheckGridPathStartStep : BaseEventCheckStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Grid Move Out Of Range"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class GridMoveOutOfRangeStep : BaseEventCheckStep
{
    public bool checkMoveInRange;
    public GridPathCellSelection cellSelection = GridPathCellSelection.Last;
    public UseRangeCheck useRangeCheck = new();
    public EventObjectSetting userObject = new();
    public bool storeUsers;
    public FoundObjectSetting? foundObject;

    public override string GetNextName(int index) => index switch { 0 => "In Range", 1 => "Out Of Range", _ => "" };

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("In Use Range"), TarvNodeInfo("Battle/Action", "Check/Battle")]
public class InUseRangeStep : BaseEventCheckStep
{
    public UseRangeCheck useRangeCheck = new();
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNextName(int index) => index switch { 0 => "In Range", 1 => "Out Of Range", _ => "" };

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Grid Move Range"), TarvNodeInfo("Battle/Grid", "Battle/Combatant", "Combatant/Status")]
public class ChangeGridMoveRangeStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public FormulaOperator op = FormulaOperator.Set;
    public EventFloat value = new();
    public Rounding rounding;
    public bool exceedMaxRange;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
