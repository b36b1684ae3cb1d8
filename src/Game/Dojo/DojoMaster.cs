using System;
using Halden;

/// <summary>The master in the dojo's lesson. He guards, leaves himself open now and then, and strikes back after a cut into his guard.</summary>
public class DojoMaster : Script
{
    /// <summary>The master's possible actions. He does only one of them at a time, and each for a certain time.</summary>
    private enum Course
    {
        /// <summary>The master stays out of reach after a cut has hit him.</summary>
        Waits,
        Guards,

        /// <summary>The master leaves himself open, so that cuts hit him.</summary>
        Opens,

        /// <summary>The master has stopped a cut and is still guarding, but will strike back soon.</summary>
        Answers,

        // The three parts of the master's cut: he raises the blade, holds it up, and brings it down.
        Raises,
        Threatens,
        Strikes,
    }

    public StateAnimator? anim;
    public SoundPlayer? sounds;
    public DojoPupil? pupil;
    public Lesson? lesson;
    public Impact? impact;

    private Course course;

    /// <summary>Remaining time of the current <see cref="Course"/>, in seconds.</summary>
    private float left;

    /// <summary>The length of the clip that shows the master's cut, in seconds.</summary>
    private const float ClipTime = 1.3f;

    /// <summary>
    /// How long the master's blade stays at his hip at the beginning of the clip for his cut, in seconds. This part isn't played, since he
    /// would look open to cuts.
    /// </summary>
    private const float SkippedTime = 0.25f;

    /// <summary>The time from the beginning of the clip for the master's cut until his blade is fully raised, in seconds.</summary>
    private const float RaiseTime = 0.43f;

    /// <summary>Minimum time for which the master holds the blade up before he cuts, in seconds.</summary>
    private const float MinHoldTime = 0.35f;

    /// <summary>Maximum time for which the master holds the blade up before he cuts, in seconds.</summary>
    private const float MaxHoldTime = 1.6f;

    /// <summary>
    /// Whether the master holds his blade up until the pupil stops guarding, but at most for <see cref="MaxHoldTime"/> seconds.
    /// </summary>
    [NotStored] public bool WaitsForOpening;

    /// <summary>Whether the pupil's guard was already up before the master began his cut.</summary>
    private bool wasAwaited;

    /// <summary>Whether the master has leapt back after a hit. No cut reaches him until he comes forward again.</summary>
    internal bool IsOutOfReach => course == Course.Waits;

    /// <summary>How far the master leaps back after a cut that has hit him, in metres.</summary>
    private const float LeapDistance = 0.6f;

    private bool IsCutting => course is Course.Raises or Course.Threatens or Course.Strikes;

    protected override void WhenStarted() => Show(Course.Opens, 1);

    protected override void EveryFrame()
    {
        if (lesson is not { IsOver: false })
            return;
        left -= Clock.Delta;
        if (left <= 0 || course == Course.Threatens && left <= MaxHoldTime - MinHoldTime && (!WaitsForOpening || pupil is { Guards: false }))
            GoOn(lesson);
    }

    private void GoOn(Lesson lesson)
    {
        switch (course)
        {
            case Course.Raises:
                (course, left) = (Course.Threatens, MaxHoldTime);
                anim.Alive()?.Speed = 0;
                break;
            case Course.Threatens:
                (course, left, WaitsForOpening) = (Course.Strikes, ClipTime - RaiseTime, false);
                anim.Alive()?.Speed = 1;
                break;
            case Course.Answers:
            case Course.Opens or Course.Guards when Chance.Int(0, 3) == 0:
                Cut();
                break;
            case Course.Opens or Course.Waits:
                Show(Course.Guards, Chance.Float(0.4f, 2.4f));
                break;
            default:
                // The more cuts the pupil has landed, the shorter the master's openings are.
                Show(Course.Opens, Chance.Float(1.1f, 1.7f) - lesson.Landed * 0.05f);
                break;
        }
    }

    protected override void WhenInContact(Contact contact)
    {
        if (contact.Phase != ContactPhase.Enter || contact.OtherObject.Get<AttackTrigger>() is not { AtkState: true } cut)
            return;
        if (course == Course.Waits || lesson is not { IsOver: false } || !anim.IsAlive() || !pupil.IsAlive())
            return;
        anim.SetFloat("DamagedAngle", cut.AtkAngle);
        if (course == Course.Opens)
            Take(cut.AtkAngle);
        else
            Repel(cut.AtkAngle);
    }

    private void Repel(float angle)
    {
        pupil!.BeRepelled();
        impact.Alive()?.Block(pupil.WorldObject, WorldObject, angle);
        // A master who is already cutting stops the pupil's blade without interrupting his own cut.
        if (IsCutting)
            return;
        anim!.Play("Blocked", 2);
        // If the master is already going to strike back, another cut into his guard doesn't delay him.
        if (course == Course.Answers)
            return;
        // The pause is random, so that pupils can't use a fixed rhythm. After a cut of his own, the master first brings his blade back.
        var rest = anim.GetState() == "DaiGiri" ? ClipTime * (1 - anim.GetStateTime()) : 0;
        (course, left) = (Course.Answers, MathF.Max(rest, Chance.Float(0.1f, 1.2f)));
        WaitsForOpening = Chance.Int(0, 4) != 0;
    }

    private void Take(float angle)
    {
        WaitsForOpening = false;
        var isLast = lesson!.Land();
        anim!.Play("Empty", 1);
        anim.Play(isLast ? "Yielded" : "Damage");
        impact.Alive()?.Hit(pupil!.WorldObject, WorldObject, angle);
        if (isLast)
            sounds.Alive()?.DieZubaPlay();
        else
            sounds.Alive()?.ZubaPlay();
        if (!isLast)
            FighterMovement.Push(WorldObject, -Transform.Forward * LeapDistance, seconds: 0.3f);
        Show(Course.Waits, 0.5f);
    }

    /// <summary>
    /// Begins a cut. The pupil sees it coming for at least half a second. The clip calls AttackFlagOn when the blade arrives.
    /// </summary>
    private void Cut()
    {
        anim.Alive()?.Play("Empty", 1);
        anim.Alive()?.CrossFade("DaiGiri", 0.03f, start: SkippedTime / ClipTime);
        (course, left, wasAwaited) = (Course.Raises, RaiseTime - SkippedTime, pupil is { Guards: true });
    }

    private void AttackFlagOn()
    {
        if (!IsCutting || lesson is not { IsOver: false } || !pupil.IsAlive())
            return;
        var isCaughtCutting = !pupil.IsFree;
        if (pupil.Catches())
        {
            impact.Alive()?.Block(WorldObject, pupil.WorldObject, 270);
            anim.Alive()?.SetFloat("Atkid", 1);
            anim.Alive()?.Play("Repelled");
            // The pupil gets an opening only if he raised his guard after the master's cut had begun.
            Show(wasAwaited ? Course.Guards : Course.Opens, 1.6f);
            return;
        }
        // After hitting the pupil, the master covers himself immediately.
        Show(Course.Guards, 1.3f);
        sounds.Alive()?.ZubaPlay();
        impact.Alive()?.Hit(WorldObject, pupil.WorldObject, 270);
        if (lesson.Take(isCaughtCutting ? "dojoCaughtCutting" : "dojoUnguarded"))
            pupil.anim.Alive()?.Play("Yielded");
    }

    private void Show(Course next, float seconds)
    {
        (course, left) = (next, seconds);
        anim.Alive()?.CrossFade(next switch { Course.Guards => "Guarded", Course.Opens => "Opened", _ => "Empty" }, 0.12f, 1);
    }
}
