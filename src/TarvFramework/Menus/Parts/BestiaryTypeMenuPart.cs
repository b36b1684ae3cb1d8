using System;

namespace TarvFramework.Menu.Parts;

public class BestiaryTypeMenuPart : BaseMenuPart, IChoice, IChoiceSimple, ITabChoice
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int[] availableTypeID = [];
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
    public bool showBestiaryPortrait;
    public int bestiaryPortraitType;
    public ContentSorter bestiarySorter = new();
    public AddBackButton? backButton;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewEntryContentLayout;
    public ContentLayout bestiaryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newEntryContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;
    public bool closeTypeBox;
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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: addBackType, backFirstType, addBack, backFirst
    }

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void ResetSelection() => throw new NotImplementedException();

    public override bool ShowFirstDescription() => throw new NotImplementedException();

    public override bool FocusFirst() => throw new NotImplementedException();

    public override bool IsFocused() => throw new NotImplementedException();

    public override bool IsOpened => throw new NotImplementedException();

    public override bool Controlable => throw new NotImplementedException();

    public override bool IsClosed => throw new NotImplementedException();

    public override void Close() => throw new NotImplementedException();

    public override void CloseImmediate() => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant old) => throw new NotImplementedException();

    public override bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public override bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void TabChanged(int index, GUIBox box) => throw new NotImplementedException();

    public override void Canceled(GUIBox origin) => throw new NotImplementedException();

    public override bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public override bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public override void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public override void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();
}
