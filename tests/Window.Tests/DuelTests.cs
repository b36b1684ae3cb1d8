using System.Threading;
using Xunit;

namespace Window.Tests;

public class DuelTests
{
    /// <summary>
    /// Walks up to the ronin with the guard raised, and cuts without watching his blows. The duel may end in victory or defeat.
    /// </summary>
    [Fact]
    public void ADuelIsFoughtToItsEndWithTheMouse()
    {
        using var game = new PlayedGame(640, 360, "--scene", "level1", "--size", "640x360");
        // Waits for the conversation: the ronin speaks first, and the player has the last word.
        game.WaitForPaper(150, 320);
        var begun = CountBeginnings(game);
        game.Hold("Up");
        for (var i = 0; i < 8; i++)
        {
            game.Type("Return", 40);
            Thread.Sleep(60);
        }
        // The first time, it takes longer to reach the ronin.
        Thread.Sleep(800);
        var hasWon = false;
        for (var tries = 0; tries < 60 && !hasWon && CountBeginnings(game) == begun; tries++)
        {
            ThrowAndCut(game);
            // The game saves a victory as soon as the ronin has fallen.
            hasWon = game.Log.Contains("saving..");
            if (!hasWon)
                game.Type("Return", 40);
        }
        if (hasWon)
            game.WaitForPaper(500, 155);
        else
            Assert.True(CountBeginnings(game) > begun, "The duel has no end.");
        game.Close();
    }

    private static int CountBeginnings(PlayedGame game) => game.Log.Split("\"level1\" has begun").Length;

    private static void ThrowAndCut(PlayedGame game)
    {
        game.Hold("Up");
        game.Stroke((380, 165), (510, 255), rests: 1100);
        game.Release("Up");
        Thread.Sleep(800);
        // Tries the great cut, for which the player may lack the breath, and then makes two plain cuts.
        game.Type("space", 40);
        for (var i = 0; i < 2; i++)
        {
            game.Stroke((315, 120), (445, 210));
            Thread.Sleep(250);
        }
        // Steps back, so that the next attack can begin with a walk up to the ronin.
        game.Type("Down", 500);
    }
}
