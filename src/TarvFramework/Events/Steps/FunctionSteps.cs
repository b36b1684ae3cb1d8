using System;

namespace TarvFramework.Events.Steps;

/// <summary>Calls a method by name on all components of scene objects that have it.</summary>
[TarvNodeInfo("Function")]
public class MessageStep : PerObjectStep
{
    /// <summary>The method.</summary>
    public string name = "";

    /// <summary>Also on the components of all children.</summary>
    public bool broadcast;

    public bool addParameter;
    public CallParameter? parameter;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Calls a method of one component, or a static one.</summary>
[TarvNodeInfo("Function")]
public class CallFunctionStep : PerObjectStep
{
    /// <summary>The component's class, or the class of the static method.</summary>
    public string name = "";

    public bool isStatic;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public CallMethod method = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Function")]
public class ChangeFieldsStep : PerObjectStep
{
    /// <summary>The component's class, or the class of the static fields.</summary>
    public string name = "";

    public bool isStatic;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public ChangeFields fields = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Function")]
public class CheckFieldsStep : BaseEventCheckStep
{
    public string name = "";
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public CheckFields fields = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Function")]
public class CheckFunctionStep : BaseEventCheckStep
{
    public string name = "";
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public CheckMethod method = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
