using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>To which grid direction an object turns.</summary>
public enum GridDirectionRotationType { Nearest = 0, Left = 1, Right = 2, Target = 3 }

/// <summary>On which side of a target; the last four are seen from the target itself.</summary>
public enum AIGridMoveTargetType { Nearest = 0, North = 1, East = 2, South = 3, West = 4, Front = 5, Back = 6, Left = 7, Right = 8 }

/// <summary>
/// The geometry of battle grids. A direction is a number that counts clockwise from the previous row. All lists are the
/// caller's, and are only added to.
/// </summary>
public static class BattleGridHelper
{
    public static CubeCoord GetDirection(int direction) => throw new NotImplementedException();

    public static CubeCoord GetDirectionNonDiagonal(int direction) => throw new NotImplementedException();

    /// <summary>Degrees.</summary>
    public static int AngleToDirection(float angle, bool allowSquareDiagonal) => throw new NotImplementedException();

    public static float DirectionToAngle(int direction) => throw new NotImplementedException();

    public static int GetCombatantDirection(Combatant combatant, bool allowSquareDiagonal) => throw new NotImplementedException();

    public static float GetDirectionRotation(WorldObject obj, GridDirectionRotationType type) => throw new NotImplementedException();

    public static float GetPositionRotation(Combatant combatant, Vector3 position) => throw new NotImplementedException();

    public static void RotateToPosition(Combatant combatant, Vector3 position) => throw new NotImplementedException();

    public static void RotateToDirection(Combatant combatant, int direction) => throw new NotImplementedException();

    /// <summary>Degrees between two directions.</summary>
    public static float GetNeighbourAngle() => throw new NotImplementedException();

    public static float GetNeighbourAngleOffset() => throw new NotImplementedException();

    public static BattleGridCellComponent? GetNeighbourCell(BattleGridCellComponent cell, int index) => throw new NotImplementedException();

    public static void GetNeighbourCells(
        BattleGridCellComponent origin, List<BattleGridCellComponent> list, bool addBlocked, bool addNotPassable, bool allowSquareDiagonal,
        GridCellCheck? check, bool checkDiagonal, List<BattleGridCellComponent>? ignore) => throw new NotImplementedException();

    /// <summary>Also tells the neighbours that can't be used.</summary>
    public static void GetNeighbourCells(
        BattleGridCellComponent origin, List<BattleGridCellComponent> list, List<BattleGridCellComponent> blockedList, bool addBlocked,
        bool addNotPassable, bool allowSquareDiagonal, GridCellCheck? check, bool checkDiagonal, List<BattleGridCellComponent>? ignore) =>
        throw new NotImplementedException();

    public static bool IsNeighbourCell(
        BattleGridCellComponent origin, BattleGridCellComponent cell, bool allowSquareDiagonal, GridCellCheck? check) =>
        throw new NotImplementedException();

    public static void GetRange(
        BattleGridCellComponent origin, int range, List<BattleGridCellComponent> list, bool addOrigin, bool addBlocked,
        bool addNotPassable, bool allowSquareDiagonal, GridCellCheck? check) => throw new NotImplementedException();

    public static void GetRangeCombatants(
        BattleGridCellComponent origin, int range, List<Combatant> list, bool addOrigin, bool addBlocked, bool addNotPassable,
        bool allowSquareDiagonal, GridCellCheck? check) => throw new NotImplementedException();

    public static void GetRing(
        BattleGridCellComponent center, int radius, List<BattleGridCellComponent> list, bool addOrigin, bool addBlocked,
        bool addNotPassable, bool allowSquareDiagonal, GridCellCheck? check) => throw new NotImplementedException();

    public static void GetRingCombatants(
        BattleGridCellComponent center, int radius, List<Combatant> list, bool addOrigin, bool addBlocked, bool addNotPassable,
        bool allowSquareDiagonal, GridCellCheck? check) => throw new NotImplementedException();

    public static void GetLine(
        BattleGridCellComponent origin, BattleGridCellComponent target, List<BattleGridCellComponent> list, bool ignoreBlocked) =>
        throw new NotImplementedException();

    /// <summary>In the order of reading, round the ends.</summary>
    public static BattleGridCellComponent? GetPreviousCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public static BattleGridCellComponent? GetNextCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public static bool IsUnblockedCell(BattleGridCellComponent? cell) => cell.IsAlive() && !cell.IsBlocked;

    public static bool IsPassableCell(BattleGridCellComponent? cell) => cell.IsAlive() && cell.IsPassable;

    public static bool IsFreeCell(BattleGridCellComponent? cell) => cell.IsAlive() && !cell.IsBlocked && cell.IsEmpty;

    public static void Highlight(List<BattleGridCellComponent> list, GridHighlightType type) => throw new NotImplementedException();

    public static void StopHighlight(List<BattleGridCellComponent> list, GridHighlightType type) => throw new NotImplementedException();

    /// <summary>The cell that the object is, or on which it stands.</summary>
    public static BattleGridCellComponent? GetCell(WorldObject? obj) => throw new NotImplementedException();

    public static BattleGridCellComponent? GetCell(List<WorldObject> list) => throw new NotImplementedException();

    public static List<BattleGridCellComponent> GetCells(List<WorldObject> list) => throw new NotImplementedException();

    /// <summary>Keeps the cells on one side of a target, the nearest first.</summary>
    public static void FilterTargetCells(
        BattleGridCellComponent userCell, BattleGridCellComponent targetCell, List<BattleGridCellComponent> list, AIGridMoveTargetType type) =>
        throw new NotImplementedException();

    /// <summary>True when nothing between the cells blocks the view.</summary>
    /// <param name="cellArea">How far from its centre, in cells, the target can still be seen.</param>
    public static bool CheckLineOfSight(
        BattleGridCellComponent origin, BattleGridCellComponent target, GridCellOriginCheck blockLOS, float cellArea) =>
        throw new NotImplementedException();
}
