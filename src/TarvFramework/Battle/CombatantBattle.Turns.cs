using Halden;

namespace TarvFramework;

// The start, the choices and the end of a combatant's turn, which are the same in all battle systems.
public partial class CombatantBattle
{
    /// <summary>Whether the combatant has nothing left to do in this turn.</summary>
    public bool CanEndTurn
    {
        get
        {
            var actions = owner.Actions;
            // In real-time battles, the combatant can always choose another action. A turn nevertheless ends after each action.
            return (Tarv.Battle.IsRealTime || !actions.CanChoose)
                && !actions.IsAsked && !actions.IsWaiting
                && actions.ActionState is CombatantActionState.Available or CombatantActionState.EndingAction
                && actions.Count == 0;
        }
    }

    /// <summary>Returns whether the combatant can still pay for an action of this cost in this turn. Always true in real-time battles.</summary>
    public bool CanUse(float actionCost)
    {
        var battle = Tarv.Battle;
        // Another member of the group has commanded this action. The combatant performs and pays for it in a later turn.
        if (owner.IsCommanded)
            return true;
        // In phase battles, the player can also aim with a key before picking a member.
        if (battle.IsTurnBased || battle.IsPhase)
            return (owner.Actions.IsAsked || owner.Actions.IsChoosing && battle.IsPhase && Tarv.BattleSystem.phase.CurrentFactionID == owner.Group.FactionID)
                && UsedActionBar + actionCost <= ActionBar;
        return !battle.IsActiveTime || UsedActionBar + actionCost <= Tarv.BattleSystem.activeTime.maxTimebar;
    }

    /// <param name="canPerform">Whether the combatant can act. Otherwise the turn only passes.</param>
    /// <returns>False if the battle is over, or if the combatant has died at the start of the turn, for example of poison.</returns>
    public bool InitNewTurn(bool canPerform = true)
    {
        if (Tarv.Battle.BattleEnd)
            return false;
        // The previous turn never ended, because its last action was cancelled. So the status
        // effects that act at the end of a turn do so now.
        if (EndsWithAction)
            owner.Status.CheckEffectsTurn(false);
        EndsWithAction = false;
        Turn++;
        GridMoveState = GridMoveState.Available;
        owner.MarkHUDUpdate();
        var canUseAgain = CountDownTurn();
        owner.Status.CheckEffectsTurn(true);
        if (canPerform)
            BeginTurn();
        else
            TurnState = CombatantTurnState.BeforeTurn;
        if (canUseAgain)
            owner.FireChanged();
        // Effects and bonuses at the start of a turn can kill.
        return !owner.CheckDeath();
    }

    /// <summary>
    /// Lets a turn pass in which the combatant can't act. The turn counts for all effects that last for a number of turns.
    /// </summary>
    public void PassTurn()
    {
        if (InitNewTurn(canPerform: false))
            owner.Status.CheckEffectsTurn(false);
    }

    private void BeginTurn()
    {
        TurnState = CombatantTurnState.InTurn;
        owner.Actions.IsWaiting = true;
        Defending = false;
        var battle = Tarv.Battle;
        battle.TransferPlayerControl(owner, reset: false);
        battle.AllowPlayerTurnControl(-1, owner, AllowTurnControl.Always);
        battle.TurnBonus(owner);
        InitGridMoveRange();
        if (Tarv.MenuSettings is { useTurnFlash: true, hudTurnFlash: { } flash })
            owner.HUDStartFade(flash);
    }

    /// <summary>
    /// Closes the combatant's menu and gives up the rest of the turn. Actions that were already chosen are still performed.
    /// </summary>
    /// <param name="isSilent">Whether the end of the turn shows no texts and starts no battle events.</param>
    public void EndTurnCommand(bool isSilent)
    {
        var battle = Tarv.Battle;
        var actions = owner.Actions;
        if (actions.EndBeforeChoosing())
            return;
        owner.EndBattleMenu(cancel: false);
        actions.IsChoosing = false;
        ActionTimeRunning = false;
        if (battle.Grid.IsAlive())
            Tarv.BattleSystem.gridSettings.CloseSelections(owner);
        // An event at the end of the turn can end the turn again. There is nothing left to give up then,
        // and another action would keep the battle from continuing after this event.
        if (!TimeBarRunning)
            return;
        if (battle.IsTurnBased || battle.IsPhase)
        {
            actions.FinishedChoosing = true;
            actions.Add(new NoneAction(owner, isSilent));
            UsedActionBar = ActionBar;
        }
        else if (battle.IsActiveTime)
        {
            actions.FinishedChoosing = true;
            // The battle is about to carry out the combatant's action. The turn ends together with that action.
            if (actions.Fired)
                return;
            if (actions.Count == 0)
                actions.Add(new NoneAction(owner, isSilent));
            else
                actions.DequeueNextAction();
        }
        else if (battle.IsRealTime)
            actions.Add(new NoneAction(owner, isSilent));
    }

    /// <summary>
    /// Makes the turn end together with the combatant's current action, unless the combatant can still choose another action. Called when
    /// the battle continues without waiting for the current action.
    /// </summary>
    public void EndTurnLater() => EndsWithAction |= InBattle && TurnState == CombatantTurnState.InTurn && IsActing
        && (owner.Actions.FinishedChoosing || !Tarv.Battle.CanChoose(owner));

    public bool IsActing => owner.Actions.ActionState is CombatantActionState.InAction or CombatantActionState.Casting;

    /// <param name="callback">Called when the turn is over, including any events that run at its end.</param>
    public void EndTurn(Notify callback)
    {
        EndsWithAction = false;
        ActionTimeRunning = false;
        // The time bar doesn't fill while the events at the end of the turn run.
        TimeBarRunning = false;
        ReceiveActionsPerTurn |= owner.Actions.FinishedChoosing;
        owner.Actions.FinishedChoosing = false;
        // An action can end after the battle is over. In that case, status effects such as poison no longer act on the action's user.
        if (!Tarv.Battle.BattleEnd)
            owner.Status.CheckEffectsTurn(false);
        Tarv.Battle.AllowPlayerTurnControl(1, owner, AllowTurnControl.Always);
        Tarv.Battle.TransferPlayerControl(owner, reset: true);
        if (owner.TurnEndEvents is var events && events.HasEvent(owner))
            events.StartEvent(owner, () => EndTurnOnGrid(callback));
        else
            EndTurnOnGrid(callback);
    }

    /// <summary>
    /// Whether the combatant's turn is ending, for example while events run at its end. If the battle ends during these events, neither the
    /// field nor the next battle takes the turn for one of its own.
    /// </summary>
    private bool IsTurnEnding => InBattle && !TimeBarRunning;

    private void EndTurnOnGrid(Notify callback)
    {
        if (!IsTurnEnding || !Tarv.Battle.IsBattleRunning || !Tarv.Battle.Grid.IsAlive() || !owner.GridCell.IsAlive())
            Complete();
        else if (Tarv.Battle.System!.gridTurnEndOrientation)
            ChooseGridOrientation(RunCellEvents, canCancel: true);
        else
            RunCellEvents();

        void RunCellEvents()
        {
            if (IsTurnEnding && Tarv.Battle.IsBattleRunning && owner.GridCell.Alive() is { HasEvents: true } cell
                && new GridCellEventHandler(cell, GridCellEventStartType.EndTurn) is { HasEvents: true } events)
                events.Start(owner, Complete);
            else
                Complete();
        }

        void Complete()
        {
            if (IsTurnEnding)
                TurnState = CombatantTurnState.AfterTurn;
            TimeBarRunning = true;
            callback();
        }
    }

    /// <summary>
    /// Lets the player choose where the combatant looks on the battle grid. A combatant whom an AI controls turns to an enemy instead.
    /// </summary>
    public void ChooseGridOrientation(Notify callback, bool canCancel)
    {
        if (Tarv.Battle.Grid.IsAlive() && GridFacingChoices.CanChoose(owner))
        {
            Tarv.BattleSystem.gridSettings.ChooseFacing(owner, callback, canCancel);
            return;
        }
        if (owner is { Dead: false, Status: { StopMove: false, StopMovement: false } } && owner.IsAIControlled()
            && GetOrientationTarget()?.SpawnedObject.Alive() is { } target)
            BattleGridHelper.RotateToPosition(owner, target.Transform.Position);
        callback();
    }

    private Combatant? GetOrientationTarget()
    {
        if (owner.Setting.attackLastTarget && lastTargets.Count > 0
            && TargetHelper.GetNearestTarget(owner, lastTargets, Consider.No) is { } last)
            return last;
        var enemies = Tarv.Game.Combatants.Get(owner, addPlayerGroup: true, Range.Battle, isEnemy: Consider.Yes, isDead: Consider.No, inBattle: Consider.Yes);
        return (owner.Setting.aiNearestTarget ? TargetHelper.GetNearestTarget(owner, enemies, Consider.No) : null)
            ?? TargetHelper.GetRandomTarget(enemies, Consider.No);
    }

    /// <summary>
    /// Counts down the time that the combatant has left for this turn. When it is up, a combatant who is still choosing
    /// gives up the rest of the turn.
    /// </summary>
    public void TickActionTime()
    {
        if (!Tarv.Battle.CanDecreaseActionTime(owner))
            return;
        var left = ActionTime - Tarv.Core.GUITimeDelta;
        ActionTime = left;
        if (left >= 0)
            return;
        ActionTimeRunning = false;
        ReceiveActionsPerTurn = true;
        if (owner.Actions.IsChoosing)
            EndTurnCommand(isSilent: true);
    }

    /// <summary>
    /// Sets how long the combatant has for a new turn, in real seconds. If <paramref name="keepUnusedTime"/> is true,
    /// adds the time that was left at the end of the last turn.
    /// </summary>
    public void InitActionTime(float time, bool keepUnusedTime)
    {
        // The setter of ActionTime only raises the maximum, so the maximum of the last turn has to be cleared first.
        ActionTimeMax = 0;
        ActionTime = keepUnusedTime ? ActionTime + time : time;
    }

    public void InitGridMoveRange()
    {
        var setting = owner.Setting;
        var own = setting.ownGridMoveRange ? setting.gridMoveRange : null;
        var range = (own ?? Tarv.BattleSystem.gridSettings.moveCommand.moveRange).GetValue(owner, owner);
        GridMoveRangeMax = range + owner.Status.GetGridMoveRangeBonus();
        GridMoveRange = GridMoveRangeMax;
        owner.MarkHUDUpdate();
    }
}
