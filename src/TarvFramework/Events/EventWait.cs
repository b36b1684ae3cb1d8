using System;
using Halden;

namespace TarvFramework;

/// <summary>Makes an event wait until a time is over, the player presses a key, or a step reports that the wait is over.</summary>
/// <param name="seconds">Maximum length of the wait, in seconds; −1 for no limit. Without a key or a step
/// to wait for, −1 ends the wait immediately.</param>
/// <param name="keys">The input keys that end the wait; an empty array for any key, null for none.</param>
/// <param name="keyNext">For each key, the index of the step that follows if this key ends the wait. If any key
/// can end it, only the first index is used.</param>
internal sealed class EventWait(float seconds, IStepUpdate? step = null, int[]? keys = null, int[]? keyNext = null)
{
    /// <summary>
    /// The frame in which the wait began. Key presses and clicks in this frame can't end the wait, since
    /// the same press or click may have started it.
    /// </summary>
    private readonly int firstFrame = Clock.Frame;
    private float left = seconds == -1 && (step != null || keys != null) ? float.PositiveInfinity : seconds;

    /// <summary>Advances the wait by one frame. Returns whether it is over.</summary>
    /// <param name="next">The index of the step that follows the wait. Changed if the pressed key or the waiting step
    /// leads to a different step.</param>
    public bool Tick(float delta, BaseEvent baseEvent, ref int next)
    {
        left -= delta;
        var answered = Clock.Frame != firstFrame
            && (keys != null ? KeyDown(keys, keyNext!, ref next) : step != null && step.Tick(delta, baseEvent, ref next));
        if (left <= 0)
            ITimedChange.EndAllDue();
        return answered || left <= 0 || baseEvent.Stopping;
    }

    private static bool KeyDown(int[] keys, int[] keyNext, ref int next)
    {
        var pressed = keys.Length == 0 && Input.AnythingDown ? 0 : Array.FindIndex(keys, key => Tarv.InputKeys.Get(key).GetButton());
        if (pressed >= 0)
            next = keyNext[pressed];
        return pressed >= 0;
    }
}

/// <summary>A step that makes its event wait. The event calls <see cref="Tick"/> every frame until the wait is over.</summary>
public interface IStepUpdate
{
    /// <param name="nextStep">The index of the step that follows the wait. The waiting step can change this index.</param>
    /// <returns>Whether the wait is over.</returns>
    bool Tick(float delta, BaseEvent baseEvent, ref int nextStep);
}

/// <summary>An action that a step runs after some time. Meanwhile the event can continue with other steps.</summary>
internal sealed class EventTimer(float seconds, Action<BaseEvent> action)
{
    private float left = seconds;

    /// <summary>Counts down, and runs the action when the time is up. Returns whether the action has run.</summary>
    public bool Tick(float delta, BaseEvent baseEvent)
    {
        left -= delta;
        if (left > 0)
            return false;
        ITimedChange.EndAllDue();
        try
        {
            action(baseEvent);
        }
        catch (Exception error)
        {
            baseEvent.Fail(error);
        }
        return true;
    }
}
