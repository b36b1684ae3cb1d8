/*
 * Holds the settings of event steps that deal with the path of a combatant's action over the
 * battle grid, and with the use ranges and the move range around it. Steps that ask a question
 * derive from BaseEventCheckStep, the others from BaseEventStep. No step refers to another one or
 * keeps shared state here, so what one step leaves for the next has to travel through the
 * BaseEvent that Execute receives. Fields with an initializer can be read at once, while nullable
 * ones stay null until they are set.
 */
using System;
using TarvFramework.AI.Steps;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Set Grid Path")]
public class SetGridPathsStep : BaseEventStep
{
    /// <summary>
    /// How many cells of the move range the whole path uses up. This is a separate number, not the
    /// count of the path's cells.
    /// </summary>
    public EventFloat moveCost = new();
    public EventObjectSetting moverObject = new();
    /// <summary>
    /// The cells that the path leads over. Their order is the order of the walk.
    /// </summary>
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Store Grid Path")]
public class StoreGridPathStep : BaseEventStep
{
    public FoundObjectSetting foundObject = new();
    public GridPathCellSelection cellSelection;
    /// <summary>
    /// Whether the stored cells also leave the path; if false, storing them doesn't shorten it.
    /// </summary>
    public bool removeFromPath;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: changeType
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Grid Path")]
public class RemoveGridPathStep : BaseEventStep
{
    public GridPathCellSelection cellSelection;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Grid Path")]
public class ClearGridPathStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Consume Grid Path Cost")]
public class ConsumeGridPathCostStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("End Grid Path")]
public class EndGridPathsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Grid Path Length")]
public class HasGridPathLeftStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    /// <summary>
    /// Null until set, unlike checkValue, so a comparison with two bounds has to test it first.
    /// </summary>
    public EventFloat? checkValue2;
}

[TarvEditorHelp("Check Grid Path Start")]
public class CheckGridPathStartStep : BaseEventCheckStep;

[TarvEditorHelp("Grid Move Out Of Range")]
public class GridMoveOutOfRangeStep : BaseEventCheckStep
{
    /// <summary>
    /// False asks whose range the path leaves, true whose range it enters.
    /// </summary>
    public bool checkMoveInRange;
    /// <summary>
    /// Starts at the last cell, whereas the cellSelection of the store and remove steps starts at
    /// the enum's default value.
    /// </summary>
    public GridPathCellSelection cellSelection = GridPathCellSelection.Last;
    public UseRangeCheck useRangeCheck = new();
    public EventObjectSetting userObject = new();
    public bool storeUsers;
    /// <summary>
    /// Matters only if storeUsers is true, and is null until set.
    /// </summary>
    public FoundObjectSetting? foundObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNextName(int index) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("In Use Range")]
public class InUseRangeStep : BaseEventCheckStep
{
    public UseRangeCheck useRangeCheck = new();
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();
}

[TarvEditorHelp("Change Grid Move Range")]
public class ChangeGridMoveRangeStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public FormulaOperator op = FormulaOperator.Set;
    public EventFloat value = new();
    public Rounding rounding;
    /// <summary>
    /// Whether the result may pass this turn's maximum, which then rises with it. With a range of
    /// 4, a maximum of 5 and 3 to add, true allows 7 and false allows 5.
    /// </summary>
    public bool exceedMaxRange;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
