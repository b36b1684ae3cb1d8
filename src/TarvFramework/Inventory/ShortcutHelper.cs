using System;

namespace TarvFramework;

public static class ShortcutHelper
{
    public static bool IsInventoryShortcut(IShortcut? shortcut) => throw new NotImplementedException();

    public static bool CheckValidID(IShortcut? shortcut) => throw new NotImplementedException();

    public static bool IsHidden(IShortcut? shortcut) => throw new NotImplementedException();

    public static void TakeFromFaction(IShortcut? shortcut, int ownerFactionID, int takerFactionID) => throw new NotImplementedException();
}
