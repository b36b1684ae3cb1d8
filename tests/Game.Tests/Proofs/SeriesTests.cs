using System;
using System.Collections.Generic;
using Halden;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>All stages, fought by people who know more or less about it.</summary>
public class SeriesTests
{
    /// <param name="least">Of three fights, and so the most.</param>
    [Theory]
    [InlineData("level1", "beginner", 3, 3)]
    [InlineData("level2", "able", 2, 3)]
    [InlineData("level3", "able", 2, 3)]
    [InlineData("level4", "able", 2, 3)]
    [InlineData("level3", "flails", 0, 1)]
    [InlineData("level4", "flails", 0, 0)]
    public void WhoCanFightWinsAndWhoFlailsLosesTheLastStages(string stage, string who, int least, int most)
    {
        var won = 0;
        for (var seed = 0; seed < 3; seed++)
            won += Fight(stage, who, seed).Won ? 1 : 0;
        Assert.InRange(won, least, most);
    }

    private static (bool Won, float Seconds, int Left) Fight(string stage, string who, int seed)
    {
        using var game = new Played(stage);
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
