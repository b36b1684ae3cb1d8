using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Legacy Animation"), TarvNodeInfo("Animation + Audio/Animation")]
public class LegacyAnimationStep : PerObjectStep
{
    public EventObjectSetting animate = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>For the longest clip, once all have started.</summary>
    public bool wait;

    public LegacyAnimationBase legacy = new();
    public bool randomTime;

    public override bool ExecuteOnStop => legacy.playType == LegacyAnimationPlayMode.Stop;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Corvane Animation"), TarvNodeInfo("Animation + Audio/Animation")]
public class CorvaneAnimationStep : PerObjectStep
{
    public EventObjectSetting animate = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>Plays a state by its name; otherwise only parameters are set.</summary>
    public bool usePlay;

    public string name = "";
    public int layer;
    public bool setNormalizedTime;
    public float normalizedTime;
    public CorvaneParameter[] parameter = [];

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Combatant Animation"), TarvNodeInfo("Animation + Audio/Animation", "Combatant/Combatant")]
public class CombatantAnimationStep : PerObjectStep
{
    public EventObjectSetting animate = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool stop;
    public bool wait;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Death Animation"), TarvNodeInfo("Animation + Audio/Animation", "Combatant/Combatant")]
public class DeathAnimationEventStep : BaseEventStep
{
    public bool stopMoveAnimations;
    public bool stopAutoAnimation;
    public bool wait;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Revive Animation"), TarvNodeInfo("Animation + Audio/Animation", "Combatant/Combatant")]
public class ReviveAnimationEventStep : BaseEventStep
{
    public bool startAutoAnimation;
    public bool wait;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Auto Animation"), TarvNodeInfo("Animation + Audio/Animation")]
public class AutoAnimationEventStep : BaseEventStep
{
    public bool autoMoveAnimation;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
