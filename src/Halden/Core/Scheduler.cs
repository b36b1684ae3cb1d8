using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>Work that the world does after a delay, or every frame until it is done.</summary>
public abstract class ScheduledWork
{
    /// <param name="seconds">How long to wait, in seconds of game time; 0 means the next frame.</param>
    protected ScheduledWork(float seconds = 0) => Delay = seconds;

    /// <summary>How long the work waits after it was scheduled, in seconds of game time.</summary>
    private protected float Delay { get; set; }

    internal double Due;

    /// <summary>The frame in which the work was scheduled. The work runs in the next frame at the earliest.</summary>
    internal int ScheduledIn;

    public bool Cancelled { get; set; }

    /// <summary>Does the work. Returns true if the work is finished, or false to run again in the next frame.</summary>
    protected internal abstract bool Run();

    /// <summary>
    /// Makes the work run again after some seconds of game time, instead of in the next frame. Call this
    /// inside <see cref="Run"/>, and return false there.
    /// </summary>
    protected void RepeatAfter(float seconds) => Due = Math.Max(Due + seconds, World.Current.Time.Now);

    internal void Set(double now, int frame) => (Due, ScheduledIn) = (now + Math.Max(0, Delay), frame);
}

/// <summary>All delayed work of a world. Work for the same frame runs in the order in which it was scheduled.</summary>
public sealed class Scheduler
{
    // The clocks have small rounding errors. Because of them, work that is due at 0.5 s could otherwise slip into the next frame.
    private const double Tolerance = 1e-5;

    private readonly World world;
    private readonly List<ScheduledWork> frameEnds = [];
    private readonly List<ScheduledWork> frameEndsNow = [];
    private readonly List<ScheduledWork> works = [];

    internal IReadOnlyList<ScheduledWork> Works => works;

    internal Scheduler(World world) => this.world = world;

    public void Schedule(ScheduledWork work)
    {
        work.Set(world.Time.Now, world.Frame);
        works.Add(work);
    }

    internal void ScheduleForFrameEnd(ScheduledWork work) => frameEnds.Add(work);

    internal void RunDue()
    {
        var now = world.Time.Now + Tolerance;
        var end = works.Count;
        var kept = 0;
        // Work that is scheduled during the loop is added after "end" and waits for the next frame.
        for (var i = 0; i < end; i++)
        {
            var work = works[i];
            // Cancelled is checked a second time at the end, since work can cancel itself while it runs.
            if (!work.Cancelled && (work.Due > now || work.ScheduledIn == world.Frame || !Done(work)) && !work.Cancelled)
                works[kept++] = work;
        }
        works.RemoveRange(kept, end - kept);
    }

    internal void RunFrameEnds()
    {
        if (frameEnds.Count == 0)
            return;
        frameEndsNow.AddRange(frameEnds);
        frameEnds.Clear();
        foreach (var work in frameEndsNow)
            if (!work.Cancelled)
                Done(work);
        frameEndsNow.Clear();
    }

    private static bool Done(ScheduledWork work) => Safely.Get(null, work, static work => work.Run(), otherwise: true);
}
