using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum GridPathCellSelection { Next = 0, Last = 1, All = 2 }

/// <summary>The cells that a combatant still has to walk, and what that costs.</summary>
public class GridPath
{
    public GridPath(Combatant user, List<BattleGridCellComponent>? path, float moveCost) => throw new NotImplementedException();

    public Combatant User => throw new NotImplementedException();

    public int GetRemainingPathLength() => throw new NotImplementedException();

    /// <param name="remove">Also take it off the path.</param>
    public BattleGridCellComponent? GetNextPathCell(bool remove) => throw new NotImplementedException();

    public BattleGridCellComponent? GetLastPathCell(bool remove) => throw new NotImplementedException();

    /// <summary>The list itself.</summary>
    public List<BattleGridCellComponent>? GetRemainingPath(bool remove) => throw new NotImplementedException();

    public void RemoveCell(GridPathCellSelection selection) => throw new NotImplementedException();

    /// <summary>The path still begins beside the user.</summary>
    public bool CheckValidStart() => throw new NotImplementedException();

    public void ConsumeMoveCost() => throw new NotImplementedException();

    /// <summary>Puts the user on the last cell.</summary>
    public void End() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}

/// <summary>Walks a combatant along a path.</summary>
public class GridMoveAction : BaseAction
{
    public GridMoveAction(
        Combatant user, List<BattleGridCellComponent> path, float moveCost, float actionCost, GridMoveShortcut? gridMoveShortcut)
        : base(user) => throw new NotImplementedException();

    public override IShortcut? Shortcut => throw new NotImplementedException();

    public override bool IsType(ActionType type) => type == ActionType.GridMove;

    public override bool CanUse() => throw new NotImplementedException();

    public override void ActionAdded() => throw new NotImplementedException();

    protected override void ActionStartSetup() => throw new NotImplementedException();

    public override void Calculate(List<Combatant> targets, float damageFactor, bool animate) => throw new NotImplementedException();

    protected override void ActionEndSetup() => throw new NotImplementedException();
}
