using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A field of cells on which battles take place.</summary>
public class BattleGridComponent : Script
{
    // How the cells are made; the game itself reads none of these.

    public int rows = 10;
    public int columns = 10;

    /// <summary>Which point of the grid lies at the component's place.</summary>
    public TextAnchor positionAnchor = TextAnchor.MiddleCenter;

    public bool generateKeepOldCells;

    /// <summary>Cells lean as the ground does.</summary>
    public bool useSlope;

    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int cellTypeID;

    /// <summary>Where there is no ground.</summary>
    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int emptyCellTypeID;

    /// <summary>Steep ground has a type of its own.</summary>
    public bool useBlockedType;

    /// <summary>Degrees.</summary>
    public float blockedTypeSlope = 45;

    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int blockedCellTypeID;
    public Layers rayLayerMask = Layers.All;

    // The ray that looks for the ground begins above the cell's place, and the cell lies above the hit.

    public Vector3 raySourceOffset;
    public float rayDistance = 100;
    public Vector3 rayHitOffset;
    public bool showEditorGrid;
    public bool showEditorTemplates;
    public bool showEditorUnselected;

    /// <summary>Shows the cells when the scene starts.</summary>
    public bool autoShowGrid;

    public BattleGridCellRow[] cellRow = [];

    /// <summary>Who stands on which cell has changed.</summary>
    public event Notify GridChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void FireGridChanged() => throw new NotImplementedException();

    /// <summary>None outside the grid and in its holes.</summary>
    public BattleGridCellComponent? GetCell(int row, int column) =>
        row >= 0 && row < cellRow.Length && column >= 0 && column < cellRow[row].cell.Length ? cellRow[row].cell[column] : null;

    public BattleGridCellComponent? GetCell(CubeCoord coord)
    {
        coord.ToOffset(out var row, out var column);
        return GetCell(row, column);
    }

    public void GetCells(List<BattleGridCellComponent> cells, GridCellCheck? check) => throw new NotImplementedException();

    /// <summary>−1 looks at any distance.</summary>
    public BattleGridCellComponent? GetNearestCell(Vector3 position, float maxDistance, GridCellCheck? check) => throw new NotImplementedException();

    public BattleGridCellComponent? GetNearestFreeCell(Combatant combatant) => throw new NotImplementedException();

    public BattleGridCellComponent? GetNearestDeploymentCell(Combatant combatant) => throw new NotImplementedException();

    public void ClearDeploymentCells() => throw new NotImplementedException();

    public void ShowGridTemplates() => throw new NotImplementedException();

    public void HideGridTemplates() => throw new NotImplementedException();

    public void RemoveGridTemplates() => throw new NotImplementedException();

    /// <summary>Highlights that give way to boxes are hidden now.</summary>
    public bool HighlightsHidden { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void RemoveGrid() => throw new NotImplementedException();
}

/// <summary>A row of cells; a hole is none.</summary>
[Stored]
public class BattleGridCellRow
{
    public BattleGridCellComponent?[] cell = [];

    public BattleGridCellRow() { }

    public BattleGridCellRow(int size) => cell = new BattleGridCellComponent?[size];
}
