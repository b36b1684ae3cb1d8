using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The command that turns a combatant on the battle grid, towards the targets or in a direction that the player chooses.</summary>
/// <param name="useCenter">Whether to turn towards the middle of all targets, instead of towards the first one.</param>
public class GridOrientationShortcut(bool useCenter) : GridCommandShortcut
{
    private bool useCenter = useCenter;

    protected override LanguageInfo[] Texts => Tarv.BattleTexts.gridOrientationCommandText;

    public override bool IsEqual(IShortcut? shortcut) => shortcut is GridOrientationShortcut other && other.useCenter == useCenter;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => CanAct(user)
        && user is { Status: { StopMove: false, StopMovement: false } } && user.BattleMenu is not { Mode: BattleMenuMode.GridOrientation };

    /// <summary>
    /// Turns the combatant towards the targets. If the player controls the combatant, and the combatant is the only target, lets the player
    /// choose the direction instead. Returns false if the combatant can't turn now.
    /// </summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (user == null || !CanUse(user, checkTime: true, checkUseCosts: false))
            return false;
        if (IsChosenByPlayer(user, targets) && user.BattleMenu is { } menu)
        {
            menu.ExternalStoreCurrent(BattleMenuMode.GridOrientation);
            menu.StartGridOrientationSelection(this, menu.IsOpen);
        }
        else if (useCenter && targets.Exists(static target => target.SpawnedObject.IsAlive()))
            BattleGridHelper.RotateToPosition(user, TransformHelper.GetCenterPosition(targets));
        else if (!useCenter && targets.Find(target => CanTarget(user, target)) is { } first)
            BattleGridHelper.RotateToPosition(user, first.SpawnedObject!.Transform.Position);
        return true;
    }

    public override bool CanTarget(Combatant? user, Combatant? target) => base.CanTarget(user, target) && target!.SpawnedObject.IsAlive();

    public override DataObject SaveGame()
    {
        var data = base.SaveGame();
        data.Set("useCenter", useCenter);
        return data;
    }

    public override void LoadGame(DataObject? data) => useCenter = data?.Get("useCenter", useCenter) ?? useCenter;
}

/// <summary>Lets the player choose the direction in which a combatant looks.</summary>
public class GridOrientationSelectionSettings : GridCellCommandSettings
{
    /// <summary>Whether the player can choose only from the cells beside the combatant, instead of from all cells.</summary>
    public bool onlyNeighbourCells = true;

    /// <summary>Whether the combatant can't use abilities, items or commands while the player is choosing a direction.</summary>
    public bool blockActionUse;

    /// <summary>
    /// Whether the combatant turns to each cell that the player selects, instead of only to the one that the player accepts.
    /// </summary>
    public bool rotateOnSelection = true;

    private SelectGridDirection? selectDirection;
    private Vector3 startRotation;
    private bool canCancel = true;

    /// <summary>
    /// The selected direction if it leads to no cell, for example at the edge of the grid. Otherwise −1,
    /// since the selected cell shows the direction.
    /// </summary>
    private int selectedDirection = -1;

    private protected override bool CanCancel => canCancel;

    private protected override bool OnlyNeighbours => onlyNeighbourCells;

    private protected override SelectGridDirection SelectDirection => selectDirection ??= RotateToDirection;

    private protected override ReadOnlySpan<GridHighlightType> SelectionHighlights =>
    [
        GridHighlightType.OrientationSelection, GridHighlightType.OrientationSelectionPlayer, GridHighlightType.OrientationSelectionAlly,
        GridHighlightType.OrientationSelectionEnemy,
    ];

    /// <summary>
    /// Lets the player choose a direction. At the end, calls <paramref name="notify"/> with true if the player has
    /// accepted a direction, and with false if they have cancelled.
    /// </summary>
    public void Start(
        Combatant combatant, GridOrientationShortcut? gridOrientationShortcut = null, NotifyBool? notify = null, bool canCancel = true)
    {
        var menu = combatant.BattleMenu;
        if (notify == null && menu is { IsOpen: true })
            notify = menu.EndGridOrientationSelectionClose;
        if (gridOrientationShortcut != null)
            combatant.Shortcuts.GridOrientationShortcut = gridOrientationShortcut;
        Begin(GridSelectionType.Orientation, combatant, combatant.Shortcuts.GridOrientationShortcut, notify, blockActionUse);
        // Closes only the menu's box. The menu itself counts as open until the player has chosen the direction.
        menu?.CloseSilent();
        this.canCancel = canCancel;
        Grid.SelectedCell = null;
        if (combatant.SpawnedObject.IsAlive())
            startRotation = combatant.SpawnedObject.Transform.EulerAngles;
        ShowInfoBox();
    }

    /// <summary>Selects the neighbouring cell in the direction in which the combatant looks.</summary>
    private protected override void SelectFirst(Combatant user)
    {
        if (selectedDirection >= 0)
            return;
        var direction = BattleGridHelper.GetCombatantDirection(user, allowSquareDiagonal: true);
        if (BattleGridHelper.GetNeighbourCell(user.GridCell, direction) is { } cell)
            SelectCell(cell, isHover: true);
        else if (rotateOnSelection)
            Turn(direction);
    }

    private void Turn(int direction)
    {
        selectedDirection = direction;
        BattleGridHelper.RotateToDirection(User, direction);
    }

    public override void SelectCell(BattleGridCellComponent? cell, bool isHover)
    {
        if (CheckAcceptCell(cell))
            base.SelectCell(cell, isHover);
    }

    private protected override WorldObject GetCameraTarget(BattleGridCellComponent cell) =>
        (onlyNeighbourCells ? User?.GridCell.Alive() ?? cell : cell).WorldObject;

    private protected override void CellSelected(BattleGridCellComponent? cell)
    {
        selectedDirection = -1;
        if (!cell.IsAlive())
            return;
        ShowSelection(cell, GridHighlightType.OrientationSelection);
        if (rotateOnSelection)
            BattleGridHelper.RotateToPosition(User, cell.Transform.Position);
    }

    public void RotateToDirection(int direction)
    {
        if (direction == selectedDirection)
            return;
        Cursor.PlaySelectAudio();
        base.SelectCell(null, isHover: true);
        Turn(direction);
    }

    public override bool CheckAcceptCell(BattleGridCellComponent? cell) => selectedDirection >= 0 || cell.IsAlive()
        && (!onlyNeighbourCells || BattleGridHelper.IsNeighbourCell(User?.GridCell, cell, Grid.squareDiagonalDistanceOne, null));

    private protected override void UseSelectedCell()
    {
        // Needed if rotateOnSelection is false. Otherwise the combatant has already turned to the cell when the player selected it.
        if (Grid.SelectedCell.IsAlive())
            BattleGridHelper.RotateToPosition(User, Grid.SelectedCell.Transform.Position);
        Close(accepted: true);
    }

    public override void Close(bool accepted)
    {
        if (!accepted && IsSelecting)
            (User?.SpawnedObject).Alive()?.Transform.EulerAngles = startRotation;
        base.Close(accepted);
    }

    public override void Clear()
    {
        base.Clear();
        selectedDirection = -1;
    }
}
