using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Turns two axes into a direction.</summary>
public static class InputHelper
{
    /// <summary>Degrees from 0 to 360: straight up is 0, right is 90.</summary>
    public static float JoystickToAngle(float horizontalAxis, float verticalAxis, float offset)
    {
        var angle = MathF.Atan2(horizontalAxis, verticalAxis) * Maths.ToDegrees + offset;
        return angle < 0 ? angle + 360 : angle > 360 ? angle - 360 : angle;
    }

    /// <summary>A direction in the world, as whoever looks along the transform means it.</summary>
    public static Vector3 GetDirectionJoystick(
        float horizontalAxis, float verticalAxis, Transform transform, HorizontalPlaneType horizontalPlane, float directionOffset)
    {
        if (horizontalPlane == HorizontalPlaneType.XZ)
        {
            // A camera that looks straight down would leave nothing of the way ahead.
            var look = Maths.FromEuler(transform.EulerAngles with { X = 0 });
            var flat = Vector3.Transform(new(horizontalAxis, 0, verticalAxis), Maths.AngleAxis(directionOffset, Vector3.UnitY) * look);
            return Maths.Normalize(flat with { Y = 0 });
        }
        var direction = Vector3.Transform(new(horizontalAxis, verticalAxis, 0), Maths.AngleAxis(directionOffset, Vector3.UnitZ) * transform.Rotation);
        return Maths.Normalize(direction with { Z = 0 });
    }
}
