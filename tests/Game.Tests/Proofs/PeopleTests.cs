using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Content;
using TarvFramework;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// Tests whether simulated players who follow the game's hints win. <see cref="LongRun"/> explains how to run these tests with fewer duels.
/// </summary>
public class PeopleTests
{
    private const int Number = 48, SlowNumber = 16, Tries = 12;

    private static readonly ConcurrentDictionary<string, string[]> hints = [];

    /// <param name="least">Minimum number of people, out of 48, who win at the first try. <paramref name="most"/> is the maximum.</param>
    /// <param name="never">Maximum number of people who lose all twelve tries.</param>
    [Theory(Explicit = true)]
    [InlineData("level1", 39, 48, 0)]
    // Two of the simulated players always run about. In the following duels, these two may lose all their tries.
    [InlineData("level2", 32, 44, 2)]
    [InlineData("level3", 27, 39, 2)]
    [InlineData("level4", 23, 37, 2)]
    public void PeopleWhoFollowTheHintsWin(string stage, int least, int most, int never)
    {
        LongRun.SkipUnlessWanted(stage);
        var people = Readers(Number, stage);
        var told = people[0].Advice.ToString();
        var defeats = Play(people, stage);

        var won = defeats.Count(static tries => tries[0] == null);
        var losers = people.Where((_, i) => defeats[i][^1] != null).ToArray();
        var blows = defeats.SelectMany(static tries => tries).OfType<string>().CountBy(static blow => blow).OrderByDescending(static blow => blow.Value);
        Console.WriteLine($"{stage}: {won,2} of {people.Length} won at the first try, {losers.Length} never ({losers.Count(static person => person.RunsAbout)} run about); "
            + $"{Groups(people, defeats)}; felled by {string.Join(", ", blows.Select(static blow => $"{blow.Key} {blow.Value}"))}; told {told}");
        Assert.InRange(won, LongRun.Share(least), LongRun.Share(most));
        // A duel that nobody wins in time ends with "time". That would mean that the two fighters can't reach each other.
        Assert.DoesNotContain("time", defeats.SelectMany(static tries => tries));
        Assert.InRange(losers.Length, 0, never);
        Assert.All(losers, static person => Assert.True(person.RunsAbout));
    }

    /// <summary>
    /// These people react a quarter of a second later than others. Many lose until their opponents become lenient, but in the end they win.
    /// </summary>
    [Theory(Explicit = true)]
    [InlineData("level1")]
    [InlineData("level2")]
    [InlineData("level3")]
    [InlineData("level4")]
    public void SlowPeopleWinInTheEnd(string stage)
    {
        LongRun.SkipUnlessWanted(stage);
        var tries = Play(Readers(SlowNumber, stage, late: 0.25f), stage);
        Console.WriteLine($"{stage}: slow people won after {string.Join(", ", tries.Select(static tries => tries[^1] == null ? $"{tries.Length}" : "no").Order())} tries");
        Assert.All(tries, static tries => Assert.Null(tries[^1]));
    }

    /// <summary>
    /// <paramref name="told"/> is what the simulated people learn from the hint <paramref name="text"/>.
    /// They can only follow hints that they understand.
    /// </summary>
    [Theory]
    [InlineData("No guard stops his sword: step aside when it rises.", "GreatSwordRises: StepAside")]
    [InlineData("Raise it only when his blade rises,\nand step aside when he leaps back.", "LeapsBack: StepAside")]
    [InlineData("Step aside when the spear rises. Drawn back to the hip, it sweeps: guard.", "SpearRises: StepAside, SpearIsDrawnBack: Guard")]
    [InlineData("Step aside from the great sword,\nguard against the small ones.", "GreatSwordRises: StepAside, TwoBladesRise: Guard")]
    [InlineData("Wait behind your guard, and he kicks you.", "")]
    public void HintsAreUnderstoodAsTheyAreMeant(string text, string told)
    {
        var advice = new Advice();
        advice.Read(text);
        Assert.Equal(told, advice.ToString());
    }

    /// <summary>Returns, for each habit, how many people with this habit won at the first try, for example "Strolls 3/5".</summary>
    private static string Groups(Person[] people, string?[][] defeats) => string.Join(", ", people.Zip(defeats)
        .SelectMany(static pair => pair.First.Habits, static (pair, habit) => (Habit: habit, Won: pair.Second[0] == null)).GroupBy(static one => one.Habit)
        .Select(static group => $"{group.Key} {group.Count(static one => one.Won)}/{group.Count()}").Order());

    /// <summary>Returns people who have read the hints of all duels up to this one.</summary>
    /// <param name="late">How much longer than others they need to react, in seconds.</param>
    private static Person[] Readers(int number, string stage, float late = 0)
    {
        var people = Enumerable.Range(0, LongRun.Share(number)).Select(one => new Person(one, late)).ToArray();
        foreach (var person in people)
            foreach (var hint in Enumerable.Range(1, stage[^1] - '0').SelectMany(static number => HintsOf($"level{number}")))
                person.Advice.Read(hint);
        return people;
    }

    /// <summary>
    /// Lets each person play a duel until he wins it, but at most <see cref="Tries"/> times. Returns for each of them
    /// which blows felled him. The last entry is null if he has won.
    /// </summary>
    private static string?[][] Play(Person[] people, string stage)
    {
        var defeats = new string?[people.Length][];
        Parallel.For(0, people.Length, new() { MaxDegreeOfParallelism = LongRun.Threads }, i => defeats[i] = [.. Play(people[i], stage, i)]);
        return defeats;
    }

    private static IEnumerable<string?> Play(Person person, string stage, int number)
    {
        for (var i = 0; i < Tries; i++)
        {
            var blow = person.Play(stage, number * Tries + i, defeats: i);
            yield return blow;
            if (blow == null)
                yield break;
        }
    }

    /// <summary>
    /// Returns the hints that the screen shows at the beginning of a duel. The first duel shows three of them one after the other.
    /// </summary>
    private static string[] HintsOf(string stage) => hints.GetOrAdd(stage, static stage =>
    {
        using var game = new Played(stage);
        if (stage == "level1")
            return [.. new[] { "lessonGuard", "lessonAnswer", "lessonCut" }.Select(TextTable.Get)];
        for (var tenths = 0; tenths < 300; tenths++)
        {
            if (Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).FirstOrDefault(static box => box.settings.name == "Duel hint")?.Content is DialogueContent hint)
                return [hint.Text];
            game.Pass(0.1f);
        }
        return [];
    });
}
