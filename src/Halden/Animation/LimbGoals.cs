using System;
using System.Numerics;

namespace Halden;

public enum Limb { LeftFoot, RightFoot, LeftHand, RightHand }

/// <summary>Inverse kinematics: bends arms and legs so that hands and feet reach their goals.</summary>
internal sealed class LimbGoals
{
    private static readonly string[][] Bones =
    [
        ["LeftUpLeg", "LeftLeg", "LeftFoot"],
        ["RightUpLeg", "RightLeg", "RightFoot"],
        ["LeftArm", "LeftForeArm", "LeftHand"],
        ["RightArm", "RightForeArm", "RightHand"],
    ];

    private readonly (Vector3 Position, float Weight)[] goals = new (Vector3, float)[4];
    private readonly Transform?[][] limbs = new Transform?[4][];
    private Skeleton? known;

    public void Set(Limb limb, Vector3 position, float weight) => goals[(int)limb] = (position, Maths.Clamp01(weight));

    public void Clear() => Array.Clear(goals);

    public void Apply(Skeleton skeleton)
    {
        if (known != skeleton)
            Array.Clear(limbs);
        known = skeleton;
        for (var i = 0; i < goals.Length; i++)
        {
            if (goals[i].Weight <= 0)
                continue;
            var bones = limbs[i] ??= Array.ConvertAll(Bones[i], skeleton.BoneEnding);
            if (bones[0].IsAlive() && bones[1].IsAlive() && bones[2].IsAlive())
                Reach(bones[0]!, bones[1]!, bones[2]!, goals[i].Position, goals[i].Weight);
        }
    }

    /// <summary>Bends the middle joint until the limb is as long as the distance to its goal, then swings the limb there.</summary>
    private static void Reach(Transform upper, Transform lower, Transform end, Vector3 goal, float weight)
    {
        goal = Vector3.Lerp(end.Position, goal, weight);
        var (a, b) = (Vector3.Distance(upper.Position, lower.Position), Vector3.Distance(lower.Position, end.Position));
        // If the goal is too far away or too close, the limb stops just short of fully stretched or folded.
        var way = Math.Clamp(Vector3.Distance(upper.Position, goal), MathF.Abs(a - b) + 0.001f, a + b - 0.001f);
        var (toUpper, toEnd) = (upper.Position - lower.Position, end.Position - lower.Position);
        var wanted = MathF.Acos(Math.Clamp((a * a + b * b - way * way) / (2 * a * b), -1, 1)) * Maths.ToDegrees;
        var axis = Vector3.Cross(toUpper, toEnd);
        // A straight limb doesn't show in which plane it bends, so the joint's own axis decides.
        if (axis.LengthSquared() < 1e-8f)
            axis = lower.Right;
        lower.Rotation = Maths.AngleAxis(wanted - Maths.Angle(toUpper, toEnd), axis) * lower.Rotation;
        var (now, then) = (end.Position - upper.Position, goal - upper.Position);
        upper.Rotation = Maths.AngleAxis(Maths.Angle(now, then), Vector3.Cross(now, then)) * upper.Rotation;
    }
}
