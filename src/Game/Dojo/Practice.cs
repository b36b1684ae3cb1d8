using System;
using Halden;

/// <summary>On the camera that looks at the trails: hands finished strokes to the pupil.</summary>
public class StrokeReader : Script
{
    public DojoPupil? pupil;

    /// <summary>World units that a trail moves for each pixel; the camera shows just as many.</summary>
    public float unitsPerPixel = 0.3f;

    protected override void EveryFrame()
    {
        if (WorldObject.Get<Camera>() is { } camera)
            camera.OrthographicSize = Display.Height * unitsPerPixel / 2;
    }

    private void AttackAngle(float angle)
    {
        if (pupil.IsAlive())
            pupil.Cut(angle);
    }
}

/// <summary>Guards while a finger rests on the zone, and cuts the way it has drawn.</summary>
public class DojoPupil : Script
{
    public StateAnimator? anim;

    /// <summary>Pixels; a shorter stroke is a light tap with the blade, and a still finger none at all.</summary>
    public float fullStroke = 140, leastStroke = 20;

    private float length;
    private bool guards;

    private void GuardInput(bool isOn)
    {
        if (guards == isOn || !anim.IsAlive())
            return;
        guards = isOn;
        anim.CrossFade(isOn ? "Guarded" : "Empty", 0.1f, 1);
    }

    private void KakeJudge(float distance) => length = distance;

    /// <param name="angle">In degrees upwards from the right.</param>
    public void Cut(float angle)
    {
        GuardInput(false);
        if (length < leastStroke || !anim.IsAlive() || anim.GetState() != "Targeted" && anim.GetStateTime() < 0.6f)
            return;
        anim.SetFloat("AtkAngle", Maths.Repeat(angle, 360));
        var (state, parameter) = length < fullStroke ? ("KakeHitNew", "KakeHitID") : ("Attack", "Atkid");
        anim.SetFloat(parameter, Direction(angle));
        anim.Play(state);
    }

    /// <summary>A cut from above reaches him; answers whether his guard catches it.</summary>
    public bool Catches()
    {
        anim.Alive()?.SetFloat("DamagedAngle", 270);
        if (guards)
            anim.Alive()?.Play("Blocked", 2);
        else
            anim.Alive()?.Play("Damage");
        return guards;
    }

    /// <summary>Clockwise by eighths of a turn: 1 down, 3 left, 5 up, 7 right.</summary>
    private static int Direction(float angle)
    {
        var eighth = (int)MathF.Round(Maths.Repeat(angle, 360) / 45) % 8;
        return eighth == 7 ? 8 : 7 - eighth;
    }
}

/// <summary>
/// Lowers his guard now and then, and sometimes cuts. Every cut that lands on him scores, each of his that isn't caught
/// takes the points of one back, and the last one ends the practice.
/// </summary>
public class DojoMaster : Script
{
    public StateAnimator? anim;
    public SoundPlayer? sounds;
    public ScoreKeeper? score;
    public Omigoto? closing;
    public DojoPupil? pupil;

    public int pointsForCut = 10, pointsToWin = 100;

    private float untilChange = 1.5f;
    private bool guards, isBeaten;

    protected override void EveryFrame()
    {
        if (isBeaten || (untilChange -= Clock.Delta) > 0)
            return;
        if (!guards && Chance.Int(0, 3) == 0)
        {
            // Seen coming for half a second; its clip tells when it arrives.
            anim.Alive()?.Play("DaiGiri");
            untilChange = 1.5f;
            return;
        }
        Guard(!guards);
        untilChange = guards ? Chance.Float(0.7f, 1.6f) : Chance.Float(1.2f, 2.4f);
    }

    protected override void WhenInContact(Contact contact)
    {
        if (isBeaten || contact.Phase != ContactPhase.Enter || contact.OtherObject.Get<AttackTrigger>() is not { AtkState: true } cut || !anim.IsAlive())
            return;
        anim.SetFloat("DamagedAngle", cut.AtkAngle);
        if (guards)
        {
            anim.Play("Blocked", 2);
            sounds.Alive()?.KakeSoundPlay();
        }
        else
            Take();
    }

    private void AttackFlagOn()
    {
        if (isBeaten || !pupil.IsAlive())
            return;
        if (pupil.Catches())
        {
            sounds.Alive()?.KakeSoundPlay();
            return;
        }
        sounds.Alive()?.ZubaPlay();
        Count(-Math.Min(pointsForCut, score.Alive()?.Score ?? 0));
    }

    private void Count(int points)
    {
        if (!score.IsAlive())
            return;
        score.ScorePlus(points);
        score.UpdateScoreGUI(score.Score);
    }

    private void Take()
    {
        Count(pointsForCut);
        isBeaten = score.Alive()?.Score >= pointsToWin;
        anim!.Play(isBeaten ? "Death" : "Damage");
        if (!isBeaten)
        {
            sounds.Alive()?.ZubaPlay();
            return;
        }
        sounds.Alive()?.DieZubaPlay();
        closing.Alive()?.WorldObject.Send("Omigoto");
    }

    private void Guard(bool isOn)
    {
        guards = isOn;
        anim.Alive()?.CrossFade(isOn ? "Guarded" : "Empty", 0.15f, 1);
    }
}
