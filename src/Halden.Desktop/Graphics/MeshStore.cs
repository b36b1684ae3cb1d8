using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>The part of a vertex's data that changes when the figure's bones move.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct MovingVertex
{
    public Vector3 Position;

    /// <summary>The normal, with one signed byte for each coordinate.</summary>
    public uint Normal;
}

/// <summary>The part of a vertex's data that stays the same, whatever the bones do.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct FixedVertex
{
    public Vector2 Uv;
    public uint Color;

    /// <summary>
    /// The direction in which the outline grows: the mean of all normals at this position, so that the
    /// outline has no gaps at sharp edges. 0 for meshes with bones.
    /// </summary>
    public uint Outward;
}

/// <summary>Keeps a copy of each mesh in graphics memory until the mesh is destroyed.</summary>
internal sealed class MeshStore : IDisposable
{
    private readonly ConditionalWeakTable<Mesh, StoredMesh> stored = [];
    private readonly List<(WeakReference<Mesh> Mesh, StoredMesh Stored)> all = [];

    public StoredMesh Get(Mesh mesh)
    {
        if (stored.TryGetValue(mesh, out var found))
        {
            if (found.Version != mesh.Version)
                found.Fill(mesh);
            return found;
        }
        found = new StoredMesh();
        found.Fill(mesh);
        stored.Add(mesh, found);
        all.Add((new(mesh), found));
        return found;
    }

    /// <summary>Frees the graphics memory of each mesh that was destroyed, or that nothing refers to any more.</summary>
    public void Sweep()
    {
        for (var i = all.Count - 1; i >= 0; i--)
        {
            if (all[i].Mesh.TryGetTarget(out var mesh) && mesh.IsAlive())
                continue;
            if (mesh != null)
                stored.Remove(mesh);
            all[i].Stored.Dispose();
            all.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        foreach (var (_, mesh) in all)
            mesh.Dispose();
        all.Clear();
    }
}

/// <summary>A mesh in the pose of one figure.</summary>
/// <param name="Body">The index of the figure's own copy in <paramref name="Mesh"/>; 0 if no bones move the mesh.</param>
internal readonly record struct PosedMesh(StoredMesh Mesh, int Body)
{
    public void Draw() => Mesh.Draw(Body);

    /// <summary>
    /// Draws only the triangles whose patterns are in the given texture of <see cref="ClothPatterns"/>; −1 draws those without a pattern.
    /// </summary>
    public void DrawPrinted(int texture) => Mesh.DrawPrinted(Body, texture);

    /// <summary>Draws only the triangles that have an outline.</summary>
    public void DrawInked() => Mesh.DrawInked(Body);
}

/// <summary>A mesh in graphics memory. A mesh with bones has a moving copy for each figure that uses it.</summary>
internal sealed unsafe class StoredMesh : IDisposable
{
    /// <summary>Minimum diagonal of a mesh that counts as ground or hills, in metres.</summary>
    public const float Wide = 20;

    private const int Byte = 0x1400, UnsignedByte = 0x1401, Float = 0x1406;

    /// <summary>
    /// The number of buffers that each moving figure uses in turn. The graphics card may still be
    /// drawing from those of the last two frames.
    /// </summary>
    private const int BufferCount = 3;
    private readonly List<Body> bodies = [];

    /// <summary>Ranges of triangles whose patterns are in the same texture. The texture is −1 for triangles without a pattern.</summary>
    private readonly List<(int First, int Corners, int Texture)> prints = [];
    private uint fixedBuffer, indexBuffer;
    private int vertices, corners, inkedCorners;
    private bool hasIndices;

    /// <summary>
    /// The copy of the mesh for one figure, in graphics memory. If bones move the mesh, the copy
    /// has several buffers, which are used in turn.
    /// </summary>
    private sealed class Body
    {
        public readonly List<(uint Array, uint Buffer)> Copies = [];
        public int Turn = -1;
    }

    public int Version { get; private set; }

    /// <summary>Whether parts of the mesh are printed with patterns.</summary>
    public bool HasPattern { get; private set; }

    /// <summary>
    /// Whether bones can move the mesh. A mesh with more than 65,535 points always stays in its rest pose; all figures are smaller.
    /// </summary>
    public bool CanMove { get; private set; }

    public void Fill(Mesh mesh)
    {
        Dispose();
        Version = mesh.Version;
        // Indexes are 16-bit numbers here, which are too small for large meshes. For these, the corners of all
        // triangles are stored one after the other instead.
        hasIndices = mesh.Positions.Length <= ushort.MaxValue;
        corners = mesh.Indices.Length;
        HasPattern = Array.Exists(mesh.Uvs, uv => Mesh.PatternOf(uv) >= 0);
        vertices = hasIndices ? mesh.Positions.Length : corners;
        var indices = InkedFirst(mesh);
        // The directions in which the outline grows. Normals would leave gaps in it, since they point
        // apart at sharp edges.
        var outward = mesh.Bones.Length == 0 ? Outwards(mesh) : null;
        var looks = new FixedVertex[vertices];
        for (var i = 0; i < vertices; i++)
        {
            var from = hasIndices ? i : indices[i];
            looks[i] = new()
            {
                Uv = from < mesh.Uvs.Length ? mesh.Uvs[from] : default,
                Color = from < mesh.Colors.Length ? mesh.Colors[from] : uint.MaxValue,
                Outward = outward?[from] ?? 0,
            };
        }
        fixed (void* data = looks)
            fixedBuffer = Rlgl.LoadVertexBuffer(data, vertices * sizeof(FixedVertex), false);
        if (hasIndices)
        {
            var shorts = Array.ConvertAll(indices, index => (ushort)index);
            // Filled like a buffer of vertices: a buffer of indexes can only be selected as a part of a vertex array, which AddCopy does.
            fixed (void* data = shorts)
                indexBuffer = Rlgl.LoadVertexBuffer(data, corners * sizeof(ushort), false);
        }
        CanMove = mesh.Bones.Length > 0 && hasIndices;
        if (mesh.Bones.Length > 0 && !hasIndices)
            EngineLog.Warning($"The mesh \"{mesh.Name}\" has {mesh.Positions.Length} vertices, but bones can move at most {ushort.MaxValue}. It won't move until you simplify or split it.");
        if (!CanMove)
        {
            bodies.Add(new() { Turn = 0 });
            AddCopy(bodies[0], Rest(mesh, indices), moves: false);
        }
    }

    /// <summary>
    /// Returns the corners of all triangles in drawing order. Triangles without an outline come last, so
    /// that they can be left out when outlines are drawn.
    /// </summary>
    private int[] InkedFirst(Mesh mesh)
    {
        var (inked, plain) = (new List<int>(corners), new List<int>());
        var (triangles, isWide) = (corners / 3, mesh.Bones.Length == 0 && mesh.Bounds.Size.Length() > Wide);
        for (var i = 0; i < triangles; i++)
        {
            // The triangles of a wide mesh, such as the ground, are drawn in reverse order. The ground's top layer then comes
            // first, and the parts that it covers needn't be coloured.
            var three = mesh.Indices.AsSpan(3 * (isWide ? triangles - 1 - i : i), 3);
            (HasInk(mesh, three[0]) || HasInk(mesh, three[1]) || HasInk(mesh, three[2]) ? inked : plain).AddRange(three);
        }
        inkedCorners = inked.Count;
        prints.Clear();
        if (!HasPattern)
            return [.. inked, .. plain];
        var sorted = new List<int>(corners);
        foreach (var part in (ReadOnlySpan<List<int>>)[inked, plain])
            for (var texture = -1; texture < ClothPatterns.Textures; texture++)
            {
                var first = sorted.Count;
                for (var i = 0; i < part.Count; i += 3)
                    if (PrintOf(mesh, part[i + 2]) == texture)
                        sorted.AddRange(part.GetRange(i, 3));
                if (sorted.Count > first)
                    prints.Add((first, sorted.Count - first, texture));
            }
        return [.. sorted];
    }

    /// <summary>
    /// Returns the index of the texture that contains a vertex's pattern; −1 without a pattern. A
    /// triangle has the pattern of its last vertex.
    /// </summary>
    private static int PrintOf(Mesh mesh, int vertex) =>
        vertex < mesh.Uvs.Length && Mesh.PatternOf(mesh.Uvs[vertex]) is >= 0 and var pattern
            ? Math.Min(pattern / ClothPatterns.InTexture, ClothPatterns.Textures - 1) : -1;

    /// <summary>Returns whether a vertex has an outline. The alpha of its colour is the outline's width.</summary>
    private static bool HasInk(Mesh mesh, int vertex) => vertex >= mesh.Colors.Length || mesh.Colors[vertex] >> 24 > 5;

    private static uint[] Outwards(Mesh mesh)
    {
        var sums = new Dictionary<Vector3, Vector3>();
        for (var i = 0; i < mesh.Normals.Length; i++)
            sums[mesh.Positions[i]] = sums.GetValueOrDefault(mesh.Positions[i]) + mesh.Normals[i];
        return Array.ConvertAll(mesh.Positions, place => Pack(Maths.Normalize(sums.GetValueOrDefault(place))));
    }

    /// <summary>Returns the vertices of a mesh that has no bones, or whose bones are in their rest pose.</summary>
    private MovingVertex[] Rest(Mesh mesh, int[] indices)
    {
        var rest = new MovingVertex[vertices];
        for (var i = 0; i < vertices; i++)
        {
            var from = hasIndices ? i : indices[i];
            rest[i] = new() { Position = mesh.Positions[from], Normal = Pack(from < mesh.Normals.Length ? mesh.Normals[from] : Vector3.UnitY) };
        }
        return rest;
    }

    /// <summary>Sets the vertices of one figure for this frame.</summary>
    public void Move(int number, ReadOnlySpan<MovingVertex> places)
    {
        while (bodies.Count <= number)
            bodies.Add(new());
        var body = bodies[number];
        body.Turn = (body.Turn + 1) % BufferCount;
        if (body.Turn == body.Copies.Count)
        {
            AddCopy(body, places, moves: true);
            return;
        }
        fixed (void* data = places)
            Rlgl.UpdateVertexBuffer(body.Copies[body.Turn].Buffer, data, places.Length * sizeof(MovingVertex), 0);
    }

    public void Draw(int number) => Draw(number, 0, corners);

    public void DrawInked(int number)
    {
        if (inkedCorners > 0)
            Draw(number, 0, inkedCorners);
    }

    public bool HasPrint(int texture) => prints.Exists(part => part.Texture == texture);

    public void DrawPrinted(int number, int texture)
    {
        foreach (var part in prints)
            if (part.Texture == texture)
                Draw(number, part.First, part.Corners);
    }

    private void Draw(int number, int first, int corners)
    {
        var body = bodies[number];
        Rlgl.EnableVertexArray(body.Copies[body.Turn].Array);
        if (hasIndices)
            Rlgl.DrawVertexArrayElements(first, corners, null);
        else
            Rlgl.DrawVertexArray(first, corners);
    }

    private void AddCopy(Body body, ReadOnlySpan<MovingVertex> places, bool moves)
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint buffer;
        fixed (void* data = places)
            buffer = Rlgl.LoadVertexBuffer(data, vertices * sizeof(MovingVertex), moves);
        Attribute(0, 3, Float, false, sizeof(MovingVertex), 0);
        Attribute(2, 4, Byte, true, sizeof(MovingVertex), 12);
        // A figure's outline uses the same smooth normals as its surface. They are stored with the moving
        // vertices, since they change with the bones.
        if (moves)
            Attribute(4, 4, Byte, true, sizeof(MovingVertex), 12);
        Rlgl.EnableVertexBuffer(fixedBuffer);
        Attribute(1, 2, Float, false, sizeof(FixedVertex), 0);
        Attribute(3, 4, UnsignedByte, true, sizeof(FixedVertex), 8);
        if (!moves)
            Attribute(4, 4, Byte, true, sizeof(FixedVertex), 12);
        if (hasIndices)
            Rlgl.EnableVertexBufferElement(indexBuffer);
        Rlgl.DisableVertexArray();
        body.Copies.Add((array, buffer));
    }

    private static void Attribute(uint place, int parts, int type, bool normalized, int stride, int offset)
    {
        Rlgl.SetVertexAttribute(place, parts, type, normalized, stride, offset);
        Rlgl.EnableVertexAttribute(place);
    }

    public static uint Pack(Vector3 normal)
    {
        var scaled = normal * 127;
        return (byte)(sbyte)scaled.X | (uint)(byte)(sbyte)scaled.Y << 8 | (uint)(byte)(sbyte)scaled.Z << 16;
    }

    public void Dispose()
    {
        foreach (var body in bodies)
            foreach (var (array, buffer) in body.Copies)
            {
                Rlgl.UnloadVertexArray(array);
                Rlgl.UnloadVertexBuffer(buffer);
            }
        bodies.Clear();
        if (fixedBuffer != 0)
            Rlgl.UnloadVertexBuffer(fixedBuffer);
        if (indexBuffer != 0)
            Rlgl.UnloadVertexBuffer(indexBuffer);
        fixedBuffer = indexBuffer = 0;
    }
}
