namespace Halden.Desktop;

/// <summary>What is drawn at one level of quality. The player can choose the level. The default is the highest one.</summary>
/// <param name="Scale">The width and height of the 3D image, as a share of the window's.
/// <see cref="AdaptiveQuality"/> can change them further.</param>
/// <param name="ShadowSize">The width of the shadow map in texels; 0 for no shadows.</param>
/// <param name="InkReach">Maximum distance at which objects have an outline, in metres; 0 for no outlines.</param>
/// <param name="SoftShadows">Whether shadows have wide, soft edges. Otherwise they are sharp.</param>
/// <param name="SmoothEdges">Whether the edges in the finished image are smoothed, so that they don't look jagged.</param>
internal sealed record Quality(float Scale, int ShadowSize = 0, float InkReach = 0, bool SoftShadows = false, bool SmoothEdges = false)
{
    private static readonly Quality[] levels =
    [
        new(0.5f),
        new(0.7f, ShadowSize: 512, InkReach: 12),
        new(1, ShadowSize: 1024, InkReach: 18),
        new(1, ShadowSize: 1024, InkReach: 25, SoftShadows: true, SmoothEdges: true),
    ];

    /// <summary>
    /// The same quality level without soft shadows and smooth edges. They take long to draw, but players hardly miss them.
    /// </summary>
    public Quality Plain => field ??= this with { SoftShadows = false, SmoothEdges = false };

    public static Quality Of(int level) => levels[System.Math.Clamp(level, 0, levels.Length - 1)];
}
