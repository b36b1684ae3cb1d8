using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// What the systems share in which one combatant chooses after the other and has so many actions for each turn. Whoever
/// is asked may die, leave or be kept from choosing: the next one follows all the same.
/// </summary>
public abstract class TurnBattle : PacedBattle
{
    /// <summary>Who is to choose and has not done so yet.</summary>
    private Combatant? asked;

    /// <summary>In the next frame the next one chooses.</summary>
    private int fetchedSince = -1;

    /// <summary>Nothing has gone on since the battle's end was decided, which can still be taken back.</summary>
    private bool isHeld;

    // Whose turns end one after another, whose end is running, and what follows.
    private readonly List<Combatant> ending = [];
    private Combatant? endsTurn;
    private Action? afterTurns;

    /// <summary>What follows once those have fallen whom a turn's end has killed.</summary>
    private Action? afterDeaths;

    protected abstract ActionsPerTurnSettings ActionsPerTurn { get; }

    protected abstract ActionTimeSettings ActionTime { get; }

    /// <summary>What is chosen is performed now; else all choose first.</summary>
    protected abstract bool IsPerforming { get; }

    public override Combatant? SelectingCombatant { get; set; }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ActionsPerTurn.ReadOlder(data);
    }

    public override bool CanChoose(Combatant combatant) =>
        combatant.Battle.UsedActionBar < combatant.Battle.ActionBar && ActionTime.HasTime(combatant);

    public override bool CanDecreaseActionTime(Combatant combatant) => ActionTime.CanDecrease(combatant);

    public override float GetDefendActionCost(Combatant user) =>
        ActionsPerTurn.GetCost(user, ActionsPerTurn.ownDefendCost, ActionsPerTurn.defendCostSetting);

    public override float GetEscapeActionCost(Combatant user) =>
        ActionsPerTurn.GetCost(user, ActionsPerTurn.ownEscapeCost, ActionsPerTurn.escapeCostSetting);

    public override float GetNoneActionCost(Combatant user) =>
        ActionsPerTurn.GetCost(user, ActionsPerTurn.ownNoneCost, ActionsPerTurn.noneCostSetting);

    public override float GetChangeMemberActionCost(Combatant user) =>
        ActionsPerTurn.GetCost(user, ActionsPerTurn.ownChangeMemberCost, ActionsPerTurn.changeMemberCostSetting);

    public override float GetGridMoveActionCost(Combatant user) =>
        ActionsPerTurn.GetCost(user, ActionsPerTurn.ownGridMoveCost, ActionsPerTurn.gridMoveCostSetting);

    public override void StartBattle(bool changed)
    {
        base.StartBattle(changed);
        ForgetTurn();
    }

    /// <summary>A turn's end can still run, after which nothing more follows.</summary>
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

    /// <summary>The condition of the head start that one side has, if it fulfils what is asked.</summary>
    protected static GroupAdvantage? FindAdvantage(Predicate<GroupAdvantage> condition) => Tarv.Battle.GetAdvantage() switch
    {
        null => null,
        var advantage when condition(advantage.playerGroupCondition) => advantage.playerGroupCondition,
        var advantage when condition(advantage.enemyGroupCondition) => advantage.enemyGroupCondition,
        _ => null,
    };

    /// <param name="newCombatant">None leaves the place out.</param>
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

    /// <summary>What a combatant may do in its turn, if that is due.</summary>
    protected void GiveActions(Combatant combatant)
    {
        // Others may have taken the rest of its last turn, and it would never have one again.
        if (combatant.Battle is { ReceiveActionsPerTurn: false } turn
            && (turn.TurnState == CombatantTurnState.InTurn || turn.UsedActionBar < turn.ActionBar))
            return;
        ActionTime.SetActionTime(combatant);
        ActionsPerTurn.SetActionsPerTurn(combatant);
    }

    public override void Tick()
    {
        base.Tick();
        if (!IsRunning)
            return;
        // Poison can take the last enemy while somebody chooses, or the player is asked who shall: there is nobody left to strike.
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
        // Who has left in the midst of his turn's end tells nobody of it.
        if (endsTurn is { Battle.InBattle: false } gone)
            TurnEnded(gone);
        if (fetchedSince >= 0 && Clock.Frame > fetchedSince)
        {
            fetchedSince = -1;
            if (IsInMidstOfTurn)
                GetNextAction();
            else if (!IsOccupied && !IsBusy && !Tarv.Battle.WaitForLastAction)
                FetchNextAction();
        }
    }

    /// <summary>In dynamic combat: the selecting combatant still acts, and has more to choose afterwards.</summary>
    protected bool IsInMidstOfTurn => SelectingCombatant is { Dead: false, Battle: { InBattle: true } turn } acting && turn.IsActing
        && acting is { Actions.FinishedChoosing: false, Status.StopMove: false } && CanChoose(acting);

    /// <summary>Its end waits for deaths, for which nobody else may ask any more.</summary>
    private void LetDecidedBattleEnd()
    {
        if (!Queue.HasActive() && Queue.Contains(ActionType.Death))
            PerformNextAction3();
    }

    #region Choosing

    /// <summary>Somebody is choosing, or turns end. All goes on by itself from there.</summary>
    protected bool IsOccupied => asked != null || endsTurn != null || afterDeaths != null;

    protected void Ask(Combatant combatant, bool newTurn)
    {
        asked = combatant;
        LetChoose(combatant, newTurn);
    }

    /// <summary>Whoever was asked needn't answer any more.</summary>
    protected void StopAsking() => asked = null;

    /// <summary>In the next frame the selecting combatant chooses again, or the next one follows.</summary>
    protected void GetNextAction()
    {
        // Several ends ask for it in one frame, often in the midst of an action's end: one look, a frame later, serves all.
        if (fetchedSince < 0)
            fetchedSince = Clock.Frame;
    }

    protected abstract void FetchNextAction();

    public sealed override void ActionAdded(BaseAction? action)
    {
        // Others may act meanwhile too: by auto attacks, or because an event wants it.
        if (asked is { Actions.IsDeciding: false })
            asked = null;
        AfterChoice(action);
    }

    /// <param name="action">None when nothing was chosen.</param>
    protected abstract void AfterChoice(BaseAction? action);

    #endregion

    #region The end of turns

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

    /// <summary>Actions were to be performed, but there are none.</summary>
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

    /// <summary>The last of the queued actions has ended, or in dynamic combat started.</summary>
    protected abstract void AfterActions();

    /// <summary>Ends the turns one after another, with all their events. Who still has something to do is passed over.</summary>
    /// <param name="turns">Is emptied.</param>
    protected void EndTurns(List<Combatant> turns, Action next)
    {
        // Others may have given them more to do, but nobody asks them any more.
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
        // Most turns end at once, so this is a loop.
        while (endsTurn == null && ending.Count > 0)
        {
            var combatant = ending[0];
            ending.RemoveAt(0);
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

    /// <summary>Whom the end of a turn has killed falls before anybody else goes on.</summary>
    /// <returns>Somebody falls, and then <paramref name="next"/> follows.</returns>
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

/// <summary>How much a combatant may do in a turn, and what each command takes of that.</summary>
public class ActionsPerTurnSettings : BaseData
{
    /// <summary>How many actions a combatant has in a turn. It can be a fraction: who has more than 0 left may choose once more.</summary>
    public FloatValue actionsPerTurn = new(1);

    /// <summary>Actions that he didn't use are added to those of his next turn; otherwise they are lost.</summary>
    public bool addActionsPerTurn;

    /// <summary>How many of a turn's actions it costs to do something that has no costs of its own, below or in its ability or item.</summary>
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

    /// <summary>Gives the combatant what it may do in this turn.</summary>
    public void SetActionsPerTurn(Combatant? combatant)
    {
        if (combatant?.Battle is not { } turn)
            return;
        var actions = actionsPerTurn.GetValue(combatant, combatant);
        turn.ActionBar = addActionsPerTurn ? turn.ActionBar + actions : actions;
        turn.UsedActionBar = 0;
        turn.ReceiveActionsPerTurn = false;
    }

    /// <summary>The command's own cost, or the default of all actions.</summary>
    public float GetCost(Combatant user, bool own, ActionCost? cost) => (own && cost != null ? cost : defaultActionCostSetting).GetCost(user);

    /// <summary>Reads what older data holds among the battle system's own settings: all this, or the costs as plain values.</summary>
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

