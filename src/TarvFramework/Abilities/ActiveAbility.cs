using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>What an ability does when it is used: whom it can target, what it costs and what happens to them.</summary>
public class ActiveAbility : BaseData
{
    public TargetSettings targetSettings = new();

    /// <summary>Seconds in which a combo can go on with it; 0 means no limit.</summary>
    public float availableTime;

    /// <summary>The dead are hit too, and live again.</summary>
    public bool revive;

    /// <summary>Targets may strike back.</summary>
    public bool counterable;

    /// <summary>Who reflects abilities turns it against its user.</summary>
    public bool reflectable;

    /// <summary>Completes the target's bestiary entry.</summary>
    public bool scanTarget;

    /// <summary>Also of those who can't be scanned.</summary>
    public bool scanIgnoreNotScanable;

    /// <summary>Also of those who have no entry by themselves.</summary>
    public bool scanIgnoreNoEntry;

    /// <summary>In active-time battles it costs a whole action.</summary>
    public bool endTurn = true;

    /// <summary>What it costs there otherwise; 1000 is a usual action.</summary>
    public float timebarUse = 1000;

    /// <summary>In turn-based battles it costs what the next field says, not what the battle system does.</summary>
    public bool ownTurnActionCost;
    public ActionCost? turnActionCostSetting;

    /// <summary>The same for phase battles.</summary>
    public bool ownPhaseActionCost;
    public ActionCost? phaseActionCostSetting;

    /// <summary>Otherwise nobody is missed.</summary>
    public bool useHitChance;

    /// <summary>Percent.</summary>
    public FloatValue? hitChance;

    public bool hasCritical;

    /// <summary>Percent.</summary>
    public FloatValue? criticalChance;

    public bool useCastTime;

    /// <summary>Seconds.</summary>
    public FloatValue? castTimeValue;

    /// <summary>Some attacks break off the casting.</summary>
    public bool cancelable;

    /// <summary>The caster may walk meanwhile.</summary>
    public bool castMove;

    /// <summary>For how long it can't be used again: some turns, some time, or not at all.</summary>
    public EndAfter reuseType;

    /// <summary>Whether that holds for it alone, or for others of its type.</summary>
    public UseBlockScope reuseScope;

    /// <summary>Turns or seconds.</summary>
    public FloatValue? reuseAfter;

    public bool useDelay;

    /// <summary>Seconds in which the user can't act.</summary>
    public FloatValue? delayTime;

    /// <summary>Only abilities that are used in the field alone do so.</summary>
    public bool callGlobalEvent;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;

    /// <summary>Those whom it hits change their class.</summary>
    public bool changeClass;
    public ClassChange? classChange;
    public bool setRandomBattleFactor;

    /// <summary>Percent: 100 is the usual frequency of random battles, 0 brings none.</summary>
    public float randomBattleFactor;

    /// <summary>Seconds.</summary>
    public float randomBattleFactorTime = 60;

    /// <summary>Those whom it hits lose their turn.</summary>
    public bool removeTurnOrder;

    /// <summary>Places that targets move back in the turn order; negative moves them forward.</summary>
    public int orderChange;

    /// <summary>The time bar of those whom it hits changes.</summary>
    public bool changeTimebar;
    public FormulaOperator timebarChangeOperator;
    public FloatValue? timebarChange;
    public Rounding timebarChangeRounding;

    /// <summary>In turn-based and phase battles, those whom it hits get more actions or lose some.</summary>
    public bool changeActionsPerTurn;

    /// <summary>Changes the actions used, not those available.</summary>
    public bool changeUsedActionsPerTurn;

    public FormulaOperator actionsPerTurnChangeOperator;
    public FloatValue? actionsPerTurnChange;
    public Rounding actionsPerTurnChangeRounding;

    /// <summary>The use is shown by battle events, in their order.</summary>
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>Damage dealers with these tags are switched on whatever their own setup says.</summary>
    public string[] activationTags = [];

    /// <summary>What weapons and missiles do when they hit for it.</summary>
    public DamageDealerActivation ddActivation = new();

    /// <summary>What the user takes from those whom it hits.</summary>
    public StealChance stealChance = new();
    public bool useRequirements;

    /// <summary>What its user must meet; only with <see cref="useRequirements"/>.</summary>
    public SimpleCombatantRequirement? requirement;

    /// <summary>It can only follow one of these; without any it can always be used.</summary>
    [TarvEditorArray(TarvDataType.Ability, nameof(AbilityCombo.abilityID))] public AbilityCombo[] abilityCombo = [];

    /// <summary>When the costs are paid that fall due otherwise with the outcome.</summary>
    public UseCostAutoConsumeType autoConsumeType = UseCostAutoConsumeType.WithoutTargets;

    /// <summary>What it takes of the user's status values.</summary>
    public StatusChange useCost = new();
    public bool itemShowNotification = true;
    public bool itemShowConsole = true;
    [TarvEditorArray(removeCheckField = nameof(ItemCost.id), typeCheckField = nameof(ItemCost.type))] public ItemCost[] itemConsume = [];

    /// <summary>What it does to the user besides.</summary>
    public StatusChange userChange = new();
    public StatusChange targetChange = new();

    /// <summary>Takes the place of the user's change above after a critical hit.</summary>
    public StatusChange? userCriticalChange;

    /// <summary>The same for those whom it hits.</summary>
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

    public bool limitTime;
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
