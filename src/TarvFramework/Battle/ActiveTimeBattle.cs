using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// A battle in which combatants choose and act when their time bar is full enough. Each action takes its cost off the bar.
/// </summary>
public class ActiveTimeBattle : PacedBattle
{
    /// <summary>
    /// The formula for how much a combatant's time bar gains in one step, in the same unit as <see cref="maxTimebar"/>. The time
    /// between two steps is twice the <see cref="tickInterval"/>.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int timeFormulaID;

    /// <summary>The value with which the formula <see cref="timeFormulaID"/> begins its calculation.</summary>
    public float initialValueTime;

    /// <summary>
    /// The formula for how full a combatant's time bar is when the battle starts, in the same unit as <see cref="maxTimebar"/>.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int startFormulaID;

    /// <summary>The number from which the formula <see cref="startFormulaID"/> starts its calculation.</summary>
    public float initialValueStart;

    /// <summary>How full a time bar must be for its combatant to choose an action, in the same unit as <see cref="maxTimebar"/>.</summary>
    public float menuBorder = 1000;

    /// <summary>
    /// How full a time bar must be for chosen actions to begin, in the same unit as <see cref="maxTimebar"/>.
    /// <see cref="useTimebarAction"/> can set another rule. Actions without a cost of their own also cost this amount.
    /// </summary>
    public float actionBorder = 1000;

    /// <summary>The amount at which a time bar is full. Actions that are chosen together can't cost more than this.</summary>
    public float maxTimebar = 1000;

    /// <summary>
    /// Time between two ticks, in seconds of battle time. Ticks alternate: one fills the time bars, and the next one can start an action.
    /// </summary>
    public float tickInterval = 0.05f;

    // While time bars and status effects stand still, running actions, casting and the time limits of turns still continue.

    /// <summary>Whether time bars and status effects stand still while a battle menu is open.</summary>
    public bool menuPause = true;

    /// <summary>
    /// Whether time bars and status effects stand still while any combatant is choosing an action, even one whom an AI controls.
    /// </summary>
    public bool choosingPause;

    /// <summary>Whether time bars and status effects stand still while any combatant performs an action.</summary>
    public bool actionPause;

    /// <summary>Whether a combatant can choose several actions in a row. Together, they can cost at most one full time bar.</summary>
    public bool multiChoice;

    /// <summary>Whether a combatant performs all chosen actions before choosing again.</summary>
    public bool useAllActions;

    /// <summary>
    /// When a chosen action is performed: as soon as the time bar reaches <see cref="actionBorder"/>, only when the time bar is full,
    /// or only when the combatant has finished choosing.
    /// </summary>
    public UseTimebarAction useTimebarAction;

    /// <summary>
    /// Whether closing the battle menu with <see cref="BaseBattle.battleMenuKey"/> ends the combatant's turn. Otherwise the combatant still
    /// has to choose an action.
    /// </summary>
    public bool battleMenuKeyEndsTurn;

    // Each command lowers the time bar either by actionBorder, like a full action, or by an amount of its own.

    /// <summary>
    /// Whether using an item costs a full action: the time bar falls by <see cref="actionBorder"/>.
    /// Otherwise it falls by <see cref="itemTimebarUse"/>.
    /// </summary>
    public bool itemEndTurn = true;

    /// <summary>
    /// How much using an item lowers the time bar, in the same unit as <see cref="maxTimebar"/>; used
    /// only if <see cref="itemEndTurn"/> is false.
    /// </summary>
    public float itemTimebarUse = 1000;

    /// <summary>
    /// Whether defending costs a full action: the time bar falls by <see cref="actionBorder"/>.
    /// Otherwise it falls by <see cref="defendTimebarUse"/>.
    /// </summary>
    public bool defendEndTurn = true;

    /// <summary>
    /// How much defending lowers the time bar, in the same unit as <see cref="maxTimebar"/>; used
    /// only if <see cref="defendEndTurn"/> is false.
    /// </summary>
    public float defendTimebarUse = 1000;

    /// <summary>
    /// Whether an attempt to flee costs a full action: the time bar falls by <see cref="actionBorder"/>.
    /// Otherwise it falls by <see cref="escapeTimebarUse"/>.
    /// </summary>
    public bool escapeEndTurn = true;

    /// <summary>
    /// How much of the time bar an attempt to flee uses up, in the same unit as <see cref="maxTimebar"/>;
    /// used only if <see cref="escapeEndTurn"/> is false.
    /// </summary>
    public float escapeTimebarUse = 1000;

    /// <summary>
    /// Whether doing nothing costs a full action: the time bar falls by <see cref="actionBorder"/>.
    /// Otherwise it falls by <see cref="noneTimebarUse"/>.
    /// </summary>
    public bool noneEndTurn = true;

    /// <summary>
    /// How much the time bar falls when the combatant chooses to do nothing, in the same unit as
    /// <see cref="maxTimebar"/>; used only if <see cref="noneEndTurn"/> is false.
    /// </summary>
    public float noneTimebarUse = 1000;

    /// <summary>
    /// Whether changing places with another member costs a full action: the time bar falls by <see cref="actionBorder"/>.
    /// Otherwise it falls by <see cref="changeTimebarUse"/>.
    /// </summary>
    public bool changeEndTurn = true;

    /// <summary>
    /// How much of the time bar it takes to change places with another member, in the same unit as
    /// <see cref="maxTimebar"/>; used only if <see cref="changeEndTurn"/> is false.
    /// </summary>
    public float changeTimebarUse = 1000;

    /// <summary>
    /// Whether a move on the battle grid costs a full action: the time bar falls by <see cref="actionBorder"/>. Otherwise it falls by
    /// <see cref="gridMoveTimebarUse"/>.
    /// </summary>
    public bool gridMoveEndTurn = true;

    /// <summary>
    /// How much of the time bar a move on the battle grid uses up, in the same unit as <see cref="maxTimebar"/>;
    /// used only if <see cref="gridMoveEndTurn"/> is false.
    /// </summary>
    public float gridMoveTimebarUse = 1000;

    /// <summary>
    /// Whether combatants attack automatically between their actions; used only if <see cref="PacedBattle.dynamicCombat"/> is true.
    /// </summary>
    public bool canAutoAttack = true;

    /// <summary>Whether a combatant makes no automatic attacks while choosing an action.</summary>
    public bool blockAutoAttackMenu;

    /// <summary>Battle time since the last tick, in seconds.</summary>
    private float time;

    /// <summary>Whether the next tick can start an action. Otherwise it fills the time bars. These two kinds of ticks alternate.</summary>
    private bool isActionTick;
    private bool timeRunning;

    /// <summary>
    /// Whether the next action has to wait: until the current one has ended, or in dynamic combat until
    /// <see cref="PacedBattle.minTimeBetween"/> has passed since its start.
    /// </summary>
    private bool actionCheck;

    /// <summary>Whether an action from the queue is to be performed in the next frame.</summary>
    private bool isActionDue;

    /// <summary>
    /// The combatants who have to choose an action, including those with an AI. The player chooses for the
    /// first combatant in the list whom the player controls.
    /// </summary>
    private readonly List<Combatant> selecting = [];

    // These objects are reused in every tick, so that ticks allocate no memory.
    private readonly List<Combatant> fighters = [];
    private readonly FormulaCall formulaCall = new(0, null, null);

    /// <summary>
    /// Whether an event has stopped the time bars. They stay stopped until an event step starts them again or the battle ends.
    /// </summary>
    public bool BlockTick { get; set; }

    public override bool CanChoose(Combatant combatant) =>
        (multiChoice || !combatant.Actions.IsWaiting) && !combatant.Actions.FinishAttackQueue
        && combatant.Battle.UsedActionBar < maxTimebar && actionTime.HasTime(combatant);

    public override bool MenuBlockAutoAttack => blockAutoAttackMenu;

    public override bool CanAutoAttack => canAutoAttack;

    /// <summary>
    /// The combatant for whom the player is choosing an action; null if there is none. This can be set to another combatant who is waiting
    /// to choose. The player then chooses for that combatant first.
    /// </summary>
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
        // An event may have stopped the time bars in this battle. They have to run again in the next one.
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
        // At most one tick runs every frame. After a long frame, the missing ones follow in the next frames.
        time -= tickInterval;
        if (isActionTick)
            isActionDue = !actionCheck || dynamicCombat && minTimeBetween <= 0;
        else
            TickTime();
        isActionTick = !isActionTick;
    }

    public override bool DoCombatantTick() => !timeRunning || CanTick();

    /// <summary>Returns whether the time bars can fill now.</summary>
    private bool CanTick() =>
        !BlockTick && !(menuPause && Tarv.Battle.MenuActive) && !(choosingPause && Tarv.Battle.HasChoosingCombatants)
        && !(actionPause && Queue.HasActive());

    #region Time bars

    private void TickTime()
    {
        if (!IsRunning || Tarv.Battle.WaitForLastAction || !CanTick())
            return;
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        foreach (var fighter in fighters)
        {
            // An earlier fighter in this loop may have ended the battle, or taken this one out of it.
            if (!IsRunning || fighter.CheckDeath() || fighter is not { Dead: false, Battle.InBattle: true, Actions.FinishAttackQueue: false })
                continue;
            if (fighter.Status.StopMove)
                TickHeld(fighter);
            else
                TickTime(fighter);
        }
    }

    /// <summary>Lets turns pass for a fighter who can't act, so that effects that last for some turns can end.</summary>
    private void TickHeld(Combatant fighter)
    {
        var (state, actions) = (fighter.Battle, fighter.Actions);
        if (!state.TimeBarRunning || actions.IsDeciding || actions.ActionState != CombatantActionState.Available)
            return;
        // An action that was chosen earlier begins as soon as the time bar is full enough, even if the fighter can't act. The turn
        // ends with this action, so it must not pass here as well.
        if (actions.Fired && actions.AllowPerformingAction(isAutoAttack: false))
            return;
        state.MissedBar += GetGain(fighter);
        if (state.ActionBar + state.MissedBar < actionBorder)
            return;
        state.MissedBar = 0;
        // Lowering the bar also lowers UsedActionBar, the cost of the chosen actions. That cost hasn't changed, so it is restored.
        var used = state.UsedActionBar;
        state.ActionBar -= actionBorder;
        state.UsedActionBar = used;
        state.PassTurn();
    }

    private void TickTime(Combatant fighter)
    {
        var (state, actions) = (fighter.Battle, fighter.Actions);
        state.MissedBar = 0;
        if (state.TimeBarRunning && state.ActionBar < maxTimebar)
            state.ActionBar += GetGain(fighter);
        if (state.ActionBar < menuBorder && initialValueTime == 0 && Tarv.Formulas.Get(timeFormulaID).step.Length == 0)
            EngineLog.WarningOnce("The time bars don't fill, so nobody can act: set \"initialValueTime\" in \"activeTime\" of the battle system.");
        state.ActionBar = Math.Min(state.ActionBar, maxTimebar);
        if (state is { ReceiveActionsPerTurn: true } && state.ActionBar >= menuBorder && actions is { IsWaiting: false, FinishedChoosing: false, IsDeciding: false })
        {
            // The time limit starts only once per turn. Otherwise it would start again in every tick while the bar is full enough.
            state.ReceiveActionsPerTurn = false;
            actionTime.SetActionTime(fighter);
        }
        if (state.ActionBar >= menuBorder && actions.CanChoose)
            // If the fighter has already chosen actions that still wait for the time bar, the next choice belongs to the same turn.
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

    /// <summary>
    /// Passes the fighter's chosen actions to the battle's queue once the time bar is full enough. Ends the choice if
    /// the fighter can't choose anything more.
    /// </summary>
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

    #region Performing actions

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
        // The combatant's other chosen actions follow directly. After an automatic attack or a counter attack they don't,
        // since they may still have to wait for the time bar.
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

/// <summary>
/// A time limit for each turn of a combatant. When the time is up, the combatant can't choose any more actions in this turn.
/// </summary>
public class ActionTimeSettings : BaseData
{
    /// <summary>Whether a combatant has only a limited time for each turn.</summary>
    public bool useActionTime;

    /// <summary>Whether unused time is added to the combatant's next turn.</summary>
    public bool keepUnusedTime;
    public ActionTimeDecreaseType decreaseType;

    /// <summary>
    /// How long a combatant has for each turn, in seconds of real time; used only if
    /// <see cref="useActionTime"/> is true. Combatants can have their own limit.
    /// </summary>
    public FloatValue actionTime = new(1);

    public bool HasTime(Combatant combatant) => !useActionTime || combatant.Battle.ActionTime > 0;

    /// <summary>Returns whether the combatant's time limit for the turn is running down now.</summary>
    public bool CanDecrease(Combatant? combatant) =>
        useActionTime && combatant is { Battle: { ActionTimeRunning: true, ActionTime: > 0 }, Actions: var actions } && decreaseType switch
        {
            ActionTimeDecreaseType.WhileChoosing => actions.IsChoosing,
            ActionTimeDecreaseType.WhileInAction => actions.ActionState == CombatantActionState.InAction,
            _ => true,
        };

    /// <summary>Starts the combatant's time limit for a new turn. Does nothing if turns have no limit.</summary>
    public void SetActionTime(Combatant? combatant)
    {
        if (combatant == null || !useActionTime)
            return;
        var own = combatant.Setting.ownActionTime ? combatant.Setting.actionTime : null;
        combatant.Battle.InitActionTime((own ?? actionTime).GetValue(combatant, combatant), keepUnusedTime);
    }
}

/// <summary>The cost of a command, an ability or an item: how many of the combatant's actions in a turn it uses up.</summary>
public class ActionCost : BaseData
{
    /// <summary>
    /// Whether the action uses up all actions that the combatant has left in the turn. The combatant must have at least
    /// <see cref="cost"/> actions left.
    /// </summary>
    public bool useRemaining;

    /// <summary>
    /// How many of the turn's actions this command, ability or item uses up. If the cost is 0, the player can choose it as often as he
    /// likes. An AI can choose it again only after something that costs more than 0.
    /// </summary>
    public FloatValue cost = new(1);

    public float GetCost(Combatant user) => GetCost(user, null, null);

    public float GetCost(Combatant user, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        var value = cost.GetValue(user, user, localVariables, selectedData);
        return useRemaining ? Math.Max(value, user.Battle.ActionBar - user.Battle.UsedActionBar) : value;
    }
}

/// <summary>
/// When chosen actions are performed: once the time bar reaches <see cref="ActiveTimeBattle.actionBorder"/>, once it is full, or once the
/// combatant has finished choosing. Stored data contains these numbers, so they must not change.
/// </summary>
public enum UseTimebarAction { ActionBorder = 0, MaxTimebar = 1, EndTurn = 2 }

/// <summary>
/// When a combatant's time for a turn or for a combo runs down. Stored data contains these numbers, so they must not change.
/// </summary>
public enum ActionTimeDecreaseType { Always = 0, WhileChoosing = 1, WhileInAction = 2 }
