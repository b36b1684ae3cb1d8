using Xunit;

namespace Window.Tests;

public class WindowTests
{
    [Fact]
    public void GameDrawsResizesAndClosesLikeAnyProgram()
    {
        using var game = new PlayedGame();
        game.WaitUntil(screen => screen.Colors > 12, "a picture");

        game.Resize(640, 480);
        game.WaitUntil(screen => screen.Pixels[^1] << 8 == 0, "the bare screen beside the smaller window");
        game.WaitUntil(screen => screen.Colors > 12, "a picture in the smaller window");

        game.Close();
    }

    [Fact]
    public void LoggingOutEndsTheGameAsItsCrossDoes()
    {
        using var game = new PlayedGame();
        game.WaitUntil(screen => screen.Colors > 12, "a picture");
        game.LogOut();
        game.ExpectEnd();
    }

    [Fact]
    public void AnOldGraphicsDriverIsNamedInsteadOfACrash()
    {
        var (code, log) = PlayedGame.StartWithOldDriver();
        Assert.Equal(1, code);
        Assert.Contains("needs OpenGL 3.3", log);
    }
}
