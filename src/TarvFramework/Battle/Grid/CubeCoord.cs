using System;
using System.Numerics;

namespace TarvFramework;

public enum BattleGridType { Square = 0, Hexagonal = 1 }

/// <summary>Whether hexagons stand on a point (horizontal) or on a side, and which rows or columns are shifted by half a cell.</summary>
public enum HexagonalGridType { VerticalEven = 0, VerticalOdd = 1, HorizontalEven = 2, HorizontalOdd = 3 }

/// <summary>
/// A place on the grid: row and column of square cells, cube coordinates of hexagons. Those of cells and directions are
/// shared: copy them before you change one.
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

    public static CubeCoord FromOffset(int row, int column) => throw new NotImplementedException();

    public void ToOffset(out int row, out int column) => throw new NotImplementedException();

    /// <summary>In cells.</summary>
    public int Distance(CubeCoord target) => throw new NotImplementedException();

    /// <param name="blockDiagonalDistance1">Diagonal steps count twice, whatever the grid says.</param>
    public int Distance(CubeCoord target, bool blockDiagonalDistance1) => throw new NotImplementedException();

    public static bool IsSquareDiagonal(CubeCoord origin, CubeCoord target) => throw new NotImplementedException();

    /// <summary>Turns it round the origin, clockwise.</summary>
    public CubeCoord Rotate(int turns) => throw new NotImplementedException();

    /// <summary>The nearest hexagon.</summary>
    public static CubeCoord Round(Vector3 coord) => throw new NotImplementedException();
}
