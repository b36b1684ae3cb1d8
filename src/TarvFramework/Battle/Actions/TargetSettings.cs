using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

public enum TargetType { Self = 0, Ally = 1, Enemy = 2, All = 3 }

public enum TargetRange { None = 0, Single = 1, Group = 2 }

public enum AffectRangeType { None = 0, Calculation = 1, Execution = 2 }

public class TargetSettings : BaseData
{
    public TargetType targetType = TargetType.Enemy;
    public TargetRange targetRange = TargetRange.Single;
    public bool notSelf;
    public bool noneSelectGridCell;
    public TargetRaycast? targetRaycast;
    public Consider isDead = Consider.No;
    public bool ownUseRange;
    public UseRangeSettings? useRange;
    public AffectRangeType affectRangeType;
    public UseRangeSettings? rangeAffect;
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public bool checkUserOrientation;
    public HorizontalPlaneType horizontalPlane;
    public bool userFront;
    public bool userBack;
    public bool userLeft;
    public bool userRight;
    public bool checkTargetOrientation;
    public bool targetFront;
    public bool targetBack;
    public bool targetLeft;
    public bool targetRight;
    public bool useAutoTarget;
    public SimpleCombatantRequirement? autoTarget;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: useAffectRange, affectRange
    }

    public void TargetSelf(bool value) => throw new NotImplementedException();

    public void TargetAlly(bool value) => throw new NotImplementedException();

    public void TargetAll(bool value) => throw new NotImplementedException();

    public void NoneTarget(bool value) => throw new NotImplementedException();

    public void SingleTarget(bool value) => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target, bool value) => throw new NotImplementedException();

    public bool InRange(Combatant combatant, BattleGridCellComponent cell, bool value) => throw new NotImplementedException();

    public bool HasPossibleTargets(Combatant user, List<object> none, bool value) => throw new NotImplementedException();

    public bool CanMoveIntoRange(Combatant user, bool value) => throw new NotImplementedException();

    public void MoveIntoRange(Combatant user, ActionResults results) => throw new NotImplementedException();

    public Combatant CheckDeath(Combatant combatant, Consider consider, bool value) => throw new NotImplementedException();

    public Combatant CheckInBattle(Combatant combatant, Consider consider, bool value) => throw new NotImplementedException();

    public Combatant Blink(Combatant combatant, Vector2 off) => throw new NotImplementedException();
}
