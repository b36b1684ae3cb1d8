using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

internal static class GridPathSteps
{
    /// <summary>Returns the path of the event's action on the battle grid. Null if there is no action or it has no path.</summary>
    public static GridPath? GetPath(BaseEvent baseEvent) => (baseEvent as BattleEvent)?.Action?.GridPath;
}

/// <summary>
/// Gives the event's action a new path on the grid, which leads over the cells of <see cref="usedObject"/> in their order.
/// </summary>
[TarvEditorHelp("Set Grid Path"), TarvNodeInfo("Battle/Grid")]
public class SetGridPathsStep : BaseEventStep
{
    /// <summary>How much of the combatant's move range the whole path uses up, in cells.</summary>
    public EventFloat moveCost = new();
    public EventObjectSetting moverObject = new();
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{moverObject}: {usedObject}, cost {moveCost}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action } && moverObject.GetFirstCombatant(baseEvent) is { } mover)
        {
            // This frees the last cell of the old path, which is still reserved. The new path may need it.
            action.GridPath = null;
            action.GridPath = new(mover, BattleGridHelper.GetCells(usedObject.GetObject(baseEvent)), moveCost.GetValue(baseEvent));
        }
    }
}

[TarvEditorHelp("Store Grid Path"), TarvNodeInfo("Battle/Grid")]
public class StoreGridPathStep : BaseEventStep
{
    [OldInlineIf("changeType")] public FoundObjectSetting foundObject = new();
    public GridPathCellSelection cellSelection;

    /// <summary>Whether to remove the stored cells from the action's path.</summary>
    public bool removeFromPath;

    public override string GetNodeDetails() => $"{foundObject}: {cellSelection}{If(removeFromPath, " (remove)")}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (!foundObject.IsClear(baseEvent) && GridPathSteps.GetPath(baseEvent) is { } path)
            foundObject.Store([.. path.GetCells(cellSelection, removeFromPath).Select(static cell => cell.WorldObject)], baseEvent);
    }
}

[TarvEditorHelp("Remove Grid Path"), TarvNodeInfo("Battle/Grid")]
public class RemoveGridPathStep : BaseEventStep
{
    public GridPathCellSelection cellSelection;

    public override string GetNodeDetails() => $"{cellSelection}";

    protected override void Run(BaseEvent baseEvent) => GridPathSteps.GetPath(baseEvent)?.RemoveCell(cellSelection);
}

[TarvEditorHelp("Clear Grid Path"), TarvNodeInfo("Battle/Grid")]
public class ClearGridPathStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action })
            action.GridPath = null;
    }
}

/// <summary>Subtracts the cost of the action's path from the distance that the combatant can still move in this turn.</summary>
[TarvEditorHelp("Consume Grid Path Cost"), TarvNodeInfo("Battle/Grid")]
public class ConsumeGridPathCostStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent) => GridPathSteps.GetPath(baseEvent)?.ConsumeMoveCost();
}

/// <summary>
/// Puts the combatant on the last cell of the action's path, even if somebody else stands
/// there. Also subtracts the path's cost from the combatant's move range.
/// </summary>
[TarvEditorHelp("End Grid Path"), TarvNodeInfo("Battle/Grid")]
public class EndGridPathsStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent) => GridPathSteps.GetPath(baseEvent)?.End();
}

/// <summary>Checks how many cells of the action's path over the battle grid are left. Fails if the action has no path.</summary>
[TarvEditorHelp("Check Grid Path Length"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class HasGridPathLeftStep : CompareStep
{
    public override string GetNodeDetails() => Comparison(check, checkValue, checkValue2);

    protected override float? GetNumber(BaseEvent baseEvent) => GridPathSteps.GetPath(baseEvent)?.GetRemainingPathLength();
}

/// <summary>
/// Checks whether the combatant stands beside a cell of the path, and can continue from there. Removes all earlier cells from the path.
/// </summary>
[TarvEditorHelp("Check Grid Path Start"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class CheckGridPathStartStep : BaseEventCheckStep
{
    protected override bool Check(BaseEvent baseEvent) => GridPathSteps.GetPath(baseEvent)?.CheckValidStart() == true;
}

/// <summary>
/// Checks whether the action's path leads out of the range of other combatants, for example so that they can strike at the combatant who
/// walks away. If it does, the event continues at the exit "In Range", despite that name.
/// </summary>
[TarvEditorHelp("Grid Move Out Of Range"), TarvNodeInfo("Battle/Grid", "Check/Battle")]
public class GridMoveOutOfRangeStep : BaseEventCheckStep
{
    /// <summary>
    /// Whether to look for combatants whose range the path enters. Otherwise the step looks for those whose range it leaves.
    /// </summary>
    public bool checkMoveInRange;

    /// <summary>Which cells of the path are checked: the next one, the last one or all.</summary>
    public GridPathCellSelection cellSelection = GridPathCellSelection.Last;
    public UseRangeCheck useRangeCheck = new();

    /// <summary>The combatants whose range is checked, for example the enemies of the combatant who walks along the path.</summary>
    public EventObjectSetting userObject = new();

    /// <summary>
    /// Whether <see cref="foundObject"/> stores the combatants whose range the path leaves or enters, for use in later steps.
    /// </summary>
    public bool storeUsers;
    public FoundObjectSetting? foundObject;

    public override string GetNodeDetails() => $"{userObject}: {cellSelection}{If(checkMoveInRange, " in range")}, {useRangeCheck}";

    public override string GetNextName(int index) => index switch { 0 => "In Range", 1 => "Out Of Range", _ => "" };

    protected override bool Check(BaseEvent baseEvent)
    {
        var isLeft = false;
        if (GridPathSteps.GetPath(baseEvent) is { } path && path.User.SpawnedObject.IsAlive())
        {
            var users = FindUsers(path, path.User.SpawnedObject, userObject.GetCombatant(baseEvent));
            isLeft = users.Count > 0;
            if (storeUsers && foundObject?.IsClear(baseEvent) == false)
                foundObject.Store([.. users.Select(static user => user.SpawnedObject).OfType<WorldObject>()], baseEvent);
        }
        return isLeft;
    }

    /// <summary>
    /// Returns the candidates whose range the mover leaves on this path. If <see cref="checkMoveInRange"/> is true,
    /// returns those whose range the mover enters instead.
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

    protected override bool Check(BaseEvent baseEvent) => useRangeCheck.Check(userObject.GetCombatant(baseEvent), targetObject.GetObject(baseEvent));
}

[TarvEditorHelp("Change Grid Move Range"), TarvNodeInfo("Battle/Grid", "Battle/Combatant", "Combatant/Status")]
public class ChangeGridMoveRangeStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public FormulaOperator op = FormulaOperator.Set;

    /// <summary>
    /// The number that <see cref="op"/> uses to change the combatant's move range. The move range is how many
    /// cells the combatant can still move in this turn.
    /// </summary>
    public EventFloat value = new();
    public Rounding rounding;

    /// <summary>
    /// Whether the step can raise the move range above its maximum for this turn. The maximum then rises as well.
    /// If this is false, the range stops at the maximum.
    /// </summary>
    public bool exceedMaxRange;

    public override string GetNodeDetails() => $"{user}: {op} {value}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in user.GetCombatant(baseEvent))
            Change(combatant.Battle, value.GetValue(baseEvent));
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
