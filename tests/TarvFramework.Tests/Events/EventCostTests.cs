/*
 * Checks that starting a stored event repeatedly is cheap and that its runs do not influence each
 * other. Run puts each run on a new object with its own ticker, so runs can overlap, and Pass
 * moves the world on so that the tickers proceed. The first test compares allocated bytes, the
 * second counts in game variables, which outlast the single runs.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class EventCostTests : IDisposable
{
    private readonly World world = World.Create();

    public EventCostTests() => new ProjectBuilder().Start(world);

    public void Dispose() => world.Dispose();

    [Fact]
    public void AnEventThatRunsOftenIsLoadedOnce()
    {
        // The steps are inactive, so the figures show the cost of loading them and not of what
        // they do.
        var asset = new GameEvent { actor = [new(), new()] }
            .With([.. Enumerable.Range(0, 50).Select(_ => new ChangePositionStep { active = false })]).ToAsset();
        var fresh = Allocated.ByRepeating(() => asset.Fill(new GameEvent()));
        // The first start may load the steps. It has to come before the second measurement, which
        // is about the starts after it.
        Run(asset);
        var again = Allocated.ByRepeating(() => Run(asset));
        Assert.True(again * 5 <= fresh, $"Filling takes {fresh} bytes, starting anew {again}.");
    }

    private static void Run(TarvGameEvent asset, SelectedDataHandler? selected = null) =>
        World.Current.Add().Add<GameEventTicker>().StartEvent(asset, null, selected, inPause: false, null);

    /// <summary>Each run has its own local variables, even if several runs of the same event overlap.</summary>
    [Fact]
    public void EachRunOfAnEventStartsFresh()
    {
        // If the check fails, it goes on at index 2 and so skips the count of "found" at index 1.
        // This has to happen in every run, although each run sets "left" afterwards.
        var check = new CheckGameVariableStep
        {
            nextFail = 2, origin = VariableOrigin.Local, condition = new() { gameVariable = [new() { key = new("left"), type = GameVariableType.Bool }] },
        };
        var asset = new GameEvent().With(check, Count("found"), Count("runs"),
            new ChangeGameVariableStep { origin = VariableOrigin.Local, change = new() { gameVariable = [new() { key = new("left"), type = GameVariableType.Bool, boolValue = true }] } },
            new WaitStep()).ToAsset();
        for (var run = 0; run < 4; run++)
        {
            Run(asset);
            // The second run is not given time, so it still waits when the third one starts. The
            // others finish first, as 1.2 seconds are longer than the wait at the end.
            if (run != 1)
                Pass(1.2f);
        }
        Assert.Equal((0f, 4f), (Tarv.Game.Variables.GetFloat("found"), Tarv.Game.Variables.GetFloat("runs")));
    }

    private static ChangeGameVariableStep Count(string key) => new()
    {
        change = new() { gameVariable = [new() { key = new(key), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }] },
    };

    private void Pass(float seconds) => world.Pass(seconds, frame: 0.05f);
}
