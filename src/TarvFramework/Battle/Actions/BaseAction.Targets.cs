using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// How an action gets its targets. Combatants keep moving, so the code has to check again each time who is in range.
public abstract partial class BaseAction
{
    public virtual void SetTarget(Combatant combatant) { }

    /// <summary>Sets the targets. Uses the list itself, not a copy.</summary>
    public virtual void SetTargets(List<Combatant> list) { }

    /// <summary>Chooses targets without asking the player. Returns false if none were found.</summary>
    public virtual bool AutoTarget(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => false;

    /// <summary>
    /// Chooses targets in the same way as <see cref="AutoTarget"/>, but only from
    /// <paramref name="preferred"/>, the targets that an AI has found.
    /// </summary>
    public virtual bool ForceFoundTargets(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => false;

    /// <summary>Aims at the target that the player has locked for the whole group. Returns false if that isn't possible.</summary>
    public virtual bool SetGroupTarget() => false;

    public virtual bool SetIndividualTarget() => false;

    public virtual void SetRandomTarget() { }

    public virtual bool CanTarget(Combatant combatant) => combatant == User;

    /// <summary>Returns whether the action needs no target.</summary>
    public virtual bool TargetNone() => false;

    public virtual bool InRange(Combatant? combatant) => true;

    public virtual bool InRange(Vector3 point) => true;

    public bool InRange() => TargetNone() || InRange(GetNearestTarget());

    /// <summary>Sorts the targets into those that are in range now and those that aren't.</summary>
    public void UpdateTargets()
    {
        target ??= [];
        var stayed = 0;
        var outside = outOfRange?.Count ?? 0;
        for (var i = 0; i < target.Count; i++)
            if (InRange(target[i]))
                target[stayed++] = target[i];
            else
                (outOfRange ??= []).Add(target[i]);
        target.RemoveRange(stayed, target.Count - stayed);
        // Targets that were out of range may have come closer.
        for (var i = 0; i < outside; i++)
            if (InRange(outOfRange![i]))
            {
                target.Add(outOfRange[i]);
                outOfRange.RemoveAt(i--);
                outside--;
            }
    }

    /// <summary>
    /// Checks the targets for the last time before the action is performed. If none are left, the action looks for new ones.
    /// </summary>
    public void PerformCheckTargets()
    {
        UpdateTargets();
        for (var i = target!.Count - 1; i >= 0; i--)
            if (!TargetHelper.CheckDeath(target[i], TargetDead))
                target.RemoveAt(i);
        if (!rayTargetSet && target.Count == 0)
            SetRandomTarget();
    }

    public bool HasTargets() => HasTargets(target);

    /// <summary>
    /// Returns whether the list contains a living target, or a dead one if the action is for the dead. True for an
    /// empty list or an action without targets.
    /// </summary>
    public bool HasTargets(List<Combatant>? list)
    {
        if (list is not { Count: > 0 } || TargetNone())
            return true;
        foreach (var combatant in list)
            if (TargetHelper.CheckDeath(combatant, TargetDead))
                return true;
        return false;
    }

    public bool HasOutOfRangeTargets() => outOfRange is { Count: > 0 };

    /// <summary>Returns the nearest target. One that is out of range is returned only if there is no other.</summary>
    public Combatant? GetNearestTarget() =>
        TargetHelper.GetNearestTarget(User, target, TargetDead) ?? TargetHelper.GetNearestTarget(User, outOfRange, TargetDead);

    /// <summary>Returns whether one of the targets is within battle range of the user.</summary>
    public bool InBattleRange() => InBattleRange(target) || InBattleRange(outOfRange);

    private bool InBattleRange(List<Combatant>? list)
    {
        for (var i = 0; i < list?.Count; i++)
            if (Range.Battle.InRange(User, list[i]))
                return true;
        return false;
    }

    /// <summary>Makes the enemies among the targets aggressive, if being chosen as a target is enough to provoke them.</summary>
    public void CheckTargetAggressive()
    {
        for (var i = 0; i < target?.Count; i++)
            if (target[i] is { } one && one.IsEnemy(User))
                one.CheckAggressive(AggressionType.OnSelection, User);
    }

    /// <summary>Tells the bestiary which enemies the player's side attacks, and which enemies attack the player's side.</summary>
    protected void CheckBestiary(List<Combatant> targets)
    {
        foreach (var combatant in targets)
            if (ActionAffiliation == CombatantAffiliationType.Player)
                Tarv.Game.Bestiary.Attack(combatant);
            else if (ActionAffiliation == CombatantAffiliationType.Enemy && combatant.IsPlayerControlled())
                Tarv.Game.Bestiary.AttackedBy(User!);
    }

    /// <summary>
    /// Returns everybody whom the action affects. If the player has chosen a cell instead of targets, the combatants
    /// around it are added to <paramref name="targets"/>.
    /// </summary>
    protected List<Combatant> GetTargetsWithAffectRange(TargetSettings settings, List<Combatant> targets)
    {
        if (!rayObject.IsAlive() || !Tarv.Battle.Grid.IsAlive() || !settings.NoneTarget || !settings.noneSelectGridCell)
            return settings.GetAffectRange(User!, targets);
        if (rayObject.Get<BattleGridCellComponent>() is { } origin && settings.GetAffectRangeCells(User!, origin, null) is { } cells)
            foreach (var cell in cells)
                cell.GetCombatants(targets, combatant => combatant != null && CanTarget(combatant));
        return targets;
    }

    /// <summary>Combatants who have left the battle during the action. It can't hit them, but its events can still refer to them.</summary>
    private List<Combatant>? gone;

    internal void LeaveOut(Combatant combatant) => (gone ??= []).Add(combatant);

    /// <summary>Whether the user has changed sides during the action. Targets who have become friends are then left out.</summary>
    internal bool ChecksSides { get; set; }

    protected List<Combatant> WithoutGone(List<Combatant> targets) =>
        gone == null && !ChecksSides ? targets
        : targets.FindAll(combatant => gone?.Contains(combatant) != true && !(ChecksSides && !CanTarget(combatant)));

    /// <summary>
    /// Called when the user's faction has made peace with another one. Removes the members of that faction from the
    /// targets, unless the action can be used on friends too.
    /// </summary>
    internal void Spare(int factionID)
    {
        target?.RemoveAll(combatant => combatant.Group.FactionID == factionID && !CanTarget(combatant));
        outOfRange?.RemoveAll(combatant => combatant.Group.FactionID == factionID && !CanTarget(combatant));
    }

    public void CheckCanTarget()
    {
        target?.RemoveAll(combatant => !CanTarget(combatant));
        outOfRange?.RemoveAll(combatant => !CanTarget(combatant));
    }

    /// <summary>Stops the user's walk to the targets once they are in range.</summary>
    public void MoveAITick()
    {
        if (!moveToTarget || User?.MoveAI.Alive() is not { } moveAI || !Tarv.Battle.CanUseMoveAI(User))
            return;
        UpdateTargets();
        if (!InRange() || !moveAI.ReachedActionTarget())
        {
            // If the move AI has lost the action's target, sets it again. In real-time battles, the combatant's AI chooses again instead.
            if (!Tarv.Battle.IsRealTime && moveAI is { TargetCombatant: null, CanWalk: true })
                moveAI.SetActionTarget(this);
            return;
        }
        moveAI.Stop();
        moveToTarget = false;
    }
}
