using System;
using System.Numerics;

namespace TarvFramework;

public enum BattleGridType { Square = 0, Hexagonal = 1 }

public enum HexagonalGridType { VerticalEven = 0, VerticalOdd = 1, HorizontalEven = 2, HorizontalOdd = 3 }

public enum GridDirectionRotationType { Nearest = 0, Left = 1, Right = 2, Target = 3 }

public enum AIGridMoveTargetType { Nearest = 0, North = 1, East = 2, South = 3, West = 4, Front = 5, Back = 6, Left = 7, Right = 8 }

public class CubeCoord : BaseData
{
    public int x;
    public int y;
    public int z;

    public bool IsZero => throw new NotImplementedException();

    public void Set(IShortcut other) => throw new NotImplementedException();

    public void Set(Combatant x, Combatant y, int z) => throw new NotImplementedException();

    public void Add(IShortcut other) => throw new NotImplementedException();

    public void Add(Combatant x, Combatant y, int z) => throw new NotImplementedException();

    public void Scale(Vector3 scale) => throw new NotImplementedException();

    public float ToVector3 => throw new NotImplementedException();

    public void FromOffset(int row, int column) => throw new NotImplementedException();

    public void ToOffset(out int row, out int column) => throw new NotImplementedException();

    public void Distance(Combatant target) => throw new NotImplementedException();

    public void Distance(Combatant target, bool blockDiagonalDistance1) => throw new NotImplementedException();

    public void DistanceSquare(Combatant target) => throw new NotImplementedException();

    public void DistanceSquare(Combatant target, bool blockDiagonalDistance1) => throw new NotImplementedException();

    public void DistanceHexagonal(Combatant target) => throw new NotImplementedException();
}

public enum Add { Add = 0, Sub = 1, Set = 2 }

public class BattleGridHelper : BaseData
{
    public void AngleToDirection(float angle, bool allowSquareDiagonal) => throw new NotImplementedException();

    public void RotateToPosition(Combatant combatant, Vector3 position) => throw new NotImplementedException();

    public bool IsUnblockedCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public bool IsPassableCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public bool IsFreeCell(BattleGridCellComponent cell) => throw new NotImplementedException();
}
