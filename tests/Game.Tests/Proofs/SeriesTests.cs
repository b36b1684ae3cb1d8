using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>Many fights, to see how often whom a stage lets win.</summary>
public class SeriesTests
{
    [Fact(Explicit = true)]
    public void Table()
    {
        var ways = new (string Name, float Reaction, Func<Fencer, IEnumerator<int>> Way)[]
        {
            ("flails", 0.3f, fencer => fencer.Flail()),
            ("beginner", 0.45f, fencer => fencer.GuardAndAnswer(0.3f, 0.8f)),
            ("guards", 0.25f, fencer => fencer.GuardAndAnswer()),
            ("able", 0.25f, fencer => fencer.Master()),
        };
        foreach (var stage in (Environment.GetEnvironmentVariable("STAGE") ?? "level1 level2 level3 level4").Split(' '))
            foreach (var (name, reaction, way) in ways.Where(way => (Environment.GetEnvironmentVariable("WAY") ?? way.Name) == way.Name))
            {
                var fights = Enumerable.Range(0, int.Parse(Environment.GetEnvironmentVariable("N") ?? "8")).Select(seed => Fight(stage, seed, reaction, way)).ToList();
                Console.WriteLine($"{stage} {name,-10} won {fights.Count(fight => fight.Won),2} of {fights.Count}, {fights.Average(fight => fight.Seconds),5:0.0} s, health left {fights.Average(fight => fight.Left),4:0}");
            }
    }

    private static (bool Won, float Seconds, int Left) Fight(string stage, int seed, float reaction, Func<Fencer, IEnumerator<int>> way)
    {
        using var game = new Played(stage);
        if (World.Current.Find("Opening") is { } opening)
            EngineObject.Destroy(opening);
        game.Pass(0.5f);
        var fencer = new Fencer(seed, reaction);
        return fencer.Fight(way(fencer));
    }
}
