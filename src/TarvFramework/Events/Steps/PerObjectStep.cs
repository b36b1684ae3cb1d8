using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Base class of the steps that handle several objects, all at once or with pauses in between. <c>timeBetween</c> is
/// the pause in seconds. With <c>waitBetween</c> the event goes on only after the last object. If the step starts
/// again, the remaining objects of its earlier run are skipped.
/// </summary>
public abstract class PerObjectStep : BaseEventStep
{
    private object? run;

    /// <param name="objects">Scene objects or combatants. Those that have been destroyed before their turn are skipped.</param>
    /// <param name="timeBetween">Seconds between two objects; 0 to handle all of them within this call.</param>
    /// <param name="waitBetween">Whether the event waits until the last object has been handled. Otherwise it goes on
    /// at once, while the step continues its work.</param>
    /// <param name="handle">Called for each object.</param>
    /// <param name="handOn">Called after the last object to continue a waiting event; null to go on
    /// at <see cref="BaseEventStep.next"/>.</param>
    protected void ForEach<T>(BaseEvent baseEvent, IReadOnlyList<T> objects, float timeBetween, bool waitBetween,
        Action<T> handle, Action? handOn = null) where T : class =>
        ForEach(baseEvent, objects, timeBetween, waitBetween, (thing, _) => handle(thing), handOn);

    /// <summary>Handles objects like the other overload, but <paramref name="handle"/> also gets the object's index.</summary>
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
            // Reset first, since the next step may lead back to this one before the call below returns.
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
