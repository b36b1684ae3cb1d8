/*
 * Checks bodies in 3D, and in two tests also in 2D, by stepping a world and comparing positions
 * and speeds with simple mechanics. Crate and Floor build the scene, and Steps runs it in steps of
 * 0.02 seconds, so 50 steps are one second. Results are compared with a tolerance where the
 * simulation may differ a little, and exactly where nothing may move. Several tests change a
 * transform or a setting between steps, which the simulation has to take over.
 */
using System;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class BodyTests
{
    /// <summary>
    /// Gravity is off unless asked for, so a test of forces sees nothing but its own push. The box
    /// keeps its default size of 1, which is why a crate at rest on the floor is at y = 0.5.
    /// </summary>
    private static Body Crate(World world, Vector3 position = default, float mass = 2, bool gravity = false)
    {
        var thing = world.Add("crate");
        thing.Transform.Position = position;
        thing.Add<BoxCollider>();
        var body = thing.Add<Body>();
        (body.Mass, body.UseGravity) = (mass, gravity);
        return body;
    }

    /// <summary>
    /// The top lies at −0.05 + 0.1 / 2 = 0, so heights above the floor can be read directly from y.
    /// </summary>
    private static void Floor(World world)
    {
        var floor = world.Add("floor");
        floor.Transform.Position = new(0, -0.05f, 0);
        floor.Add<BoxCollider>().Size = new(50, 0.1f, 50);
    }

    /// <summary>
    /// The action runs before each step, since a lasting force has to be added anew for every one.
    /// </summary>
    private static void Steps(World world, int count, Action? before = null)
    {
        for (var i = 0; i < count; i++)
        {
            before?.Invoke();
            world.Step(0.02f);
        }
    }

    [Theory]
    [InlineData(ForceMode.Force, 50, 5)]             // a force of 10 for one second on a mass of 2
    [InlineData(ForceMode.Acceleration, 50, 10)]
    [InlineData(ForceMode.Impulse, 1, 5)]
    [InlineData(ForceMode.VelocityChange, 1, 10)]
    public void TheEffectOfAForceDependsOnItsMode(ForceMode mode, int steps, float speed)
    {
        using var world = World.Create();
        var body = Crate(world);
        // Turns the local z axis to the world's x axis, so a force that ignored the rotation would
        // show up in Z.
        body.Transform.EulerAngles = new(0, 90, 0);
        // An impulse of 10 gives a mass of 2 a speed of 5 in a single step. Acceleration and
        // VelocityChange leave the mass out and give 10.
        Steps(world, steps, () => body.AddLocalForce(new(0, 0, 10), mode));
        Assert.Equal(speed, body.Velocity.X, 1);
        Assert.Equal(0, body.Velocity.Z, 2);
    }

    [Fact]
    public void AForceAtAPointTurnsTheBodyUnlessItsRotationIsFrozen()
    {
        using var world = World.Create();
        var (free, frozen) = (Crate(world), Crate(world, new(5, 0, 0)));
        frozen.FreezeRotation = true;
        // Both crates are pushed 0.5 to the right of their own middle. They must gain the same
        // speed along z: freezing takes away the turn, not the push.
        free.AddForceAt(new(0, 0, 2), new(0.5f, 0, 0), ForceMode.Impulse);
        frozen.AddForceAt(new(0, 0, 2), new(5.5f, 0, 0), ForceMode.Impulse);
        Steps(world, 10);
        // A push along z at the right side turns the body from x towards z, which is a negative angle about y.
        Assert.InRange(free.Transform.EulerAngles.Y, 300, 355);
        Assert.Equal(Vector3.Zero, frozen.Transform.EulerAngles);
        Assert.Equal(free.Velocity.Z, frozen.Velocity.Z, 3);

        var spun = Crate(world, new(-5, 0, 0));
        spun.AddTorque(new(0, 1, 0), ForceMode.Impulse);
        Steps(world, 10);
        Assert.InRange(spun.Transform.EulerAngles.Y, 5, 60);
    }

    [Fact]
    public void AnExplosionPushesNearBodiesAwayAndLiftsThem()
    {
        using var world = World.Create();
        // At distances of 2, 7 and 20 and with a radius of 10, the first crate must become faster
        // than the second, and the third must not move. All are level with the blast, so the lift
        // comes from the upwards argument.
        var (near, far, beyond) = (Crate(world, new(2, 0, 0)), Crate(world, new(-7, 0, 0)), Crate(world, new(20, 0, 0)));
        foreach (var body in new[] { near, far, beyond })
            body.AddExplosion(1000, default, 10, upwards: 1);
        Steps(world, 1);
        Assert.True(near.Velocity.X > -far.Velocity.X && far.Velocity.X < -0.5f);
        Assert.True(near.Velocity.Y > 1);
        Assert.Equal(Vector3.Zero, beyond.Velocity);
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(-0.3f, false)]
    public void AnExplosionBesideTheMiddleTurnsABodyUnlessItStartsInsideIt(float height, bool turns)
    {
        using var world = World.Create();
        var body = Crate(world, default);
        // The crate reaches down to −0.5. From −1 the blast meets it from outside, 0.4 beside its
        // middle, and turns it; from −0.3 it starts inside, and the crate must rise without
        // turning.
        body.AddExplosion(1000, new(0.4f, height, 0), 10);
        Steps(world, 5);
        Assert.Equal((true, turns), (body.Velocity.Y > 1, Maths.Angle(body.Transform.Up, Vector3.UnitY) > 1));
    }

    [Fact]
    public void AFastBodyDoesNotFallThroughAThinFloorAndCanBeMovedByCode()
    {
        using var world = World.Create();
        Floor(world);
        var body = Crate(world, new(0, 60, 0), gravity: true);
        body.FreezeRotation = true;
        // After falling 59.5 the crate does about 34 per second, or 0.7 per step, far more than
        // the floor's thickness of 0.1. Looking for overlaps just at the end of each step could
        // miss the floor.
        Steps(world, 400);
        Assert.Equal(0.5f, body.Transform.Position.Y, 1);

        // The crate has come to rest, so the new position must also wake it. It then falls from a
        // speed of zero: about 1.3 in 26 steps, down to 18.7.
        body.Transform.Position = new(3, 20, 0);
        Steps(world, 1);
        Assert.Equal(20, body.Transform.Position.Y, 1);
        Steps(world, 25);
        Assert.InRange(body.Transform.Position.Y, 18, 19.2f);
    }

    [Theory]
    [InlineData("destroyed")]
    [InlineData("moved")]
    [InlineData("ignored")]
    [InlineData("trigger")]
    public void ASleepingBodyFallsWhenItsGroundNoLongerHoldsIt(string gone)
    {
        using var world = World.Create();
        Floor(world);
        var floor = world.Find("floor")!;
        var body = Crate(world, new(0, 0.5f, 0), gravity: true);
        // The floor stays in layer 0, so ignoring the pair 0 and 5 separates the two.
        body.WorldObject.Layer = 5;
        // Six seconds let the crate fall asleep. Each change below must wake it, or it would hang
        // in the air.
        Steps(world, 300);
        if (gone == "destroyed")
            EngineObject.Destroy(floor);
        else if (gone == "moved")
            floor.Transform.Position = new(100, 0, 0);
        else if (gone == "ignored")
            Physics.IgnoreLayers(0, 5);
        else
            floor.Get<Collider>()!.IsTrigger = true;
        // Free fall covers almost 5 in this second, so −2 is passed with room to spare.
        Steps(world, 50);
        Assert.True(body.Transform.Position.Y < -2);
    }

    [Fact]
    public void AKinematicBodyFollowsItsTransformAndCarriesOtherBodies()
    {
        using var world = World.Create();
        var lift = Crate(world, gravity: true);
        lift.IsKinematic = true;
        var load = Crate(world, new(0, 1.2f, 0), gravity: true);
        // Raises the lift by 100 × 0.01 = 1. The load first drops by 0.2 onto it, then rides along
        // and ends near 2.
        Steps(world, 100, () => lift.Transform.Position += new Vector3(0, 0.01f, 0));
        Assert.Equal(1, lift.Transform.Position.Y, 3);
        Assert.InRange(load.Transform.Position.Y, 1.9f, 2.01f);
        // A kinematic body takes its place from its transform, so even an impulse must leave it at
        // 0.
        lift.AddForce(new(100, 0, 0), ForceMode.Impulse);
        Steps(world, 5);
        Assert.Equal(0, lift.Transform.Position.X);
    }

    [Fact]
    public void CollidersOfChildrenMoveWithTheirBody()
    {
        using var world = World.Create();
        Floor(world);
        var hammer = world.Add("hammer");
        hammer.Transform.Position = new(0, 3, 0);
        var head = world.Add("head", hammer);
        head.Transform.LocalPosition = new(0, 0, 1);
        head.Add<BoxCollider>();
        hammer.Add<BoxCollider>().Size = new(0.2f, 0.2f, 2);
        hammer.Add<Body>();
        Steps(world, 200);
        Assert.InRange(head.Transform.Position.Y, 0.45f, 0.7f);
        Assert.InRange(hammer.Transform.Position.Y, 0.05f, 0.6f);
        Assert.Equal(new Vector3(0, 0, 1), head.Transform.LocalPosition);
        // The ray meets the head's collider, but the hit's transform is that of the object with
        // the body, not of the child.
        Assert.True(Physics.Cast(head.Transform.Position + new Vector3(0, 5, 0), -Vector3.UnitY, out var hit));
        Assert.Same(hammer, hit.Transform.WorldObject);
    }

    [Fact]
    public void AnInvalidPositionIsLoggedAndDoesNotStopTheWorld()
    {
        using var world = World.Create();
        Floor(world);
        var crate = Crate(world, new(0, 3, 0), gravity: true);
        var lost = world.Add("lost");
        // NaN and infinity spread to whatever is computed with them, so such an object must not
        // disturb the others, and it must take part again once its position is valid.
        lost.Transform.Position = new(float.NaN, 0, 0);
        var found = lost.Add<SphereCollider>();
        Steps(world, 5);
        crate.Transform.Position = new(0, float.PositiveInfinity, 0);
        Steps(world, 5);
        // Five steps with the bad position give one line, not five.
        Assert.Single(EngineLog.Lines, line => line.Text.Contains("\"crate\""));
        crate.Transform.Position = new(0, 5, 0);
        found.Transform.Position = new(0, 9, 0);
        Steps(world, 1);
        Assert.True(Physics.Cast(new(0, 10, 0), -Vector3.UnitY, out var hit));
        Assert.Same(found, hit.Collider);
        Assert.Equal(5, crate.Transform.Position.Y, 1);
    }

    [Fact]
    public void ACalmSceneAllocatesNothing()
    {
        using var world = World.Create();
        Floor(world);
        var crate = Crate(world, new(0, 0.5f, 0), gravity: true);
        var zone = world.Add("zone").Add<SphereCollider>();
        zone.IsTrigger = true;
        var mover = world.Add("mover").Add<CharacterMover>();
        mover.Center = new(0, 1, 0);
        mover.Transform.Position = new(0, 0, 1);
        var fighter = world.Add("fighter");
        fighter.Add<Body>().IsKinematic = true;
        var sword = world.Add("sword", fighter);
        sword.Add<BoxCollider>().IsTrigger = true;
        // Declared outside the repeated action, so the sword swings on from where the last round
        // ended.
        var swing = 0;
        Assert.Equal(0, Allocated.ByRepeating(() =>
        {
            for (var i = 0; i < 500; i++)
            {
                fighter.Transform.Position = new(5, 1, 0);
                sword.Transform.LocalPosition = new(MathF.Sin(swing++ * 0.1f), 0, 1);
                mover.Move(new(0, -0.1f, 0));
                Physics.Cast(new(0, 5, 0), -Vector3.UnitY, out _);
                world.Step(0.02f);
            }
        }));
        Assert.InRange(crate.Transform.Position.Y, 0.4f, 0.6f);
        // The trigger must still have followed the sword to its last place; saving memory by
        // leaving out that update would fail here.
        Assert.Equal(sword.Transform.Position.X, sword.Get<Collider>()!.Bounds.Center.X, 3);
    }

    /// <summary>
    /// Records the farthest x that a script sees during physics steps, for comparison with the x
    /// shown after a frame.
    /// </summary>
    private sealed class StepWatch : Script
    {
        public float Farthest;

        protected override void EveryPhysicsStep() => Farthest = MathF.Max(Farthest, Transform.Position.X);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(1)]
    public void BodiesMoveEvenlyInEveryFrame(float timeScale)
    {
        using var world = World.Create();
        var body = Crate(world);
        var watch = body.WorldObject.Add<StepWatch>();
        world.Step(0.02f);
        Clock.Scale = timeScale;
        body.Velocity = new(3, 0, 0);
        var last = 0f;
        for (var i = 0; i < 60; i++)
        {
            // A frame of 1/60 is shorter than a physics step of 0.02, and at a scale of 0.1 a step
            // is due once in 12 frames. The crate must still move by 3 × scale / 60 in each frame,
            // 0.05 at full speed, instead of resting and jumping.
            world.Step(1 / 60f);
            // The object is shown up to one physics step late, so it doesn't move yet in the first frames.
            if (i > 20)
                Assert.Equal(3 * timeScale / 60, body.Transform.Position.X - last, 3e-3f * timeScale);
            last = body.Transform.Position.X;
        }
        Assert.Equal(3 * timeScale, last, 0.05f);
        // One physics step covers 3 × 0.02 = 0.06, so what scripts saw may lag behind the shown
        // place by about a step, but not run ahead of it.
        Assert.InRange(watch.Farthest, last - 0.07f, last);

        body.Transform.Position = new(10, 0, 0);
        Assert.Equal(10, body.Transform.Position.X);
        // A frame that takes no time must not bring back a place between two steps from before the
        // move.
        world.Step(0);
        Assert.Equal(10, body.Transform.Position.X);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABodyThatWasKinematicStaysWhereItWasPut(bool flat)
    {
        using var world = World.Create();
        var thing = world.Add("bread");
        ColliderBase collider = flat ? thing.Add<CircleCollider2D>() : thing.Add<SphereCollider>();
        BodyBase body = flat ? thing.Add<Body2D>() : thing.Add<Body>();
        Steps(world, 25);
        Assert.True(thing.Transform.Position.Y < -0.5f);

        body.IsKinematic = true;
        thing.Transform.Position = new(0, 5, 0);
        Steps(world, 25);
        Assert.Equal(5, collider.Bounds.Center.Y, 2);
        Assert.True(flat ? Physics2D.Cast(new(-3, 5, 0), Vector3.UnitX, out _) : Physics.Cast(new Vector3(-3, 5, 0), Vector3.UnitX, out _));

        (body.UseGravity, body.IsKinematic) = (false, false);
        Steps(world, 5);
        Assert.Equal(5, thing.Transform.Position.Y, 2);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABodyThatBecomesKinematicStopsWhereItIsSeen(bool flat)
    {
        using var world = World.Create();
        var thing = world.Add("arrow");
        ColliderBase collider = flat ? thing.Add<CircleCollider2D>() : thing.Add<SphereCollider>();
        BodyBase body = flat ? thing.Add<Body2D>() : thing.Add<Body>();
        // 62 frames of 1/60 make about 51.7 physics steps, so the object is shown between two of
        // them.
        for (var i = 0; i < 62; i++)
            world.Step(1 / 60f);
        // At a fall of about 10 per second, two steps lie 0.2 apart. The body must stop where it
        // is shown and take its collider there, without waiting for another step.
        body.IsKinematic = true;
        var seen = thing.Transform.Position.Y;
        Assert.Equal(seen, collider.Bounds.Center.Y, 3);
        (body.UseGravity, body.IsKinematic) = (false, false);
        Steps(world, 5);
        Assert.Equal(seen, thing.Transform.Position.Y, 3);
    }
}
