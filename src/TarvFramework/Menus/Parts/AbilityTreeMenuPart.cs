namespace TarvFramework.Menu.Parts;

/// <summary>Where the screen's user learns abilities from its trees and levels them up.</summary>
public class AbilityTreeMenuPart : TypedMenuPart
{
    public bool closeAfter;

    /// <summary>Not to the screen or event that opened this one.</summary>
    public bool closeAfterNoReturn;
    public bool closeAfterAll;
    public bool allTypes = true;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.AbilityTree, noAutoAdd = true)] public int[] availableTypeID = [];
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
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showAbilityPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int abilityPortraitTypeID;
    public ContentSorter contentSorter = new();

    // Which abilities are listed.
    public bool addLearned = true;

    /// <summary>Learned ones that can level up now.</summary>
    public bool addLevelUp = true;
    public bool addLearnable = true;
    public bool addNotLearnable = true;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the tree's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool enableTooltip;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.LevelUpCost };
    public HeaderTexts headerTexts = new();

    /// <summary>Each state has its own layout.</summary>
    public bool useAdvancedLayout;
    public ContentLayout? learnableContentLayout;
    public ContentLayout? notLearnableContentLayout;
    public ContentLayout? learnedContentLayout;
    public ContentLayout? levelUpContentLayout;
    public bool displayLevelPoints;
    public HUDLevelPoints[] levelPointsElement = [];
    public bool showLearnQuestion;
    public ContentQuestionChoice? learnQuestion;
    public bool showLevelUpQuestion;
    public ContentQuestionChoice? levelUpQuestion;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
            backButton.DataUpgrade(data, "addBack", "backFirst");
    }
}
