/*
 * Gives formula steps common fields and a Calculate that throws unless overridden; check steps add
 * nextFail.
 */
using System;

namespace TarvFramework.Formulas.Steps;

public abstract class BaseFormulaStep : CoreFormulaStep
{
    public bool active = true;
    public int next = -1;

    public virtual int Calculate(FormulaCall call) => throw new NotImplementedException();
}

public abstract class BaseFormulaCheckStep : BaseFormulaStep
{
    public int nextFail = -1;
}
