using System;
using System.Numerics;

namespace TarvFramework.Menu.Parts;

/// <summary>The player's group, where members enter and leave the battle group.</summary>
public class GroupMenuPart : BoxMenuPart, IChoiceDrop, IDragOrigin
{
    /// <summary>Without it the actions are reached by their keys alone.</summary>
    public bool showActionBox = true;

    /// <summary>How the boxes of the actions and of the battle group go together.</summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useActionTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] actionTitle = [];
    public ContentLayout actionContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts actionHeaderTexts = new();
    public GroupMenuItem[] menuItem = [new() { action = GroupMenuAction.Change }, new() { action = GroupMenuAction.Remove }];

    /// <summary>How the boxes of the battle group and of the others go together.</summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>"%n" stands for the action's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts battleHeaderTexts = new();
    public LanguageInfoButton emptySlot = new("Empty");
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>The action box closes when the others are shown.</summary>
    public bool closeTypeBox;
    public AddBackButton nonBattleBackButton = new();
    public bool useTitleNon;

    /// <summary>"%n" stands for the action's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] titleNon = [];
    public HeaderTexts nonBattleHeaderTexts = new();
    public bool enableDrag;

    /// <summary>Picked up by <see cref="clickCount"/> clicks, dropped by another.</summary>
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.Contains<bool>("addBack"))
            return;
        backButton.DataUpgrade(data, "addBack", "backFirst");
        nonBattleBackButton.DataUpgrade(data, "addBackNon", "backFirstNon");
    }

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();
}
