namespace TarvFramework.Menu.Parts;

/// <summary>The logs that the player has learned.</summary>
public class LogMenuPart : TypedMenuPart
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.LogType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.LogType, noAutoAdd = true)] public int[] availableTypeID = [];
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

    /// <summary>How the boxes of the logs and of the chosen one's text go together.</summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showLogPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int logPortraitTypeID;
    public ContentSorter contentSorter = new();
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewLogsContentLayout;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newLogContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>The type box closes when the text is shown.</summary>
    public bool closeTypeBox;
    public bool showInfoPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int infoPortraitTypeID;
    public bool useTextTitle;

    /// <summary>"%n" stands for the log's title.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] textTitle = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
            backButton.DataUpgrade(data, "addBack", "backFirst");
    }
}
