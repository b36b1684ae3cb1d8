using System.Numerics;

namespace Halden;

/// <summary>A box whose edges are parallel to the axes of its space, such as the bounds of a collider or a mesh.</summary>
public readonly record struct Box(Vector3 Min, Vector3 Max)
{
    public static Box Around(Vector3 center, Vector3 size) => new(center - size / 2, center + size / 2);

    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    public bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    /// <summary>
    /// Returns the point of the box that is closest to <paramref name="point"/>. A point inside the box is returned unchanged.
    /// </summary>
    public Vector3 ClosestPoint(Vector3 point) => Vector3.Clamp(point, Min, Max);

    public bool Overlaps(Box other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y &&
        Min.Z <= other.Max.Z && Max.Z >= other.Min.Z;

    public Box Include(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Box Include(Box other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Vector3 Corner(int index) => new(
        (index & 1) == 0 ? Min.X : Max.X, (index & 2) == 0 ? Min.Y : Max.Y, (index & 4) == 0 ? Min.Z : Max.Z);

    /// <summary>Applies the matrix to the eight corners of this box, and returns the box around the moved corners.</summary>
    public Box Moved(Matrix4x4 place)
    {
        var first = Vector3.Transform(Corner(0), place);
        var moved = new Box(first, first);
        for (var i = 1; i < 8; i++)
            moved = moved.Include(Vector3.Transform(Corner(i), place));
        return moved;
    }
}
