using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Moves its object, one move at a time; a new move replaces the running one. Whoever wants to move something adds it.
/// </summary>
public class ActorEventMover : Script
{
    /// <summary>Follows the target until it is reached.</summary>
    /// <param name="useController">Moves through the actor's character controller, if it has one.</param>
    /// <param name="speed">Units a second.</param>
    /// <param name="distance">Where it stops before the target.</param>
    /// <param name="callback">The event that then goes on at <paramref name="next"/>.</param>
    /// <param name="secureTime">Gives up after so many seconds without progress; below 0.1 never.</param>
    /// <param name="stopAtTarget">Never steps past the target.</param>
    public void SpeedToObject(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        float speed, float distance, Transform target, BaseEvent? callback, int next, float secureTime, bool stopAtTarget) =>
        throw new NotImplementedException();

    /// <summary>The same with a fixed goal.</summary>
    public void SpeedToPosition(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        float speed, float distance, Vector3 position, BaseEvent? callback, int next, float secureTime, bool stopAtTarget) =>
        throw new NotImplementedException();

    /// <param name="time">Seconds.</param>
    public void MoveToPosition(Transform actor, bool useController, bool applyGravity, bool faceDirection, bool ignoreHeightDistance,
        Vector3 position, EaseType interpolation, float time) => throw new NotImplementedException();

    /// <param name="direction">In the world; a downward part acts as gravity.</param>
    public void MoveToDirection(Transform actor, bool useController, Vector3 direction, bool faceDirection, bool ignoreHeightDistance,
        float speed, float time) => throw new NotImplementedException();

    /// <summary>Adds to the present position what the curves say.</summary>
    public void MoveByCurve(Transform actor, Curve? xCurve, Curve? yCurve, Curve? zCurve, bool localSpace, float time) =>
        throw new NotImplementedException();

    /// <summary>Nobody is told.</summary>
    public void StopMoving() => throw new NotImplementedException();
}
