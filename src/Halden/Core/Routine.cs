using System.Collections.Generic;

namespace Halden;

/// <summary>What a routine waits for before it continues (yield instruction).</summary>
public readonly struct Wait
{
    internal enum Kind { Frame, Seconds, FrameEnd, Routine }

    internal readonly Kind What;
    internal readonly float Time;
    internal readonly Routine? Other;

    private Wait(Kind what, float time = 0, Routine? other = null) => (What, Time, Other) = (what, time, other);

    /// <summary>Waits until the next frame.</summary>
    public static Wait Frame => new(Kind.Frame);

    /// <summary>Waits for some seconds of game time; 0 means the next frame.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    /// <summary>Waits until everything in this frame is drawn.</summary>
    public static Wait FrameEnd => new(Kind.FrameEnd);

    /// <summary>Waits until another routine has ended. If it is null or has already ended, waits until the next frame.</summary>
    public static Wait For(Routine? routine) => new(Kind.Routine, 0, routine);
}

/// <summary>A coroutine: work of a script that is spread over several frames.</summary>
public sealed class Routine
{
    private readonly Script script;
    private readonly IEnumerator<Wait> steps;
    private readonly Resume resume;
    private List<Routine>? followers;
    private bool running;

    internal Routine(Script script, IEnumerator<Wait> steps, string method)
    {
        this.script = script;
        this.steps = steps;
        Method = method;
        resume = new Resume(this);
    }

    internal string Method { get; }

    public bool Ended { get; private set; }

    /// <summary>Ends the routine for good. If its code is running right now, it still runs until its next wait.</summary>
    public void Stop()
    {
        if (Ended)
            return;
        Ended = true;
        resume.Cancelled = true;
        script.Forget(this);
        if (!running)
            steps.Dispose();
        // The routines that wait for this one continue in the next frame, unless they are stopped before then.
        foreach (var follower in followers ?? [])
            follower.resume.Ask(0);
    }

    internal void Advance()
    {
        if (Ended)
            return;
        running = true;
        var more = Safely.Get(script, steps, static steps => steps.MoveNext(), otherwise: false);
        running = false;
        if (Ended)
            steps.Dispose();
        else if (more)
            WaitFor(steps.Current);
        else
            Finish();
    }

    private void Finish()
    {
        var waiting = followers;
        followers = null;
        Stop();
        foreach (var follower in waiting ?? [])
            follower.Advance();
    }

    private void WaitFor(Wait wait)
    {
        if (wait is { What: Wait.Kind.Routine, Other: { Ended: false } other })
        {
            (other.followers ??= []).Add(this);
            return;
        }
        if (wait.What == Wait.Kind.FrameEnd)
            World.Current.Scheduler.ScheduleForFrameEnd(resume);
        else
            resume.Ask(wait.What == Wait.Kind.Seconds ? wait.Time : 0);
    }

    /// <summary>
    /// Continues the routine when its wait is over. One instance is enough for each routine, since a routine has only one wait at a time.
    /// </summary>
    private sealed class Resume(Routine routine) : ScheduledWork
    {
        public void Ask(float seconds)
        {
            Delay = seconds;
            World.Current.Scheduler.Schedule(this);
        }

        protected internal override bool Run()
        {
            routine.Advance();
            return true;
        }
    }
}
