using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Finds the move AIs of objects or combatants. Skips objects and combatants without a move AI.</summary>
internal static class MoveAISteps
{
    public static IEnumerable<MoveAIComponent> Find(List<WorldObject> objects) =>
        objects.Select(thing => thing.Alive()?.InChildren<MoveAIComponent>()).OfType<MoveAIComponent>();

    public static IEnumerable<MoveAIComponent> Find(List<Combatant> combatants) => combatants.Select(one => one.MoveAI.Alive()).OfType<MoveAIComponent>();
}

[TarvEditorHelp("Set Move AI Target"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class SetMoveAITargetStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();
    public MoveAIMode moveAIMode = MoveAIMode.Hunt;
    public EventObjectSetting targetObject = new();

    public override string GetNodeDetails() => $"{movingObject} {moveAIMode} {targetObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        var (combatant, thing) = (targetObject.GetFirstCombatant(baseEvent), targetObject.GetFirstObject(baseEvent));
        foreach (var mover in MoveAISteps.Find(movingObject.GetObject(baseEvent)))
            if (combatant != null)
                mover.SetTarget(combatant, moveAIMode);
            else if (thing.IsAlive())
                mover.SetTarget(thing, moveAIMode);
    }
}

[TarvEditorHelp("Set Move AI Waypoints"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class SetMoveAIWaypointsStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();

    /// <summary>Whether to remove all waypoints from the move AI, instead of setting new ones.</summary>
    public bool clear;
    public bool randomOrder;
    public EventObjectSetting[] waypoint = [new()];

    public override string GetNodeDetails() => $"{movingObject}: {(clear ? "Clear" : string.Join<EventObjectSetting>(", ", waypoint))}";

    protected override void Run(BaseEvent baseEvent)
    {
        List<WorldObject> way = clear ? [] : [.. waypoint.SelectMany(one => one.GetObject(baseEvent))];
        foreach (var mover in MoveAISteps.Find(movingObject.GetObject(baseEvent)))
            if (clear)
                mover.ClearWaypoints();
            else
                mover.SetWaypoints(way, randomOrder);
    }
}

[TarvEditorHelp("Change Move AI Mode"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class ChangeMoveAIModeStep : BaseEventStep
{
    /// <summary>Whether the move AI returns to the mode in its own settings, instead of changing to <see cref="useMode"/>.</summary>
    public bool restore;
    public MoveAIUseMode useMode;
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}: {(restore ? "Restore" : useMode)}";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var mover in MoveAISteps.Find(usedObject.GetCombatant(baseEvent)))
            mover.useMode = restore ? mover.settings!.useMode : useMode;
    }
}

[TarvEditorHelp("Change Move AI"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class ChangeMoveAIStep : BaseEventStep
{
    /// <summary>Whether the combatant returns to their original move AI, instead of changing to <see cref="moveID"/>.</summary>
    public bool restore;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}: {(restore ? "Restore" : Tarv.MoveAIs.GetName(moveID))}";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var mover in MoveAISteps.Find(usedObject.GetCombatant(baseEvent)))
            mover.ChangeMoveAI(restore ? mover.originalMoveID : moveID);
    }
}

/// <summary>
/// Changes the place to which a combatant returns after going too far away. Without this step, that place is where the combatant appeared.
/// </summary>
[TarvEditorHelp("Move AI Start Position"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class MoveAIStartPositionModeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useCurrentPosition = true;
    public EventVector3? position;

    public override string GetNodeDetails() => $"{usedObject}: {(useCurrentPosition ? "Current Position" : position)}";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var mover in MoveAISteps.Find(usedObject.GetCombatant(baseEvent)))
            mover.startPosition = useCurrentPosition ? mover.combatant!.SpawnedObject!.Transform.Position : position?.GetValue(baseEvent) ?? default;
    }
}

[TarvEditorHelp("Block Move AI"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class BlockMoveAIStep : BaseEventStep
{
    public bool block;

    /// <summary>Whether to block or unblock only the move AIs of <see cref="onObject"/>, instead of all move AIs.</summary>
    public bool useObject;

    public EventObjectSetting? onObject;

    public override string GetNodeDetails() => block ? "Block" : "Unblock";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        if (!useObject)
            baseEvent.DoBlock(EventBlock.MoveAI, block ? 1 : -1);
        foreach (var mover in MoveAISteps.Find(useObject ? onObject?.GetObject(baseEvent) ?? [] : []))
            baseEvent.DoBlock(mover, mover.blocked, block, static (mover, block) => mover.Block(block));
    }
}

/// <summary>Stops combatants. Their move AIs keep their targets, and may soon move the combatants again.</summary>
[TarvEditorHelp("Stop Move AI"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class StopMoveAIStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();

    public override string GetNodeDetails() => $"{movingObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var mover in MoveAISteps.Find(movingObject.GetObject(baseEvent)))
            mover.Stop();
    }
}

/// <summary>Base class of the steps that check how combatants' move AIs would react to others.</summary>
public abstract class MoveAICheckStep : BaseEventCheckStep
{
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNodeDetails() => $"{userObject}: {targetObject}";

    /// <param name="knows">Returns whether a move AI has the behaviour that the step is about, for example caution. If
    /// not, the check fails for the move AI's combatant.</param>
    protected bool Reacts(BaseEvent baseEvent, Predicate<MoveAISetting> knows, Func<MoveAISetting, Combatant, Combatant, bool> test)
    {
        var targets = targetObject.GetCombatant(baseEvent);
        var results = userObject.GetCombatant(baseEvent).SelectMany(user => user.MoveAI.Alive()?.settings is { } settings && knows(settings)
            ? targets.Select(target => test(settings, user, target)) : [false]);
        return needed.AnyOrAll(results);
    }
}

/// <summary>
/// Checks whether combatants would behave cautiously towards others. Fails for combatants whose move AI doesn't use caution.
/// </summary>
[TarvEditorHelp("Check Move AI Caution"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAICautionStep : MoveAICheckStep
{
    protected override bool Check(BaseEvent baseEvent) =>
        Reacts(baseEvent, static settings => settings.caution.enabled, static (settings, user, target) => settings.caution.IsCautious(user, target));
}

[TarvEditorHelp("Check Move AI Detection"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAIDetectionStep : MoveAICheckStep
{
    protected override bool Check(BaseEvent baseEvent) =>
        Reacts(baseEvent, static settings => settings.useDetection, static (settings, user, target) => settings.Detect(user, target));
}

[TarvEditorHelp("Check Move AI Flee"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAIFleeStep : MoveAICheckStep
{
    protected override bool Check(BaseEvent baseEvent) =>
        Reacts(baseEvent, static settings => settings.flee.enabled, static (settings, user, target) => settings.flee.IsFlee(user, target));
}

[TarvEditorHelp("Check Move AI Hunting"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAIHuntingStep : MoveAICheckStep
{
    protected override bool Check(BaseEvent baseEvent) =>
        Reacts(baseEvent, static settings => settings.hunting.enabled, static (settings, user, target) => settings.hunting.IsHunting(user, target));
}

[TarvEditorHelp("Is Move AI Target"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAITargetStep : BaseEventCheckStep
{
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNodeDetails() => $"{userObject}: {targetObject}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var targets = targetObject.GetCombatant(baseEvent);
        return MoveAISteps.Find(userObject.GetCombatant(baseEvent)).Any(mover => targets.Exists(mover.IsTarget));
    }
}
