/*
 * Tests the flat physics: rays, overlaps, contacts and forces in the XY plane. Block places a box
 * collider at a point in space, and the tests then either query the colliders directly, which
 * needs no step, or let bodies move with Pass and Step while an Ear records the contacts. Z is
 * left out of collisions, but it survives in the transforms and orders the hits of a ray that goes
 * straight through the plane.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class FlatPhysicsTests
{
    private sealed class Ear : Script
    {
        public readonly List<string> Heard = [];

        /// <summary>
        /// Gives lines such as "Enter floor True", where the last word tells that the contact is a
        /// flat one.
        /// </summary>
        protected override void WhenInContact(Contact contact) => Heard.Add($"{contact.Phase} {contact.OtherObject.Name} {contact.Is2D}");
    }

    private static BoxCollider2D Block(World world, string name, Vector3 position, Vector2 size, int layer = 0, bool trigger = false)
    {
        var thing = world.Add(name);
        thing.Transform.Position = position;
        thing.Layer = layer;
        var box = thing.Add<BoxCollider2D>();
        (box.Size, box.IsTrigger) = (size, trigger);
        return box;
    }

    [Fact]
    public void FlatRaysIgnoreZAndFollowTheRulesOfOrdinaryOnes()
    {
        using var world = World.Create();
        Block(world, "start", new(0, 0, 3), Vector2.One);
        Block(world, "zone", new(2, 0, 0), Vector2.One, layer: 2);
        Block(world, "trigger", new(3.5f, 0, 0), Vector2.One, trigger: true);
        Block(world, "near", new(6, 0, 50), new(2, 2));
        var far = world.Add("far").Add<CircleCollider2D>();
        far.Transform.Position = new(10, 0, 0);

        // The ray begins inside "start", and "zone" and "trigger" are passed over because of layer
        // 2 and IsTrigger. The box at 6 is 2 wide, so it is hit at 5, and the circle at 10 at 9.5.
        // The Z of the direction doesn't lengthen these distances.
        Assert.Equal([("near", 5f), ("far", 9.5f)], Physics2D.CastAll(new(0, 0, -10), new(1, 0, 5)).Select(hit => (hit.Transform.Name, hit.Distance)));
        Assert.True(Physics2D.Cast(new(0, 0, -10), Vector3.UnitX, out var hit, 5));
        Assert.Equal((new Vector3(5, 0, 0), -Vector3.UnitX), (hit.Point, hit.Normal));
        Assert.False(Physics2D.Cast(default, Vector3.UnitX, out _, 4.9f));
        Assert.False(Physics.Cast(default, Vector3.UnitX, out _));
        // The query sees the new place without a step in between: 4 less the radius of 0.5 is 3.5.
        far.Transform.Position = new(0, 4, 0);
        Assert.True(far.Meets(new Ray(default, Vector3.UnitY), out hit));
        Assert.Equal(3.5f, hit.Distance, 3);
    }

    [Fact]
    public void ARotatedBoxKnowsThePointsInsideItAndItsBounds()
    {
        using var world = World.Create();
        var box = Block(world, "zone", new(3, 0, 0), new(2, 1));
        Assert.True(box.Overlaps(new(3.9f, 0)));
        // Upright, the box reaches from 2.5 to 3.5 on X and from -1 to 1 on Y, so the two test
        // points change roles.
        box.Transform.EulerAngles = new(0, 0, 90);
        Assert.False(box.Overlaps(new(3.9f, 0)));
        Assert.True(box.Overlaps(new(3, 0.9f)));
        Assert.Equal(1, box.Bounds.Size.X, 1);
        Assert.Equal(2, box.Bounds.Size.Y, 1);
        box.Enabled = false;
        Assert.False(box.Overlaps(new(3, 0.9f)));
    }

    [Fact]
    public void ABodyFallsRestsReportsItsContactsAndCanBePushed()
    {
        using var world = World.Create();
        Block(world, "floor", new(0, -0.5f, 0), new(50, 1));
        var zone = Block(world, "zone", new(0, 0.5f, 0), new(1, 1), trigger: true).WorldObject.Add<Ear>();
        var crate = Block(world, "crate", new(0, 3, 7), Vector2.One);
        var body = crate.WorldObject.Add<Body2D>();
        var ear = crate.WorldObject.Add<Ear>();
        world.Pass(4);

        Assert.Equal(0.5f, crate.Transform.Position.Y, 1);
        Assert.Equal(7, crate.Transform.Position.Z);
        // The zone's top is at 1 and the floor's at 0, so the falling crate enters the zone first.
        // It comes to rest at 0.5, half its height, with its Z of 7 unchanged.
        Assert.Equal(["Enter zone True", "Enter floor True"], ear.Heard.Where(line => !line.StartsWith("Stay")));
        Assert.Equal("Stay floor True", ear.Heard[^1]);
        Assert.Equal("Stay crate True", zone.Heard[^1]);

        crate.WorldObject.Layer = 5;
        // Ignored layers hold for flat bodies too. The crate drops through the floor on layer 0,
        // about 4.9 m in a second, from 0.5 to about -4.4.
        Physics.IgnoreLayers(0, 5);
        world.Pass(1);
        Assert.InRange(crate.Transform.Position.Y, -6, -3);
        Assert.Contains("Exit floor True", ear.Heard);

        body.UseGravity = false;
        body.Velocity = default;
        body.Mass = 2;
        crate.Transform.Position = new(0, 10, 7);
        for (var i = 0; i < 50; i++)
        {
            // The force is given anew for each step. 10 on a mass of 2 for 50 steps of 0.02 s
            // makes a speed of 10 / 2 * 1 = 5.
            body.AddForce(new(10, 0));
            world.Step(0.02f);
        }
        Assert.Equal(5, body.Velocity.X, 1);
        // Pushing upwards to the right of the centre turns the crate anticlockwise, which is a
        // positive angle.
        body.AddForceAt(new(0, 100), new Vector2(crate.Transform.Position.X + 0.5f, 10));
        world.Step(0.1f);
        Assert.InRange(crate.Transform.EulerAngles.Z, 1, 180);
    }

    [Fact]
    public void AClickStraightThroughThePlaneHitsAllObjectsBehindThePoint()
    {
        using var world = World.Create();
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Orthographic, camera.Transform.Position) = (true, new(0, 0, -10));
        Block(world, "far", new(2, 1, 5), Vector2.One);
        Block(world, "near", new(2, 1, 1), Vector2.One);
        Block(world, "beside", new(4, 1, 0), Vector2.One);
        Block(world, "behind the eye", new(2, 1, -20), Vector2.One);
        Block(world, "trigger", new(2, 1, 0), Vector2.One, trigger: true);

        // The point is off the blocks' centres but within their half size of 0.5, while "beside"
        // begins at 3.5 on X.
        var pixel = camera.WorldToScreen(new(2.2f, 1.2f, 0));
        var ray = camera.ScreenPointToRay(new(pixel.X, pixel.Y));

        // The ray has no direction within the plane, so Z decides: nearer blocks come first, and
        // what lies behind the ray's start is left out. With a limit of 5, a ray from about -10
        // doesn't get as far as the block at 1.
        Assert.Equal(["near", "far"], Physics2D.CastAll(ray.Origin, ray.Direction).Select(hit => hit.Transform.Name));
        Assert.Empty(Physics2D.CastAll(ray.Origin, ray.Direction, 5));
    }
}
