using System;
using System.Linq;
using Halden;
using TarvFramework.Shop;

namespace TarvFramework;

public enum ShopMode { Buy = 0, Sell = 1, Exit = 2 }

/// <summary>An open shop, where the player buys and sells. It exists until the last of its boxes has finished closing.</summary>
public partial class ShopScreen : IChoice, IDragOrigin, IQuantityCallback
{
    private readonly string shopSceneID;
    private readonly ShopBoxes boxes = new();
    private readonly ShopEffects effects;

    /// <summary>The object that has opened the shop. It is notified when the shop has closed.</summary>
    private IEventStarter? starter;
    private Combatant user;
    private ShopMode mode;
    private bool isOpened;

    /// <summary>The index of the selected button in the choice between buying and selling.</summary>
    private int currentBS;

    /// <summary>Whether the whole shop is closing.</summary>
    private bool closeFlag;

    /// <summary>
    /// Whether the lists of goods are closing, after which the player chooses again between buying, selling and leaving the shop.
    /// </summary>
    private bool closeItemSel;

    /// <param name="shopSceneID">The id under which the game remembers the stock; empty if the game shouldn't remember it.</param>
    /// <param name="factionID">The faction whose attitude to the player changes the prices; negative for none.</param>
    public ShopScreen(IEventStarter? starter, int shopID, string shopSceneID, int factionID)
    {
        (this.starter, this.shopSceneID, Setting) = (starter, shopSceneID, Tarv.Shops.Get(shopID));
        Layout = Tarv.ShopLayouts.Get(Setting.layoutID);
        user = Tarv.Game.ActiveGroup.Leader ?? throw new InvalidOperationException("The shop can't open: the player's group has no members. Add one to it first.");
        SetPriceModifiers(factionID);
        itemList = GetStock();
        effects = new(Setting, Layout, starter.Alive()?.StarterObject);
        Tarv.Menu.AddShop(this);
        OpenWhenFree();
    }

    /// <summary>
    /// Called every frame. Opens the shop as soon as no question holds the focus, since the player couldn't use both at once.
    /// </summary>
    internal void OpenWhenFree()
    {
        if (isOpened || Tarv.GUI.FocusBlocked)
            return;
        isOpened = true;
        boxes.InPause = Setting.pauseGame || Tarv.Game.Paused;
        effects.Begin();
        Show();
    }

    public ShopSetting Setting { get; }

    public ShopLayout Layout { get; }

    /// <summary>The member of the player's group who pays, sells and learns.</summary>
    public Combatant User
    {
        get => user;
        set
        {
            if (user == value)
                return;
            user = value;
            Refresh();
        }
    }

    /// <summary>Whether the shop also works while the game is paused.</summary>
    internal bool InPause => boxes.InPause;

    /// <summary>Whether the shop is closed, so that nothing can be bought or sold any more.</summary>
    internal bool IsOver { get; private set; }

    public void Show()
    {
        effects.PlayMusic();
        if (Layout.NameBox is { } part)
            boxes.Open(ShopBox.Name, part.GetBox(this, Setting));
        ShowBuySell();
    }

    private void ShowBuySell()
    {
        if (Layout.BuySellBox is not { } part)
        {
            ShowMode(ShopMode.Buy);
            return;
        }
        if (part.showBackgrounds)
            effects.ShowPictures();
        else
            effects.ClosePictures();
        boxes.Open(ShopBox.BuySell, part.GetBox(this, Setting.ID, currentBS));
        SelectionChanged(currentBS, boxes[ShopBox.BuySell]!);
    }

    private ShopModeButton? ButtonAt(int index) => Layout.BuySellBox!.button.ElementAtOrDefault(index);

    private void ShowMode(ShopMode mode)
    {
        effects.ShowPictures();
        // A player who returns to the same list finds the same entry selected, unless it was the back button.
        if (mode != this.mode || types.Selected == null)
            types.Selection = 0;
        if (mode != this.mode || items.Selected == null)
            items.Selection = 0;
        this.mode = mode;
        ShowInfo();
        ShowUserInfo();
        if (Layout.TypeBox == null)
            ShowItems();
        else
        {
            ShowTypes();
            boxes[ShopBox.Type]!.SetFocus();
            SelectionChanged(types.Selection, boxes[ShopBox.Type]!);
        }
    }

    /// <summary>Updates the open boxes that depend on the current combatant, or on what the combatant owns.</summary>
    public void Refresh()
    {
        if (boxes[ShopBox.BuySell] is { } choice)
        {
            shownBag = Bag;
            choice.Content = Layout.BuySellBox!.GetContent(this, Setting.ID, currentBS);
            SelectionChanged(currentBS, choice);
            return;
        }
        if (boxes.IsOpen(ShopBox.Info))
            ShowInfo();
        if (boxes.IsOpen(ShopBox.UserInfo))
            ShowUserInfo();
        ShowLists();
        if (boxes.IsOpen(ShopBox.Combatant))
            ShowBuyCombatantInfo();
    }

    #region Closing

    public void Close()
    {
        if (IsOver)
            return;
        closeFlag = true;
        if (!isOpened)
        {
            CloseShop();
            return;
        }
        boxes.CloseAll();
        trade?.Cancel();
        effects.ClosePictures();
    }

    /// <summary>Closes the shop without notifying the event that has opened it, since that event is already ending.</summary>
    internal void Leave()
    {
        starter = null;
        Close();
    }

    /// <summary>Called when a game ends. Closes the shop immediately, without notifying the event that has opened it.</summary>
    internal void End()
    {
        (IsOver, starter) = (true, null);
        boxes.Drop();
        trade?.Cancel();
        effects.ClosePictures();
        effects.ResumeMusic();
        effects.GiveBack();
    }

    /// <summary>
    /// Closes the lists of goods. Returns to the choice between buying and selling if the shop has one, and otherwise leaves the shop.
    /// </summary>
    private void CloseItemSelection()
    {
        closeItemSel = true;
        boxes.Close(ShopBox.Type, ShopBox.List, ShopBox.Info, ShopBox.UserInfo, ShopBox.Combatant);
        if (Layout.BuySellBox != null)
            return;
        boxes.Close(ShopBox.Description, ShopBox.Name);
        effects.ClosePictures();
    }

    public void Closed(GUIBox origin)
    {
        if (boxes.Find(origin) is not { } which)
            return;
        boxes.Forget(which);
        if (closeFlag)
        {
            if (boxes.AllGone)
                CloseShop();
            return;
        }
        if (which == ShopBox.BuySell)
            ShowMode(ButtonAt(currentBS)!.type);
        else if (!closeItemSel && Layout is { TypeBox: not null, display: MenuBoxDisplay.One })
            SwitchLists(which);
        if (closeItemSel && boxes.AreGone(ShopBox.Type, ShopBox.List, ShopBox.Info, ShopBox.UserInfo, ShopBox.Combatant)
            && (Layout.BuySellBox != null || boxes[ShopBox.Name] == null))
            LeaveItemSelection();
    }

    /// <summary>
    /// Opens the list of goods when the list of types has closed, and the list of types when the list of goods has
    /// closed. Used for layouts that show only one list at a time.
    /// </summary>
    private void SwitchLists(ShopBox closed)
    {
        if (closed == ShopBox.Type)
            ShowItems();
        else if (closed == ShopBox.List)
            ShowTypes();
    }

    private void LeaveItemSelection()
    {
        closeItemSel = false;
        // Removed without a closing animation, since the choice between buying and selling opens its description in the same place.
        boxes[ShopBox.Description]?.SetOutDone();
        boxes.Forget(ShopBox.Description);
        if (Layout.BuySellBox != null)
            ShowBuySell();
        else
            CloseShop();
    }

    private void CloseShop()
    {
        IsOver = true;
        Tarv.Menu.RemoveShop(this);
        effects.ResumeMusic();
        // Undoes the shop's changes, such as a pause, before the event continues. The event may open another shop or change the game's speed.
        effects.GiveBack();
        var told = starter;
        starter = null;
        if (told is GameEvent running)
            running.CloseShop(transactionHappened);
        else
            told.Alive()?.EventEnded();
    }

    #endregion
}
