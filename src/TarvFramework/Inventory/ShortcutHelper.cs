using System;

namespace TarvFramework;

public class ShortcutHelper
{
    public bool IsInventoryShortcut(IShortcut shortcut) => throw new NotImplementedException();

    public bool CheckValidID(IShortcut shortcut) => throw new NotImplementedException();

    public bool IsHidden(IShortcut shortcut) => throw new NotImplementedException();

    public void TakeFromFaction(IShortcut shortcut, int ownerFactionID, int takerFactionID) => throw new NotImplementedException();
}
