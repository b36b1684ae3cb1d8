using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Without a player it turns to its targets' centre, or to the first of them.</summary>
public class GridOrientationShortcut(bool useCenter) : CommandShortcut
{
    private bool useCenter = useCenter;

    protected override LanguageInfo[] Texts => Tarv.BattleTexts.gridOrientationCommandText;

    public override bool IsEqual(IShortcut? shortcut) => shortcut is GridOrientationShortcut other && other.useCenter == useCenter;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override bool CanTarget(Combatant? user, Combatant? target) => throw new NotImplementedException();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("useCenter", useCenter);
        return data;
    }

    public override void LoadGame(DataObject? data) => useCenter = data?.Get("useCenter", useCenter) ?? useCenter;
}

/// <summary>The player chooses where a combatant looks.</summary>
public class GridOrientationSelectionSettings : BaseData
{
    public bool onlyNeighbourCells = true;
    public bool blockActionUse;
    public bool rotateOnSelection = true;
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

    /// <summary>Tells at the end whether the combatant keeps its new direction.</summary>
    public void Start(
        Combatant combatant, GridOrientationShortcut? gridOrientationShortcut, NotifyBool? notify, bool canCancel) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void SelectCell(BattleGridCellComponent? cell, bool isHover) => throw new NotImplementedException();

    public void AcceptCell(BattleGridCellComponent? cell) => throw new NotImplementedException();

    public bool CheckAcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void AcceptQuestionClosed(bool accepted) => throw new NotImplementedException();

    public void RotateToDirection(int direction) => throw new NotImplementedException();

    public void Close(bool accepted) => throw new NotImplementedException();

    public void Restart(Combatant combatant) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}
