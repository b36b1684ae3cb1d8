using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// How the combatant comes to an action.
public partial class CombatantActions
{
    /// <summary>What it has to do before it may choose freely.</summary>
    private readonly List<BaseAction> nextAction = [];

    /// <summary>The next choice is the first of its turn.</summary>
    private bool firstAction;

    /// <summary>The player was asked for a move on the grid before anything else.</summary>
    private bool beganWithMove;

    /// <summary>Events at the start of its turn run, also when it can't choose any more.</summary>
    private bool hasTurnEvents;

    /// <summary>The AI was asked last; else the player.</summary>
    private bool isAIAsked;

    /// <summary>It has been asked for an action and will still answer.</summary>
    internal bool IsDeciding => isChoosingAction || IsPreChoosing || hasTurnEvents;

    public bool CanChoose =>
        !owner.Dead && !FinishedChoosing && !IsPreChoosing && !isChoosingAction
        && (actionState == CombatantActionState.Available || AutoAttacking)
        && !owner.Status.StopMove && Tarv.Battle.CanChoose(owner);

    /// <param name="newTurn">Its turn begins first, with all that belongs to that.</param>
    /// <param name="autoCallMenu">Opens the battle menu of a combatant that the player controls.</param>
    public void Choose(bool newTurn, bool autoCallMenu)
    {
        BeginPreChoosing();
        Tarv.Battle.FireLatestTurn(owner);
        // Kept over the events of the turn's start, after which this is called without it.
        firstAction |= newTurn;
        if (!newTurn || !StartTurnEvents(() => Choose(newTurn: false, autoCallMenu)))
            GoOn(newTurn, () => ChooseNow(autoCallMenu));
    }

    /// <summary>Where one can always choose. Who has closed the menu without a choice goes on with the turn that had begun.</summary>
    public void CallMenu() => Choose(newTurn: Fired || owner.Battle.TurnState != CombatantTurnState.InTurn, autoCallMenu: true);

    /// <summary>Lets the AI choose, whoever controls the combatant.</summary>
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

    /// <summary>Who dies before it has chosen, or whose turn was ended already, ends its turn instead.</summary>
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
    /// Ends the turn while the events at its start still run. It begins after them all the same, with all that belongs to a
    /// turn, and is over at once.
    /// </summary>
    /// <returns>False when no such event runs.</returns>
    public bool EndBeforeChoosing()
    {
        if (!IsPreChoosing || !hasTurnEvents)
            return false;
        return FinishedChoosing = true;
    }

    /// <summary>
    /// Events and status effects can hand a combatant to the player or to its AI while the other one was asked, and what was
    /// begun outside the menu can end without a choice. Nobody would ever answer then.
    /// </summary>
    private void AskAnewIfNobodyDecides()
    {
        if (Tarv.Battle.System is not { } system)
            return;
        // Whoever has a menu, or waits for it, keeps it until it has chosen, unless it was won over to another group.
        if (Tarv.Battle.IsMenuUser(owner))
        {
            if (!owner.IsPlayerControlled())
                owner.EndBattleMenu(cancel: true);
            else if (owner.Status.StopMove)
                LoseChoice(system);
        }
        else if (owner.IsAIControlled() ? owner.AI.DecisionTime <= 0 : isAIAsked || system.CallsMenus)
            system.AskAnew(owner);
    }

    /// <summary>Nothing in the menu could be used, and the battle would wait for it.</summary>
    private void LoseChoice(BaseBattle system)
    {
        if (owner.IsCommanded || Tarv.Battle.IsRealTime)
            owner.EndBattleMenu(cancel: true);
        else
            system.AskAnew(owner);
    }

    private void AskAI()
    {
        IsChoosing = true;
        Add(owner.AI.GetAction(TargetHelper.GetNear(owner, Consider.No), TargetHelper.GetNear(owner, Consider.Yes)));
    }

    /// <summary>Runs the events with which its turn begins. At their end the turn itself begins.</summary>
    /// <returns>False when there are none.</returns>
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
            // Who has died or left meanwhile, or whose battle is over, has nothing to choose any more.
            if (IsPreChoosing && Tarv.Battle.IsBattleRunning)
                GoOn(newTurn: true, choose);
        }
    }

    private void ChooseNow(bool autoCallMenu)
    {
        IsChoosing = true;
        var isAI = isAIAsked = owner.IsAIControlled();
        // An AI that still thinks comes back by itself.
        if (isAI && owner.AI.DecisionTime > 0 || MovesOnGridFirst(isAI, autoCallMenu))
            return;
        // In real time it may choose again while its last action waits for a target to come near.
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

    /// <summary>On a battle grid the player may be asked for a move before anything else.</summary>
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

    /// <summary>The player has left the choice of a move on the grid.</summary>
    /// <returns>False where he may go on choosing; else the combatant does what it was forced to.</returns>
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

    /// <summary>What status effects or somebody else want of it; none when it is free to choose.</summary>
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
            // Refused, it would be forced again in each frame.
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

    /// <summary>Forces what the next choice will be.</summary>
    public void AddNextAction(BaseAction? action, NextBattleActionChange actionChange)
    {
        if (action == null)
            return;
        if (actionChange == NextBattleActionChange.Set)
            nextAction.Clear();
        nextAction.Insert(actionChange == NextBattleActionChange.First ? 0 : nextAction.Count, action);
    }

    /// <summary>Marks the cell of the combatant while it chooses.</summary>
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

    /// <summary>Who is pushed away while he chooses takes his mark along.</summary>
    internal void FollowOnGrid()
    {
        if (markedCell != null)
            SelectingGridHighlight(true);
    }
}
