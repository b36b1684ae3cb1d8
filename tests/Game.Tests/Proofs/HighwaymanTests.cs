using System;
using System.Collections.Generic;
using System.Linq;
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
    [InlineData("guards", 0, 48)]
    public void VictoriesMatchThePlayersSkill(string who, int least, int most)
    {
        var fights = Enumerable.Range(0, 48).Select(seed => Fight(who, seed)).ToList();
        var won = fights.Count(fight => fight.Won);
        var seconds = fights.Select(static fight => fight.Seconds).Order().ToList();
        Console.WriteLine($"{who,-8}: {won,2} of {fights.Count} won, half of them within {seconds[fights.Count / 2]:0} s, all within {seconds[^1]:0} s, {fights.Average(fight => fight.Left),3:0} life left");
        Assert.InRange(won, least, most);
    }

    private static (bool Won, float Seconds, int Left, float Harm) Fight(string who, int seed)
    {
        using var game = new Played("Meadow", seed: seed + 1);
        // The simulated player would take everybody else for an opponent, too.
        foreach (var other in Fencer.Opponents.Where(static one => one.Setting.ID != (int)CombatantID.Highwayman).ToList())
            EngineObject.Destroy(other.SpawnedObject);
        game.Pass(0.1f);
        var robber = Fencer.Opponents.Single().SpawnedObject!.Transform;
        Fencer.Hero.SpawnedObject!.Transform.Position = robber.Position + robber.Forward * 5;
        for (var i = 0; i < 100 && !Tarv.Battle.IsBattleRunning; i++)
            game.Pass(0.1f);
        var fencer = new Fencer(seed, who == "beginner" ? 0.45f : 0.25f);
        return fencer.Fight(SeriesTests.Way(fencer, who));
    }
}
