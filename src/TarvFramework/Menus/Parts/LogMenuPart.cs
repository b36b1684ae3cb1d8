using System;

namespace TarvFramework.Menu.Parts;

public class LogMenuPart : BaseMenuPart, IChoice, IChoiceSimple, ITabChoice
{
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.LogType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.LogType)] public int[] availableTypeID = [];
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
    public bool showLogPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int logPortraitTypeID;
    public ContentSorter contentSorter = new();
    public AddBackButton? backButton;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewLogsContentLayout;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ContentLayout newLogContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;
    public bool closeTypeBox;
    public bool showInfoPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int infoPortraitTypeID;
    public bool useTextTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] textTitle = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: showTypeBox, mergeTypes, typeTabs, allTypeButton
    }

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant old) => throw new NotImplementedException();

    public override void Close() => throw new NotImplementedException();

    public override void ResetSelection() => throw new NotImplementedException();

    public override bool ShowFirstDescription() => throw new NotImplementedException();

    public override bool FocusFirst() => throw new NotImplementedException();

    public override bool IsOpened => throw new NotImplementedException();

    public void TabChanged(int index, GUIBox box) => throw new NotImplementedException();
}
