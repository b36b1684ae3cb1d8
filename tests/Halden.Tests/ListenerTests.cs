/*
 * Checks how Tell, Safely.Run and Alive protect the world from failing listeners, failing code and
 * destroyed objects. Failures are expected in the log of the world created at the start of the
 * test, while the caller continues.
 */
using System;
using System.Collections.Generic;
using Xunit;

namespace Halden.Tests;

public class ListenerTests
{
    private delegate void Struck(int damage, string by);

    [Fact]
    public void AFailingListenerDoesNotKeepTheNextOnesFromBeingNotified()
    {
        using var world = World.Create();
        var heard = new List<string>();
        // Invoking this delegate directly would stop at the first exception, so the second
        // listener is heard only if Tell calls each one separately.
        Struck? struck = (_, _) => throw new InvalidOperationException("bad listener");
        struck += (damage, by) => heard.Add($"{damage} by {by}");

        struck.Tell((Damage: 5, By: "ronin"), static (listener, hit) => listener(hit.Damage, hit.By));
        struck.Tell(static listener => listener(7, "wolf"));

        Assert.Equal(["5 by ronin", "7 by wolf"], heard);
        Assert.Contains("bad listener", world.Log.Lines[0].Text);
    }

    [Fact]
    public void NotifyingListenersAllocatesNothing()
    {
        using var world = World.Create();
        var (told, sum) = (0, 0);
        Action<int, int> added = (a, b) => sum += a + b;
        Action tick = () => sum++;
        // Both delegates exist before the measuring starts. Each pass adds 1 + 2 from one listener
        // and 1 from the other, hence four for each count in told.
        Assert.Equal(0, Allocated.ByRepeating(() =>
        {
            added.Tell(1, 2);
            tick.Tell();
            told++;
        }));
        Assert.Equal(told * 4, sum);
    }

    [Fact]
    public void FailingCodeIsLoggedWithItsOwner()
    {
        using var world = World.Create();
        var hero = world.Add("hero");

        // The divisor is passed in as state because dividing by a constant zero would not compile.
        Assert.False(Safely.Run(hero, 0, static zero => _ = 1 / zero));
        Assert.True(Safely.Run(hero, static () => { }));

        Assert.StartsWith("hero (WorldObject): System.DivideByZero", Assert.Single(world.Log.Lines).Text);
    }

    [Fact]
    public void ADestroyedObjectCountsAsNull()
    {
        using var world = World.Create();
        var hero = world.Add("hero");
        hero.Alive()?.Name = "first";
        EngineObject.DestroyNow(hero);
        // The variable still holds a reference here, but Alive returns null, so the assignment is
        // skipped and the name stays "first".
        hero.Alive()?.Name = "second";

        Assert.Equal("first", hero.Name);
        Assert.Equal("someone", hero.Alive()?.Name ?? "someone");
    }
}
