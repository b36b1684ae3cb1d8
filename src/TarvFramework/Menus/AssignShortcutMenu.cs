using System;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

public class AssignShortcutMenuItem : BaseData
{
    public ShortcutSlot? slot;
    public LanguageInfoButton? button;

    public bool Use(IShortcut shortcut, bool remove2nd, BaseMenuPart parent) => throw new NotImplementedException();
}

public class AssignShortcutMenu : BaseData, IChoice, IChoiceSimple
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool remove2ndAssign;
    public AddBackButton? backButton;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage? message;
    public AssignShortcutMenuItem[] item = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: isGroupShortcut, button, addBack, backFirst
    }

    public bool Show(IShortcut shortcut, BaseMenuPart parent, SubMenu subMenu, bool useAction) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
