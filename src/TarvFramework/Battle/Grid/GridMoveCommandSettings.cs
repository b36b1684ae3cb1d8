using System;
using System.Collections.Generic;

namespace TarvFramework;

public class GridMoveShortcut(GridMoveSettings gridMove) : CommandShortcut
{
    private GridMoveSettings gridMove = gridMove;

    protected override LanguageInfo[] Texts => Tarv.BattleTexts.gridMoveCommandText;

    public override bool IsEqual(IShortcut? shortcut) => shortcut is GridMoveShortcut other && other.gridMove.moveType == gridMove.moveType;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override bool CanTarget(Combatant? user, Combatant? target) => throw new NotImplementedException();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("gridMove", gridMove.GetData());
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        gridMove = new();
        if (data.GetFile("gridMove") is { } saved)
            gridMove.SetData(saved);
    }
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
