using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum AIGridMove { MoveTowardTarget = 0, FleeFromTarget = 1, Random = 2 }

public enum AIGridMoveRangeType { Distance = 0, BattleRangeTemplate = 1, Custom = 2 }

/// <summary>How a combatant moves on the grid if the player doesn't choose the cell.</summary>
public class GridMoveSettings : BaseData
{
    public AIGridMove moveType;

    /// <summary>The side of the target on which the combatant stops; used only if <see cref="moveType"/> is "MoveTowardTarget".</summary>
    public AIGridMoveTargetType targetType;

    /// <summary>
    /// Whether a cell that touches the target's cell only at a corner counts as two cells away, whatever the grid's settings say.
    /// </summary>
    public bool blockTargetDiagonalDistance1;

    /// <summary>Whether a combatant whose path is blocked by others walks up to the first of them, instead of staying.</summary>
    public bool ignoreBlockingCombatants;

    /// <summary>Whether the combatant considers only paths that can be finished in this turn.</summary>
    public bool inMoveRange;

    /// <summary>Whether the combatant avoids cells near enemies. <see cref="enemyAvoidRange"/> defines which cells these are.</summary>
    public bool avoidEnemies;

    /// <summary>Whether the combatant avoids cells near allies. <see cref="allyAvoidRange"/> defines which cells these are.</summary>
    public bool avoidAllies;

    /// <summary>Whether the combatant walks over avoided cells if there is no other path.</summary>
    public bool ignoreAvoidedCells;

    public GridMoveDistanceSettings? enemyAvoidRange;
    public GridMoveDistanceSettings? allyAvoidRange;

    /// <summary>The cells around the target on which the combatant can stop.</summary>
    public GridMoveDistanceSettings targetCells = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("stopDistance", out int distance))
            targetCells = new(distance, distance > 1);
    }

    /// <summary>Looks for a move that fits these settings, for example one towards the targets.</summary>
    /// <param name="action">The move; null if the user doesn't move now.</param>
    /// <returns>Whether a move was found. Also true if the user is already near enough to a target, or
    /// can't pay for the first step now.</returns>
    public bool GetMoveAction(
        Combatant user, List<Combatant> targets, List<Combatant>? allies, List<Combatant>? enemies, out GridMoveAction? action,
        GridMoveShortcut? gridMoveShortcut)
    {
        action = null;
        if (!user.GridCell.IsAlive() || user.Battle is not { GridMoveRange: > 0, GridMoveState: GridMoveState.Available }
            || user.Status.StopMove || user.Status.StopMovement)
            return false;
        switch (moveType)
        {
            case AIGridMove.MoveTowardTarget:
                return targets.Count > 0 && MoveToTarget(user, targets, GetAvoidedCells(user, allies, enemies), out action, gridMoveShortcut);
            case AIGridMove.FleeFromTarget:
                action = Flee(user, targets, gridMoveShortcut);
                break;
            case AIGridMove.Random:
                action = MoveAnywhere(user, gridMoveShortcut);
                break;
        }
        return action != null;
    }

    private List<BattleGridCellComponent> GetAvoidedCells(Combatant user, List<Combatant>? allies, List<Combatant>? enemies)
    {
        var cells = new List<BattleGridCellComponent>();
        if (avoidAllies)
            Add(allyAvoidRange, allies, Consider.No);
        if (avoidEnemies)
            Add(enemyAvoidRange, enemies, Consider.Yes);
        return cells;

        void Add(GridMoveDistanceSettings? range, List<Combatant>? combatants, Consider isEnemy)
        {
            // If an AI has passed a list of combatants, the user in it is ignored. Otherwise the user counts as an ally, so the cells
            // around the user are avoided too. If this leaves no path, ignoreAvoidedCells allows a second search that avoids no cells.
            var excluded = combatants == null ? null : user;
            combatants ??= Tarv.Game.Combatants.Get(user, addPlayerGroup: true, Range.Battle, isEnemy);
            foreach (var combatant in combatants)
                // Each combatant's cells need a list of their own. In a shared one, the line-of-sight
                // check would also remove cells around others.
                if (combatant != excluded && combatant.GridCell.IsAlive())
                    cells.AddRange(range?.GetCells(combatant.GridCell, null, !blockTargetDiagonalDistance1) ?? []);
        }
    }

    private bool MoveToTarget(
        Combatant user, List<Combatant> targets, List<BattleGridCellComponent> avoided, out GridMoveAction? action, GridMoveShortcut? shortcut) =>
        DoMoveToTarget(ignoreCombatants: false, user, targets, avoided, out action, shortcut)
        || ignoreBlockingCombatants && DoMoveToTarget(ignoreCombatants: true, user, targets, avoided, out action, shortcut)
        || ignoreAvoidedCells && avoided.Count > 0 && MoveToTarget(user, targets, [], out action, shortcut);

    private bool DoMoveToTarget(
        bool ignoreCombatants, Combatant user, List<Combatant> targets, List<BattleGridCellComponent> ignoreCells, out GridMoveAction? action,
        GridMoveShortcut? gridMoveShortcut)
    {
        action = null;
        var (canReach, userCell) = (false, user.GridCell!);
        // Counts the user's own cell as free, because the user may already be near enough to the target.
        GridCellCheck? check = ignoreCombatants ? null : cell => cell == userCell || BattleGridHelper.IsFreeCell(cell);
        var finder = new BattleGridPathFinder(ignoreBlockingCombatants: ignoreCombatants, blockTargetDiagonalDistance1: blockTargetDiagonalDistance1);
        foreach (var target in targets)
        {
            if (!target.GridCell.IsAlive())
                continue;
            var cells = targetCells.GetCells(target.GridCell, check, !blockTargetDiagonalDistance1);
            if (targetType == AIGridMoveTargetType.Nearest && cells.Contains(userCell))
                return true;
            BattleGridHelper.FilterTargetCells(userCell, target.GridCell, cells, targetType);
            if (cells.Count == 0)
                continue;
            // Paths avoid ignoreCells, except for the cells near the current target. So each target needs a new search, unless ignoreCells
            // is empty.
            if (ignoreCells.Count > 0)
                finder.Clear();
            if (!finder.MoveRangeCreated)
                finder.CreateMoveRange(user, inMoveRange ? MoveRangeType.Current : MoveRangeType.All, ignoreCells, cells);
            foreach (var cell in cells)
                if (cell != userCell && finder.GetLastReachablePathCell(cell, 0, ref canReach) is { } stop)
                {
                    action = finder.GetMoveAction(stop, gridMoveShortcut);
                    return true;
                }
        }
        return canReach;
    }

    /// <summary>Returns a move away from the first target that is on the grid, or null if the user can't get farther away.</summary>
    private static GridMoveAction? Flee(Combatant user, List<Combatant> targets, GridMoveShortcut? gridMoveShortcut)
    {
        var finder = new BattleGridPathFinder();
        finder.CreateMoveRange(user, MoveRangeType.Current, null, null);
        foreach (var target in targets)
            if (finder.GetMostDistantCell(target.GridCell) is { } cell)
                return target.GridCell!.CubeCoord is var from && from.Distance(cell.CubeCoord) > from.Distance(user.GridCell!.CubeCoord)
                    ? finder.GetMoveAction(cell, gridMoveShortcut) : null;
        return null;
    }

    private static GridMoveAction? MoveAnywhere(Combatant user, GridMoveShortcut? gridMoveShortcut)
    {
        var finder = new BattleGridPathFinder();
        finder.CreateMoveRange(user, MoveRangeType.Current, null, null);
        var cells = finder.AvailableTargets;
        return cells.Count > 0 ? finder.GetMoveAction(cells[Chance.Int(0, cells.Count)], gridMoveShortcut) : null;
    }

    public override string GetInfoText() => moveType switch
    {
        AIGridMove.MoveTowardTarget => $"Move toward target ({targetType})",
        AIGridMove.FleeFromTarget => "Flee from target",
        AIGridMove.Random => "Random",
        _ => "",
    };
}

/// <summary>Defines which cells count as near a certain cell, for example near an enemy.</summary>
public class GridMoveDistanceSettings : BaseData
{
    public AIGridMoveRangeType type;

    /// <summary>
    /// Maximum distance at which a cell counts as near a combatant, in cells; used only if <see cref="type"/> is
    /// "Distance". The combatant's own cell never counts.
    /// </summary>
    public int distance;

    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public GridRangeSetting? gridRange;

    public GridMoveDistanceSettings() { }

    /// <param name="isRing">Whether only the cells at exactly this distance count, and not the nearer ones.</param>
    public GridMoveDistanceSettings(int distance, bool isRing = false)
    {
        if (isRing)
            (type, gridRange) = (AIGridMoveRangeType.Custom, new() { gridShapeType = GridShapeType.Ring, gridRange = distance });
        else
            this.distance = distance;
    }

    public List<BattleGridCellComponent> GetCells(BattleGridCellComponent origin, GridCellCheck? check, bool allowSquareDiagonal)
    {
        var list = new List<BattleGridCellComponent>();
        GetCells(origin, check, allowSquareDiagonal, list);
        return list;
    }

    public void GetCells(
        BattleGridCellComponent origin, GridCellCheck? check, bool allowSquareDiagonal, List<BattleGridCellComponent> list)
    {
        switch (type)
        {
            case AIGridMoveRangeType.Distance:
                BattleGridHelper.GetRange(origin, distance, list, addOrigin: false, addBlocked: false, addNotPassable: false, allowSquareDiagonal, check);
                break;
            case AIGridMoveRangeType.BattleRangeTemplate:
                Tarv.BattleRangeTemplates.Get(templateID).range.gridSettings.GetCells(origin, list, check);
                break;
            case AIGridMoveRangeType.Custom:
                gridRange?.GetCells(origin, list, check);
                break;
        }
    }
}
