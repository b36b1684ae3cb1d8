using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Turns its object over time. Other scripts can turn the object meanwhile, since each frame only adds to its current rotation.
/// </summary>
public class ActorEventRotator : TimedMotion
{
    /// <summary>Turns the actor to the left or right, but not up or down, until it faces the position.</summary>
    public void RotateToPosition(Transform actor, Vector3 position, EaseType interpolation, float time)
    {
        var place = actor.Position;
        if (Near.Equal(VectorHelper.AtHeight(position, place), place))
        {
            End();
            return;
        }
        var (angles, goal) = (actor.EulerAngles, Maths.ToEuler(VectorHelper.Facing(place, position)));
        Rotation(actor, time, Tarv.GameSettings.horizontalPlane == HorizontalPlaneType.XY
            ? new(0, 0, Maths.DeltaAngle(angles.Z, goal.Z)) : new(0, Maths.DeltaAngle(angles.Y, goal.Y), 0), interpolation);
    }

    /// <param name="direction">How fast the actor turns about each axis, in degrees per second.</param>
    public void Rotation(Transform actor, float time, Vector3 direction) => Begin(time, delta => Turn(actor, direction * delta));

    /// <param name="rotation">How far the actor turns about each axis in total, in degrees.</param>
    public void Rotation(Transform actor, float time, Vector3 rotation, EaseType interpolation)
    {
        var turned = Vector3.Zero;
        if (Interpolate.Ease(interpolation) is { } ease)
            Begin(time, _ => TurnTo(actor, Interpolate.Ease(ease, Vector3.Zero, rotation, Elapsed, time), ref turned));
    }

    /// <summary>
    /// Turns the actor by angles that change over time. Each curve gives the angle about one axis, in degrees, for the seconds since the start.
    /// </summary>
    public void RotateByCurve(Transform actor, Curve? xCurve, Curve? yCurve, Curve? zCurve, float time)
    {
        var turned = Vector3.Zero;
        Begin(time, _ => TurnTo(actor, new(xCurve?.At(Elapsed) ?? 0, yCurve?.At(Elapsed) ?? 0, zCurve?.At(Elapsed) ?? 0), ref turned));
    }

    private static void TurnTo(Transform actor, Vector3 angles, ref Vector3 turned)
    {
        Turn(actor, angles - turned);
        turned = angles;
    }

    /// <summary>Turns the actor about its own axes.</summary>
    private static void Turn(Transform actor, Vector3 angles)
    {
        if (actor.IsAlive())
            actor.Rotation *= Maths.FromEuler(angles);
    }

    public void StopMoving() => End();
}

/// <summary>Scales its object over time.</summary>
public class ActorEventScaler : TimedMotion
{
    public void Scale(Transform actor, float time, Vector3 scale, EaseType interpolation)
    {
        var start = actor.LocalScale;
        if (Interpolate.Ease(interpolation) is { } ease)
            Begin(time, _ => actor.Alive()?.LocalScale = Interpolate.Ease(ease, start, scale - start, Elapsed, time));
    }

    public void StopMoving() => End();
}
