using System;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>What event steps set going on scene objects.</summary>
public class MotionTests : IDisposable
{
    private readonly World world = World.Create();
    private readonly WorldObject thing;

    public MotionTests()
    {
        new ProjectBuilder().Start(world);
        thing = world.Add("Thing");
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void AnActorTurnsTheShortWayAndOtherTurnsAddToIt()
    {
        thing.Transform.EulerAngles = new(0, 350, 0);
        thing.Add<ActorEventRotator>().RotateToPosition(thing.Transform, new(MathF.Sin(10 * Maths.ToRadians), 0, MathF.Cos(10 * Maths.ToRadians)), EaseType.Linear, 1);
        Pass(0.5f);
        Assert.Equal(0, Maths.DeltaAngle(0, thing.Transform.EulerAngles.Y), 0.5f);
        thing.Transform.EulerAngles += new Vector3(0, 30, 0);
        Pass(0.7f);
        Assert.Equal(40, thing.Transform.EulerAngles.Y, 0.1f);
    }

    [Fact]
    public void AShakenThingComesBackAlsoWhenItIsShakenTwice()
    {
        var shaker = thing.Add<ShakeEventMover>();
        shaker.StartShake(thing.Transform, 1, 0.2f, 0, 0, 30);
        Pass(0.77f);
        Assert.NotEqual(0, thing.Transform.Position.X);
        thing.Transform.Position += Vector3.UnitY;
        shaker.StartShake(thing.Transform, 0.5f, 0.2f, 0, 0, 30);
        Pass(0.6f);
        Assert.Equal(Vector3.UnitY, thing.Transform.Position);
    }

    [Fact]
    public void MotionsWaitWhileTheGameIsPaused()
    {
        thing.Add<ActorEventScaler>().Scale(thing.Transform, 1, new(3), EaseType.Linear);
        Pass(0.5f);
        Tarv.Game.PauseGame(pause: true);
        Pass(2);
        Assert.Equal(2, thing.Transform.LocalScale.X, 0.05f);
        Tarv.Game.PauseGame(pause: false);
        Pass(0.7f);
        Assert.Equal(3, thing.Transform.LocalScale.X);
    }

    [Theory]
    [InlineData(0.5f, 0.5f)]
    [InlineData(0, 1)]
    public void APushLastsAsLongAsItIsAsked(float time, float speed)
    {
        var body = thing.Add<Body>();
        body.UseGravity = false;
        thing.Add<ActorEventRigidbody>().AddForce(body, Vector3.UnitX, ForceMode.Acceleration, false, time);
        Pass(1);
        Assert.Equal(speed, body.Velocity.X, 0.05f);
    }

    [Theory]
    [InlineData(true, 3.99f)]
    [InlineData(false, 3.8f)]
    public void AMoveBySpeedEndsAtItsGoalAndItsEventGoesOn(bool stopsAtGoal, float least)
    {
        var (mover, waiting) = (thing.Add<ActorEventMover>(), Waiting());
        mover.SpeedToPosition(thing.Transform, useController: false, applyGravity: false, faceDirection: true, ignoreHeightDistance: true,
            40, 0, new(4, 7, 0), waiting, -1, -1, stopsAtGoal);
        Pass(0.08f);
        Assert.True(waiting.Executing);
        Pass(0.1f);
        Assert.False(waiting.Executing);
        Assert.Equal(0, thing.Transform.Position.Y);
        Assert.InRange(thing.Transform.Position.X, least, 4.2f);
    }

    [Fact]
    public void AnEventGoesOnWhenItsMoveIsStoppedReplacedOrWithoutAGoal()
    {
        var mover = thing.Add<ActorEventMover>();
        var (stopped, replaced, lost) = (Waiting(), Waiting(), Waiting());
        Follow(stopped, world.Add());
        mover.StopMoving();
        Follow(replaced, world.Add());
        var goal = world.Add();
        Follow(lost, goal);
        Assert.Equal((false, false, true), (stopped.Executing, replaced.Executing, lost.Executing));
        EngineObject.DestroyNow(goal);
        Pass(0.1f);
        Assert.False(lost.Executing);

        void Follow(BaseEvent waiting, WorldObject goal)
        {
            goal.Transform.Position = new(100, 0, 0);
            mover.SpeedToObject(thing.Transform, useController: false, applyGravity: false, faceDirection: false, ignoreHeightDistance: false,
                1, 0, goal.Transform, waiting, -1, -1, stopAtTarget: true);
        }
    }

    /// <summary>An event whose only step waits until somebody tells it to go on.</summary>
    private static GameEvent Waiting()
    {
        var waiting = new GameEvent().With(new WaitingStep());
        waiting.StartEvent(new Starter(), null);
        return waiting;
    }

    private class WaitingStep : BaseEventStep
    {
        public override void Execute(BaseEvent baseEvent) { }
    }

    private class Starter : IEventStarter
    {
        public WorldObject? StarterObject => null;

        public void EventEnded() { }

        public void DontDestroy() { }

        public void OnSceneLoaded() { }
    }

    [Fact]
    public void AMoveByTimeFollowsItsEasing()
    {
        thing.Add<ActorEventMover>().MoveToPosition(thing.Transform, useController: false, applyGravity: false, faceDirection: true, ignoreHeightDistance: true,
            new(4, 0, 0), EaseType.EaseInQuad, 2);
        Pass(1);
        Assert.Equal(1, thing.Transform.Position.X, 0.1f);
        Pass(1.1f);
        Assert.Equal(new(4, 0, 0), thing.Transform.Position);
        Assert.Equal(90, thing.Transform.EulerAngles.Y, 0.1f);
    }

    private void Pass(float seconds)
    {
        for (var frame = 0; frame < seconds * 50; frame++)
            world.Step(0.02f);
    }
}
