using System.Threading;
using Xunit;

namespace Window.Tests;

public class DuelTests
{
    /// <summary>
    /// As a bold player does it: he walks up to the ronin under his guard, and cuts. Nobody watches the blows here, so it may end
    /// either way: with the victory's panel, or with a defeat after which Enter begins anew.
    /// </summary>
    [Fact]
    public void ADuelIsFoughtToItsEndWithTheMouse()
    {
        using var game = new PlayedGame(640, 360, "--scene", "level1", "--size", "640x360");
        // The ronin speaks, and the swordsman has the last word.
        game.WaitForPaper(150, 320);
        var begun = CountBeginnings(game);
        game.Hold("Up");
        for (var i = 0; i < 8; i++)
        {
            game.Type("Return", 40);
            Thread.Sleep(60);
        }
        // The first way is longer.
        Thread.Sleep(800);
        var hasWon = false;
        for (var tries = 0; tries < 60 && !hasWon && CountBeginnings(game) == begun; tries++)
        {
            ThrowAndCut(game);
            // A won stage is stored as soon as the ronin has fallen.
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
        // The great cut while he has the breath for it, or else plain ones.
        game.Type("space", 40);
        for (var i = 0; i < 2; i++)
        {
            game.Stroke((315, 120), (445, 210));
            Thread.Sleep(250);
        }
        // Blades lock when they meet, not when they have met.
        game.Type("Down", 500);
    }
}
