using System;

namespace TarvFramework;

public class GridMoveShortcut
{
    public GridMoveSettings? gridMove;
}

public class GridMoveCommandSettings : BaseData
{
    public bool useOnlyOnce;
    public bool markTargetCell = true;
    public bool allowCancel;
    public bool blockActionUse;
    public bool startFromUser = true;
    public bool rotateToCell;
    public bool gridRotation;
    public bool examineCell;
    public bool examineCellCombatant;
    public bool useShortestPath;
    public bool moveOverAllies;
    public bool moveOverEnemies;
    public bool squareDiagonalMove;
    public bool squareDiagonalMoveBlockingCombatants = true;
    public bool cameraControlTarget;
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;
    public FloatValue moveRange = new();
    public bool animate;
    public BattleAnimation[] battleEvent = [];
    public bool showInfo;
    public InfoBoxChoice? info;
    public bool showAcceptQuestion;
    public QuestionChoice? acceptQuestion;
    public bool ownCellSelection;
    public GridCellSelectionSettings? selection;

    public void Start(Combatant combatant, GridMoveShortcut gridMoveShortcut, Notify notify) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void SelectCell(BattleGridCellComponent cell, bool isHover) => throw new NotImplementedException();

    public void AcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public bool CheckAcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void AcceptQuestionClosed(bool accepted) => throw new NotImplementedException();

    public void UseSelectedCell() => throw new NotImplementedException();

    public void Close(bool accepted) => throw new NotImplementedException();

    public void Restart(Combatant combatant) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void StopHighlights() => throw new NotImplementedException();

    public void StopSelectedCellHighlight() => throw new NotImplementedException();

    public void ResetCameraControlTarget() => throw new NotImplementedException();

    public void CloseInfoBox() => throw new NotImplementedException();
}
