using System.Collections.Generic;

namespace TarvFramework.Events.Steps;

/// <summary>How a step makes a combatant perform an action.</summary>
public enum BattleActionAddType
{
    /// <summary>The combatant performs the action as if they had just chosen it. The action is dropped if they can't perform it now.</summary>
    Try = 0,

    /// <summary>The combatant performs the action later, in place of the next one that they would choose.</summary>
    NextAction = 1,

    /// <summary>
    /// The action starts immediately, as a part of the battle action that runs this event. Without such an action, nothing happens.
    /// </summary>
    SubAction = 2,
}

/// <summary>
/// Applies the event's battle action to its targets. After a critical hit, a miss or a block, the event can continue at a different
/// step. With several targets, the most frequent result decides.
/// </summary>
[TarvEditorHelp("Calculate"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class CalculateStep : ForkStep
{
    /// <summary>Whether the targets play animations that show the effect on them, for example that they are hurt.</summary>
    public bool animate = true;

    /// <summary>
    /// Whether the action's user pays the action's costs again for this calculation. Otherwise the costs are paid only once.
    /// </summary>
    public bool reconsume;

    public bool setFactor;

    /// <summary>
    /// The factor for the effect on the targets: 1 is the normal effect, 0.5 is half of it. Used only if <see cref="setFactor"/> is true.
    /// </summary>
    public EventFloat? dmgFactor;
    public bool useOtherTargets;

    /// <summary>
    /// The targets for this calculation only. The action keeps its own targets for later steps. Used
    /// only if <see cref="useOtherTargets"/> is true.
    /// </summary>
    public EventObjectSetting? otherTargets;

    /// <summary>Whether there is a separate exit for a critical hit.</summary>
    public bool useCritical;
    public int nextCritical = -1;

    /// <summary>Whether there is a separate exit for a miss.</summary>
    public bool useMiss;
    public int nextMiss = -1;

    /// <summary>Whether there is a separate exit for a blocked attack.</summary>
    public bool useBlock;
    public int nextBlock = -1;

    protected override int BranchCount => (useCritical ? 1 : 0) + (useMiss ? 1 : 0) + (useBlock ? 1 : 0);

    protected override ref int Branch(int index)
    {
        if (useCritical && index-- == 0)
            return ref nextCritical;
        if (useMiss && index-- == 0)
            return ref nextMiss;
        return ref nextBlock;
    }

    public override string GetNextName(int index)
    {
        if (index == 0)
            return "Next";
        if (useCritical && index-- == 1)
            return "Critical";
        return useMiss && index == 1 ? "Miss" : "Block";
    }

    public override void Execute(BaseEvent baseEvent)
    {
        if (baseEvent is not BattleEvent { Action: { } action } battleEvent)
        {
            baseEvent.StepFinished(next);
            return;
        }
        battleEvent.calcNeeded = false;
        var targets = useOtherTargets ? otherTargets?.GetCombatant(baseEvent) ?? [] : action.target;
        if (action.HasTargets(targets))
        {
            if (reconsume)
                action.ConsumeDone = false;
            action.Calculate(targets ?? [], setFactor ? dmgFactor?.GetValue(baseEvent) ?? 1 : 1, animate);
        }
        baseEvent.StepFinished(action.results?.GetResult() switch
        {
            BattleActionResult.Critical when useCritical => nextCritical,
            BattleActionResult.Miss when useMiss => nextMiss,
            BattleActionResult.Block when useBlock => nextBlock,
            _ => next,
        });
    }
}

/// <summary>Makes combatants perform an action.</summary>
[TarvEditorHelp("Use Battle Action"), TarvNodeInfo("Battle/Action")]
public class UseBattleActionStep : ForkStep
{
    /// <summary>Whether the step has a second exit, <see cref="nextFail"/>, which is taken if no combatant can perform the action.</summary>
    public bool useNextFail;

    public int nextFail = -1;
    public ActionSelection actionSettings = new();

    /// <summary>Whether to exclude combatants who have no time for the action, for example because it isn't their turn.</summary>
    public bool checkTime = true;
    public bool noUseCosts;

    /// <summary>Whether the action uses up no part of the combatant's turn.</summary>
    public bool noTimeConsume;

    /// <summary>Whether to exclude combatants who can't use the action now.</summary>
    public bool checkCanUse;

    /// <summary>Whether to exclude combatants whose targets are out of range.</summary>
    public bool checkInRange;

    /// <summary>Whether to exclude targets that the action can't be used on.</summary>
    public bool onlyCanTarget;

    /// <summary>Whether the battle camera ignores the action.</summary>
    public bool blockBattleCamera;
    public BattleActionAddType addType;

    /// <summary>Whether the combatant begins a new turn before the action; used only if <see cref="addType"/> is "Try".</summary>
    public bool newTurn;

    /// <summary>
    /// Whether the combatant performs the action before or after other actions that steps have added in this way, or instead of
    /// them; used only if <see cref="addType"/> is "NextAction".
    /// </summary>
    public NextBattleActionChange nextActionChange;

    /// <summary>
    /// Whether the new action uses the same local variables as the action that runs this event; used
    /// only if <see cref="addType"/> is "SubAction".
    /// </summary>
    public bool subActionShareVariables;
    public bool subActionShareFoundObjects;

    /// <summary>
    /// Whether the event waits until all actions that this step starts have ended; used only if <see cref="addType"/> is "SubAction".
    /// </summary>
    public bool subActionWait;

    /// <summary>
    /// Whether each action starts only when the previous one has ended; used only if <see cref="addType"/> is "SubAction".
    /// </summary>
    public bool subActionWaitBetween;

    public EventObjectSetting userObject = new();

    /// <summary>
    /// Seconds between the actions of two combatants. They count from the start of the first action, or from its
    /// end if <see cref="subActionWaitBetween"/> is true.
    /// </summary>
    public float timeBetween;

    /// <summary>
    /// Whether the event waits until the step has given the action to all combatants. If false, the event continues
    /// immediately, unless <see cref="subActionWait"/> makes it wait.
    /// </summary>
    public bool waitBetween = true;

    /// <summary>
    /// Whether this step chooses the targets. Used only for abilities and items: other actions always find their own targets.
    /// </summary>
    public bool setTarget;

    /// <summary>
    /// Whether only the chosen targets are possible. If this is false and none of them is suitable, the action finds other targets.
    /// </summary>
    public bool forceTargets;

    public EventObjectSetting? targetObject;

    public override string GetNodeDetails() => $"{userObject}: {actionSettings}";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("addNextAction", false))
            addType = BattleActionAddType.NextAction;
    }

    protected override int BranchCount => useNextFail ? 1 : 0;

    protected override ref int Branch(int index) => ref nextFail;

    public override string GetNextName(int index) => index == 0 ? "Next" : "Failed";

    private Execution? current;

    public override void Execute(BaseEvent baseEvent)
    {
        current = new(this, baseEvent);
        current.Start();
    }

    /// <summary>
    /// One execution of the step. Handles the combatants one after the other. If the step is executed again meanwhile,
    /// the remaining combatants of this execution are skipped.
    /// </summary>
    private sealed class Execution(UseBattleActionStep step, BaseEvent baseEvent)
    {
        private readonly List<Combatant> users = step.userObject.GetCombatant(baseEvent);

        /// <summary>The actions that the step is waiting for.</summary>
        private readonly List<BaseAction> subActions = [];
        private readonly bool waitsForSubActions = step.addType == BattleActionAddType.SubAction && step.subActionWait;
        private readonly bool waitsBetween = step.addType == BattleActionAddType.SubAction && step.subActionWaitBetween;
        private BaseAction? awaited;
        private bool isActing;
        private int index;
        private int used;

        private bool Waits => step.waitBetween || waitsForSubActions;

        public void Start()
        {
            if (users.Count > 0)
                Work();
            if (users.Count == 0 || !Waits)
                HandOn();
        }

        private void Work()
        {
            while (step.current == this && index < users.Count)
            {
                isActing = true;
                var action = Act(users[index++]);
                isActing = false;
                if (index == users.Count)
                    break;
                if (waitsBetween && action != null && subActions.Contains(action))
                {
                    awaited = action;
                    return;
                }
                if (action != null && step.timeBetween > 0)
                {
                    Later();
                    return;
                }
            }
            if (step.current == this && (!waitsForSubActions || subActions.Count == 0))
                Finish();
        }

        private void Later() => baseEvent.StartContinue(step.timeBetween, _ => Work());

        private void Finish()
        {
            // Reset first, since the next step may lead back to this one before HandOn returns.
            step.current = null;
            if (Waits)
                HandOn();
        }

        private void HandOn() => baseEvent.StepFinished(step.useNextFail && used == 0 ? step.nextFail : step.next);

        /// <returns>The action that the combatant performs; null if they can't perform one.</returns>
        private BaseAction? Act(Combatant user)
        {
            if (step.actionSettings.GetAction(user, step.checkTime, !step.noUseCosts, step.blockBattleCamera, step.setTarget) is not { } action)
                return null;
            SetUp(action);
            if (step.checkCanUse)
            {
                action.PerformCheckTargets();
                if (!action.CanUse())
                    return null;
            }
            if (step.checkInRange && !action.InRange())
                return null;
            used++;
            return Add(user, action) ? action : null;
        }

        private void SetUp(BaseAction action)
        {
            if (step.noUseCosts)
                action.ConsumeDone = true;
            if (step.noTimeConsume)
                action.ConsumeTime = false;
            if (step.setTarget && action is AbilityAction or ItemAction)
            {
                action.target = step.targetObject?.GetCombatant(baseEvent) ?? [];
                action.forceFoundTargets = step.forceTargets;
            }
            if (step.onlyCanTarget)
                action.CheckCanTarget();
        }

        private bool Add(Combatant user, BaseAction action)
        {
            switch (step.addType)
            {
                case BattleActionAddType.Try:
                    // The user's time bar stops only while events at the end of their turn run.
                    action.endsNoTurn = !user.Battle.TimeBarRunning;
                    user.Actions.Add(action, step.newTurn);
                    return true;
                case BattleActionAddType.NextAction:
                    user.Actions.AddNextAction(action, step.nextActionChange);
                    return true;
                case BattleActionAddType.SubAction when baseEvent is BattleEvent { Action: { } parent }:
                    if (waitsForSubActions || waitsBetween)
                    {
                        action.subActionFinishedCallback = SubActionFinished;
                        subActions.Add(action);
                    }
                    parent.AddSubAction(action, step.subActionShareVariables, step.subActionShareFoundObjects);
                    return true;
                default:
                    return false;
            }
        }

        private void SubActionFinished(BaseAction action)
        {
            // If the action has ended while Work was still adding it, the loop in Work continues by itself.
            if (!subActions.Remove(action) || isActing || step.current != this)
                return;
            if (waitsForSubActions && subActions.Count == 0 && index == users.Count)
                Finish();
            else if (awaited == action)
            {
                awaited = null;
                if (step.timeBetween > 0)
                    Later();
                else
                    Work();
            }
        }
    }
}

/// <summary>Applies the effects of an ability immediately, without a battle action.</summary>
[TarvEditorHelp("Use Ability Calculation"), TarvNodeInfo("Battle/Action", "Combatant/Ability")]
public class UseAbilityCalculationStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>
    /// How the ability is used: as a normal ability, a base attack or a counter attack. Targets can be
    /// protected against each of these separately.
    /// </summary>
    public AbilityActionType actionType;
    /// <summary>
    /// The ability's level, counted from 0: 0 stands for level 1, and the default value 1 for level 2. If the
    /// ability has fewer levels, its highest one is used.
    /// </summary>
    public int abilityLevel = 1;
    public bool useCosts;

    /// <summary>Whether the targets play animations that show the effect on them, for example that they are hurt.</summary>
    public bool animate = true;

    /// <summary>Whether the targets can make counter attacks.</summary>
    public bool doCounters = true;
    public bool setFactor;

    /// <summary>
    /// The factor for the effect on the targets: 1 is the normal effect, 0.5 is half of it. Used only if <see cref="setFactor"/> is true.
    /// </summary>
    public EventFloat? dmgFactor;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNodeDetails() => Tarv.Abilities.GetName(abilityID);

    protected override void Run(BaseEvent baseEvent)
    {
        var action = (baseEvent as BattleEvent)?.Action;
        var targets = targetObject.GetCombatant(baseEvent);
        foreach (var user in userObject.GetCombatant(baseEvent))
            Tarv.Abilities.Get(abilityID).Use(user, targets, animate, action, actionType, doCounters, useCosts, abilityLevel,
                setFactor ? dmgFactor?.GetValue(baseEvent) ?? 1 : 1, action?.damageMultiplier ?? 1, baseEvent.Variables, baseEvent.SelectedData);
    }
}

/// <summary>Applies the effects of an item immediately, without a battle action.</summary>
[TarvEditorHelp("Use Item Calculation"), TarvNodeInfo("Battle/Action", "Combatant/Inventory")]
public class UseItemCalculationStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    /// <summary>Whether the user loses one of these items. Items that aren't used up always stay in the inventory.</summary>
    public bool consume;

    /// <summary>Whether the targets play animations that show the effect on them, for example that they are hurt.</summary>
    public bool animate = true;
    public bool setFactor;

    /// <summary>
    /// The factor for the effect on the targets: 1 is the normal effect, 0.5 is half of it. Used only if <see cref="setFactor"/> is true.
    /// </summary>
    public EventFloat? dmgFactor;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNodeDetails() => Tarv.Items.GetName(itemID);

    protected override void Run(BaseEvent baseEvent)
    {
        var action = (baseEvent as BattleEvent)?.Action;
        var targets = targetObject.GetCombatant(baseEvent);
        foreach (var user in userObject.GetCombatant(baseEvent))
            Tarv.Items.Get(itemID).Use(null, user, targets, animate, consume, action,
                setFactor ? dmgFactor?.GetValue(baseEvent) ?? 1 : 1, action?.damageMultiplier ?? 1, baseEvent.Variables, baseEvent.SelectedData);
    }
}

/// <summary>
/// Activates or deactivates damage dealers, such as weapons and missiles. While active, they apply the event's action to what they hit.
/// </summary>
[TarvEditorHelp("Activate Damage Dealer"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class ActivateDamageDealerStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public bool activate = true;

    /// <summary>Whether the activation tags of the ability or item count in addition to <see cref="activationTags"/>.</summary>
    public bool useActionTags = true;

    /// <summary>Damage dealers with one of these tags are activated even if their own settings don't list the event's action.</summary>
    public string[] activationTags = [];
    public bool addAudio;

    /// <summary>
    /// Whether hits play the sound that is set in the ability or item. Otherwise they play the sound that this step sets.
    /// </summary>
    public bool useActionAudio;

    /// <summary>
    /// Whether hits play a combatant's own sound of the type <see cref="soundTypeID"/>, instead of one from the event's
    /// list. Used only if <see cref="useActionAudio"/> is false.
    /// </summary>
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;

    /// <summary>
    /// Whether hits play the sound of the damage dealer's owner, instead of the sound of the action's user; used only if
    /// <see cref="useSoundType"/> is true. Despite the name, it is never the target's sound.
    /// </summary>
    public bool targetSound;

    /// <summary>The sound's index in the event's list of sounds.</summary>
    public int id3;

    public PlayAudioSettings? audio;

    /// <summary>Whether an object, such as a spark, appears where a hit lands.</summary>
    public bool addPrefab;

    /// <summary>Whether the ability or item defines the object that appears at a hit. Otherwise this step defines it.</summary>
    public bool useActionPrefab;

    /// <summary>The template of the object that appears at a hit, as an index in the event's list of templates.</summary>
    public int id4;

    /// <summary>Whether the object that appears at a hit moves with the body that was hit.</summary>
    public bool mountPrefab;
    public bool stopParticles;

    /// <summary>
    /// Seconds until the object that appears at a hit stops emitting particles; used only if <see cref="stopParticles"/> is true.
    /// </summary>
    public float stopAfter = 1;

    /// <summary>Seconds until the object that appears at a hit is destroyed; 0 for never.</summary>
    public float after;

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action } battleEvent)
        {
            var tags = useActionTags ? [.. action.GetActivationTags(), .. activationTags] : activationTags;
            foreach (var obj in onObject.GetObject(baseEvent))
                foreach (var dealer in obj.AllInChildren<DamageDealer>())
                    Switch(dealer, battleEvent, action, tags);
        }
    }

    private void Switch(DamageDealer dealer, BattleEvent battleEvent, BaseAction action, string[] tags)
    {
        dealer.SetAction(activate ? action : null);
        if (activate && addAudio)
            AddAudio(dealer, battleEvent, action);
        if (activate && addPrefab)
            AddPrefab(dealer, battleEvent, action);
        dealer.SetDamageActive(activate, tags);
    }

    private void AddAudio(DamageDealer dealer, BattleEvent battleEvent, BaseAction action)
    {
        if (useActionAudio)
            action.GetDamageDealerActivation()?.AddAudio(dealer, action.User);
        else if (useSoundType && targetSound)
            dealer.SetAudioType(soundTypeID, audio ?? new());
        else
            dealer.SetAudioClip(
                useSoundType ? action.User?.Animations.GetAudioClip(soundTypeID) : battleEvent.GetAudioClip(id3), audio ?? new());
    }

    private void AddPrefab(DamageDealer dealer, BattleEvent battleEvent, BaseAction action)
    {
        if (useActionPrefab)
            action.GetDamageDealerActivation()?.AddPrefab(dealer);
        else
            dealer.SetPrefab(battleEvent.GetPrefab(id4), mountPrefab, after, stopParticles ? stopAfter : -1);
    }
}

[TarvEditorHelp("Change Action Targets"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class AddTargetToActionStep : BaseEventStep
{
    public ListChangeType changeType;
    public EventObjectSetting? targetObject;

    public override string GetNodeDetails() => $"{changeType}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action })
        {
            var targets = action.target ??= [];
            var changed = changeType == ListChangeType.Clear ? [] : targetObject?.GetCombatant(baseEvent) ?? [];
            if (changeType is ListChangeType.Clear or ListChangeType.Set)
                targets.Clear();
            if (changeType == ListChangeType.Remove)
                changed.ForEach(target => targets.Remove(target));
            else
                targets.AddRange(changed);
        }
    }
}

[TarvEditorHelp("Can Use Action"), TarvNodeInfo("Battle/Action", "Check/Battle"), TarvEventStep(typeof(BattleEvent))]
public class CanUseActionStep : BaseEventCheckStep
{
    protected override bool Check(BaseEvent baseEvent) => baseEvent is BattleEvent { Action: { } action } && action.CanUse();
}

[TarvEditorHelp("Check User"), TarvNodeInfo("Battle/Action", "Check/Battle")]
public class CheckUserStep : BaseEventCheckStep
{
    /// <summary>
    /// Whether the step checks that the player controls the action's user. If this is false, the step checks that the player
    /// doesn't control the user. The user is the event's first actor.
    /// </summary>
    public bool pCon = true;

    public override string GetNodeDetails() => pCon ? "Player Controlled" : "Not Player Controlled";

    protected override bool Check(BaseEvent baseEvent) => baseEvent.GetActorCombatant(0) is [var user, ..] && user.IsPlayerControlled() == pCon;
}
