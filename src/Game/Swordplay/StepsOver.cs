using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Attached to a fighter: lifts his feet over the fallen and their weapons, so that his legs never pass through a body.</summary>
public class StepsOver : Script
{
    /// <summary>The parts of a fallen body. Each lies between two bones. <c>Half</c> is half of its thickness, in metres.</summary>
    private static readonly (string From, string To, float Half)[] parts =
    [
        ("Hips", "Neck", 0.14f), ("Neck", "Head", 0.1f), ("Head", "Hair", 0.1f),
        ("LeftUpLeg", "LeftLeg", 0.08f), ("LeftLeg", "LeftFoot", 0.06f), ("RightUpLeg", "RightLeg", 0.08f), ("RightLeg", "RightFoot", 0.06f),
        ("LeftArm", "LeftForeArm", 0.06f), ("LeftForeArm", "LeftHand", 0.05f), ("RightArm", "RightForeArm", 0.06f), ("RightForeArm", "RightHand", 0.05f),
    ];

    /// <summary>Half the thickness of a weapon, in metres.</summary>
    private const float WeaponRadius = 0.02f;

    /// <summary>Distance from a fallen body or weapon at which a foot begins to rise, in metres.</summary>
    private const float RiseDistance = 0.16f;

    /// <summary>The speed at which a foot rises over a body and comes down again, in metres per second.</summary>
    private const float RiseSpeed = 7;

    /// <summary>How high the animation raises a foot in an ordinary step, in metres.</summary>
    private const float StepHeight = 0.08f;

    /// <summary>Distance beyond which no foot can touch a fallen fighter or his weapon, in metres.</summary>
    private const float MaxDistance = 2.5f;

    private readonly List<Combatant> fighters = [];

    /// <summary>
    /// The body parts and weapons of fallen fighters nearby, as lines. <c>Half</c> is half the
    /// thickness of the body part or weapon, in metres.
    /// </summary>
    private readonly List<(Blade Line, float Half)> lying = [];

    /// <summary>How much higher the left and the right foot are than in the animation, in metres.</summary>
    private readonly float[] heights = new float[2];

    /// <summary>The lifted feet, with the rotation that they had on the ground.</summary>
    private readonly List<(Transform Foot, Quaternion Rotation)> lifted = [];

    protected override void SetLimbGoals(int layer)
    {
        if (layer != 0)
            return;
        lifted.Clear();
        lying.Clear();
        if (WorldObject.Get<StateAnimator>() is not { } animator)
            return;
        if (ComponentHelper.GetCombatant(WorldObject) is { Dead: false })
            Tarv.Game.Combatants.Get(fighters, null, addPlayerGroup: true, isDead: Consider.Yes);
        foreach (var other in fighters)
            if (other.SpawnedObject.Alive() is { } body && Vector3.Distance(body.Transform.Position, Transform.Position) < MaxDistance)
                FindParts(body);
        // This object can outlive the scene, and must not keep the scene's fighters in memory.
        fighters.Clear();
        Lift(animator, Limb.LeftFoot, "Left");
        Lift(animator, Limb.RightFoot, "Right");
    }

    /// <summary>Keeps the lifted feet as level as they were on the ground. Otherwise they would turn with the shins.</summary>
    protected override void LateInFrame()
    {
        foreach (var (foot, rotation) in lifted)
            foot.Rotation = rotation;
    }

    private void FindParts(WorldObject body)
    {
        // Skips bodies that are still falling: they would lift the feet of the fighter who has just struck them.
        if (body.InChildren<StateAnimator>() is not { Skeleton: var bones } animator || !RestingBlade.IsLying(animator))
            return;
        foreach (var (from, to, half) in parts)
            if (bones.BoneEnding(from) is { } start && bones.BoneEnding(to) is { } end)
                lying.Add((new(start.Position, end.Position), half));
        if (Blade.Of(body) is { } weapon)
            lying.Add((weapon, WeaponRadius));
    }

    private void Lift(StateAnimator animator, Limb limb, string side)
    {
        ref var height = ref heights[(int)limb];
        if (lying.Count == 0 && height == 0 || animator.Skeleton.BoneEnding(side + "Foot") is not { } foot || animator.Skeleton.BoneEnding(side + "ToeBase") is not { } toes)
            return;
        // A foot that the animation already raises, for example for a kick, needs less lift or none.
        var raised = MathF.Min(foot.Position.Y, toes.Position.Y) - Transform.Position.Y - StepHeight;
        var wanted = MathF.Max(HeightAt(foot.Position), HeightAt(toes.Position)) - MathF.Max(0, raised);
        height = Maths.MoveTowards(height, MathF.Max(0, wanted), RiseSpeed * Clock.Delta);
        if (height == 0)
            return;
        lifted.Add((foot, foot.Rotation));
        animator.SetLimbGoal(limb, foot.Position + Vector3.UnitY * height, 1);
    }

    /// <summary>Returns how high a foot has to be lifted at a place so that it touches no fallen body or weapon, in metres.</summary>
    private float HeightAt(Vector3 place)
    {
        var highest = 0f;
        foreach (var (line, half) in lying)
        {
            var (whole, way) = ((line.Point - line.Hilt) with { Y = 0 }, (place - line.Hilt) with { Y = 0 });
            var along = Maths.Clamp01(Vector3.Dot(way, whole) / MathF.Max(whole.LengthSquared(), 0.0001f));
            var top = Maths.Lerp(line.Hilt.Y, line.Point.Y, along) + half - Transform.Position.Y;
            var near = 1 - ((way - whole * along).Length() - half) / RiseDistance;
            highest = MathF.Max(highest, top * Maths.SmoothStep(near));
        }
        return highest;
    }
}
