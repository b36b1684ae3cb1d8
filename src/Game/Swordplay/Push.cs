using System.Numerics;
using Halden;

/// <summary>
/// Moves a fighter over the ground, for example because a blow throws him back. He is fastest at first, and walls stop him.
/// </summary>
public class Push : Script
{
    private Vector3 direction;
    private float left, whole;

    public static void Away(WorldObject? fighter, Vector3 direction, float seconds = 0.2f, float delay = 0)
    {
        if (!fighter.IsAlive())
            return;
        var push = fighter.GetOrAdd<Push>();
        (push.direction, push.whole, push.left) = (direction with { Y = 0 }, seconds, seconds + delay);
    }

    protected override void EveryFrame()
    {
        // While a blow freezes the fighter in his pose, he isn't pushed yet, even if the delay is over.
        if (left <= 0 || left <= whole && WorldObject.Get<Stillness>() is { IsOn: true } || (left -= Clock.Delta) >= whole)
            return;
        var (before, now) = (Maths.Clamp01((left + Clock.Delta) / whole), Maths.Clamp01(left / whole));
        var step = direction * (before * before - now * now);
        if (WorldObject.Get<CharacterMover>() is { IsActiveAndEnabled: true } mover)
            mover.Move(step);
        else
            Transform.Position += step;
    }
}
