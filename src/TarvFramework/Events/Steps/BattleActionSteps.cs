using System;

namespace TarvFramework.Events.Steps;

public class CalculateStep : BaseEventStep
{
    public bool animate = true;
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

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class UseBattleActionStep : BaseEventStep
{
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
    public bool subActionWait;
    public bool subActionWaitBetween;
    public EventObjectSetting userObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool setTarget;
    public bool forceTargets;
    public EventObjectSetting? targetObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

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

public class ActivateDamageDealerStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public bool activate = true;
    public bool useActionTags = true;
    public string[] activationTags = [];
    public bool addAudio;
    public bool useActionAudio;
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public bool targetSound;
    public int id3;
    public PlayAudioSettings? audio;
    public bool addPrefab;
    public bool useActionPrefab;
    public int id4;
    public bool mountPrefab;
    public bool stopParticles;

    /// <summary>Seconds.</summary>
    public float stopAfter = 1;

    /// <summary>Seconds.</summary>
    public float after;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: addNextAction
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Stop Battle Actions")]
public class StopBattleActionsStep : BaseEventStep
{
    public bool all = true;
    public EventObjectSetting? userObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Action Targets")]
public class AddTargetToActionStep : BaseEventStep
{
    public ListChangeType changeType;
    public EventObjectSetting? targetObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("End Battle Action")]
public class EndBattleActionStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("End Turn")]
public class EndTurnStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("No Time Consume")]
public class NoTimeConsumeStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Battle Actions")]
public class ClearBattleActionsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Consume Costs")]
public class ConsumeCostsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Damage Multiplier")]
public class DamageMultiplierStep : BaseEventStep
{
    public float mult = 1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Enable Auto Attack")]
public class EnableAutoAttackStep : BaseEventStep
{
    public EnableSelection autoAttack;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Can Use Action")]
public class CanUseActionStep : BaseEventStep
{
    public int nextFail = -1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check User")]
public class CheckUserStep : BaseEventStep
{
    public bool pCon = true;
    public int nextFail = -1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
