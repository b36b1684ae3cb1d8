using System;
using Halden;

namespace TarvFramework;

public class ResearchTree : ISaveData, IContent, IContentSimple, IMarkNewContent
{
    public void Init() => throw new NotImplementedException();

    public ResearchItem? GetItem(int id) => throw new NotImplementedException();

    public bool IsComplete() => throw new NotImplementedException();

    public ResearchTreeSetting Setting => throw new NotImplementedException();

    public TarvHandler Handler => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public bool CanResearch => throw new NotImplementedException();

    public int ContainsItemState => throw new NotImplementedException();

    public void ResearchStarted(int count) => throw new NotImplementedException();

    public void ResearchCanceled(int count) => throw new NotImplementedException();

    public void ResearchFinished(int count) => throw new NotImplementedException();

    public bool IsNewContent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void UnmarkID(int id) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class ResearchItem
{
    public ResearchItemSetting Setting => throw new NotImplementedException();

    public ResearchTree ResearchTree => throw new NotImplementedException();

    public ResearchItemState State => throw new NotImplementedException();

    public int ResearchCount => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public bool CanResearch => throw new NotImplementedException();

    public bool CanCancel => throw new NotImplementedException();

    public void ResearchFinished(int count) => throw new NotImplementedException();

    public float Progress => throw new NotImplementedException();

    public bool IsNewContent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void UnmarkID(int id) => throw new NotImplementedException();
}

public class ResearchTreeSetting : BaseLanguageData
{
    [TarvEditorInfo(TarvDataType.ResearchType)] public int researchTypeID;
    public bool autoRemove;
    public bool removeShowNotification = true;
    public bool removeShowConsole = true;
    public bool limitResearch = true;
    public bool globalLimit = true;
    public int researchLimit = 1;
    public TypeImagePortrait[] portrait = [];
    public bool ownNotifications;
    public ResearchTreeNotification? researchTreeAdded;
    public ResearchTreeNotification? researchTreeRemoved;
    public ResearchItemNotification? researchStarted;
    public ResearchItemNotification? researchCanceled;
    public ResearchItemNotification? researchFinished;
    public bool ownConsoleTexts;
    public ConsoleTextLearning? consoleAddTree;
    public ConsoleTextLearning? consoleRemoveTree;
    public ConsoleTextResearchItem? consoleStartResearch;
    public ConsoleTextResearchItem? consoleCancelResearch;
    public ConsoleTextResearchItem? consoleFinishResearch;
    public ResearchItemSetting[] item = [];

    public ResearchTreeSetting() { }

    public ResearchTreeSetting(string name) : base(name) { }

    public void ShowResearchStarted(Combatant user, IShortcut item) => throw new NotImplementedException();
}

public class ResearchItemSetting : BaseData
{
    public ResearchItemType type;
    public bool limitResearchTimes = true;
    public int researchTimes = 1;
    public ResearchItemDuration duration;
    public FloatValue? durationValue;
    public bool cancelable;
    public bool cancelRefundCosts;
    public bool cancelKeepProgress;
    public Ability? ability;
    public int[] statusValue = [];
    public EventItemGain[] item = [];
    // TODO none: which type? outcome sub-definitions none
    public OverrideLanguageContent? overrideContent;
    public TypeImagePortrait[] portrait = [];
    public UserVariableOrigin finishVariableOrigin;
    public VariableSetter finishVariables = new();
    public LearnCost[] learnCost = [];
    public SimpleCombatantRequirement learnRequirements = new();
}

public enum ResearchDisplayType { Researchable = 0, LimitFail = 1, CostsFail = 2, RequirementsFail = 3, InResearch = 4, Complete = 5 }

public enum ResearchSelection { All = 0, ResearchType = 1, ResearchTree = 2, ResearchItem = 3 }

public enum ResearchItemDuration { None = 0, Manual = 1, Time = 2 }

public class ResearchTreesSettings(TarvProjectAsset project) : LanguageListSettings<ResearchTreeSetting>(project)
{
    public ResearchTreeSetting[] data = [new("None")];

    public override string FILENAME => "researchTrees";
    public override TarvDataType DataType => TarvDataType.ResearchTree;
    protected override ref ResearchTreeSetting[] Entries => ref data;
    protected override string Word => "ResearchTree";

    protected override ResearchTreeSetting NewEntry() => new("New");

    public override string[] GetPartNames(int index, bool addIndex) => throw new NotImplementedException();

    public float AttributeCount => throw new NotImplementedException();
}
