using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// One step of an event: it does its work and hands control on exactly once. It may stand in every kind of event unless a
/// mark of its own names the kinds.
/// </summary>
/// <remarks>
/// Fields that many steps have mean the same in all of them, so that only exceptions are told there:
/// <list type="bullet">
/// <item><c>usedObject</c>, <c>useObject</c>, <c>onObject</c>: whom the step acts on.</item>
/// <item><c>timeBetween</c>: seconds from one of them to the next. <c>waitBetween</c>: the event goes on after the last one;
/// otherwise at once, while the step does its work.</item>
/// <item><c>time</c>: seconds. <c>wait</c>: the event goes on when what the step has begun is over. <c>fade</c>: over a time
/// instead of at once.</item>
/// <item><c>needed</c>: whether all of several must pass, or one.</item>
/// <item><c>value2</c>, <c>checkValue2</c> and the like: the upper end of a check for a range; other checks ignore it.</item>
/// <item><c>useSelectedData</c>: what earlier steps have put under <c>selectedKey</c>, instead of the step's own choice.</item>
/// <item><c>useSubTypes</c>: the types below the chosen one count too.</item>
/// <item><c>showNotification</c>, <c>showConsole</c>: whether the player is told, on the screen and in the console.</item>
/// <item><c>origin</c>: whose variables are meant. For "Selected" those under <c>selectedKey</c>; for "Object" those of the
/// scene objects <c>fromObject</c> or <c>variableObject</c> if <c>useObject</c> is set, else those kept as <c>objectID</c>.</item>
/// <item><c>shareVariables</c>, <c>shareSelectedData</c>, <c>shareFoundObjects</c>: the called event works with this event's own,
/// and leaves its changes there; otherwise it begins with none.</item>
/// </list>
/// </remarks>
[TarvEventStep(typeof(BaseEvent))]
public abstract class BaseEventStep : CoreEventStep
{
    /// <summary>Without this the step does nothing, and the event goes on at its first exit.</summary>
    public bool active = true;

    /// <summary>The step that follows, by its place in the event; −1 ends the event.</summary>
    public int next = -1;

    public override string GetNodeName() => "";

    public override string GetNodeDetails() => "";

    /// <summary>Whom the details name: "Actor 0" or "Swordsman".</summary>
    protected static string Named(bool isObject, EventObjectSetting? thing, int combatantID) =>
        isObject ? $"{thing}" : Tarv.Combatants.GetName(combatantID);

    public override string GetNextName(int index) => "Next";

    public override int GetNextCount() => 1;

    public override int GetNext(int index) => next;

    public override void SetNext(int index, int next) => this.next = next;

    public override bool IsEnabled => active;

    /// <summary>
    /// Does the work, then hands on: at once with <see cref="BaseEvent.StepFinished"/>, by one of the event's waits, or by
    /// whatever tells the event later.
    /// </summary>
    public abstract void Execute(BaseEvent baseEvent);

    /// <summary>Called after the time for which <see cref="BaseEvent.StartContinue(float, BaseEventStep)"/> was asked.</summary>
    public virtual void Continue(BaseEvent baseEvent) { }

    /// <summary>Runs also while the event is being stopped, as is needed to take back what earlier steps raised.</summary>
    public virtual bool ExecuteOnStop => false;
}

/// <summary>A step with an exit for success and one for failure.</summary>
public abstract class BaseEventCheckStep : BaseEventStep
{
    /// <summary>The step that follows when the check fails, by its place in the event; −1 ends the event.</summary>
    public int nextFail = -1;

    public override string GetNextName(int index) => index switch { 0 => "Success", 1 => "Failed", _ => "" };

    public override int GetNextCount() => 2;

    public override int GetNext(int index) => index switch { 0 => next, 1 => nextFail, _ => -1 };

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index == 1)
            nextFail = next;
    }
}

/// <summary>A step with an exit for each of its branches. The first exit leads on when none of them is taken.</summary>
public abstract class ForkStep : BaseEventStep
{
    protected abstract int BranchCount { get; }

    /// <summary>Where a branch leads.</summary>
    protected abstract ref int Branch(int index);

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"{index}";

    public override int GetNextCount() => 1 + BranchCount;

    public override int GetNext(int index) => index == 0 ? next : index > 0 && index <= BranchCount ? Branch(index - 1) : -1;

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index > 0 && index <= BranchCount)
            Branch(index - 1) = next;
    }
}

public static class EventStepHelper
{
    /// <summary>The steps that an editor offers for a kind of event, with their help texts and places in its menu.</summary>
    public static Dictionary<Type, NodeInfo> GetSteps(Type eventType)
    {
        var steps = new Dictionary<Type, NodeInfo>();
        foreach (var type in ProgramCode.Assemblies().SelectMany(module => module.GetTypes()))
            if (type.Namespace == typeof(BaseEventStep).Namespace && type is { IsClass: true, IsAbstract: false }
                && type.GetCustomAttribute<TarvEventStepAttribute>()?.Available(eventType) == true)
                steps.TryAdd(type, new(type.GetCustomAttribute<TarvEditorHelpAttribute>()?.text ?? [],
                    type.GetCustomAttribute<TarvNodeInfoAttribute>()?.subMenu ?? []));
        return steps;
    }
}
