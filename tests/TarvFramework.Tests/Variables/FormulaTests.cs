/*
 * Builds small formulas in code, starts a project with them and checks the number that comes out.
 * A formula combines its start value with the initial value, follows its steps from startIndex
 * through their next indexes, and finally applies its limits. A FormulaCall carries the running
 * result, both combatants and the selected data from step to step, so tests that need more than
 * the number keep the call and inspect it afterwards.
 */
using Halden;
using TarvFramework.Formulas.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class FormulaTests
{
    /// <summary>
    /// The caller owns the returned world and must dispose of it. The position of a formula in the
    /// arguments is the index for Tarv.Formulas.Get.
    /// </summary>
    private static World Start(params Formula[] formulas)
    {
        var world = World.Create();
        new ProjectBuilder().With<FormulasSettings>(section => section.data = formulas).Start(world);
        return world;
    }

    /// <summary>
    /// Runs the first formula, so the one under test has to be passed to Start first.
    /// </summary>
    private static float Calculate(float initial, bool hasTarget = true) =>
        Tarv.Formulas.Get(0).Calculate(new(initial, new Combatant(), hasTarget ? new Combatant() : null));

    [Fact]
    public void AFormulaRunsItsStepsAndLimitsItsResult()
    {
        using var world = Start(new Formula("Square and two")
        {
            startValue = new() { type = FormulaFloatType.CurrentValue }, formulaOperator = FormulaOperator.Multiply, startIndex = 1,
            useMaxValue = true, maxValue = 10,
            step = [new ValueStep { value = new(2), formulaOperator = FormulaOperator.Add }, new AbsoluteValueStep { active = false, next = 0 }],
        });
        // The start gives 3 * 3 = 9. Step 1 is inactive but its next is still followed to step 0,
        // which makes 11, and the maximum cuts that to 10.
        Assert.Equal(10, Calculate(3));
        Assert.Equal(6, Calculate(2));
        // Without a target the initial value comes back: neither the square nor the step is
        // applied.
        Assert.Equal(3, Calculate(3, hasTarget: false));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(7)]
    public void TheMinimumWinsOverALowerMaximum(float initial)
    {
        // The maximum has to be applied before the minimum: 7 drops to 5 and is then raised to 10.
        // The other order would end at 5.
        using var world = Start(new Formula { useMinValue = true, minValue = 10, useMaxValue = true, maxValue = 5 });
        Assert.Equal(10, Calculate(initial));
    }

    [Fact]
    public void EndlessFormulasAreStopped()
    {
        using var world = Start(
            new Formula("Ring") { startIndex = 0, step = [new ValueStep { value = new(1), next = 0 }] },
            new Formula("Mirror") { startValue = new() { type = FormulaFloatType.Formula, id = 1 } });
        // The step leads back to itself. It adds 1 once and the calculation stops on the return,
        // keeping the result so far.
        Assert.Equal(1, Calculate(0));
        Assert.Equal(0, Tarv.Formulas.Get(1).Calculate(new(0, new(), new())));
        Assert.Contains(EngineLog.Lines, line => line.Text.Contains("Ring was stopped at step 0"));
        Assert.Contains(EngineLog.Lines, line => line.Text.Contains("Mirror was stopped: it calls itself"));
    }

    /// <summary>
    /// Every read builds new steps, which matters as the test writes exits into them. Cases are
    /// chosen to leave nothing to luck: chances are 100 or 0, the random list has one entry, and
    /// the range from -2 to -1 is never hit. The value being checked is 10, so it fails an
    /// exclusive range starting at 10 and passes the inclusive one. A fork without a match takes
    /// its ordinary next.
    /// </summary>
    public static TheoryData<BaseFormulaStep, int> Ways => new()
    {
        { new CheckFormulaValueStep { check = VariableValueCheck.RangeExclusive, value = new(10), value2 = new(20) }, 1 },
        { new CheckFormulaValueStep { check = VariableValueCheck.RangeInclusive, value = new(10), value2 = new(20) }, 0 },
        { new CheckChanceStep { chance = new(100) }, 0 },
        { new CheckChanceStep { chance = new(0) }, 1 },
        { new ChanceForkStep { range = [new() { minimum = new(-2), maximum = new(-1), next = 1 }, new() { maximum = new(100), next = 2 }] }, 2 },
        { new ChanceForkStep { range = [new() { minimum = new(-2), maximum = new(-1), next = 1 }] }, 0 },
        { new RandomStep { random = [2] }, 2 },
        { new CheckStatusStep(), 1 },
        { new StatusForkStep { req = [new() { next = 2 }] }, 0 },
        { new CheckTurnStep { turn = new(0) }, 0 },
        { new CheckTurnStep { turn = new(3), check = VariableValueCheck.IsGreater }, 1 },
        { new CheckGridDistanceStep(), 1 },
        { new CheckOrientationStep { orientation = Orientation.None }, 0 },
        { new CheckOrientationStep { orientation = Orientation.Front }, 1 },
        { new CheckGameVariableStep { variableOrigin = VariableOrigin.Selected }, 1 },
        { new GameVariableForkStep { key = new("x"), condition = [new() { type = GameVariableType.Float, floatValue = new(1) }, new() { type = GameVariableType.Float, floatValue = new(5), next = 2 }] }, 2 },
    };

    /// <summary>
    /// The exits 0, 1 and 2 lead to steps that add 0, 1 and 2 to the initial value of 10. So the result shows which exit was taken.
    /// </summary>
    [Theory, MemberData(nameof(Ways), DisableDiscoveryEnumeration = true)]
    public void AStepChoosesItsExit(BaseFormulaStep step, int expected)
    {
        // Exits 0 and 1 are set here for success and failure. Forks and random steps carry any
        // further exit in their own entries.
        step.next = 0;
        (step as BaseFormulaCheckStep)?.nextFail = 1;
        // The tested step stands at index 3, behind the three targets, so that exit numbers equal
        // step indexes.
        using var world = Start(new Formula
        {
            startIndex = 3,
            step = [Add(0), Add(1), Add(2), step],
        });
        // Needed by the variable fork: 5 does not match its first condition of 1 but matches the
        // second, which leads to exit 2.
        Tarv.Game.Variables.Set("x", 5f);
        Assert.Equal(10 + expected, Tarv.Formulas.Get(0).Calculate(new(10, Tarv.Combatants.Create(0, null), Tarv.Combatants.Create(0, null))));

        static ValueStep Add(int number) => new() { value = new(number), formulaOperator = FormulaOperator.Add };
    }

    [Fact]
    public void StepsStoreDataForLaterSteps()
    {
        using var world = Start(new Formula
        {
            startIndex = 0,
            step =
            [
                new StoreFormulaValueStep { key = new("x"), floatOperator = FormulaOperator.Add, next = 1 },
                new SelectItemStep { selectedKey = new("loot"), createItem = true, item = [new() { quantity = 3 }], next = 2 },
                new SelectItemStep { selectedKey = new("rest"), createItem = true, item = [], next = 3 },
                new ClearSelectedDataStep { selectedKey = new("rest") },
            ],
        });
        Tarv.Game.Variables.Set("x", 5f);
        // The call is kept in a variable because the selections are read from it after the
        // calculation.
        var call = new FormulaCall(2, new(), new());
        // Storing and selecting leave the running value alone, so the initial 2 is returned, while
        // x grows from 5 to 5 + 2 = 7.
        Assert.Equal(2, Tarv.Formulas.Get(0).Calculate(call));
        Assert.Equal(7, Tarv.Game.Variables.GetFloat("x"));
        Assert.Equal(3, Assert.Single(SelectedDataHelper.GetShortcuts(call.SelectedData.Get("loot"))).Quantity);
        Assert.Null(call.SelectedData.Get("rest"));
    }

    [Fact]
    public void RemovingAllAbilitiesEmptiesASelection()
    {
        using var world = new Fighters { Abilities = () => [new("Cut"), new("Parry")] }.Start();
        var hero = Fighters.Make();
        hero.Abilities.Learn(1, 1);
        var call = new FormulaCall(0, hero, hero);
        // The steps are run directly, without a formula. They share one call, so the second finds
        // the selection made by the first.
        new SelectAbilityStep { selectedKey = new("ability"), abilityID = 1, changeType = ListChangeType.Add }.Calculate(call);
        Assert.Single(SelectedDataHelper.GetAbilities(call.SelectedData.Get("ability")));
        new SelectAbilityStep { selectedKey = new("ability"), allAbilities = true, changeType = ListChangeType.Remove }.Calculate(call);
        Assert.Empty(SelectedDataHelper.GetAbilities(call.SelectedData.Get("ability")));
    }

    [Fact]
    public void AFormulaStepAllocatesNothing()
    {
        var steps = new BaseFormulaStep[10];
        // Each step adds x, which is 1, so ten steps give 10. The last next is 10, beyond the end
        // of the array, and that ends the run.
        for (var i = 0; i < steps.Length; i++)
            steps[i] = new ValueStep { value = new() { type = FormulaFloatType.GameVariable, name = "x" }, formulaOperator = FormulaOperator.Add, next = i + 1 };
        using var world = Start(new Formula { startIndex = 0, step = steps });
        Tarv.Game.Variables.Set("x", 1f);
        var (formula, call) = (Tarv.Formulas.Get(0), new FormulaCall(0, new(), new()));
        // This first run keeps one-time allocations out of the measurement. The formula and the
        // call are also created beforehand, so only the calculation itself is measured.
        formula.Calculate(call);
        Assert.Equal(10, call.result);
        Assert.Equal(0, Allocated.ByRepeating(() => formula.Calculate(call)));
    }
}
