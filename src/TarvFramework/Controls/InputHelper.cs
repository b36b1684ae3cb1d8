using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Turns two axes into a direction.</summary>
public static class InputHelper
{
    /// <summary>Degrees.</summary>
    public static float JoystickToAngle(float horizontalAxis, float verticalAxis, float offset)
    {
        var angle = MathF.Atan2(horizontalAxis, verticalAxis) * 57.29578f + offset;
        return angle < 0 ? angle + 360 : angle > 360 ? angle - 360 : angle;
    }

    public static Vector3 GetDirectionJoystick(
        float horizontalAxis, float verticalAxis, Transform? transform, HorizontalPlaneType horizontalPlane, float directionOffset) =>
        throw new NotImplementedException();
}
