using System.Threading;
using Xunit;

namespace Window.Tests;

public class DuelTests
{
    /// <summary>
    /// As a bold player does it: he walks up to the ronin under his guard until their blades lock, throws him, and cuts while he
    /// lies there.
    /// </summary>
    [Fact]
    public void ADuelIsWonWithTheMouse()
    {
        using var game = new PlayedGame(640, 360, "--scene", "level1", "--size", "640x360");
        game.WaitForLog("has begun");
        game.Hold("Up");
        // First he speaks.
        for (var i = 0; i < 20; i++)
        {
            game.Type("Return", 40);
            Thread.Sleep(60);
        }
        game.WaitUntil(() => ThrowAndCut(game), "the victory");
        game.Close();
    }

    /// <returns>The duel is won: a won stage is stored at once.</returns>
    private static bool ThrowAndCut(PlayedGame game)
    {
        game.Hold("Up");
        game.Stroke((380, 165), (510, 255), rests: 1200);
        game.Release("Up");
        for (var i = 0; i < 3; i++)
        {
            Thread.Sleep(150);
            game.Stroke((315, 120), (445, 210));
            // The great cut goes through his guard.
            game.Type("space", 40);
            if (game.Log.Contains("saving.."))
                return true;
        }
        Thread.Sleep(150);
        game.Type("Down", 400);
        return game.Log.Contains("saving..");
    }
}
