using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.AI.Steps;

// These steps use the positions of combatants relative to the AI's user. Angles are in degrees.

[TarvEditorHelp("Check Distance"), TarvNodeInfo("Position")]
public class CheckDistanceStep : BaseAITargetCheckStep
{
    /// <summary>What this step does with the targets that earlier steps have found: it keeps, drops or tests them.</summary>
    public FoundTargets foundType;

    /// <summary>Which combatants the step considers, as seen by the AI's user: the user, allies, enemies or all.</summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to leave out the combatant who uses the AI. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to leave out targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;
    public bool ignoreHeightDistance;

    /// <summary>Whether to measure between the combatants' centres, instead of the edges of their bodies.</summary>
    public bool ignComRad;
    public VariableValueCheck check;
    public AIFloat value = new();

    /// <summary>The second value to compare with; only if <see cref="check"/> compares with a range.</summary>
    public AIFloat? value2;

    public override string GetNodeDetails() => Comparison(check, value, value2);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        data.Get("ignY", ref ignoreHeightDistance);
    }

    protected override bool Check(BattleAICall call) =>
        CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target) => ValueHelper.CheckVariableValue(
        user.DistanceTo(target, ignoreHeightDistance, ignComRad, Tarv.GameSettings.horizontalPlane),
        value.GetValue(user, target), value2?.GetValue(user, target) ?? 0, check);
}

[TarvEditorHelp("Check Angle"), TarvNodeInfo("Position")]
public class CheckAngleStep : BaseAITargetCheckStep
{
    /// <summary>What happens to the targets of earlier steps: they are kept, dropped or tested as well. One who passes is enough.</summary>
    public FoundTargets foundType;

    /// <summary>Which combatants the step considers, as seen by the AI's user: the user, allies, enemies or all.</summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to leave out the combatant who uses the AI. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to leave out targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    /// <summary>
    /// Whether to check the angle between the directions in which the user and the target look,
    /// not how far one has to turn to see the other.
    /// </summary>
    public bool direction;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>
    /// Whether to measure how far the target would have to turn to look at the user, instead of the
    /// reverse. Has no effect with <see cref="direction"/>.
    /// </summary>
    public bool fromTarget;
    public VariableValueCheck check;
    public AIFloat value = new();

    /// <summary>The second value to compare with; only if <see cref="check"/> compares with a range.</summary>
    public AIFloat? value2;

    public override string GetNodeDetails() =>
        $"{Comparison(check, value, value2)}{If(direction, " Direction")}{If(fromTarget, " from Target")}";

    protected override bool Check(BattleAICall call) =>
        CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target)
    {
        if (!user.SpawnedObject.IsAlive() || !target.SpawnedObject.IsAlive())
            return false;
        var (from, to) = (user.SpawnedObject.Transform, target.SpawnedObject.Transform);
        var angle = direction ? VectorHelper.HorizontalDirectionAngle(from, to, horizontalPlane)
            : fromTarget ? VectorHelper.HorizontalAngle(to, from.Position, horizontalPlane)
            : VectorHelper.HorizontalAngle(from, to.Position, horizontalPlane);
        return ValueHelper.CheckVariableValue(angle, value.GetValue(user, target), value2?.GetValue(user, target) ?? 0, check);
    }
}

[TarvEditorHelp("Check Orientation"), TarvNodeInfo("Position")]
public class CheckOrientationStep : BaseAITargetCheckStep
{
    /// <summary>What this step does with the targets that earlier steps have found: it keeps, drops or tests them.</summary>
    public FoundTargets foundType;

    /// <summary>Which combatants the step considers, as seen by the AI's user: the user, allies, enemies or all.</summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to leave out the combatant who uses the AI. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to leave out targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    /// <summary>
    /// The side of the user on which the target has to be, or the other way round with <see cref="fromTarget"/>; "None" for any side.
    /// </summary>
    public Orientation orientation = Orientation.Front;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>Whether to check where the user stands as seen by the target, and not the other way round.</summary>
    public bool fromTarget;

    public override string GetNodeDetails() => $"{orientation}{If(fromTarget, ", from Target")}";

    protected override bool Check(BattleAICall call) =>
        CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target)
    {
        if (orientation == Orientation.None)
            return true;
        var (from, to) = fromTarget ? (target, user) : (user, target);
        return from.SpawnedObject.IsAlive() && to.SpawnedObject.IsAlive()
            && VectorHelper.GetOrientation(from.SpawnedObject.Transform, to.SpawnedObject.Transform, horizontalPlane) == orientation;
    }
}

[TarvEditorHelp("Check Grid Distance"), TarvNodeInfo("Position")]
public class CheckGridDistanceStep : BaseAITargetCheckStep
{
    /// <summary>What happens to the targets of earlier steps: they are kept, dropped or tested as well. One who passes is enough.</summary>
    public FoundTargets foundType;

    /// <summary>Which combatants the step considers, as seen by the AI's user: the user, allies, enemies or all.</summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to leave out the combatant who uses the AI. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to leave out targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;
    public VariableValueCheck check;

    /// <summary>
    /// Whether two cells that only touch at a corner are 2 cells apart. Otherwise the grid's settings decide whether they are neighbours.
    /// </summary>
    public bool blockDiagonalDistance1;
    public AIFloat value = new();

    /// <summary>The second value to compare with; only if <see cref="check"/> compares with a range.</summary>
    public AIFloat? value2;

    public override string GetNodeDetails() => Comparison(check, value, value2);

    protected override bool Check(BattleAICall call) => IsOnGrid(call.User)
        && CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target) => target.GridCell.IsAlive() && ValueHelper.CheckVariableValue(
        user.GridCell!.CubeCoord.Distance(target.GridCell.CubeCoord, blockDiagonalDistance1),
        value.GetValue(user, target), value2?.GetValue(user, target) ?? 0, check);
}

[TarvEditorHelp("In Use Range"), TarvNodeInfo("Position")]
public class InUseRangeStep : BaseAITargetCheckStep
{
    /// <summary>What this step does with the targets of earlier steps: it keeps, drops or tests them.</summary>
    public FoundTargets foundType;

    /// <summary>Which combatants the step considers, as seen by the AI's user: the user, allies, enemies or all.</summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to leave out the combatant who uses the AI. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to leave out targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    /// <summary>Whether to check that the target can reach the user, instead of whether the user can reach the target.</summary>
    public bool reverse;
    public UseRangeCheck useRangeCheck = new();

    public override string GetNodeDetails() => $"{useRangeCheck}";

    public override string GetNextName(int index) => index switch { 0 => "In Range", 1 => "Out Of Range", _ => "" };

    protected override bool Check(BattleAICall call) => IsOnGrid(call.User)
        && CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target) =>
        reverse ? useRangeCheck.Check(target, user) : useRangeCheck.Check(user, target);
}

[TarvEditorHelp("Get Nearest"), TarvNodeInfo("Position")]
public class GetNearestStep : BaseAIPickStep
{
    /// <summary>Which targets of earlier steps are kept: all of them, only those that this step would choose as well, or none.</summary>
    public FoundTargets foundType;

    /// <summary>Which combatants the step considers, as seen by the AI's user: the user, allies, enemies or all.</summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to leave out the combatant who uses the AI. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to leave out targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;
    public bool ignoreHeightDistance;
    public bool ignComRad;

    /// <summary>
    /// Which combatant is found: 0 for the nearest, 1 for the second nearest, and so on. With
    /// <see cref="inverseOrder"/>, 0 stands for the farthest.
    /// </summary>
    public int nearestOffsetIndex;

    /// <summary>Whether the distance is counted in cells if the battle has a grid.</summary>
    public bool useGridDistance;
    public bool blockDiagonalDistance1;

    /// <summary>Whether to find the farthest combatant, instead of the nearest.</summary>
    public bool inverseOrder;

    public override string GetNodeDetails() => If(inverseOrder, "Inverse");

    protected override void Run(BattleAICall call) => Find(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override List<Combatant> Pick(Combatant user, List<Combatant> list)
    {
        list.Sort(useGridDistance && IsOnGrid(user) ? new CombatantGridDistanceSorter(user, blockDiagonalDistance1, inverseOrder)
            : new CombatantDistanceSorter(user, ignoreHeightDistance, ignComRad, inverseOrder));
        return nearestOffsetIndex >= 0 && nearestOffsetIndex < list.Count ? [list[nearestOffsetIndex]] : [];
    }
}

[TarvEditorHelp("Distance Sort Targets"), TarvNodeInfo("Position")]
public class DistanceSortTargetsStep : BaseAIStep
{
    public bool ignoreHeightDistance;
    public bool ignComRad;

    /// <summary>Whether the distance is counted in cells if the battle has a grid.</summary>
    public bool useGridDistance;
    public bool blockDiagonalDistance1;

    /// <summary>Whether the farthest target comes first, instead of the nearest.</summary>
    public bool inverseOrder;

    public override string GetNodeDetails() => If(inverseOrder, "Inverse");

    protected override void Run(BattleAICall call)
    {
        if (call.User.SpawnedObject.IsAlive())
            call.FoundTargets.Sort(useGridDistance && IsOnGrid(call.User)
                ? new CombatantGridDistanceSorter(call.User, blockDiagonalDistance1, inverseOrder)
                : new CombatantDistanceSorter(call.User, ignoreHeightDistance, ignComRad, inverseOrder));
    }
}

[TarvEditorHelp("Rotate To Target"), TarvNodeInfo("Position")]
public class RotateToTargetStep : BaseAIStep
{
    /// <summary>Whether the user turns to the middle of all targets, instead of the first one.</summary>
    public bool useCenter;

    public override string GetNodeDetails() => If(useCenter, "Center");

    protected override void Run(BattleAICall call)
    {
        var targets = GetPreferredTargets(call).FindAll(static target => target.SpawnedObject.IsAlive());
        if (targets.Count > 0)
            Turn(call.User, useCenter ? TransformHelper.GetCenterPosition(targets) : targets[0].SpawnedObject!.Transform.Position);
    }

    protected virtual void Turn(Combatant user, Vector3 place) => user.LookAt(place);
}

/// <summary>Turns the user to a target, but only in the directions of the grid.</summary>
[TarvEditorHelp("Grid Rotate To Target"), TarvNodeInfo("Position")]
public class GridRotateToTargetStep : RotateToTargetStep
{
    protected override void Turn(Combatant user, Vector3 place) => BattleGridHelper.RotateToPosition(user, place);
}
