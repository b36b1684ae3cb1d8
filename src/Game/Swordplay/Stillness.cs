using System;
using System.Numerics;
using Halden;

/// <summary>Freezes a fighter in his pose for a moment (hit stop). Afterwards he continues as before.</summary>
public class Stillness : Script
{
    private StateAnimator? animator;
    private float speed, left;

    /// <summary>The body that the fighter's blade last hit.</summary>
    private WorldObject? struck;

    /// <summary>
    /// How long the striker may still move after a hit, so that his blade visibly reaches the body, in seconds; 0 once he is frozen.
    /// </summary>
    private float comes;

    /// <summary>
    /// <see cref="last"/>: the striker's blade in the last frame. <see cref="next"/>: where it
    /// will be in the next frame if it keeps moving.
    /// </summary>
    private Blade last, next;

    /// <summary>
    /// Maximum time for which the striker keeps moving after a hit, so that his blade visibly reaches the body, in seconds. He
    /// is frozen earlier if his blade has become so slow that it would need longer than this for the remaining distance.
    /// </summary>
    private const float MaxReachTime = 0.055f;

    /// <summary>Distance from the middle of a body at which a blade seems to touch it, in metres.</summary>
    private const float TouchDistance = 0.2f;

    /// <summary>
    /// How fast a striker moves forward if his blade would otherwise stop before it reaches the body, in metres per second.
    /// </summary>
    private const float LeanSpeed = 5;

    /// <summary>
    /// Minimum distance between the fighters' centres, in metres. A striker whose blade hasn't reached the
    /// body yet moves forward only up to this distance.
    /// </summary>
    private const float MinDistance = 1.15f;

    public bool IsOn => left > 0;

    /// <summary>Freezes a fighter. If he is already frozen, the longer of the two times counts.</summary>
    public static void Hold(WorldObject? fighter, float seconds)
    {
        if (!fighter.IsAlive() || fighter.Get<StateAnimator>() is not { } animator)
            return;
        var still = fighter.GetOrAdd<Stillness>();
        if (still.left <= 0)
        {
            still.animator = animator;
            still.speed = animator.Speed;
            animator.Speed = 0;
        }
        still.left = MathF.Max(still.left, seconds);
    }

    /// <summary>
    /// Freezes both fighters for a moment after a hit. The striker first moves on until his blade visibly reaches the body.
    /// </summary>
    public static void HoldInCut(WorldObject striker, WorldObject struck, float seconds)
    {
        Hold(striker, seconds);
        Hold(struck, seconds);
        // The striker should move on until his blade reaches the body. This can be measured only for the blade in his
        // right hand, so his second blade stops immediately.
        if (striker.Get<BladeContact>()?.IsSecondBlade == true)
            return;
        if (striker.Get<Stillness>() is { } still && striker.Get<BladeTrail>() is { Last: { } last, Next: { } next })
        {
            still.struck = struck;
            still.comes = MaxReachTime;
            still.last = last;
            still.next = next;
        }
    }

    protected override void EveryFrame()
    {
        if (left > 0 && (left -= Clock.Delta) <= 0)
            Release();
    }

    protected override void LateInFrame()
    {
        if (Clock.Delta <= 0 || !animator.IsAlive() || !struck.IsAlive())
            return;
        if (!IsOn || Blade.Of(WorldObject) is not { } blade || Blade.TrunkOf(struck) is not { } trunk)
        {
            comes = 0;
            struck = null;
            return;
        }
        if (comes > 0)
        {
            if ((comes -= Clock.Delta) > 0 && ComesNearer(blade, trunk))
            {
                animator.Speed = speed;
                left += Clock.Delta;
                struck.Get<Stillness>().Alive()?.left += Clock.Delta;
                return;
            }
            comes = 0;
            animator.Speed = 0;
        }
        LeanIn(struck, blade.To(trunk));
    }

    /// <summary>
    /// Moves the striker a little nearer every frame until his blade touches the body, so that it doesn't stop in the air.
    /// </summary>
    /// <param name="way">The path from the blade to the middle of the body.</param>
    private void LeanIn(WorldObject body, Vector3 way)
    {
        var apart = ((body.Transform.Position - Transform.Position) with { Y = 0 }).Length();
        var missing = MathF.Min(MathF.Min(way.Length() - TouchDistance, apart - MinDistance), LeanSpeed * Clock.Delta);
        if (missing > 0)
            WorldObject.Get<CharacterMover>()?.Move(Maths.Normalize(way with { Y = 0 }) * missing);
    }

    private bool ComesNearer(Blade now, Blade trunk)
    {
        // Predicts the blade's next position from its movement since the last frame. While the striker is frozen, the
        // blade doesn't move, so the last prediction is kept.
        if (animator!.Speed > 0)
            next = now.After(last);
        last = now;
        var distance = now.Distance(trunk);
        var speed = (distance - next.Distance(trunk)) / Clock.Delta;
        return distance > TouchDistance && speed * MaxReachTime > distance;
    }

    protected override void WhenDisabled()
    {
        if (left > 0)
            Release();
    }

    private void Release()
    {
        left = 0;
        // If the animator is already running again, the end of a slow-motion moment has restored its speed. That speed must stay.
        if (animator is { Speed: 0 } && animator.IsAlive())
            animator.Speed = speed;
    }
}
