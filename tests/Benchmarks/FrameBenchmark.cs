using BenchmarkDotNet.Attributes;
using Halden;

/// <summary>
/// A frame with many objects that only add to a number, compared with a plain loop over the same number of virtual
/// calls. The objects do so little that the cost of the call itself becomes visible. The objects of both kinds were
/// created alternately, so they are equally far apart in memory.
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
