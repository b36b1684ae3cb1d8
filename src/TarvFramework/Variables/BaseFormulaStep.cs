using System;
using System.Collections.Generic;
using System.Reflection;
using Halden;

namespace TarvFramework.Formulas.Steps;

/// <summary>One step of a formula: it changes the running result or chooses the next step.</summary>
public abstract class BaseFormulaStep : CoreFormulaStep
{
    /// <summary>Without this the step does nothing, and the formula goes on at its first exit.</summary>
    public bool active = true;

    /// <summary>The step that follows, by its place in the formula; −1 ends the formula.</summary>
    public int next = -1;

    public override string GetNodeName() => "";

    public override string GetNodeDetails() => "";

    public override string GetNextName(int index) => "Next";

    public override int GetNextCount() => 1;

    public override int GetNext(int index) => next;

    public override void SetNext(int index, int next) => this.next = next;

    public override bool IsEnabled => active;

    /// <summary>Answers the index of the next step.</summary>
    public abstract int Calculate(FormulaCall call);

    /// <summary>Changes the running result, and goes on; without a number nothing changes.</summary>
    protected int Apply(FormulaCall call, FormulaOperator formulaOperator, float? number)
    {
        if (number != null)
            ValueHelper.UseOperator(ref call.result, number.Value, formulaOperator);
        return next;
    }

    /// <summary>Between the two, whichever is higher.</summary>
    protected static float Draw(float first, float second, bool asInt)
    {
        var drawn = first == second ? first : Chance.Float(MathF.Min(first, second), MathF.Max(first, second));
        return asInt ? (int)drawn : drawn;
    }

    /// <summary>The same with the combatants' preview values, for steps that read such.</summary>
    public virtual int CalculatePreview(FormulaCall call) => Calculate(call);
}

/// <summary>A step with an exit for success and one for failure.</summary>
public abstract class BaseFormulaCheckStep : BaseFormulaStep
{
    /// <summary>The step that follows when the check fails, by its place in the formula; −1 ends the formula.</summary>
    public int nextFail = -1;

    protected int Choose(bool success) => success ? next : nextFail;

    /// <summary>Fails without a number.</summary>
    protected int Compare(FormulaCall call, float? number, VariableValueCheck check, FormulaFloat value, FormulaFloat? value2) => Choose(
        number != null && ValueHelper.CheckVariableValue(number.Value, value.GetValue(call), value2?.GetValue(call) ?? 0, check));

    public override string GetNextName(int index) => index switch { 0 => "Success", 1 => "Failed", _ => "" };

    public override int GetNextCount() => 2;

    public override int GetNext(int index) => index switch { 0 => next, 1 => nextFail, _ => -1 };

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index == 1)
            nextFail = next;
    }
}

public static class FormulaStepHelper
{
    /// <summary>The steps that an editor offers for formulas, with their help texts and places in its menu.</summary>
    public static Dictionary<Type, NodeInfo> GetSteps() => NodeInfo.In(typeof(BaseFormulaStep).Namespace, ProgramCode.Assemblies());

    /// <summary>Steps without a help text are left out.</summary>
    public static void AddFromAssembly(Assembly module, Dictionary<Type, NodeInfo> steps)
    {
        foreach (var (type, info) in NodeInfo.In(typeof(BaseFormulaStep).Namespace, module))
            steps[type] = info;
    }
}
