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

    protected override void EveryFrame()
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

/// <summary>Leaves a limp copy of a defeated character behind.</summary>
public class RagdollGenerator : Script
{
    public WorldObject? ragdollPrefab;

    public void Generate(Transform originalRoot, System.Numerics.Vector3 velocity)
    {
        if (!ragdollPrefab.IsAlive())
            return;
        var ragdoll = World.Current.Copy(ragdollPrefab);
        CopyPose(originalRoot, ragdoll.Transform, velocity);
        Destroy(ragdoll, 4);
    }

    private static void CopyPose(Transform from, Transform to, System.Numerics.Vector3 velocity)
    {
        to.SetLocalPlace(from.LocalPosition, from.LocalRotation, to.LocalScale);
        if (to.WorldObject.Get<Body>() is { } body)
            body.Velocity = velocity;
        foreach (var child in from.Children)
            if (to.WorldObject.Child(child.Name) is { } same)
                CopyPose(child, same.Transform, velocity);
    }
}

/// <summary>Ends itself after 5 seconds, and leaves its object alone.</summary>
public class RagDollDestory : Script
{
    protected override void WhenStarted() => Destroy(this, 5);
}
