/*
 * Runs the drawing side of the engine without a window: cameras, renderers, levels of detail,
 * trails, particles, brush strokes, camera rigs and the mesh simplifier. A typical test creates a
 * world, adds objects, advances time with Step or Pass and then reads world.Drawing.Views, where
 * the drawn cameras leave their position, meshes and quads. A view shows the state of the latest
 * step, so a change to an object has to be followed by a step before it can be asserted there. The
 * simplifier tests need no world and compare the resulting mesh with its source.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Xunit;

namespace Halden.Tests;

public class DrawingTests
{
    /// <summary>
    /// With the default place and no rotation, the camera stands at the origin and looks along +Z.
    /// So a box at z = 5 is in view and one at z = -90 is not.
    /// </summary>
    private static Camera AddCamera(World world, Vector3 at = default)
    {
        var thing = world.Add("Camera");
        thing.Tag = "MainCamera";
        thing.Transform.Position = at;
        return thing.Add<Camera>();
    }

    private static MeshRenderer AddBox(World world, Vector3 at)
    {
        var box = world.Add("Box");
        box.Transform.Position = at;
        var renderer = box.Add<MeshRenderer>();
        renderer.Mesh = Shapes.Box();
        return renderer;
    }

    /// <summary>
    /// Compares by distance, so the errors of the three axes count together. For screen points, X
    /// and Y are pixels and Z is the depth, and the same 0.01 applies to them.
    /// </summary>
    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"expected {expected}, was {actual}");

    /// <summary>Attached to a camera: moves it to another place while a frame is drawn, and back afterwards.</summary>
    private sealed class Evader : Script
    {
        /// <summary>
        /// Holds the usual place between BeforeCulling and AfterDrawing. It must be read before the
        /// position is overwritten, or the way back is lost.
        /// </summary>
        private Vector3 free;
        public Vector3 SeenByTick;

        protected override void EveryFrame() => SeenByTick = Transform.Position;

        protected override void BeforeCulling()
        {
            free = Transform.Position;
            Transform.Position = new(0, 0, -4);
        }

        protected override void AfterDrawing() => Transform.Position = free;
    }

    [Fact]
    public void ACameraCanBeMovedJustWhileItsFrameIsDrawn()
    {
        using var world = World.Create();
        var camera = AddCamera(world, new(0, 0, -10));
        var evader = camera.WorldObject.Add<Evader>();

        // Two steps are needed. In the second, EveryFrame reads the place that AfterDrawing of the
        // first frame has left, so SeenByTick would be -4 on Z if the camera had not been put
        // back.
        world.Step(0.02f);
        world.Step(0.02f);

        AssertNear(new(0, 0, -4), world.Drawing.Views[0].Position);
        AssertNear(new(0, 0, -10), evader.SeenByTick);
        // A click must hit what the player sees. So its ray begins where the image was drawn from, not at the camera's usual place.
        AssertNear(new(0, 0, -4 + camera.NearPlane), camera.ScreenPointToRay(new(960, 540)).Origin);
    }

    [Fact]
    public void ScreenAndWorldPointsCanBeConvertedBothWays()
    {
        using var world = World.Create();
        var camera = AddCamera(world, new(3, 2, 1));
        camera.Transform.EulerAngles = new(10, 90, 0);
        // Five units straight ahead must land in the middle of the picture, (960, 540), with the
        // distance of 5 as the Z of the screen point.
        var ahead = camera.Transform.Position + camera.Transform.Forward * 5;

        AssertNear(new(960, 540, 5), camera.WorldToScreen(ahead));
        Assert.True(camera.WorldToScreen(ahead + camera.Transform.Right).X > 960);
        // Screen Y grows upwards, so a point above the middle has more than 540.
        Assert.True(camera.WorldToScreen(ahead + camera.Transform.Up).Y > 540);
        // The depth has a sign: a point behind the camera gives -5, which lets callers tell it
        // from one in front.
        Assert.Equal(-5, camera.WorldToViewport(camera.Transform.Position - camera.Transform.Forward * 5).Z, 3);
        // A point beside the middle is used for the way there and back, because the middle itself
        // would come out right even with a wrong scale. The orthographic case below repeats this,
        // as there the scale doesn't depend on the depth.
        AssertNear(ahead + camera.Transform.Right, camera.ScreenToWorld(camera.WorldToScreen(ahead + camera.Transform.Right)));
        camera.Orthographic = true;
        AssertNear(ahead + camera.Transform.Up, camera.ScreenToWorld(camera.WorldToScreen(ahead + camera.Transform.Up)));
    }

    [Fact]
    public void ACameraDrawsOnlyObjectsInFrontOfItAndOnItsLayers()
    {
        using var world = World.Create();
        var camera = AddCamera(world);
        camera.Mask = Layers.Of(0);
        var (before, behind, hidden) = (AddBox(world, new(0, 0, 5)), AddBox(world, new(0, 0, -90)), AddBox(world, new(1, 0, 5)));
        // This box stands beside the visible one, well in front of the camera. So its layer, which
        // is missing from the mask, is what keeps it out of the picture.
        hidden.WorldObject.Layer = 3;

        world.Step(0.02f);

        Assert.Equal(before.Mesh, Assert.Single(world.Drawing.Views[0].Meshes).Mesh);
        Assert.Equal((true, false, false), (before.IsSeen, behind.IsSeen, hidden.IsSeen));
    }

    /// <summary>A tree's trunk can be the same from near and far, so that only its leaves are replaced.</summary>
    [Fact]
    public void LevelsOfDetailDependOnTheDistanceAndCanShareARenderer()
    {
        using var world = World.Create();
        var (camera, tree) = (AddCamera(world), world.Add().Add<DetailGroup>());
        var (trunk, leaves, leavesFromAfar) = (AddBox(world, default), AddBox(world, default), AddBox(world, default));
        // Levels run from near to far, and each distance is the end of its level: 10 is within 20
        // and shows the first, 30 is within 40 and shows the second, 50 is beyond both and shows
        // nothing. The trunk belongs to both levels, so leaving the first must not hide it while
        // the second still needs it.
        tree.levels = [new() { distance = 20, renderers = [trunk, leaves] }, new() { distance = 40, renderers = [trunk, leavesFromAfar] }];

        // Select is lazy, so the world advances while Assert.Equal goes through the sequence. The
        // three distances share one world, and each case starts from the level that the one before
        // has left.
        Assert.Equal([(true, true, false), (true, false, true), (false, false, false)], new[] { 10, 30, 50 }.Select(distance =>
        {
            camera.Transform.Position = new(0, 0, -distance);
            // The result is read after the second step, which gives a change of level one frame to
            // take effect.
            world.Step(0.02f);
            world.Step(0.02f);
            return (trunk.IsSeen, leaves.IsSeen, leavesFromAfar.IsSeen);
        }));
    }

    [Fact]
    public void TwoThreadsThatReadAPictureAtOnceBothGetAllOfIt()
    {
        // Declared before the world so that it is disposed after it: using variables end in
        // reverse order.
        using var files = new ContentFiles();
        using var world = files.Open();
        new Picture(1500, 1500, Color.White).Save(Path.Combine(world.Settings.ContentFolder!, "large.png"));
        var texture = Assets.Load<Texture>("large.png")!;
        using var start = new Barrier(2);
        var widths = new int[2];
        // MaxDegreeOfParallelism is a limit and no promise of two threads. If both rounds ran on
        // one thread, the barrier would wait for a partner that can't come. The timeout of a
        // second lets the test go on instead of hanging.
        Parallel.For(0, 2, new() { MaxDegreeOfParallelism = 2 }, i =>
        {
            start.SignalAndWait(1000);
            // Both threads ask for the width as soon as the barrier opens, and nothing has read
            // the texture since it was loaded. Each writes to its own element, so the array needs
            // no lock.
            widths[i] = texture.Width;
        });
        Assert.Equal([1500, 1500], widths);
    }

    [Fact]
    public void CamerasWithTargetTexturesDrawFirstAndCreateTheirTextures()
    {
        using var world = World.Create();
        // The camera for the screen is added first and gets the negative Order, yet its view, the
        // one with a null Target, must come last. Having a target counts for more than both.
        AddCamera(world).Order = -5;
        var target = new TargetTexture(new(64, 32));
        world.Add("Portrait").Add<Camera>().Target = target;

        // Nothing here creates the texture by hand. Drawing the camera has to do it, and the view
        // takes its width of 64 from the texture instead of the screen.
        world.Step(0.02f);

        Assert.Equal([target, null], world.Drawing.Views.Select(view => view.Target));
        Assert.Equal((true, 64f), (target.IsCreated, world.Drawing.Views[0].Area.Width));
    }

    /// <summary>
    /// A quick cut lasts only three or four frames. If the trail were straight between them, the player would see corners.
    /// </summary>
    [Fact]
    public void ABladesTrailIsAnArcFromItsFirstFrameOn()
    {
        using var world = World.Create();
        AddCamera(world);
        var arm = world.Add();
        arm.Transform.Position = new(0, 0, 5);
        // The trail's object is 0.5 above the arm and its edge reaches another 0.5, so the outer
        // side of the blade, where Uv.Y is 1, moves on a circle of radius 1 around the arm.
        var trail = world.Add(parent: arm).Add<TrailRenderer>();
        (trail.Transform.LocalPosition, trail.Edge) = (Vector3.UnitY * 0.5f, Vector3.UnitY * 0.5f);
        world.Step(0.02f);
        // The blade swings 50 degrees within one frame. The middle of a straight line between both
        // ends would be cos 25° = 0.91 from the arm, far outside the tolerance of 0.02, so the
        // corners between must have been placed on the arc.
        arm.Transform.EulerAngles = new(0, 0, 50);
        world.Step(0.02f);
        foreach (var corner in world.Drawing.Views[0].Quads.Corners.ToArray().Where(corner => corner.Uv.Y == 1))
            Assert.Equal(1, Vector3.Distance(corner.Position, arm.Transform.Position), 0.02f);
    }

    [Fact]
    public void AFadedTrailOfAMovingBladeDoesNotAppearAgain()
    {
        using var world = World.Create();
        AddCamera(world);
        var trail = world.Add().Add<TrailRenderer>();
        (trail.Transform.Position, trail.Edge) = (new(0, 0, 5), Vector3.UnitY);
        Move(3);
        Assert.NotEqual(0, world.Drawing.Views[0].Quads.Corners.Length);

        // The blade keeps moving while the trail fades. Six frames of 0.02 s make 0.12 s, just
        // more than the fade of 0.1 s, and the movement in that time must not start a new trail.
        trail.FadeOut(0.1f);
        Move(6);

        Assert.Equal(0, world.Drawing.Views[0].Quads.Corners.Length);

        void Move(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                trail.Transform.Position += new Vector3(0.1f, 0, 0.01f);
                world.Step(0.02f);
            }
        }
    }

    [Fact]
    public void ChangingTheMaterialOfARendererDoesNotAffectOthers()
    {
        using var world = World.Create();
        var shared = new Material();
        var (one, other) = (AddBox(world, default), AddBox(world, default));
        one.SharedMaterial = other.SharedMaterial = shared;

        // Reading Material gives the renderer a material of its own, so the value is set there.
        // The shared material and the other renderer still return 0 for it.
        one.Material!.SetFloat("_RimLight", 1);

        Assert.Equal((1f, 0f, 0f), (one.Material.GetFloat("_RimLight"), other.SharedMaterial!.GetFloat("_RimLight"), shared.GetFloat("_RimLight")));
        var list = one.SharedMaterials;
        // The list is a copy: replacing an element changes nothing on the renderer until the whole
        // list is assigned back. After that, the renderer uses the shared material again in place
        // of its own.
        list[0] = shared;
        Assert.NotSame(shared, one.SharedMaterial);
        one.SharedMaterials = list;
        Assert.Same(shared, one.SharedMaterial);
    }

    [Fact]
    public void AStoppedParticleSystemKeepsItsParticlesUntilTheyEnd()
    {
        using var world = World.Create();
        var smoke = world.Add().Add<ParticleSystem>();
        (smoke.rate, smoke.lifetime) = (50, new(0.5f, 0.5f));
        // Sparks is a child of the smoke and is never stopped directly. That it no longer emits
        // shows that Stop reaches the systems below as well.
        var sparks = world.Add("Sparks", smoke.WorldObject).Add<ParticleSystem>();

        // At 50 particles a second, 0.4 s yield about 20, and none of them has reached its
        // lifetime of 0.5 s. So more than 10 must remain right after Stop.
        world.Pass(0.4f);
        smoke.Stop();
        world.Step(0.02f);
        Assert.Equal((true, false, false), (smoke.Count > 10, smoke.IsEmitting, sparks.IsEmitting));
        // Together with the step above, 0.62 s have passed since Stop, longer than any particle
        // lives. Only with the last particle does the system cease to play, but Emit can still add
        // some by hand, which count at once.
        world.Pass(0.6f);
        Assert.False(smoke.IsPlaying);
        smoke.Emit(3);
        Assert.Equal(3, smoke.Count);
    }

    [Fact]
    public void ACameraRigFollowsTheVirtualCameraAndItsTarget()
    {
        using var world = World.Create();
        var camera = AddCamera(world);
        camera.WorldObject.Add<CameraRig>();
        var hero = world.Add("Hero");
        hero.Transform.Position = new(20, 0, 0);
        var eye = world.Add("Eye").Add<VirtualCamera>();
        eye.Follow = hero.Transform;

        // Four seconds let the rig settle. Then the camera stands at the target plus Offset, and
        // the point at the target plus Aim is in the middle of the picture. Its depth is set to 0
        // because it doesn't matter here.
        world.Pass(4);
        AssertNear(hero.Transform.Position + eye.Offset, camera.Transform.Position);
        AssertNear(new(960, 540, 0), camera.WorldToScreen(hero.Transform.Position + eye.Aim) with { Z = 0 });
        EngineObject.Destroy(hero);
        // Destroy takes effect during the step. Afterwards Follow must read as null instead of
        // handing out the transform of a destroyed object.
        world.Step(0.02f);
        Assert.Null(eye.Follow);
    }

    /// <param name="way">How far an event has moved the camera, in metres.</param>
    /// <param name="fastest">Maximum distance that the image may move within a frame, in metres.</param>
    [Theory]
    [InlineData(4, 0.25f)]
    // Too far for a glide.
    [InlineData(40, 40)]
    public void AfterAnEventTheImageGlidesBackToTheVirtualCamera(float way, float fastest)
    {
        using var world = World.Create();
        var camera = AddCamera(world).Transform;
        var rig = camera.WorldObject.Add<CameraRig>();
        camera.WorldObject.Add<CameraGlide>();
        var eye = world.Add("Eye").Add<VirtualCamera>().Transform;
        world.Step(0.02f);
        // While the rig is enabled, it would put the camera back at the virtual one. Switched off
        // for one frame, it lets the event's place be drawn, and that is where the image starts
        // when the rig returns.
        rig.Enabled = false;
        camera.SetPlace(new(way, 0, 0), Maths.FromEuler(new(0, 60, 0)));
        world.Step(0.02f);
        rig.Enabled = true;

        var (last, farthest) = (world.Drawing.Views[0].Position, 0f);
        // 120 frames are 2.4 s, by the end of which the glide has to be over.
        for (var frame = 0; frame < 120; frame++)
        {
            // The virtual camera doesn't wait for the real one.
            eye.Position += Vector3.UnitZ * 0.02f;
            world.Step(0.02f);
            // The transform follows the virtual camera from the first frame on. Just the place
            // that the image is drawn from lags behind, so code that reads the transform doesn't
            // notice the glide.
            AssertNear(eye.Position, camera.Position);
            farthest = MathF.Max(farthest, Vector3.Distance(last, world.Drawing.Views[0].Position));
            last = world.Drawing.Views[0].Position;
        }
        AssertNear(eye.Position, last);
        // The range also has a lower end, so that the image must really have moved. For 4 m the
        // largest move in a frame is 0.125 to 0.25 m, a glide. For 40 m it is at least 20 m, a
        // jump.
        Assert.InRange(farthest, fastest / 2, fastest);
    }

    [Fact]
    public void ASimplifiedMeshKeepsShapeColoursAndBones()
    {
        var ball = Shapes.Ball(around: 48);
        for (var i = 0; i < ball.Colors.Length; i++)
            ball.Colors[i] = ball.Positions[i].Y > 0 ? 0xFF0000FF : 0xFFFF0000;
        // Each vertex carries its own index as its bone. So every vertex of the result can be
        // traced to its source, and a position or colour that was blended from several would be
        // noticed.
        ball.Bones = [.. ball.Positions.Select((_, i) => (uint)i)];

        var coarse = MeshSimplifier.Simplify(ball, 0.25f);

        // The share of 0.25 is an upper limit. Fewer triangles are accepted, down to half of that.
        Assert.InRange(coarse.Indices.Length, ball.Indices.Length / 8, ball.Indices.Length / 4);
        for (var i = 0; i < coarse.Positions.Length; i++)
            Assert.Equal((ball.Positions[coarse.Bones[i]], ball.Colors[coarse.Bones[i]]), (coarse.Positions[i], coarse.Colors[i]));
        for (var i = 0; i < coarse.Indices.Length; i += 3)
        {
            var (a, b, c) = (coarse.Positions[coarse.Indices[i]], coarse.Positions[coarse.Indices[i + 1]], coarse.Positions[coarse.Indices[i + 2]]);
            // The ball is centred on the origin, so a + b + c points outwards, and so must the
            // triangle's normal. A triangle without an area would fail too, as its cross product
            // is zero.
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), a + b + c) > 0, "a triangle has turned over");
            // The middle of a flat triangle lies a little below the round surface. The lower limit
            // says how much of the ball's shape may be lost.
            Assert.InRange(((a + b + c) / 3).Length(), 0.42f, 0.5f);
        }
    }

    /// <summary>
    /// The two halves of the ball show two distant parts of the texture. A triangle across both
    /// halves would show everything between these parts.
    /// </summary>
    [Fact]
    public void NoTriangleOfASimplifiedMeshLiesOnTwoPatterns()
    {
        var ball = Shapes.Ball(around: 48);
        // Gives every triangle three corners of its own. Neighbours can then have different
        // texture coordinates at the same place, as on a seam.
        var corners = ball.Indices.Select(corner => ball.Positions[corner]).ToArray();
        var printed = new Mesh { Positions = corners, Indices = [.. Enumerable.Range(0, corners.Length)], Colors = [.. corners.Select(_ => 0xFF0000FF)] };
        // i / 3 * 3 is the first corner of the triangle: 6, 7 and 8 all give 6. So the three
        // corners get the same offset, 1000 or 1300, even where a triangle crosses X = 0.
        printed.Uvs = [.. corners.Select((place, i) => new Vector2((corners[i / 3 * 3].X > 0 ? 1000 : 1300) + place.X, place.Y))];

        var coarse = MeshSimplifier.Simplify(printed, 0.25f);

        // At least one triangle must be left, or the check of all triangles below would hold for
        // an empty mesh.
        Assert.InRange(coarse.Indices.Length, 3, printed.Indices.Length / 2);
        Assert.All(coarse.Indices.Chunk(3), three => Assert.Single(three.Select(corner => Mesh.PatternOf(coarse.Uvs[corner])).Distinct()));
    }

    [Fact]
    public void KeepingAFaceDetailedDoesNotMakeTheBodyCoarser()
    {
        // The face has far more triangles than the body, although it is shrunk to a fiftieth and
        // floats above it. The colours tell the two apart after simplifying.
        var (body, face) = (Shapes.Ball(around: 12), Shapes.Ball(around: 48));
        var both = new Mesh
        {
            Positions = [.. body.Positions, .. face.Positions.Select(place => place * 0.02f + Vector3.UnitY * 0.6f)], Normals = [.. body.Normals, .. face.Normals],
            Colors = [.. body.Positions.Select(_ => 0xFF0000FF), .. face.Positions.Select(_ => 0xFFFF0000)],
            Indices = [.. body.Indices, .. face.Indices.Select(corner => corner + body.Positions.Length)],
        };
        both.UpdateBounds();

        var coarse = MeshSimplifier.Simplify(both, 0.5f, keepsFeatures: true);

        // Up to a tenth may be missing: triangles without an area at the poles of the ball are always removed.
        Assert.InRange(coarse.Indices.Count(corner => coarse.Colors[corner] == 0xFFFF0000), face.Indices.Length * 9 / 10, face.Indices.Length);
        // The body must end near the requested half. If the triangles kept for the face were taken
        // from the body's share, it would fall below a third.
        Assert.InRange(coarse.Indices.Count(corner => coarse.Colors[corner] == 0xFF0000FF), body.Indices.Length / 3, body.Indices.Length * 2 / 3);
    }

    [Theory]
    [InlineData(false, false, 0)]
    [InlineData(false, true, 1)]
    [InlineData(true, false, 1)]
    public void CodeCanAddAParticleSystemThatDoesNotPlayAtOnce(bool playsAtStart, bool isPlayed, int count)
    {
        using var world = World.Create();
        var sparks = world.Add().Add<ParticleSystem>();
        sparks.playsAtStart = playsAtStart;
        if (isPlayed)
            sparks.Play();
        // With playsAtStart, the system counts as playing even before the first step. The flag
        // must therefore be changed right after adding, before time passes.
        Assert.Equal(count > 0, sparks.IsPlaying);
        world.Step(0.1f);
        Assert.Equal(count, sparks.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ParticlesPlayAgainWithTheirObjectOnlyIfTheyPlayAtStart(bool playsAtStart)
    {
        using var world = World.Create();
        var sparks = world.Add().Add<ParticleSystem>();
        sparks.playsAtStart = playsAtStart;
        // Play makes the system run in both cases, so the difference at the end comes from
        // switching the object off and on.
        sparks.Play();
        world.Step(0.1f);
        sparks.WorldObject.Active = false;
        world.Step(0.1f);
        sparks.WorldObject.Active = true;
        world.Step(0.1f);
        Assert.Equal(playsAtStart, sparks.IsPlaying);
    }

    [Fact]
    public void AFailingRendererIsLoggedAndDoesNotAffectOthers()
    {
        using var world = World.Create();
        world.Add().Add<Camera>().Transform.Position = new(0, 0, -5);
        var broken = world.Add("Broken").Add<MeshRenderer>();
        // Without bones, drawing this mesh fails. The bounds are set by hand so that it lies in
        // view and isn't skipped before it gets that far.
        broken.Mesh = new() { Bones = null!, Bounds = new(-Vector3.One, Vector3.One) };
        var box = world.Add().Add<MeshRenderer>();
        box.Mesh = Shapes.Box();
        world.Step(0.1f);
        Assert.Same(box.Mesh, Assert.Single(Assert.Single(world.Drawing.Views).Meshes).Mesh);
        Assert.StartsWith("Broken (MeshRenderer)", Assert.Single(EngineLog.Lines).Text);
    }

    [Fact]
    public void HiddenParticlesKeepMoving()
    {
        using var world = World.Create();
        world.Add().Add<Camera>();
        var sparks = world.Add().Add<ParticleSystem>();
        (sparks.room, sparks.speed, sparks.Transform.Position) = (default, default, new(0, 0, 5));
        // Hiding affects the quads alone: all three particles are still counted, and they show up
        // in the first step after Visible is set again, without another Emit.
        sparks.Visible = false;
        sparks.Emit(3);
        world.Step(0.02f);
        Assert.Equal((3, 0), (sparks.Count, world.Drawing.Views[0].Quads.Corners.Length));
        sparks.Visible = true;
        world.Step(0.02f);
        Assert.NotEqual(0, world.Drawing.Views[0].Quads.Corners.Length);
    }

    /// <summary>Otherwise a falling streak could vanish while its end is still on the screen.</summary>
    [Fact]
    public void TheBoundsOfParticlesContainStreaksThatFallFasterAndFaster()
    {
        using var world = World.Create();
        world.Add().Add<Camera>().Transform.Position = new(0, 0, -100);
        var rain = world.Add().Add<ParticleSystem>();
        (rain.speed, rain.gravity, rain.stretch, rain.lifetime) = (default, new(0, -20, 0), 0.5f, new(9, 9));
        rain.Emit(1);
        // After a second at 20 m/s² the drop is about 10 m down and moves at about 20 m/s, though
        // it started at rest. Bounds that relied on the starting speed would be too small for its
        // streak.
        world.Pass(1, frame: 0.1f);
        var bounds = rain.Bounds;
        foreach (var corner in world.Drawing.Views[0].Quads.Corners)
            Assert.Equal(corner.Position, Vector3.Clamp(corner.Position, bounds.Min, bounds.Max));
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(1.5f, 0.5f)]
    [InlineData(0.9f, 0)]
    public void AParticleCloseToTheCameraFades(float distance, float alpha)
    {
        using var world = World.Create();
        world.Add().Add<Camera>();
        var petals = world.Add().Add<ParticleSystem>();
        petals.speed = default;
        petals.startColor = Color.White;
        petals.endColor = Color.White;
        // The rows fit a straight ramp that begins at half of fadesWithin: nothing up to 1, full
        // from 2 on, and (1.5 - 1) / (2 - 1) = 0.5 between. Zero speed holds the particle at its
        // distance, and two white colours leave the fading as the one influence on alpha.
        petals.fadesWithin = 2;
        petals.Transform.Position = new(0, 0, distance);
        petals.Emit(1);
        world.Step(0.02f);
        // Alpha is the top byte of the packed colour. Its steps of 1/255 are finer than the
        // tolerance.
        Assert.Equal(alpha, (world.Drawing.Views[0].Quads.Corners[0].Color >> 24) / 255f, 0.01f);
    }

    [Fact]
    public void RenderTargetsCanBeLoadedFromFiles()
    {
        using var files = new ContentFiles().With("Views/portrait.target", """{ "width": 320, "height": 200, "depthBits": 16 }""");
        using var world = files.Open();
        var target = Assets.Load<TargetTexture>("Views/portrait.target")!;
        Assert.Equal(new TargetDescription(320, 200, 16), target.Description);
        // The same path gives the same object, even when asked for as the base type Texture.
        Assert.Same(target, Assets.Load<Texture>("Views/portrait.target"));
    }

    [Fact]
    public void ABrushStrokeStaysWhileItIsDrawnAndDisappearsAfterwards()
    {
        using var world = World.Create();
        world.Add("Camera").Add<Camera>().Transform.Position = new(0, 0, -5);
        var brush = world.Add("Ink").Add<BrushRenderer>();
        brush.Begin(new(-1, 0, 0));
        world.Step(0.5f);
        brush.DrawTo(new(1, 0, 0));
        world.Step(0.5f);
        Assert.NotEqual(0, Drawn());

        // The stroke has outlasted a whole second of drawing, so its time counts from Lift: still
        // there after 0.3 s, gone after 0.4 s.
        brush.Lift();
        world.Step(0.3f);
        Assert.NotEqual(0, Drawn());
        world.Step(0.1f);
        Assert.Equal(0, Drawn());

        int Drawn() => world.Drawing.Views[0].Quads.Corners.Length;
    }

    /// <summary>The width of a stroke depends on the speed of the hand, which used to be measured ever less precisely.</summary>
    [Fact]
    public void ABrushStrokeLooksTheSameAfterTenHours()
    {
        // After ten hours, 36,000 s, a float can tell apart times no closer than about 0.004 s,
        // more than half of a frame of 1/144 s. A speed measured with such a clock would differ
        // visibly between the two strokes.
        var (first, late) = (Draw(hours: 0), Draw(hours: 10));
        Assert.Equal(first.Length, late.Length);
        for (var i = 0; i < first.Length; i++)
            Assert.Equal(0, Vector3.Distance(first[i], late[i]), 0.001f);

        static Vector3[] Draw(float hours)
        {
            using var world = World.Create();
            world.Add("Camera").Add<Camera>().Transform.Position = new(0, 0, -5);
            var brush = world.Add("Ink").Add<BrushRenderer>();
            (brush.Width, brush.FullSpeed) = (0.2f, 4);
            // Only real time passes. Hours of game time would take too many physics steps.
            world.Step(hours * 3600, longest: 0);
            brush.Begin(default);
            for (var x = 0f; x < 1; x += 0.02f)
            {
                // The hand moves 0.02 in 1/144 s, about 2.9 units a second. That is below
                // FullSpeed, so an error in the measured speed isn't hidden by the upper limit.
                world.Step(1 / 144f);
                brush.DrawTo(new(x, 0, 0));
            }
            world.Step(1 / 144f);
            // The positions are copied out here, because the world ends with this method.
            return Array.ConvertAll(world.Drawing.Views[0].Quads.Corners.ToArray(), static corner => corner.Position);
        }
    }
}
