namespace TarvFramework.Menu.Parts;

/// <summary>The enemies that the player has met, by area.</summary>
public class BestiaryAreaMenuPart : TypedMenuPart
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.AreaType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.AreaType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;
    public bool showEmptyTypes;
    public MenuBoxDisplay displayArea = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();

    /// <summary>How the boxes of the areas and of their entries go together.</summary>
    public MenuBoxDisplay displayBestiary = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showAreaPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int areaPortraitTypeID;
    public ContentSorter areaSorter = new();
    public AddBackButton areaBackButton = new();
    public bool useTitleArea;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleArea = [];
    public bool useNewAreaContentLayout;
    public ContentLayout areaContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newAreaContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts areaHeaderTexts = new();

    /// <summary>How the boxes of the entries and of the chosen one go together.</summary>
    public MenuBoxDisplay displayEntry = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;
    public bool bestiaryCloseTypeBox;
    public bool showBestiaryPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int bestiaryPortraitType;
    public ContentSorter bestiarySorter = new();
    public AddBackButton bestiaryBackButton = new();
    public bool useTitleBestiary;

    /// <summary>"%n" stands for the area's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleBestiary = [];
    public bool useNewEntryContentLayout;
    public ContentLayout entryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newEntryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID4;
    public bool entryCloseTypeBox;
    public bool entryCloseAreaBox;

    /// <summary>Turns the page, where the page keys say so.</summary>
    public bool showOkButton;

    /// <summary>Closes the entry.</summary>
    public bool showCancelButton;
    public bool showEntryPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int entryPortraitType;
    public BaseCombatantInformationDisplay entryInfo = new();
    public bool useEntryNavigationKeys;

    /// <summary>Another entry opens at the same page; else at its first.</summary>
    public bool entryNavigationKeepPage = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextEntryKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevEntryKey;
    public GUIBoxAudioType entryNavigationAudioType = GUIBoxAudioType.Cursor;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
        {
            areaBackButton.DataUpgrade(data, "addBackArea", "backFirstArea");
            bestiaryBackButton.DataUpgrade(data, "addBackBestiary", "backFirstBestiary");
        }
    }

    protected override TypeListSettings GetTypeSettings()
    {
        var settings = base.GetTypeSettings();
        settings.display = displayArea;
        return settings;
    }
}
