using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Halden;

namespace TarvFramework;

/// <summary>As far as a combatant can move now, could at the start of its turn, or anywhere.</summary>
public enum MoveRangeType { Current = 0, Max = 1, All = 2 }

/// <summary>Finds the cells that a combatant can reach, and the ways to them. Costs decide, not distance.</summary>
/// <param name="keepBlockedCells">Also remember the cells that can't be reached or stopped on.</param>
/// <param name="ignoreBlockingCombatants">Ways lead through others.</param>
/// <param name="blockTargetDiagonalDistance1">The last step can't be diagonal.</param>
public class BattleGridPathFinder(
    bool keepBlockedCells = false, bool ignoreBlockingCombatants = false, bool blockTargetDiagonalDistance1 = false)
{
    /// <summary>From where a cell was entered, and the costs of the whole way.</summary>
    private readonly record struct PathCell(BattleGridCellComponent? Cell, float MoveCost, float ActionCost);

    /// <summary>In the order in which they were first reached.</summary>
    private readonly OrderedDictionary<BattleGridCellComponent, PathCell> cameFrom = [];

    private readonly Queue<BattleGridCellComponent> open = new();
    private readonly HashSet<BattleGridCellComponent> expanded = [];
    private readonly List<BattleGridCellComponent> neighbours = [];
    private Combatant? user;

    /// <summary>What the present battle system says; a finder can outlive its battle.</summary>
    private bool useActionCost;

    /// <summary>Where a way leads that may end beside or on somebody.</summary>
    private BattleGridCellComponent? goal;

    private static GridMoveCommandSettings Options => BattleGridHelper.Settings.moveCommand;

    /// <summary>Where the last search began.</summary>
    public BattleGridCellComponent? StartCell { get; private set; }

    // What the last search for a range has found.

    public List<BattleGridCellComponent> AvailableTargets { get; } = [];

    public List<BattleGridCellComponent> BlockedCells { get; } = [];

    public List<BattleGridCellComponent> PassableCells { get; } = [];

    public bool MoveRangeCreated { get; private set; }

    /// <param name="ignoreCells">Can be reached, but no way leads through them.</param>
    /// <param name="allowCells">Exceptions from these.</param>
    public void CreateMoveRange(
        Combatant? user, MoveRangeType moveRangeType, List<BattleGridCellComponent>? ignoreCells, List<BattleGridCellComponent>? allowCells)
    {
        if (user == null || !Begin(user, null))
            return;
        BlockedCells.Clear();
        PassableCells.Clear();
        foreach (var cell in ignoreCells ?? [])
            if (cell != StartCell && allowCells?.Contains(cell) != true)
                expanded.Add(cell);
        var state = user.Battle;
        var (moveLimit, actionLimit) = moveRangeType switch
        {
            MoveRangeType.Current => (state.GridMoveRange, state.ActionBar - state.UsedActionBar),
            MoveRangeType.Max => (state.GridMoveRangeMax, state.ActionBar),
            MoveRangeType.All => (float.PositiveInfinity, float.PositiveInfinity),
            _ => (0, 0),
        };
        Flood(moveLimit, actionLimit);
        AvailableTargets.Clear();
        foreach (var cell in cameFrom.Keys)
            if (BattleGridHelper.IsFreeCell(cell))
                AvailableTargets.Add(cell);
            else if (keepBlockedCells)
                PassableCells.Add(cell);
        MoveRangeCreated = true;
    }

    private bool Begin(Combatant user, BattleGridCellComponent? goal)
    {
        if (!user.GridCell.IsAlive())
            return false;
        (this.user, this.goal, StartCell) = (user, goal, user.GridCell);
        useActionCost = Tarv.Battle.IsTurnBased || Tarv.Battle.IsPhase;
        cameFrom.Clear();
        cameFrom[StartCell] = new(null, 0, useActionCost ? Tarv.Battle.GetGridMoveActionCost(user) : 0);
        expanded.Clear();
        open.Clear();
        open.Enqueue(StartCell);
        return true;
    }

    /// <summary>At any cost.</summary>
    public void CreatePathTo(Combatant? user, BattleGridCellComponent? toCell)
    {
        if (user == null || !toCell.IsAlive() || !Begin(user, toCell))
            return;
        expanded.Add(toCell);
        Flood(float.PositiveInfinity, float.PositiveInfinity);
    }

    private void Flood(float moveLimit, float actionLimit)
    {
        var options = Options;
        GridCellCheck check = CanEnter, checkOccupants = CheckCell;
        while (open.TryDequeue(out var cell))
        {
            if (!expanded.Add(cell))
                continue;
            neighbours.Clear();
            BattleGridHelper.GetNeighbourCells(
                cell, neighbours, keepBlockedCells && !goal.IsAlive() ? BlockedCells : null, true, false, options.squareDiagonalMove, check,
                options.squareDiagonalMoveBlockingCombatants ? checkOccupants : null, null);
            foreach (var neighbour in neighbours)
            {
                var way = Enter(cell, neighbour);
                if (way.MoveCost > moveLimit || useActionCost && way.ActionCost > actionLimit
                    || cameFrom.TryGetValue(neighbour, out var known) && !IsBetter(way, known, cell, neighbour))
                    continue;
                open.Enqueue(neighbour);
                cameFrom[neighbour] = way;
            }
        }
    }

    private bool CanEnter(BattleGridCellComponent cell) => cell == goal || ignoreBlockingCombatants || CheckCell(cell);

    private PathCell Enter(BattleGridCellComponent from, BattleGridCellComponent cell)
    {
        var (way, type) = (cameFrom[from], cell.Settings);
        return new(from, way.MoveCost + type.moveCost.GetValue(user, user),
            useActionCost ? way.ActionCost + type.actionCost.GetValue(user, user) : 0);
    }

    private bool IsBetter(PathCell way, PathCell known, BattleGridCellComponent from, BattleGridCellComponent cell)
    {
        var isBetter = way.MoveCost == known.MoveCost
            ? way.ActionCost < known.ActionCost || way.ActionCost == known.ActionCost && IsPreferred(from, cell)
            : way.MoveCost < known.MoveCost && way.ActionCost == known.ActionCost;
        // Cells that cost nothing could otherwise lead to each other for ever.
        return (isBetter || EndsBesideGoal(known, from, cell)) && !LeadsThrough(from, cell);
    }

    /// <summary>Among ways that cost the same.</summary>
    private bool IsPreferred(BattleGridCellComponent from, BattleGridCellComponent cell) =>
        Options.squareDiagonalMove && !CubeCoord.IsSquareDiagonal(from.CubeCoord, cell.CubeCoord)
        || Options.useShortestPath && GetPathLength(from) + 1 < GetPathLength(cell);

    /// <summary>The user can stop before the goal, as it couldn't on the way known before.</summary>
    private bool EndsBesideGoal(PathCell known, BattleGridCellComponent from, BattleGridCellComponent cell) =>
        cell == goal && from.IsEmpty && known.Cell.Alive() is { } last && !last.IsEmpty
        && (!BattleGridHelper.Settings.squareDiagonalDistanceOne
            || from.CubeCoord.Distance(cell.CubeCoord, blockTargetDiagonalDistance1) == 1);

    private bool LeadsThrough(BattleGridCellComponent? from, BattleGridCellComponent cell)
    {
        for (; from.IsAlive(); from = cameFrom[from].Cell)
            if (from == cell)
                return true;
        return false;
    }

    public void Clear()
    {
        (user, StartCell, goal, MoveRangeCreated) = (null, null, null, false);
        AvailableTargets.Clear();
        BlockedCells.Clear();
        PassableCells.Clear();
        cameFrom.Clear();
    }

    /// <summary>Without the first cell.</summary>
    public List<BattleGridCellComponent> GetPath(BattleGridCellComponent? toCell)
    {
        var path = new List<BattleGridCellComponent>();
        GetPath(toCell, path);
        return path;
    }

    public void GetPath(BattleGridCellComponent? toCell, List<BattleGridCellComponent> list)
    {
        list.Clear();
        foreach (var cell in WalkBack(toCell))
            list.Add(cell);
        list.Reverse();
    }

    /// <summary>From a cell to the one after the first; the first alone from there.</summary>
    private IEnumerable<BattleGridCellComponent> WalkBack(BattleGridCellComponent? cell)
    {
        if (!IsReached(cell))
            yield break;
        do
        {
            yield return cell;
            cell = cameFrom[cell].Cell;
        }
        while (cell.IsAlive() && cell != StartCell);
    }

    private bool IsReached([NotNullWhen(true)] BattleGridCellComponent? cell) => cell.IsAlive() && cameFrom.ContainsKey(cell);

    /// <summary>Cells between the first and the last.</summary>
    public int GetPathLength(BattleGridCellComponent? toCell)
    {
        var length = 0;
        if (IsReached(toCell))
            for (var cell = cameFrom[toCell].Cell; cell.IsAlive() && cell != StartCell; cell = cameFrom[cell].Cell)
                length++;
        return length;
    }

    public List<Combatant> GetCombatantsOnPath(BattleGridCellComponent? toCell)
    {
        var combatants = new List<Combatant>();
        GetCombatantsOnPath(toCell, combatants);
        return combatants;
    }

    public void GetCombatantsOnPath(BattleGridCellComponent? toCell, List<Combatant> list)
    {
        list.Clear();
        foreach (var cell in WalkBack(toCell))
            cell.GetCombatants(list, null);
        list.Reverse();
    }

    public bool CheckCosts(BattleGridCellComponent? toCell) => IsReached(toCell) && IsAffordable(toCell);

    private bool IsAffordable(BattleGridCellComponent cell)
    {
        var (way, state) = (cameFrom[cell], user!.Battle);
        return way.MoveCost <= state.GridMoveRange && (!useActionCost || state.UsedActionBar + way.ActionCost <= state.ActionBar);
    }

    public float GetMoveCost(BattleGridCellComponent? toCell) => IsReached(toCell) ? cameFrom[toCell].MoveCost : 0;

    public float GetActionCost(BattleGridCellComponent? toCell) => IsReached(toCell) ? cameFrom[toCell].ActionCost : 0;

    /// <summary>The last cell on the way where the user can stop.</summary>
    /// <param name="stopDistance">So many cells before the end.</param>
    /// <param name="canReach">Becomes true when there is a way, also if the user can't take a step on it now.</param>
    public BattleGridCellComponent? GetLastReachablePathCell(BattleGridCellComponent? toCell, int stopDistance, ref bool canReach)
    {
        if (!IsReached(toCell) || FindStop(toCell, stopDistance) is not { } stop)
            return null;
        canReach = true;
        var cell = ignoreBlockingCombatants ? FindStopBeforeBlocked(stop) : stop;
        while (cell.IsAlive() && cell != StartCell && !IsAffordable(cell))
            do
                cell = cameFrom[cell].Cell;
            while (cell.IsAlive() && cell != StartCell && !BattleGridHelper.IsFreeCell(cell));
        return cell != StartCell && BattleGridHelper.IsFreeCell(cell) ? cell : null;
    }

    private BattleGridCellComponent? FindStop(BattleGridCellComponent toCell, int stopDistance)
    {
        var stop = stopDistance == 0 && BattleGridHelper.IsFreeCell(toCell) ? toCell : null;
        var walked = toCell;
        for (var i = 0; i < stopDistance && cameFrom[walked].Cell.Alive() is { } before; i++)
        {
            walked = before;
            if (BattleGridHelper.IsFreeCell(walked))
                stop = walked;
        }
        return stop.Alive() ?? (ignoreBlockingCombatants ? walked : null);
    }

    /// <summary>The last one that is reached without crossing others.</summary>
    private BattleGridCellComponent? FindStopBeforeBlocked(BattleGridCellComponent from)
    {
        BattleGridCellComponent? stop = null;
        for (var cell = from; cell.IsAlive() && cell != StartCell; cell = cameFrom[cell].Cell)
        {
            if (!cell.IsPassable || !CheckCellOccupant(cell.Combatant))
                stop = null;
            if (!stop.IsAlive() && BattleGridHelper.IsFreeCell(cell))
                stop = cell;
        }
        return stop;
    }

    public BattleGridCellComponent? GetMostDistantCell(BattleGridCellComponent? fromCell)
    {
        var (farthest, most) = ((BattleGridCellComponent?)null, -1);
        if (fromCell.IsAlive())
            foreach (var cell in AvailableTargets)
                if (cell.IsAlive() && fromCell.CubeCoord.Distance(cell.CubeCoord) is var distance && distance > most)
                    (farthest, most) = (cell, distance);
        return farthest;
    }

    public GridMoveAction GetMoveAction(BattleGridCellComponent toCell, GridMoveShortcut? gridMoveShortcut) =>
        new(user!, GetPath(toCell), GetMoveCost(toCell), GetActionCost(toCell), gridMoveShortcut);

    public bool CheckCell(BattleGridCellComponent? cell) => cell.IsAlive() && cell.CheckOccupants(CheckCellOccupant);

    public bool CheckCellOccupant(Combatant? combatant) =>
        combatant == null || (user!.IsEnemy(combatant) ? Options.moveOverEnemies : Options.moveOverAllies);
}

/// <summary>The nearest to a cell first.</summary>
public class GridDistanceSorter(BattleGridCellComponent origin) : IComparer<BattleGridCellComponent>
{
    public BattleGridCellComponent Origin => origin;

    public int Compare(BattleGridCellComponent? x, BattleGridCellComponent? y) => GetDistance(x).CompareTo(GetDistance(y));

    private int GetDistance(BattleGridCellComponent? cell) => cell.IsAlive() ? origin.CubeCoord.Distance(cell.CubeCoord) : int.MaxValue;
}
