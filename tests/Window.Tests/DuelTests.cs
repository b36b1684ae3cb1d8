using Xunit;

namespace Window.Tests;

public class DuelTests
{
    [Fact]
    public void ADuelIsWonWithTheMouse()
    {
        using var game = new PlayedGame(640, 360, "--scene", "level1", "--size", "640x360");
        game.WaitForLog("has begun");
        // First he speaks.
        game.WaitUntil(() => Cut(game), "the victory");
        game.Close();
    }

    private static bool Cut(PlayedGame game)
    {
        game.Type("Return", 40);
        game.Stroke((280, 130), (410, 220));
        // The great cut goes through his guard.
        game.Type("space", 40);
        // A won stage is stored at once.
        return game.Log.Contains("saving..");
    }
}
