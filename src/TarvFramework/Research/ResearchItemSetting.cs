using System;
using Halden;

namespace TarvFramework;

/// <summary>When research is finished: at once, by events, or also by time.</summary>
public enum ResearchItemDuration { None = 0, Manual = 1, Time = 2 }

/// <summary>Something to research, and what it gives.</summary>
public class ResearchItemSetting : BaseData
{
    /// <summary>Which of the four blocks below says what is gained; without one the item only changes variables and lets others follow.</summary>
    public ResearchItemType type;

    /// <summary>It can be researched only <see cref="researchTimes"/> times.</summary>
    public bool limitResearchTimes = true;
    public int researchTimes = 1;

    /// <summary>Whether research is done at once, by what events add, or with time.</summary>
    public ResearchItemDuration duration;

    /// <summary>How long research takes: seconds where it takes time, otherwise steps.</summary>
    public FloatValue? durationValue;
    public bool cancelable;

    /// <summary>Who cancels the research gets back what it cost.</summary>
    public bool cancelRefundCosts;

    /// <summary>Who cancels the research can later go on from there.</summary>
    public bool cancelKeepProgress;

    // What it gives: the one of its type.

    public AbilityResearchItem? ability;
    public StatusValueResearchItem? statusValue;
    public ItemResearchItem? item;
    public NoneResearchItem? none;
    public OverrideLanguageContent? overrideContent;
    public TypeImagePortrait[] portrait = [];

    /// <summary>Whose variables change when the research is done: those of the game or of the combatant.</summary>
    public UserVariableOrigin finishVariableOrigin;

    /// <summary>Variables that change when the research is done.</summary>
    public VariableSetter finishVariables = new();

    /// <summary>What the research costs, paid when it begins.</summary>
    public LearnCost[] learnCost = [];

    /// <summary>What the combatant must meet to begin the research.</summary>
    public SimpleCombatantRequirement learnRequirements = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("needed", out Needed needed) && data.GetFileArray("learnRequirement") is { } conditions)
            learnRequirements.ReadOlder(needed, conditions);
        if (data.Get("finishUserVariables", false))
            finishVariableOrigin = UserVariableOrigin.Object;
        OlderPortraits.Read(data, ref portrait);
    }

    /// <summary>What it looks like, without regard to <see cref="overrideContent"/>.</summary>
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

    /// <summary>What gives nothing has texts of its own already.</summary>
    private OverrideLanguageContent? Own => type == ResearchItemType.None ? null : overrideContent;

    public string GetName() => Own is { ownName: true } own ? own.name.Spoken() : Outcome?.GetName() ?? "";

    public string GetDescription() => Own is { ownDescription: true } own ? own.description.Spoken() : Outcome?.GetDescription() ?? "";

    /// <summary>Names it by its place in the tree when the icon is its own.</summary>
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

    /// <summary>Changes variables and gives what was researched.</summary>
    public void ResearchFinished(Combatant combatant)
    {
        finishVariables.SetVariables(finishVariableOrigin, combatant);
        (Outcome as ResearchOutcome)?.ResearchFinished(combatant);
    }
}

/// <summary>Texts and an icon that replace those of what is researched.</summary>
public class OverrideLanguageContent : BaseData
{
    public bool ownName;
    [TarvEditorArray(TarvDataType.Language)] public string[] name = [];
    public bool ownDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];
    public bool ownIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[] icon = [];
}
