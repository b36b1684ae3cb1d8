using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Halden.Desktop;

/// <summary>
/// Moves the vertices of figures with their bones, once per frame for all cameras. A shader would have to
/// repeat this for shadows, surfaces and outlines.
/// </summary>
internal sealed class Skinner
{
    /// <summary>
    /// Minimum number of vertices for which several cores share the work. With fewer vertices, a single
    /// core is finished before the others have started.
    /// </summary>
    private const int WorthSharing = 30_000;

    /// <summary>
    /// The moved copies of meshes that this frame needs, one for each pose. The key is the mesh and the index of the figure's first bone.
    /// The value is the copy's index among all copies of this mesh.
    /// </summary>
    private readonly Dictionary<(Mesh, int), int> bodies = [];

    /// <summary>How many copies of each mesh this frame has needed so far.</summary>
    private readonly Dictionary<Mesh, int> counts = [];
    private readonly List<Job> waiting = [];
    private readonly Action<int> run;
    private Matrix4x4[] bones = [];
    private MovingVertex[][] spare = [];

    public Skinner() => run = Run;

    private readonly record struct Job(StoredMesh Stored, Mesh Mesh, int Body, int FirstBone, int BoneCount);

    public void BeginFrame()
    {
        bodies.Clear();
        counts.Clear();
    }

    /// <summary>
    /// Returns the index of this figure's own copy of the mesh. <see cref="Finish"/> later brings the copy into the figure's current pose.
    /// </summary>
    /// <param name="from">The bones of all figures. Those of this figure begin at the index <c>draw.FirstBone</c>.</param>
    public int BodyFor(StoredMesh stored, in MeshDraw draw, List<Matrix4x4> from)
    {
        if (bodies.TryGetValue((draw.Mesh, draw.FirstBone), out var body))
            return body;
        body = counts.GetValueOrDefault(draw.Mesh);
        counts[draw.Mesh] = body + 1;
        bodies[(draw.Mesh, draw.FirstBone)] = body;
        if (bones.Length < from.Count)
            bones = new Matrix4x4[from.Count * 2];
        from.CopyTo(draw.FirstBone, bones, draw.FirstBone, draw.BoneCount);
        waiting.Add(new(stored, draw.Mesh, body, draw.FirstBone, draw.BoneCount));
        return body;
    }

    public void Finish()
    {
        if (waiting.Count == 0)
            return;
        if (spare.Length < waiting.Count)
            Array.Resize(ref spare, waiting.Count);
        var vertices = 0;
        foreach (var job in waiting)
            vertices += job.Mesh.Positions.Length;
        if (vertices >= WorthSharing)
            Parallel.For(0, waiting.Count, run);
        else
            for (var i = 0; i < waiting.Count; i++)
                Run(i);
        for (var i = 0; i < waiting.Count; i++)
            waiting[i].Stored.Move(waiting[i].Body, spare[i].AsSpan(0, waiting[i].Mesh.Positions.Length));
        waiting.Clear();
    }

    private void Run(int index)
    {
        var (_, mesh, _, first, count) = waiting[index];
        if (spare[index] == null || spare[index].Length < mesh.Positions.Length)
            spare[index] = new MovingVertex[mesh.Positions.Length];
        Move(mesh, bones.AsSpan(first, count), spare[index]);
    }

    private static void Move(Mesh mesh, ReadOnlySpan<Matrix4x4> bones, Span<MovingVertex> into)
    {
        var positions = mesh.Positions;
        var normals = mesh.Normals;
        var numbers = mesh.Bones;
        var weights = mesh.Weights;
        for (var i = 0; i < positions.Length; i++)
        {
            var (number, weight) = (numbers[i], weights[i]);
            var place = bones[(int)(number & 255)];
            if (weight.X < 0.999f)
            {
                place *= weight.X;
                if (weight.Y > 0)
                    place += bones[(int)(number >> 8 & 255)] * weight.Y;
                if (weight.Z > 0)
                    place += bones[(int)(number >> 16 & 255)] * weight.Z;
                if (weight.W > 0)
                    place += bones[(int)(number >> 24)] * weight.W;
            }
            into[i].Position = Vector3.Transform(positions[i], place);
            into[i].Normal = StoredMesh.Pack(Vector3.Normalize(Vector3.TransformNormal(normals[i], place)));
        }
    }
}
