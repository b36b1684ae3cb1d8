using System;
using Halden;

/// <summary>
/// The pupil in the dojo's lesson. He guards while a finger is in the touch zone, and cuts when it is lifted or leaves the zone.
/// </summary>
public class DojoPupil : Script
{
    public StateAnimator? anim;

    /// <summary>The minimum length of a stroke on the screen for a full cut, in pixels of a window that is 720 high.</summary>
    public float fullStroke = 140;

    /// <summary>
    /// The minimum length of a stroke on the screen for a light tap with the blade, in pixels of a window that is 720 high.
    /// </summary>
    public float leastStroke = 20;

    /// <summary>How long a stroke on the screen can wait for the pupil to be free to cut, in seconds. After that, it is ignored.</summary>
    public float patience = 0.3f;

    private float length, angle, sinceStroke = float.PositiveInfinity;

    [NotStored] public bool Guards;

    /// <summary>The direction of the last cut, in degrees anticlockwise from the right.</summary>
    [NotStored] public float CutAngle;

    /// <summary>Whether the pupil can begin a cut or stop one. In most animation states he first has to wait.</summary>
    internal bool IsFree => anim!.GetState() switch
    {
        "Targeted" => true,
        "Attack" => anim.GetStateTime() > 0.4f,
        "KakeHitNew" => anim.GetStateTime() > 0.45f,
        "Yielded" => false,
        _ => anim.GetStateTime() > 0.6f,
    };

    protected override void EveryFrame()
    {
        if ((sinceStroke += Clock.Delta) <= patience)
            TryCut();
    }

    private void GuardInput(bool isOn)
    {
        if (Guards == isOn || !anim.IsAlive())
            return;
        Guards = isOn;
        anim.CrossFade(isOn ? "Guarded" : "Empty", isOn ? 0.07f : 0.1f, 1);
    }

    private void KakeJudge(float distance) => length = distance * 720 / Display.Height;

    /// <summary>
    /// Called when the player has finished a stroke on the screen. Makes the pupil cut, unless the stroke was too short. If the pupil isn't
    /// free to cut, the cut waits for up to <see cref="patience"/> seconds.
    /// </summary>
    /// <param name="angle">The direction of the cut, in degrees anticlockwise from the right.</param>
    public void Cut(float angle)
    {
        GuardInput(false);
        if (length < leastStroke)
            return;
        (this.angle, sinceStroke) = (angle, 0);
        TryCut();
    }

    private void TryCut()
    {
        if (!anim.IsAlive() || !IsFree)
            return;
        sinceStroke = float.PositiveInfinity;
        CutAngle = Maths.Repeat(angle, 360);
        anim.SetFloat("AtkAngle", CutAngle);
        var (state, parameter) = length < fullStroke ? ("KakeHitNew", "KakeHitID") : ("Attack", "Atkid");
        anim.SetFloat("Atkid", StrokeDirection.Of(angle));
        anim.SetFloat(parameter, StrokeDirection.Of(angle));
        // Empties the guard's layer, which would hold the arms back during the cut.
        anim.Play("Empty", 1);
        anim.Play(state);
        if (state == "Attack")
            StepIn();
    }

    /// <summary>How near the pupil steps to the master for a cut, in metres. <see cref="Footwork"/> leads him back afterwards.</summary>
    private const float CutDistance = 1.3f;

    private void StepIn()
    {
        if (World.Current.Find<DojoMaster>() is not { IsOutOfReach: false } master)
            return;
        var way = (master.Transform.Position - Transform.Position) with { Y = 0 };
        FighterMovement.Push(WorldObject, Maths.Normalize(way) * MathF.Max(0, way.Length() - CutDistance), seconds: 0.1f, startsSlowly: true);
    }

    /// <summary>Breaks off the pupil's cut and lets his blade bounce back. Called when his cut has met the master's blade.</summary>
    public void BeRepelled()
    {
        WorldObject.Send("AttackFlagOff");
        anim.Alive()?.Play("Repelled");
    }

    /// <summary>Called when a cut from above reaches the pupil. Returns whether his guard stops it.</summary>
    public bool Catches()
    {
        if (!anim.IsAlive())
            return false;
        anim.SetFloat("DamagedAngle", 270);
        // While the pupil is still cutting, his blade can't stop anything.
        var catches = Guards && IsFree;
        if (catches)
            anim.Play("Blocked", 2);
        else
            anim.Play("Damage");
        return catches;
    }
}
