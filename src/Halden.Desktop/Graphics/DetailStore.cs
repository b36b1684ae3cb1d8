using System;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Halden.Desktop;

/// <summary>
/// Simplified copies of figures that are far from the camera. They are made in the background when they are first needed. Only software
/// rendering uses them: a graphics card draws the full mesh just as quickly.
/// </summary>
internal sealed class DetailStore(bool hasCard)
{
    /// <summary>Meshes with fewer triangles aren't simplified, since that would gain nothing.</summary>
    private const int MinTriangles = 1200;

    /// <summary>
    /// A tree with fewer triangles casts its shadow with the full mesh. With a simplified one, the shadow's edges would visibly move.
    /// </summary>
    private const int MinTreeTriangles = 4000;

    /// <summary>
    /// Up to this number of figures on the screen, distant ones are simplified so little that nobody can see
    /// it. If there are more, each is simplified further.
    /// </summary>
    private const float FigureRoom = 8;

    /// <summary>
    /// The levels of detail. For each one: the share of the triangles that it keeps, the maximum height of a figure on the screen for which
    /// it is used, in pixels, and whether small features such as eyes stay unchanged.
    /// </summary>
    private static readonly (float Share, float Height, bool KeepsFeatures)[] levels =
        [(0.5f, 200, true), (0.25f, 120, true), (0.12f, 72, false)];

    private const int RoughLevel = 1;

    /// <summary>If a figure is at most this tall on the screen, in pixels, its outline is drawn with a coarser mesh.</summary>
    public const float RoughOutline = 130;

    private readonly ConditionalWeakTable<Mesh, Copies> known = [];

    /// <summary>
    /// The last task that was started to simplify a mesh. Each task waits for the one before it,
    /// since the first frames need the processor too.
    /// </summary>
    private Task latest = Task.CompletedTask;

    /// <summary>Whether distant figures are simplified. Only benchmarks switch this off, to measure the difference.</summary>
    public bool IsOn { get; set; } = true;

    /// <param name="Made">The simplified mesh for each level of detail; null until it is needed.</param>
    private sealed record Copies(int Version, Task<Mesh>?[] Made);

    /// <param name="height">The height of the figure on the screen, in pixels.</param>
    /// <param name="figures">The number of figures on the screen.</param>
    public Mesh Choose(Mesh mesh, float height, int figures)
    {
        height /= Math.Clamp(MathF.Sqrt(figures / FigureRoom), 1, 2.2f);
        if (!IsOn || height > levels[0].Height)
            return mesh;
        var level = 0;
        while (level + 1 < levels.Length && height <= levels[level + 1].Height)
            level++;
        return Copy(mesh, level);
    }

    /// <summary>
    /// Returns a coarse mesh for a figure's shadow, and for the outline of a distant figure. Nobody notices how coarse it is: the figure
    /// hides most of its outline, and its shadow is never more than sixty texels high in the shadow map.
    /// </summary>
    public Mesh ChooseRough(Mesh mesh, Mesh shown)
    {
        var rough = Copy(mesh, RoughLevel);
        return rough.Indices.Length < shown.Indices.Length ? rough : shown;
    }

    /// <summary>
    /// Returns the mesh that casts a tree's shadow. A tree with many small blossoms gets a simplified one,
    /// since its shadow doesn't show single blossoms.
    /// </summary>
    public Mesh ChooseTreeShadow(Mesh mesh) => mesh.Indices.Length < MinTreeTriangles * 3 ? mesh : Copy(mesh, RoughLevel);

    private Mesh Copy(Mesh mesh, int level)
    {
        if (hasCard || mesh.Indices.Length < MinTriangles * 3)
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
