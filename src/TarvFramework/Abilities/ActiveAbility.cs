using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>What an ability does when it is used: whom it can target, what it costs and what happens to them.</summary>
public class ActiveAbility : BaseData
{
    /// <summary>Whom it can be used on, and how far it reaches.</summary>
    public TargetSettings targetSettings = new();

    /// <summary>Seconds in which a combo can go on with this ability; 0 sets no limit.</summary>
    public float availableTime;

    /// <summary>The ability also hits the dead, and brings them back to life.</summary>
    public bool revive;

    /// <summary>Targets may strike back.</summary>
    public bool counterable;

    /// <summary>Targets who reflect abilities turn it against its user.</summary>
    public bool reflectable;

    /// <summary>Tells the player all about its target: the target's entry in the bestiary becomes complete.</summary>
    public bool scanTarget;

    /// <summary>Also completes the bestiary's entries of combatants who can't be scanned; only with <see cref="scanTarget"/>.</summary>
    public bool scanIgnoreNotScanable;

    /// <summary>Also completes the bestiary's entries of combatants who get none by themselves; only with <see cref="scanTarget"/>.</summary>
    public bool scanIgnoreNoEntry;

    /// <summary>In active-time battles the ability costs a whole action; without this it costs <see cref="timebarUse"/>.</summary>
    public bool endTurn = true;

    /// <summary>What the ability takes of the time bar in active-time battles; 1000 is a usual action. Only without <see cref="endTurn"/>.</summary>
    public float timebarUse = 1000;

    /// <summary>How many of a turn's actions it costs in turn-based battles is said here, not by the battle system.</summary>
    public bool ownTurnActionCost;
    public ActionCost? turnActionCostSetting;

    /// <summary>How many of a turn's actions it costs in phase battles is said here, not by the battle system.</summary>
    public bool ownPhaseActionCost;
    public ActionCost? phaseActionCostSetting;

    /// <summary>The ability can miss; without this it always hits.</summary>
    public bool useHitChance;

    /// <summary>Percent of the uses that hit; only with <see cref="useHitChance"/>.</summary>
    public FloatValue? hitChance;

    public bool hasCritical;

    /// <summary>Percent of the hits that are critical.</summary>
    public FloatValue? criticalChance;

    public bool useCastTime;

    /// <summary>Seconds that the user must cast before the ability takes effect.</summary>
    public FloatValue? castTimeValue;

    /// <summary>Attacks that break off castings break off this one, too.</summary>
    public bool cancelable;

    /// <summary>The user may walk while he casts.</summary>
    public bool castMove;

    /// <summary>Whether it can't be used again for some turns, for some time, or is free at once.</summary>
    public EndAfter reuseType;

    /// <summary>Whether the wait until the next use holds for it alone, or also for others of its type.</summary>
    public UseBlockScope reuseScope;

    /// <summary>How long it can't be used again: turns or seconds, as <see cref="reuseType"/> says.</summary>
    public FloatValue? reuseAfter;

    public bool useDelay;

    /// <summary>Seconds after the use in which the user can't act.</summary>
    public FloatValue? delayTime;

    /// <summary>The use starts a global event; only for what can be used in the field alone.</summary>
    public bool callGlobalEvent;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;

    /// <summary>Targets that the ability hits change their class.</summary>
    public bool changeClass;
    public ClassChange? classChange;
    public bool setRandomBattleFactor;

    /// <summary>How often random battles come afterwards, in percent: 100 is the usual, 0 means never.</summary>
    public float randomBattleFactor;

    /// <summary>Seconds for which <see cref="randomBattleFactor"/> counts.</summary>
    public float randomBattleFactorTime = 60;

    /// <summary>Targets that the ability hits lose their turn.</summary>
    public bool removeTurnOrder;

    /// <summary>Places that targets move back in the turn order; negative moves them forward.</summary>
    public int orderChange;

    /// <summary>Changes how full its targets' time bars are, in active-time battles.</summary>
    public bool changeTimebar;
    public FormulaOperator timebarChangeOperator;
    public FloatValue? timebarChange;
    public Rounding timebarChangeRounding;

    /// <summary>Gives its targets more actions in the turn, or takes some; in turn-based and phase battles.</summary>
    public bool changeActionsPerTurn;

    /// <summary>Changes how many actions the targets have used in the turn, not how many they have.</summary>
    public bool changeUsedActionsPerTurn;

    public FormulaOperator actionsPerTurnChangeOperator;
    public FloatValue? actionsPerTurnChange;
    public Rounding actionsPerTurnChangeRounding;

    /// <summary>The battle events that follow show the use, one after the other.</summary>
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>Damage dealers that have one of these tags hurt during the use, even if they weren't made for it.</summary>
    public string[] activationTags = [];

    /// <summary>Sounds and objects where a damage dealer, as a blade or an arrow, hits somebody with it.</summary>
    public DamageDealerActivation ddActivation = new();

    /// <summary>What the user steals from those whom he hits, and how likely.</summary>
    public StealChance stealChance = new();
    public bool useRequirements;

    /// <summary>What its user must meet; only with <see cref="useRequirements"/>.</summary>
    public SimpleCombatantRequirement? requirement;

    /// <summary>Abilities after which alone this one can be used, as part of a combo; with none it can always be used.</summary>
    [TarvEditorArray(TarvDataType.Ability, nameof(AbilityCombo.abilityID))] public AbilityCombo[] abilityCombo = [];

    /// <summary>When the user pays the costs: as the action begins, or with its outcome unless a step of its battle event says so before.</summary>
    public UseCostAutoConsumeType autoConsumeType = UseCostAutoConsumeType.WithoutTargets;

    /// <summary>What the use costs: the changes of the user's own status values, as less magic.</summary>
    public StatusChange useCost = new();
    public bool itemShowNotification = true;
    public bool itemShowConsole = true;
    [TarvEditorArray(removeCheckField = nameof(ItemCost.id), typeCheckField = nameof(ItemCost.type))] public ItemCost[] itemConsume = [];

    /// <summary>What the use does to its user besides the costs.</summary>
    public StatusChange userChange = new();

    /// <summary>What the use does to its targets: damage, healing, status effects.</summary>
    public StatusChange targetChange = new();

    /// <summary>What a critical hit does to the user, in place of <see cref="userChange"/>.</summary>
    public StatusChange? userCriticalChange;

    /// <summary>What a critical hit does to the targets, in place of the usual change.</summary>
    public StatusChange? targetCriticalChange;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // That version alone kept the conditions beside the ability's other fields.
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
        // A counter attack comes in somebody else's turn and takes nothing from one's own.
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

    /// <summary>Stops at the first that is gone; what was taken before stays taken.</summary>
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

    /// <summary>Adds the battle events of a use.</summary>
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

    /// <summary>Takes effect. Who reflects it is replaced by the user in the list of targets.</summary>
    public void Use(
        Combatant user, List<Combatant> target, Ability ability, bool animate, BaseAction? action, AbilityActionType actionType,
        bool doCounter, bool doUseCosts, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
        SelectedDataHandler? selectedData)
    {
        var use = new AbilityUse(this, user, ability, animate, action, actionType, damageFactor, damageMultiplier, localVariables, selectedData);
        if (doUseCosts)
            UseCosts(user, localVariables, selectedData);
        use.ChangeUser();
        // The list is the action's own: whoever asks it afterwards hears who was really hit.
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

/// <summary>An ability that must have been used just before.</summary>
public class AbilityCombo : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    // Kept with the data; nothing reads them.

    /// <summary>Does nothing; kept only for stored data.</summary>
    public bool limitTime;

    /// <summary>Does nothing; kept only for stored data.</summary>
    public float time;
}

/// <summary>When an action pays the costs by itself.</summary>
public enum UseCostAutoConsumeType
{
    /// <summary>With the outcome, or when a step says so.</summary>
    No = 0,

    /// <summary>As it begins, if it needs no targets.</summary>
    WithoutTargets = 1,

    /// <summary>As it begins.</summary>
    Always = 2,
}
