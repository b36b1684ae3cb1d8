using System;

namespace TarvFramework;

public class ActiveAbility : BaseData
{
    public TargetSettings targetSettings = new();

    /// <summary>Seconds; 0 means no limit.</summary>
    public float availableTime;
    public bool revive;
    public bool counterable;
    public bool reflectable;
    public bool scanTarget;
    public bool scanIgnoreNotScanable;
    public bool scanIgnoreNoEntry;
    public bool endTurn = true;
    public float timebarUse = 1000;
    public bool ownTurnActionCost;
    public ActionCost? turnActionCostSetting;
    public bool ownPhaseActionCost;
    public ActionCost? phaseActionCostSetting;
    public bool useHitChance;

    /// <summary>Percent.</summary>
    public FloatValue? hitChance;
    public bool hasCritical;

    /// <summary>Percent.</summary>
    public FloatValue? criticalChance;
    public bool useCastTime;

    /// <summary>Seconds.</summary>
    public FloatValue? castTimeValue;
    public bool cancelable;
    public bool castMove;
    public EndAfter reuseType;
    public UseBlockScope reuseScope;

    /// <summary>Seconds.</summary>
    public FloatValue? reuseAfter;
    public bool useDelay;

    /// <summary>Seconds.</summary>
    public FloatValue? delayTime;
    public bool callGlobalEvent;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;
    public bool changeClass;
    public ClassChange? classChange;
    public bool setRandomBattleFactor;

    /// <summary>Percent.</summary>
    public float randomBattleFactor;

    /// <summary>Seconds.</summary>
    public float randomBattleFactorTime = 60;
    public bool removeTurnOrder;
    public int orderChange;
    public bool changeTimebar;
    public FormulaOperator timebarChangeOperator;
    public FloatValue? timebarChange;
    public Rounding timebarChangeRounding;
    public bool changeActionsPerTurn;
    public bool changeUsedActionsPerTurn;
    public FormulaOperator actionsPerTurnChangeOperator;
    public FloatValue? actionsPerTurnChange;
    public Rounding actionsPerTurnChangeRounding;
    public bool animate;
    public BattleAnimation[] animation = [new()];
    public string[] activationTags = [];
    public DamageDealerActivation ddActivation = new();
    public StealChance stealChance = new();
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public AbilityCombo[] abilityCombo = [];
    public UseCostAutoConsumeType autoConsumeType = UseCostAutoConsumeType.WithoutTargets;
    public StatusChange useCost = new();
    public bool itemShowNotification = true;
    public bool itemShowConsole = true;
    public ItemCost[] itemConsume = [];
    public StatusChange userChange = new();
    public StatusChange targetChange = new();
    public StatusChange? userCriticalChange;
    public StatusChange? targetCriticalChange;

    public bool CanUse => throw new NotImplementedException();

    public void UseCosts(Combatant user, VariableHandler localVariables, SelectedDataHandler selectedData) => throw new NotImplementedException();

    public bool CheckItems(Combatant combatant) => throw new NotImplementedException();

    public bool CanUseCombo(int lastID) => throw new NotImplementedException();

    public float GetActionCost(Combatant user, VariableHandler localVariables, SelectedDataHandler selectedData) => throw new NotImplementedException();

    public void SetReuseAfter(Combatant user, int realID, SelectedDataHandler selectedData) => throw new NotImplementedException();

    public bool Use(Combatant user, Combatant target, AbilityShortcut ability, bool animate, BaseAction? action, ActionType actionType, bool doCounter, bool doUseCosts, float damageFactor, float damageMultiplier, VariableHandler localVariables, SelectedDataHandler selectedData) => throw new NotImplementedException();

    public bool Use(Combatant user, Combatant target, AbilityShortcut ability, bool animate, ActionType actionType, VariableHandler localVariables, SelectedDataHandler selectedData) => throw new NotImplementedException();
}

public class AbilityCombo : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public bool limitTime;
    public float time;
}

public enum UseCostAutoConsumeType { No = 0, WithoutTargets = 1, Always = 2 }
