using Halden;

/// <summary>Holds a fighter in his pose for a moment (hit stop), and lets him go on as he was.</summary>
public class Stillness : Script
{
    private StateAnimator? animator;
    private float speed, left;

    public bool IsOn => left > 0;

    /// <summary>A second blow within the first one's moment only makes it longer.</summary>
    public static void Hold(WorldObject? fighter, float seconds)
    {
        if (!fighter.IsAlive() || fighter.Get<StateAnimator>() is not { } animator)
            return;
        var still = fighter.GetOrAdd<Stillness>();
        if (still.left <= 0)
            (still.animator, still.speed, animator.Speed) = (animator, animator.Speed, 0);
        still.left = System.MathF.Max(still.left, seconds);
    }

    protected override void EveryFrame()
    {
        if (left > 0 && (left -= Clock.Delta) <= 0)
            Release();
    }

    protected override void WhenDisabled()
    {
        if (left > 0)
            Release();
    }

    private void Release()
    {
        left = 0;
        // A slow moment that ended meanwhile has already given him his own speed back.
        if (animator is { Speed: 0 } && animator.IsAlive())
            animator.Speed = speed;
    }
}
