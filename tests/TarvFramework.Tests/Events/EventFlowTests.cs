/*
 * Checks the order and timing in which an event performs its steps: limits per frame, loops,
 * stopping, nested calls and steps that handle objects one by one. Run starts an event with the
 * small steps defined at the end, whose next values form the path, and Tick moves its time on. The
 * steps write to counters or logs, and the starter counts how often the event reports its end. The
 * tests of global events use stored events instead, which run within the call.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class EventFlowTests : IDisposable
{
    private readonly World world = World.Create();
    private readonly Starter starter = new();

    public EventFlowTests() => new ProjectBuilder().Start(world);

    public void Dispose() => world.Dispose();

    [Fact]
    public void ManyStepsWithoutWaitsAreSpreadOverSeveralFrames()
    {
        var runs = 0;
        // Each step leads to the following one, and the last points to index 250, which does not
        // exist and so ends the event. At most 102 steps run per call, hence 102, 204 and 250.
        // Ticks of 0 seconds show that only the number of steps causes the breaks, not time.
        var running = Run([.. Enumerable.Range(1, 250).Select(next => new Act(_ => runs++) { next = next })]);
        var frames = new List<int> { runs };
        while (running.Executing)
        {
            running.Tick(0);
            frames.Add(runs);
        }
        Assert.Equal([102, 204, 250], frames);
        Assert.Equal(1, starter.Ended);
    }

    [Fact]
    public void AStoppedEventOnlyRunsTheStepsThatCleanUp()
    {
        var performed = "";
        // The first pause ends in the second tick, at 1.2 seconds, so "a" runs and the second
        // pause begins. After the stop, "b" is skipped and "c" runs. As "c" leads back to index 1,
        // cleaning up must not follow the loop again, or it would never end.
        var running = Run(
            new Pause(1) { next = 1 },
            new Act(_ => performed += "a") { next = 2 },
            new Pause(1) { next = 3 },
            new Act(_ => performed += "b") { next = 4 },
            new Act(_ => performed += "c") { next = 1, runsOnStop = true });
        running.Tick(0.6f);
        Assert.Equal("", performed);
        running.Tick(0.6f);
        running.StopEvent();
        running.Tick(0.1f);

        Assert.Equal("ac", performed);
        Assert.False(running.Executing);
    }

    [Fact]
    public void AnEventThatCallsItselfWithoutEndFailsWithoutDamage()
    {
        // The step calls the event with ID 0, which is this one. It is there twice because, if the
        // outer runs went on after the innermost had failed, each of them would call again and the
        // number of runs would explode. A single line in the log shows that all of them give up.
        Tarv.GlobalEvents.data[0].eventAsset = new GameEvent { blockPlayer = true }.With(new CallGlobalEventStep(), new CallGlobalEventStep()).ToAsset();
        Tarv.GlobalEvents.CallGlobalEvent(0, null);
        Assert.False(Tarv.Control.Blocked);
        Assert.Contains("calls itself", Assert.Single(EngineLog.Lines).Text);
    }

    [Fact]
    public void WithOneStepPerFrameEventsCanStillCallOthers()
    {
        // Even with the smallest limit, the called event has to run within the call. The empty log
        // shows that this is not mistaken for an event that calls itself.
        Tarv.GameControls.interaction.maxSteps = 0;
        Tarv.GlobalEvents.data =
        [
            new("Master") { eventAsset = new GameEvent().With(new CallGlobalEventStep { id = 1 }).ToAsset() },
            new("Servant") { eventAsset = new GameEvent().With(new ChangeGameVariableStep { change = new() { gameVariable = [new() { key = new("heard"), type = GameVariableType.Bool, boolValue = true }] } }).ToAsset() },
        ];
        Tarv.GlobalEvents.CallGlobalEvent(0, null);
        Assert.True(Tarv.Game.Variables.GetBool("heard"));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void ALoopOfInactiveStepsEnds()
    {
        // No step takes time here, so following the loop would hang the game. The event has to
        // notice this during its start and end, reporting it once.
        var running = Run(new Pause(1) { active = false, next = 1 }, new Pause(1) { active = false, next = 0 });
        Assert.False(running.Executing);
        Assert.Equal(1, starter.Ended);
    }

    [Fact]
    public void ALoopCanPassAnInactiveStepAgainAndAgain()
    {
        var rounds = 0;
        // The first round runs at the start and one more after each of the three ticks, which
        // makes 4. The loop passes the inactive step every time, but the active pause lies
        // between, so this must not be taken for an endless loop.
        var running = Run(new Act(_ => rounds++) { next = 1 }, new Pause(1) { next = 2 }, new Pause(1) { active = false, next = 0 });
        for (var second = 0; second < 3; second++)
            running.Tick(1.1f);
        Assert.Equal((4, true), (rounds, running.Executing));
        running.StopEvent();
        running.Tick(0.1f);
        Assert.False(running.Executing);
    }

    [Fact]
    public void ObjectsAreHandledOneByOneBeforeTheEventContinues()
    {
        var each = new Each(world) { timeBetween = 1, next = 1 };
        var running = Run(each, new Act(_ => each.Log += "!"));
        // The first object was handled at the start. The second is destroyed before its turn, so
        // it is missing from the log, and the event continues in the same tick that handles the
        // last one.
        HaldenWrapper.Destroy(each.Objects[1]);
        world.Step(0.1f);

        Assert.Equal(["0", "02!"], Ticks(running, each));
        Assert.False(running.Executing);
    }

    [Fact]
    public void AnEventThatDoesNotWaitEndsOnlyAfterTheLastObject()
    {
        // Without waitBetween the next step runs right after the first object, so "!" comes early.
        // The event then has no steps left but must stay alive until objects 1 and 2 have had
        // their turns.
        var each = new Each(world) { timeBetween = 1, waitBetween = false, next = 1 };
        var running = Run(each, new Act(_ => each.Log += "!"));

        Assert.Equal(["0!", "0!1", "0!12"], Ticks(running, each));
        Assert.Equal(1, starter.Ended);
    }

    [Fact]
    public void AStepThatRunsAgainDropsItsRemainingObjects()
    {
        var each = new Each(world) { timeBetween = 1, waitBetween = false, next = 1 };
        var rounds = 0;
        // After half a second the loop returns to the first step, whose objects 1 and 2 are still
        // due. Only the new round may handle them: "00" is followed by one "1" and one "2". They
        // still come although the second round soon reaches the end of the steps.
        var running = Run(each, new Pause(0.5f) { next = 2 }, new Act(_ => rounds++) { next = 3 }, new Back(() => rounds == 1));

        Assert.Equal(["0", "00", "001", "0012"], Ticks(running, each));
    }

    /// <summary>Lets time pass, and returns what the log contained at first and after each change.</summary>
    private static IEnumerable<string> Ticks(BaseEvent running, Each each)
    {
        var logs = new List<string> { each.Log };
        // Covers 4 seconds, enough for three objects one second apart. As a log only grows,
        // dropping repeated values leaves just its changes, so the result does not show when they
        // happened.
        for (var i = 0; i < 20; i++)
        {
            running.Tick(0.2f);
            logs.Add(each.Log);
        }
        return logs.Distinct();
    }

    /// <summary>
    /// The steps keep the next values given to them, so a test has to set the whole path itself.
    /// The starter is passed along to count the end.
    /// </summary>
    private MoveEvent Run(params BaseEventStep[] steps)
    {
        var made = new MoveEvent { step = steps, startIndex = 0 };
        made.StartEvent(starter, null);
        return made;
    }

    private sealed class Starter : IEventStarter
    {
        public int Ended { get; private set; }

        public WorldObject? StarterObject => null;

        public void EventEnded() => Ended++;

        public void DontDestroy() { }

        public void OnSceneLoaded() { }
    }

    private sealed class Act(Action<BaseEvent> action) : BaseEventStep
    {
        public bool runsOnStop;

        public override bool ExecuteOnStop => runsOnStop;

        protected override void Run(BaseEvent baseEvent) => action(baseEvent);
    }

    private sealed class Pause(float seconds) : BaseEventStep
    {
        /// <summary>
        /// Replaces Execute instead of Run, so the event does not go on at once but at next when
        /// the time is over.
        /// </summary>
        public override void Execute(BaseEvent baseEvent) => baseEvent.StartTime(seconds, next);
    }

    /// <summary>A step that leads back to the first step until the function returns false, which ends the event.</summary>
    private sealed class Back(Func<bool> again) : BaseEventStep
    {
        public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(again() ? 0 : -1);
    }

    private sealed class Each(World world) : PerObjectStep
    {
        /// <summary>
        /// The objects are created together with the step, and their names are their positions. The
        /// log therefore shows directly which were handled and in what order.
        /// </summary>
        public WorldObject[] Objects { get; } = [world.Add("0"), world.Add("1"), world.Add("2")];

        public string Log { get; set; } = "";

        public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, Objects, thing => Log += thing.Name);
    }
}
