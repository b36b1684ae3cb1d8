/*
 * Checks that a NavigationAgent finds its way over ground made of box colliders, and that
 * Navigation.Nearest finds points on this ground. The tests lay the ground with Block, place an
 * agent with Agent or BehindAWall, set its Destination and then step the world, mostly through
 * Walk. The agent's speed is 3 units per second unless a test changes it, so the time walked
 * limits how long a detour may be. Where the agent's object also has a CharacterMover, the
 * figure's width and its collisions matter too.
 */
using System;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class NavigationTests
{
    /// <summary>
    /// The position is the centre, so ground of height 1 at y = -0.5 has its surface at 0. The
    /// object is returned so that a test can tilt it, keep it or give it an area.
    /// </summary>
    private static WorldObject Block(World world, Vector3 position, Vector3 size)
    {
        var thing = world.Add("block");
        thing.Transform.Position = position;
        thing.Add<BoxCollider>().Size = size;
        return thing;
    }

    private static NavigationAgent Agent(World world, Vector3 position, bool mover = false)
    {
        var thing = world.Add("agent");
        thing.Transform.Position = position;
        // The raised centre keeps the object's position at the figure's foot, where it also is for
        // an agent without a mover.
        if (mover)
            thing.Add<CharacterMover>().Center = new(0, 1, 0);
        var agent = thing.Add<NavigationAgent>();
        agent.Speed = 3;
        return agent;
    }

    private static void Walk(World world, float seconds, Action? everyStep = null)
    {
        // The small allowance keeps rounding errors in the sum from adding a step: 0.1 seconds
        // make exactly five steps. The callback runs after each step and sees the agent's new
        // place.
        for (var time = 0f; time < seconds - 0.001f; time += 0.02f)
        {
            world.Step(0.02f);
            everyStep?.Invoke();
        }
    }

    [Fact]
    public void TheGroundIsSearchedWhenASceneLoadsAndNotWhenAnAgentSetsOut()
    {
        using var files = new ContentFiles().With("place.scene", """{ "objects": [] }""");
        using var world = files.Open();
        var agent = Agent(world, new(-10, 0, 0));
        // Objects that aren't kept would go away with the old scene, and the agent would have no
        // ground.
        foreach (var thing in new[] { Block(world, new(0, -0.5f, 0), new(30, 1, 30)), Block(world, new(0, 1, 0), new(1, 2, 20)), agent.WorldObject })
            thing.KeepAcrossLoads();
        Scenes.Load("place");
        Walk(world, 0.1f);
        // The destination is set only after the steps that follow the load, so the measured step
        // contains just the agent's setting out. The velocity afterwards proves that this same
        // step has already found a path.
        agent.Destination = new(10, 0, 0);
        // Searching the whole ground allocates far more than this limit, so the search can't have happened in this frame.
        Assert.InRange(Allocated.By(() => world.Step(0.02f)), 0, 100_000);
        Assert.NotEqual(Vector3.Zero, agent.Velocity);
    }

    [Fact]
    public void AnAgentSentFarBeyondTheGroundGoesToItsEdge()
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(30, 1, 30));
        var agent = Agent(world, new(0, 0, 0));
        agent.Speed = 10;
        // The ground ends at x = 15, so its nearest point is (15, 0, 6), about 16 units away. At
        // speed 10, three seconds are ample for that.
        agent.Destination = new(300, 0, 6);
        // The search must not look at the countless empty places beyond the ground, which would take half a minute and much memory.
        Assert.InRange(Allocated.By(() => world.Step(0.02f)), 0, 10_000_000);
        Walk(world, 3);
        Assert.InRange(Vector3.Distance(new(15, 0, 6), agent.Transform.Position), 0, 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAgentCrossesOpenFloorInTime(bool mover)
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(30, 1, 30));
        var agent = Agent(world, new(-10, 0, -5), mover);
        agent.Destination = new(-10, 0, 1);
        // The way is 6 units long and takes 2 seconds. After 1.9 seconds the agent must still have
        // its full speed, without slowing down before the goal, and after 2.02 it must have
        // arrived and stopped.
        Walk(world, 1.9f);
        Assert.Equal(3, agent.Velocity.Z, 2);
        Walk(world, 0.12f);
        Assert.Equal(0, Vector3.Distance(new(-10, 0, 1), agent.Transform.Position), 1);
        Assert.Equal(Vector3.Zero, agent.Velocity);
        if (mover)
            Assert.Equal(Vector3.Zero, agent.WorldObject.Get<CharacterMover>()!.Velocity);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAgentTakesAShortPathAroundAWall(bool mover)
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(30, 1, 30));
        Block(world, new(0, 1, 0), new(6, 2, 0.5f));
        var agent = Agent(world, new(0, 0, -3), mover);
        agent.Destination = new(0, 0, 3);
        // The wall reaches 3 to each side in x and 0.25 in z, so this also keeps the agent a
        // quarter unit away from its long faces. In 3.4 seconds it can walk 10.2 units; the
        // shortest way round the corner is about 8.5.
        Walk(world, 3.4f, () =>
        {
            var place = agent.Transform.Position;
            Assert.False(MathF.Abs(place.X) < 3 && MathF.Abs(place.Z) < 0.5f);
        });
        Assert.InRange(Vector3.Distance(new(0, 0, 3), agent.Transform.Position), 0, 0.1f);
    }

    [Fact]
    public void AFigureThatTurnsOnTheSpotStillBlocksThePath()
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(30, 1, 30));
        var somebody = world.Add("somebody");
        somebody.Transform.Position = new(6.1f, 0, 4.7f);
        somebody.Add<CapsuleCollider>().Center = new(0, 1, 0);
        // Turns the figure 29 times without moving it, with a step after each turn so that the
        // world notices. The place must remain blocked through all these changes.
        for (var turn = 0; turn < 200; turn += 7)
        {
            somebody.Transform.LookAt(somebody.Transform.Position + Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(turn, Vector3.UnitY)));
            world.Step(0.02f);
        }
        Assert.Null(Navigation.Nearest(somebody.Transform.Position, 0.5f));
    }

    [Fact]
    public void AGoalThatCannotBeReachedLeadsToTheNearestPointThatCan()
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(10, 1, 10));
        // The two grounds end at x = 5 and begin at x = 15, with nothing between them. The agent
        // must stop near the first edge instead of trying on or staying where it is.
        Block(world, new(20, -0.5f, 0), new(10, 1, 10));
        var agent = Agent(world, default);
        agent.Destination = new(20, 0, 0);
        Walk(world, 4);
        Assert.InRange(agent.Transform.Position.X, 4.4f, 5);
        Assert.Equal(Vector3.Zero, agent.Velocity);
    }

    [Fact]
    public void AnAgentWalksUpStairsAndRampsButNotUpALedge()
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(10, 1, 20));
        // The blocks stand on the ground, with tops at 0.3, 0.6, 0.9 and 1.2, so each step rises
        // by 0.3.
        for (var i = 1; i <= 4; i++)
            Block(world, new(0, i * 0.15f, i + 5), new(10, i * 0.3f, 1));
        var ramp = Block(world, new(0, 0, -5), new(10, 0.2f, 6));
        // The ramp rises towards negative z. At z = -7, two units beyond its centre, its surface
        // is at about 0.83, which fits the range checked below.
        ramp.Transform.EulerAngles = new(20, 0, 0);
        Block(world, new(3, 0.5f, 0), new(2, 1, 2));

        var agent = Agent(world, default);
        agent.Destination = new(0, 1.2f, 9);
        Walk(world, 4);
        Assert.Equal(1.2f, agent.Transform.Position.Y, 1);
        agent.Destination = new(0, 1, -7);
        Walk(world, 7);
        Assert.InRange(agent.Transform.Position.Y, 0.7f, 1);
        // This goal lies on a block with upright sides of height 1. The agent can only get near it
        // and must stay on the ground.
        agent.Destination = new(3, 1, 0);
        Walk(world, 5);
        Assert.Equal(0, agent.Transform.Position.Y, 1);
    }

    [Theory]
    [InlineData(45, 4)]
    [InlineData(46, 0)]
    public void AnAgentWalksUpARampOfUpTo45Degrees(float slope, float height)
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(10, 1, 20));
        // The slope rises towards positive z and has a height of about 4 at z = 9 if tilted by 45
        // degrees. One degree more, and the agent must remain on the ground. Heights are compared
        // as whole units.
        Block(world, new(0, 0, 5), new(10, 0.2f, 12)).Transform.EulerAngles = new(-slope, 0, 0);
        var agent = Agent(world, default);
        agent.Destination = new(0, 4, 9);
        Walk(world, 4);
        Assert.Equal(height, agent.Transform.Position.Y, 0);
    }

    [Fact]
    public void AFigureWithItsOriginInItsMiddleWalksAroundALowWall()
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(20, 1, 20));
        Block(world, new(0, 0.5f, 0), new(1, 1, 4));
        // The origin is at height 1, level with the top of the wall, while the ground is at 0. The
        // path must start from the ground below the figure and not from the height of its origin.
        var agent = Agent(world, new(-1.1f, 1, 0));
        agent.WorldObject.Add<CharacterMover>();
        agent.Destination = new(1.1f, 1, 0);
        Walk(world, 5);
        Assert.Equal(1.1f, agent.Transform.Position.X, 1);
    }

    /// <summary>A path leads so near to the end of a low wall that wide figures can't follow it exactly.</summary>
    [Theory]
    [InlineData(0.35f, 1.7f, 0.3f)]
    [InlineData(0.4f, 4.4f, 0.5f)]
    [InlineData(0.6f, 6, 0.5f)]
    [InlineData(2, 1, 0.6f)]
    public void AWideFigureGetsPastTheEndOfAWall(float height, float length, float radius)
    {
        // How a figure gets caught at a corner can depend on the length of its moves, so both
        // frame rates are tried, each in a fresh world.
        foreach (var rate in new[] { 60, 144 })
        {
            using var world = World.Create();
            var agent = BehindAWall(world, height, length, radius);
            for (var i = 0; i < 6 * rate; i++)
                world.Step(1f / rate);
            Assert.InRange(Vector3.Distance(agent.Destination, agent.Transform.Position), 0, 0.2f);
        }
    }

    [Fact]
    public void AFigureHeldUpAtTheEndOfAWallDoesNotStopBehindTheWallLater()
    {
        using var world = World.Create();
        var agent = BehindAWall(world, height: 0.4f, length: 3, radius: 0.3f);
        agent.Destination = new(0, 0, 3);
        // The wall ends at x = 1.5, and this figure stands right beyond that end, where the
        // shorter way leads past. It disappears after three seconds, which leaves the agent five
        // to reach its goal.
        var somebody = world.Add("somebody").Add<CharacterMover>();
        (somebody.Transform.Position, somebody.Center, somebody.Radius) = (new(1.8f, 0, 0.3f), new(0, 1, 0), 0.4f);
        for (var i = 0; i < 8 * 60; i++)
        {
            if (i == 3 * 60)
                EngineObject.DestroyNow(somebody);
            world.Step(1f / 60);
        }
        Assert.InRange(Vector3.Distance(agent.Destination, agent.Transform.Position), 0, 0.2f);
    }

    /// <summary>
    /// Sets an agent before a wall that stands on the ground, with its goal behind it. Start and
    /// goal are slightly off the middle, at 0.2 and -0.1, which makes the way round the right end
    /// the shorter one.
    /// </summary>
    private static NavigationAgent BehindAWall(World world, float height, float length, float radius)
    {
        Block(world, new(0, -0.5f, 0), new(30, 1, 30));
        Block(world, new(0, height / 2, 0), new(length, height, 0.1f));
        var agent = Agent(world, new(0.2f, 0, -3), mover: true);
        agent.WorldObject.Get<CharacterMover>()!.Radius = radius;
        agent.Destination = new(-0.1f, 0, 3);
        return agent;
    }

    [Fact]
    public void StoppingKeepsSpeedAndDestinationAndResumingWithoutOneIsHarmless()
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(20, 1, 20));
        var agent = Agent(world, default);
        // Resuming without a destination must not send the agent anywhere, so it is expected to
        // stay at its start.
        agent.IsStopped = true;
        agent.IsStopped = false;
        Walk(world, 0.1f);
        Assert.Equal(Vector3.Zero, agent.Transform.Position);

        agent.Destination = new(6, 0, 0);
        Walk(world, 1);
        agent.IsStopped = true;
        Walk(world, 1);
        Assert.Equal((3f, Vector3.Zero), (MathF.Round(agent.Transform.Position.X, 1), agent.Velocity));
        // With the clock at a standstill, resuming must not move the agent. Once time runs again,
        // it walks the remaining 3 units to 6, although the destination hasn't been set again.
        Clock.Scale = 0;
        agent.IsStopped = false;
        Walk(world, 1);
        Assert.Equal(3, agent.Transform.Position.X, 1);
        Clock.Scale = 1;
        Walk(world, 1.1f);
        Assert.Equal(6, agent.Transform.Position.X, 1);
    }

    [Fact]
    public void DisablingAndEnablingAnAgentPutsItBackOnTheGround()
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(20, 1, 20));
        var agent = Agent(world, new(0, 50, 0));
        Assert.False(agent.IsOnMesh);
        agent.Transform.Position = default;
        // Moving the object onto the ground isn't enough: the agent looks for the ground again
        // only when it is enabled.
        Assert.False(agent.IsOnMesh);
        agent.Enabled = false;
        agent.Enabled = true;
        Assert.True(agent.IsOnMesh);
    }

    [Fact]
    public void TheNearestPointDependsOnDistanceWallsAndAreas()
    {
        using var world = World.Create();
        Block(world, new(0, -0.5f, 0), new(10, 1, 10));
        Block(world, new(10, -0.5f, 0), new(10, 1, 10)).Add<NavigationArea>().Area = 3;
        Block(world, new(0, 1, 0), new(2, 2, 2));

        Assert.Equal(new Vector3(3, 0, 3), Navigation.Nearest(new(3, 0.5f, 3), 1));
        Assert.Null(Navigation.Nearest(new(3, 5, 3), 1));
        // The point lies inside the box, whose side is at x = 1. The result must keep some
        // distance from that side, hence 1.3 and not 1.
        Assert.InRange(Navigation.Nearest(new(0.9f, 0, 0), 2)!.Value.X, 1.3f, 1.7f);
        // The last argument is a set of bits, one for each area. Bit 3 admits only the second
        // ground, which begins at x = 5; bit 4 below matches no ground at all, so the result is
        // null.
        Assert.InRange(Navigation.Nearest(new(3, 0, 3), 5, 1 << 3)!.Value.X, 4.9f, 5.4f);
        Assert.Null(Navigation.Nearest(new(3, 0, 3), 5, 1 << 4));
    }
}
