using BenchmarkDotNet.Attributes;
using Halden;

/// <summary>
/// Measures how long the engine takes to update many simple scripts in one frame. A plain loop of virtual calls serves as a comparison.
/// </summary>
[MemoryDiagnoser, MinColumn]
public class FrameBenchmark
{
    private const int Count = 10_000;

    private readonly Plain[] plain = new Plain[Count];
    private World world = null!;

    private abstract class Plain
    {
        public abstract void EveryFrame();
    }

    private sealed class PlainCounter : Plain
    {
        private int count;

        public override void EveryFrame() => count++;
    }

    private sealed class Counter : Script
    {
        private int count;

        protected override void EveryFrame() => count++;
    }

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        // Creates plain objects and the engine's objects alternately, so that both kinds are equally far apart in memory.
        for (var i = 0; i < Count; i++)
        {
            plain[i] = new PlainCounter();
            world.Add().Add<Counter>();
        }
        world.Step(0.01f);
    }

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark(Baseline = true)]
    public void PlainLoop()
    {
        foreach (var counter in plain)
            counter.EveryFrame();
    }

    [Benchmark]
    public void WholeFrame() => world.Step(0.01f);
}
