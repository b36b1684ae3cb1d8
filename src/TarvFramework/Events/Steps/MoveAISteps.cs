using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Set Move AI Target"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class SetMoveAITargetStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();
    public MoveAIMode moveAIMode = MoveAIMode.Hunt;
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Move AI Waypoints"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class SetMoveAIWaypointsStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();
    public bool clear;
    public bool randomOrder;
    public EventObjectSetting[] waypoint = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Move AI Mode"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class ChangeMoveAIModeStep : BaseEventStep
{
    public bool restore;
    public MoveAIUseMode useMode;
    public EventObjectSetting usedObject = new();

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Move AI"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class ChangeMoveAIStep : BaseEventStep
{
    public bool restore;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;
    public EventObjectSetting usedObject = new();

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Move AI Start Position"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class MoveAIStartPositionModeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useCurrentPosition = true;
    public EventVector3? position;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Move AI"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class BlockMoveAIStep : BaseEventStep
{
    public bool block;

    /// <summary>Only that of <see cref="onObject"/>, not everybody's.</summary>
    public bool useObject;

    public EventObjectSetting? onObject;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Stop Move AI"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI")]
public class StopMoveAIStep : BaseEventStep
{
    public EventObjectSetting movingObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Move AI Caution"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAICautionStep : BaseEventCheckStep
{
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Move AI Detection"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAIDetectionStep : BaseEventCheckStep
{
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Move AI Flee"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAIFleeStep : BaseEventCheckStep
{
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Move AI Hunting"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAIHuntingStep : BaseEventCheckStep
{
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Move AI Target"), TarvNodeInfo("Movement/Move AI", "Combatant/Move AI", "Check/Movement")]
public class CheckMoveAITargetStep : BaseEventCheckStep
{
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
