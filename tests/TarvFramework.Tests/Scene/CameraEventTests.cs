/*
 * Checks when a trigger takes the camera over and when it gives it back. The constructor builds a
 * world with a player ball at z = 50, out of reach, and one trigger, tower, that puts the camera
 * at height 9 with a field of view of 30. A test changes the trigger's fields, moves the player
 * along z with Go, which also lets time pass so that contacts are noticed, and compares Seen with
 * the expected view. The view without a trigger is position zero, field of view 60 and a camera
 * that isn't blocked.
 */
using System;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public sealed class CameraEventTests : IDisposable
{
    private readonly World world = World.Create();
    private readonly Camera camera;
    private readonly WorldObject player, child;
    private readonly CameraEvent tower;

    /// <summary>Puts the player far away from a trigger that sends the camera to a tower.</summary>
    public CameraEventTests()
    {
        // Entry 0 is an offset from the player: with onObject off, a player at z = 0.2 is seen
        // from (0, 5, 0.2).
        new ProjectBuilder().With<CameraPositionsSettings>(section => section.data[0].position = new(0, 5, 0)).Start(world);
        camera = world.Add("Camera").Add<Camera>();
        (camera.WorldObject.Tag, camera.FieldOfView) = ("MainCamera", 60);
        player = Tarv.Control.ControlledPlayer = Ball("Player", null);
        child = Ball("Hand", player);
        player.Transform.Position = new(0, 0, 50);
        var place = world.Add("Trigger");
        place.Add<SphereCollider>().IsTrigger = true;
        tower = place.Add<CameraEvent>();
        tower.onObject = true;
        tower.placementObject = world.Add("Tower");
        tower.resetPosition = true;
        tower.foV = 30;
        tower.placementObject.Transform.Position = new(0, 9, 0);
    }

    public void Dispose() => world.Dispose();

    private WorldObject Ball(string name, WorldObject? parent)
    {
        var ball = world.Add(name, parent);
        ball.Add<SphereCollider>();
        ball.Add<Body>().IsKinematic = true;
        return ball;
    }

    private void Pass(float seconds = 0.2f) => world.Pass(seconds);

    private void Go(float z)
    {
        player.Transform.Position = new(0, 0, z);
        Pass();
    }

    /// <summary>
    /// One tuple, so that a single assertion compares all three values exactly.
    /// </summary>
    private (Vector3, float, bool) Seen => (camera.Transform.Position, camera.FieldOfView, Tarv.Control.CameraBlocked);

    [Fact]
    public void TheCameraIsOnTheTowerWhileThePlayerIsInTheTrigger()
    {
        // Only the player's child is in the trigger now, while the player stays at z = 50, so the
        // view must not change.
        child.Transform.Position = Vector3.Zero;
        Pass();
        Assert.Equal((Vector3.Zero, 60, false), Seen);
        child.Transform.LocalPosition = Vector3.Zero;
        Go(0);
        Assert.Equal((new(0, 9, 0), 30, true), Seen);
        Go(50);
        Assert.Equal((Vector3.Zero, 60, false), Seen);
    }

    [Fact]
    public void TheCameraMovesGraduallyAndFollows()
    {
        (tower.onObject, tower.interpolate, tower.time) = (false, true, 1);
        Go(0.2f);
        Assert.InRange(camera.Transform.Position.Y, 0.1f, 2);
        // Together with the 0.2 seconds in Go, this exceeds the one second of the move, so the
        // camera must have arrived.
        Pass(1);
        Assert.True(Near.Equal(new(0, 5, 0.2f), camera.Transform.Position));
        Go(50);
        tower.updatePosition = true;
        Go(0);
        // The player moves within the trigger, without a new entry, so only following can bring
        // the camera to z = 0.3.
        Go(0.3f);
        Assert.True(Near.Equal(new(0, 5, 0.3f), camera.Transform.Position));
    }

    /// <summary>
    /// If a cut scene leads the player away from the tower's trigger, the camera stays on the tower until the cut scene is over.
    /// </summary>
    [Fact]
    public void TheCameraReturnsWhenThePlayerRegainsControl()
    {
        tower.inBlockedControls = false;
        // Entering while blocked has no effect. A block that begins after entering keeps the
        // tower's view, even once the player is at z = 50.
        Tarv.Control.SetBlockPlayer(1);
        Go(0);
        Go(50);
        Assert.Equal((Vector3.Zero, 60, false), Seen);
        Tarv.Control.SetBlockPlayer(-1);
        Go(0);
        Tarv.Control.SetBlockPlayer(1);
        Go(50);
        Assert.Equal((new(0, 9, 0), 30, true), Seen);
        Tarv.Control.SetBlockPlayer(-1);
        Pass();
        Assert.Equal((Vector3.Zero, 60, false), Seen);
    }

    [Fact]
    public void DestroyingATriggerReleasesTheCamera()
    {
        Go(0);
        Assert.True(Tarv.Control.CameraBlocked);
        EngineObject.Destroy(tower.WorldObject);
        Pass();
        Assert.False(Tarv.Control.CameraBlocked);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ATriggerHasTheCameraOnlyWhileItIsEnabled(bool onlyComponent)
    {
        Go(0);
        if (onlyComponent)
            tower.Enabled = false;
        else
            tower.WorldObject.Active = false;
        Pass();
        Assert.Equal((Vector3.Zero, 60, false), Seen);
        // Leaving and entering again while the trigger is off must not bring the view back.
        // Switching it on must, although the player is already inside.
        Go(50);
        Go(0);
        Assert.Equal((Vector3.Zero, 60, false), Seen);
        tower.Enabled = tower.WorldObject.Active = true;
        Pass();
        Assert.Equal((new(0, 9, 0), 30, true), Seen);
    }

    /// <summary>The player walks through the tower's trigger and, before leaving it, enters the trigger of the bridge.</summary>
    [Theory]
    [InlineData(true, false, 4), InlineData(true, true, 4), InlineData(false, false, 4), InlineData(true, false, 1.1f)]
    public void OfTwoOverlappingTriggersTheLaterOneDecidesTheView(bool resets, bool follows, float step)
    {
        (tower.WorldObject.Get<SphereCollider>()!.Radius, tower.updatePosition) = (2, follows);
        var place = world.Add("Trigger");
        place.Transform.Position = new(0, 0, 3);
        (place.Add<SphereCollider>().IsTrigger, place.Get<SphereCollider>()!.Radius) = (true, 2);
        var bridge = place.Add<CameraEvent>();
        bridge.onObject = true;
        bridge.placementObject = world.Add("Bridge");
        bridge.resetPosition = resets;
        bridge.foV = 50;
        bridge.placementObject.Transform.Position = new(0, 1, 0);
        Go(-1);
        Assert.Equal((new(0, 9, 0), 30, true), Seen);
        // Steps of 1.1 stop at z = 1.2, inside both spheres (the tower's ends at 2, the bridge's
        // begins at 1). A step of 4 goes from -1 straight to 3, the bridge's center.
        for (var z = -1f; z < 4; z += step)
            Go(z);
        Go(4);
        Assert.Equal((new(0, 1, 0), 50, true), Seen);
        Go(50);
        // Without resetPosition the bridge's view stays, but the camera is no longer blocked.
        Assert.Equal(resets ? (Vector3.Zero, 60, false) : (new(0, 1, 0), 50, false), Seen);
    }

    [Fact]
    public void AViewInterruptedByALaterOneIsReachedAfterwards()
    {
        (tower.interpolate, tower.time) = (true, 1);
        var place = world.Add("Trigger");
        place.Transform.Position = new(0, 0, 2);
        place.Add<SphereCollider>().IsTrigger = true;
        var bridge = place.Add<CameraEvent>();
        (bridge.onObject, bridge.placementObject, bridge.resetPosition) = (true, world.Add("Bridge"), true);
        Go(0);
        // The bridge takes over when the tower's one-second move has run for 0.2 seconds. Back at
        // z = 0, the tower's move must still reach its end.
        Go(1);
        Go(0);
        Pass(1.2f);
        Assert.Equal((new(0, 9, 0), 30, true), Seen);
    }
}
