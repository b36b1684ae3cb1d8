/*
 * Declares event steps for move AIs, covering targets, waypoints, modes, start positions,
 * blocking, stopping and checks. The public fields hold each step's settings. Each class derives
 * directly from BaseEventStep and overrides Execute, which throws NotImplementedException before
 * it reads a setting or moves the event on to another step.
 */
using System;
using TarvFramework.AI.Steps;

namespace TarvFramework.Events.Steps;

public class SetMoveAITargetStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();
    /// <summary>
    /// Hunt is set explicitly, so a new step doesn't depend on which mode is the enum's zero value.
    /// </summary>
    public MoveAIMode moveAIMode = MoveAIMode.Hunt;
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SetMoveAIWaypointsStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();
    public bool clear;
    public bool randomOrder;
    /// <summary>
    /// Starts with one default entry, so the array is neither null nor empty in a new step.
    /// </summary>
    public EventObjectSetting[] waypoint = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeMoveAIModeStep : BaseEventStep
{
    public bool restore;
    public MoveAIUseMode useMode;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeMoveAIStep : BaseEventStep
{
    public bool restore;
    /// <summary>
    /// An ID from the MoveAI data type, not an index into the objects of usedObject.
    /// </summary>
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class MoveAIStartPositionModeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useCurrentPosition = true;
    /// <summary>
    /// Null in a new step, which fits useCurrentPosition starting as true. Code that reads it must
    /// allow for null.
    /// </summary>
    public EventVector3? position;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class BlockMoveAIStep : BaseEventStep
{
    public bool block;
    public bool useObject;
    /// <summary>
    /// Null in a new step, where useObject is false too.
    /// </summary>
    public EventObjectSetting? onObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class StopMoveAIStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();
    /// <summary>
    /// Starts as One, the same default as in CheckMoveAITargetStep.
    /// </summary>
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckMoveAITargetStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();
    public Needed needed = Needed.One;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// Declares no settings of its own, unlike CheckMoveAITargetStep; the same goes for the detection,
/// flee and hunting checks below.
/// </summary>
public class CheckMoveAICautionStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckMoveAIDetectionStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckMoveAIFleeStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckMoveAIHuntingStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
