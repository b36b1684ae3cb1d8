using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Legacy Animation"), TarvNodeInfo("Animation + Audio/Animation")]
public class LegacyAnimationStep : PerObjectStep
{
    public EventObjectSetting animate = new();

    /// <summary>
    /// Whether the event waits until all objects have finished the animation; used only if <see cref="PerObjectStep.waitBetween"/> is true.
    /// </summary>
    public bool wait;

    public LegacyAnimationBase legacy = new();

    /// <summary>Whether the clip starts at a random point, so that a crowd doesn't move in step.</summary>
    public bool randomTime;

    public override string GetNodeDetails() => $"{legacy.playType} {legacy.name}{If(wait, " (wait)")}";

    public override bool ExecuteOnStop => legacy.playType == LegacyAnimationPlayMode.Stop;

    public override void Execute(BaseEvent baseEvent)
    {
        var longest = 0f;
        ForEach(baseEvent, animate.GetObject(baseEvent), thing =>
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

    /// <summary>
    /// Whether to set the parameters and then play the state <see cref="name"/>. Otherwise the step only sets parameters.
    /// </summary>
    public bool usePlay;

    public string name = "";
    public int layer;
    public bool setNormalizedTime;

    /// <summary>
    /// Where the state's animation starts: 0 is its beginning, 0.5 its middle. Used only if <see cref="setNormalizedTime"/> is true.
    /// </summary>
    public float normalizedTime;
    public CorvaneParameter[] parameter = [];

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, animate.GetObject(baseEvent), Animate);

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

    /// <summary>Whether to stop the animation instead of playing it.</summary>
    public bool stop;

    /// <summary>
    /// Whether the event waits until all combatants have finished the animation; used only if <see cref="PerObjectStep.waitBetween"/> is
    /// true.
    /// </summary>
    public bool wait;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;

    public override string GetNodeDetails() => $"{(stop ? "Stop" : "Play")} {Tarv.AnimationTypes.GetName(typeID)}{If(wait, " (wait)")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var longest = 0f;
        ForEach(baseEvent, animate.GetCombatant(baseEvent), combatant =>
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

    /// <summary>
    /// Whether to switch off the automatic animation of the combatant's movements, such as walking
    /// and idling. It stays off after this step.
    /// </summary>
    public bool stopAutoAnimation;

    /// <summary>Whether the event waits until all combatants have finished the animation.</summary>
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
    /// <summary>Whether the combatant's movements, such as walking and idling, are animated automatically again from now on.</summary>
    public bool startAutoAnimation;

    /// <summary>Whether the event waits until all combatants have finished the animation.</summary>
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
    /// <summary>Whether the combatant's movements, such as walking, running and idling, are animated automatically.</summary>
    public bool autoMoveAnimation;
    [TarvEditorHelp("Used Object")] public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}: {(autoMoveAnimation ? "Enable" : "Disable")}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Animations.AutoMoveAnimation = autoMoveAnimation;
    }
}
