using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Makes coarser meshes for distant objects (mesh decimation). Merges neighbouring points where that changes the shape least.
/// </summary>
public static class MeshSimplifier
{
    /// <param name="share">The share of triangles to keep, from 0 to 1.</param>
    /// <param name="keepsFeatures">Whether to leave small patches of one colour unchanged, such as eyes and
    /// brows, together with the surface around them.</param>
    public static Mesh Simplify(Mesh mesh, float share, bool keepsFeatures = false)
    {
        var work = new Simplification(mesh);
        var kept = keepsFeatures ? work.KeepFeatures() : 0;
        work.Reduce(share, kept);
        return work.Finish();
    }

    /// <summary>
    /// Measures how far a point is from a number of planes. <see cref="At"/> returns the weighted sum of its
    /// squared distances from all planes that were added.
    /// </summary>
    private struct Quadric
    {
        private double xx, xy, xz, xw, yy, yz, yw, zz, zw, ww;

        public void Add(Vector3 normal, Vector3 on, double weight)
        {
            double x = normal.X, y = normal.Y, z = normal.Z, w = -Vector3.Dot(normal, on);
            xx += weight * x * x; xy += weight * x * y; xz += weight * x * z; xw += weight * x * w;
            yy += weight * y * y; yz += weight * y * z; yw += weight * y * w;
            zz += weight * z * z; zw += weight * z * w; ww += weight * w * w;
        }

        public void Add(in Quadric other)
        {
            xx += other.xx; xy += other.xy; xz += other.xz; xw += other.xw;
            yy += other.yy; yz += other.yz; yw += other.yw;
            zz += other.zz; zw += other.zw; ww += other.ww;
        }

        public readonly double At(Vector3 p) =>
            xx * p.X * p.X + 2 * xy * p.X * p.Y + 2 * xz * p.X * p.Z + 2 * xw * p.X
            + yy * p.Y * p.Y + 2 * yz * p.Y * p.Z + 2 * yw * p.Y + zz * p.Z * p.Z + 2 * zw * p.Z + ww;
    }

    /// <summary>Simplifies one mesh by merging its points. A point stands for all vertices at the same place.</summary>
    private sealed class Simplification
    {
        private readonly Mesh mesh;
        private readonly int[] corners, pointOf;
        private readonly List<Vector3> places = [];
        private readonly List<List<int>> triangles = [];
        private readonly Quadric[] quadrics;
        private readonly bool[] kept;
        private readonly int[] stamps;
        private readonly PriorityQueue<(int From, int To, int Stamp), double> waiting = new();
        private readonly List<(int Old, int New)> moves = [];
        private int left;

        public Simplification(Mesh mesh)
        {
            this.mesh = mesh;
            corners = (int[])mesh.Indices.Clone();
            pointOf = new int[mesh.Positions.Length];
            var known = new Dictionary<Vector3, int>();
            for (var i = 0; i < pointOf.Length; i++)
            {
                if (!known.TryGetValue(mesh.Positions[i], out var point))
                {
                    known[mesh.Positions[i]] = point = places.Count;
                    places.Add(mesh.Positions[i]);
                    triangles.Add([]);
                }
                pointOf[i] = point;
            }
            quadrics = new Quadric[places.Count];
            stamps = new int[places.Count];
            for (var i = 0; i < corners.Length; i += 3)
                Join(i);
            kept = new bool[places.Count];
            for (var i = 0; i < corners.Length; i += 3)
                if (corners[i] >= 0)
                    AddPlane(i);
            AddBorders();
            for (var point = 0; point < places.Count; point++)
                Offer(point);
        }

        /// <summary>
        /// Protects small patches of one colour, such as eyes, and the surface around them, so that they aren't
        /// simplified. Returns the number of protected triangles.
        /// </summary>
        public int KeepFeatures()
        {
            var seen = new HashSet<int>();
            for (var first = 0; first < corners.Length; first += 3)
                if (corners[first] >= 0 && seen.Add(first))
                    KeepSmallPatch(first, seen);
            // Keeps a feature, such as an eye, together with the surface around it. If that surface
            // were simplified, it could cover the feature.
            var reach = mesh.Bounds.Size.LengthSquared() * 1e-4f;
            var features = new List<Vector3>();
            for (var i = 0; i < kept.Length; i++)
                if (kept[i])
                    features.Add(places[i]);
            for (var i = 0; i < kept.Length; i++)
                kept[i] = kept[i] || features.Exists(place => Vector3.DistanceSquared(place, places[i]) < reach);
            var count = 0;
            for (var first = 0; first < corners.Length; first += 3)
                if (corners[first] >= 0 && kept[Point(first)] && kept[Point(first + 1)] && kept[Point(first + 2)])
                    count++;
            return count;
        }

        private void KeepSmallPatch(int start, HashSet<int> seen)
        {
            var patch = new List<int> { start };
            var extent = new Box(places[Point(start)], places[Point(start)]);
            for (var i = 0; i < patch.Count; i++)
                for (var corner = patch[i]; corner < patch[i] + 3; corner++)
                {
                    extent = extent.Include(places[Point(corner)]);
                    foreach (var next in triangles[Point(corner)])
                        if (Color(corners[next]) == Color(corners[start]) && seen.Add(next))
                            patch.Add(next);
                }
            if (extent.Size.Length() > mesh.Bounds.Size.Length() * 0.05f)
                return;
            foreach (var first in patch)
                for (var i = 0; i < 3; i++)
                    kept[Point(first + i)] = true;
        }

        /// <summary>
        /// Removes unprotected triangles until only the given share of them is left. <paramref name="kept"/> is the
        /// number of protected triangles, which always stay.
        /// </summary>
        public void Reduce(float share, int kept)
        {
            var wanted = (int)(kept + (left - kept) * share);
            while (left > wanted && waiting.TryDequeue(out var pair, out _))
                // A pair is out of date if one of its points has changed since the pair was queued.
                if (pair.Stamp == stamps[pair.From] + stamps[pair.To] && Allows(pair.From, pair.To))
                    Collapse(pair.From, pair.To);
        }

        public Mesh Finish()
        {
            var number = new Dictionary<int, int>();
            var kept = new List<int>();
            var indices = new List<int>();
            foreach (var corner in corners)
            {
                if (corner < 0)
                    continue;
                if (!number.TryGetValue(corner, out var at))
                {
                    number[corner] = at = kept.Count;
                    kept.Add(corner);
                }
                indices.Add(at);
            }
            T[] Pick<T>(T[] from) => from.Length == 0 ? [] : [.. kept.ConvertAll(vertex => from[vertex])];
            return new Mesh
            {
                Name = mesh.Name, Indices = [.. indices], Bounds = mesh.Bounds,
                Positions = Pick(mesh.Positions), Normals = Pick(mesh.Normals), Uvs = Pick(mesh.Uvs), Colors = Pick(mesh.Colors),
                Bones = Pick(mesh.Bones), Weights = Pick(mesh.Weights),
            };
        }

        private int Point(int corner) => pointOf[corners[corner]];

        private void Join(int first)
        {
            var (a, b, c) = (Point(first), Point(first + 1), Point(first + 2));
            if (a == b || b == c || a == c)
            {
                corners[first] = corners[first + 1] = corners[first + 2] = -1;
                return;
            }
            left++;
            for (var i = 0; i < 3; i++)
                triangles[Point(first + i)].Add(first);
        }

        private void AddPlane(int first)
        {
            var normal = Normal(first, -1, default);
            var area = normal.Length();
            if (area < 1e-12f)
                return;
            for (var i = 0; i < 3; i++)
                quadrics[Point(first + i)].Add(normal / area, places[Point(first)], area);
        }

        /// <summary>
        /// Keeps borders in place. An edge is a border if it belongs to only one triangle, or if the colours on its two sides differ.
        /// </summary>
        private void AddBorders()
        {
            var edges = new Dictionary<(int, int), (int Triangle, int From, int To)>();
            for (var first = 0; first < corners.Length; first += 3)
                for (var i = 0; i < 3 && corners[first] >= 0; i++)
                {
                    var (from, to) = (corners[first + i], corners[first + (i + 1) % 3]);
                    var key = (pointOf[from], pointOf[to]);
                    // Neighbouring triangles run along their common edge in opposite directions.
                    if (edges.Remove((key.Item2, key.Item1), out var other))
                    {
                        if (Color(from) != Color(other.To) || Color(to) != Color(other.From))
                            AddWall(first, from, to);
                    }
                    else
                        edges[key] = (first, from, to);
                }
            foreach (var (triangle, from, to) in edges.Values)
                AddWall(triangle, from, to);
        }

        private void AddWall(int triangle, int from, int to)
        {
            var (a, b) = (places[pointOf[from]], places[pointOf[to]]);
            var along = b - a;
            var normal = Maths.Normalize(Vector3.Cross(along, Normal(triangle, -1, default)));
            foreach (var point in (ReadOnlySpan<int>)[pointOf[from], pointOf[to]])
                quadrics[point].Add(normal, a, along.LengthSquared() * 2);
        }

        /// <summary>Returns the colour of a vertex in the lower three bytes, and the number of its pattern in the highest byte.</summary>
        private uint Color(int vertex) => (vertex < mesh.Colors.Length ? mesh.Colors[vertex] & 0xFFFFFF : 0)
            | (vertex < mesh.Uvs.Length ? (uint)(Mesh.PatternOf(mesh.Uvs[vertex]) + 1) << 24 : 0);

        /// <summary>
        /// Returns the normal that a triangle would have if one of its points were moved; −1 moves none. The
        /// normal's length is twice the triangle's area.
        /// </summary>
        private Vector3 Normal(int first, int moved, Vector3 to)
        {
            Vector3 At(int corner) => Point(corner) == moved ? to : places[Point(corner)];
            return Vector3.Cross(At(first + 1) - At(first), At(first + 2) - At(first));
        }

        private void Offer(int point)
        {
            foreach (var first in triangles[point])
                for (var i = 0; i < 3; i++)
                {
                    var other = Point(first + i);
                    if (other == point)
                        continue;
                    OfferPair(point, other);
                    OfferPair(other, point);
                }
        }

        private void OfferPair(int from, int to)
        {
            var sum = quadrics[from];
            sum.Add(quadrics[to]);
            // On a flat surface no merge costs anything. Preferring near points there avoids thin triangles.
            var cost = sum.At(places[to]) + 1e-7 * Vector3.DistanceSquared(places[from], places[to]);
            waiting.Enqueue((from, to, stamps[from] + stamps[to]), cost);
        }

        /// <summary>
        /// Returns whether a point can be merged into another one without turning over a triangle or losing a colour. If
        /// so, <see cref="moves"/> holds the vertices to replace.
        /// </summary>
        private bool Allows(int from, int to)
        {
            moves.Clear();
            if (kept[from])
                return false;
            foreach (var first in triangles[from])
            {
                if (Has(first, to))
                    continue;
                var (before, after) = (Normal(first, -1, default), Normal(first, from, places[to]));
                if (Vector3.Dot(before, after) <= 0.2f * before.Length() * after.Length())
                    return false;
                for (var i = 0; i < 3; i++)
                    if (Point(first + i) == from && !FindTwin(corners[first + i], to))
                        return false;
            }
            return true;
        }

        private bool Has(int first, int point) => Point(first) == point || Point(first + 1) == point || Point(first + 2) == point;

        private bool FindTwin(int vertex, int at)
        {
            foreach (var (old, _) in moves)
                if (old == vertex)
                    return true;
            var (best, nearest) = (-1, float.MinValue);
            foreach (var first in triangles[at])
                for (var i = 0; i < 3; i++)
                {
                    var twin = corners[first + i];
                    if (pointOf[twin] != at || Color(twin) != Color(vertex))
                        continue;
                    var likeness = mesh.Normals.Length == 0 ? 0 : Vector3.Dot(mesh.Normals[twin], mesh.Normals[vertex]);
                    if (likeness > nearest)
                        (best, nearest) = (twin, likeness);
                }
            if (best >= 0)
                moves.Add((vertex, best));
            return best >= 0;
        }

        private void Collapse(int from, int to)
        {
            foreach (var first in triangles[from])
            {
                if (Has(first, to))
                {
                    for (var i = 0; i < 3; i++)
                        if (Point(first + i) != from)
                            triangles[Point(first + i)].Remove(first);
                    corners[first] = corners[first + 1] = corners[first + 2] = -1;
                    left--;
                    continue;
                }
                for (var i = 0; i < 3; i++)
                    if (Point(first + i) == from)
                        corners[first + i] = moves.Find(move => move.Old == corners[first + i]).New;
                triangles[to].Add(first);
            }
            triangles[from].Clear();
            quadrics[to].Add(quadrics[from]);
            stamps[from]++;
            stamps[to]++;
            Offer(to);
        }
    }
}
