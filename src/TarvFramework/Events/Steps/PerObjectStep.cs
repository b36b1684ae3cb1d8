using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Base of steps that work through several objects, all at once or with a pause between two: <c>timeBetween</c> are the
/// seconds from one to the next, and with <c>waitBetween</c> the event goes on only after the last. When such a step starts
/// again, what its earlier run had left is dropped.
/// </summary>
public abstract class PerObjectStep : BaseEventStep
{
    private object? run;

    /// <param name="objects">Scene objects or combatants; those that are gone by their turn are passed over.</param>
    /// <param name="timeBetween">Seconds between two objects; at 0 all have their turn in this call.</param>
    /// <param name="waitBetween">The event goes on after the last object; else at once, while the step works on.</param>
    /// <param name="handle">What happens to each object. It can keep what the run needs in captured locals.</param>
    /// <param name="handOn">How a waiting event goes on after the last object; by default at <see cref="BaseEventStep.next"/>.</param>
    protected void ForEach<T>(BaseEvent baseEvent, IReadOnlyList<T> objects, float timeBetween, bool waitBetween,
        Action<T> handle, Action? handOn = null) where T : class =>
        ForEach(baseEvent, objects, timeBetween, waitBetween, (thing, _) => handle(thing), handOn);

    /// <summary>The same for steps that also need to know which one it is.</summary>
    protected void ForEach<T>(BaseEvent baseEvent, IReadOnlyList<T> objects, float timeBetween, bool waitBetween,
        Action<T, int> handle, Action? handOn = null) where T : class
    {
        var mine = run = new();
        var index = 0;
        if (objects.Count > 0)
            Work(baseEvent);
        if (objects.Count == 0 || !waitBetween)
            baseEvent.StepFinished(next);

        void Work(BaseEvent baseEvent)
        {
            while (run == mine)
            {
                // The list can shrink between two objects.
                if (index < objects.Count && objects[index++] is var current && current.IsAlive())
                    handle(current, index - 1);
                if (index >= objects.Count)
                    Finish();
                else if (timeBetween > 0)
                {
                    baseEvent.StartContinue(timeBetween, Work);
                    return;
                }
            }
        }

        void Finish()
        {
            // The event may come back to this step before the call that hands on returns.
            run = null;
            if (!waitBetween)
                return;
            if (handOn != null)
                handOn();
            else
                baseEvent.StepFinished(next);
        }
    }
}
