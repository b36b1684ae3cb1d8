using System;

namespace TarvFramework.Menu.Parts;

public class BestiaryAreaMenuPart : BaseMenuPart, IChoice, IChoiceSimple, ITabChoice
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.AreaType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.AreaType)] public int[] availableTypeID = [];
    public bool useTypeKeys;
    public int nextTypeKey;
    public int prevTypeKey;
    public GUIBoxAudioType typeKeysAudioType = GUIBoxAudioType.Cursor;
    public MenuTypeDisplay typeDisplay = MenuTypeDisplay.GUIBox;
    public bool showEmptyTypes;
    public MenuBoxDisplay displayArea = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public AddBackButton? typeBackButton;
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public bool useNewTypeContentLayout;
    public ContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newTypeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts typeHeaderTexts = new();
    public MenuBoxDisplay displayBestiary = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showAreaPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int areaPortraitTypeID;
    public ContentSorter areaSorter = new();
    public AddBackButton? areaBackButton;
    public bool useTitleArea;
    [TarvEditorArray(TarvDataType.Language)] public string[] titleArea = [];
    public bool useNewAreaContentLayout;
    public ContentLayout areaContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newAreaContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts areaHeaderTexts = new();
    public MenuBoxDisplay displayEntry = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;
    public bool bestiaryCloseTypeBox;
    public bool showBestiaryPortrait;
    public int bestiaryPortraitType;
    public ContentSorter bestiarySorter = new();
    public AddBackButton? bestiaryBackButton;
    public bool useTitleBestiary;
    [TarvEditorArray(TarvDataType.Language)] public string[] titleBestiary = [];
    public bool useNewEntryContentLayout;
    public ContentLayout entryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newEntryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID4;
    public bool entryCloseTypeBox;
    public bool entryCloseAreaBox;
    public bool showOkButton;
    public bool showCancelButton;
    public bool showEntryPortrait;
    public int entryPortraitType;
    public BaseCombatantInformationDisplay entryInfo = new(); // TODO starts as: one page without title or status elements; page keys switched off
    public bool useEntryNavigationKeys;
    public bool entryNavigationKeepPage = true;
    public int nextEntryKey;
    public int prevEntryKey;
    public GUIBoxAudioType entryNavigationAudioType = GUIBoxAudioType.Cursor;

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant old) => throw new NotImplementedException();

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

    public override bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public override bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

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
