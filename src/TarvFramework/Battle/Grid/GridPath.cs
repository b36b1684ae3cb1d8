/*
 * Holds types for moves on the battle grid; GridMoveSettings hands out a GridMoveAction, or null
 * if the user doesn't move now.
 */
using System;

namespace TarvFramework;

public class GridPath
{
    public Combatant User => throw new NotImplementedException();

    public int GetRemainingPathLength() => throw new NotImplementedException();

    public void RemoveCell(int selection) => throw new NotImplementedException();

    public bool CheckValidStart() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}

/// <summary>
/// The explicit numbers keep each value the same if members are reordered.
/// </summary>
public enum GridPathCellSelection { Next = 0, Last = 1, All = 2 }

public class GridMoveAction
{
    public GridMoveShortcut? gridMoveShortcut;
}
