using Halden;

/// <summary>A standing fighter's body as lines, so that blades can keep off it.</summary>
/// <param name="Trunk">The line from his hips to his head.</param>
/// <param name="Left">The line from his left hip to his toes; null to leave out that leg.</param>
/// <param name="Right">The line from his right hip to his toes; null to leave out that leg.</param>
public readonly record struct BodyShape(Blade Trunk, Blade? Left, Blade? Right)
{
    /// <summary>The radius of the trunk (<c>TrunkRadius</c>) and of a leg (<c>LegRadius</c>), in metres.</summary>
    private const float TrunkRadius = 0.22f, LegRadius = 0.16f;

    /// <summary>Returns a fighter's body, or null if his skeleton lacks the bones for it.</summary>
    public static BodyShape? Of(WorldObject fighter)
    {
        return Blade.TrunkOf(fighter) is { } trunk && fighter.InChildren<StateAnimator>()?.Skeleton is { } bones
            && LegOf("LeftUpLeg", "LeftToeBase") is { } left && LegOf("RightUpLeg", "RightToeBase") is { } right ? new(trunk, left, right) : null;

        Blade? LegOf(string thigh, string foot) => bones.BoneEnding(thigh) is { } hip && bones.BoneEnding(foot) is { } toes ? new(hip.Position, toes.Position) : null;
    }

    /// <param name="room">Distance from the surface of the body within which a blade counts as touching it, in metres.</param>
    public bool IsTouched(Blade blade, float room) =>
        blade.Distance(Trunk) < TrunkRadius + room || Left is { } left && blade.Distance(left) < LegRadius + room || Right is { } right && blade.Distance(right) < LegRadius + room;
}
