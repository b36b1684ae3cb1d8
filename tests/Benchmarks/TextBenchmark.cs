using System;
using System.Text;
using BenchmarkDotNet.Attributes;
using Halden;
using TarvFramework;

/// <summary>Measures how long it takes to replace codes such as "#varstringname#" in texts, and to lay out a page.</summary>
[MemoryDiagnoser]
public class TextBenchmark
{
    private const string Sentence = "#varstringname# has #varifloatcoins# coins and speaks #language.name0#. ";
    private readonly TextFormat format = new();
    private readonly VariableHandler variables = new();
    private World world = null!;
    private readonly StringBuilder page = new();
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

    /// <summary>
    /// Lays out a page of new words at each call, so that no width is remembered from an earlier page.
    /// The measured time includes inventing the words.
    /// </summary>
    [Benchmark]
    public MultiContent LayPage()
    {
        count++;
        world.Step(0.02f);
        return new(InventPage(new Random(count)), new(0, 0, 1000, 10000), lineSpacing: 10, TextAlignment.Left, VerticalTextAlignment.Bottom, BoxHeightAdjustment.Auto,
            oneline: false, format, iconSize: null);
    }

    /// <summary>Returns about 5,000 characters in words of four to twelve letters, with a full stop after every tenth word.</summary>
    private string InventPage(Random chance)
    {
        const string consonants = "bcdfghjklmnprstvwyz", vowels = "aeiou";
        page.Clear();
        for (var word = 1; page.Length < 5000; word++)
        {
            var first = page.Length;
            for (var syllable = chance.Next(2, 7); syllable > 0; syllable--)
                page.Append(consonants[chance.Next(consonants.Length)]).Append(vowels[chance.Next(vowels.Length)]);
            if (word % 10 == 1)
                page[first] = char.ToUpperInvariant(page[first]);
            page.Append(word % 10 == 0 ? ". " : " ");
        }
        return page.ToString();
    }
}
