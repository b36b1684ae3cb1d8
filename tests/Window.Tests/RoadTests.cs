using Xunit;

namespace Window.Tests;

/// <summary>Tests what new players do in their first minute.</summary>
public class RoadTests
{
    [Fact]
    public void AClickCountsWhereItWasMadeHoweverFastTheMouseLeaves()
    {
        using var game = new PlayedGame();
        game.WaitUntil(screen => screen.FindStroke() != null, "the title");
        // Clicks "Settings", and moves the mouse on to "Quit" immediately. A click there would end the game.
        game.ClickAndLeave(280, 537, 280, 590);
        // Waits for the panel of the settings, which covers the sky.
        game.WaitForPaper(800, 420);
        game.Close();
    }

    [Fact]
    public void TheListOfDuelsLeadsFromTheTitleIntoAStageAndEscapeLeadsBack()
    {
        using var game = new PlayedGame();
        game.OpenDuels();
        game.ClickChosen();
        game.WaitForLog("Scene \"level1\" has begun");
        // Waits for the button in the upper left corner.
        game.WaitForPaper(28, 32);

        game.Type("Escape");
        game.WaitForLog("Scene \"LevelMenu\" has begun", times: 2);
        game.Type("Escape");
        game.WaitForLog("Scene \"0 Main Menu\" has begun", times: 2);
        game.Close();
    }
}
