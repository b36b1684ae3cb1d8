namespace Halden.Desktop;

/// <summary>What is drawn at one level of quality. The player can choose the level. The default is the highest one.</summary>
/// <param name="Scale">The share of the window's width and height at which the 3D image is drawn.</param>
/// <param name="ShadowSize">The width of the shadow map in texels; 0 for no shadows.</param>
/// <param name="InkReach">Distance up to which figures have an outline, in metres.</param>
/// <param name="SoftShadows">Whether shadows have wide, soft edges. Otherwise they are sharp.</param>
internal sealed record Quality(float Scale, int ShadowSize = 0, float InkReach = 0, bool SoftShadows = false, bool SmoothEdges = false)
{
    private static readonly Quality[] levels =
    [
        new(0.5f),
        new(0.7f, ShadowSize: 512, InkReach: 12),
        new(1, ShadowSize: 1024, InkReach: 18),
        new(1, ShadowSize: 1024, InkReach: 25, SoftShadows: true, SmoothEdges: true),
    ];

    /// <summary>The same quality level without the effects that take long but are hardly noticed.</summary>
    public Quality Plain => field ??= this with { SoftShadows = false, SmoothEdges = false };

    public static Quality Of(int level) => levels[System.Math.Clamp(level, 0, levels.Length - 1)];
}
