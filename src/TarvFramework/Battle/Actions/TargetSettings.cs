using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum TargetType { Self = 0, Ally = 1, Enemy = 2, All = 3 }

/// <summary>
/// How many targets an ability or item has: one, or all possible targets at once ("Group"). With
/// "None", it is aimed at a point, or at nothing.
/// </summary>
public enum TargetRange { None = 0, Single = 1, Group = 2 }

/// <summary>
/// Whether an action also affects combatants near its targets. They are found once when the action starts ("Execution"), or
/// again each time its effect is calculated ("Calculation").
/// </summary>
public enum AffectRangeType { None = 0, Calculation = 1, Execution = 2 }

/// <summary>Which combatants an ability or item can be used on.</summary>
public class TargetSettings : BaseData
{
    /// <summary>The possible targets, as seen by the action's user: the user, allies, enemies or all.</summary>
    public TargetType targetType = TargetType.Enemy;

    /// <summary>
    /// Whether the ability or item has a single target, or all possible targets at once. With
    /// "None", it is aimed at a point, or at nothing.
    /// </summary>
    public TargetRange targetRange = TargetRange.Single;

    /// <summary>Whether the action's user can't be a target, even if <see cref="targetType"/> allows allies or everybody.</summary>
    public bool notSelf;

    /// <summary>
    /// Whether an ability or item without a target is aimed at a cell of the battle grid, which the player
    /// or an AI chooses. Has no effect without a grid.
    /// </summary>
    public bool noneSelectGridCell;

    /// <summary>
    /// How an ability or item without a target finds the point at which it is aimed, for example the point under the mouse pointer.
    /// </summary>
    public TargetRaycast targetRaycast = new();

    /// <summary>Which combatants can be targets: only the dead ("Yes"), only the living ("No"), or both ("Ignore").</summary>
    public Consider isDead = Consider.No;

    /// <summary>Whether the ability or item has its own range, <see cref="useRange"/>, instead of the one in the battle settings.</summary>
    public bool ownUseRange;
    public UseRangeSettings? useRange;

    /// <summary>
    /// Whether combatants near each target are affected as well, and when they are found: once when the action starts
    /// ("Execution"), or again at each hit ("Calculation").
    /// </summary>
    public AffectRangeType affectRangeType;

    /// <summary>
    /// The range around each target in which other possible targets are also affected. They must be on the target's side, unless the range
    /// consists of grid cells. Not used if <see cref="affectRangeType"/> is "None".
    /// </summary>
    public UseRangeSettings? rangeAffect;

    /// <summary>Whether only combatants who meet <see cref="requirement"/> can be targets.</summary>
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    /// <summary>
    /// Whether a target has to be on an allowed side of the action's user, for example in front of
    /// the user if <see cref="userFront"/> is set.
    /// </summary>
    public bool checkUserOrientation;

    /// <summary>
    /// The ground plane in which front, back, left and right are determined: X and Z in a 3D scene, X and Y in a flat one.
    /// </summary>
    public HorizontalPlaneType horizontalPlane;
    public bool userFront;
    public bool userBack;
    public bool userLeft;
    public bool userRight;

    /// <summary>
    /// Whether the action's user has to be on an allowed side of the target, for example behind the
    /// target if <see cref="targetBack"/> is set.
    /// </summary>
    public bool checkTargetOrientation;
    public bool targetFront;
    public bool targetBack;
    public bool targetLeft;
    public bool targetRight;

    /// <summary>
    /// Whether combatants who meet the requirement <see cref="autoTarget"/> are preferred as targets. Menus select the first of them for
    /// the player. AIs choose them only if <see cref="CombatantSetting.aiAutoTarget"/> is true.
    /// </summary>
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

    /// <summary>
    /// Which combatants can be targets: only enemies ("Yes"), only combatants who aren't enemies ("No"), or everybody ("Ignore").
    /// </summary>
    public Consider ConsiderTargetType => targetType switch
    {
        TargetType.Enemy => Consider.Yes,
        TargetType.All => Consider.Ignore,
        _ => Consider.No,
    };

    /// <summary>Returns the target settings of an ability or item. Null for passive abilities and for all other shortcuts.</summary>
    public static TargetSettings? Get(IShortcut? shortcut) => shortcut switch
    {
        AbilityShortcut ability => ability.GetActiveLevel()?.targetSettings,
        ItemShortcut item => item.Setting.targetSettings,
        _ => null,
    };

    public static TargetSettings? Get(BaseAction? action) => action is TargetedAction ? Get(action.Shortcut) : null;

    private UseRangeSettings UseRange => ownUseRange && useRange != null ? useRange : Tarv.BattleSettings.useRange;

    #region Possible targets

    public bool CanTarget(Combatant user, Combatant? target) =>
        target != null && TargetHelper.CheckDeath(target, isDead) && IsRightSide(user, target)
        && !(useRequirements && requirement?.Check(target) == false) && CheckOrientation(user, target);

    /// <summary>
    /// Returns whether the target is on a side that <see cref="targetType"/> allows. If it allows only enemies, confused
    /// users can still attack anybody, even themselves.
    /// </summary>
    private bool IsRightSide(Combatant user, Combatant target) => targetType switch
    {
        TargetType.Self => target == user,
        TargetType.Enemy => user.Status.AttackAllies || target.IsEnemy(user),
        TargetType.Ally => !target.IsEnemy(user) && !(notSelf && target == user),
        _ => !(notSelf && target == user),
    };

    public bool CanTargetAny(Combatant user, List<Combatant> list)
    {
        foreach (var target in list)
            if (CanTarget(user, target))
                return true;
        return false;
    }

    public bool CheckOrientation(Combatant user, Combatant target)
    {
        if (!checkUserOrientation && !checkTargetOrientation || !user.SpawnedObject.IsAlive() || !target.SpawnedObject.IsAlive())
            return true;
        var (from, to) = (user.SpawnedObject.Transform, target.SpawnedObject.Transform);
        return (!checkUserOrientation || Allows(VectorHelper.GetOrientation(from, to, horizontalPlane), userFront, userBack, userLeft, userRight))
            && (!checkTargetOrientation || Allows(VectorHelper.GetOrientation(to, from, horizontalPlane), targetFront, targetBack, targetLeft, targetRight));
    }

    private static bool Allows(Orientation orientation, bool front, bool back, bool left, bool right) => orientation switch
    {
        Orientation.Front => front,
        Orientation.Back => back,
        Orientation.Left => left,
        Orientation.Right => right,
        _ => true,
    };

    public bool InRange(Combatant user, Combatant target) => TargetSelf || UseRange.InRange(user, target);

    public bool InRange(Combatant user, Vector3 point) => TargetSelf || UseRange.InRange(user, point);

    public bool InRange(Combatant user, BattleGridCellComponent cell) => TargetSelf || UseRange.InRange(user, cell);

    /// <summary>
    /// Returns the combatants in range who fit <see cref="targetType"/> and <see cref="isDead"/>. During a battle, only its fighters count.
    /// If the range consists of grid cells, returns everybody on these cells instead.
    /// </summary>
    public List<Combatant> GetUseRange(Combatant user) =>
        UseRange.GetTargets(user, ConsiderTargetType, isDead, user.Battle.InBattle ? Consider.Yes : Consider.Ignore);

    /// <param name="available">The combatants to choose from; null for everybody in range.</param>
    public List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available)
    {
        var targets = new List<Combatant>();
        GetPossibleTargets(targets, user, available);
        return targets;
    }

    /// <summary>Adds the possible targets to <paramref name="targets"/>.</summary>
    public void GetPossibleTargets(List<Combatant> targets, Combatant user, List<Combatant>? available)
    {
        if (TargetSelf)
        {
            if (TargetHelper.CheckDeath(user, isDead))
                targets.Add(user);
            return;
        }
        foreach (var target in available ?? GetUseRange(user))
            if (IsPossible(user, target))
                targets.Add(target);
    }

    public bool HasPossibleTargets(Combatant user, List<Combatant>? available)
    {
        if (TargetSelf)
            return TargetHelper.CheckDeath(user, isDead);
        if (NoneTarget)
            return true;
        foreach (var target in available ?? GetUseRange(user))
            if (IsPossible(user, target))
                return true;
        return false;
    }

    /// <summary>Returns whether the combatant can be a target. Ignores requirements, orientation and confusion.</summary>
    private bool IsPossible(Combatant user, Combatant? target) =>
        TargetHelper.CheckDeath(target, isDead) && ConsiderTargetType.Fits(target!.IsEnemy(user)) && !(notSelf && !TargetEnemy && target == user);

    /// <summary>
    /// Removes everybody from the list who can't be a target now. Those who are only too far away
    /// are added to <paramref name="outOfRange"/>.
    /// </summary>
    public void CheckTargets(Combatant user, List<Combatant> list, List<Combatant>? outOfRange = null)
    {
        var kept = 0;
        for (var i = 0; i < list.Count; i++)
            if (!CanTarget(user, list[i]))
                continue;
            else if (InRange(user, list[i]))
                list[kept++] = list[i];
            else if (outOfRange?.Contains(list[i]) == false)
                outOfRange.Add(list[i]);
        list.RemoveRange(kept, list.Count - kept);
    }

    #endregion

    #region Ranges

    /// <summary>
    /// Returns the targets. If the ability or item affects an area, also returns other possible targets who are near them and on their
    /// side. If the area consists of grid cells, the side doesn't matter.
    /// </summary>
    public List<Combatant> GetAffectRange(Combatant user, List<Combatant> targets)
    {
        if (affectRangeType == AffectRangeType.None || rangeAffect == null)
            return targets;
        List<Combatant> affected = [.. targets];
        foreach (var target in targets)
            // "No" finds only combatants who aren't the target's enemies. If the user attacks an enemy, these are the other enemies nearby.
            foreach (var other in rangeAffect.GetTargets(target, Consider.No, isDead, user.Battle.InBattle ? Consider.Yes : Consider.Ignore))
                if (!affected.Contains(other) && CanTarget(user, other))
                    affected.Add(other);
        return affected;
    }

    public List<BattleGridCellComponent>? GetUseRangeCells(Combatant user, GridCellCheck? check) =>
        TargetSelf || user.GridCell.Alive() is not { } cell ? null : UseRange.GetCells(user, cell, check);

    public List<BattleGridCellComponent>? GetAffectRangeCells(Combatant user, BattleGridCellComponent originCell, GridCellCheck? check) =>
        affectRangeType == AffectRangeType.None ? null : rangeAffect?.GetCells(user, originCell, check);

    /// <summary>Returns whether the user can walk to a target that is too far away.</summary>
    public bool CanMoveIntoRange(Combatant user) => user.MoveAI.Alive() is { CanWalk: true } && UseRange.CanMoveIntoRange(user);

    public void MoveIntoRange(Combatant user, out bool moveIntoRange, out bool useStopAngle)
    {
        moveIntoRange = useStopAngle = false;
        UseRange.MoveIntoRange(user, ref moveIntoRange, ref useStopAngle);
    }

    public Range? GetMoveAIUseRange(Combatant user) => UseRange.GetMoveAIUseRange(user);

    #endregion

    #region Choosing an action's targets. Both methods also remove unsuitable combatants from their lists

    /// <summary>Chooses the action's targets from a list. Returns false if nobody in the list is suitable.</summary>
    public bool SetTargets(BaseAction action, Combatant user, List<Combatant> list)
    {
        action.target = [];
        if (TargetSelf && list.Contains(user) && TargetHelper.CheckDeath(user, isDead))
        {
            action.target.Add(user);
            return true;
        }
        if (NoneTarget)
            return SetPoint(action, user, list);
        CheckTargets(action.User ?? user, list, action.outOfRange = []);
        return GroupTarget ? AddAll(action.target, list) : AddOne(action, user, list);
    }

    /// <summary>Chooses the action's targets without asking the player.</summary>
    /// <returns>Whether the action can begin: it has found targets or needs none, or its user can walk
    /// to a target that is too far away.</returns>
    public bool SetAutoTargets(BaseAction action, List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies)
    {
        action.target = [];
        if (action.User is not { } user)
            return false;
        if (TargetSelf)
        {
            if (!TargetHelper.CheckDeath(user, isDead))
                return false;
            action.target.Add(user);
            return true;
        }
        List<Combatant> candidates = [.. TargetEnemy ? [] : allies ?? [], .. TargetAlly ? [] : enemies ?? []];
        return GetRangeAutoTargets(action, user, preferred, candidates);
    }

    private bool GetRangeAutoTargets(BaseAction action, Combatant user, List<Combatant>? preferred, List<Combatant> candidates)
    {
        if (NoneTarget)
            return SetPoint(action, user, candidates);
        CheckTargets(user, candidates, action.outOfRange = []);
        if (GroupTarget)
            return AddAll(action.target!, candidates) || CanWalk();
        preferred ??= user.Setting.attackLastTarget ? user.Battle.LastTargets : null;
        if (preferred != null)
            CheckTargets(user, preferred, action.outOfRange);
        return AddOne(action, user, preferred is { Count: > 0 } ? preferred : candidates) || CanWalk();

        bool CanWalk() => action.outOfRange.Count > 0 && CanMoveIntoRange(user);
    }

    private static bool AddAll(List<Combatant> targets, List<Combatant> found)
    {
        targets.AddRange(found);
        return found.Count > 0;
    }

    private bool AddOne(BaseAction action, Combatant user, List<Combatant> list)
    {
        var chosen = user.Setting.aiAutoTarget && useAutoTarget && autoTarget != null ? TargetHelper.GetAutoTarget(list, autoTarget, isDead) : null;
        chosen ??= Choose(user, list);
        if (chosen == null)
            return false;
        action.target!.Add(chosen);
        return true;
    }

    private Combatant? Choose(Combatant user, List<Combatant> list) =>
        user.Setting.aiNearestTarget ? TargetHelper.GetNearestTarget(user, list, isDead) : TargetHelper.GetRandomTarget(list, isDead);

    /// <summary>
    /// Chooses the point at which an action without a target is aimed. Returns false if the action needs a grid
    /// cell, but no suitable combatant in range stands on one.
    /// </summary>
    private bool SetPoint(BaseAction action, Combatant user, List<Combatant> list)
    {
        if (Tarv.Battle.Grid.IsAlive() && noneSelectGridCell)
        {
            if (Choose(user, list.FindAll(target => InRange(user, target)))?.GridCell.Alive() is not { } cell)
                return false;
            (action.rayTargetSet, action.rayPoint, action.rayObject) = (true, cell.Transform.Position, cell.WorldObject);
        }
        else if (targetRaycast.active)
            targetRaycast.GetAIPoint(user, user.Setting.aiNearestTarget
                ? TargetHelper.GetNearestTargetObject(user.SpawnedObject, list, isDead) : TargetHelper.GetRandomTargetObject(list, isDead), action);
        return true;
    }

    #endregion
}
