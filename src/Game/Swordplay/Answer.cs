using System;
using System.Collections.Generic;
using Content;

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
    private const float SightDelay = 0.2f;

    /// <summary>How long after a blow a new defence counts as a late reaction and is ignored, in seconds.</summary>
    private const float LateTime = 0.6f;

    /// <summary>How long a defence has to last to count, in seconds.</summary>
    private const float MinDefenceTime = 0.09f;

    /// <summary>Maximum time for the touch with which a finger draws a cut, in seconds. A longer touch counts as a guard.</summary>
    private const float MaxTouchTime = 0.3f;

    /// <summary>How many blows can miss a swordsman who merely keeps walking aside, before his opponents turn with him.</summary>
    private const int MaxStrolls = 2;

    /// <summary>What the swordsman has done since the newest blow began, and his guesses before it, the oldest first.</summary>
    private readonly List<Deed> deeds = [];

    /// <summary>The newest blow; null before the first one.</summary>
    private Blow? blow;

    /// <summary>
    /// The current time, and the times at which the newest blow began and was over, in seconds. While the blow is on its way,
    /// <c>over</c> is infinite.
    /// </summary>
    private float now, began, over = -LateTime;

    /// <summary>The time at which the swordsman was last hit or last used an opening, in seconds; −1 for never.</summary>
    private float lost = -1;

    /// <summary>Whether the swordsman's current leap goes back or forward instead of aside.</summary>
    private bool leapsStraight;

    /// <summary>How many blows have missed the swordsman only because he kept walking aside, since he last earned an opening.</summary>
    private int strolls;

    private bool IsStruckAt => float.IsInfinity(over);

    private bool IsSpoilt => Has(Meaning.Wrong) || Has(Meaning.Guess);

    /// <summary>
    /// Whether the swordsman has answered the newest blow. Stays true until the next blow begins, or until <see cref="Lose"/> is called.
    /// </summary>
    public bool IsGiven => Has(Meaning.Right) && !IsSpoilt;

    /// <summary>Whether a leap aside is the right answer to the current blow, and would still count if it began now.</summary>
    public bool AsksForLeap => IsStruckAt && !Has(Meaning.Right) && !IsSpoilt && Judge(new(Kind.Leap, now) { Until = over }) == Meaning.Right;

    /// <summary>
    /// Whether a blow is coming and the swordsman merely keeps walking aside, as he did during several earlier blows.
    /// </summary>
    public bool KeepsStrolling => strolls >= MaxStrolls && IsStruckAt && Newest(Kind.Walk) is { IsOn: true } walk && walk.From <= began
        && !(Newest(Kind.Leap)?.Until > began);

    /// <summary>Advances by one frame. When a blow is over, returns the mistake that the swordsman made against it.</summary>
    /// <param name="coming">The blow that is on its way; null if there is none.</param>
    /// <param name="guards">Whether the swordsman's guard is up.</param>
    /// <param name="leaps">Whether the swordsman is leaping.</param>
    /// <param name="walksAside">Whether the swordsman is walking aside.</param>
    /// <param name="walksStraight">Whether the swordsman is walking back or forward, and so stays in the line of the blow.</param>
    public Slip Tick(float seconds, Blow? coming, bool guards, bool leaps, bool walksAside, bool walksStraight)
    {
        if (coming != null && !IsStruckAt)
            BeginBlow();
        now += seconds;
        var isOver = coming == null && IsStruckAt;
        if (isOver)
            over = now;
        blow = coming ?? blow;

        leapsStraight &= leaps;
        Note(Kind.Guard, guards);
        Note(Kind.Leap, leaps && !leapsStraight);
        Note(Kind.Walk, walksAside);
        Note(Kind.Straight, walksStraight || leapsStraight);
        return isOver ? EndBlow() : Slip.None;
    }

    private void BeginBlow()
    {
        // Deeds that began during the last blow or soon afterwards were reactions to it, and so no guesses. But a guard that is still up is
        // one, and a walk that goes on shows that the swordsman was already walking.
        deeds.RemoveAll(deed => !deed.IsOn && (deed.IsIgnored || deed.From <= over + LateTime));
        foreach (var deed in deeds)
            deed.IsIgnored = deed.Kind == Kind.Leap && deed.From <= over + LateTime;
        began = now;
        over = float.PositiveInfinity;
    }

    private void Note(Kind kind, bool isOn)
    {
        var deed = Newest(kind);
        if (isOn && deed is not { IsOn: true })
            deeds.Add(deed = new(kind, now));
        if (deed == null)
            return;
        deed.IsOn = isOn;
        if (isOn)
            deed.Until = now;
    }

    private Deed? Newest(Kind kind)
    {
        for (var i = deeds.Count - 1; i >= 0; i--)
            if (deeds[i].Kind == kind)
                return deeds[i];
        return null;
    }

    private bool Has(Meaning meaning)
    {
        foreach (var deed in deeds)
            if (Judge(deed) == meaning)
                return true;
        return false;
    }

    /// <summary>Returns what a deed means for the newest blow.</summary>
    private Meaning Judge(Deed deed)
    {
        if (blow == null || deed.IsIgnored)
            return Meaning.None;
        var since = deed.From - began;
        if (deed.Kind == Kind.Stumble)
            return blow.CanBeStopped && since > 0 ? Meaning.Wrong : Meaning.Guess;
        var isRight = blow.CanBeStopped ? deed.Kind == Kind.Guard : deed.Kind is Kind.Leap or Kind.Walk;
        // Players walk about at any time, so this is never wrong. Only a walk that begins at the sight of the blow is a defence.
        if (deed.Kind is Kind.Walk or Kind.Straight && (!isRight || since <= SightDelay || BeganTooEarly(Kind.Walk)))
            return Meaning.None;
        // A short touch may begin a cut. But after a walk aside, even a short guard is a second defence.
        var isTouch = deed.Kind == Kind.Guard && !isRight && !HasWalkedAside(before: deed);
        var isShort = MathF.Min(deed.Until, over) - deed.From <= (isTouch ? MaxTouchTime : MinDefenceTime);
        // A touch that has only just begun may still become a cut. But a deed that is already over was a guess, however short it was.
        if (since <= SightDelay)
            return isShort && deed.IsOn ? Meaning.None : Meaning.Guess;
        if (isShort || isRight && deed.From <= lost)
            return Meaning.None;
        if (!isRight)
            return Meaning.Wrong;
        return since <= blow.LateAfter ? Meaning.Right : Meaning.Late;
    }

    /// <summary>Returns whether the swordsman had already walked out of the blow's way before a guard that doesn't help.</summary>
    private bool HasWalkedAside(Deed before)
    {
        for (var i = 0; i < deeds.Count && deeds[i] != before; i++)
            if (deeds[i].Kind == Kind.Walk && Judge(deeds[i]) == Meaning.Right)
                return true;
        return false;
    }

    /// <summary>Returns whether the swordsman was already doing this when he couldn't see the newest blow yet.</summary>
    private bool BeganTooEarly(Kind kind)
    {
        foreach (var deed in deeds)
            if (deed.Kind == kind && !deed.IsIgnored && deed.From - began <= SightDelay && deed.Until > began)
                return true;
        return false;
    }

    private Slip EndBlow()
    {
        var slip = FindSlip();
        if (IsGiven)
            strolls = 0;
        else if (slip == Slip.Strolled)
            strolls++;
        return slip;
    }

    private Slip FindSlip()
    {
        // A blow that has hit him needs no explanation.
        if (IsGiven || lost >= began)
            return Slip.None;
        var (isRight, isWrong, needsGuard) = (Has(Meaning.Right), Has(Meaning.Wrong), blow!.CanBeStopped);
        if (isRight && isWrong)
            return Slip.Wavered;
        if (isWrong && needsGuard)
            return Slip.Leapt;
        if (needsGuard && BeganTooEarly(Kind.Guard))
            return Slip.Waited;
        if (isRight && deeds.Exists(deed => deed.From < began && Judge(deed) == Meaning.Guess))
            return Slip.Guessed;
        if (!needsGuard && BeganTooEarly(Kind.Walk))
            return Slip.Strolled;
        if (Has(Meaning.Late))
            return Slip.Late;
        if (!needsGuard && Newest(Kind.Straight) is { } move && move.Until > began && move.Until - move.From > MinDefenceTime)
            return isRight ? Slip.Wavered : Slip.Stayed;
        return Slip.None;
    }

    /// <summary>Reports that the finger has drawn a cut. If it rested only briefly before, this rest doesn't count as a guard.</summary>
    public void Cut()
    {
        if (Newest(Kind.Guard) is { } guard && now - guard.From < MaxTouchTime && Judge(guard) != Meaning.Right)
            guard.IsIgnored = true;
    }

    /// <summary>
    /// Reports a leap that can't answer any blow, for example because the swordsman was out of breath. Such a leap counts as a guess.
    /// </summary>
    public void Guess(bool isAside)
    {
        leapsStraight = !isAside;
        deeds.Add(new(Kind.Stumble, now) { IsOn = false });
    }

    /// <summary>Takes the answer back: the blow has hit him after all, or he has used the opening that it earned.</summary>
    public void Lose() => lost = now;

    /// <summary>
    /// What the swordsman can do. A leap or a walk leads aside. <c>Straight</c> is a leap or a walk back or forward, which stays in the line
    /// of the blow. A stumble is a leap that can't answer any blow.
    /// </summary>
    private enum Kind { Guard, Leap, Walk, Straight, Stumble }

    /// <summary>
    /// What a deed means for a blow: the right defence, a wrong one, the right one but too late, a guess, or nothing.
    /// </summary>
    private enum Meaning { None, Right, Wrong, Late, Guess }

    /// <summary>Something that the swordsman does or has done.</summary>
    /// <param name="from">The time at which it began, in seconds.</param>
    private sealed class Deed(Kind kind, float from)
    {
        public readonly Kind Kind = kind;
        public readonly float From = from;

        /// <summary>The time until which the deed has lasted so far, in seconds.</summary>
        public float Until = from;

        /// <summary>Whether the deed still goes on.</summary>
        public bool IsOn = true;

        /// <summary>Whether the deed means nothing: a touch has become a cut, or a leap was a reaction to the blow before.</summary>
        public bool IsIgnored;
    }
}
