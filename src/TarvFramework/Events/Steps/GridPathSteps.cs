using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

internal static class GridPathSteps
{
    /// <summary>Returns the grid path of the event's battle action; null in other events.</summary>
    public static GridPath? GetPath(BaseEvent baseEvent) => (baseEvent as BattleEvent)?.Action?.GridPath;
}

/// <summary>Gives the event's action a new path on the grid, which leads over the listed cells in their order.</summary>
[TarvEditorHelp("Set Grid Path"), TarvNodeInfo("Battle/Grid")]
public class SetGridPathsStep : BaseEventStep
{
    /// <summary>How much of the combatant's move range the whole path uses up, in cells.</summary>
    public EventFloat moveCost = new();
    public EventObjectSetting moverObject = new();
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{moverObject}: {usedObject}, cost {moveCost}";

    public override void Execute(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action } && moverObject.GetFirstCombatant(baseEvent) is { } mover)
        {
            // Releases the last cell of the old path, which the new path may need.
            action.GridPath = null;
            action.GridPath = new(mover, BattleGridHelper.GetCells(usedObject.GetObject(baseEvent)), moveCost.GetValue(baseEvent));
        }
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Store Grid Path"), TarvNodeInfo("Battle/Grid")]
public class StoreGridPathStep : BaseEventStep
{
    public FoundObjectSetting foundObject = new();
    public GridPathCellSelection cellSelection;

    /// <summary>Whether the cells are removed from the combatant's path after they have been stored.</summary>
    public bool removeFromPath;

    public override string GetNodeDetails() => $"{foundObject}: {cellSelection}{If(removeFromPath, " (remove)")}";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        foundObject.ReadFlat(data);
    }

    public override void Execute(BaseEvent baseEvent)
    {
        if (!foundObject.IsClear(baseEvent) && GridPathSteps.GetPath(baseEvent) is { } path)
            foundObject.Store([.. path.GetCells(cellSelection, removeFromPath).Select(static cell => cell.WorldObject)], baseEvent);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Remove Grid Path"), TarvNodeInfo("Battle/Grid")]
public class RemoveGridPathStep : BaseEventStep
{
    public GridPathCellSelection cellSelection;

    public override string GetNodeDetails() => $"{cellSelection}";

    public override void Execute(BaseEvent baseEvent)
    {
        GridPathSteps.GetPath(baseEvent)?.RemoveCell(cellSelection);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Clear Grid Path"), TarvNodeInfo("Battle/Grid")]
public class ClearGridPathStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action })
            action.GridPath = null;
        baseEvent.StepFinished(next);
    }
}

/// <summary>Subtracts the cost of the action's path on the grid from the distance that the combatant can still move in this turn.</summary>
[TarvEditorHelp("Consume Grid Path Cost"), TarvNodeInfo("Battle/Grid")]
public class ConsumeGridPathCostStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        GridPathSteps.GetPath(baseEvent)?.ConsumeMoveCost();
        baseEvent.StepFinished(next);
    }
}

/// <summary>Ends the action's path on the grid, and puts the combatant on the path's last cell, even if somebody else stands there.</summary>
[TarvEditorHelp("End Grid Path"), TarvNodeInfo("Battle/Grid")]
public class EndGridPathsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        GridPathSteps.GetPath(baseEvent)?.End();
        baseEvent.StepFinished(next);
    }
}

/// <summary>Checks how many cells of the action's path over the battle grid are left. Fails if the action has no path.</summary>
[TarvEditorHelp("Check Grid Path Length"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class HasGridPathLeftStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    public override string GetNodeDetails() => Comparison(check, checkValue, checkValue2);

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(
        GridPathSteps.GetPath(baseEvent) is { } path && ValueHelper.CheckVariableValue(
            path.GetRemainingPathLength(), checkValue.GetValue(baseEvent), checkValue2?.GetValue(baseEvent) ?? 0, check) ? next : nextFail);
}

/// <summary>
/// Checks whether the combatant can still follow the path. Removes cells from the path's beginning
/// until the combatant stands beside the first one.
/// </summary>
[TarvEditorHelp("Check Grid Path Start"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class CheckGridPathStartStep : BaseEventCheckStep
{
    public override void Execute(BaseEvent baseEvent) =>
        baseEvent.StepFinished(GridPathSteps.GetPath(baseEvent)?.CheckValidStart() == true ? next : nextFail);
}

/// <summary>Checks whether a combatant's path on the grid leaves the range of other combatants, who could then strike.</summary>
[TarvEditorHelp("Grid Move Out Of Range"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class GridMoveOutOfRangeStep : BaseEventCheckStep
{
    /// <summary>
    /// Whether to check if the path enters the range of other combatants. Otherwise the step checks if it leaves their range.
    /// </summary>
    public bool checkMoveInRange;

    /// <summary>Which cells of the path are checked: the next one, the last one or all.</summary>
    public GridPathCellSelection cellSelection = GridPathCellSelection.Last;
    public UseRangeCheck useRangeCheck = new();

    /// <summary>The combatants whose range is checked, for example the enemies of the one who walks along the path.</summary>
    public EventObjectSetting userObject = new();

    /// <summary>Whether to store the combatants whose range the path leaves or enters. Later steps can use them as found objects.</summary>
    public bool storeUsers;
    public FoundObjectSetting? foundObject;

    public override string GetNodeDetails() => $"{userObject}: {cellSelection}{If(checkMoveInRange, " in range")}, {useRangeCheck}";

    public override string GetNextName(int index) => index switch { 0 => "In Range", 1 => "Out Of Range", _ => "" };

    public override void Execute(BaseEvent baseEvent)
    {
        var isLeft = false;
        if (GridPathSteps.GetPath(baseEvent) is { } path && path.User.SpawnedObject.IsAlive())
        {
            var users = FindUsers(path, path.User.SpawnedObject, userObject.GetCombatant(baseEvent));
            isLeft = users.Count > 0;
            if (storeUsers && foundObject?.IsClear(baseEvent) == false)
                foundObject.Store([.. users.Select(static user => user.SpawnedObject).OfType<WorldObject>()], baseEvent);
        }
        baseEvent.StepFinished(isLeft ? next : nextFail);
    }

    /// <summary>
    /// Returns the combatants whose range the path leaves or, with <see cref="checkMoveInRange"/>, those whose range it enters.
    /// </summary>
    private List<Combatant> FindUsers(GridPath path, WorldObject mover, List<Combatant> candidates)
    {
        List<Combatant> before = [], after = [];
        useRangeCheck.CheckGetUsers(candidates, mover, before, !checkMoveInRange);
        if (before.Count > 0)
            foreach (var cell in path.GetCells(cellSelection, remove: false))
                useRangeCheck.CheckGetUsers(before, cell.WorldObject, after, checkMoveInRange);
        return after;
    }
}

[TarvEditorHelp("In Use Range"), TarvNodeInfo("Battle/Action", "Check/Battle")]
public class InUseRangeStep : BaseEventCheckStep
{
    public UseRangeCheck useRangeCheck = new();
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNodeDetails() => $"{userObject}: {targetObject}, {useRangeCheck}";

    public override string GetNextName(int index) => index switch { 0 => "In Range", 1 => "Out Of Range", _ => "" };

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(
        useRangeCheck.Check(userObject.GetCombatant(baseEvent), targetObject.GetObject(baseEvent)) ? next : nextFail);
}

[TarvEditorHelp("Change Grid Move Range"), TarvNodeInfo("Battle/Grid", "Battle/Combatant", "Combatant/Status")]
public class ChangeGridMoveRangeStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public FormulaOperator op = FormulaOperator.Set;

    /// <summary>The number that changes how many cells the combatant can still move in this turn, as <see cref="op"/> defines.</summary>
    public EventFloat value = new();
    public Rounding rounding;

    /// <summary>
    /// Whether the step can also raise the maximum of the combatant's move range for this turn. Otherwise, the range stops at this maximum.
    /// </summary>
    public bool exceedMaxRange;

    public override string GetNodeDetails() => $"{user}: {op} {value}";

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var combatant in user.GetCombatant(baseEvent))
            Change(combatant.Battle, value.GetValue(baseEvent));
        baseEvent.StepFinished(next);
    }

    private void Change(CombatantBattle state, float operand)
    {
        var range = state.GridMoveRange;
        ValueHelper.UseOperator(ref range, operand, op);
        range = Math.Max(0, ValueHelper.GetRounded(range, rounding));
        if (exceedMaxRange)
            state.GridMoveRangeMax = Math.Max(range, state.GridMoveRangeMax);
        state.GridMoveRange = range;
    }
}
