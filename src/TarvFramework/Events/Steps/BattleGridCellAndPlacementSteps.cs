/*
 * Declares the settings of event steps for the battle grid: choosing and showing it, placing and
 * swapping combatants on cells, running cell events and storing found cells. Settings live in
 * public fields, and nullable ones mark selections that a new step doesn't have yet.
 * PlayerGridPlacementStep leaves Execute to its base class, while the other steps override it to
 * throw NotImplementedException, so they never reach a StepFinished call.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Set Battle Grid")]
public class SetBattleGridStep : BaseEventStep
{
    public GridUseBattleType gridUseType = GridUseBattleType.NearestGrid;
    /// <summary>
    /// Null on a new step, because the default NearestGrid is set without any object; test it
    /// before use.
    /// </summary>
    public EventObjectSetting? usedObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Show Battle Grid")]
public class ShowBattleGridStep : BaseEventStep
{
    public bool show = true;
    public bool destroy;
    public bool useObject;
    /// <summary>
    /// Setting useObject to true doesn't create this object, so both have to be filled together.
    /// </summary>
    public EventObjectSetting? onObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Place On Grid")]
public class PlaceOnGridStep : BaseEventStep
{
    public bool useDeploymentCells;
    public bool all = true;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Player Grid Placement")]
public class PlayerGridPlacementStep : BaseEventCheckStep
{
    public bool allowCancel;
}

[TarvEditorHelp("Set Grid Cell Combatant")]
public class SetGridCellCombatantStep : BaseEventStep
{
    public bool placeAtCell;
    public EventObjectSetting combatantObject = new();
    public SetCellCombatantType setType;
    public bool useNearestCell;
    public EventObjectSetting cellObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Swap Grid Cell Combatants")]
public class SwapGridCellCombatantsStep : BaseEventStep
{
    public bool placeAtCell;
    public EventObjectSetting cellObject = new();
    /// <summary>
    /// A separate instance from cellObject, so editing one selection leaves the other as it was.
    /// </summary>
    public EventObjectSetting cellObject2 = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Grid Cell Event")]
public class GridCellEventStep : BaseEventStep
{
    public GridCellEventStartType startType;
    public bool wait;
    public EventObjectSetting cellObject = new();
    public EventObjectSetting combatantObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Store Grid Cells")]
public class StoreGridCellsStep : BaseEventStep
{
    public bool storeCombatants;
    public FoundObjectSetting foundObject = new();
    public EventObjectSetting usedObject = new();
    public StoreGridCellType type;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    /// <summary>
    /// Both this and pathObject start as null, whatever type holds, so choosing a type doesn't
    /// supply the object that goes with it.
    /// </summary>
    public GridRangeSetting? gridRange;
    public EventObjectSetting? pathObject;

    public override void SetData(DataObject data)
    {
        // The base class handles the data first, so code placed after this call sees the fields as
        // the base left them.
        base.SetData(data);
        // TODO older data: changeType
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    /// <summary>
    /// Throws as well, so merely asking for the node's text raises the exception, without the step
    /// being run.
    /// </summary>
    public override string GetNodeDetails() => throw new NotImplementedException();
}
