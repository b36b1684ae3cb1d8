/*
 * Holds the project data of a submenu: a SubMenu has the settings of the box, and its item array
 * holds the entries, each with one SubMenuAction and its own key, button and skin settings.
 */
using System;

namespace TarvFramework;

public enum SubMenuAction
{
    /// <summary>
    /// Use is 0, so it is the type of a new SubMenuItem, whose field has no initializer; None is 9
    /// and must be set explicitly.
    /// </summary>
    Use = 0, Give = 1, Remove = 2, Drop = 3, Back = 4, Cancel = 5, LevelUp = 6, AssignShortcut = 7, CraftingList = 8, None = 9,
}

public class SubMenu : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool onlyForUseable;
    public bool onlyAvailable = true;
    public bool blockTooltips;
    public bool closeOutOfBoxClick;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage? message;
    /// <summary>
    /// Starts with one default item, so a new submenu has one entry of type Use.
    /// </summary>
    public SubMenuItem[] item = [new()];
}

public class SubMenuItem : BaseData
{
    public SubMenuAction type;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public QuantityCall? quantity;
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public bool ownContent;
    /// <summary>
    /// Empty in a new item, so check the length before indexing.
    /// </summary>
    public LanguageInfo[] button = [];
    public CustomChoiceSkin? customSkin;
    public AssignShortcutMenu? shortcutMenu;

    public bool CanUseSubMenu(IShortcut shortcut, BattleMenuItem parent) => throw new NotImplementedException();

    public bool Show(IShortcut shortcut, BattleMenuItem parent, bool useAction) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool Use(IShortcut shortcut, BattleMenuItem parent, SubMenu? subMenu, bool useAction) => throw new NotImplementedException();
}
