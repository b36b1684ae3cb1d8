using System;

namespace TarvFramework.Menu.Parts;

public class QuestMenuPart : BaseMenuPart, IChoice, IChoiceSimple, ITabChoice
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.QuestType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.QuestType)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    public int nextTypeKey;
    public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;
    public bool showEmptyTypes;
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton? typeBackButton;
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showQuestPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int questPortraitTypeID;
    public ContentSorter contentSorter = new();
    public bool addInactive = true;
    public bool addActive = true;
    public bool addFinished = true;
    public bool addFailed = true;
    public AddBackButton? backButton;
    public bool useTitle;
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
    public bool closeTypeBox;
    public bool showInfoPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int infoPortraitTypeID;
    public bool useChoice;
    public AddBackButton? textBackButton;
    public ContentLayout textContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public LanguageInfoButton? activateButton;
    public LanguageInfoButton? inactivateButton;
    public bool ownLayout;
    public QuestLayout? layout;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: questTypes
    }

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant old) => throw new NotImplementedException();

    public override void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();

    public override void ResetSelection() => throw new NotImplementedException();

    public override bool ShowFirstDescription() => throw new NotImplementedException();

    public override bool FocusFirst() => throw new NotImplementedException();

    public override bool IsFocused() => throw new NotImplementedException();

    public override bool IsOpened => throw new NotImplementedException();

    public override bool Controlable => throw new NotImplementedException();

    public override bool IsClosed => throw new NotImplementedException();

    public override void Close() => throw new NotImplementedException();

    public override void CloseImmediate() => throw new NotImplementedException();

    public override bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public override bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public override bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public override bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public override bool Tick(GUIBox origin) => throw new NotImplementedException();

    public override bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public override bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public override void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public override void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public override void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public override void Closed(GUIBox origin) => throw new NotImplementedException();

    public override void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public override void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public override void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void TabChanged(int index, GUIBox box) => throw new NotImplementedException();
}
