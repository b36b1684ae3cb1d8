using System;

namespace TarvFramework.Menu.Parts;

/// <summary>The keys for the selected entry of a list: one opens the submenu, and others carry out its actions directly.</summary>
/// <param name="menu">The submenu; null if the part doesn't have one.</param>
/// <param name="animate">Whether the battle events of an ability or item are played when the player uses it,
/// either in the submenu or directly with a key.</param>
internal readonly struct SubMenuKeys(SubMenu? menu, MenuBox list, BaseMenuPart part, bool animate)
{
    /// <summary>Whether the accept key is also the key that opens the submenu.</summary>
    public bool IsAccept => menu?.keyID == list.Box!.Controls.acceptKeyID;

    /// <summary>Returns whether the accept key opens the submenu for this entry, instead of using the entry.</summary>
    public bool OpensFor(IShortcut entry) => IsAccept && menu!.CanUseSubMenu(entry, part);

    /// <returns>Whether the submenu was opened. False if it would be empty.</returns>
    public bool Open(IShortcut entry) => menu!.Show(entry, part, animate);

    /// <summary>Opens the submenu, or carries out one of its actions directly, if the player has pressed the key for this.</summary>
    /// <param name="isUsed">Whether an action of the submenu was carried out directly, without opening the submenu.</param>
    /// <returns>Whether one of the submenu's keys was pressed, even if it had no effect.</returns>
    public bool Take(IShortcut? entry, out bool isUsed)
    {
        isUsed = false;
        if (menu == null || entry == null)
            return false;
        if (Tarv.InputKeys.IsPressed(menu.keyID))
        {
            // Marks the press of the accept key as used. Otherwise the submenu would react to it too.
            if (IsAccept)
                Tarv.InputKeys.ResetInputAxes(list.Box!.settings.resetHaldenInput);
            Answer(menu.CanUseSubMenu(entry, part) && Open(entry));
            return true;
        }
        if (Array.Find(menu.item, static item => item.useKey && Tarv.InputKeys.IsPressed(item.keyID)) is not { } action)
            return false;
        isUsed = menu.CanUseSubMenu(entry, part) && action.Use(entry, part, null, animate);
        Answer(isUsed);
        return true;
    }

    private void Answer(bool isDone)
    {
        if (isDone)
            list.Box!.Audio.PlayAccept();
        else
            list.Box!.Audio.PlayFail();
    }
}
