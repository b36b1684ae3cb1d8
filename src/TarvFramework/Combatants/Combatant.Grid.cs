using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The combatant's place in a battle: a spot, or cells of the grid.
public partial class Combatant
{
    private WorldObject? battleSpot;
    private BattleGridCellComponent? gridCell;
    private List<BattleGridCellComponent>? guestGridCells;

    /// <summary>The object that marks the combatant's place in a battle. If there is none, this is the combatant's own object.</summary>
    public WorldObject? BattleSpot { get => battleSpot.Alive() ?? SpawnedObject; set => battleSpot = value; }

    /// <summary>The combatant's cell on the battle grid. Setting it updates the old and the new cell too.</summary>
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
            // Events place fighters at their battle spots, so on a grid the spot has to move to the cell.
            if (battleSpot.IsAlive())
                battleSpot.Transform.Position = value.Transform.Position;
        }
    }

    /// <summary>Leaves the current cell. Clears the field first, or the cell would call this method again.</summary>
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

    /// <summary>Takes the combatant off the grid: off their own cell, and off cells that they share with other combatants.</summary>
    internal void LeaveGrid()
    {
        GridCell = null;
        foreach (var cell in guestGridCells?.ToArray() ?? [])
            RemoveGuestCell(cell);
    }

    /// <summary>Whether the combatant shares a cell of the battle grid with its occupant, for example while walking over it.</summary>
    public bool HasGuestCells => guestGridCells is { Count: > 0 };

    /// <summary>Sets the cell over which the combatant is moving. If somebody else is on that cell, it remains theirs.</summary>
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
