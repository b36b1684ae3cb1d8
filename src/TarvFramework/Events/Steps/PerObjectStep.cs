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
    /// <summary>How long the step waits before it acts on the next object, in seconds; 0 to act on all of them at once.</summary>
    public float timeBetween;

    /// <summary>
    /// Whether the event waits until the step has acted on the last object. Otherwise the event continues immediately, while the step
    /// continues its work.
    /// </summary>
    public bool waitBetween = true;

    private object? run;

    /// <param name="objects">Scene objects or combatants. Those that are destroyed before the step reaches them are skipped.</param>
    /// <param name="handle">Called for each object.</param>
    /// <param name="handOn">Called after the last object, to continue the event; null to continue at <see cref="BaseStep.next"/>. Used
    /// only if <see cref="waitBetween"/> is true and there are objects.</param>
    protected void ForEach<T>(BaseEvent baseEvent, IReadOnlyList<T> objects, Action<T> handle, Action? handOn = null) where T : class =>
        ForEach(baseEvent, objects, (thing, _) => handle(thing), handOn);

    /// <summary>
    /// Calls <paramref name="handle"/> with each object and its index. The other parameters work as in the overload without the index.
    /// </summary>
    /// <param name="duration">How long the step is busy with each object, in seconds. <see cref="timeBetween"/> begins after that.</param>
    protected void ForEach<T>(BaseEvent baseEvent, IReadOnlyList<T> objects, Action<T, int> handle, Action? handOn = null, float duration = 0)
        where T : class
    {
        var pause = duration + timeBetween;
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
                else if (pause > 0)
                {
                    baseEvent.StartContinue(pause, Work);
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
