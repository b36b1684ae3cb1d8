using System;

namespace TarvFramework;

/// <summary>The player chooses the cell on which an ability or item is used.</summary>
public class GridTargetCellSelectionSettings : BaseData
{
    public bool allowCancel;
    public bool blockActionUse;
    public bool startFromUser = true;
    public bool rotateToCell;
    public bool gridRotation;
    public bool examineCell;
    public bool examineCellCombatant;
    public bool cameraControlTarget;
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;
    public bool showInfo;
    public InfoBoxChoice? info;
    public bool showAcceptQuestion;
    public QuestionChoice? acceptQuestion;
    public bool ownCellSelection;
    public GridCellSelectionSettings? selection;

    /// <summary>Tells at the end whether a cell was chosen.</summary>
    public void Start(Combatant combatant, IShortcut shortcut, NotifyBool? notify, bool blockBattleCamera) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void SelectCell(BattleGridCellComponent? cell, bool isHover) => throw new NotImplementedException();

    public void AcceptCell(BattleGridCellComponent? cell) => throw new NotImplementedException();

    public bool CheckAcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void AcceptQuestionClosed(bool accepted) => throw new NotImplementedException();

    /// <summary>Sets the mouse cursor for the cell under it.</summary>
    public void TargetCellCursor(BattleGridCellComponent? cell) => throw new NotImplementedException();

    public bool CanTarget(Combatant? target) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}
