/// <summary>What comes at a swordsman, as he must tell it apart: only a guard answers what a guard holds, and only a step aside the rest.</summary>
public enum Threat { None, ForGuard, ForStep }

/// <summary>Why a blow that he has escaped won him nothing, where he couldn't know it.</summary>
public enum Slip
{
    None,

    /// <summary>He has leapt from what a guard holds.</summary>
    Leapt,

    /// <summary>He was already on his way when it began.</summary>
    Strolled,

    /// <summary>He has gone back or ahead, and so stayed in its line.</summary>
    Stayed,

    /// <summary>His guard was up before he could see it. Steel meets steel all the same.</summary>
    Waited,

    /// <summary>He has tried one deed after the other.</summary>
    Wavered,
}

/// <summary>
/// Says whether a swordsman has answered the newest blow: by the deed that it asks for, begun when it could be seen. Who tries one
/// deed after the other hasn't seen which blow it was. Who guards or leaps while nobody strikes is guessing, and wins nothing by the
/// next blow; everybody walks about, but who does so just then must leap. It knows no world, and is told in each frame what happens.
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
    private Threat threat;

    /// <summary>How he meets the newest blow.</summary>
    private Meeting now;

    /// <summary>Since the last blow he has guarded or leapt for nothing.</summary>
    private bool hasGuessed;

    /// <summary>He is leaping back or ahead.</summary>
    private bool leapsInLine;

    /// <summary>Seconds since no blow is on its way.</summary>
    private float pause = Slowness;

    /// <summary>Until the next blow begins, or he loses it.</summary>
    public bool IsGiven => now.IsAnswered;

    /// <summary>A leap that begins now answers the blow.</summary>
    public bool AsksForLeap => threat == Threat.ForStep && now.Lasts is > Sight and <= Late && !hasGuessed && now.Tried == Threat.None;

    /// <summary>Answers what was wrong with how he met a blow, once that is over.</summary>
    /// <param name="coming">The blow that is on its way.</param>
    /// <param name="guards">His guard is up; the others say the same of a leap and of a walk aside.</param>
    public Slip Tick(float seconds, Threat coming, bool guards, bool leaps, bool walks)
    {
        threat = coming;
        var isStruckAt = threat != Threat.None;
        if (isStruckAt && pause > 0)
            // What he does already is no answer to it.
            (now, hasGuessed) = (default, hasGuessed || guard.IsOn || leap is { IsOn: true, Sense: Sense.Guess });
        var isOver = !isStruckAt && pause == 0;
        hasGuessed &= !isOver;
        (now.Lasts, pause) = (now.Lasts + seconds, isStruckAt ? 0 : pause + seconds);
        Follow(ref guard, guards, Threat.ForGuard, seconds, Stroke);
        if (guards && threat == Threat.ForGuard && now.Lasts <= Sight)
            now.Slip = Slip.Waited;
        Follow(ref leap, leaps, Threat.ForStep, seconds, Holds);
        now.Strolls |= walks && pause == 0 && now.Lasts <= Sight;
        // It doesn't keep him from guarding.
        Follow(ref walk, walks && !now.Strolls && threat != Threat.ForGuard, Threat.ForStep, seconds, guess: null);
        if (now.Strolls && walks && threat == Threat.ForStep && now.Tried == Threat.None)
            now.Slip = Slip.Strolled;
        leapsInLine &= leaps;
        if (walks || leaps && !leapsInLine)
            now.GoAside();
        return isOver ? now.Judge() : Slip.None;
    }

    /// <param name="against">What it helps against.</param>
    /// <param name="guess">Seconds after which it is certain that he means it; none for what anybody does at any time.</param>
    private void Follow(ref Deed deed, bool isOn, Threat against, float seconds, float? guess)
    {
        if (isOn && !deed.IsOn)
            (deed.Lasts, deed.Sense) = (0, pause > Slowness || pause == 0 && now.Lasts <= Sight ? Sense.Guess : pause > 0 || now.Lasts > Late ? Sense.None : Sense.Answer);
        deed.IsOn = isOn;
        deed.Lasts += seconds;
        if (deed.Sense == Sense.Answer && isOn && deed.Lasts > (against == threat ? Holds : guess))
        {
            var isRight = against == threat;
            now.Slip = now.Tried != Threat.None && now.Tried != against ? Slip.Wavered : !isRight && against == Threat.ForStep ? Slip.Leapt : now.Slip;
            (now.IsAnswered, now.Tried, deed.Sense) = (isRight && (IsGiven || now.Tried == Threat.None && !hasGuessed), against, Sense.None);
        }
        if (deed.Sense == Sense.Guess && guess != null && (!isOn || deed.Lasts > guess))
            (hasGuessed, deed.Sense) = (true, Sense.None);
    }

    /// <summary>The finger that came down has drawn a cut: it was no guard.</summary>
    public void Cut()
    {
        if (guard.Lasts >= Stroke)
            return;
        guard.Sense = Sense.None;
        if (now.Slip == Slip.Waited)
            now.Slip = Slip.None;
    }

    /// <summary>He has leapt as nobody would who sees a blow come.</summary>
    public void Guess(bool isAside)
    {
        (hasGuessed, now.IsAnswered, leapsInLine) = (true, false, !isAside);
        if (!isAside)
            StayInLine();
    }

    /// <summary>He goes back or ahead.</summary>
    public void StayInLine() => now.Stays |= threat == Threat.ForStep && now is { Tried: Threat.None, HasGoneAside: false };

    /// <summary>It was none, or he has had what it won.</summary>
    public void Lose() => (now.IsAnswered, now.IsSettled) = (false, true);

    private enum Sense { None, Answer, Guess }

    private struct Deed
    {
        public bool IsOn;
        public float Lasts;
        public Sense Sense;
    }

    /// <summary>What has come of a blow since it began.</summary>
    private struct Meeting
    {
        /// <summary>Seconds.</summary>
        public float Lasts;

        public bool IsAnswered;

        /// <summary>It has hit him, or he has had what it won: nothing is left to tell.</summary>
        public bool IsSettled;

        /// <summary>What his last deed against it helps against; none until he has met it, rightly or not.</summary>
        public Threat Tried;

        /// <summary>He was already walking aside when it began. He may guard or leap, but no walk of his answers it.</summary>
        public bool Strolls;

        /// <summary>He has gone back or ahead; he has gone aside, whatever that has won.</summary>
        public bool Stays, HasGoneAside;

        public Slip Slip;

        /// <summary>What was wrong with it.</summary>
        public readonly Slip Judge() =>
            IsAnswered || IsSettled ? Slip.None
            : Slip != Slip.None || !Stays ? Slip
            : HasGoneAside ? Slip.Wavered : Slip.Stayed;

        /// <summary>A step back that he was only beginning is forgotten by it.</summary>
        public void GoAside()
        {
            Stays &= HasGoneAside || Tried != Threat.None;
            HasGoneAside = true;
        }
    }
}
