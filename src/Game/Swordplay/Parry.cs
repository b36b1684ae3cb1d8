using System;
using System.Numerics;
using Halden;

/// <summary>Turns the wrist of a fighter who guards, so that his blade really meets the blade that it stops.</summary>
/// <param name="comes">Seconds from the start of the parry until the blades meet.</param>
/// <param name="stands">Seconds from the start of the parry until the stopped blade flies back.</param>
public struct Parry(float comes, float stands)
{
    /// <summary>How long each fighter's wrist takes to return to its animated pose after the blades have parted, in seconds.</summary>
    private const float ReturnTime = 0.15f;

    private float time;
    private Quaternion turn = Quaternion.Identity, back = Quaternion.Identity;

    public readonly bool IsOver => time >= stands + ReturnTime;

    public readonly bool HasCome => time >= comes;

    /// <summary>Turns the wrists of both fighters. Call it every frame, after their clips have been applied.</summary>
    /// <param name="seconds">The length of this frame, in seconds.</param>
    public void Turn(WorldObject catcher, WorldObject striker, float seconds)
    {
        time += seconds;
        HoldBack(striker, catcher);
        if (catcher.Get<BladeTrail>()?.Hand is not { } hand || Blade.Of(catcher) is not { } own || Blade.Of(striker) is not { } other)
            return;
        if (time < stands)
            turn = Towards(hand.Position, own, other);
        var share = time < stands ? time / comes : 1 - (time - stands) / ReturnTime;
        hand.Rotation = Quaternion.Slerp(Quaternion.Identity, turn, Maths.Clamp01(share)) * hand.Rotation;
    }

    /// <summary>
    /// Turns the stopped blade back until it is outside the defender's body. The blade of a fast cut is often already inside.
    /// </summary>
    private void HoldBack(WorldObject striker, WorldObject catcher)
    {
        if (striker.Get<BladeTrail>()?.Hand is not { } hand || Blade.Of(striker) is not { } blade || striker.InChildren<StateAnimator>() is not { } cut
            || Blade.TrunkOf(catcher) is not { } body)
            return;
        var (up, right) = MathF.SinCos(cut.GetFloat("AtkAngle") * Maths.ToRadians);
        if (time < stands)
            back = blade.Leave(body, hand.Position, -striker.Transform.DirectionToWorld(new(right, up, 0))) ?? Quaternion.Identity;
        hand.Rotation = Quaternion.Slerp(back, Quaternion.Identity, Maths.Clamp01((time - stands) / ReturnTime)) * hand.Rotation;
    }

    /// <summary>Returns how the wrist has to turn so that the fighter's own blade meets the other one.</summary>
    private static Quaternion Towards(Vector3 wrist, Blade own, Blade other)
    {
        var (along, across) = (Maths.Normalize(own.Point - own.Hilt), Maths.Normalize(other.Point - other.Hilt));
        var goal = other.Hilt + across * Vector3.Dot(own.Meets(other) - other.Hilt, across) - wrist;
        // Finds the spot on the blade that is as far from the wrist as the goal. Only this spot can reach the goal when the wrist turns.
        var (fist, reach) = (own.Hilt - wrist, goal.Length());
        var ahead = Vector3.Dot(fist, along);
        var now = fist + along * (MathF.Sqrt(MathF.Max(0, ahead * ahead - fist.LengthSquared() + reach * reach)) - ahead);
        return Maths.AngleAxis(MathF.Min(Blade.MaxWristAngle, Maths.Angle(now, goal)), Vector3.Cross(now, goal));
    }
}
