/// <summary>
/// Says whether a swordsman has answered the newest blow: by a guard, a leap or a walk aside that began when it could be seen, the
/// first of its kind since the blow before. Who defends himself at other times guesses, and spoils that kind for the next blow.
/// It knows no world, and is told in each frame what happens.
/// </summary>
public sealed class Answer
{
    /// <summary>Seconds from a blow's beginning until somebody can have seen it.</summary>
    private const float Sight = 0.12f;

    /// <summary>Seconds from a blow's end within which a deed was meant for it: he was only slow, and it doesn't count.</summary>
    private const float Slowness = 0.6f;

    /// <summary>Seconds that a deed must last to be one. A finger that draws a cut rests no longer.</summary>
    private const float Holds = 0.1f;

    /// <summary>Seconds after which a touch has been a guard, even if a cut comes out of it.</summary>
    private const float Stroke = 0.3f;

    private Deed guard, leap, walk;

    /// <summary>Seconds since the newest blow began, and since none is on its way.</summary>
    private float blow, pause = Slowness;

    /// <summary>Until the next blow begins, or this one hits him all the same.</summary>
    public bool IsGiven { get; private set; }

    /// <param name="isStruckAt">A blow is on its way.</param>
    /// <param name="guards">His guard is up; the others say the same of a leap and of a walk aside.</param>
    public void Tick(float seconds, bool isStruckAt, bool guards, bool leaps, bool walks)
    {
        if (isStruckAt && pause > 0)
            Begin();
        else if (!isStruckAt && pause == 0)
            guard.IsSpent = leap.IsSpent = walk.IsSpent = false;
        (blow, pause) = (blow + seconds, isStruckAt ? 0 : pause + seconds);
        Follow(ref guard, guards, seconds, Stroke);
        Follow(ref leap, leaps, seconds, Holds);
        walk.IsSpent = false;
        Follow(ref walk, walks, seconds, Stroke);
        // Who tries one after the other watches nobody. Everybody walks about.
        guard.IsSpent = leap.IsSpent |= guard.IsSpent;
    }

    /// <summary>What he does already is no answer to it, nor is the same once more.</summary>
    private void Begin()
    {
        (blow, IsGiven) = (0, false);
        guard.IsSpent |= guard.IsOn;
        leap.IsSpent |= leap.IsOn;
        walk.IsSpent |= walk.IsOn;
    }

    /// <param name="guess">Seconds after which it has been for nothing.</param>
    private void Follow(ref Deed deed, bool isOn, float seconds, float guess)
    {
        if (isOn && !deed.IsOn)
            (deed.Lasts, deed.Seen) = (0, pause > Slowness || pause == 0 && blow <= Sight ? Sense.Guess : pause > 0 ? Sense.None : Sense.Answer);
        deed.IsOn = isOn;
        deed.Lasts += seconds;
        if (deed.Seen == Sense.Answer && isOn && deed.Lasts > Holds)
            (IsGiven, deed.IsSpent, deed.Seen) = (IsGiven || !deed.IsSpent, true, Sense.None);
        else if (deed.Seen == Sense.Guess && (!isOn || deed.Lasts > guess))
            (deed.IsSpent, deed.Seen) = (true, Sense.None);
    }

    /// <summary>The finger that came down has drawn a cut: it was no guard.</summary>
    public void Cut()
    {
        if (guard.Lasts < Stroke)
            guard.Seen = Sense.None;
    }

    /// <summary>A blow has reached him: whatever he did, it was no answer.</summary>
    public void Fail() => IsGiven = false;

    private enum Sense { None, Answer, Guess }

    private struct Deed
    {
        public bool IsOn, IsSpent;
        public float Lasts;
        public Sense Seen;
    }
}
