using System.Numerics;

namespace Halden;

/// <summary>
/// Attached to a figure: makes it collapse when <see cref="Kill"/> is called. The animator stops, and the whole figure tips over
/// onto its back. This is a simple rotation, without physics.
/// </summary>
public sealed class Ragdoll : Script
{
    private const float FallSeconds = 0.6f;

    private StateAnimator? animator;
    private Quaternion upright;
    private Tween? fall;

    /// <summary>Whether the figure is limp instead of animated.</summary>
    public bool IsLimp
    {
        get => animator.IsAlive();
        set
        {
            if (value)
                Kill();
            else
                Revive();
        }
    }

    public void Kill()
    {
        if (IsLimp || WorldObject.InChildren<StateAnimator>() is not { } found)
            return;
        (animator, upright) = (found, found.Transform.LocalRotation);
        animator.Enabled = false;
        fall = Tweens.Value(this, 0, -85, FallSeconds, degrees =>
            found.Transform.LocalRotation = upright * Maths.FromEuler(new(degrees, 0, 0)), Ease.OutCircular);
    }

    public void Revive()
    {
        if (!IsLimp)
            return;
        fall!.Cancelled = true;
        if (animator.IsAlive())
        {
            animator.Transform.LocalRotation = upright;
            animator.Enabled = true;
        }
        animator = null;
    }
}
