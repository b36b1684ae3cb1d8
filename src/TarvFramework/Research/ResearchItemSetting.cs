using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// How research advances: only by events (<see cref="Manual"/>), or by events and passing time
/// (<see cref="Time"/>). For <see cref="None"/>, it is done immediately.
/// </summary>
public enum ResearchItemDuration { None = 0, Manual = 1, Time = 2 }

/// <summary>A research item: something that can be researched, its costs and its reward.</summary>
public class ResearchItemSetting : BaseData
{
    /// <summary>
    /// What the research gives: an ability, a status value, an item or nothing. Research that gives nothing can still
    /// change variables, and be a requirement for other research.
    /// </summary>
    public ResearchItemType type;

    /// <summary>Whether the item can be researched only <see cref="researchTimes"/> times. Otherwise there is no limit.</summary>
    public bool limitResearchTimes = true;
    public int researchTimes = 1;

    /// <summary>How the research is completed: immediately, by events, or by passing time.</summary>
    public ResearchItemDuration duration;

    /// <summary>The progress at which the research is complete. For research that takes time, this is its duration in seconds.</summary>
    public FloatValue? durationValue;
    public bool cancelable;

    /// <summary>Whether the costs are paid back when the research is cancelled.</summary>
    public bool cancelRefundCosts;

    /// <summary>Whether cancelled research keeps its progress, so that it can be continued later.</summary>
    public bool cancelKeepProgress;

    // The reward of the research. Only the field that belongs to the research item's "type" is used.

    public AbilityResearchItem? ability;
    public StatusValueResearchItem? statusValue;
    public ItemResearchItem? item;
    public NoneResearchItem? none;
    public OverrideLanguageContent? overrideContent;
    [OldName("usePortrait")] public TypeImagePortrait[] portrait = [];

    /// <summary>The owner of the variables that the finished research changes: the game, the combatant, or both.</summary>
    public UserVariableOrigin finishVariableOrigin;

    /// <summary>Variables that change when the research is done.</summary>
    public VariableSetter finishVariables = new();

    /// <summary>The costs of the research, paid when it begins.</summary>
    public LearnCost[] learnCost = [];

    /// <summary>Requirements that the combatant must meet to begin the research.</summary>
    public SimpleCombatantRequirement learnRequirements = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("needed", out Needed needed) && data.GetFileArray("learnRequirement") is { } conditions)
            learnRequirements.ReadOlder(needed, conditions);
        if (data.Get("finishUserVariables", false))
            finishVariableOrigin = UserVariableOrigin.Object;
    }

    /// <summary>
    /// The reward of the research. The research item uses the reward's name, description and icon,
    /// unless <see cref="overrideContent"/> replaces them.
    /// </summary>
    private IContentSimple? Outcome => type switch
    {
        ResearchItemType.Ability => ability,
        ResearchItemType.StatusValue => statusValue,
        ResearchItemType.Item => item,
        _ => none,
    };

    public int ID => Outcome?.ID ?? -1;

    public int TypeID => (Outcome as IContent)?.TypeID ?? -1;

    public IContentSimple? GetTypeContent() => (Outcome as IContent)?.GetTypeContent();

    /// <summary>
    /// The texts and the icon that can replace those of the reward. Null if the research has no reward, since its
    /// texts and icon then come from <see cref="none"/>.
    /// </summary>
    private OverrideLanguageContent? Own => type == ResearchItemType.None ? null : overrideContent;

    public string GetName() => Own is { ownName: true } own ? own.name.Spoken() : Outcome?.GetName() ?? "";

    public string GetDescription() => Own is { ownDescription: true } own ? own.description.Spoken() : Outcome?.GetDescription() ?? "";

    /// <summary>Returns the text code that shows the research item's icon.</summary>
    public string GetIconTextCode(int treeID, int itemID) => type == ResearchItemType.None || Own is { ownIcon: true }
        ? $"{TextCode.ResearchItemIcon}{treeID}#{itemID}#" : Outcome?.GetIconTextCode() ?? "";

    public Texture? GetIcon() => Own is { ownIcon: true } own ? own.icon.Spoken()?.icon : Outcome?.GetIcon();

    public GuiContent GetContent()
    {
        var content = Outcome?.GetContent() ?? "";
        if (Own is { ownName: true })
            content = content with { Text = GetName() };
        return Own is { ownIcon: true } ? content with { Image = GetIcon() } : content;
    }

    public IPortrait? GetPortrait(int typeID) =>
        Array.Find(portrait, candidate => candidate.typeID == typeID) ?? (Outcome as ResearchOutcome)?.GetPortrait(typeID);

    public bool CheckCosts(Combatant? combatant) => combatant == null || learnCost.CanBePaid(combatant);

    public bool CheckRequirements(Combatant? combatant) => combatant != null && learnRequirements.Check(combatant);

    public bool CanResearch(Combatant? combatant) => CheckCosts(combatant) && CheckRequirements(combatant);

    public string GetCostString(Combatant? combatant) => combatant == null ? "" : learnCost.GetText(combatant);

    /// <summary>
    /// Called when the item has been researched. Changes the variables as
    /// <see cref="finishVariables"/> says, and gives the combatant the reward.
    /// </summary>
    public void ResearchFinished(Combatant combatant)
    {
        finishVariables.SetVariables(finishVariableOrigin, combatant);
        (Outcome as ResearchOutcome)?.ResearchFinished(combatant);
    }
}

/// <summary>Texts and an icon that can replace those of a research item's reward. Each is used only if its "own" flag is set.</summary>
public class OverrideLanguageContent : BaseData
{
    public bool ownName;
    [TarvEditorArray(TarvDataType.Language)] public string[] name = [];
    public bool ownDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];
    public bool ownIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[] icon = [];
}
