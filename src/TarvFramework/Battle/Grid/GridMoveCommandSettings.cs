using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The command to move on the battle grid. If the player doesn't choose the cell, the command's settings decide where the combatant goes.
/// </summary>
public class GridMoveShortcut(GridMoveSettings gridMove) : GridCommandShortcut
{
    public GridMoveSettings GridMove => gridMove;

    protected override LanguageInfo[] Texts => Tarv.BattleTexts.gridMoveCommandText;

    public override bool IsEqual(IShortcut? shortcut) => shortcut is GridMoveShortcut other && other.GridMove.moveType == gridMove.moveType;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => CanAct(user)
        && user is { Battle: { GridMoveRange: > 0, GridMoveState: GridMoveState.Available }, Status: { StopMove: false, StopMovement: false } }
        && user.BattleMenu is not { Mode: BattleMenuMode.GridMove }
        && (!checkTime || user.Battle.CanUse(Tarv.Battle.GetGridMoveActionCost(user)));

    /// <summary>
    /// Begins the move, or lets the player choose a cell for it. Returns false only if the combatant can't use the command now.
    /// </summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (user == null || !CanUse(user, checkTime: true, checkUseCosts: false))
            return false;
        if (IsChosenByPlayer(user, targets) && user.BattleMenu is { } menu)
        {
            menu.ExternalStoreCurrent(BattleMenuMode.GridMove);
            menu.StartGridMoveSelection(this, menu.IsOpen);
        }
        else if (gridMove.GetMoveAction(user, targets, null, null, out var action, this) && action != null)
            user.Actions.Add(action);
        return true;
    }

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

/// <summary>
/// Lets the player choose the cell to which a combatant moves. Some fields, such as
/// <see cref="moveOverAllies"/>, apply to all moves on the grid.
/// </summary>
public class GridMoveCommandSettings : GridCellCommandSettings
{
    /// <summary>Whether a combatant can move only once in each turn.</summary>
    public bool useOnlyOnce;

    /// <summary>Whether the cell that a combatant is moving to is reserved, so that nobody else can choose it.</summary>
    public bool markTargetCell = true;

    /// <summary>
    /// Whether the player can return to the battle menu with the cancel key. If there is no cell to choose, the key always works.
    /// </summary>
    public bool allowCancel;

    /// <summary>Whether the combatant can't use abilities, items or commands while the player is choosing a cell.</summary>
    public bool blockActionUse;

    /// <summary>Whether the combatant's own cell is selected first, instead of the cell that the player selected last.</summary>
    public bool startFromUser = true;

    /// <summary>Whether the combatant turns to each cell that the player selects.</summary>
    public bool rotateToCell;

    /// <summary>
    /// Whether the combatant looks in the nearest direction of the grid, for example along a row, instead of straight at the
    /// selected cell; used only if <see cref="rotateToCell"/> is true.
    /// </summary>
    public bool gridRotation;

    /// <summary>Whether combatants prefer the path with fewer cells if two paths cost the same.</summary>
    public bool useShortestPath;

    /// <summary>Whether combatants can walk over cells on which allies stand. They can't stop there.</summary>
    public bool moveOverAllies;

    public bool moveOverEnemies;

    /// <summary>Whether combatants can walk diagonally, from corner to corner; used only on square grids.</summary>
    public bool squareDiagonalMove;

    /// <summary>Whether combatants who block their cell also block diagonal steps past its corners.</summary>
    public bool squareDiagonalMoveBlockingCombatants = true;

    /// <summary>
    /// How far combatants can walk in a turn, in cells with a move cost of 1. Combatants can have their own range instead.
    /// </summary>
    public FloatValue moveRange = new();

    /// <summary>
    /// Whether the battle events in <see cref="battleEvent"/> show the move. Otherwise the combatant is at the new cell immediately.
    /// </summary>
    public bool animate;

    public BattleAnimation[] battleEvent = [];

    private readonly List<BattleGridCellComponent> selectedPath = [];
    private BattleGridPathFinder? path;
    private GridMoveShortcut? gridMoveShortcut;

    /// <summary>The grid on which the player is selecting a cell; null for none. When the grid changes, the selection is updated.</summary>
    private BattleGridComponent? watched;

    private protected override bool CanCancel => allowCancel;

    private protected override bool HasNoChoice => path?.AvailableTargets.Exists(path.CheckCosts) != true;

    private protected override ReadOnlySpan<GridHighlightType> SelectionHighlights =>
    [
        GridHighlightType.MoveSelection, GridHighlightType.NoMoveSelection, GridHighlightType.MoveSelectionPlayer,
        GridHighlightType.MoveSelectionAlly, GridHighlightType.MoveSelectionEnemy,
    ];

    /// <summary>
    /// Lets the player choose the cell to which the combatant moves. Then calls <paramref name="notify"/>, with true if a cell was chosen.
    /// </summary>
    public void Start(Combatant combatant, GridMoveShortcut? gridMoveShortcut, NotifyBool? notify)
    {
        path ??= new(Highlights.moveRangeBlockedHighlight.enable || Highlights.moveRangePassableHighlight.enable);
        var menu = combatant.BattleMenu;
        if (notify == null && menu is { IsOpen: true })
            notify = menu.EndGridMoveSelectionClose;
        if (gridMoveShortcut != null)
            combatant.Shortcuts.GridMoveShortcut = gridMoveShortcut;
        var last = Grid.SelectedCell;
        Begin(GridSelectionType.Move, combatant, combatant.Shortcuts.GridMoveShortcut, notify, blockActionUse);
        this.gridMoveShortcut = combatant.Shortcuts.GridMoveShortcut;
        menu?.CloseSilent();
        ShowRange();
        // Without this, SelectCell would do nothing if the cell is still selected from the last time.
        Grid.SelectedCell = null;
        SelectCell(startFromUser || !last.IsAlive() ? path.StartCell : last, isHover: true);
        watched = Tarv.Battle.Grid.Alive();
        if (watched.IsAlive())
            watched.GridChanged += GridChanged;
    }

    private void ShowRange()
    {
        path!.CreateMoveRange(User, MoveRangeType.Current, null, null);
        ShowArea(path.AvailableTargets, GridHighlightType.MoveRange);
        ShowArea(path.BlockedCells, GridHighlightType.MoveRangeBlocked);
        ShowArea(path.PassableCells, GridHighlightType.MoveRangePassable);
    }

    private void HideRange()
    {
        StopSelectionHighlight();
        if (path == null)
            return;
        BattleGridHelper.StopHighlight(path.AvailableTargets, GridHighlightType.MoveRange);
        BattleGridHelper.StopHighlight(path.BlockedCells, GridHighlightType.MoveRangeBlocked);
        BattleGridHelper.StopHighlight(path.PassableCells, GridHighlightType.MoveRangePassable);
        path.Clear();
    }

    /// <summary>
    /// Called when a cell has become occupied, reserved or free. Updates the highlights of the cells that the combatant can reach.
    /// </summary>
    private void GridChanged()
    {
        var cell = Grid.SelectedCell;
        HideRange();
        ShowRange();
        Grid.SelectedCell = null;
        SelectCell(cell, isHover: true);
    }

    private void StopWatching()
    {
        if (watched.IsAlive())
            watched.GridChanged -= GridChanged;
        watched = null;
    }

    private protected override void CellSelected(BattleGridCellComponent? cell)
    {
        if (cell.IsAlive())
        {
            if (rotateToCell)
                Grid.RotateToSelectedCell(gridRotation);
            var canMove = CheckAcceptCell(cell);
            if (canMove)
            {
                path!.GetPath(cell, selectedPath);
                selectedPath.Remove(cell);
                ShowArea(selectedPath, GridHighlightType.MovePath);
            }
            ShowSelection(cell, canMove ? GridHighlightType.MoveSelection : GridHighlightType.NoMoveSelection);
        }
        ShowInfoBox();
    }

    private protected override void StopSelectionHighlight()
    {
        base.StopSelectionHighlight();
        BattleGridHelper.StopHighlight(selectedPath, GridHighlightType.MovePath);
        selectedPath.Clear();
    }

    public override bool CheckAcceptCell(BattleGridCellComponent? cell) =>
        cell.IsAlive() && path != null && path.AvailableTargets.Contains(cell) && path.CheckCosts(cell);

    private protected override void UseSelectedCell()
    {
        // Without this, GridChanged would update the highlights once more when GetMoveAction reserves a cell.
        StopWatching();
        var action = path!.GetMoveAction(Grid.SelectedCell!, gridMoveShortcut);
        var user = action.User!;
        Close(accepted: true);
        if (user.BattleMenu is { } menu)
            menu.AddAction(action);
        else
            user.Actions.Add(action);
    }

    public override void Clear()
    {
        StopWatching();
        base.Clear();
        HideRange();
        gridMoveShortcut = null;
    }

    /// <summary>Replaces the codes in a text, for example "%un" with the user's name, and "%" with the cost of the move.</summary>
    private protected override string FillInfo(string text)
    {
        if (User is not { } user)
            return "";
        var (cost, cell) = (path!.GetMoveCost(Grid.SelectedCell), Grid.SelectedCell.Alive());
        return base.FillInfo(text).FillContent(cell.IsAlive() ? cell.Settings : null, "c").FillNumber("%new", user.Battle.GridMoveRange - cost)
            .FillNumber("%m", user.Battle.GridMoveRangeMax).FillNumber("%r", user.Battle.GridMoveRange)
            .FillNumber("%a", path.GetActionCost(cell)).FillNumber("%", cost);
    }

    public void GetGridMoveBattleEvent(List<BattleEvent> list, Combatant user)
    {
        if (animate)
            foreach (var entry in battleEvent)
                entry.GetEvent(list, user);
    }
}
