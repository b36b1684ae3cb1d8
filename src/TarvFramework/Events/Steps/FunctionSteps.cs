using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Calls a method on each object: every component that has a method called <see cref="name"/> runs it.</summary>
[TarvNodeInfo("Function")]
public class MessageStep : PerObjectStep
{
    /// <summary>The name of the method to call.</summary>
    public string name = "";

    /// <summary>Whether to also call the method on all descendants of each object.</summary>
    public bool broadcast;

    public bool addParameter;

    /// <summary>The value that is passed to the method; used only if <see cref="addParameter"/> is true.</summary>
    public CallParameter? parameter;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => name;

    public override void Execute(BaseEvent baseEvent)
    {
        if (name == "")
            baseEvent.StepFinished(next);
        else
            ForEach(baseEvent, onObject.GetObject(baseEvent), Send);
    }

    private void Send(WorldObject thing)
    {
        var value = addParameter ? parameter?.GetValue() : null;
        if (broadcast)
            thing.Broadcast(name, value);
        else
            thing.Send(name, value);
    }
}

/// <summary>Base class of the steps that use a component of each object, or static members of a class.</summary>
public abstract class NamedComponentStep : PerObjectStep
{
    /// <summary>The name of the class. Unless <see cref="isStatic"/> is true, the objects need a component of this class.</summary>
    public string name = "";

    /// <summary>Whether the method or fields are static. If so, <see cref="onObject"/> isn't used.</summary>
    public bool isStatic;
    public EventObjectSetting onObject = new();

    /// <summary>Whether the step's settings name a method or a field. If not, the event only continues.</summary>
    protected abstract bool IsSet { get; }

    public override void Execute(BaseEvent baseEvent)
    {
        if (name == "" || !IsSet)
            baseEvent.StepFinished(next);
        else if (isStatic)
        {
            ActStatic();
            baseEvent.StepFinished(next);
        }
        else
            ForEach(baseEvent, onObject.GetObject(baseEvent), thing =>
            {
                if (ComponentHelper.Get(thing, name).Alive() is { } component)
                    Act(component);
            });
    }

    protected abstract void Act(Component component);

    protected abstract void ActStatic();
}

/// <summary>Calls a static method, or a method of a component of each object.</summary>
[TarvNodeInfo("Function")]
public class CallFunctionStep : NamedComponentStep
{
    public CallMethod method = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{If(method.functionName != "", $".{method.functionName}")}";

    protected override bool IsSet => method.functionName != "";

    protected override void Act(Component component) => method.Call(component);

    protected override void ActStatic() => method.CallStatic(name);
}

[TarvNodeInfo("Function")]
public class ChangeFieldsStep : NamedComponentStep
{
    public ChangeFields fields = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{fields}";

    protected override bool IsSet => fields.field.Length > 0;

    protected override void Act(Component component) => fields.Change(component);

    protected override void ActStatic() => fields.ChangeStatic(name);
}

/// <summary>Checks the values of fields. If there are several objects, it is enough if one of them passes.</summary>
[TarvNodeInfo("Function")]
public class CheckFieldsStep : BaseEventCheckStep
{
    /// <summary>
    /// The name of the class that has the fields. Unless the fields are static, the object needs a component of this class.
    /// </summary>
    public string name = "";

    /// <summary>Whether the fields are static. If so, <see cref="onObject"/> isn't used.</summary>
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public CheckFields fields = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{fields}";

    protected override bool Check(BaseEvent baseEvent) => name != "" && fields.field.Length > 0
        && (isStatic ? fields.CheckStatic(name) : onObject.HasComponent(baseEvent, name, fields.Check));
}

/// <summary>Calls a method and checks what it returns. If there are several objects, it is enough if one of them passes.</summary>
[TarvNodeInfo("Function")]
public class CheckFunctionStep : BaseEventCheckStep
{
    /// <summary>
    /// The name of the class that has the method. If the method isn't static, this is the class of a component on
    /// the objects that <see cref="onObject"/> selects.
    /// </summary>
    public string name = "";

    /// <summary>Whether the method is static. If so, <see cref="onObject"/> isn't used.</summary>
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public CheckMethod method = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{If(method.functionName != "", $".{method.functionName}")}";

    protected override bool Check(BaseEvent baseEvent) => name != "" && method.functionName != ""
        && (isStatic ? method.CheckStatic(name) : onObject.HasComponent(baseEvent, name, method.Check));
}
