namespace TarvFramework.Menu.Parts;

/// <summary>The crafting recipes that the screen's user knows.</summary>
public class CraftingMenuPart : TypedMenuPart
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.CraftingType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.CraftingType, noAutoAdd = true)] public int[] availableTypeID = [];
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

    /// <summary>How the boxes of the recipes and of the chosen one go together.</summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showRecipePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int recipePortraitTypeID;
    public ContentSorter contentSorter = new();
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts recipeHeaderTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>The type box closes when a recipe is shown.</summary>
    public bool closeTypeBox;
    public bool showCreatePortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int createPortraitTypeID;

    /// <summary>Nothing can be crafted here.</summary>
    public bool infoOnly;

    /// <summary>Crafting has a button in the list; else the box's OK button does it.</summary>
    public bool useChoice;
    public AddBackButton textBackButton = new();
    public ContentLayout textContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public LanguageInfoButton? createButton;

    /// <summary>Overrules the recipes' own layouts.</summary>
    public bool ownLayout;
    public CraftingRecipeLayout? layout;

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
