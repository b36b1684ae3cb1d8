using Halden.Desktop;
using Xunit;

namespace Window.Tests;

public class WindowTests
{
    [Fact]
    public void TheGameDrawsResizesAndClosesLikeAnyProgram()
    {
        using var game = new PlayedGame();
        game.WaitUntil(screen => screen.Colors > 12, "a picture");

        game.Resize(640, 480);
        game.WaitUntil(screen => screen.Pixels[^1] << 8 == 0, "the bare screen beside the smaller window");
        game.WaitUntil(screen => screen.Colors > 12, "a picture in the smaller window");

        game.Close();
        Assert.Contains("Scene \"0 Main Menu\" has begun", game.KeptLog);
    }

    [Fact]
    public void LoggingOutEndsTheGameNormally()
    {
        using var game = new PlayedGame();
        game.WaitUntil(screen => screen.Colors > 12, "a picture");
        game.LogOut();
        game.ExpectEnd();
    }

    [Fact]
    public void F11SwitchesToTheFullScreenAndBack()
    {
        using var game = new PlayedGame(1280, 720, "--size", "640x360");
        game.WaitUntil(screen => screen.Colors > 12, "a picture");
        game.Type("F11");
        game.WaitUntil(screen => screen.Pixels[^1] << 8 != 0 && screen.Pixels[1279] << 8 != 0, "a picture up to the edges");
        game.Type("F11");
        game.WaitUntil(screen => screen.Pixels[^1] << 8 == 0, "the bare screen beside the window");
        game.Close();
    }

    [Fact]
    public void ADuelPausesWithoutTheFocusAndTheClickThatLeadsBackPressesNothing()
    {
        using var game = new PlayedGame("--scene", "level1");
        game.WaitUntil(screen => screen.Colors > 12, "a picture");
        (int X, int Y)? goOn = null;
        game.Leave();
        game.WaitUntil(screen => (goOn = screen.FindStroke()) != null, "the pause");
        game.ClickBack(goOn!.Value.X, goOn.Value.Y);
        System.Threading.Thread.Sleep(1500);
        // The panel has stopped moving by now, so this is the button's final position.
        Assert.NotNull(goOn = game.Look().FindStroke());
        game.ClickChosen();
        game.WaitUntil(screen => screen.FindStroke() == null, "the duel");

        // Releasing a key in another window must not count as coming back to the game.
        game.Hold("w");
        game.Leave();
        game.Release("w");
        game.WaitUntil(screen => screen.FindStroke() != null, "the pause");
        // While another window has the focus, the mouse moves across the game's window and stops over the button
        // "Leave the duel". That must not select the button.
        game.Move((560, 600), (560, 500), (560, 420), (560, 410));
        game.ComeBack();
        System.Threading.Thread.Sleep(300);
        game.WaitUntil(screen => screen.FindStroke() == goOn, "\"Fight on\" still chosen");
        game.Type("Return");
        game.WaitUntil(screen => screen.FindStroke() == null, "the duel");
        game.Close();
    }

    [Fact]
    public void SwappedMouseButtonsAreSwappedInTheGame()
    {
        using var game = new PlayedGame();
        game.ChooseDuels();
        game.SwapMouseButtons();
        // On a busy machine, the game may notice only after the first click that the mouse buttons are swapped.
        game.WaitUntil(() =>
        {
            game.ClickChosen(button: 3);
            System.Threading.Thread.Sleep(1000);
            return game.Log.Contains("\"LevelMenu\" has begun");
        }, "the list of duels");
        game.Close();
    }

    /// <summary>
    /// The game saves the journey again while its window closes, so that the player keeps everything that has happened since the last save.
    /// </summary>
    [Fact]
    public void ClosingTheWindowSavesTheJourney()
    {
        using var game = new PlayedGame();
        // Chooses "The journey", reads why the player sets out, and leaves the first duel for the town.
        game.ClickChosen();
        game.WaitForPaper(400, 590);
        game.WaitUntil(() => { game.Type("Return"); return game.Log.Contains("Scene \"level1\" has begun"); }, "the first duel");
        var before = game.SavedAt;
        // The buttons only work once the duel has faded in, so this waits until the ronin speaks.
        game.WaitForPaper(400, 670);
        game.Click(47, 47);
        game.WaitForLog("Scene \"Town\" has begun", times: 2);
        // The journey is saved as soon as the player can walk, so the keys work now.
        game.WaitUntil(() => game.SavedAt > before, "a saved journey");
        game.Hold("w");
        System.Threading.Thread.Sleep(1500);
        game.Release("w");
        before = game.SavedAt;
        System.Threading.Thread.Sleep(100);
        game.Close();
        Assert.True(game.SavedAt > before);
    }

    /// <summary>
    /// A screen that reports 120 Hz may have 119.88 or 120.05. Only a graphics card keeps the game in step with it, if the game lets it.
    /// </summary>
    [Theory]
    [InlineData(0, 144, true, 145)]
    [InlineData(120, 120, true, 121)]
    [InlineData(30, 60, true, 30)]
    [InlineData(120, 60, true, 120)]
    [InlineData(0, 144, false, 144)]
    [InlineData(0, 50, false, 60)]
    public void TheGameWaitsForItsOwnClockOnlyIfTheScreenIsFasterThanWanted(int wanted, int refreshRate, bool hasCard, int expected) =>
        Assert.Equal(expected, GameWindow.FindMaxRate(wanted, refreshRate, hasCard));

    [Fact]
    public void AnOldGraphicsDriverLeadsToAClearMessageInsteadOfACrash()
    {
        var (code, log) = PlayedGame.StartWithOldDriver();
        Assert.Equal(1, code);
        Assert.Contains("needs OpenGL 3.3", log);
    }
}
