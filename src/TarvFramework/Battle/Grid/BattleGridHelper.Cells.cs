using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Finds cells beside, around and between others.
public static partial class BattleGridHelper
{
    /// <summary>
    /// Returns the neighbour of a cell in the direction <paramref name="index"/>, or null if there is none. Returns the cell itself if the
    /// grid has no direction with this index.
    /// </summary>
    public static BattleGridCellComponent? GetNeighbourCell(BattleGridCellComponent? cell, int index) =>
        cell.IsAlive() && index >= 0 && index < Directions.Length ? GetCell(cell, Directions[index]) : cell;

    private static BattleGridCellComponent? GetCell(BattleGridCellComponent origin, CubeCoord offset) =>
        GetCell(origin, offset.x, offset.y, offset.z);

    private static BattleGridCellComponent? GetCell(BattleGridCellComponent origin, int x, int y, int z) =>
        GetCell(Settings, origin, x, y, z);

    private static BattleGridCellComponent? GetCell(BattleGridSettings settings, BattleGridCellComponent origin, int x, int y, int z)
    {
        var coord = origin.CubeCoord;
        var (row, column) = CubeCoord.ToOffset(settings, coord.x + x, coord.y + y, coord.z + z);
        return origin.parentGrid.IsAlive() ? origin.parentGrid.GetCell(row, column) : null;
    }

    /// <summary>Adds the neighbours of a cell to the list, except for those that the other parameters exclude.</summary>
    /// <param name="checkDiagonal">Accepts or refuses each of the two cells that a diagonal step passes. The step
    /// is possible only if both cells are accepted.</param>
    public static void GetNeighbourCells(
        BattleGridCellComponent origin, List<BattleGridCellComponent> list, bool addBlocked, bool addNotPassable, bool allowSquareDiagonal,
        GridCellCheck? check = null, GridCellCheck? checkDiagonal = null, List<BattleGridCellComponent>? ignore = null) =>
        GetNeighbourCells(origin, list, null, addBlocked, addNotPassable, allowSquareDiagonal, check, checkDiagonal, ignore);

    /// <summary>
    /// Adds the neighbours that pass all checks to <paramref name="list"/>, and the others to <paramref name="blockedList"/>. Neighbours in
    /// <paramref name="ignore"/> and diagonal neighbours behind a blocked corner are added to neither list.
    /// </summary>
    public static void GetNeighbourCells(
        BattleGridCellComponent origin, List<BattleGridCellComponent> list, List<BattleGridCellComponent>? blockedList, bool addBlocked,
        bool addNotPassable, bool allowSquareDiagonal, GridCellCheck? check, GridCellCheck? checkDiagonal, List<BattleGridCellComponent>? ignore)
    {
        var filter = new GridCellFilter(null, addBlocked, addNotPassable, check);
        var (settings, directions) = (Settings, GetDirections(allowSquareDiagonal));
        for (var i = 0; i < directions.Length; i++)
        {
            var way = directions[i];
            if (GetCell(settings, origin, way.x, way.y, way.z) is not { } cell || ignore?.Contains(cell) == true)
                continue;
            // With eight directions, every second direction is diagonal. A diagonal step passes between two
            // other cells, and each of them can block the step.
            if (directions.Length == 8 && i % 2 == 1 && (IsCornerBlocked(i - 1) || IsCornerBlocked(i + 1)))
                continue;
            var cells = filter.Accepts(cell) ? list : blockedList;
            if (cells?.Contains(cell) == false)
                cells.Add(cell);
        }

        bool IsCornerBlocked(int direction) => GetCell(origin, directions[ValueHelper.Wrap(direction, directions.Length)]) is { } side
            && (side.BlockDiagonalMove || checkDiagonal?.Invoke(side) == false);
    }

    public static bool IsNeighbourCell(
        BattleGridCellComponent? origin, BattleGridCellComponent? cell, bool allowSquareDiagonal, GridCellCheck? check)
    {
        if (!origin.IsAlive() || !cell.IsAlive())
            return false;
        foreach (var direction in GetDirections(allowSquareDiagonal))
            if (GetCell(origin, direction) == cell && check?.Invoke(cell) != false)
                return true;
        return false;
    }

    public static void GetRange(
        BattleGridCellComponent? origin, int range, List<BattleGridCellComponent> list, bool addOrigin, bool addBlocked,
        bool addNotPassable, bool allowSquareDiagonal, GridCellCheck? check = null)
    {
        if (origin.IsAlive())
            new GridCellFilter(addOrigin ? null : origin, addBlocked, addNotPassable, check)
                .AddCells(WalkRange(origin, range, allowSquareDiagonal), list);
    }

    public static void GetRangeCombatants(
        BattleGridCellComponent? origin, int range, List<Combatant> list, bool addOrigin, bool addBlocked, bool addNotPassable,
        bool allowSquareDiagonal, GridCellCheck? check)
    {
        if (origin.IsAlive())
            new GridCellFilter(addOrigin ? null : origin, addBlocked, addNotPassable, check)
                .AddCombatants(WalkRange(origin, range, allowSquareDiagonal), list);
    }

    private static IEnumerable<BattleGridCellComponent> WalkRange(BattleGridCellComponent origin, int range, bool allowSquareDiagonal)
    {
        var (zero, offset, isSquare) = (new CubeCoord(), new CubeCoord(), Settings.IsSquare);
        for (var x = -range; x <= range; x++)
            for (var y = -range; y <= range; y++)
            {
                offset.Set(x, y, isSquare ? 0 : -x - y);
                if (zero.Distance(offset, !allowSquareDiagonal) <= range && GetCell(origin, offset) is { } cell)
                    yield return cell;
            }
    }

    public static void GetRing(
        BattleGridCellComponent? center, int radius, List<BattleGridCellComponent> list, bool addOrigin, bool addBlocked,
        bool addNotPassable, bool allowSquareDiagonal, GridCellCheck? check = null)
    {
        if (!center.IsAlive())
            return;
        if (radius <= 0)
            list.Add(center);
        else
            new GridCellFilter(addOrigin ? null : center, addBlocked, addNotPassable, check)
                .AddCells(WalkRing(center, radius, allowSquareDiagonal), list);
    }

    public static void GetRingCombatants(
        BattleGridCellComponent? center, int radius, List<Combatant> list, bool addOrigin, bool addBlocked, bool addNotPassable,
        bool allowSquareDiagonal, GridCellCheck? check)
    {
        if (!center.IsAlive())
            return;
        if (radius <= 0)
            center.GetCombatants(list, null);
        else
            new GridCellFilter(addOrigin ? null : center, addBlocked, addNotPassable, check)
                .AddCombatants(WalkRing(center, radius, allowSquareDiagonal), list);
    }

    private static IEnumerable<BattleGridCellComponent> WalkRing(BattleGridCellComponent center, int radius, bool allowSquareDiagonal)
    {
        var isBox = allowSquareDiagonal && Settings.squareDiagonalDistanceOne;
        // All cells at the same distance form a square, a diamond or a hexagon. The loop begins at one corner and follows each side.
        var (offset, length, sides) = Settings.type switch
        {
            BattleGridType.Square when isBox => (new CubeCoord(radius, -radius, 0), 2 * radius, SquareDirectionsNonDiagonal),
            BattleGridType.Square => (new CubeCoord(0, -radius, 0), radius, DiamondSides),
            BattleGridType.Hexagonal => (HexagonalDirections[4] * radius, radius, HexagonalDirections),
            _ => (new CubeCoord(), 0, []),
        };
        foreach (var side in sides)
            for (var i = 0; i < length; i++)
            {
                if (GetCell(center, offset) is { } cell)
                    yield return cell;
                offset.Add(side);
            }
    }

    private static readonly CubeCoord[] DiamondSides = [new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0), new(-1, -1, 0)];

    public static void GetLine(
        BattleGridCellComponent origin, BattleGridCellComponent target, List<BattleGridCellComponent> list, bool ignoreBlocked)
    {
        foreach (var cell in WalkLine(origin, target, Vector3.Zero))
        {
            if (!ignoreBlocked && cell.IsBlocked)
                return;
            if (!list.Contains(cell))
                list.Add(cell);
        }
    }

    /// <param name="shift">The offset of the line's end from the centre of the target cell, in cells.</param>
    private static IEnumerable<BattleGridCellComponent> WalkLine(
        BattleGridCellComponent origin, BattleGridCellComponent target, Vector3 shift) => Settings.type switch
        {
            BattleGridType.Square => WalkSquareLine(origin, target, shift),
            BattleGridType.Hexagonal => WalkHexagonalLine(origin, target, shift),
            _ => [],
        };

    /// <summary>Returns the cells on the line from one cell to another. The line never takes a diagonal step.</summary>
    private static IEnumerable<BattleGridCellComponent> WalkSquareLine(
        BattleGridCellComponent origin, BattleGridCellComponent target, Vector3 shift)
    {
        var (row, column) = (0, 0);
        var rowStep = origin.row < target.row ? 1 : -1;
        var columnStep = origin.column < target.column ? 1 : -1;
        var (rows, columns) = (MathF.Abs(target.row + shift.X - origin.row), MathF.Abs(target.column + shift.Y - origin.column));
        var steps = Math.Abs(target.row - origin.row) + Math.Abs(target.column - origin.column);
        // Decides whether the next step changes the row (above 0) or the column (Bresenham's algorithm).
        var error = rows - columns;
        for (var i = 0; i <= steps; i++)
        {
            if (GetCell(origin, row, column, 0) is { } cell)
                yield return cell;
            if (error > 0)
            {
                row += rowStep;
                error -= 2 * columns;
            }
            else
            {
                column += columnStep;
                error += 2 * rows;
            }
        }
    }

    private static IEnumerable<BattleGridCellComponent> WalkHexagonalLine(
        BattleGridCellComponent origin, BattleGridCellComponent target, Vector3 shift)
    {
        var start = origin.CubeCoord.ToVector3();
        var way = target.CubeCoord.ToVector3() + shift - start;
        var steps = origin.CubeCoord.Distance(target.CubeCoord);
        for (var i = 0; i <= steps; i++)
            if (origin.parentGrid!.GetCell(CubeCoord.Round(steps == 0 ? start : start + way * (1f / steps * i))) is { } cell)
                yield return cell;
    }

    /// <summary>Returns whether somebody on the origin cell can see the target cell.</summary>
    /// <param name="cellArea">How far from the target cell's centre to look for a visible point if the centre is
    /// hidden, in cells. 0 to check only the centre.</param>
    public static bool CheckLineOfSight(
        BattleGridCellComponent origin, BattleGridCellComponent target, GridCellOriginCheck? blockLOS, float cellArea)
    {
        if (origin == target || blockLOS == null || IsFree(Vector3.Zero))
            return true;
        if (cellArea <= 0)
            return false;
        // If the centre of the target is hidden, its edges may still be visible.
        return IsFree(new(cellArea, 0, 0)) || IsFree(new(-cellArea, 0, 0)) || IsFree(new(0, cellArea, 0)) || IsFree(new(0, -cellArea, 0))
            || !Settings.IsSquare && (IsFree(new(0, 0, cellArea)) || IsFree(new(0, 0, -cellArea)));

        bool IsFree(Vector3 shift)
        {
            foreach (var cell in WalkLine(origin, target, shift))
                if (cell != origin && cell != target && blockLOS(origin, cell))
                    return false;
            return true;
        }
    }

    /// <summary>
    /// Returns the previous cell in the row. For the first cell of a row, this is the last cell of the row before. For
    /// the first cell of the grid, it is the grid's last cell.
    /// </summary>
    public static BattleGridCellComponent? GetPreviousCell(BattleGridCellComponent? cell)
    {
        if (!cell.IsAlive() || !cell.parentGrid.IsAlive())
            return null;
        if (cell.column > 0)
            return cell.parentGrid.GetCell(cell.row, cell.column - 1);
        var rows = cell.parentGrid.cellRow;
        var row = ValueHelper.Wrap(cell.row - 1, rows.Length);
        return cell.parentGrid.GetCell(row, rows[row].cell.Length - 1);
    }

    public static BattleGridCellComponent? GetNextCell(BattleGridCellComponent? cell)
    {
        if (!cell.IsAlive() || !cell.parentGrid.IsAlive())
            return null;
        var rows = cell.parentGrid.cellRow;
        return cell.column + 1 < rows[cell.row].cell.Length
            ? cell.parentGrid.GetCell(cell.row, cell.column + 1) : cell.parentGrid.GetCell(ValueHelper.Wrap(cell.row + 1, rows.Length), 0);
    }

    public static bool IsUnblockedCell(BattleGridCellComponent? cell) => cell.IsAlive() && !cell.IsBlocked;

    public static bool IsPassableCell(BattleGridCellComponent? cell) => cell.IsAlive() && cell.IsPassable;

    public static bool IsFreeCell(BattleGridCellComponent? cell) => cell.IsAlive() && !cell.IsBlocked && cell.IsEmpty;

    /// <summary>
    /// Finds roughly where a position is on the grid: compares only some cells that are spread evenly, and returns the row and column
    /// of the nearest. If none of these cells is active, <paramref name="row"/> and <paramref name="column"/> don't change. Also
    /// returns how far the compared cells are apart, in rows and columns.
    /// </summary>
    public static void GetRoughArea(
        BattleGridComponent grid, Vector3 position, ref int row, ref int column, out int rowMax, out int columnMax)
    {
        rowMax = GetSpread(grid.cellRow.Length);
        columnMax = GetSpread(grid.cellRow.Length > 0 ? grid.cellRow[0].cell.Length : 0);
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < grid.cellRow.Length; i += rowMax)
            for (var j = 0; j < grid.cellRow[i].cell.Length; j += columnMax)
                if (grid.GetCell(i, j) is { IsActiveAndEnabled: true } cell && Vector3.Distance(cell.Transform.Position, position) is var distance
                    && distance < nearest)
                    (nearest, row, column) = (distance, i, j);
    }

    private static int GetSpread(int count) => count >= 100 ? 10 : count >= 40 ? count / 10 : 3;
}

/// <summary>Decides which cells a search accepts.</summary>
/// <param name="excluded">A cell to leave out; null for none.</param>
internal readonly struct GridCellFilter(BattleGridCellComponent? excluded, bool addBlocked, bool addNotPassable, GridCellCheck? check)
{
    public bool Accepts(BattleGridCellComponent cell) =>
        cell != excluded && (addBlocked || !cell.IsBlocked) && (addNotPassable || cell.IsPassable) && check?.Invoke(cell) != false;

    public void AddCells(IEnumerable<BattleGridCellComponent> cells, List<BattleGridCellComponent> list)
    {
        foreach (var cell in cells)
            if (Accepts(cell) && !list.Contains(cell))
                list.Add(cell);
    }

    public void AddCombatants(IEnumerable<BattleGridCellComponent> cells, List<Combatant> list)
    {
        foreach (var cell in cells)
            if (!cell.IsEmpty && Accepts(cell))
                cell.GetCombatants(list, null);
    }
}
