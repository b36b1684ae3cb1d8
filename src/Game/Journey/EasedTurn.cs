using System;
using System.Numerics;
using Halden;

/// <summary>Attached to a person who can change direction within a single frame: turns the visible figure gradually.</summary>
public class EasedTurn : Script
{
    /// <summary>Maximum speed of the turn, in degrees per second.</summary>
    public float speed = 900;

    /// <summary>How far the figure should be turned away from the person's own direction, in degrees; positive to the right.</summary>
    [NotStored] public float aside;

    /// <summary>
    /// No person walks faster than this, in metres per second. A faster movement means that the person was moved to
    /// another place. The new direction is then shown immediately.
    /// </summary>
    private const float MaxSpeed = 30;

    /// <summary>The figure's root bone, which no animation turns. Turning it turns the whole figure.</summary>
    private Transform? frame;

    /// <summary>The direction in which the figure is shown, in degrees from north.</summary>
    private float shown;
    private Vector3 place;

    protected override void WhenStarted()
    {
        frame = WorldObject.InChildren<StateAnimator>()?.Skeleton.Bone("Armature");
        (shown, place) = (Transform.EulerAngles.Y, Transform.Position);
    }

    protected override void LateInFrame()
    {
        if (!frame.IsAlive())
            return;
        var heading = Transform.EulerAngles.Y;
        var isElsewhere = Vector3.Distance(place, Transform.Position) > MaxSpeed * MathF.Max(Clock.Delta, 1 / 60f);
        place = Transform.Position;
        var left = isElsewhere ? aside : Maths.DeltaAngle(heading, shown);
        left += Math.Clamp(Maths.DeltaAngle(left, aside), -speed * Clock.Delta, speed * Clock.Delta);
        shown = heading + left;
        frame.LocalRotation = Maths.FromEuler(new(0, left, 0));
    }
}
