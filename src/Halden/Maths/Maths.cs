using System;
using System.Numerics;

namespace Halden;

/// <summary>Maths for a left-handed world with angles in degrees, on top of System.Numerics.</summary>
public static class Maths
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    /// <summary>
    /// Returns the matrix that converts local coordinates into those of the parent. It scales first, then rotates, then moves.
    /// </summary>
    public static Matrix4x4 Compose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var place = Matrix4x4.CreateFromQuaternion(rotation);
        place.M11 *= scale.X; place.M12 *= scale.X; place.M13 *= scale.X;
        place.M21 *= scale.Y; place.M22 *= scale.Y; place.M23 *= scale.Y;
        place.M31 *= scale.Z; place.M32 *= scale.Z; place.M33 *= scale.Z;
        place.Translation = position;
        return place;
    }

    /// <summary>
    /// Returns the rotation for Euler angles in degrees. X is pitch (positive looks down), y is yaw (positive turns +z towards
    /// +x), and z is roll. Roll comes first, then pitch, then yaw.
    /// </summary>
    public static Quaternion FromEuler(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    /// <summary>Returns the Euler angles of a rotation, each from 0 to 360 degrees.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        float pitch, yaw, roll;
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            // When looking straight up or down, yaw and roll turn around the same axis. So the whole turn is returned as yaw.
            pitch = MathF.CopySign(90, sinPitch);
            yaw = 2 * MathF.Atan2(q.Y, q.W) * ToDegrees;
            roll = 0;
        }
        else
        {
            pitch = MathF.Asin(sinPitch) * ToDegrees;
            yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)) * ToDegrees;
            roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)) * ToDegrees;
        }
        return new(FullCircle(pitch), FullCircle(yaw), FullCircle(roll));
    }

    private static float FullCircle(float degrees)
    {
        // Rounding errors must not turn 90 into 90.00001 or 0 into 359.99998.
        degrees = MathF.Round(degrees, 4);
        return degrees < 0 ? degrees + 360 : degrees + 0f;
    }

    public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
        Near.Zero(axis) ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * ToRadians);

    /// <summary>
    /// Returns the rotation that looks along a direction, or no rotation if the direction is zero. The result is valid even if the direction
    /// is parallel to <paramref name="up"/>.
    /// </summary>
    public static Quaternion LookRotation(Vector3 direction, Vector3 up)
    {
        var forward = Normalize(direction);
        if (forward == Vector3.Zero)
            return Quaternion.Identity;
        var right = Vector3.Cross(up, forward);
        if (right.LengthSquared() < 1e-8f)
            right = Vector3.Cross(MathF.Abs(forward.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(forward.Y) : Vector3.UnitY, forward);
        right = Vector3.Normalize(right);
        var top = Vector3.Cross(forward, right);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            top.X, top.Y, top.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            0, 0, 0, 1)));
    }

    /// <summary>Returns a vector of length 1 with the same direction. Returns zero if the vector is too short (up to 0.00001).</summary>
    public static Vector3 Normalize(Vector3 vector)
    {
        var length = vector.Length();
        return length > 0.00001f ? vector / length : Vector3.Zero;
    }

    public static Vector2 Normalize(Vector2 vector)
    {
        var length = vector.Length();
        return length > 0.00001f ? vector / length : Vector2.Zero;
    }

    public static float Clamp01(float value) => value < 0 ? 0 : value > 1 ? 1 : value;

    /// <summary>
    /// Turns an even rise from 0 to 1 into one that begins and ends slowly. The share is limited to 0 to 1.
    /// </summary>
    public static float SmoothStep(float share) => (share = Clamp01(share)) * share * (3 - 2 * share);

    /// <summary>Blends two values. The share is limited to 0 to 1.</summary>
    public static float Lerp(float from, float to, float share) => from + (to - from) * Clamp01(share);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float share) => from + (to - from) * Clamp01(share);

    public static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        share = Clamp01(share);
        var (a, b) = (from.Length(), to.Length());
        if (a < 0.00001f || b < 0.00001f)
            return Lerp(from, to, share);
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / (a * b), -1, 1));
        if (angle < 0.0001f)
            return Lerp(from, to, share);
        var axis = Vector3.Cross(from, to);
        // Between opposite directions any axis would do. This one makes a figure turn round instead of tipping over.
        if (axis.LengthSquared() < 1e-10f)
            axis = MathF.Abs(from.Y) < a * 0.9f ? Vector3.UnitY - Project(Vector3.UnitY, from) : Vector3.Cross(from, Vector3.UnitX);
        var turned = Vector3.Transform(from / a, AngleAxis(angle * share * ToDegrees, axis));
        return turned * Lerp(a, b, share);
    }

    /// <summary>
    /// Blends two rotations. Cheaper than <see cref="Slerp(Quaternion, Quaternion, float)"/>, but
    /// the speed of the turn isn't quite constant.
    /// </summary>
    public static Quaternion Lerp(Quaternion from, Quaternion to, float share) => Quaternion.Lerp(from, to, Clamp01(share));

    public static Quaternion Slerp(Quaternion from, Quaternion to, float share) => Quaternion.Slerp(from, to, Clamp01(share));

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var length = way.Length();
        return length <= step || length < 1e-10f ? to : from + way / length * step;
    }

    /// <summary>
    /// Turns a vector towards another one by at most <paramref name="degrees"/>, and changes its
    /// length by at most <paramref name="lengthStep"/>.
    /// </summary>
    public static Vector3 RotateTowards(Vector3 from, Vector3 to, float degrees, float lengthStep)
    {
        var (a, b) = (from.Length(), to.Length());
        if (a < 0.00001f || b < 0.00001f)
            return MoveTowards(from, to, lengthStep);
        var angle = Angle(from, to);
        var turned = angle <= degrees ? to / b : Slerp(from / a, to / b, degrees / angle);
        return Normalize(turned) * MoveTowards(a, b, lengthStep);
    }

    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees)
    {
        var angle = Angle(from, to);
        return angle <= degrees ? to : Quaternion.Slerp(from, to, degrees / angle);
    }

    /// <summary>Returns the angle between two directions, from 0 to 180 degrees.</summary>
    public static float Angle(Vector3 from, Vector3 to)
    {
        var lengths = from.Length() * to.Length();
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(from, to) / lengths, -1, 1)) * ToDegrees;
    }

    public static float Angle(Quaternion from, Quaternion to) =>
        2 * MathF.Acos(Math.Min(1, MathF.Abs(Quaternion.Dot(from, to)))) * ToDegrees;

    /// <summary>Returns the shortest turn from one angle to another, from −180 to 180 degrees.</summary>
    public static float DeltaAngle(float from, float to)
    {
        var turn = Repeat(to - from, 360);
        return turn > 180 ? turn - 360 : turn;
    }

    /// <summary>Wraps a value into the range from 0 to <paramref name="length"/>. With a length of 360, for example, 370 becomes 10.</summary>
    public static float Repeat(float value, float length) => value - MathF.Floor(value / length) * length;

    /// <summary>Returns a number that moves from 0 to <paramref name="length"/> and back again while <paramref name="value"/> rises.</summary>
    public static float PingPong(float value, float length)
    {
        value = Repeat(value, length * 2);
        return length - MathF.Abs(value - length);
    }

    public static Vector3 Project(Vector3 vector, Vector3 onto)
    {
        // Scales the vector to a length near 1. The square of a tiny length would be rounded to zero.
        var size = MathF.Max(MathF.Abs(onto.X), MathF.Max(MathF.Abs(onto.Y), MathF.Abs(onto.Z)));
        if (size == 0)
            return Vector3.Zero;
        onto /= size;
        return onto * (Vector3.Dot(vector, onto) / onto.LengthSquared());
    }

    /// <summary>
    /// Divides x, y and z of <paramref name="a"/> by x, y and z of <paramref name="b"/>. Dividing by zero gives zero.
    /// </summary>
    public static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}

/// <summary>Approximate comparisons, which ignore rounding errors. The operators of System.Numerics compare exactly.</summary>
public static class Near
{
    public static bool Equal(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-10f;

    public static bool Equal(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    public static bool Equal(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    public static bool Zero(Vector3 vector) => vector.LengthSquared() < 1e-10f;
}
