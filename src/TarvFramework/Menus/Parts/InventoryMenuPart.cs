using System;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

public class InventoryMenuPart : BaseMenuPart, IChoiceDrop, IChoice, IChoiceSimple, ITabChoice, IDragOrigin
{
    public bool closeAfter;
    public bool closeAfterNoReturn;
    public bool closeAfterAll;
    public bool useScreenCom;
    public bool animateUse = true;
    public SubMenuAction defaultAction;
    public AssignShortcutMenu? shortcutMenu;
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.ItemType)] public int[] availableTypeID = [];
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
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showItemPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    public ContentSorter contentSorter = new();
    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public AddBackButton? backButton;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public bool enableDrag;
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool dragInactive;
    public bool dropGive;
    public QuantityCall? giveQuantity;
    public bool dropToWorld;
    public QuantityCall? dropQuantity;
    public HeaderTexts headerTexts = new();
    public bool useSubMenu;
    public SubMenu? subMenu;
    public bool displayLevelPoints;
    public HUDLevelPoints[] levelPointsElement = [];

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

    public override bool OnScreenCombatant => throw new NotImplementedException();

    public override void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();

    public override void SubMenuClosed(bool canceled) => throw new NotImplementedException();

    public void ChoiceDropped(int index, GUIBox box, DragInfo drag) => throw new NotImplementedException();

    public void TabChanged(int index, GUIBox box) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();
}
