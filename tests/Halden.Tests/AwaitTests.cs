/*
 * Checks where code goes on after an await: the waiter stops at a signal, another thread sets it,
 * and the rest must run in a later step of the waiter's own world. Begin steps the world once, so
 * that WhenStarted reaches its await; End then sets the signal, and the frames noted in Heard show
 * when each part ran.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Xunit;

namespace Halden.Tests;

public class AwaitTests
{
    /// <summary>Waits for a task that ends on another thread, such as a delay or a download.</summary>
    private sealed class Waiter : Script
    {
        public readonly TaskCompletionSource Signal = new();
        public readonly List<string> Heard = [];

        protected override async void WhenStarted()
        {
            await Signal.Task;
            Heard.Add(World.Current == World ? $"frame {Clock.Frame}" : "another world");
            if (!this.IsAlive())
                Heard.Add("destroyed");
            // Yield hands the rest to a later frame, for example from 2 to 3. The exception after
            // it has no caller to catch it, so it must reach the world's log.
            await Task.Yield();
            Heard.Add($"frame {Clock.Frame}");
            throw new InvalidOperationException("The letter is lost.");
        }

        protected override async void WhenDestroyed() => throw new InvalidOperationException("The grave is open.");

        /// <summary>
        /// Wait makes sure that the signal is set when End returns, so the next step finds it. A
        /// second call would throw, since a result can be set once.
        /// </summary>
        public void End() => Task.Run(Signal.SetResult).Wait();
    }

    private static Waiter Begin(World world)
    {
        world.Log.Written += _ => { };
        var waiter = world.Add("Waiter").Add<Waiter>();
        world.Step(0.1f);
        return waiter;
    }

    [Fact]
    public void CodeAfterAnAwaitRunsInALaterFrameOfItsOwnWorld()
    {
        var before = SynchronizationContext.Current;
        using var world = World.Create();
        var waiter = Begin(world);
        using var other = World.Create();
        var neighbour = Begin(other);
        neighbour.End();
        waiter.End();
        world.Step(0.1f);
        Assert.Equal(["frame 2"], waiter.Heard);
        // The neighbour's signal came first, but its own world hasn't been stepped since.
        Assert.Empty(neighbour.Heard);
        world.Pass(0.3f, frame: 0.1f);
        other.Step(0.1f);
        Assert.Equal(["frame 2", "frame 3"], waiter.Heard);
        Assert.Equal(["frame 2"], neighbour.Heard);
        Assert.Contains("The letter is lost.", Assert.Single(world.Log.Lines).Text);
        Assert.Same(before, SynchronizationContext.Current);
    }

    [Fact]
    public void ADestroyedScriptGoesOnAfterItsAwaitAndCanAskWhetherItIsAlive()
    {
        using var world = World.Create();
        var waiter = Begin(world);
        EngineObject.Destroy(waiter.WorldObject);
        world.Step(0.1f);
        waiter.End();
        world.Step(0.1f);
        Assert.Equal(["frame 3", "destroyed"], waiter.Heard);
    }

    [Fact]
    public void AClosedWorldRunsOnlyCodeWhoseAwaitHasEnded()
    {
        var world = World.Create();
        var (due, late) = (Begin(world), Begin(world));
        due.End();
        // Dispose destroys both scripts and runs what is due. The part after Yield is dropped, as
        // no frame follows.
        world.Dispose();
        late.End();
        using var next = World.Create();
        next.Step(0.1f);
        Assert.Equal(["frame 2", "destroyed"], due.Heard);
        Assert.Empty(late.Heard);
        Assert.Equal(2, world.Log.Lines.Count(line => line.Text.Contains("The grave is open.")));
        Assert.Empty(next.Log.Lines);
    }
}
