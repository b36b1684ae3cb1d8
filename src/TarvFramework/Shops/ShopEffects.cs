using System;
using Halden;

namespace TarvFramework;

/// <summary>How an open shop affects the rest of the game: controls, time, music and background pictures.</summary>
internal sealed class ShopEffects
{
    private readonly Shop.ShopSetting shop;
    private readonly ShopLayout layout;
    private readonly Held hold;
    private readonly SpeedChange speed = new();
    private readonly OwnMusic music = new();

    /// <summary>
    /// The shopkeeper's move AI, which stops while the shop is open. Null if the shop stops all move AIs or
    /// none, or if this one had already been stopped.
    /// </summary>
    private readonly MoveAIComponent? keeper;
    private GUIBox[]? pictures;

    /// <param name="opener">The object at which the player has opened the shop, for example a shopkeeper; null for none.</param>
    public ShopEffects(Shop.ShopSetting shop, ShopLayout layout, WorldObject? opener)
    {
        (this.shop, this.layout, hold) = (shop, layout, new(Change));
        if (shop is { blockMoveAI: false, blockOwnerMoveAI: true } && opener.Alive()?.InChildren<MoveAIComponent>() is { blocked: false } mover)
            keeper = mover;
    }

    public void Begin() => hold.Set(true);

    public void GiveBack() => hold.GiveBack();

    private void Change(bool on)
    {
        var add = on ? 1 : -1;
        if (shop.blockControl)
            Tarv.Control.SetShopBlock(add);
        if (shop.blockMoveAI)
            Tarv.Control.SetBlockMoveAI(add);
        keeper.Alive()?.blocked = on;
        if (shop.blockControlMaps)
            Tarv.Control.SetBlockControlMaps(add);
        if (shop.pauseGame)
            Tarv.Game.PauseGame(on, shop.pauseTime, shop.freezePause);
        else if (shop.setTimeScale && on)
            speed.Begin(shop.setTarvScale, shop.timeScale);
        else
            speed.End();
    }

    public void PlayMusic()
    {
        if (shop is { ownMusic: true, playMusic: { } played })
            music.Begin(played, shop.musicStoreID, shop.playStored);
    }

    public void ResumeMusic()
    {
        if (shop.ownMusic && hold.IsHeld)
            music.End(shop.playStored);
    }

    #region Pictures

    /// <summary>
    /// The background pictures: those of the shop, otherwise those of its layout, otherwise the default ones. If the shop has its own
    /// list but this list is empty, the default pictures aren't used.
    /// </summary>
    private BackgroundImage[] Images => shop is { ownBG: true, background.Length: > 0 } ? shop.background
        : layout.ownBG ? layout.background : shop.ownBG ? [] : Tarv.MenuSettings.defaultShopBG;

    public void ShowPictures()
    {
        Tarv.Menu.ShowGeneralShopBG();
        pictures ??= Array.ConvertAll(Images, static image => image.Init());
    }

    public void ClosePictures()
    {
        foreach (var box in pictures ?? [])
            box.InitOut();
        pictures = null;
        Tarv.Menu.CloseGeneralShopBG();
    }

    #endregion
}
