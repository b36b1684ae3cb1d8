using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Stored data contains the numeric values of these enums, so they must not change.

public enum Vector3Operator { Add = 0, Sub = 1, Set = 2, Cross = 3, Min = 4, Max = 5, Scale = 6, Project = 7, Reflect = 8 }

public enum HorizontalPlaneType
{
    /// <summary>For 3D games: y is the height, and objects face along their own z axis.</summary>
    XZ = 0,

    /// <summary>For 2D games: z is the height, and objects face along their own y axis.</summary>
    XY = 1,
}

/// <summary>The side of an object on which something else is.</summary>
public enum Orientation { None = 0, Front = 1, Back = 2, Left = 3, Right = 4 }

/// <summary>
/// Helper methods for vectors: the operations that data can choose from, conversions between world, screen and
/// GUI positions, and horizontal distances and angles.
/// </summary>
public static class VectorHelper
{
    public static void UseOperator(ref Vector3 result, Vector3 value, Vector3Operator op) => result = op switch
    {
        Vector3Operator.Add => result + value,
        Vector3Operator.Sub => result - value,
        Vector3Operator.Set => value,
        Vector3Operator.Cross => Vector3.Cross(result, value),
        Vector3Operator.Min => Vector3.Min(result, value),
        Vector3Operator.Max => Vector3.Max(result, value),
        Vector3Operator.Scale => result * value,
        Vector3Operator.Project => Maths.Project(result, value),
        Vector3Operator.Reflect => Vector3.Reflect(result, value),
        _ => result,
    };

    /// <summary>
    /// Returns the vector from the origin to the target. This vector isn't normalized: its length is the distance between the two points.
    /// </summary>
    public static Vector3 GetDirection(Vector3 origin, Vector3 target) => target - origin;

    public static Vector3 RotateAround(Vector3 point, Vector3 pivot, Quaternion angle) => Vector3.Transform(point - pivot, angle) + pivot;

    public static Quaternion LookAt(Vector3 origin, Vector3 target) => Maths.LookRotation(target - origin, Vector3.UnitY);

    private static bool IsFlat => Tarv.GameSettings.horizontalPlane == HorizontalPlaneType.XY;

    /// <summary>The axis about which figures turn.</summary>
    internal static Vector3 Up => IsFlat ? Vector3.UnitZ : Vector3.UnitY;

    /// <summary>Returns the rotation with which a figure faces a target. In 2D games, the figure turns only about the Z axis.</summary>
    public static Quaternion Facing(Vector3 origin, Vector3 target) => IsFlat
        ? Maths.AngleAxis(MathF.Atan2(origin.X - target.X, target.Y - origin.Y) * Maths.ToDegrees, Vector3.UnitZ) : LookAt(origin, target);

    /// <summary>Returns the direction that a figure faces.</summary>
    public static Vector3 Ahead(Transform figure) => IsFlat ? figure.Up : figure.Forward;

    /// <summary>Returns the point, moved to the height of the other point.</summary>
    public static Vector3 AtHeight(Vector3 point, Vector3 other) => IsFlat ? point with { Z = other.Z } : point with { Y = other.Y };

    public static Vector3 ScreenToGUI(Vector3 point) => ToGUI(point, TarvCore.Instance.UIMatrix.RevertMatrix);

    public static Vector3 GUIToScreen(Vector3 point)
    {
        var pixel = Vector3.Transform(point, TarvCore.Instance.UIMatrix.Matrix);
        return pixel with { Y = Display.Height - pixel.Y };
    }

    private static Vector3 ToGUI(Vector3 point, in Matrix4x4 revert) => Vector3.Transform(point with { Y = Display.Height - point.Y }, revert);

    /// <summary>
    /// Returns half the size of the main camera's area on the screen, in whole pixels. This is the area's centre only if the
    /// area begins at the corner of the screen.
    /// </summary>
    public static Vector3 GetScreenCenter()
    {
        var size = Camera.Main is { } camera ? camera.PixelArea.Size : new(Display.Width, Display.Height);
        return new((int)size.X / 2, (int)size.Y / 2, 0);
    }

    /// <summary>Returns the average position of the first <paramref name="touchCount"/> fingers.</summary>
    public static Vector3 GetTouchPosition(int touchCount) => Average(touchCount, finger => finger.Position);

    public static Vector3 GetTouchMove(int touchCount) => Average(touchCount, finger => finger.Delta);

    private static Vector3 Average(int touchCount, Func<Finger, Vector2> part)
    {
        var sum = Vector2.Zero;
        for (var i = 0; i < touchCount; i++)
            sum += part(Input.Fingers[i]);
        return touchCount <= 0 ? Vector3.Zero : new(sum / touchCount, 0);
    }

    /// <summary>Returns the GUI position of a point in the world. Z is the distance from the camera.</summary>
    /// <param name="fullScreen">Whether the position is for a GUI that fills the whole screen. Otherwise it is for a GUI with
    /// the padding and scale mode of the game settings.</param>
    public static Vector3 WorldToScreenPosition(Vector3 worldPosition, bool fullScreen)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var core = TarvCore.Instance;
        return ToGUI(camera.WorldToScreen(worldPosition), fullScreen ? core.FullScreenRevertMatrix : core.UIMatrix.RevertMatrix);
    }

    /// <summary>
    /// Returns whether a point is in the main camera's view, even if something hides it. Points just outside the screen
    /// also count, up to a tenth of its size.
    /// </summary>
    public static bool IsVisible(Vector3 worldPosition) =>
        Camera.Main?.WorldToViewport(worldPosition) is { X: >= -0.1f and <= 1.1f, Y: >= -0.1f and <= 1.1f, Z: >= 0 };

    public static void LimitVector3(ref Vector3 v, float min, float max)
    {
        ValueHelper.Limit(ref v.X, min, max);
        ValueHelper.Limit(ref v.Y, min, max);
        ValueHelper.Limit(ref v.Z, min, max);
    }

    public static void LimitVector2(ref Vector2 v, float min, float max)
    {
        ValueHelper.Limit(ref v.X, min, max);
        ValueHelper.Limit(ref v.Y, min, max);
    }

    public static void SecureRotationVector(ref Vector3 v)
    {
        ValueHelper.SecureRotation(ref v.X);
        ValueHelper.SecureRotation(ref v.Y);
        ValueHelper.SecureRotation(ref v.Z);
    }

    /// <summary>
    /// Adds or subtracts <paramref name="change"/> until each component lies between the bounds. With a
    /// minimum of 0 and a change of 360, −90 becomes 270.
    /// </summary>
    public static void SecureVector(ref Vector3 v, float min, float max, float change)
    {
        Secure(ref v.X, min, max, change);
        Secure(ref v.Y, min, max, change);
        Secure(ref v.Z, min, max, change);
    }

    private static void Secure(ref float value, float min, float max, float change)
    {
        // Adding a small number to a very large one doesn't change it. The loop would then never reach the limit.
        while (value < min && value + change != value)
            value += change;
        while (value > max && value - change != value)
            value -= change;
    }

    /// <summary>
    /// Removes full turns from each angle, so that 400 becomes 40, and −400 becomes −40. An angle of exactly 360 stays 360.
    /// </summary>
    public static void ToAngle(ref Vector3 value) => value = new(ToAngle(value.X), ToAngle(value.Y), ToAngle(value.Z));

    private static float ToAngle(float value) =>
        value < 0 ? value + 360 * (int)(value / -360) : value > 360 ? value - 360 * (int)(value / 360) : value;

    public static float Distance(Vector3 a, Vector3 b, bool ignoreHeightDistance) =>
        Distance(a, b, ignoreHeightDistance, Tarv.GameSettings.horizontalPlane);

    public static float Distance(Vector3 a, Vector3 b, bool ignoreHeightDistance, HorizontalPlaneType horizontalPlane)
    {
        if (ignoreHeightDistance)
            a = horizontalPlane == HorizontalPlaneType.XY ? a with { Z = b.Z } : a with { Y = b.Y };
        return Vector3.Distance(a, b);
    }

    /// <summary>Returns the distance between two objects, or infinity if one of them is missing.</summary>
    public static float Distance(WorldObject? user, WorldObject? target, bool ignoreHeightDistance) =>
        user.IsAlive() && target.IsAlive()
            ? Distance(user.Transform.Position, target.Transform.Position, ignoreHeightDistance) : float.PositiveInfinity;

    /// <summary>
    /// Returns the horizontal angle of a position as seen from an object, from −180 to 180 degrees. 0 is
    /// straight ahead, and positive angles are to the right.
    /// </summary>
    public static float HorizontalAngle(Transform origin, Vector3 position, HorizontalPlaneType planeType) =>
        Angle(origin.PointToLocal(position), planeType);

    /// <summary>
    /// Returns the horizontal direction from an object to a position, as an angle from −180 to 180 degrees. 0 is the world's
    /// forward axis. The object's own rotation doesn't matter.
    /// </summary>
    public static float HorizontalAngleGlobal(Transform origin, Vector3 position, HorizontalPlaneType planeType) =>
        Angle(position - origin.Position, planeType);

    /// <summary>
    /// Returns the horizontal angle between the directions that two objects face, from −180 to 180 degrees. It is
    /// positive if the target faces further to the right.
    /// </summary>
    public static float HorizontalDirectionAngle(Transform origin, Transform target, HorizontalPlaneType planeType) =>
        Angle(origin.DirectionToLocal(planeType == HorizontalPlaneType.XY ? target.Up : target.Forward), planeType);

    private static float Angle(Vector3 way, HorizontalPlaneType planeType) =>
        MathF.Atan2(way.X, planeType == HorizontalPlaneType.XY ? way.Y : way.Z) * Maths.ToDegrees;

    public static Orientation GetOrientation(Transform transform, Transform other, HorizontalPlaneType planeType) =>
        ToOrientation(HorizontalAngle(transform, other.Position, planeType));

    public static Orientation GetOrientationGlobal(Transform transform, Transform other, HorizontalPlaneType planeType) =>
        ToOrientation(HorizontalAngleGlobal(transform, other.Position, planeType));

    // Rounded, since diagonals are common on battle grids. Tiny errors would otherwise decide whether they count as the front or the side.
    private static Orientation ToOrientation(float angle) => MathF.Round(angle, 2) switch
    {
        >= -45 and <= 45 => Orientation.Front,
        >= 45 and <= 135 => Orientation.Right,
        >= -135 and <= -45 => Orientation.Left,
        >= 135 or <= -135 => Orientation.Back,
        _ => Orientation.None,
    };

    /// <summary>
    /// Returns the point on a circle at an angle in degrees. On the screen, where y counts downwards, angle 0 is below the
    /// centre and 90 to its right.
    /// </summary>
    public static Vector2 CirclePosition(Vector2 center, float radius, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Maths.ToRadians);
        return center + new Vector2(sin, cos) * radius;
    }
}
