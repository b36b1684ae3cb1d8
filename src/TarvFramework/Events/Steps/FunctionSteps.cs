using System;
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

/// <summary>
/// Base class of the steps that use a component of each object, or static members of
/// a class. The step's settings contain the name of the class.
/// </summary>
public abstract class NamedComponentStep : PerObjectStep
{
    /// <summary>Carries out the step, and lets the event continue.</summary>
    /// <param name="isSet">Whether the step's settings name a class and a method or field. If not, the event only continues.</param>
    /// <param name="act">Called with the component of each object. Objects without such a component are skipped.</param>
    /// <param name="actStatic">Called once, instead of <paramref name="act"/>, if <paramref name="isStatic"/> is true.</param>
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

/// <summary>Calls a static method, or a method of a component of each object in <see cref="onObject"/>.</summary>
[TarvNodeInfo("Function")]
public class CallFunctionStep : NamedComponentStep
{
    /// <summary>
    /// The name of the class that has the method. Unless the method is static, the object needs a component of this class.
    /// </summary>
    public string name = "";

    /// <summary>Whether the method is static. If so, <see cref="onObject"/> isn't used.</summary>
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
    /// <summary>
    /// The name of the class that has the fields. Unless the fields are static, the object needs a component of this class.
    /// </summary>
    public string name = "";

    /// <summary>Whether the fields are static. If so, <see cref="onObject"/> isn't used.</summary>
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public ChangeFields fields = new();

    public override string GetNodeDetails() => $"{If(isStatic, "static ")}{name}{fields}";

    public override void Execute(BaseEvent baseEvent) => Act(baseEvent, name != "" && fields.field.Length > 0, isStatic, name,
        onObject, timeBetween, waitBetween, fields.Change, () => fields.ChangeStatic(name));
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
