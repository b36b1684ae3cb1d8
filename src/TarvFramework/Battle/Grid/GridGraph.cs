using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// Numbers the cells of a grid and lists the neighbours of each cell, which speeds up path finding. A grid
/// with new rows or another shape needs a new graph.
/// </summary>
internal sealed class GridGraph
{
    private readonly BattleGridCellRow[] rows;
    private readonly (BattleGridType, HexagonalGridType) form;

    /// <summary>The number of the first cell in each row. Cells are numbered row by row, beginning at 0.</summary>
    private readonly int[] firsts;

    public GridGraph(BattleGridCellRow[] rows)
    {
        (this.rows, form, firsts) = (rows, Form, new int[rows.Length]);
        var cells = new List<BattleGridCellComponent?>();
        for (var row = 0; row < rows.Length; row++)
        {
            firsts[row] = cells.Count;
            cells.AddRange(rows[row].cell);
        }
        Cells = [.. cells];
        var directions = BattleGridHelper.GetDirections(allowSquareDiagonal: true);
        Directions = directions.Length;
        Neighbours = new int[Cells.Length * Directions];
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].cell.Length; column++)
                for (var direction = 0; direction < Directions; direction++)
                {
                    (CubeCoord.FromOffset(row, column) + directions[direction]).ToOffset(out var nextRow, out var nextColumn);
                    Neighbours[(firsts[row] + column) * Directions + direction] = NumberOf(nextRow, nextColumn);
                }
    }

    private static (BattleGridType, HexagonalGridType) Form => (BattleGridHelper.Settings.type, BattleGridHelper.Settings.hexagonalType);

    public bool Fits(BattleGridCellRow[] rows) => rows == this.rows && form == Form;

    /// <summary>All cells of the grid, with their numbers as indexes; null for holes in the grid.</summary>
    public BattleGridCellComponent?[] Cells { get; }

    /// <summary>
    /// The number of directions in which a cell can have neighbours. Square grids have eight, and every second one is diagonal.
    /// </summary>
    public int Directions { get; }

    /// <summary>
    /// For each cell and direction, the number of the neighbouring cell; −1 outside the grid. The index in this array is the first
    /// cell's number × <see cref="Directions"/> + the direction.
    /// </summary>
    public int[] Neighbours { get; }

    /// <summary>Returns the number of a cell, or −1 if it belongs to another grid.</summary>
    public int NumberOf(BattleGridCellComponent cell) =>
        NumberOf(cell.row, cell.column) is var number and >= 0 && ReferenceEquals(Cells[number], cell) ? number : -1;

    private int NumberOf(int row, int column) =>
        row >= 0 && row < rows.Length && column >= 0 && column < rows[row].cell.Length ? firsts[row] + column : -1;
}
