using Halden;

/// <summary>
/// Attached to the hit box of a blade: turns the box in the direction of the cut while the cut is
/// dangerous, and switches the box off at other times.
/// </summary>
public class AttackTrigger : Script
{
    public StateAnimator? anim;

    [NotStored] public bool AtkState;
    [NotStored] public float AtkAngle;

    // Runs late in the frame, when the animation clip has already set "AtkState". Otherwise the cut would begin one frame later.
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
