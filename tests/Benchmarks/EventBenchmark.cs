/*
 * Builds one event asset in a live world and times two ways of getting a GameEvent from it:
 * filling it, as the baseline, and lending to it and starting it. The setup already starts the
 * event once, so the first run isn't part of the measurement.
 */
using System;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Halden;
using Support;
using TarvFramework;
using TarvFramework.Events.Steps;

/// <summary>Measures how long it takes to load an event with 50 steps, and to run it again after its first run.</summary>
[MemoryDiagnoser]
public class EventBenchmark
{
    private World world = null!;
    private TarvGameEvent asset = null!;

    [GlobalSetup]
    public void Make()
    {
        world = World.Create();
        new ProjectBuilder().Start(world);
        asset = new GameEvent { actor = [new(), new()] }.With([.. Enumerable.Range(0, 50).Select(static _ => Count())]).ToAsset();
        Start();
        // Each of the 50 steps adds 1, so this holds only after the first run; later runs go on
        // adding to the same variable.
        if (Tarv.Game.Variables.GetFloat("steps") != 50)
            throw new InvalidOperationException("The steps do nothing.");
    }

    private static BaseEventStep Count() => new ChangeGameVariableStep
    {
        change = new() { gameVariable = [new() { key = new("steps"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }] },
    };

    [GlobalCleanup]
    public void Clean() => world.Dispose();

    [Benchmark(Baseline = true)]
    public GameEvent Fill()
    {
        var made = new GameEvent();
        asset.Fill(made);
        return made;
    }

    [Benchmark]
    public GameEvent Start()
    {
        var made = new GameEvent();
        asset.Lend(made);
        made.StartEvent(null, null);
        return made;
    }
}
