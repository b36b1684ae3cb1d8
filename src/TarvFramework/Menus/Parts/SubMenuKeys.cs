using System;

namespace TarvFramework.Menu.Parts;

/// <summary>The keys of a list that call its sub menu for the selected entry, or one of the actions at once.</summary>
/// <param name="menu">None where the part has none.</param>
/// <param name="animate">For what is used.</param>
internal readonly struct SubMenuKeys(SubMenu? menu, MenuBox list, BaseMenuPart part, bool animate)
{
    /// <summary>Accepting an entry calls the sub menu, whose key is the same.</summary>
    public bool IsAccept => menu?.keyID == list.Box!.Controls.acceptKeyID;

    public bool OpensFor(IShortcut entry) => IsAccept && menu!.CanUseSubMenu(entry, part);

    /// <returns>False when there is nothing to offer.</returns>
    public bool Open(IShortcut entry) => menu!.Show(entry, part, animate);

    /// <param name="isUsed">An action was carried out at once.</param>
    /// <returns>A key was pressed.</returns>
    public bool Take(IShortcut? entry, out bool isUsed)
    {
        isUsed = false;
        if (menu == null || entry == null)
            return false;
        if (Tarv.InputKeys.IsPressed(menu.keyID))
        {
            // The accept key would go on into the sub menu.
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
