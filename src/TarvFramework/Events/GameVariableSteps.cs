/*
 * Declares the settings of event steps that change, check or clear game variables, branch on them,
 * or fill them from another variable, a formula, a field or a method. Settings with a nullable
 * type start as null, so code that reads them must handle a step where nobody has filled them in.
 * Those initialized with new() get an object of their own in each step.
 */
using System;
using TarvFramework.AI.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.Events.Steps;

public class ChangeGameVariableStep : BaseEventStep
{
    public VariableSetter? change;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckGameVariableStep : BaseEventStep
{
    public VariableCondition? condition;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ClearGameVariablesStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class GameVariableForkStep : BaseEventStep
{
    public StringValue key = new();
    /// <summary>
    /// Starts with one entry, but can be replaced by an empty array, so don't rely on condition[0].
    /// </summary>
    public CheckVariableNextNode[] condition = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class VariableToVariableStep : BaseEventStep
{
    public GameVariableType type;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public string objectID = "";
    public StringValue key = new(); // TODO starts as: the source variable's name
    public BattleAITargetOrigin targetOrigin; // TODO starts as: Global

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

public class FormulaToVariableStep : BaseEventStep
{
    /// <summary>
    /// Starts at 0, so a step where no formula was chosen looks the same as one set to ID 0.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public EventFloat? initialValue;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();
    public StringValue? key;
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class FieldToVariableStep : BaseEventStep
{
    public StringValue? key;
    public EventObjectSetting functionObject = new();
    public string name = "";
    public bool isStatic;
    public GetFieldValue? field;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class FunctionToVariableStep : BaseEventStep
{
    public StringValue? key;
    public EventObjectSetting functionObject = new();
    public string name = "";
    public bool isStatic;
    /// <summary>
    /// Starts as null, unlike the method of CallFunctionStep, which is created with its step.
    /// </summary>
    public CallMethod? method;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckValueStep : BaseEventStep
{
    public EventFloat value = new();
    /// <summary>
    /// Without an initializer this starts as the enum member with the value 0, so renumbering the
    /// enum changes the default of new steps.
    /// </summary>
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    /// <summary>
    /// Optional, unlike value and checkValue: null means that no second value was given, which
    /// differs from a second value of 0.
    /// </summary>
    public EventFloat? checkValue2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
