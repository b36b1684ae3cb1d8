using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum GridPathCellSelection { Next = 0, Last = 1, All = 2 }

/// <summary>The cells that a combatant still has to walk over, and the cost of the move.</summary>
public class GridPath
{
    private List<BattleGridCellComponent>? path;
    private BattleGridCellComponent? targetCell;
    private float moveCost;
    private bool ended;

    /// <summary>
    /// Shortens <paramref name="path"/> until the user can stop on its last cell. Reserves that
    /// cell if <see cref="GridMoveCommandSettings.markTargetCell"/> is set.
    /// </summary>
    public GridPath(Combatant user, List<BattleGridCellComponent>? path, float moveCost)
    {
        (User, this.path, this.moveCost) = (user, path, moveCost);
        while (path is [.., var last] && !BattleGridHelper.IsFreeCell(last))
            path.RemoveAt(path.Count - 1);
        if (path is not [.., var target])
            return;
        targetCell = target;
        if (BattleGridHelper.Settings.moveCommand.markTargetCell)
            target.MarkedForCombatant = user;
    }

    public Combatant User { get; }

    public int GetRemainingPathLength() => path?.Count ?? 0;

    /// <param name="remove">Whether to also remove the cell from the path.</param>
    public BattleGridCellComponent? GetNextPathCell(bool remove) => Get(0, remove);

    public BattleGridCellComponent? GetLastPathCell(bool remove) => Get(GetRemainingPathLength() - 1, remove);

    private BattleGridCellComponent? Get(int index, bool remove)
    {
        if (path is not { Count: > 0 })
            return null;
        var cell = path[index];
        if (remove)
            path.RemoveAt(index);
        return cell;
    }

    /// <summary>
    /// Returns the path's own list of remaining cells, not a copy. If <paramref name="remove"/> is
    /// true, the path has no cells left afterwards.
    /// </summary>
    public List<BattleGridCellComponent>? GetRemainingPath(bool remove)
    {
        var cells = path;
        if (remove)
            path = null;
        return cells;
    }

    public void RemoveCell(GridPathCellSelection selection) => GetCells(selection, remove: true);

    /// <summary>
    /// Returns cells of the remaining path: the next one, the last one or all. If
    /// <paramref name="remove"/> is true, also removes them from the path.
    /// </summary>
    internal List<BattleGridCellComponent> GetCells(GridPathCellSelection selection, bool remove) => selection switch
    {
        GridPathCellSelection.Next => GetNextPathCell(remove) is { } next ? [next] : [],
        GridPathCellSelection.Last => GetLastPathCell(remove) is { } last ? [last] : [],
        _ => GetRemainingPath(remove) ?? [],
    };

    /// <summary>
    /// Removes cells from the beginning of the path until the first cell is next to the user. If no cell is
    /// left, returns false and frees the reserved cell.
    /// </summary>
    public bool CheckValidStart()
    {
        while (GetNextPathCell(remove: false) is { } next)
        {
            if (BattleGridHelper.IsNeighbourCell(User.GridCell, next, BattleGridHelper.Settings.moveCommand.squareDiagonalMove, null))
                return true;
            GetNextPathCell(remove: true);
        }
        Clear();
        return false;
    }

    public void ConsumeMoveCost()
    {
        User.Battle.GridMoveRange -= moveCost;
        moveCost = 0;
    }

    /// <summary>
    /// Puts the action's user on the path's last cell, and subtracts the move's cost from the user's move range. If another combatant has
    /// occupied the cell in the meantime, the user shares it as a guest.
    /// </summary>
    public void End()
    {
        if (ended)
            return;
        ended = true;
        if (targetCell.IsAlive())
        {
            Unmark();
            User.SetMoveCell(targetCell);
        }
        ConsumeMoveCost();
        User.GridCell.Alive()?.PutHere(User);
    }

    private void Unmark()
    {
        if (targetCell.IsAlive() && targetCell.MarkedForCombatant == User)
            targetCell.MarkedForCombatant = null;
    }

    public void Clear()
    {
        path = null;
        Unmark();
        targetCell = null;
    }

    /// <summary>
    /// Called when the user has left the battle. Empties the path, so that its end has no effect. The action keeps the empty path, because
    /// the move's event may repeat its steps until no cells are left.
    /// </summary>
    internal void GiveUp()
    {
        Clear();
        moveCost = 0;
        ended = true;
    }
}

/// <summary>An action with which a combatant walks along a path.</summary>
public class GridMoveAction : CommandAction
{
    private readonly GridMoveShortcut? gridMoveShortcut;
    private bool hasStarted;

    public GridMoveAction(
        Combatant user, List<BattleGridCellComponent> path, float moveCost, float actionCost, GridMoveShortcut? gridMoveShortcut)
        : base(user)
    {
        this.gridMoveShortcut = gridMoveShortcut ?? user.Shortcuts.GridMoveShortcut;
        GridPath = new(user, path, moveCost);
        ActionCost = actionCost;
    }

    public override IShortcut? Shortcut => gridMoveShortcut;

    public override bool IsType(ActionType type) => type == ActionType.GridMove;

    public override bool CanUse() =>
        User is { Dead: false, Status: { StopMove: false, StopMovement: false }, Battle.GridMoveState: not GridMoveState.Performed };

    public override void ActionAdded() => Print(Setting?.ownConsoleAddGridMove, Setting?.consoleAddGridMove, Texts.actionAddGridMove);

    protected override void ActionStartSetup()
    {
        hasStarted = true;
        Show(Tarv.BattleTexts.gridMoveInfo);
        Print(Setting?.ownConsoleGridMove, Setting?.consoleGridMove, Texts.actionGridMove);
        User!.GetGridMoveBattleEvent(events!);
    }

    /// <summary>Does nothing, since a move changes nobody's status.</summary>
    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) { }

    protected override void ActionEndSetup()
    {
        var battle = User!.Battle;
        if (hasStarted && BattleGridHelper.Settings.moveCommand.useOnlyOnce)
            battle.GridMoveState = GridMoveState.Performed;
        else if (hasStarted || battle.GridMoveState == GridMoveState.Selected)
            battle.GridMoveState = GridMoveState.Available;
        // End puts the user on the last cell of the path. Users who have died or left the battle must not get
        // this cell, since they would occupy it forever.
        if (hasStarted && !User.Dead && battle.InBattle)
            GridPath?.End();
        GridPath = null;
    }
}
