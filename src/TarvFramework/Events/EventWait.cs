using System;
using Halden;

namespace TarvFramework;

/// <summary>What an event waits for: a time, and within that a key or a step that it asks in every frame.</summary>
/// <param name="seconds">−1 waits for the key or step alone.</param>
/// <param name="keys">Input keys; an empty list means any key.</param>
/// <param name="keyNext">Where each key leads.</param>
internal sealed class EventWait(float seconds, IStepUpdate? step = null, int[]? keys = null, int[]? keyNext = null)
{
    /// <summary>What is pressed in this frame has led here, and answers nothing more.</summary>
    private readonly int firstFrame = Clock.Frame;
    private float left = seconds == -1 && (step != null || keys != null) ? float.PositiveInfinity : seconds;

    /// <summary>Answers whether the waiting is over.</summary>
    /// <param name="next">Where the event goes on; a key or the step may change it.</param>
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

/// <summary>A step that its event asks in every frame whether the waiting is over.</summary>
public interface IStepUpdate
{
    /// <param name="nextStep">Where to go on; the step may change it.</param>
    bool Tick(float delta, BaseEvent baseEvent, ref int nextStep);
}

/// <summary>Something that a step wants to continue later, while its event may go on.</summary>
internal sealed class EventTimer(float seconds, Action<BaseEvent> action)
{
    private float left = seconds;

    /// <summary>Answers whether its time has come.</summary>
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
