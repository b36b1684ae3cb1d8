/*
 * Declares the settings of event steps that work with a class member by name, on a target
 * described by an EventObjectSetting. The message, call and change steps also carry a pair of
 * timing fields, which the two check steps lack. The classes derive directly from BaseEventStep,
 * so they inherit active and next but not nextFail.
 */
using System;

namespace TarvFramework.Events.Steps;

public class MessageStep : BaseEventStep
{
    public string name = "";
    public bool broadcast;
    public bool addParameter;
    /// <summary>
    /// Stays null until assigned, even if addParameter is true: the flag and the object are set
    /// independently.
    /// </summary>
    public CallParameter? parameter;
    public EventObjectSetting onObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CallFunctionStep : BaseEventStep
{
    public string name = "";
    public bool isStatic;
    /// <summary>
    /// Created anew for each step, so editing the target of one step doesn't change another's.
    /// </summary>
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public CallMethod method = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeFieldsStep : BaseEventStep
{
    public string name = "";
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public ChangeFields fields = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckFieldsStep : BaseEventStep
{
    public string name = "";
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public CheckFields fields = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckFunctionStep : BaseEventStep
{
    public string name = "";
    public bool isStatic;
    public EventObjectSetting onObject = new();
    public CheckMethod method = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
