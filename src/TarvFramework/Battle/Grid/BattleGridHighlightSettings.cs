using System;

namespace TarvFramework;

public enum GridHighlightType
{
    None = 0, Placement = 1, PlacementSelection = 2, NoPlacementSelection = 3, PlacementSelectionPlayer = 4,
    PlacementSelectionAlly = 5, PlacementSelectionEnemy = 6, MoveRange = 7, MoveRangeBlocked = 8, MoveRangePassable = 9,
    MoveSelection = 10, NoMoveSelection = 11, MovePath = 12, MoveSelectionPlayer = 13, MoveSelectionAlly = 14,
    MoveSelectionEnemy = 15, OrientationSelection = 16, OrientationSelectionPlayer = 17, OrientationSelectionAlly = 18,
    OrientationSelectionEnemy = 19, MarkedCell = 20, UseRange = 21, AffectRange = 22, AvailableTargetPlayer = 23,
    AvailableTargetAlly = 24, AvailableTargetEnemy = 25, TargetCellSelection = 26, NoTargetCellSelection = 27,
    TargetCellSelectionPlayer = 28, TargetCellSelectionAlly = 29, TargetCellSelectionEnemy = 30, ExamineSelection = 31,
    ExamineSelectionBlocked = 32, ExamineMoveRange = 33, ExamineMoveRangeBlocked = 34, ExamineMoveRangePassable = 35,
    ExamineUseRange = 36, ExamineSelectionPlayer = 37, ExamineSelectionAlly = 38, ExamineSelectionEnemy = 39,
    SelectingPlayer = 40, SelectingAlly = 41, SelectingEnemy = 42,
}

public enum BaseGridHighlightType { Area = 0, Selection = 1, NoSelection = 2 }

/// <summary>What marks a cell: an object on it, or a blinking cell. All cells of one highlight blink in step.</summary>
public class BaseGridHighlight : BaseData
{
    public bool useTemplate;

    /// <summary>Hides what shows the cell otherwise.</summary>
    public bool replaceCellTemplate;

    public GridCellTemplate? template;
    public bool useBlink;
    public bool blinkChildren = true;
    public bool blinkHighlightTemplate;
    public FadeColorSettings? blink;

    public void Highlight(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void StopHighlight(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void Tick(float t) => throw new NotImplementedException();

    /// <summary>The clock that all cells of this highlight share.</summary>
    public void GetColorFade(ref float time, ref bool reverting) => throw new NotImplementedException();
}

/// <summary>A highlight of its own, or one of the base highlights.</summary>
public class GridHighlight : BaseData
{
    public bool enable;
    public bool ownHighlight;
    public BaseGridHighlight? highlight;
    public BaseGridHighlightType baseType;

    public void Highlight(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void StopHighlight(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void Tick(float t) => throw new NotImplementedException();

    public void GetColorFade(ref float time, ref bool reverting) => throw new NotImplementedException();
}

/// <summary>The highlight for each occasion. "uiHides" ones give way to the box under the cursor.</summary>
public class BattleGridHighlightSettings : BaseData
{
    public BaseGridHighlight areaHighlight = new();
    public BaseGridHighlight selectionHighlight = new();
    public BaseGridHighlight noSelectionHighlight = new();

    /// <summary>Selected cells with a combatant have the three highlights below.</summary>
    public bool useCombatantSelections;

    public bool uiHidesCombatantSelections;
    public GridHighlight? combatantSelectionPlayer;
    public GridHighlight? combatantSelectionAlly;
    public GridHighlight? combatantSelectionEnemy;
    public bool uiHidesPlacement;
    public GridHighlight placementHighlight = new();
    public GridHighlight placementSelectionHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight noPlacementSelectionHighlight = new() { baseType = BaseGridHighlightType.NoSelection };
    public bool uiHidesMoveCommand;
    public GridHighlight moveRangeHighlight = new();
    public GridHighlight moveRangeBlockedHighlight = new();
    public GridHighlight moveRangePassableHighlight = new();
    public GridHighlight moveSelectionHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight noMoveSelectionHighlight = new() { baseType = BaseGridHighlightType.NoSelection };
    public GridHighlight movePathHighlight = new();
    public bool uiHidesAvailableTarget;
    public bool availableTargetActionSelection;
    public bool availableTargetTargetSelection;
    public GridHighlight availableTargetPlayerHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight availableTargetAllyHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight availableTargetEnemyHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public bool uiHidesTargetCell;
    public GridHighlight targetCellSelectionHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight noTargetCellSelectionHighlight = new() { baseType = BaseGridHighlightType.NoSelection };
    public bool uiHidesOrientation;
    public GridHighlight orientationSelectionHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public bool uiHidesMarkedCell;
    public GridHighlight markedCellHighlight = new();
    public bool uiHidesUseRange;
    public bool useRangeActionSelection;
    public bool useRangeTargetSelection;
    public GridHighlight useRangeHighlight = new();
    public bool uiHidesAffectRange;
    public bool affectRangeActionSelection;
    public bool affectRangeTargetSelection;
    public GridHighlight affectRangeHighlight = new();
    public bool uiHidesExamine;
    public bool examineCombatantIsBlocked;
    public GridHighlight examineHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight examineBlockedHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public bool uiHidesSelectingCombatant;

    /// <summary>Marked cells and who selects show on top of everything else.</summary>
    public bool selectingPriority;

    public bool selectingCombatantActionSelection;
    public bool selectingCombatantTargetSelection;
    public GridHighlight selectingPlayerHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight selectingAllyHighlight = new() { baseType = BaseGridHighlightType.Selection };
    public GridHighlight selectingEnemyHighlight = new() { baseType = BaseGridHighlightType.Selection };

    public void Tick() => throw new NotImplementedException();

    /// <summary>It gives way to the box under the cursor.</summary>
    public bool IsHidden(GridHighlightType type) => throw new NotImplementedException();

    /// <summary>The variant for who stands on the cell.</summary>
    public GridHighlightType GetSelectionHighlight(GridHighlightType type, BattleGridCellComponent cell) => throw new NotImplementedException();
}
