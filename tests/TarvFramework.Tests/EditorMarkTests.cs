/*
 * Checks the rules that editor attributes and the list of formula steps supply: how numbers are
 * limited, which event types a step is offered in, and which step classes are listed. The tests
 * call these directly, without a world or project.
 */
using TarvFramework.Formulas.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class EditorMarkTests
{
    [Fact]
    public void ALimitOnlyAppliesTheBoundsThatItHas()
    {
        // The second limit has only an upper bound of 5, so -1000 stays as it is and 6 becomes 5.
        var (both, upper) = (new TarvEditorLimitAttribute(0, 10), new TarvEditorLimitAttribute(5f, isMax: true));
        var (low, high, far) = (-3, 11, -1000f);
        both.Limit(ref low);
        both.Limit(ref high);
        upper.Limit(ref far);
        Assert.Equal((0, 10, -1000f), (low, high, far));
        far = 6;
        upper.Limit(ref far);
        Assert.Equal(5, far);
    }

    [Fact]
    public void AStepIsAvailableInTheListedEventsAndTheirSubclasses()
    {
        var mark = new TarvEventStepAttribute(typeof(TarvEventAsset));
        Assert.True(mark.Available(typeof(TarvMoveEvent)));
        Assert.False(new TarvEventStepAttribute(typeof(TarvGameEvent)).Available(typeof(TarvMoveEvent)));
    }

    [Fact]
    public void AFormulaOffersOnlyStepsWithAHelpText()
    {
        var steps = FormulaStepHelper.GetSteps();
        Assert.Equal(("Check Chance", "Base"), (steps[typeof(CheckChanceStep)].help[0], steps[typeof(CheckChanceStep)].subMenu[0]));
        Assert.DoesNotContain(typeof(BaseFormulaStep), steps.Keys);
    }
}
