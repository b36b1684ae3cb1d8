using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Moves the object to which it is attached, for example for an event. A new move replaces the current one.</summary>
public class ActorEventMover : TimedMotion
{
    /// <param name="Speed">The actor's speed, in units per second.</param>
    /// <param name="Distance">Distance from the goal at which the actor stops, in units.</param>
    /// <param name="SecureTime">Seconds without progress after which the actor gives up. With less
    /// than 0.1, the actor never gives up.</param>
    /// <param name="StopsAtGoal">Whether the actor stops exactly at the goal, even if a long frame would take the actor past it.</param>
    private readonly record struct Course(Transform Actor, bool HasGravity, bool Faces, bool IgnoresHeight,
        float Speed, float Distance, float SecureTime, bool StopsAtGoal);

    /// <summary>An actor who moves more slowly than this share of the intended speed counts as stuck.</summary>
    private const float Creeps = 0.05f;

    /// <summary>
    /// Minimum time for which an actor tries to walk before giving up, in seconds of game time, even if the actor has rested for long. Time
    /// may stand still when the move begins, so the first frames don't show whether the actor can walk.
    /// </summary>
    private const float Attempt = 0.05f;

    private CharacterMover? controller;
    private Transform? followed;

    /// <summary>The event that waits for the end of the move; null if none does.</summary>
    private BaseEvent? callback;

    /// <summary>The index of the step with which <see cref="callback"/> continues after the move.</summary>
    private int next;

    // Where the actor last made progress, and how many seconds of game time have passed since then. A new move doesn't reset these
    // fields. So an actor who is blocked from the beginning gives up sooner, or even at once after a long rest.
    private Vector3 lastPosition;
    private float restTime;

    /// <summary>The number of moves that have begun so far. If it has changed, a caller knows that its own move was replaced.</summary>
    internal int LatestMove { get; private set; }

    /// <summary>
    /// Moves the actor towards a target until the actor has arrived or the target is destroyed. If an event waits
    /// for the move, touching the target also ends the move.
    /// </summary>
    /// <param name="useController">Whether to move the actor with its character controller, if it has one.</param>
    /// <param name="speed">The actor's speed, in units per second.</param>
    /// <param name="distance">Distance from the target at which the actor stops, in units.</param>
    /// <param name="callback">The event that continues at <paramref name="next"/> when the move is over; null if none waits.</param>
    /// <param name="secureTime">Seconds without progress after which the actor gives up. With less
    /// than 0.1, the actor never gives up.</param>
    /// <param name="stopAtTarget">Whether the actor stops exactly at the target, even if a long frame would take the actor past it.</param>
    public void SpeedToObject(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        float speed, float distance, Transform target, BaseEvent? callback, int next, float secureTime, bool stopAtTarget)
    {
        SpeedToPosition(actor, useController, applyGravity, faceDirection, ignoreHeightDistance, speed, distance,
            () => target.IsAlive() ? target.Position : null, callback, next, secureTime, stopAtTarget);
        followed = target;
    }

    /// <summary>Moves the actor towards a fixed position.</summary>
    public void SpeedToPosition(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        float speed, float distance, Vector3 position, BaseEvent? callback, int next, float secureTime, bool stopAtTarget) =>
        SpeedToPosition(actor, useController, applyGravity, faceDirection, ignoreHeightDistance, speed, distance,
            () => position, callback, next, secureTime, stopAtTarget);

    /// <param name="getPosition">Called every frame; returns the goal's current position, or null to end the move.</param>
    internal void SpeedToPosition(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        float speed, float distance, Func<Vector3?> getPosition, BaseEvent? callback, int next, float secureTime, bool stopAtTarget)
    {
        var course = new Course(actor, applyGravity, faceDirection, ignoreHeightDistance, speed, distance, secureTime, stopAtTarget);
        Start(actor, useController, float.PositiveInfinity, delta => Approach(course, getPosition(), delta), callback, next);
    }

    /// <param name="time">How long the move takes, in seconds.</param>
    public void MoveToPosition(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        Vector3 position, EaseType interpolation, float time)
    {
        if (faceDirection)
            Face(actor, position, ignoreHeightDistance);
        var start = actor.Position;
        if (Interpolate.Ease(interpolation) is { } ease)
            Start(actor, useController, time, _ => Move(actor,
                Interpolate.Ease(ease, start, position - start, Elapsed, time) - actor.Position, applyGravity ? Ground.Gravity : default));
    }

    /// <param name="direction">The direction in the world. If its length is 1, the actor moves at <paramref name="speed"/>; if its length
    /// is 2, twice as fast. Gravity isn't added, so the direction must point downwards if the actor is to fall.</param>
    public void MoveToDirection(Transform actor, bool useController, Vector3 direction, bool faceDirection, bool ignoreHeightDistance,
        float speed, float time)
    {
        if (faceDirection)
            Face(actor, actor.Position + direction, ignoreHeightDistance);
        Start(actor, useController, time, delta => Move(actor, direction * speed * delta, default));
    }

    /// <summary>
    /// Moves the actor along curves, one for each axis. A curve's value is the offset from the starting position, in units. Its time is in
    /// seconds since the beginning of the move.
    /// </summary>
    public void MoveByCurve(Transform actor, Curve? xCurve, Curve? yCurve, Curve? zCurve, bool localSpace, float time)
    {
        var start = actor.Position;
        Start(actor, false, time, _ =>
        {
            var offset = new Vector3(xCurve?.At(Elapsed) ?? 0, yCurve?.At(Elapsed) ?? 0, zCurve?.At(Elapsed) ?? 0);
            actor.Position = start;
            actor.Position = localSpace ? actor.PointToWorld(offset) : start + offset;
        });
    }

    /// <summary>Ends the move. An event that is waiting for the object to arrive continues immediately.</summary>
    public void StopMoving()
    {
        End();
        controller = null;
        Tell();
    }

    private void Start(Transform actor, bool useController, float time, Action<float> move, BaseEvent? callback = null, int next = -1)
    {
        var (replaced, replacedNext) = (this.callback, this.next);
        (this.callback, this.next, followed) = (callback, next, null);
        LatestMove++;
        controller = useController ? actor.WorldObject.Get<CharacterMover>() : null;
        Begin(time, delta =>
        {
            if (actor.IsAlive())
                move(delta);
            else
                StopMoving();
        });
        // An event that waits for the replaced move has to continue now, or it would wait forever.
        replaced?.StepFinished(replacedNext);
    }

    protected override void EveryFrame()
    {
        if (!Tarv.Game.Paused)
            restTime += Tarv.Game.DeltaTime;
        base.EveryFrame();
    }

    private void Approach(in Course course, Vector3? aim, float delta)
    {
        if (aim is not { } goal)
        {
            Arrive();
            return;
        }
        var (actor, step, start) = (course.Actor, course.Speed * delta, course.Actor.Position);
        var current = LatestMove;
        if (course.IgnoresHeight)
            goal = VectorHelper.AtHeight(goal, actor.Position);
        if (course.StopsAtGoal)
            step = MathF.Min(step, Vector3.Distance(actor.Position, goal));
        if (course.Faces)
            Face(actor, goal, false);
        var direction = course.Faces && controller.IsAlive() ? VectorHelper.Ahead(actor) : goal - actor.Position;
        if (controller.IsAlive())
            Move(actor, Maths.Normalize(direction) * step, course.HasGravity ? Ground.Gravity * delta : default);
        else
            actor.Position = Maths.MoveTowards(actor.Position, goal, step);
        // The actor may have touched the target, and the event may already have begun the next move.
        if (!IsMoving || LatestMove != current)
            return;
        // A fast actor could jump past the goal every frame. So it is enough if any point of this frame's path is near the goal.
        var nearest = NearestOnWay(start, course.IgnoresHeight ? VectorHelper.AtHeight(actor.Position, start) : actor.Position, goal);
        if (IsStuck(course, delta) || VectorHelper.Distance(nearest, goal, course.IgnoresHeight) - course.Distance <= 0.2f)
            Arrive();
    }

    private static Vector3 NearestOnWay(Vector3 from, Vector3 to, Vector3 goal)
    {
        var way = to - from;
        return way == Vector3.Zero ? to : from + way * Maths.Clamp01(Vector3.Dot(goal - from, way) / way.LengthSquared());
    }

    private bool IsStuck(in Course course, float delta)
    {
        if (course.SecureTime < 0.1f)
            return false;
        // Very slow movement doesn't count as progress, since an actor who is blocked by another body still creeps along it. In the first
        // frames of a move, even a free actor hasn't got far yet. So a shorter distance already counts as progress then.
        var (now, creeps) = (course.Actor.Position, Creeps * course.Speed * MathF.Min(course.SecureTime, Elapsed));
        if (Vector3.Distance(now, lastPosition) > creeps)
            (lastPosition, restTime) = (now, 0);
        // The first frame doesn't count, however long it is: if an actor turns back, the first step can lead exactly to the last position.
        return restTime > course.SecureTime && Elapsed > MathF.Max(Attempt, delta);
    }

    private void Move(Transform actor, Vector3 by, Vector3 fall)
    {
        if (controller.IsAlive())
            Ground.Move(controller, by + fall);
        else
            actor.Position += by;
    }

    private static void Face(Transform actor, Vector3 point, bool ignoresHeight)
    {
        if (ignoresHeight)
            point = VectorHelper.AtHeight(point, actor.Position);
        if (!Near.Equal(actor.Position, point))
            actor.Rotation = VectorHelper.Facing(actor.Position, point);
    }

    protected override void WhenInContact(Contact contact)
    {
        if (contact.Phase == ContactPhase.Enter && IsBody(contact.Other))
            Touch(contact.OtherObject);
    }

    /// <summary>
    /// Returns whether a collider belongs to the body of its figure. A figure can also carry triggers that reach far beyond its body, such
    /// as the one with which the player finds interactions. Missiles have to fly on through those.
    /// </summary>
    private bool IsBody(ColliderBase collider) =>
        !collider.IsTrigger || collider.Transform == followed || collider.WorldObject.Get<DamageZone>().IsAlive();

    protected override void WhenMoverHits(MoverHit hit) => Touch(hit.Object);

    /// <summary>Ends the move if the actor has touched its target. Does nothing if no event is waiting for the end of the move.</summary>
    private void Touch(WorldObject other)
    {
        if (callback != null && followed.IsAlive() && other.Transform.IsBelow(followed))
            Arrive();
    }

    private void Arrive()
    {
        End();
        // Stopping the controller can push the actor out of a crowd and against the target again, which must not end the move once more.
        followed = null;
        WhenOver();
        Tell();
    }

    /// <summary>Stops the character controller, which would otherwise keep the velocity of its last move.</summary>
    protected override void WhenOver() => Ground.Move(controller, Vector3.Zero);

    /// <summary>
    /// If an event is waiting for the actor's arrival, lets it continue. An actor that was disabled or destroyed may never arrive.
    /// </summary>
    protected override void WhenDisabled() => Tell();

    protected override void WhenDestroyed() => Tell();

    private void Tell()
    {
        var waiting = callback;
        (callback, followed) = (null, null);
        waiting?.StepFinished(next);
    }
}
