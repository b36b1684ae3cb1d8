using System.Threading;
using Xunit;

namespace Window.Tests;

public class DuelTests
{
    /// <summary>
    /// As a bold player does it: he walks up to the ronin under his guard until their blades lock, throws him, and cuts while he
    /// lies there. From the game's start to the victory it mostly takes less than half a minute.
    /// </summary>
    [Fact]
    public void ADuelIsWonWithTheMouse()
    {
        using var game = new PlayedGame(640, 360, "--scene", "level1", "--size", "640x360");
        // The ronin speaks, and the swordsman has the last word.
        game.WaitForPaper(150, 320);
        game.Hold("Up");
        for (var i = 0; i < 8; i++)
        {
            game.Type("Return", 40);
            Thread.Sleep(60);
        }
        // The first way is longer.
        Thread.Sleep(800);
        ThrowAndCut(game);
        // Nobody watches the blows here, so the ronin may be quicker a few times.
        for (var tries = 0; tries < 30 && !HasWon(game); tries++)
        {
            // This tries again where he was beaten, and does nothing else.
            game.Type("Return", 40);
            ThrowAndCut(game);
        }
        // The panel with his score.
        game.WaitForPaper(500, 155);
        game.Close();
    }

    /// <summary>A won stage is stored as soon as the ronin has fallen.</summary>
    private static bool HasWon(PlayedGame game)
    {
        for (var i = 0; i < 15 && !game.Log.Contains("saving.."); i++)
            Thread.Sleep(100);
        return game.Log.Contains("saving..");
    }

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
