using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Game.Tests.Proofs;

/// <summary>What a hand does again and again, whatever the opponent does: "in 0.9, cut 0.3, back 0.4".</summary>
internal sealed record Beat(Beat.Step[] Steps)
{
    public enum Move { Cut, GreatCut, Guard, Wait, In, Back, Left, Right, LeapIn, LeapBack, LeapLeft, LeapRight }

    /// <param name="Seconds">From its beginning to the next one.</param>
    public readonly record struct Step(Move Move, float Seconds);

    private const int Fewest = 2, Most = 6;

    public static Beat Parse(string text) => new([.. text.Split(',').Select(static step =>
        step.Trim().Split(' ') is [var move, var seconds] ? new Step(Enum.Parse<Move>(move, ignoreCase: true), float.Parse(seconds, CultureInfo.InvariantCulture))
            : throw new FormatException($"\"{step}\" is no move and its seconds."))]);

    public override string ToString() => string.Join(", ", Steps.Select(static step => string.Create(CultureInfo.InvariantCulture, $"{step.Move.ToString().ToLowerInvariant()} {step.Seconds:0.0}")));

    public static Beat Draw(Random chance) => new([.. Enumerable.Range(0, chance.Next(Fewest, Most + 1)).Select(_ => DrawStep(chance))]);

    private static Step DrawStep(Random chance)
    {
        // Without cuts nobody wins.
        var move = chance.Next(3) == 0 ? Move.Cut : (Move)chance.Next((int)Move.LeapRight + 1);
        var longest = move is Move.Guard or Move.Wait or Move.In or Move.Back or Move.Left or Move.Right ? 15 : 7;
        return new(move, chance.Next(1, longest + 1) / 10f);
    }

    /// <summary>One step more, less, other, or of another length.</summary>
    public Beat Change(Random chance)
    {
        var steps = Steps.ToList();
        var place = chance.Next(steps.Count);
        switch (chance.Next(5))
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
            default:
                steps[place] = steps[place] with { Seconds = MathF.Max(0.1f, steps[place].Seconds + chance.Next(-3, 4) / 10f) };
                break;
        }
        return new([.. steps]);
    }
}
