using System;
using System.Numerics;
using Halden;

/// <summary>Finds out where a camera sees the sky between the objects of a scene. Uses a coarse grid and ignores people.</summary>
internal sealed class VisibleSky
{
    private const int Columns = 80, Rows = 45;

    private readonly bool[] covered = new bool[Columns * Rows];

    public VisibleSky(Camera eye)
    {
        var toPicture = eye.View * eye.Projection;
        foreach (var thing in World.Current.FindAll<MeshRenderer>())
            if (thing is { IsSeen: true } and not SkinnedRenderer)
                foreach (var mesh in thing.Meshes)
                    if (mesh.IsAlive())
                        Cover(mesh, thing.Transform.LocalToWorld * toPicture);
    }

    /// <summary>
    /// Returns how much of an ellipse shows the sky, from 0 (hidden) to 1. Positions and sizes are
    /// shares of the image, from its lower left corner.
    /// </summary>
    public float Share(Vector2 middle, Vector2 radius)
    {
        var (seen, all) = (0, 0);
        for (var x = Column(middle.X - radius.X); x <= Column(middle.X + radius.X); x++)
            for (var y = Row(middle.Y - radius.Y); y <= Row(middle.Y + radius.Y); y++)
            {
                if (((Middle(x, y) - middle) / radius).LengthSquared() > 1)
                    continue;
                all++;
                if (x is >= 0 and < Columns && y is >= 0 and < Rows && !covered[y * Columns + x])
                    seen++;
            }
        return all == 0 ? 0 : seen / (float)all;
    }

    private void Cover(Mesh mesh, in Matrix4x4 toPicture)
    {
        var places = new Vector2[mesh.Positions.Length];
        for (var i = 0; i < places.Length; i++)
        {
            var place = Vector4.Transform(mesh.Positions[i], toPicture);
            places[i] = place.W > 0 ? new Vector2(place.X, place.Y) / place.W / 2 + new Vector2(0.5f) : new(float.NaN);
        }
        for (var i = 0; i + 2 < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (places[mesh.Indices[i]], places[mesh.Indices[i + 1]], places[mesh.Indices[i + 2]]);
            // Skips triangles with a corner behind the camera. They belong to the ground below the camera and hide no sky.
            if (!float.IsNaN(a.X + b.X + c.X))
                Cover(a, b, c);
        }
    }

    /// <summary>Marks the cells that a triangle covers. A cell counts as covered if its middle lies in the triangle.</summary>
    private void Cover(Vector2 a, Vector2 b, Vector2 c)
    {
        var (low, high) = (Vector2.Min(a, Vector2.Min(b, c)), Vector2.Max(a, Vector2.Max(b, c)));
        var (left, right) = (Math.Max(0, Column(low.X)), Math.Min(Columns - 1, Column(high.X)));
        for (var y = Math.Max(0, Row(low.Y)); y <= Math.Min(Rows - 1, Row(high.Y)); y++)
            for (var x = left; x <= right; x++)
            {
                var at = Middle(x, y);
                var (ab, bc, ca) = (Side(a, b, at), Side(b, c, at), Side(c, a, at));
                if (ab >= 0 && bc >= 0 && ca >= 0 || ab <= 0 && bc <= 0 && ca <= 0)
                    covered[y * Columns + x] = true;
            }
    }

    private static float Side(Vector2 from, Vector2 to, Vector2 point) => (to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X);

    private static Vector2 Middle(int x, int y) => new((x + 0.5f) / Columns, (y + 0.5f) / Rows);

    private static int Column(float share) => (int)MathF.Floor(Math.Clamp(share, -1, 2) * Columns);

    private static int Row(float share) => (int)MathF.Floor(Math.Clamp(share, -1, 2) * Rows);
}
