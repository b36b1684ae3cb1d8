using System.Numerics;
using Halden;

/// <summary>Moves a fighter over the ground, for example because a blow throws him back. Walls stop him.</summary>
public class Push : Script
{
    private Vector3 direction;
    private float left, whole;
    private bool startsSlowly;

    /// <summary>Pushes a fighter. This replaces a push that still moves him.</summary>
    /// <param name="direction">The whole path of the push, in metres. Its height is ignored.</param>
    /// <param name="seconds">How long the push moves the fighter, in seconds.</param>
    /// <param name="delay">Seconds until the push begins.</param>
    /// <param name="startsSlowly">Whether the fighter gathers speed first, as if he took a step himself. Otherwise
    /// he is fastest at the beginning of the push.</param>
    public static void Away(WorldObject? fighter, Vector3 direction, float seconds = 0.2f, float delay = 0, bool startsSlowly = false)
    {
        if (!fighter.IsAlive())
            return;
        var push = fighter.GetOrAdd<Push>();
        (push.direction, push.whole, push.left) = (direction with { Y = 0 }, seconds, seconds + delay);
        push.startsSlowly = startsSlowly;
    }

    protected override void EveryFrame()
    {
        // While a blow freezes the fighter in his pose, he isn't pushed yet, even if the delay is over.
        if (left <= 0 || left <= whole && WorldObject.Get<Stillness>() is { IsOn: true } || (left -= Clock.Delta) >= whole)
            return;
        var (before, now) = (Maths.Clamp01((left + Clock.Delta) / whole), Maths.Clamp01(left / whole));
        var step = direction * (Remaining(before) - Remaining(now));
        if (WorldObject.Get<CharacterMover>() is { IsActiveAndEnabled: true } mover)
            mover.Move(step);
        else
            Transform.Position += step;
    }

    /// <summary>
    /// Returns how much of the path is still ahead, from 0 to 1. <paramref name="time"/> is the share of the time that is left.
    /// </summary>
    private float Remaining(float time) => startsSlowly ? Maths.SmoothStep(time) : time * time;
}
