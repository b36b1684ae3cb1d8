/*
 * Plays the game through its screens with clicks, keys and window sizes, and checks the scene,
 * selection, texts, settings and log that result. A test starts a Played on some scene, at times
 * with a callback that prepares files, preferences or scene handlers, then alternates input with
 * Pass, which lets game time run so that fades and slides can end. Restart begins the game anew,
 * to show what was really stored. World.Current, Scenes, EventSystem.Current, Tarv and Preferences
 * are static and shared with the running game, so each test disposes its Played before another may
 * rely on them.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

public class ScreenTests
{
    [Fact]
    public void TheTitleLeadsToADuelAndBack()
    {
        using var game = new Played("mainMenu");
        game.Click("btnStart");
        game.Pass(2.5f);
        Assert.Equal("LevelMenu", Scenes.Active.Name);
        game.Click("level1");
        game.Pass(1.5f);
        Assert.Equal(("level1", 1), (Scenes.Active.Name, GameData.instance.cLevel));

        // Stops the clock, as a pause would, before leaving the duel. Escape has to set the scale
        // back to 1, or the list of duels would open with its time standing still.
        Clock.Scale = 0;
        game.Press(Key.Escape);
        Assert.Equal(("LevelMenu", 1), (Scenes.Active.Name, Clock.Scale));
        game.Press(Key.Escape);
        Assert.Equal("0 Main Menu", Scenes.Active.Name);
        // On the title, Escape leads nowhere. The two seconds give a wrongly started scene change
        // or exit time to show itself.
        game.Press(Key.Escape);
        game.Pass(2);
        Assert.Equal("0 Main Menu", Scenes.Active.Name);
        // The title has been loaded more than once by now, so a music object that is created on
        // each visit and survives scene changes would be found twice here.
        Assert.Single(World.Current.Objects, thing => thing.Name == "music");
        Assert.False(World.Current.HasQuit);
        game.Click("btnQuit");
        Assert.True(World.Current.HasQuit);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Theory]
    [InlineData("level1")]
    [InlineData("btnContinue")]
    [InlineData("btnBack")]
    public void EscapeRightAfterAClickInTheListOfDuelsLeadsToTheTitle(string clicked)
    {
        // The click starts something of its own, and Escape follows without a Pass between them.
        // The scene is checked at once and again after two seconds, because a change begun by the
        // click could still arrive late and replace the title.
        using var game = new Played("LevelMenu");
        game.Click(clicked);
        game.Press(Key.Escape);
        Assert.Equal("0 Main Menu", Scenes.Active.Name);
        game.Pass(2);
        Assert.Equal("0 Main Menu", Scenes.Active.Name);
    }

    /// <summary>
    /// The "Leave" button is where the previous screen had "Back". A player who clicks too often on "Back" must not end the game.
    /// </summary>
    [Fact]
    public void ImpatientClicksDoNotEndTheGame()
    {
        using var game = new Played("StartMenu");
        Scenes.Load("0 Main Menu");
        game.Pass(0.1f);
        // On a slow machine, the first frames can take this long.
        World.Current.Step(0.7f);
        // The player keeps clicking while the screen is still dark, before the title appears.
        for (var clicks = 0; clicks < 15; clicks++)
            game.Click("btnQuit");
        Assert.False(World.Current.HasQuit);
        // Without this second half, the test would also pass if the button had stopped working for
        // good. Once the title has had time to appear, a single click must end the game.
        game.Pass(0.6f);
        game.Click("btnQuit");
        Assert.True(World.Current.HasQuit);
    }

    [Fact]
    public void TheTitleLeadsToTheDojoAndItsHelpAndBack()
    {
        using var game = new Played("mainMenu");
        // Kept from the title on, so that the check after the scene change asks whether this same
        // music still plays, and not another one that the new scene started.
        var music = GameManager.getInstance().bgMusic!;
        game.Click("btnDojo");
        game.Pass(2.5f);
        Assert.Equal(("StartMenu", true), (Scenes.Active.Name, music.IsPlaying));

        // Enter opens the best scores, and Escape closes them again without leaving the screen.
        Assert.Equal(["btnBack", "btnDuel", "btnHelp", "btnScores"], game.ReachedByKeys().Order());
        EventSystem.Current.Selected = game.Find("btnScores");
        game.Press(Key.Return);
        game.Pass(0.6f);
        Assert.Equal("btnClose", EventSystem.Current.Selected!.Name);
        game.Press(Key.Escape);
        game.Pass(1.2f);
        // Closing the scores must hand the selection back to the button that opened them, or a
        // player without a mouse would lose their place.
        Assert.Equal(("StartMenu", "btnScores"), (Scenes.Active.Name, EventSystem.Current.Selected!.Name));

        game.Click("btnHelp");
        game.Pass(2.5f);
        Assert.Equal("Help_Renew", Scenes.Active.Name);
        // Escape goes back one screen at a time: from the help to the dojo, and from there to the
        // title.
        foreach (var scene in new[] { "StartMenu", "0 Main Menu" })
        {
            game.Press(Key.Escape);
            game.Pass(2.5f);
            Assert.Equal(scene, Scenes.Active.Name);
        }
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void AKeyHeldSinceTheTitleWasDarkSelectsNothing()
    {
        using var game = new Played("StartMenu");
        Scenes.Load("0 Main Menu");
        game.Pass(0.1f);
        // Down is already pressed when the title starts to accept keys, so it must not move the
        // selection from btnTown. The fresh press afterwards moves it by one, to btnDojo, which
        // shows that the key itself does work.
        game.Hold(Key.Down, 3);
        Assert.Equal("btnTown", EventSystem.Current.Selected!.Name);
        game.Press(Key.Down);
        Assert.Equal("btnDojo", EventSystem.Current.Selected!.Name);
    }

    [Fact]
    public void TheTitleLeadsToTheTownAndBack()
    {
        using var game = new Played("mainMenu");
        game.Click("btnTown");
        game.Pass(4);
        // A new journey begins with a picture and a duel, and both have to be passed before the
        // player can walk about and rest. A continued journey has neither.
        game.ReadPicture();
        game.LeaveFirstDuel();
        Assert.Equal("Town", Scenes.Active.Name);
        Rest(game);
        Assert.Equal(("0 Main Menu", "btnTown"), (Scenes.Active.Name, EventSystem.Current.Selected!.Name));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>Leaves the journey: Escape opens a question, whose second answer leads back to the title.</summary>
    private static void Rest(Played game)
    {
        // The question needs the second to open before it takes keys. Down moves from the first
        // answer to the second, and Return chooses it. The last three seconds cover the way back
        // to the title.
        game.Press(Key.Escape);
        game.Pass(1);
        game.Press(Key.Down);
        game.Press(Key.Return);
        game.Pass(3);
    }

    /// <summary>Whatever the player chooses, the game that was saved in a slot must still exist afterwards.</summary>
    [Fact]
    public void ASavedJourneyCanBeContinuedOrReplacedByANewOne()
    {
        using var game = new Played("Town");
        Tarv.Game.Variables.Set("metMerchant", true);
        Tarv.SaveGame.Save(0);
        game.Restart("mainMenu");
        // Each round builds on what the one before it saved, so their order matters. Return alone
        // continues the journey, where metMerchant is true. Down and Return ask for a new one, and
        // Up and Return confirm that, because the second question starts on its harmless answer;
        // metMerchant is then false. The last round continues this new journey, so the value is
        // still false.
        foreach (var (keys, wasThere) in new[] { (new[] { Key.Return }, true), ([Key.Down, Key.Return, Key.Up, Key.Return], false), ([Key.Return], false) })
        {
            game.Click("btnTown");
            game.Pass(0.6f);
            Assert.Equal("btnGoOn", EventSystem.Current.Selected!.Name);
            foreach (var key in keys)
                game.Press(key);
            game.Pass(4);
            // Only the round with several keys starts a new journey, and only that one shows the
            // picture and the first duel.
            if (keys.Length > 1)
            {
                game.ReadPicture();
                game.LeaveFirstDuel();
            }
            Assert.Equal(("Town", wasThere, true), (Scenes.Active.Name, Tarv.Game.Variables.GetBool("metMerchant"), Tarv.Control.CanInteract));
            Rest(game);
        }
        Assert.True(Tarv.SaveGame.FileExists(0));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void ADoubleClickOnANewJourneyDoesNotReplaceTheOldOne()
    {
        using var game = AskAboutTheJourney();
        // The position is taken once, before the first touch. The second touch therefore lands on
        // the same spot, whatever has appeared there in the meantime, just as a real double click
        // would.
        var button = game.Middle("btnAnew");
        for (var click = 0; click < 2; click++)
        {
            World.Current.Touch(0, button);
            World.Current.Step(0.02f);
            World.Current.Lift(0);
            World.Current.Step(0.02f);
        }
        game.Pass(3);
        // The first click opened the second question, which selects btnBack, and the second click
        // confirmed nothing. Escape then returns to the first question, with btnGoOn selected.
        Assert.Equal(("0 Main Menu", "btnBack"), (Scenes.Active.Name, EventSystem.Current.Selected!.Name));
        game.Press(Key.Escape);
        Assert.Equal("btnGoOn", EventSystem.Current.Selected!.Name);
    }

    [Fact]
    public void PressingReturnTwiceOnANewJourneyDoesNotReplaceTheOldOne()
    {
        using var game = AskAboutTheJourney();
        // The first Return opens the second question. As that one starts on btnBack, the second
        // Return only goes back to the first question, which is why btnGoOn is selected at the
        // end.
        foreach (var key in new[] { Key.Down, Key.Return, Key.Return })
            game.Press(key);
        game.Pass(3);
        Assert.Equal(("0 Main Menu", "btnGoOn"), (Scenes.Active.Name, EventSystem.Current.Selected!.Name));
    }

    /// <summary>Starts the game with a saved journey, and opens the question whether to continue it.</summary>
    private static Played AskAboutTheJourney()
    {
        // The caller owns the returned game and has to dispose it, so there is no using here. The
        // journey must be kept before Restart, because the title asks its question only if it
        // finds a saved one.
        var game = new Played("Town");
        Journey.Keep();
        game.Restart("mainMenu");
        game.Click("btnTown");
        game.Pass(0.6f);
        return game;
    }

    [Fact]
    public void PressingReturnTwiceOnTheJourneyAsksNothingWhileTheScreenGoesDark()
    {
        using var game = new Played("0 Main Menu");
        // No journey is saved yet, so the first Return sets out at once, without a question. The
        // second comes 0.3 seconds later, while the scene is still changing, and must not open the
        // question over it.
        game.Press(Key.Return);
        game.Pass(0.3f);
        game.Press(Key.Return);
        game.Pass(0.3f);
        Assert.False(World.Current.Find<RoadChoice>()!.question!.WorldObject.Active);
    }

    /// <summary>
    /// While the screen darkens after the first answer, the question still reacts to keys, so the player can answer it again.
    /// </summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.8f)]
    [InlineData(1)]
    [InlineData(1.15f)]
    public void ALateSecondAnswerDoesNotEndAJourneyThatIsLoading(float seconds)
    {
        using var game = new Played("Town");
        Tarv.Game.Variables.Set("metMerchant", true);
        Journey.Keep();
        game.Restart("mainMenu");
        game.Click("btnTown");
        game.Pass(0.6f);
        game.Press(Key.Return);
        // The four cases wait about 0.1, 0.6, 0.8 and 0.95 seconds here, so that the second answer
        // falls into different moments of the change of scene.
        game.Pass(seconds - 0.2f);
        game.Press(Key.Down);
        game.Press(Key.Return);
        game.Pass(4);
        // Down and Return would have asked for a new journey. That metMerchant is still true shows
        // that the first answer counted, and CanInteract shows that the player isn't left stuck
        // behind a question.
        Assert.Equal(("Town", true, true), (Scenes.Active.Name, Tarv.Game.Variables.GetBool("metMerchant"), Tarv.Control.CanInteract));
    }

    /// <summary>A journey that can't be read is replaced with a new one only when the player presses the button for that.</summary>
    [Theory]
    [InlineData("Rain has got in.", "journeyDamaged")]
    [InlineData("<savegameAUTO version=\"99\" >\n</savegameAUTO>", "journeyNewer")]
    public void TheTitleExplainsWhyTheOnlySavedJourneyIsLost(string saved, string told)
    {
        using var game = new Played("Town");
        // Written after the first start and before Restart, so that the game meets the file when
        // it starts again. The first case isn't a saved game at all; the second has the form of
        // one, but with version 99.
        DataFolder.Write("savegameAUTO.save", saved);
        game.Restart("mainMenu");
        game.Click("btnTown");
        game.Pass(0.6f);
        // With nothing to continue, the selection starts on btnAnew instead of btnGoOn. One Return
        // is then enough, since no readable journey could be lost by it.
        Assert.Equal(("0 Main Menu", "btnAnew"), (Scenes.Active.Name, EventSystem.Current.Selected!.Name));
        Assert.Equal(TextTable.Get(told), game.Find("note").Get<CanvasText>()!.Text);
        game.Press(Key.Return);
        game.Pass(4);
        Assert.Equal("Town", Scenes.Active.Name);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 1000)]
    [InlineData(600, 1000)]
    public void TheTitlesTextBreaksOnlyAtItsOwnLineBreaks(int width, int height)
    {
        using var game = new Played("0 Main Menu");
        World.Current.Resize(width, height);
        game.Pass(0.2f);
        var line = game.Find("Title/line");
        // PreferredSize is the width that the text wants without extra breaks, so it has to fit
        // into the layout's width. The lower limit of 100 keeps an empty or missing text from
        // passing.
        Assert.InRange(line.Get<CanvasText>()!.PreferredSize.X, 100, line.Get<RectLayout>()!.Rect.Width);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1000, 1000)]
    [InlineData(750, 1000)]
    [InlineData(600, 1200)]
    public void TheDuelsLeaveTheTextsAboveThemFree(int width, int height)
    {
        using var game = new Played("LevelMenu");
        World.Current.Resize(width, height);
        game.Pass(0.2f);
        var (note, card) = (game.Find("note").Get<RectLayout>()!, game.Find("level1").Get<RectLayout>()!);
        // World coordinates grow upwards here: Rect.Y is the lower edge of the note and Rect.YMax
        // the upper edge of the card. Both are converted to world space because the two rectangles
        // are measured in their own local spaces.
        var (lower, upper) = (note.Transform.PointToWorld(new(0, note.Rect.Y, 0)).Y, card.Transform.PointToWorld(new(0, card.Rect.YMax, 0)).Y);
        Assert.True(upper < lower, $"The duels begin at {upper}, but the text ends only at {lower}.");
    }

    [Fact]
    public void BoxesStayReadableInTallWindows()
    {
        using var game = new Played("Town");
        // This box lasts 60 seconds, long enough to stay open through all the changes of size. The
        // loop opens another one after each change, so that both an adapted and a newly placed box
        // are checked.
        var isOpen = Open(60);
        // The window goes from tall to wide and back to tall, so a box that adapts in one
        // direction only is found out. The third number is the scale that must be exceeded for the
        // text to stay readable.
        foreach (var (width, height, least) in new[] { (600, 900, 0.44f), (1280, 720, 0.66f), (600, 1100, 0.44f) })
        {
            World.Current.Resize(width, height);
            game.Pass(0.2f);
            var opens = Open(0.1f);
            game.Pass(0.4f);
            Assert.True(TarvCore.Instance.UIMatrix.Scale.X > least);
            var screen = TarvCore.Instance.DefaultScreenSize;
            // In these coordinates Y grows downwards, so YMax is the lower edge of the box. It may
            // not leave the screen, but must end within the last 100 units of it.
            foreach (var area in new[] { isOpen.windowRect, opens.windowRect })
                Assert.True(area.X >= 0 && area.XMax <= screen.X && area.YMax <= screen.Y && area.YMax > screen.Y - 100, $"The box at {area} isn't at the lower end of the screen, which measures {screen}.");
        }

        static GUIBox Open(float seconds)
        {
            var box = Tarv.GUI.CreateInfoBox("…", "", (int)Content.GUIBoxID.Speech, time: seconds);
            box.InitIn();
            return box;
        }
    }

    [Theory]
    [InlineData(1280, 720, 78, 90)]
    [InlineData(600, 900, 66, 78)]
    [InlineData(800, 600, 70, 90)]
    public void HealthIsShownRightBelowTheButtonsInEveryWindow(int width, int height, float buttonsEnd, float latest)
    {
        using var game = new Played("level1");
        World.Current.Resize(width, height);
        game.Pass(0.2f);
        foreach (var id in new[] { Content.GUIBoxID.HUD, Content.GUIBoxID.OpponentHUD })
        {
            // The bounds are in the units of the interface, so they are multiplied by the scale to
            // compare them with window pixels. At 1280 by 720, for example, the bar must begin
            // between 78 and 90 pixels from the top.
            var (scale, bar) = (TarvCore.Instance.UIMatrix.Scale, Tarv.GUIBoxes.data[(int)id].boxBounds);
            Assert.InRange(bar.Y * scale.Y, buttonsEnd, latest);
            Assert.InRange(bar.XMax * scale.X, 0, width);

            // The hints shown during a duel must not cover the health bar.
            var hint = Tarv.GUIBoxes.data[(int)Content.GUIBoxID.DuelHint].boxBounds;
            // The hint may lie below the bar or beside it. Beside it, hint.X counts as the middle
            // of the hint, and the two middles must be at least half of both widths apart: 150 for
            // widths of 200 and 100.
            Assert.True(hint.Y > bar.YMax || MathF.Abs(hint.X - (bar.X + bar.XMax) / 2) >= (hint.Width + bar.Width) / 2, $"{hint} lies over {bar}.");
        }
    }

    [Theory]
    [InlineData("ja-JP", "旅")]
    [InlineData("zh-CN", "旅程")]
    [InlineData("eo", "The journey")]
    public void TheGameSpeaksThePlayersLanguage(string culture, string road)
    {
        var before = CultureInfo.CurrentUICulture;
        try
        {
            // Set before the game starts, because that is when it looks for the system's language.
            // The finally block restores the old culture, which other tests on the same thread
            // would otherwise inherit.
            CultureInfo.CurrentUICulture = new(culture);
            using var game = new Played("mainMenu");
            Assert.Equal(road, game.Text("btnTown"));
            // A language taken from the system must not be stored, or it would count as the
            // player's own choice at the next start.
            Assert.False(Preferences.Has(LanguagesSettings.LANGUAGE_KEY));
        }
        finally
        {
            CultureInfo.CurrentUICulture = before;
        }
    }

    [Fact]
    public void KeysReachEveryButtonOfTheMenus()
    {
        using var game = new Played("MainMenu");
        Assert.Equal(["btnDojo", "btnOptions", "btnQuit", "btnStart", "btnTown"], game.ReachedByKeys().Order());
        EventSystem.Current.Selected = game.Find("btnOptions");
        game.Press(Key.Return);
        game.Pass(0.6f);
        // Ordinal order puts capitals before small letters, so the two Toggle names come first
        // regardless of the culture in which the test runs.
        Assert.Equal(["ToggleMusic", "ToggleSfx", "btnBack", "btnFrameRate", "btnGlaphicOption", "btnLanguage", "btnResolution"],
            game.ReachedByKeys().Order(StringComparer.Ordinal));
        game.Press(Key.Escape);
        Assert.Equal("btnOptions", EventSystem.Current.Selected!.Name);

        Preferences.SetInt("levelPassed", 3);
        Scenes.Load("LevelMenu");
        game.Pass(1.2f);
        Assert.Equal("level3", EventSystem.Current.Selected!.Name);
        // Superset demands only that these five are reached; further buttons may be there too. The
        // selection starts on level3 because levelPassed is 3.
        Assert.Superset(new HashSet<string> { "btnBack", "btnContinue", "level1", "level2", "level3" }, game.ReachedByKeys());
    }

    [Fact]
    public void ThePlayerIsWarnedIfNothingCanBeSavedButCanStillPlay()
    {
        // Declared outside the try block so that finally can release the file even if the game
        // fails to start. The game itself is disposed first, at the end of the try block.
        FileStream? taken = null;
        try
        {
            // Keeps the file open, as another program might, so that the game can't read it.
            using var game = new Played("MainMenu", () =>
            {
                // The file has to exist first, since FileMode.Open throws if it doesn't.
                // FileShare.None then shuts out whoever else tries to open it.
                DataFolder.Write("preferences.json", "{}");
                taken = new(Path.Combine(DataFolder.FullPath, "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            });
            Assert.Equal("Duels", game.Text("btnStart"));
            Assert.StartsWith("Your progress can’t be saved", game.Text("Title/line"));
            game.Click("btnStart");
            game.Pass(2.5f);
            Assert.Equal("level1", EventSystem.Current.Selected!.Name);
            // Exactly one error: the failure is reported, but not again with each later attempt to
            // read or save.
            Assert.Single(EngineLog.Lines, line => line.Level == LogLevel.Error);
        }
        finally
        {
            taken?.Dispose();
        }
    }

    [Fact]
    public void ThePlayerIsWarnedBeforeTheFirstGameIfNothingCanBeSaved()
    {
        // The game saves nothing without its lock file. A folder of the same name keeps the game from creating that file.
        using var game = new Played("MainMenu", static () => DataFolder.CreateFolder(".lock"));
        Assert.StartsWith("Your progress can’t be saved", game.Text("Title/line"));
    }

    [Theory]
    [InlineData(false, "Rest here for now? Your journey will be saved."), InlineData(true, "Rest here for now? Your journey can’t be saved:")]
    public void TheQuestionOnLeavingPromisesASavedJourneyOnlyIfThatWorks(bool isFull, string question)
    {
        using var game = new Played("Town", () =>
        {
            if (isFull)
                DataFolder.CreateFolder(".lock");
        });
        game.Pass(1);
        game.Press(Key.Escape);
        game.Pass(1);
        // If no box has the focus, or its content isn't a dialogue, the text is null and the
        // assertion fails instead of passing unnoticed.
        Assert.StartsWith(question, (Tarv.GUI.Focus?.Content as DialogueContent)?.Text);
    }

    [Fact]
    public void SwitchesAndOptionsAreSaved()
    {
        using var game = new Played("MainMenu");
        // The switch works the other way round from what its name suggests: on means that the
        // music is silent.
        game.Find("ToggleMusic").Get<CanvasToggle>()!.IsOn = true;
        Assert.False(GameManager.getInstance().bgMusic!.IsPlaying);
        var quality = game.Find("btnGlaphicOption").Get<OptionChoice>()!;
        quality.Next();
        quality.Next();
        Assert.Equal(1, Display.QualityLevel);

        game.Restart("MainMenu");
        Assert.Equal((true, false), (game.Find("ToggleMusic").Get<CanvasToggle>()!.IsOn, game.Find("ToggleSfx").Get<CanvasToggle>()!.IsOn));
        // When the game starts with the music switched off, no music object is created, so bgMusic
        // is null and not merely stopped. Switching the music on again below has to create it.
        Assert.Equal((null, 1, 1f), (GameManager.getInstance().bgMusic, Display.QualityLevel, Tarv.Game.Variables.GetFloat("GlaphicOption")));
        game.Find("ToggleMusic").Get<CanvasToggle>()!.IsOn = false;
        Assert.True(GameManager.getInstance().bgMusic!.IsPlaying);
    }

    /// <summary>Players with a fast screen must find the way back after they have tried another frame rate.</summary>
    [Fact]
    public void TheFrameRateFollowsTheScreenUntilThePlayerChoosesOneAndCanDoSoAgain()
    {
        using var game = new Played("MainMenu");
        game.Click("btnOptions");
        game.Pass(0.6f);
        var rates = new List<(string, int)>();
        for (var click = 0; click < 5; click++)
        {
            // Noted before each step, so the first entry is the setting of a fresh game. There are
            // four options, and the fifth entry must therefore equal the first. A rate of 0 goes
            // with following the screen.
            rates.Add((game.Text("btnFrameRate"), Display.TargetFrameRate));
            game.Find("btnFrameRate").Get<OptionChoice>()!.Next();
        }
        Assert.Equal([("Same as screen", 0), ("30", 30), ("60", 60), ("120", 120), ("Same as screen", 0)], rates);
    }

    [Fact]
    public void TheLanguageIsChosenInTheSettingsAndSaved()
    {
        using var game = new Played("MainMenu");
        game.Click("btnOptions");
        game.Pass(0.6f);
        var seen = new List<(string, string, string, bool)>();
        // One click per language goes round the whole list once. If a click skipped or repeated a
        // language, two entries would be equal and the count of distinct ones would be smaller.
        for (var i = 0; i < Tarv.Languages.Count; i++)
        {
            game.Click("btnLanguage");
            seen.Add((game.Text("btnLanguage"), game.Text("btnOptions"), Lettering.EasternFont.Alive()?.Name ?? "no font", Input.WritesKana));
        }
        Assert.Equal(seen.Count, seen.Distinct().Count());
        // Except leaves those of the three expected entries that were not seen, so an empty result
        // means that all three were. Other languages may be in the list as well.
        Assert.Empty(new[] { ("English", "Settings", "MokuhanKana", false), ("中文", "设置", "MokuhanKanji", false), ("日本語", "設定", "MokuhanKana", true) }.Except(seen));
        // This loop ends only when the name appears, which the check above has already made
        // certain.
        while (game.Text("btnLanguage") != "中文")
            game.Click("btnLanguage");
        game.Restart("MainMenu");
        Assert.Equal(("设置", 2), (game.Text("btnOptions"), Tarv.Game.Language));

        // A journey that was saved in another language continues in the language that the player has chosen.
        var saved = Tarv.Game.SaveGame();
        // Puts language 0 into the saved game while the player's choice is 2. Loading it and
        // entering the town must leave the 2 in place.
        saved.Set("language", 0);
        Tarv.Game.LoadGame(saved);
        Scenes.Load("Town");
        game.Pass(0.5f);
        Assert.Equal(2, Tarv.Game.Language);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(600, 1100)]
    [InlineData(640, 900)]
    public void AllDuelsAreListedInsideTheWindowAboveTheButton(int width, int height)
    {
        using var game = new Played("LevelMenu");
        World.Current.Resize(width, height);
        game.Pass(0.2f);
        var button = game.Find("btnContinue").Get<RectLayout>()!;
        var top = button.Transform.PointToWorld(new(0, button.Rect.YMax, 0)).Y;
        foreach (var card in World.Current.Find<LevelMenu>()!.gContainer[0].AllInChildren<StageCard>())
        {
            var layout = card.WorldObject.Get<RectLayout>()!;
            var left = layout.Transform.PointToWorld(new(layout.Rect.XMin, 0, 0)).X;
            var right = layout.Transform.PointToWorld(new(layout.Rect.XMax, 0, 0)).X;
            Assert.True(left > 0 && right < width, $"{card.Name} reaches from {left} to {right}.");
            Assert.True(layout.Transform.PointToWorld(new(0, layout.Rect.YMin, 0)).Y > top);
        }
    }

    [Fact]
    public void SwipesAndDotsTurnThePagesOfTheDuelList()
    {
        // The handler is added before the first scene loads, so the menu already knows its page
        // size of 3 when it deals out the cards.
        using var game = new Played("LevelMenu", () => Scenes.Loaded += (_, _) => World.Current.Find<LevelMenu>()!.perpage = 3);
        var menu = World.Current.Find<LevelMenu>()!;
        // Rounds up, so that a partly filled page counts too: 7 duels give 9 / 3 = 3 pages, and 6
        // give 8 / 3 = 2. The menu's own pages field is the index of the last page, hence one
        // less.
        var pages = (GameData.totalLevel + 2) / 3;
        Assert.Equal((pages - 1, pages, pages), (menu.pages, menu.pageDots.Count, menu.gContainer.Count));
        Assert.Equal((3, GameData.totalLevel - 3 * (pages - 1)), (Cards(0), Cards(pages - 1)));

        menu.move(-300);
        menu.swipePage(-2);
        Assert.Equal((1, false), (menu.page, menu.canmove));
        // Ignored, because canmove is false while a page is still sliding. After 0.4 seconds page
        // 1 has come to rest at 640, the middle of a window that is 1280 wide.
        menu.GoLeft();
        game.Pass(0.4f);
        Assert.Equal((1, true, 640), (menu.page, menu.canmove, MathF.Round(menu.gContainer[1].Transform.Position.X)));
        menu.GoRight();
        // Follows GoRight with no time between them. The dot has the last word, and page 0 ends up
        // in the middle.
        menu.clickDot(menu.pageDots[0].Child("button")!);
        game.Pass(0.4f);
        Assert.Equal((0, 640), (menu.page, MathF.Round(menu.gContainer[0].Transform.Position.X)));

        int Cards(int page) => menu.gContainer[page].AllInChildren<StageCard>().Count;
    }

    /// <summary>The arrow keys turn the pages. The current page must stay in the middle when the window's shape changes.</summary>
    [Fact]
    public void ThePageOfTheSelectedDuelIsShown()
    {
        using var game = new Played("LevelMenu", () =>
        {
            Preferences.SetInt("levelPassed", 4);
            Scenes.Loaded += (_, _) => World.Current.Find<LevelMenu>()!.perpage = 3;
        });
        var menu = World.Current.Find<LevelMenu>()!;
        // With three duels to a page, level4 is the first on the second page, whose index is 1.
        Assert.Equal(("level4", 1), (EventSystem.Current.Selected!.Name, menu.page));
        World.Current.Resize(600, 1100);
        game.Pass(0.2f);
        // Pages lie one window width apart. At a width of 600 the current page is centred at 300
        // and the one before it at 300 - 600 = -300. After Left, page 0 is at 300 and page 1 at
        // 900.
        Assert.Equal((-300, 300), (Middle(0), Middle(1)));

        game.Press(Key.Left);
        game.Pass(0.4f);
        Assert.Equal((0, 300, 900), (menu.page, Middle(0), Middle(1)));
        game.Press(Key.Right);
        game.Pass(0.4f);
        Assert.Equal(1, menu.page);

        int Middle(int page) => (int)MathF.Round(menu.gContainer[page].Transform.Position.X);
    }

    [Theory]
    [InlineData("eo", null, 1)]
    [InlineData("ja-JP", null, 0)]
    [InlineData("zh-TW", null, 2)]
    [InlineData("ja-JP", 2, 2)]   // a language that the player has chosen is kept
    public void TheGameSpeaksTheSystemsLanguageUntilThePlayerChooses(string system, int? stored, int expected)
    {
        var before = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = new(system);
        try
        {
            using var game = new Played("MainMenu", () =>
            {
                // With null nothing is stored, and the system's language decides. In the last case
                // the stored 2 wins over the Japanese system, which would give 0.
                if (stored is { } choice)
                    Preferences.SetInt("languageID", choice);
            });
            Assert.Equal(expected, Tarv.Game.Language);
        }
        finally
        {
            CultureInfo.CurrentUICulture = before;
        }
    }

    [Fact]
    public void EachLanguageHasTheSameTextsAndTheyFitIntoTheirPlaces()
    {
        using var game = new Played("level1");
        var table = TextTable.Instance;
        // Collects the keys of each language file: the trimmed part before the first equals sign,
        // from lines that have one. The arrays keep the order of the file, so the comparison below
        // demands the same keys in the same order.
        var keys = table.files.Select(file => file!.Text.Split('\n').Where(line => line.Contains('=')).Select(line => line.Split('=')[0].Trim()).ToArray()).ToArray();
        Assert.Equal(Tarv.Languages.Count, keys.Length);
        // Only the first three languages have to be complete. In the others, English texts fill the gaps.
        Assert.All(keys[..3], found => Assert.Equal(keys[0], found));

        foreach (var scene in new[] { "level1", "MainMenu" })
        {
            Scenes.Load(scene);
            game.Pass(0.1f);
            // Opens the boxes that are normally hidden, so that their texts are measured too.
            // ToArray fixes the list first, because activating an object may change the collection
            // that is being read.
            foreach (var thing in World.Current.Objects.Where(thing => thing.Get<KeyFocus>() != null).ToArray())
                thing.Active = true;
            for (var language = 0; language < keys.Length; language++)
            {
                table.Select(language);
                // Every language is measured, including those with gaps. The half unit allows for
                // rounding in the measured widths.
                foreach (var text in World.Current.FindAll<TextLocalizer>().Select(label => label.WorldObject.Get<CanvasText>()!))
                    Assert.True(text.PreferredSize.X <= text.Layout.Size.X + 0.5f, $"\"{text.Text}\" is too long for {text.Name} in {text.Transform.Parent!.Name}.");
            }
        }
    }
}
