using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// How the combatant chooses an action.
public partial class CombatantActions
{
    /// <summary>Actions that the combatant is forced to perform before choosing freely again.</summary>
    private readonly List<BaseAction> nextAction = [];

    /// <summary>Whether the next choice is the first one of the combatant's turn.</summary>
    private bool firstAction;

    /// <summary>Whether the player was asked to move the combatant on the grid before choosing an action.</summary>
    private bool beganWithMove;

    /// <summary>
    /// Whether events at the start of the combatant's turn are running. They continue even if the combatant can't choose any more.
    /// </summary>
    private bool hasTurnEvents;

    /// <summary>Whether the last request for an action went to the AI, instead of the player.</summary>
    private bool isAIAsked;

    /// <summary>
    /// Whether the combatant was asked for an action and hasn't chosen one yet, or events at the start of the turn are still running.
    /// </summary>
    internal bool IsDeciding => isChoosingAction || IsPreChoosing || hasTurnEvents;

    public bool CanChoose =>
        !owner.Dead && !FinishedChoosing && !IsPreChoosing && !isChoosingAction
        && (actionState == CombatantActionState.Available || AutoAttacking)
        && !owner.Status.StopMove && Tarv.Battle.CanChoose(owner);

    /// <summary>Asks the player or the AI for the combatant's next action.</summary>
    /// <param name="newTurn">Whether to begin the combatant's turn before the choice, with the turn's events and bonuses.</param>
    /// <param name="autoCallMenu">Whether to open the battle menu, if the player controls the combatant.</param>
    public void Choose(bool newTurn, bool autoCallMenu)
    {
        BeginPreChoosing();
        Tarv.Battle.FireLatestTurn(owner);
        // Keeps the field true if it was already set. After events at the start of the turn, this method
        // is called again, and newTurn is false then.
        firstAction |= newTurn;
        if (!newTurn || !StartTurnEvents(() => Choose(newTurn: false, autoCallMenu)))
            GoOn(newTurn, () => ChooseNow(autoCallMenu));
    }

    /// <summary>
    /// Opens the battle menu at the player's request. Begins a new turn if none is running. If the combatant is still busy with
    /// an earlier action, the new choice also begins a new turn.
    /// </summary>
    public void CallMenu() => Choose(newTurn: Fired || owner.Battle.TurnState != CombatantTurnState.InTurn, autoCallMenu: true);

    /// <summary>Lets the AI choose the combatant's action, even if the player controls the combatant.</summary>
    public void ChooseAuto(bool newTurn)
    {
        BeginPreChoosing();
        if (!newTurn || !StartTurnEvents(() => ChooseAuto(newTurn: false)))
            GoOn(newTurn, AskAI);
    }

    private void BeginPreChoosing()
    {
        Tarv.Battle.AddChoosingCombatant(owner);
        IsPreChoosing = true;
    }

    /// <summary>
    /// Begins the turn, if it is a new one, and calls <paramref name="next"/> to continue the choice. If the combatant has died or must not
    /// choose any more, ends the turn instead.
    /// </summary>
    private void GoOn(bool newTurn, Notify next)
    {
        var lives = newTurn ? owner.Battle.InitNewTurn() : !owner.CheckDeath();
        if (lives && !owner.Dead && !FinishedChoosing)
        {
            next();
            return;
        }
        IsPreChoosing = false;
        owner.Battle.EndTurnCommand(isSilent: FinishedChoosing);
    }

    /// <summary>
    /// If events at the start of the turn are still running, lets the turn end right after them, without the choice of an action.
    /// </summary>
    /// <returns>False if no such events are running. The caller then has to end the turn itself.</returns>
    public bool EndBeforeChoosing()
    {
        if (!IsPreChoosing || !hasTurnEvents)
            return false;
        return FinishedChoosing = true;
    }

    /// <summary>
    /// Asks again for the combatant's next action if nobody is choosing it, for example because the AI has taken over from the player.
    /// </summary>
    private void AskAnewIfNobodyDecides()
    {
        if (Tarv.Battle.System is not { } system)
            return;
        // A combatant whose battle menu is open, or will open soon, isn't asked again, since the player chooses the action there.
        if (Tarv.Battle.IsMenuUser(owner))
        {
            if (!owner.IsPlayerControlled())
                owner.EndBattleMenu(cancel: true);
            else if (owner.Status.StopMove)
                LoseChoice(system);
        }
        else if (owner.IsAIControlled() ? owner.AI.DecisionTime <= 0 : isAIAsked || system.CallsMenus || !IsAsked)
            system.AskAnew(owner);
    }

    /// <summary>Ends the choice of a combatant who can't act any more. Otherwise the battle would wait forever.</summary>
    private void LoseChoice(BaseBattle system)
    {
        if (owner.IsCommanded || !IsAsked || Tarv.Battle.IsRealTime)
            owner.EndBattleMenu(cancel: true);
        else
            system.AskAnew(owner);
    }

    private void AskAI()
    {
        IsChoosing = IsAsked = true;
        Add(owner.AI.GetAction(TargetHelper.GetNear(owner, Consider.No), TargetHelper.GetNear(owner, Consider.Yes)));
    }

    /// <summary>
    /// Starts the events that come before the combatant's turn. Then begins the turn and calls <paramref name="choose"/>.
    /// </summary>
    /// <returns>False if there are no such events. The caller then has to begin the turn itself.</returns>
    private bool StartTurnEvents(Notify choose)
    {
        if (!Tarv.Battle.IsBattleRunning)
            return false;
        if (Tarv.Battle.Grid.IsAlive() && owner.GridCell.Alive() is { HasEvents: true } cell)
        {
            var events = new GridCellEventHandler(cell, GridCellEventStartType.StartTurn);
            if (!events.HasEvents)
                return false;
            hasTurnEvents = true;
            events.Start(owner, Finished);
            return true;
        }
        if (!owner.TurnStartEvents.HasEvent(owner))
            return false;
        hasTurnEvents = true;
        owner.TurnStartEvents.StartEvent(owner, Finished);
        return true;

        void Finished()
        {
            hasTurnEvents = false;
            // The combatant may have died or left meanwhile, or the battle may be over. Then there is nothing left to choose.
            if (IsPreChoosing && Tarv.Battle.IsBattleRunning)
                GoOn(newTurn: true, choose);
        }
    }

    private void ChooseNow(bool autoCallMenu)
    {
        IsChoosing = IsAsked = true;
        var isAI = isAIAsked = owner.IsAIControlled();
        // An AI that still needs time for its decision chooses later.
        if (isAI && owner.AI.DecisionTime > 0 || MovesOnGridFirst(isAI, autoCallMenu))
            return;
        // In real time, the AI can choose again while its last action is still waiting for the target to come into range. The new choice replaces
        // that action.
        if (isAI && Tarv.Battle.IsRealTime)
            Tarv.Battle.Actions.ReplaceWaiting(owner);
        var allies = Near(Consider.No, Consider.Yes);
        var enemies = Near(Consider.Yes, Consider.Yes);
        if (GetForcedAction(isAI, allies, enemies) is { } forced)
            Add(forced);
        else if (isAI)
            Add(owner.AI.GetAction(allies, enemies));
        else if (owner.IsPlayerControlled())
        {
            Tarv.Battle.ResetCursorOverCombatant();
            if (autoCallMenu)
                owner.ShowBattleMenu();
        }
        else
            owner.Battle.EndTurnCommand(isSilent: false);
    }

    /// <summary>
    /// Asks the player to move the combatant on the battle grid before choosing an action, if <see cref="BaseBattle.playerAutoGridMove"/>
    /// demands it and a move is possible. Returns whether the player was asked.
    /// </summary>
    private bool MovesOnGridFirst(bool isAI, bool autoCallMenu)
    {
        var isFirst = firstAction;
        firstAction = beganWithMove = false;
        if (isAI || !Tarv.Battle.IsBattleRunning || !Tarv.Battle.Grid.IsAlive() || !owner.IsPlayerControlled()
            || Tarv.Battle.System!.playerAutoGridMove is var wanted && wanted != AutoGridMoveType.Always && !(wanted == AutoGridMoveType.FirstAction && isFirst)
            || owner.Battle.GridMoveRange <= 0 || owner.Status.StopMove || owner.Status.StopMovement
            || owner.Battle.GridMoveState != GridMoveState.Available || owner.BattleMenu is not { } menu)
            return false;
        beganWithMove = true;
        menu.StartGridMoveSelection(null, autoCallMenu);
        return true;
    }

    /// <summary>
    /// Called when the player has cancelled a move on the grid. If the player was asked for this move before choosing an action, a
    /// forced action may still be due. This method then adds it.
    /// </summary>
    /// <returns>Whether a forced action was added. If not, the player can keep choosing.</returns>
    internal bool IsForcedAfterMove()
    {
        if (!beganWithMove)
            return false;
        beganWithMove = false;
        if (GetForcedAction(isAI: false, Near(Consider.No, Consider.Yes), Near(Consider.Yes, Consider.Yes)) is not { } forced)
            return false;
        Add(forced);
        return true;
    }

    internal List<Combatant> Near(Consider isEnemy, Consider inBattle) =>
        Tarv.Game.Combatants.Get(owner, addPlayerGroup: true, Range.Battle, isEnemy, inBattle: inBattle);

    /// <summary>
    /// Returns the action that the combatant is forced to perform; null if the choice is free. If the action comes from
    /// <see cref="nextAction"/>, it is removed from there.
    /// </summary>
    private BaseAction? GetForcedAction(bool isAI, List<Combatant> allies, List<Combatant> enemies)
    {
        var status = owner.Status;
        if (status.StopMove)
            return new NoneAction(owner);
        if (status.AutoAttack || status.AttackAllies)
        {
            if (status.BlockAttack || status.AutoAttack && enemies.Count == 0 || status.AttackAllies && allies.Count == 0
                || owner.Abilities.GetBaseAttack(owner.Abilities.AttackIndex) is not { } ability)
                return new NoneAction(owner);
            if (isAI)
                owner.AI.RealTimeTimeout = owner.Setting.aiTimeout;
            var attack = new AbilityAction(owner, ability);
            // An attack that can't be used is replaced by doing nothing. Otherwise it would be forced again every frame.
            if (!owner.Battle.CanUse(attack.ActionCost) || IsEndless(attack))
                return new NoneAction(owner);
            attack.AutoTarget(owner.Battle.LastTargets, allies, enemies);
            return attack;
        }
        if (nextAction.Count == 0)
            return null;
        var next = nextAction[0];
        nextAction.RemoveAt(0);
        return next;
    }

    /// <summary>Adds an action that the combatant has to perform instead of choosing one. Does nothing if the action is null.</summary>
    public void AddNextAction(BaseAction? action, NextBattleActionChange actionChange)
    {
        if (action == null)
            return;
        if (actionChange == NextBattleActionChange.Set)
            DropNext();
        nextAction.Insert(actionChange == NextBattleActionChange.First ? 0 : nextAction.Count, action);
    }

    /// <summary>Drops the actions that the combatant would have had to perform next. Otherwise their moves would keep cells reserved.</summary>
    private void DropNext()
    {
        foreach (var action in nextAction)
            action.Drop();
        nextAction.Clear();
    }

    /// <summary>
    /// Highlights the combatant's grid cell if <paramref name="doHighlight"/> is true and the combatant is choosing
    /// an action. Removes the highlight in all other cases.
    /// </summary>
    public void SelectingGridHighlight(bool doHighlight)
    {
        var cell = doHighlight && isChoosingAction && Tarv.Battle.Grid.IsAlive() ? owner.GridCell.Alive() : null;
        if (cell == markedCell?.Cell)
            return;
        markedCell?.Cell.Alive()?.StopHighlight(markedCell.Value.Type);
        markedCell = null;
        if (cell == null)
            return;
        var highlights = Tarv.BattleSystem.gridHighlights;
        var (type, setting) = owner.IsPlayerControlled() ? (GridHighlightType.SelectingPlayer, highlights.selectingPlayerHighlight)
            : owner.IsEnemy(Tarv.Game.ActiveGroup.Leader) ? (GridHighlightType.SelectingEnemy, highlights.selectingEnemyHighlight)
            : (GridHighlightType.SelectingAlly, highlights.selectingAllyHighlight);
        if (!setting.enable)
            return;
        cell.Highlight(type);
        markedCell = (cell, type);
    }

    /// <summary>
    /// Moves the combatant's highlight to the cell where the combatant stands now, for example after a
    /// push. Does nothing if there is no highlight.
    /// </summary>
    internal void FollowOnGrid()
    {
        if (markedCell != null)
            SelectingGridHighlight(true);
    }
}
