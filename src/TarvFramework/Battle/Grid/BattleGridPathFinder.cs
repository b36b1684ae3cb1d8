using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>As far as a combatant can move now, could at the start of its turn, or anywhere.</summary>
public enum MoveRangeType { Current = 0, Max = 1, All = 2 }

/// <summary>Finds the cells that a combatant can reach, and the ways to them. Costs decide, not distance.</summary>
public class BattleGridPathFinder
{
    /// <param name="keepBlockedCells">Also remember the cells that can't be reached or stopped on.</param>
    /// <param name="ignoreBlockingCombatants">Ways lead through others.</param>
    /// <param name="blockTargetDiagonalDistance1">The last step can't be diagonal.</param>
    public BattleGridPathFinder(
        bool keepBlockedCells = false, bool ignoreBlockingCombatants = false, bool blockTargetDiagonalDistance1 = false) =>
        throw new NotImplementedException();

    /// <summary>Where the last search began.</summary>
    public BattleGridCellComponent? StartCell => throw new NotImplementedException();

    // What the last search for a range has found.

    public List<BattleGridCellComponent> AvailableTargets => throw new NotImplementedException();

    public List<BattleGridCellComponent> BlockedCells => throw new NotImplementedException();

    public List<BattleGridCellComponent> PassableCells => throw new NotImplementedException();

    public bool MoveRangeCreated => throw new NotImplementedException();

    public void CreateMoveRange(
        Combatant user, MoveRangeType moveRangeType, List<BattleGridCellComponent>? ignoreCells, List<BattleGridCellComponent>? allowCells) =>
        throw new NotImplementedException();

    /// <summary>At any cost.</summary>
    public void CreatePathTo(Combatant user, BattleGridCellComponent toCell) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    /// <summary>Without the first cell.</summary>
    public List<BattleGridCellComponent> GetPath(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public void GetPath(BattleGridCellComponent toCell, List<BattleGridCellComponent> list) => throw new NotImplementedException();

    /// <summary>Cells between the first and the last.</summary>
    public int GetPathLength(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public List<Combatant> GetCombatantsOnPath(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public void GetCombatantsOnPath(BattleGridCellComponent toCell, List<Combatant> list) => throw new NotImplementedException();

    public bool CheckCosts(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public float GetMoveCost(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public float GetActionCost(BattleGridCellComponent toCell) => throw new NotImplementedException();

    /// <summary>The last cell on the way where the user can stop.</summary>
    public BattleGridCellComponent? GetLastReachablePathCell(
        BattleGridCellComponent toCell, int stopDistance, ref bool canReach) => throw new NotImplementedException();

    public BattleGridCellComponent? GetMostDistantCell(BattleGridCellComponent fromCell) => throw new NotImplementedException();

    public GridMoveAction GetMoveAction(BattleGridCellComponent toCell, GridMoveShortcut? gridMoveShortcut) => throw new NotImplementedException();

    public bool CheckCell(BattleGridCellComponent? cell) => throw new NotImplementedException();

    public bool CheckCellOccupant(Combatant? combatant) => throw new NotImplementedException();
}

/// <summary>The nearest to a cell first.</summary>
public class GridDistanceSorter(BattleGridCellComponent origin) : IComparer<BattleGridCellComponent>
{
    public BattleGridCellComponent Origin => origin;

    public int Compare(BattleGridCellComponent? x, BattleGridCellComponent? y) => throw new NotImplementedException();
}
