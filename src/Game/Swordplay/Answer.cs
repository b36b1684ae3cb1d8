/// <summary>The kind of blow that is coming, named by the only defence that works against it: a guard or a step aside.</summary>
public enum Threat { None, ForGuard, ForStep }

/// <summary>Why the swordsman got no opening although he escaped a blow. Covers only mistakes that the player may not notice.</summary>
public enum Slip
{
    None,

    /// <summary>He leapt away from a blow that he should have guarded against.</summary>
    Leapt,

    /// <summary>He was already walking aside when the blow began.</summary>
    Strolled,

    /// <summary>He moved back or forward and so stayed in the line of the blow.</summary>
    Stayed,

    /// <summary>His guard was up before he could have seen the blow. The guard still holds, but doesn't count as an answer.</summary>
    Waited,

    /// <summary>He tried one defence after the other.</summary>
    Wavered,

    /// <summary>His defence was right, but he had already guarded or leapt without any reason before the blow began.</summary>
    Guessed,
}

/// <summary>
/// Decides whether a swordsman has answered the newest blow: with the right defence, begun once the blow could be seen. Trying
/// one defence after the other doesn't count as an answer. Guarding or leaping while nobody strikes is a guess, and forfeits the
/// next blow. Walking isn't a guess, but a swordsman who was already walking aside when the blow began has to leap. The class
/// needs no world: its caller reports what happens in each frame.
/// </summary>
public sealed class Answer
{
    /// <summary>Seconds until a blow that has begun can be seen. Any defence that begins earlier is a guess.</summary>
    private const float SeenAfter = 0.2f;

    /// <summary>
    /// Seconds after which every attentive player has seen the blow. A defence that begins later doesn't
    /// count as an answer, but it isn't a guess either.
    /// </summary>
    private const float LateAfter = 0.92f;

    /// <summary>
    /// How long after a blow a defence still counts as meant for it, in seconds. Such a defence is too late, but it isn't a guess.
    /// </summary>
    private const float Slowness = 0.6f;

    /// <summary>How long a defence has to last to count, in seconds. A finger that draws a cut rests for less.</summary>
    private const float ShortestDefence = 0.1f;

    /// <summary>Maximum length of a touch that only draws a cut, in seconds. A finger that rests for longer has guarded first.</summary>
    private const float LongestTouch = 0.3f;

    private readonly Defence guard = new(Threat.ForGuard, certainAfter: LongestTouch);
    private readonly Defence leap = new(Threat.ForStep, certainAfter: ShortestDefence);

    /// <summary>Players walk about at any time, so walking is never counted as a wrong defence.</summary>
    private readonly Defence walk = new(Threat.ForStep, certainAfter: float.PositiveInfinity);

    private Threat threat;

    /// <summary>What the swordsman has done about the newest blow so far.</summary>
    private Meeting meeting;

    /// <summary>Whether he has guarded or leapt without any reason since the last blow.</summary>
    private bool hasGuessed;

    /// <summary>Whether his current leap goes back or forward instead of aside.</summary>
    private bool leapsInLine;

    /// <summary>Seconds since the last blow was over; 0 while one is on its way.</summary>
    private float pause = Slowness;

    private bool IsStruckAt => threat != Threat.None;

    /// <summary>Whether the newest blow has been answered. Stays true until the next one begins or <see cref="Lose"/> is called.</summary>
    public bool IsGiven => meeting.IsAnswered;

    /// <summary>Whether a leap that begins now would answer the blow.</summary>
    public bool AsksForLeap => threat == Threat.ForStep && StartsAs == Meaning.Answer && !hasGuessed && meeting.Tried == Threat.None;

    /// <summary>Advances by one frame. When a blow is over, returns the mistake that the swordsman made against it.</summary>
    /// <param name="coming">The blow that is on its way, if any.</param>
    /// <param name="guards">Whether his guard is up. <paramref name="leaps"/> is whether he is leaping, and
    /// <paramref name="walks"/> whether he is walking aside.</param>
    public Slip Tick(float seconds, Threat coming, bool guards, bool leaps, bool walks)
    {
        var wasStruckAt = IsStruckAt;
        threat = coming;
        var begins = IsStruckAt && !wasStruckAt;
        var isOver = !IsStruckAt && wasStruckAt;
        if (begins)
            BeginBlow();
        if (isOver)
            hasGuessed = false;
        meeting.Lasts += seconds;
        pause = IsStruckAt ? 0 : pause + seconds;

        FollowGuard(guards, seconds);
        FollowLeap(leaps, seconds);
        FollowWalk(walks, seconds);
        if (walks || leaps && !leapsInLine)
            meeting.GoAside();
        return isOver ? meeting.Judge() : Slip.None;
    }

    private void BeginBlow()
    {
        meeting = new() { IsForfeited = hasGuessed };
        // A guard that is already up can't be an answer to the blow. It counts as a guess, unless the finger turns out to draw a cut.
        if (guard.IsOn)
            guard.Meaning = Meaning.Guess;
    }

    private void FollowGuard(bool guards, float seconds)
    {
        Follow(guard, guards, seconds);
        CountGuess(guard);
        if (guards && threat == Threat.ForGuard && meeting.Lasts <= SeenAfter)
            meeting.Slip = Slip.Waited;
    }

    private void FollowLeap(bool leaps, float seconds)
    {
        Follow(leap, leaps, seconds);
        CountGuess(leap);
        if (!leaps)
            leapsInLine = false;
    }

    private void FollowWalk(bool walks, float seconds)
    {
        if (walks && IsStruckAt && meeting.Lasts <= SeenAfter)
            meeting.Strolls = true;
        // Against a blow that needs a guard, walking doesn't count as a wrong defence: he can still guard.
        Follow(walk, walks && !meeting.Strolls && threat != Threat.ForGuard, seconds);
        if (walks && meeting.Strolls && threat == Threat.ForStep && meeting.Tried == Threat.None)
            meeting.Slip = Slip.Strolled;
    }

    private void Follow(Defence defence, bool isOn, float seconds)
    {
        if (isOn && !defence.IsOn)
            defence.Begin(StartsAs);
        defence.IsOn = isOn;
        defence.Lasts += seconds;
        var needed = defence.WorksAgainst == threat ? ShortestDefence : defence.CertainAfter;
        if (defence.Meaning != Meaning.Answer || !isOn || defence.Lasts <= needed)
            return;
        defence.Meaning = Meaning.None;
        Try(defence.WorksAgainst);
    }

    /// <summary>How a defence that begins now would count.</summary>
    private Meaning StartsAs
    {
        get
        {
            if (!IsStruckAt)
                return pause > Slowness ? Meaning.Guess : Meaning.None;
            if (meeting.Lasts <= SeenAfter)
                return Meaning.Guess;
            return meeting.Lasts <= LateAfter ? Meaning.Answer : Meaning.None;
        }
    }

    /// <summary>Notes a defence against the newest blow. Only the first one can answer it; repeating that one changes nothing.</summary>
    private void Try(Threat worksAgainst)
    {
        var isFirst = meeting.Tried == Threat.None;
        var isRight = worksAgainst == threat;
        if (!isFirst && meeting.Tried != worksAgainst)
            meeting.Slip = Slip.Wavered;
        else if (threat == Threat.ForGuard && worksAgainst == Threat.ForStep)
            meeting.Slip = Slip.Leapt;
        else if (isRight && isFirst && meeting.IsForfeited && meeting.Slip != Slip.Waited)
            meeting.Slip = Slip.Guessed;
        if (!isRight)
            meeting.IsAnswered = false;
        else if (isFirst)
            meeting.IsAnswered = !hasGuessed;
        meeting.Tried = worksAgainst;
    }

    private void CountGuess(Defence defence)
    {
        if (defence.Meaning != Meaning.Guess || defence.IsOn && defence.Lasts <= defence.CertainAfter)
            return;
        defence.Meaning = Meaning.None;
        hasGuessed = true;
        var beganBeforeBlow = defence.Lasts > meeting.Lasts;
        if (beganBeforeBlow)
            meeting.IsForfeited = true;
    }

    /// <summary>Reports that the resting finger has drawn a cut. If it had rested only briefly, this wasn't a guard.</summary>
    public void Cut()
    {
        if (guard.Lasts >= LongestTouch)
            return;
        guard.Meaning = Meaning.None;
        if (meeting.Slip == Slip.Waited)
            meeting.Slip = Slip.None;
    }

    /// <summary>Reports a leap that can't be an answer, because the swordsman was out of breath or didn't leap aside.</summary>
    public void Guess(bool isAside)
    {
        hasGuessed = true;
        meeting.IsAnswered = false;
        leapsInLine = !isAside;
        if (!isAside)
            StayInLine();
    }

    /// <summary>Reports that he moves back or forward, and so stays in the line of the blow.</summary>
    public void StayInLine()
    {
        if (threat == Threat.ForStep && meeting is { Tried: Threat.None, HasGoneAside: false })
            meeting.Stays = true;
    }

    /// <summary>Takes the answer back: the blow has hit him after all, or he has used the opening that it earned.</summary>
    public void Lose()
    {
        meeting.IsAnswered = false;
        meeting.IsSettled = true;
    }

    /// <summary>
    /// How a defence counts, which depends on the moment at which it began. <see cref="None"/> if it
    /// doesn't count, or has already been counted.
    /// </summary>
    private enum Meaning { None, Answer, Guess }

    /// <summary>A guard, a leap or a walk aside: the current one or, after its end, the last one.</summary>
    /// <param name="certainAfter">Seconds after which the player must have begun the defence on purpose,
    /// even if it doesn't work against the blow.</param>
    private sealed class Defence(Threat worksAgainst, float certainAfter)
    {
        public readonly Threat WorksAgainst = worksAgainst;
        public readonly float CertainAfter = certainAfter;
        public bool IsOn;

        /// <summary>Seconds since the defence began.</summary>
        public float Lasts;

        public Meaning Meaning;

        public void Begin(Meaning meaning)
        {
            Lasts = 0;
            Meaning = meaning;
        }
    }

    /// <summary>What has happened since the newest blow began.</summary>
    private struct Meeting
    {
        /// <summary>Seconds since the blow began.</summary>
        public float Lasts;

        public bool IsAnswered;

        /// <summary>
        /// Whether he had guarded or leapt without any reason before the blow began, so that no defence can win an opening.
        /// </summary>
        public bool IsForfeited;

        /// <summary>Whether nothing is left to explain: the blow has hit him, or he has used the opening.</summary>
        public bool IsSettled;

        /// <summary>What his last defence works against; <see cref="Threat.None"/> until he has tried one.</summary>
        public Threat Tried;

        /// <summary>Whether he was already walking aside when the blow began. Walking can't answer it then; a guard or a leap still can.</summary>
        public bool Strolls;

        /// <summary>Whether he has moved back or forward, and so has stayed in the line of the blow.</summary>
        public bool Stays;

        /// <summary>Whether he has moved aside, even if that has won nothing.</summary>
        public bool HasGoneAside;

        public Slip Slip;

        /// <summary>Returns the mistake that he made, if any.</summary>
        public readonly Slip Judge()
        {
            if (IsAnswered || IsSettled)
                return Slip.None;
            if (Slip != Slip.None || !Stays)
                return Slip;
            return HasGoneAside ? Slip.Wavered : Slip.Stayed;
        }

        /// <summary>Notes a move aside, which makes up for a step back or forward just before it.</summary>
        public void GoAside()
        {
            if (!HasGoneAside && Tried == Threat.None)
                Stays = false;
            HasGoneAside = true;
        }
    }
}
