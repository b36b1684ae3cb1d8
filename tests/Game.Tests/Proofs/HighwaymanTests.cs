using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>Tests whether simulated players win the fight against the highwayman, their first by strokes outside a duel.</summary>
public class HighwaymanTests
{
    [Fact]
    public void WhoFollowsTheHintWinsAndWhoSlashesWildlyLoses()
    {
        Assert.Equal(3, Enumerable.Range(0, 3).Count(static seed => Fight("able", seed).Won));
        Assert.Equal(0, Enumerable.Range(0, 3).Count(static seed => Fight("flails", seed).Won));
    }

    [Theory(Explicit = true)]
    [InlineData("able", 48, 48)]
    [InlineData("beginner", 40, 48)]
    [InlineData("strolls", 46, 48)]
    [InlineData("flails", 0, 4)]
    [InlineData("charges", 0, 4)]
    [InlineData("runs in", 0, 4)]
    [InlineData("guards", 0, 4)]
    public void VictoriesMatchThePlayersSkill(string who, int least, int most)
    {
        var fights = Enumerable.Range(0, 48).Select(seed => Fight(who, seed)).ToList();
        var won = fights.Count(fight => fight.Won);
        var seconds = fights.Select(static fight => fight.Seconds).Order().ToList();
        Console.WriteLine($"{who,-8}: {won,2} of {fights.Count} won, half of them within {seconds[fights.Count / 2]:0} s, all within {seconds[^1]:0} s, {fights.Average(fight => fight.Left),3:0} life left");
        Assert.InRange(won, least, most);
    }

    /// <summary>The camera also must not fly through the highwayman when a fight begins.</summary>
    /// <param name="pause">How long the player stops somewhere on the road, in seconds.</param>
    /// <param name="flees">Whether the player turns back as soon as the highwayman comes near.</param>
    [Theory(Explicit = true)]
    [InlineData(0, false, 13, 23)]
    [InlineData(5, false, 20, 24)]
    [InlineData(0, true, 0, 3)]
    public void MostPlayersMeetHimOnTheirFirstWayButCanRunAway(float pause, bool flees, int least, int most)
    {
        var nearest = Enumerable.Range(0, 24).Select(seed => Walk(seed, pause, flees)).Where(static near => near != null).ToList();
        Console.WriteLine($"Met after {pause} s on the road{(flees ? ", running away" : "")}: {nearest.Count} of 24, camera at least {nearest.Min():0.0} m from him");
        Assert.InRange(nearest.Count, least, most);
        Assert.True(nearest.Count(static near => near < 1) <= 1);
    }

    /// <summary>Runs from the town to the barrier.</summary>
    /// <returns>How near the camera came to the highwayman in the first seconds of the fight, in metres; null if there was no fight.</returns>
    private static float? Walk(int seed, float pause, bool flees)
    {
        using var game = new Played("Meadow", seed: seed + 1);
        var chance = new Random(seed);
        game.Pass(4 * chance.NextSingle());
        var (hero, robber) = (Fencer.Hero.SpawnedObject!.Transform, MeadowTests.Find(CombatantID.Highwayman));
        hero.Position += (2 * chance.NextSingle() - 1) * Vector3.UnitX;
        var stop = 28 * chance.NextSingle() - 14;
        World.Current.Press(Key.W);
        // Even with a pause, the whole way takes less than 20 seconds.
        for (var i = 0; i < 200 && !Tarv.Battle.InBattle && hero.Position.Z > -20; i++)
        {
            game.Pass(0.1f);
            if (flees && robber.MoveAI!.Mode == MoveAIMode.Hunt && Vector3.Distance(hero.Position, robber.SpawnedObject!.Transform.Position) < 5)
            {
                World.Current.Release(Key.W);
                World.Current.Press(Key.S);
            }
            if (pause <= 0 || hero.Position.Z < stop)
                continue;
            World.Current.Release(Key.W);
            game.Pass(pause);
            pause = 0;
            World.Current.Press(Key.W);
        }
        if (!Tarv.Battle.InBattle)
            return null;
        var nearest = float.MaxValue;
        for (var time = 0f; time < 3; time += Fencer.Frame)
        {
            World.Current.Step(Fencer.Frame);
            nearest = MathF.Min(nearest, Vector3.Distance(World.Current.Drawing.Views[0].Position, robber.SpawnedObject!.Transform.Position + 1.2f * Vector3.UnitY));
        }
        return nearest;
    }

    private static (bool Won, float Seconds, int Left, float Harm) Fight(string who, int seed)
    {
        using var game = new Played("Meadow", seed: seed + 1);
        // The simulated player would take everybody else for an opponent, too.
        foreach (var other in Fencer.Opponents.Where(static one => one.Setting.ID != (int)CombatantID.Highwayman).ToList())
            EngineObject.Destroy(other.SpawnedObject);
        game.Pass(0.1f);
        var robber = Fencer.Opponents.Single().SpawnedObject!.Transform;
        Fencer.Hero.SpawnedObject!.Transform.Position = robber.Position + robber.Forward * 3;
        for (var i = 0; i < 100 && !Tarv.Battle.IsBattleRunning; i++)
            game.Pass(0.1f);
        var fencer = new Fencer(seed, who == "beginner" ? 0.45f : 0.25f);
        return fencer.Fight(SeriesTests.Way(fencer, who));
    }
}
