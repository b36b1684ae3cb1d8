using System;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using Halden;

namespace Game.Tests.Proofs;

/// <summary>Moves that a simulated player repeats, for example a guard and a cut.</summary>
internal sealed partial record Beat(Beat.Step[] Steps)
{
    public enum Move { Cut, GreatCut, Tap, Guard, Wait, In, Back, Left, Right, LeapIn, LeapBack, LeapLeft, LeapRight }

    /// <param name="Seconds">Seconds from the start of this step to the start of the next one.</param>
    public readonly record struct Step(Move Move, float Seconds);

    private const int Fewest = 2, Most = 10, LongestOpening = 4;

    private static readonly Key[][] holds = [[], [], [], [Key.W], [Key.S], [Key.A], [Key.D], [Key.S, Key.A], [Key.W, Key.D]];

    /// <summary>Steps that the simulated player makes once, before all others.</summary>
    public Step[] Opening { get; init; } = [];

    /// <summary>Whether each step is chosen at random, instead of in the given order.</summary>
    public bool ByChance { get; init; }

    /// <summary>Whether the simulated player waits for an opponent's blow before each repetition of the <see cref="Steps"/>.</summary>
    public bool AtEachBlow { get; init; }

    /// <summary>Whether the simulated player hears that he has stopped a blow. If so, he tries no other defence against it.</summary>
    public bool Listens { get; init; }

    /// <summary>
    /// The number of <see cref="Steps"/> up to and including the last defence. If <see cref="AtEachBlow"/> is true, the simulated player
    /// makes these steps while a blow is coming, and the remaining steps after the blow.
    /// </summary>
    public int Answers => Array.FindLastIndex(Steps, static step => step.Move is not (Move.Cut or Move.GreatCut or Move.Tap or Move.Wait)) + 1;

    /// <summary>Keys that are held all the time.</summary>
    public Key[] Held { get; init; } = [];

    /// <summary>
    /// Reads a list of moves, each with its duration in seconds, such as "guard 0.9, cut 0.3". Moves before "then again" are made only
    /// once, at the start. Keys after "holding" are held all the time.
    /// </summary>
    public static Beat Parse(string text) => Form().Match(text) is { Success: true } match
        ? new(ParseSteps(match.Groups["steps"].Value))
        {
            Opening = ParseSteps(match.Groups["opening"].Value), ByChance = match.Groups["chance"].Success,
            AtEachBlow = match.Groups["blow"].Success, Listens = match.Groups["listens"].Success,
            Held = [.. match.Groups["held"].Value.Split('+', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<Key>)],
        }
        : throw new FormatException($"\"{text}\" isn't a beat.");

    private static Step[] ParseSteps(string text) => [.. text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static step =>
        step.Trim().Split(' ') is [var move, var seconds] ? new Step(Enum.Parse<Move>(move, ignoreCase: true), float.Parse(seconds, CultureInfo.InvariantCulture))
            : throw new FormatException($"\"{step}\" isn't a move with its seconds, such as \"cut 0.4\"."))];

    [GeneratedRegex(@"^((?<opening>.+), then again )?(?<chance>by chance )?(?<listens>listening )?(?<blow>at each blow )?(?<steps>.+?)(, holding (?<held>[\w+]+))?$")]
    private static partial Regex Form();

    public override string ToString() =>
        (Opening.Length > 0 ? $"{Write(Opening)}, then again " : "") + (ByChance ? "by chance " : "") + (Listens ? "listening " : "") + (AtEachBlow ? "at each blow " : "") + Write(Steps) + (Held.Length > 0 ? $", holding {string.Join('+', Held)}" : "");

    private static string Write(Step[] steps) => string.Join(", ", steps.Select(static step => string.Create(CultureInfo.InvariantCulture, $"{step.Move.ToString().ToLowerInvariant()} {step.Seconds:0.0}")));

    /// <summary>Returns random moves for a simulated player. One player in three reacts to the opponent's blows.</summary>
    public static Beat Draw(Random chance) => chance.Next(3) == 0 ? DrawAnswers(chance) : new(DrawSteps(chance, chance.Next(Fewest, Most + 1)))
    {
        Opening = chance.Next(4) == 0 ? DrawSteps(chance, chance.Next(1, LongestOpening + 1)) : [],
        ByChance = chance.Next(6) == 0,
        Held = DrawHeld(chance),
    };

    private static Beat DrawAnswers(Random chance)
    {
        var answers = DrawSteps(chance, chance.Next(1, 4)).Where(static step => step.Move is not (Move.Cut or Move.GreatCut or Move.Tap));
        return new([.. answers, .. Enumerable.Repeat(new Step(Move.Cut, 0.4f), chance.Next(1, 4))]) { AtEachBlow = true, Listens = chance.Next(2) == 0 };
    }

    private static Key[] DrawHeld(Random chance) => holds[chance.Next(holds.Length)];

    private static Step[] DrawSteps(Random chance, int count) => [.. Enumerable.Range(0, count).Select(_ => DrawStep(chance))];

    private static Step DrawStep(Random chance)
    {
        // Chooses cuts more often than other moves, since nobody wins without them.
        var move = chance.Next(3) == 0 ? Move.Cut : (Move)chance.Next((int)Move.LeapRight + 1);
        var longest = move is Move.Guard or Move.Wait or Move.In or Move.Back or Move.Left or Move.Right ? 15 : 7;
        return new(move, chance.Next(1, longest + 1) / 10f);
    }

    /// <summary>
    /// Returns a copy in which one step is added, removed, replaced or changed in length, or in which other keys are held.
    /// </summary>
    public Beat Change(Random chance)
    {
        var steps = Steps.ToList();
        var place = chance.Next(steps.Count);
        switch (chance.Next(6))
        {
            case 0 when steps.Count < Most:
                steps.Insert(place, DrawStep(chance));
                break;
            case 1 when steps.Count > Fewest:
                steps.RemoveAt(place);
                break;
            case 2:
                steps[place] = DrawStep(chance);
                break;
            case 3:
                return this with { Held = DrawHeld(chance) };
            default:
                steps[place] = steps[place] with { Seconds = MathF.Max(0.1f, steps[place].Seconds + chance.Next(-3, 4) / 10f) };
                break;
        }
        return this with { Steps = [.. steps] };
    }

    public bool Has(Move move) => Steps.Concat(Opening).Any(step => step.Move == move);
}
