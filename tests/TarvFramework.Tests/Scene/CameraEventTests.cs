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

    /// <summary>A player far from a trigger that sends the camera onto a tower.</summary>
    public CameraEventTests()
    {
        new ProjectBuilder().With<CameraPositionsSettings>(section => section.data[0].position = new(0, 5, 0)).Start(world);
        camera = world.Add("Camera").Add<Camera>();
        (camera.WorldObject.Tag, camera.FieldOfView) = ("MainCamera", 60);
        player = Tarv.Control.ControlledPlayer = Ball("Player", null);
        child = Ball("Hand", player);
        player.Transform.Position = new(0, 0, 50);
        var place = world.Add("Trigger");
        place.Add<SphereCollider>().IsTrigger = true;
        tower = place.Add<CameraEvent>();
        (tower.onObject, tower.placementObject, tower.resetPosition, tower.foV) = (true, world.Add("Tower"), true, 30);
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

    private void Pass(float seconds = 0.2f)
    {
        for (; seconds > 0; seconds -= 0.02f)
            world.Step(0.02f);
    }

    private void Go(float z)
    {
        player.Transform.Position = new(0, 0, z);
        Pass();
    }

    private (Vector3, float, bool) Seen => (camera.Transform.Position, camera.FieldOfView, Tarv.Control.CameraBlocked);

    [Fact]
    public void TheCameraIsOnTheTowerWhileThePlayerIsThere()
    {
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
    public void TheCameraGlidesAndFollows()
    {
        (tower.onObject, tower.interpolate, tower.time) = (false, true, 1);
        Go(0.2f);
        Assert.InRange(camera.Transform.Position.Y, 0.1f, 2);
        Pass(1);
        Assert.True(Near.Equal(new(0, 5, 0.2f), camera.Transform.Position));
        Go(50);
        tower.updatePosition = true;
        Go(0);
        Go(0.3f);
        Assert.True(Near.Equal(new(0, 5, 0.3f), camera.Transform.Position));
    }

    /// <summary>A cut scene that leads the player out has the camera until it is over.</summary>
    [Fact]
    public void TheCameraComesBackOnceControlDoes()
    {
        tower.inBlockedControls = false;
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
    public void ATriggerThatVanishesGivesTheCameraFree()
    {
        Go(0);
        Assert.True(Tarv.Control.CameraBlocked);
        EngineObject.Destroy(tower.WorldObject);
        Pass();
        Assert.False(Tarv.Control.CameraBlocked);
    }
}
