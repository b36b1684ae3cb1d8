/*
 * Compares the text that a step gives through ToString with the expected summary, and checks that
 * failures name the event and the step in EngineLog. The constructor starts a project for each
 * test case, because summaries and log lines are produced while a world exists. One test covers
 * selected steps in detail, another goes through the step classes by reflection, so a new step
 * class is included without being listed here.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests the short texts with which editors and the log describe a step.</summary>
public class StepSummaryTests : IDisposable
{
    private readonly World world = World.Create();

    public StepSummaryTests() => new ProjectBuilder().Start(world);

    public void Dispose() => world.Dispose();

    /// <summary>
    /// xUnit reads this property before it constructs the test class, so the steps must be
    /// creatable without this test's project. Several rows check what is left out: the second check
    /// value appears only for a range ("1 ~ 3"), and an unnamed field is skipped between "glow" and
    /// "range".
    /// </summary>
    public static TheoryData<string, BaseNode> Summaries => new()
    {
        { "Wait: 2s", new WaitStep { time = new(2) } },
        { "Wait: 0.5 - 2s", new WaitStep { random = true, time = new(0.5f), time2 = new(2) } },
        { "Change Time Scale: Halden 0.5", new ChangeTimeScaleStep { scale = 0.5f } },
        { "Wait For Input: Any Key, 3s", new WaitForInputStep { any = true, wait = true, time = new(3) } },
        { "Re-Find Objects", new ReFindObjectsStep() },
        { "Change Position: Move to position, 2s (wait)", new ChangePositionStep { move = true, wait = true, time = new(2) } },
        { "Check Item Box: chest RangeInclusive 1 ~ 3", new CheckItemBoxStep { name = new("chest"), check = VariableValueCheck.RangeInclusive, checkValue = new(1), checkValue2 = new(3) } },
        { "Check Item Box: chest IsEqual 1", new CheckItemBoxStep { name = new("chest"), checkValue = new(1), checkValue2 = new(3) } },
        { "Select Item: bag Set Actor 0 all items", new SelectItemStep { selectedKey = new("bag"), allItems = true } },
        { "Select Item: bag Clear", new SelectItemStep { selectedKey = new("bag"), changeType = ListChangeType.Clear } },
        { "Level: Add User Avg. Max Class Level", new Formulas.Steps.LevelStep { formulaOperator = FormulaOperator.Add, useAverage = true, useMax = true, useClass = true } },
        { "Store Formula Value: Object Variables (User): rage Set", new Formulas.Steps.StoreFormulaValueStep { variableOrigin = VariableOrigin.Object, origin = new(), key = new("rage") } },
        { "Store Formula Value: Local Variables: rage Add", new Formulas.Steps.StoreFormulaValueStep { variableOrigin = VariableOrigin.Local, key = new("rage"), floatOperator = FormulaOperator.Add } },
        { "Change Fields: static Lamp: glow, range", new ChangeFieldsStep { isStatic = true, name = "Lamp", fields = new() { field = [new() { fieldName = "glow" }, new(), new() { fieldName = "range" }] } } },
        { "Check Fields: Lamp", new CheckFieldsStep { name = "Lamp" } },
        { "Check Turn: Enemy, Clear found: Every 3 turns", new AI.Steps.CheckTurnStep { everyTurn = true, turn = 3, targetType = BattleAITargetType.Enemy, foundType = FoundTargets.Clear } },
        { "The lesson: Block", new BlockPlayerControlStep { block = true, overrideNodeName = true, nodeName = "The lesson" } },
    };

    [Theory, MemberData(nameof(Summaries), DisableDiscoveryEnumeration = true)]
    public void StepsSummariseWhatTheyDo(string summary, BaseNode step) => Assert.Equal(summary, step.ToString());

    /// <summary>A step must have a summary even with its default values, and even if it refers to things that no longer exist.</summary>
    [Fact]
    public void EveryStepHasASummary()
    {
        // Takes the concrete nodes that have a public constructor without parameters, since others
        // can't be created here.
        var steps = typeof(Tarv).Assembly.GetTypes().Where(static type => !type.IsAbstract && typeof(BaseNode).IsAssignableFrom(type)
            && type.GetConstructor([]) != null).Select(static type => (BaseNode)Activator.CreateInstance(type)!);
        Assert.All(steps, static step =>
        {
            // With default values, it is enough that this call doesn't throw. Then the public int
            // fields, which include IDs, get a number that refers to nothing, and the summary must
            // cope with that as well.
            step.GetNodeDetails();
            foreach (var field in step.GetType().GetFields().Where(static field => field.FieldType == typeof(int)))
                field.SetValue(step, 9999);
            // A class without its own text would show its full type name, which begins with this
            // namespace.
            Assert.DoesNotContain("TarvFramework.", step.ToString());
        });
    }

    /// <summary>
    /// Steps are counted from 0, so the comment is step 0 and the wait step 1. The missing time
    /// makes the wait fail. The error must not leave StartEvent, but end up as a single line in the
    /// log.
    /// </summary>
    [Fact]
    public void AFailedStepIsNamedInTheLog()
    {
        new GameEvent().With(new CommentStep(), new WaitStep { time = null! }).StartEvent(null, null);
        Assert.StartsWith("GameEvent, step 1, Wait", Assert.Single(EngineLog.Lines).Text);
    }

    [Fact]
    public void AMissingClassIsNamedInTheLogWithItsStep()
    {
        new GameEvent().With(new CallFunctionStep { isStatic = true, name = "Nothing", method = new() { functionName = "Ring" } }).StartEvent(null, null);
        Assert.StartsWith("Class not found: Nothing (GameEvent, step 0, Call Function", EngineLog.Lines.First().Text);
    }
}
