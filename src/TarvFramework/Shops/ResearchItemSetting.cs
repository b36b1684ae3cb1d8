using System;
using Halden;

namespace TarvFramework;

/// <summary>When research is finished: at once, by events, or also by time.</summary>
public enum ResearchItemDuration { None = 0, Manual = 1, Time = 2 }

/// <summary>Something to research, and what it gives.</summary>
public class ResearchItemSetting : BaseData
{
    public ResearchItemType type;

    /// <summary>It can be researched so often.</summary>
    public bool limitResearchTimes = true;
    public int researchTimes = 1;
    public ResearchItemDuration duration;

    /// <summary>The progress that finishes it; seconds where it grows by time.</summary>
    public FloatValue? durationValue;
    public bool cancelable;
    public bool cancelRefundCosts;

    /// <summary>The next start goes on from there.</summary>
    public bool cancelKeepProgress;

    // What it gives: the one of its type.

    public AbilityResearchItem? ability;
    public StatusValueResearchItem? statusValue;
    public ItemResearchItem? item;
    public NoneResearchItem? none;
    public OverrideLanguageContent? overrideContent;
    public TypeImagePortrait[] portrait = [];
    public UserVariableOrigin finishVariableOrigin;
    public VariableSetter finishVariables = new();
    public LearnCost[] learnCost = [];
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

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    /// <summary>Names it by its place in the tree.</summary>
    public string GetIconTextCode(int treeID, int itemID) => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public bool CanResearch(Combatant combatant) => throw new NotImplementedException();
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
