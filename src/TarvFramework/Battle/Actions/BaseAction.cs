using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The result of an action. If an action has several results, such as one for each target, the most frequent one counts.</summary>
public enum BattleActionResult { Hit = 0, Critical = 1, Miss = 2, Block = 3 }

public enum CombatantAffiliationType { Player = 0, Ally = 1, Enemy = 2 }

/// <summary>
/// Something that a combatant does in a battle, such as an attack. <see cref="BattleActionHandler"/> holds the
/// action while it waits and while it is performed.
/// </summary>
public abstract partial class BaseAction : IEventStarter, IVariableOwner
{
    /// <summary>The targets that are in range. <see cref="outOfRange"/> contains those that are too far away.</summary>
    public List<Combatant>? target;
    public List<Combatant>? outOfRange;

    /// <summary>The attacked combatants who may strike back when the action has ended.</summary>
    public List<Combatant> counter = [];

    /// <summary>
    /// Whether the action prefers the targets that steps of a battle AI or of an event have found. If false, the AI rulesets
    /// that the combatant has equipped choose targets first.
    /// </summary>
    public bool forceFoundTargets;

    /// <summary>Whether the action's user is still walking towards the targets. The action waits until the user has reached them.</summary>
    public bool moveToTarget;

    /// <summary>
    /// How long the action has been waiting because its user can't reach the targets, in seconds.
    /// The count pauses while any combatant acts.
    /// </summary>
    internal float waited;

    /// <summary>Whether the battle camera ignores the action.</summary>
    public bool blockBattleCamera;

    /// <summary>The number of hits, misses and blocks when the action last took effect; null before that.</summary>
    public ActionResults? results;

    /// <summary>Called when the action has ended. If this is null, the battle system is notified instead.</summary>
    public ActionFinished? finishedCallback;

    /// <summary>Called when the action has ended, if it is a part of another action.</summary>
    public ActionFinished? subActionFinishedCallback;

    /// <summary>Whether this is an automatic attack, which doesn't use up its user's turn.</summary>
    public bool autoAttackFlag;

    /// <summary>
    /// Whether an event at the end of the user's turn has added this action. It must not end the turn again, since the same event would
    /// start again.
    /// </summary>
    internal bool endsNoTurn;

    /// <summary>Whether this action also ends the phase of its user's whole faction. Used only in phase battles.</summary>
    public bool endPhaseFlag;

    /// <summary>
    /// Whether the battle system knows that this action has begun, so that it isn't notified twice. Used only in dynamic
    /// combat, where the battle continues while actions are running.
    /// </summary>
    public bool isPerforming;

    /// <summary>
    /// Whether the battle system already treats this action as finished. In dynamic combat, this can
    /// already be so while the action is running.
    /// </summary>
    public bool notifiedFinished;

    public TargetRaycast targetRaycast = new();

    /// <summary>Whether a point was chosen as the target: <see cref="rayPoint"/>.</summary>
    public bool rayTargetSet;
    public Vector3 rayPoint;

    /// <summary>The object at the target point. If it was created for this action, it is destroyed when the action ends.</summary>
    public WorldObject? rayObject;
    public bool rayObjectCreated;

    public float damageMultiplier = 1;

    /// <summary>The battle events that haven't run yet, in order.</summary>
    protected List<BattleEvent>? events;

    private BattleEvent? activeEvent;

    /// <summary>Other actions that this one has started and waits for.</summary>
    private List<BaseAction>? subActions;
    private bool hasRaisedBlocks, blocksPlayerActions;
    private bool hasBegunInBattle;
    private bool tooltipDisplayed;

    /// <summary>
    /// The damage dealers, such as blades, that the action has switched on. They are remembered so that the same ones are
    /// switched off later, even if a battle has begun or ended meanwhile.
    /// </summary>
    private List<DamageDealer>? activatedDealers;

    protected BaseAction(Combatant? user)
    {
        User = user;
        CheckActionAffiliation();
    }

    /// <summary>Returns an action that uses the ability, or null if the user can't use it now.</summary>
    /// <param name="level">The ability's level, counted from 1. −1 for the highest level that the user can
    /// use now, −2 to keep the current level.</param>
    public static AbilityAction? CreateAbility(Combatant user, AbilityShortcut? ability, int level)
    {
        if (ability == null)
            return null;
        if (level == -1)
            ability.SetHighestUseLevel(user);
        else if (level >= 0)
            ability.SetUseLevel(level);
        return ability.CanUse(user, checkTime: ability.Type != AbilityActionType.CounterAttack, checkUseCosts: true) ? new(user, ability) : null;
    }

    public Combatant? User { get; protected set; }

    /// <summary>The ability, item or command that is displayed for the action.</summary>
    public virtual IShortcut? Shortcut => null;

    /// <summary>
    /// What the action costs: a part of the time bar in active-time battles, a number of actions in turn-based and
    /// phase battles. It has no effect in real-time battles.
    /// </summary>
    public float ActionCost { get; protected set; }

    /// <summary>Whether the action's user pays <see cref="ActionCost"/> when the action ends.</summary>
    public bool ConsumeTime { get; set; } = true;

    /// <summary>Whether the costs of the ability or item, such as mana, have been paid or don't have to be paid.</summary>
    public virtual bool ConsumeDone { get; set; }

    /// <summary>
    /// The path of a move on the battle grid. Setting another path releases the cell that was reserved at the end of the old one.
    /// </summary>
    public GridPath? GridPath
    {
        get;
        set
        {
            field?.Clear();
            field = value;
        }
    }

    public CombatantAffiliationType ActionAffiliation { get; private set; }

    /// <summary>Which targets are possible: only the dead ("Yes"), only the living ("No"), or both ("Ignore").</summary>
    public Consider TargetDead { get; protected set; } = Consider.No;

    /// <summary>
    /// The action's variables. All battle events of the action share them, as well as
    /// <see cref="SelectedData"/> and <see cref="FoundObjects"/>.
    /// </summary>
    public VariableHandler Variables { get => field ??= new(); set; }

    public SelectedDataHandler SelectedData
    {
        get => field ??= SelectedDataHelper.CreateSelectedData(SelectedDataHelper.Action, GetSelectedData()) ?? new();
        set;
    }

    public Dictionary<string, List<WorldObject>> FoundObjects { get => field ??= []; set; }

    /// <summary>
    /// Changes that the action's battle events have made for a while, for example slow motion. An event that is stopped undoes all of them,
    /// including those of earlier events.
    /// </summary>
    internal StepBlocks PassingChanges => field ??= new();

    public virtual WorldObject? StarterObject => User?.SpawnedObject;

    public abstract bool IsType(ActionType type);

    /// <summary>Whether the action is a counter attack that was triggered by an attack, and not chosen by the combatant.</summary>
    internal bool StrikesBack { get; private protected set; }

    /// <summary>Whether the action is an automatic attack or a reaction to an attack. Such actions don't use up their user's turn.</summary>
    internal bool IsBesideTurn => autoAttackFlag || StrikesBack;

    public virtual string GetName() => "";

    /// <summary>
    /// Returns the ability or item that the action uses; null for none. For a damage dealer's hit, returns the action that caused it.
    /// </summary>
    public virtual object? GetSelectedData() => null;

    /// <summary>
    /// Updates <see cref="ActionAffiliation"/>, the side to which the action belongs. Needed
    /// because the action's user may have changed sides.
    /// </summary>
    public void CheckActionAffiliation() => ActionAffiliation =
        User?.IsPlayerControlled() == true ? CombatantAffiliationType.Player
        : User?.IsEnemy(Tarv.Game.ActiveGroup.Leader) == true ? CombatantAffiliationType.Enemy
        : CombatantAffiliationType.Ally;

    // The members below are used before the action is performed.

    /// <summary>
    /// Called before the action enters the queue. An action that doesn't have to wait there is performed immediately after this call.
    /// </summary>
    public virtual void ActionAdded() { }

    /// <summary>Begins casting and returns true if the ability still has to be cast. Otherwise returns false.</summary>
    public virtual bool IsCastingAbility() => false;

    public virtual bool CancelAbilityCast() => false;

    public virtual bool CanUse() => User != null;

    public virtual void ConsumeCosts() => ConsumeDone = true;

    /// <summary>Called when the action is dropped without being performed. Releases the grid cell that was reserved for a move.</summary>
    internal void Drop() => GridPath = null;

    // The members below are used while the action is performed.

    /// <summary>
    /// Switches the user's damage dealers, such as a blade, on or off. Affects only those that are set to be switched
    /// automatically in the current battle system, or outside battles.
    /// </summary>
    public virtual void AutoActivateUserDamageDealers(bool activate)
    {
        if (User is not { } user || !user.SpawnedObject.IsAlive())
            return;
        foreach (var dealer in user.SpawnedObject.AllInChildren<DamageDealer>())
        {
            if (!IsAutomatic(dealer, user.Battle.InBattle) && (activate || activatedDealers?.Contains(dealer) != true))
                continue;
            dealer.SetAction(activate ? this : null);
            dealer.SetDamageActive(activate, GetActivationTags());
            if (!activate)
                continue;
            GetDamageDealerActivation()?.Add(dealer, user);
            (activatedDealers ??= []).Add(dealer);
        }
        if (!activate)
            activatedDealers = null;
    }

    private static bool IsAutomatic(DamageDealer dealer, bool inBattle)
    {
        if (!inBattle)
            return dealer.autoField;
        var battle = Tarv.Battle;
        return (dealer.autoTurnBased && battle.IsTurnBased || dealer.autoActiveTime && battle.IsActiveTime
            || dealer.autoRealTime && battle.IsRealTime || dealer.autoPhase && battle.IsPhase)
            && dealer.autoGridBattles.Fits(battle.Grid.IsAlive());
    }

    /// <summary>Returns whether the action uses the damage dealer, such as the user's blade.</summary>
    public virtual bool CheckDamageDealer(DamageDealer damageDealer) => false;

    public virtual string[] GetActivationTags() => [];

    public virtual DamageDealerActivation? GetDamageDealerActivation() => null;

    public virtual void PerformAction()
    {
        RaiseBlocks();
        hasBegunInBattle = Tarv.Battle.IsBattleRunning;
        Tarv.Battle.AllowPlayerTurnControl(-1, User, AllowTurnControl.WhileInAction);
        // Remembers which side the action's user is on now. The end of the action has to remove the cursor of this
        // side, even if the user has changed sides by then.
        CheckActionAffiliation();
        Tarv.Battle.Actions.AddActive(this);
        PerformCheckTargets();
        if (CanUse() && Start(User!))
            return;
        EventEnded();
    }

    /// <returns>True if a battle event has started. It calls <see cref="EventEnded"/> when it ends.</returns>
    private bool Start(Combatant user)
    {
        TellTargets(user, this);
        // The user may be making a counter attack in the middle of a cast. The cast continues, so the state doesn't change.
        if (!user.Actions.IsCastingAbility)
            user.Actions.ActionState = CombatantActionState.InAction;
        LookAtUser(user);
        events = [];
        ActionStartSetup();
        if (events.Count > 0)
        {
            user.Shortcuts.Active = Shortcut;
            ShowTooltip();
            StartNextEvent();
            return true;
        }
        // Normally a battle event calculates the effect. Without an event, it has to be calculated here.
        if (target is { Count: > 0 })
            Calculate(target, 1, animate: true);
        return false;
    }

    protected void RaiseBlocks()
    {
        Tarv.Battle.DoAllActionsBlock(1);
        hasRaisedBlocks = true;
        FollowPlayer();
    }

    /// <summary>
    /// Blocks the player's control if the player controls the action's user, and otherwise unblocks it. Called when the action
    /// starts, and when the player takes control of another combatant.
    /// </summary>
    internal void FollowPlayer()
    {
        if (hasRaisedBlocks)
            BlockPlayer(Tarv.Game.PlayerHandler.IsPlayer(User));
    }

    private void BlockPlayer(bool on)
    {
        // An action that has blocked the control must unblock it at its end, even if the player controls another combatant by then.
        if (on != blocksPlayerActions)
            Tarv.Battle.DoPlayerActionsBlock(on ? 1 : -1);
        blocksPlayerActions = on;
    }

    protected void LowerBlocks()
    {
        Tarv.Battle.DoAllActionsBlock(-1);
        hasRaisedBlocks = false;
        BlockPlayer(false);
    }

    /// <summary>
    /// Notifies enemies among the targets that the user attacks them, and stores the targets in <see cref="CombatantBattle.LastTargets"/>.
    /// </summary>
    /// <param name="origin">The action that hits the targets. The targets are stored only if this action
    /// is an attack, an ability or an item.</param>
    protected void TellTargets(Combatant user, BaseAction origin)
    {
        for (var i = 0; i < target?.Count; i++)
            if (target[i] is { } one && one.IsEnemy(user))
            {
                one.CheckAggressive(AggressionType.OnAction, user);
                one.Battle.SetAttackedBy(user);
            }
        if (target != null && (origin.IsType(ActionType.Ability) || origin.IsType(ActionType.Attack) || origin.IsType(ActionType.Item)))
            user.Battle.LastTargets = target;
    }

    private void LookAtUser(Combatant user)
    {
        var camera = Tarv.BattleSettings.camera;
        if (!blockBattleCamera && !camera.IsNone && user.SpawnedObject.IsAlive() && !camera.latestUserActionBlock.IsBlocked(this))
            camera.SetLatestUser(user.SpawnedObject, user.SpawnedObject);
    }

    /// <summary>Turns the battle camera to the combatants who are hit.</summary>
    protected void LookAtDamage(List<Combatant> targets)
    {
        var camera = Tarv.BattleSettings.camera;
        if (blockBattleCamera || camera.IsNone || targets.Count == 0 || camera.latestDamageActionBlock.IsBlocked(this))
            return;
        if (targets.Count > 1)
            camera.SetLatestDamage(User?.SpawnedObject, Tarv.Battle.GetGroupCenter(targets));
        else if (targets[0]?.SpawnedObject.IsAlive() == true)
            camera.SetLatestDamage(User?.SpawnedObject, targets[0].SpawnedObject);
    }

    /// <summary>Prepares the action. Overrides add its battle events to <see cref="events"/>.</summary>
    protected abstract void ActionStartSetup();

    /// <summary>Applies the action's effect to the targets.</summary>
    /// <param name="animate">Whether combatants play the animations that belong to the effect, for example when they are hit.</param>
    public abstract void Calculate(List<Combatant> targets, float damageFactor, bool animate);

    protected abstract void ActionEndSetup();

    /// <summary>
    /// Starts the next battle event with the variables, selected data and found objects that all events of the action share.
    /// </summary>
    protected void StartNextEvent()
    {
        activeEvent = events![0];
        // Removed before it starts: an event without steps ends immediately, and would start the same event again.
        events.RemoveAt(0);
        (activeEvent.Variables, activeEvent.SelectedData, activeEvent.FoundObjects) = (Variables, SelectedData, FoundObjects);
        activeEvent.StartEvent(this, User?.SpawnedObject);
    }

    /// <summary>Called every frame while the action runs. Continues its current battle event.</summary>
    public void Tick() => activeEvent?.Tick(Tarv.Game.DeltaTime);

    /// <summary>Drops the battle events that haven't started yet.</summary>
    public void ClearEvents() => events?.Clear();

    /// <summary>Lets the action end early: stops its running battle event, and drops those that haven't started yet.</summary>
    public void StopAction()
    {
        if (activeEvent == null)
            return;
        ClearEvents();
        activeEvent.StopEvent();
        // Loops over a copy of the list. An action leaves the list when it ends, and StopAction can end it immediately.
        foreach (var action in subActions?.ToArray() ?? [])
            action.StopAction();
    }

    /// <summary>
    /// Ends the action's battle events immediately, whatever they are waiting for. This usually ends the action too.
    /// <see cref="StopAction"/> lets the current step of an event end first.
    /// </summary>
    public void BreakOff()
    {
        ClearEvents();
        activeEvent?.BreakOff();
    }

    /// <summary>Ends the action immediately, even if events at the end of the user's turn are still running. They go on without it.</summary>
    internal void EndNow()
    {
        // Comes first: once the action is stopped, the end of its event no longer affects the targets.
        StopAction();
        BreakOff();
        if (!Tarv.Battle.Actions.IsRunning(this))
            return;
        // Otherwise, a user who has left the battle during these events could never act again.
        if (User is { Actions.ActionState: CombatantActionState.EndingAction })
            User.Actions.ActionState = CombatantActionState.Available;
        Finish();
    }

    /// <summary>Performs another action as a part of this one. This action waits until the other one has ended.</summary>
    public void AddSubAction(BaseAction action, bool shareVariables, bool shareFoundObjects)
    {
        if (shareVariables)
            action.Variables = Variables;
        if (shareFoundObjects)
            action.FoundObjects = FoundObjects;
        action.finishedCallback = SubActionFinished;
        // Adds the action to the list first. It can end within PerformAction, and SubActionFinished then looks for it there.
        (subActions ??= []).Add(action);
        action.PerformAction();
    }

    private void SubActionFinished(BaseAction action)
    {
        if (subActions?.Remove(action) != true)
            return;
        if (action.subActionFinishedCallback is { } told)
            told(action);
        if (subActions.Count == 0 && events is not { Count: > 0 } && activeEvent is not { Executing: true })
            EventEnded();
    }

    // The methods below end the action.

    /// <summary>Called when a battle event has ended, or if there is none. Starts the next event, or ends the action.</summary>
    public virtual void EventEnded()
    {
        if (!EndEvents())
            return;
        LowerBlocks();
        Tarv.Battle.AllowPlayerTurnControl(1, User, AllowTurnControl.WhileInAction);
        if (endPhaseFlag && Tarv.Battle.IsPhase)
            Tarv.BattleSystem.phase.ClearCurrentFaction();
        if (User == null)
        {
            Finish();
            return;
        }
        ActionEndSetup();
        User.Actions.CheckActionCombos(this);
        GridPath = null;
        User.Shortcuts.Active = null;
        RemoveTooltip();
        // The action may have ended the battle, for example by a flight. It is then already over, and its user is free to act.
        if (!Tarv.Battle.Actions.IsRunning(this))
            return;
        if (!User.Dead && !IsBesideTurn && ConsumeTime)
            ChargeTime(User.Battle);
        // Adds the counter attacks before Finish notifies the battle system, which then performs the next action in the queue.
        CallCounterAttacks(User);
        // If the user is still performing another action, this one doesn't end the turn. The last one does.
        if (User.Actions.IsCastingAbility || Tarv.Battle.Actions.IsPerformingOther(this))
        {
            Finish();
            return;
        }
        // The user can't begin another action yet, since events at the end of the turn may still run.
        User.Actions.ActionState = CombatantActionState.EndingAction;
        // Ends the turn here in active-time and real-time battles, or if the battle system hasn't waited for this action
        // (EndsWithAction). Otherwise the battle system ends it.
        if (!endsNoTurn && (Tarv.Battle.IsActiveTime && !IsBesideTurn || Tarv.Battle.IsRealTime && !StrikesBack || User.Battle.EndsWithAction)
            && User.Battle.CanEndTurn)
            User.Battle.EndTurn(TurnEndCallback);
        else
            TurnEndCallback();
    }

    /// <returns>False while events or other parts of the action are still running.</returns>
    protected bool EndEvents()
    {
        if (events is { Count: > 0 })
        {
            StartNextEvent();
            return false;
        }
        activeEvent = null;
        if (subActions is { Count: > 0 })
            return false;
        if (rayObjectCreated && rayObject.IsAlive())
            HaldenWrapper.Destroy(rayObject);
        return true;
    }

    private void ChargeTime(CombatantBattle state)
    {
        var battle = Tarv.Battle;
        if (battle.IsActiveTime && ActionCost > 0)
        {
            state.UsedActionBar -= ActionCost;
            state.ActionBar = Math.Min(state.ActionBar - ActionCost, Tarv.BattleSystem.activeTime.maxTimebar);
        }
        else if (battle.IsTurnBased || battle.IsPhase)
        {
            // Usually, an action resets the turn value to 0. But in MultiTurns with an inverted turn order, the
            // value is the time until the combatant's next turn.
            state.TurnValue = battle.IsTurnBased && Tarv.BattleSystem.turnBased is { mode: TurnBasedMode.MultiTurns, invertTurnOrder: true } turns
                ? turns.GetTurnCalculation(state.Owner) : 0;
            state.UsedActionBar -= ActionCost;
            state.ActionBar -= ActionCost;
        }
    }

    /// <summary>Lets the attacked combatants strike back at the user. In real-time battles, the AI does this instead.</summary>
    private void CallCounterAttacks(Combatant user)
    {
        if (Tarv.Battle.IsRealTime || hasBegunInBattle && !Tarv.Battle.IsBattleRunning)
            return;
        foreach (var combatant in counter)
            // If either the attacker or the attacked combatant has left the battle in the meantime, there is no counter attack.
            if (combatant is { Dead: false, Actions.ActionState: CombatantActionState.Available }
                && combatant.Battle.InBattle == user.Battle.InBattle && combatant.Abilities.GetCounterAttack() is { } ability)
            {
                var action = new AbilityAction(combatant, ability);
                action.SetTarget(user);
                Tarv.Battle.Actions.Unshift(action);
            }
    }

    private void TurnEndCallback()
    {
        // EndNow may have ended the action during the events at the end of the turn. The user may already be acting in the next battle.
        if (!Tarv.Battle.Actions.IsRunning(this))
            return;
        User!.Actions.ActionState = CombatantActionState.Available;
        var goesOn = !IsBesideTurn && User.Actions.DequeueNextAction();
        if (!goesOn && !IsType(ActionType.Death) && Tarv.Battle.CanUseMoveAI(User))
            User.MoveAI.Alive()?.ActionFinished(target ?? []);
        Finish();
    }

    private void Finish()
    {
        Tarv.Battle.Actions.RemoveActive(this);
        // This check comes first. Otherwise the battle system, which is notified below, could start something new in a decided battle.
        Tarv.Battle.CheckBattleEnd();
        if (finishedCallback != null)
            finishedCallback(this);
        else
            Tarv.Battle.Actions.Finished(this);
    }

    // The methods below show a tooltip while the action is performed.

    private void ShowTooltip()
    {
        if (Shortcut is not { } shortcut || !AllowsTooltip(Tarv.MenuSettings.tooltip))
            return;
        Tarv.GUI.ForceTooltip(shortcut, -1);
        tooltipDisplayed = true;
    }

    private bool AllowsTooltip(TooltipSettings tooltips) => ActionAffiliation switch
    {
        CombatantAffiliationType.Player => tooltips.playerActionTooltip && !(tooltips.noCounterTooltips && IsType(ActionType.CounterAttack)),
        CombatantAffiliationType.Enemy => tooltips.enemyActionTooltip,
        _ => tooltips.allyActionTooltip,
    };

    private void RemoveTooltip()
    {
        if (tooltipDisplayed && Shortcut is { } shortcut)
            Tarv.GUI.RemoveForceTooltip(shortcut);
    }
}

/// <summary>Counts the results of an action: hits, critical hits, misses and blocks.</summary>
public class ActionResults
{
    public int hit;
    public int critical;
    public int miss;
    public int block;

    /// <summary>
    /// Returns the most frequent result. If several are equally frequent, critical hits come first, then misses, then blocks.
    /// </summary>
    public BattleActionResult GetResult() =>
        critical >= Math.Max(hit, Math.Max(miss, block)) ? BattleActionResult.Critical
        : miss >= Math.Max(hit, block) ? BattleActionResult.Miss
        : block >= hit ? BattleActionResult.Block
        : BattleActionResult.Hit;
}

public delegate void ActionFinished(BaseAction action);
