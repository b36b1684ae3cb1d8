using Content;

/// <summary>The kind of blow that is coming, named after the only defence that works against it: a guard or a step aside.</summary>
public enum Threat { None, ForGuard, ForStep }

/// <summary>Why the swordsman can't strike back although he has escaped a blow. Lists only mistakes that a player may not notice.</summary>
public enum Slip
{
    None,

    /// <summary>The swordsman leapt away from a blow that he should have guarded against.</summary>
    Leapt,

    /// <summary>The swordsman was already walking aside when the blow began.</summary>
    Strolled,

    /// <summary>The swordsman moved back or forward, and so stayed in the line of the blow.</summary>
    Stayed,

    /// <summary>
    /// The swordsman's guard was up before he could have seen the blow. It stops the blow, but earns no chance to strike back.
    /// </summary>
    Waited,

    /// <summary>The swordsman tried several defences against the same blow.</summary>
    Wavered,

    /// <summary>
    /// The swordsman's defence was right, but he had already guarded or leapt before the blow began, when there was no reason for it.
    /// </summary>
    Guessed,

    /// <summary>The swordsman's defence was right, but he began it too late.</summary>
    Late,
}

/// <summary>
/// Decides whether a swordsman has answered the newest blow. To answer it, he must first see the blow, then
/// begin the right defence, and try no other kind.
/// </summary>
/// <remarks>If he guards or leaps while nobody strikes, he is only guessing, and can't answer the next blow.
/// Walking on as before is no answer either.</remarks>
public sealed class Answer
{
    /// <summary>Seconds from the beginning of a blow until a player can see it. A defence that begins earlier is only a guess.</summary>
    private const float SeenAfter = 0.2f;

    /// <summary>How long after a blow a new defence counts as a late reaction and is ignored, in seconds.</summary>
    private const float Slowness = 0.6f;

    /// <summary>How long a defence has to last to count, in seconds: longer than most touches that begin a cut.</summary>
    private const float ShortestDefence = 0.1f;

    /// <summary>Maximum time for the touch with which a finger draws a cut, in seconds. A longer touch counts as a guard.</summary>
    private const float LongestTouch = 0.3f;

    /// <summary>How many blows can miss a swordsman who merely keeps walking aside, before his opponents turn with him.</summary>
    private const int ToleratedStrolls = 2;

    private readonly Defence guard = new(Threat.ForGuard, certainAfter: LongestTouch);
    private readonly Defence leap = new(Threat.ForStep, certainAfter: ShortestDefence);

    /// <summary>Walking never counts as a wrong defence, since players walk about at any time.</summary>
    private readonly Defence walk = new(Threat.ForStep, certainAfter: float.PositiveInfinity);

    private Threat threat;

    /// <summary>Seconds from the beginning of the newest blow until a defence counts neither as an answer nor as a guess.</summary>
    private float lateAfter;

    /// <summary>What the swordsman has done against the newest blow so far.</summary>
    private Meeting meeting;

    /// <summary>Whether the swordsman has guarded or leapt without any reason since the last blow.</summary>
    private bool hasGuessed;

    /// <summary>Whether the swordsman's current leap goes back or forward instead of aside.</summary>
    private bool leapsInLine;

    /// <summary>Seconds since the last blow was over; 0 while one is on its way.</summary>
    private float pause = Slowness;

    /// <summary>How many blows have missed the swordsman only because he kept walking aside, since he last earned an opening.</summary>
    private int strolls;

    private bool IsStruckAt => threat != Threat.None;

    /// <summary>
    /// Whether the swordsman has answered the newest blow. Stays true until the next blow begins, or until <see cref="Lose"/> is called.
    /// </summary>
    public bool IsGiven => meeting.EarnsOpening;

    /// <summary>Whether a leap aside is the right answer to the current blow, and would still count if it began now.</summary>
    public bool AsksForLeap => threat == Threat.ForStep && StartsAs == Meaning.Answer && !hasGuessed && meeting.Tried == Threat.None;

    /// <summary>
    /// Whether a blow is coming and the swordsman merely keeps walking aside, as he did during several earlier blows.
    /// </summary>
    public bool KeepsStrolling => strolls >= ToleratedStrolls && IsStruckAt && meeting.WalksOn;

    /// <summary>Advances by one frame. When a blow is over, returns the mistake that the swordsman made against it.</summary>
    /// <param name="coming">The blow that is on its way; null if there is none.</param>
    /// <param name="guards">Whether the swordsman's guard is up.</param>
    /// <param name="leaps">Whether the swordsman is leaping.</param>
    /// <param name="walks">Whether the swordsman is walking aside.</param>
    public Slip Tick(float seconds, Blow? coming, bool guards, bool leaps, bool walks)
    {
        var wasStruckAt = IsStruckAt;
        threat = coming == null ? Threat.None : coming.CanBeStopped ? Threat.ForGuard : Threat.ForStep;
        lateAfter = coming?.LateAfter ?? 0;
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
        meeting.WalksOn &= walks && !leaps;
        return isOver ? EndBlow() : Slip.None;
    }

    private Slip EndBlow()
    {
        var slip = meeting.Judge();
        if (meeting.EarnsOpening)
            strolls = 0;
        else if (slip == Slip.Strolled)
            strolls++;
        return slip;
    }

    private void BeginBlow()
    {
        meeting = new() { IsForfeited = hasGuessed, WalksOn = true };
        // A guard that is up before the blow counts as a guess. If its touch of the screen becomes a cut, Cut takes the guess back.
        if (guard.IsOn)
            guard.Meaning = Meaning.Guess;
    }

    private void FollowGuard(bool guards, float seconds)
    {
        Follow(guard, guards, seconds);
        CountGuess(guard);
        if (guards && threat == Threat.ForGuard && meeting.Lasts <= SeenAfter)
            meeting.Slip = Slip.Waited;
        // A guard after a step aside is a second defence, however late it comes.
        if (guards && threat == Threat.ForStep && meeting.Tried == Threat.ForStep && guard.Lasts > ShortestDefence)
            meeting.Slip = Slip.Wavered;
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
        // If only a guard helps against the blow, walking aside doesn't count as a wrong defence: the player can still guard.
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
        if (defence.Meaning is not (Meaning.Answer or Meaning.Late) || !isOn || defence.Lasts <= needed)
            return;
        var isLate = defence.Meaning == Meaning.Late;
        defence.Meaning = Meaning.None;
        if (!isLate)
            Try(defence.WorksAgainst);
        else if (defence.WorksAgainst == threat && meeting is { Tried: Threat.None, IsForfeited: false, Slip: Slip.None })
            meeting.Slip = Slip.Late;
    }

    /// <summary>How a defence that begins now would be counted.</summary>
    private Meaning StartsAs
    {
        get
        {
            if (!IsStruckAt)
                return pause > Slowness ? Meaning.Guess : Meaning.None;
            if (meeting.Lasts <= SeenAfter)
                return Meaning.Guess;
            return meeting.Lasts <= lateAfter ? Meaning.Answer : Meaning.Late;
        }
    }

    /// <summary>
    /// Notes that the player tries a defence against the newest blow. Trying another kind of defence afterwards spoils the answer.
    /// </summary>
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

    /// <summary>Reports that the finger has drawn a cut. If it rested only briefly before, this rest doesn't count as a guard.</summary>
    public void Cut()
    {
        if (guard.Lasts >= LongestTouch)
            return;
        guard.Meaning = Meaning.None;
        if (meeting.Slip is Slip.Waited or Slip.Wavered or Slip.Late)
            meeting.Slip = Slip.None;
    }

    /// <summary>
    /// Reports a leap that can't answer any blow, for example because the swordsman was out of breath. Such a leap counts as a guess.
    /// </summary>
    public void Guess(bool isAside)
    {
        hasGuessed = true;
        meeting.IsAnswered = false;
        leapsInLine = !isAside;
        if (!isAside)
            StayInLine();
    }

    /// <summary>Called while the swordsman moves back or forward. This doesn't take him out of the line of the blow.</summary>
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

    /// <summary>What a defence is: an answer to the blow, a guess, or an answer that comes too late to win an opening. None if it doesn't count.</summary>
    private enum Meaning { None, Answer, Guess, Late }

    /// <summary>A guard, a leap or a walk aside: the current one or, after its end, the last one.</summary>
    /// <param name="certainAfter">How long a wrong defence must last to count as deliberate, in seconds. A shorter touch may begin a cut.</param>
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
        /// Whether no defence against this blow can win an opening, because the swordsman guarded or
        /// leapt for no reason before the blow began.
        /// </summary>
        public bool IsForfeited;

        /// <summary>
        /// Whether the player needs no explanation of this blow, because it has hit him, or because he has used the opening after it.
        /// </summary>
        public bool IsSettled;

        /// <summary>What the swordsman's last defence works against; <see cref="Threat.None"/> until he has tried one.</summary>
        public Threat Tried;

        /// <summary>
        /// Whether the swordsman was already walking aside before he could see the blow. Walking on is then no answer to the blow.
        /// </summary>
        public bool Strolls;

        /// <summary>Whether the swordsman has been walking aside all the time since the blow began.</summary>
        public bool WalksOn;

        /// <summary>Whether the swordsman has moved back or forward. That doesn't avoid the blow, since he stays in its line.</summary>
        public bool Stays;

        /// <summary>Whether the swordsman has moved aside at all, even if he has also moved back or forward.</summary>
        public bool HasGoneAside;

        public Slip Slip;

        /// <summary>Whether the swordsman has answered the blow, and hasn't tried another defence afterwards.</summary>
        public readonly bool EarnsOpening => IsAnswered && Slip != Slip.Wavered;

        /// <summary>Returns the mistake that the swordsman has made against this blow, if any.</summary>
        public readonly Slip Judge()
        {
            if (EarnsOpening || IsSettled)
                return Slip.None;
            if (Slip != Slip.None || !Stays)
                return Slip;
            return HasGoneAside ? Slip.Wavered : Slip.Stayed;
        }

        /// <summary>
        /// Called while the swordsman moves aside. If he hasn't tried a defence yet, an earlier step
        /// back or forward no longer counts as a mistake.
        /// </summary>
        public void GoAside()
        {
            if (!HasGoneAside && Tried == Threat.None)
                Stays = false;
            HasGoneAside = true;
        }
    }
}
