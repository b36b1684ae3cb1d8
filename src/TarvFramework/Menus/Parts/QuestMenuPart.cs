namespace TarvFramework.Menu.Parts;

/// <summary>The player's quests.</summary>
public class QuestMenuPart : TypedMenuPart
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.QuestType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.QuestType, noAutoAdd = true)] public int[] availableTypeID = [];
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

    /// <summary>How the boxes of the quests and of the chosen one's text go together.</summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showQuestPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int questPortraitTypeID;
    public ContentSorter contentSorter = new();

    // Which quests are listed.
    public bool addInactive = true;
    public bool addActive = true;
    public bool addFinished = true;
    public bool addFailed = true;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewQuestContentLayout;
    public HeaderTexts headerTexts = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newQuestContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool useInactiveLayout;
    public ContentLayout? inactiveContentLayout;
    public ContentLayout? newInactiveContentLayout;
    public bool useActiveLayout;
    public ContentLayout? activeContentLayout;
    public ContentLayout? newActiveContentLayout;
    public bool useFinishedLayout;
    public ContentLayout? finishedContentLayout;
    public ContentLayout? newFinishedContentLayout;
    public bool useFailedLayout;
    public ContentLayout? failedContentLayout;
    public ContentLayout? newFailedContentLayout;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>The type box closes when the quest's text is shown.</summary>
    public bool closeTypeBox;
    public bool showInfoPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int infoPortraitTypeID;

    /// <summary>The player can activate and inactivate the quest.</summary>
    public bool useChoice;
    public AddBackButton textBackButton = new();
    public ContentLayout textContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public LanguageInfoButton? activateButton;
    public LanguageInfoButton? inactivateButton;

    /// <summary>Overrules the quests' own layouts.</summary>
    public bool ownLayout;
    public QuestLayout? layout;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
        {
            backButton.DataUpgrade(data, "addBack", "backFirst");
            textBackButton.DataUpgrade(data, "addBackText", "backFirstText");
        }
    }
}
