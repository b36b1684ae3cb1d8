using System.Collections.Generic;
using Halden;

/// <summary>Sets the animator's flag "AtkState" while a cut is dangerous. Animation clips call the methods of this component.</summary>
public class AttackEventReceiver : Script
{
    public StateAnimator? anim;
    public Collider? KatanaCollider;

    /// <summary>The number of cuts so far.</summary>
    private int cuts;

    public IEnumerator<Wait> AttackFlagOn()
    {
        var cut = ++cuts;
        SetFlag(true);
        yield return Wait.Seconds(0.5f);
        // If another cut has begun meanwhile, the flag belongs to that one.
        if (cut == cuts)
            SetFlag(false);
    }

    public void AttackFlagOff() => SetFlag(false);

    private void SetFlag(bool isOn)
    {
        if (anim.IsAlive())
            anim.SetBool("AtkState", isOn);
    }
}
