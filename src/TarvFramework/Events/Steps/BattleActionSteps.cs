using System;

namespace TarvFramework.Events.Steps;

public enum BattleActionAddType { Try = 0, NextAction = 1, SubAction = 2 }

/// <summary>Calculates the outcome of the event's action and goes on where that leads.</summary>
[TarvEditorHelp("Calculate"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class CalculateStep : ForkStep
{
    /// <summary>The targets show what happens to them.</summary>
    public bool animate = true;

    /// <summary>Costs are paid again.</summary>
    public bool reconsume;

    public bool setFactor;
    public EventFloat? dmgFactor;
    public bool useOtherTargets;
    public EventObjectSetting? otherTargets;
    public bool useCritical;
    public int nextCritical = -1;
    public bool useMiss;
    public int nextMiss = -1;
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

    public override string GetNextName(int index) => throw new NotImplementedException();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Lets combatants perform an action, one after the other.</summary>
[TarvEditorHelp("Use Battle Action"), TarvNodeInfo("Battle/Action")]
public class UseBattleActionStep : ForkStep
{
    /// <summary>The second exit is taken when nobody acted.</summary>
    public bool useNextFail;

    public int nextFail = -1;
    public ActionSelection actionSettings = new();
    public bool checkTime = true;
    public bool noUseCosts;
    public bool noTimeConsume;
    public bool checkCanUse;
    public bool checkInRange;
    public bool onlyCanTarget;
    public bool blockBattleCamera;
    public BattleActionAddType addType;
    public bool newTurn;
    public NextBattleActionChange nextActionChange;
    public bool subActionShareVariables;
    public bool subActionShareFoundObjects;

    /// <summary>Until all have ended.</summary>
    public bool subActionWait;

    /// <summary>Until one has ended, before the next begins.</summary>
    public bool subActionWaitBetween;

    public EventObjectSetting userObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool setTarget;

    /// <summary>The action falls back on no others.</summary>
    public bool forceTargets;

    public EventObjectSetting? targetObject;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("addNextAction", false))
        addType = BattleActionAddType.NextAction;
    }

    protected override int BranchCount => useNextFail ? 1 : 0;

    protected override ref int Branch(int index) => ref nextFail;

    public override string GetNextName(int index) => index == 0 ? "Next" : "Failed";

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Uses an ability at once, without an action of its own.</summary>
[TarvEditorHelp("Use Ability Calculation"), TarvNodeInfo("Battle/Action", "Combatant/Ability")]
public class UseAbilityCalculationStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public AbilityActionType actionType;
    public int abilityLevel = 1;
    public bool useCosts;
    public bool animate = true;
    public bool doCounters = true;
    public bool setFactor;
    public EventFloat? dmgFactor;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Uses an item at once, without an action of its own.</summary>
[TarvEditorHelp("Use Item Calculation"), TarvNodeInfo("Battle/Action", "Combatant/Inventory")]
public class UseItemCalculationStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    public bool consume;
    public bool animate = true;
    public bool setFactor;
    public EventFloat? dmgFactor;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Lets weapons and missiles hurt for the event's action, or stops them.</summary>
[TarvEditorHelp("Activate Damage Dealer"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class ActivateDamageDealerStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public bool activate = true;

    /// <summary>The action's own tags count too.</summary>
    public bool useActionTags = true;

    public string[] activationTags = [];
    public bool addAudio;
    public bool useActionAudio;
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;

    /// <summary>The sound of whoever carries the damage dealer, not of the action's user.</summary>
    public bool targetSound;

    /// <summary>The event's sound slot.</summary>
    public int id3;

    public PlayAudioSettings? audio;

    /// <summary>Something appears where a hit lands.</summary>
    public bool addPrefab;

    public bool useActionPrefab;

    /// <summary>The event's template slot.</summary>
    public int id4;

    public bool mountPrefab;
    public bool stopParticles;
    public float stopAfter = 1;

    /// <summary>Seconds until what appeared is destroyed; 0 means never.</summary>
    public float after;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Action Targets"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class AddTargetToActionStep : BaseEventStep
{
    public ListChangeType changeType;
    public EventObjectSetting? targetObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Can Use Action"), TarvNodeInfo("Battle/Action", "Check/Battle"), TarvEventStep(typeof(BattleEvent))]
public class CanUseActionStep : BaseEventCheckStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check User"), TarvNodeInfo("Battle/Action", "Check/Battle")]
public class CheckUserStep : BaseEventCheckStep
{
    /// <summary>Controlled by the player.</summary>
    public bool pCon = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
