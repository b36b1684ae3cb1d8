using System;
using System.Collections.Concurrent;
using System.Threading;

namespace Halden;

/// <summary>
/// Lets scripts use "await". The code after an "await" runs on the world's thread, even if the script has been destroyed
/// meanwhile. After each "await", check <c>this.IsAlive()</c>.
/// </summary>
internal sealed class Continuations(World world) : SynchronizationContext
{
    private readonly ConcurrentQueue<Continuation> waiting = new();

    private readonly record struct Continuation(SendOrPostCallback Run, object? State, int Frame);

    /// <summary>Queues the code after an "await". Can be called on any thread, for example the one on which a delay ends.</summary>
    public override void Post(SendOrPostCallback run, object? state) => waiting.Enqueue(new(run, state, world.Frame));

    public override void Send(SendOrPostCallback run, object? state) =>
        throw new NotSupportedException("Nobody can wait for a frame of the world. Call Post instead of Send.");

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>
    /// Runs all code that was posted before the given frame. Code that is posted during this call has to wait for the next call.
    /// </summary>
    public void RunPostedBefore(int frame)
    {
        for (var left = waiting.Count; left > 0 && waiting.TryPeek(out var next) && next.Frame < frame; left--)
        {
            waiting.TryDequeue(out _);
            Safely.Run(null, next, static next => next.Run(next.State));
        }
    }

    /// <summary>
    /// Begins a scope in which the code after an "await" continues in the current world. Changes nothing if no world is playing.
    /// </summary>
    public static Scope Begin() => new(World.Exists && World.Current.IsPlaying ? World.Current.Continuations : Current);

    /// <summary>Sets the thread's synchronisation context, and restores the previous one when disposed.</summary>
    public readonly ref struct Scope
    {
        private readonly SynchronizationContext? before = Current;

        public Scope(SynchronizationContext? context) => Change(context);

        public void Dispose() => Change(before);

        private static void Change(SynchronizationContext? context)
        {
            if (Current != context)
                SetSynchronizationContext(context);
        }
    }
}
