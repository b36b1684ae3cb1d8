/*
 * Checks that the season, light and lanterns of a place follow the progress of the journey. Two
 * tests change variables or statistics and load Town again, because the place picks up that
 * progress when it loads. Shown and Air read the current world at each use, so they describe the
 * scene loaded last. The ground test needs no journey and compares bare copies of a place.
 */
using System.Linq;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

public class YearTests
{
    private static Year Shown => World.Current.Find("Place")!.Get<Year>()!;

    /// <summary>
    /// The name of a copied template ends in "(Clone)", so "Spring Evening(Clone)" becomes "Spring
    /// Evening".
    /// </summary>
    private static string Air => Shown.WorldObject.InChildren<Atmosphere>()!.WorldObject.Name.Replace("(Clone)", "");

    /// <summary>A season changes only how a place looks. It must neither block a path nor open one.</summary>
    [Theory]
    [InlineData("town")]
    [InlineData("yard")]
    [InlineData("meadow")]
    public void TheSameGroundCanBeWalkedInEverySeason(string place)
    {
        var spring = Bodies("spring");
        // Without this check, four empty lists would count as equal.
        Assert.True(spring.Length > 50);
        foreach (var season in new[] { "summer", "autumn", "winter" })
            Assert.Equal(spring, Bodies(season));

        string[] Bodies(string season)
        {
            using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
            world.Copy(Assets.Load<WorldObject>($"Templates/place-{place}.template")!).Add<Year>().season = season;
            world.Step(0.02f);
            world.Step(0.02f);
            Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
            // Sorted, because only the set of colliders matters, not the order in which they are
            // found.
            return [.. world.FindAll<Collider>().Select(static body => $"{body.WorldObject.Name} {body.WorldObject.Layer} {body.Bounds.Min} {body.Bounds.Max}").Order()];
        }
    }

    [Fact]
    public void EachVictoryBringsTheNextSeasonWhichARestartKeeps()
    {
        using var game = new Played("Town");
        Assert.Equal("Spring Evening", Air);
        // The rounds build on each other: earlier victories stay set, and CameDown must bring back
        // spring in spite of them.
        foreach (var (won, season) in new[] { (GameVariables.Won("level1"), "Summer"), (GameVariables.Won("level2"), "Autumn"), (GameVariables.Won("level3"), "Winter"), (GameVariables.CameDown, "Spring") })
        {
            Tarv.Game.Variables.Set(won, true);
            Scenes.Load("Town");
            game.Pass(2);
            Assert.Equal($"{season} Evening", Air);
            Assert.Equal(season == "Winter" ? ["StepSnow1", "StepSnow2", "StepSnow3", "StepSnow4"] : [], World.Current.FindAll<Underfoot>().SelectMany(static ground => ground.steps).Select(static step => step.Alive()?.Name));
            game.Restart("Town");
            game.Pass(1);
            Assert.Equal($"{season} Evening", Air);
        }
    }

    [Fact]
    public void ANewJourneyIsSavedUnderTheNameOfItsPlace()
    {
        using var game = new Played("Town");
        game.Pass(3);
        Assert.Contains(Tarv.Areas.GetName((int)AreaID.Town), Tarv.SaveGame.GetFileInfo(SaveGameHandler.AUTOSAVE_INDEX).Text);
    }

    [Fact]
    public void TheLanternsBurnAfterTwoVictoriesUntilTheNextMorning()
    {
        using var game = new Played("Town");
        for (var fight = 0; fight < 2; fight++)
            Tarv.Statistic.BattleWon();
        // Victories alone leave the place as it is until it is loaded again.
        Assert.Equal("Spring Evening", Air);
        Scenes.Load("Town");
        game.Pass(2);
        Assert.Equal(("Spring Night", true), (Air, Shown.lanterns!.Active));
        var innkeeper = game.Find("Innkeeper").Transform;
        Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform.Position = innkeeper.Position + innkeeper.Forward * 1.3f;
        game.Pass(0.5f);
        innkeeper.WorldObject.Get<EventInteraction>()!.Interact();
        // The player may still be free to interact before the talk begins, so this counts as its
        // end only after three presses.
        for (var press = 0; press < 20 && !(press > 2 && Tarv.Control.CanInteract); press++, game.Pass(1))
            game.Press(Key.Return);
        Assert.Equal(("Spring Evening", false), (Air, Shown.lanterns!.Active));
    }
}
