using System;
using System.Collections.Generic;
using Halden;
using TarvFramework;

/// <summary>The title screen. It leads to the stages, and has switches that mute the music and the sound effects.</summary>
public class PanelMain : FadingScreen
{
    public CanvasToggle? toggleMusic;
    public CanvasToggle? toggleSFX;

    /// <summary>
    /// Time without clicks after which the button that quits the game starts to work, in seconds. Earlier
    /// clicks may have been meant for the previous screen.
    /// </summary>
    private const float MinCalmTime = 0.5f;

    /// <summary>
    /// Maximum part of a frame that counts towards <see cref="MinCalmTime"/>, in seconds. During a long frame, the player still sees the
    /// previous image, so a click may have been meant for that image.
    /// </summary>
    private const float MaxFrameTime = 0.1f;

    /// <summary>The name of the button that was clicked last. It is selected when the player comes back to this screen.</summary>
    private static readonly PerWorld<string> last = new();

    private bool isReady, isCalm, hasWarned;
    private float calm;

    private static GameData Data => GameData.getInstance();

    private static GameManager Manager => GameManager.getInstance();

    protected override void WhenStarted()
    {
        Manager.init();
        fadeOut();
        // A volume that the player has turned down to 0 on his journey counts as switched off.
        if (toggleMusic.IsAlive())
            toggleMusic.IsOn = Data.isSoundOn == 1 || Tarv.Initialized && Tarv.Game.OwnMusicVolume == 0;
        if (toggleSFX.IsAlive())
            toggleSFX.IsOn = Data.isSfxOn == 1 || Tarv.Initialized && Tarv.Game.OwnSoundVolume == 0;
        isReady = true;
        TextTable.Instance.Select(Data.GetSystemLaguage());
        foreach (var name in new[] { "btnStart", "btnMore", "btnReview" })
            WorldObject.ShowText(name, name);
        // These two buttons open pages on the web. If the game has no address for a page, its button is hidden.
        Offer("btnMore", StoreSettings.Current.searchPage);
        Offer("btnReview", StoreSettings.Current.reviewPage);
        if (last.Value is { } clicked && WorldObject.Below(clicked) is { } button)
            EventSystem.Current.FirstSelected = EventSystem.Current.Selected = button;
        StartRoutine(ReadMotions());
    }

    protected override void EveryFrame()
    {
        calm = IsDark || Input.MouseDown(0) ? 0 : calm + MathF.Min(Clock.RealDelta, MaxFrameTime);
        isCalm |= calm > MinCalmTime;
        // A full disk is noticed only at the first attempt to write, which comes after this screen has started.
        if (DataFolder.IsFailing && !hasWarned)
            WarnThatNothingIsKept();
    }

    /// <summary>Loads the fighters' motions while the player looks at the title, so that he doesn't have to wait for them later.</summary>
    private static IEnumerator<Wait> ReadMotions()
    {
        // Waits until the title has been drawn for the first time.
        yield return Wait.Seconds(0.1f);
        Assets.Prepare("Models/motion.glb");
    }

    /// <summary>Warns the player that his progress can't be stored. The warning replaces the line below the game's name.</summary>
    private void WarnThatNothingIsKept()
    {
        hasWarned = true;
        if (WorldObject.Below("line")?.Get<TextLocalizer>() is not { } line)
            return;
        line.key = "nothingKept";
        line.OnLocalize();
    }

    public void OnToggle(WorldObject toggle)
    {
        // WhenStarted sets the toggles to their stored values, which they report as if the player had
        // clicked on them. Those reports are ignored.
        if (!isReady || toggle.Get<CanvasToggle>() is not { IsOn: var isOn })
            return;
        var state = isOn ? 1 : 0;
        Manager.playSfx("click");
        if (toggle.Name == "ToggleMusic")
        {
            Data.isSoundOn = state;
            if (isOn)
                Manager.stopBGMusic();
            else
                Manager.playMusic("bgmusic", false);
            // The toggle is on while the music is off. A player who switches the music back on wants to hear it,
            // even if he had turned it down to 0 on his journey.
            if (!isOn && Tarv.Initialized && Tarv.Game.OwnMusicVolume == 0)
                Tarv.Game.MusicVolume = 1;
            Preferences.SetInt("sound", state);
        }
        else if (toggle.Name == "ToggleSfx")
        {
            Data.isSfxOn = state;
            if (isOn)
                Manager.stopAllSFX();
            else if (Tarv.Initialized && Tarv.Game.OwnSoundVolume == 0)
                Tarv.Game.SoundVolume = 1;
            Preferences.SetInt("sfx", state);
        }
        Preferences.Flush();
    }

    public void OnClick(WorldObject button)
    {
        Manager.playSfx("click");
        last.Value = button.Name;
        switch (button.Name)
        {
            case "btnStart":
                fadeIn("LevelMenu");
                break;
            case "btnMore":
                Device.OpenPage(StoreSettings.Current.searchPage);
                break;
            case "btnReview":
                Device.OpenPage(StoreSettings.Current.reviewPage.Replace("{appid}", Const.appid));
                break;
            case "btnGC":
                Manager.ShowLeaderboard();
                break;
            // The previous screen had its "Back" button here, so this button works only after a moment without clicks.
            case "btnQuit" when isCalm:
                Device.Quit();
                break;
        }
    }

    private void Offer(string button, string page)
    {
        if (WorldObject.Below(button) is { } thing)
            thing.Active = page != "";
    }
}
