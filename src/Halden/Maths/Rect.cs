using System;
using System.Numerics;

namespace Halden;

/// <summary>A rectangle. Setting one edge, such as <see cref="XMin"/>, leaves the opposite edge in place.</summary>
public struct Rect(float x, float y, float width, float height) : IEquatable<Rect>
{
    public float X = x, Y = y, Width = width, Height = height;

    public Rect(Vector2 position, Vector2 size) : this(position.X, position.Y, size.X, size.Y) { }

    public static Rect FromEdges(float left, float top, float right, float bottom) => new(left, top, right - left, bottom - top);

    public float XMin { readonly get => X; set { Width += X - value; X = value; } }
    public float YMin { readonly get => Y; set { Height += Y - value; Y = value; } }
    public float XMax { readonly get => X + Width; set => Width = value - X; }
    public float YMax { readonly get => Y + Height; set => Height = value - Y; }

    public Vector2 Position { readonly get => new(X, Y); set => (X, Y) = (value.X, value.Y); }
    public Vector2 Size { readonly get => new(Width, Height); set => (Width, Height) = (value.X, value.Y); }
    public Vector2 Center { readonly get => new(X + Width / 2, Y + Height / 2); set => (X, Y) = (value.X - Width / 2, value.Y - Height / 2); }

    /// <summary>Returns whether a point is inside. The edges with the lowest x and y count as inside, the other two as outside.</summary>
    public readonly bool Contains(Vector2 point) =>
        point.X >= X && point.X < X + Width && point.Y >= Y && point.Y < Y + Height;

    public readonly bool Overlaps(Rect other) =>
        other.XMax > X && other.X < XMax && other.YMax > Y && other.Y < YMax;

    /// <summary>Returns the area that two rectangles share; its width or height is 0 if they don't overlap.</summary>
    public readonly Rect Cut(Rect other)
    {
        var (left, top) = (MathF.Max(X, other.X), MathF.Max(Y, other.Y));
        return new(left, top, MathF.Max(0, MathF.Min(XMax, other.XMax) - left), MathF.Max(0, MathF.Min(YMax, other.YMax) - top));
    }

    /// <summary>Returns the rectangle with <paramref name="room"/> added on each side.</summary>
    internal readonly Rect Grown(Vector2 room) => new(Position - room, Size + room * 2);

    /// <summary>
    /// Returns the smallest upright rectangle that contains this rectangle after the matrix has been applied
    /// to it. The matrix can also turn the rectangle.
    /// </summary>
    public readonly Rect Moved(in Matrix3x2 place)
    {
        var corners = (Vector2.Transform(new(X, Y), place), Vector2.Transform(new(XMax, Y), place),
            Vector2.Transform(new(XMax, YMax), place), Vector2.Transform(new(X, YMax), place));
        var min = Vector2.Min(Vector2.Min(corners.Item1, corners.Item2), Vector2.Min(corners.Item3, corners.Item4));
        var max = Vector2.Max(Vector2.Max(corners.Item1, corners.Item2), Vector2.Max(corners.Item3, corners.Item4));
        return new(min, max - min);
    }

    public readonly bool Equals(Rect other) => X == other.X && Y == other.Y && Width == other.Width && Height == other.Height;
    public override readonly bool Equals(object? other) => other is Rect rect && Equals(rect);
    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Width, Height);
    public static bool operator ==(Rect a, Rect b) => a.Equals(b);
    public static bool operator !=(Rect a, Rect b) => !a.Equals(b);
    public override readonly string ToString() => $"(x:{X}, y:{Y}, width:{Width}, height:{Height})";
}
