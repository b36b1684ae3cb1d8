namespace Halden.Desktop;

/// <summary>What the player's choice of quality costs and gives; the highest level is the usual one.</summary>
/// <param name="Scale">Pixels of the 3D picture for each pixel of the window, along one side.</param>
/// <param name="ShadowSize">Width of the shadow picture; 0 draws none.</param>
/// <param name="InkReach">Figures farther away than this many metres go without outline.</param>
/// <param name="SoftShadows">Wide, even edges; otherwise sharp ones.</param>
internal sealed record Quality(float Scale, int ShadowSize = 0, float InkReach = 0, bool SoftShadows = false, bool SmoothEdges = false)
{
    private static readonly Quality[] levels =
    [
        new(0.5f),
        new(0.7f, ShadowSize: 512, InkReach: 12),
        new(1, ShadowSize: 1024, InkReach: 18),
        new(1, ShadowSize: 1024, InkReach: 25, SoftShadows: true, SmoothEdges: true),
    ];

    /// <summary>The same without what costs much and shows little.</summary>
    public Quality Plain => field ??= this with { SoftShadows = false, SmoothEdges = false };

    public static Quality Of(int level) => levels[System.Math.Clamp(level, 0, levels.Length - 1)];
}
