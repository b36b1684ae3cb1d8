/*
 * Holds the settings of event steps that turn combatants on the battle grid, and of checks on the
 * grid's cells and the distances between them. The rotation steps derive from BaseEventStep, the
 * checks from BaseEventCheckStep. Each class stands alone and is set up only through its public
 * fields, so equal names such as cellObject or needed are separate settings in each step.
 */
using System;
using TarvFramework.AI.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Grid Direction Rotation")]
public class GridDirectionRotationStep : BaseEventStep
{
    public GridDirectionRotationType type;
    public EventObjectSetting rotateObject = new();

    /// <summary>Seconds.</summary>
    public float timeBetween;
    public bool waitBetween = true;
    /// <summary>
    /// Null until set, unlike rotateObject, so it has to be tested before use.
    /// </summary>
    public EventObjectSetting? targetObject;
    public bool fade;
    /// <summary>
    /// Null until set, even if fade is true, because neither field changes the other.
    /// </summary>
    public EventFloat? time;
    public bool wait;
    public bool interpolate;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Grid Orientation Selection")]
public class GridOrientationSelectionStep : BaseEventStep
{
    public EventObjectSetting combatantObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Grid Rotate To Target")]
public class GridRotateToTargetStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();
    public bool useCenter;
    /// <summary>
    /// Independent of useCenter: both start as false, and the class lets both be true at once.
    /// </summary>
    public bool useNearest;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// Adds no settings of its own, so there is nothing to configure beyond what the base class offers.
/// </summary>
[TarvEditorHelp("Is Grid Battle")]
public class IsGridBattleStep : BaseEventCheckStep;

[TarvEditorHelp("Is Grid Cell Blocked")]
public class IsGridCellBlockedStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting cellObject = new();
}

[TarvEditorHelp("Is Grid Cell Empty")]
public class IsGridCellEmptyStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting cellObject = new();
}

[TarvEditorHelp("Check Grid Distance")]
public class CheckGridDistanceStep : BaseEventCheckStep
{
    public EventObjectSetting cellObject = new();
    public EventObjectSetting cellObject2 = new();
    public VariableValueCheck check;
    public bool blockDiagonalDistance1;
    public Needed needed;
    public EventFloat distance = new();
    /// <summary>
    /// Null until set, whereas distance always starts with a value object. Only a check with two
    /// bounds needs it.
    /// </summary>
    public EventFloat? distance2;
}
