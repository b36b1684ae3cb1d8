/*
 * Checks how a CharacterMover falls, slides, climbs, gets pushed out of others and reports what it
 * hits. The tests build a scene with Figure, Block and Floor, drive it with Walk or with single
 * calls of Move, and compare the final place with one that follows from the sizes and radii. Move
 * takes a bare displacement, so Walk adds the fall itself, and it steps the world before each
 * move. A figure's position is that of its foot and the surface of Floor is at height 0, so a
 * figure that stands on the floor has a height of about 0.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class MoverTests
{
    /// <summary>
    /// The centre lies one unit above the object's position, which makes the position the foot.
    /// Height and StepHeight keep their defaults, on which the tests with steps rely unless they
    /// set their own.
    /// </summary>
    private static CharacterMover Figure(World world, Vector3 foot, string name = "figure", int layer = 0)
    {
        var mover = world.Add(name).Add<CharacterMover>();
        mover.Center = new(0, 1, 0);
        mover.Radius = 0.4f;
        mover.Transform.Position = foot;
        mover.WorldObject.Layer = layer;
        return mover;
    }

    /// <summary>
    /// The position is the centre of the box, the size its full extent, and the angles are in
    /// degrees. A block of height h that stands on the floor therefore needs y = h / 2.
    /// </summary>
    private static void Block(World world, Vector3 position, Vector3 size, Vector3 angles = default)
    {
        var thing = world.Add("block");
        thing.Transform.SetPlace(position, Maths.FromEuler(angles));
        thing.Add<BoxCollider>().Size = size;
    }

    private static void Floor(World world) => Block(world, new(0, -0.05f, 0), new(100, 0.1f, 100));

    /// <summary>
    /// Moves a figure as the framework's controllers do: with the given velocity, in units per second, and a constant fall.
    /// </summary>
    private static void Walk(World world, CharacterMover mover, Vector3 speed, int frames, int rate = 60)
    {
        for (var i = 0; i < frames; i++)
        {
            world.Step(1f / rate);
            // Dividing by the rate turns units per second into the way of one frame: a speed of 3
            // at 60 frames per second gives 0.05. Gravity serves as a velocity here, so the fall
            // doesn't get faster with time.
            mover.Move((speed + Physics.Gravity) / rate);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFallOfTenUnitsInOneFrameEndsOnAThinFloor(bool mesh)
    {
        using var world = World.Create();
        // The mesh is a flat square without thickness, whose triangles are wound to face up. Both
        // kinds of floor are named "block", because the last assertion asks for that name.
        if (mesh)
            world.Add("block").Add<MeshCollider>().Mesh = new Mesh
            {
                Positions = [new(-9, 0, -9), new(-9, 0, 9), new(9, 0, 9), new(9, 0, -9)],
                Indices = [0, 1, 2, 0, 2, 3],
            };
        else
            Floor(world);
        var mover = Figure(world, new(0, 0.5f, 0));
        mover.Move(new(0, -9.81f, 0));

        // The foot comes to rest slightly above the surface. The cast below needs this gap, as it
        // starts at the foot and looks down for the floor.
        Assert.InRange(mover.Transform.Position.Y, 0.001f, 0.03f);
        Assert.True(mover.IsGrounded);
        Assert.True(Physics.Cast(mover.Transform.Position, -Vector3.UnitY, out var floor));
        Assert.Equal("block", floor.Transform.Name);
    }

    [Fact]
    public void AFigureThatExactlyTouchesAWallFallsToTheFloor()
    {
        using var world = World.Create();
        Floor(world);
        // The wall's face is at 1 - 0.5 = 0.5, and the radius becomes 0.5 as well, so figure and
        // wall touch without overlapping. Such a contact must not hold up the fall.
        Block(world, new(1, 0, 0), new(1, 20, 20));
        var mover = Figure(world, new(0, 5, 0));
        mover.Radius = 0.5f;
        Walk(world, mover, default, 60);

        Assert.Equal((0, true), (MathF.Round(mover.Transform.Position.Y, 1), mover.IsGrounded));
    }

    [Theory]
    [InlineData(0.2f, 6f, 0.2f)]      // a step that can be climbed
    [InlineData(0.5f, 1.6f, 0)]       // a step that is too high stops the figure
    [InlineData(3f, 1.6f, 0)]
    public void AFigureClimbsSmallStepsAndStopsAtHighOnes(float height, float reaches, float stands)
    {
        using var world = World.Create();
        Floor(world);
        // The step begins at z = 12 - 10 = 2. Two seconds at speed 3 lead to 6 if the figure
        // climbs it; otherwise it stops where its radius touches the front, at 2 - 0.4 = 1.6.
        Block(world, new(0, height / 2, 12), new(10, height, 20));
        var mover = Figure(world, default);
        Walk(world, mover, new(0, 0, 3), 120);

        Assert.Equal(reaches, mover.Transform.Position.Z, 1);
        Assert.Equal(stands, mover.Transform.Position.Y, 1);
        Assert.True(mover.IsGrounded);
    }

    /// <summary>
    /// The bevel rises by 0.07 over the given depth, so a depth of 0.07 makes 45 degrees and 0.04
    /// about 60. In the last row, the upright part ends at 0.35 - 0.07 = 0.28, but the full height
    /// of 0.35 must decide.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 0.07f, 0, true)]         // edges bevelled by 45 degrees
    [InlineData(0.25f, 0.04f, 0, true)]         // by 60 degrees
    [InlineData(0.25f, 0.04f, 0.1f, false)]    // a rock, whose ledges slope
    [InlineData(0.35f, 0.04f, 0, false)]       // steps that are low enough only at their edges
    public void AFigureClimbsBevelledStairsButNeitherRocksNorHighSteps(float height, float bevel, float slope, bool climbs)
    {
        using var world = World.Create();
        Floor(world);
        var corners = new List<Vector3>();
        // Each step adds four points of its profile, each as a left and a right corner, so left
        // corners have even indices. A step starts exactly at the last point of the previous one.
        for (var step = 0; step < 4; step++)
            foreach (var (z, y) in new[] { (0, 0), (0, height - 0.07f), (bevel, height), (0.5f, height + slope) })
                corners.AddRange([new(-2, step * (height + slope) + y, step * 0.5f + z), new(2, step * (height + slope) + y, step * 0.5f + z)]);
        // Two triangles join each pair of corners with the next pair, wound to face up and towards
        // the approaching figure. Where one step ends and the next begins, the pairs coincide and
        // the triangles have no area.
        var triangles = new List<int>();
        for (var i = 0; i + 3 < corners.Count; i += 2)
            triangles.AddRange([i, i + 2, i + 1, i + 1, i + 2, i + 3]);
        world.Add("stairs").Add<MeshCollider>().Mesh = new() { Positions = [.. corners], Indices = [.. triangles] };
        var mover = Figure(world, new(0, 0, -1));
        mover.Radius = 0.3f;
        Walk(world, mover, new(0, 0, 1.5f), 90);
        // With steps of 0.25, the figure must get onto the second one to exceed 0.3, so the first
        // alone doesn't count as climbing. A single step of 0.35 would already exceed it.
        Assert.Equal(climbs, mover.Transform.Position.Y > 0.3f);
    }

    [Fact]
    public void AFigureThatBarelyReachesTheEdgeOfAHighStepWalksOn()
    {
        using var world = World.Create();
        Floor(world);
        Block(world, new(0, 0.25f, 10), new(10, 0.5f, 20));
        // At 144 frames per second, one move ends where the foot overlaps the step by only a millimetre.
        var mover = Figure(world, new(0, 0, -0.711f));
        // A step of 0.5 stops a figure with the default limit, as another test shows, so the limit
        // is raised here.
        mover.StepHeight = 0.6f;
        Walk(world, mover, new(0, 0, 1), 200, rate: 144);
        Assert.Equal(0.5f, mover.Transform.Position.Y, 1);
    }

    [Theory]
    [InlineData(0, 3)]          // between walls
    [InlineData(0, 0.6f)]       // between rails that are low enough to step onto them from the next step
    [InlineData(8, 3)]         // stairs that turn
    [InlineData(8, 0.6f)]
    public void AFigureThatWalksAskewGetsUpStairs(float turn, float side)
    {
        using var world = World.Create();
        Floor(world);
        // Each step begins where the previous one ends, and turns left.
        var (place, angle) = (Vector3.Zero, 0f);
        // The parts are 0.6 deep but follow each other every 0.35, so neighbours overlap. Step 0
        // has no height and step 9 ends at 1.8, just above the 1.7 that counts as having arrived.
        for (var step = 0; step < 10; step++)
        {
            var rotation = Maths.FromEuler(new(0, angle, 0));
            // Places a box that stands on the floor and begins at the current place. The offset x
            // goes to the side and turns with the step.
            void Part(float x, float width, float height) =>
                Block(world, place + Vector3.Transform(new(x, height / 2, 0.3f), rotation), new(width, height, 0.6f), new(0, angle, 0));
            Part(0, 2, step * 0.2f);
            Part(-1.1f, 0.2f, step * 0.2f + side);
            Part(1.1f, 0.2f, step * 0.2f + side);
            place += Vector3.Transform(new(0, 0, 0.35f), rotation);
            angle -= turn;
        }
        foreach (var askew in new[] { -50, -30, 10, 40 })
            foreach (var rate in new[] { 60, 144 })
            {
                var mover = Figure(world, new(0, 0.01f, 0));
                mover.Radius = 0.3f;
                for (var frame = 0; frame < rate * 4 && mover.Transform.Position.Y < 1.7f; frame++)
                {
                    // The height divided by 0.2 is the number of the step under the figure, and
                    // each step turns by -turn degrees. At a height of 0.4 and a turn of 8, the
                    // stairs lead towards -16 degrees. This changes on the way up, so the figure
                    // walks only one frame at a time.
                    var ahead = -mover.Transform.Position.Y / 0.2f * turn;
                    Walk(world, mover, Vector3.Transform(new(0, 0, 3), Maths.FromEuler(new(0, ahead + askew, 0))), 1, rate);
                }
                Assert.True(mover.Transform.Position.Y > 1.7f, $"{askew} degrees, {rate} frames per second: {mover.Transform.Position}");
                // The next figure starts at the same spot and would otherwise collide with this
                // one.
                EngineObject.DestroyNow(mover.WorldObject);
            }
    }

    [Fact]
    public void AFigureThatWalksAlongAWallSlidesPastACornerBelowAnEave()
    {
        using var world = World.Create();
        Floor(world);
        // The wall's face is at z = 0, so a figure at 0.3 with a radius of 0.3 touches it. From x
        // = 0 on, the second block sticks out by 0.05. The third one is the eave: its underside at
        // 1.9 leaves only 0.1 above the figure's head.
        Block(world, new(0, 2.5f, -0.1f), new(20, 5, 0.2f));
        Block(world, new(2, 1.3f, -0.3f), new(4, 2.6f, 0.7f));
        Block(world, new(2, 2.25f, -0.3f), new(4, 0.7f, 1.2f));
        var mover = Figure(world, new(-1.02f, 0, 0.3f));
        (mover.Center, mover.Radius, mover.Height) = (new(0, 0.9f, 0), 0.3f, 1.8f);
        // Two seconds at speed 4 lead from -1.02 to about 7, so the tolerance of 0.5 permits only
        // a short delay at the corner.
        Walk(world, mover, new(4, 0, 0), 288, 144);
        Assert.Equal(7, mover.Transform.Position.X, 0.5f);
    }

    [Fact]
    public void AFigureCannotStepUpWhileItIsInTheAir()
    {
        using var world = World.Create();
        // The top is at 5.25, only 0.25 above the foot, which a figure on the ground can climb.
        // Here the front at z = 1 must stop the figure at 1 - 0.4 = 0.6.
        Block(world, new(0, 5.15f, 3), new(10, 0.2f, 4));
        var mover = Figure(world, new(0, 5, 0));
        world.Step(1f / 60);
        mover.Move(new(0, 0, 2));
        Assert.InRange(mover.Transform.Position.Z, 0.5f, 0.7f);
        Assert.Equal(5, mover.Transform.Position.Y, 3);
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(45, true)]
    [InlineData(46, false)]
    public void AFigureWalksUpGentleSlopesOnly(float angle, bool climbs)
    {
        using var world = World.Create();
        Floor(world);
        // The negative angle raises the far end, so the figure walks uphill. Of the slopes tested,
        // 45 degrees is the steepest that must still be climbable.
        Block(world, new(0, 0, 5), new(10, 0.2f, 20), new(-angle, 0, 0));
        var mover = Figure(world, new(0, 0.1f, -2));
        Walk(world, mover, new(0, 0, 4), 240);
        Assert.Equal(climbs, mover.Transform.Position.Y > 2);
    }

    [Fact]
    public void AFigureSlidesAlongAWallAndStaysInACorner()
    {
        using var world = World.Create();
        Floor(world);
        // The faces of the two walls are at z = 1.5 and x = 4.5. With a radius of 0.4, the figure
        // can get to 1.1 and 4.1, and until it reaches the second wall it must keep its full speed
        // along the first.
        Block(world, new(0, 1, 2), new(20, 4, 1));
        Block(world, new(5, 1, 0), new(1, 4, 20));
        var mover = Figure(world, default);
        Walk(world, mover, new(3, 0, 3), 60);
        Assert.Equal(new Vector2(3, 1.1f), Round(mover.Transform.Position));
        Assert.Equal(3, mover.Velocity.X, 1);
        Walk(world, mover, new(3, 0, 3), 60);
        Assert.Equal(new Vector2(4.1f, 1.1f), Round(mover.Transform.Position));
        // The velocity describes the last move, so an empty move resets it, while the figure still
        // counts as standing.
        mover.Move(default);
        Assert.Equal(Vector3.Zero, mover.Velocity);
        Assert.True(mover.IsGrounded);
    }

    [Fact]
    public void AFigureThatRunsIntoAnObtuseCornerComesToRest()
    {
        using var world = World.Create();
        Floor(world);
        Block(world, new(-4, 1, 4), new(20, 4, 1), new(0, -30, 0));
        Block(world, new(4, 1, 4), new(20, 4, 1), new(0, 30, 0));
        var mover = Figure(world, new(1, 0, 0));
        Walk(world, mover, new(0.5f, 0, 5), 120);
        // Sliding along one wall leads into the other, which could make the figure swing to and
        // fro. Each of these frames is therefore measured on its own, as a comparison after all
        // ten could miss such a swing.
        for (var frame = 0; frame < 10; frame++)
        {
            var stood = mover.Transform.Position;
            Walk(world, mover, new(0.5f, 0, 5), 1);
            Assert.InRange(Vector3.Distance(stood, mover.Transform.Position), 0, 0.001f);
        }
    }

    [Fact]
    public void AFigureInsideAnotherIsPushedOutAndCanAlwaysWalkAway()
    {
        using var world = World.Create();
        Floor(world);
        var enemy = Figure(world, default, "enemy", layer: 15);
        var player = Figure(world, new(0, 0, -3), "player", layer: 14);
        Walk(world, player, new(0, 0, 3), 120);
        Assert.Equal(-0.8f, player.Transform.Position.Z, 1);

        // While the layers ignore each other, 18 frames of 0.05 take the player from -0.8 to about
        // 0.1, into the enemy. Afterwards a walk without speed must push it out again, to the
        // distance of both radii, and sideways rather than upwards.
        Physics.IgnoreLayers(14, 15);
        Walk(world, player, new(0, 0, 3), 18);
        Assert.InRange(player.Transform.Position.Z, 0, 0.2f);
        Physics.IgnoreLayers(14, 15, false);
        Walk(world, player, default, 10);
        Assert.InRange(Vector3.Distance(player.Transform.Position, enemy.Transform.Position), 0.79f, 0.9f);
        Assert.Equal(0, player.Transform.Position.Y, 1);

        player.Transform.Position = new(0.1f, 0, 0);
        // This walk leads across the enemy's centre, the next one straight away from it. The
        // second alone is 1.5 units long, enough for the distance of 1 if nothing holds the
        // player.
        Walk(world, player, new(-3, 0, 0), 60);
        Walk(world, player, new(0, 0, -3), 30);
        Assert.True(Vector3.Distance(player.Transform.Position, enemy.Transform.Position) > 1);
    }

    [Fact]
    public void AFigureIgnoresTheSwordInItsHandAndStandsStillWhileTimeDoes()
    {
        using var world = World.Create();
        Floor(world);
        var mover = Figure(world, default);
        var sword = world.Add("sword", mover.WorldObject);
        // The sword is right in the figure's way, but as a child of the figure it must neither
        // stop it nor slow it down.
        sword.Transform.LocalPosition = new(0, 1, 0.6f);
        sword.Add<BoxCollider>();
        Walk(world, mover, new(0, 0, 3), 60);
        Assert.Equal(3, mover.Transform.Position.Z, 1);
        Assert.Equal(3, mover.Velocity.Z, 1);
        // No move follows, so the velocity itself has to take the clock into account.
        Clock.Scale = 0;
        Assert.Equal(Vector3.Zero, mover.Velocity);
    }

    /// <summary>
    /// Notes the names of the objects that the mover runs into, in order and with repetitions. It
    /// sits on the same object as the mover.
    /// </summary>
    private sealed class Listener : Script
    {
        public readonly List<string> Met = [];

        protected override void WhenMoverHits(MoverHit hit) => Met.Add(hit.Object.Name);
    }

    [Fact]
    public void AMoveReportsWhatItHasHit()
    {
        using var world = World.Create();
        var wall = world.Add("BattleWall");
        wall.Transform.Position = new(0, 0, 2);
        wall.Add<BoxCollider>().Size = new(4, 4, 1);
        var mover = Figure(world, default);
        var listener = mover.WorldObject.Add<Listener>();
        // The wall's face is at 1.5. This move takes the figure's front only from 0.4 to 0.9, the
        // next one would go beyond the wall.
        mover.Move(new(0, 0, 0.5f));
        Assert.Empty(listener.Met);
        mover.Move(new(0, 0, 3));
        Assert.Equal(["BattleWall"], listener.Met);
    }

    /// <summary>The figure would bump its head against the ceiling.</summary>
    [Fact]
    public void AFigureDoesNotTryToClimbAnotherWhoIsInItsWay()
    {
        using var world = World.Create();
        Floor(world);
        Figure(world, new(0, 0, 2), "enemy");
        // The underside is at 2.6 - 0.5 = 2.1. A figure that was lifted to try a step would touch
        // it, and the listener would note the ceiling.
        var ceiling = world.Add("ceiling").Add<BoxCollider>();
        (ceiling.Center, ceiling.Size) = (new(0, 2.6f, 0), new(10, 1, 10));
        var mover = Figure(world, default);
        var listener = mover.WorldObject.Add<Listener>();
        Walk(world, mover, new(0, 0, 3), 60);
        Assert.Contains("enemy", listener.Met);
        Assert.DoesNotContain("ceiling", listener.Met);
    }

    /// <summary>
    /// Leaves out the height and rounds to tenths, so that tiny gaps between figure and wall don't
    /// matter.
    /// </summary>
    private static Vector2 Round(Vector3 v) => new(MathF.Round(v.X, 1), MathF.Round(v.Z, 1));

    [Theory]
    [InlineData(0.01f, true)]
    [InlineData(1, false)]
    public void GroundIsKnownBeforeTheFirstMove(float height, bool isGrounded)
    {
        using var world = World.Create();
        Floor(world);
        // Neither a step nor a move comes first, so the property has to find the ground itself. A
        // gap of 0.01 still counts as standing.
        Assert.Equal(isGrounded, Figure(world, new(0, height, 0)).IsGrounded);
    }

    [Fact]
    public void AFigureThatHangsBetweenLeaningWallsCanJumpOut()
    {
        using var world = World.Create();
        // The walls lean apart towards the top, and there is no floor. The figure gets stuck where
        // the gap becomes too narrow for it, and must count as grounded there although both walls
        // are far steeper than 45 degrees.
        Block(world, new(0, 1, -0.5f), new(10, 4, 0.2f), new(-4, 0, 0));
        Block(world, new(0, 1, 0.5f), new(10, 4, 0.2f), new(4, 0, 0));
        var mover = Figure(world, new(0, 1.5f, 0));
        Walk(world, mover, default, 60);
        Assert.Equal((0.7f, true), (MathF.Round(mover.Transform.Position.Y, 1), mover.IsGrounded));
    }
}
