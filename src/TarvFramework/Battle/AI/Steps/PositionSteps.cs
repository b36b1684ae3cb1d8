namespace TarvFramework.AI.Steps;

// Where combatants are, as seen from the user. Angles count in degrees.

[TarvEditorHelp("Check Distance")]
public class CheckDistanceStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
    public bool ignoreHeightDistance;

    /// <summary>Measure between the centres instead of the edges.</summary>
    public bool ignComRad;
    public VariableValueCheck check;
    public AIFloat value = new();

    /// <summary>The other end of a range.</summary>
    public AIFloat? value2;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        data.Get("ignY", ref ignoreHeightDistance);
    }
}

[TarvEditorHelp("Check Angle")]
public class CheckAngleStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>Between the two looks instead of from a look to a place.</summary>
    public bool direction;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>As seen from the target.</summary>
    public bool fromTarget;
    public VariableValueCheck check;
    public AIFloat value = new();

    /// <summary>The other end of a range.</summary>
    public AIFloat? value2;
}

[TarvEditorHelp("Check Orientation")]
public class CheckOrientationStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
    public Orientation orientation = Orientation.Front;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>As seen from the target.</summary>
    public bool fromTarget;
}

[TarvEditorHelp("Check Grid Distance")]
public class CheckGridDistanceStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
    public VariableValueCheck check;

    /// <summary>A diagonal neighbour is two cells away.</summary>
    public bool blockDiagonalDistance1;
    public AIFloat value = new();

    /// <summary>The other end of a range.</summary>
    public AIFloat? value2;
}

[TarvEditorHelp("In Use Range")]
public class InUseRangeStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>The user in the target's range.</summary>
    public bool reverse;
    public UseRangeCheck useRangeCheck = new();

    public override string GetNextName(int index) => index switch { 0 => "In Range", 1 => "Out Of Range", _ => "" };
}

[TarvEditorHelp("Get Nearest")]
public class GetNearestStep : BaseAIStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
    public bool ignoreHeightDistance;
    public bool ignComRad;

    /// <summary>0 for the nearest, 1 for the next one and so on.</summary>
    public int nearestOffsetIndex;
    public bool useGridDistance;
    public bool blockDiagonalDistance1;

    /// <summary>Begin with the farthest.</summary>
    public bool inverseOrder;
}

[TarvEditorHelp("Distance Sort Targets")]
public class DistanceSortTargetsStep : BaseAIStep
{
    public bool ignoreHeightDistance;
    public bool ignComRad;
    public bool useGridDistance;
    public bool blockDiagonalDistance1;
    public bool inverseOrder;
}

[TarvEditorHelp("Rotate To Target")]
public class RotateToTargetStep : BaseAIStep
{
    /// <summary>To the middle of all found targets instead of the first.</summary>
    public bool useCenter;
}

[TarvEditorHelp("Grid Rotate To Target")]
public class GridRotateToTargetStep : BaseAIStep
{
    /// <summary>To the middle of all found targets instead of the first.</summary>
    public bool useCenter;
}
