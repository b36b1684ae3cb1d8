namespace TarvFramework.Menu.Parts;

/// <summary>The enemies that the player has met, by type.</summary>
public class BestiaryTypeMenuPart : TypedMenuPart
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.CombatantType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextTypeKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;
    public bool showEmptyTypes;
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();

    /// <summary>How the boxes of the entries and of the chosen one go together.</summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showBestiaryPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int bestiaryPortraitType;
    public ContentSorter bestiarySorter = new();
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewEntryContentLayout;
    public ContentLayout bestiaryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newEntryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>The type box closes when an entry is shown.</summary>
    public bool closeTypeBox;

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
            backButton.DataUpgrade(data, "addBack", "backFirst");
    }
}
