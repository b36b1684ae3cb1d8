using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Component"), TarvNodeInfo("Game Object/Component")]
public class AddComponentStep : PerObjectStep
{
    /// <summary>The component's class.</summary>
    public string name = "";

    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Component"), TarvNodeInfo("Game Object/Component")]
public class RemoveComponentStep : PerObjectStep
{
    public string name = "";
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>All of that class, on the children too.</summary>
    public bool allComponents;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Enable Component"), TarvNodeInfo("Game Object/Component")]
public class EnableComponentStep : PerObjectStep
{
    public string name = "";
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool allComponents;
    public bool enable;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Emit Particles"), TarvNodeInfo("Game Object/Component")]
public class EmitParticlesStep : PerObjectStep
{
    public bool emit;

    /// <summary>Seconds before it starts or stops.</summary>
    public EventFloat time = new();

    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>From now on a block of the player or the camera switches the component off.</summary>
[TarvEditorHelp("Add Control Component"), TarvNodeInfo("Game Object/Component", "Input")]
public class AddControlComponentStep : BaseEventStep
{
    public string name = "";
    public CustomControlType blockType;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Control Component"), TarvNodeInfo("Game Object/Component", "Input")]
public class RemoveControlComponentStep : BaseEventStep
{
    public string name = "";
    public CustomControlType blockType;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
