using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// The direction on the grid to which an object turns: the nearest one, the next one to the left or right, or the one towards a target.
/// </summary>
public enum GridDirectionRotationType { Nearest = 0, Left = 1, Right = 2, Target = 3 }

/// <summary>
/// The side of a target to which a combatant moves; "Nearest" allows every side. Front, back, left
/// and right depend on where the target is looking.
/// </summary>
public enum AIGridMoveTargetType { Nearest = 0, North = 1, East = 2, South = 3, West = 4, Front = 5, Back = 6, Left = 7, Right = 8 }

/// <summary>
/// Calculates cells, distances and directions on battle grids. Direction 0 points to the previous row, and the others follow clockwise.
/// </summary>
public static partial class BattleGridHelper
{
    private static readonly CubeCoord[] SquareDirectionsNonDiagonal = [new(-1, 0, 0), new(0, 1, 0), new(1, 0, 0), new(0, -1, 0)];

    private static readonly CubeCoord[] SquareDirectionsDiagonal =
        [new(-1, 0, 0), new(-1, 1, 0), new(0, 1, 0), new(1, 1, 0), new(1, 0, 0), new(1, -1, 0), new(0, -1, 0), new(-1, -1, 0)];

    private static readonly CubeCoord[] HexagonalDirections =
        [new(0, 1, -1), new(1, 0, -1), new(1, -1, 0), new(0, -1, 1), new(-1, 0, 1), new(-1, 1, 0)];

    internal static BattleGridSettings Settings => Tarv.BattleSystem.gridSettings;

    /// <summary>The directions from a cell to all its neighbours; empty for an unknown type of grid.</summary>
    private static CubeCoord[] Directions => GetDirections(Settings.squareDiagonalDistanceOne);

    internal static CubeCoord[] GetDirections(bool allowSquareDiagonal) => Settings.type switch
    {
        BattleGridType.Square => allowSquareDiagonal ? SquareDirectionsDiagonal : SquareDirectionsNonDiagonal,
        BattleGridType.Hexagonal => HexagonalDirections,
        _ => [],
    };

    public static CubeCoord GetDirection(int direction) => GetDirection(Directions, direction);

    public static CubeCoord GetDirectionNonDiagonal(int direction) => GetDirection(GetDirections(allowSquareDiagonal: false), direction);

    private static CubeCoord GetDirection(CubeCoord[] directions, int direction) =>
        directions.Length == 0 ? new() : directions[ValueHelper.Wrap(direction, directions.Length)];

    /// <summary>
    /// Returns the index of the grid direction that is nearest to an angle in degrees. The result can equal
    /// the number of directions, which means direction 0.
    /// </summary>
    public static int AngleToDirection(float angle, bool allowSquareDiagonal)
    {
        var step = Settings.IsSquare ? 360f / (allowSquareDiagonal ? Directions.Length : 4) : 60;
        // On grids with horizontal hexagons, the first direction points 30 degrees to the left of north.
        return Settings.type switch
        {
            BattleGridType.Square => (int)(WrapAngle(angle + step / 2) / step),
            BattleGridType.Hexagonal => (int)(WrapAngle(angle + (Settings.IsHorizontalHex ? 60 : 30)) / step),
            _ => 0,
        };
    }

    private static float WrapAngle(float angle) => angle < 0 ? angle + 360 : angle > 360 ? angle - 360 : angle;

    public static float DirectionToAngle(int direction)
    {
        var count = Directions.Length;
        if (count == 0)
            return 0;
        var index = direction < 0 ? direction + count : direction >= count ? direction - count : direction;
        return WrapAngle(index * (360f / count) - (Settings.IsHorizontalHex ? 30 : 0));
    }

    // There are two kinds of angles, both in degrees and clockwise as seen from above. On the grid, 0 points from a cell to the previous
    // row, and the grid's directions have such angles. In the scene, 0 is the world's Z axis, and objects are turned by such angles. Both
    // are the same until the grid is turned. On a grid that was turned by 90 degrees, a combatant who faces the previous row has the
    // angle 90 in the scene. Only SceneAngleToDirection and DirectionToSceneAngle convert between the two.

    /// <summary>
    /// Returns the index of the grid direction that is nearest to an angle in the scene, in degrees. The result can
    /// equal the number of directions, which means direction 0.
    /// </summary>
    /// <param name="cell">Any cell of the grid; null if there is no grid.</param>
    internal static int SceneAngleToDirection(float angle, BattleGridCellComponent? cell, bool allowSquareDiagonal)
    {
        // Rounded, since a diagonal lies exactly between two directions. Tiny errors would otherwise decide between them.
        var angleOnGrid = MathF.Round(angle - GetTurn(cell), 2);
        return AngleToDirection(Maths.Repeat(angleOnGrid, 360), allowSquareDiagonal);
    }

    /// <summary>Returns the angle in the scene of an object that looks in a direction of the grid, in degrees.</summary>
    /// <param name="cell">Any cell of the grid; null if there is no grid.</param>
    private static float DirectionToSceneAngle(int direction, BattleGridCellComponent? cell) =>
        Maths.Repeat(DirectionToAngle(direction) + GetTurn(cell), 360);

    /// <summary>
    /// Returns by how many degrees the grid was turned since its cells were created. The rotation of the grid's own object doesn't tell
    /// this, since cells are always created along the world's axes. A cell's slope has no effect on the result.
    /// </summary>
    private static float GetTurn(BattleGridCellComponent? cell) =>
        cell.Alive()?.Transform.Rotation is { } rotation ? 2 * MathF.Atan2(rotation.Y, rotation.W) * Maths.ToDegrees : 0;

    public static int GetCombatantDirection(Combatant? combatant, bool allowSquareDiagonal) =>
        IsOnGrid(combatant, out var obj, out var cell) ? SceneAngleToDirection(obj.Transform.EulerAngles.Y, cell, allowSquareDiagonal) : 0;

    private static bool IsOnGrid(Combatant? combatant, out WorldObject obj, out BattleGridCellComponent cell)
    {
        (obj, cell) = (combatant?.SpawnedObject!, combatant?.GridCell!);
        return obj.IsAlive() && cell.IsAlive();
    }

    /// <summary>
    /// Returns the angle in the scene to which an object has to turn to look in a direction of the grid: the nearest
    /// one, or the next one to its left or right. If the object isn't on a grid, the battle's grid counts.
    /// </summary>
    public static float GetDirectionRotation(WorldObject? obj, GridDirectionRotationType type)
    {
        if (!obj.IsAlive())
            return 0;
        var cell = GetCell(obj) ?? Tarv.Battle.Grid.Alive()?.AllCells.FirstOrDefault();
        var direction = SceneAngleToDirection(obj.Transform.EulerAngles.Y, cell, allowSquareDiagonal: true);
        return type switch
        {
            GridDirectionRotationType.Nearest => DirectionToSceneAngle(direction, cell),
            GridDirectionRotationType.Left => DirectionToSceneAngle(direction - 1, cell),
            GridDirectionRotationType.Right => DirectionToSceneAngle(direction + 1, cell),
            _ => 0,
        };
    }

    /// <summary>
    /// Returns the angle in the scene to which a combatant has to turn to look in the direction of the grid that is nearest to a position.
    /// </summary>
    public static float GetPositionRotation(Combatant? combatant, Vector3 position) => IsOnGrid(combatant, out _, out var cell)
        ? DirectionToSceneAngle(SceneAngleToDirection(
            VectorHelper.HorizontalAngleGlobal(cell.Transform, position, HorizontalPlaneType.XZ), cell, allowSquareDiagonal: true), cell) : 0;

    /// <summary>
    /// Turns a combatant on the battle grid to the grid direction that is nearest to a position. Does
    /// nothing if the combatant already stands there.
    /// </summary>
    public static void RotateToPosition(Combatant? combatant, Vector3 position)
    {
        if (IsOnGrid(combatant, out var obj, out var cell) && !IsAt(obj) && !IsAt(cell.WorldObject))
            Turn(combatant, GetPositionRotation(combatant, position));

        bool IsAt(WorldObject place) => Near.Equal(place.Transform.Position with { Y = position.Y }, position);
    }

    public static void RotateToDirection(Combatant? combatant, int direction) => Turn(combatant, DirectionToSceneAngle(direction, combatant?.GridCell));

    private static void Turn(Combatant? combatant, float yaw)
    {
        if (IsOnGrid(combatant, out var obj, out _))
            obj.Transform.EulerAngles = obj.Transform.EulerAngles with { Y = yaw };
    }

    /// <summary>
    /// Returns the angle between the directions to two adjacent neighbours of a cell, in degrees: 90 for square cells,
    /// 60 for hexagonal ones. Ignores diagonal neighbours.
    /// </summary>
    public static float GetNeighbourAngle() => Settings.type switch
    {
        BattleGridType.Square => 90,
        BattleGridType.Hexagonal => 60,
        _ => 360,
    };

    public static float GetNeighbourAngleOffset() => Settings.IsVerticalHex ? 30 : 0;

    public static void Highlight(List<BattleGridCellComponent>? list, GridHighlightType type)
    {
        foreach (var cell in list ?? [])
            if (cell.IsAlive())
                cell.Highlight(type);
    }

    public static void StopHighlight(List<BattleGridCellComponent>? list, GridHighlightType type)
    {
        foreach (var cell in list ?? [])
            if (cell.IsAlive())
                cell.StopHighlight(type);
    }

    /// <summary>
    /// Returns the object's own grid cell. If it has none and belongs to a combatant, returns the cell on which
    /// the combatant stands. Null if there is no such cell.
    /// </summary>
    public static BattleGridCellComponent? GetCell(WorldObject? obj) => !obj.IsAlive() ? null
        : obj.InChildren<BattleGridCellComponent>() ?? obj.InChildren<CombatantComponent>()?.combatant?.GridCell.Alive();

    public static BattleGridCellComponent? GetCell(List<WorldObject>? list)
    {
        foreach (var obj in list ?? [])
            if (GetCell(obj) is { } cell)
                return cell;
        return null;
    }

    public static List<BattleGridCellComponent> GetCells(List<WorldObject>? list)
    {
        var cells = new List<BattleGridCellComponent>();
        foreach (var obj in list ?? [])
            if (GetCell(obj) is { } cell)
                cells.Add(cell);
        return cells;
    }

    /// <summary>
    /// Removes the cells that aren't on the given side of the target, and sorts the remaining ones by their distance from the user's cell.
    /// </summary>
    /// <param name="type">The side of the target. "Nearest" keeps the cells on all sides. But if the user's own cell is
    /// among them, "Nearest" keeps only that cell.</param>
    public static void FilterTargetCells(
        BattleGridCellComponent? userCell, BattleGridCellComponent? targetCell, List<BattleGridCellComponent> list, AIGridMoveTargetType type)
    {
        if (list.Count == 0 || !userCell.IsAlive() || !targetCell.IsAlive())
            return;
        if (type == AIGridMoveTargetType.Nearest && list.Contains(userCell))
        {
            list.Clear();
            list.Add(userCell);
        }
        else if (type is >= AIGridMoveTargetType.North and <= AIGridMoveTargetType.Right)
            list.RemoveAll(cell => GetSide(targetCell, cell, type) != ToOrientation(type));
        if (list.Count > 1)
            list.Sort(new GridDistanceSorter(userCell));
    }

    private static Orientation GetSide(BattleGridCellComponent targetCell, BattleGridCellComponent cell, AIGridMoveTargetType type) =>
        type <= AIGridMoveTargetType.West
            ? VectorHelper.GetOrientationGlobal(targetCell.Transform, cell.Transform, HorizontalPlaneType.XZ)
            : VectorHelper.GetOrientation(
                ((targetCell.Combatant?.SpawnedObject).Alive() ?? targetCell.WorldObject).Transform, cell.Transform, HorizontalPlaneType.XZ);

    private static Orientation ToOrientation(AIGridMoveTargetType type) => type switch
    {
        AIGridMoveTargetType.North or AIGridMoveTargetType.Front => Orientation.Front,
        AIGridMoveTargetType.East or AIGridMoveTargetType.Right => Orientation.Right,
        AIGridMoveTargetType.South or AIGridMoveTargetType.Back => Orientation.Back,
        _ => Orientation.Left,
    };
}
