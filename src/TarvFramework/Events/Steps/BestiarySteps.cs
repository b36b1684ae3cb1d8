using System;
using System.Collections.Generic;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add To Bestiary"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary")]
public class AddToBestiaryStep : BaseEventStep
{
    /// <summary>
    /// Whether the player learns everything about the combatant at once. Otherwise a missing entry is added, but left blank.
    /// </summary>
    public bool complete;

    /// <summary>
    /// Whether to complete the entry even for combatants who can't be scanned. Otherwise they get a blank
    /// entry. Used only if <see cref="complete"/> is true.
    /// </summary>
    public bool ignoreNotScanable;

    /// <summary>Whether to add even combatants whose settings exclude them from the bestiary.</summary>
    public bool ignoreNoEntry;

    /// <summary>Whether to add the combatants of <see cref="usedObject"/> to the bestiary, instead of <see cref="entry"/>.</summary>
    public bool useObject;

    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();

    /// <summary>
    /// Whether the combatant counts as met in the player's current area. Otherwise the combatant
    /// counts as met in the areas <see cref="areaID"/>.
    /// </summary>
    public bool currentArea = true;
    [TarvEditorInfo(TarvDataType.Area, noAutoAdd = true)] public int[]? areaID;

    public override string GetNodeDetails() => $"{If(complete, "Complete: ")}{Named(useObject, usedObject, entry.combatantID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        List<int> areas = currentArea ? [Tarv.Game.AreaID] : [.. areaID ?? []];
        if (!useObject)
            entry.Add(complete, areas, ignoreNotScanable, ignoreNoEntry);
        else
            foreach (var combatant in usedObject?.GetCombatant(baseEvent) ?? [])
                if (complete)
                    Tarv.Game.Bestiary.SetComplete(combatant, areas, ignoreNotScanable, ignoreNoEntry);
                else
                    Tarv.Game.Bestiary.AddBlank(combatant, areas, ignoreNoEntry);
    }
}

[TarvEditorHelp("Remove From Bestiary"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary")]
public class RemoveFromBestiaryStep : BaseEventStep
{
    public bool useObject;
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();

    public override string GetNodeDetails() => Named(useObject, usedObject, entry.combatantID);

    protected override void Run(BaseEvent baseEvent)
    {
        if (!useObject)
            entry.Remove();
        else
            foreach (var combatant in usedObject?.GetCombatant(baseEvent) ?? [])
                Tarv.Game.Bestiary.Remove(combatant);
    }
}

[TarvEditorHelp("Check Bestiary"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary", "Check/Combatant")]
public class CheckBestiaryStep : BaseEventCheckStep
{
    /// <summary>
    /// Whether the player must know everything about the combatant. Otherwise it is enough if the
    /// bestiary has an entry about the combatant.
    /// </summary>
    public bool isComplete;
    public bool useObject;
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();

    /// <summary>Whether all combatants of <see cref="usedObject"/> must pass the check. Otherwise one is enough.</summary>
    public bool allCombatants;

    public override string GetNodeDetails() => $"{If(isComplete, "Complete: ")}{Named(useObject, usedObject, entry.combatantID)}";

    protected override bool Check(BaseEvent baseEvent)
    {
        if (!useObject)
            return isComplete ? entry.IsComplete() : entry.IsKnown();
        var combatants = usedObject?.GetCombatant(baseEvent) ?? [];
        var bestiary = Tarv.Game.Bestiary;
        Predicate<Combatant> passes = isComplete ? bestiary.IsComplete : bestiary.IsKnown;
        return allCombatants ? combatants.Count > 0 && combatants.TrueForAll(passes) : combatants.Exists(passes);
    }
}

[TarvEditorHelp("Check Bestiary Count"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary", "Check/Combatant")]
public class CheckBestiaryCountStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat value = new();
    public EventFloat? value2;

    public override string GetNodeDetails() => Comparison(check, value, value2);

    protected override bool Check(BaseEvent baseEvent) => ValueHelper.CheckVariableValue(
        Tarv.Game.Bestiary.Count, value.GetValue(baseEvent), value2?.GetValue(baseEvent) ?? 0, check);
}

[TarvEditorHelp("Bestiary Count To Variable"), TarvNodeInfo("Game/Bestiary", "Combatant/Bestiary", "Value/Variable")]
public class BestiaryCountToVariableStep : NumberToVariableStep
{
    public override string GetNodeDetails() => $"{origin}: {floatOperator} {key}";

    protected override float? GetNumber(BaseEvent baseEvent) => Tarv.Game.Bestiary.Count;
}
