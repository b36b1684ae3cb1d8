using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The base class of the battle systems with turns. Combatants choose their actions one after the other, and
/// each turn allows only a limited number of actions.
/// </summary>
public abstract class TurnBattle : PacedBattle
{
    [TarvEditorHelp("Actions Settings")] public ActionsPerTurnSettings actionsPerTurn = new();

    /// <summary>The combatant who was asked for an action and hasn't chosen one yet.</summary>
    private Combatant? asked;

    /// <summary>
    /// The frame in which <see cref="GetNextAction"/> was called; −1 if no call is waiting. The call takes effect one frame later.
    /// </summary>
    private int fetchedSince = -1;

    /// <summary>
    /// Whether the battle seemed to be decided in the last frame, so that nobody could choose. If the battle
    /// continues after all, choosing has to start again.
    /// </summary>
    private bool isHeld;

    /// <summary>The combatants whose turns still have to end. They end one after the other.</summary>
    private readonly List<Combatant> ending = [];

    /// <summary>The combatant whose turn is ending; null for none. The turn has ended when the last of its events is over.</summary>
    private Combatant? endsTurn;

    /// <summary>Called when all turns in <see cref="ending"/> have ended; null if no turns are ending.</summary>
    private Action? afterTurns;

    /// <summary>Continues the battle. Called when the last death of a turn has been shown; null if no deaths are being shown.</summary>
    private Action? afterDeaths;

    /// <summary>Whether chosen actions are performed now. Otherwise they wait until all combatants have chosen.</summary>
    protected abstract bool IsPerforming { get; }

    public override Combatant? SelectingCombatant { get; set; }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        actionsPerTurn.ReadOlder(data);
    }

    public override bool CanChoose(Combatant combatant) =>
        combatant.Battle.UsedActionBar < combatant.Battle.ActionBar && actionTime.HasTime(combatant);

    public override float GetDefendActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownDefendCost, actionsPerTurn.defendCostSetting);

    public override float GetEscapeActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownEscapeCost, actionsPerTurn.escapeCostSetting);

    public override float GetNoneActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownNoneCost, actionsPerTurn.noneCostSetting);

    public override float GetChangeMemberActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownChangeMemberCost, actionsPerTurn.changeMemberCostSetting);

    public override float GetGridMoveActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownGridMoveCost, actionsPerTurn.gridMoveCostSetting);

    public override void StartBattle(bool changed)
    {
        base.StartBattle(changed);
        ForgetTurn();
    }

    /// <summary>Ends the battle. Events at the end of the current turn can still run, but no other turn follows.</summary>
    public override void EndBattle()
    {
        base.EndBattle();
        ForgetTurn();
    }

    private void ForgetTurn()
    {
        SelectingCombatant = asked = endsTurn = null;
        fetchedSince = -1;
        isHeld = false;
        ending.Clear();
        afterTurns = afterDeaths = null;
    }

    /// <summary>
    /// Returns the first settings of the current advantage that meet the condition: those for the player's group, or else those for the
    /// enemies. Returns null if no settings meet the condition, or if nobody has an advantage.
    /// </summary>
    protected static GroupAdvantage? FindAdvantage(Predicate<GroupAdvantage> condition) => Tarv.Battle.GetAdvantage() switch
    {
        null => null,
        var advantage when condition(advantage.playerGroupCondition) => advantage.playerGroupCondition,
        var advantage when condition(advantage.enemyGroupCondition) => advantage.enemyGroupCondition,
        _ => null,
    };

    /// <param name="newCombatant">The combatant who replaces the old one; null to remove the old one without a replacement.</param>
    protected static void Replace(List<Combatant> list, Combatant oldCombatant, Combatant? newCombatant)
    {
        for (var i = list.Count - 1; i >= 0; i--)
            if (list[i] != oldCombatant)
                continue;
            else if (newCombatant != null)
                list[i] = newCombatant;
            else
                list.RemoveAt(i);
    }

    /// <summary>
    /// Prepares a new turn: starts the combatant's time limit, and gives the combatant new actions.
    /// Does nothing if the last turn isn't over yet.
    /// </summary>
    protected void GiveActions(Combatant combatant)
    {
        // Combatants in the middle of a turn, or with actions left, keep what they have. But if an event has taken all actions away before
        // the turn, the combatant gets new ones. Otherwise the combatant would never have a turn again.
        if (combatant.Battle is { ReceiveActionsPerTurn: false } turn
            && (turn.TurnState == CombatantTurnState.InTurn || turn.UsedActionBar < turn.ActionBar))
            return;
        actionTime.SetActionTime(combatant);
        actionsPerTurn.SetActionsPerTurn(combatant);
    }

    public override void Tick()
    {
        base.Tick();
        if (!IsRunning)
            return;
        // Poison can kill the last enemy while the player is still choosing an action, so this checks whether the battle is decided.
        if ((asked != null || !Queue.HasActive()) && Queue.Contains(ActionType.Death))
            Tarv.Battle.CheckBattleEnd();
        if (Tarv.Battle.WaitForLastAction)
            LetDecidedBattleEnd();
        else if (isHeld)
            GetNextAction();
        isHeld = Tarv.Battle.WaitForLastAction;
        if (asked is { Actions.IsDeciding: false })
        {
            asked = null;
            ActionAdded(null);
        }
        // If the combatant whose turn is ending leaves the battle, nothing else reports the end of this turn.
        if (endsTurn is { Battle.InBattle: false } gone)
            TurnEnded(gone);
        if (fetchedSince >= 0 && Clock.Frame > fetchedSince)
        {
            fetchedSince = -1;
            if (IsInMidstOfTurn)
                GetNextAction();
            else if (!IsOccupied && !IsBusy && !Tarv.Battle.WaitForLastAction)
            {
                // Between two actions of a turn, the player may have begun to examine the grid with a key. The rest of the turn must not be lost.
                if (SelectingCombatant is { Actions: { IsChoosing: true, IsAsked: false } } current && CanChoose(current))
                    BreakOffChoice(current);
                FetchNextAction();
            }
        }
    }

    /// <summary>
    /// Whether <see cref="SelectingCombatant"/> is still performing an action, and can choose another
    /// one afterwards. Happens only in dynamic combat.
    /// </summary>
    protected bool IsInMidstOfTurn => SelectingCombatant is { Dead: false, Battle: { InBattle: true } turn } acting && turn.IsActing
        && acting is { Actions.FinishedChoosing: false, Status.StopMove: false } && CanChoose(acting);

    /// <summary>Starts death actions that are still waiting when the battle is decided. Otherwise the battle could never end.</summary>
    private void LetDecidedBattleEnd()
    {
        if (!Queue.HasActive() && Queue.Contains(ActionType.Death))
            PerformNextAction3();
    }

    #region Choosing

    /// <summary>Whether the battle has to wait because somebody is choosing, a turn is ending or combatants are dying.</summary>
    protected bool IsOccupied => asked != null || endsTurn != null || afterDeaths != null;

    protected void Ask(Combatant combatant, bool newTurn)
    {
        asked = combatant;
        LetChoose(combatant, newTurn);
    }

    /// <summary>Closes the combatant's battle menu, and ends what the player was selecting there or on the grid.</summary>
    protected static void BreakOffChoice(Combatant combatant)
    {
        if (combatant.BattleMenu is { IsOpen: true } menu)
        {
            // Closes the menu without a notification, which would reach the battle too late and end the next choice.
            menu.CloseSilent();
            menu.IsOpen = false;
        }
        // The combatant's menu may not have opened yet, because another combatant's menu is still open.
        Tarv.Battle.RemoveMenuUser(combatant);
        combatant.Actions.IsWaiting = false;
        combatant.Actions.IsChoosing = false;
    }

    /// <summary>Stops waiting for the choice of the combatant who was asked.</summary>
    protected void StopAsking() => asked = null;

    /// <summary>Makes the battle ask the current or the next combatant for an action in the next frame.</summary>
    protected void GetNextAction()
    {
        // Several callers can ask for the next action in the same frame. One check in the next frame is enough.
        if (fetchedSince < 0)
            fetchedSince = Clock.Frame;
    }

    /// <summary>
    /// Called one frame after <see cref="GetNextAction"/>, unless the battle is busy. Overrides ask the next combatant for an
    /// action, or continue with the turn if nobody is left to ask.
    /// </summary>
    protected abstract void FetchNextAction();

    public sealed override void ActionAdded(BaseAction? action)
    {
        // If the action came from an automatic attack or an event, the battle still waits for the choice of the combatant who was asked.
        if (asked is { Actions.IsDeciding: false })
            asked = null;
        AfterChoice(action);
    }

    /// <param name="action">The chosen action; null if nothing was chosen.</param>
    protected abstract void AfterChoice(BaseAction? action);

    #endregion

    #region Performing actions and ending turns

    protected sealed override void PerformNextAction3()
    {
        if (!IsRunning || IsBusy)
            return;
        if (Queue.Has())
            PerformQueued();
        else if (afterDeaths != null)
            AfterAction();
        else if (!IsOccupied)
            WhenNothingIsQueued();
    }

    /// <summary>Called when the next action should begin, but the queue is empty. By default, asks the next combatant for one.</summary>
    protected virtual void WhenNothingIsQueued() => GetNextAction();

    protected sealed override void AfterAction()
    {
        if (afterDeaths != null && !Queue.Contains(ActionType.Death))
        {
            var next = afterDeaths;
            afterDeaths = null;
            next();
        }
        else if (afterDeaths == null && !IsPerforming)
            GetNextAction();
        else if (Queue.Has())
            PerformNextAction();
        else if (!IsOccupied)
            AfterActions();
    }

    /// <summary>
    /// Called when the last queued action has ended. In dynamic combat, called when it has started. Overrides end
    /// the turn, or let the next combatant choose an action.
    /// </summary>
    protected abstract void AfterActions();

    /// <summary>
    /// Ends the turns of several combatants one after the other. Each turn ends only when the
    /// events at the end of the previous one are over.
    /// </summary>
    /// <param name="turns">The combatants whose turns end. The list is emptied.</param>
    /// <param name="next">Called when all these turns have ended and everybody who died in them has fallen.</param>
    protected void EndTurns(List<Combatant> turns, Action next)
    {
        // Another combatant's ability may have given these combatants more actions. It is too late
        // to choose those, since the turns end now.
        foreach (var combatant in turns)
            combatant.Actions.FinishedChoosing |= combatant.Actions.CanChoose;
        ending.AddRange(turns);
        turns.Clear();
        EndTurns(next);
    }

    protected void EndTurn(Combatant? combatant, Action next)
    {
        if (combatant != null)
            ending.Add(combatant);
        EndTurns(next);
    }

    private void EndTurns(Action next)
    {
        afterTurns = next;
        EndNextTurns();
    }

    private void EndNextTurns()
    {
        // Most turns end immediately. With a recursion instead of this loop, many such turns could overflow the stack.
        while (endsTurn == null && ending.Count > 0)
        {
            var combatant = ending[0];
            ending.RemoveAt(0);
            // An event at the end of a turn can add another action. The turn must not end again after it, since the same event would start again.
            if (combatant.Battle.TurnState == CombatantTurnState.AfterTurn)
                continue;
            if (combatant.Battle is not { InBattle: true, CanEndTurn: true })
            {
                combatant.Battle.EndTurnLater();
                continue;
            }
            endsTurn = combatant;
            var isInLoop = true;
            combatant.Battle.EndTurn(() =>
            {
                if (isInLoop)
                    endsTurn = null;
                else
                    TurnEnded(combatant);
            });
            isInLoop = false;
        }
        if (endsTurn != null || afterTurns is not { } next)
            return;
        afterTurns = null;
        if (!LetDeadFall(next))
            next();
    }

    private void TurnEnded(Combatant combatant)
    {
        if (endsTurn != combatant)
            return;
        endsTurn = null;
        EndNextTurns();
    }

    /// <summary>Performs the deaths that a turn has caused, before anybody else acts.</summary>
    /// <returns>Whether anybody has to die. If so, <paramref name="next"/> is called after the last
    /// death; otherwise it isn't called.</returns>
    protected bool LetDeadFall(Action next)
    {
        Tarv.Battle.CheckBattleEnd();
        if (!IsRunning || !Queue.Contains(ActionType.Death))
            return false;
        SelectingCombatant = null;
        afterDeaths = next;
        PerformNextAction();
        return true;
    }

    #endregion
}

/// <summary>How many actions a combatant has in a turn, and how many of them each command costs.</summary>
public class ActionsPerTurnSettings : BaseData
{
    /// <summary>
    /// How many actions a combatant has in a turn. Can be a fraction: a combatant can choose again while anything above 0 is left.
    /// </summary>
    public FloatValue actionsPerTurn = new(1);

    /// <summary>Whether unused actions are added to the combatant's next turn. Otherwise they are lost.</summary>
    public bool addActionsPerTurn;

    /// <summary>The cost of commands, abilities and items that have no cost of their own.</summary>
    public ActionCost defaultActionCostSetting = new();
    public bool ownAbilityCost;
    public ActionCost? defaultAbilityCostSetting;
    public bool ownItemCost;
    public ActionCost? defaultItemCostSetting;
    public bool ownDefendCost;
    public ActionCost? defendCostSetting;
    public bool ownEscapeCost;
    public ActionCost? escapeCostSetting;
    public bool ownNoneCost;
    public ActionCost? noneCostSetting;
    public bool ownChangeMemberCost;
    public ActionCost? changeMemberCostSetting;
    public bool ownGridMoveCost;
    public ActionCost? gridMoveCostSetting;

    /// <summary>
    /// Gives the combatant the actions for a new turn. If <see cref="addActionsPerTurn"/> is true,
    /// actions left over from the last turn are added.
    /// </summary>
    public void SetActionsPerTurn(Combatant? combatant)
    {
        if (combatant?.Battle is not { } turn)
            return;
        var actions = actionsPerTurn.GetValue(combatant, combatant);
        turn.ActionBar = addActionsPerTurn ? turn.ActionBar + actions : actions;
        turn.UsedActionBar = 0;
        turn.ReceiveActionsPerTurn = turn.HasLostActions = false;
    }

    /// <summary>
    /// Returns how many of the user's actions a command costs: <paramref name="cost"/> if <paramref name="own"/> is
    /// true, otherwise <see cref="defaultActionCostSetting"/>.
    /// </summary>
    public float GetCost(Combatant user, bool own, ActionCost? cost) => (own && cost != null ? cost : defaultActionCostSetting).GetCost(user);

    /// <summary>Reads older data, in which these settings belonged directly to the battle system, or the costs were plain values.</summary>
    internal void ReadOlder(DataObject data)
    {
        if (data.Contains<bool>(nameof(addActionsPerTurn)))
        {
            SetData(data);
            return;
        }
        if (data.GetFile("defaultActionCost") is not { } cost)
            return;
        defaultActionCostSetting.cost.SetData(cost);
        Read(ownAbilityCost, "defaultAbilityCost", ref defaultAbilityCostSetting);
        Read(ownItemCost, "defaultItemCost", ref defaultItemCostSetting);
        Read(ownDefendCost, "defendCost", ref defendCostSetting);
        Read(ownEscapeCost, "escapeCost", ref escapeCostSetting);
        Read(ownNoneCost, "noneCost", ref noneCostSetting);
        Read(ownChangeMemberCost, "changeMemberCost", ref changeMemberCostSetting);
        Read(ownGridMoveCost, "gridMoveCost", ref gridMoveCostSetting);

        void Read(bool own, string key, ref ActionCost? setting)
        {
            if (!own)
                return;
            setting = new();
            if (data.GetFile(key) is { } older)
                setting.cost.SetData(older);
        }
    }
}

