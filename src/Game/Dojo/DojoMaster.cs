using Halden;

/// <summary>
/// Holds his blade across, high before his face, and opens now and then. A cut into his guard he answers at once; one
/// that the pupil catches leaves him open.
/// </summary>
public class DojoMaster : Script
{
    private enum Mood { Waits, Guards, Opens, Cuts }

    public StateAnimator? anim;
    public SoundPlayer? sounds;
    public DojoPupil? pupil;
    public Lesson? lesson;
    public Impact? impact;

    private Mood mood;
    private float left;

    /// <summary>Seconds from the beginning of his cut until the blade stands high, and for which it can stay there.</summary>
    private const float Rises = 0.4f, Stands = 1.3f;

    /// <summary>His blade stands high until the pupil's guard sinks.</summary>
    private bool waitsForOpening;

    /// <summary>The pupil's guard was up before his cut began.</summary>
    private bool wasAwaited;

    protected override void WhenStarted() => Show(Mood.Opens, 1);

    protected override void EveryFrame()
    {
        if (lesson is not { IsOver: false })
            return;
        left -= Clock.Delta;
        if (waitsForOpening && (left <= 0 || pupil is { Guards: false }))
            Fall();
        if (left > 0)
            return;
        if (mood is Mood.Opens or Mood.Guards && Chance.Int(0, 3) == 0)
            Cut();
        else if (mood is Mood.Opens or Mood.Waits)
            Show(Mood.Guards, Chance.Float(0.4f, 2.4f));
        else
            // The further the lesson, the shorter his openings.
            Show(Mood.Opens, Chance.Float(1.1f, 1.7f) - lesson.Landed * 0.05f);
    }

    protected override void WhenInContact(Contact contact)
    {
        if (contact.Phase != ContactPhase.Enter || contact.OtherObject.Get<AttackTrigger>() is not { AtkState: true } cut)
            return;
        // Thrown back by the last cut he is out of reach.
        if (mood == Mood.Waits || lesson is not { IsOver: false } || !anim.IsAlive() || !pupil.IsAlive())
            return;
        anim.SetFloat("DamagedAngle", cut.AtkAngle);
        if (mood == Mood.Opens)
            Take(cut.AtkAngle);
        else
            Repel(cut.AtkAngle);
    }

    private void Repel(float angle)
    {
        pupil!.BeRepelled();
        impact.Alive()?.Block(pupil.WorldObject, WorldObject, angle);
        // The blade that he has raised comes down all the same.
        if (mood == Mood.Cuts)
            return;
        anim!.Play("Blocked", 2);
        // Before he thinks of anything else; whoever guards and cuts by the beat meets him between two of them.
        var pause = Chance.Float(0.1f, 1.2f);
        CallLater(nameof(Cut), pause);
        if (Chance.Int(0, 4) != 0)
            CallLater(nameof(WaitForOpening), pause + Rises);
        left = 3;
    }

    private void WaitForOpening()
    {
        if (mood != Mood.Cuts || !anim.IsAlive())
            return;
        (waitsForOpening, anim.Speed, left) = (true, 0, Stands);
    }

    private void Fall()
    {
        if (waitsForOpening && anim.IsAlive())
            (anim.Speed, left) = (1, 1.4f - Rises);
        waitsForOpening = false;
    }

    private void Take(float angle)
    {
        CancelCalls(nameof(Cut));
        CancelCalls(nameof(WaitForOpening));
        Fall();
        var isLast = lesson!.Land();
        anim!.Play("Empty", 1);
        anim.Play(isLast ? "Yielded" : "Damage");
        impact.Alive()?.Hit(pupil!.WorldObject, WorldObject, angle);
        if (isLast)
            sounds.Alive()?.DieZubaPlay();
        else
            sounds.Alive()?.ZubaPlay();
        Show(Mood.Waits, 0.5f);
    }

    /// <summary>Seen coming for half a second; the clip tells when it arrives.</summary>
    private void Cut()
    {
        if (lesson is not { IsOver: false })
            return;
        Fall();
        anim.Alive()?.Play("Empty", 1);
        anim.Alive()?.Play("DaiGiri");
        (mood, left, wasAwaited) = (Mood.Cuts, 1.4f, pupil is { Guards: true });
    }

    private void AttackFlagOn()
    {
        if (mood != Mood.Cuts || lesson is not { IsOver: false } || !pupil.IsAlive())
            return;
        if (pupil.Catches())
        {
            impact.Alive()?.Block(WorldObject, pupil.WorldObject, 270);
            anim.Alive()?.SetFloat("Atkid", 1);
            anim.Alive()?.Play("Repelled");
            // Only who has seen it come finds him open.
            Show(wasAwaited ? Mood.Guards : Mood.Opens, 1.6f);
            return;
        }
        sounds.Alive()?.ZubaPlay();
        impact.Alive()?.Hit(WorldObject, pupil.WorldObject, 270);
        if (lesson.Take())
            pupil.anim.Alive()?.Play("Yielded");
    }

    private void Show(Mood next, float seconds)
    {
        (mood, left) = (next, seconds);
        anim.Alive()?.CrossFade(next switch { Mood.Guards => "Guarded", Mood.Opens => "Opened", _ => "Empty" }, 0.12f, 1);
    }
}
