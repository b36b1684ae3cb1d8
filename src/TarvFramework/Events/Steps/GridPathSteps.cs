using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

internal static class GridPathSteps
{
    /// <summary>The path that the event's action walks; none in other events.</summary>
    public static GridPath? GetPath(BaseEvent baseEvent) => (baseEvent as BattleEvent)?.Action?.GridPath;
}

/// <summary>Gives the event's action a new way over the grid; the cells are walked in the order in which they are named.</summary>
[TarvEditorHelp("Set Grid Path"), TarvNodeInfo("Battle/Grid")]
public class SetGridPathsStep : BaseEventStep
{
    /// <summary>How many cells of his range the whole path takes from the combatant.</summary>
    public EventFloat moveCost = new();
    public EventObjectSetting moverObject = new();
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{moverObject}: {usedObject}, cost {moveCost}";

    public override void Execute(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action } && moverObject.GetFirstCombatant(baseEvent) is { } mover)
        {
            // The goal of the old path must be free before the new one is built.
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

    /// <summary>The cells that are kept are taken off the combatant's path.</summary>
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

/// <summary>Takes what the way costs from the range that the mover has left in this turn.</summary>
[TarvEditorHelp("Consume Grid Path Cost"), TarvNodeInfo("Battle/Grid")]
public class ConsumeGridPathCostStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        GridPathSteps.GetPath(baseEvent)?.ConsumeMoveCost();
        baseEvent.StepFinished(next);
    }
}

/// <summary>The mover now stands on the last cell of his way, as a guest if somebody has taken it meanwhile.</summary>
[TarvEditorHelp("End Grid Path"), TarvNodeInfo("Battle/Grid")]
public class EndGridPathsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        GridPathSteps.GetPath(baseEvent)?.End();
        baseEvent.StepFinished(next);
    }
}

/// <summary>Asks how many cells are still to be walked.</summary>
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

/// <summary>Asks whether the rest of the way still begins beside the mover; cells that he has left behind are dropped.</summary>
[TarvEditorHelp("Check Grid Path Start"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class CheckGridPathStartStep : BaseEventCheckStep
{
    public override void Execute(BaseEvent baseEvent) =>
        baseEvent.StepFinished(GridPathSteps.GetPath(baseEvent)?.CheckValidStart() == true ? next : nextFail);
}

/// <summary>Asks whether the mover's way leaves the reach of others, who may then strike at him.</summary>
[TarvEditorHelp("Grid Move Out Of Range"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class GridMoveOutOfRangeStep : BaseEventCheckStep
{
    /// <summary>Asks whether the combatant comes into the others' reach, not whether he leaves it.</summary>
    public bool checkMoveInRange;

    /// <summary>How far he goes: one cell, to the end, or each cell on the way.</summary>
    public GridPathCellSelection cellSelection = GridPathCellSelection.Last;
    public UseRangeCheck useRangeCheck = new();

    /// <summary>The combatants whose reach counts.</summary>
    public EventObjectSetting userObject = new();

    /// <summary>Those whose reach he leaves, or enters, are kept as found objects, for later steps.</summary>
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

    /// <summary>Those whose range the mover leaves on its way, or enters.</summary>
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

    /// <summary>Cells that he can walk in the turn.</summary>
    public EventFloat value = new();
    public Rounding rounding;

    /// <summary>He may get more than he usually has in a turn; otherwise that is the most.</summary>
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
