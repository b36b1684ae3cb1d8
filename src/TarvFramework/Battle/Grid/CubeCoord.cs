using System;
using System.Numerics;

namespace TarvFramework;

public enum BattleGridType { Square = 0, Hexagonal = 1 }

/// <summary>
/// How hexagons are arranged: "Vertical" shifts every second column by half a cell, "Horizontal" every second row. "Even" shifts
/// those with even numbers, counted from 0, and "Odd" the others.
/// </summary>
public enum HexagonalGridType { VerticalEven = 0, VerticalOdd = 1, HorizontalEven = 2, HorizontalOdd = 3 }

/// <summary>
/// A position on the grid. On square grids, x is the row and y the column. On hexagonal grids, x, y and z add up to 0. Cells and
/// directions share these objects, so copy one before you change it.
/// </summary>
public class CubeCoord : BaseData
{
    public int x;
    public int y;
    public int z;

    public CubeCoord() { }

    public CubeCoord(int x, int y, int z) => Set(x, y, z);

    public CubeCoord(CubeCoord coord) => Set(coord);

    public bool IsZero => x == 0 && y == 0 && z == 0;

    public void Set(CubeCoord other) => Set(other.x, other.y, other.z);

    public void Set(int x, int y, int z) => (this.x, this.y, this.z) = (x, y, z);

    public void Add(CubeCoord other) => Add(other.x, other.y, other.z);

    public void Add(int x, int y, int z) => Set(this.x + x, this.y + y, this.z + z);

    public void Scale(int scale) => Set(x * scale, y * scale, z * scale);

    public static CubeCoord operator +(CubeCoord a, CubeCoord b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static CubeCoord operator -(CubeCoord a, CubeCoord b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static CubeCoord operator *(CubeCoord coord, int scale) => new(coord.x * scale, coord.y * scale, coord.z * scale);

    public Vector3 ToVector3() => new(x, y, z);

    public override string ToString() => $"(x={x},y={y},z={z})";

    public static CubeCoord FromOffset(int row, int column)
    {
        var settings = BattleGridHelper.Settings;
        return settings.type switch
        {
            BattleGridType.Square => new(row, column, 0),
            BattleGridType.Hexagonal => settings.hexagonalType switch
            {
                HexagonalGridType.VerticalEven => Hexagon(column, row - (column + column % 2) / 2),
                HexagonalGridType.VerticalOdd => Hexagon(column, row - column / 2),
                HexagonalGridType.HorizontalEven => Hexagon(column - (row + (row & 1)) / 2, row),
                HexagonalGridType.HorizontalOdd => Hexagon(column - row / 2, row),
                _ => new(),
            },
            _ => new(),
        };
    }

    private static CubeCoord Hexagon(int x, int z) => new(x, -x - z, z);

    public void ToOffset(out int row, out int column) => (row, column) = ToOffset(BattleGridHelper.Settings, x, y, z);

    internal static (int Row, int Column) ToOffset(BattleGridSettings settings, int x, int y, int z)
    {
        return settings.type switch
        {
            BattleGridType.Square => (x, y),
            BattleGridType.Hexagonal => settings.hexagonalType switch
            {
                HexagonalGridType.VerticalEven => (z + (x + x % 2) / 2, x),
                HexagonalGridType.VerticalOdd => (z + x / 2, x),
                HexagonalGridType.HorizontalEven => (z, x + (z + z % 2) / 2),
                HexagonalGridType.HorizontalOdd => (z, x + z / 2),
                _ => default,
            },
            _ => default,
        };
    }

    /// <summary>Returns the distance in cells.</summary>
    public int Distance(CubeCoord target) => Distance(target, blockDiagonalDistance1: false);

    /// <param name="blockDiagonalDistance1">Whether a diagonal step on a square grid counts as two
    /// cells, whatever the grid's settings say.</param>
    public int Distance(CubeCoord target, bool blockDiagonalDistance1)
    {
        var settings = BattleGridHelper.Settings;
        var (dx, dy, dz) = (Math.Abs(x - target.x), Math.Abs(y - target.y), Math.Abs(z - target.z));
        return settings.type switch
        {
            BattleGridType.Square => settings.squareDiagonalDistanceOne && !blockDiagonalDistance1 ? Math.Max(dx, dy) : dx + dy,
            BattleGridType.Hexagonal => (dx + dy + dz) / 2,
            _ => 0,
        };
    }

    public static bool IsSquareDiagonal(CubeCoord origin, CubeCoord target) =>
        BattleGridHelper.Settings.IsSquare && Math.Abs(origin.x - target.x) == Math.Abs(origin.y - target.y);

    /// <summary>
    /// Returns the position after a number of clockwise turns around the origin. Each turn is 90 degrees, or 60 on hexagonal grids.
    /// </summary>
    public CubeCoord Rotate(int turns) => BattleGridHelper.Settings.type switch
    {
        BattleGridType.Square => ValueHelper.Wrap(turns, 4) switch
        {
            1 => new(y, -x, 0),
            2 => new(-x, -y, 0),
            3 => new(-y, x, 0),
            _ => new(this),
        },
        BattleGridType.Hexagonal => ValueHelper.Wrap(turns, 6) switch
        {
            1 => new(-z, -x, -y),
            2 => new(y, z, x),
            3 => new(-x, -y, -z),
            4 => new(z, x, y),
            5 => new(-y, -z, -x),
            _ => new(this),
        },
        _ => new(this),
    };

    /// <summary>Returns the hexagon in which a point lies. The point is given in cube coordinates with fractions.</summary>
    public static CubeCoord Round(Vector3 coord)
    {
        var (x, y, z) = ((int)MathF.Round(coord.X), (int)MathF.Round(coord.Y), (int)MathF.Round(coord.Z));
        var (dx, dy, dz) = (MathF.Abs(x - coord.X), MathF.Abs(y - coord.Y), MathF.Abs(z - coord.Z));
        // The three coordinates have to add up to 0. So the one with the largest rounding error is calculated from the others.
        if (dx > dy && dx > dz)
            return new(-y - z, y, z);
        return dy > dz ? new(x, -x - z, z) : new(x, y, -x - y);
    }
}
