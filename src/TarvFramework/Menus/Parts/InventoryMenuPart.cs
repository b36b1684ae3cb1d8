using System;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

/// <summary>The inventory of the screen's user.</summary>
public class InventoryMenuPart : TypedMenuPart, IChoiceDrop, IDragOrigin
{
    public bool closeAfter;

    /// <summary>Not to the screen or event that opened this one.</summary>
    public bool closeAfterNoReturn;
    public bool closeAfterAll;

    /// <summary>Items are used on the screen's user, without a choice of target.</summary>
    public bool useScreenCom;
    public bool animateUse = true;

    /// <summary>What accepting an entry does.</summary>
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
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] availableTypeID = [];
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
    public bool showItemPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int itemPortraitTypeID;
    public ContentSorter contentSorter = new();
    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public bool enableDrag;

    /// <summary>Picked up by <see cref="clickCount"/> clicks, dropped by another.</summary>
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool dragInactive;

    /// <summary>Dropping on a combatant gives the entry to it instead of using it.</summary>
    public bool dropGive;
    public QuantityCall? giveQuantity;

    /// <summary>Dropping beside all combatants puts the entry into the scene.</summary>
    public bool dropToWorld;
    public QuantityCall? dropQuantity;
    public HeaderTexts headerTexts = new();
    public bool useSubMenu;
    public SubMenu? subMenu;

    /// <summary>Only on equipment.</summary>
    public bool displayLevelPoints;
    public HUDLevelPoints[] levelPointsElement = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (ReadOlderTypes(data, ref typeDisplay, typeBackButton))
            backButton.DataUpgrade(data, "addBack", "backFirst");
        enableClick = data.Get("enableDoubleClick", enableClick);
    }

    public override bool OnScreenCombatant => useScreenCom;

    public override void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();

    public override void SubMenuClosed(bool canceled) => throw new NotImplementedException();

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();
}
