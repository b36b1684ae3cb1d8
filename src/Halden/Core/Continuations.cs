using System;
using System.Collections.Concurrent;
using System.Threading;

namespace Halden;

/// <summary>
/// Lets scripts use "await": what follows one runs in a later frame of the same world, on the thread that steps it. It runs
/// even if the script has been destroyed meanwhile, which <c>this.IsAlive()</c> tells, but never after the world was closed. Errors
/// in an "async void" method come here, too, and are logged.
/// </summary>
internal sealed class Continuations(World world) : SynchronizationContext
{
    private readonly ConcurrentQueue<Continuation> waiting = new();

    private readonly record struct Continuation(SendOrPostCallback Run, object? State, int Frame);

    /// <summary>Called by any thread, for example by the one on which a delay ends.</summary>
    public override void Post(SendOrPostCallback run, object? state) => waiting.Enqueue(new(run, state, world.Frame));

    public override void Send(SendOrPostCallback run, object? state) =>
        throw new NotSupportedException("Nobody can wait for a frame of the world. Call Post instead of Send.");

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what was posted before a frame. What it posts itself waits for the next call, even when the world closes.</summary>
    public void RunPostedBefore(int frame)
    {
        for (var left = waiting.Count; left > 0 && waiting.TryPeek(out var next) && next.Frame < frame; left--)
        {
            waiting.TryDequeue(out _);
            Guard.Run(null, next, static next => next.Run(next.State));
        }
    }

    /// <summary>Runs code of the game whose "await" is to come back to the current world.</summary>
    public static Scope Begin() => new(World.Exists && World.Current.IsPlaying ? World.Current.Continuations : Current);

    /// <summary>Gives the thread back the context that it had before: that of a test, for example, or none.</summary>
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
