using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Chooses a combatant's actions in battle, from its equipped rulesets and behaviours and its own battle AIs.</summary>
public partial class CombatantAI(Combatant owner) : ISaveData
{
    /// <summary>The AI chooses although the player controls the group.</summary>
    public bool AIControlled { get; set; } = owner.Setting.aiControlled;

    /// <summary>It does nothing but counter attacks.</summary>
    public bool Blocked { get; set; } = owner.Setting.aiStartBlocked;

    /// <summary>Seconds that it still thinks.</summary>
    public float DecisionTime { get; set; }

    /// <summary>Seconds until it chooses again in a real time battle.</summary>
    public float RealTimeTimeout { get; set; }

    /// <summary>Whom to counter at the next choice in a real time battle.</summary>
    public Combatant? RealTimeCounterTarget { get; set; }

    /// <summary>For the end of the combatant's actions.</summary>
    public void Clear() => (RealTimeCounterTarget, RealTimeTimeout) = (null, owner.Setting.aiTimeout);

    private bool CanAct =>
        owner is { Dead: false, Battle.InBattle: true } && Tarv.Control.InBattle && Tarv.Battle.IsBattleRunning && owner.IsAIControlled();

    /// <summary>Every frame of a battle.</summary>
    /// <param name="time">Seconds of the battle.</param>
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

    /// <param name="checkConditions">The combatant's frame has not asked yet whether it may act.</param>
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

    #region The choice

    /// <param name="allies">As the enemies only those who are in battle range.</param>
    /// <returns>None when the turn has ended without an action.</returns>
    public BaseAction? GetAction(List<Combatant> allies, List<Combatant> enemies)
    {
        if (!IsNearPlayer())
        {
            RealTimeTimeout = Tarv.BattleSettings.aiRecheckTime;
            return DoNothing();
        }
        var action = FindAction(allies, enemies);
        // A counter attack takes no time from its own choice, which follows at once.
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

    /// <summary>Rulesets come first, then behaviours, then what the combatant can by nature.</summary>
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

    /// <summary>What is left when nothing else was chosen; no ruleset forbids it.</summary>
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

    /// <summary>An action whose targets are too far away needs a move AI that walks there; else nobody would ever perform it.</summary>
    private bool IsInReach(BaseAction action)
    {
        var canWalk = owner.MoveAI.Alive() is { CanWalk: true };
        if (!action.HasTargets() && !(canWalk && action.HasOutOfRangeTargets()))
            return false;
        if (action.InRange())
        {
            // He is near enough, wherever he was heading.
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

    /// <summary>For the actions of rules and battle AIs. Answers whether the action has targets.</summary>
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

    #region Whether no ruleset forbids it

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

    #region The move AI

    private bool hasChangedMoveAI;

    /// <summary>
    /// Lets what is equipped change the move AI, and gives that its own way back when nothing does any more. For all moments at
    /// which either can begin anew: a body appears, a battle starts or ends, a slot changes.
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

    /// <summary>Answers whether something equipped changed it.</summary>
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
