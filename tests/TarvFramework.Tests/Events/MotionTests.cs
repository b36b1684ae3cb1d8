/*
 * Checks that objects in a simulated scene end up in the right place, rotation, size or speed, and
 * that an event waiting for a motion continues at the right moment. xUnit creates a new instance
 * of the class for each test case, so the constructor gives every case its own started project,
 * world and "Thing", and Dispose ends that world. Some tests call the motion components directly
 * and pass an event from Waiting(), whose Executing flag shows whether the motion has continued
 * it. Others run complete events, for example with actors from Directing(). Time advances only
 * through Pass and Step, so an outside change between two such calls happens between frames.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests how event steps move, turn, scale and shake objects in the scene.</summary>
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

    /// <summary>
    /// The goal lies in the direction of yaw 10, so the shorter way from 350 is 20 degrees through
    /// 0. Halfway through the second, the yaw must be near 0, while the longer way would lead
    /// through 180. The 30 degrees added from outside must survive: 0 + 30 + the remaining 10 gives
    /// 40. A rotator that wrote absolute angles would end at 10.
    /// </summary>
    [Fact]
    public void AnActorTurnsTheShorterWayAndKeepsOtherTurns()
    {
        thing.Transform.EulerAngles = new(0, 350, 0);
        thing.Add<ActorEventRotator>().RotateToPosition(thing.Transform, new(MathF.Sin(10 * Maths.ToRadians), 0, MathF.Cos(10 * Maths.ToRadians)), EaseType.Linear, 1);
        world.Pass(0.5f);
        // The yaw may read as slightly below 360 or slightly above 0 here, so the difference is
        // taken around the circle.
        Assert.Equal(0, Maths.DeltaAngle(0, thing.Transform.EulerAngles.Y), 0.5f);
        thing.Transform.EulerAngles += new Vector3(0, 30, 0);
        world.Pass(0.7f);
        Assert.Equal(40, thing.Transform.EulerAngles.Y, 0.1f);
    }

    /// <summary>
    /// The second shake starts while the first still displaces the object, so the current position
    /// is not its place of rest. If the second shake took it as such, the leftover offset would
    /// stay for good. The step upwards between the shakes comes from outside and has to be kept,
    /// which is why the object must end at exactly (0, 1, 0).
    /// </summary>
    [Fact]
    public void AShakenObjectReturnsToItsPlaceEvenIfShakenTwice()
    {
        var shaker = thing.Add<ShakeEventMover>();
        shaker.StartShake(thing.Transform, 1, 0.2f, 0, 0, 30);
        world.Pass(0.77f);
        Assert.NotEqual(0, thing.Transform.Position.X);
        thing.Transform.Position += Vector3.UnitY;
        shaker.StartShake(thing.Transform, 0.5f, 0.2f, 0, 0, 30);
        world.Pass(0.6f);
        Assert.Equal(Vector3.UnitY, thing.Transform.Position);
    }

    /// <summary>
    /// Growing from 1 to 3 in one second gives 2 at half time. The two paused seconds would be more
    /// than enough to finish, so a size that is still 2 shows that they didn't count. The last 0.7
    /// seconds cover the remaining half second, and the final size must be exact.
    /// </summary>
    [Fact]
    public void MotionsWaitWhileTheGameIsPaused()
    {
        thing.Add<ActorEventScaler>().Scale(thing.Transform, 1, new(3), EaseType.Linear);
        world.Pass(0.5f);
        Tarv.Game.PauseGame(pause: true);
        world.Pass(2);
        Assert.Equal(2, thing.Transform.LocalScale.X, 0.05f);
        Tarv.Game.PauseGame(pause: false);
        world.Pass(0.7f);
        Assert.Equal(3, thing.Transform.LocalScale.X);
    }

    /// <summary>
    /// An acceleration of 1 for half a second gives a speed of 0.5, which then stays. A time of 0
    /// doesn't mean "no push": the force still works throughout the second that passes here, and
    /// gives a speed of 1.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f)]
    [InlineData(0, 1)]
    public void APushLastsAsLongAsItsTime(float time, float speed)
    {
        var body = thing.Add<Body>();
        body.UseGravity = false;
        thing.Add<ActorEventRigidbody>().AddForce(body, Vector3.UnitX, ForceMode.Acceleration, false, time);
        world.Pass(1);
        Assert.Equal(speed, body.Velocity.X, 0.05f);
    }

    /// <summary>
    /// At a speed of 40, the 4 units take 0.1 seconds: after 0.08 seconds the object has covered
    /// about 3.2 and the event must still wait, after 0.18 it must have gone on. The goal is 7
    /// units higher, but the height is ignored, so Y stays 0. Without stopsAtGoal, the object may
    /// halt a little earlier, hence the lower limit of 3.8.
    /// </summary>
    [Theory]
    [InlineData(true, 3.99f)]
    [InlineData(false, 3.8f)]
    public void AMoveBySpeedStopsAtItsGoalAndItsEventContinues(bool stopsAtGoal, float least)
    {
        var (mover, waiting) = (thing.Add<ActorEventMover>(), Waiting());
        mover.SpeedToPosition(thing.Transform, useController: false, applyGravity: false, faceDirection: true, ignoreHeightDistance: true,
            40, 0, new(4, 7, 0), waiting, -1, -1, stopsAtGoal);
        world.Pass(0.08f);
        Assert.True(waiting.Executing);
        world.Pass(0.1f);
        Assert.False(waiting.Executing);
        Assert.Equal(0, thing.Transform.Position.Y);
        Assert.InRange(thing.Transform.Position.X, least, 4.2f);
    }

    /// <summary>In every frame, the actor is pushed back almost to where it was, by an obstacle or by the player's own controls.</summary>
    [Theory]
    [InlineData(240), InlineData(50), InlineData(20)]
    public void AnActorWhoHardlyGetsAnywhereGivesUp(int rate)
    {
        // The goal is 9 units away and can't be reached in the one second that is played, so the
        // event can only continue because the mover gives up after its secureTime of half a
        // second.
        var waiting = Waiting();
        thing.Add<ActorEventMover>().SpeedToPosition(thing.Transform, useController: false, applyGravity: false, faceDirection: false, ignoreHeightDistance: true,
            2, 0, new(9, 0, 0), waiting, -1, secureTime: 0.5f, stopAtTarget: true);
        for (var frame = 0; frame < rate; frame++)
        {
            // The push back has to follow the step, so that the mover finds its own progress
            // undone in the next frame. At 20 frames per second, it advances by 0.1 per frame, but
            // keeps only 0.00025 of it. This tiny progress must not count as getting ahead at any
            // of the frame rates.
            world.Step(1f / rate);
            thing.Transform.Position = new(0.005f * frame / rate, 0, 0);
        }
        Assert.False(waiting.Executing);
    }

    /// <summary>
    /// The same mover is used for all goals. The longest way, 6 units at a speed of 2, takes 3 of
    /// the 5 seconds, so the actor then stands still for 2 seconds or more. If this rest counted as
    /// being stuck, the next move would end at once and miss its goal. The tolerance of 0.21 is a
    /// little more than one frame's way at 12 frames per second, 0.17.
    /// </summary>
    [Theory]
    [InlineData(50, 0.5f)]
    [InlineData(12, 2f)]
    public void AnActorWhoHasStoodStillForLongCanSetOffAgain(int rate, float secureTime)
    {
        var mover = thing.Add<ActorEventMover>();
        foreach (var goal in new[] { 6f, 0, 5.8f, 0, 5.6f, 0 })
        {
            mover.SpeedToPosition(thing.Transform, useController: false, applyGravity: false, faceDirection: false, ignoreHeightDistance: true,
                2, 0, new(goal, 0, 0), null, -1, secureTime, stopAtTarget: true);
            for (var frame = 0; frame < 5 * rate; frame++)
                world.Step(1f / rate);
            Assert.Equal(goal, thing.Transform.Position.X, 0.21f);
        }
    }

    /// <summary>The game stands still or slows down for longer than the actor would try to pass an obstacle.</summary>
    [Theory]
    [InlineData("pause", 20), InlineData("pause", 240)]
    [InlineData("frozen time", 60)]
    [InlineData("slow motion", 20), InlineData("slow motion", 144)]
    public void AnActorInAPausedGameIsNotStuck(string what, int rate)
    {
        // Each hold of 0.7 seconds is longer than the secureTime of 0.5, so a mover that counted
        // it would give up. The way of 4 units needs 2 seconds of play. The eight rounds give only
        // 1.36 to 1.6 seconds, depending on how the frames round up, so the event must still wait.
        // The last 0.8 seconds are enough to arrive.
        var (mover, waiting) = (thing.Add<ActorEventMover>(), Waiting());
        thing.Transform.Position = new(100, 0, 0);
        Play(1);
        mover.SpeedToPosition(thing.Transform, useController: false, applyGravity: false, faceDirection: false, ignoreHeightDistance: true,
            2, 0, new(104, 0, 0), waiting, -1, secureTime: 0.5f, stopAtTarget: true);
        for (var pauses = 0; pauses < 8; pauses++)
        {
            Hold(true);
            Play(0.7f);
            Hold(false);
            Play(0.17f);
        }
        Assert.True(waiting.Executing);
        Play(0.8f);
        Assert.Equal(104, thing.Transform.Position.X, 0.21f);

        // Pausing, freezing and a tiny time scale are separate ways to stop the game. In slow
        // motion, frames still bring a little progress, which must not be mistaken for an obstacle
        // either.
        void Hold(bool on)
        {
            if (what == "pause")
                Tarv.Game.PauseGame(on);
            else if (what == "frozen time")
                Tarv.Game.FreezeTime(on);
            else
                Tarv.Game.TimeScale = on ? 0.001f : 1;
        }

        // Counts frames and rounds them up: 0.17 seconds at 20 frames per second are 4 frames, or
        // 0.2 seconds. The same number of frames is stepped while the game is held.
        void Play(float seconds)
        {
            for (var i = 0; i < seconds * rate; i++)
                world.Step(1f / rate);
        }
    }

    /// <summary>
    /// The goals are 100 units away and the speed is 1, so none of the three events can continue by
    /// arriving. The first ends through StopMoving, the second because the third Follow takes over
    /// the same mover. Both must have continued before any frame passes.
    /// </summary>
    [Fact]
    public void AnEventContinuesIfItsMoveIsStoppedReplacedOrLosesItsGoal()
    {
        var mover = thing.Add<ActorEventMover>();
        var (stopped, replaced, lost) = (Waiting(), Waiting(), Waiting());
        Follow(stopped, world.Add());
        mover.StopMoving();
        Follow(replaced, world.Add());
        var goal = world.Add();
        Follow(lost, goal);
        Assert.Equal((false, false, true), (stopped.Executing, replaced.Executing, lost.Executing));
        // The mover gets a few frames after this, as it can only notice in its own update that the
        // goal is gone.
        EngineObject.DestroyNow(goal);
        world.Pass(0.1f);
        Assert.False(lost.Executing);

        void Follow(BaseEvent waiting, WorldObject goal)
        {
            goal.Transform.Position = new(100, 0, 0);
            mover.SpeedToObject(thing.Transform, useController: false, applyGravity: false, faceDirection: false, ignoreHeightDistance: false,
                1, 0, goal.Transform, waiting, -1, -1, stopAtTarget: true);
        }
    }

    /// <summary>
    /// The goal's box begins at x = 0.5 and the wall ends at -0.3, so the actor stands in a gap 0.8
    /// wide. With a distance of 0, it would have to reach the goal's centre, which the box
    /// prevents. The event must therefore continue because the actor touches the goal, and soon,
    /// within 0.1 seconds.
    /// </summary>
    [Fact]
    public void AnActorWhoIsSqueezedAgainstTheGoalArrives()
    {
        thing.Add<CharacterMover>();
        var (goal, wall) = (world.Add(), world.Add());
        (goal.Transform.Position, wall.Transform.Position) = (new(1, 0, 0), new(-0.8f, 0, 0));
        goal.Add<BoxCollider>().Size = wall.Add<BoxCollider>().Size = new(1, 5, 5);
        var waiting = Waiting();
        thing.Add<ActorEventMover>().SpeedToObject(thing.Transform, useController: true, applyGravity: false, faceDirection: false,
            ignoreHeightDistance: false, 1, 0, goal.Transform, waiting, -1, -1, stopAtTarget: true);
        world.Pass(0.1f);
        Assert.False(waiting.Executing);
    }

    /// <summary>The player carries a trigger that finds interactions nearby. Missiles have to fly on until they touch the player's body.</summary>
    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 8)]
    public void AMissileOnlyArrivesInTriggersThatBelongToTheGoalsBody(bool isBody, float end)
    {
        // The goal's trigger has a radius of 1.5 around x = 10, so its edge is at 8.5. The
        // missile's own sphere touches it a little earlier, near 8. A DamageZone marks the trigger
        // as part of the body and ends the flight there. Without it, the missile has to fly
        // through to 10, which takes 2 of the 3 seconds.
        thing.Add<SphereCollider>().IsTrigger = true;
        thing.Add<Body>().IsKinematic = true;
        var goal = world.Add();
        var reach = world.Add("Reach", goal);
        var trigger = reach.Add<SphereCollider>();
        (trigger.IsTrigger, trigger.Radius) = (true, 1.5f);
        if (isBody)
            reach.Add<DamageZone>();
        goal.Transform.Position = new(10, 0, 0);
        var waiting = Waiting();
        thing.Add<ActorEventMover>().SpeedToObject(thing.Transform, useController: false, applyGravity: false, faceDirection: false,
            ignoreHeightDistance: false, 5, 0, goal.Transform, waiting, -1, -1, stopAtTarget: true);
        world.Pass(3);
        Assert.False(waiting.Executing);
        Assert.Equal(end, thing.Transform.Position.X, 0.3f);
    }

    /// <summary>The actor is already near enough when it touches the goal. That must not end the next move, too.</summary>
    [Fact]
    public void AnActorWhoTouchesTheGoalCanGoBackAtOnce()
    {
        // The front of the goal's box is at x = 4.5, and the first move is complete at a distance
        // of 0.9, at about 4.1. Arrival and touch thus come close together. If the touch were
        // reported to the second move, that would end near the goal instead of at 0.
        thing.Add<CharacterMover>();
        var goal = world.Add();
        goal.Transform.Position = new(5, 0, 0);
        goal.Add<BoxCollider>().Size = new(1, 5, 5);
        var raid = new MoveEvent([thing]).With(
            Run(new() { toObject = true, targetObject = new() { type = StepObjectType.FoundObjects, objectKey = new("goal") }, distance = 0.9f }),
            Run(new() { position = new(Vector3.Zero) }));
        // The first step looks up its target under this key, so the list has to be filled before
        // the event starts.
        raid.FoundObjects["goal"] = [goal];
        raid.StartEvent(new Starter(), null);
        world.Pass(2);
        Assert.False(raid.Executing);
        Assert.Equal(0, thing.Transform.Position.X, 0.3f);

        static ChangePositionStep Run(ChangePositionStep step)
        {
            (step.move, step.wait, step.useSpeed, step.applyGravity) = (true, true, true, false);
            (step.speedType, step.speed) = (MoveSpeedType.Value, 15);
            return step;
        }
    }

    /// <summary>Returns an event whose only step waits until something else continues the event.</summary>
    private static GameEvent Waiting()
    {
        var waiting = new GameEvent().With(new WaitingStep());
        waiting.StartEvent(new Starter(), null);
        return waiting;
    }

    /// <summary>
    /// Overrides Execute with nothing, so the step never passes control on. The event stays in
    /// Executing until a mover that was given the event continues it.
    /// </summary>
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

    /// <summary>
    /// EaseInQuad squares the elapsed share of the time: after 1 of 2 seconds it is 0.5 * 0.5 =
    /// 0.25, and a quarter of 4 units is 1. At the end, the position must be exact, and the object
    /// faces the positive X axis, which is a yaw of 90.
    /// </summary>
    [Fact]
    public void AMoveByTimeFollowsItsEasing()
    {
        thing.Add<ActorEventMover>().MoveToPosition(thing.Transform, useController: false, applyGravity: false, faceDirection: true, ignoreHeightDistance: true,
            new(4, 0, 0), EaseType.EaseInQuad, 2);
        world.Pass(1);
        Assert.Equal(1, thing.Transform.Position.X, 0.1f);
        world.Pass(1.1f);
        Assert.Equal(new(4, 0, 0), thing.Transform.Position);
        Assert.Equal(90, thing.Transform.EulerAngles.Y, 0.1f);
    }

    /// <summary>
    /// An animated step is followed by one that sets a value at once: size 2 by 3, position 3 by 9.
    /// If the animation still wrote its last value after the event went on, the 3 or the 9 would be
    /// overwritten. The steps take about 7.3 seconds together, so the 10 seconds played are enough.
    /// </summary>
    [Theory]
    [InlineData(24)]
    [InlineData(60)]
    [InlineData(144)]
    public void AMoveIsFinishedBeforeTheNextStepAtAnyFrameRate(int rate)
    {
        thing.Add<MeshRenderer>().Material = new() { MainColor = Color.White };
        List<BaseEventStep> steps =
        [
            new ChangeScaleStep { fade = true, time = new(0.133f), scale = new(new(2)), wait = true }, new ChangeScaleStep { scale = new(new(3)) },
        ];
        // These rotations are given per second, so 90 / t for t seconds makes 90 degrees each,
        // whatever the duration. The eight turns last from 0.3 to 1 second and add up to 720
        // degrees.
        for (var turn = 0; turn < 8; turn++)
            steps.Add(new ChangeRotationStep { fade = true, time = new(0.3f + 0.1f * turn), rotation = new(new(0, 90 / (0.3f + 0.1f * turn), 0)), wait = true });
        // The first fade changes only red, the second only alpha. Each starts from the current
        // colour, so the second must find the finished red of 0.5, and green and blue stay at 1.
        var fade = new FadeColorSettings { time = 0.5f, fromCurrent = true, alpha = false, red = true, endColor = new(0.5f, 0, 0, 1) };
        steps.Add(new FadeObjectStep { color = fade, wait = true });
        steps.Add(new FadeObjectStep { color = new() { time = 0.5f, fromCurrent = true, endColor = new(0, 0, 0, 0.5f) }, wait = true });
        steps.Add(new ChangePositionStep { position = new(new(3, 0, 0)), move = true, time = new(1), wait = true });
        steps.Add(new ChangePositionStep { position = new(new(9, 0, 0)) });
        world.Add("Speaker").AddEvent(Directing(thing).With([.. steps]), EventStartType.Autostart);
        for (var frame = 0; frame < 10 * rate; frame++)
            world.Step(1f / rate);
        Assert.Equal((new Vector3(9, 0, 0), new Vector3(3)), (thing.Transform.Position, thing.Transform.LocalScale));
        // The object still faces the direction of its last move.
        Assert.Equal(90, thing.Transform.EulerAngles.Y, 0.01f);
        Assert.Equal(new Color(0.5f, 1, 1, 0.5f), thing.Get<MeshRenderer>()!.Material!.MainColor);
    }

    /// <summary>Returns an event with these objects as its actors. The event finds them by their names.</summary>
    private static GameEvent Directing(params WorldObject[] actors) =>
        new() { actor = Array.ConvertAll(actors, actor => new EventActor { isFindObject = true, findObject = new() { name = actor.Name } }) };

    [Theory]
    [InlineData(9, 20, "")]
    [InlineData(15, 30, "")]
    [InlineData(3, 50, "has his body on a child")]
    [InlineData(3, 50, "is switched off on the way")]
    [InlineData(3, 50, "disappears at the end of the frame")]
    public void NoMoveLastsForEver(float speed, int rate, string who)
    {
        // For speed 9 at 20 frames per second, a frame covers 0.45, and the goal is put at 11.5
        // frames, or 5.175 units. The object is thus short of the goal in one frame and beyond it
        // in the next.
        thing.Add<CharacterMover>();
        var goal = world.Add("Goal");
        // At this distance, the object reaches the goal in the middle of a frame.
        goal.Transform.Position = new((MathF.Floor(5 * rate / speed) + 0.5f) * speed / rate, 0, 0);
        if (who == "has his body on a child")
            world.Add("Body", goal).Add<BoxCollider>().Size = new(3, 3, 3);
        var run = new ChangePositionStep
        {
            toObject = true, targetObject = new() { aID = 1 }, move = true, wait = true, useSpeed = true,
            speedType = MoveSpeedType.Value, speed = speed, applyGravity = false,
        };
        // The step destroys the runner, but the object only vanishes at the end of the frame. The
        // move therefore still begins with it, and the event must not wait for an object that is
        // about to go.
        BaseEventStep[] steps = who == "disappears at the end of the frame" ? [new DestroyObjectStep(), run] : [run];
        var speaker = world.Add("Speaker").AddEvent(Directing(thing, goal).With(steps), EventStartType.Autostart);
        for (var frame = 0; frame < 4 * rate; frame++)
        {
            world.Step(1f / rate);
            // The runner is switched off after one second, when it has covered about 3 of its 5
            // units. Alive() guards against the case in which it has been destroyed.
            thing.Alive()?.Active = who != "is switched off on the way" || frame < rate;
        }
        Assert.False(speaker.EventStarted);
    }

    /// <summary>
    /// Actor 1 stands for all objects with a Body, so the move is given the destroyed "Fallen" as
    /// well as the living "Thing". The event must not continue early because the fallen one has no
    /// move to finish, nor wait for it for ever. It is still running after 0.5 seconds and has
    /// ended after 1.5, with the walker at 5.
    /// </summary>
    [Fact]
    public void AnEventWaitsForPeopleWhoWalkEvenIfTheLastOfThemHasJustFallen()
    {
        var fallen = world.Add("Fallen");
        thing.Add<Body>().IsKinematic = fallen.Add<Body>().IsKinematic = true;
        var both = Directing(fallen, thing);
        both.actor[1].findObject = new() { type = FindObjectType.Component, name = nameof(Body), multiple = true };
        var speaker = world.Add("Speaker").AddEvent(both.With(new DestroyObjectStep(),
            new ChangePositionStep { moveObject = new(1), position = new(new(5, 0, 0)), move = true, wait = true, useSpeed = true }), EventStartType.Autostart);
        world.Pass(0.5f);
        Assert.True(speaker.EventStarted);
        world.Pass(1);
        Assert.Equal((false, 5f), (speaker.EventStarted, MathF.Round(thing.Transform.Position.X)));
    }

    /// <summary>
    /// Move and shake change the same position at the same time. The shake outlasts the move by 0.2
    /// seconds, so when it takes back its offset, it must not take back the way that the object has
    /// gone. The result has to be exactly 4.
    /// </summary>
    [Fact]
    public void AShakenObjectStillMovesToItsGoal()
    {
        thing.Add<ActorEventMover>().MoveToPosition(thing.Transform, useController: false, applyGravity: false, faceDirection: false, ignoreHeightDistance: false,
            new(4, 0, 0), EaseType.Linear, 1);
        thing.Add<ShakeEventMover>().StartShake(thing.Transform, 1.2f, 0.2f, 0, 0, 30);
        world.Pass(0.41f);
        Assert.NotEqual(1.6f, thing.Transform.Position.X, 0.03f);
        world.Pass(1);
        Assert.Equal(new(4, 0, 0), thing.Transform.Position);
    }

    /// <summary>
    /// The yaws 350 and 10 have their centre at 0, not at 180, so the local offset of -1 points to
    /// smaller Z: the goal is (1, 0, 3) at first and (20, 0, 3) after the jump. With a centre of
    /// 180, it would be at Z = 5. About 20 units remain after the jump, which take 4 of the 5
    /// seconds at a speed of 5.
    /// </summary>
    [Fact]
    public void AnObjectFollowsTheCentreOfOthersWhenTheyMove()
    {
        var (left, right) = (world.Add("Left"), world.Add("Right"));
        (left.Transform.EulerAngles, right.Transform.EulerAngles) = (new(0, 350, 0), new(0, 10, 0));
        left.Transform.Position = new(0, 0, 4);
        right.Transform.Position = new(2, 0, 4);
        var follow = new ChangePositionStep
        {
            moveObject = new() { type = StepObjectType.FoundObjects, objectKey = new("who") },
            toObject = true, targetObject = new(), useCenter = true, localSpace = true, offset = new(0, 0, -1),
            move = true, wait = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 5, stopAtTarget = true,
        };
        var running = new MoveEvent([left, right]) { FoundObjects = { ["who"] = [thing] } }.With(follow);
        running.StartEvent(null, null);
        world.Pass(0.2f);
        left.Transform.Position = right.Transform.Position = new(20, 0, 4);
        world.Pass(5);
        Assert.True(Vector3.Distance(new(20, 0, 3), thing.Transform.Position) < 0.21f, $"The object is at {thing.Transform.Position}.");
        Assert.False(running.Executing);
    }
}
