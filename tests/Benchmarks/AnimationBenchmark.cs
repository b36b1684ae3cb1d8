using System.Linq;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Halden;

/// <summary>
/// Measures how long it takes to animate skeletons of 40 bones in the middle of a cross-fade. Ten times as
/// many skeletons may take at most ten times as long.
/// </summary>
[MemoryDiagnoser]
public class AnimationBenchmark
{
    private World world = null!;

    [Params(10, 100)]
    public int Figures;

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        var (walk, run) = (Clip("Walk"), Clip("Run"));
        for (var i = 0; i < Figures; i++)
        {
            var figure = world.Add();
            var bone = figure;
            for (var b = 0; b < 40; b++)
                bone = world.Add($"Bone{b}", b % 8 == 0 ? figure : bone);
            var animator = figure.Add<StateAnimator>();
            animator.Graph = new AnimatorGraph { layers = [new() { states = [State(walk), State(run)] }] };
            world.Step(0.01f);
            animator.CrossFade("Run", 1_000_000);
        }
    }

    private static GraphState State(MotionClip clip) => new() { name = clip.Name, loop = true, motions = [new() { clip = clip }] };

    private static MotionClip Clip(string name) => new(name, 1, Enumerable.Range(0, 40).Select(bone => new BoneTrack($"Bone{bone}", [],
        Enumerable.Range(0, 31).Select(key => Maths.FromEuler(new Vector3(key * 3, key, 0))).ToArray(), [])).ToList());

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark]
    public void Frame() => world.Step(0.016f);
}
