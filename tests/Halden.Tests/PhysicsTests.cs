/*
 * Checks what rays meet: layers and triggers, lengths, shapes, meshes, and changes made between
 * two rays. The tests build a small world, mostly from boxes made by Block, and compare the hit's
 * name, distance or point with values that follow from the geometry. Most cast without running a
 * step first, so they also require that queries see the current state of the objects. The stored
 * room is the exception in its setup: it goes from a model built in memory through a template file
 * into a second world.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Xunit;

namespace Halden.Tests;

public class PhysicsTests
{
    /// <summary>
    /// The position is the middle of the box, so its faces lie half the size away. A block at Z 3
    /// with size 1 is met at 2.5 from the origin.
    /// </summary>
    private static BoxCollider Block(World world, string name, Vector3 position, Vector3 size, int layer = 0, bool trigger = false)
    {
        var thing = world.Add(name);
        thing.Transform.Position = position;
        thing.Layer = layer;
        var box = thing.Add<BoxCollider>();
        box.Size = size;
        box.IsTrigger = trigger;
        return box;
    }

    /// <summary>
    /// The box is 0.1 thick and centred at -0.05, which puts its upper side at Y 0.
    /// </summary>
    private static BoxCollider Floor(World world) => Block(world, "floor", new(0, -0.05f, 0), new(100, 0.1f, 100));

    [Fact]
    public void ARayFromInsideABoxPassesTriggersAndZonesAndFindsTheFloor()
    {
        using var world = World.Create();
        var floor = Floor(world);
        // Reaches from Y 0.75 to 1.25, so the ray starts inside it and must not report it.
        Block(world, "around the start", new(0, 1, 0), new(0.5f, 0.5f, 0.5f));
        Block(world, "trigger", new(0, 0.5f, 0), new(1, 0.1f, 1), trigger: true);
        Block(world, "zone", new(0, 0.3f, 0), new(1, 0.1f, 1), layer: 2);

        Assert.True(Physics.Cast(new(0, 1, 0), -Vector3.UnitY, out var hit));
        Assert.Equal(("floor", 1f), (hit.Transform.Name, MathF.Round(hit.Distance, 4)));
        Assert.Equal(Vector3.UnitY, hit.Normal);
        Assert.Same(floor, hit.Collider);
        Physics.RaysMeetTriggers = true;
        Assert.True(Physics.Cast(new(0, 1, 0), -Vector3.UnitY, out hit));
        Assert.Equal("trigger", hit.Transform.Name);
    }

    [Theory]
    [InlineData(-1, "near")]              // a mask with all 32 bits still leaves out layer 2
    [InlineData(1 << 2, "zone")]          // any other mask means exactly its own layers
    [InlineData(1 << 5, "far")]
    [InlineData(1 << 7, null)]
    public void AMaskChoosesWhatARayMeets(int mask, string? met)
    {
        using var world = World.Create();
        // The zone stands nearest to the start, so the first case can find "near" only by passing
        // through it.
        Block(world, "zone", new(0, 0, 2), Vector3.One, layer: 2);
        Block(world, "near", new(0, 0, 4), Vector3.One);
        Block(world, "far", new(0, 0, 6), Vector3.One, layer: 5);

        var found = Physics.Cast(default, Vector3.UnitZ, out var hit, mask: mask);
        Assert.Equal(met, found ? hit.Transform.Name : null);
    }

    /// <summary>
    /// The expected top is half the height times the scale. In the last case the height of 0.2 is
    /// less than the width of 1, so the shape becomes a ball with its top at 0.5.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 1)]
    [InlineData(2, 1.5f, 1.5f)]
    [InlineData(0.2f, 1, 0.5f)]           // a capsule is never lower than it is wide
    public void TheHeightOfACapsuleIncludesItsRoundEnds(float height, float scale, float top)
    {
        using var world = World.Create();
        var capsule = world.Add().Add<CapsuleCollider>();
        capsule.Height = height;
        capsule.Transform.LocalScale = new(1, scale, 1);
        Assert.True(Physics.Cast(new(0, 5, 0), -Vector3.UnitY, out var hit));
        Assert.Equal(top, hit.Point.Y, 0.001f);
    }

    [Fact]
    public void ARayWithALengthMeetsWhatLiesExactlyAtItsEndAndNothingBeyond()
    {
        using var world = World.Create();
        // Its front is at Z 4, that of the far block at 7.5. A length of 7 therefore reaches only
        // the first, and 4 just touches it.
        Block(world, "near", new(0, 0, 4.5f), Vector3.One);
        Block(world, "far", new(0, 0, 8), Vector3.One);
        Block(world, "behind", new(0, 0, -8), Vector3.One);

        Assert.Equal(["near", "far"], Physics.CastAll(default, Vector3.UnitZ).Select(hit => hit.Transform.Name));
        Assert.Equal(["near"], Physics.CastAll(default, Vector3.UnitZ, 7).Select(hit => hit.Transform.Name));
        Assert.True(Physics.Cast(default, Vector3.UnitZ, out _, 4));
        Assert.False(Physics.Cast(default, Vector3.UnitZ, out _, 3.99f));
        // CastLine takes an end point instead of a direction and a length.
        Assert.False(Physics.CastLine(default, new(0, 0, 3.9f), out _));
    }

    [Fact]
    public void RaysNoticeEveryChangeOfAnObjectAtOnce()
    {
        using var world = World.Create();
        var parent = world.Add("parent");
        var box = Block(world, "box", new(0, 0, 3), Vector3.One);
        // Gives the distance to the box, or -1 for a miss. No step runs between the calls, so each
        // change must reach the rays without one.
        float Look() => Physics.Cast(default, Vector3.UnitZ, out var hit) ? MathF.Round(hit.Distance, 3) : -1;

        Assert.Equal(2.5f, Look());
        box.Transform.Position = new(0, 0, 10);
        Assert.Equal(9.5f, Look());
        // The half size grows to 1, so the front moves from 9.5 to 9.
        box.Transform.LocalScale = new(2, 2, 2);
        Assert.Equal(9f, Look());
        box.Transform.Parent = parent.Transform;
        // The box keeps its 10 from the parent and moves to 15. With a half size of 1 its front is
        // at 14.
        parent.Transform.Position = new(0, 0, 5);
        Assert.Equal(14f, Look());
        // The centre is scaled with the object: an offset of 1 at scale 2 moves the front by 2.
        box.Center = new(0, 0, 1);
        Assert.Equal(16f, Look());
        parent.Active = false;
        Assert.Equal(-1, Look());
        parent.Active = true;
        Assert.Equal(16f, Look());
        EngineObject.Destroy(box);
        Assert.Equal(-1, Look());
    }

    [Fact]
    public void AHitOnAPartOfABodyNamesTheBodysObject()
    {
        using var world = World.Create();
        var hero = world.Add("hero");
        var arm = Block(world, "arm", new(0, 0, 3), Vector3.One);
        arm.Transform.Parent = hero.Transform;
        hero.Add<Body>().IsKinematic = true;

        Assert.True(Physics.Cast(default, Vector3.UnitZ, out var hit));
        Assert.Equal(("hero", 2.5f), (hit.Transform.Name, MathF.Round(hit.Distance, 3)));
        hero.Transform.Position = new(0, 0, 2);
        Assert.True(Physics.Cast(default, Vector3.UnitZ, out hit));
        Assert.Equal(4.5f, hit.Distance, 3);
        // Only the body goes, not the hero. The arm's collider then belongs to no body, and the
        // hit names the arm itself.
        EngineObject.Destroy(hero.Get<Body>());
        Assert.True(Physics.Cast(default, Vector3.UnitZ, out hit));
        Assert.Equal("arm", hit.Transform.Name);
    }

    [Fact]
    public void ARayAgainstASingleColliderHitsEvenATriggerOnAnyLayer()
    {
        using var world = World.Create();
        // A trigger on layer 2 is skipped by Physics.Cast with its default settings, but Meets
        // asks this one collider directly. Its top is at Y 2, 3 below the start, so a length of 10
        // reaches it and 2 doesn't.
        var zone = Block(world, "zone", new(0, 1, 0), new(2, 2, 2), layer: 2, trigger: true);
        Assert.True(zone.Meets(new Ray(new(0.5f, 5, 0.5f), -Vector3.UnitY), out var hit, 10));
        Assert.True(Near.Equal(new Vector3(0.5f, 2, 0.5f), hit.Point));
        Assert.False(zone.Meets(new Ray(new(0.5f, 5, 0.5f), -Vector3.UnitY), out _, 2));
        Assert.Equal(new Box(new(-1, 0, -1), new(1, 2, 1)), zone.Bounds);
    }

    [Fact]
    public void RaysHitAMeshOnlyFromItsFrontAndPassThroughItsHoles()
    {
        using var world = World.Create();
        var mesh = new Mesh
        {
            // A square and a triangle on the ground, with a gap between them. Seen from above, the
            // corners of each triangle are listed clockwise.
            Positions = [new(0, 0, 0), new(0, 0, 2), new(2, 0, 0), new(4, 0, 0), new(4, 0, 2), new(6, 0, 0), new(2, 0, 2)],
            Indices = [0, 1, 2, 1, 6, 2, 3, 4, 5],
        };
        var ground = world.Add("ground").Add<MeshCollider>();
        ground.Mesh = mesh;

        Assert.True(Physics.Cast(new(0.5f, 1, 0.5f), -Vector3.UnitY, out var hit));
        Assert.Equal((1f, Vector3.UnitY), (hit.Distance, hit.Normal));
        Assert.True(Physics.Cast(new(1, 1, 1), -Vector3.UnitY, out _));    // on the common edge of two triangles
        Assert.False(Physics.Cast(new(3, 1, 0.5f), -Vector3.UnitY, out _));
        Assert.False(Physics.Cast(new(0.5f, -1, 0.5f), Vector3.UnitY, out _));
        // A negative scale reverses the order of the corners as seen from above. The front must
        // still face up, or mirrored objects would let rays through.
        ground.Transform.LocalScale = new(-1, 1, 1);
        Assert.True(Physics.Cast(new(-0.5f, 1, 0.5f), -Vector3.UnitY, out hit));
        Assert.Equal(Vector3.UnitY, hit.Normal);
    }

    /// <summary>Returns a model of a floor whose two halves have different materials. The floor's child is a hatch above both.</summary>
    private static byte[] FloorWithHatch()
    {
        // Two triangles of three corners each, 18 floats or 72 bytes. Each half gets 36 bytes and
        // becomes a primitive of its own.
        var corners = Convert.ToBase64String(MemoryMarshal.AsBytes<float>([0, 0, 0, 0, 0, 4, 4, 0, 0, 4, 0, 4, 4, 0, 0, 0, 0, 4]));
        var json = $$"""
            { "asset": { "version": "2.0" }, "scene": 0, "scenes": [{ "nodes": [0] }],
              "nodes": [{ "name": "floor", "mesh": 0, "children": [1] }, { "name": "hatch", "mesh": 0, "translation": [0, 1, 0] }],
              "buffers": [{ "byteLength": 72, "uri": "data:application/octet-stream;base64,{{corners}}" }],
              "bufferViews": [{ "buffer": 0, "byteLength": 36 }, { "buffer": 0, "byteOffset": 36, "byteLength": 36 }],
              "accessors": [{ "bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3" }, { "bufferView": 1, "componentType": 5126, "count": 3, "type": "VEC3" }],
              "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0 } }, { "attributes": { "POSITION": 1 } }] }] }
            """;
        // A chunk in a binary glTF file must have a length divisible by 4, and JSON is filled up
        // with spaces. The text is plain ASCII, so characters and bytes count the same.
        var text = Encoding.UTF8.GetBytes(json.PadRight((json.Length + 3) / 4 * 4));
        // The total length includes 12 bytes of file header and 8 of chunk header, hence the 20.
        return [.. "glTF"u8, 2, 0, 0, 0, .. BitConverter.GetBytes(text.Length + 20), .. BitConverter.GetBytes(text.Length), .. "JSON"u8, .. text];
    }

    [Fact]
    public void AStoredRoomIsAsSolidAsItsModelLooksAndOpenWhereAPartHasGone()
    {
        using var files = new ContentFiles().With("floor.glb", FloorWithHatch());
        // The tool's world is closed before the next one opens, so the room below has to come from
        // the stored template.
        using (var tool = files.Open(editor: true))
        {
            var room = tool.Copy(Assets.Load<WorldObject>("floor.glb")!);
            foreach (var part in room.AllInChildren<MeshRenderer>())
                part.WorldObject.Add<MeshCollider>();
            Assets.Store(room, "room.template");
        }
        using var world = files.Open();
        var loaded = world.Copy(Assets.Load<WorldObject>("room.template")!);
        Assert.Equal([1, 1], Heights());
        // The last mesh collider is the hatch's. Without it the rays must fall through to the
        // floor at Y 0 on both halves; -1 would mean a hole.
        EngineObject.Destroy(loaded.AllInChildren<MeshCollider>()[^1].WorldObject);
        Assert.Equal([0, 0], Heights());
        Assert.Empty(EngineLog.Lines);

        // One place lies over each half of the floor. X is negative although the model's corners
        // are positive, because loading mirrors that axis.
        static float[] Heights() => Array.ConvertAll((Vector3[])[new(-1, 5, 1), new(-3, 5, 3)],
            place => Physics.Cast(place, -Vector3.UnitY, out var hit) ? hit.Point.Y : -1);
    }

    [Fact]
    public void AMeshColliderFollowsTheMeshesThatItsObjectGetsLater()
    {
        using var world = World.Create();
        var wall = world.Add("wall");
        // The collider gets no mesh of its own and comes before the renderer, so it has to pick up
        // what the renderer shows later, including null for nothing.
        wall.Add<MeshCollider>();
        var renderer = wall.Add<MeshRenderer>();
        foreach (var mesh in new[] { Shapes.Box(), null, Shapes.Ball() })
        {
            renderer.Mesh = mesh;
            Assert.Equal(mesh != null, Physics.Cast(new(0, 5, 0), -Vector3.UnitY, out _));
        }
    }

    [Theory]
    [InlineData(2, true)]         // exactly on the upper side
    [InlineData(2.0001f, true)]
    [InlineData(1.9f, false)]     // inside
    public void ARayThatStartsOnASurfaceMeetsIt(float height, bool isMet)
    {
        using var world = World.Create();
        var block = Block(world, "block", new(0, 1, 0), new(2, 2, 2));
        // Cast, Meets and CastAll must agree about a start on or near the surface at Y 2.
        Assert.Equal(isMet, Physics.Cast(new(0, height, 0), -Vector3.UnitY, out var hit));
        Assert.Equal(isMet, block.Meets(new Ray(new(0, height, 0), -Vector3.UnitY), out _));
        Assert.Equal(isMet ? 1 : 0, Physics.CastAll(new(0, height, 0), -Vector3.UnitY).Count);
        if (isMet)
            Assert.Equal(2, hit.Point.Y, 3);
        // A ray that leads away from the surface where it starts doesn't hit it.
        Assert.False(Physics.Cast(new(0, height, 0), Vector3.UnitY, out _));
    }
}
