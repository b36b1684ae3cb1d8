using System;

namespace TarvFramework;

public enum GridShapeType { None = 0, All = 1, Range = 2, Mask = 3, Ring = 4 }

public class GridRangeSetting : BaseData
{
    public GridShapeType gridShapeType;
    public int gridRange = 1;
    public bool addOriginCell = true;
    public bool addBlockedCells;
    public bool addNotPassableCells;
    public bool blockDiagonalDistance1;
    public bool shapeLocalSpace;
    public bool useLineOfSight;
    public GridLineOfSight lineOfSight = new();
    public GridShapeMask? gridShapeMask;

    public void GridShapeMask() => throw new NotImplementedException();

    public void GridShapeCell() => throw new NotImplementedException();

    public void GridShapeCell(CubeCoord coord) => throw new NotImplementedException();
}

public class GridLineOfSight : BaseData
{
    public float visibleCellArea;
    public bool losBlockedCells = true;
    public bool losPassableCells;
    public bool losAlliedCombatants = true;
    public int losAlliedIgnoreDistance;
    public bool losEnemyCombatants = true;
    public int losEnemyIgnoreDistance;
    public bool losCheckCellTypes;
    public int[] losCellType = [];
}

public class GridShapeMask : BaseData
{
    public int range = 1;
    public GridShapeCell[] cell = []; // TODO starts as: built for range 1
}

public class GridShapeCell : BaseData
{
    public bool selected;
    public CubeCoord? coord;
}
