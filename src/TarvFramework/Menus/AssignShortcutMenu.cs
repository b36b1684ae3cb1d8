using System;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>Offers the shortcut slots into which the player can put an item or ability.</summary>
public class AssignShortcutMenu : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Assigning the same thing again empties the slot.</summary>
    public bool remove2ndAssign;
    public AddBackButton backButton = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage message = new();
    public AssignShortcutMenuItem[] item = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    /// <param name="subMenu">Returned to when nothing was chosen.</param>
    /// <returns>False when there is nothing to offer.</returns>
    public bool Show(IShortcut shortcut, BaseMenuPart parent, SubMenu? subMenu, bool useAction) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>One slot of the menu.</summary>
public class AssignShortcutMenuItem : BaseData
{
    public ShortcutSlot slot = new();
    public LanguageInfoButton button = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Contains<bool>("isGroupShortcut"))
            slot.SetData(data);
    }

    public bool Use(IShortcut shortcut, bool remove2nd, BaseMenuPart parent) => throw new NotImplementedException();
}
