using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The player puts combatants on the grid before a battle.</summary>
public class GridCombatantPlacementSettings : GridCommandSettings
{
    /// <summary>The combatants whom the player places are those who fight.</summary>
    public bool selectBattleGroup;

    /// <summary>The player chooses whom to place next; otherwise the combatants come in order.</summary>
    public bool showSelection;

    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int combatantSelectionID;
    public TypeSorter combatantSorter = new() { sorting = TypeSorting.None };

    /// <summary>For the next combatant the player starts at the cell of the last one.</summary>
    public bool rememberCell;

    /// <summary>The combatant stands on each free cell that the player selects, before he accepts it.</summary>
    public bool placeOnSelection;

    /// <summary>From the choice of a cell the player can go back to the choice of a combatant.</summary>
    public bool allowCancelCell = true;

    public bool examineCell;
    public bool examineCellCombatant;

    /// <summary>When a combatant is placed, the player also chooses where he looks.</summary>
    public bool selectOrientation;

    /// <summary>From the choice of where the combatant looks the player can go back to the choice of a cell.</summary>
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

    private readonly List<Combatant> availableCombatants = [], placedCombatants = [];
    private readonly List<BattleGridCellComponent> availableCells = [];

    /// <summary>Where they stood in the scene before.</summary>
    private readonly List<(Combatant Combatant, Vector3 Position, Heading Heading)> stood = [];
    private Combatant? selectedCombatant;
    private NotifyBool? finished;
    private bool isPlacing;

    /// <summary>The combatant had no object before, and loses it when the player goes back.</summary>
    private bool combatantSpawned;
    private bool canCancel = true;

    private protected override GridCommandOptions Options => new(
        cameraControlTarget, ownControlTargetTransition ? controlTargetTransition : null, showInfo ? info : null, showAcceptQuestion ? acceptQuestion : null,
        ownCellSelection ? selection : null, examineCell, examineCellCombatant);

    private protected override ReadOnlySpan<GridHighlightType> SelectionHighlights =>
    [
        GridHighlightType.PlacementSelection, GridHighlightType.NoPlacementSelection, GridHighlightType.PlacementSelectionPlayer,
        GridHighlightType.PlacementSelectionAlly, GridHighlightType.PlacementSelectionEnemy,
    ];

    /// <summary>Tells at the end whether the player has finished.</summary>
    public void Start(NotifyBool? notify, bool canCancel)
    {
        // The press that led here is to place nobody yet.
        Tarv.InputKeys.ResetInputAxes();
        Clear();
        Grid.ClearCellSelection();
        (isPlacing, finished, this.canCancel) = (true, notify, canCancel);
        placedCombatants.Clear();
        availableCombatants.Clear();
        var group = Tarv.Game.ActiveGroup;
        stood.Clear();
        foreach (var member in group.GetGroup())
            if (member is { HasBody: true, SpawnedObject.Transform: var place })
                stood.Add((member, place.Position, Heading.Of(place)));
        if (selectBattleGroup)
            AddCombatants(group.GetLockedBattle());
        // Where some have a fixed place in the battle group, they alone make it up.
        if (availableCombatants.Count == 0)
            AddCombatants(selectBattleGroup ? group.GetGroup().FindAll(member => !group.IsHiddenMember(member)) : group.GetBattle());
        SelectCombatant();
    }

    private void AddCombatants(List<Combatant> members)
    {
        foreach (var member in members)
            if (!member.GridCell.IsAlive())
                availableCombatants.Add(member);
    }

    #region Whom to place

    private CombatantSelection Menu => Tarv.CombatantSelections.Get(combatantSelectionID);

    /// <summary>The menu has nothing to choose.</summary>
    private bool IsLast => availableCombatants.Count <= 1 && Menu.autoAcceptOne;

    private void SelectCombatant()
    {
        combatantSpawned = false;
        availableCombatants.RemoveAll(static member => member.GridCell.IsAlive());
        if (availableCombatants.Count == 0 || selectBattleGroup && GetChosen().Count >= Tarv.Battle.PlayerMaxBattleGroupSize)
        {
            End(isFinished: true);
            return;
        }
        combatantSorter.Sort(availableCombatants);
        if (!showSelection || IsLast)
            CombatantSelected(availableCombatants[0]);
        else
            Menu.ShowSelect(availableCombatants, CombatantSelected, combatant => ShowInfo(combatant, static box => box.showDuringSelection), canCancel);
    }

    /// <summary>Those whom the player has placed, after those whom an event has put on the board, from the reserve, too.</summary>
    private List<Combatant> GetChosen()
    {
        var group = Tarv.Game.ActiveGroup;
        return
        [
            .. group.GetGroup().FindAll(member => member.GridCell.IsAlive() && !group.IsHiddenMember(member) && !placedCombatants.Contains(member)),
            .. placedCombatants,
        ];
    }

    private void CombatantSelected(Combatant? combatant)
    {
        // The menu can outlive the placement.
        if (!isPlacing)
            return;
        selectedCombatant = combatant;
        if (combatant == null)
            End(isFinished: false);
        else if (!AskForCombatant(combatant))
            StartCellSelection();
    }

    private bool AskForCombatant(Combatant combatant)
    {
        var isAsking = false;
        foreach (var box in combatantInfoDisplay)
            if (!box.isAcceptDialogue)
                box.Close();
            else if (isAsking)
                box.Show(combatant);
            else
            {
                isAsking = true;
                // Back leads to the menu where one was shown, else out of the placement.
                box.ShowAccept(combatant, showSelection ? !IsLast : canCancel, Answered);
            }
        return isAsking;

        void Answered(bool accepted)
        {
            if (accepted)
                StartCellSelection();
            else
                SelectCombatant();
        }
    }

    private void ShowInfo(Combatant? combatant, Predicate<GridCombatantPlacementInfo> isShown)
    {
        foreach (var box in combatantInfoDisplay)
            if (isShown(box))
                box.Show(combatant);
            else
                box.Close();
    }

    #endregion

    #region Where to place him

    private void StartCellSelection()
    {
        var last = Grid.SelectedCell;
        Begin(GridSelectionType.Placement, selectedCombatant!);
        availableCells.Clear();
        Tarv.Battle.Grid.Alive()?.GetCells(availableCells, CanDeploy);
        // The player could neither choose a cell nor get out.
        if (availableCells.Count == 0)
        {
            Clear();
            Grid.ClearCellSelection();
            End(isFinished: false);
            return;
        }
        ShowInfoBox();
        ShowArea(availableCells, GridHighlightType.Placement);
        Grid.SelectedCell = null;
        if (rememberCell)
            SelectCell(last, isHover: true);
        ShowInfo(selectedCombatant, static box => box.showDuringPlacement);
    }

    public bool CanDeploy(BattleGridCellComponent cell) => selectedCombatant != null && cell.CanDeploy(selectedCombatant);

    private protected override bool KeepsCamera => isPlacing;

    private protected override bool CanCancel => showSelection ? allowCancelCell && !IsLast : canCancel;

    private protected override void SelectFirst(Combatant user) => SelectCell(Tarv.Battle.Grid.Alive()?.GetNearestDeploymentCell(user), isHover: true);

    private protected override void CellSelected(BattleGridCellComponent? cell)
    {
        if (!cell.IsAlive())
            return;
        ShowSelection(cell, availableCells.Contains(cell) ? GridHighlightType.PlacementSelection : GridHighlightType.NoPlacementSelection);
        if (placeOnSelection && CheckAcceptCell(cell))
            PlaceOn(cell);
    }

    private void PlaceOn(BattleGridCellComponent cell)
    {
        if (selectedCombatant is not { } combatant)
            return;
        if (combatant.HasBody)
            combatant.PlaceAt(cell.Transform.Position, cell.setSpawnRotation, cell.spawnRotation);
        else
        {
            combatant.Spawn(cell.Transform.Position, cell.setSpawnRotation, cell.spawnRotation);
            combatantSpawned = true;
        }
    }

    public override bool CheckAcceptCell(BattleGridCellComponent? cell) => cell.IsAlive() && availableCells.Contains(cell) && CanDeploy(cell);

    private protected override void UseSelectedCell()
    {
        var (cell, combatant) = (Grid.SelectedCell!, selectedCombatant!);
        Clear();
        // The same press would accept where he looks, too.
        Tarv.InputKeys.ResetInputAxes();
        PlaceOn(cell);
        combatant.GridCell = cell;
        if (selectOrientation)
        {
            Grid.orientationSelection.Start(combatant, notify: OrientationSelected, canCancel: allowCancelOrientation);
            ShowInfo(combatant, static box => box.showDuringOrientation);
        }
        else
        {
            Grid.SelectionType = GridSelectionType.None;
            OrientationSelected(accept: true);
        }
    }

    public void OrientationSelected(bool accept)
    {
        var combatant = selectedCombatant!;
        if (accept)
        {
            availableCombatants.Remove(combatant);
            placedCombatants.Add(combatant);
            SelectCombatant();
            return;
        }
        combatant.GridCell = null;
        combatant.DestroyPrefab();
        StartCellSelection();
    }

    /// <summary>Back to the choice of a combatant, or out where there is none.</summary>
    public override void Close(bool accepted)
    {
        Tarv.InputKeys.ResetInputAxes();
        Clear();
        Grid.ClearCellSelection();
        if (combatantSpawned)
            selectedCombatant?.DestroyPrefab();
        if (showSelection)
            SelectCombatant();
        else
            End(isFinished: false);
    }

    public override void Clear()
    {
        base.Clear();
        BattleGridHelper.StopHighlight(availableCells, GridHighlightType.Placement);
        availableCells.Clear();
    }

    #endregion

    internal void BreakOff()
    {
        if (!isPlacing)
            return;
        Clear();
        finished = null;
        End(isFinished: false);
    }

    private void End(bool isFinished)
    {
        isPlacing = false;
        ResetCameraTarget();
        foreach (var box in combatantInfoDisplay)
            box.Close();
        if (!isFinished)
            RestoreBodies();
        if (isFinished && selectBattleGroup)
        {
            var chosen = GetChosen();
            Tarv.Game.ActiveGroup.SetBattleGroup(chosen);
            // Nobody could send them into the fight for which they were chosen if nobody was to fight before.
            foreach (var member in chosen)
                if (Tarv.Battle.BattleArena.IsAlive() && !member.Battle.InBattle)
                    Tarv.Battle.Join(member);
        }
        var told = finished;
        finished = null;
        told?.Invoke(isFinished);
    }

    private void RestoreBodies()
    {
        // Who doesn't fight would stand in the way, and nobody could hurt him.
        foreach (var reserve in placedCombatants.FindAll(static member => !member.Battle.InBattle))
        {
            reserve.GridCell = null;
            reserve.DestroyPrefab();
        }
        foreach (var (combatant, position, heading) in stood)
            if (!combatant.HasBody && !combatant.GridCell.IsAlive())
                combatant.SpawnInPlaceOf(position, heading);
    }
}

/// <summary>A box that tells about the combatant to be placed.</summary>
public class GridCombatantPlacementInfo : BaseData
{
    /// <summary>The box asks the player whether to begin; otherwise it only tells something. Only the first such box asks.</summary>
    public bool isAcceptDialogue;

    public bool showDuringSelection;
    public bool showDuringPlacement;
    public bool showDuringOrientation;
    public BestiaryChoice info = new();

    /// <summary>None closes it.</summary>
    public void Show(Combatant? combatant)
    {
        if (combatant == null)
            Close();
        else
            info.Show(combatant);
    }

    public void ShowAccept(Combatant combatant, bool canCancel, NotifyBool callback) => info.Show(combatant, isAcceptDialogue: true, canCancel, callback);

    public void Close() => info.Close();
}

/// <summary>Who can be placed on a cell.</summary>
public class GridDeploymentCell : BaseData
{
    /// <summary>Who can be placed here before a battle: nobody, one side, a faction or all.</summary>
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
