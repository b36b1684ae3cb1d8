using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Base class of the steps that handle several objects. If the step starts again before it has handled all
/// objects, it skips the remaining objects of its earlier run.
/// </summary>
public abstract class PerObjectStep : BaseEventStep
{
    private object? run;

    /// <param name="objects">Scene objects or combatants. Those that are destroyed before the step reaches them are skipped.</param>
    /// <param name="timeBetween">Seconds between two objects; 0 to handle all of them within this call.</param>
    /// <param name="waitBetween">Whether the event continues only after the last object has been
    /// handled. Otherwise it continues immediately.</param>
    /// <param name="handle">Called for each object.</param>
    /// <param name="handOn">Called after the last object, to continue the event; null to continue at <see cref="BaseEventStep.next"/>. Used
    /// only if <paramref name="waitBetween"/> is true and there are objects.</param>
    protected void ForEach<T>(BaseEvent baseEvent, IReadOnlyList<T> objects, float timeBetween, bool waitBetween,
        Action<T> handle, Action? handOn = null) where T : class =>
        ForEach(baseEvent, objects, timeBetween, waitBetween, (thing, _) => handle(thing), handOn);

    /// <summary>
    /// Calls <paramref name="handle"/> with each object and its index. The other parameters work as in the overload without the index.
    /// </summary>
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
                // The list may have become shorter during the pause between two objects.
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
            // This run has to end before the call below, which may lead back to this step and begin a new run.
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
