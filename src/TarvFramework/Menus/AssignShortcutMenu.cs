using System.Collections.Generic;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>Offers the shortcut slots into which the player can put an item or ability.</summary>
public class AssignShortcutMenu : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Assigning what is already in the slot empties it.</summary>
    public bool remove2ndAssign;
    public AddBackButton backButton = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage message = new();

    /// <summary>The menu's entries, from top to bottom.</summary>
    public AssignShortcutMenuItem[] item = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    private readonly AnswerBox box = new();
    private readonly List<ChoiceContent?> buttons = [];

    /// <summary>The item of each button; −1 for the back button.</summary>
    private readonly List<int> actions = [];
    private (IShortcut Shortcut, BaseMenuPart Parent, SubMenu? SubMenu, bool UseAction)? request;

    /// <param name="subMenu">Returned to when nothing was chosen.</param>
    /// <returns>False when there is nothing to offer.</returns>
    public bool Show(IShortcut shortcut, BaseMenuPart parent, SubMenu? subMenu = null, bool useAction = false)
    {
        buttons.Clear();
        actions.Clear();
        for (var i = 0; i < item.Length; i++)
        {
            buttons.Add(contentLayout.GetChoiceContent(item[i].button));
            actions.Add(i);
        }
        backButton.AddButton(contentLayout, buttons, actions);
        if (buttons.Count == 0)
            return false;
        request = (shortcut, parent, subMenu, useAction);
        Show();
        return true;
    }

    public void Show()
    {
        if (request is { } shown)
            box.Open(this, guiBoxID, shown.Parent, message.GetMessage(out var title, shown.Shortcut), title, buttons);
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void ChoiceSelected(int index, GUIBox origin) => box.Choose(index, origin);

    public void Canceled(GUIBox origin) => box.Cancel(origin);

    public void Closed(GUIBox origin)
    {
        if (!box.HasClosed(origin, out var answer) || request is not { } ended)
            return;
        request = null;
        if (answer >= 0 && answer < actions.Count && actions[answer] >= 0)
            item[actions[answer]].Use(ended.Shortcut, remove2ndAssign, ended.Parent);
        else if (ended.SubMenu?.Show(ended.Shortcut, ended.Parent, ended.UseAction) != true)
            ended.Parent.SubMenuClosed(true);
    }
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

    /// <param name="remove2nd">Empties the slot when the same is there already.</param>
    public bool Use(IShortcut shortcut, bool remove2nd, BaseMenuPart parent)
    {
        if (parent.Screen?.Combatant is not { } user)
            return false;
        if (remove2nd && slot.IsShortcut(user, shortcut))
        {
            slot.SetShortcut(user, null);
            slot.AutoArrange(user);
        }
        else
            slot.SetShortcut(user, shortcut);
        return false;
    }
}
