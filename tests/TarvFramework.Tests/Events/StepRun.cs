using System.Collections.Generic;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework.Tests;

/// <summary>
/// Runs a single event step, and returns the exit by which the event continued: <see cref="Success"/>,
/// <see cref="Failed"/> or 3. Returns −1 if the event didn't continue.
/// </summary>
internal static class StepRun
{
    public const int Success = 1, Failed = 2;

    public static int Run(BaseEventStep step, MoveEvent? running = null)
    {
        running ??= new();
        var way = new WaySteps();
        (running.step, running.startIndex) = ([step, way.Mark(Success), way.Mark(Failed), way.Mark(3)], 0);
        step.next = Success;
        if (step is BaseEventCheckStep check)
            check.nextFail = Failed;
        running.StartEvent(null, null);
        return way.Reached;
    }

    public static int Run(BaseEventStep step, List<WorldObject> actors) => Run(step, new MoveEvent(actors));

    public static EventObjectSetting The(string whom) => new() { type = StepObjectType.SelectedData, objectKey = new(whom) };

    /// <summary>Runs a step that uses combatants. It finds them in the selected data, under the keys "they" and "others".</summary>
    public static int Run(BaseEventStep step, List<Combatant> they, List<Combatant>? others = null)
    {
        var running = new MoveEvent { SelectedData = new("they", they) };
        running.SelectedData.Change("others", others ?? [], ListChangeType.Set);
        return Run(step, running);
    }
}

/// <summary>Creates steps with numbers, and remembers the number of the last one that an event has reached.</summary>
internal sealed class WaySteps
{
    public int Reached { get; private set; } = -1;

    public BaseEventStep Mark(int index) => new MarkStep(this, index);

    private sealed class MarkStep(WaySteps way, int index) : BaseEventStep
    {
        protected override void Run(BaseEvent baseEvent) => way.Reached = index;
    }
}
