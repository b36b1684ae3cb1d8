using Halden;

/// <summary>Lets a figure's legs follow the way that it really makes; its sword stays in the sash.</summary>
public class Gait : Script
{
    private static readonly int forward = StateAnimator.Hash("Forward"), onTargeted = StateAnimator.Hash("OnTargeted");

    private StateAnimator? animator;
    private System.Numerics.Vector3 last;
    private float speed;

    protected override void WhenStarted()
    {
        animator = WorldObject.InChildren<StateAnimator>();
        last = Transform.Position;
    }

    protected override void LateInFrame()
    {
        if (Clock.Delta <= 0 || !animator.IsAlive())
            return;
        var way = (Transform.Position - last) with { Y = 0 };
        last = Transform.Position;
        speed = Maths.Lerp(speed, way.Length() / Clock.Delta, Clock.Delta * 10);
        animator.SetBool(onTargeted, false);
        animator.SetFloat(forward, speed);
    }
}
