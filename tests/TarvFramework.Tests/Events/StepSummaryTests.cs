using System;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>What steps say of themselves, in editors and in the log.</summary>
public class StepSummaryTests : IDisposable
{
    private readonly World world = World.Create();

    public StepSummaryTests() => new ProjectBuilder().Start(world);

    public void Dispose() => world.Dispose();

    public static TheoryData<string, BaseNode> Summaries => new()
    {
        { "Wait: 2s", new WaitStep { time = new(2) } },
        { "Wait: 0.5 - 2s", new WaitStep { random = true, time = new(0.5f), time2 = new(2) } },
        { "Change Time Scale: Halden 0.5", new ChangeTimeScaleStep { scale = 0.5f } },
        { "Wait For Input: Any Key, 3s", new WaitForInputStep { any = true, wait = true, time = new(3) } },
        { "Re-Find Objects", new ReFindObjectsStep() },
        { "The lesson: Block", new BlockPlayerControlStep { block = true, overrideNodeName = true, nodeName = "The lesson" } },
    };

    [Theory, MemberData(nameof(Summaries), DisableDiscoveryEnumeration = true)]
    public void StepsSayWhatTheyDo(string summary, BaseNode step) => Assert.Equal(summary, step.ToString());

    /// <summary>As they are made, and with what there is no more.</summary>
    [Fact]
    public void EveryStepHasASummary()
    {
        var steps = typeof(Tarv).Assembly.GetTypes().Where(static type => !type.IsAbstract && typeof(BaseNode).IsAssignableFrom(type)
            && type.GetConstructor([]) != null).Select(static type => (BaseNode)Activator.CreateInstance(type)!);
        Assert.All(steps, static step =>
        {
            step.GetNodeDetails();
            foreach (var field in step.GetType().GetFields().Where(static field => field.FieldType == typeof(int)))
                field.SetValue(step, 9999);
            Assert.DoesNotContain("TarvFramework.", step.ToString());
        });
    }

    [Fact]
    public void AFailedStepIsNamedInTheLog()
    {
        new GameEvent().With(new CommentStep(), new WaitStep { time = null! }).StartEvent(null, null);
        Assert.StartsWith("GameEvent, step 1, Wait", Assert.Single(EngineLog.Lines).Text);
    }

    [Fact]
    public void AClassThatIsNotThereIsNamedWithTheStepThatAsksForIt()
    {
        new GameEvent().With(new CallFunctionStep { isStatic = true, name = "Nothing", method = new() { functionName = "Ring" } }).StartEvent(null, null);
        Assert.StartsWith("Class not found: Nothing (GameEvent, step 0, CallFunctionStep", EngineLog.Lines.First().Text);
    }
}
