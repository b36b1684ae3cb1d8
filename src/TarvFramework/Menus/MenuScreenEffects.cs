using System.Collections.Generic;

namespace TarvFramework;

/// <summary>How an open menu screen affects the game, for example by blocking controls, pausing the game or playing music.</summary>
internal sealed class MenuScreenEffects
{
    private readonly MenuScreen screen;
    private readonly Held hold;
    private readonly List<GUIBox> backgrounds = [];
    private readonly SpeedChange speed = new();
    private readonly OwnMusic music = new();

    public MenuScreenEffects(MenuScreen screen) => (this.screen, hold) = (screen, new(Change));

    public void Begin()
    {
        MenuAudioClips.Play(screen.openClip, screen.openVolume);
        if (screen is { ownMusic: true, playMusic: { } played })
            music.Begin(played, screen.musicStoreID, screen.playStored);
        hold.Set(true);
    }

    public void GiveBack() => hold.GiveBack();

    private void Change(bool on)
    {
        // The pause comes first: blocking the controls also ends a walk to a clicked place, but not while the game is paused.
        if (screen.pauseGame)
            Tarv.Game.PauseGame(on, screen.pauseTime, screen.freezePause);
        else if (screen.setTimeScale && on)
            speed.Begin(screen.setTarvScale, screen.timeScale);
        else
            speed.End();
        if (screen.blockControl)
            Tarv.Control.SetMenuBlock(on ? 1 : -1);
        if (screen.blockControlMaps)
            Tarv.Control.SetBlockControlMaps(on ? 1 : -1);
    }

    /// <summary>Ends the screen's own music, so that the previous music continues.</summary>
    /// <param name="follows">Whether another screen opens next that has its own music. The previous music then
    /// stays silent until that screen has closed.</param>
    /// <param name="isSilent">Whether the previous music stays silent, because the screen below this one is still open and has its own
    /// music; used only if <paramref name="follows"/> is false.</param>
    public void EndMusic(bool follows, bool isSilent = false)
    {
        if (follows)
            music.MakeRoom();
        else if (screen.ownMusic)
            music.End(isSilent ? null : screen.playStored);
    }

    #region Background pictures

    public void ShowBackgrounds()
    {
        if (screen.noGeneralBG)
            Tarv.Menu.CloseGeneralMenuBG();
        else
            Tarv.Menu.ShowGeneralMenuBG();
        foreach (var image in screen.ownBG ? screen.background : Tarv.MenuSettings.defaultMenuBG)
            backgrounds.Add(image.Init());
    }

    public void CloseBackgrounds()
    {
        for (var i = backgrounds.Count - 1; i >= 0; i--)
            backgrounds[i].InitOut();
    }

    public void DropBackgrounds()
    {
        foreach (var box in backgrounds)
            box.SetOutDone();
        backgrounds.Clear();
    }

    public bool HasClosedBackgrounds
    {
        get
        {
            backgrounds.RemoveAll(static box => box.IsClosed);
            return backgrounds.Count == 0;
        }
    }

    #endregion
}
