using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>How a turn-based battle is paced. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum TurnBasedMode
{
    /// <summary>All combatants choose first, then all act.</summary>
    Classic = 0,

    /// <summary>Each combatant acts right after choosing.</summary>
    Active = 1,

    /// <summary>Combatants have their turns one at a time, and fast combatants have more turns than slow ones.</summary>
    MultiTurns = 2,
}

/// <summary>A battle in which the combatants take turns. A formula decides their order.</summary>
public class TurnBasedBattle : TurnBattle
{
    /// <summary>When combatants choose and when they act, and whether fast ones get more turns.</summary>
    public TurnBasedMode mode;

    /// <summary>
    /// The formula for a combatant's turn value, usually based on speed. The combatant with the highest value acts
    /// first, unless <see cref="invertTurnOrder"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int turnFormulaID;

    /// <summary>The number with which the formula <see cref="turnFormulaID"/> starts.</summary>
    public float initialValueTurn;

    /// <summary>Whether the combatant with the lowest turn value acts first, instead of the one with the highest.</summary>
    public bool invertTurnOrder;

    /// <summary>
    /// Whether closing the battle menu with its key ends the combatant's turn. Otherwise the combatant still has to choose.
    /// </summary>
    public bool battleMenuKeyEndsTurn;

    /// <summary>
    /// Whether combatants attack automatically between their actions; used only if <see cref="PacedBattle.dynamicCombat"/> is true.
    /// </summary>
    public bool canAutoAttack = true;

    /// <summary>Whether an open battle menu stops its combatant's automatic attacks.</summary>
    public bool blockAutoAttackMenu;

    /// <summary>
    /// How the code "%to" in a HUD's text shows a combatant's place in the turn order: as a letter, as a number or not at all.
    /// </summary>
    public EnemyCounting turnOrderCounter;

    /// <summary>
    /// The text that HUDs show for the combatant whose turn it is, instead of a place in the turn
    /// order. There is one text for each language.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] turnOrderSelectingInfo = PerLanguage.Text("");

    /// <summary>
    /// The text that HUDs show for combatants who have no turn ahead, instead of a place in the turn
    /// order. There is one text for each language.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] turnOrderNoneInfo = PerLanguage.Text("");

    /// <summary>Raised when the turn order has changed, so that HUDs show it again.</summary>
    public event Notify? UpdateHUD;

    /// <summary>The combatants who haven't been asked for an action in this turn yet. The first one is asked next.</summary>
    private readonly List<Combatant> turnOrder = [];

    /// <summary>The combatants who have already been asked for an action in this turn.</summary>
    private readonly List<Combatant> performedOrder = [];

    /// <summary>The number of remaining turns in which the side with the advantage acts first.</summary>
    private int firstMoveRounds = 1;
    private bool isFirstTurn;

    /// <summary>
    /// Whether everybody has chosen and the actions are being performed. Used only if the battle's
    /// mode is <see cref="TurnBasedMode.Classic"/>.
    /// </summary>
    private bool performingActions;

    /// <summary>Whether a new turn should begin, but has to wait until at least one combatant is free to act, and both sides are there.</summary>
    private bool isTurnDue;

    protected override bool IsPerforming => mode != TurnBasedMode.Classic || performingActions;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("activeCommand", out bool active))
            mode = !active ? TurnBasedMode.Classic : data.Get("useMultiTurns", false) ? TurnBasedMode.MultiTurns : TurnBasedMode.Active;
    }

    public override bool MenuBlockAutoAttack => blockAutoAttackMenu;

    public override bool CanAutoAttack => canAutoAttack;

    protected override void CloseBattleMenu(Combatant selecting) => selecting.EndBattleMenu(battleMenuKeyEndsTurn);

    public override void BattleMenuCanceled(Combatant user)
    {
        if (user != SelectingCombatant)
            return;
        SelectingCombatant = null;
        Queue.Add(null);
    }

    #region Turns

    public override void StartBattle(bool changed)
    {
        base.StartBattle(changed);
        turnOrder.Clear();
        performedOrder.Clear();
        performingActions = isTurnDue = false;
        FireHUDUpdate();
        if (!changed)
        {
            isFirstTurn = true;
            firstMoveRounds = FindAdvantage(static condition => condition.firstMove)?.firstMoveRounds ?? 0;
        }
        StartTurn();
    }

    public override void EndBattle()
    {
        base.EndBattle();
        // Displays may ask for the turn order again before the next battle has made one.
        turnOrder.Clear();
        performedOrder.Clear();
    }

    public override void Tick()
    {
        base.Tick();
        if (isTurnDue && IsRunning)
            StartTurn();
    }

    private void StartTurn()
    {
        isTurnDue = IsEverybodyBusy() || Tarv.Battle.IsSideMissing;
        if (isTurnDue || LetDeadFall(StartTurn) || !IsRunning || Tarv.Battle.WaitForLastAction)
            return;
        Tarv.Battle.Turn++;
        performingActions = false;
        SelectingCombatant = null;
        if (!dynamicCombat)
            Queue.ClearStack();
        // SortTurns needs the old turn order, so it has to run before turnOrder is cleared.
        var order = SortTurns();
        isFirstTurn = false;
        turnOrder.Clear();
        performedOrder.Clear();
        for (var i = 0; i < order.Count; i++)
            order[i].Battle.LastTurnIndex = i;
        turnOrder.AddRange(order);
        FireHUDUpdate();
        GetNextAction();
    }

    /// <summary>Returns whether a new turn would be useless, because everybody who can act is still busy with an action.</summary>
    private bool IsEverybodyBusy() => dynamicCombat && (Queue.HasActive() || Queue.HasCasting())
        && !GetFighting(Consider.Ignore).Exists(static fighter => fighter is { Actions.ActionState: CombatantActionState.Available, Status.StopMove: false });

    private static List<Combatant> GetFighting(Consider isEnemy) =>
        Tarv.Game.Combatants.Get(Tarv.Game.ActiveGroup.Leader, addPlayerGroup: true, isEnemy: isEnemy, isDead: Consider.No, inBattle: Consider.Yes);

    private List<Combatant> SortTurns()
    {
        var (allies, enemies) = (GetFighting(Consider.No), GetFighting(Consider.Yes));
        allies.ForEach(BeginTurn);
        enemies.ForEach(BeginTurn);
        var isPlayerFirst = Tarv.Battle.Advantage == GroupAdvantageType.Player;
        if (!isPlayerFirst && Tarv.Battle.Advantage != GroupAdvantageType.Enemy || firstMoveRounds <= 0)
        {
            List<Combatant> all = [.. allies, .. enemies];
            all.Sort(new TurnSorter(invertTurnOrder));
            return all;
        }
        firstMoveRounds--;
        allies.Sort(new TurnSorter(invertTurnOrder));
        enemies.Sort(new TurnSorter(invertTurnOrder));
        return isPlayerFirst ? [.. allies, .. enemies] : [.. enemies, .. allies];
    }

    private void BeginTurn(Combatant combatant)
    {
        var turn = combatant.Battle;
        // If the combatant's last turn hasn't ended, the formula isn't used. The new turn value then depends
        // on the combatant's place in the last turn order.
        if (mode != TurnBasedMode.MultiTurns && turn.TurnState == CombatantTurnState.InTurn)
        {
            turn.TurnValue = turn.LastTurnIndex - turnOrder.Count;
            return;
        }
        // With MultiTurns and an inverted order, each action sets its user's next turn value. So here it is set only before the first turn.
        if (mode != TurnBasedMode.MultiTurns || !invertTurnOrder || isFirstTurn)
            turn.TurnValue += GetTurnCalculation(combatant);
        turn.TurnState = CombatantTurnState.BeforeTurn;
    }

    public float GetTurnCalculation(Combatant combatant) =>
        Tarv.Formulas.Get(turnFormulaID).Calculate(new(initialValueTurn, combatant, combatant));

    #endregion

    #region Choosing and acting

    protected override void FetchNextAction()
    {
        if (SelectingCombatant is { Actions.CanChoose: true } current)
        {
            Ask(current, newTurn: false);
            return;
        }
        if (turnOrder.Count > 0)
        {
            SelectingCombatant = GetNextSelectingCombatant();
            FireHUDUpdate();
            if (SelectingCombatant is { } next)
            {
                TakeTurn(next);
                return;
            }
        }
        if (!Queue.Has())
        {
            StartTurn();
            return;
        }
        performingActions = true;
        PerformNextAction();
    }

    private void TakeTurn(Combatant next)
    {
        UseUpTurnValue(next);
        if (!performedOrder.Contains(next))
            performedOrder.Add(next);
        Ask(next, newTurn: true);
    }

    private void UseUpTurnValue(Combatant next)
    {
        if (mode != TurnBasedMode.MultiTurns || !invertTurnOrder)
            return;
        // Here, a turn value is how long a combatant still has to wait. The next combatant's wait is over now, so
        // everybody else's wait gets shorter by the same time.
        foreach (var other in turnOrder)
            other.Battle.TurnValue -= next.Battle.TurnValue;
        next.Battle.TurnValue = 0;
    }

    private Combatant? GetNextSelectingCombatant()
    {
        while (turnOrder.Count > 0)
        {
            var next = turnOrder[0];
            turnOrder.RemoveAt(0);
            // The combatant may have left the battle since the order was made.
            if (!next.Battle.InBattle)
                continue;
            GiveActions(next);
            // Before this turn, the player may have begun to examine the grid or to aim with a key. The turn must not pass because of that.
            if (next.Actions.IsChoosing)
                BreakOffChoice(next);
            if (next.Actions.CanChoose)
                return next;
            if (next is not { Dead: false, Actions.ActionState: CombatantActionState.Available })
                continue;
            next.Battle.PassTurn();
            if (mode != TurnBasedMode.MultiTurns)
                continue;
            // With MultiTurns, this turn belonged only to the combatant who can't act, so it is over.
            // Null makes the caller begin the next turn.
            UseUpTurnValue(next);
            next.Battle.TurnValue = invertTurnOrder ? GetTurnCalculation(next) : 0;
            return null;
        }
        return null;
    }

    protected override void AfterChoice(BaseAction? action)
    {
        if (mode == TurnBasedMode.Classic && (performingActions || !IsTurnOrderFinished))
        {
            GetNextAction();
            return;
        }
        performingActions = true;
        PerformNextAction();
    }

    private bool IsTurnOrderFinished => turnOrder.Count == 0 && SelectingCombatant is not ({ Actions.IsDeciding: true } or { Actions.CanChoose: true });

    protected override void WhenNothingIsQueued()
    {
        // In classic mode, everybody chooses an action before the first action is performed. When no action is left, the turn is over.
        if (mode == TurnBasedMode.Classic && performingActions)
            AfterActions();
        else
            GetNextAction();
    }

    protected override void AfterActions()
    {
        if (mode == TurnBasedMode.Classic)
            EndTurns(performedOrder, StartTurn);
        else if (mode == TurnBasedMode.Active)
            EndTurn(SelectingCombatant, GetNextAction);
        else if (SelectingCombatant is { Actions.CanChoose: true } || IsInMidstOfTurn)
            GetNextAction();
        else
            EndTurn(SelectingCombatant, StartTurn);
    }

    #endregion

    #region Changing the turn order

    public override void RemoveFromOrder(Combatant combatant)
    {
        if (combatant.Status.NoTurnRemove)
            return;
        if (mode == TurnBasedMode.MultiTurns)
        {
            combatant.Battle.TurnValue = 0;
            SortTurnOrder();
        }
        else if (!turnOrder.Remove(combatant))
            Queue.RemoveFromUser(combatant);
        FireHUDUpdate();
    }

    /// <summary>Called when a combatant has left the battle. Removes the combatant from the turn order.</summary>
    public void Left(Combatant combatant)
    {
        turnOrder.Remove(combatant);
        if (SelectingCombatant == combatant)
            SelectingCombatant = null;
        FireHUDUpdate();
    }

    /// <param name="change">How many places later the combatant acts; negative for earlier. If the battle's mode is
    /// <see cref="TurnBasedMode.MultiTurns"/>, this number is subtracted from the turn value instead.</param>
    public override void OrderChange(Combatant combatant, int change)
    {
        if (combatant.Status.NoTurnOrderChange)
            return;
        if (mode == TurnBasedMode.MultiTurns)
        {
            combatant.Battle.TurnValue -= change;
            SortTurnOrder();
        }
        else if (turnOrder.IndexOf(combatant) is >= 0 and var index)
        {
            turnOrder.RemoveAt(index);
            turnOrder.Insert(Math.Clamp(index + change, 0, turnOrder.Count), combatant);
        }
        else
            Queue.ChangeOrderFromUser(combatant, change);
        FireHUDUpdate();
    }

    /// <summary>
    /// Called when an event has changed turn values. Sorts the turn order again if the battle's mode
    /// is <see cref="TurnBasedMode.MultiTurns"/>.
    /// </summary>
    public void TurnValuesUpdated()
    {
        if (mode != TurnBasedMode.MultiTurns)
            return;
        SortTurnOrder();
        FireHUDUpdate();
    }

    private void SortTurnOrder() => turnOrder.Sort(new TurnSorter(invertTurnOrder));

    public override void CombatantChanged(Combatant? oldCombatant, Combatant? newCombatant)
    {
        if (oldCombatant == null)
            return;
        if (oldCombatant != SelectingCombatant)
        {
            Replace(turnOrder, oldCombatant, newCombatant);
            return;
        }
        SelectingCombatant = newCombatant;
        Replace(performedOrder, oldCombatant, newCombatant);
    }

    #endregion

    #region Showing the turn order

    public void FireHUDUpdate() => UpdateHUD.Tell(static listener => listener());

    /// <summary>
    /// Returns the combatants in the order of their turns, beginning with the current one. If the battle's mode is
    /// <see cref="TurnBasedMode.MultiTurns"/>, the list also forecasts later turns, so a combatant can be in it several times.
    /// </summary>
    /// <param name="maximumLength">Maximum number of combatants in the list; −1 for no limit. Without a limit, a
    /// forecast ends when everybody has had a turn.</param>
    public List<Combatant> GetTurnOrder(int maximumLength)
    {
        List<Combatant> order = SelectingCombatant is { Dead: false } selecting ? [selecting] : [];
        if (mode == TurnBasedMode.MultiTurns)
        {
            Forecast(order, maximumLength);
            return order;
        }
        // One place in the list is reserved for the combatant who is choosing, even if nobody is choosing now.
        var shown = maximumLength < 0 ? turnOrder.Count : Math.Min(turnOrder.Count, maximumLength - 1);
        for (var i = 0; i < shown; i++)
            if (!turnOrder[i].Dead)
                order.Add(turnOrder[i]);
        return order;
    }

    /// <summary>
    /// Maximum number of turns in a forecast if the caller sets no limit. Such a forecast usually ends earlier, when
    /// everybody has had a turn, but that may never happen.
    /// </summary>
    private const int LongestForecast = 1000;

    private void Forecast(List<Combatant> order, int maximumLength)
    {
        List<Combatant> coming = [.. order, .. turnOrder.FindAll(static combatant => !combatant.Dead)];
        if (coming.Count == 0)
            return;
        if (order.Count == 0)
            order.Add(coming[0]);
        foreach (var combatant in coming)
            combatant.Battle.TurnValueDummy = combatant.Battle.TurnValue;
        // After this turn, the acting combatant begins again with a turn value of 0. In an inverted order, ForecastTurn sets the new value.
        if (!invertTurnOrder)
            coming[0].Battle.TurnValueDummy = 0;
        HashSet<Combatant> missing = [.. coming[1..]];
        // Lists the combatants in the same order as SortTurns does. If two turn values are equal, this order decides who comes first.
        List<Combatant> collected = [.. GetFighting(Consider.No), .. GetFighting(Consider.Yes)];
        collected.RemoveAll(combatant => !coming.Contains(combatant));
        while (maximumLength < 0 ? missing.Count > 0 && order.Count < LongestForecast : order.Count < maximumLength)
        {
            ForecastTurn(coming, collected);
            order.Add(coming[0]);
            missing.Remove(coming[0]);
            if (!invertTurnOrder)
                coming[0].Battle.TurnValueDummy = 0;
        }
    }

    private void ForecastTurn(List<Combatant> coming, List<Combatant> collected)
    {
        if (invertTurnOrder)
        {
            var first = coming[0].Battle;
            foreach (var combatant in coming)
                if (combatant != first.Owner)
                    combatant.Battle.TurnValueDummy -= first.TurnValueDummy;
            first.TurnValueDummy = GetTurnCalculation(first.Owner);
        }
        else
            foreach (var combatant in coming)
                combatant.Battle.TurnValueDummy += GetTurnCalculation(combatant);
        coming.Clear();
        coming.AddRange(collected);
        coming.Sort(new DummyTurnSorter(invertTurnOrder));
    }

    public string GetTurnOrderInfo(Combatant combatant)
    {
        if (combatant == SelectingCombatant)
            return turnOrderSelectingInfo.Spoken();
        var index = mode != TurnBasedMode.MultiTurns ? turnOrder.FindIndex(other => other == combatant && !other.Dead)
            // The forecast begins with the combatant whose turn it is, who gets no number. So everybody else moves up by one.
            : GetTurnOrder(-1).IndexOf(combatant) - (SelectingCombatant is { Dead: false } ? 1 : 0);
        return index < 0 ? turnOrderNoneInfo.Spoken() : TextHelper.GetCounter(turnOrderCounter, index);
    }

    #endregion
}

/// <summary>
/// Sorts combatants by turn value: the highest first, or the lowest first if <paramref name="inverse"/> is true. If values
/// are equal, the result depends on the old order of the list.
/// </summary>
public class TurnSorter(bool inverse) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) => Order(y!.Battle.TurnValue.CompareTo(x!.Battle.TurnValue), inverse);

    internal static int Order(int order, bool inverse) => inverse ? -order : order;
}

/// <summary>Sorts combatants by the turn values that a forecast of the turn order has calculated.</summary>
public class DummyTurnSorter(bool inverse) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) =>
        TurnSorter.Order(y!.Battle.TurnValueDummy.CompareTo(x!.Battle.TurnValueDummy), inverse);
}
