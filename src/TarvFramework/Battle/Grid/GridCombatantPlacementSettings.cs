using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Lets the player place combatants on the grid before a battle.</summary>
public class GridCombatantPlacementSettings : GridCellCommandSettings
{
    /// <summary>
    /// Whether the player also chooses who fights: the placed combatants become the battle group.
    /// Otherwise the player places the existing battle group.
    /// </summary>
    public bool selectBattleGroup;

    /// <summary>
    /// Whether the player chooses in a menu whom to place next. Otherwise <see cref="combatantSorter"/> defines the order.
    /// </summary>
    public bool showSelection;

    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int combatantSelectionID;
    public TypeSorter combatantSorter = new() { sorting = TypeSorting.None };

    /// <summary>Whether the choice of a cell begins where the last combatant was placed.</summary>
    public bool rememberCell;

    /// <summary>
    /// Whether the combatant is already shown on the selected cell before the player accepts the cell. If the player
    /// selects another free cell, the combatant moves there.
    /// </summary>
    public bool placeOnSelection;

    /// <summary>
    /// Whether the player can go back from the choice of a cell to the choice of a combatant; used
    /// only if <see cref="showSelection"/> is true.
    /// </summary>
    public bool allowCancelCell = true;

    /// <summary>Whether the player also chooses the direction in which each combatant looks.</summary>
    public bool selectOrientation;

    /// <summary>Whether the player can go back from the choice of a direction to the choice of a cell.</summary>
    public bool allowCancelOrientation = true;

    public GridCombatantPlacementInfo[] combatantInfoDisplay = [];

    private readonly List<Combatant> availableCombatants = [], placedCombatants = [];
    private readonly List<BattleGridCellComponent> availableCells = [];

    /// <summary>Where the group's members stood in the scene before the placement.</summary>
    private readonly List<(Combatant Combatant, Vector3 Position, Heading Heading)> stood = [];
    private Combatant? selectedCombatant;
    private NotifyBool? finished;
    private bool isPlacing;

    /// <summary>
    /// Whether the selected combatant's object was created for the placement. If so, the object is destroyed when the player goes back.
    /// </summary>
    private bool combatantSpawned;
    private bool canCancel = true;

    private protected override ReadOnlySpan<GridHighlightType> SelectionHighlights =>
    [
        GridHighlightType.PlacementSelection, GridHighlightType.NoPlacementSelection, GridHighlightType.PlacementSelectionPlayer,
        GridHighlightType.PlacementSelectionAlly, GridHighlightType.PlacementSelectionEnemy,
    ];

    /// <summary>
    /// Lets the player place the group's members on the battle grid. At the end, tells
    /// <paramref name="notify"/> whether the placement is complete.
    /// </summary>
    public void Start(NotifyBool? notify, bool canCancel)
    {
        // The key press that began the placement must not place anybody yet.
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
        // Some members may be locked in the battle group, so that nobody can remove them. In that case, the player places only these. Other
        // members then fight only if an event has already put them on the grid.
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

    #region Choice of a combatant

    private CombatantSelection Menu => Tarv.CombatantSelections.Get(combatantSelectionID);

    /// <summary>Whether the next combatant is chosen without a menu, because only one is left and the menu's settings allow this.</summary>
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

    /// <summary>
    /// Returns the members who will fight: first those whom an event has already put on the grid, then those whom the player has placed.
    /// </summary>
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
        // The menu can still be open when the placement has ended.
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
                // The second argument is whether the player can answer "no". With a menu of combatants, "no" leads back to the
                // menu. But the last combatant is chosen without the menu, so "no" isn't possible then. If the menu is
                // switched off, "no" only asks the same question again.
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

    #region Choice of a cell

    private void StartCellSelection()
    {
        var last = Grid.SelectedCell;
        Begin(GridSelectionType.Placement, selectedCombatant!);
        availableCells.Clear();
        Tarv.Battle.Grid.Alive()?.GetCells(availableCells, CanDeploy);
        // Without a free cell, the player could neither choose one nor go back, so the placement ends.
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
        // Without this, the same key press would also accept the direction.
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

    /// <summary>Goes back to the choice of a combatant. If the player has no such choice, ends the placement.</summary>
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
            // SetBattleGroup lets the new members join the battle only if somebody from the old battle group
            // was already fighting. Otherwise they join here.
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
        // Members who have been placed but don't take part in the battle leave the grid. They would
        // be in the way, and nobody could attack them.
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

/// <summary>A box with information about the combatant who is being placed.</summary>
public class GridCombatantPlacementInfo : BaseData
{
    /// <summary>
    /// Whether this box asks the player to confirm the combatant's placement. If several boxes have this setting, only the first one asks.
    /// </summary>
    public bool isAcceptDialogue;

    public bool showDuringSelection;
    public bool showDuringPlacement;
    public bool showDuringOrientation;
    public BestiaryChoice info = new();

    /// <summary>Shows the box with information about a combatant; null closes the box.</summary>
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

/// <summary>Defines who can be placed on a cell.</summary>
public class GridDeploymentCell : BaseData
{
    /// <summary>
    /// Which combatants can be placed on the cell: none, the player's own, allies (including the player's own),
    /// enemies, all, or the members of <see cref="factionID"/>.
    /// </summary>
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
