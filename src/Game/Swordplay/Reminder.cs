using System;

/// <summary>
/// Tells the player why he got no opening after he escaped a blow. Explains a mistake only if he repeats it, and only once per duel.
/// </summary>
internal sealed class Reminder
{
    /// <summary>How often the player has to make the same mistake before it is explained.</summary>
    private const int MinMistakes = 2;

    /// <summary>How often the player has made each mistake. The index is the mistake's <see cref="Slip"/>.</summary>
    private readonly int[] slips = new int[Enum.GetValues<Slip>().Length];

    public void Notice(Slip slip)
    {
        if (slip == Slip.None || ++slips[(int)slip] < MinMistakes || LessonHint.IsBeingRead)
            return;
        // Keeps this mistake from being explained again.
        slips[(int)slip] = int.MinValue;
        LessonHint.Say($"slip{slip}");
    }
}
