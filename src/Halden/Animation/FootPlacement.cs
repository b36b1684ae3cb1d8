using System.Numerics;

namespace Halden;

/// <summary>Foot IK: lifts the feet of an animated figure onto steps and slopes.</summary>
public sealed class FootPlacement : Script
{
    /// <summary>Height of the highest step that a foot is lifted onto, in world units.</summary>
    public float reach = 0.4f;

    protected internal override void SetLimbGoals(int layer)
    {
        if (layer != 0 || WorldObject.InChildren<StateAnimator>() is not { } animator)
            return;
        Place(animator, Limb.LeftFoot, "LeftFoot");
        Place(animator, Limb.RightFoot, "RightFoot");
    }

    private void Place(StateAnimator animator, Limb limb, string bone)
    {
        if (animator.Skeleton.BoneEnding(bone) is not { } foot)
            return;
        var ground = Transform.Position.Y;
        var above = foot.Position with { Y = ground + reach };
        if (Physics.Cast(above, -Vector3.UnitY, out var hit, reach) && hit.Point.Y > ground + 0.01f)
            animator.SetLimbGoal(limb, foot.Position + new Vector3(0, hit.Point.Y - ground, 0), 1);
    }
}
