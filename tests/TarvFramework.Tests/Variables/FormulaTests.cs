using System;
using Halden;
using TarvFramework.Formulas.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class FormulaTests
{
    private static World Start(params Formula[] formulas)
    {
        var world = World.Create();
        new TestProject().With<FormulasSettings>(section => section.data = formulas).Start(world);
        return world;
    }

    private static float Calculate(float initial, bool hasTarget = true) =>
        Tarv.Formulas.Get(0).Calculate(new(initial, new Combatant(), hasTarget ? new Combatant() : null));

    [Fact]
    public void AFormulaWalksItsStepsAndLimitsTheResult()
    {
        using var world = Start(new Formula("Square and two")
        {
            startValue = new() { type = FormulaFloatType.CurrentValue }, formulaOperator = FormulaOperator.Multiply, startIndex = 1,
            useMaxValue = true, maxValue = 10,
            step = [new ValueStep { value = new(2), formulaOperator = FormulaOperator.Add }, new AbsoluteValueStep { active = false, next = 0 }],
        });
        Assert.Equal(10, Calculate(3));
        Assert.Equal(6, Calculate(2));
        Assert.Equal(3, Calculate(3, hasTarget: false));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(7)]
    public void TheMinimumWinsOverALowerMaximum(float initial)
    {
        using var world = Start(new Formula { useMinValue = true, minValue = 10, useMaxValue = true, maxValue = 5 });
        Assert.Equal(10, Calculate(initial));
    }

    [Fact]
    public void FormulasThatNeverEndAreStopped()
    {
        using var world = Start(
            new Formula("Ring") { startIndex = 0, step = [new ValueStep { value = new(1), next = 0 }] },
            new Formula("Mirror") { startValue = new() { type = FormulaFloatType.Formula, id = 1 } });
        Assert.Equal(1, Calculate(0));
        Assert.Equal(0, Tarv.Formulas.Get(1).Calculate(new(0, new(), new())));
        Assert.Contains(EngineLog.Lines, line => line.Text.Contains("Ring goes round"));
        Assert.Contains(EngineLog.Lines, line => line.Text.Contains("Mirror asks for itself"));
    }

    [Fact]
    public void AStepCostsNothingForTheCollector()
    {
        var steps = new BaseFormulaStep[10];
        for (var i = 0; i < steps.Length; i++)
            steps[i] = new ValueStep { value = new() { type = FormulaFloatType.GameVariable, name = "x" }, formulaOperator = FormulaOperator.Add, next = i + 1 };
        using var world = Start(new Formula { startIndex = 0, step = steps });
        Tarv.Game.Variables.Set("x", 1f);
        var (formula, call) = (Tarv.Formulas.Get(0), new FormulaCall(0, new(), new()));
        formula.Calculate(call);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            formula.Calculate(call);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(1010, call.result);
    }
}
