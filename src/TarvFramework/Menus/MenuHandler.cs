using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Knows the menu screens and shops that are open, and shows a single screen alone.</summary>
public class MenuHandler
{
    private static readonly PerWorld<MenuHandler> instance = new();

    /// <summary>From the end of a screen's opening to the end of its closing.</summary>
    private readonly List<MenuScreen> calledScreens = [];
    private readonly List<ShopScreen> calledShops = [];

    /// <summary>The single screen that opens when all others have closed.</summary>
    private MenuScreen? callAfterClose;

    // Registered first, since what it sets up already asks for it.
    private MenuHandler() => instance.Value = this;

    public static MenuHandler Instance => instance.Value ?? new MenuHandler();

    public bool AnyMenu => calledScreens.Count > 0;
    public bool CallMenuAfterClose => callAfterClose != null;
    public bool AnyShop => calledShops.Count > 0;

    public void Tick() => throw new NotImplementedException();

    public void AddScreen(MenuScreen screen) => calledScreens.Add(screen);

    public void RemoveScreen(MenuScreen screen)
    {
        calledScreens.Remove(screen);
        if (calledScreens.Count > 0 || callAfterClose is not { } next)
            return;
        next.Show();
        callAfterClose = null;
    }

    /// <summary>The screen may open now; else it may have to wait for others to close.</summary>
    public bool CheckSingleScreen(MenuScreen screen) => throw new NotImplementedException();

    /// <param name="clear">The screens return to nobody.</param>
    public void CloseAll(bool clear) => throw new NotImplementedException();

    /// <summary>Closes all screens at once.</summary>
    public void Clear()
    {
        if (AnyMenu || AnyShop)
            throw new NotImplementedException();
        callAfterClose = null;
    }

    public void AllClosedSelectionReset() => throw new NotImplementedException();

    public void AddShop(ShopScreen shop) => calledShops.Add(shop);

    public void RemoveShop(ShopScreen shop) => calledShops.Remove(shop);

    public void CloseShop(int shopID) => throw new NotImplementedException();

    public void CloseAllShops() => throw new NotImplementedException();

    public void ShowGeneralMenuBG() => throw new NotImplementedException();

    public void CloseGeneralMenuBG() => throw new NotImplementedException();

    public void ShowGeneralShopBG() => throw new NotImplementedException();

    public void CloseGeneralShopBG() => throw new NotImplementedException();

    /// <summary>Counted: every show needs its close.</summary>
    public void ShowGeneralSaveBG() => throw new NotImplementedException();

    public void CloseGeneralSaveBG() => throw new NotImplementedException();

    public void ChangeUser(Combatant? user, bool menus, bool shops) => throw new NotImplementedException();

    public bool IsMenuUser(Combatant combatant) => throw new NotImplementedException();

    public bool IsShopUser(Combatant combatant) => throw new NotImplementedException();

    public bool IsUser(Combatant user, Consider menus, Consider shops) =>
        (menus == Consider.Ignore || menus == Consider.Yes == IsMenuUser(user))
        && (shops == Consider.Ignore || shops == Consider.Yes == IsShopUser(user));
}
