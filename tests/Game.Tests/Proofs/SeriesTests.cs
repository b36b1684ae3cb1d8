using System;
using System.Linq;
using Halden;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>All stages, fought by people who know more or less about it.</summary>
public class SeriesTests
{
    /// <param name="least">Of three fights, and so the most.</param>
    [Theory]
    [InlineData("level1", "beginner", 2, 3)]
    [InlineData("level2", "able", 2, 3)]
    [InlineData("level3", "able", 2, 3)]
    [InlineData("level4", "able", 2, 3)]
    [InlineData("level4", "flails", 0, 0)]
    public void WhoCanFightWinsAndWhoFlailsLosesTheLastStage(string stage, string who, int least, int most) =>
        Assert.InRange(Enumerable.Range(0, 3).Count(seed => Fight(stage, who, seed).Won), least, most);

    /// <summary>Enough of them to see a change of the balance. It takes minutes.</summary>
    [Theory(Explicit = true)]
    [InlineData("level1", "flails", 12, 20)]
    [InlineData("level1", "beginner", 17, 20)]
    [InlineData("level1", "able", 19, 20)]
    [InlineData("level2", "flails", 0, 3)]
    [InlineData("level2", "beginner", 7, 18)]
    [InlineData("level2", "able", 18, 20)]
    [InlineData("level3", "flails", 0, 5)]
    [InlineData("level3", "beginner", 0, 8)]
    [InlineData("level3", "able", 15, 20)]
    [InlineData("level4", "flails", 0, 1)]
    [InlineData("level4", "beginner", 0, 8)]
    [InlineData("level4", "able", 11, 19)]
    public void OfTwentyFights(string stage, string who, int least, int most)
    {
        var fights = Enumerable.Range(0, 20).Select(seed => Fight(stage, who, seed)).ToList();
        var won = fights.Count(fight => fight.Won);
        Console.WriteLine($"{stage}, {who,-8}: {won,2} of {fights.Count} won in {fights.Average(fight => fight.Seconds),3:0} s, {fights.Average(fight => fight.Left),3:0} life left");
        Assert.InRange(won, least, most);
    }

    private static (bool Won, float Seconds, int Left) Fight(string stage, string who, int seed)
    {
        using var game = new Played(stage, seed: seed + 1);
        if (World.Current.Find("Opening") is { } opening)
            EngineObject.Destroy(opening);
        game.Pass(0.5f);
        var fencer = new Fencer(seed, who == "beginner" ? 0.45f : 0.25f);
        return fencer.Fight(who switch
        {
            "flails" => fencer.Flail(),
            "beginner" => fencer.GuardAndAnswer(0.3f, 0.8f),
            _ => fencer.Master(),
        });
    }
}
