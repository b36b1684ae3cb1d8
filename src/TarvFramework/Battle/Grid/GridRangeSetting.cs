using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The shape of a range: "Range" contains all cells up to a distance, "Ring" those at exactly this distance, and "Mask" those of a drawn
/// shape. The numbers are stored in data, so they mustn't change.
/// </summary>
public enum GridShapeType { None = 0, All = 1, Range = 2, Mask = 3, Ring = 4 }

/// <summary>Defines which cells belong to a range.</summary>
public class GridRangeSetting : BaseData
{
    public GridShapeType gridShapeType;

    /// <summary>How far the range reaches, in cells; used only if <see cref="gridShapeType"/> is "Range" or "Ring".</summary>
    public int gridRange = 1;

    public bool addOriginCell = true;
    public bool addBlockedCells;

    /// <summary>
    /// Whether the range also contains cells that nobody can walk over; used only if <see cref="addBlockedCells"/> is true.
    /// </summary>
    public bool addNotPassableCells;

    /// <summary>Whether cells that touch only at a corner count as two cells apart, whatever the grid's settings say.</summary>
    public bool blockDiagonalDistance1;

    /// <summary>
    /// Whether the shape is turned in the direction that the combatant in its middle is facing; used
    /// only if <see cref="gridShapeType"/> is "Mask".
    /// </summary>
    public bool shapeLocalSpace;

    /// <summary>Whether the range contains only cells that can be seen from the cell in its middle.</summary>
    public bool useLineOfSight;

    [OldInlineIf("losBlockedCells")] public GridLineOfSight lineOfSight = new();
    public GridShapeMask? gridShapeMask;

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

/// <summary>Defines which cells block the view from one cell to another.</summary>
public class GridLineOfSight : BaseData
{
    /// <summary>
    /// How far from a cell's centre to look for a visible point if the centre is hidden, in cells. 0.5
    /// reaches the edges, and 0 checks only the centre.
    /// </summary>
    public float visibleCellArea;

    /// <summary>
    /// Whether cells on which nobody can stand hide what is behind them. Cells that combatants can still walk
    /// across do this only if <see cref="losPassableCells"/> is true.
    /// </summary>
    public bool losBlockedCells = true;

    /// <summary>Whether <see cref="losBlockedCells"/> also applies to cells that combatants can walk across, but not stop on.</summary>
    public bool losPassableCells;

    public bool losAlliedCombatants = true;

    /// <summary>Allies hide what is behind them only if they are farther from the user than this, in cells.</summary>
    public int losAlliedIgnoreDistance;

    public bool losEnemyCombatants = true;
    public int losEnemyIgnoreDistance;

    /// <summary>Whether cells of the types in <see cref="losCellType"/> hide what is behind them.</summary>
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

    /// <summary>All cells within <see cref="range"/>. Each of them says whether it belongs to the shape.</summary>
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
        // A mask can be created while the grid's settings are still being read. The grid then counts as square.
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

    /// <summary>The position of the cell relative to the middle of the shape.</summary>
    public CubeCoord? coord;

    public GridShapeCell() { }

    public GridShapeCell(CubeCoord coord) => this.coord = coord;
}
