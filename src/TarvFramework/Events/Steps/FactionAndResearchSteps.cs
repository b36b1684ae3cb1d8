using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Changes the sympathy that two factions have for each other.</summary>
[TarvEditorHelp("Change Faction Sympathy"), TarvNodeInfo("Combatant/Faction")]
public class ChangeFactionSympathyStep : BaseEventStep
{
    /// <summary>
    /// Whether to use the faction of the combatants in <see cref="usedObject"/> as the first faction, instead of
    /// <see cref="factionID"/>. If they belong to several factions, all of these are used.
    /// </summary>
    public bool useActor;

    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Faction), OldName("id2")] public int factionID;

    /// <summary>
    /// Whether to use the faction of the combatants in <see cref="usedObject2"/> as the second faction, instead of
    /// <see cref="factionID2"/>. If they belong to several factions, all of these are used.
    /// </summary>
    public bool useActor2;
    [OldName("id3")] public EventObjectSetting usedObject2 = new();
    [TarvEditorInfo(TarvDataType.Faction), OldName("id4")] public int factionID2;
    [TarvEditorHelp("Change By")] public EventFloat value = new();
    public SimpleOperator op;

    public override string GetNodeDetails() => $"{op} {value}";

    protected override void Run(BaseEvent baseEvent)
    {
        var others = Find(baseEvent, useActor2, usedObject2, factionID2);
        foreach (var one in Find(baseEvent, useActor, usedObject, factionID))
            foreach (var other in others)
                Tarv.Game.Faction.ChangeSympathy(one, other, value.GetValue(baseEvent), op);
    }

    private static int[] Find(BaseEvent baseEvent, bool useActor, EventObjectSetting members, int id) =>
        useActor ? [.. members.GetCombatant(baseEvent).Select(static member => member.Group.FactionID).Distinct()] : [id];
}

/// <summary>Checks how much sympathy the first faction has for the second one.</summary>
[TarvEditorHelp("Check Faction Sympathy"), TarvNodeInfo("Combatant/Faction", "Check/Combatant")]
public class CheckFactionSympathyStep : BaseEventCheckStep
{
    /// <summary>
    /// Whether to use the faction of the first combatant in <see cref="usedObject"/> as the first
    /// faction, instead of <see cref="factionID"/>.
    /// </summary>
    public bool useActor;
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Faction), OldName("id2")] public int factionID;

    /// <summary>
    /// Whether to use the faction of the first combatant in <see cref="usedObject2"/> as the second
    /// faction, instead of <see cref="factionID2"/>.
    /// </summary>
    public bool useActor2;
    [OldName("id3")] public EventObjectSetting usedObject2 = new();
    [TarvEditorInfo(TarvDataType.Faction), OldName("id4")] public int factionID2;
    public VariableValueCheck check;
    [TarvEditorHelp("Check Value")] public EventFloat value = new();
    public EventFloat? value2;

    public override string GetNodeDetails() => Comparison(check, value, value2);

    protected override bool Check(BaseEvent baseEvent)
    {
        var (one, other) = (Find(baseEvent, useActor, usedObject, factionID), Find(baseEvent, useActor2, usedObject2, factionID2));
        return one >= 0 && other >= 0 && ValueHelper.CheckVariableValue(
            Tarv.Game.Faction.GetSympathy(one, other), value.GetValue(baseEvent), value2?.GetValue(baseEvent) ?? 0, check);
    }

    private static int Find(BaseEvent baseEvent, bool useActor, EventObjectSetting members, int id) =>
        useActor ? members.GetFirstCombatant(baseEvent)?.Group.FactionID ?? -1 : id;
}

/// <summary>Moves the whole groups of the chosen combatants to another faction.</summary>
[TarvEditorHelp("Change Faction"), TarvNodeInfo("Combatant/Faction")]
public class ChangeFactionStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (combatant.Group.FactionID >= 0)
                combatant.Group.FactionID = factionID;
    }
}

[TarvEditorHelp("Check Faction"), TarvNodeInfo("Combatant/Faction", "Check/Combatant")]
public class CheckFactionStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    public override string GetNodeDetails() => Tarv.Factions.GetName(factionID);

    protected override bool Check(BaseEvent baseEvent) => usedObject.GetFirstCombatant(baseEvent)?.Group.FactionID == factionID;
}

[TarvEditorHelp("Add Research Tree"), TarvNodeInfo("Combatant/Research")]
public class AddResearchTreeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    /// <summary>
    /// Whether to add all research trees of the type <see cref="researchTypeID"/>, instead of only <see cref="researchTreeID"/>.
    /// </summary>
    [TarvEditorHelp("Use Research Type")] public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.ResearchType)] public int researchTypeID;
    [TarvEditorInfo(TarvDataType.ResearchTree)] public int researchTreeID;

    /// <summary>Whether to add a research tree even if the combatant already has it.</summary>
    [TarvEditorHelp("Allow Multiple Trees")] public bool multiAdd = true;

    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(useType ? Tarv.ResearchTypes.GetName(researchTypeID) : Tarv.ResearchTrees.GetName(researchTreeID))}{If(multiAdd, " (multi)")}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (useType)
                combatant.Research.AddType(researchTypeID, useSubTypes, multiAdd, showNotification, showConsole);
            else
                combatant.Research.AddTree(researchTreeID, multiAdd, showNotification, showConsole);
    }
}

[TarvEditorHelp("Remove Research Tree"), TarvNodeInfo("Combatant/Research")]
public class RemoveResearchTreeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    /// <summary>
    /// Whether to remove all research trees of the type <see cref="researchTypeID"/>, instead of only <see cref="researchTreeID"/>.
    /// </summary>
    public bool useType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.ResearchType)] public int researchTypeID;
    [TarvEditorInfo(TarvDataType.ResearchTree)] public int researchTreeID;

    /// <summary>
    /// Whether to remove all copies if a combatant has the same research tree several times. Otherwise only one is removed.
    /// </summary>
    [TarvEditorHelp("Remove All")] public bool removeAll = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(useType ? Tarv.ResearchTypes.GetName(researchTypeID) : Tarv.ResearchTrees.GetName(researchTreeID))}{If(removeAll, " (all)")}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (useType)
                combatant.Research.RemoveType(researchTypeID, useSubTypes, removeAll, showNotification, showConsole);
            else
                combatant.Research.RemoveTree(researchTreeID, removeAll, showNotification, showConsole);
    }
}

[TarvEditorHelp("Progress Research"), TarvNodeInfo("Combatant/Research")]
public class ProgressResearchStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public ResearchSelection scope;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.ResearchType)] public int researchTypeID;
    [TarvEditorInfo(TarvDataType.ResearchTree)] public int researchTreeID;

    /// <summary>The research item's index in its research tree.</summary>
    [TarvEditorInfo(TarvDataType.ResearchTree, idFieldName = nameof(researchTreeID))] public int researchItem;

    /// <summary>
    /// Limits the step to research items that advance only through events ("Manual") or
    /// with time ("Time"). With "None", there is no such limit.
    /// </summary>
    public ResearchItemDuration duration;

    /// <summary>Whether to make the chosen research items unresearched again, instead of adding <see cref="progress"/>.</summary>
    public bool resetProgress;

    /// <summary>
    /// How much progress is added to each chosen item that is being researched now. If time alone advances the research, this is a number
    /// of seconds. Not used if <see cref="resetProgress"/> is true.
    /// </summary>
    public EventFloat progress = new();

    public override string GetNodeDetails() =>
        $"{usedObject}: {Scope}{(resetProgress ? " Reset" : $" {progress}")}{If(duration != ResearchItemDuration.None, $" ({duration})")}";

    private string Scope => scope switch
    {
        ResearchSelection.ResearchType => Tarv.ResearchTypes.GetName(researchTypeID),
        ResearchSelection.ResearchTree => Tarv.ResearchTrees.GetName(researchTreeID),
        ResearchSelection.ResearchItem => Tarv.ResearchTrees.GetName(researchTreeID, researchItem),
        _ => $"{scope}",
    };

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
        {
            var amount = progress.GetValue(baseEvent);
            foreach (var item in Find(combatant.Research))
                if (resetProgress)
                    Reset(item);
                else
                    Advance(item, amount);
        }
    }

    private IEnumerable<ResearchItem> Find(ResearchHandler research) => scope switch
    {
        ResearchSelection.ResearchItem => research.GetItem(researchTreeID, researchItem),
        ResearchSelection.ResearchTree => ItemsOf(research.GetTree(researchTreeID)),
        ResearchSelection.ResearchType => ItemsOf(research.GetTreesByType(researchTypeID, useSubTypes)),
        _ => ItemsOf(research.GetAllTrees()),
    };

    private static IEnumerable<ResearchItem> ItemsOf(List<ResearchTree> trees) => trees.SelectMany(static tree => tree.GetItems());

    private void Advance(ResearchItem item, float amount)
    {
        switch (duration)
        {
            case ResearchItemDuration.Manual: item.ManualProgress(amount); break;
            case ResearchItemDuration.Time: item.TimeProgress(amount); break;
            default: item.Progress(amount); break;
        }
    }

    private void Reset(ResearchItem item)
    {
        switch (duration)
        {
            case ResearchItemDuration.Manual: item.ResetManualProgress(); break;
            case ResearchItemDuration.Time: item.ResetTimeProgress(); break;
            default: item.ResetProgress(); break;
        }
    }
}

/// <summary>Checks whether any of the combatants has a research item in one of the states that are selected below.</summary>
[TarvEditorHelp("Has Research"), TarvNodeInfo("Combatant/Research", "Check/Combatant")]
public class HasResearchStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();

    /// <summary>Whether to look for research items that the combatant could begin now.</summary>
    public bool addResearchable = true;

    /// <summary>Whether to look for research items that the combatant can't begin because too many others are being researched.</summary>
    public bool addNotResearchableLimit;

    /// <summary>Whether to look for research items whose costs the combatant can't pay.</summary>
    public bool addNotResearchableCosts;

    /// <summary>Whether the search includes research items whose requirements the combatant doesn't meet.</summary>
    public bool addNotResearchableRequirements;
    public bool addInResearch = true;
    public bool addComplete;

    /// <summary>Whether to look only in research trees whose type is listed in <see cref="researchTypeID"/>.</summary>
    public bool checkResearchType;
    [TarvEditorInfo(TarvDataType.ResearchType, noAutoAdd = true)] public int[]? researchTypeID;

    public override string GetNodeDetails() => $"{usedObject}";

    protected override bool Check(BaseEvent baseEvent) => usedObject.GetCombatant(baseEvent).Exists(combatant => Has(combatant.Research));

    private bool Has(ResearchHandler research)
    {
        var states = ResearchDisplayTypes.Of(
            addResearchable, addNotResearchableLimit, addNotResearchableCosts, addNotResearchableRequirements, addInResearch, addComplete);
        return checkResearchType ? Array.Exists(researchTypeID ?? [], type => research.HasType(false, type, states)) : research.HasType(checkParent: false, -1, states);
    }
}
