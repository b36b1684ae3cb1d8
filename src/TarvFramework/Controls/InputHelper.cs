using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Converts the values of two input axes into a direction.</summary>
public static class InputHelper
{
    /// <summary>
    /// Returns the direction in which a stick is pushed, as an angle from 0 to 360 degrees. Up is 0, right is 90.
    /// <paramref name="offset"/> is added to the angle, in degrees.
    /// </summary>
    public static float JoystickToAngle(float horizontalAxis, float verticalAxis, float offset)
    {
        var angle = MathF.Atan2(horizontalAxis, verticalAxis) * Maths.ToDegrees + offset;
        return angle < 0 ? angle + 360 : angle > 360 ? angle - 360 : angle;
    }

    /// <summary>
    /// Returns the direction in the world in which a stick points, as seen by <paramref name="transform"/>, for example the camera.
    /// <paramref name="directionOffset"/> turns this direction, in degrees.
    /// </summary>
    public static Vector3 GetDirectionJoystick(
        float horizontalAxis, float verticalAxis, Transform transform, HorizontalPlaneType horizontalPlane, float directionOffset)
    {
        if (horizontalPlane == HorizontalPlaneType.XZ)
        {
            // Ignores how far the camera is tilted. Otherwise "up" would point into the ground when the camera looks straight down.
            var look = Maths.FromEuler(transform.EulerAngles with { X = 0 });
            var flat = Vector3.Transform(new(horizontalAxis, 0, verticalAxis), Maths.AngleAxis(directionOffset, Vector3.UnitY) * look);
            return Maths.Normalize(flat with { Y = 0 });
        }
        var direction = Vector3.Transform(new(horizontalAxis, verticalAxis, 0), Maths.AngleAxis(directionOffset, Vector3.UnitZ) * transform.Rotation);
        return Maths.Normalize(direction with { Z = 0 });
    }
}
