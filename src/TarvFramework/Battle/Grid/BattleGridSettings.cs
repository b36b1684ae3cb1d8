using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum GridSelectionType { None = 0, Placement = 1, Orientation = 2, Move = 3, Examine = 4, Target = 5 }

public class BattleGridSettings : BaseData
{
    public BattleGridType type;
    public bool squareDiagonalDistanceOne;
    public HexagonalGridType hexagonalType = HexagonalGridType.HorizontalEven;

    /// <summary>World units.</summary>
    public float cellSize = 1;
    public Vector2 cellOffset;
    public Layers rayLayerMask = Layers.All;
    public float rayDistance = 100;
    public GridCellSelectionSettings cellSelection = new();
    public GridOrientationSelectionSettings orientationSelection = new();
    public GridCombatantPlacementSettings combatantPlacement = new();
    public GridMoveCommandSettings moveCommand = new();
    public GridTargetCellSelectionSettings targetCellSelection = new();
    public GridExamineSettings examine = new();

    public bool IsSquare => throw new NotImplementedException();

    public bool IsHorizontalHex => throw new NotImplementedException();

    public bool IsVerticalHex => throw new NotImplementedException();

    public float CellSize => throw new NotImplementedException();

    public Vector2 CellOffset => throw new NotImplementedException();

    public GridSelectionType SelectionType { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public BattleGridCellComponent SelectedCell { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public Combatant SelectingCombatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void ClearCellSelection() => throw new NotImplementedException();

    public void CloseSelections(Combatant combatant) => throw new NotImplementedException();

    public void CloseAlwaysActiveExamineTarget() => throw new NotImplementedException();

    public void RotateToSelectedCell(bool gridRotation) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void TargetCellSelectionCursor(BattleGridCellComponent cell) => throw new NotImplementedException();
}
