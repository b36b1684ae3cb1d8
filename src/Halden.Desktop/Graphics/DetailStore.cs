using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Halden.Desktop;

/// <summary>Coarser copies of figures for greater distances, made in the background when a mesh is first drawn.</summary>
internal sealed class DetailStore
{
    /// <summary>Smaller meshes gain nothing.</summary>
    private const int FewestTriangles = 1200;

    /// <summary>The height on the screen, as a share of the picture, below which the eye no longer tells the copies apart.</summary>
    private const float MiddleHeight = 0.42f, FarHeight = 0.2f;

    private readonly ConditionalWeakTable<Mesh, Copies> known = [];

    private sealed record Copies(int Version, Task<(Mesh Middle, Mesh Far)> Made);

    public Mesh Choose(Mesh mesh, float height)
    {
        if (height > MiddleHeight || mesh.Indices.Length < FewestTriangles * 3)
            return mesh;
        if (!known.TryGetValue(mesh, out var copies) || copies.Version != mesh.Version)
            known.AddOrUpdate(mesh, copies = Begin(mesh));
        if (!copies.Made.IsCompletedSuccessfully)
            return mesh;
        return height > FarHeight ? copies.Made.Result.Middle : copies.Made.Result.Far;
    }

    private static Copies Begin(Mesh mesh) => new(mesh.Version, Task.Run(() => Make(mesh)));

    private static (Mesh, Mesh) Make(Mesh mesh)
    {
        var middle = MeshSimplifier.Simplify(mesh, 0.3f, keepsFeatures: true);
        return (middle, MeshSimplifier.Simplify(mesh, 0.12f));
    }
}
