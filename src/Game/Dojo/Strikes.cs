using System.Collections.Generic;
using Halden;

/// <summary>Raises the flag of a dangerous cut; called by the clips.</summary>
public class AttackEventReceiver : Script
{
    public StateAnimator? anim;
    public Collider? KatanaCollider;

    public IEnumerator<Wait> AttackFlagOn()
    {
        SetFlag(true);
        yield return Wait.Seconds(0.5f);
        SetFlag(false);
    }

    public void AttackFlagOff() => SetFlag(false);

    private void SetFlag(bool isOn)
    {
        if (anim.IsAlive())
            anim.SetBool("AtkState", isOn);
    }
}

/// <summary>Turns the hit box into the cut's direction while the cut is dangerous, and switches it off otherwise.</summary>
public class AttackTrigger : Script
{
    public StateAnimator? anim;

    [NotStored] public bool AtkState;
    [NotStored] public float AtkAngle;

    // After the clip has raised the flag, or the cut would count a frame later.
    protected override void LateInFrame()
    {
        AtkState = anim.IsAlive() && anim.GetBool("AtkState");
        if (AtkState)
        {
            AtkAngle = anim!.GetFloat("AtkAngle");
            Transform.LocalEulerAngles = Transform.LocalEulerAngles with { Z = AtkAngle };
        }
        if (WorldObject.Get<BoxCollider>() is { } box)
            box.Enabled = AtkState;
    }
}
