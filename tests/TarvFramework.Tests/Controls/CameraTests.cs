/*
 * Checks where the game's camera stands, what it looks at and what it draws when the hero, the
 * pointer, walls or borders change. Start builds a project with predictable camera settings, adds
 * a hero and a main camera, attaches the camera control and lets one frame pass. The tests then
 * change something in the world, let frames pass with Step and compare the camera's position, its
 * angles or the drawn view. The world belongs to the test instance, and since xUnit creates a new
 * instance for each case, no case sees objects of another.
 */
using System;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Controls;

public class CameraTests : IDisposable
{
    private const int Key = 1;

    private readonly World world = World.Create(new WorldSettings { Width = 1920, Height = 1080 });
    private WorldObject hero = null!, camera = null!;

    public void Dispose() => world.Dispose();

    /// <summary>Starts a game with a hero at the origin and a camera that follows him without damping.</summary>
    private void Start(Action<CameraControlSettings>? fill = null, Action? place = null)
    {
        new ProjectBuilder()
            .With<InputKeysSettings>(section => section.data = [new("None"), new("Key")])
            .With<GameControlsSettings>(section =>
            {
                // Nothing but the test itself may move the hero, or the expected positions would
                // be wrong.
                section.playerControl.type = PlayerControlType.None;
                var control = section.cameraControl;
                control.type = CameraControlType.TopDownBorder;
                var (follow, topDown, mouse) = (control.followControl, control.topDownBorderControl, control.mouseControl);
                // Without damping the camera reaches its place within one frame, so tests can
                // compare exact positions after a single Step. Distance 10 and height 5 put it at
                // (0, 5, -10) while the hero is at the origin.
                follow.heightDamping = follow.rotationDamping = mouse.heightDamping = mouse.rotationDamping = 0;
                topDown.distance = 10;
                topDown.height = 5;
                topDown.heightDamping = 0;
                topDown.distanceDamping = 0;
                topDown.rotationDamping = 0;
                // Runs after the defaults, so a test can override each of them, and before the
                // game starts with these settings.
                fill?.Invoke(control);
            }).Start(world);
        hero = world.Add("Hero");
        camera = world.Add("Camera");
        camera.Tag = "MainCamera";
        camera.Add<Camera>();
        // Has to run before the camera control is attached, because components that a test puts on
        // the camera here influence what gets attached.
        place?.Invoke();
        Tarv.Control.ControlledPlayer = hero;
        Tarv.GameControls.cameraControl.AddCameraControl(camera);
        Step();
    }

    /// <summary>
    /// A frame lasts 0.02 seconds, so 50 frames are one second.
    /// </summary>
    private void Step(int frames = 1) => world.Pass(frames * 0.02f);

    private void AssertCameraAt(float x, float y, float z) => AssertNear(new(x, y, z), camera.Transform.Position);

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"expected {expected}, not {actual}");

    /// <summary>
    /// A turn of 90 degrees makes the hero face along x, so behind him is x = -10 instead of z =
    /// -10. The mouse control keeps its own height of 15. As the hero stays at the origin, the
    /// expected direction of view is the camera's position negated.
    /// </summary>
    [Theory]
    [InlineData(CameraControlType.TopDownBorder, 0, 0, 5, -10)]
    [InlineData(CameraControlType.TopDownBorder, 90, -10, 5, 0)]
    [InlineData(CameraControlType.Mouse, 90, -10, 15, 0)]
    [InlineData(CameraControlType.Follow, 90, -10, 5, 0)]
    public void ACameraStandsBehindItsTargetAndLooksAtIt(CameraControlType type, float turn, float x, float y, float z)
    {
        Start(control => (control.type, control.topDownBorderControl.rotation, control.mouseControl.rotation) = (type, turn, turn));
        hero.Transform.EulerAngles = new(0, turn, 0);
        Step();
        AssertCameraAt(x, y, z);
        AssertNear(Vector3.Normalize(new(-x, -y, -z)), camera.Transform.Forward);
    }

    [Theory]
    [InlineData(HorizontalPlaneType.XZ)]
    [InlineData(HorizontalPlaneType.XY)]
    public void PanningUpMovesThePictureDown(HorizontalPlaneType plane)
    {
        Start(control => (control.topDownBorderControl.horizontalPlane, control.topDownBorderControl.usePanningIn, control.topDownBorderControl.verticalPanningKeyID)
            = (plane, UseableIn.Both, Key));
        var before = Camera.Main!.WorldToScreen(hero.Transform.Position);
        Tarv.InputKeys.Get(Key).SetAxis(1);
        Step(10);
        var moved = Camera.Main.WorldToScreen(hero.Transform.Position) - before;
        // Screen heights count upwards here, so a negative Y means that the hero sinks in the
        // picture while the camera moves up. X may hardly change, which shows that the panning
        // follows the right axis in both planes.
        Assert.True(moved.Y < -10 && MathF.Abs(moved.X) < 1, $"The hero has moved by {moved} on the screen.");
    }

    /// <summary>
    /// The new target is 3 units to the side and 8 higher, but only the 3 count: at 0.5 seconds per
    /// unit the camera needs 1.5 seconds, so it is still under way at 1.4 and there at 1.6. With
    /// the full distance of about 8.5 it would take over 4 seconds.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1.4f, false)]
    [InlineData(0.5f, 1.6f, true)]
    [InlineData(0, 0.02f, true)]
    public void ANewTargetIsReachedInATimePerUnitOfDistance(float time, float after, bool arrived)
    {
        Start(control => (control.targetTransition.enabled, control.targetTransition.perWorldUnit, control.targetTransition.time) = (true, true, time));
        var other = world.Add("Other");
        other.Transform.Position = new(3, 8, 0);
        Tarv.Control.SetCameraControlTarget(other, null);
        // Rounds because the product of floats can lie slightly below the whole number, and a
        // plain cast would then lose a frame.
        Step((int)MathF.Round(after * 50));
        Assert.Equal(!arrived, Tarv.Control.IsCameraTargetTransition());
        Assert.Equal(arrived, Vector3.Distance(new(3, 13, -10), camera.Transform.Position) < 0.01f);
        // A duration of 0 must not lead to a division that leaves NaN in the rotation.
        Assert.True(float.IsFinite(camera.Transform.Rotation.Length()));
    }

    /// <summary>
    /// Notes the position that scripts see during a frame, which can differ from the one used for
    /// drawing.
    /// </summary>
    private class PositionRecorder : Script
    {
        public Vector3 Seen;

        protected override void EveryFrame() => Seen = Transform.Position;
    }

    /// <summary>
    /// The wall is 1 thick around z = -5.5, so its side towards the hero is at -5. Moving 0.5
    /// further towards him gives -4.5. A wall that is a child of the hero is ignored, and the view
    /// stays at -10.
    /// </summary>
    [Theory]
    [InlineData(false, -4.5f)]
    [InlineData(true, -10)]
    public void AWallMovesTheViewForwardButNotTheCamera(bool isHerosOwn, float z)
    {
        Start(control =>
        {
            (control.topDownBorderControl.height, control.topDownBorderControl.positionDamping) = (0, 5);
            (control.collisionCamera.enable, control.collisionCamera.moveTowards) = (true, 0.5f);
        });
        var wall = world.Add("Wall", isHerosOwn ? hero : null);
        wall.Add<BoxCollider>().Size = new(10, 10, 1);
        wall.Transform.Position = new(0, 0, -5.5f);
        var recorder = camera.Add<PositionRecorder>();
        Step(200);
        // The drawn view may be shifted, but scripts and the Transform must keep -10. With
        // damping, the next position builds on the current one, so a shift left in the Transform
        // would carry over into later frames.
        AssertNear(new(0, 0, z), world.Drawing.Views[0].Position);
        AssertNear(new(0, 0, -10), recorder.Seen);
        AssertCameraAt(0, 0, -10);
    }

    /// <summary>
    /// The post reaches from x = -1.25 to -0.25 and so misses the line through the centre. Only the
    /// types that also test the sides, Horizontal and Cross, meet it and stop at its front, z = -5.
    /// </summary>
    [Theory]
    [InlineData(CollisionCameraType.Center, -10)]
    [InlineData(CollisionCameraType.Horizontal, -5)]
    [InlineData(CollisionCameraType.Vertical, -10)]
    [InlineData(CollisionCameraType.Cross, -5)]
    public void TheEdgesOfTheViewCanAvoidWallsToo(CollisionCameraType type, float z)
    {
        Start(control =>
        {
            control.topDownBorderControl.height = 0;
            (control.collisionCamera.enable, control.collisionCamera.type) = (true, type);
        });
        // A near plane further away is wider, which brings the tested sides far enough from the
        // centre to meet the post.
        camera.Get<Camera>()!.NearPlane = 1;
        var post = world.Add("Post");
        post.Add<BoxCollider>().Size = new(1, 10, 1);
        post.Transform.Position = new(-0.75f, 0, -5.5f);
        Step(2);
        Assert.Equal(z, world.Drawing.Views[0].Position.Z, 0.2f);
    }

    [Fact]
    public void AnOpenMenuStopsTheCamera()
    {
        Start();
        // The block is raised with 1 and taken back with -1, so both calls have to match. In
        // between the hero moves, and the camera must catch up as soon as the block is gone.
        Tarv.Control.SetMenuBlock(1);
        hero.Transform.Position = new(5, 0, 0);
        Step(5);
        AssertCameraAt(0, 5, -10);
        Tarv.Control.SetMenuBlock(-1);
        Step();
        AssertCameraAt(5, 5, -10);
    }

    [Fact]
    public void LookingUpStopsBeforeTheViewTurnsOver()
    {
        Start(control => (control.type, control.firstPersonControl.verticalAxis, control.firstPersonControl.horizontalAxis) = (CameraControlType.FirstPerson, Key, 0));
        Tarv.InputKeys.Get(Key).SetAxis(1);
        Step(30);
        // DeltaAngle brings the angle into the range around 0, so that 271 degrees also counts as
        // -89.
        Assert.Equal(-89, Maths.DeltaAngle(0, camera.Transform.EulerAngles.X), 0.1f);
        Assert.True(camera.Transform.Up.Y > 0);
    }

    /// <summary>
    /// Ten percent of 1920 pixels is a strip of 192. At x = 96 the pointer is halfway into it,
    /// which gives half the speed to the left. At the top edge the speed is full. A strip of 0
    /// doesn't pan even if the pointer is outside the screen.
    /// </summary>
    [Theory]
    [InlineData(10, 96, 540, -0.5f, 0)]
    [InlineData(10, 960, 0, 0, 1)]
    [InlineData(10, 960, 540, 0, 0)]
    [InlineData(0, -5, 540, 0, 0)]
    public void ThePointerPansTheCameraAtTheEdgesOfTheScreen(float percent, float x, float y, float sideways, float ahead)
    {
        Start(control =>
        {
            var topDown = control.topDownBorderControl;
            topDown.usePanningIn = topDown.useScreenEdgePanningIn = UseableIn.Field;
            (topDown.screenEdgeValueSetter, topDown.screenEdgeDistance) = (ValueSetter.Percent, new(percent));
        });
        // Rests the pointer in the middle first, so that the start position is read without any
        // panning.
        world.Move(new(960, 540));
        Step();
        var start = camera.Transform.Position;
        // The test data counts y from the top, but the world counts it from the bottom. The 50
        // frames below last one second, in which full speed covers 10 units.
        world.Move(new(x, 1080 - y));
        Step(50);
        AssertNear(start + new Vector3(sideways, 0, ahead) * 10, camera.Transform.Position);
    }

    /// <summary>
    /// The box is 24 high around 0, so its top is at 12. With zooming, 12 is a limit: 15 becomes 12
    /// and 8 stays. Without zooming the camera takes the border's height, even if its own is 8.
    /// </summary>
    [Theory]
    [InlineData(UseableIn.Field, 15, 12)]
    [InlineData(UseableIn.Field, 8, 8)]
    [InlineData(UseableIn.None, 8, 12)]
    public void ABorderTurnsTheCameraAndLimitsItsHeight(UseableIn zoom, float height, float expected)
    {
        var border = world.Add("Border");
        Start(control =>
        {
            var topDown = control.topDownBorderControl;
            (topDown.useZoomingIn, topDown.height, topDown.positionPadding) = (zoom, height, new(1, 0, 0, 0));
        }, () =>
        {
            border.Add<BoxCollider>().Size = new(20, 24, 20);
            var zone = border.Add<CameraBorder>();
            (zone.setRotation, zone.rotation, zone.useBorderHeight) = (true, 90, true);
            // The distance to a border matters only if there are several borders. So there is a second one,
            // which is too far away to have any other effect.
            var other = world.Add("Other border");
            other.Add<BoxCollider>();
            other.Add<CameraBorder>();
            other.Transform.Position = new(100, 0, 0);
        });
        hero.Transform.Position = new(-30, 0, 0);
        Step();
        // The box begins at x = -10 and the padding of 1 moves the limit to -9, where the hero's
        // -30 is held. Turned by 90 degrees, the camera stands another 10 units to the left, at
        // -19.
        AssertCameraAt(-9 - 10, expected, 0);
        // A border loses its effect in two ways, both checked here: the whole object is inactive,
        // or only its component is disabled. In both cases the rotation returns to 0.
        border.Active = false;
        Step();
        Assert.Equal(0, camera.Transform.EulerAngles.Y, 0.1f);
        border.Active = true;
        border.Get<CameraBorder>()!.Enabled = false;
        hero.Transform.Position = new(100, 0, 0);
        Step();
        Assert.Equal(0, camera.Transform.EulerAngles.Y, 0.1f);
    }

    /// <summary>
    /// Only the larger part of a movement counts: (4, 3) turns by 4 and leaves the height of 15
    /// alone, while (2, -3) lowers it to 12 and doesn't turn.
    /// </summary>
    [Theory]
    [InlineData(4, 3, 4, 0)]
    [InlineData(2, -3, 0, -3)]
    public void ADragTurnsOrZooms(float x, float y, float turned, float higher)
    {
        Start(control => (control.type, control.mouseControl.mouseTouch) = (CameraControlType.Mouse, new(useClick: true, mouseClick: 1, mode: MouseTouch.Move)));
        var control = camera.Get<TouchCamera>()!;
        world.Move(new(500, 500));
        world.PressMouse(1);
        // This frame lets the control notice the press at (500, 500) before the pointer moves, so
        // that the drag has a starting point.
        Step();
        world.Move(new(500 + x, 500 + y));
        Step();
        Assert.Equal((turned, 15 + higher), (control.rotation, control.height));
    }

    [Fact]
    public void ACameraWithoutCameraControlStillAvoidsWalls()
    {
        Start(control => control.collisionCamera.enable = true, () => camera.Add<NoCameraControl>());
        Assert.Null(camera.Get<BaseCameraControl>());
        Assert.NotNull(camera.Get<CollisionCamera>());
    }

    [Fact]
    public void ACameraKeepsTheSettingsOfItsOwnComponent()
    {
        // The settings ask for the same kind of control that the camera already has. Its own
        // distance of 3 must win over them. The height is compared with itself because it doesn't
        // matter here.
        Start(control => control.type = CameraControlType.Follow, () => camera.Add<SmoothFollow>().distance = 3);
        AssertCameraAt(0, camera.Transform.Position.Y, -3);
        Tarv.Control.SetBlockCamera(1, notify: false);
        Assert.False(camera.Get<SmoothFollow>()!.Enabled);
        Tarv.GameControls.cameraControl.RemoveCameraControl(camera);
        Step();
        Assert.Null(camera.Get<SmoothFollow>());
    }

    /// <summary>
    /// The shield stands halfway between the two. As a child of either it doesn't block their view,
    /// but as an object of its own it does. Without a target, the check fails if it uses a raycast
    /// and succeeds if it doesn't.
    /// </summary>
    [Theory]
    [InlineData("Hero", true)]
    [InlineData("Enemy", true)]
    [InlineData(null, false)]
    public void OnlyAThirdObjectBlocksTheLineOfSight(string? owner, bool free)
    {
        Start();
        var enemy = world.Add("Enemy");
        enemy.Transform.Position = new(0, 0, 10);
        var shield = world.Add("Shield", owner == null ? null : owner == "Hero" ? hero : enemy);
        shield.Add<BoxCollider>();
        shield.Transform.Position = new(0, 0, 5);
        Assert.Equal(free, new RaycastLOS { useRaycast = true }.Check(hero, enemy));
        Assert.False(new RaycastLOS { useRaycast = true }.Check(hero, null));
        Assert.True(new RaycastLOS().Check(hero, null));
    }
}
