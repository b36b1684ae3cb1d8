using System;

namespace TarvFramework;

/// <summary>The player puts combatants on the grid before a battle.</summary>
public class GridCombatantPlacementSettings : BaseData
{
    /// <summary>Who is placed becomes the battle group.</summary>
    public bool selectBattleGroup;

    /// <summary>The player picks each combatant; otherwise they come in order.</summary>
    public bool showSelection;

    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int combatantSelectionID;
    public TypeSorter combatantSorter = new() { sorting = TypeSorting.None };
    public bool rememberCell;

    /// <summary>The combatant stands on each selected cell at once.</summary>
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

    /// <summary>Tells at the end whether the player has finished.</summary>
    public void Start(NotifyBool? notify, bool canCancel) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void SelectCell(BattleGridCellComponent? cell, bool isHover) => throw new NotImplementedException();

    public void AcceptCell(BattleGridCellComponent? cell) => throw new NotImplementedException();

    public bool CheckAcceptCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void AcceptQuestionClosed(bool accepted) => throw new NotImplementedException();

    public void OrientationSelected(bool accept) => throw new NotImplementedException();

    public bool CanDeploy(BattleGridCellComponent cell) => throw new NotImplementedException();
}

/// <summary>A box that tells about the combatant to be placed.</summary>
public class GridCombatantPlacementInfo : BaseData
{
    /// <summary>The first such box asks; others only tell.</summary>
    public bool isAcceptDialogue;

    public bool showDuringSelection;
    public bool showDuringPlacement;
    public bool showDuringOrientation;
    public BestiaryChoice info = new();

    /// <summary>None closes it.</summary>
    public void Show(Combatant? combatant) => throw new NotImplementedException();

    public void ShowAccept(Combatant combatant, bool canCancel, NotifyBool callback) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();
}

/// <summary>Who can be placed on a cell.</summary>
public class GridDeploymentCell : BaseData
{
    public GridDeploymentType type;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    public bool CanDeploy(Combatant combatant) => (!useRequirements || requirement?.Check(combatant) != false) && type switch
    {
        GridDeploymentType.Player => combatant.IsPlayerControlled(),
        GridDeploymentType.Ally => !combatant.Group.IsEnemy(Tarv.Game.ActiveGroup.Leader),
        GridDeploymentType.Enemy => combatant.Group.IsEnemy(Tarv.Game.ActiveGroup.Leader),
        GridDeploymentType.All => true,
        GridDeploymentType.Faction => combatant.Group.FactionID == factionID,
        _ => false,
    };
}

public enum GridDeploymentType { None = 0, Player = 1, Ally = 2, Enemy = 3, All = 4, Faction = 5 }
