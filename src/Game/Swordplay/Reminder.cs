using System;

/// <summary>Tells a swordsman why a blow that he has escaped won him nothing: when it happens again, and once in a duel.</summary>
internal sealed class Reminder
{
    private const int Again = 2;

    /// <summary>Seconds for which the line stays.</summary>
    private const float Stays = 9;

    private readonly int[] slips = new int[Enum.GetValues<Slip>().Length];

    public void Notice(Slip slip)
    {
        if (slip != Slip.None && ++slips[(int)slip] == Again)
            LessonHint.Say($"slip{slip}", Stays);
    }
}
