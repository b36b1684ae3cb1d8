using System.Collections.Generic;

namespace TarvFramework;

/// <summary>What an ability does when it is used: its possible targets, its costs and its effects.</summary>
public class ActiveAbility : BaseData
{
    /// <summary>The possible targets of the ability, and its range.</summary>
    public TargetSettings targetSettings = new();

    /// <summary>How soon this ability has to follow the previous base attack to continue a combo, in seconds; 0 for no limit.</summary>
    public float availableTime;

    /// <summary>Whether the ability also works on dead targets, and revives them.</summary>
    public bool revive;

    /// <summary>Whether targets can respond to the ability with a counter attack.</summary>
    public bool counterable;

    /// <summary>Whether a target can reflect the ability, which then hits the user instead.</summary>
    public bool reflectable;

    /// <summary>Whether the ability scans enemies for the player, which completes their entries in the bestiary.</summary>
    public bool scanTarget;

    /// <summary>
    /// Whether the scan also works on combatants who can't normally be scanned; used only if <see cref="scanTarget"/> is true.
    /// </summary>
    public bool scanIgnoreNotScanable;

    /// <summary>
    /// Whether the scan also works on combatants who normally have no entry in the bestiary; used only if <see cref="scanTarget"/> is true.
    /// </summary>
    public bool scanIgnoreNoEntry;

    /// <summary>
    /// Whether the ability costs a full action (<see cref="ActiveTimeBattle.actionBorder"/>) in an active-time
    /// battle. Otherwise it costs <see cref="timebarUse"/>.
    /// </summary>
    public bool endTurn = true;

    /// <summary>
    /// How much the ability lowers the time bar in active-time battles, in the same unit as
    /// <see cref="ActiveTimeBattle.maxTimebar"/>; used only if <see cref="endTurn"/> is false.
    /// </summary>
    public float timebarUse = 1000;

    /// <summary>Whether the ability has its own action cost in turn-based battles, instead of the one in the battle system.</summary>
    public bool ownTurnActionCost;
    public ActionCost? turnActionCostSetting;

    /// <summary>Whether the ability has its own action cost in phase battles, instead of the one in the battle system.</summary>
    public bool ownPhaseActionCost;
    public ActionCost? phaseActionCostSetting;

    /// <summary>Whether the ability can miss. Otherwise it always hits.</summary>
    public bool useHitChance;

    /// <summary>The ability's chance to hit, in percent; used only if <see cref="useHitChance"/> is true.</summary>
    public FloatValue? hitChance;

    public bool hasCritical;

    /// <summary>The ability's chance of a critical hit, in percent; used only if <see cref="hasCritical"/> is true.</summary>
    public FloatValue? criticalChance;

    public bool useCastTime;

    /// <summary>
    /// How long the ability's user has to cast before the ability takes effect, in seconds; used only if <see cref="useCastTime"/> is true.
    /// </summary>
    public FloatValue? castTimeValue;

    /// <summary>Whether the casting of the ability can be cancelled, for example by an attack.</summary>
    public bool cancelable;

    /// <summary>Whether the ability's user can move while casting the ability.</summary>
    public bool castMove;

    /// <summary>
    /// Whether the ability is blocked for a number of turns or of seconds after its use. With "None", the ability isn't blocked.
    /// </summary>
    public EndAfter reuseType;

    /// <summary>Which abilities are blocked after the ability's use, for example only this one, or all abilities of its type.</summary>
    public UseBlockScope reuseScope;

    /// <summary>How long the ability is blocked after its use, in turns or seconds, depending on <see cref="reuseType"/>.</summary>
    public FloatValue? reuseAfter;

    public bool useDelay;

    /// <summary>
    /// How long the ability's user can't act after using the ability, in seconds; used only if <see cref="useDelay"/> is true.
    /// </summary>
    public FloatValue? delayTime;

    /// <summary>Whether using the ability starts a global event. Works only if <see cref="Ability.useableIn"/> is "Field".</summary>
    public bool callGlobalEvent;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;

    /// <summary>Whether the ability changes the class of the targets that it hits.</summary>
    public bool changeClass;
    public ClassChange? classChange;
    public bool setRandomBattleFactor;

    /// <summary>
    /// How frequent random battles are for some time after the ability's use, in percent: 100 is normal, 0 prevents them.
    /// Used only if <see cref="setRandomBattleFactor"/> is true.
    /// </summary>
    public float randomBattleFactor;

    /// <summary>How long <see cref="randomBattleFactor"/> applies, in seconds.</summary>
    public float randomBattleFactorTime = 60;

    /// <summary>Whether targets that the ability hits lose their turn, in turn-based battles.</summary>
    public bool removeTurnOrder;

    /// <summary>
    /// How many places the ability moves its targets back in the turn order; negative to move them forward. If the
    /// battle's mode is <see cref="TurnBasedMode.MultiTurns"/>, this number is subtracted from their turn values instead.
    /// Used only if <see cref="removeTurnOrder"/> is false.
    /// </summary>
    public int orderChange;

    /// <summary>Whether the ability changes the time bars of its targets in active-time battles.</summary>
    public bool changeTimebar;
    public FormulaOperator timebarChangeOperator;
    public FloatValue? timebarChange;
    public Rounding timebarChangeRounding;

    /// <summary>Whether the ability changes how many actions its targets have in the turn, in turn-based and phase battles.</summary>
    public bool changeActionsPerTurn;

    /// <summary>
    /// Whether the ability changes the number of actions that the target has already chosen in this turn. Otherwise it changes the number
    /// of actions that the target has left, including the chosen ones. Used only if <see cref="changeActionsPerTurn"/> is true.
    /// </summary>
    public bool changeUsedActionsPerTurn;

    public FormulaOperator actionsPerTurnChangeOperator;
    public FloatValue? actionsPerTurnChange;
    public Rounding actionsPerTurnChangeRounding;

    /// <summary>Whether using the ability plays the battle events in <see cref="animation"/>, one after the other.</summary>
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>
    /// Damage dealers (such as a sword's blade) with one of these tags can deal the ability's damage, even
    /// if their own settings don't list the ability.
    /// </summary>
    public string[] activationTags = [];

    /// <summary>What happens each time a damage dealer, such as a blade or an arrow, hits a target with the ability.</summary>
    public DamageDealerActivation ddActivation = new();

    /// <summary>What the ability's user steals from targets that the ability hits, and the chances for it.</summary>
    public StealChance stealChance = new();
    public bool useRequirements;

    /// <summary>Requirements that the ability's user must meet; used only if <see cref="useRequirements"/> is true.</summary>
    public SimpleCombatantRequirement? requirement;

    /// <summary>
    /// The ability's user must have used one of these abilities directly before this one. Empty if no other ability has to come first.
    /// </summary>
    [TarvEditorArray(TarvDataType.Ability, nameof(AbilityCombo.abilityID))] public AbilityCombo[] abilityCombo = [];

    /// <summary>
    /// When the ability's user pays the costs: at the start of the action, or later, when the ability takes effect. In the second
    /// case, a step of the battle event can make the user pay earlier.
    /// </summary>
    public UseCostAutoConsumeType autoConsumeType = UseCostAutoConsumeType.WithoutTargets;

    /// <summary>The ability's costs in status values of the user, for example magic points.</summary>
    public StatusChange useCost = new();

    /// <summary>Whether the player gets a notification about the items that the ability costs (<see cref="itemConsume"/>).</summary>
    public bool itemShowNotification = true;
    public bool itemShowConsole = true;
    [TarvEditorArray(removeCheckField = nameof(ItemCost.id), typeCheckField = nameof(ItemCost.type))] public ItemCost[] itemConsume = [];

    /// <summary>Other changes to the user's status when the ability is used, besides the costs.</summary>
    public StatusChange userChange = new();

    /// <summary>Changes to the targets' status: damage, healing, status effects.</summary>
    public StatusChange targetChange = new();

    /// <summary>
    /// Changes to the status of the ability's user if the use is critical; null to use <see cref="userChange"/> then as well. Whether the
    /// use is critical is decided at random, independently of critical hits on the targets.
    /// </summary>
    public StatusChange? userCriticalChange;

    /// <summary>Changes to the targets' status after a critical hit; null to use <see cref="targetChange"/> then as well.</summary>
    public StatusChange? targetCriticalChange;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Only version 2.0.0 stored the conditions directly in the ability.
        if (Tarv.LoadedVersion == "2.0.0" && data.GetFileArray("req") is { Length: > 0 } conditions)
        {
            (useRequirements, requirement) = (true, new());
            requirement.ReadOlder(data.Get("needed", Needed.All), conditions);
        }
        if (data.Get("castTime", 0f) is > 0 and var seconds)
            (useCastTime, castTimeValue) = (true, new(seconds));
        if (data.TryRead("reuseTime", out float time) && reuseType != EndAfter.None)
            reuseAfter = new(reuseType == EndAfter.Time ? time : data.Get("reuseTurns", 0));
        if (ownTurnActionCost && data.GetFile("turnActionCost") is { } turnCost)
            turnActionCostSetting = OlderCost(turnCost);
        if (ownPhaseActionCost && data.GetFile("phaseActionCost") is { } phaseCost)
            phaseActionCostSetting = OlderCost(phaseCost);
    }

    private static ActionCost OlderCost(DataObject data)
    {
        var setting = new ActionCost();
        setting.cost.SetData(data);
        return setting;
    }

    public bool CanUse(
        Combatant user, bool checkTime, bool checkUseCosts, int realID, AbilityActionType actionType, VariableHandler? localVariables,
        SelectedDataHandler? selectedData)
    {
        if (user.Actions.BlockActionUse || user.Battle.DelayTime > 0)
            return false;
        if (useRequirements && requirement?.Check(user) != true)
            return false;
        if (checkUseCosts && !(CheckItems(user) && useCost.CanUse(user, localVariables, selectedData)))
            return false;
        // A counter attack happens in somebody else's turn, so it doesn't use up the user's own actions.
        if (checkTime && actionType != AbilityActionType.CounterAttack && !user.Battle.CanUse(GetActionCost(user, localVariables, selectedData)))
            return false;
        if (!CanUseCombo(user.Abilities.LastAbilityID) || user.Battle.IsReuseBlocked(UseBlockType.Ability, realID))
            return false;
        return actionType == AbilityActionType.Ability
            ? !user.Status.IsAbilityUseBlocked(realID, Tarv.Abilities.Get(realID).abilityType) : !user.Status.BlockAttack;
    }

    public void UseCosts(Combatant user, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        ConsumeItems(user);
        useCost.Use(user, user, localVariables: localVariables, selectedData: selectedData);
    }

    public bool CheckItems(Combatant combatant)
    {
        foreach (var cost in itemConsume)
            if (!cost.Has(combatant.Inventory, combatant, combatant))
                return false;
        return true;
    }

    /// <summary>
    /// Removes the items that the ability costs. Returns false as soon as one of them is missing. The
    /// items that were already removed are then lost.
    /// </summary>
    public bool ConsumeItems(Combatant combatant)
    {
        foreach (var cost in itemConsume)
        {
            if (!cost.Has(combatant.Inventory, combatant, combatant))
                return false;
            cost.Remove(combatant.Inventory, combatant, combatant, true, itemShowNotification, itemShowConsole);
        }
        return true;
    }

    public bool CanUseCombo(int lastID)
    {
        foreach (var combo in abilityCombo)
            if (combo.abilityID == lastID)
                return true;
        return abilityCombo.Length == 0;
    }

    public float GetActionCost(Combatant user, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        var (battle, systems) = (Tarv.Battle, Tarv.BattleSystem);
        if (battle.IsActiveTime)
            return endTurn ? systems.activeTime.actionBorder : timebarUse;
        if (battle.IsTurnBased)
            return GetCost(ownTurnActionCost ? turnActionCostSetting : null, systems.turnBased.actionsPerTurn);
        return battle.IsPhase ? GetCost(ownPhaseActionCost ? phaseActionCostSetting : null, systems.phase.actionsPerTurn) : 0;

        float GetCost(ActionCost? own, ActionsPerTurnSettings general) =>
            (own ?? OwnOrDefault.Of(general.ownAbilityCost, general.defaultAbilityCostSetting, general.defaultActionCostSetting))
                .GetCost(user, localVariables, selectedData);
    }

    public void SetReuseAfter(Combatant user, int realID, SelectedDataHandler? selectedData)
    {
        if (reuseType != EndAfter.None && reuseAfter != null)
            user.Battle.AddUseBlock(new(UseBlockType.Ability, reuseScope, realID, reuseAfter.GetValue(user, user, null, selectedData), reuseType));
        if (useDelay && delayTime != null)
            user.Battle.DelayTime = delayTime.GetValue(user, user, null, selectedData);
    }

    /// <summary>Adds the battle events that animate the use of the ability to the list.</summary>
    public void GetAnimations(List<BattleEvent> list, Combatant user)
    {
        if (animate)
            foreach (var entry in animation)
                entry.GetEvent(list, user);
    }

    public void Use(
        Combatant user, List<Combatant> target, Ability ability, bool animate, AbilityActionType actionType,
        VariableHandler? localVariables, SelectedDataHandler? selectedData) =>
        Use(user, target, ability, animate, null, actionType, doCounter: false, doUseCosts: true, 1, 1, localVariables, selectedData);

    /// <summary>
    /// Applies the ability to its targets. If a target reflects the ability, the user replaces that target in <paramref name="target"/>.
    /// </summary>
    public void Use(
        Combatant user, List<Combatant> target, Ability ability, bool animate, BaseAction? action, AbilityActionType actionType,
        bool doCounter, bool doUseCosts, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
        SelectedDataHandler? selectedData)
    {
        var use = new AbilityUse(this, user, ability, animate, action, actionType, damageFactor, damageMultiplier, localVariables, selectedData);
        if (doUseCosts)
            UseCosts(user, localVariables, selectedData);
        use.ChangeUser();
        // A reflected ability hits the user instead. The user also replaces the target in the action's list, so that later steps know this.
        for (var i = 0; i < target.Count; i++)
        {
            if (reflectable && target[i].Status.Reflect)
                target[i] = user;
            use.On(target[i]);
        }
        if (doCounter && counterable)
            use.OfferCounters(target);
        if (setRandomBattleFactor)
            Tarv.Game.SetRandomBattleFactor(randomBattleFactor, randomBattleFactorTime);
        if (callGlobalEvent && ability.useableIn == UseableIn.Field)
            Tarv.GlobalEvents.CallGlobalEvent(globalEventID, user);
    }
}

/// <summary>An ability that must have been used directly before another one.</summary>
public class AbilityCombo : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>Has no effect, but stored data contains it.</summary>
    public bool limitTime;

    /// <summary>Has no effect, but stored data contains it.</summary>
    public float time;
}

/// <summary>When the user of an ability pays its costs.</summary>
public enum UseCostAutoConsumeType
{
    /// <summary>The ability's user pays when the ability takes effect, and never at the start of the action.</summary>
    No = 0,

    /// <summary>If the action has no targets, the user pays at its start. Otherwise the user pays when the ability takes effect.</summary>
    WithoutTargets = 1,

    /// <summary>The ability's user always pays at the start of the action.</summary>
    Always = 2,
}
