using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A grid of cells on which battles take place.</summary>
[MenuPath("Tarv Framework/Battles/Battle Grid"), SceneIcon("BattleGrid.psd")]
public class BattleGridComponent : Script
{
    // The fields from here to showEditorUnselected define how an editor creates and shows the cells. The running game doesn't read them.

    public int rows = 10;
    public int columns = 10;

    /// <summary>
    /// The point of the grid that lies at the position of this component's object: a corner, the middle of an edge, or the centre.
    /// </summary>
    public TextAnchor positionAnchor = TextAnchor.MiddleCenter;

    /// <summary>
    /// For editors only: whether the cells that the grid already has are kept when the grid is created again. Has no effect in the game.
    /// </summary>
    public bool generateKeepOldCells;

    /// <summary>Whether cells are sloped like the ground, instead of level.</summary>
    public bool useSlope;

    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int cellTypeID;

    /// <summary>The type of cells that have no ground below them.</summary>
    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int emptyCellTypeID;

    /// <summary>Whether cells on steep ground get the type <see cref="blockedCellTypeID"/>.</summary>
    public bool useBlockedType;

    /// <summary>
    /// The slope above which cells get the type <see cref="blockedCellTypeID"/>, in degrees; used
    /// only if <see cref="useBlockedType"/> is true.
    /// </summary>
    public float blockedTypeSlope = 45;

    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int blockedCellTypeID;
    public Layers rayLayerMask = Layers.All;

    /// <summary>
    /// The starting point of a ray that goes straight down and finds the ground below a cell. The point is relative to the
    /// cell's position before the cell is moved to the ground.
    /// </summary>
    public Vector3 raySourceOffset;

    /// <summary>Length of the ray that looks for the ground below a cell, in units. Ground farther down isn't found.</summary>
    public float rayDistance = 100;

    /// <summary>The offset of each cell from the ground below it, in units.</summary>
    public Vector3 rayHitOffset;
    public bool showEditorGrid;
    public bool showEditorTemplates;
    public bool showEditorUnselected;

    /// <summary>Whether the cells are shown when the scene starts.</summary>
    public bool autoShowGrid;

    public BattleGridCellRow[] cellRow = [];

    private readonly List<BattleGridCellComponent> deploymentCells = [];

    protected override void WhenStarted()
    {
        if (autoShowGrid && Tarv.Initialized)
            ShowGridTemplates();
    }

    /// <summary>Raised when combatants have entered, left or reserved a cell.</summary>
    public event Notify? GridChanged;

    public void FireGridChanged() => GridChanged.Tell(static listener => listener());

    /// <summary>Returns the cell in a row and column, both counted from 0. Null outside the grid and for holes in it.</summary>
    public BattleGridCellComponent? GetCell(int row, int column) =>
        row >= 0 && row < cellRow.Length && column >= 0 && column < cellRow[row].cell.Length ? cellRow[row].cell[column].Alive() : null;

    public BattleGridCellComponent? GetCell(CubeCoord coord)
    {
        coord.ToOffset(out var row, out var column);
        return GetCell(row, column);
    }

    internal GridGraph Graph => graph?.Fits(cellRow) == true ? graph : graph = new(cellRow);

    private GridGraph? graph;

    internal IEnumerable<BattleGridCellComponent> AllCells
    {
        get
        {
            foreach (var row in cellRow)
                foreach (var cell in row.cell)
                    if (cell.IsAlive())
                        yield return cell;
        }
    }

    public void GetCells(List<BattleGridCellComponent> cells, GridCellCheck? check)
    {
        foreach (var cell in AllCells)
            if (check?.Invoke(cell) != false)
                cells.Add(cell);
    }

    public BattleGridCellComponent? GetNearestCell(Vector3 position, float maxDistance, GridCellCheck? check)
    {
        // A grid can have thousands of cells. So the search first compares a few that are spread over
        // the grid, and then those around the nearest.
        var (row, column) = (-1, -1);
        BattleGridHelper.GetRoughArea(this, position, ref row, ref column, out var rowMax, out var columnMax);
        var nearest = new Nearest(position, maxDistance, check);
        if (row >= 1 && column >= 1)
            for (var i = row - rowMax; i < row + rowMax; i++)
                for (var j = column - columnMax; j < column + columnMax; j++)
                    nearest.Try(GetCell(i, j));
        if (!nearest.Cell.IsAlive())
            foreach (var cells in cellRow)
                foreach (var cell in cells.cell)
                    nearest.Try(cell);
        return nearest.Cell;
    }

    /// <summary>Finds the nearest of the cells that are passed to <see cref="Try"/>.</summary>
    private struct Nearest(Vector3 position, float maxDistance, GridCellCheck? check)
    {
        private float best = float.PositiveInfinity;

        public BattleGridCellComponent? Cell { get; private set; }

        public void Try(BattleGridCellComponent? cell)
        {
            if (cell.IsAlive() && cell.IsActiveAndEnabled && Vector3.Distance(cell.Transform.Position, position) is var distance
                && distance < best && distance <= maxDistance && check?.Invoke(cell) != false)
                (Cell, best) = (cell, distance);
        }
    }

    public BattleGridCellComponent? GetNearestFreeCell(Combatant? combatant) =>
        combatant == null ? null : GetNearestCell(GetPlace(combatant), float.PositiveInfinity, BattleGridHelper.IsFreeCell);

    private Vector3 GetPlace(Combatant combatant) =>
        (combatant.SpawnedObject.Alive() ?? combatant.BattleSpot.Alive() ?? WorldObject).Transform.Position;

    public BattleGridCellComponent? GetNearestDeploymentCell(Combatant? combatant)
    {
        if (combatant == null)
            return null;
        if (deploymentCells.Count == 0)
            GetCells(deploymentCells, cell => cell.IsDeployment);
        var nearest = new Nearest(GetPlace(combatant), float.PositiveInfinity, cell => cell.CanDeploy(combatant));
        foreach (var cell in deploymentCells)
            nearest.Try(cell);
        return nearest.Cell;
    }

    /// <summary>
    /// Returns whether all cells on which the combatant could be placed before a battle are taken by others. False if there are no such cells.
    /// </summary>
    internal bool LacksDeploymentCell(Combatant combatant) => combatant.GridCell.Alive()?.IsDeploymentOf(combatant) != true
        && GetNearestDeploymentCell(combatant) == null && deploymentCells.Exists(cell => cell.IsDeploymentOf(combatant));

    /// <summary>Makes the grid look for its deployment cells again, for example after their settings have changed.</summary>
    public void ClearDeploymentCells() => deploymentCells.Clear();

    private bool editorTemplatesShowing;

    /// <summary>Shows the cells in an editor. Does nothing if this method has already shown them.</summary>
    public void EditorShowTemplates()
    {
        if (editorTemplatesShowing)
            return;
        editorTemplatesShowing = true;
        foreach (var cell in AllCells)
            cell.EditorShowTemplate();
    }

    public void EditorDestroyTemplates()
    {
        editorTemplatesShowing = false;
        foreach (var cell in AllCells)
            cell.DestroyTemplate();
    }

    public void ShowGridTemplates()
    {
        foreach (var cell in AllCells)
            cell.ShowTemplate();
    }

    public void HideGridTemplates()
    {
        foreach (var cell in AllCells)
            cell.HideTemplate();
    }

    public void RemoveGridTemplates()
    {
        foreach (var cell in AllCells)
            cell.DestroyTemplate();
    }

    /// <summary>
    /// Whether highlights are hidden because the cursor is over a GUI box. The highlight settings define which ones this affects.
    /// </summary>
    public bool HighlightsHidden
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            foreach (var cell in AllCells)
                cell.HideHighlights(value);
        }
    }

    public void RemoveGrid()
    {
        foreach (var cell in AllCells)
            EngineObject.DestroyNow(cell.WorldObject);
        cellRow = [];
        ClearDeploymentCells();
    }
}

/// <summary>A row of cells, with null for each hole.</summary>
[Stored]
public class BattleGridCellRow
{
    public BattleGridCellComponent?[] cell = [];

    public BattleGridCellRow() { }

    public BattleGridCellRow(int size) => cell = new BattleGridCellComponent?[size];
}
