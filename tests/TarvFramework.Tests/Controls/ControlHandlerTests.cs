/*
 * Checks how Tarv.Control blocks and restores the player's controls, how it follows touch fingers,
 * and how it makes an object the controlled player. Each test creates a world and starts a project
 * in it before it reads Tarv, and the world is disposed of when the test ends. Touches and keys go
 * in through the world, and a step must follow before the handler shows their effect. Blocks, by
 * contrast, are checked without any step.
 */
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Controls;

public class ControlHandlerTests
{
    /// <summary>
    /// An empty script is enough here, because only its Enabled flag is read to see whether the
    /// player is blocked.
    /// </summary>
    private class Steering : Script;

    [Fact]
    public void EachBlockOfTheControlsNeedsItsOwnRelease()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var (control, changes) = (Tarv.Control, new List<int>());
        var steering = world.Add().Add<Steering>();
        control.AddPlayerControl(steering);
        control.BlockPlayerChanged += changes.Add;

        control.SetBlockPlayer(1);
        control.SetMenuBlock(1);
        Assert.False(steering.Enabled);
        // Player blocks and menu blocks are counted apart, so releasing three player blocks when
        // one exists cannot use up the menu's block. The event reports this call as -1, not -3.
        // The second menu release below has nothing left to end and is reported as 0.
        control.SetBlockPlayer(-3);
        Assert.False(steering.Enabled);
        control.SetMenuBlock(-1);
        control.SetMenuBlock(-1);

        Assert.True(steering.Enabled);
        Assert.Equal([1, 1, -1, -1, 0], changes);
    }

    [Fact]
    public void RestoringControlEndsAllBlocksOfThePlayer()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var control = Tarv.Control;
        control.SetBlockControl(2, notify: false);
        control.SetEventBlock(1);
        control.SetBlockMoveAI(1);
        control.RestoreControl();

        // The block on the AI's movement is not a block of the player, so it outlives
        // RestoreControl.
        Assert.Equal((false, false, true), (control.Blocked, control.InEvent, control.MoveAIBlocked));
    }

    [Fact]
    public void AFingerThatNobodyClaimsIsSeenForOneFrame()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var touch = Tarv.Control.Touch;
        world.Touch(0, new Vector2(10, 20));
        world.Step(0.02f);
        // The argument is a number of fingers, not an ID: one unclaimed finger has just started,
        // and its ID is 0.
        Assert.True(touch.CanStart(1));
        world.Step(0.02f);
        Assert.False(touch.HasFingerID(0));
        world.Lift(0);
        world.Step(0.02f);

        world.Touch(0, new Vector2(30, 40));
        world.Step(0.02f);
        // Consuming the start claims the finger. That is why it can be followed through Hold and
        // Up, while the unclaimed one above was gone after one more step.
        Assert.Equal([0], touch.GetStarted(consume: true));
        Assert.False(touch.CanStart(1));
        world.Touch(0, new Vector2(50, 60));
        world.Step(0.02f);
        Assert.Equal((true, new Vector2(50, 60)), (touch.IsPhase(0, InputHandling.Hold), touch.GetPosition(0)));
        world.Lift(0);
        world.Step(0.02f);
        Assert.True(touch.IsPhase(0, InputHandling.Up));
    }

    [Fact]
    public void ThePlayerWalksInTheDirectionOfTheKeys()
    {
        using var world = World.Create();
        new ProjectBuilder().With<GameControlsSettings>(section => section.playerControl.useSpeed = false).Start(world);
        var ground = world.Add().Add<BoxCollider>();
        (ground.Size, ground.Transform.Position) = (new(100, 1, 100), new(0, -0.5f, 0));
        var camera = world.Add("Camera");
        camera.Tag = "MainCamera";
        camera.Add<Camera>();
        var hero = world.Add("Hero");
        hero.Add<CharacterMover>().Center = new(0, 1, 0);
        Tarv.Control.ControlledPlayer = hero;
        world.Press(Key.Right);
        world.Pass(1, frame: 1 / 60f);

        Assert.InRange(hero.Transform.Position.X, 5, 8);
        Assert.InRange(hero.Transform.Position.Y, -0.1f, 0.1f);
        // Giving up the controlled player must also take the controller off the old object.
        Tarv.Control.ControlledPlayer = null;
        world.Step(0.02f);
        Assert.Null(hero.Get<ButtonPlayerController>());
    }
}
