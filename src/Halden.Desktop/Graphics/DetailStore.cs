using System;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Halden.Desktop;

/// <summary>
/// Coarser copies of figures for greater distances, made in the background, each when it is first needed. A graphics card
/// draws the whole figure as quickly.
/// </summary>
internal sealed class DetailStore(bool hasCard)
{
    /// <summary>Smaller meshes gain nothing.</summary>
    private const int FewestTriangles = 1200;

    /// <summary>So many figures are drawn as fine as the eye can tell; more of them share the effort.</summary>
    private const float FigureRoom = 8;

    /// <summary>Shares of the triangles, each with the height of the figure in pixels up to which it serves.</summary>
    private static readonly (float Share, float Height, bool KeepsFeatures)[] levels =
        [(0.5f, 200, true), (0.25f, 120, true), (0.12f, 72, false)];

    private const int RoughLevel = 1;

    /// <summary>Up to this height in pixels an outline may be rough.</summary>
    public const float RoughOutline = 130;

    private readonly ConditionalWeakTable<Mesh, Copies> known = [];

    /// <summary>One copy is made after the other: the first pictures need the processor, too.</summary>
    private Task latest = Task.CompletedTask;

    /// <summary>Off, every figure shows all its triangles: for comparisons.</summary>
    public bool IsOn { get; set; } = true;

    /// <param name="Made">For each level, as soon as somebody asked for it.</param>
    private sealed record Copies(int Version, Task<Mesh>?[] Made);

    /// <param name="height">Of the figure on the screen, in pixels.</param>
    /// <param name="figures">How many the picture shows.</param>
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
    /// What casts the shadow of a figure, which is sixty texels high however near it stands, and draws its outline at
    /// some distance: both lie behind what is shown, and nobody can tell.
    /// </summary>
    public Mesh ChooseRough(Mesh mesh, Mesh shown)
    {
        var rough = Copy(mesh, RoughLevel);
        return rough.Indices.Length < shown.Indices.Length ? rough : shown;
    }

    private Mesh Copy(Mesh mesh, int level)
    {
        if (hasCard || mesh.Indices.Length < FewestTriangles * 3)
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
