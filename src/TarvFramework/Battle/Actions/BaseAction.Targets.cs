using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Whom the action is for. The lists are sorted anew whenever somebody must know who can be reached.
public abstract partial class BaseAction
{
    public virtual void SetTarget(Combatant combatant) { }

    /// <summary>Keeps the list itself.</summary>
    public virtual void SetTargets(List<Combatant> list) { }

    /// <summary>Chooses targets without the player; false when none were found.</summary>
    public virtual bool AutoTarget(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => false;

    /// <summary>The same, out of those that an AI has found.</summary>
    public virtual bool ForceFoundTargets(List<Combatant>? preferred, List<Combatant>? allies, List<Combatant>? enemies) => false;

    /// <summary>Takes the target that the user's group has selected.</summary>
    public virtual bool SetGroupTarget() => false;

    public virtual bool SetIndividualTarget() => false;

    public virtual void SetRandomTarget() { }

    public virtual bool CanTarget(Combatant combatant) => combatant == User;

    /// <summary>The action needs no target.</summary>
    public virtual bool TargetNone() => false;

    public virtual bool InRange(Combatant? combatant) => true;

    public virtual bool InRange(Vector3 point) => true;

    public bool InRange() => TargetNone() || InRange(GetNearestTarget());

    /// <summary>Sorts the targets by whether they are in range now.</summary>
    public void UpdateTargets()
    {
        target ??= [];
        var (stayed, outside) = (0, outOfRange?.Count ?? 0);
        for (var i = 0; i < target.Count; i++)
            if (InRange(target[i]))
                target[stayed++] = target[i];
            else
                (outOfRange ??= []).Add(target[i]);
        target.RemoveRange(stayed, target.Count - stayed);
        // Of those that were outside before, some may have come near.
        for (var i = 0; i < outside; i++)
            if (InRange(outOfRange![i]))
            {
                target.Add(outOfRange[i]);
                outOfRange.RemoveAt(i--);
                outside--;
            }
    }

    /// <summary>The last look at the targets before the action is performed; without any it finds new ones.</summary>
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

    /// <summary>True also for an empty list.</summary>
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

    /// <summary>Also one who is out of range, if nobody else is left.</summary>
    public Combatant? GetNearestTarget() =>
        TargetHelper.GetNearestTarget(User, target, TargetDead) ?? TargetHelper.GetNearestTarget(User, outOfRange, TargetDead);

    /// <summary>One of the targets is where battles reach.</summary>
    public bool InBattleRange() => InBattleRange(target) || InBattleRange(outOfRange);

    private bool InBattleRange(List<Combatant>? list)
    {
        for (var i = 0; i < list?.Count; i++)
            if (Range.Battle.InRange(User, list[i]))
                return true;
        return false;
    }

    /// <summary>To be chosen as a target makes some enemies aggressive.</summary>
    public void CheckTargetAggressive()
    {
        for (var i = 0; i < target?.Count; i++)
            if (target[i] is { } one && one.IsEnemy(User))
                one.CheckAggressive(AggressionType.OnSelection, User);
    }

    /// <summary>The player learns about those whom it attacks, and from whom it is attacked.</summary>
    protected void CheckBestiary(List<Combatant> targets)
    {
        foreach (var combatant in targets)
            if (ActionAffiliation == CombatantAffiliationType.Player)
                Tarv.Game.Bestiary.Attack(combatant);
            else if (ActionAffiliation == CombatantAffiliationType.Enemy && combatant.IsPlayerControlled())
                Tarv.Game.Bestiary.AttackedBy(User!);
    }

    /// <summary>The targets and those around them. Around a chosen cell of the battle grid they join the list itself.</summary>
    protected List<Combatant> GetTargetsWithAffectRange(TargetSettings settings, List<Combatant> targets)
    {
        if (!rayObject.IsAlive() || !Tarv.Battle.Grid.IsAlive() || !settings.NoneTarget || !settings.noneSelectGridCell)
            return settings.GetAffectRange(User!, targets);
        if (rayObject.Get<BattleGridCellComponent>() is { } origin && settings.GetAffectRangeCells(User!, origin, null) is { } cells)
            foreach (var cell in cells)
                cell.GetCombatants(targets, combatant => combatant != null && CanTarget(combatant));
        return targets;
    }

    /// <summary>Who has left the battle while the action runs. Its events still know them, but it hits them no more.</summary>
    private List<Combatant>? gone;

    internal void LeaveOut(Combatant combatant) => (gone ??= []).Add(combatant);

    /// <summary>The user has changed sides since the action began: those at whom it was aimed are his friends now.</summary>
    internal bool ChecksSides { get; set; }

    protected List<Combatant> WithoutGone(List<Combatant> targets) =>
        gone == null && !ChecksSides ? targets
        : targets.FindAll(combatant => gone?.Contains(combatant) != true && !(ChecksSides && !CanTarget(combatant)));

    /// <summary>It isn't aimed at that faction any more, unless it does its friends good.</summary>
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

    /// <summary>Ends the user's way to the targets once it has come near enough.</summary>
    public void MoveAITick()
    {
        if (!moveToTarget || User?.MoveAI.Alive() is not { } moveAI || !Tarv.Battle.CanUseMoveAI(User))
            return;
        UpdateTargets();
        if (!InRange() || !moveAI.ReachedActionTarget())
        {
            // He has lost sight of the target. In real time his AI chooses anew.
            if (!Tarv.Battle.IsRealTime && moveAI is { TargetCombatant: null, CanWalk: true })
                moveAI.SetActionTarget(this);
            return;
        }
        moveAI.Stop();
        moveToTarget = false;
    }
}
