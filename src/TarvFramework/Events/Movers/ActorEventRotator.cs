using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Both leave a running change at once for a new one, and tell nobody when they have ended.

/// <summary>Turns its object over time, by differences, so that other motions add to it.</summary>
public class ActorEventRotator : Script
{
    /// <summary>Turns about the upright axis until the actor faces the position.</summary>
    public void RotateToPosition(Transform actor, Vector3 position, EaseType interpolation, float time) => throw new NotImplementedException();

    /// <param name="direction">Degrees a second.</param>
    public void Rotation(Transform actor, float time, Vector3 direction) => throw new NotImplementedException();

    /// <param name="rotation">Degrees in all.</param>
    public void Rotation(Transform actor, float time, Vector3 rotation, EaseType interpolation) => throw new NotImplementedException();

    public void RotateByCurve(Transform actor, Curve? xCurve, Curve? yCurve, Curve? zCurve, float time) => throw new NotImplementedException();

    public void StopMoving() => throw new NotImplementedException();
}

/// <summary>Scales its object over time.</summary>
public class ActorEventScaler : Script
{
    public void Scale(Transform actor, float time, Vector3 scale, EaseType interpolation) => throw new NotImplementedException();

    public void StopMoving() => throw new NotImplementedException();
}
