using System;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Calls the method with the given name on all components of an object that have such a method.</summary>
[TarvNodeInfo("Function")]
public class MessageStep : PerObjectStep
{
    /// <summary>The name of the method that is called on the object's components.</summary>
    public string name = "";

    /// <summary>Whether to call the method on all descendants of the object, too.</summary>
    public bool broadcast;

    public bool addParameter;

    /// <summary>The value that is passed to the method; only with <see cref="addParameter"/>.</summary>
    public CallParameter? parameter;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override string GetNodeDetails() => name;

    public override void Execute(BaseEvent baseEvent)
    {
        if (name == "")
            baseEvent.StepFinished(next);
        else
            ForEach(baseEvent, onObject.GetObject(baseEvent), timeBetween, waitBetween, Send);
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

/// <summary>Base class of the steps that use a component or a class's static members, which are found by the class name.</summary>
public abstract class NamedComponentStep : PerObjectStep
{
    /// <param name="isSet">Whether the step's settings name the method or field to use. If not, the step does nothing.</param>
    protected void Act(BaseEvent baseEvent, bool isSet, bool isStatic, string className, EventObjectSetting objects, float timeBetween,
        bool waitBetween, Action<Component> act, Action actStatic)
    {
        if (isSet && !isStatic)
        {
            ForEach(baseEvent, objects.GetObject(baseEvent), timeBetween, waitBetween, thing =>
            {
                if (ComponentHelper.Get(thing, className).Alive() is { } component)
                    act(component);
            });
            return;
        }
        if (isSet)
            actStatic();
        baseEvent.StepFinished(next);
    }
}

/// <summary>Calls a method of one component on each object, or a static method.</summary>
[TarvNodeInfo("Function")]
public class CallFunctionStep : NamedComponentStep
{
    /// <summary>The name of the class that has the method: that of a component on the object, unless the method is static.</summary>
    public string name = "";

    /// <summary>Whether the called method is static. It needs no object then.</summary>
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public CallMethod method = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{If(method.functionName != "", $".{method.functionName}")}";

    public override void Execute(BaseEvent baseEvent) => Act(baseEvent, name != "" && method.functionName != "", isStatic, name,
        onObject, timeBetween, waitBetween, component => method.Call(component), () => method.CallStatic(name));
}

[TarvNodeInfo("Function")]
public class ChangeFieldsStep : NamedComponentStep
{
    /// <summary>The name of the class that has the fields: that of a component on the object, unless the fields are static.</summary>
    public string name = "";

    /// <summary>Whether the changed fields are static. They need no object then.</summary>
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public ChangeFields fields = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{fields}";

    public override void Execute(BaseEvent baseEvent) => Act(baseEvent, name != "" && fields.field.Length > 0, isStatic, name,
        onObject, timeBetween, waitBetween, fields.Change, () => fields.ChangeStatic(name));
}

[TarvNodeInfo("Function")]
public class CheckFieldsStep : BaseEventCheckStep
{
    /// <summary>The name of the class that has the fields: that of a component on the object, unless the fields are static.</summary>
    public string name = "";

    /// <summary>Whether the checked fields are static. They need no object then.</summary>
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public CheckFields fields = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{fields}";

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(name != "" && fields.field.Length > 0
        && (isStatic ? fields.CheckStatic(name) : onObject.HasComponent(baseEvent, name, fields.Check)) ? next : nextFail);
}

[TarvNodeInfo("Function")]
public class CheckFunctionStep : BaseEventCheckStep
{
    /// <summary>
    /// The name of the class that has the method. Unless the method is static, the object needs a component of this class.
    /// </summary>
    public string name = "";

    /// <summary>Whether the called method is static. It needs no object then.</summary>
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public CheckMethod method = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{If(method.functionName != "", $".{method.functionName}")}";

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(name != "" && method.functionName != ""
        && (isStatic ? method.CheckStatic(name) : onObject.HasComponent(baseEvent, name, method.Check)) ? next : nextFail);
}
