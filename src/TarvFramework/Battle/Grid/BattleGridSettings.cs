using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum GridSelectionType { None = 0, Placement = 1, Orientation = 2, Move = 3, Examine = 4, Target = 5 }

/// <summary>The form of battle grids, and how the player selects their cells.</summary>
public class BattleGridSettings : BaseData
{
    public BattleGridType type;

    /// <summary>A diagonal step counts as one, not as two.</summary>
    public bool squareDiagonalDistanceOne;

    public HexagonalGridType hexagonalType = HexagonalGridType.HorizontalEven;

    /// <summary>World units.</summary>
    public float cellSize = 1;

    /// <summary>The gap between columns and between rows.</summary>
    public Vector2 cellOffset;

    public Layers rayLayerMask = Layers.All;
    public float rayDistance = 100;
    public GridCellSelectionSettings cellSelection = new();
    public GridOrientationSelectionSettings orientationSelection = new();
    public GridCombatantPlacementSettings combatantPlacement = new();
    public GridMoveCommandSettings moveCommand = new();
    public GridTargetCellSelectionSettings targetCellSelection = new();
    public GridExamineSettings examine = new();

    public bool IsSquare => type == BattleGridType.Square;

    public bool IsHorizontalHex => type == BattleGridType.Hexagonal && hexagonalType is HexagonalGridType.HorizontalEven or HexagonalGridType.HorizontalOdd;

    public bool IsVerticalHex => type == BattleGridType.Hexagonal && hexagonalType is HexagonalGridType.VerticalEven or HexagonalGridType.VerticalOdd;

    // Along the columns and along the rows.

    public Vector2 CellSize => throw new NotImplementedException();

    public Vector2 CellDistance => throw new NotImplementedException();

    public Vector2 CellOffset => CellDistance + cellOffset;

    /// <summary>How far from its centre a point still belongs to a cell.</summary>
    public float CellRadius => throw new NotImplementedException();

    /// <summary>What the player selects on the grid now.</summary>
    public GridSelectionType SelectionType { get; set; }

    public BattleGridCellComponent? SelectedCell { get; set; }

    /// <summary>For whom; the battle's leader of the player if nobody selects.</summary>
    public Combatant? SelectingCombatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void InitSelection(GridSelectionType type, Combatant? combatant) => throw new NotImplementedException();

    public void ClearCellSelection() => throw new NotImplementedException();

    /// <summary>None closes it whoever selects.</summary>
    public void CloseSelections(Combatant? combatant) => throw new NotImplementedException();

    public void CloseAlwaysActiveExamineTarget() => throw new NotImplementedException();

    public void RotateToSelectedCell(bool gridRotation) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void TargetCellSelectionCursor(BattleGridCellComponent? cell) => throw new NotImplementedException();
}
