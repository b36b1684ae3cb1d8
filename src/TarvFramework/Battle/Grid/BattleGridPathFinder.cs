using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Halden;

namespace TarvFramework;

/// <summary>How far to search: as far as a combatant can move now, as far as in a whole turn, or without a limit.</summary>
public enum MoveRangeType { Current = 0, Max = 1, All = 2 }

/// <summary>
/// Finds the cells that a combatant can reach, and the paths to them. Compares paths by their costs, not by their lengths.
/// </summary>
/// <param name="keepBlockedCells">Whether <see cref="CreateMoveRange"/> also fills
/// <see cref="BlockedCells"/> and <see cref="PassableCells"/>.</param>
/// <param name="ignoreBlockingCombatants">Whether paths can lead through all other combatants,
/// even if the grid's settings forbid it.</param>
/// <param name="blockTargetDiagonalDistance1">Whether a cell that touches the goal only at a corner counts as two cells
/// away from it, whatever the grid's settings say.</param>
public class BattleGridPathFinder(
    bool keepBlockedCells = false, bool ignoreBlockingCombatants = false, bool blockTargetDiagonalDistance1 = false)
{
    /// <summary>A cell on a path: the index of the cell before it, and the costs of the path up to it.</summary>
    private readonly record struct PathCell(int From, float MoveCost, float ActionCost);

    /// <summary>Special values of <see cref="PathCell.From"/>: the path begins at this cell, or the search hasn't reached the cell.</summary>
    private const int Start = -1, Unreached = -2;

    [Flags]
    private enum CellState : byte { Unknown = 0, Known = 1, CanEnter = 2, BlocksCorner = 4, CostsVary = 8, Missing = 16, Ignored = 32 }

    /// <summary>What the current search knows about a cell.</summary>
    private struct CellNode
    {
        public CellState State;

        // The fixed costs of walking onto the cell. Costs that can vary, for example because of a
        // formula, are calculated for each step instead.

        public float MoveCost;
        public float ActionCost;

        public readonly bool Is(CellState state) => (State & state) != 0;
    }

    // Below, an int can stand for a cell: it is the cell's number in the grid's graph, and its index in these arrays.

    private GridGraph? graph;
    private CellNode[] nodes = [];
    private PathCell[] cameFrom = [];

    /// <summary>The cells that the search has reached so far, the oldest first. The search continues from them in this order.</summary>
    private readonly List<int> reached = [];

    private CombatantCheck? occupantCheck;
    private Combatant? user;

    /// <summary>
    /// Whether moves also cost actions, as in turn-based and phase battles. Set for each search,
    /// since the next battle can be of another type.
    /// </summary>
    private bool useActionCost;

    /// <summary>The number of the cell where the path has to end; −1 if the search looks for all cells within reach.</summary>
    private int goal = Start;

    /// <summary>Whether some steps may cost nothing. The search then has to check for paths that lead in a circle.</summary>
    private bool hasFreeSteps;

    /// <summary>
    /// The general settings for moves on the grid. They are looked up once for each search, since every step of it needs them.
    /// </summary>
    private GridMoveCommandSettings options = BattleGridHelper.Settings.moveCommand;

    /// <summary>The cell where the last search began.</summary>
    public BattleGridCellComponent? StartCell { get; private set; }

    // The results of the last call of CreateMoveRange.

    /// <summary>The cells that the combatant can reach, and on which the combatant can stop.</summary>
    public List<BattleGridCellComponent> AvailableTargets { get; } = [];

    /// <summary>Cells next to the reached ones that the combatant can't enter. Filled only if keepBlockedCells is true.</summary>
    public List<BattleGridCellComponent> BlockedCells { get; } = [];

    /// <summary>Cells that the combatant can walk over, but where they can't stop. Filled only if keepBlockedCells is true.</summary>
    public List<BattleGridCellComponent> PassableCells { get; } = [];

    public bool MoveRangeCreated { get; private set; }

    /// <summary>Finds all cells that the combatant can reach, and stores the free ones in <see cref="AvailableTargets"/>.</summary>
    /// <param name="ignoreCells">Cells on which a path can end, but through which it can't lead.</param>
    /// <param name="allowCells">Cells through which paths can lead even if they are in <paramref name="ignoreCells"/>.</param>
    public void CreateMoveRange(
        Combatant? user, MoveRangeType moveRangeType, List<BattleGridCellComponent>? ignoreCells, List<BattleGridCellComponent>? allowCells)
    {
        if (user == null || !Begin(user, null))
            return;
        BlockedCells.Clear();
        PassableCells.Clear();
        foreach (var cell in ignoreCells ?? [])
            if (cell != StartCell && allowCells?.Contains(cell) != true && graph!.NumberOf(cell) is var ignored and >= 0)
                nodes[ignored].State |= CellState.Ignored;
        var state = user.Battle;
        var (moveLimit, actionLimit) = moveRangeType switch
        {
            MoveRangeType.Current => (state.GridMoveRange, state.ActionBar - state.UsedActionBar),
            // Between two turns, the combatant may have no actions left.
            MoveRangeType.Max => (state.GridMoveRangeMax, Math.Max(state.ActionBar, GetActionsPerTurn(user))),
            MoveRangeType.All => (float.PositiveInfinity, float.PositiveInfinity),
            _ => (0, 0),
        };
        Flood(moveLimit, actionLimit);
        AvailableTargets.Clear();
        foreach (var number in reached)
            if (graph!.Cells[number]! is var cell && BattleGridHelper.IsFreeCell(cell))
                AvailableTargets.Add(cell);
            else if (keepBlockedCells)
                PassableCells.Add(cell);
        MoveRangeCreated = true;
    }

    private static float GetActionsPerTurn(Combatant user) =>
        Tarv.Battle.System is TurnBattle system ? system.actionsPerTurn.actionsPerTurn.GetValue(user, user) : 0;

    private bool Begin(Combatant user, BattleGridCellComponent? toCell)
    {
        if (!user.GridCell.IsAlive() || !user.GridCell.parentGrid.IsAlive())
            return false;
        Forget();
        (this.user, StartCell, graph) = (user, user.GridCell, user.GridCell.parentGrid.Graph);
        // The arrays of earlier searches are used again. New ones are needed only if this grid has more cells.
        if (nodes.Length < graph.Cells.Length)
        {
            (nodes, cameFrom) = (new CellNode[graph.Cells.Length], new PathCell[graph.Cells.Length]);
            Array.Fill(cameFrom, new(Unreached, 0, 0));
        }
        else
            Array.Clear(nodes);
        goal = toCell.IsAlive() ? graph.NumberOf(toCell) : Start;
        options = BattleGridHelper.Settings.moveCommand;
        useActionCost = Tarv.Battle.IsTurnBased || Tarv.Battle.IsPhase;
        hasFreeSteps = false;
        Reach(graph.NumberOf(StartCell), new(Start, 0, useActionCost ? Tarv.Battle.GetGridMoveActionCost(user) : 0));
        return true;
    }

    private void Reach(int cell, PathCell way)
    {
        if (cameFrom[cell].From == Unreached)
            reached.Add(cell);
        cameFrom[cell] = way;
    }

    private void Forget()
    {
        foreach (var cell in reached)
            cameFrom[cell] = new(Unreached, 0, 0);
        reached.Clear();
    }

    /// <summary>
    /// Finds a path to a cell, even if the path costs more than the combatant can pay. <c>GetPath</c> then returns the path.
    /// </summary>
    public void CreatePathTo(Combatant? user, BattleGridCellComponent? toCell)
    {
        if (user == null || !toCell.IsAlive() || !Begin(user, toCell))
            return;
        if (goal >= 0)
            nodes[goal].State |= CellState.Ignored;
        Flood(float.PositiveInfinity, float.PositiveInfinity);
    }

    private void Flood(float moveLimit, float actionLimit)
    {
        var nodes = this.nodes;
        var cameFrom = this.cameFrom;
        var neighbours = graph!.Neighbours;
        var directions = graph.Directions;
        var isSquare = BattleGridHelper.Settings.IsSquare;
        // On a square grid, every second direction is diagonal. If diagonal moves aren't allowed, the loop skips these.
        var step = isSquare && !options.squareDiagonalMove ? 2 : 1;
        // Each cell passes its costs on to its neighbours only once, even if the search finds a cheaper path to the cell later. This keeps
        // the search short, but the path that it finds isn't always the cheapest.
        for (var next = 0; next < reached.Count; next++)
        {
            var cell = reached[next];
            if (nodes[cell].Is(CellState.Ignored))
                continue;
            var (first, before) = (cell * directions, cameFrom[cell]);
            for (var direction = 0; direction < directions; direction += step)
            {
                var neighbour = neighbours[first + direction];
                if (neighbour < 0)
                    continue;
                ref var node = ref nodes[neighbour];
                ref var known = ref cameFrom[neighbour];
                // Most neighbours have already been reached on a cheaper path. Skipping them here saves the slower checks below.
                if (known.From != Unreached && before.MoveCost + node.MoveCost > known.MoveCost
                    && (node.State & (CellState.Known | CellState.CostsVary)) == CellState.Known && neighbour != goal)
                    continue;
                if (!node.Is(CellState.Known))
                    Examine(ref node, neighbour);
                if (node.Is(CellState.Missing))
                    continue;
                var isDiagonal = isSquare && direction % 2 == 1;
                if (isDiagonal && (BlocksCorner(neighbours[first + direction - 1]) || BlocksCorner(neighbours[first + (direction + 1) % directions])))
                    continue;
                if (!node.Is(CellState.CanEnter))
                {
                    Refuse(neighbour);
                    continue;
                }
                var way = Enter(cell, before, neighbour, node);
                if (way.MoveCost > moveLimit || useActionCost && way.ActionCost > actionLimit
                    || known.From != Unreached && !IsBetter(way, known, neighbour, isDiagonal))
                    continue;
                Reach(neighbour, way);
            }
        }
    }

    private void Refuse(int cell)
    {
        if (keepBlockedCells && goal < 0 && graph!.Cells[cell]! is var refused && !BlockedCells.Contains(refused))
            BlockedCells.Add(refused);
    }

    private bool BlocksCorner(int cell) => cell >= 0 && Look(cell).Is(CellState.BlocksCorner);

    private ref CellNode Look(int cell)
    {
        ref var node = ref nodes[cell];
        if (!node.Is(CellState.Known))
            Examine(ref node, cell);
        return ref node;
    }

    private void Examine(ref CellNode node, int number)
    {
        var cell = graph!.Cells[number];
        if (!cell.IsAlive())
        {
            node.State |= CellState.Known | CellState.Missing;
            return;
        }
        var type = cell.Settings;
        var canPass = cell.Combatant == null || CheckCell(cell);
        var isBlocked = cell.IsBlocked;
        var state = CellState.Known;
        if ((!isBlocked || cell.IsPassable) && (canPass || ignoreBlockingCombatants || number == goal))
            state |= CellState.CanEnter;
        if (isBlocked && cell.BlockDiagonalMove || !canPass && options.squareDiagonalMoveBlockingCombatants)
            state |= CellState.BlocksCorner;
        if (type.moveCost.type != NumberValueType.Value || type.actionCost.type != NumberValueType.Value)
            state |= CellState.CostsVary;
        node.State |= state;
        (node.MoveCost, node.ActionCost) = (type.moveCost.value, type.actionCost.value);
        hasFreeSteps |= node.MoveCost <= 0 || node.Is(CellState.CostsVary);
    }

    private PathCell Enter(int from, in PathCell before, int cell, in CellNode node)
    {
        var (moveCost, actionCost) = node.Is(CellState.CostsVary) ? GetVaryingCosts(cell) : (node.MoveCost, node.ActionCost);
        return new(from, before.MoveCost + moveCost, useActionCost ? before.ActionCost + actionCost : 0);
    }

    private (float Move, float Action) GetVaryingCosts(int cell) =>
        graph!.Cells[cell]!.Settings is var type ? (type.moveCost.GetValue(user, user), type.actionCost.GetValue(user, user)) : default;

    private bool IsBetter(PathCell way, PathCell known, int cell, bool isDiagonal)
    {
        // A new path replaces the known one if one of its costs is lower and the other is equal. If both costs are lower, the known path
        // stays. This looks like a mistake, but changing it would send combatants along other paths.
        var isBetter = way.MoveCost == known.MoveCost
            ? way.ActionCost < known.ActionCost || way.ActionCost == known.ActionCost && IsPreferred(way.From, cell, isDiagonal)
            : way.MoveCost < known.MoveCost && way.ActionCost == known.ActionCost;
        return (isBetter || cell == goal && EndsBesideGoal(known, way.From)) && !(hasFreeSteps && LeadsThrough(way.From, cell));
    }

    /// <summary>Returns whether a new path is better than the known path to the same cell, although both cost the same.</summary>
    private bool IsPreferred(int from, int cell, bool isDiagonal) =>
        options.squareDiagonalMove && !isDiagonal || options.useShortestPath && GetPathLength(from) + 1 < GetPathLength(cell);

    /// <summary>
    /// Returns whether the new path is better because the user can stop right before the goal. For this, the last cell before the goal
    /// must be free on the new path, but occupied on the known one.
    /// </summary>
    private bool EndsBesideGoal(PathCell known, int from) =>
        graph!.Cells[from]! is { IsEmpty: true } cell && known.From >= 0 && !graph.Cells[known.From]!.IsEmpty
        && (!BattleGridHelper.Settings.squareDiagonalDistanceOne
            || cell.CubeCoord.Distance(graph.Cells[goal]!.CubeCoord, blockTargetDiagonalDistance1) == 1);

    private bool LeadsThrough(int from, int cell)
    {
        for (; from != Start; from = cameFrom[from].From)
            if (from == cell)
                return true;
        return false;
    }

    public void Clear()
    {
        Forget();
        user = null;
        StartCell = null;
        goal = Start;
        MoveRangeCreated = false;
        AvailableTargets.Clear();
        BlockedCells.Clear();
        PassableCells.Clear();
    }

    /// <summary>Returns the cells of the path to <paramref name="toCell"/>, without the start; an empty list if there is no path.</summary>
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

    /// <summary>
    /// Returns the cells of the path to a cell in reverse order, without the start. For the start itself, returns only the start.
    /// </summary>
    private IEnumerable<BattleGridCellComponent> WalkBack(BattleGridCellComponent? cell)
    {
        if (!IsReached(cell))
            yield break;
        do
        {
            yield return cell;
            cell = GetBefore(cell);
        }
        while (cell.IsAlive() && cell != StartCell);
    }

    private bool IsReached([NotNullWhen(true)] BattleGridCellComponent? cell) =>
        cell.IsAlive() && graph?.NumberOf(cell) is { } number and >= 0 && cameFrom[number].From != Unreached;

    private PathCell GetWay(BattleGridCellComponent cell) => cameFrom[graph!.NumberOf(cell)];

    /// <summary>Returns the cell from which the path comes to <paramref name="cell"/>; null for the start of the path.</summary>
    private BattleGridCellComponent? GetBefore(BattleGridCellComponent cell) => GetWay(cell).From is var from and >= 0 ? graph!.Cells[from].Alive() : null;

    /// <summary>
    /// Returns the number of cells on the path to <paramref name="toCell"/>, without the first and the last cell; 0 if there is no path.
    /// </summary>
    public int GetPathLength(BattleGridCellComponent? toCell) => IsReached(toCell) ? GetPathLength(graph!.NumberOf(toCell)) : 0;

    private int GetPathLength(int cell)
    {
        var length = -1;
        for (; cameFrom[cell].From >= 0; cell = cameFrom[cell].From)
            length++;
        return Math.Max(0, length);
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
        var (way, state) = (GetWay(cell), user!.Battle);
        return way.MoveCost <= state.GridMoveRange && (!useActionCost || state.UsedActionBar + way.ActionCost <= state.ActionBar);
    }

    public float GetMoveCost(BattleGridCellComponent? toCell) => IsReached(toCell) ? GetWay(toCell).MoveCost : 0;

    public float GetActionCost(BattleGridCellComponent? toCell) => IsReached(toCell) ? GetWay(toCell).ActionCost : 0;

    /// <summary>
    /// Returns the last cell on the path to <paramref name="toCell"/> that the user can afford now and
    /// where they can stop; null if there is none.
    /// </summary>
    /// <param name="stopDistance">How many cells before the end of the path the user should stop;
    /// fewer if the cell there isn't free.</param>
    /// <param name="canReach">Set to true if there is a path, even if the user can't afford its first
    /// step now. Otherwise it stays unchanged.</param>
    public BattleGridCellComponent? GetLastReachablePathCell(BattleGridCellComponent? toCell, int stopDistance, ref bool canReach)
    {
        if (!IsReached(toCell) || FindStop(toCell, stopDistance) is not { } stop)
            return null;
        canReach = true;
        var cell = ignoreBlockingCombatants ? FindStopBeforeBlocked(stop) : stop;
        while (cell.IsAlive() && cell != StartCell && !IsAffordable(cell))
            do
                cell = GetBefore(cell);
            while (cell.IsAlive() && cell != StartCell && !BattleGridHelper.IsFreeCell(cell));
        return cell != StartCell && BattleGridHelper.IsFreeCell(cell) ? cell : null;
    }

    private BattleGridCellComponent? FindStop(BattleGridCellComponent toCell, int stopDistance)
    {
        var stop = stopDistance == 0 && BattleGridHelper.IsFreeCell(toCell) ? toCell : null;
        var walked = toCell;
        for (var i = 0; i < stopDistance && GetBefore(walked) is { } before; i++)
        {
            walked = before;
            if (BattleGridHelper.IsFreeCell(walked))
                stop = walked;
        }
        return stop.Alive() ?? (ignoreBlockingCombatants ? walked : null);
    }

    /// <summary>Returns the last free cell on the path before the first cell that the user can't cross; null if there is none.</summary>
    private BattleGridCellComponent? FindStopBeforeBlocked(BattleGridCellComponent from)
    {
        BattleGridCellComponent? stop = null;
        for (var cell = from; cell.IsAlive() && cell != StartCell; cell = GetBefore(cell))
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

    public bool CheckCell(BattleGridCellComponent? cell) =>
        cell.IsAlive() && (cell.Combatant == null || cell.CheckOccupants(occupantCheck ??= CheckCellOccupant));

    public bool CheckCellOccupant(Combatant? combatant) =>
        combatant == null || (user!.IsEnemy(combatant) ? options.moveOverEnemies : options.moveOverAllies);
}

/// <summary>Sorts cells by their distance from <see cref="Origin"/>, the nearest first.</summary>
public class GridDistanceSorter(BattleGridCellComponent origin) : IComparer<BattleGridCellComponent>
{
    public BattleGridCellComponent Origin => origin;

    public int Compare(BattleGridCellComponent? x, BattleGridCellComponent? y) => GetDistance(x).CompareTo(GetDistance(y));

    private int GetDistance(BattleGridCellComponent? cell) => cell.IsAlive() ? origin.CubeCoord.Distance(cell.CubeCoord) : int.MaxValue;
}
