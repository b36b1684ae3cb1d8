using Halden;

namespace TarvFramework.Events.Steps;

internal static class NamedComponents
{
    /// <param name="all">Whether to find all components of the class on the object and its children. Otherwise only
    /// one component of the object itself is found.</param>
    public static Component[] Find(WorldObject thing, string name, bool all) =>
        all ? ComponentHelper.GetAllInChildren(thing, name) ?? [] : ComponentHelper.Get(thing, name) is { } component ? [component] : [];
}

[TarvEditorHelp("Add Component"), TarvNodeInfo("Game Object/Component")]
public class AddComponentStep : PerObjectStep
{
    /// <summary>The name of the component's class.</summary>
    public string name = "";

    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => name;

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, name == "" ? [] : onObject.GetObject(baseEvent),
        thing => ComponentHelper.Add(thing, name));
}

[TarvEditorHelp("Remove Component"), TarvNodeInfo("Game Object/Component")]
public class RemoveComponentStep : PerObjectStep
{
    /// <summary>The name of the component's class.</summary>
    public string name = "";
    public EventObjectSetting onObject = new();

    /// <summary>
    /// Whether to remove all components of the class <see cref="name"/>, even from the object's
    /// children, instead of only one from the object itself.
    /// </summary>
    public bool allComponents;

    public override string GetNodeDetails() => If(name != "", $"{name}{If(allComponents, " (all)")}");

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, name == "" ? [] : onObject.GetObject(baseEvent), thing =>
    {
        foreach (var component in NamedComponents.Find(thing, name, allComponents))
            EngineObject.Destroy(component);
    });
}

[TarvEditorHelp("Enable Component"), TarvNodeInfo("Game Object/Component")]
public class EnableComponentStep : PerObjectStep
{
    /// <summary>The name of the component's class.</summary>
    public string name = "";
    public EventObjectSetting onObject = new();

    /// <summary>
    /// Whether to enable or disable all components of the class <see cref="name"/>, including those of the object's children. Otherwise
    /// the step changes only one component, on the object itself.
    /// </summary>
    public bool allComponents;
    public bool enable;

    public override string GetNodeDetails() => If(name != "", $"{(enable ? "Enable" : "Disable")} {name}{If(allComponents, " (all)")}");

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, name == "" ? [] : onObject.GetObject(baseEvent), thing =>
    {
        foreach (var component in NamedComponents.Find(thing, name, allComponents))
            ComponentHelper.EnableComponent(component, enable);
    });
}

[TarvEditorHelp("Emit Particles"), TarvNodeInfo("Game Object/Component")]
public class EmitParticlesStep : PerObjectStep
{
    /// <summary>Whether to start emitting particles. False stops the emission, but particles that are already flying stay.</summary>
    public bool emit;

    /// <summary>How long each object waits before its emission starts or stops, in seconds.</summary>
    public EventFloat time = new();

    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{(emit ? "Start" : "Stop")} after {time}s";

    public override void Execute(BaseEvent baseEvent)
    {
        var seconds = time.GetValue(baseEvent);
        ForEach(baseEvent, onObject.GetObject(baseEvent), thing =>
        {
            if (seconds > 0)
                ComponentHelper.EmitParticlesAfter(thing, emit, seconds);
            else
                ComponentHelper.EmitParticles(thing, emit);
        });
    }
}

/// <summary>
/// Makes a component depend on the controls of the player or the camera. While these controls are blocked, the component is disabled.
/// </summary>
[TarvEditorHelp("Add Control Component"), TarvNodeInfo("Game Object/Component", "Input")]
public class AddControlComponentStep : BaseEventStep
{
    /// <summary>The name of the component's class.</summary>
    public string name = "";
    [TarvEditorHelp("Blocked By")] public CustomControlType blockType;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{blockType}: {name} on {onObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var thing in onObject.GetObject(baseEvent))
            if (blockType == CustomControlType.Player)
                Tarv.Control.AddPlayerControl(ComponentHelper.Get(thing, name));
            else
                Tarv.Control.AddCameraControl(ComponentHelper.Get(thing, name));
    }
}

[TarvEditorHelp("Remove Control Component"), TarvNodeInfo("Game Object/Component", "Input")]
public class RemoveControlComponentStep : BaseEventStep
{
    /// <summary>The name of the component's class.</summary>
    public string name = "";
    [TarvEditorHelp("Blocked By")] public CustomControlType blockType;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{blockType}: {name} on {onObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var thing in onObject.GetObject(baseEvent))
            if (ComponentHelper.Get(thing, name) is not { } component)
                continue;
            else if (blockType == CustomControlType.Player)
                Tarv.Control.RemovePlayerControl(component);
            else
                Tarv.Control.RemoveCameraControl(component);
    }
}
