using System;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

public class GroupMenuPart : BaseMenuPart, IChoice, IChoiceSimple, IDragOrigin, IChoiceDrop
{
    public bool showActionBox = true;
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useActionTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] actionTitle = [];
    public ContentLayout actionContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts actionHeaderTexts = new();
    public GroupMenuItem[] menuItem = []; // TODO starts as: two items: `Change`, then `Remove`
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public AddBackButton? backButton;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts battleHeaderTexts = new();
    public LanguageInfoButton emptySlot = new("Empty");
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;
    public bool closeTypeBox;
    public AddBackButton? nonBattleBackButton;
    public bool useTitleNon;
    [TarvEditorArray(TarvDataType.Language)] public string[] titleNon = [];
    public HeaderTexts nonBattleHeaderTexts = new();
    public bool enableDrag;
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant old) => throw new NotImplementedException();

    public override void Close() => throw new NotImplementedException();

    public override void ResetSelection() => throw new NotImplementedException();

    public override bool ShowFirstDescription() => throw new NotImplementedException();

    public override bool FocusFirst() => throw new NotImplementedException();

    public override bool IsFocused() => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();

    public void ChoiceDropped(int index, GUIBox box, DragInfo drag) => throw new NotImplementedException();
}
