using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>
/// Keeps track of all open menu screens and shops, and of the screen that opens when the others have closed.
/// </summary>
public class MenuHandler
{
    private static readonly PerWorld<MenuHandler> instance = new();

    /// <summary>
    /// The screens that are open or still closing. While menus are blocked, only these screens are
    /// updated, so that no key can open another one.
    /// </summary>
    private readonly List<MenuScreen> calledScreens = [];

    /// <summary>
    /// The screens that are updated in this frame: a separate list, since screens can leave <see cref="calledScreens"/> during the update.
    /// </summary>
    private readonly List<MenuScreen> ticked = [];
    private readonly List<ShopScreen> calledShops = [];

    /// <summary>The dialogues that wait for an answer.</summary>
    internal HashSet<AnswerBox> Dialogues { get; } = [];

    /// <summary>
    /// How many new entries the player has seen in menus so far. Each menu part compares this number with an earlier one, to
    /// notice that it still marks some of these entries as new.
    /// </summary>
    internal int SeenEntries { get; set; }

    /// <summary>The screen that opens when all others have closed; null if none is waiting.</summary>
    private MenuScreen? callAfterClose;

    // The background pictures: one set for all screens, one for all shops, and one for all dialogues for saving.
    private readonly Background menuBackground = new(static () => Tarv.MenuSettings.generalMenuBG);
    private readonly Background shopBackground = new(static () => Tarv.MenuSettings.generalShopBG);
    private readonly Background saveBackground = new(static () => Tarv.MenuSettings.generalSaveBG);
    private int openSaveMenus;

    private MenuHandler()
    {
        instance.Value = this;
        TarvCore.Instance.Join(Turn.Menu, Tick);
    }

    public static MenuHandler Instance => instance.Value ?? new MenuHandler();

    public bool AnyMenu => calledScreens.Count > 0;
    public bool CallMenuAfterClose => callAfterClose != null;
    public bool AnyShop => calledShops.Count > 0;

    public void Tick()
    {
        if (!Tarv.Game.Running)
            return;
        Tarv.Game.TellWhatIsNew();
        // The screen that was opened last comes first, because a key that several screens use should close that one.
        ticked.Clear();
        ticked.AddRange(calledScreens);
        ticked.Reverse();
        // Closed screens are updated too, because they wait for the keys that open them. While menus
        // are blocked, only open screens are updated.
        if (!Tarv.Control.MenuBlocked)
            foreach (var screen in Tarv.MenuScreens.data)
                if (!calledScreens.Contains(screen))
                    ticked.Add(screen);
        var isCancelling = IsCancelling;
        foreach (var screen in ticked)
            if (screen.Ticks && (!isCancelling || screen.IsFocused()))
                screen.Tick();
        for (var i = calledShops.Count - 1; i >= 0; i--)
            calledShops[i].OpenWhenFree();
        OpenWaiting();
        if (!AnyMenu && !CallMenuAfterClose)
            CloseGeneralMenuBG();
    }

    /// <summary>
    /// Whether the player is going back with a key in this frame, either from the focused box or from a choice in battle. These read their keys
    /// after the screens. So until then, no other screen may use the press to open or close.
    /// </summary>
    internal static bool IsCancelling => IsLeavingBox || Tarv.Battle.IsCancelling;

    private static bool IsLeavingBox => Tarv.GUI.Focus is { Controlable: true, Content.ControlInterface: { } owner } box
        && (Tarv.InputKeys.IsPressed(box.Controls.cancelKeyID) && owner.CanCancel(box) || owner is ShopScreen { IsCloseKeyPressed: true });

    #region Screens

    public void AddScreen(MenuScreen screen)
    {
        if (!calledScreens.Contains(screen))
            calledScreens.Add(screen);
    }

    public void RemoveScreen(MenuScreen screen)
    {
        calledScreens.Remove(screen);
        OpenWaiting();
    }

    /// <summary>
    /// Opens the screen that is waiting for all others to close. Does nothing while another screen is open,
    /// or while the player has to answer a question.
    /// </summary>
    private void OpenWaiting()
    {
        if (AnyMenu || Tarv.GUI.FocusBlocked || callAfterClose is not { } next)
            return;
        // callAfterClose is cleared only after the screen has opened. Until then, it keeps other screens from opening.
        next.Show();
        callAfterClose = null;
    }

    /// <summary>
    /// Returns whether the screen can open now. If other screens have to close first, this method closes them, and the screen opens
    /// automatically afterwards. If another screen is already waiting to open, this one won't open at all.
    /// </summary>
    public bool CheckSingleScreen(MenuScreen screen)
    {
        if (callAfterClose != null)
            return screen == callAfterClose;
        if (AnyMenu && screen.singleScreen || calledScreens is [{ singleScreen: true }])
        {
            callAfterClose = screen;
            CloseAll(true);
            return false;
        }
        screen.CloseScreensOpening();
        return true;
    }

    /// <summary>Returns whether the screen will open when all others have closed.</summary>
    internal bool IsWaiting(MenuScreen screen) => callAfterClose == screen;

    /// <param name="clear">Whether the player returns to the game, instead of to whatever has opened the screens.</param>
    public void CloseAll(bool clear)
    {
        foreach (var screen in calledScreens.ToArray())
        {
            if (clear)
                screen.Clear();
            screen.Close();
        }
    }

    /// <summary>
    /// Called when the game ends. Closes all menu screens, shops and dialogues immediately, without notifying whatever has opened them.
    /// </summary>
    public void Clear()
    {
        callAfterClose = null;
        foreach (var dialogue in Dialogues.ToArray())
            dialogue.Drop();
        Tarv.MainMenu.exitChoice.End();
        // If these dialogues stayed open, the player could overwrite a saved game with the title scene.
        Tarv.SaveGameMenu.savePoint.End();
        Tarv.SaveGameMenu.saveMenu.End();
        Tarv.SaveGameMenu.loadMenu.End();
        // Ends all screens, not only those in calledScreens. A screen whose opening event is still running isn't in that list yet.
        foreach (var screen in Tarv.MenuScreens.data)
        {
            if (World.Current.IsPlaying)
                screen.End();
            else
                screen.EditorClose();
            screen.Combatant = null;
        }
        calledScreens.Clear();
        foreach (var shop in calledShops.ToArray())
            shop.End();
        calledShops.Clear();
        CloseGeneralMenuBG();
    }

    public void AllClosedSelectionReset()
    {
        if (AnyMenu)
            return;
        foreach (var screen in Tarv.MenuScreens.data)
            screen.AllClosedResetSelections();
    }

    #endregion

    #region Shops

    public void AddShop(ShopScreen shop) => calledShops.Add(shop);

    public void RemoveShop(ShopScreen shop) => calledShops.Remove(shop);

    public void CloseShop(int shopID)
    {
        foreach (var shop in calledShops.ToArray())
            if (shop.Setting.ID == shopID)
                shop.Close();
    }

    public void CloseAllShops()
    {
        foreach (var shop in calledShops.ToArray())
            shop.Close();
    }

    #endregion

    #region General background pictures

    private sealed class Background(Func<BackgroundImage[]> images)
    {
        private GUIBox[]? boxes;

        public void Show() => boxes ??= Array.ConvertAll(images(), static image => image.Init());

        public void Close()
        {
            foreach (var box in boxes ?? [])
                box.InitOut();
            boxes = null;
        }
    }

    public void ShowGeneralMenuBG() => menuBackground.Show();

    public void CloseGeneralMenuBG() => menuBackground.Close();

    public void ShowGeneralShopBG() => shopBackground.Show();

    public void CloseGeneralShopBG() => shopBackground.Close();

    /// <summary>
    /// Shows the background pictures of the dialogues for saving. They stay until <see cref="CloseGeneralSaveBG"/> has been
    /// called as often as this method.
    /// </summary>
    public void ShowGeneralSaveBG()
    {
        openSaveMenus++;
        saveBackground.Show();
    }

    public void CloseGeneralSaveBG()
    {
        openSaveMenus = Math.Max(0, openSaveMenus - 1);
        if (openSaveMenus == 0)
            saveBackground.Close();
    }

    #endregion

    #region Users

    public void ChangeUser(Combatant? user, bool menus, bool shops)
    {
        if (menus)
            foreach (var screen in calledScreens.ToArray())
                screen.Combatant = user;
        if (shops && user != null)
            foreach (var shop in calledShops.ToArray())
                shop.User = user;
    }

    public bool IsMenuUser(Combatant combatant)
    {
        foreach (var screen in calledScreens)
            if (screen.Combatant == combatant)
                return true;
        return false;
    }

    public bool IsShopUser(Combatant combatant)
    {
        foreach (var shop in calledShops)
            if (shop.User == combatant)
                return true;
        return false;
    }

    public bool IsUser(Combatant user, Consider menus, Consider shops) =>
        (menus == Consider.Ignore || menus == Consider.Yes == IsMenuUser(user))
        && (shops == Consider.Ignore || shops == Consider.Yes == IsShopUser(user));

    #endregion
}
