using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Finds another direction for a fleeing combatant who is stuck. The first attempt turns aside by 90
/// degrees, and each further attempt by another 5.
/// </summary>
internal sealed class MoveAIEscape
{
    /// <summary>
    /// Minimum distance that a combatant has to move between two checks, in units. A combatant who has moved less is stuck.
    /// </summary>
    private const float StuckDistance = 0.05f;

    /// <summary>Seconds until the next check whether the combatant is still moving.</summary>
    private float time = 1;
    private Vector3 lastPosition;

    /// <summary>The direction to the pursuer when the combatant began to flee or last turned aside, in degrees.</summary>
    private float lastTargetAngle;

    /// <summary>
    /// The angle between the direction in which the combatant flees and the direct way away from the pursuer, in
    /// degrees. Changes whenever the combatant is stuck.
    /// </summary>
    private float angle;
    private bool isRight;

    /// <summary>The direction in which to flee; null to flee directly away from the pursuer.</summary>
    public Vector3? Direction { get; private set; }

    public void Start(Transform own, Transform? target, HorizontalPlaneType plane)
    {
        Reset();
        time = 1;
        lastPosition = own.Position;
        lastTargetAngle = target.IsAlive() ? VectorHelper.HorizontalAngleGlobal(own, target.Position, plane) : 0;
    }

    private void Reset() => (Direction, angle, isRight) = (null, 0, Chance.Int(0, 2) == 1);

    public void Check(float delta, Transform own, Transform target, HorizontalPlaneType plane)
    {
        if (time > 0)
        {
            time -= delta;
            return;
        }
        time = 0.2f;
        var targetAngle = VectorHelper.HorizontalAngleGlobal(own, target.Position, plane);
        if (Vector3.Distance(own.Position, lastPosition) < StuckDistance)
        {
            lastTargetAngle = targetAngle;
            TurnAside(own.Position - target.Position, plane);
        }
        // The pursuer has come round to another side, so the direction away from the pursuer may be free now.
        else if (MathF.Abs(Maths.DeltaAngle(lastTargetAngle, targetAngle)) > 90)
            Reset();
        lastPosition = own.Position;
    }

    private void TurnAside(Vector3 away, HorizontalPlaneType plane)
    {
        if (away == Vector3.Zero)
            return;
        angle = isRight ? angle < 90 ? 90 : angle + 5 : angle > -90 ? -90 : angle - 5;
        if (MathF.Abs(angle) > 360)
            angle = 0;
        var turn = plane == HorizontalPlaneType.XY ? Maths.AngleAxis(-angle, Vector3.UnitZ) : Maths.AngleAxis(angle, Vector3.UnitY);
        Direction = Vector3.Transform(Maths.Normalize(away), turn);
    }
}
