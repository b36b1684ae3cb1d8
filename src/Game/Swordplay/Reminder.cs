using System;
using Halden;

/// <summary>
/// Tells the player why he got no opening after he escaped a blow. Explains a mistake only if he repeats it, and only once per duel.
/// </summary>
internal sealed class Reminder
{
    /// <summary>How often the player has to make the same mistake before it is explained.</summary>
    private const int Again = 2;

    /// <summary>How long the explanation stays on the screen, in seconds.</summary>
    private const float Stays = 9;

    /// <summary>How often the player has made each mistake. The index is the mistake's <see cref="Slip"/>.</summary>
    private readonly int[] slips = new int[Enum.GetValues<Slip>().Length];

    /// <summary>The <see cref="Clock.Now"/> at which the last explanation disappears. Until then, no other one replaces it.</summary>
    private float leaves;

    public void Notice(Slip slip)
    {
        if (slip == Slip.None || ++slips[(int)slip] < Again || Clock.Now < leaves)
            return;
        // Keeps this mistake from being explained again.
        slips[(int)slip] = int.MinValue;
        leaves = Clock.Now + Stays;
        LessonHint.Say($"slip{slip}", Stays);
    }
}
