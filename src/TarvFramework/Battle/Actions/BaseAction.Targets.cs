using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// How an action finds and checks its targets. Combatants keep moving, so UpdateTargets checks again and again who is in range.
public abstract partial class BaseAction
{
    public virtual void SetTarget(Combatant combatant) { }

    /// <summary>Sets the targets. The action keeps the list itself, not a copy, and may change it.</summary>
    public virtual void SetTargets(List<Combatant> list) { }

    /// <summary>
    /// Chooses targets without asking the player. Returns whether the action can begin: it has a target, needs none, or
    /// its user can walk to one.
    /// </summary>
    /// <param name="preferred">Combatants who are chosen before all others. Those who can't be targets now may be removed from this list.</param>
    public virtual bool AutoTarget(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => false;

    /// <summary>
    /// Works like <see cref="AutoTarget"/>, but chooses only from <paramref name="preferred"/>, the targets that an AI has found.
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

    /// <summary>Checks which targets are in range now, and divides them between <see cref="target"/> and <see cref="outOfRange"/>.</summary>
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
    /// Removes targets that the action can't affect now, for example because they are too far away or have died. If no target is left,
    /// chooses new ones automatically. An action that is aimed at a point doesn't need this.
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
    /// Returns whether the list contains a combatant whom the action can affect: a living or a dead one, as <see cref="TargetDead"/>
    /// demands. Also returns true if the list is null or empty, or if the action needs no target.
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

    /// <summary>Returns the nearest target in range. If there is none, returns the nearest one out of range, or null.</summary>
    public Combatant? GetNearestTarget() =>
        TargetHelper.GetNearestTarget(User, target, TargetDead) ?? TargetHelper.GetNearestTarget(User, outOfRange, TargetDead);

    /// <summary>Returns whether one of the targets is within battle range of the action's user.</summary>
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
    /// Returns the targets, together with the combatants around them whom the action also affects. If a grid cell was
    /// chosen instead of targets, adds the combatants around that cell to <paramref name="targets"/> and returns this list.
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

    /// <summary>
    /// Combatants who have left the battle or changed sides during the action. The action no longer affects them, but its
    /// events can still refer to them.
    /// </summary>
    private List<Combatant>? gone;

    internal void LeaveOut(Combatant combatant) => (gone ??= []).Add(combatant);

    /// <summary>
    /// Whether the action's user has changed sides or made peace during the action. If so, the action no
    /// longer affects targets who have become friends.
    /// </summary>
    internal bool ChecksSides { get; set; }

    protected List<Combatant> WithoutGone(List<Combatant> targets) =>
        gone == null && !ChecksSides ? targets
        : targets.FindAll(combatant => gone?.Contains(combatant) != true && !(ChecksSides && !CanTarget(combatant)));

    /// <summary>
    /// Removes the members of a faction from the targets, unless the action can also be used on friends. Called when this
    /// faction has made peace with the faction of the action's user.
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

    /// <summary>
    /// Called every frame while the action's user walks to the targets. Stops the user as soon as the targets are in range.
    /// </summary>
    public void MoveAITick()
    {
        if (!moveToTarget || User?.MoveAI.Alive() is not { } moveAI || !Tarv.Battle.CanUseMoveAI(User))
            return;
        UpdateTargets();
        if (!InRange() || !moveAI.ReachedActionTarget())
        {
            // Gives the move AI the action's target again if it has lost the target, or has begun to flee. Otherwise, the whole battle would
            // wait. In real-time battles, the combatant's AI chooses another action instead.
            if (!Tarv.Battle.IsRealTime && moveAI.CanWalk && (moveAI.TargetCombatant == null || moveAI.Mode == MoveAIMode.Flee))
                moveAI.SetActionTarget(this);
            return;
        }
        moveAI.Stop();
        moveToTarget = false;
    }
}
