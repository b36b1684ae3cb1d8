using System;

namespace TarvFramework.Menu.Parts;

public class ResearchMenuPart : BaseMenuPart, IChoice, IChoiceSimple, ITabChoice
{
    public bool closeAfterStart;
    public bool closeAfterStop;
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
    [TarvEditorInfo(TarvDataType.ResearchType)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    public int nextTypeKey;
    public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;
    public bool showEmptyTypes;
    public MenuBoxDisplay displayTree = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton? typeBackButton;
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();
    public MenuBoxDisplay displayItems = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showTreePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int treePortraitTypeID;
    public ContentSorter treeSorter = new();
    public AddBackButton? treeBackButton;
    public bool useTitleTree;
    [TarvEditorArray(TarvDataType.Language)] public string[] titleTree = [];
    public bool useNewTreeContentLayout;
    public ContentLayout treeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTreeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts treeHeaderTexts = new();
    public MenuBoxDisplay displayDetails = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;
    public bool itemCloseTypeBox;
    public bool showItemPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    public ContentSorter itemSorter = new();
    public bool addResearchable = true;
    public bool addNotResearchableLimit;
    public bool addNotResearchableCosts;
    public bool addNotResearchableRequirements;
    public bool addInResearch = true;
    public bool addComplete;
    public AddBackButton? itemBackButton;
    public bool useTitleItem;
    [TarvEditorArray(TarvDataType.Language)] public string[] titleItem = [];
    public bool useNewItemContentLayout;
    public HeaderTexts itemHeaderTexts = new();
    public ContentLayout itemContentLayout = new();
    public ContentLayout? newItemContentLayout;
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
    public bool showDetails;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID4;
    public bool detailsCloseTypeBox;
    public bool detailsCloseTreeBox;
    public bool detailsShowAllButtons;
    public bool detailsCancelFirst;
    public bool showDetailsPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int detailsPortraitTypeID;
    public AddBackButton? detailsBackButton;
    public bool useTitleDetails;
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

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant old) => throw new NotImplementedException();

    public override void Close() => throw new NotImplementedException();

    public override void ResetSelection() => throw new NotImplementedException();

    public override bool ShowFirstDescription() => throw new NotImplementedException();

    public override bool FocusFirst() => throw new NotImplementedException();

    public override bool IsFocused() => throw new NotImplementedException();

    public override void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();

    public void TabChanged(int index, GUIBox box) => throw new NotImplementedException();
}
