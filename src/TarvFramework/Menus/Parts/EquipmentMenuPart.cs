using System;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

public class EquipmentMenuPart : BaseMenuPart, IChoiceDrop, IChoice, IChoiceSimple, IDragOrigin, IQuantityCallback
{
    public bool allTypes = true;
    public TypeSorter typeSorter = new();
    public int[] availableTypeID = []; // TODO which kind of data?
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showEmptyTypes;
    public bool showTypePortraits;
    public AddBackButton? typeBackButton;
    public bool useTypeTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] typeTitle = [];
    public TitleContentLayout typeContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public TitleHeaderTexts partHeaderTexts = new();
    public LanguageInfoButton emptyButton = new("Empty");
    public bool enableDrag;
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool enableEmptyPartTooltip;
    public bool dropGive;
    public QuantityCall? giveQuantity;
    public bool dropToWorld;
    public QuantityCall? dropQuantity;
    public bool showEquipBox = true;
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showEquipPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int equipPortraitTypeID;
    public bool allEquipment;
    public ContentSorter contentSorter = new();
    public AddBackButton? backButton;
    public AddUnequipButton? unequipButton;
    public bool unequipBeforeBack;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts headerTexts = new();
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
        // TODO older data: addBackType, backFirstType, addBack, backFirst, addUnequip, unequipFirst, emptyButton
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

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();
}
