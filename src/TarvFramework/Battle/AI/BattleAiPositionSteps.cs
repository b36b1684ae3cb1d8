/*
 * Holds the options of steps that test, sort or turn combatants by their position, in free space
 * or on a grid. The checks derive from BaseEventCheckStep and the others from BaseEventStep, whose
 * Execute receives a BaseEvent instead of the AI's lists of combatants.
 */
using System;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Check Distance")]
public class CheckDistanceStep : BaseEventCheckStep
{
    /// <summary>
    /// Matters on uneven ground: a target 3 units across and 4 units up is 5 units away, but only 3
    /// if height is ignored.
    /// </summary>
    public bool ignoreHeightDistance;
    public bool ignComRad;
    public VariableValueCheck check;
}

[TarvEditorHelp("Check Angle")]
public class CheckAngleStep : BaseEventCheckStep
{
    public bool direction;
    public HorizontalPlaneType horizontalPlane;
    public bool fromTarget;
    public VariableValueCheck check;
}

[TarvEditorHelp("Check Orientation")]
public class CheckOrientationStep : BaseEventCheckStep
{
    /// <summary>
    /// Set explicitly, so the default doesn't depend on which member of the enum is zero.
    /// </summary>
    public Orientation orientation = Orientation.Front;
    public HorizontalPlaneType horizontalPlane;
    /// <summary>
    /// The side that is asked changes the result: if two combatants look the same way, one behind
    /// the other, the rear one has its target in front, while the front one has it at its back.
    /// </summary>
    public bool fromTarget;
}

[TarvEditorHelp("Check Grid Distance")]
public class CheckGridDistanceStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public bool blockDiagonalDistance1;
}

[TarvEditorHelp("In Use Range")]
public class InUseRangeStep : BaseEventCheckStep
{
    public bool reverse;
    public UseRangeCheck useRangeCheck = new();
}

[TarvEditorHelp("Get Nearest")]
public class GetNearestStep : BaseEventStep
{
    public bool ignoreHeightDistance;
    public bool ignComRad;
    public int nearestOffsetIndex;
    public bool useGridDistance;
    public bool blockDiagonalDistance1;
    public bool inverseOrder;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Distance Sort Targets")]
public class DistanceSortTargetsStep : BaseEventStep
{
    public bool ignoreHeightDistance;
    public bool ignComRad;
    public bool useGridDistance;
    public bool blockDiagonalDistance1;
    public bool inverseOrder;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Rotate To Target")]
public class RotateToTargetStep : BaseEventStep
{
    public bool useCenter;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Grid Rotate To Target")]
public class GridRotateToTargetStep : BaseEventStep
{
    public bool useCenter;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
