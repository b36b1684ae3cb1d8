using System;
using Halden;

/// <summary>Tells a swordsman why a blow that he has escaped won him nothing: when it happens again, and once in a duel.</summary>
internal sealed class Reminder
{
    private const int Again = 2;

    /// <summary>Seconds for which the line stays.</summary>
    private const float Stays = 9;

    private readonly int[] slips = new int[Enum.GetValues<Slip>().Length];

    /// <summary>When the last line leaves. Until then it can be read, and another one waits for a later blow.</summary>
    private float leaves;

    public void Notice(Slip slip)
    {
        if (slip == Slip.None || ++slips[(int)slip] < Again || Clock.Now < leaves)
            return;
        // Never again.
        slips[(int)slip] = int.MinValue;
        leaves = Clock.Now + Stays;
        LessonHint.Say($"slip{slip}", Stays);
    }
}
