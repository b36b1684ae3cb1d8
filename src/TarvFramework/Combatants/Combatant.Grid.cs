using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The combatant's place in a battle. This is a cell on a battle grid, and a battle spot in other battles.
public partial class Combatant
{
    private WorldObject? battleSpot;
    private BattleGridCellComponent? gridCell;
    private List<BattleGridCellComponent>? guestGridCells;

    /// <summary>
    /// The object that marks the combatant's place in a battle. If there is no such object, returns the combatant's own object.
    /// </summary>
    public WorldObject? BattleSpot { get => battleSpot.Alive() ?? SpawnedObject; set => battleSpot = value; }

    /// <summary>
    /// The combatant's cell on the battle grid; null if there is none. Setting this also updates the old and the new cell.
    /// </summary>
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
            // Events move fighters back to their battle spots. On a grid, the spot therefore has to be at the fighter's cell.
            if (battleSpot.IsAlive())
                battleSpot.Transform.Position = value.Transform.Position;
        }
    }

    /// <summary>
    /// Takes the combatant off the current cell. Clears <see cref="gridCell"/> first, or the cell would call this method again.
    /// </summary>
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

    /// <summary>Takes the combatant off the battle grid: off their own cell, and off all cells where they are a guest.</summary>
    internal void LeaveGrid()
    {
        GridCell = null;
        foreach (var cell in guestGridCells?.ToArray() ?? [])
            RemoveGuestCell(cell);
    }

    /// <summary>
    /// Whether the combatant is on a cell of the battle grid that belongs to somebody else, for example while walking over it.
    /// </summary>
    public bool HasGuestCells => guestGridCells is { Count: > 0 };

    /// <summary>
    /// Gives the combatant a cell, for example at the end of a move. If the cell already belongs to somebody
    /// else, the combatant only becomes a guest there. Combatants who have left the battle get no cell, since nobody would free it again.
    /// </summary>
    public void SetMoveCell(BattleGridCellComponent? cell)
    {
        if (!cell.IsAlive() || Tarv.Battle.HasLeft(this))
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
