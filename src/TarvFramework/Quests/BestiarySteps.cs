/*
 * Declares the event steps that concern the bestiary, with their settings. Steps that check
 * something derive from BaseEventCheckStep, the others from BaseEventStep. The steps for entries
 * name their target either by an object's combatants or by a BestiaryLearnSetting, and useObject
 * decides between the two.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add To Bestiary"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary")]
public class AddToBestiaryStep : BaseEventStep
{
    public bool complete;
    /// <summary>
    /// BestiaryHandler.SetComplete has a parameter for this, but AddBlank takes only ignoreNoEntry.
    /// </summary>
    public bool ignoreNotScanable;
    public bool ignoreNoEntry;

    /// <summary>The combatants of <see cref="usedObject"/>, not <see cref="entry"/>.</summary>
    public bool useObject;

    /// <summary>
    /// Null until it is set, whereas entry exists from the start.
    /// </summary>
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();
    public bool currentArea = true;
    /// <summary>
    /// Null by default. The handler's methods take a List&lt;int&gt;, so the array can't be passed
    /// to them as it is.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Area, noAutoAdd = true)] public int[]? areaID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove From Bestiary"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary")]
public class RemoveFromBestiaryStep : BaseEventStep
{
    public bool useObject;
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Bestiary"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary", "Check/Combatant")]
public class CheckBestiaryStep : BaseEventCheckStep
{
    public bool isComplete;
    public bool useObject;
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();
    /// <summary>
    /// BestiaryHandler.IsKnown and IsComplete judge one combatant per call, so the results for
    /// several must be combined.
    /// </summary>
    public bool allCombatants;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Bestiary Count"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary", "Check/Combatant")]
public class CheckBestiaryCountStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat value = new();
    /// <summary>
    /// Null unless a second value is set; value is created with the step.
    /// </summary>
    public EventFloat? value2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Bestiary Count To Variable"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary", "Value/Variable")]
public class BestiaryCountToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    /// <summary>
    /// Starts as true, unlike in the steps above, although fromObject starts as null.
    /// </summary>
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
