using System.Linq;
using BenchmarkDotNet.Attributes;
using Halden;
using Support;
using TarvFramework;
using TarvFramework.Events.Steps;

/// <summary>An event of 50 steps: filled from its data, and run again once it has run before. The second may cost a tenth.</summary>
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
        asset = new GameEvent { actor = [new(), new()] }
            .With([.. Enumerable.Range(0, 50).Select(_ => new ChangePositionStep { active = false })]).ToAsset();
    }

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
