using System;

namespace TarvFramework;

public class GridCombatantPlacementSettings : BaseData
{
    public bool selectBattleGroup;
    public bool showSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int combatantSelectionID;
    public TypeSorter combatantSorter = new() { sorting = TypeSorting.None };
    public bool rememberCell;
    public bool placeOnSelection;
    public bool allowCancelCell = true;
    public bool examineCell;
    public bool examineCellCombatant;
    public bool selectOrientation;
    public bool allowCancelOrientation = true;
    public bool cameraControlTarget;
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;
    public bool showInfo;
    public InfoBoxChoice? info;
    public bool showAcceptQuestion;
    public QuestionChoice? acceptQuestion;
    public bool ownCellSelection;
    public GridCellSelectionSettings? selection;
    public GridCombatantPlacementInfo[] combatantInfoDisplay = [];

    public NotifyBool Start(Notify notify, bool canCancel) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public bool SelectCell(BattleGridCellComponent cell, bool isHover) => throw new NotImplementedException();

    public bool AcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public bool CheckAcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public bool AcceptQuestionClosed(bool accepted) => throw new NotImplementedException();

    public bool OrientationSelected(bool accept) => throw new NotImplementedException();

    public bool CanDeploy(BattleGridCellComponent cell) => throw new NotImplementedException();
}

public class GridCombatantPlacementInfo : BaseData
{
    public bool isAcceptDialogue;
    public bool showDuringSelection;
    public bool showDuringPlacement;
    public bool showDuringOrientation;
    public BestiaryChoice? info;
}

public class GridDeploymentCell : BaseData
{
    public GridDeploymentType type;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    public bool CanDeploy(Combatant combatant) => throw new NotImplementedException();
}

public enum GridDeploymentType { None = 0, Player = 1, Ally = 2, Enemy = 3, All = 4, Faction = 5 }
