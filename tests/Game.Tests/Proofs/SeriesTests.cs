using System;
using System.Collections.Generic;
using System.Linq;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>Tests how often simulated players with different skills win each duel.</summary>
public class SeriesTests
{
    /// <param name="least">Minimum number of victories in three fights.</param>
    /// <param name="most">Maximum number of victories in three fights.</param>
    [Theory]
    [InlineData("level1", "able", 2, 3)]
    [InlineData("level2", "able", 2, 3)]
    [InlineData("level2", "flails", 0, 0)]
    [InlineData("level3", "able", 2, 3)]
    [InlineData("level4", "able", 2, 3)]
    [InlineData("level4", "flails", 0, 0)]
    public void AblePlayersWinAndThoseWhoFlailLose(string stage, string who, int least, int most) =>
        Assert.InRange(Enumerable.Range(0, 3).Count(seed => Fight(stage, who, seed).Won), least, most);

    /// <summary>Plays many fights, to notice when the balance has changed. This takes minutes.</summary>
    [Theory(Explicit = true)]
    [InlineData("level1", "flails", 0, 10)]
    [InlineData("level1", "beginner", 3, 15)]
    [InlineData("level1", "able", 17, 20)]
    [InlineData("level2", "flails", 0, 0)]
    [InlineData("level2", "beginner", 3, 15)]
    [InlineData("level2", "able", 17, 20)]
    [InlineData("level3", "flails", 0, 0)]
    [InlineData("level3", "beginner", 3, 15)]
    [InlineData("level3", "able", 17, 20)]
    [InlineData("level4", "flails", 0, 0)]
    [InlineData("level4", "beginner", 0, 8)]
    [InlineData("level4", "able", 17, 20)]
    [InlineData("level1", "strolls", 17, 20)]
    [InlineData("level2", "strolls", 17, 20)]
    [InlineData("level3", "strolls", 16, 20)]
    [InlineData("level4", "strolls", 17, 20)]
    // These players walk aside with a key, as the hints advise.
    [InlineData("level2", "walks left", 17, 20)]
    [InlineData("level2", "walks right", 17, 20)]
    [InlineData("level3", "walks left", 14, 20)]
    public void VictoriesInTwentyFightsMatchThePlayersSkill(string stage, string who, int least, int most)
    {
        var fights = Enumerable.Range(0, 20).Select(seed => Fight(stage, who, seed)).ToList();
        var won = fights.Count(fight => fight.Won);
        Console.WriteLine($"{stage}, {who,-8}: {won,2} of {fights.Count} won in {fights.Average(fight => fight.Seconds),3:0} s, {fights.Average(fight => fight.Left),3:0} life left");
        Assert.InRange(won, least, most);
    }

    /// <summary>
    /// Each of these players repeats the same movements without looking at the opponent. They may
    /// still win the first two duels now and then.
    /// </summary>
    /// <param name="first">Maximum number of victories in ten fights of the first duel.</param>
    /// <param name="later">Maximum number of victories in ten fights of the third duel. The same
    /// maximum applies to the fourth duel.</param>
    [Theory(Explicit = true)]
    [InlineData("runs in", 2, 0)]
    // This player also draws strokes in random directions, which may win the first duel.
    [InlineData("charges", 6, 1)]
    [InlineData("by turns", 5, 0)]
    [InlineData("flicks", 2, 0)]
    [InlineData("lifts", 2, 0)]
    [InlineData("guards", 2, 0)]
    [InlineData("scribbles", 2, 0)]
    [InlineData("cuts upwards", 2, 0)]
    [InlineData("backs off", 2, 1)]
    // This player may win one fight against the giant. In about one of forty fights, he stands so close to the giant's chest that the
    // giant can't reach him.
    [InlineData("runs round", 2, 1)]
    public void NoDuelIsWonByPlayersWhoDoNotLook(string how, int first, int later)
    {
        var won = Enumerable.Range(1, GameData.totalLevel).Select(stage => Enumerable.Range(0, 10).Count(seed => Fight($"level{stage}", how, seed).Won)).ToArray();
        Console.WriteLine($"{how,-12}: {string.Join(", ", won)} of 10 won");
        Assert.InRange(won[0], 0, first);
        Assert.InRange(won[1], 0, 2);
        Assert.All(won[2..], count => Assert.InRange(count, 0, later));
    }

    private static (bool Won, float Seconds, int Left, float Harm) Fight(string stage, string who, int seed) =>
        Fight(stage, fencer => Way(fencer, who), seed, who == "beginner" ? 0.45f : 0.25f);

    internal static (bool Won, float Seconds, int Left, float Harm) Fight(string stage, Func<Fencer, IEnumerator<int>> way, int seed, float reaction = 0.25f, bool learns = false, int defeats = 0)
    {
        using var game = Enter(stage, seed, learns, defeats);
        var fencer = new Fencer(seed, reaction);
        return fencer.Fight(way(fencer));
    }

    /// <summary>
    /// Starts a duel and skips the conversation before it. If the seed is a multiple of 4, the player
    /// reaches the duel on his journey, not directly.
    /// </summary>
    /// <param name="learns">Whether the first opponent still teaches the player.</param>
    /// <param name="defeats">How often the player has lost this duel already.</param>
    internal static Played Enter(string stage, int seed, bool learns, int defeats = 0)
    {
        var game = seed % 4 == 0 ? Played.ByRoad(stage, seed + 1, Lose) : new Played(stage, Lose, seed + 1);
        if (World.Current.Find("Opening") is { } opening)
            EngineObject.Destroy(opening);
        Tarv.Game.Variables.Set(GameVariables.Learns, learns);
        game.Pass(0.5f);
        return game;

        void Lose()
        {
            for (var i = 0; i < defeats; i++)
                Leniency.CountDefeat(stage[^1] - '0');
        }
    }

    internal static IEnumerator<int> Way(Fencer fencer, string who) => who switch
    {
        "able" => fencer.DoAsTold(),
        "flails" => fencer.Flail(),
        "beginner" => fencer.DoAsTold(slips: 0.3f, pause: 0.8f),
        "walks left" => fencer.DoAsTold(aside: Key.A),
        "walks right" => fencer.DoAsTold(aside: Key.D),
        "strolls" => fencer.Stroll(fencer.DoAsTold()),
        "runs in" => fencer.RunIn(),
        "charges" => fencer.Charge(),
        "flicks" => fencer.FlickAndCut(),
        "lifts" => fencer.GuardAndLift(),
        "guards" => fencer.GuardAndCut(),
        "scribbles" => fencer.CircleAndScribble(),
        "cuts upwards" => fencer.CutUpwards(),
        "backs off" => fencer.BackOffAndCut(),
        "by turns" => fencer.AnswerByTurns(),
        "runs round" => fencer.RunRound(),
        _ => fencer.Repeat(Beat.Parse(who)),
    };
}
