using System;
using System.Collections.Generic;
using Halden;
using TarvFramework;

/// <summary>The title: it leads to the stages and switches the sound. A switch that is on means silence.</summary>
public class PanelMain : FadingScreen
{
    public CanvasToggle? toggleMusic;
    public CanvasToggle? toggleSFX;

    /// <summary>Seconds for which one has seen this screen without a click, after which the next one was made for it.</summary>
    private const float Calm = 0.5f;

    /// <summary>The most seconds that one picture counts for: while it takes longer, nobody sees what he clicks.</summary>
    private const float Picture = 0.1f;

    /// <summary>The button that was clicked last: whoever comes back finds it chosen.</summary>
    private static readonly PerWorld<string> last = new();

    private bool isReady, isCalm, hasWarned;
    private float calm;

    private static GameData Data => GameData.getInstance();

    private static GameManager Manager => GameManager.getInstance();

    protected override void WhenStarted()
    {
        Manager.init();
        fadeOut();
        // What he has turned down to nothing on his journey is as silent as what he has switched off.
        if (toggleMusic.IsAlive())
            toggleMusic.IsOn = Data.isSoundOn == 1 || Tarv.Initialized && Tarv.Game.OwnMusicVolume == 0;
        if (toggleSFX.IsAlive())
            toggleSFX.IsOn = Data.isSfxOn == 1 || Tarv.Initialized && Tarv.Game.OwnSoundVolume == 0;
        isReady = true;
        TextTable.Instance.Select(Data.GetSystemLaguage());
        foreach (var name in new[] { "btnStart", "btnMore", "btnReview" })
            WorldObject.ShowText(name, name);
        // A shop without an address can't be visited.
        Offer("btnMore", StoreSettings.Current.searchPage);
        Offer("btnReview", StoreSettings.Current.reviewPage);
        if (last.Value is { } clicked && WorldObject.Below(clicked) is { } button)
            EventSystem.Current.FirstSelected = EventSystem.Current.Selected = button;
        StartRoutine(ReadMotions());
    }

    protected override void EveryFrame()
    {
        calm = IsDark || Input.MouseDown(0) ? 0 : calm + MathF.Min(Clock.RealDelta, Picture);
        isCalm |= calm > Calm;
        // A full disk shows only at the first try to write, which comes after this screen's start.
        if (DataFolder.IsFailing && !hasWarned)
            WarnThatNothingIsKept();
    }

    /// <summary>Whatever is chosen here, fighters will move next: their motions are read while one looks at the title.</summary>
    private static IEnumerator<Wait> ReadMotions()
    {
        // Not before its first picture.
        yield return Wait.Seconds(0.1f);
        Assets.Prepare("Models/motion.glb");
    }

    /// <summary>In place of the line below the name: whoever plays on shall know.</summary>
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
        // Toggles also tell what the start has set.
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
            // Who switches it on wants to hear it, also if he has turned it down to nothing on his journey.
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
            // Whoever still hammers on the last screen's "Back" has it under his pointer.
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
