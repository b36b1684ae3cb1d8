using BenchmarkDotNet.Attributes;
using Halden;

/// <summary>A frame of many objects that each do one small thing, beside a plain loop over as many virtual calls.</summary>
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

    private sealed class PlainSpinner : Plain
    {
        private float angle;

        public override void EveryFrame() => angle = (angle + 1.5f) % 360;
    }

    private sealed class Spinner : Script
    {
        private float angle;

        protected override void EveryFrame() => angle = (angle + 1.5f) % 360;
    }

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        for (var i = 0; i < Count; i++)
        {
            plain[i] = new PlainSpinner();
            world.Add().Add<Spinner>();
        }
        world.Step(0.01f);
    }

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark(Baseline = true)]
    public void PlainLoop()
    {
        foreach (var spinner in plain)
            spinner.EveryFrame();
    }

    [Benchmark]
    public void WholeFrame() => world.Step(0.01f);
}
