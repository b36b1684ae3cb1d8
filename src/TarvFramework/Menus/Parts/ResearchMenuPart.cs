using System;

namespace TarvFramework.Menu.Parts;

/// <summary>What the screen's user can research.</summary>
public class ResearchMenuPart : TypedMenuPart
{
    public bool closeAfterStart;
    public bool closeAfterStop;

    /// <summary>Not to the screen or event that opened this one.</summary>
    public bool closeAfterNoReturn;
    public bool closeAfterAll;
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.ResearchType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.ResearchType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;
    public bool showEmptyTypes;
    public MenuBoxDisplay displayTree = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();

    /// <summary>How the boxes of the trees and of their items go together.</summary>
    public MenuBoxDisplay displayItems = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showTreePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int treePortraitTypeID;
    public ContentSorter treeSorter = new();
    public AddBackButton treeBackButton = new();
    public bool useTitleTree;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleTree = [];
    public bool useNewTreeContentLayout;
    public ContentLayout treeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTreeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts treeHeaderTexts = new();

    /// <summary>How the boxes of the items and of the chosen one go together.</summary>
    public MenuBoxDisplay displayDetails = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;
    public bool itemCloseTypeBox;
    public bool showItemPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    public ContentSorter itemSorter = new();

    // Which items are listed.
    public bool addResearchable = true;
    public bool addNotResearchableLimit;
    public bool addNotResearchableCosts;
    public bool addNotResearchableRequirements;
    public bool addInResearch = true;
    public bool addComplete;
    public AddBackButton itemBackButton = new();
    public bool useTitleItem;

    /// <summary>"%n" stands for the tree's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleItem = [];
    public bool useNewItemContentLayout;
    public HeaderTexts itemHeaderTexts = new();
    public ContentLayout itemContentLayout = new();
    public ContentLayout? newItemContentLayout;

    // Layouts for items in one state.
    public bool useResearchableLayout;
    public ContentLayout? itemResearchableContentLayout;
    public ContentLayout? newItemResearchableContentLayout;
    public bool useNotResearchableLimitLayout;
    public ContentLayout? itemNotResearchableLimitContentLayout;
    public ContentLayout? newItemNotResearchableLimitContentLayout;
    public bool useNotResearchableCostsLayout;
    public ContentLayout? itemNotResearchableCostsContentLayout;
    public ContentLayout? newItemNotResearchableCostsContentLayout;
    public bool useNotResearchableRequirementsLayout;
    public ContentLayout? itemNotResearchableRequirementsContentLayout;
    public ContentLayout? newItemNotResearchableRequirementsContentLayout;
    public bool useInResearchLayout;
    public ContentLayout? itemInResearchContentLayout;
    public ContentLayout? newItemInResearchContentLayout;
    public bool useCompleteLayout;
    public ContentLayout? itemCompleteContentLayout;
    public ContentLayout? newItemCompleteContentLayout;
    public bool itemExtendedDisplay;
    public HUDResearchItem[] itemHUDElement = [];

    /// <summary>Accepting an item shows it; else research starts or stops right there.</summary>
    public bool showDetails;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID4;
    public bool detailsCloseTypeBox;
    public bool detailsCloseTreeBox;

    /// <summary>Buttons that can't be used are shown too.</summary>
    public bool detailsShowAllButtons;
    public bool detailsCancelFirst;
    public bool showDetailsPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int detailsPortraitTypeID;
    public AddBackButton detailsBackButton = new();
    public bool useTitleDetails;

    /// <summary>"%n" stands for the item's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleDetails = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] detailsText = [];
    public ContentLayout detailsContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public LanguageInfoButton? startResearchButton;
    public LanguageInfoButton? cancelResearchButton;
    public bool detailsExtendedDisplay;
    public HUDResearchItem[] detailsHUDElement = [];
    public bool showStartQuestion;
    public ResearchItemQuestionChoice? startQuestion;
    public bool showCancelQuestion;
    public ResearchItemQuestionChoice? cancelQuestion;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
        {
            treeBackButton.DataUpgrade(data, "addBackTree", "backFirstTree");
            itemBackButton.DataUpgrade(data, "addBackItem", "backFirstItem");
            detailsBackButton.DataUpgrade(data, "addBackDetails", "backFirstDetails");
        }
    }

    protected override TypeListSettings GetTypeSettings()
    {
        var settings = base.GetTypeSettings();
        settings.display = displayTree;
        return settings;
    }

    public override void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();
}
