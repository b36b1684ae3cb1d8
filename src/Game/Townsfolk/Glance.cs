using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Attached to a person in a place of the journey: turns the person's head towards the player while he is near.</summary>
public class Glance : Script
{
    /// <summary>Maximum distance at which the person notices the player, in metres.</summary>
    public float distance = 4.5f;

    /// <summary>Maximum turn of the head to either side, in degrees.</summary>
    public float farthest = 60;

    /// <summary>Angle from straight ahead beyond which the person can't see the player, in degrees.</summary>
    private const float MaxSightAngle = 115;

    /// <summary>How much of the turn the neck does, from 0 to 1. The head does the remaining part.</summary>
    private const float NeckShare = 0.4f;

    /// <summary>How quickly the head turns: at 5, it has turned most of the way in half a second.</summary>
    private const float TurnRate = 5;

    private Transform? neck, head;

    /// <summary>How far the head is turned, in degrees to the right.</summary>
    private float turn;

    protected override void WhenStarted()
    {
        if (WorldObject.InChildren<StateAnimator>() is { } animator)
            (neck, head) = (animator.Skeleton.BoneEnding("Neck"), animator.Skeleton.BoneEnding("Head"));
    }

    protected override void LateInFrame()
    {
        // While time stands still, no animation resets the bones, so each frame would turn them further.
        if (Clock.Delta <= 0 || !neck.IsAlive() || !head.IsAlive())
            return;
        turn = Maths.Lerp(turn, Find(), 1 - MathF.Exp(-TurnRate * Clock.Delta));
        neck.Rotation = Maths.AngleAxis(turn * NeckShare, Vector3.UnitY) * neck.Rotation;
        head.Rotation = Maths.AngleAxis(turn * (1 - NeckShare), Vector3.UnitY) * head.Rotation;
    }

    /// <summary>Returns how far the head should turn, in degrees to the right.</summary>
    private float Find()
    {
        if (!Tarv.Initialized || Tarv.Game.GetPlayer().Alive() is not { } player)
            return 0;
        var way = player.Transform.Position - Transform.Position;
        if (way.Length() > distance)
            return 0;
        var aside = Maths.DeltaAngle(Transform.EulerAngles.Y, MathF.Atan2(way.X, way.Z) * Maths.ToDegrees);
        return MathF.Abs(aside) > MaxSightAngle ? 0 : Math.Clamp(aside, -farthest, farthest);
    }
}
