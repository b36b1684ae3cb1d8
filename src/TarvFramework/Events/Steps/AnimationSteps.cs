using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Legacy Animation"), TarvNodeInfo("Animation + Audio/Animation")]
public class LegacyAnimationStep : PerObjectStep
{
    public EventObjectSetting animate = new();

    /// <summary>Seconds from the start of one object's animation to that of the next.</summary>
    public float timeBetween;

    /// <summary>The event goes on after the last object has started; otherwise at once, while the objects still start one after the other.</summary>
    public bool waitBetween = true;

    /// <summary>The event waits until the longest clip has ended.</summary>
    public bool wait;

    public LegacyAnimationBase legacy = new();

    /// <summary>Begins at a random place of the clip, so that a crowd doesn't move as one.</summary>
    public bool randomTime;

    public override string GetNodeDetails() => $"{legacy.playType} {legacy.name}{If(wait, " (wait)")}";

    public override bool ExecuteOnStop => legacy.playType == LegacyAnimationPlayMode.Stop;

    public override void Execute(BaseEvent baseEvent)
    {
        var longest = 0f;
        ForEach(baseEvent, animate.GetObject(baseEvent), timeBetween, waitBetween, thing =>
        {
            if (!(ComponentHelper.GetInChildren<ClipPlayer>(thing) is { } player))
                return;
            legacy.Init(ComponentHelper.GetCombatant(thing), player);
            longest = MathF.Max(longest, legacy.Play(player, randomTime).length);
        }, () => baseEvent.Pause(wait, longest, next));
    }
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

    /// <summary>How much of the state is skipped at its start: 0 plays it whole, 0.5 its second half.</summary>
    public float normalizedTime;
    public CorvaneParameter[] parameter = [];

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, animate.GetObject(baseEvent), timeBetween, waitBetween, Animate);

    private void Animate(WorldObject thing)
    {
        if (!(ComponentHelper.GetInChildren<StateAnimator>(thing) is { } animator))
            return;
        foreach (var one in parameter)
            one.Set(animator);
        if (usePlay && setNormalizedTime)
            animator.Play(name, layer, normalizedTime);
        else if (usePlay)
            animator.Play(name, layer);
    }
}

[TarvEditorHelp("Combatant Animation"), TarvNodeInfo("Animation + Audio/Animation", "Combatant/Combatant")]
public class CombatantAnimationStep : PerObjectStep
{
    public EventObjectSetting animate = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>Ends the animation instead of playing it.</summary>
    public bool stop;

    /// <summary>Whether the event waits until the longest animation has ended.</summary>
    public bool wait;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;

    public override string GetNodeDetails() => $"{(stop ? "Stop" : "Play")} {Tarv.AnimationTypes.GetName(typeID)}{If(wait, " (wait)")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var longest = 0f;
        ForEach(baseEvent, animate.GetCombatant(baseEvent), timeBetween, waitBetween, combatant =>
        {
            if (stop)
                combatant.Animations.Stop(typeID);
            else
                longest = MathF.Max(longest, combatant.Animations.Play(typeID).length);
        }, () => baseEvent.Pause(wait && !stop, longest, next));
    }
}

[TarvEditorHelp("Death Animation"), TarvNodeInfo("Animation + Audio/Animation", "Combatant/Combatant")]
public class DeathAnimationEventStep : BaseEventStep
{
    public bool stopMoveAnimations;

    /// <summary>From now on his walking and standing play no animations by themselves.</summary>
    public bool stopAutoAnimation;

    /// <summary>Whether the event waits until the longest animation has ended.</summary>
    public bool wait;
    [TarvEditorHelp("Combatant Object")] public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}{If(wait, " (wait)")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var types = Tarv.AnimationTypes;
        var longest = 0f;
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (combatant.Dead)
            {
                if (stopMoveAnimations)
                    foreach (var type in (int[])[types.sprintID, types.runID, types.walkID, types.idleID])
                        combatant.Animations.Stop(type);
                if (stopAutoAnimation)
                    combatant.Animations.AutoMoveAnimation = false;
                longest = MathF.Max(longest, combatant.Animations.Play(types.deathID).length);
            }
        baseEvent.Pause(wait, longest, next);
    }
}

[TarvEditorHelp("Revive Animation"), TarvNodeInfo("Animation + Audio/Animation", "Combatant/Combatant")]
public class ReviveAnimationEventStep : BaseEventStep
{
    /// <summary>From now on his walking and standing play animations by themselves again.</summary>
    public bool startAutoAnimation;

    /// <summary>Whether the event waits until the longest animation has ended.</summary>
    public bool wait;
    [TarvEditorHelp("Combatant Object")] public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}{If(wait, " (wait)")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var longest = 0f;
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (combatant.Dead)
            {
                if (startAutoAnimation)
                    combatant.Animations.AutoMoveAnimation = true;
                longest = MathF.Max(longest, combatant.Animations.Play(Tarv.AnimationTypes.reviveID).length);
            }
        baseEvent.Pause(wait, longest, next);
    }
}

[TarvEditorHelp("Auto Animation"), TarvNodeInfo("Animation + Audio/Animation")]
public class AutoAnimationEventStep : BaseEventStep
{
    /// <summary>Whether walking, running and standing play their animations by themselves.</summary>
    public bool autoMoveAnimation;
    [TarvEditorHelp("Used Object")] public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}: {(autoMoveAnimation ? "Enable" : "Disable")}";

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Animations.AutoMoveAnimation = autoMoveAnimation;
        baseEvent.StepFinished(next);
    }
}
