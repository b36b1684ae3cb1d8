using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Moves its object, one move at a time; a new move replaces the running one. Whoever wants to move something adds it.
/// </summary>
public class ActorEventMover : TimedMotion
{
    /// <param name="Speed">Units per second.</param>
    /// <param name="Distance">Where it stops before the goal.</param>
    /// <param name="SecureTime">Gives up after so many seconds without progress; below 0.1 never.</param>
    /// <param name="StopsAtGoal">Never steps past the goal.</param>
    private readonly record struct Course(Transform Actor, bool HasGravity, bool Faces, bool IgnoresHeight,
        float Speed, float Distance, float SecureTime, bool StopsAtGoal);

    private CharacterMover? controller;
    private Transform? followed;

    // The event that waits for the end of a move, and where it then goes on.
    private BaseEvent? callback;
    private int next;

    // They outlast a move: who stands still when a move begins may have done so for long.
    private Vector3 lastPosition;
    private float lastMoveTime;

    /// <summary>Counts its moves, so that who began one knows whether it is still his.</summary>
    internal int LatestMove { get; private set; }

    /// <summary>Follows the target until it is reached, touched or gone.</summary>
    /// <param name="useController">Moves through the actor's character controller, if it has one.</param>
    /// <param name="speed">Units per second.</param>
    /// <param name="distance">Where it stops before the target.</param>
    /// <param name="callback">The event that then goes on at <paramref name="next"/>.</param>
    /// <param name="secureTime">Gives up after so many seconds without progress; below 0.1 never.</param>
    /// <param name="stopAtTarget">Never steps past the target.</param>
    public void SpeedToObject(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        float speed, float distance, Transform target, BaseEvent? callback, int next, float secureTime, bool stopAtTarget)
    {
        SpeedToPosition(actor, useController, applyGravity, faceDirection, ignoreHeightDistance, speed, distance,
            () => target.IsAlive() ? target.Position : null, callback, next, secureTime, stopAtTarget);
        followed = target;
    }

    /// <summary>The same with a fixed goal.</summary>
    public void SpeedToPosition(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        float speed, float distance, Vector3 position, BaseEvent? callback, int next, float secureTime, bool stopAtTarget) =>
        SpeedToPosition(actor, useController, applyGravity, faceDirection, ignoreHeightDistance, speed, distance,
            () => position, callback, next, secureTime, stopAtTarget);

    /// <param name="getPosition">Asked in each frame; none when the goal is gone.</param>
    internal void SpeedToPosition(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        float speed, float distance, Func<Vector3?> getPosition, BaseEvent? callback, int next, float secureTime, bool stopAtTarget)
    {
        var course = new Course(actor, applyGravity, faceDirection, ignoreHeightDistance, speed, distance, secureTime, stopAtTarget);
        Start(actor, useController, float.PositiveInfinity, delta => Approach(course, getPosition(), delta), callback, next);
    }

    /// <param name="time">Seconds.</param>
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

    /// <param name="direction">In the world; a downward part acts as gravity.</param>
    public void MoveToDirection(Transform actor, bool useController, Vector3 direction, bool faceDirection, bool ignoreHeightDistance,
        float speed, float time)
    {
        if (faceDirection)
            Face(actor, actor.Position + direction, ignoreHeightDistance);
        Start(actor, useController, time, delta => Move(actor, direction * speed * delta, default));
    }

    /// <summary>Adds to the present position what the curves say.</summary>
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

    /// <summary>An event that waits for the move goes on.</summary>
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
        // Nobody else would tell it that its move is over.
        replaced?.StepFinished(replacedNext);
    }

    private void Approach(in Course course, Vector3? aim, float delta)
    {
        if (aim is not { } goal)
        {
            Arrive();
            return;
        }
        var (actor, step, start) = (course.Actor, course.Speed * delta, course.Actor.Position);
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
        // Who is fast would run to and fro past his goal for ever.
        var nearest = NearestOnWay(start, course.IgnoresHeight ? VectorHelper.AtHeight(actor.Position, start) : actor.Position, goal);
        if (IsStuck(actor, course.SecureTime) || VectorHelper.Distance(nearest, goal, course.IgnoresHeight) - course.Distance <= 0.2f)
            Arrive();
    }

    private static Vector3 NearestOnWay(Vector3 from, Vector3 to, Vector3 goal)
    {
        var way = to - from;
        return way == Vector3.Zero ? to : from + way * Maths.Clamp01(Vector3.Dot(goal - from, way) / way.LengthSquared());
    }

    private bool IsStuck(Transform actor, float secureTime)
    {
        if (secureTime < 0.1f)
            return false;
        if (actor.Position != lastPosition)
            (lastPosition, lastMoveTime) = (actor.Position, Clock.Now);
        return lastMoveTime + secureTime < Clock.Now;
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
        if (contact.Phase == ContactPhase.Enter)
            Touch(contact.OtherObject);
    }

    protected override void WhenMoverHits(MoverHit hit) => Touch(hit.Object);

    /// <summary>Who is awaited at somebody has arrived when he touches him.</summary>
    private void Touch(WorldObject other)
    {
        if (callback != null && followed.IsAlive() && other.Transform.IsBelow(followed))
            Arrive();
    }

    private void Arrive()
    {
        End();
        WhenOver();
        Tell();
    }

    /// <summary>A mover keeps the velocity of its last move.</summary>
    protected override void WhenOver() => Ground.Move(controller, Vector3.Zero);

    /// <summary>Who is switched off or gone on his way holds no event up.</summary>
    protected override void WhenDisabled() => Tell();

    protected override void WhenDestroyed() => Tell();

    private void Tell()
    {
        var waiting = callback;
        (callback, followed) = (null, null);
        waiting?.StepFinished(next);
    }
}
