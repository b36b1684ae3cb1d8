using System;
using System.Collections.Generic;

namespace TarvFramework;

// How a chosen action comes to the battle's queue, and the combos that watch what is done.
public partial class CombatantActions
{
    private readonly List<ActionCombo> actionCombos = [];

    /// <summary>A combo's action is being built, which must not be replaced in turn.</summary>
    private bool isReplacing;

    /// <summary>What was added while it was built.</summary>
    private BaseAction? addedMeanwhile;

    /// <summary>Takes a chosen action; none for no action.</summary>
    /// <param name="newTurn">The combatant's turn begins with it; none for only where it has to.</param>
    public void Add(BaseAction? action, bool? newTurn = null)
    {
        if (isReplacing)
        {
            addedMeanwhile = action;
            return;
        }
        if ((newTurn ?? BeginsTurn(action)) && !owner.Battle.InitNewTurn())
        {
            Refuse(action);
            return;
        }
        var isAutoAttack = action is { autoAttackFlag: true };
        action = Replace(action);
        if (isAutoAttack)
        {
            AddBesideTurn(action!);
            return;
        }
        // In this order: only the menu of who still chooses is closed.
        owner.EndBattleMenu(cancel: false);
        IsChoosing = false;
        // One move in a turn: a second one may have been chosen while the first still waited.
        if (action is GridMoveAction && owner.Battle.GridMoveState != GridMoveState.Available)
        {
            action.Drop();
            action = null;
        }
        if (action == null || !CanAct(action) || !ReserveCost(action))
        {
            Refuse(action);
            return;
        }
        if (action is GridMoveAction)
            owner.Battle.GridMoveState = GridMoveState.Selected;
        if (Tarv.Battle.IsActiveTime && (owner.Battle.ActionBar < Tarv.BattleSystem.activeTime.actionBorder || Count > 0 || Fired))
        {
            actionQueue.Enqueue(action);
            return;
        }
        Fired = true;
        Tarv.Battle.Actions.Add(action);
    }

    /// <summary>
    /// In real time and with time bars the player can choose by a key before he is asked. The action ends a turn, which must have
    /// begun. In real time each action is one; with time bars all that is chosen before the first is done are one.
    /// </summary>
    private bool BeginsTurn(BaseAction? action)
    {
        if (action is not { IsBesideTurn: false } || IsChoosing || IsPreChoosing || !CanAct(action))
            return false;
        var isBetweenTurns = owner.Battle.TurnState != CombatantTurnState.InTurn;
        return Tarv.Battle.IsRealTime ? Fired || isBetweenTurns : Tarv.Battle.IsActiveTime && isBetweenTurns && !Fired && Count == 0;
    }

    /// <summary>An auto attack disturbs no choice, costs nothing, and waits for no time bar.</summary>
    private static void AddBesideTurn(BaseAction action)
    {
        action.autoAttackFlag = true;
        Tarv.Battle.Actions.Add(action);
    }

    /// <summary>What a dead one chose would wait for him until he is revived, and keep him from every other choice.</summary>
    private bool CanAct(BaseAction action) => !owner.Dead || action.IsType(ActionType.Death) || Tarv.Battle.System == null;

    /// <summary>The battle system hears that no action came. Who waits for none chooses again.</summary>
    private void Refuse(BaseAction? action)
    {
        action?.Drop();
        FinishedChoosing &= !owner.Dead;
        if (!Fired && Count == 0)
            IsWaiting = false;
        Tarv.Battle.Actions.Add(null);
    }

    private BaseAction? Replace(BaseAction? action)
    {
        if (action == null)
            return null;
        isReplacing = true;
        try
        {
            foreach (var combo in actionCombos)
                if (combo.GetReplacementAction(action) is { } replacement)
                    return replacement;
            return action;
        }
        finally
        {
            isReplacing = false;
        }
    }

    /// <summary>Commands in shortcut slots add their action by themselves: in a combo it takes the chosen one's place, too.</summary>
    internal BaseAction? TakeAddedMeanwhile()
    {
        var action = addedMeanwhile;
        addedMeanwhile = null;
        return action;
    }

    /// <summary>Takes the action's cost off what the combatant may still choose.</summary>
    /// <returns>False when it doesn't fit.</returns>
    private bool ReserveCost(BaseAction action)
    {
        var (battle, state) = (Tarv.Battle, owner.Battle);
        if (owner.Dead || battle.System == null)
            return true;
        // His bar stands still until he has used all that he has chosen, and could never pay for more.
        if (FinishAttackQueue)
            return false;
        (action as AbilityAction)?.ChooseCounter();
        if (battle.IsRealTime)
            return true;
        var used = state.UsedActionBar + action.ActionCost;
        var fits = !battle.IsActiveTime ? used <= state.ActionBar
            : Tarv.BattleSystem.activeTime is { multiChoice: true } system ? used <= system.maxTimebar : state.UsedActionBar == 0;
        if (!fits && !action.IsType(ActionType.CounterAttack))
            return action is NoneAction nothing && ChooseNothing(nothing);
        // A counter attack is refused to nobody, and takes what is left.
        if (!fits)
            used = battle.IsActiveTime ? Tarv.BattleSystem.activeTime.maxTimebar : state.ActionBar;
        state.UsedActionBar = used;
        if (IsFree(action))
            state.FreeChoices.Add(KindOf(action));
        else
            state.FreeChoices.Clear();
        // With a single choice, however cheap, the turn's choosing is over, and what was chosen waits only for the bar. Who dies, or
        // did nothing for nothing, would be asked again and again.
        FinishedChoosing |= battle.IsActiveTime && !Tarv.BattleSystem.activeTime.multiChoice || action is DeathAction or NoneAction { ActionCost: <= 0 };
        return true;
    }

    /// <summary>
    /// Whoever isn't guided by a player would choose again and again what costs nothing, and nobody else would ever act: he does it
    /// once, and then something that costs.
    /// </summary>
    internal bool IsEndless(BaseAction action) =>
        IsFree(action) && !Tarv.Battle.IsRealTime && owner.Battle.FreeChoices.Contains(KindOf(action));

    /// <summary>What ends the turn, or can be done once in it, never goes on for ever.</summary>
    private static bool IsFree(BaseAction action) => action is { ActionCost: <= 0 } and not (DeathAction or NoneAction or GridMoveAction);

    private static (Type Kind, int ID) KindOf(BaseAction action) => (action.GetType(), action.Shortcut?.ID ?? 0);

    /// <summary>To do nothing is always possible: it ends the turn, whose rest may be saved for the next one.</summary>
    /// <returns>False when earlier choices follow instead.</returns>
    private bool ChooseNothing(NoneAction action)
    {
        FinishedChoosing = true;
        owner.Battle.FreeChoices.Clear();
        if (!Tarv.Battle.IsActiveTime)
        {
            action.MakeFree();
            owner.Battle.UsedActionBar = owner.Battle.ActionBar;
            return true;
        }
        if (!Fired)
            DequeueNextAction();
        return false;
    }

    /// <summary>Hands on the next action that waits; false when there is none.</summary>
    public bool DequeueNextAction()
    {
        if (actionQueue.TryDequeue(out var action))
        {
            Fired = IsWaiting = true;
            owner.Battle.Defending = false;
            Tarv.Battle.Actions.Add(action);
            return true;
        }
        if (Tarv.Battle.IsActiveTime || FinishedChoosing || owner.Battle.UsedActionBar >= owner.Battle.ActionBar)
        {
            // A time bar fills again, and nothing of it is reserved any more.
            owner.Battle.UsedActionBar = Tarv.Battle.IsActiveTime ? 0 : owner.Battle.ActionBar;
            owner.Battle.ReceiveActionsPerTurn = true;
        }
        Fired = FinishAttackQueue = FinishedChoosing = IsWaiting = false;
        return false;
    }

    /// <summary>Asked for all actions but deaths and counter attacks.</summary>
    public bool AllowPerformingAction(bool isAutoAttack)
    {
        if (actionState != CombatantActionState.Available)
            return false;
        if (!Tarv.Battle.IsActiveTime)
            return true;
        var (system, bar) = (Tarv.BattleSystem.activeTime, owner.Battle.ActionBar);
        return bar >= owner.Battle.UsedActionBar && (FinishAttackQueue || isAutoAttack || system.useTimebarAction switch
        {
            UseTimebarAction.ActionBorder => bar >= system.actionBorder,
            UseTimebarAction.MaxTimebar => bar >= system.maxTimebar,
            _ => FinishedChoosing,
        });
    }

    /// <summary>Somebody has left the battle, and nothing that waits here is meant for him any more.</summary>
    public void RemoveTarget(Combatant target)
    {
        foreach (var action in (BaseAction[])[.. actionQueue, .. nextAction])
            if (action is TargetedAction)
                action.target?.Remove(target);
        if (owner.AI.RealTimeCounterTarget == target)
            owner.AI.RealTimeCounterTarget = null;
        owner.Battle.LastTargets.Remove(target);
    }

    /// <summary>What it has chosen was meant for those who are its friends now, and it is nobody's target for what others chose.</summary>
    public void ChangeSides()
    {
        nextAction.Clear();
        if (actionState == CombatantActionState.Available && (Fired || Count > 0))
        {
            DropQueue();
            Tarv.Battle.Actions.RemoveFromUser(owner);
        }
        // Those that follow the present one find new targets.
        foreach (var action in actionQueue)
            if (action is TargetedAction)
                action.CheckCanTarget();
        Tarv.Battle.SidesChanged();
        Tarv.Battle.Actions.ChangeSides(owner);
        // A spell that wins somebody over may still have to hurt him, or to bind him by a status effect.
        Tarv.Battle.Actions.RemoveTarget(owner, except: BattleEvent.RunningAction);
    }

    /// <summary>Its faction has made peace with that one.</summary>
    internal void Spare(int factionID)
    {
        foreach (var action in (BaseAction[])[.. actionQueue, .. nextAction])
            if (action is TargetedAction)
                action.Spare(factionID);
        if (owner.AI.RealTimeCounterTarget?.Group.FactionID == factionID)
            owner.AI.RealTimeCounterTarget = null;
        owner.Battle.LastTargets.RemoveAll(target => target.Group.FactionID == factionID);
    }

    private void DropQueue()
    {
        while (actionQueue.TryDequeue(out var action))
            action.Drop();
    }

    /// <summary>The queue has dropped the combatant's actions.</summary>
    public void Removed()
    {
        Fired = FinishAttackQueue = FinishedChoosing = IsWaiting = AutoAttacking = false;
        var state = owner.Battle;
        state.TurnState = CombatantTurnState.BeforeTurn;
        state.ReceiveActionsPerTurn = true;
        state.TurnValue = state.ActionBar = state.UsedActionBar = 0;
    }

    /// <summary>Another battle system takes over. It asks anew, and knows neither this one's costs nor what still waits for a time bar.</summary>
    public void LeaveSystem()
    {
        owner.EndBattleMenu(cancel: true);
        IsChoosing = false;
        DropQueue();
        // What the queue has goes on, and is all for this turn.
        var isFired = Fired;
        Removed();
        Fired = FinishedChoosing = IsWaiting = isFired;
    }

    #region Combos

    /// <summary>Those of all combatants, and its own.</summary>
    public void InitActionCombos()
    {
        actionCombos.Clear();
        if (!owner.Setting.replaceDefaultActionCombos)
            AddActionCombos(Tarv.BattleSettings.defaultActionCombo);
        AddActionCombos(owner.Setting.actionCombo);
    }

    private void AddActionCombos(int[] comboIDs)
    {
        foreach (var comboID in comboIDs)
            AddActionCombo(comboID);
    }

    public void AddActionCombo(int comboID)
    {
        if (!HasActionCombo(comboID))
            actionCombos.Add(new(comboID));
    }

    public void RemoveActionCombo(int comboID) => actionCombos.RemoveAll(combo => combo.ID == comboID);

    public bool HasActionCombo(int comboID) => actionCombos.Exists(combo => combo.ID == comboID);

    /// <summary>An action was performed: leads combos on, or back to their start.</summary>
    public void CheckActionCombos(BaseAction performedAction)
    {
        foreach (var combo in actionCombos)
            combo.CheckStageIncrease(performedAction);
    }

    public void ResetActionCombos()
    {
        foreach (var combo in actionCombos)
            combo.Reset();
    }

    #endregion
}
