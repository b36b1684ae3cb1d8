using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

public enum TargetType { Self = 0, Ally = 1, Enemy = 2, All = 3 }

/// <summary>None aims at a place, or at nothing.</summary>
public enum TargetRange { None = 0, Single = 1, Group = 2 }

/// <summary>When those around the target are found: with each calculation, or once at the start.</summary>
public enum AffectRangeType { None = 0, Calculation = 1, Execution = 2 }

/// <summary>Whom an ability or item can be used on.</summary>
public class TargetSettings : BaseData
{
    public TargetType targetType = TargetType.Enemy;
    public TargetRange targetRange = TargetRange.Single;
    public bool notSelf;

    /// <summary>Without a target, a cell of the battle grid is chosen.</summary>
    public bool noneSelectGridCell;

    /// <summary>Without a target, a point is chosen.</summary>
    public TargetRaycast targetRaycast = new();
    public Consider isDead = Consider.No;

    /// <summary>Else the battle settings' range.</summary>
    public bool ownUseRange;
    public UseRangeSettings? useRange;
    public AffectRangeType affectRangeType;

    /// <summary>Counts from each target.</summary>
    public UseRangeSettings? rangeAffect;
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    /// <summary>The target must stand on one of these sides of the user.</summary>
    public bool checkUserOrientation;
    public HorizontalPlaneType horizontalPlane;
    public bool userFront;
    public bool userBack;
    public bool userLeft;
    public bool userRight;

    /// <summary>The user must stand on one of these sides of the target.</summary>
    public bool checkTargetOrientation;
    public bool targetFront;
    public bool targetBack;
    public bool targetLeft;
    public bool targetRight;

    /// <summary>Without the player's choice, whoever meets this requirement is preferred.</summary>
    public bool useAutoTarget;
    public SimpleCombatantRequirement? autoTarget;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.Get("useAffectRange", false))
            return;
        affectRangeType = AffectRangeType.Calculation;
        if (data.GetFile("affectRange") is not { } range)
            return;
        var farthest = new Range();
        farthest.SetData(range);
        rangeAffect = new() { rangeDefault = new() { type = BattleRangeType.Custom, custom = new() { useMax = true, maxRange = farthest } } };
    }

    public bool TargetSelf => targetType == TargetType.Self;
    public bool TargetAlly => targetType == TargetType.Ally;
    public bool TargetEnemy => targetType == TargetType.Enemy;
    public bool TargetAll => targetType == TargetType.All;
    public bool NoneTarget => targetRange == TargetRange.None;
    public bool SingleTarget => targetRange == TargetRange.Single;
    public bool GroupTarget => targetRange == TargetRange.Group;

    /// <summary>Whether targets have to be enemies.</summary>
    public Consider ConsiderTargetType => targetType switch
    {
        TargetType.Enemy => Consider.Yes,
        TargetType.All => Consider.Ignore,
        _ => Consider.No,
    };

    /// <summary>The settings of an ability or item; none for anything else.</summary>
    public static TargetSettings? Get(IShortcut? shortcut) => throw new NotImplementedException();

    public static TargetSettings? Get(BaseAction? action) => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant? target) => throw new NotImplementedException();

    public bool CanTargetAny(Combatant user, List<Combatant> list) => list.Exists(target => CanTarget(user, target));

    public bool CheckOrientation(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool InRange(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool InRange(Combatant user, Vector3 point) => throw new NotImplementedException();

    public bool InRange(Combatant user, BattleGridCellComponent cell) => throw new NotImplementedException();

    public List<Combatant> GetUseRange(Combatant user) => throw new NotImplementedException();

    /// <param name="available">None for everybody.</param>
    public List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public bool HasPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    /// <summary>Takes out those who can't be targets, and hands on those who are only too far away.</summary>
    public void CheckTargets(Combatant user, List<Combatant> list, List<Combatant>? outOfRange = null) => throw new NotImplementedException();

    /// <summary>The targets and those around them.</summary>
    public List<Combatant> GetAffectRange(Combatant user, List<Combatant> targets) => throw new NotImplementedException();

    public List<BattleGridCellComponent>? GetUseRangeCells(Combatant user, GridCellCheck? check) => throw new NotImplementedException();

    public List<BattleGridCellComponent>? GetAffectRangeCells(Combatant user, BattleGridCellComponent originCell, GridCellCheck? check) => throw new NotImplementedException();

    public bool CanMoveIntoRange(Combatant user) => throw new NotImplementedException();

    public void MoveIntoRange(Combatant user, out bool moveIntoRange, out bool useStopAngle) => throw new NotImplementedException();

    public Range? GetMoveAIUseRange(Combatant user) => throw new NotImplementedException();

    /// <summary>Gives an action its targets out of a list; false when none fits.</summary>
    public bool SetTargets(BaseAction action, Combatant user, List<Combatant> list) => throw new NotImplementedException();

    /// <summary>Gives an action targets without the player's choice.</summary>
    public bool SetAutoTargets(BaseAction action, List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => throw new NotImplementedException();
}
