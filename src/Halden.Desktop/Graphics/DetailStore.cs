using System;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Halden.Desktop;

/// <summary>Simplified copies of figures that are far from the camera, made in the background. Only software rendering uses them.</summary>
internal sealed class DetailStore(bool hasCard)
{
    /// <summary>Meshes with fewer triangles aren't simplified, since that would gain nothing.</summary>
    private const int MinTriangles = 1200;

    /// <summary>
    /// A tree with fewer triangles casts its shadow with the full mesh. A simplified mesh would visibly change the shadow's outline.
    /// </summary>
    private const int MinTreeTriangles = 4000;

    /// <summary>If more figures than this are on the screen, distant ones are simplified more strongly.</summary>
    private const float FigureRoom = 8;

    /// <summary>
    /// For each level of detail: the share of the triangles that it keeps, the maximum height of its figures on the screen in pixels,
    /// and whether small features such as the eyes stay unchanged.
    /// </summary>
    private static readonly (float Share, float Height, bool KeepsFeatures)[] levels =
        [(0.5f, 200, true), (0.25f, 120, true), (0.12f, 72, false)];

    /// <summary>The level of detail for shadows and outlines, as an index in <see cref="levels"/>.</summary>
    private const int RoughLevel = 1;

    /// <summary>If a figure is at most this tall on the screen, in pixels, its outline is drawn with a coarser mesh.</summary>
    public const float RoughOutline = 130;

    private readonly ConditionalWeakTable<Mesh, Copies> known = [];

    /// <summary>
    /// The newest task that simplifies a mesh. These tasks run one after the other, to leave processor time for the game's first frames.
    /// </summary>
    private Task latest = Task.CompletedTask;

    /// <summary>Whether any meshes are simplified. Only benchmarks switch this off, to measure the difference.</summary>
    public bool IsOn { get; set; } = true;

    /// <param name="Made">The simplified mesh for each level of detail; null until it is needed.</param>
    private sealed record Copies(int Version, Task<Mesh>?[] Made);

    /// <summary>
    /// Returns the mesh with which to draw a figure: a simplified one if the figure is small on the screen and that mesh is ready.
    /// </summary>
    /// <param name="height">The height of the figure on the screen, in pixels.</param>
    /// <param name="figures">The number of figures on the screen. If there are many, the mesh is simplified more strongly.</param>
    public Mesh Choose(Mesh mesh, float height, int figures)
    {
        height /= Math.Clamp(MathF.Sqrt(figures / FigureRoom), 1, 2.2f);
        if (height > levels[0].Height)
            return mesh;
        var level = 0;
        while (level + 1 < levels.Length && height <= levels[level + 1].Height)
            level++;
        return Copy(mesh, level);
    }

    /// <summary>
    /// Returns a coarse mesh for a figure's shadow or the outline of a distant figure, where nobody notices the difference.
    /// </summary>
    /// <param name="shown">The mesh with which the figure itself is drawn. It is returned if no coarser one is ready.</param>
    public Mesh ChooseRough(Mesh mesh, Mesh shown)
    {
        var rough = Copy(mesh, RoughLevel);
        return rough.Indices.Length < shown.Indices.Length ? rough : shown;
    }

    /// <summary>
    /// Returns the mesh that casts a tree's shadow: a simplified one if the tree has many small blossoms, which a shadow doesn't show.
    /// </summary>
    public Mesh ChooseTreeShadow(Mesh mesh) => mesh.Indices.Length < MinTreeTriangles * 3 ? mesh : Copy(mesh, RoughLevel);

    private Mesh Copy(Mesh mesh, int level)
    {
        if (!IsOn || hasCard || mesh.Indices.Length < MinTriangles * 3)
            return mesh;
        if (!known.TryGetValue(mesh, out var copies) || copies.Version != mesh.Version)
            known.AddOrUpdate(mesh, copies = new(mesh.Version, new Task<Mesh>?[levels.Length]));
        var made = copies.Made[level] ??= Make(mesh, levels[level].Share, levels[level].KeepsFeatures);
        return made.IsCompletedSuccessfully ? made.Result : mesh;
    }

    private Task<Mesh> Make(Mesh mesh, float share, bool keepsFeatures)
    {
        var made = latest.ContinueWith(_ => MeshSimplifier.Simplify(mesh, share, keepsFeatures), TaskScheduler.Default);
        latest = made;
        return made;
    }
}
