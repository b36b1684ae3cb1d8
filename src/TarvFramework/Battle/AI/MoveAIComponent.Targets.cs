using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The combatant's target: somebody to hunt, to flee from or to follow.
public partial class MoveAIComponent
{
    private Comparison<Combatant>? byDistance;

    /// <summary>
    /// The distance from which the next action reaches its target; null to stop at the distance in the move AI's settings instead.
    /// </summary>
    private Range? actionUseRange;

    /// <summary>
    /// Whether the next action waits until the combatant stands on the side of the target that the move AI's settings demand.
    /// </summary>
    private bool actionUseStopAngle;

    /// <summary>The target of the next action, to whom the combatant walks; null for none.</summary>
    private Combatant? actionTarget;

    public WorldObject? TargetObject { get; private set; }

    /// <summary>The combatant who is the target; null if there is none, or if the target is a plain object.</summary>
    public Combatant? TargetCombatant { get; private set; }

    /// <summary>
    /// Whether the move AI itself has chosen the target. False if an event or script has ordered the
    /// combatant to hunt the target or to flee from it.
    /// </summary>
    internal bool HasChosenTarget { get; private set; }

    /// <summary>The combatants whom this move AI noticed when it last looked around, the nearest first.</summary>
    public List<Combatant> DetectedTargets { get; } = [];

    /// <summary>
    /// The distance from the target at which the combatant stops while hunting. This is the range of the
    /// combatant's next action if <see cref="MoveAIHunting.useActionStopRange"/> is true and there is such an
    /// action. In all other cases, it is the distance in the settings.
    /// </summary>
    public Range? HuntStopRange => actionUseRange ?? Settings.hunting.stopRange;

    public Range CautionStopRange => actionUseRange ?? Settings.caution.stopRange;

    #region Finding a target

    private void Detect(Combatant own)
    {
        if (detectionTimeout > 0)
            detectionTimeout -= Delta;
        else
        {
            detectionTimeout = Settings.detectionTimeout;
            DetectedTargets.Clear();
            Settings.DetectTargets(own, DetectedTargets);
            DetectedTargets.Sort(byDistance ??= CompareDistance);
        }
        if (Settings.caution is { enabled: true, criticalAlwaysCheck: true })
            Settings.caution.CheckCritical(this);
    }

    private int CompareDistance(Combatant one, Combatant other) => VectorHelper.Distance(WorldObject, one.SpawnedObject, true)
        .CompareTo(VectorHelper.Distance(WorldObject, other.SpawnedObject, true));

    /// <summary>
    /// Chooses a new target: the nearest combatant that the AI has noticed and wants to flee from, approach with caution or
    /// hunt. Keeps the old target if there is no such combatant.
    /// </summary>
    private void ChooseTarget(Combatant own)
    {
        var flees = useMode is MoveAIUseMode.Auto or MoveAIUseMode.Flee && Settings.flee.IsInRange(startPosition, own);
        var isCautious = useMode is MoveAIUseMode.Auto or MoveAIUseMode.Caution && Settings.caution.IsInRange(startPosition, own);
        var hunts = useMode is MoveAIUseMode.Auto or MoveAIUseMode.Hunt && (!Settings.leaderStopHunt || IsLeader)
            && Settings.hunting.IsInRange(startPosition, own);
        foreach (var target in DetectedTargets)
        {
            // The target may have died or vanished since it was noticed.
            if (target.Dead || !target.SpawnedObject.IsAlive())
                continue;
            var answer = flees && Settings.flee.IsFlee(own, target) ? MoveAIMode.Flee
                : isCautious && Settings.caution.IsCautious(own, target) ? MoveAIMode.CautionHunt
                : hunts && Settings.hunting.IsHunting(own, target) ? MoveAIMode.Hunt : MoveAIMode.Idle;
            if (answer == MoveAIMode.Idle)
                continue;
            // If the combatant was ordered to flee from this target, the order remains in force.
            var isOrdered = answer == mode && target == TargetCombatant && !HasChosenTarget;
            SetTarget(target, answer);
            HasChosenTarget = !isOrdered;
            return;
        }
    }

    public void DamagedBy(Combatant? combatant)
    {
        if (Settings.detectOnDamage && mode != MoveAIMode.Hunt && combatant != null)
            SetTarget(combatant, MoveAIMode.Hunt);
    }

    #endregion

    #region Following and losing the target

    /// <param name="remember">Whether to remember the current target, so that the combatant can return to it later.</param>
    public void ClearTarget(bool remember = false)
    {
        Stop();
        StopIdle();
        if (remember)
            remembered = TargetObject.IsAlive() ? (TargetObject, TargetCombatant, mode, HasChosenTarget) : null;
        (TargetObject, TargetCombatant, mode) = (null, null, MoveAIMode.Idle);
    }

    private void TakeOverTarget(MoveAIComponent old)
    {
        if (old.TargetObject.IsAlive())
            old.ClearTarget(remember: true);
        remembered = old.remembered;
        fleeTimeout = old.fleeTimeout;
        // The new object doesn't move yet, so it heads for the target immediately.
        targetPosTimeout = 0;
        (actionTarget, actionUseRange, actionUseStopAngle) = (old.actionTarget, old.actionUseRange, old.actionUseStopAngle);
    }

    public void SetTarget(Combatant? target, MoveAIMode mode)
    {
        HasChosenTarget = false;
        if (target != null && target == combatant)
        {
            (TargetObject, TargetCombatant) = (null, null);
            Stop();
            return;
        }
        (TargetObject, TargetCombatant) = (target?.SpawnedObject, target);
        SetMode(mode);
    }

    public void SetTarget(WorldObject? target, MoveAIMode mode)
    {
        HasChosenTarget = false;
        TargetCombatant = null;
        TargetObject = target == combatant?.SpawnedObject ? null : target;
        if (TargetObject.IsAlive())
            SetMode(mode);
        else
            Stop();
    }

    public bool IsTarget(Combatant? target) => target == TargetCombatant;

    /// <summary>
    /// Called when a combatant has changed sides. The combatant stops hunting or fleeing, and so does
    /// every new friend whose target was the combatant.
    /// </summary>
    internal static void ChangedSides(Combatant combatant)
    {
        if (!combatant.SpawnedObject.IsAlive())
            return;
        combatant.MoveAI.Alive()?.Forget(static _ => true);
        foreach (var other in Tarv.Game.Combatants.GetAll())
            if (other != combatant && !other.IsEnemy(combatant))
                other.MoveAI.Alive()?.Forget(target => target == combatant);
    }

    /// <summary>Called when two factions have made peace. Their members stop hunting each other and fleeing from each other.</summary>
    internal static void MadePeace(int factionID, int factionID2)
    {
        foreach (var combatant in Tarv.Game.Combatants.GetAll())
            if (combatant.Group.FactionID == factionID || combatant.Group.FactionID == factionID2)
                combatant.MoveAI.Alive()?.Forget(target => target.Group.FactionID == (combatant.Group.FactionID == factionID ? factionID2 : factionID));
    }

    private void Forget(Predicate<Combatant> isForgotten)
    {
        DetectedTargets.RemoveAll(isForgotten);
        if (remembered?.Combatant is { } last && isForgotten(last))
            remembered = null;
        if (TargetCombatant != null && isForgotten(TargetCombatant) && mode is not (MoveAIMode.Follow or MoveAIMode.GiveWay))
            ClearTarget();
    }

    private void TickTarget(Combatant own)
    {
        if (targetPosTimeout >= 0)
        {
            targetPosTimeout -= Delta;
            if (targetPosTimeout < 0)
                UpdateTargetPosition(force: false);
        }
        var leader = Leader;
        if (Settings is { followLeader: true, leaderPriority: true } && !IsLeader && leader != TargetCombatant
            && Settings.leaderPriorityRange.OutOfRange(own, leader) && CheckFollowLeader(own))
            return;
        if (TargetCombatant == null)
            return;
        if (TargetCombatant == leader)
            TickFollowing(own, leader);
        else if (mode is MoveAIMode.CautionHunt or MoveAIMode.CautionFlee)
            Settings.caution.Use(this);
        else if (mode == MoveAIMode.Hunt)
            Settings.hunting.Use(this);
        else if (mode == MoveAIMode.Flee)
            Settings.flee.Use(this);
    }

    /// <summary>
    /// Makes the combatant walk to the target's current position, or away from it when fleeing. While a hunted target is out of sight, this
    /// works only if <see cref="MoveAITargetPositionCheck.lostPositionCheck"/> is true.
    /// </summary>
    /// <param name="force">Whether to update the position even if the target hasn't moved and the next update isn't due yet.</param>
    public void UpdateTargetPosition(bool force)
    {
        // While the target is out of sight, the combatant heads for the place where the target was last seen. Only
        // lostPositionCheck lets the combatant know where the target is now.
        if (!TargetObject.IsAlive() || !force && targetPosTimeout >= 0 && Near.Equal(TargetObject.Transform.Position, movePosition)
            || mode is MoveAIMode.Hunt or MoveAIMode.CautionHunt && targetLostTimeout > 0 && !Settings.targetPositionCheck.lostPositionCheck)
            return;
        SetMovePosition(TargetCombatant == null ? TargetObject.Transform.Position : mode switch
        {
            MoveAIMode.CautionHunt => Settings.caution.GetTargetPosition(this),
            MoveAIMode.Hunt => Settings.hunting.GetTargetPosition(this),
            _ => TargetObject.Transform.Position,
        });
        targetPosTimeout = TargetCombatant != null
            ? Settings.targetPositionCheck.GetTargetCheckInterval(combatant!, TargetCombatant, Settings.horizontalPlane)
            : Settings.targetPositionCheck.GetTargetCheckInterval(WorldObject, TargetObject, Settings.horizontalPlane);
    }

    /// <summary>
    /// Returns whether the target is out of sight. Called every frame of a pursuit, because it also counts
    /// the time until the combatant gives up the target.
    /// </summary>
    public bool IsTargetLost()
    {
        if (TargetCombatant == null || TargetCombatant == actionTarget && !(Settings.useDetection && Settings.detection.Length > 0))
            return false;
        var isSeen = Settings.Detect(combatant!, TargetCombatant);
        if (targetLostTimeout > 0)
        {
            targetLostTimeout -= Delta;
            if (Settings.useDetection && isSeen)
                targetLostTimeout = -1;
            else if (targetLostTimeout <= 0)
                Lose();
            return true;
        }
        if (isSeen)
            return false;
        targetLostTimeout = Settings.targetPositionCheck.targetLostInterval;
        if (targetLostTimeout <= 0)
            Lose();
        return true;
    }

    private void Lose()
    {
        targetLostTimeout = -1;
        ClearTarget();
    }

    #endregion

    #region Walking to an action's target

    /// <summary>
    /// Makes the combatant walk to the nearest target of an action, if the action's settings allow that. Returns whether the combatant
    /// walks there. If <paramref name="action"/> is null, the combatant only forgets the target of the previous action.
    /// </summary>
    public bool SetActionTarget(BaseAction? action)
    {
        (actionTarget, actionUseRange, actionUseStopAngle) = (null, null, false);
        if (action?.GetNearestTarget() is not { } target || !action.InBattleRange() || TargetSettings.Get(action) is not { } targeting)
            return false;
        targeting.MoveIntoRange(combatant!, out var walks, out actionUseStopAngle);
        if (!walks)
            return false;
        var hunts = !target.IsEnemy(combatant) || !IsCautious(target);
        if (hunts ? Settings.hunting is { enabled: true, useActionStopRange: true } : Settings.caution is { enabled: true, useActionStopRange: true })
            actionUseRange = targeting.GetMoveAIUseRange(combatant!);
        actionTarget = target;
        SetTarget(target, hunts ? MoveAIMode.Hunt : MoveAIMode.CautionHunt);
        return true;
    }

    /// <summary>Returns whether the settings allow the mode towards the target. They can forbid only a hunt or a cautious approach.</summary>
    private bool Allows(MoveAIMode mode, Combatant? target) => target == null || mode switch
    {
        MoveAIMode.Hunt => Settings.hunting.IsHunting(combatant!, target),
        MoveAIMode.CautionHunt or MoveAIMode.CautionFlee => Settings.caution.IsCautious(combatant!, target),
        _ => true,
    };

    private bool IsCautious(Combatant target) =>
        useMode == MoveAIUseMode.Caution || useMode == MoveAIUseMode.Auto && Settings.caution.IsCautious(combatant!, target);

    public bool ReachedActionTarget() => !actionUseStopAngle || mode switch
    {
        MoveAIMode.CautionHunt => Settings.caution.ReachedTarget(this),
        MoveAIMode.Hunt => Settings.hunting.ReachedTarget(this),
        _ => true,
    };

    public void ActionFinished(List<Combatant>? targets)
    {
        // The combatant may have walked to a friend to help them, and mustn't follow them now.
        if (actionTarget is { } friend && !friend.IsEnemy(combatant))
            Forget(target => target == friend);
        (actionTarget, actionUseRange, actionUseStopAngle) = (null, null, false);
        List<Combatant> enemies = [];
        foreach (var target in targets ?? [])
            if (target.IsEnemy(combatant) && (Settings.targetPositionCheck.targetLostInterval > 0 || Settings.Detect(combatant!, target)))
                enemies.Add(target);
        if (enemies.Count > 0)
        {
            if (TargetHelper.GetNearestTarget(combatant, enemies, Consider.No) is { } nearest)
                GoOnWith(nearest);
        }
        // The combatant may have stopped to act.
        else if (mode == MoveAIMode.Waypoint)
            SetMovePosition(movePosition);
        // An idle combatant may have an earlier target to return to, or an idle event to finish. If the event began again after each action,
        // a combatant who often acts would never walk on.
        else if (mode == MoveAIMode.Idle ? remembered == null && idleMoveEvent == null : mode != MoveAIMode.Hunt)
            SetMode(MoveAIMode.Idle);
    }

    /// <summary>Called after an action. Lets the combatant flee from the action's target, or follow the target.</summary>
    private void GoOnWith(Combatant target)
    {
        var flees = useMode is MoveAIUseMode.Auto or MoveAIUseMode.Flee && Settings.flee.IsFlee(combatant!, target);
        // Otherwise, the combatant would return to the hunt that the action has interrupted.
        if (flees)
            remembered = null;
        SetTarget(target, flees ? MoveAIMode.Flee : IsCautious(target) ? MoveAIMode.CautionHunt : MoveAIMode.Hunt);
        // Without a time limit, a flight would never end if it counted as an order.
        HasChosenTarget = flees;
    }

    #endregion

    #region Following the group's leader

    /// <summary>Lets the leader walk through a follower who isn't fighting. Otherwise, followers could lock the leader into a dead end.</summary>
    private void LetLeaderPass(Combatant own)
    {
        if (own.Component.Alive()?.Mover.Alive() is not { } mover)
            return;
        var leader = Settings.followLeader && !IsLeader && !IsFighting(own) ? Leader?.Component.Alive()?.Mover.Alive() : null;
        // If the leader is inside the follower when a fight begins, the follower becomes solid only when they are apart.
        if (leader != null || !mover.LetsPass.IsAlive() || !mover.LetsPass.Bounds.Overlaps(mover.Bounds))
            mover.LetsPass = leader;
    }

    /// <summary>Returns whether the combatant is in a battle. In a real-time battle area, there must also be an enemy to hunt.</summary>
    private bool IsFighting(Combatant own) => own.Battle.InBattle
        && (!Tarv.Battle.IsRealTimeArea || mode >= MoveAIMode.Hunt || remembered is { Mode: >= MoveAIMode.Hunt });

    private bool CheckFollowLeader(Combatant own)
    {
        if (!Settings.followLeader || IsLeader)
            return false;
        var leader = Leader;
        if (Respawn(own, leader))
            return true;
        var isFar = Settings.followLeaderRange.OutOfRange(own, leader);
        if (!isFar && !(Settings.giveWay && Settings.giveWayRange.InRange(own, leader)))
            return false;
        SetTarget(leader, isFar ? MoveAIMode.Follow : MoveAIMode.GiveWay);
        return true;
    }

    /// <summary>
    /// Moves the combatant back to the leader if they are farther apart than the settings allow. Returns whether this has happened.
    /// </summary>
    private bool Respawn(Combatant own, Combatant? leader)
    {
        if (!Settings.autoRespawn || !Settings.autoRespawnRange.OutOfRange(own, leader))
            return false;
        own.RespawnFlag = true;
        own.Group.RespawnGroup();
        return true;
    }

    private void TickFollowing(Combatant own, Combatant leader)
    {
        if (mode == MoveAIMode.Follow && Settings.followLeaderRange.InRange(own, leader))
            ClearTarget();
        else if (!Respawn(own, leader) && mode == MoveAIMode.GiveWay && Settings.giveWay && Settings.giveWayRange.OutOfRange(own, leader))
            ClearTarget();
    }

    public void LeaderChanged(Combatant? oldLeader, Combatant? newLeader)
    {
        if (mode is MoveAIMode.Follow or MoveAIMode.GiveWay && oldLeader == TargetCombatant)
            SetTarget(newLeader, MoveAIMode.Follow);
    }

    #endregion
}
