using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>Tests that the player sees both opponents in the duel with two of them.</summary>
public class ClearSightTests
{
    /// <summary>How far a fighter's limbs reach to each side, and how much of an opponent must appear beside the player, in metres.</summary>
    private const float Reach = 0.45f, Least = 0.4f;

    [Theory]
    [InlineData("able", 1280, 720)]
    [InlineData("walks left", 1280, 720)]
    [InlineData("able", 405, 720)]
    public void NeitherThePlayerNorTheEdgeOfTheScreenHidesAnOpponent(string who, int width, int height)
    {
        using var game = SeriesTests.Enter("level3", seed: 1, learns: false);
        World.Current.Resize(width, height);
        var fencer = new Fencer(seed: 1, reaction: 0.25f);
        var way = SeriesTests.Way(fencer, who);
        var (frames, cut, hidden) = (0, 0, 0);
        for (; frames < 12 / Fencer.Frame; frames++)
        {
            fencer.Pass(way);
            var standing = Fencer.Opponents.Where(static enemy => !enemy.Dead).ToArray();
            cut += standing.Any(IsCutOff) ? 1 : 0;
            hidden += standing.Any(IsHidden) ? 1 : 0;
        }
        Assert.InRange(cut / (float)frames, 0, 0.01f);
        Assert.InRange(hidden / (float)frames, 0, 0.04f);
    }

    /// <summary>He runs between his opponents, and the camera used to whip round to their other side and back.</summary>
    [Fact]
    public void TheViewTurnsSlowlyAroundAPlayerWhoWalksToTheRight()
    {
        using var game = SeriesTests.Enter("level3", seed: 2, learns: false);
        var fencer = new Fencer(seed: 2, reaction: 0.25f);
        var way = SeriesTests.Way(fencer, "walks right");
        var (frames, fast) = (0, 0);
        for (; frames < 20 / Fencer.Frame; frames++)
        {
            var before = World.Current.Drawing.Views[0].Forward with { Y = 0 };
            fencer.Pass(way);
            fast += Maths.Angle(before, World.Current.Drawing.Views[0].Forward with { Y = 0 }) > 90 * Fencer.Frame ? 1 : 0;
        }
        Assert.InRange(fast / (float)frames, 0, 0.02f);
    }

    /// <summary>The view used to swing round when the colours returned, and the red sun left the screen.</summary>
    [Fact]
    public void TheViewStaysWhereTheLastStrokeHasShownIt()
    {
        using var game = SeriesTests.Enter("level3", seed: 1, learns: false);
        var hero = Fencer.Hero.SpawnedObject!.Transform;
        game.Pass(2);
        var ahead = Maths.Normalize((hero.Position - Camera.Main!.Transform.Position) with { Y = 0 });
        foreach (var enemy in Fencer.Opponents.ToArray())
        {
            // The player hides both opponents, so the camera would have to turn.
            enemy.SpawnedObject!.Transform.Position = hero.Position + ahead * 2;
            enemy.Death();
        }
        game.Pass(0.1f);
        var printed = Camera.Main.Transform.Forward;
        game.Pass(2);
        Assert.InRange(Maths.Angle(printed, Camera.Main.Transform.Forward), 0, 5);
    }

    private static Vector3 Place(Combatant fighter) => fighter.SpawnedObject!.Transform.Position + Vector3.UnitY;

    private static bool IsCutOff(Combatant opponent)
    {
        var (camera, aside) = (Camera.Main!, Camera.Main!.Transform.Right * Reach);
        return camera.WorldToViewport(Place(opponent) - aside).X < 0 || camera.WorldToViewport(Place(opponent) + aside).X > 1;
    }

    private static bool IsHidden(Combatant opponent)
    {
        var camera = Camera.Main!.Transform;
        var (own, other) = (camera.PointToLocal(Place(Fencer.Hero)), camera.PointToLocal(Place(opponent)));
        return other.Z > own.Z && MathF.Abs(other.X / other.Z * own.Z - own.X) < Least;
    }
}
