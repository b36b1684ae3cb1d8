using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The sum of a calculation's <see cref="ActionResults"/>.</summary>
public enum BattleActionResult { Hit = 0, Critical = 1, Miss = 2, Block = 3 }

public enum CombatantAffiliationType { Player = 0, Ally = 1, Enemy = 2 }

/// <summary>
/// What a combatant does in a battle. The action queue owns it from the moment it is added until it has ended; while it
/// is performed its battle events run one after another.
/// </summary>
public abstract partial class BaseAction : IEventStarter, IVariableOwner
{
    /// <summary>Combatants in use range, and those that would be targets if they were nearer.</summary>
    public List<Combatant>? target;
    public List<Combatant>? outOfRange;

    /// <summary>Those who strike back when the action has ended.</summary>
    public List<Combatant> counter = [];

    /// <summary>When the action has to find targets itself, it prefers those that it has.</summary>
    public bool forceFoundTargets;

    /// <summary>The user still walks towards the targets; the queue waits.</summary>
    public bool moveToTarget;

    /// <summary>Seconds for which the user hasn't reached the targets, while nobody else acted.</summary>
    internal float waited;

    /// <summary>The battle camera doesn't turn to the user.</summary>
    public bool blockBattleCamera;

    /// <summary>The latest calculation's.</summary>
    public ActionResults? results;

    /// <summary>Told of the end in place of the queue.</summary>
    public ActionFinished? finishedCallback;

    /// <summary>Told by a sub action's parent that the sub action has ended.</summary>
    public ActionFinished? subActionFinishedCallback;

    /// <summary>Auto attacks cost no time.</summary>
    public bool autoAttackFlag;

    /// <summary>The end of the action ends the phase of its faction, too.</summary>
    public bool endPhaseFlag;

    /// <summary>Kept by the battle systems.</summary>
    public bool isPerforming;
    public bool notifiedFinished;

    public TargetRaycast targetRaycast = new();

    /// <summary>A point was chosen as target.</summary>
    public bool rayTargetSet;
    public Vector3 rayPoint;

    /// <summary>The object at the target point; destroyed at the end if it was created for this action.</summary>
    public WorldObject? rayObject;
    public bool rayObjectCreated;

    public float damageMultiplier = 1;

    /// <summary>Battle events that are still to run, in order.</summary>
    protected List<BattleEvent>? events;

    private BattleEvent? activeEvent;

    /// <summary>Others that this one has started and waits for.</summary>
    private List<BaseAction>? subActions;
    private bool hasRaisedBlocks, blocksPlayerActions;
    private bool hasBegunInBattle;
    private bool tooltipDisplayed;

    /// <summary>Weapons that are on, also when a battle has begun or ended since.</summary>
    private List<DamageDealer>? activatedDealers;

    protected BaseAction(Combatant? user)
    {
        User = user;
        CheckActionAffiliation();
    }

    /// <summary>None when the user can't use the ability now.</summary>
    /// <param name="level">From 1; −1 takes the highest that the user can use, anything lower keeps the present one.</param>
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

    /// <summary>The ability, item or command that displays show for the action.</summary>
    public virtual IShortcut? Shortcut => null;

    /// <summary>Time, part of the action bar, or actions per turn, as the battle system counts.</summary>
    public float ActionCost { get; protected set; }

    /// <summary>The end of the action charges its cost.</summary>
    public bool ConsumeTime { get; set; } = true;

    /// <summary>The use costs have been paid.</summary>
    public virtual bool ConsumeDone { get; set; }

    /// <summary>Of a move on the battle grid. A new one takes the place of the old.</summary>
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

    /// <summary>Which targets count, by whether they are dead.</summary>
    public Consider TargetDead { get; protected set; } = Consider.No;

    /// <summary>Shared by all battle events of the action, as are the selected data and found objects.</summary>
    public VariableHandler Variables { get => field ??= new(); set; }

    public SelectedDataHandler SelectedData
    {
        get => field ??= SelectedDataHelper.CreateSelectedData(SelectedDataHelper.Action, GetSelectedData()) ?? new();
        set;
    }

    public Dictionary<string, List<WorldObject>> FoundObjects { get => field ??= []; set; }

    public virtual WorldObject? StarterObject => User?.SpawnedObject;

    public abstract bool IsType(ActionType type);

    /// <summary>A counter attack that answers a blow. One that was chosen is an action like any other.</summary>
    internal bool StrikesBack { get; private protected set; }

    /// <summary>An auto attack or an answer to a blow: it costs nothing of its user's turn, and doesn't bring that on.</summary>
    internal bool IsBesideTurn => autoAttackFlag || StrikesBack;

    public virtual string GetName() => "";

    /// <summary>What the action was made of: an ability, an item, another action; none for the rest.</summary>
    public virtual object? GetSelectedData() => null;

    /// <summary>Finds out anew whose side the action is on.</summary>
    public void CheckActionAffiliation() => ActionAffiliation =
        User?.IsPlayerControlled() == true ? CombatantAffiliationType.Player
        : User?.IsEnemy(Tarv.Game.ActiveGroup.Leader) == true ? CombatantAffiliationType.Enemy
        : CombatantAffiliationType.Ally;

    // Before it is performed

    /// <summary>The queue has taken the action.</summary>
    public virtual void ActionAdded() { }

    /// <summary>Begins to cast when the action needs it; true while it does.</summary>
    public virtual bool IsCastingAbility() => false;

    public virtual bool CancelAbilityCast() => false;

    public virtual bool CanUse() => User != null;

    public virtual void ConsumeCosts() => ConsumeDone = true;

    /// <summary>The queue lets go of the action, which was never performed.</summary>
    internal void Drop() => GridPath = null;

    // While it is performed

    /// <summary>Switches the user's weapons on or off that are set up for the present mode.</summary>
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

    /// <summary>Whether a weapon's damage dealer belongs to this action.</summary>
    public virtual bool CheckDamageDealer(DamageDealer damageDealer) => false;

    public virtual string[] GetActivationTags() => [];

    public virtual DamageDealerActivation? GetDamageDealerActivation() => null;

    public virtual void PerformAction()
    {
        RaiseBlocks();
        hasBegunInBattle = Tarv.Battle.IsBattleRunning;
        Tarv.Battle.AllowPlayerTurnControl(-1, User, AllowTurnControl.WhileInAction);
        // Whose action it is holds until its end: the cursor is taken back by it.
        CheckActionAffiliation();
        Tarv.Battle.Actions.AddActive(this);
        PerformCheckTargets();
        if (CanUse() && Start(User!))
            return;
        EventEnded();
    }

    /// <returns>A battle event runs, which tells its end.</returns>
    private bool Start(Combatant user)
    {
        TellTargets(user, this);
        // Who strikes along goes on with his own cast.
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
        // Without an event nobody else would work out what the action does.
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

    /// <summary>Only the player's own action blocks his control. Somebody else may be the player now.</summary>
    internal void FollowPlayer()
    {
        if (hasRaisedBlocks)
            BlockPlayer(Tarv.Game.PlayerHandler.IsPlayer(User));
    }

    private void BlockPlayer(bool on)
    {
        // Remembered, since somebody else may lead the player's group when the action ends.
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

    /// <summary>Enemies among the targets know who attacks them, and the user whom it attacked.</summary>
    /// <param name="origin">The action that says whether it is an attack.</param>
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

    /// <summary>The battle camera turns to those who are hit.</summary>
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

    /// <summary>Prepares the start and chooses the battle events.</summary>
    protected abstract void ActionStartSetup();

    /// <summary>Applies the outcome to the targets.</summary>
    public abstract void Calculate(List<Combatant> targets, float damageFactor, bool animate);

    protected abstract void ActionEndSetup();

    /// <summary>All battle events share the action's variables, selected data and found objects.</summary>
    protected void StartNextEvent()
    {
        activeEvent = events![0];
        // Before it starts: one without steps ends at once, and asks for the next.
        events.RemoveAt(0);
        (activeEvent.Variables, activeEvent.SelectedData, activeEvent.FoundObjects) = (Variables, SelectedData, FoundObjects);
        activeEvent.StartEvent(this, User?.SpawnedObject);
    }

    /// <summary>Every frame while the action runs.</summary>
    public void Tick() => activeEvent?.Tick(Tarv.Game.DeltaTime);

    /// <summary>Forgets the battle events that still wait.</summary>
    public void ClearEvents() => events?.Clear();

    /// <summary>Lets the battle events end early. The action's own end follows theirs.</summary>
    public void StopAction()
    {
        if (activeEvent == null)
            return;
        ClearEvents();
        activeEvent.StopEvent();
        // Each leaves the list when it ends, which can be at once.
        foreach (var action in subActions?.ToArray() ?? [])
            action.StopAction();
    }

    /// <summary>The same at once, whatever the battle event waits for.</summary>
    public void BreakOff()
    {
        ClearEvents();
        activeEvent?.BreakOff();
    }

    /// <summary>Performs another action at once; this one waits for its end.</summary>
    public void AddSubAction(BaseAction action, bool shareVariables, bool shareFoundObjects)
    {
        if (shareVariables)
            action.Variables = Variables;
        if (shareFoundObjects)
            action.FoundObjects = FoundObjects;
        action.finishedCallback = SubActionFinished;
        // Before it is performed, since it can end at once.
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

    // The end

    /// <summary>A battle event has ended: starts the next one, or ends the action.</summary>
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
        if (!User.Dead && !IsBesideTurn && ConsumeTime)
            ChargeTime(User.Battle);
        // Now, so that they stand before all others when the next action is asked for.
        CallCounterAttacks(User);
        // He is free, and his turn over, only with the last of them.
        if (User.Actions.IsCastingAbility || Tarv.Battle.Actions.IsPerformingOther(this))
        {
            Finish();
            return;
        }
        // Not available yet: the end of the turn can still run events.
        User.Actions.ActionState = CombatantActionState.EndingAction;
        // By turns and phases the battle system ends the turn, since more actions can belong to it, unless it hasn't waited for this
        // one. In real time each attack is a turn.
        if ((Tarv.Battle.IsActiveTime && !IsBesideTurn || Tarv.Battle.IsRealTime && !StrikesBack || User.Battle.EndsWithAction)
            && User.Battle.CanEndTurn)
            User.Battle.EndTurn(TurnEndCallback);
        else
            TurnEndCallback();
    }

    /// <returns>False while events or sub actions are still to end.</returns>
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
            // Where the lowest value acts, the time until his next turn is drawn now.
            state.TurnValue = battle.IsTurnBased && Tarv.BattleSystem.turnBased is { mode: TurnBasedMode.MultiTurns, invertTurnOrder: true } turns
                ? turns.GetTurnCalculation(state.Owner) : 0;
            state.UsedActionBar -= ActionCost;
            state.ActionBar -= ActionCost;
        }
    }

    /// <summary>In real time battles the AI counters by itself. Nobody does once the battle has ended.</summary>
    private void CallCounterAttacks(Combatant user)
    {
        if (Tarv.Battle.IsRealTime || hasBegunInBattle && !Tarv.Battle.IsBattleRunning)
            return;
        foreach (var combatant in counter)
            // One of the two may have left the battle since.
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
        User!.Actions.ActionState = CombatantActionState.Available;
        var goesOn = !IsBesideTurn && User.Actions.DequeueNextAction();
        if (!goesOn && !IsType(ActionType.Death) && Tarv.Battle.CanUseMoveAI(User))
            User.MoveAI.Alive()?.ActionFinished(target ?? []);
        Finish();
    }

    private void Finish()
    {
        Tarv.Battle.Actions.RemoveActive(this);
        // Before the battle system hears of it, which begins nothing more in a decided battle.
        Tarv.Battle.CheckBattleEnd();
        if (finishedCallback != null)
            finishedCallback(this);
        else
            Tarv.Battle.Actions.Finished(this);
    }

    // Tooltips of actions that run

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

/// <summary>How often a calculation hit, missed and so on.</summary>
public class ActionResults
{
    public int hit;
    public int critical;
    public int miss;
    public int block;

    /// <summary>The highest count; of equal ones critical hits come first, then misses, then blocks.</summary>
    public BattleActionResult GetResult() =>
        critical >= Math.Max(hit, Math.Max(miss, block)) ? BattleActionResult.Critical
        : miss >= Math.Max(hit, block) ? BattleActionResult.Miss
        : block >= hit ? BattleActionResult.Block
        : BattleActionResult.Hit;
}

public delegate void ActionFinished(BaseAction action);
