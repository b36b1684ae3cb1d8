using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum AIGridMove { MoveTowardTarget = 0, FleeFromTarget = 1, Random = 2 }

public enum AIGridMoveRangeType { Distance = 0, BattleRangeTemplate = 1, Custom = 2 }

/// <summary>How a combatant moves on the grid that no player steers.</summary>
public class GridMoveSettings : BaseData
{
    public AIGridMove moveType;
    public AIGridMoveTargetType targetType;
    public bool blockTargetDiagonalDistance1;

    /// <summary>Without a free way it goes as far as the first who is in the way.</summary>
    public bool ignoreBlockingCombatants;

    /// <summary>Looks for a way only as far as it can go now.</summary>
    public bool inMoveRange;

    // Ways lead round the cells near others.

    public bool avoidEnemies;
    public bool avoidAllies;

    /// <summary>Unless there is no other way.</summary>
    public bool ignoreAvoidedCells;

    public GridMoveDistanceSettings? enemyAvoidRange;
    public GridMoveDistanceSettings? allyAvoidRange;

    /// <summary>Where it may stop.</summary>
    public GridMoveDistanceSettings targetCells = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("stopDistance", out int distance))
            targetCells = new(distance, distance > 1);
    }

    /// <summary>True without an action: the user is as near as it can get.</summary>
    public bool GetMoveAction(
        Combatant user, List<Combatant> targets, List<Combatant>? allies, List<Combatant>? enemies, out GridMoveAction? action,
        GridMoveShortcut? gridMoveShortcut) => throw new NotImplementedException();

    public override string ToString() => moveType switch
    {
        AIGridMove.MoveTowardTarget => $"Move toward target ({targetType})",
        AIGridMove.FleeFromTarget => "Flee from target",
        AIGridMove.Random => "Random",
        _ => "",
    };
}

/// <summary>The cells round another one.</summary>
public class GridMoveDistanceSettings : BaseData
{
    public AIGridMoveRangeType type;
    public int distance;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public GridRangeSetting? gridRange;

    public GridMoveDistanceSettings() { }

    /// <param name="isRing">Only the cells at just that distance.</param>
    public GridMoveDistanceSettings(int distance, bool isRing)
    {
        if (isRing)
            (type, gridRange) = (AIGridMoveRangeType.Custom, new() { gridShapeType = GridShapeType.Ring, gridRange = distance });
        else
            this.distance = distance;
    }

    public List<BattleGridCellComponent> GetCells(BattleGridCellComponent origin, GridCellCheck? check, bool allowSquareDiagonal)
    {
        var list = new List<BattleGridCellComponent>();
        GetCells(origin, check, allowSquareDiagonal, list);
        return list;
    }

    public void GetCells(
        BattleGridCellComponent origin, GridCellCheck? check, bool allowSquareDiagonal, List<BattleGridCellComponent> list) =>
        throw new NotImplementedException();
}
