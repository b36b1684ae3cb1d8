using System;

namespace TarvFramework.Menu.Parts;

public class CraftingListMenuPart : BaseMenuPart, IChoice, IChoiceSimple, IChoiceDrop
{
    public bool closeAfter;
    public bool closeAfterNoReturn;
    public bool closeAfterAll;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public CraftingListCreationType creationType;
    public bool consumeUnused;
    public bool onlyKnownRecipes;
    public bool receiveDrops;
    public QuantityCall? addQuantity;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    public CraftingListMenuItem[] button = [];

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant old) => throw new NotImplementedException();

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

    public void ChoiceDropped(int index, GUIBox box, DragInfo drag) => throw new NotImplementedException();
}
