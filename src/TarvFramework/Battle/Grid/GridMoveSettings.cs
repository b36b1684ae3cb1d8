using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum AIGridMove { MoveTowardTarget = 0, FleeFromTarget = 1, Random = 2 }

public enum AIGridMoveRangeType { Distance = 0, BattleRangeTemplate = 1, Custom = 2 }

public class GridMoveSettings : BaseData
{
    public AIGridMove moveType;
    public AIGridMoveTargetType targetType;
    public bool blockTargetDiagonalDistance1;
    public bool ignoreBlockingCombatants;
    public bool inMoveRange;
    public bool avoidEnemies;
    public bool avoidAllies;
    public bool ignoreAvoidedCells;
    public GridMoveDistanceSettings? enemyAvoidRange;
    public GridMoveDistanceSettings? allyAvoidRange;
    public GridMoveDistanceSettings targetCells = new();

    public bool GetMoveAction => throw new NotImplementedException();

    public bool DoMoveToTarget(bool ignoreCombatants, Combatant user, List<Combatant> targets, bool ignoreCells, BaseAction action, GridMoveShortcut gridMoveShortcut) => throw new NotImplementedException();
}

public class GridMoveDistanceSettings : BaseData
{
    public AIGridMoveRangeType type;
    public int distance;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public GridRangeSetting? gridRange;
}
