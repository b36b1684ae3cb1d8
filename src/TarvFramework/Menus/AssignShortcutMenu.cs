using System.Collections.Generic;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>A dialogue in which the player chooses the shortcut slot for an item or an ability.</summary>
public class AssignShortcutMenu : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether assigning the same item or ability to the slot a second time empties the slot.</summary>
    public bool remove2ndAssign;
    public AddBackButton backButton = new();
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage message = new();

    /// <summary>The shortcut slots that the player can choose from, in the order of their buttons.</summary>
    public AssignShortcutMenuItem[] item = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    private readonly AnswerBox box = new();
    private readonly List<ChoiceContent?> buttons = [];

    /// <summary>The index in <see cref="item"/> that each button stands for; −1 for the back button.</summary>
    private readonly List<int> actions = [];
    private (IShortcut Shortcut, BaseMenuPart Parent, SubMenu? SubMenu, bool UseAction)? request;

    /// <param name="subMenu">The submenu that opens again if the player cancels; null to return to the menu part.</param>
    /// <param name="useAction">Whether <paramref name="subMenu"/>, when it opens again, uses items and abilities as actions of
    /// the battle. Otherwise they take effect immediately.</param>
    /// <returns>Whether the dialogue has opened. False if it has no buttons.</returns>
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

/// <summary>A menu entry with which the player puts the chosen ability or item into a certain shortcut slot.</summary>
public class AssignShortcutMenuItem : BaseData
{
    [OldInlineIf("isGroupShortcut")] public ShortcutSlot slot = new();
    public LanguageInfoButton button = new();

    /// <param name="remove2nd">Whether to empty the slot if it already contains the same item or ability.</param>
    /// <returns>Always false. Nothing depends on this value.</returns>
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
