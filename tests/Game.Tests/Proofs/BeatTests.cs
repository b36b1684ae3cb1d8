using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// Tests that players can't win most duels by blindly repeating the same moves. To repeat the search of an earlier run, set the environment
/// variable BEAT_SEED to its seed. To test only one sequence of moves, set BEAT to that sequence, written as in the cases below.
/// </summary>
public class BeatTests
{
    private const int Fights = 40;

    /// <summary>
    /// How often the best moves of a search fight before the test decides. In 40 fights, chance alone could bring them above the limit.
    /// </summary>
    private const int FightsOfTheBest = 160;

    /// <param name="most">Maximum number of wins in 40 fights for a player who only repeats the same moves.</param>
    /// <param name="defeats">How often the player has lost the duel already. After two defeats, the opponents are lenient.</param>
    [Theory(Explicit = true)]
    [InlineData("level1", 16)]
    // This case plays the first lesson, in which every guard counts as an answer to a blow.
    [InlineData("level1", 16, true)]
    [InlineData("level2", 8)]
    [InlineData("level3", 8)]
    [InlineData("level4", 8)]
    [InlineData("level1", 16, false, 3)]
    [InlineData("level2", 8, false, 3)]
    [InlineData("level3", 8, false, 3)]
    [InlineData("level4", 8, false, 3)]
    public void NoBlindlyRepeatedMovesWinADuel(string stage, int most, bool learns = false, int defeats = 0)
    {
        LongRun.SkipUnlessWanted(stage);
        var seed = int.Parse(Environment.GetEnvironmentVariable("BEAT_SEED") ?? $"{Random.Shared.Next(1_000_000)}", CultureInfo.InvariantCulture);
        var search = new BeatSearch(stage, learns, seed, defeats);
        var best = Environment.GetEnvironmentVariable("BEAT") is { } text ? Beat.Parse(text) : search.FindBest();
        Refuse(search, best, most, $"{stage}{(learns ? ", first lesson" : "")}{(defeats > 0 ? $", after {defeats} defeats" : "")}", $" (BEAT_SEED={seed})", FightsOfTheBest);
    }

    /// <summary>Players used to win many fights just by repeating one of these sequences.</summary>
    /// <param name="defeats">How often the player has lost the duel already. After two defeats, the opponents are lenient.</param>
    [Theory(Explicit = true)]
    [InlineData("level2", "cut 0.1, leapleft 0.1, greatcut 0.1")]
    [InlineData("level2", "cut 0.1, guard 1.6, back 0.8, wait 0.3, in 1.2")]
    [InlineData("level2", "cut 0.3, cut 0.3, greatcut 0.5, wait 0.5, leapleft 0.3, guard 1.5, holding W")]
    [InlineData("level2", "leapin 0.7, leapin 0.7, cut 0.4, leapin 0.3, in 1.0, leapback 0.3, cut 0.3, back 0.9, cut 0.5, holding W+D")]
    [InlineData("level2", "leapright 0.4, cut 0.7, then again tap 0.3, back 1.8, leapback 0.6, greatcut 0.4, cut 0.4, cut 0.5, holding A")]
    [InlineData("level2", "right 0.1, cut 0.2, holding A")]
    [InlineData("level2", "cut 0.2, in 0.6, cut 0.2, cut 0.4, cut 0.4, left 0.2, cut 0.7, guard 1.5, cut 0.4, holding W+D")]
    [InlineData("level2", "at each blow left 1.3, greatcut 0.1, cut 0.4")]
    // Steps aside from the thrust, and guards just in time for the sweep.
    [InlineData("level2", "at each blow right 0.7, guard 0.7, wait 0.1, cut 0.3, cut 0.4")]
    // Steps aside from the thrust, and backs away from the sweep.
    [InlineData("level2", "at each blow left 0.2, back 1.0, cut 0.4, cut 0.4")]
    // Always backs away, and leaps out of the sweep's reach.
    [InlineData("level2", "at each blow leapleft 0.1, in 0.3, cut 0.4, cut 0.4, cut 0.7, holding S")]
    // Always backs away, and so comes out of the sweep's reach.
    [InlineData("level2", "at each blow cut 0.3, left 1.3, left 0.8, cut 0.4, holding S")]
    [InlineData("level3", "cut 0.6, cut 0.1, then again cut 0.6, cut 0.7, leapleft 0.1, guard 1.5, holding A")]
    // Leaps aside and walks round the opponent at every blow, whatever its kind. That must not win: players
    // have to see which kind of blow is coming.
    [InlineData("level3", "listening at each blow leapright 0.1, cut 0.7, cut 0.4, cut 0.2, holding D")]
    [InlineData("level4", "cut 0.1, cut 0.5, guard 0.3, tap 0.1, cut 0.1, cut 0.1, holding S+A")]
    [InlineData("level4", "cut 0.5, guard 1.1, holding A")]
    [InlineData("level4", "guard 1.3, cut 0.1, holding S")]
    [InlineData("level4", "cut 0.5, tap 0.2, leapleft 0.7, cut 0.5, holding A")]
    [InlineData("level4", "wait 0.1, then again guard 0.1, leapright 0.9, cut 0.5, wait 0.6, cut 0.6, holding A")]
    // Steps aside at every blow, which avoids the kick, and then guards.
    [InlineData("level4", "listening at each blow left 0.2, guard 0.6")]
    // Leaps aside at every blow, and keeps a finger on the sword to guard as soon as the leap ends.
    [InlineData("level4", "listening at each blow leapleft 0.1, guard 0.9, cut 0.3")]
    // Guards at every blow, and answers with a great cut.
    [InlineData("level4", "listening at each blow guard 0.1, greatcut 0.2, cut 0.5, holding W+D")]
    // Guards at every blow, and always backs away, out of the kick's reach.
    [InlineData("level4", "at each blow guard 0.8, cut 0.4, holding S")]
    // Leaps aside from every blow of a lenient master, who gives players more time.
    [InlineData("level4", "listening at each blow leapright 0.1, right 0.2, cut 0.6, cut 0.4", 3)]
    public void MovesThatOnceWonBlindlyNoLongerDo(string stage, string beat, int defeats = 0)
    {
        LongRun.SkipUnlessWanted(stage);
        Refuse(new(stage, learns: false, seed: 1, defeats), Beat.Parse(beat), most: 8, stage);
    }

    /// <summary>
    /// Each kind of blow needs its own defence. A player who only notices that a blow begins, and
    /// always reacts in the same way, should seldom win.
    /// </summary>
    [Theory(Explicit = true)]
    [InlineData("at each blow leapleft 0.5, guard 0.5, cut 0.4, cut 0.4")]
    [InlineData("at each blow leapleft 0.5, cut 0.4, cut 0.4")]
    [InlineData("at each blow guard 0.5, cut 0.4, cut 0.4")]
    [InlineData("at each blow left 0.3, guard 0.5, cut 0.4, cut 0.4")]
    [InlineData("at each blow right 0.5, cut 0.4, cut 0.4")]
    [InlineData("listening at each blow guard 0.6, cut 0.1, leapright 0.3, cut 0.4, cut 0.4")]
    [InlineData("listening at each blow guard 0.5, leapright 0.3, cut 0.4, cut 0.4")]
    [InlineData("listening at each blow leapleft 0.2, back 1.0, cut 0.4, cut 0.4")]
    public void TheSameReactionToEachBlowWinsNoLaterDuel(string beat)
    {
        string[] stages = ["level2", "level3", "level4"];
        Assert.All(stages, stage => Refuse(new(stage, learns: false, seed: 1), Beat.Parse(beat), most: 10, stage));
    }

    /// <summary>The two opponents of the third duel need different defences, and don't always strike alternately.</summary>
    [Fact(Explicit = true)]
    public void LeapingAndGuardingAlternatelyLosesMostFightsAgainstThePair()
    {
        LongRun.SkipUnlessWanted("level3");
        var fights = LongRun.Share(Fights);
        var won = Enumerable.Range(0, fights).AsParallel().WithDegreeOfParallelism(LongRun.Threads)
            .Count(static seed => SeriesTests.Fight("level3", fencer => fencer.LeapAndGuardByTurns(leaps: seed % 2 == 0), seed).Won);
        Console.WriteLine($"level3: {won,2} of {fights} won by leaping and guarding alternately");
        Assert.InRange(won, 0, LongRun.Share(22));
    }

    /// <param name="most">Maximum number of wins in 40 fights. If there are more fights, the same share of them is allowed.</param>
    private static void Refuse(BeatSearch search, Beat beat, int most, string stage, string remark = "", int fights = Fights)
    {
        var played = LongRun.Share(fights);
        var won = search.CountWins(beat, played);
        Console.WriteLine($"{stage}: {won,2} of {played} won by \"{beat}\"{remark}");
        Assert.InRange(won, 0, LongRun.Share(most * fights / Fights));
    }
}

/// <summary>
/// Searches for the sequence of moves ("beat") that wins the most fights. Plays random beats first, and
/// then slightly changed copies of the best ones.
/// </summary>
internal sealed class BeatSearch(string stage, bool learns, int seed, int defeats = 0)
{
    private const int Drawn = 120, Kept = 8, Rounds = 4;

    private sealed class Candidate(Beat beat)
    {
        public readonly Beat Beat = beat;
        private int fights;
        private float sum;

        public float Worth => sum / fights;

        public void Add(float result)
        {
            fights++;
            sum += result;
        }
    }

    private readonly Random chance = new(seed);

    public Beat FindBest()
    {
        List<Candidate> pool = [.. Enumerable.Range(0, LongRun.Share(Drawn)).Select(_ => new Candidate(Draw(() => Beat.Draw(chance))))];
        Play(pool, 2);
        for (var round = 0; round < Rounds; round++)
        {
            pool = Best(pool, LongRun.Share(Kept));
            List<Candidate> changed = [.. pool.SelectMany(parent => Enumerable.Range(0, 3).Select(_ => new Candidate(Draw(() => parent.Beat.Change(chance)))))];
            pool.AddRange(changed);
            Play(pool, 3);
        }
        // A few victories can be luck. So the best beats fight ten more times before one of them is chosen.
        pool = Best(pool, 4);
        Play(pool, 10);
        return Best(pool, 1)[0].Beat;
    }

    public int CountWins(Beat beat, int fights)
    {
        var seeds = Enumerable.Range(0, fights).Select(_ => chance.Next()).ToArray();
        return seeds.AsParallel().WithDegreeOfParallelism(LongRun.Threads).Count(seed => Fight(beat, seed).Won);
    }

    private static List<Candidate> Best(List<Candidate> pool, int count) => [.. pool.OrderByDescending(static candidate => candidate.Worth).Take(count)];

    private Beat Draw(Func<Beat> draw)
    {
        while (true)
            // Beats with a guard can win during the player's first lesson, and beats that react to each blow can win
            // "level1". This is intended, so the search leaves them out.
            if (draw() is var beat && !(learns && beat.Has(Beat.Move.Guard)) && !(beat.AtEachBlow && stage == "level1"))
                return beat;
    }

    private void Play(List<Candidate> pool, int fights)
    {
        var plays = pool.SelectMany(candidate => Enumerable.Range(0, fights).Select(_ => (Candidate: candidate, Seed: chance.Next()))).ToArray();
        var results = new float[plays.Length];
        Parallel.For(0, plays.Length, new() { MaxDegreeOfParallelism = LongRun.Threads }, i =>
        {
            var (won, _, _, harm) = Fight(plays[i].Candidate.Beat, plays[i].Seed);
            results[i] = won ? 1 : harm / 2;
        });
        for (var i = 0; i < plays.Length; i++)
            plays[i].Candidate.Add(results[i]);
    }

    private (bool Won, float Seconds, int Left, float Harm) Fight(Beat beat, int seed) => SeriesTests.Fight(stage, fencer => fencer.Repeat(beat), seed, learns: learns, defeats: defeats);
}
