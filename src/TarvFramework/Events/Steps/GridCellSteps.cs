using System;

namespace TarvFramework.Events.Steps;

public enum SetCellCombatantType { Combatant = 0, Guest = 1, Move = 2, Remove = 3 }

public enum StoreGridCellType { BattleRangeTemplate = 0, Custom = 1, Path = 2 }

[TarvEditorHelp("Set Battle Grid"), TarvNodeInfo("Battle/Grid")]
public class SetBattleGridStep : BaseEventStep
{
    public GridUseBattleType gridUseType = GridUseBattleType.NearestGrid;
    public EventObjectSetting? usedObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Show Battle Grid"), TarvNodeInfo("Battle/Grid")]
public class ShowBattleGridStep : BaseEventStep
{
    public bool show = true;
    public bool destroy;
    public bool useObject;
    public EventObjectSetting? onObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Place On Grid"), TarvNodeInfo("Battle/Grid")]
public class PlaceOnGridStep : BaseEventStep
{
    public bool useDeploymentCells;
    public bool all = true;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Waits while the player places the group.</summary>
[TarvEditorHelp("Player Grid Placement"), TarvNodeInfo("Battle/Grid")]
public class PlayerGridPlacementStep : BaseEventCheckStep
{
    public bool allowCancel;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Grid Cell Combatant"), TarvNodeInfo("Battle/Grid")]
public class SetGridCellCombatantStep : BaseEventStep
{
    public bool placeAtCell;
    public EventObjectSetting combatantObject = new();
    public SetCellCombatantType setType;
    public bool useNearestCell;
    public EventObjectSetting cellObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Swap Grid Cell Combatants"), TarvNodeInfo("Battle/Grid")]
public class SwapGridCellCombatantsStep : BaseEventStep
{
    public bool placeAtCell;
    public EventObjectSetting cellObject = new();
    public EventObjectSetting cellObject2 = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Grid Cell Event"), TarvNodeInfo("Battle/Grid")]
public class GridCellEventStep : BaseEventStep
{
    public GridCellEventStartType startType;
    public bool wait;
    public EventObjectSetting cellObject = new();
    public EventObjectSetting combatantObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Store Grid Cells"), TarvNodeInfo("Battle/Grid")]
public class StoreGridCellsStep : BaseEventStep
{
    /// <summary>Those who stand there, not the cells.</summary>
    public bool storeCombatants;

    public FoundObjectSetting foundObject = new();
    public EventObjectSetting usedObject = new();
    public StoreGridCellType type;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public GridRangeSetting? gridRange;
    public EventObjectSetting? pathObject;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        foundObject.ReadFlat(data);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Grid Battle"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class IsGridBattleStep : BaseEventCheckStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Grid Cell Blocked"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class IsGridCellBlockedStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting cellObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Grid Cell Empty"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class IsGridCellEmptyStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting cellObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Grid Distance"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class CheckGridDistanceStep : BaseEventCheckStep
{
    public EventObjectSetting cellObject = new();
    public EventObjectSetting cellObject2 = new();
    public VariableValueCheck check;

    /// <summary>Diagonal neighbours never count as one cell away.</summary>
    public bool blockDiagonalDistance1;

    public Needed needed;
    public EventFloat distance = new();
    public EventFloat? distance2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
