using Xunit;

namespace Window.Tests;

/// <summary>What a new player does in his first minute.</summary>
public class RoadTests
{
    [Fact]
    public void TwoClicksLeadFromTheTitleIntoAStageAndEscapeLeadsBack()
    {
        using var game = new PlayedGame();
        game.WaitForPaper(150, 600);
        game.Click(273, 430);
        game.WaitForLog("Scene \"LevelMenu\" has begun");
        game.WaitForPaper(98, 540);
        game.Click(213, 330);
        game.WaitForLog("Scene \"level1\" has begun");
        game.WaitForPaper(28, 32);

        game.Type("Escape");
        game.WaitForLog("Scene \"LevelMenu\" has begun", times: 2);
        game.Type("Escape");
        game.WaitForLog("Scene \"0 Main Menu\" has begun", times: 2);
        game.WaitForPaper(150, 600);
        game.Click(273, 584);
        game.ExpectEnd();
    }
}
