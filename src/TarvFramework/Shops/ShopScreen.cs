using System;
using System.Linq;
using Halden;
using TarvFramework.Shop;

namespace TarvFramework;

/// <summary>What a button of a shop does, and what the player is doing there.</summary>
public enum ShopMode { Buy = 0, Sell = 1, Exit = 2 }

/// <summary>
/// An open shop, from which the player buys and to which the player sells. It lasts until the last of its boxes has finished
/// closing.
/// </summary>
public partial class ShopScreen : IChoice, IDragOrigin, IQuantityCallback
{
    private readonly string shopSceneID;
    private readonly ShopBoxes boxes = new();
    private readonly ShopEffects effects;

    /// <summary>Told when the shop has closed.</summary>
    private IEventStarter? starter;
    private Combatant user;
    private ShopMode mode;
    private bool isOpened;

    /// <summary>The selected button of the choice between buying and selling.</summary>
    private int currentBS;

    /// <summary>The whole shop is closing; or only its lists, with what they show beside them.</summary>
    private bool closeFlag, closeItemSel;

    /// <param name="shopSceneID">Under which the game remembers the stock; empty for not at all.</param>
    /// <param name="factionID">Whose prices the shop has; negative for none.</param>
    public ShopScreen(IEventStarter? starter, int shopID, string shopSceneID, int factionID)
    {
        (this.starter, this.shopSceneID, Setting) = (starter, shopSceneID, Tarv.Shops.Get(shopID));
        Layout = Tarv.ShopLayouts.Get(Setting.layoutID);
        user = Tarv.Game.ActiveGroup.Leader ?? throw new InvalidOperationException("Nobody can buy: the player's group has no members.");
        SetPriceModifiers(factionID);
        itemList = GetStock();
        effects = new(Setting, Layout, starter.Alive()?.StarterObject);
        Tarv.Menu.AddShop(this);
        OpenWhenFree();
    }

    /// <summary>Waits for the answer to a question that holds the focus: over it nobody could buy, nor answer it in the shop's pause.</summary>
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

    /// <summary>Who pays, sells and learns.</summary>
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

    /// <summary>The shop goes on while the game is paused.</summary>
    internal bool InPause => boxes.InPause;

    /// <summary>Nothing can be bought or sold any more.</summary>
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
        // Whoever comes back goes on where he was, unless that was the way back.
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

    /// <summary>Brings all boxes up to date.</summary>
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

    /// <summary>Nobody waits for it any more.</summary>
    internal void Leave()
    {
        starter = null;
        Close();
    }

    /// <summary>The game is over: gone at once, with all that it holds given back, nothing stored and nobody told.</summary>
    internal void End()
    {
        (IsOver, starter) = (true, null);
        boxes.Drop();
        trade?.Cancel();
        effects.ClosePictures();
        effects.ResumeMusic();
        effects.GiveBack();
    }

    /// <summary>Back to the choice between buying and selling, or out.</summary>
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

    /// <summary>Where only one of them is open, each makes room for the other.</summary>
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
        // At once: the choice that comes back opens its own in the same place.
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
        // First, since an event that goes on may open the next shop at once, or set a speed of its own.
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
