/*
 * Defines the event steps that add, remove, check and count bestiary entries; each keeps its
 * settings in public fields and gets the running event through Execute.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add To Bestiary")]
public class AddToBestiaryStep : BaseEventStep
{
    public bool complete;
    public bool ignoreNotScanable;
    public bool ignoreNoEntry;
    public bool useObject;
    /// <summary>
    /// Null in a new step, while useObject starts as false; test for null before calling its
    /// methods.
    /// </summary>
    public BestiaryLearnSetting? entry;
    public bool currentArea = true;
    /// <summary>
    /// Empty in a new step, which starts with currentArea on. BestiaryLearnSetting.Add takes a
    /// List&lt;int&gt;, so this array needs converting before it is passed there.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Area)] public int[] areaID = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove From Bestiary")]
public class RemoveFromBestiaryStep : BaseEventStep
{
    public bool useObject;
    public BestiaryLearnSetting? entry;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Bestiary")]
public class CheckBestiaryStep : BaseEventStep
{
    public bool isComplete;
    public bool useObject;
    public BestiaryLearnSetting? entry;
    public bool allCombatants;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Bestiary Count")]
public class CheckBestiaryCountStep : BaseEventStep
{
    public VariableValueCheck check;
    public EventFloat value = new();
    /// <summary>
    /// Null in a new step, whereas value starts with an instance.
    /// </summary>
    public EventFloat? value2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Bestiary Count To Variable")]
public class BestiaryCountToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    /// <summary>
    /// Starts as true, unlike the flags of the same name in the steps above, though fromObject
    /// starts as null.
    /// </summary>
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
