using System.Collections.Generic;
using Halden;

/// <summary>Sets the animator's flag "AtkState" while a cut is dangerous. Animation clips call the methods of this component.</summary>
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
