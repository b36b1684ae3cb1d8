using System;
using System.Collections.Generic;

namespace TarvFramework;

// Puts the actions that the combatant has chosen into the battle's queue, and manages the combatant's action combos.
public partial class CombatantActions
{
    private readonly List<ActionCombo> actionCombos = [];

    /// <summary>
    /// Whether a combo is looking for a replacement for an action. An action that is added meanwhile goes to <see cref="addedMeanwhile"/>,
    /// not to the queue.
    /// </summary>
    private bool isReplacing;

    /// <summary>
    /// An action that was added while a combo was looking for a replacement for the chosen action. If the combo finds
    /// no other action, this one replaces the chosen action.
    /// </summary>
    private BaseAction? addedMeanwhile;

    /// <summary>
    /// Passes the combatant's chosen action to the battle's queue, immediately or when the time bar is full
    /// enough. Drops the action if it is impossible.
    /// </summary>
    /// <param name="action">The chosen action; null if the combatant has chosen none.</param>
    /// <param name="newTurn">Whether to begin a new turn for the action; null to begin one only if necessary, for example because
    /// the player has used a shortcut between two turns.</param>
    public void Add(BaseAction? action, bool? newTurn = null)
    {
        if (isReplacing)
        {
            addedMeanwhile = action;
            return;
        }
        if ((IsOpening(action) || (newTurn ?? BeginsTurn(action))) && !owner.Battle.InitNewTurn())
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
        // The menu has to be closed before IsChoosing is reset, since it closes only while the combatant is choosing.
        owner.EndBattleMenu(cancel: false);
        IsChoosing = false;
        // Only one move on the grid is possible in each turn. The player may have chosen a second one while the first was still waiting.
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
    /// Returns whether the action comes from an event at the start of the combatant's turn. Such an action
    /// begins the turn. Otherwise the battle would start the same event again after the action.
    /// </summary>
    private bool IsOpening(BaseAction? action) => hasTurnEvents && IsPreChoosing && !owner.Dead && action is { IsBesideTurn: false };

    /// <summary>
    /// Returns whether a new turn has to begin for the action. This can be necessary if the player used a shortcut
    /// before the combatant was asked to choose an action.
    /// </summary>
    private bool BeginsTurn(BaseAction? action)
    {
        if (action is not { IsBesideTurn: false } || IsAsked || IsPreChoosing || !CanAct(action))
            return false;
        if (Tarv.Battle.IsRealTime)
            return Fired || owner.Battle.TurnState != CombatantTurnState.InTurn;
        // While events at the end of a turn run, the last action still counts as fired. The new one belongs to the next turn.
        var isEnding = !owner.Battle.TimeBarRunning;
        // In phase battles, this is only necessary if the player has aimed with a member before picking one. Such
        // a member is choosing without having been asked.
        return (Tarv.Battle.IsActiveTime || Tarv.Battle.IsPhase && IsChoosing)
            && Count == 0 && (isEnding || !Fired && owner.Battle.TurnState != CombatantTurnState.InTurn);
    }

    /// <summary>
    /// Adds an automatic attack, which happens beside the combatant's turn: it doesn't interrupt a choice,
    /// costs nothing, and doesn't wait for the time bar.
    /// </summary>
    private static void AddBesideTurn(BaseAction action)
    {
        action.autoAttackFlag = true;
        Tarv.Battle.Actions.Add(action);
    }

    /// <summary>
    /// Returns whether the combatant can perform the action. In a battle, a dead combatant can only perform the death
    /// action, which shows the death.
    /// </summary>
    private bool CanAct(BaseAction action) => !owner.Dead || action.IsType(ActionType.Death) || Tarv.Battle.System == null;

    /// <summary>
    /// Drops an action that isn't possible, and notifies the battle system. The combatant can
    /// choose again, unless another action is waiting.
    /// </summary>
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
                {
                    replacement.endsNoTurn = action.endsNoTurn;
                    return replacement;
                }
            return action;
        }
        finally
        {
            isReplacing = false;
        }
    }

    /// <summary>
    /// Returns and forgets the action that was added while a combo was looking for a replacement action; null if there is none.
    /// </summary>
    internal BaseAction? TakeAddedMeanwhile()
    {
        var action = addedMeanwhile;
        addedMeanwhile = null;
        return action;
    }

    /// <summary>
    /// Reserves the part of the turn or time bar that the action costs, so that the combatant can't spend it on another action.
    /// </summary>
    /// <returns>False if the combatant can't choose the action now, for example because too little
    /// of the turn is left for the action.</returns>
    private bool ReserveCost(BaseAction action)
    {
        var (battle, state) = (Tarv.Battle, owner.Battle);
        if (owner.Dead || battle.System == null)
            return true;
        // The time bar fills again only after the last of the chosen actions, so until then the combatant can't pay for another one.
        if (FinishAttackQueue)
            return false;
        (action as AbilityAction)?.ChooseCounter();
        if (battle.IsRealTime)
            return true;
        // An event at the end of the turn can add this action, but there is nothing left to give up then. The turn would end again and again.
        if (action is NoneAction && !state.TimeBarRunning && !battle.IsActiveTime)
            return false;
        var used = state.UsedActionBar + action.ActionCost;
        var fits = !battle.IsActiveTime ? used <= state.ActionBar
            : Tarv.BattleSystem.activeTime is { multiChoice: true } system ? used <= system.maxTimebar : state.UsedActionBar == 0;
        if (!fits && !action.IsType(ActionType.CounterAttack))
            return action is NoneAction nothing && ChooseNothing(nothing);
        // A counter attack can cost more than is left of the action bar. If the settings allow only one action per time bar, any other
        // action can too. Such an action reserves only the rest of the bar. If it reserved its whole cost, it would wait forever.
        state.UsedActionBar = Math.Min(used, battle.IsActiveTime ? Tarv.BattleSystem.activeTime.maxTimebar : state.ActionBar);
        if (IsFree(action))
            state.FreeChoices.Add(KindOf(action));
        else
            state.FreeChoices.Clear();
        // The choice ends here if a full time bar allows only one action. It also ends after a DeathAction or a free
        // NoneAction, since these could be repeated endlessly.
        FinishedChoosing |= battle.IsActiveTime && !Tarv.BattleSystem.activeTime.multiChoice || action is DeathAction or NoneAction { ActionCost: <= 0 };
        return true;
    }

    /// <summary>
    /// Returns whether the combatant would repeat a free action without a paid one in between; always false in real-time battles. Callers
    /// refuse such an action, since an AI might repeat it endlessly.
    /// </summary>
    internal bool IsEndless(BaseAction action) =>
        IsFree(action) && !Tarv.Battle.IsRealTime && owner.Battle.FreeChoices.Contains(KindOf(action));

    /// <summary>
    /// Returns whether the action uses up no part of the combatant's turn, so that it could be repeated without end. Always false for
    /// deaths, moves on the grid and doing nothing, which have limits of their own.
    /// </summary>
    private static bool IsFree(BaseAction action) => action is { ActionCost: <= 0 } and not (DeathAction or NoneAction or GridMoveAction);

    private static (Type Kind, int ID) KindOf(BaseAction action) => (action.GetType(), action.Shortcut?.ID ?? 0);

    /// <summary>
    /// Lets the combatant do nothing for the rest of the turn, which is always possible. Depending on the settings, unused actions are
    /// added to the next turn.
    /// </summary>
    /// <returns>Whether the action goes to the battle's queue. False in active-time battles, where the actions that were chosen before are
    /// performed instead.</returns>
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

    /// <summary>
    /// Passes the combatant's next waiting action to the battle's queue. If there is none, returns false and marks the combatant as no
    /// longer busy.
    /// </summary>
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
            // In active-time battles, the time bar fills up again. In other battles, the whole bar counts as used up until the next turn.
            owner.Battle.UsedActionBar = Tarv.Battle.IsActiveTime ? 0 : owner.Battle.ActionBar;
            owner.Battle.ReceiveActionsPerTurn = true;
        }
        Fired = FinishAttackQueue = FinishedChoosing = IsWaiting = false;
        return false;
    }

    /// <summary>
    /// Returns whether the combatant can begin a queued action now. The combatant has to be free and, in active-time battles, the time bar
    /// has to be full enough. Deaths and counter attacks begin without this check.
    /// </summary>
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

    /// <summary>Removes a target from this combatant's waiting actions, for example because the target has left the battle.</summary>
    public void RemoveTarget(Combatant target)
    {
        foreach (var action in (BaseAction[])[.. actionQueue, .. nextAction])
            if (action is TargetedAction)
                action.target?.Remove(target);
        if (owner.AI.RealTimeCounterTarget == target)
            owner.AI.RealTimeCounterTarget = null;
        owner.Battle.LastTargets.Remove(target);
    }

    /// <summary>
    /// Called when the combatant has changed sides. Corrects or drops the combatant's waiting actions, and those of
    /// others who aim at the combatant.
    /// </summary>
    public void ChangeSides()
    {
        DropNext();
        if (actionState == CombatantActionState.Available && (Fired || Count > 0))
        {
            DropQueue();
            Tarv.Battle.Actions.RemoveFromUser(owner);
        }
        // If the combatant is acting, waiting actions stay, but lose targets that no longer fit. New targets are chosen when the actions are
        // performed.
        foreach (var action in actionQueue)
            if (action is TargetedAction)
                action.CheckCanTarget();
        Tarv.Battle.SidesChanged();
        Tarv.Battle.Actions.ChangeSides(owner);
        // The action that is running keeps its target. It may be the spell that has just won the combatant over, and
        // still has to do damage.
        Tarv.Battle.Actions.RemoveTarget(owner, except: BattleEvent.RunningAction);
    }

    /// <summary>
    /// Called when the combatant's faction has made peace with another one. The combatant's
    /// actions no longer aim at members of that faction.
    /// </summary>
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

    /// <summary>
    /// Called when the battle's queue has dropped the combatant's actions. Resets the turn, so that the combatant can choose again.
    /// </summary>
    public void Removed()
    {
        Fired = FinishAttackQueue = FinishedChoosing = IsWaiting = AutoAttacking = false;
        var state = owner.Battle;
        state.TurnState = CombatantTurnState.BeforeTurn;
        state.ReceiveActionsPerTurn = true;
        state.TurnValue = state.ActionBar = state.UsedActionBar = 0;
    }

    /// <summary>
    /// Called when another battle system takes over and asks for a new action. Drops the waiting actions and resets the combatant's turn.
    /// </summary>
    public void LeaveSystem()
    {
        owner.EndBattleMenu(cancel: true);
        IsChoosing = false;
        DropQueue();
        // If an action of the combatant is already in the battle's queue, that action is still performed. The
        // combatant must not choose another one in this turn.
        var isFired = Fired;
        Removed();
        Fired = FinishedChoosing = IsWaiting = isFired;
    }

    #region Combos

    /// <summary>
    /// Gives the combatant the default combos, unless the definition replaces them. Then adds the definition's own combos.
    /// </summary>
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

    /// <summary>
    /// Called when the combatant has performed an action. Combos that expect this action move on to their next stage. All others go back to
    /// their first.
    /// </summary>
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
