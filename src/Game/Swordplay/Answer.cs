/// <summary>
/// Says whether a swordsman has answered the newest blow: by a guard, a leap or a walk aside that began when it could be seen. Who
/// guards or leaps while nobody strikes is guessing, and wins nothing by the next blow; everybody walks about, but who does so just
/// then must guard or leap. It knows no world, and is told in each frame what happens.
/// </summary>
public sealed class Answer
{
    /// <summary>Seconds from a blow's beginning until somebody can have seen it, and until everybody has who looks.</summary>
    private const float Sight = 0.2f, Late = 0.92f;

    /// <summary>Seconds from a blow's end within which a deed was meant for it: he was only slow, and it doesn't count.</summary>
    private const float Slowness = 0.6f;

    /// <summary>Seconds that a deed must last to be one. A finger that draws a cut rests no longer.</summary>
    private const float Holds = 0.1f;

    /// <summary>Seconds after which a touch has been a guard, even if a cut comes out of it.</summary>
    private const float Stroke = 0.3f;

    private Deed guard, leap, walk;

    /// <summary>Since the last blow; or he has already answered this one.</summary>
    private bool hasGuessed;

    /// <summary>He was already walking aside when the newest blow began. He may guard or leap, but no walk of his answers it.</summary>
    private bool strolls;

    /// <summary>Seconds since the newest blow began, and since none is on its way.</summary>
    private float blow, pause = Slowness;

    /// <summary>Until the next blow begins, or he loses it.</summary>
    public bool IsGiven { get; private set; }

    /// <summary>A deed that begins now answers the blow.</summary>
    public bool IsDue => pause == 0 && blow is > Sight and <= Late && !hasGuessed;

    /// <param name="isStruckAt">A blow is on its way.</param>
    /// <param name="guards">His guard is up; the others say the same of a leap and of a walk aside.</param>
    public void Tick(float seconds, bool isStruckAt, bool guards, bool leaps, bool walks)
    {
        if (isStruckAt && pause > 0)
            // What he does already is no answer to it.
            (blow, IsGiven, strolls, hasGuessed) = (0, false, false, hasGuessed || guard.IsOn || leap.IsOn);
        else if (!isStruckAt && pause == 0)
            hasGuessed = false;
        (blow, pause) = (blow + seconds, isStruckAt ? 0 : pause + seconds);
        hasGuessed |= Follow(ref guard, guards, seconds, Stroke) | Follow(ref leap, leaps, seconds, Holds);
        strolls |= walks && pause == 0 && blow <= Sight;
        Follow(ref walk, walks && !strolls, seconds, Stroke);
    }

    /// <summary>Answers whether it has been for nothing.</summary>
    /// <param name="guess">Seconds after which that is certain.</param>
    private bool Follow(ref Deed deed, bool isOn, float seconds, float guess)
    {
        if (isOn && !deed.IsOn)
            (deed.Lasts, deed.Sense) = (0, pause > Slowness || pause == 0 && blow <= Sight ? Sense.Guess : pause > 0 || blow > Late ? Sense.None : Sense.Answer);
        deed.IsOn = isOn;
        deed.Lasts += seconds;
        if (deed.Sense == Sense.Answer && isOn && deed.Lasts > Holds)
            (IsGiven, hasGuessed, deed.Sense) = (IsGiven || !hasGuessed, true, Sense.None);
        if (deed.Sense != Sense.Guess || isOn && deed.Lasts <= guess)
            return false;
        deed.Sense = Sense.None;
        return true;
    }

    /// <summary>The finger that came down has drawn a cut: it was no guard.</summary>
    public void Cut()
    {
        if (guard.Lasts < Stroke)
            guard.Sense = Sense.None;
    }

    /// <summary>He has leapt as nobody would who sees a blow come.</summary>
    public void Guess() => (hasGuessed, IsGiven) = (true, false);

    /// <summary>It was none, or he has had what it won.</summary>
    public void Lose() => IsGiven = false;

    private enum Sense { None, Answer, Guess }

    private struct Deed
    {
        public bool IsOn;
        public float Lasts;
        public Sense Sense;
    }
}
