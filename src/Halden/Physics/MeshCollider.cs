using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Halden;

/// <summary>A collider made of the triangles of meshes, which are solid only from their front. Meant for objects that don't move.</summary>
public sealed class MeshCollider : Collider
{
    [Stored] private Mesh? mesh;

    /// <summary>
    /// The mesh. To store it with the collider, it needs a file of its own. Null for a collider that is as solid as its object's
    /// <see cref="MeshRenderer"/> looks, with all meshes. Children of the object need their own colliders.
    /// </summary>
    public Mesh? Mesh
    {
        get => mesh;
        set => Set(ref mesh, value);
    }

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale)
    {
        // Takes the scale with its signs, which other shapes don't need. If the object is mirrored, its triangles have to be mirrored too.
        scale = Transform.WorldScale;
        var shapes = new List<RigidBodyShape>();
        foreach (var part in mesh.IsAlive() ? [mesh] : WorldObject.Get<MeshRenderer>().Alive()?.Meshes ?? [])
            if (part.IsAlive() && part.Indices.Length > 0)
                AddTriangles(shapes, part, scale);
        return [.. shapes];
    }

    private static void AddTriangles(List<RigidBodyShape> shapes, Mesh mesh, Vector3 scale)
    {
        var corners = new JVector[mesh.Positions.Length];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = mesh.Positions[i] * scale;
        var indices = mesh.Indices;
        if (scale.X * scale.Y * scale.Z < 0)
        {
            indices = (int[])indices.Clone();
            for (var i = 0; i + 2 < indices.Length; i += 3)
                (indices[i], indices[i + 1]) = (indices[i + 1], indices[i]);
        }
        var triangles = new TriangleMesh(corners, indices, ignoreDegenerated: true);
        for (var i = 0; i < triangles.Indices.Length; i++)
            shapes.Add(new TightTriangle(triangles, i));
    }

    /// <summary>A triangle that reaches slightly beyond its edges. Otherwise a ray could slip through between two triangles.</summary>
    private sealed class TightTriangle(TriangleMesh mesh, int index) : TriangleShape(mesh, index)
    {
        private const float Overlap = 1e-4f;

        public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
        {
            var corners = Mesh.Indices[Index];
            var first = Mesh.Vertices[corners.IndexA];
            var (u, v) = (Mesh.Vertices[corners.IndexB] - first, Mesh.Vertices[corners.IndexC] - first);
            normal = corners.Normal;
            lambda = 0;
            var against = -JVector.Dot(direction, normal);
            if (against <= 1e-6f)
                return false;
            lambda = JVector.Dot(origin - first, normal) / against;
            var at = origin + direction * lambda - first;
            var area = JVector.Dot(JVector.Cross(u, v), normal);
            var alongU = JVector.Dot(JVector.Cross(at, v), normal) / area;
            var alongV = JVector.Dot(JVector.Cross(u, at), normal) / area;
            return lambda >= 0 && alongU >= -Overlap && alongV >= -Overlap && alongU + alongV <= 1 + Overlap;
        }
    }
}
