using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Where it stands in a battle: at a spot, or on cells of the grid.
public partial class Combatant
{
    private WorldObject? battleSpot;
    private BattleGridCellComponent? gridCell;
    private List<BattleGridCellComponent>? guestGridCells;

    /// <summary>The object itself where no spot was given.</summary>
    public WorldObject? BattleSpot { get => battleSpot.Alive() ?? SpawnedObject; set => battleSpot = value; }

    /// <summary>The cell knows it too.</summary>
    public BattleGridCellComponent? GridCell
    {
        get => gridCell;
        set
        {
            if (value == gridCell)
                return;
            FreeCell();
            gridCell = value;
            Actions.FollowOnGrid();
            if (!value.IsAlive())
                return;
            value.Combatant = this;
            // Events place fighters at their spots, which lie on their cells here.
            if (battleSpot.IsAlive())
                battleSpot.Transform.Position = value.Transform.Position;
        }
    }

    /// <summary>Forgotten first, since the cell tells it back.</summary>
    private void FreeCell()
    {
        var old = gridCell;
        gridCell = null;
        if (!old.IsAlive())
            return;
        old.RemoveGuest(this);
        if (old.Combatant == this)
            old.Combatant = null;
    }

    /// <summary>Its own cell, and those on which it is a guest.</summary>
    internal void LeaveGrid()
    {
        GridCell = null;
        foreach (var cell in guestGridCells?.ToArray() ?? [])
            RemoveGuestCell(cell);
    }

    /// <summary>It stands on cells that belong to others.</summary>
    public bool HasGuestCells => guestGridCells is { Count: > 0 };

    /// <summary>For its way over the grid: on a cell that is taken it is a guest.</summary>
    public void SetMoveCell(BattleGridCellComponent? cell)
    {
        if (!cell.IsAlive())
            return;
        FreeCell();
        if (cell.Combatant == null)
        {
            cell.Combatant = this;
            return;
        }
        gridCell = cell;
        cell.AddGuest(this);
    }

    public void AddGuestCell(BattleGridCellComponent cell)
    {
        guestGridCells ??= [];
        if (guestGridCells.Contains(cell))
            return;
        guestGridCells.Add(cell);
        cell.AddGuest(this);
    }

    public void RemoveGuestCell(BattleGridCellComponent cell)
    {
        if (guestGridCells?.Remove(cell) == true)
            cell.RemoveGuest(this);
    }
}
