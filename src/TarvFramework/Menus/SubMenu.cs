using System;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>What can be done with an entry of a list. Stored by number.</summary>
public enum SubMenuAction
{
    Use = 0, Give = 1, Remove = 2, Drop = 3, Back = 4, Cancel = 5, LevelUp = 6, AssignShortcut = 7, CraftingList = 8, None = 9,
}

/// <summary>Offers what can be done with the selected entry of a list.</summary>
public class SubMenu : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool onlyForUseable;

    /// <summary>What can't be done now is left out; else it is inactive.</summary>
    public bool onlyAvailable = true;
    public bool blockTooltips;
    public bool closeOutOfBoxClick;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage message = new();
    public SubMenuItem[] item = [new()];

    public bool CanUseSubMenu(IShortcut shortcut, BaseMenuPart parent) => throw new NotImplementedException();

    /// <returns>False when there is nothing to offer.</returns>
    public bool Show(IShortcut shortcut, BaseMenuPart parent, bool useAction) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>One action: a button of the sub menu, or an input key of the list.</summary>
public class SubMenuItem : BaseData
{
    public SubMenuAction type;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>How much is given, removed, dropped or put on the crafting list.</summary>
    public QuantityCall? quantity;

    /// <summary>Overrules the default dialogue for choosing who receives it.</summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;

    /// <summary>Overrules the default button.</summary>
    public bool ownContent;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = [];
    public CustomChoiceSkin customSkin = new();
    public AssignShortcutMenu? shortcutMenu;

    /// <summary>An action without key, dialogue and button of its own.</summary>
    public static SubMenuItem Create(SubMenuAction type) => new()
    {
        type = type,
        quantity = type is SubMenuAction.Give or SubMenuAction.Remove or SubMenuAction.Drop ? new() : null,
    };

    public bool CanUse(IShortcut shortcut, BaseMenuPart parent) => throw new NotImplementedException();

    /// <param name="subMenu">The one that the action was chosen in.</param>
    /// <returns>It is done; else the player is back in the list, or a dialogue has taken over.</returns>
    public bool Use(IShortcut shortcut, BaseMenuPart parent, SubMenu? subMenu, bool useAction) => throw new NotImplementedException();
}
