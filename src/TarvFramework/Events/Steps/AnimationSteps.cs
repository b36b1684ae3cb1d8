using System;

namespace TarvFramework.Events.Steps;

public class LegacyAnimationStep : BaseEventStep
{
    public EventObjectSetting animate = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool wait;
    public LegacyAnimationBase legacy = new(); // TODO starts as: clip name "", set layer off, layer 0, set speed off, play type CrossFade, play mode StopSameLayer, fade length 0.1 s, target weight 1, queue mode CompleteOthers, stop all off
    public bool randomTime;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CorvaneAnimationStep : BaseEventStep
{
    public EventObjectSetting animate = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool usePlay;
    public string name = "";
    public int layer;
    public bool setNormalizedTime;
    public float normalizedTime;
    public CorvaneParameter[] parameter = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override void Continue(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

public class CombatantAnimationStep : BaseEventStep
{
    public EventObjectSetting animate = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    public bool stop;
    public bool wait;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class DeathAnimationEventStep : BaseEventStep
{
    public bool stopMoveAnimations;
    public bool stopAutoAnimation;
    public bool wait;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ReviveAnimationEventStep : BaseEventStep
{
    public bool startAutoAnimation;
    public bool wait;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class AutoAnimationEventStep : BaseEventStep
{
    public bool autoMoveAnimation;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
