using System;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

/// <summary>The abilities of the screen's user.</summary>
public class AbilityMenuPart : TypedMenuPart, IDragOrigin
{
    public bool closeAfter;

    /// <summary>Not to the screen or event that opened this one.</summary>
    public bool closeAfterNoReturn;
    public bool closeAfterAll;

    /// <summary>Abilities are used on the screen's user, without a choice of target.</summary>
    public bool useScreenCom;
    public bool animateUse = true;

    /// <summary>What accepting an ability does.</summary>
    public SubMenuAction defaultAction;
    public AssignShortcutMenu? shortcutMenu;
    public bool allTypes = true;
    public bool mergeSubTypes;
    public TypeSorter typeSorter = new();
    public bool setStartParentType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int startParentTypeID;
    public bool addAllTypeChoice;
    public bool allTypeChoiceFirst = true;
    public LanguageInfoButton? allTypeButton;
    [TarvEditorInfo(TarvDataType.AbilityType, noAutoAdd = true)] public int[] availableTypeID = [];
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
    public bool addAttacks;
    public bool addCounter;

    /// <summary>The ability of the user's class.</summary>
    public bool addClass;
    public bool addActive = true;
    public bool addPassive = true;
    public IncludeCheckType addTemporary;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the type's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool enableDrag;

    /// <summary>Picked up by <see cref="clickCount"/> clicks, dropped by another.</summary>
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool dragInactive;
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();

    /// <summary>Input keys change at which of its levels the selected ability is used.</summary>
    public bool allowLvlChange;
    [TarvEditorInfo(TarvDataType.InputKey)] public int increaseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int decreaseKey;
    public bool loopLevels;
    public bool useSubMenu;
    public SubMenu? subMenu;

    /// <summary>Only on abilities that can level up.</summary>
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

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();
}
