/*
 * Changes, checks, clears and branches on game variables, and compares plain numbers. The variable
 * steps share the settings origin, selectedKey, useObject, fromObject and objectID, which select
 * the stores to work on. Changing and clearing treat each selected store, checking needs all
 * objects to pass, and the fork stops at the first store that meets a condition. CompareStep is
 * separate: it gets its number from a subclass through GetNumber.
 */
using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvNodeInfo("Value/Variable")]
public class ChangeGameVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public VariableSetter change = new();

    public override string GetNodeDetails() => $"{origin}";

    protected override void Run(BaseEvent baseEvent)
    {
        // The whole change is applied once per store, so three selected stores are changed three
        // times in all, and none if nothing is selected.
        foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
            change.SetVariables(store);
    }
}

/// <summary>Checks whether variables meet a condition. If the variables of several objects are checked, every object has to meet it.</summary>
[TarvNodeInfo("Value/Variable")]
public class CheckGameVariableStep : BaseEventCheckStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public VariableCondition condition = new();

    public override string GetNodeDetails() => $"{origin}";

    protected override bool Check(BaseEvent baseEvent)
    {
        // Without objects to go through there is a single store to test, and the check fails if it
        // can't be found.
        if (origin != VariableOrigin.Object || !useObject)
            return baseEvent.GetStore(origin, selectedKey, null, objectID) is { } store && condition.CheckVariables(store);
        // Without fromObject the list is empty, which makes the check fail. Objects that are no
        // longer alive are left out and can't fail it.
        var objects = fromObject?.GetObject(baseEvent).FindAll(static thing => thing.IsAlive()) ?? [];
        // TrueForAll is true for an empty list, so both counts must be tested first. Stores are
        // fetched per object, so that one without any fails the check: with three objects, two
        // passing and one lacking stores, the result is false.
        return objects.Count > 0 && objects.TrueForAll(thing =>
            OriginStores.Of([thing]) is { Count: > 0 } stores && stores.TrueForAll(condition.CheckVariables));
    }
}

[TarvNodeInfo("Value/Variable")]
public class ClearGameVariablesStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";

    public override string GetNodeDetails() => $"{origin}";

    /// <summary>
    /// There is no key setting, so the step can't be limited to one variable of a store.
    /// </summary>
    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
            store.Clear();
    }
}

[TarvNodeInfo("Value/Variable")]
public class GameVariableForkStep : ForkStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    /// <summary>
    /// Order matters: within a store, the first matching entry wins.
    /// </summary>
    public CheckVariableNextNode[] condition = [new()];

    public override string GetNodeDetails() => $"{origin}: {key}";

    protected override int BranchCount => condition.Length;

    /// <summary>
    /// Returned by reference, so that the caller can reassign the link inside the entry. The index
    /// is that of the array, unlike in GetNextName.
    /// </summary>
    protected override ref int Branch(int index) => ref condition[index].next;

    /// <summary>
    /// Index 0 is the step's own next, so the conditions are shifted by one: index 2 shows
    /// condition[1], labelled "Condition 1".
    /// </summary>
    public override string GetNextName(int index) =>
        index == 0 ? "Failed" : $"Condition {index - 1}: {condition[index - 1].GetInfoText()}";

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(Choose(baseEvent)?.next ?? next);

    /// <summary>
    /// Finds the first variable store that meets the condition of a branch, and returns this branch.
    /// Returns null if no store meets any condition.
    /// </summary>
    private CheckVariableNextNode? Choose(BaseEvent baseEvent)
    {
        var name = key.GetValue();
        // Stores come before conditions: if the first store meets only condition 1 and the second
        // meets condition 0, condition 1 is chosen.
        foreach (var store in baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID))
            if (Array.Find(condition, branch => branch.Check(name, store)) is { } chosen)
                return chosen;
        return null;
    }
}

/// <summary>Base class of the steps that compare a number with one or two others.</summary>
public abstract class CompareStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    /// <summary>
    /// A null number fails before any comparison value is read. A missing checkValue2 counts as 0.
    /// </summary>
    protected override bool Check(BaseEvent baseEvent) => GetNumber(baseEvent) is { } number
        && ValueHelper.CheckVariableValue(number, checkValue.GetValue(baseEvent), checkValue2?.GetValue(baseEvent) ?? 0, check);

    /// <summary>Returns the number to check, or null to fail.</summary>
    protected abstract float? GetNumber(BaseEvent baseEvent);
}

[TarvNodeInfo("Value")]
public class CheckValueStep : CompareStep
{
    public EventFloat value = new();

    public override string GetNodeDetails() => $"{value} {Comparison(check, checkValue, checkValue2, " - ")}";

    protected override float? GetNumber(BaseEvent baseEvent) => value.GetValue(baseEvent);
}
