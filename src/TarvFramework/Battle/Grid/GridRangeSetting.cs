using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Nothing, the whole grid, all up to a distance, chosen cells around the middle, or those at just that distance. Stored by number.
/// </summary>
public enum GridShapeType { None = 0, All = 1, Range = 2, Mask = 3, Ring = 4 }

/// <summary>Which cells a range covers.</summary>
public class GridRangeSetting : BaseData
{
    public GridShapeType gridShapeType;

    /// <summary>How many cells it reaches.</summary>
    public int gridRange = 1;

    public bool addOriginCell = true;
    public bool addBlockedCells;

    /// <summary>Cells count that nobody can walk over.</summary>
    public bool addNotPassableCells;

    /// <summary>Cells that touch only at a corner count as two cells away, whatever the grid's settings say.</summary>
    public bool blockDiagonalDistance1;

    /// <summary>A drawn shape turns with who stands in its middle.</summary>
    public bool shapeLocalSpace;

    /// <summary>Only cells count that can be seen from the middle.</summary>
    public bool useLineOfSight;

    public GridLineOfSight lineOfSight = new();
    public GridShapeMask? gridShapeMask;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data kept the line of sight beside these fields.
        if (data.Contains<bool>("losBlockedCells"))
            lineOfSight.SetData(data);
    }

    public void GetCells(BattleGridCellComponent? origin, List<BattleGridCellComponent> list, GridCellCheck? check)
    {
        if (!origin.IsAlive())
            return;
        switch (gridShapeType)
        {
            case GridShapeType.Range:
                BattleGridHelper.GetRange(
                    origin, gridRange, list, addOriginCell, addBlockedCells, addNotPassableCells, !blockDiagonalDistance1, check);
                list.RemoveAll(cell => !IsInSight(origin, cell));
                break;
            case GridShapeType.Ring:
                BattleGridHelper.GetRing(
                    origin, gridRange, list, addOriginCell, addBlockedCells, addNotPassableCells, !blockDiagonalDistance1, check);
                list.RemoveAll(cell => !IsInSight(origin, cell));
                break;
            default:
                GetFilter(origin, check).AddCells(GetShape(origin), list);
                break;
        }
    }

    public void GetCellCombatants(BattleGridCellComponent? origin, List<Combatant> list, GridCellCheck? check)
    {
        if (!origin.IsAlive())
            return;
        switch (gridShapeType)
        {
            case GridShapeType.Range:
                BattleGridHelper.GetRangeCombatants(
                    origin, gridRange, list, addOriginCell, addBlockedCells, addNotPassableCells, !blockDiagonalDistance1, check);
                list.RemoveAll(combatant => !IsInSight(origin, combatant.GridCell));
                break;
            case GridShapeType.Ring:
                BattleGridHelper.GetRingCombatants(
                    origin, gridRange, list, addOriginCell, addBlockedCells, addNotPassableCells, !blockDiagonalDistance1, check);
                list.RemoveAll(combatant => !IsInSight(origin, combatant.GridCell));
                break;
            default:
                GetFilter(origin, check).AddCombatants(GetShape(origin), list);
                break;
        }
    }

    private GridCellFilter GetFilter(BattleGridCellComponent origin, GridCellCheck? check) => new(
        addOriginCell ? null : origin, addBlockedCells, addNotPassableCells, cell => check?.Invoke(cell) != false && IsInSight(origin, cell));

    private bool IsInSight(BattleGridCellComponent origin, BattleGridCellComponent? cell) => !useLineOfSight
        || cell.IsAlive() && BattleGridHelper.CheckLineOfSight(origin, cell, lineOfSight.BlocksLineOfSight, lineOfSight.visibleCellArea);

    private IEnumerable<BattleGridCellComponent> GetShape(BattleGridCellComponent origin)
    {
        if (!origin.parentGrid.IsAlive())
            return [];
        return gridShapeType switch
        {
            GridShapeType.All => origin.parentGrid.AllCells,
            GridShapeType.Mask => GetMaskedCells(origin, origin.parentGrid),
            _ => [],
        };
    }

    private IEnumerable<BattleGridCellComponent> GetMaskedCells(BattleGridCellComponent origin, BattleGridComponent grid)
    {
        var turns = shapeLocalSpace ? BattleGridHelper.GetCombatantDirection(origin.Combatant, allowSquareDiagonal: false) : 0;
        foreach (var entry in gridShapeMask?.cell ?? [])
            if (entry is { selected: true, coord: { } offset } && grid.GetCell(origin.CubeCoord + offset.Rotate(turns)) is { } cell)
                yield return cell;
    }
}

/// <summary>What hides a cell from another one.</summary>
public class GridLineOfSight : BaseData
{
    /// <summary>How much of a cell must be seen: 0 is its centre alone, up to half a cell's width around it.</summary>
    public float visibleCellArea;

    /// <summary>Cells on which nobody can stand hide what is behind them.</summary>
    public bool losBlockedCells = true;

    /// <summary>
    /// Cells on which nobody can stand hide what is behind them even if one can walk over them; only with
    /// <see cref="losBlockedCells"/>.
    /// </summary>
    public bool losPassableCells;

    public bool losAlliedCombatants = true;

    /// <summary>Allies who are at most so many cells from the user hide nothing; 0 means that all do.</summary>
    public int losAlliedIgnoreDistance;

    public bool losEnemyCombatants = true;
    public int losEnemyIgnoreDistance;

    /// <summary>Cells of certain types, <see cref="losCellType"/>, hide what is behind them.</summary>
    public bool losCheckCellTypes;

    [TarvEditorInfo(TarvDataType.BattleGridCellType, noAutoAdd = true)] public int[] losCellType = [];

    public bool BlocksLineOfSight(BattleGridCellComponent origin, BattleGridCellComponent cell) =>
        losBlockedCells && cell.IsBlocked && (losPassableCells || !cell.IsPassable)
        || IsHiddenByCombatant(origin, cell)
        || losCheckCellTypes && Array.IndexOf(losCellType, cell.cellTypeID) >= 0;

    private bool IsHiddenByCombatant(BattleGridCellComponent origin, BattleGridCellComponent cell)
    {
        if (origin.Combatant is not { } user || cell.Combatant is not { } other)
            return false;
        var (isBlocking, ignoreDistance) =
            user.IsEnemy(other) ? (losEnemyCombatants, losEnemyIgnoreDistance) : (losAlliedCombatants, losAlliedIgnoreDistance);
        return isBlocking && (ignoreDistance == 0 || origin.CubeCoord.Distance(cell.CubeCoord) > ignoreDistance);
    }
}

public class GridShapeMask : BaseData
{
    public int range;

    /// <summary>The cells within the range, each of which can belong to the shape or not.</summary>
    public GridShapeCell[] cell = [];

    public GridShapeMask() : this(1) { }

    public GridShapeMask(int range) => Create(range);

    public void Create(int range)
    {
        this.range = range;
        var cells = new List<GridShapeCell>();
        AddCells(cells);
        cell = [.. cells];
    }

    private void AddCells(List<GridShapeCell> cells)
    {
        // Asked like this, since masks are also made while the settings of grids are still being read.
        var isSquare = TarvCore.Data?.Get<BattleSystemSettings>()?.gridSettings.IsSquare ?? true;
        for (var x = -range; x <= range; x++)
            for (var y = -range; y <= range; y++)
                if (isSquare)
                    cells.Add(new(new(x, y, 0)));
                else if (Math.Abs(x + y) <= range)
                    cells.Add(new(new(x, y, -x - y)));
    }

    public void SelectAll(bool state)
    {
        foreach (var entry in cell)
            entry.selected = state;
    }
}

public class GridShapeCell : BaseData
{
    public bool selected;

    /// <summary>The cell's place, counted from the middle.</summary>
    public CubeCoord? coord;

    public GridShapeCell() { }

    public GridShapeCell(CubeCoord coord) => this.coord = coord;
}
