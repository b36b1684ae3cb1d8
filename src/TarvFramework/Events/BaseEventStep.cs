using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// A step of an event, for example a message or a camera movement. When its work is done, the event continues with the next step.
/// </summary>
/// <remarks>
/// Many steps have the same fields. They are explained here, and in the steps themselves only if they differ:
/// <list type="bullet">
/// <item><c>usedObject</c>, <c>useObject</c>, <c>onObject</c>: the objects or combatants that the step acts on.</item>
/// <item><c>time</c>: how long the step's effect takes, in seconds.</item>
/// <item><c>wait</c>: whether the event waits until the step's effect has ended.</item>
/// <item><c>fade</c>: whether the change is gradual. Otherwise it happens immediately.</item>
/// <item><c>needed</c>: whether all of several conditions must be met, or only one.</item>
/// <item><c>value2</c>, <c>checkValue2</c> and the like: the upper end of the range; used only for checks of a range.</item>
/// <item><c>useSelectedData</c>: whether to use what earlier steps have stored under <c>selectedKey</c>, instead of what this step's other
/// fields choose.</item>
/// <item><c>useSubTypes</c>: whether the chosen type includes its subtypes.</item>
/// <item><c>showNotification</c>, <c>showConsole</c>: whether the player gets a message, on the screen and in the console.</item>
/// <item><c>origin</c>: whose variables are used. "Selected" means those of the things that the event has stored under <c>selectedKey</c>.
/// "Object" means those of the scene objects <c>fromObject</c> or <c>variableObject</c> if <c>useObject</c> is set, otherwise those stored
/// under <c>objectID</c>.</item>
/// <item><c>shareVariables</c>, <c>shareSelectedData</c>, <c>shareFoundObjects</c>: whether an event that the step calls can read and
/// change this event's variables, selected data or found objects. Otherwise the called event begins without any.</item>
/// </list>
/// </remarks>
[TarvEventStep(typeof(BaseEvent))]
public abstract class BaseEventStep : CoreEventStep
{
    /// <summary>
    /// Returns the name that a step's details show. This is the name of an event's object, such as "Actor 0",
    /// or the name of a combatant, such as "Swordsman".
    /// </summary>
    protected static string Named(bool isObject, EventObjectSetting? thing, int combatantID) =>
        isObject ? $"{thing}" : Tarv.Combatants.GetName(combatantID);

    /// <summary>
    /// Carries out the step and makes the event continue. Override it only if the event has to wait, or if the step has several exits. Each
    /// override must make the event continue exactly once: by calling <see cref="BaseEvent.StepFinished"/>, or by starting something that
    /// continues the event later, for example a dialogue.
    /// </summary>
    public virtual void Execute(BaseEvent baseEvent)
    {
        Run(baseEvent);
        baseEvent.StepFinished(GetNext(0));
    }

    /// <summary>Does the work of a step without any waiting. The event then continues at once, or ends if the step has no exit.</summary>
    protected virtual void Run(BaseEvent baseEvent) { }

    /// <summary>
    /// Called when the time that the step has requested with <see cref="BaseEvent.StartContinue(float, BaseEventStep)"/> is over.
    /// </summary>
    public virtual void Continue(BaseEvent baseEvent) { }

    /// <summary>
    /// Whether the step runs even while the event is being stopped. True for steps that clean up, for example by unblocking a key.
    /// </summary>
    public virtual bool ExecuteOnStop => false;
}

/// <summary>A step that checks a condition. It has one exit for success and one for failure.</summary>
public abstract class BaseEventCheckStep : BaseEventStep
{
    /// <summary>The index of the step that follows if the check fails; −1 ends the event.</summary>
    public int nextFail = -1;

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(Check(baseEvent) ? next : nextFail);

    /// <summary>
    /// Returns whether the check succeeds. Steps that have to wait for the result override <see cref="Execute"/> instead.
    /// </summary>
    protected virtual bool Check(BaseEvent baseEvent) =>
        throw new InvalidOperationException($"{GetType().Name} checks nothing. Override {nameof(Check)}, or {nameof(Execute)} if the event has to wait.");

    protected sealed override void Run(BaseEvent baseEvent) { }

    public override string GetNextName(int index) => index switch { 0 => "Success", 1 => "Failed", _ => "" };

    public override int GetNextCount() => 2;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref nextFail;
}

/// <summary>
/// A step that chooses one of several branches, each with its own exit. If it chooses no branch, the event continues at the exit "Failed".
/// </summary>
public abstract class ForkStep : BaseEventStep
{
    public abstract override void Execute(BaseEvent baseEvent);

    protected sealed override void Run(BaseEvent baseEvent) { }

    protected abstract int BranchCount { get; }

    /// <summary>
    /// Returns a reference to the index of the step that a branch leads to, so that editors can
    /// change this index. Branches are counted from 0.
    /// </summary>
    protected abstract ref int Branch(int index);

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"{index}";

    public override int GetNextCount() => 1 + BranchCount;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref Branch(index - 1);
}

public static class EventStepHelper
{
    /// <summary>
    /// Returns the classes of all steps that an editor offers for a type of event, each with its help text and its submenu in the editor.
    /// </summary>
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
