using System.Linq;
using BenchmarkDotNet.Attributes;
using Halden;
using Support;
using TarvFramework;

/// <summary>Texts with codes: filled, and laid out. A page of 5,000 characters may take 5 ms.</summary>
[MemoryDiagnoser]
public class TextBenchmark
{
    private const string Sentence = "#varstringname# has #varifloatcoins# coins and speaks #language.name0#. ";
    private readonly TextFormat format = new();
    private readonly VariableHandler variables = new();
    private World world = null!;
    private int count;

    [GlobalSetup]
    public void Make()
    {
        world = World.Create();
        new ProjectBuilder().Start(world);
        variables.Set("name", "Kenji");
    }

    [GlobalCleanup]
    public void Clean() => world.Dispose();

    [Benchmark]
    public string FillUnchanged() => TextHelper.ReplaceSpecials(Sentence, variables);

    [Benchmark]
    public string FillChanged()
    {
        variables.Set("coins", (float)(++count % 1000));
        return TextHelper.ReplaceSpecials(Sentence, variables);
    }

    [Benchmark]
    public string FillNew() => TextHelper.ReplaceSpecials($"{++count}{Sentence}", variables);

    /// <summary>Other words each time, so that no width is known from before; writing them is measured, too.</summary>
    [Benchmark]
    public MultiContent LayPage()
    {
        count++;
        world.Step(0.02f);
        var page = string.Concat(Enumerable.Range(0, 500).Select(i => $"{(count * 500L + i) * 7919 % 1000000000:000000000} "));
        return new(page, null, null, new(0, 0, 1000, 10000), 10, TextAlignment.Left, VerticalTextAlignment.Bottom, BoxHeightAdjustment.Auto, false, format, null);
    }
}
