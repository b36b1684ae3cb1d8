using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>The road leads out of the post town to the duels, and on where it was left for them.</summary>
public class RoadTests
{
    private static Transform Body => Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;

    private static void Walk(Played game, Vector3 to, int answers = 0)
    {
        Body.Position = to;
        game.Pass(1.5f);
        Assert.False(Tarv.Control.CanInteract);
        for (; answers > 0; answers--)
        {
            game.Press(Key.Return);
            game.Pass(1);
        }
        game.Pass(3);
    }

    [Fact]
    public void AfterANightAtTheInnTheFerryLeadsToADuelAndBack()
    {
        using var game = new Played("Town");
        Tarv.Game.Variables.Set(GameVariables.RiverFell, true);
        Walk(game, new(0, 0, -6.9f), answers: 3);
        // The ronin has his say there too.
        Assert.Equal(("level1", true), (Scenes.Active.Name, Tarv.Control.InEvent));
        game.Press(Key.Escape);
        game.Pass(3);
        Assert.Equal(("Town", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
        Assert.True(Vector3.Distance(new(0, 0, -4.2f), Body.Position) < 1, $"{Body.Position}");
        Assert.NotNull(Body.WorldObject.Get<MousePlayerController>());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void TheBarrierLeadsFartherWithEachDuelThatWasWon()
    {
        using var game = new Played("Meadow");
        foreach (var stage in new[] { "level2", "level3", "level4" })
        {
            Walk(game, new(0, 0, 20.5f), answers: 3);
            Assert.Equal(stage, Scenes.Active.Name);
            game.Stage.gameWin(false);
            game.Pass(3);
            Assert.Equal("Back to the road", game.Text(stage == "level4" ? "Stage UI/panelWin/panel/btnTitle" : "Stage UI/panelWin/panel/btnNext"));
            game.Press(Key.Return);
            game.Pass(3);
            Assert.Equal(("Meadow", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
        }
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void WhoChoosesADuelFromTheListComesBackToIt()
    {
        using var game = new Played("level1");
        game.Press(Key.Escape);
        game.Pass(2);
        Assert.Equal("LevelMenu", Scenes.Active.Name);
    }
}
