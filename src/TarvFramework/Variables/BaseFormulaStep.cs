using System;
using System.Collections.Generic;
using System.Reflection;
using Halden;

namespace TarvFramework.Formulas.Steps;

/// <summary>One step of a formula. It changes the number that the formula has calculated so far, or chooses the next step.</summary>
public abstract class BaseFormulaStep : CoreFormulaStep
{
    /// <summary>Performs the step. Returns the index of the next one.</summary>
    public abstract int Calculate(FormulaCall call);

    /// <summary>Performs the step with the combatants' preview values. Only steps that read such values override this.</summary>
    public virtual int CalculatePreview(FormulaCall call) => Calculate(call);
}

/// <summary>A step with one exit for success and one for failure.</summary>
public abstract class BaseFormulaCheckStep : BaseFormulaStep
{
    /// <summary>The index of the step that follows if the check fails; −1 ends the formula.</summary>
    public int nextFail = -1;

    protected int Choose(bool success) => success ? next : nextFail;

    /// <summary>
    /// Compares the number with the given value. Returns the index of the next step: <see cref="BaseStep.next"/> if the check
    /// succeeds, <see cref="nextFail"/> if it fails or if the number is null.
    /// </summary>
    protected int Compare(FormulaCall call, float? number, VariableValueCheck check, FormulaFloat value, FormulaFloat? value2) => Choose(
        number != null && ValueHelper.CheckVariableValue(number.Value, value.GetValue(call), value2?.GetValue(call) ?? 0, check));

    public override string GetNextName(int index) => index switch { 0 => "Success", 1 => "Failed", _ => "" };

    public override int GetNextCount() => 2;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref nextFail;
}

public static class FormulaStepHelper
{
    /// <summary>
    /// Returns the steps that an editor offers for formulas, with their help texts and their positions in the editor's menu.
    /// </summary>
    public static Dictionary<Type, NodeInfo> GetSteps() => NodeInfo.In(typeof(BaseFormulaStep).Namespace, ProgramCode.Assemblies());

    /// <summary>Adds an assembly's formula steps to <paramref name="steps"/>, but only those that have a help text.</summary>
    public static void AddFromAssembly(Assembly module, Dictionary<Type, NodeInfo> steps)
    {
        foreach (var (type, info) in NodeInfo.In(typeof(BaseFormulaStep).Namespace, module))
            steps[type] = info;
    }
}
