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

    /// <summary>Seconds of his cut's clip: its length, when the blade leaves the hip (until then it looks like an opening), and when it stands high.</summary>
    private const float Clip = 1.3f, Leaves = 0.25f, Rises = 0.43f;

    /// <summary>Seconds for which the blade surely stands high, and for which it waits there at most.</summary>
    private const float Shown = 0.35f, Stands = 1.6f;

    /// <summary>His blade stands high.</summary>
    private bool isHigh;

    /// <summary>It shall do so until the pupil's guard sinks.</summary>
    [NotStored] public bool WaitsForOpening;

    /// <summary>The pupil's guard was up before his cut began.</summary>
    private bool wasAwaited;

    protected override void WhenStarted() => Show(Mood.Opens, 1);

    protected override void EveryFrame()
    {
        if (lesson is not { IsOver: false })
            return;
        left -= Clock.Delta;
        if (isHigh && left <= Stands - Shown && (left <= 0 || !WaitsForOpening || pupil is { Guards: false }))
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
        CallLater(nameof(Cut), Chance.Float(0.1f, 1.2f));
        WaitsForOpening = Chance.Int(0, 4) != 0;
        left = 3;
    }

    private void StandHigh()
    {
        if (mood == Mood.Cuts && anim.IsAlive())
            (isHigh, anim.Speed, left) = (true, 0, Stands);
    }

    private void Fall()
    {
        anim.Alive()?.Speed = 1;
        (left, isHigh, WaitsForOpening) = (Clip - Rises, false, false);
    }

    private void Take(float angle)
    {
        CancelCalls(nameof(Cut));
        WaitsForOpening = false;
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
        anim.Alive()?.Play("Empty", 1);
        anim.Alive()?.CrossFade("DaiGiri", 0.03f, start: Leaves / Clip);
        (mood, left, wasAwaited) = (Mood.Cuts, Clip, pupil is { Guards: true });
        CallLater(nameof(StandHigh), Rises - Leaves);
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
        // He covers himself at once.
        Show(Mood.Guards, 1.3f);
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
