using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Turns two axes into a direction.</summary>
public static class InputHelper
{
    /// <summary>Degrees.</summary>
    public static float JoystickToAngle(float horizontalAxis, float verticalAxis, float offset) => throw new NotImplementedException();

    public static Vector3 GetDirectionJoystick(
        float horizontalAxis, float verticalAxis, Transform? transform, HorizontalPlaneType horizontalPlane, float directionOffset) =>
        throw new NotImplementedException();
}
