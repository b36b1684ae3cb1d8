using Halden;
using Xunit;

namespace Game.Tests;

public class SoundTests
{
    [Fact]
    public void SoundsHaveTheirSourcesAndSpentOnesAreRecycled()
    {
        using var game = new Played("MainMenu");
        var manager = GameManager.getInstance();
        var player = game.Find("music").Get<musicScript>()!;
        for (var i = 0; i < 31; i++)
            Assert.NotNull(manager.playSfx("click"));
        game.Pass(0.2f);
        Assert.Equal(16, player.asgroups.Count);
        Assert.True(manager.isPlayingSfx("click"));

        var music = manager.bgMusic!;
        music.Time = 3;
        manager.playMusic("bgmusic", false);
        Assert.True(music.Time >= 3);
        manager.playMusic("bgmusic", true);
        Assert.Equal((music, true), (manager.bgMusic, music.Time < 1));

        GameData.instance.isSfxOn = 1;
        Assert.Null(manager.playSfx("click"));
    }
}
