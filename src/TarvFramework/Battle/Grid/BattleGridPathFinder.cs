using System;
using System.Collections.Generic;

namespace TarvFramework;

public class PathCell
{
    public BattleGridCellComponent? cell;
    public float moveCost;
    public float actionCost;
}

public class BattleGridPathFinder
{
    public void Clear() => throw new NotImplementedException();

    public bool MoveRangeCreated => throw new NotImplementedException();

    public List<BattleGridCellComponent> GetPath(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public int GetPathLength(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public List<Combatant> GetCombatantsOnPath(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public bool CheckCosts(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public float GetMoveCost(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public float GetActionCost(BattleGridCellComponent toCell) => throw new NotImplementedException();

    public GridMoveAction GetMoveAction(BattleGridCellComponent toCell, GridMoveShortcut gridMoveShortcut) => throw new NotImplementedException();

    public bool CheckCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public bool CheckCellOccupant(Combatant combatant) => throw new NotImplementedException();
}

public enum MoveRangeType { Current = 0, Max = 1, All = 2 }

public class GridDistanceSorter
{
    public BattleGridCellComponent? origin;

    public int Compare(Combatant x, Combatant y) => throw new NotImplementedException();
}
