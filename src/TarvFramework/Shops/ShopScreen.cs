using System;
using System.Linq;
using System.Numerics;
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
    private readonly ShopBoxes boxes;
    private readonly ShopEffects effects;

    /// <summary>Told when the shop has closed.</summary>
    private IEventStarter? starter;
    private Combatant user;
    private ShopMode mode;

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
        boxes = new(Setting.pauseGame);
        effects = new(Setting, Layout, starter.Alive()?.StarterObject);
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

    /// <summary>Nothing can be bought or sold any more.</summary>
    internal bool IsOver { get; private set; }

    public void Show()
    {
        effects.PlayMusic();
        Tarv.Menu.AddShop(this);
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
        this.mode = mode;
        ShowInfo();
        ShowUserInfo();
        if (Layout.TypeBox == null)
            ShowItems();
        else
        {
            ShowTypes();
            boxes[ShopBox.Type]!.SetFocus();
            SelectionChanged(currentType, boxes[ShopBox.Type]!);
        }
    }

    /// <summary>Brings all boxes up to date.</summary>
    public void Refresh()
    {
        if (boxes[ShopBox.BuySell] is { } choice)
        {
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
        if (IsStockKept)
            Tarv.Game.Scene.SetShop(shopSceneID, itemList);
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

    #region What the player does

    // Only a combatant on offer is shown with questions to answer.

    public bool ShowOKButton(GUIBox origin) => boxes.Find(origin) == ShopBox.Combatant && Layout.CombatantBox is { asDialogue: true };

    public bool ShowCancelButton(GUIBox origin) => ShowOKButton(origin);

    public bool Tick(GUIBox origin)
    {
        if (Layout.useCloseKey && Tarv.InputKeys.IsPressed(Layout.closeKeyID))
        {
            Tarv.InputKeys.Get(Layout.closeKeyID).Received = false;
            Tarv.MenuSettings.audio.Play(Layout.closeAudioType);
            Close();
            return true;
        }
        if (boxes.Find(origin) is ShopBox.Type or ShopBox.List && TurnPages(origin))
            return true;
        var step = !Layout.allowComChange ? 0 : Tarv.InputKeys.IsPressed(Layout.prevKeyID) ? -1 : Tarv.InputKeys.IsPressed(Layout.nextKeyID) ? 1 : 0;
        if (step != 0)
        {
            origin.Audio.PlayUserChange();
            User = Tarv.Game.ActiveGroup.GetOffset(User, step, Layout.changeOnlyBattle) ?? User;
        }
        return false;
    }

    public void FocusGained(GUIBox origin)
    {
        if (!GUIBox.IsActive(origin))
            return;
        var which = boxes.Find(origin);
        if (which == ShopBox.BuySell)
            SelectionChanged(currentBS, origin);
        else if (which == ShopBox.List)
            SelectionChanged(currentItem, origin);
        else if (which == ShopBox.Type)
        {
            SelectionChanged(currentType, origin);
            if (Layout.display == MenuBoxDisplay.Sequence)
                boxes.Close(ShopBox.List);
        }
    }

    public void FocusLost(GUIBox origin)
    {
        if (boxes.Find(origin) == ShopBox.List)
            Tarv.GUI.PreviewShortcut = null;
    }

    public void SelectionChanged(int index, GUIBox origin)
    {
        if (!GUIBox.IsActive(origin))
            return;
        switch (boxes.Find(origin))
        {
            case ShopBox.BuySell:
                currentBS = index;
                var selected = ButtonAt(index)?.button.button.Spoken();
                ShowDescription(ShopBox.BuySell, selected?.description ?? "", selected?.name ?? "");
                break;
            case ShopBox.Type:
                SelectType(index);
                break;
            case ShopBox.List:
                SelectItem(index);
                break;
        }
        if (boxes[ShopBox.Info]?.Content is { } info)
            info.NewContent = true;
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (!GUIBox.IsActive(origin))
            return;
        switch (boxes.Find(origin))
        {
            case ShopBox.BuySell:
                if (index != currentBS)
                    SelectionChanged(index, origin);
                if (ButtonAt(index) is { type: not ShopMode.Exit })
                    origin.InitOut();
                else
                    Cancel(origin);
                break;
            case ShopBox.Type:
                if (index != currentType)
                    SelectionChanged(index, origin);
                AcceptType(index, origin);
                break;
            case ShopBox.List:
                if (index != currentItem)
                    SelectionChanged(index, origin);
                AcceptItem(index, origin);
                break;
            case ShopBox.Combatant when SelectedItem is { IsCombatant: true } offered:
                Trade(offered);
                break;
        }
    }

    public void Canceled(GUIBox origin)
    {
        if (!GUIBox.IsActive(origin))
            return;
        origin.Audio.PlayCancel();
        Cancel(origin);
    }

    private void Cancel(GUIBox origin)
    {
        switch (boxes.Find(origin))
        {
            case ShopBox.BuySell:
                closeFlag = true;
                boxes.Close(ShopBox.BuySell, ShopBox.Name, ShopBox.Description);
                effects.ClosePictures();
                break;
            case ShopBox.List when Layout.TypeBox != null:
                ReturnToTypes(origin);
                break;
            case ShopBox.Type or ShopBox.List:
                CloseItemSelection();
                break;
            case ShopBox.Combatant:
                origin.InitOut();
                ShowItems();
                boxes[ShopBox.List]!.SetFocus();
                break;
        }
    }

    // What is dragged out of the list isn't the player's yet.

    public void Dropped(DragInfo drag) { }

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => false;

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => false;

    #endregion
}
