using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// Every combatant has a time bar, which fills by a formula: who has filled it chooses and acts, and each action takes
/// its cost off the bar.
/// </summary>
public class ActiveTimeBattle : PacedBattle
{
    /// <summary>Whether combatants can act at the same time. Otherwise each action waits until the previous one has ended.</summary>
    public bool dynamicCombat;

    /// <summary>Seconds between the starts of two actions; only with <see cref="dynamicCombat"/>.</summary>
    public float minTimeBetween;

    /// <summary>The formula for how much a combatant's time bar fills at each tick, as from his speed.</summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int timeFormulaID;

    /// <summary>The number that the formula starts with.</summary>
    public float initialValueTime;

    /// <summary>The formula for how full a combatant's time bar is when the battle starts.</summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int startFormulaID;

    /// <summary>The number that the formula starts with.</summary>
    public float initialValueStart;

    /// <summary>How full a combatant's time bar must be for him to choose an action.</summary>
    public float menuBorder = 1000;

    /// <summary>How full a combatant's time bar must be for his chosen action to begin. An action that ends the turn costs as much.</summary>
    public float actionBorder = 1000;

    /// <summary>The amount at which a time bar is full. Several actions that are chosen together can't cost more.</summary>
    public float maxTimebar = 1000;

    /// <summary>Seconds of battle time from one tick of the time bars to the next.</summary>
    public float tickInterval = 0.05f;

    // When the bars, and all other battle time, stand still: while a battle menu is open, while anybody chooses (an AI too),
    // and while anybody acts.

    /// <summary>All battle time stands still while a battle menu is open.</summary>
    public bool menuPause = true;

    /// <summary>All battle time stands still while anybody chooses an action, an AI too.</summary>
    public bool choosingPause;

    /// <summary>All battle time stands still while anybody acts.</summary>
    public bool actionPause;

    /// <summary>A combatant can choose several actions together, as many as his time bar pays for.</summary>
    public bool multiChoice;

    /// <summary>A combatant uses all the actions that he has chosen before he chooses again.</summary>
    public bool useAllActions;

    /// <summary>When a chosen action begins: once the time bar reaches <see cref="actionBorder"/>, once it is full, or when the turn ends.</summary>
    public UseTimebarAction useTimebarAction;

    /// <summary>
    /// Whether the battle menu opens by itself when one of the player's combatants can choose. Otherwise the
    /// player opens it with <see cref="battleMenuKey"/>.
    /// </summary>
    public bool autoCallBattleMenu = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int battleMenuKey;

    /// <summary>The battle menu's key also closes it; the combatant still has to choose.</summary>
    public bool battleMenuKeyCloses;

    /// <summary>Closing the battle menu by its key ends the combatant's turn.</summary>
    public bool battleMenuKeyEndsTurn;
    public bool canCounter = true;

    /// <summary>
    /// Whether the battle is lost as soon as the leader of the player's group dies. Otherwise it is
    /// lost when all of the player's fighters are dead.
    /// </summary>
    public bool defeatPlayerDead;

    /// <summary>Whether combatants die as soon as they have no life left. Otherwise they die when the current action has ended.</summary>
    public bool deathImmediately;

    /// <summary>Whether a decided battle ends at once and breaks off all actions. Otherwise it waits for them to end.</summary>
    public bool endImmediately;

    /// <summary>Whether defending comes before all other waiting actions.</summary>
    public bool defendFirst;

    /// <summary>Whether a combatant's control map works only while that combatant is choosing an action.</summary>
    public bool selectingControlMap;

    // Each command either ends the turn, which takes actionBorder off the bar, or takes the value beside it.

    /// <summary>Using an item ends the turn, which costs <see cref="actionBorder"/>; otherwise it costs <see cref="itemTimebarUse"/>.</summary>
    public bool itemEndTurn = true;

    /// <summary>What using an item takes of the time bar; only without <see cref="itemEndTurn"/>.</summary>
    public float itemTimebarUse = 1000;

    /// <summary>Defending ends the turn, which costs <see cref="actionBorder"/>; otherwise it costs <see cref="defendTimebarUse"/>.</summary>
    public bool defendEndTurn = true;

    /// <summary>What defending takes of the time bar; only without <see cref="defendEndTurn"/>.</summary>
    public float defendTimebarUse = 1000;

    /// <summary>
    /// An attempt to flee ends the turn, which costs <see cref="actionBorder"/>; otherwise it costs
    /// <see cref="escapeTimebarUse"/>.
    /// </summary>
    public bool escapeEndTurn = true;

    /// <summary>What an attempt to flee takes of the time bar; only without <see cref="escapeEndTurn"/>.</summary>
    public float escapeTimebarUse = 1000;

    /// <summary>Doing nothing ends the turn, which costs <see cref="actionBorder"/>; otherwise it costs <see cref="noneTimebarUse"/>.</summary>
    public bool noneEndTurn = true;

    /// <summary>What doing nothing takes of the time bar; only without <see cref="noneEndTurn"/>.</summary>
    public float noneTimebarUse = 1000;

    /// <summary>
    /// Changing places with another member ends the turn, which costs <see cref="actionBorder"/>; otherwise it costs
    /// <see cref="changeTimebarUse"/>.
    /// </summary>
    public bool changeEndTurn = true;

    /// <summary>What changing places takes of the time bar; only without <see cref="changeEndTurn"/>.</summary>
    public float changeTimebarUse = 1000;

    /// <summary>
    /// Moving on a battle grid ends the turn, which costs <see cref="actionBorder"/>; otherwise it costs
    /// <see cref="gridMoveTimebarUse"/>.
    /// </summary>
    public bool gridMoveEndTurn = true;

    /// <summary>What moving on a battle grid takes of the time bar; only without <see cref="gridMoveEndTurn"/>.</summary>
    public float gridMoveTimebarUse = 1000;

    /// <summary>Combatants may attack by themselves between their actions; only with <see cref="dynamicCombat"/>.</summary>
    public bool canAutoAttack = true;

    /// <summary>Whether an open battle menu stops its combatant's automatic attacks.</summary>
    public bool blockAutoAttackMenu;
    public ActionTimeSettings actionTime = new();

    /// <summary>Battle time since the last tick.</summary>
    private float time;

    /// <summary>Ticks of actions take turns with those that fill the bars.</summary>
    private bool isActionTick;
    private bool timeRunning;

    /// <summary>An action is performed, and the next one waits for its end.</summary>
    private bool actionCheck;

    /// <summary>In the next frame the next action is performed.</summary>
    private bool isActionDue;

    /// <summary>Who chooses, the current one first. Some are the player's only for a while.</summary>
    private readonly List<Combatant> selecting = [];

    // Filled anew in every tick.
    private readonly List<Combatant> fighters = [];
    private readonly FormulaCall formulaCall = new(0, null, null);

    /// <summary>An event holds the bars.</summary>
    public bool BlockTick { get; set; }

    protected override float MinTimeBetween => minTimeBetween;

    protected override bool SelectingControlMap => selectingControlMap;

    protected override bool AutoCallBattleMenu => autoCallBattleMenu;

    protected override (int ID, bool Closes) BattleMenuKey => (battleMenuKey, battleMenuKeyCloses);

    public override bool IsDynamicCombat() => dynamicCombat;

    public override bool CanChoose(Combatant combatant) =>
        (multiChoice || !combatant.Actions.IsWaiting) && !combatant.Actions.FinishAttackQueue
        && combatant.Battle.UsedActionBar < maxTimebar && actionTime.HasTime(combatant);

    public override bool CanDecreaseActionTime(Combatant combatant) => actionTime.CanDecrease(combatant);

    public override bool CanCounter => canCounter;

    public override bool DeathImmediately => deathImmediately;

    public override bool EndImmediately => endImmediately;

    public override bool MenuBlockAutoAttack => blockAutoAttackMenu;

    public override bool CanAutoAttack => canAutoAttack;

    public override bool DefeatOnPlayerDeath => defeatPlayerDead;

    public override bool DefendFirst => defendFirst;

    /// <summary>Setting it brings one of those who choose to the front.</summary>
    public override Combatant? SelectingCombatant
    {
        get
        {
            selecting.RemoveAll(static combatant => combatant is { Dead: true } or { Actions.IsDeciding: false });
            return selecting.Find(IsPlayers);
        }
        set
        {
            if (value != null && selecting.Remove(value))
                selecting.Insert(0, value);
        }
    }

    public override float GetDefendActionCost(Combatant user) => Cost(defendEndTurn, defendTimebarUse);

    public override float GetEscapeActionCost(Combatant user) => Cost(escapeEndTurn, escapeTimebarUse);

    public override float GetNoneActionCost(Combatant user) => Cost(noneEndTurn, noneTimebarUse);

    public override float GetChangeMemberActionCost(Combatant user) => Cost(changeEndTurn, changeTimebarUse);

    public override float GetGridMoveActionCost(Combatant user) => Cost(gridMoveEndTurn, gridMoveTimebarUse);

    private float Cost(bool endsTurn, float use) => endsTurn ? actionBorder : use;

    protected override void CloseBattleMenu(Combatant selecting)
    {
        if (battleMenuKeyEndsTurn)
            selecting.Battle.EndTurnCommand(isSilent: false);
        else
            selecting.EndBattleMenu(cancel: false);
    }

    public override void StartBattle(bool changed)
    {
        base.StartBattle(changed);
        actionCheck = isActionDue = false;
        selecting.Clear();
        timeRunning = true;
    }

    public override void EndBattle()
    {
        base.EndBattle();
        timeRunning = false;
        // Whatever event holds the bars, the next battle's run.
        BlockTick = false;
    }

    public override void Tick()
    {
        base.Tick();
        if (isActionDue && IsRunning)
            PerformNextAction3();
        isActionDue = false;
        if (!timeRunning)
            return;
        time += Tarv.Game.DeltaBattleTime;
        if (time <= tickInterval)
            return;
        // One tick in a frame at most: after a long one the next frames catch up.
        time -= tickInterval;
        if (isActionTick)
            isActionDue = !actionCheck || dynamicCombat;
        else
            TickTime();
        isActionTick = !isActionTick;
    }

    public override bool DoCombatantTick() => !timeRunning || CanTick();

    /// <summary>The bars may fill.</summary>
    private bool CanTick() =>
        !BlockTick && !(menuPause && Tarv.Battle.MenuActive) && !(choosingPause && Tarv.Battle.HasChoosingCombatants)
        && !(actionPause && Queue.HasActive());

    #region Bars

    private void TickTime()
    {
        if (!IsRunning || Tarv.Battle.WaitForLastAction || !CanTick())
            return;
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        foreach (var fighter in fighters)
        {
            // A choice can end the battle, and a death can take others with it.
            if (!IsRunning || fighter.CheckDeath() || fighter is not { Dead: false, Battle.InBattle: true, Actions.FinishAttackQueue: false })
                continue;
            if (fighter.Status.StopMove)
                TickHeld(fighter);
            else
                TickTime(fighter);
        }
    }

    /// <summary>The bar of who is held stands still. His turn passes when the bar would have been full, and takes what it held.</summary>
    private void TickHeld(Combatant fighter)
    {
        var (state, actions) = (fighter.Battle, fighter.Actions);
        if (!state.TimeBarRunning || actions.IsDeciding || actions.ActionState != CombatantActionState.Available)
            return;
        // What was chosen early still waits for his bar, and would do so for good.
        if (actions.Fired && actions.AllowPerformingAction(isAutoAttack: false))
            return;
        state.MissedBar += GetGain(fighter);
        if (state.ActionBar + state.MissedBar < actionBorder)
            return;
        state.MissedBar = 0;
        // What he has already chosen stays reserved.
        (state.ActionBar, state.UsedActionBar) = (state.ActionBar - actionBorder, state.UsedActionBar);
        state.PassTurn();
    }

    private void TickTime(Combatant fighter)
    {
        var (state, actions) = (fighter.Battle, fighter.Actions);
        state.MissedBar = 0;
        if (state.TimeBarRunning && state.ActionBar < maxTimebar)
            state.ActionBar += GetGain(fighter);
        state.ActionBar = Math.Min(state.ActionBar, maxTimebar);
        if (state is { ReceiveActionsPerTurn: true } && state.ActionBar >= menuBorder && actions is { IsWaiting: false, FinishedChoosing: false, IsDeciding: false })
        {
            // Once for each turn, also where the bar is full from the start or never falls below the border.
            state.ReceiveActionsPerTurn = false;
            actionTime.SetActionTime(fighter);
        }
        if (state.ActionBar >= menuBorder && actions.CanChoose)
            // What he chose first may still wait for the bar.
            LetChoose(fighter, newTurn: !actions.Fired && actions.Count == 0);
        else if (!actions.IsDeciding)
            SendChosen(fighter);
    }

    protected override void LetChoose(Combatant combatant, bool newTurn)
    {
        if (!selecting.Contains(combatant))
            selecting.Add(combatant);
        base.LetChoose(combatant, newTurn);
    }

    /// <summary>What was chosen before the bar allowed it would wait for ever if nobody looked after it.</summary>
    private void SendChosen(Combatant fighter)
    {
        var (state, actions) = (fighter.Battle, fighter.Actions);
        if (!actions.FinishedChoosing && (state.UsedActionBar >= maxTimebar || actions.IsWaiting && !actionTime.HasTime(fighter)))
            state.EndTurnCommand(isSilent: true);
        else if (actions is { FinishedChoosing: true, Count: > 0, Fired: false } && state.ActionBar >= actionBorder)
            actions.DequeueNextAction();
    }

    private float GetGain(Combatant fighter)
    {
        formulaCall.Reset(initialValueTime, fighter);
        return Tarv.Formulas.Get(timeFormulaID).Calculate(formulaCall);
    }

    #endregion

    #region Actions

    protected override void PerformNextAction3()
    {
        if (!IsRunning || IsBusy)
            return;
        actionCheck = Queue.Has();
        if (actionCheck)
            PerformQueued();
    }

    protected override void BeforePerforming(BaseAction action)
    {
        // Beside the turn its own actions may still wait for the bar.
        if (useAllActions && action is { User: { } user, IsBesideTurn: false } && !action.IsType(ActionType.Death))
            user.Actions.FinishAttackQueue = true;
    }

    protected override void AfterAction()
    {
        if (Queue.Has())
            PerformNextAction();
        else
            actionCheck = false;
    }

    #endregion
}

/// <summary>A limit on the time for choosing; when it is up, the turn ends.</summary>
public class ActionTimeSettings : BaseData
{
    /// <summary>A combatant has only so much time for his turn.</summary>
    public bool useActionTime;

    /// <summary>Time that he didn't need is added to that of his next turn.</summary>
    public bool keepUnusedTime;
    public ActionTimeDecreaseType decreaseType;

    /// <summary>Seconds that a combatant has for his turn; only with <see cref="useActionTime"/>.</summary>
    public FloatValue actionTime = new(1);

    public bool HasTime(Combatant combatant) => !useActionTime || combatant.Battle.ActionTime > 0;

    /// <summary>The time runs down now.</summary>
    public bool CanDecrease(Combatant? combatant) =>
        useActionTime && combatant is { Battle: { ActionTimeRunning: true, ActionTime: > 0 }, Actions: var actions } && decreaseType switch
        {
            ActionTimeDecreaseType.WhileChoosing => actions.IsChoosing,
            ActionTimeDecreaseType.WhileInAction => actions.ActionState == CombatantActionState.InAction,
            _ => true,
        };

    /// <summary>Gives the combatant its time for the turn.</summary>
    public void SetActionTime(Combatant? combatant)
    {
        if (combatant == null || !useActionTime)
            return;
        var own = combatant.Setting.ownActionTime ? combatant.Setting.actionTime : null;
        combatant.Battle.InitActionTime((own ?? actionTime).GetValue(combatant, combatant), keepUnusedTime);
    }
}

/// <summary>What an action takes of the actions per turn.</summary>
public class ActionCost : BaseData
{
    /// <summary>Costs all actions that the combatant has left in the turn, and at least <see cref="cost"/>.</summary>
    public bool useRemaining;

    /// <summary>What costs 0 the player can do as often as he likes; an AI does it once before it pays for something else.</summary>
    public FloatValue cost = new(1);

    public float GetCost(Combatant user) => GetCost(user, null, null);

    public float GetCost(Combatant user, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        var value = cost.GetValue(user, user, localVariables, selectedData);
        return useRemaining ? Math.Max(value, user.Battle.ActionBar - user.Battle.UsedActionBar) : value;
    }
}

/// <summary>When chosen actions are performed. Stored by number.</summary>
public enum UseTimebarAction { ActionBorder = 0, MaxTimebar = 1, EndTurn = 2 }

/// <summary>When the action time runs down. Stored by number.</summary>
public enum ActionTimeDecreaseType { Always = 0, WhileChoosing = 1, WhileInAction = 2 }
