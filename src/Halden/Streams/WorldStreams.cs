/*
 * Install replaces R3's static default providers, so operators that are given no provider of their
 * own run on the scheduler of World.Current. Frame-based operators register work items, and each
 * is wrapped in an EachFrame. Time-based ones create a WorldTimer, which schedules a Ring for its
 * due time and cancels it when changed or disposed. World.Current is looked up anew on each call,
 * so the providers hold no particular world.
 */
using System;
using System.Threading;
using R3;

namespace Halden;

/// <summary>Connects the R3 library to the world. By default, R3's streams then follow the world's frames and scaled clock.</summary>
public static class WorldStreams
{
    /// <summary>Ends a subscription when its owner is destroyed, which can be an object, a component or an asset. Returns the subscription.</summary>
    public static T AddTo<T>(this T subscription, EngineObject owner) where T : IDisposable
    {
        owner.Bind(subscription);
        return subscription;
    }

    internal static void Install()
    {
        ObservableSystem.DefaultFrameProvider = new Frames();
        ObservableSystem.DefaultTimeProvider = new ScaledTime();
        ObservableSystem.RegisterUnhandledExceptionHandler(error => EngineLog.Error(error));
    }

    private sealed class Frames : FrameProvider
    {
        public override long GetFrameCount() => World.Current.Frame;

        public override void Register(IFrameRunnerWorkItem callback) => World.Current.Scheduler.Schedule(new EachFrame(callback));
    }

    private sealed class EachFrame(IFrameRunnerWorkItem item) : ScheduledWork
    {
        /// <summary>
        /// The two results have opposite meanings: MoveNext returns true to go on, whereas Run
        /// returns true when the work is finished.
        /// </summary>
        protected internal override bool Run() => !item.MoveNext(World.Current.Frame);
    }

    private sealed class ScaledTime : TimeProvider
    {
        /// <summary>
        /// Must match the unit of GetTimestamp, which counts ticks of 100 ns: 1.5 seconds give
        /// 15,000,000.
        /// </summary>
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => TimeSpan.FromSeconds(World.Current.Time.Now).Ticks;

        /// <summary>
        /// Not the real date: the count starts at 0001-01-01, so only differences between two
        /// values are meaningful.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => new(GetTimestamp(), TimeSpan.Zero);

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            var timer = new WorldTimer(callback, state);
            timer.Change(dueTime, period);
            return timer;
        }
    }

    private sealed class WorldTimer(TimerCallback callback, object? state) : ITimer
    {
        private Ring? ring;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            Dispose();
            // A negative due time, such as Timeout.InfiniteTimeSpan, leaves the timer stopped.
            if (dueTime < TimeSpan.Zero)
                return true;
            // A period of zero or less becomes -1, which tells the ring to call back only once.
            ring = new Ring(callback, state, (float)dueTime.TotalSeconds, period > TimeSpan.Zero ? (float)period.TotalSeconds : -1);
            World.Current.Scheduler.Schedule(ring);
            return true;
        }

        public void Dispose()
        {
            if (ring != null)
                ring.Cancelled = true;
            ring = null;
        }

        public System.Threading.Tasks.ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }

    private sealed class Ring(TimerCallback callback, object? state, float seconds, float period) : ScheduledWork(seconds)
    {
        protected internal override bool Run()
        {
            callback(state);
            if (period < 0)
                return true;
            RepeatAfter(period);
            return false;
        }
    }
}
