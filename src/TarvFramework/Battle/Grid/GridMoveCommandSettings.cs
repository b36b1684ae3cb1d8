using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The command to move on the grid; without a player the settings choose the way.</summary>
public class GridMoveShortcut(GridMoveSettings gridMove) : CommandShortcut
{
    public GridMoveSettings GridMove => gridMove;

    protected override LanguageInfo[] Texts => Tarv.BattleTexts.gridMoveCommandText;

    public override bool IsEqual(IShortcut? shortcut) => shortcut is GridMoveShortcut other && other.GridMove.moveType == gridMove.moveType;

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

/// <summary>The player chooses a cell to move to. Also holds what every search for a way goes by.</summary>
public class GridMoveCommandSettings : BaseData
{
    /// <summary>Once per turn.</summary>
    public bool useOnlyOnce;

    /// <summary>Nobody else can choose the cell meanwhile.</summary>
    public bool markTargetCell = true;

    public bool allowCancel;
    public bool blockActionUse;

    /// <summary>Off: it starts where the last selection ended.</summary>
    public bool startFromUser = true;

    public bool rotateToCell;

    /// <summary>Turns to grid directions only.</summary>
    public bool gridRotation;

    public bool examineCell;
    public bool examineCellCombatant;

    /// <summary>Of ways that cost the same, the one with fewer cells.</summary>
    public bool useShortestPath;

    public bool moveOverAllies;
    public bool moveOverEnemies;
    public bool squareDiagonalMove;
    public bool squareDiagonalMoveBlockingCombatants = true;
    public bool cameraControlTarget;
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;

    /// <summary>How far combatants can move in a turn that have no range of their own.</summary>
    public FloatValue moveRange = new();

    public bool animate;
    public BattleAnimation[] battleEvent = [];
    public bool showInfo;
    public InfoBoxChoice? info;
    public bool showAcceptQuestion;
    public QuestionChoice? acceptQuestion;
    public bool ownCellSelection;
    public GridCellSelectionSettings? selection;

    /// <summary>Tells at the end whether the combatant moves.</summary>
    public void Start(Combatant combatant, GridMoveShortcut? gridMoveShortcut, NotifyBool? notify) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void SelectCell(BattleGridCellComponent? cell, bool isHover) => throw new NotImplementedException();

    public void AcceptCell(BattleGridCellComponent? cell) => throw new NotImplementedException();

    public bool CheckAcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void AcceptQuestionClosed(bool accepted) => throw new NotImplementedException();

    public void Close(bool accepted) => throw new NotImplementedException();

    public void Restart(Combatant combatant) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void GetGridMoveBattleEvent(List<BattleAnimation> list, Combatant user) => throw new NotImplementedException();
}
