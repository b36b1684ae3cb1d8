/*
 * Declares the settings of formula steps that test something, such as a chance, a combatant's
 * status or a position, to choose which step follows. The classes hold data and take their shared
 * behaviour from the base class; the one override here only passes loading on to it. Nullable
 * second operands start as null and matter only for comparisons with a range, so readers must
 * allow for null.
 */
using Halden;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;

namespace TarvFramework.Formulas.Steps;

[TarvEditorHelp("Check Formula Value")]
public class CheckFormulaValueStep : BaseFormulaCheckStep
{
    public VariableValueCheck check;
    public FormulaFloat value = new();
    public FormulaFloat? value2;
}

[TarvEditorHelp("Check Chance")]
public class CheckChanceStep : BaseFormulaCheckStep
{
    public FormulaFloat chance = new();
}

[TarvEditorHelp("Chance Fork")]
public class ChanceForkStep : BaseFormulaCheckStep
{
    /// <summary>
    /// Order matters where ranges overlap: one random number is tested against them in turn and the
    /// first match wins. With 0 to 30 and 20 to 50, a 25 takes the first.
    /// </summary>
    public ChanceFormulaNextNode[] range = [new()];
}

[TarvEditorHelp("Random")]
public class RandomStep : BaseFormulaCheckStep
{
    /// <summary>
    /// Each entry is equally likely, so a repeated index gains weight: [4, 4, 7] leads to step 4 in
    /// two of three cases.
    /// </summary>
    public int[] random = [];
}

[TarvEditorHelp("Check Status")]
public class CheckStatusStep : BaseFormulaCheckStep
{
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public Needed needed;
    public StatusRequirement[] req = [new()];
}

[TarvEditorHelp("Status Fork")]
public class StatusForkStep : BaseFormulaCheckStep
{
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    /// <summary>
    /// The first requirement that holds decides the exit, so put stricter ones before looser ones.
    /// </summary>
    public StatusRequirementNextNode[] req = [new()];
}

[TarvEditorHelp("Check Turn")]
public class CheckTurnStep : BaseFormulaCheckStep
{
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public VariableValueCheck check;
    public FormulaFloat turn = new();
    public FormulaFloat? turn2;
}

/// <summary>
/// Compares the number that decides the turn order, not the number of the turn.
/// </summary>
[TarvEditorHelp("Check Turn Value")]
public class CheckTurnValueStep : BaseFormulaCheckStep
{
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public VariableValueCheck check;
    public FormulaFloat turn = new();
    public FormulaFloat? turn2;
}

[TarvEditorHelp("Check Action Bar")]
public class CheckActionBarStep : BaseFormulaCheckStep
{
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public VariableValueCheck check;
    public FormulaFloat turn = new();
    public FormulaFloat? turn2;
}

[TarvEditorHelp("Check Action Time")]
public class CheckActionTimeStep : BaseFormulaCheckStep
{
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public VariableValueCheck check;
    public FormulaFloat turn = new();
    public FormulaFloat? turn2;
}

[TarvEditorHelp("Check Distance")]
public class CheckDistanceStep : BaseFormulaCheckStep
{
    public VariableValueCheck check;
    public bool useCurrent = true;
    public FormulaFloat value = new();
    /// <summary>
    /// While both flags are true, a range starts and ends at the formula's current result, for
    /// example 5 to 5; clear at least one to get a wider range.
    /// </summary>
    public bool useCurrent2 = true;
    public FormulaFloat? value2;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: useObjectVariable, ignY
    }
}

[TarvEditorHelp("Check Grid Distance")]
public class CheckGridDistanceStep : BaseFormulaCheckStep
{
    public VariableValueCheck check;
    public bool blockDiagonalDistance1;
    public bool useCurrent = true;
    public FormulaFloat value = new();
    public bool useCurrent2 = true;
    public FormulaFloat? value2;
}

/// <summary>
/// Angles are signed, so 45 degrees to either side needs a range from −45 to 45, with both flags
/// cleared.
/// </summary>
[TarvEditorHelp("Check Angle")]
public class CheckAngleStep : BaseFormulaCheckStep
{
    public VariableValueCheck check;
    public bool useCurrent = true;
    public FormulaFloat value = new();
    public bool useCurrent2 = true;
    public FormulaFloat? value2;
}

[TarvEditorHelp("Check Orientation")]
public class CheckOrientationStep : BaseFormulaCheckStep
{
    public Orientation orientation;
    public HorizontalPlaneType horizontalPlane;
    public bool fromTarget;
}

[TarvEditorHelp("Check Game Variables")]
public class CheckGameVariableStep : BaseFormulaCheckStep
{
    public VariableOrigin variableOrigin = VariableOrigin.Global;
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public StringValue selectedKey = new(); // TODO starts as: used with `Selected`
    public VariableCondition condition = new();
}

[TarvEditorHelp("Game Variable Fork")]
public class GameVariableForkStep : BaseFormulaCheckStep
{
    public VariableOrigin variableOrigin = VariableOrigin.Global;
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public StringValue selectedKey = new(); // TODO starts as: used with `Selected`
    public StringValue key = new();
    /// <summary>
    /// Conditions are tried in order on one variable store before the next store, so an earlier
    /// store's last condition beats a later store's first.
    /// </summary>
    public CheckVariableNextNode[] condition = [new()];
}
