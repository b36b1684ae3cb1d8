using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Creates simple meshes around the origin, for placeholders, tests and effects. They are one unit wide,
/// except for capsules, whose size can be chosen.
/// </summary>
public static class Shapes
{
    public static Mesh Box(Color? color = null)
    {
        var builder = new Builder(color);
        foreach (var (normal, right) in new[]
        {
            (Vector3.UnitX, Vector3.UnitZ), (-Vector3.UnitX, -Vector3.UnitZ), (Vector3.UnitY, Vector3.UnitX),
            (-Vector3.UnitY, -Vector3.UnitX), (Vector3.UnitZ, -Vector3.UnitX), (-Vector3.UnitZ, Vector3.UnitX),
        })
        {
            var up = Vector3.Cross(right, normal);
            var first = builder.Count;
            for (var i = 0; i < 4; i++)
                builder.Add((normal + right * (i is 1 or 2 ? 1 : -1) + up * (i > 1 ? 1 : -1)) / 2, normal);
            builder.Quad(first, first + 3, first + 2, first + 1);
        }
        return builder.Finish("Box");
    }

    /// <summary>Returns a horizontal square whose upper side is visible.</summary>
    public static Mesh Plane(Color? color = null)
    {
        var builder = new Builder(color);
        for (var i = 0; i < 4; i++)
            builder.Add(new Vector3(i is 1 or 2 ? 1 : -1, 0, i > 1 ? 1 : -1) / 2, Vector3.UnitY);
        builder.Quad(0, 3, 2, 1);
        return builder.Finish("Plane");
    }

    public static Mesh Ball(Color? color = null, int around = 24) => Capsule(0.5f, 1, color, around);

    /// <summary>Returns an upright capsule. Its height includes the round caps.</summary>
    public static Mesh Capsule(float radius, float height, Color? color = null, int around = 24)
    {
        var builder = new Builder(color);
        var rows = around / 2 + 1;
        for (var row = 0; row <= rows; row++)
        {
            // The middle of the capsule has two rings of vertices, one for each end of the straight part.
            var upper = row > rows / 2;
            var angle = MathF.PI * ((upper ? row - 1 : row) / (float)(rows - 1) - 0.5f);
            var shift = (height / 2 - radius) * (upper ? 1 : -1);
            for (var i = 0; i <= around; i++)
            {
                var turn = MathF.Tau * i / around;
                var normal = new Vector3(MathF.Cos(turn) * MathF.Cos(angle), MathF.Sin(angle), MathF.Sin(turn) * MathF.Cos(angle));
                builder.Add(normal * radius + Vector3.UnitY * shift, normal);
            }
        }
        for (var row = 0; row < rows; row++)
            for (var i = 0; i < around; i++)
            {
                var at = row * (around + 1) + i;
                builder.Quad(at, at + around + 1, at + around + 2, at + 1);
            }
        return builder.Finish("Capsule");
    }

    private sealed class Builder(Color? color)
    {
        private readonly List<Vector3> positions = [], normals = [];
        private readonly List<int> indices = [];

        public int Count => positions.Count;

        public void Add(Vector3 position, Vector3 normal)
        {
            positions.Add(position);
            normals.Add(normal);
        }

        /// <summary>
        /// Adds a face between four vertices, given by their indexes. They have to be in clockwise order when seen from the front.
        /// </summary>
        public void Quad(int a, int b, int c, int d) => indices.AddRange([a, b, c, a, c, d]);

        public Mesh Finish(string name)
        {
            var mesh = new Mesh { Name = name, Positions = [.. positions], Normals = [.. normals], Indices = [.. indices] };
            mesh.Colors = new uint[positions.Count];
            Array.Fill(mesh.Colors, (color ?? Color.White).ToRgba());
            mesh.UpdateBounds();
            return mesh;
        }
    }
}
