using System;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

/// <summary>The equipment of the screen's user, and what it could wear instead.</summary>
public class EquipmentMenuPart : BoxMenuPart, IChoiceDrop, IDragOrigin, IQuantityCallback
{
    public bool allTypes = true;
    public TypeSorter typeSorter = new();

    /// <summary>Without <see cref="allTypes"/>.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] availableTypeID = [];
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Parts that the user can't use now are listed too.</summary>
    public bool showEmptyTypes;

    /// <summary>Kept for stored data; the parts follow <see cref="showEquipPortraits"/>.</summary>
    public bool showTypePortraits;
    public AddBackButton typeBackButton = new();
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public TitleContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public TitleHeaderTexts partHeaderTexts = new();
    public LanguageInfoButton emptyButton = new("Empty");
    public bool enableDrag;

    /// <summary>Picked up by <see cref="clickCount"/> clicks, dropped by another.</summary>
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool enableEmptyPartTooltip;

    /// <summary>Dropping on a combatant gives the equipment to it instead of equipping it.</summary>
    public bool dropGive;
    public QuantityCall? giveQuantity;

    /// <summary>Dropping beside all combatants puts the equipment into the scene.</summary>
    public bool dropToWorld;
    public QuantityCall? dropQuantity;

    /// <summary>Without it, equipment changes only by dragging.</summary>
    public bool showEquipBox = true;
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showEquipPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int equipPortraitTypeID;

    /// <summary>What the user can't equip is listed too.</summary>
    public bool allEquipment;
    public ContentSorter contentSorter = new();
    public AddBackButton backButton = new();
    public AddUnequipButton unequipButton = new();

    /// <summary>Where both stand at the same end of the list.</summary>
    public bool unequipBeforeBack;
    public bool useTitle;

    /// <summary>"%n" stands for the part's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();

    // The same for the list of what can be equipped.
    public bool equipEnableDrag;
    public bool equipEnableClick;
    public int equipClickCount = 2;
    public bool equipEnableTooltip;
    public bool equipDropGive;
    public QuantityCall? equipGiveQuantity;
    public bool equipDropToWorld;
    public QuantityCall? equipDropQuantity;
    public bool useSubMenu;
    public SubMenu? subMenu;
    public bool displayLevelPoints;
    public HUDLevelPoints[] levelPointsElement = [];
    public bool displayLevelPointsList;
    public HUDLevelPoints[] levelPointsElementList = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        enableClick = data.Get("enableDoubleClick", enableClick);
        equipEnableClick = data.Get("equipEnableDoubleClick", equipEnableClick);
        if (!data.Contains<bool>("addBackType"))
            return;
        typeBackButton.DataUpgrade(data, "addBackType", "backFirstType");
        backButton.DataUpgrade(data, "addBack", "backFirst");
        unequipButton.DataUpgrade(data, "addUnequip", "unequipFirst");
    }

    public override bool OnScreenCombatant => throw new NotImplementedException();

    public override void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();

    public override void SubMenuClosed(bool canceled) => throw new NotImplementedException();

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();

    public void QuantityCallback(IShortcut shortcut, int quantity, QuantitySelectionMode mode) => throw new NotImplementedException();
}
