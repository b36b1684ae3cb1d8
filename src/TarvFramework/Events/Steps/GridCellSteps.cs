using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>What a step does with a combatant and a cell of the battle grid.</summary>
public enum SetCellCombatantType
{
    /// <summary>Makes the combatant the occupant of the cell, which must be empty.</summary>
    Combatant = 0,

    /// <summary>Adds the combatant to the cell as a guest. A cell can have any number of guests besides its occupant.</summary>
    Guest = 1,

    /// <summary>
    /// Makes the combatant leave the old cell and occupy this one. If somebody else occupies it already, the combatant becomes a guest there.
    /// </summary>
    Move = 2,

    /// <summary>Removes the combatant from the cell.</summary>
    Remove = 3,
}

/// <summary>Which cells a step stores.</summary>
public enum StoreGridCellType
{
    /// <summary>The cells of a range around a given cell. The range is one of the project's templates.</summary>
    BattleRangeTemplate = 0,

    /// <summary>The cells of a range around a given cell. The range is defined in the step itself.</summary>
    Custom = 1,

    /// <summary>The cells of the path from one cell to another.</summary>
    Path = 2,
}

/// <summary>Contains checks that several grid steps use.</summary>
internal static class GridSteps
{
    /// <summary>Whether a battle is taking place on a grid. True even while the battle's start event is still running.</summary>
    public static bool IsGridBattle => Tarv.Battle.System != null && Tarv.Battle.Grid.IsAlive();

    /// <summary>
    /// Returns whether all objects are cells that pass the check. If <paramref name="needed"/> is "One", a
    /// single one is enough. False if there are no objects.
    /// </summary>
    public static bool AreCells(Needed needed, List<WorldObject> objects, Predicate<BattleGridCellComponent> check) =>
        needed.Passes(objects.Where(static obj => obj.IsAlive()).Select(obj => obj.Get<BattleGridCellComponent>() is { } cell && check(cell)));
}

[TarvEditorHelp("Set Battle Grid"), TarvNodeInfo("Battle/Grid")]
public class SetBattleGridStep : BaseEventStep
{
    public GridUseBattleType gridUseType = GridUseBattleType.NearestGrid;

    /// <summary>
    /// With "DefinedGrid", the object that has the battle grid. With "NearestGrid", the battle grid that is nearest to this object is used.
    /// </summary>
    public EventObjectSetting? usedObject;

    public override string GetNodeDetails() => $"{gridUseType}{If(gridUseType == GridUseBattleType.DefinedGrid, $": {usedObject}")}";

    protected override void Run(BaseEvent baseEvent)
    {
        switch (gridUseType)
        {
            case GridUseBattleType.NoGrid:
                Tarv.Battle.Grid = null;
                break;
            case GridUseBattleType.NearestGrid when usedObject?.GetFirstObject(baseEvent) is { } near:
                Tarv.Battle.Grid = ComponentHelper.GetNearest<BattleGridComponent>(near.Transform.Position);
                break;
            case GridUseBattleType.DefinedGrid:
                Tarv.Battle.Grid = ComponentHelper.Get<BattleGridComponent>(usedObject?.GetObject(baseEvent));
                break;
        }
    }
}

[TarvEditorHelp("Show Battle Grid"), TarvNodeInfo("Battle/Grid")]
public class ShowBattleGridStep : BaseEventStep
{
    public bool show = true;

    /// <summary>
    /// Whether to destroy the objects that show the cells, instead of only hiding them. Not used if <see cref="show"/> is true.
    /// </summary>
    public bool destroy;

    /// <summary>Whether to show or hide the grids of <see cref="onObject"/>, instead of the grid of the current battle.</summary>
    public bool useObject;
    public EventObjectSetting? onObject;

    public override string GetNodeDetails() =>
        $"{(useObject ? onObject : "Battle Grid")}: {(show ? "Show" : destroy ? "Destroy" : "Hide")}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (!useObject)
            Change(Tarv.Battle.Grid);
        else
            foreach (var grid in ComponentHelper.GetAll<BattleGridComponent>(onObject?.GetObject(baseEvent)))
                Change(grid);
    }

    private void Change(BattleGridComponent? grid)
    {
        if (!grid.IsAlive())
            return;
        if (show)
            grid.ShowGridTemplates();
        else if (destroy)
            grid.RemoveGridTemplates();
        else
            grid.HideGridTemplates();
    }
}

/// <summary>Puts each combatant on the nearest free cell of the battle grid. Combatants who already have a cell stay there.</summary>
[TarvEditorHelp("Place On Grid"), TarvNodeInfo("Battle/Grid")]
public class PlaceOnGridStep : BaseEventStep
{
    /// <summary>
    /// Whether to use only cells on which the combatant could be placed at the start of a battle. Otherwise the step can use any free cell.
    /// </summary>
    public bool useDeploymentCells;

    /// <summary>
    /// Whether to place all combatants of the battle, instead of only <see cref="usedObject"/>. In a
    /// <see cref="BattleEvent"/>, this places only the action's user and targets.
    /// </summary>
    public bool all = true;
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => all ? "All" : $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (Tarv.Battle.Grid.IsAlive())
            foreach (var combatant in all ? GetActors(baseEvent) : usedObject.GetCombatant(baseEvent))
                if (combatant.SpawnedObject.IsAlive() && !combatant.GridCell.IsAlive() && !Tarv.Battle.HasLeft(combatant))
                    Place(combatant, Tarv.Battle.Grid);
    }

    /// <summary>
    /// Returns the combatants to place: in the event of an action, its user and its targets; in other events, all sides of the battle.
    /// </summary>
    private static List<Combatant> GetActors(BaseEvent baseEvent) =>
    [
        .. baseEvent.GetActorCombatant(0), .. baseEvent.GetActorCombatant(1),
        .. baseEvent is BattleEvent ? [] : baseEvent.GetActorCombatant(2),
    ];

    private void Place(Combatant combatant, BattleGridComponent grid)
    {
        if ((useDeploymentCells ? grid.GetNearestDeploymentCell(combatant) : grid.GetNearestFreeCell(combatant)) is not { } cell)
            return;
        cell.PutHere(combatant);
        combatant.GridCell = cell;
    }
}

/// <summary>
/// Lets the player place the group's members on the battle grid, and waits until that is done.
/// Fails if the player cancels this, or if no battle is taking place on a grid.
/// </summary>
[TarvEditorHelp("Player Grid Placement"), TarvNodeInfo("Battle/Grid")]
public class PlayerGridPlacementStep : BaseEventCheckStep
{
    public bool allowCancel;

    public override void Execute(BaseEvent baseEvent)
    {
        if (GridSteps.IsGridBattle)
            Tarv.BattleSystem.gridSettings.combatantPlacement.Start(
                isFinished => baseEvent.StepFinished(isFinished ? next : nextFail), allowCancel);
        else
            baseEvent.StepFinished(nextFail);
    }
}

[TarvEditorHelp("Set Grid Cell Combatant"), TarvNodeInfo("Battle/Grid")]
public class SetGridCellCombatantStep : BaseEventStep
{
    /// <summary>Whether to move the combatant's object to the cell immediately. Otherwise the object stays where it is.</summary>
    public bool placeAtCell;
    public EventObjectSetting combatantObject = new();
    public SetCellCombatantType setType;

    /// <summary>Whether to use the unblocked cell that is nearest to the combatant, instead of <see cref="cellObject"/>.</summary>
    public bool useNearestCell;
    public EventObjectSetting cellObject = new();

    public override string GetNodeDetails() => $"{combatantObject}: {(useNearestCell ? "nearest cell" : cellObject)}";

    protected override void Run(BaseEvent baseEvent)
    {
        // The body of a fallen enemy may still be there, but must not get a cell: nobody would free it again.
        if (Tarv.Battle.Grid.IsAlive() && combatantObject.GetFirstCombatant(baseEvent) is { } combatant && !Tarv.Battle.HasLeft(combatant)
            && combatant.SpawnedObject.Alive()?.Transform is { } place)
        {
            if (useNearestCell)
                TrySet(combatant, Tarv.Battle.Grid.GetNearestCell(place.Position, float.PositiveInfinity, BattleGridHelper.IsUnblockedCell));
            else
                SetFirst(combatant, cellObject.GetObject(baseEvent));
        }
    }

    /// <summary>
    /// Applies <see cref="setType"/> only to the first suitable cell. "Guest" is the exception: it is applied to all
    /// suitable cells, since a combatant can be a guest on several.
    /// </summary>
    private void SetFirst(Combatant combatant, List<WorldObject> cells)
    {
        foreach (var obj in cells)
            if (TrySet(combatant, BattleGridHelper.GetCell(obj)) && setType != SetCellCombatantType.Guest)
                return;
    }

    private bool TrySet(Combatant combatant, BattleGridCellComponent? cell)
    {
        if (!cell.IsAlive() || cell.IsBlocked || setType == SetCellCombatantType.Combatant && !cell.IsEmpty)
            return false;
        switch (setType)
        {
            case SetCellCombatantType.Combatant:
                cell.Combatant = combatant;
                break;
            case SetCellCombatantType.Guest:
                cell.AddGuest(combatant);
                break;
            case SetCellCombatantType.Move:
                combatant.SetMoveCell(cell);
                break;
            case SetCellCombatantType.Remove:
                cell.RemoveCombatant(combatant);
                break;
        }
        if (placeAtCell)
            cell.PutHere(combatant);
        return true;
    }
}

[TarvEditorHelp("Swap Grid Cell Combatants"), TarvNodeInfo("Battle/Grid")]
public class SwapGridCellCombatantsStep : BaseEventStep
{
    /// <summary>
    /// Whether to move the combatants' objects to their new cells immediately. Otherwise the objects stay where they are.
    /// </summary>
    public bool placeAtCell;
    public EventObjectSetting cellObject = new();
    public EventObjectSetting cellObject2 = new();

    public override string GetNodeDetails() => $"{cellObject}: {cellObject2}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (Tarv.Battle.Grid.IsAlive() && BattleGridHelper.GetCell(cellObject.GetObject(baseEvent)) is { } cell)
            cell.SwapCombatants(BattleGridHelper.GetCell(cellObject2.GetObject(baseEvent)), placeAtCell);
    }
}

/// <summary>Runs events that are defined for cells of the battle grid.</summary>
[TarvEditorHelp("Grid Cell Event"), TarvNodeInfo("Battle/Grid")]
public class GridCellEventStep : BaseEventStep
{
    /// <summary>
    /// Selects the events to run: those with this start type and those with the start type "Any". If
    /// this is "Any", all events of the cells run.
    /// </summary>
    public GridCellEventStartType startType;

    /// <summary>Whether this event waits until the cells' events have ended. Otherwise it continues immediately.</summary>
    public bool wait;

    /// <summary>
    /// The cells whose events run. While a combatant walks, choose the reached cell itself: the combatant belongs to the old one until the
    /// walk has ended.
    /// </summary>
    public EventObjectSetting cellObject = new();

    /// <summary>The combatants on whom the cells' events act.</summary>
    public EventObjectSetting combatantObject = new();

    public override string GetNodeDetails() => $"{startType}: {cellObject}";

    public override void Execute(BaseEvent baseEvent)
    {
        var events = new GridCellEventHandler(BattleGridHelper.GetCells(cellObject.GetObject(baseEvent)), startType);
        var isWaiting = wait && events.HasEvents;
        events.Start(combatantObject.GetCombatant(baseEvent), isWaiting ? () => baseEvent.StepFinished(next) : null);
        if (!isWaiting)
            baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Store Grid Cells"), TarvNodeInfo("Battle/Grid")]
public class StoreGridCellsStep : BaseEventStep
{
    /// <summary>Whether to store the combatants on the cells, instead of the cells.</summary>
    public bool storeCombatants;

    [OldInlineIf("changeType")] public FoundObjectSetting foundObject = new();

    /// <summary>
    /// The cell in the middle of the range. For the type "Path", this is the cell of the combatant whose
    /// path is searched. That cell itself isn't stored.
    /// </summary>
    public EventObjectSetting usedObject = new();
    public StoreGridCellType type;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;

    /// <summary>Which cells around <see cref="usedObject"/> are stored; used only if <see cref="type"/> is "Custom".</summary>
    public GridRangeSetting? gridRange;

    /// <summary>The cell to which the path leads; used only if <see cref="type"/> is "Path".</summary>
    public EventObjectSetting? pathObject;

    public override string GetNodeDetails() => $"{foundObject}: {type}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (!foundObject.IsClear(baseEvent) && BattleGridHelper.GetCell(usedObject.GetObject(baseEvent)) is { } origin)
            foundObject.Store(storeCombatants ? FindCombatants(baseEvent, origin) : FindCells(baseEvent, origin), baseEvent);
    }

    private GridRangeSetting? Shape => type == StoreGridCellType.Custom ? gridRange : Tarv.BattleRangeTemplates.Get(templateID).range.gridSettings;

    /// <summary>Returns the cells of a range, beginning with the nearest, or the cells of a path, in walking order.</summary>
    private List<WorldObject> FindCells(BaseEvent baseEvent, BattleGridCellComponent origin)
    {
        var cells = new List<BattleGridCellComponent>();
        if (type == StoreGridCellType.Path)
            cells = FindPath(baseEvent, origin);
        else
        {
            Shape?.GetCells(origin, cells, null);
            cells.Sort(new GridDistanceSorter(origin));
        }
        return [.. cells.Select(static cell => cell.WorldObject)];
    }

    /// <summary>
    /// Returns the cells on the path from <paramref name="origin"/> to the target, without <paramref name="origin"/> itself. Empty if no
    /// combatant stands on <paramref name="origin"/> or no path exists.
    /// </summary>
    private List<BattleGridCellComponent> FindPath(BaseEvent baseEvent, BattleGridCellComponent origin)
    {
        var target = BattleGridHelper.GetCell(pathObject?.GetObject(baseEvent));
        if (origin.Combatant is not { } walker || target == origin)
            return [];
        var finder = new BattleGridPathFinder();
        finder.CreatePathTo(walker, target);
        return finder.GetPath(target);
    }

    private List<WorldObject> FindCombatants(BaseEvent baseEvent, BattleGridCellComponent origin)
    {
        var combatants = new List<Combatant>();
        if (type == StoreGridCellType.Path)
            FindPath(baseEvent, origin).ForEach(cell => cell.GetCombatants(combatants, null));
        else
            Shape?.GetCellCombatants(origin, combatants, null);
        return [.. combatants.Select(static combatant => combatant.SpawnedObject).OfType<WorldObject>().Where(static obj => obj.IsAlive())
            .OrderBy(obj => VectorHelper.Distance(origin.WorldObject, obj, true))];
    }
}

[TarvEditorHelp("Is Grid Battle"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class IsGridBattleStep : BaseEventCheckStep
{
    protected override bool Check(BaseEvent baseEvent) => GridSteps.IsGridBattle;
}

[TarvEditorHelp("Is Grid Cell Blocked"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class IsGridCellBlockedStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting cellObject = new();

    public override string GetNodeDetails() => $"{cellObject}";

    protected override bool Check(BaseEvent baseEvent) => GridSteps.AreCells(needed, cellObject.GetObject(baseEvent), static cell => cell.IsBlocked);
}

/// <summary>Checks whether cells are empty. A cell is empty if no combatant stands on it or is moving to it.</summary>
[TarvEditorHelp("Is Grid Cell Empty"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class IsGridCellEmptyStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting cellObject = new();

    public override string GetNodeDetails() => $"{cellObject}";

    protected override bool Check(BaseEvent baseEvent) => GridSteps.AreCells(needed, cellObject.GetObject(baseEvent), static cell => cell.IsEmpty);
}

[TarvEditorHelp("Check Grid Distance"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class CheckGridDistanceStep : BaseEventCheckStep
{
    public EventObjectSetting cellObject = new();
    public EventObjectSetting cellObject2 = new();
    public VariableValueCheck check;

    /// <summary>Whether cells that touch only at a corner always count as two cells apart, whatever the grid's settings say.</summary>
    public bool blockDiagonalDistance1;

    /// <summary>
    /// Whether every cell of <see cref="cellObject"/> must pass the check with every cell of <see cref="cellObject2"/>.
    /// Otherwise it is enough if one pair of cells passes the check.
    /// </summary>
    public Needed needed;

    /// <summary>The distance to compare with, in cells.</summary>
    public EventFloat distance = new();
    public EventFloat? distance2;

    public override string GetNodeDetails() => $"{cellObject}: {cellObject2} {Comparison(check, distance, distance2)}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var (from, to) = (BattleGridHelper.GetCells(cellObject.GetObject(baseEvent)), BattleGridHelper.GetCells(cellObject2.GetObject(baseEvent)));
        var pairs = from.SelectMany(_ => to, (first, second) => ValueHelper.CheckVariableValue(
            first.CubeCoord.Distance(second.CubeCoord, blockDiagonalDistance1),
            distance.GetValue(baseEvent), distance2?.GetValue(baseEvent) ?? 0, check));
        return needed.Passes(pairs);
    }
}
