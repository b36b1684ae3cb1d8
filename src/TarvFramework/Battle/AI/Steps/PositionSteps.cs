using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.AI.Steps;

// These steps use the positions of combatants relative to the acting combatant, for whom the AI chooses an action.

/// <summary>Base class of steps that compare a distance or an angle between the acting combatant and each target with a number.</summary>
public abstract class BaseAIPositionCheckStep : BaseAITargetCheckStep
{
    public VariableValueCheck check;
    public AIFloat value = new();

    /// <summary>The second value to compare with; used only if <see cref="check"/> compares with a range.</summary>
    public AIFloat? value2;

    public override string GetNodeDetails() => Comparison(check, value, value2);

    protected override bool Passes(Combatant user, Combatant target) => Measure(user, target) is { } measured
        && ValueHelper.CheckVariableValue(measured, value.GetValue(user, target), value2?.GetValue(user, target) ?? 0, check);

    /// <summary>Returns the distance or angle; null to let the check fail.</summary>
    protected abstract float? Measure(Combatant user, Combatant target);
}

[TarvEditorHelp("Check Distance"), TarvNodeInfo("Position")]
public class CheckDistanceStep : BaseAIPositionCheckStep
{
    [OldName("ignY")] public bool ignoreHeightDistance;

    /// <summary>Whether to measure between the combatants' centres, instead of the edges of their bodies.</summary>
    public bool ignComRad;

    protected override float? Measure(Combatant user, Combatant target) =>
        user.DistanceTo(target, ignoreHeightDistance, ignComRad, Tarv.GameSettings.horizontalPlane);
}

/// <summary>Checks an angle from −180 to 180 degrees. 0 is straight ahead, 90 to the right, and −90 to the left.</summary>
[TarvEditorHelp("Check Angle"), TarvNodeInfo("Position")]
public class CheckAngleStep : BaseAIPositionCheckStep
{
    /// <summary>
    /// Whether to check the angle between the directions in which the acting combatant and the target look. Otherwise the step
    /// checks how far one of them has to turn to look at the other.
    /// </summary>
    public bool direction;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>
    /// Whether to measure how far the target has to turn to look at the acting combatant. Otherwise, measures how far the acting combatant
    /// has to turn to look at the target. Has no effect if <see cref="direction"/> is true.
    /// </summary>
    public bool fromTarget;

    public override string GetNodeDetails() =>
        $"{base.GetNodeDetails()}{If(direction, " Direction")}{If(fromTarget, " from Target")}";

    protected override float? Measure(Combatant user, Combatant target) =>
        CombatantReadings.Angle(user, target, direction, horizontalPlane, fromTarget);
}

[TarvEditorHelp("Check Orientation"), TarvNodeInfo("Position")]
public class CheckOrientationStep : BaseAITargetCheckStep
{
    /// <summary>
    /// The side of the acting combatant on which the target has to stand; "None" for any side. If <see cref="fromTarget"/> is true, it is
    /// the side of the target on which the acting combatant has to stand.
    /// </summary>
    public Orientation orientation = Orientation.Front;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>
    /// Whether to check on which side of the target the acting combatant stands. Otherwise the step checks on
    /// which side of the acting combatant the target stands.
    /// </summary>
    public bool fromTarget;

    public override string GetNodeDetails() => $"{orientation}{If(fromTarget, ", from Target")}";

    protected override bool Passes(Combatant user, Combatant target) =>
        orientation == Orientation.None || CombatantReadings.Orientation(user, target, horizontalPlane, fromTarget) == orientation;
}

/// <summary>Checks a distance in cells.</summary>
[TarvEditorHelp("Check Grid Distance"), TarvNodeInfo("Position")]
public class CheckGridDistanceStep : BaseAIPositionCheckStep
{
    /// <summary>
    /// Whether the distance between cells that touch only at a corner is always 2. Otherwise the grid's settings decide whether it is 1 or 2.
    /// </summary>
    public bool blockDiagonalDistance1;

    protected override bool Check(BattleAICall call) => IsOnGrid(call.User) && base.Check(call);

    protected override float? Measure(Combatant user, Combatant target) =>
        target.GridCell.Alive() is { } cell ? user.GridCell!.CubeCoord.Distance(cell.CubeCoord, blockDiagonalDistance1) : null;
}

/// <summary>
/// Checks whether an attack, ability or item can reach a target. Always fails if the acting combatant isn't on a battle grid.
/// </summary>
[TarvEditorHelp("In Use Range"), TarvNodeInfo("Position")]
public class InUseRangeStep : BaseAITargetCheckStep
{
    /// <summary>
    /// Whether the target has to be able to reach the acting combatant. Otherwise the acting combatant has to be able to reach the target.
    /// </summary>
    public bool reverse;
    public UseRangeCheck useRangeCheck = new();

    public override string GetNodeDetails() => $"{useRangeCheck}";

    public override string GetNextName(int index) => index switch { 0 => "In Range", 1 => "Out Of Range", _ => "" };

    protected override bool Check(BattleAICall call) => IsOnGrid(call.User) && base.Check(call);

    protected override bool Passes(Combatant user, Combatant target) =>
        reverse ? useRangeCheck.Check(target, user) : useRangeCheck.Check(user, target);
}

[TarvEditorHelp("Get Nearest"), TarvNodeInfo("Position")]
public class GetNearestStep : BaseAIPickStep
{
    public bool ignoreHeightDistance;
    public bool ignComRad;

    /// <summary>
    /// Which combatant the step finds: 0 for the nearest, 1 for the second nearest, and so on. If
    /// <see cref="inverseOrder"/> is true, 0 stands for the farthest.
    /// </summary>
    public int nearestOffsetIndex;

    /// <summary>Whether to measure distances in cells if the acting combatant is on a battle grid.</summary>
    public bool useGridDistance;
    public bool blockDiagonalDistance1;

    /// <summary>Whether to count from the farthest combatant, instead of from the nearest.</summary>
    public bool inverseOrder;

    public override string GetNodeDetails() => If(inverseOrder, "Inverse");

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

    /// <summary>Whether to measure distances in cells if the acting combatant is on a battle grid.</summary>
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
    /// <summary>
    /// Whether the acting combatant turns towards the middle of all targets. Otherwise the acting combatant turns towards the first target.
    /// </summary>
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

/// <summary>Turns the acting combatant towards a target, as exactly as the directions of the battle grid allow.</summary>
[TarvEditorHelp("Grid Rotate To Target"), TarvNodeInfo("Position")]
public class GridRotateToTargetStep : RotateToTargetStep
{
    protected override void Turn(Combatant user, Vector3 place) => BattleGridHelper.RotateToPosition(user, place);
}
