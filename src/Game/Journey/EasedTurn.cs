using System;
using System.Numerics;
using Halden;

/// <summary>Attached to somebody who turns to a new direction within a frame: lets the figure follow more slowly.</summary>
public class EasedTurn : Script
{
    /// <summary>Degrees per second.</summary>
    public float speed = 900;

    /// <summary>Metres a second beyond which somebody has been put elsewhere, and stands there as he is to stand.</summary>
    private const float Fastest = 30;

    /// <summary>What all bones are attached to. No clip turns it.</summary>
    private Transform? frame;

    /// <summary>Degrees from north.</summary>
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
        var isElsewhere = Vector3.Distance(place, Transform.Position) > Fastest * MathF.Max(Clock.Delta, 1 / 60f);
        place = Transform.Position;
        var left = isElsewhere ? 0 : Maths.DeltaAngle(heading, shown);
        left = Maths.MoveTowards(left, 0, speed * Clock.Delta);
        shown = heading + left;
        frame.LocalRotation = Maths.FromEuler(new(0, left, 0));
    }
}
