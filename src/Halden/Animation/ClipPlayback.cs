using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>A clip that is playing. Advances its time, and reports the events that it passes.</summary>
internal sealed class ClipPlayback(float length, bool loop, ClipEvent[] events)
{
    /// <summary>Whether the events exactly at <see cref="Time"/> have already been reported.</summary>
    private bool passedStart;

    /// <summary>The current position in the clip, in seconds from its start.</summary>
    public float Time { get; private set; }
    public float Length => length;
    public float Share => length > 0 ? Time / length : 0;

    /// <summary>Whether a clip that doesn't loop has reached its end, or its start if it is played backwards. It stays there.</summary>
    public bool IsOver { get; private set; }

    public void SetTime(float time)
    {
        Time = length > 0 ? Math.Clamp(time, 0, length) : 0;
        IsOver = passedStart = false;
    }

    /// <summary>
    /// Advances the clip by the given number of seconds, or moves it back if the number is negative. Adds an event to
    /// <paramref name="fired"/> each time the clip passes it.
    /// </summary>
    public void Advance(float seconds, List<ClipEvent>? fired)
    {
        if (IsOver || length <= 0)
            return;
        // The first call also has to report events exactly at the starting point. The loop below
        // would skip them if the clip moves by 0 seconds.
        if (seconds == 0)
            Report(Time, Time, fired);
        // Without this limit, a long frame could play a short clip thousands of times.
        var left = Math.Clamp(seconds, -100 * length, 100 * length);
        while (left != 0)
        {
            var goal = Time + left;
            var stop = Math.Clamp(goal, 0, length);
            Report(Time, stop, fired);
            left = goal - stop;
            Time = stop;
            if (left == 0 && !(stop == length && seconds > 0) && !(stop == 0 && seconds < 0))
                break;
            if (!loop)
            {
                IsOver = true;
                break;
            }
            if (left == 0)
                break;
            Time = seconds > 0 ? 0 : length;
            passedStart = false;
        }
    }

    private void Report(float from, float to, List<ClipEvent>? fired)
    {
        if (fired == null)
            return;
        foreach (var moment in events)
        {
            var passed = to >= from
                ? moment.time <= to && (moment.time > from || moment.time == from && !passedStart)
                : moment.time >= to && (moment.time < from || moment.time == from && !passedStart);
            if (passed)
                fired.Add(moment);
        }
        passedStart = true;
    }
}
