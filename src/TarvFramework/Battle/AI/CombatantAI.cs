using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Chooses a combatant's actions in battle. Asks the rulesets and behaviours that the combatant has equipped,
/// then the battle AIs of the combatant's definition.
/// </summary>
public partial class CombatantAI(Combatant owner) : ISaveData
{
    /// <summary>
    /// Whether an AI chooses the combatant's actions while the combatant is in the player's group. For the group's leader,
    /// <see cref="CombatantSetting.aiControlledPlayer"/> must be true as well.
    /// </summary>
    public bool AIControlled { get; set; } = owner.Setting.aiControlled;

    /// <summary>Whether the AI only makes counter attacks, and otherwise does nothing.</summary>
    public bool Blocked { get; set; } = owner.Setting.aiStartBlocked;

    /// <summary>How long the AI still waits before choosing an action, in seconds. The delay makes the AI seem to think.</summary>
    public float DecisionTime { get; set; }

    /// <summary>Seconds until the AI chooses its next action in a real-time battle.</summary>
    public float RealTimeTimeout { get; set; }

    /// <summary>The attacker against whom the AI makes a counter attack next, in a real-time battle; null for none.</summary>
    public Combatant? RealTimeCounterTarget { get; set; }

    /// <summary>
    /// Called when the combatant's actions are cleared. Cancels a planned counter attack, and
    /// restarts the pause before the AI's next choice.
    /// </summary>
    public void Clear() => (RealTimeCounterTarget, RealTimeTimeout) = (null, owner.Setting.aiTimeout);

    private bool CanAct =>
        owner is { Dead: false, Battle.InBattle: true } && Tarv.Control.InBattle && Tarv.Battle.IsBattleRunning && owner.IsAIControlled();

    /// <summary>
    /// Called every frame. Lets the AI choose an action as soon as its waiting time is over. Does nothing outside battles.
    /// </summary>
    /// <param name="time">Battle time since the last frame, in seconds.</param>
    public void Tick(float time)
    {
        if (!CanAct)
            return;
        TickDecisionTime(time, checkConditions: false);
        if (!Tarv.Battle.IsRealTime || !owner.IsAggressive || !owner.Actions.CanChoose || !IsNearLeader() || !IsNearPlayer())
            return;
        if (RealTimeTimeout > 0)
            RealTimeTimeout -= time;
        if (RealTimeTimeout <= 0 || RealTimeCounterTarget != null)
            owner.Actions.Choose(newTurn: true, autoCallMenu: true);
    }

    private bool IsNearLeader() => owner.Setting is not { limitAIRange: true, aiRange: { } range }
        || owner.Group.Foremost is var leader && (leader == owner || range.InRange(owner, leader));

    private static bool IsNearPlayer(Combatant combatant) =>
        Tarv.BattleSettings is not { useAIRange: true, aiRange: var range } || range.InRange(combatant, Tarv.Game.ActiveGroup.Foremost);

    private bool IsNearPlayer() => IsNearPlayer(owner);

    /// <summary>Counts down <see cref="DecisionTime"/>, and lets the AI choose an action when the time is over.</summary>
    /// <param name="checkConditions">Whether to check first that the AI can act for the combatant.
    /// False if the caller has already done so.</param>
    public void TickDecisionTime(float time, bool checkConditions)
    {
        if (DecisionTime <= 0 || !owner.Actions.IsChoosing || checkConditions && !CanAct)
            return;
        DecisionTime -= time;
        if (DecisionTime > 0)
            return;
        DecisionTime = 0;
        owner.Actions.Choose(newTurn: false, autoCallMenu: true);
    }

    #region Choosing an action

    /// <param name="allies">The allies within battle range.</param>
    /// <param name="enemies">The enemies within battle range.</param>
    /// <returns>The chosen action; null if a planned counter attack isn't possible. In that case, this method
    /// has already ended the combatant's turn.</returns>
    public BaseAction? GetAction(List<Combatant> allies, List<Combatant> enemies)
    {
        if (!IsNearPlayer())
        {
            RealTimeTimeout = Tarv.BattleSettings.aiRecheckTime;
            return DoNothing();
        }
        var action = FindAction(allies, enemies);
        // After a counter attack, the AI chooses its next action immediately, without the usual pause.
        RealTimeTimeout = RealTimeCounterTarget == null ? owner.Setting.aiTimeout : 0;
        RealTimeCounterTarget = null;
        if (action == null)
        {
            owner.Battle.EndTurnCommand(isSilent: false);
            return null;
        }
        return CanPay(action) && !owner.Actions.IsEndless(action) ? action : DoNothing();
    }

    private NoneAction DoNothing() => new(owner);

    private BaseAction? FindAction(List<Combatant> allies, List<Combatant> enemies)
    {
        var action = RealTimeCounterTarget != null ? GetCounterAttack(RealTimeCounterTarget)
            : Blocked ? DoNothing() : GetEquippedAction(allies, enemies) ?? GetBaseAttack(allies, enemies);
        return action is null or NoneAction || IsInReach(action) ? action : DoNothing();
    }

    private AbilityAction? GetCounterAttack(Combatant attacker)
    {
        var action = BaseAction.CreateAbility(owner, owner.Abilities.GetCounterAttack(), -2);
        action?.SetTarget(attacker);
        return action;
    }

    /// <summary>
    /// Asks the rulesets, the behaviours and the combatant's own battle AIs, in this order. Returns the first
    /// action that one of them chooses; null for none.
    /// </summary>
    private BaseAction? GetEquippedAction(List<Combatant> allies, List<Combatant> enemies)
    {
        foreach (var slot in AIRulesetSlot)
            if (slot is { Blocked: false, AIRuleset.Setting: { } ruleset } && ruleset.GetAction(owner, allies, enemies) is { } action)
                return action;
        foreach (var slot in AIBehaviourSlot)
            if (slot is { Blocked: false, AIBehaviour.Setting: { } behaviour } && behaviour.GetAction(owner, allies, enemies) is { } action)
                return action;
        foreach (var entry in owner.Setting.aiBehaviour)
            if (entry.GetAction(owner, allies, enemies) is { } action)
                return action;
        return null;
    }

    /// <summary>
    /// Returns the combatant's base attack, for an AI that has found no other action. Rulesets can't forbid this attack. If the
    /// attack isn't possible, returns an action that does nothing.
    /// </summary>
    private BaseAction GetBaseAttack(List<Combatant> allies, List<Combatant> enemies)
    {
        if (owner.Status.BlockAttack || enemies.Count == 0
            || BaseAction.CreateAbility(owner, owner.Abilities.GetCurrentBaseAttack(), -2) is not { } attack)
            return DoNothing();
        var isAimed = SetSelectedTarget(attack)
            || attack.AutoTarget(owner.Setting.attackLastTarget ? [.. owner.Battle.LastTargets] : [], allies, enemies);
        return isAimed || !attack.TargetNone() ? attack : DoNothing();
    }

    private bool SetSelectedTarget(BaseAction action) =>
        owner.Setting.attackGroupTarget && action.SetGroupTarget() || owner.Setting.attackIndividualTarget && action.SetIndividualTarget();

    /// <summary>
    /// Returns whether the combatant can reach the action's targets. If the targets are already in range, stops
    /// the move AI. Otherwise sends the move AI to them, if it can walk there. An action whose targets can't be
    /// reached must not be chosen, since it would wait forever.
    /// </summary>
    private bool IsInReach(BaseAction action)
    {
        var canWalk = owner.MoveAI.Alive() is { CanWalk: true };
        if (!action.HasTargets() && !(canWalk && action.HasOutOfRangeTargets()))
            return false;
        if (action.InRange())
        {
            // The move AI may still be leading the combatant somewhere else, out of range.
            owner.MoveAI.Alive()?.Stop();
            return true;
        }
        return action.moveToTarget = canWalk && owner.MoveAI.Alive()?.SetActionTarget(action) == true;
    }

    private bool CanPay(BaseAction action)
    {
        var (battle, cost) = (Tarv.Battle, owner.Battle.UsedActionBar + action.ActionCost);
        return battle.IsActiveTime ? cost <= Tarv.BattleSystem.activeTime.maxTimebar
            : !(battle.IsTurnBased || battle.IsPhase) || cost <= owner.Battle.ActionBar;
    }

    /// <summary>
    /// Chooses targets for an action that comes from a rule or a battle AI. Returns false if there are no suitable targets.
    /// </summary>
    public bool SetActionTargets(BaseAction? action, List<Combatant> preferredTargets, List<Combatant> allies, List<Combatant> enemies)
    {
        if (action == null)
            return false;
        if (SetSelectedTarget(action) || action.forceFoundTargets && action.ForceFoundTargets(preferredTargets, allies, enemies))
            return true;
        foreach (var slot in AIRulesetSlot)
            if (slot is { Blocked: false, AIRuleset.Setting: { } ruleset } && ruleset.SetActionTargets(action, owner, allies, enemies))
                return true;
        return action.AutoTarget(preferredTargets, allies, enemies);
    }

    #endregion

    #region What the rulesets allow

    public bool CanUseAction(BaseAction? action) => action switch
    {
        AbilityAction { Ability.Type: AbilityActionType.BaseAttack } => CanUseAttack(),
        AbilityAction { Ability.Type: AbilityActionType.CounterAttack } => CanUseCounterAttack(),
        AbilityAction ability => CanUseAbility(ability.Ability.ID),
        ItemAction item => CanUseItem(item.Item.ID),
        _ => true,
    };

    public bool CanUseAbility(int abilityID) => Allows(abilityID, static (ruleset, user, id) => ruleset.CanUseAbility(user, id));

    public bool CanUseAttack() => Allows(0, static (ruleset, user, _) => ruleset.CanUseAttack(user));

    public bool CanUseCounterAttack() => Allows(0, static (ruleset, user, _) => ruleset.CanUseCounterAttack(user));

    public bool CanUseItem(int itemID) => Allows(itemID, static (ruleset, user, id) => ruleset.CanUseItem(user, id));

    private bool Allows(int id, Func<AIRuleset, Combatant, int, bool> allows)
    {
        foreach (var slot in AIRulesetSlot)
            if (slot is { Blocked: false, AIRuleset.Setting: { } ruleset } && !allows(ruleset, owner, id))
                return false;
        return true;
    }

    #endregion

    #region Changes of the move AI

    private bool hasChangedMoveAI;

    /// <summary>
    /// Restores the combatant's usual move AI if it was changed, and then lets the equipped rulesets and behaviours change it again.
    /// </summary>
    public void UpdateMoveAI()
    {
        if (owner.MoveAI.Alive() is not { } moveAI)
            return;
        if (hasChangedMoveAI)
        {
            moveAI.ChangeMoveAI(owner is { Battle.InBattle: true, Setting: { useMoveAI: true, useBattleMoveAI: true } setting }
                ? setting.battleMoveID : moveAI.originalMoveID);
            moveAI.useMode = moveAI.settings!.useMode;
        }
        hasChangedMoveAI = ChangeMoveAI();
    }

    /// <summary>Lets the equipped rulesets and behaviours change the combatant's move AI. Returns whether one of them did.</summary>
    public bool ChangeMoveAI()
    {
        foreach (var slot in AIRulesetSlot)
            if (slot is { Blocked: false, AIRuleset.Setting: { } ruleset } && ruleset.ChangeMoveAI(owner))
                return true;
        foreach (var slot in AIBehaviourSlot)
            if (slot is { Blocked: false, AIBehaviour.Setting: { } behaviour } && behaviour.ChangeMoveAI(owner))
                return true;
        return false;
    }

    #endregion
}
