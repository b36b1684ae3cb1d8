using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>The project data as the build has written it, enciphered sections and pictures included.</summary>
public class ProjectTests
{
    [Fact]
    public void TheGameStartsWithItsOwnProject()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var starter = Assets.Load<WorldObject>("Templates/game-start.template")!;
        world.Copy(starter);
        world.Copy(starter);
        world.Step(0.02f);

        Assert.Equal(["日本語", "English", "中文"], Tarv.Languages.GetNames(false));
        Assert.All(Tarv.Languages.data, language => Assert.True(language.icon.IsAlive()));
        Assert.Equal("Default Text", Tarv.Colors.GetName(0));
        Assert.True(Tarv.SaveGameMenu.storeOptionLanguage);
        Assert.IsType<SceneNotes.Settings>(Assert.Single(Tarv.Plugins.data).settings);
        Assert.Empty(Indexes.PointingNowhere());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }
}
